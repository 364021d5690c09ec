/*
 * Exercises general helpers: factories, value conversion, text checks, the connection check,
 * signed REST calls and the start of the crash service. Several of them keep process-wide state or
 * depend on Stage.Current, so the tests set a new stage or reset the locator themselves. Answers
 * that arrive through callbacks are caught in local variables and asserted once the stage has been
 * stepped.
 */
using System.ComponentModel;
using System.Text.Json.Serialization;
using Quorvel.Engine.Scene;
using Quorvel.Framework.Core;
using Quorvel.Framework.Crash;
using Quorvel.Framework.Http;
using Quorvel.Framework.Logger;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Tests.Core;

/// <summary>What modules outside this game may use.</summary>
[Collection(GlobalState.Name)]
public sealed class ToolkitTests
{
    [Fact]
    public void AFactoryKeepsTheFirstThingOfAKeyAndTheListOfFactoriesTheLast()
    {
        Lamp[] lamps = [new("a", 1), new("a", 2), new("b", 3)];
        var factory = new SingletonFactory(new Lamps([.. lamps]));
        // Something added before Init is not kept, so the lookup gives null.
        factory.Add("early", lamps[0]);
        Assert.Null(factory.Get("early"));

        factory.Init(storeAsSingleton: true);
        // Lamps 1 and 2 share the key "a" and the first one stays, which leaves two entries.
        // Records compare by value, but the differing numbers tell the two lamps apart.
        Assert.Equal((2, lamps[0], lamps[2]), (factory.Count, factory.Get("a"), factory.Get("b")));

        Assert.True(FactoryContainer.Register("lamps", factory));
        // With overrideExisting off, a taken name is refused and the registered factory stays, as
        // Remove then shows by returning it.
        Assert.False(FactoryContainer.Register("lamps", new SingletonFactory(new Lamps([])), overrideExisting: false));
        Assert.Same(factory, FactoryContainer.Remove("lamps"));
        Assert.Equal((null, 0), (FactoryContainer.Get("lamps"), FactoryContainer.Size()));
    }

    [Fact]
    public void ValuesOfAnyKindAreReadAsWhatTheyAre()
    {
        var map = new Dictionary<string, object> { ["one"] = 1, ["none"] = null! };
        // A key stored with null counts like a missing one, so both give the default 7.
        Assert.Equal((1, 7, 7), (map.Get("one", 7), map.Get("none", 7), map.Get("unknown", 7)));
        // As picks the elements that already are ints; the text and the null are skipped rather
        // than converted or reported.
        Assert.Equal([1, 3], new object?[] { 1, "two", null, 3 }.As<int>());
        // As an extension method ConvertTo can be called on null, and the exception has to come
        // from within it.
        Assert.Throws<NullReferenceException>(() => default(object).ConvertTo<string>());
        Assert.Equal("lamp", typeof(Lamp).GetAttributeValue((DescriptionAttribute mark) => mark.Description));
        Assert.Null(typeof(Lamps).GetAttributeValue((DescriptionAttribute mark) => mark.Description));
        Assert.Equal(HttpError.Timeout, CommonUtils.ParseEnum<HttpError>("timeout"));
        // The shuffled order is random and cannot be asserted. Sorting it back to 0 to 49 shows
        // that no number was lost or doubled.
        var numbers = Enumerable.Range(0, 50).ToArray();
        numbers.Shuffle();
        Assert.Equal(Enumerable.Range(0, 50), numbers.Order());
    }

    /// <summary>
    /// Unicode counts "ä" as a letter, so a check built on char.IsLetter would fail that row. The
    /// underscore passes the third check alone.
    /// </summary>
    [Theory]
    [InlineData("_", false, false, true)]
    [InlineData("a1", false, true, true)]
    [InlineData("ab", true, true, true)]
    [InlineData("", false, false, false)]
    [InlineData("ä", false, false, false)]
    public void OnlyPlainLettersAndDigitsCount(string text, bool isAlpha, bool isAlphaNumeric, bool isWithUnderscore) => Assert.Equal(
        (isAlpha, isAlphaNumeric, isWithUnderscore),
        (StringUtils.IsAlpha(text), StringUtils.IsAlphaNumeric(text), StringUtils.IsAlphaNumericWithUnderscore(text)));

