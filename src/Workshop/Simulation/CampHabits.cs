namespace Quorvel.Shadeforge;

/// <summary>How somebody plays the camp.</summary>
/// <param name="Name">Its word on the command line.</param>
/// <param name="Pace">How long looking and thinking take; 1 is a middling player.</param>
/// <param name="LevelsWon">The share of levels, as the players of levels with the same habits win them.</param>
/// <param name="Savings">Gems that are kept for a rainy day.</param>
/// <param name="SeesGreyThings">Merges where grey things join in, not where it is nearest.</param>
public sealed record CampHabits(string Name, float Pace, float LevelsWon, int Savings, bool SeesGreyThings)
{
    public static readonly CampHabits Careful = new("careful", 1.5f, .9f, 40, true);
    public static readonly CampHabits Middling = new("middling", 1f, .8f, 15, true);
    public static readonly CampHabits Hasty = new("hasty", .7f, .75f, 0, false);

    /// <summary>Null for a name that nobody has.</summary>
    public static CampHabits? Find(string name) =>
        new[] { Careful, Middling, Hasty }.FirstOrDefault(habits => habits.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
}
