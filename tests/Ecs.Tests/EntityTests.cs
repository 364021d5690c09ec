/*
 * Pins down the rules of entities, components, groups, collectors and key indexes, using a small
 * toy context. xUnit makes a new instance of the class for each test, so every test starts with an
 * empty context and counts from zero. Most tests follow one pattern: set up entities, watch them
 * through a collector or a group, change something, then compare what was noticed.
 */
namespace Quorvel.Ecs.Tests;

public class EntityTests
{
    private readonly ToyContext toys = new Contexts().toy;

    [Fact]
    public void Broken_rules_are_errors_that_change_nothing()
    {
        var entity = toys.CreateEntity();
        // Reading or removing a component that is absent throws, and so does adding one twice. The
        // width is still 1 afterwards, so the refused add wrote nothing.
        Assert.Throws<EcsException>(() => entity.size);
        Assert.Throws<EcsException>(entity.RemoveSize);
        entity.AddSize(1, 2);
        Assert.Throws<EcsException>(() => entity.AddSize(3, 4));
        Assert.Equal(1, entity.size.width);

        entity.Destroy();
        Assert.Throws<EcsException>(entity.Destroy);
        Assert.Throws<EcsException>(() => entity.ReplaceSize(3, 4));
        Assert.Throws<EcsException>(() => entity.isBroken = true);
        // Asking a destroyed entity what it has does not throw, unlike changing it. It keeps its
        // creation index, and the next entity created is a different object.
        Assert.False(entity.hasSize || entity.isEnabled);
        Assert.Equal(0, entity.creationIndex);
        Assert.NotSame(entity, toys.CreateEntity());
    }

    [Fact]
    public void A_replaced_component_keeps_its_values_until_it_is_needed_again()
    {
        var entity = toys.CreateEntity();
        entity.AddSize(1, 2);
        // Holds on to the component instance itself, to see what becomes of it once it is
        // replaced.
        var first = entity.size;
        entity.ReplaceSize(3, 4);
        Assert.Equal((1, 2), (first.width, first.height));

        // The next size added takes over the instance that was replaced, so the old reference now
        // reads 5 and 6. Code that needs old values later must copy them before another component
        // is added.
        toys.CreateEntity().AddSize(5, 6);
        Assert.Equal((5, 6), (first.width, first.height));
        Assert.Equal((3, 4), (entity.size.width, entity.size.height));
    }

    [Fact]
    public void Putting_the_same_instance_back_is_a_change_and_keeps_it_in_use()
    {
        var entity = toys.CreateEntity();
        entity.AddSize(1, 2);
        var changes = toys.CreateCollector(ToyMatcher.Size);
        // Had the instance been released for reuse here, the next AddSize would write 5 into it
        // and the width below would no longer be 1.
        entity.ReplaceComponent(ToyComponentsLookup.Size, entity.size);
        Assert.Equal([entity], changes);

        toys.CreateEntity().AddSize(5, 6);
        Assert.Equal(1, entity.size.width);
    }

    [Fact]
    public void A_flag_changes_only_when_its_value_does()
    {
        var entity = toys.CreateEntity();
        var changes = toys.CreateCollector(ToyMatcher.Broken.AddedOrRemoved());
        // The flag is false from the start, so this is no change and the collector stays empty.
        entity.isBroken = false;
        Assert.Empty(changes);
        entity.isBroken = true;
        // Forgets the real change just made, so that setting true a second time is judged alone.
        changes.Clear();
        entity.isBroken = true;
        Assert.Empty(changes);
        entity.isBroken = false;
        Assert.Equal([entity], changes);
    }

    [Fact]
    public void What_was_taken_from_a_collector_comes_once_and_what_changes_meanwhile_comes_next()
    {
        var changes = toys.CreateCollector(ToyMatcher.Size);
        ToyEntity[] first = [toys.CreateEntity(), toys.CreateEntity()];
        Array.ForEach(first, entity => entity.AddSize(1, 2));
        var seen = new List<ToyEntity>();
        foreach (var entity in changes.TakeAll())
        {
            // The whole batch has left the collector before the loop body runs, so an entity
            // changed in the loop is collected afresh for the next round and not visited again in
            // this one.
            Assert.DoesNotContain(entity, changes);
            seen.Add(entity);
            entity.ReplaceSize(3, 4);
        }

        Assert.Equal(first, seen);
        Assert.Equal(first, changes);
    }

    [Fact]
    public void A_dying_entity_loses_its_components_in_index_order()
    {
        var entity = toys.CreateEntity();
        entity.AddSize(1, 2);
        entity.AddColour(7);
        entity.isBroken = true;

        // Colour goes before Broken, so only the group that waits for it to lose Size sees the entity enter.
        var withoutSize = toys.CreateCollector(ToyMatcher.AllOf(ToyMatcher.Colour).NoneOf(ToyMatcher.Size));
        var withoutBroken = toys.CreateCollector(ToyMatcher.AllOf(ToyMatcher.Colour).NoneOf(ToyMatcher.Broken));
        entity.Destroy();
        // Size goes first, which lets the entity into this group while it still has its colour.
        // The collector keeps it although it has since left the group and died.
        Assert.Equal([entity], withoutSize);
        Assert.Empty(withoutBroken);
        Assert.Empty(toys.GetGroup(ToyMatcher.Colour));
    }

