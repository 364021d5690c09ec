namespace Quorvel.Shadeforge;

/// <summary>How somebody plays levels.</summary>
/// <param name="Name">For the report.</param>
/// <param name="Attention">So many guards are kept in mind at once, the nearest ones.</param>
/// <param name="Distance">Cells to be kept from what a guard sees.</param>
/// <param name="Nerve">Seconds in somebody's sight that a plan may cost.</param>
/// <param name="Impatience">By so much that grows with each second of waiting.</param>
/// <param name="Thought">Seconds until it is clear what to do next.</param>
/// <param name="Watch">Seconds ahead in which somebody on his way looks out for trouble.</param>
/// <param name="Hop">Seconds of flight after which somebody stops in the dark to look again.</param>
internal sealed record LevelHabits(
    string Name, int Attention, float Distance, float Nerve, float Impatience, float Thought, float Watch, float Hop)
{
    public static readonly LevelHabits[] All =
    [
        new("careful", 5, .25f, .05f, .06f, 1.3f, 1.3f, 1.2f),
        new("middling", 3, .35f, .12f, .08f, 1.5f, .8f, 60),
        new("hasty", 1, 0, .6f, .4f, .7f, .8f, 60),
    ];
}
