/*
 * Pins down how a log line is written, which levels a rule switches, what is shortened for privacy
 * and how a full log file is rolled. The code under test gets its inputs as arguments, so the
 * tests share no state.
 */
using Quorvel.Framework.Logger;

namespace Quorvel.Framework.Tests.Logger;

public sealed class LogTests
{
    [Fact]
    public void A_line_shows_time_level_category_and_message()
    {
        var record = new LogFormatter(
            new Configuration(), new DateTime(2021, 3, 4, 5, 6, 7), LogLevel.Critical, new Category("ServiceLocator"), "m", null);

        Assert.Equal("[QV] [2021-03-04 05:06:07] [Critical] [ServiceLocator] m", record.BuildMessage());

        // A Custom line is labelled Debug, and its colour tag wraps the whole line, prefix
        // included.
        var banner = record with { logLevel = LogLevel.Custom, color = QVLogger.COLOR__GREEN };
        Assert.Equal("<color=#00ff00ff>[QV] [2021-03-04 05:06:07] [Debug] [ServiceLocator] m</color>", banner.BuildMessage());
    }

    /// <summary>
    /// A rule reads category, dot, levels, equals sign, value. With nothing after the dot a
    /// wildcard category switches all seven levels, while a rule without a dot switches none. Only
    /// the keys are compared here, so "=false" lists its levels too.
    /// </summary>
    [Theory]
    [InlineData("Store.debug|info=false", "Debug,Info")]
    [InlineData("*.verbose=true", "Verbose")]
    [InlineData("Sto*.=1", "Verbose,Debug,Info,Warning,Critical,Fatal,Custom")]
    [InlineData("Sto*.debug=1", "Debug")]
    [InlineData("Store=true", "")]
    [InlineData("Other.debug=true", "")]
    public void Rules_switch_levels_of_the_categories_they_name(string rule, string expected) =>
        Assert.Equal(expected, string.Join(',', LoggerRuleProcessor.GetAffectedLogLevelsByRule(rule, "Store").Keys));

    /// <summary>
    /// "yes" is not an accepted value, and an empty level list is refused when the category has no
    /// wildcard.
    /// </summary>
    [Theory]
    [InlineData("Store.debug=yes")]
    [InlineData("Store.=true")]
    public void A_malformed_rule_is_refused(string rule) =>
        Assert.Throws<ArgumentException>(() => LoggerRuleProcessor.GetAffectedLogLevelsByRule(rule, "Store"));

    /// <summary>
    /// What looks like an id, a token or a mail address keeps four characters and an ellipsis. Long
    /// paths, dates and dotted type names must pass unchanged, or the log could not be read.
    /// </summary>
    [Theory]
    [InlineData("user 00112233445566778899aabbccddeeff found", "user 0011… found")]
    [InlineData("id 3f2504e0-4f89-11d3-9a0c-0305e82c3301", "id 3f25…")]
    [InlineData("header ZDQxZDhjZDk4ZjAwYjIwNGU5ODAwOTk4ZWNmODQyN2U=", "header ZDQx…")]
    [InlineData("mail to someone@example.org", "mail to some…")]
    [InlineData("Sounds/Camp/Objects/Juice-Production-Complete 2021-03-04", "Sounds/Camp/Objects/Juice-Production-Complete 2021-03-04")]
    [InlineData("Quorvel.Framework.Instruments.IOFACIntegrationService", "Quorvel.Framework.Instruments.IOFACIntegrationService")]
    public void Ids_and_secrets_are_shortened_and_names_are_not(string line, string expected) =>
        Assert.Equal(expected, LogPrivacy.Shorten(line));

    [Fact]
    public void A_full_file_moves_aside_and_the_oldest_goes()
    {
        using var folder = new TemporaryFolder();
        // With a limit of one byte each line fills the file, so every later write rolls it. Two
        // kept files include the current one: after "third", "second" is in game.1.log and "first"
        // is gone.
        var file = new RollingFile(folder.File("game.log"), maxBytes: 1, keptFiles: 2);

        file.WriteLine("first");
        file.WriteLine("second");
        file.WriteLine("third");

        Assert.Equal("third", File.ReadAllText(file.Path).Trim());
        Assert.Equal("second", File.ReadAllText(folder.File("game.1.log")).Trim());
        Assert.False(File.Exists(folder.File("game.2.log")));
    }
}
