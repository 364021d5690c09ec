/*
 * Shows the player his data: without an adapter as a file on the device, otherwise through an
 * exchange with the server. There the path runs from CreateAddress to SubmitAddress, CreateCode,
 * SubmitCode and CreateSuccess, with EnterOldCode as a way in for a code received earlier. Each
 * request is preceded by ShowLoading, and each reply must end in ShowAnswer, which hides it again.
 * IsOffline, Interrupt and the error dialog also serve the settings, deletion and links.
 */
using System.Text.RegularExpressions;
using Quorvel.Engine;
using Quorvel.Engine.Storage;
using Quorvel.Engine.Ui;
using Quorvel.Framework.Database;

namespace Quorvel.Framework.Compliance;

/// <summary>The player's own data, to see.</summary>
public sealed partial class ComplianceService
{
    /// <summary>Without a server nobody could send a letter: the data lies here and is shown here.</summary>
    private void ShowMyData()
    {
        if (adapter == null)
        {
            ShowMyFile();
        }
        else if (!IsOffline())
        {
            Dialogs.ShowDialog(CreateAddress(showsFault: false));
        }
    }

    private void ShowMyFile()
    {
        try
        {
            if (options.WriteReadableCopy?.Invoke() is { } file)
            {
                Device.Current.ShowFile(file);
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            EngineLog.Error("The player's data could not be written: " + exception.Message);
            ShowAnswer(CreateError(isConnection: false, Phrase.Error_BodyUnwritten));
        }
    }

    /// <summary>Every dialog once, with its longest text, for those who look at them.</summary>
    internal IEnumerable<ComplianceDialog> CreateExamples()
    {
        // Replaces the field for good, so the instance should serve for these examples only.
        decisions = new ComplianceDecisions(new PersistencyService(new DevicePrefsAdapter(new StoredSettings())));
        // Without this CreateSettings could leave out the button for changing consent.
        decisions.WasConsentShown = true;
        return
        [
            CreateNotice(isFirstNotice: false, isLegalAmended: true), CreateFirstConsent(), CreateConsentChange(), CreateSettings(isCalifornian: true),
            CreateCCPA(), CreateAddress(showsFault: true), CreateCode("mole@grove.example"), CreateSuccess(), CreateDeleteQuestion(), CreateLastQuestion(),
            CreateFarewell(isAllGone: false), CreateError(isConnection: true),
        ];
    }

    private ComplianceDialog CreateAddress(bool showsFault)
    {
        // Follows the field through Changed, because the button for an old code is pressed without
        // the address having been submitted.
        var typed = "";
        // The Submit button does nothing itself: the address goes through SubmitAddress, which the
        // field is given along with its check.
        return new ComplianceDialog(DialogType.ShowMyData, Text(Phrase.ShowMyData_Title), Text(Phrase.ShowMyData_Body))
        {
            Field = new DialogField(Text(Phrase.ShowMyData_EmailTitle), Text(Phrase.ShowMyData_EmailMessage), IsAddress, SubmitAddress, showsFault)
            {
                Changed = text => typed = text,
            },
            Buttons = [new(Text(Phrase.ShowMyData_Submit), Theme.Green, Ignore), new(Text(Phrase.ShowMyData_EnterCode), Theme.Blue, () => EnterOldCode(typed))],
            Close = Ignore,
        };
    }

    /// <summary>
    /// The field's submit lambda captures the address, so the code is sent together with the one it
    /// was asked for. Here only an empty code is refused; the server judges the rest.
    /// </summary>
    private ComplianceDialog CreateCode(string email) => new(DialogType.Confirmation, Text(Phrase.Confirmation_Title), Text(Phrase.Confirmation_Body))
    {
        Field = new DialogField(Text(Phrase.Confirmation_Code), Text(Phrase.Confirmation_CodeMessage), code => code.Length > 0, code => SubmitCode(email, code)),
        Buttons =
        [
            new(Text(Phrase.Confirmation_Submit), Theme.Green, Ignore),
            new(Text(Phrase.Confirmation_RequestNewCode), Theme.Blue, () =>
            {
                Track("show_my_data", "request_new_code");
                Dialogs.ShowDialog(CreateAddress(showsFault: false));
            }),
        ],
        Close = Ignore,
    };

    private static ComplianceDialog CreateError(bool isConnection, string body = Phrase.Error_Body) => new(
        DialogType.Error,
        Text(isConnection ? Phrase.Connection_Error_Title : Phrase.Error_Title),
        Text(isConnection ? Phrase.Connection_Error_Body : body))
    {
        Buttons = [new(Text(isConnection ? Phrase.Connection_Error_Ok : Phrase.Error_Ok), Theme.Green, Ignore)],
    };

    private void SubmitAddress(string email)
    {
        if (IsOffline())
        {
            return;
        }

        Track("show_my_data", "submit_email");
        var request = CreateRequest();
        request.Email = email;
        Dialogs.ShowLoading();
        // ShowMyData opens these dialogs only with an adapter, hence no null check.
        adapter!.ShowPersonalDataRequest(request, _ => ShowAnswer(CreateCode(email)), _ => ShowError());
    }

    private void SubmitCode(string email, string code)
    {
        if (IsOffline())
        {
            return;
        }

        Track("show_my_data", "submit_code");
        var request = CreateRequest();
        (request.Email, request.EmailVerificationCode) = (email, code);
        Dialogs.ShowLoading();
        adapter!.VerifyEmailForShowPersonalData(request, _ => ShowAnswer(CreateSuccess()), _ => ShowError());
    }

    /// <summary>The code came while the game was closed. For which address, the player says or the server knows.</summary>
    private void EnterOldCode(string typed)
    {
        Track("show_my_data", "enter_code");
        // A valid address leads straight to the code page without a request; anything else, empty
        // text included, asks the server.
        if (IsAddress(typed))
        {
            Dialogs.ShowDialog(CreateCode(typed));
            return;
        }

        Dialogs.ShowLoading();
        // No stored address: ask for one, with the fault shown. Verified, spelt True or true since
        // the comparison minds case: success. Otherwise the code page for the address the server
        // named.
        adapter!.GetUserData(CreateRequest(), user => ShowAnswer(
            user.Get("email") is not { Length: > 0 } email ? CreateAddress(showsFault: true)
            : user.Get("emailIsVerified") is "True" or "true" ? CreateSuccess()
            : CreateCode(email)), _ => ShowError());
    }

    private ComplianceDialog CreateSuccess() => new(DialogType.Success, Text(Phrase.Success_Title), Text(Phrase.Success_Body))
    {
        Buttons = [new(Text(Phrase.Success_Ok), Theme.Green, Ignore)],
    };

    private void ShowAnswer(ComplianceDialog dialog)
    {
        Dialogs.ShowDialog(dialog);
        Dialogs.HideLoading();
    }

    private void ShowError() => ShowAnswer(CreateError(isConnection: false));

    /// <summary>Tells the player so.</summary>
    private bool IsOffline()
    {
        // Not a mere test: it shows the error too, so it suits only steps the player started.
        // SyncTerms asks the device directly instead.
        if (Device.Current.IsOnline)
        {
            return false;
        }

        Interrupt(CreateError(isConnection: true));
        return true;
    }

    /// <summary>A question that the player has not answered yet comes back afterwards.</summary>
    private void Interrupt(ComplianceDialog error)
    {
        // Looked up before ShowDialog puts the error in its place. Other types, such as the
        // settings, are not brought back.
        if (Dialogs.CurrentDialogType is DialogType.Notice or DialogType.CCPAConsent or DialogType.GDPRConsent)
        {
            Dialogs.PromoteCurrentIntoQueue();
        }

        Dialogs.ShowDialog(error);
    }

    private static bool IsAddress(string text) => AddressPattern().IsMatch(text);

    /// <summary>
    /// One or more parts ending in a dot must follow the @, then at least two characters. \z,
    /// unlike $, also refuses a trailing line break.
    /// </summary>
    [GeneratedRegex(@"^[\w.+-]+@([\w-]+\.)+[\w-]{2,}\z")]
    private static partial Regex AddressPattern();
}
