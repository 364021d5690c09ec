using Quorvel.Framework.Core;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Keeps the tutorial's progress in the saved game.</summary>
public sealed class SQLiteTutorialPersistency : ITutorialPersistency
{
    public const string KEY = "tutorial_service_data";

    public void Save(TutorialData data) => GameServices.Data.DB.Set(KEY, QVJson.Serialize(data), flush: true);

    public TutorialData Load() => GameServices.Data.DB.Get(KEY, new TutorialData());
}
