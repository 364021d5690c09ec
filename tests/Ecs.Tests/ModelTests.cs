/*
 * Sends one toy context through 1500 random steps per seed and compares it after each step with a
 * simple model. Before a change, the test tells every Watcher what is coming, and the Watcher
 * works out from the entity's present components which group and collector entries must follow.
 * Only then is the real change made, since an expectation formed afterwards would take the new
 * state for the old. The test method itself keeps the living entities and their colours, while the
 * Watchers keep members and collected entities.
 */
namespace Quorvel.Ecs.Tests;

/// <summary>Thousands of random changes; after each, groups, collectors and indices must agree with a plain count of everything.</summary>
public class ModelTests
{
    private const int Colour = ToyComponentsLookup.Colour;
    private static readonly int[] Components = [0, 1, Colour, 3, 4];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void Groups_collectors_and_indices_follow_every_change(int seed)
    {
        var random = new Random(seed);
        var context = new Contexts().toy;
        // Each predicate restates its matcher by hand over the indices in Components. The watchers
        // must exist before the first entity, since their own lists start empty.
        Watcher[] watchers =
        [
            new(context, ToyMatcher.Size, held => held.Contains(0)),
            new(context, ToyMatcher.AllOf(ToyMatcher.Size, ToyMatcher.Colour), held => held.Contains(0) && held.Contains(2)),
            new(context, ToyMatcher.AnyOf(ToyMatcher.Name, ToyMatcher.Broken), held => held.Contains(1) || held.Contains(3)),
            new(context, ToyMatcher.AllOf(ToyMatcher.Favourite).NoneOf(ToyMatcher.Name, ToyMatcher.Colour), held => held.Contains(4) && !held.Contains(1) && !held.Contains(2)),
            new(context, ToyMatcher.AllOf(ToyMatcher.Size).AnyOf(ToyMatcher.Name, ToyMatcher.Colour).NoneOf(ToyMatcher.Broken), held => held.Contains(0) && (held.Contains(1) || held.Contains(2)) && !held.Contains(3)),
        ];
        var living = new List<ToyEntity>();
        var colours = new Dictionary<ToyEntity, int>();

        for (var step = 0; step < 1500; step++)
        {
            // Of the 40 values, 0 to 2 create, 3 and 4 destroy, 5 clears the collectors and 6 to
            // 19 remove the chosen component if it is held. The rest, and a removal with nothing
            // to remove, put a component.
            var choice = random.Next(40);
            if (choice < 3 || living.Count == 0)
            {
                living.Add(context.CreateEntity());
                continue;
            }

            var entity = living[random.Next(living.Count)];
            var index = Components[random.Next(Components.Length)];
            if (choice < 5)
            {
                // Destroying counts as removing the components one by one in ascending order, so
                // an entity can pass through a match. If it holds Name and Favourite, removing 1
                // makes the fourth matcher match and removing 4 ends that, so it is collected both
                // as added and as removed.
                Array.ForEach(watchers, watcher => watcher.Expect(entity, Enumerable.Range(0, 10).Where(entity.HasComponent).ToArray()));
                entity.Destroy();
                living.Remove(entity);
                colours.Remove(entity);
            }
            else if (choice < 6)
            {
                Array.ForEach(watchers, watcher => watcher.Clear());
            }
            else if (choice < 20 && entity.HasComponent(index))
            {
                Array.ForEach(watchers, watcher => watcher.Expect(entity, index));
                entity.RemoveComponent(index);
                if (index == Colour)
                {
                    colours.Remove(entity);
                }
            }
            else
            {
                Array.ForEach(watchers, watcher => watcher.ExpectPut(entity, index));
                entity.ReplaceComponent(index, Fill(entity.CreateComponent(index), step, random));
                if (index == Colour)
                {
                    colours[entity] = entity.colour.value;
                }
            }

            Array.ForEach(watchers, watcher => watcher.Check(living));
            Assert.Equal(living, context.Entities);
            for (var colour = 0; colour < 3; colour++)
            {
                // Sorted on both sides, so the order in which the index returns its entities does
                // not count. Fill hands out only the colours 0 to 2.
                Assert.Equal(
                    colours.Where(pair => pair.Value == colour).Select(pair => pair.Key.creationIndex).Order(),
                    context.GetEntitiesWithColour(colour).Select(found => found.creationIndex).Order());
            }
        }
    }

    private static IComponent Fill(IComponent component, int step, Random random)
    {
        switch (component)
        {
            case NameComponent name:
                // The step makes each name new, so no two entities meet under the unique index.
                name.value = "name " + step;
                break;
            case ColourComponent colour:
                colour.value = random.Next(3);
                break;
        }

        return component;
    }

    /// <summary>A group with a collector of each kind, and what they should hold by the plain reading of the rules.</summary>
    private sealed class Watcher(ToyContext context, Matcher<ToyEntity> matcher, Func<HashSet<int>, bool> matches)
    {
        private readonly Group<ToyEntity> group = context.GetGroup(matcher);
        private readonly Collector<ToyEntity> added = context.CreateCollector(matcher.Added());
        private readonly Collector<ToyEntity> removed = context.CreateCollector(matcher.Removed());
        private readonly List<ToyEntity> members = [];
        private readonly List<ToyEntity> expectedAdded = [];
        private readonly List<ToyEntity> expectedRemoved = [];

        public void Expect(ToyEntity entity, params int[] removals)
        {
            var held = Held(entity);
            foreach (var index in removals)
            {
                Step(entity, held, () => held.Remove(index));
            }
        }

        /// <summary>
        /// Putting an absent component may change membership. Replacing a held one never does, but
        /// a matching entity is collected on both sides if the matcher names the index: for Size
        /// with Colour, a new Colour counts and a new Name does not.
        /// </summary>
        public void ExpectPut(ToyEntity entity, int index)
        {
            var held = Held(entity);
            if (!held.Contains(index))
            {
                Step(entity, held, () => held.Add(index));
            }
            else if (matches(held) && matcher.Named.HasAny(ComponentMask.Of(index)))
            {
                Collect(expectedAdded, entity);
                Collect(expectedRemoved, entity);
            }
        }

        public void Clear()
        {
            added.Clear();
            removed.Clear();
            expectedAdded.Clear();
            expectedRemoved.Clear();
        }

        public void Check(List<ToyEntity> living)
        {
            Assert.Equal(members, group);
            // The members list follows from single steps and also fixes the order of entry; this
            // line works out membership afresh from the entities, so a mistake in the steps can't
            // hide.
            Assert.Equal(living.Where(entity => matches(Held(entity))).ToHashSet(), group.ToHashSet());
            Assert.Equal(expectedAdded, added);
            Assert.Equal(expectedRemoved, removed);
        }

        private static HashSet<int> Held(ToyEntity entity) => [.. Components.Where(entity.HasComponent)];

        private static void Collect(List<ToyEntity> list, ToyEntity entity)
        {
            // An entity is collected once and keeps its first place until Clear.
            if (!list.Contains(entity))
            {
                list.Add(entity);
            }
        }

        private void Step(ToyEntity entity, HashSet<int> held, Action change)
        {
            // Only a change of the predicate's answer moves an entity in or out, so it is asked on
            // both sides of the change, on the copy in held.
            var before = matches(held);
            change();
            if (matches(held) == before)
            {
                return;
            }

            Collect(before ? expectedRemoved : expectedAdded, entity);
            if (before)
            {
                members.Remove(entity);
            }
            else
            {
                members.Add(entity);
            }
        }
    }
}
