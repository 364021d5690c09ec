/*
 * Checks that tutorial progress written by one DevicePrefsTutorialPersistency can be read by
 * another after a restart. Start replaces the registered persistency service but keeps the
 * settings, so only what really reached them can come back.
 */
using Quorvel.Engine.Storage;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;
using Quorvel.Tutorial;

namespace Quorvel.Framework.Tests.Tutorial;

[Collection(GlobalState.Name)]
public sealed class DevicePrefsTutorialPersistencyTests : IDisposable
{
    public void Dispose() => ServiceLocator.Reset();

    [Fact]
    public void The_next_start_goes_on_where_the_last_one_stopped()
    {
        var settings = new StoredSettings();
        Start(settings);
        var data = new DevicePrefsTutorialPersistency().Load();
        // With nothing stored, Load still gives usable data with an empty list, which the test
        // then fills.
        Assert.Empty(data.completedGroup);
        data.completedGroup.Add("First");
        data.checkpoint = new TutorialData.Checkpoint("Second", "Step", nodeGuid: null);
        new DevicePrefsTutorialPersistency().Save(data);

        // A new service over the same settings cannot answer from memory.
        Start(settings);
        var read = new DevicePrefsTutorialPersistency().Load();
        Assert.Equal(["First"], read.completedGroup);
        Assert.Equal(data.checkpoint, read.checkpoint);
    }

    private static void Start(StoredSettings settings)
    {
        ServiceLocator.Reset();
        ServiceLocator.Instance.LoadServices(new OrderedDictionary<Type, IService>
        {
            [typeof(IPersistencyService)] = new PersistencyService(new DevicePrefsAdapter(settings)),
        });
    }
}
