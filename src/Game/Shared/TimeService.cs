using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Framework.Http;

namespace Quorvel.Shadeforge;

/// <summary>
/// A clock that the player cannot move: the device's time, corrected by what the server said last. Without an address
/// there is no server to disagree, and the device's time is taken as the server's.
/// </summary>
public sealed class TimeService(string? address = null)
{
    private const float TimeoutSeconds = 15f;

    private readonly IHttpAdapter httpAdapter = new HttpAdapterEngineImpl(new RoutineControllerImpl(), TimeoutSeconds);

    /// <summary>Server time minus device time, in seconds.</summary>
    public long TimeDifference { get; private set; }

    /// <summary>When the game was last seen running (UTC), which may be later than its last save; null before the first frame.</summary>
    public DateTime? LastFrame { get; set; }

    /// <summary>The last question was answered.</summary>
    public bool IsConnected { get; set; }

    /// <summary>A switch for developers: ignores what the server said.</summary>
    public bool UseDeviceTime { get; set; }

    public float InternalTimeScale { get; set; } = 1f;

    public float TimeScale
    {
        get => Stage.Current.Clock.TimeScale;
        set => Stage.Current.Clock.TimeScale = value;
    }

    public float DeltaTime => Stage.Current.Clock.DeltaTime * InternalTimeScale;

    public float UnscaledDeltaTime => Stage.Current.Clock.RealDeltaTime * InternalTimeScale;

    /// <summary>Epoch seconds.</summary>
    public long GetServerTime() => TimeUtils.GetEpochTimestamp() + (UseDeviceTime ? 0 : TimeDifference);

    /// <summary>Asks the server; exactly one of the callbacks follows, in a later frame.</summary>
    public void CheckServerTime(Action<double> onSuccess, Action<QVRESTErrorResponse> onError)
    {
        if (string.IsNullOrEmpty(address))
        {
            SceneAttachment.CallNextFrame(() => Accept(TimeUtils.GetEpochTimestamp(), onSuccess));
            return;
        }

        httpAdapter.Get(address, (text, error, _, payload, _) =>
        {
            if (QVRESTUtils.ParseErrorResponse(text, error, payload) is { } failure)
            {
                Refuse(failure, onError);
            }
            else if (JSONHelpers.Deserialize<GetUTCTimeAPIResponse>(text) is { ResponseTimestamp: > 0 } response)
            {
                Accept(response.ResponseTimestamp, onSuccess);
            }
            else
            {
                // The login page of a public network answers like this.
                Refuse(QVRESTUtils.CreateGenericResponseParseError(text), onError);
            }
        });
    }

    private void Accept(long serverTime, Action<double> onSuccess)
    {
        IsConnected = true;
        TimeDifference = serverTime - TimeUtils.GetEpochTimestamp();
        onSuccess(serverTime);
    }

    private void Refuse(QVRESTErrorResponse failure, Action<QVRESTErrorResponse> onError)
    {
        IsConnected = false;
        onError(failure);
    }

    private sealed class GetUTCTimeAPIResponse : QVRESTBaseResponse
    {
        /// <summary>The answer is not signed.</summary>
        public override string CreateValidationString(string sharedSecret) => "";
    }
}
