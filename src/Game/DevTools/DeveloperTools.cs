namespace Quorvel.Shadeforge;

/// <summary>The console, the debug panel and the reports. Players never get them.</summary>
internal static class DeveloperTools
{
    public static void Start()
    {
        Terminal.Instance.Initialize(AppServices.Settings);

        var log = new LogSnapshot();
        LogSnapshotSceneObject.Create(log);
        foreach (var part in (ISnapshot[])[new EntitySnapshot(), new DatabaseSnapshot(), log, new SSSnapshot(), new AppSnapshot()])
        {
            Snapshot.Instance.AddSnapshot(part);
        }
    }
}
