using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Framework.Compliance;

/// <summary>The player's own data, to delete.</summary>
public sealed partial class ComplianceService
{
    private const float WAIT_TIME_BEFORE_CLOSE = 10f;

    private ComplianceDialog CreateDeleteQuestion() => new(
        DialogType.DeleteMyData, Phrase("DeleteMyData_Title"), $"{Phrase("DeleteMyData_Body")}\n\n{Phrase("DeleteMyData_ConfirmationBody")}")
    {
        Buttons =
        [
            new(Phrase("DeleteMyData_Yes"), Theme.Rose, () =>
            {
                if (adapter != null && IsOffline())
                {
                    return;
                }

                Track("delete_my_data", "confirm_first");
                Dialogs.ShowDialog(CreateLastQuestion());
            }),
            new(Phrase("DeleteMyData_Cancel"), Theme.Blue, Ignore),
        ],
        Close = Ignore,
    };

    /// <summary>Its title is a whole sentence, too long for the ribbon.</summary>
    private ComplianceDialog CreateLastQuestion() => new(
        DialogType.DeleteMyDataConfirmation,
        "",
        $"<size=46>{Phrase("DeleteMyDataConfirmation_Title")}</size>\n\n{Phrase("DeleteMyDataConfirmation_Body")}\n\n{Phrase("DeleteMyDataConfirmation_ConfirmationBody")}")
    {
        // The other way round than before, so that two quick taps delete nothing.
        Buttons = [new(Phrase("DeleteMyDataConfirmation_Cancel"), Theme.Blue, Ignore), new(Phrase("DeleteMyDataConfirmation_Yes"), Theme.Rose, Delete)],
        Close = Ignore,
    };

    private ComplianceDialog CreateFarewell() => new(
        DialogType.DeletedData, Phrase("DeletedData_Title"), Phrase(adapter == null ? "DeletedData_BodyAtOnce" : "DeletedData_Body"))
    {
        Buttons = [new(Phrase("DeletedData_Ok"), Theme.Green, () =>
        {
            if (adapter != null && IsOffline())
            {
                return;
            }

            Track("delete_my_data", "ok");
            Device.Current.Quit();
        })],
    };

    private void Delete()
    {
        if (adapter == null)
        {
            DeleteHere();
            return;
        }

        if (IsOffline())
        {
            return;
        }

        var request = CreateRequest();
        request.ToSStatus = decisions.AreTermsAccepted;
        request.GDPRStatus = decisions.Consent == ConsentStatus.NO_RESPONSE ? null : decisions.Consent == ConsentStatus.ACCEPT;
        Dialogs.ShowLoading();
        adapter.DeletePersonalDataRequest(request, _ => DeleteHere(), _ => ShowError());
    }

    /// <summary>Whatever cannot be erased must not keep the player from the rest, nor from the end.</summary>
    private void DeleteHere()
    {
        decisions.AreTermsAccepted = false;
        decisions.Consent = ConsentStatus.NO_RESPONSE;
        ApplyConsent();
        Track("delete_my_data", "confirm_second");
        try
        {
            options.DeleteDataFromDevice?.Invoke();
        }
        catch (Exception exception)
        {
            EngineLog.Error("Not everything could be deleted: " + exception.Message);
        }

        ShowAnswer(CreateFarewell());
        Stage.Current.Tweens.Call(WAIT_TIME_BEFORE_CLOSE, Device.Current.Quit).InRealTime();
    }
}