    [Fact]
    public void WithoutAnAddressToPingThereIsNoConnection()
    {
        Stage.Current = new Stage();
        bool? isConnected = null;
        // The answer arrives while the stage runs, so it has to be stepped before the assertion.
        // The nullable bool keeps "no answer yet" apart from "not connected".
        NetUtils.CheckConnection(new RoutineControllerImpl(), answer => isConnected = answer);
        Stage.Current.Step(.1f);
        Stage.Current.EndFrame();
        Assert.Equal((false, true, false), (isConnected, NetUtils.Initialized, NetUtils.Connected));
    }

    [Theory]
    [InlineData("secret", "12")]
    [InlineData("stranger", "refused")]
    public void AnAnswerCountsOnlyWithTheSecretsSignature(string signedWith, string expected)
    {
        Stage.Current = new Stage();
        using var server = new LocalServer();
        // The server answers with a value only if the posted JSON holds the app ID, so the test
        // also covers how the request is serialized. The signature is made with the secret of the
        // test row, while the client checks with its own.
        server.Handle = (_, body) => body.Contains("\"appId\":\"lamps\"")
            ? $$"""{"value":"12","status":"ok","header":"{{QVRESTUtils.createHeaderHash(signedWith, ["12"])}}"}"""
            : null;
        var config = new AdapterConfig
        {
            ServiceModuleName = "LAMPS",
            SDKVersion = "1",
            URL = server.Address,
            Logger = QVLogger.GetLogWriter("Lamps"),
            HttpAdapter = new HttpAdapterWebRequestImpl(new RoutineControllerImpl()),
            SharedS = "secret",
        };
        string? heard = null;
        QVRESTAdapterHelper.DoRESTPost<Question, Answer>(config, "/v1", new Question { AppID = "lamps" }, (answer, _) => heard = answer.Value, (_, _) => heard = "refused");
        // The request goes to a real local server, so this waits in real time, at most 2000 times
        // 5 ms or about ten seconds. The stage moves on by no more than two seconds meanwhile. A
        // lost answer leaves heard null and fails the assertion instead of hanging.
        for (var i = 0; i < 2000 && heard == null; i++)
        {
            Thread.Sleep(5);
            Stage.Current.Step(.001f);
        }

        Assert.Equal(expected, heard);
        // An unfilled configuration throws at once and is not passed to the failure callback.
        Assert.Throws<QVException>(() => QVRESTAdapterHelper.DoRESTPost<Question, Answer>(new AdapterConfig(), "/v1", new Question(), (_, _) => { }, (_, _) => { }));
    }

    [Fact]
    public void WhereNothingCanBeWrittenThereIsNoCrashReporter()
    {
        using var folder = new TemporaryFolder();
        File.WriteAllText(folder.File("taken"), "");
        // The path given to the service is an existing file, so no folder can be created there.
        var service = new FirebaseService(folder.File("taken"));
        object? heard = null;
        // The listener is added before the services load, so that an error raised while they start
        // is heard.
        service.AddListener(FirebaseEventType.InitializationError, (_, data) => heard = data);
        ServiceLocator.Reset();
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService> { [typeof(IFirebaseService)] = service });
        // The locator is global; this keeps the failed service from reaching later tests.
        ServiceLocator.Reset();
        Assert.IsType<FirebaseInitializationErrorEvent>(heard);
        Assert.Null(service.FirebaseApp);
    }

    private sealed class Question : QVRESTBaseRequest;

    private sealed class Answer : QVRESTBaseResponse
    {
        [JsonPropertyName("value")]
        public string? Value { get; set; }

        /// <summary>
        /// Has to match the text that createHeaderHash signs: "12-secret" for the value 12. A
        /// header made with "stranger" signs "12-stranger" and is refused.
        /// </summary>
        public override string CreateValidationString(string sharedSecret) => $"{Value}-{sharedSecret}";
    }

    [Description("lamp")]
    private sealed record Lamp(string Key, int Number) : ISingletonInstance
    {
        public string GetSingletonKey() => Key;
    }

    /// <summary>
    /// Hands the factory a ready list, so Init has nothing to prepare.
    /// </summary>
    private sealed class Lamps(List<ISingletonInstance> lamps) : IFactoryInitalizer<ISingletonInstance>
    {
        public void Init()
        {
        }

        public List<ISingletonInstance> GetAllData() => lamps;
    }
}
