/*
 * Checks that the argument after --profile becomes a full path, that a rooted folder is chosen
 * without that option, and that a missing value or another option in its place throws.
 */
using Quorvel.Engine.Storage;

namespace Quorvel.Engine.Tests.Storage;

public class PlayerFolderTests
{
    [Fact]
    public void The_command_line_can_choose_the_folder()
    {
        Assert.Equal(Path.GetFullPath("mine"), PlayerFolder.FromArguments(["--fast", "--profile", "mine"]));
        Assert.True(Path.IsPathRooted(PlayerFolder.FromArguments(["mine"])));
        Assert.Throws<ArgumentException>(() => PlayerFolder.FromArguments(["--profile"]));
        Assert.Throws<ArgumentException>(() => PlayerFolder.FromArguments(["--profile", "--fast"]));
    }
}
