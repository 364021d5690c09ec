/*
 * Opens the popups of the game one after another and checks that they close, stop listening and
 * answer to Escape. PopupExamples supplies the properties that a popup needs to be shown. The
 * loops go through the popup layer, while a last test compares the list of screens with the popup
 * classes of the assembly, so that a forgotten one is noticed. Listeners are counted in the entity
 * contexts themselves, by reflection.
 */
using Quorvel.Ecs;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Ui.Popups;
using Quorvel.Shadeforge;
using Quorvel.UI;

namespace Quorvel.Workshop.Tests;

public sealed class AllPopupsTests : IDisposable
{
    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Closed in the middle of opening, opened anew, and closed for good.</summary>
    [Fact]
    public void PopupsLeaveNothingBehind()
    {
        var heard = 0;
        foreach (var popup in game.Ui.PopupLayer.GetPopups().Values)
        {
            var (id, properties) = (popup.ID, PopupExamples.Create(popup.ID));
            game.Ui.ShowPopup(id, properties);
            // Three frames leave the popup in the middle of opening; it is then hidden and shown
            // again with no frame between.
            game.Camp.Frames(3);
            game.Ui.HidePopup(id);
            game.Ui.ShowPopup(id, properties);
            game.Camp.Frames(30);
            Assert.True(game.Ui.IsActive(id), id);
            // Counted while the popup is open. If this sum stayed at zero, the zeros expected
            // after closing would prove nothing.
            heard += Count(popup);

            // Some examples bring things that are news, which would open next.
            game.Ui.PopupQueue.Clear();
            game.Ui.HidePopup(id);
            game.Camp.Frames(30);
            Assert.False(game.Ui.IsActive(id), id);
            // The ID stands on both sides so that a failure names the popup.
            Assert.Equal((id, 0), (id, Count(popup)));
        }

        Assert.True(heard > 0, "No popup was heard listening: the count is blind.");
    }

    [Fact]
    public void EscapeClosesAllButWhatAsksForAnAnswer()
    {
        var open = new List<string>();
        foreach (var popup in game.Ui.PopupLayer.GetPopups().Values)
        {
            game.Open(() => game.Ui.ShowPopup(popup.ID, PopupExamples.Create(popup.ID)));
            Stage.Current.Keyboard.Press(Key.Escape);
            game.Camp.Frames(30);
            if (game.Ui.IsActive(popup.ID))
            {
                open.Add(popup.ID);
            }

            // Also closes what Escape left open, so that the next popup starts alone.
            game.Ui.HideAllPopups();
            game.Camp.Frames(30);
        }

        Assert.Equal(["loading_popup"], open);
    }

    /// <summary>The cross sounds the same, whoever presses it.</summary>
    [Fact]
    public void ClosingByEscapeIsHeard()
    {
        var heard = new List<string>();
        game.Open(SettingsPopup.Open);
        // Listens only after the popup has opened, so that the sound of opening is not counted.
        game.Camp.Sound.Played += (clip, _, _) => heard.Add(clip.Path);
        Stage.Current.Keyboard.Press(Key.Escape);
        game.Camp.Frames(30);
        Assert.Equal([Constants.Audio.Clip.UI_COLLAPSED], heard);
    }

    /// <summary>
    /// Compares by class name, without doubles, because one class may serve several popups. A new
    /// class that implements IPopup but is missing from CreatePopups fails here.
    /// </summary>
    [Fact]
    public void EveryPopupIsInTheList() => Assert.Equal(
        typeof(Screens).Assembly.GetTypes().Where(type => !type.IsAbstract && type.IsAssignableTo(typeof(IPopup))).Select(type => type.Name).Order(),
        Screens.CreatePopups().Select(popup => popup.GetType().Name).Distinct().Order());

    /// <summary>How often the popup, or a part of it, listens to anything.</summary>
    private int Count(IScreen popup)
    {
        // The components of the popup and its children are the possible listeners; the contexts
        // are then searched for them.
        var parts = new List<SceneComponent>();
        popup.SceneObject.CollectInChildren(parts);
        var listeners = parts.ToHashSet<object>();
        return CountIn(game.Camp.Contexts.game, listeners) + CountIn(game.Camp.Contexts.player, listeners);
    }

    /// <summary>
    /// Goes through the component types whose names end in "Listener" and, on the entities that
    /// have one, counts the entries that belong to the popup. A list with two parts of the popup
    /// and one stranger adds 2.
    /// </summary>
    private static int CountIn<TEntity>(Context<TEntity> context, HashSet<object> parts)
        where TEntity : Entity
    {
        var count = 0;
        for (var i = 0; i < context.TotalComponents; i++)
        {
            if (context.ComponentNames[i].EndsWith("Listener", StringComparison.Ordinal))
            {
                // Listener components must keep their list in a public field called "value"; with
                // another name this search would throw.
                var listeners = context.ComponentTypes[i].GetField("value")!;
                count += context.GetGroup(context.MatcherOf(i)).ToArray().Sum(
                    entity => ((IEnumerable<object>)listeners.GetValue(entity.GetComponent(i))!).Count(parts.Contains));
            }
        }

        return count;
    }
}
