/*
 * Starts the application through QVApp.Init and checks when the start completes, when it is
 * refused and what survives a restart. Start adds a listener that counts completions and then
 * initializes with the settings of the test. Restart clears the static state but not those
 * settings, so Restart followed by Start acts as a new launch of the same installation. The
 * constructor and Dispose also call Restart, so no test inherits or leaves a running application.
 */
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;
using Quorvel.Framework.Analytics;
using Quorvel.Framework.Compliance;
using Quorvel.Framework.Core;
using Quorvel.Framework.Core.App;
using Quorvel.Framework.Identity;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Tests.Core;

[Collection(GlobalState.Name)]
public sealed class AppStartTests : IDisposable
{
    private const string KnownDuplicate = "00112233445566778899aabbccddeeff";

    /// <summary>
    /// An instance field, and xUnit creates a new instance for each case, so stored values last
    /// through a Restart but do not reach another case.
    /// </summary>
    private readonly StoredSettings settings = new();
    private int completions;

    public AppStartTests() => Restart();

    public void Dispose() => Restart();

    [Fact]
    public void The_start_goes_on_when_the_privacy_questions_are_answered()
    {
        Start();
        // Init returns before the start is complete; the step of the stage below brings it to its
        // end.
        Assert.False(QVApp.Initialized);

        Stage.Current.Step(0.1f);

        Assert.True(QVApp.Initialized);
        Assert.Equal(1, completions);
    }

    [Fact]
    public void The_start_can_end_inside_the_call_when_the_answer_is_there_already()
    {
        // Registered before the start, so the boot event is sent while Init is still loading
        // services. The start must complete without a step, and the later step must not complete
        // it again.
        ServiceLocator.Instance.GetServiceAsync<IComplianceService>(_ => EventDispatcher.DispatchEvent(ComplianceServiceConsts.BOOT_COMPLETE));

        Start();

        Assert.Equal(1, completions);
        Stage.Current.Step(0.1f);
        Assert.Equal(1, completions);

        Start();
        // The count rises by one and not by two, so the listener added by the first Start no
        // longer counts.
        Assert.Equal(2, completions);
    }

    [Fact]
    public void An_application_without_id_is_refused_and_its_identity_cannot_be_asked_before_the_start()
    {
        Context.Destroy();
        Assert.Equal(QVCoreErrors.SERVICE_PARAMETERS_ARE_NOT_SET_IN_CONTEXT, Assert.Throws<QVException>(() => QVApp.AppID).ErrorCode);
        Assert.Equal(QVCoreErrors.SDK_NOT_CONFIGURED_PROPERLY_TO_RUN, Assert.Throws<QVException>(() => QVApp.Init(new QVAppConfig())).ErrorCode);
    }

    /// <summary>
    /// Only a missing id means a first install. An empty id or the known duplicate is replaced by a
    /// new one, yet the installation is not taken for new; another id of 32 characters is kept.
    /// </summary>
    [Theory]
    [InlineData(null, true, false)]
    [InlineData("", false, false)]
    [InlineData(KnownDuplicate, false, false)]
    [InlineData("0123456789abcdef0123456789abcdef", false, true)]
    public void An_installation_has_one_user_id_for_good(string? stored, bool isFirstInstall, bool isKept)
    {
        if (stored is not null)
        {
            settings.SetText(UserServiceConsts.PERSISTENCY__USER_ID_KEY, stored);
            // The value is written past the persistency service, so its key has to be entered in
            // the list of keys by hand.
            settings.SetText("database_string_Keys", UserServiceConsts.PERSISTENCY__USER_ID_KEY);
        }

        Start();
        var user = ServiceLocator.GetService<IUserService>();
        var id = user.GetUserID();
        Assert.Equal(isFirstInstall, user.IsFirstInstall());
        Assert.Equal(isKept, id == stored);
        Assert.Equal(32, id.Length);

        Restart();
        Start();
        // A replaced id must have been stored as well, or this launch would create yet another.
        Assert.Equal(id, ServiceLocator.GetService<IUserService>().GetUserID());
    }

    [Fact]
    public void An_account_is_bound_once_and_remembered()
    {
        Start();
        var ids = ServiceLocator.GetService<IIDService>();
        Assert.True(ids.AssignFacebookID("first"));
        // The first binding wins: a second id is refused, and after the restart "first" is still
        // there. An account that was not bound reads as an empty string.
        Assert.False(ids.AssignFacebookID("second"));
        var device = ids.GetQVDeviceID();

        Restart();
        Start();
        ids = ServiceLocator.GetService<IIDService>();
        Assert.Equal(("first", device, ""), (ids.GetFacebookID(), ids.GetQVDeviceID(), ids.GetAmazonID()));
    }

    private static void Restart()
    {
        Stage.Current = new Stage();
        QVApp.Reset();
        ServiceLocator.Reset();
        EventDispatcher.Reset();
        Context.Destroy();
        ContextBuilder.Create().BeginContext(AnalyticsServiceConsts.Context.NAME);
    }

    private void Start()
    {
        // Added before Init, because the start can complete inside that call and the event would
        // be missed.
        EventDispatcher.AddEventListener(CoreAppConsts.QVEvent.QVAPP_INIT_COMPLETE, (_, _) => completions++, true);
        QVApp.Init(new QVAppConfig { QVAppID = "test", StoredSettings = settings });
    }
}