    [Fact]
    public void A_loop_over_a_group_may_change_it()
    {
        // Gives the colours 0, 1, 0, 1, 0: three entities with 0 and two with 1.
        for (var i = 0; i < 5; i++)
        {
            toys.CreateEntity().AddColour(i % 2);
        }

        // The loop sees the three that were there when it began. They turn to 1, making 2 + 3 = 5,
        // and the three new ones with 0 are not visited; otherwise the loop would never end.
        foreach (var entity in toys.GetEntitiesWithColour(0))
        {
            entity.ReplaceColour(1);
            toys.CreateEntity().AddColour(0);
        }

        Assert.Equal((3, 5), (toys.GetEntitiesWithColour(0).Count, toys.GetEntitiesWithColour(1).Count));
        foreach (var entity in toys.Entities)
        {
            entity.Destroy();
        }

        Assert.Empty(toys.GetGroup(ToyMatcher.Colour));
    }

    [Fact]
    public void A_second_entity_with_a_unique_key_is_refused_before_anything_changes()
    {
        var first = toys.CreateEntity();
        var second = toys.CreateEntity();
        first.AddName("a");
        var changes = toys.CreateCollector(ToyMatcher.Name.AddedOrRemoved());
        // The key is checked before the component is added: the entity has no name afterwards and
        // the collector heard nothing.
        Assert.Throws<EcsException>(() => second.AddName("a"));
        Assert.Throws<ArgumentNullException>(() => second.AddName(null!));
        Assert.False(second.hasName);
        Assert.Empty(changes);

        second.AddName("b");
        // A refused replacement leaves the old key in place, so "b" still finds its entity.
        Assert.Throws<EcsException>(() => second.ReplaceName("a"));
        Assert.Same(second, toys.GetEntityWithName("b"));
        // An entity may be given its own key again. Destroying it then frees the key, and the
        // lookup gives null instead of throwing.
        first.ReplaceName("a");
        first.Destroy();
        Assert.Null(toys.GetEntityWithName("a"));
    }

    [Fact]
    public void The_set_of_a_key_is_live()
    {
        // Asking for a colour that nobody has gives an empty set, which then follows later
        // changes. It can be fetched once and kept.
        var none = toys.GetEntitiesWithColour(3);
        Assert.Empty(none);
        var entity = toys.CreateEntity();
        entity.AddColour(3);
        Assert.Equal([entity], none);
        Assert.Same(none, toys.GetEntitiesWithColour(3));
        entity.ReplaceColour(4);
        Assert.Empty(none);
    }

    [Fact]
    public void A_unique_component_has_one_holder()
    {
        Assert.Null(toys.favouriteEntity);
        Assert.Throws<EcsException>(() => toys.favourite);
        var holder = toys.SetFavourite("soft");
        var error = Assert.Throws<EcsException>(() => toys.SetFavourite("hard"));
        Assert.Equal(
            "Could not set Favourite!\nToy already has an entity with FavouriteComponent!\n"
            + "You should check if the context already has a favouriteEntity before setting it or use context.ReplaceFavourite().",
            error.Message);
        // The refused call left no half-made second entity behind.
        Assert.Single(toys.Entities);

        // With a holder present, the component is replaced on that same entity.
        toys.ReplaceFavourite("round");
        Assert.Equal("round", holder.favourite.reason);
        var rival = toys.CreateEntity();
        // Adding through the entity is not checked against the context. The error comes only when
        // the context is asked while there are two holders, and goes away once one gives the
        // component up.
        rival.AddFavourite("new");
        Assert.Throws<EcsException>(() => toys.hasFavourite);
        rival.RemoveFavourite();
        // Removing through the context destroys the whole holder, not just its component. The
        // replacement that follows finds none and creates a new one.
        toys.RemoveFavourite();
        Assert.False(holder.isEnabled || toys.hasFavourite);
        toys.ReplaceFavourite("last");
        Assert.True(toys.hasFavourite);
    }

    [Fact]
    public void Matchers_are_compared_by_what_they_ask_for()
    {
        var group = toys.GetGroup(ToyMatcher.AllOf(ToyMatcher.Size, ToyMatcher.Name).NoneOf(ToyMatcher.Broken));
        // Neither the order nor the choice between matchers and indices matters: equal conditions
        // share one group. AnyOf with the same parts is a different condition and gets its own.
        Assert.Same(group, toys.GetGroup(ToyMatcher.AllOf(ToyComponentsLookup.Name, ToyComponentsLookup.Size).NoneOf(ToyComponentsLookup.Broken)));
        Assert.NotSame(group, toys.GetGroup(ToyMatcher.AnyOf(ToyMatcher.Size, ToyMatcher.Name).NoneOf(ToyMatcher.Broken)));
        Assert.Equal("AllOf(Size, Name).NoneOf(Broken)", group.Matcher.ToString());
        Assert.Throws<EcsException>(() => ToyMatcher.AllOf(ToyMatcher.AllOf(ToyMatcher.Size, ToyMatcher.Name)));
    }
}
