using Quorvel.Framework.Core;
using Quorvel.Tutorial;

namespace Quorvel.Shadeforge;

/// <summary>Keeps the tutorial's progress in the saved game.</summary>
public sealed class SQLiteTutorialPersistency : ITutorialPersistency
{
    public const string KEY = "tutorial_service_data";

    /// <summary>It goes to the disk together with what the player has done, never in the middle of a frame.</summary>
    public void Save(TutorialData data)
    {
        GameServices.Data.DB.Set(KEY, QVJson.Serialize(data));
        GameServices.Data.SavePlayerData();
    }

    public TutorialData Load() => GameServices.Data.DB.Get(KEY, new TutorialData());
}
