/*
 * Checks how a description template is filled in: the same config, with a maximum stamina of 5, is
 * described once through an object that has 3 left and once without any object, so a template has
 * two expected texts.
 */
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui;

public class ObjectDescriptionTests
{
    /// <summary>
    /// Square brackets hold text that needs a living object. With one, "[{stamina} now, ]" gives
    /// "3/5 now, "; without one it vanishes whole and the figure outside shrinks to "5".
    /// </summary>
    [Theory]
    [InlineData("Stamina: {stamina}[ left]", "Stamina: 3/5 left", "Stamina: 5")]
    [InlineData("[{stamina} now, ]{stamina} in all", "3/5 now, 3/5 in all", "5 in all")]
    [InlineData("A {thing} unknown", "A {thing} unknown", "A {thing} unknown")]
    [InlineData("", "", "")]
    [InlineData(null, "", "")]
    public void FiguresAreThoseOfTheObjectThatIsThere(string? template, string ofObject, string ofKind)
    {
        var contexts = new Contexts();
        var config = contexts.config.CreateEntity();
        config.AddInfo("Mole", template!, null!, null!);
        config.AddHarvesterConfig(5, 0f);
        var mole = contexts.game.CreateEntity();
        mole.AddHarvester(3);

        Assert.Equal(ofObject, ObjectDescription.GetObjectDescription(config, mole));
        Assert.Equal(ofKind, ObjectDescription.GetObjectDescription(config, null));
    }
}
