/*
 * Checks the number generator by replaying it and by counting what it yields. Every test builds
 * its own seeded generators, so the draws are the same in each run and the statistical limits
 * cannot fail by chance from one run to the next.
 */
namespace Quorvel.Engine.Tests.Random;

public class RandomSourceTests
{
    [Fact]
    public void Repeats_from_a_seed_and_from_a_saved_state()
    {
        var random = new RandomSource(5);
        int[] Draw() => [.. Enumerable.Range(0, 20).Select(_ => random.Int(0, 1000))];
        var first = Draw();
        var state = random.State;
        var second = Draw();

        // The state was taken after 20 draws, so restoring it must replay the second batch, while
        // seeding again replays the first.
        random.State = state;
        Assert.Equal(second, Draw());
        random.Seed(5);
        Assert.Equal(first, Draw());
        Assert.NotEqual(first, second);
    }

    [Fact]
    public void Neighbouring_seeds_are_unrelated()
    {
        // The first draws of consecutive seeds must look like the draws of one sequence.
        const int count = 20_000;
        var draws = Enumerable.Range(2400, count).Select(seed => (double)new RandomSource(seed).Float(0, 1)).ToArray();
        for (var lag = 1; lag <= 8; lag++)
        {
            // Uniform values on 0 to 1 have variance 1/12, so the factor 12 turns the mean product
            // into a correlation. Chance alone gives about 1/sqrt(20000) = 0.007.
            var correlation = 12 * Enumerable.Range(0, count - lag).Average(i => (draws[i] - 0.5) * (draws[i + lag] - 0.5));
            Assert.InRange(correlation, -0.04, 0.04);
        }
    }

    [Fact]
    public void Values_cover_their_ranges_evenly()
    {
        var random = new RandomSource(1);
        var counts = new int[6];
        var (inCircle, onSphere) = (0, 0);
        for (var i = 0; i < 60_000; i++)
        {
            // The upper bound is exclusive: -3 to 2 become indices 0 to 5, with about 10,000 hits
            // each.
            counts[random.Int(-3, 3) + 3]++;
            Assert.InRange(random.Float(0.1f, 0.3f), 0.1f, 0.3f);
            var point = random.PointInCircle();
            Assert.InRange(point.Length(), 0, 1.00001f);
            inCircle += point.Length() < 0.5f ? 1 : 0;
            var direction = random.PointOnSphere();
            Assert.InRange(direction.Length(), 0.9999f, 1.0001f);
            onSphere += direction.X > 0.5f ? 1 : 0;
        }

        Assert.All(counts, count => Assert.InRange(count, 9_500, 10_500));
        Assert.InRange(inCircle, 14_500, 15_500); // a quarter of the area
        Assert.InRange(onSphere, 14_500, 15_500); // a quarter of the surface
        // This span does not fit in an int, so range arithmetic in int would overflow.
        Assert.InRange(random.Int(int.MinValue, int.MaxValue), int.MinValue, int.MaxValue - 1);
        // An empty range yields its lower bound.
        Assert.Equal(4, random.Int(4, 4));
    }

    [Fact]
    public void A_float_can_be_either_end()
    {
        var random = new RandomSource(1);
        var (low, high) = (false, false);
        // Stops once both ends have appeared; the limit only bounds a failing run.
        for (var i = 0; i < 200_000_000 && !(low && high); i++)
        {
            var value = random.Float(0, 1);
            low |= value == 0;
            high |= value == 1;
        }

        Assert.True(low && high);
    }
}
