using Quorvel.Engine;
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Services;

namespace Quorvel.Tutorial;

/// <summary>Keeps the progress among the settings, for a game without a saved game of its own.</summary>
public sealed class DevicePrefsTutorialPersistency : ITutorialPersistency
{
    public const string KEY = "tutorial_service_data";

    public void Save(TutorialData data)
    {
        var text = QVJson.Serialize(data);
        ServiceLocator.GetService<IPersistencyService>().SetString(KEY, text, flush: true);
        EngineLog.Info("Saved: " + text);
    }

    public TutorialData Load() =>
        ServiceLocator.GetService<IPersistencyService>().GetString(KEY, "") is { Length: > 0 } text && QVJson.Deserialize<TutorialData>(text) is { } data
            ? data
            : new TutorialData();
}
