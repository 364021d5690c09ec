/*
 * Checks three unrelated helpers, each in its own test: smoothing a line through points, turning
 * colours and tables into text, and what the build reports about its packages and compiler flags.
 */
using System.Numerics;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Shared;

public sealed class UtilTests
{
    [Fact]
    public void ASoftLineTouchesAllPointsAndNeverLeapsFurtherThanASegment()
    {
        Vector3[] points = [new(0, 0, 0), new(4, 0, 0), new(4, 4, 0)];
        var line = Util.SmoothLine(points, .5f);
        Assert.All(points, point => Assert.Contains(point, line));
        // With a spacing of .5, two neighbours may lie further apart than the spacing, but must
        // stay below twice that.
        Assert.All(line.Zip(line.Skip(1)), pair => Assert.True(Vector3.Distance(pair.First, pair.Second) < 1f));
        // A spacing of 10 is longer than both segments of length 4, so no point is put in between.
        Assert.Equal(points, Util.SmoothLine(points, 10f));
    }

    [Fact]
    public void ColoursAndTablesReadWell()
    {
        Assert.Equal("FF8000", Util.ColorToHex(Util.HexToColor("ff8000")));
        Assert.Equal("id,a,b\nx,1,2.5", Util.SaveCsv("id", "tables", new Dictionary<string, IReadOnlyDictionary<string, object>>
        {
            ["x"] = new Dictionary<string, object> { ["a"] = 1, ["b"] = 2.5 },
        }));
    }

    [Fact]
    public void TheProgramKnowsWhatItIsBuiltFrom()
    {
        var build = QVPDRepository.Instance;
        var drawing = typeof(SkiaSharp.SKCanvas).Assembly.GetName().Version!;
        Assert.Equal(drawing.Minor, Version.Parse(build.GetVersion("SkiaSharp")!).Minor);
        Assert.All(build.GetAllPackages(), package => Assert.True(build.IsInstalled(package)));
        Assert.Null(build.GetVersion("xunit.v3"));
        Assert.False(Assert.IsType<QVPDRepository.UnsafeFlag>(build.GetCompilerFlagInfo("unsafe")).Value);
    }
}
