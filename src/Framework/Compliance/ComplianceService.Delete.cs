using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.Framework.Compliance;

/// <summary>The player's own data, to delete.</summary>
public sealed partial class ComplianceService
{
    private ComplianceDialog CreateDeleteQuestion() => new(
        DialogType.DeleteMyData, Text(Phrase.DeleteMyData_Title), $"{Text(Phrase.DeleteMyData_Body)}\n\n{Text(Phrase.DeleteMyData_ConfirmationBody)}")
    {
        Buttons =
        [
            new(Text(Phrase.DeleteMyData_Yes), Theme.Rose, () =>
            {
                if (adapter != null && IsOffline())
                {
                    return;
                }

                Track("delete_my_data", "confirm_first");
                Dialogs.ShowDialog(CreateLastQuestion());
            }),
            new(Text(Phrase.DeleteMyData_Cancel), Theme.Blue, Ignore),
        ],
        Close = Ignore,
    };

    /// <summary>Its title is a whole sentence, too long for the ribbon.</summary>
    private ComplianceDialog CreateLastQuestion() => new(
        DialogType.DeleteMyDataConfirmation,
        "",
        string.Join(
            "\n\n",
            $"<size=46>{Text(Phrase.DeleteMyDataConfirmation_Title)}</size>",
            Text(Phrase.DeleteMyDataConfirmation_Body),
            Text(Phrase.DeleteMyDataConfirmation_ConfirmationBody)))
    {
        // The other way round than before, so that two quick taps delete nothing.
        Buttons = [new(Text(Phrase.DeleteMyDataConfirmation_Cancel), Theme.Blue, Ignore), new(Text(Phrase.DeleteMyDataConfirmation_Yes), Theme.Rose, Delete)],
        Close = Ignore,
    };

    private ComplianceDialog CreateFarewell(bool isAllGone) => new(
        DialogType.DeletedData,
        Text(Phrase.DeletedData_Title),
        Text(!isAllGone ? Phrase.DeletedData_BodyInPart : adapter == null ? Phrase.DeletedData_BodyAtOnce : Phrase.DeletedData_Body))
    {
        Buttons = [new(Text(Phrase.DeletedData_Ok), Theme.Green, () =>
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
        var wereTermsAccepted = decisions.AreTermsAccepted;
        request.ToSStatus = wereTermsAccepted;
        request.GDPRStatus = decisions.Consent == ConsentStatus.NO_RESPONSE ? null : decisions.Consent == ConsentStatus.ACCEPT;
        Dialogs.ShowLoading();

        // Whoever closes the game before the answer has asked for it all the same: nothing more is gathered. The next start asks
        // for the terms anew and tells the server, which may have forgotten them.
        decisions.AreTermsAccepted = decisions.AreTermsSynced = false;
        ApplyConsent();
        adapter.DeletePersonalDataRequest(request, _ => DeleteHere(), _ =>
        {
            decisions.AreTermsAccepted = wereTermsAccepted;
            ApplyConsent();
            ShowError();
        });
    }

    /// <summary>Whatever cannot be erased must not keep the player from the rest, nor from the end.</summary>
    private void DeleteHere()
    {
        decisions.AreTermsAccepted = false;
        decisions.Consent = ConsentStatus.NO_RESPONSE;
        ApplyConsent();
        Track("delete_my_data", "confirm_second");
        var isAllGone = true;
        try
        {
            options.DeleteDataFromDevice?.Invoke();
        }
        catch (Exception exception)
        {
            isAllGone = false;
            EngineLog.Error("Not everything could be deleted: " + exception.Message);
        }

        ShowAnswer(CreateFarewell(isAllGone));
        Stage.Current.Tweens.Call(ComplianceServiceConsts.WAIT_TIME_BEFORE_CLOSE, Device.Current.Quit).InRealTime();
    }
}
