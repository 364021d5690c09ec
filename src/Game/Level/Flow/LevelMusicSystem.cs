/*
 * Switches between calm and alerted music as guards enter or leave the seek and search states. The
 * trigger only says that something changed; Execute compares the group with the music it last
 * chose.
 */
using Quorvel.Ecs;

namespace Quorvel.Shadeforge;

/// <summary>While any guard runs after something or searches, the music does not sit still either.</summary>
public sealed class LevelMusicSystem(Contexts contexts)
    : ReactiveSystem<GameEntity>(contexts.game, GameMatcher.AnyOf(GameMatcher.EnemySeekState, GameMatcher.EnemySearchState).AddedOrRemoved())
{
    private readonly Group<GameEntity> seekingGroup = contexts.game.GetGroup(GameMatcher.AnyOf(GameMatcher.EnemySeekState, GameMatcher.EnemySearchState));

    private bool isAlertedMusicPlaying;

    /// <summary>
    /// A guard that has just left both states must pass too, since that is what brings the calm
    /// back.
    /// </summary>
    protected override bool Filter(GameEntity entity) => true;

    protected override void Execute(List<GameEntity> entities)
    {
        // The comparison with 0 comes first. When a second guard joins the hunt, the count goes
        // from 1 to 2, both sides stay true and the music is not restarted.
        if (seekingGroup.Count > 0 == isAlertedMusicPlaying)
        {
            return;
        }

        isAlertedMusicPlaying = !isAlertedMusicPlaying;
        if (isAlertedMusicPlaying)
        {
            AppServices.Audio.PlayMusic(Constants.Audio.Clip.LEVEL_BACKGROUND_ALERTED, Constants.Audio.Clip.LEVEL_BACKGROUND_ALERTED_VOLUME);
        }
        else
        {
            AppServices.Audio.PlayMusic(Constants.Audio.Clip.LEVEL_BACKGROUND_CALM, Constants.Audio.Clip.LEVEL_BACKGROUND_CALM_VOLUME);
        }
    }
}
