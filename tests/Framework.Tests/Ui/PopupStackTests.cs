/*
 * Each seed plays 60 random turns against a UIManager and keeps its own simple model of what
 * should be open. Open and Close pass the request on to the manager, and the manager's opened and
 * closed events lead to OnOpened and OnClosed, which update the model. The active panels are
 * compared after each turn. Focus, visibility and the darkened background are compared only at the
 * end, in Compare, once the transitions have run out.
 */
using Quorvel.UI;

namespace Quorvel.Framework.Tests;

/// <summary>Opens and closes popups at random, also from within their events, and compares with a plain stack.</summary>
[Collection(GlobalState.Name)]
public sealed class PopupStackTests
{
    private static readonly string[] PanelIds = ["bar", "purse", "quests"];

    private readonly List<string> log = [];
    /// <summary>
    /// The IDs of the open popups from bottom to top; the last one should have the focus.
    /// </summary>
    private readonly List<string> stack = [];
    /// <summary>
    /// For each open popup that overrides the panels, the set to return to when it closes.
    /// </summary>
    private readonly Dictionary<string, Dictionary<string, PanelPriority>> saved = [];
    /// <summary>
    /// How many closings were asked for but not yet reported, by popup. An entry is removed at
    /// zero, so an empty dictionary means that nothing is still leaving.
    /// </summary>
    private readonly Dictionary<string, int> closing = [];
    private Dictionary<string, PanelPriority> panels = [];

    [Fact]
    public void RandomPlayKeepsStackFocusGroundAndPanelsInLine()
    {
        // The seeds are fixed and named in the messages, so a failure can be played again.
        for (var seed = 0; seed < 60; seed++)
        {
            Play(new Random(seed), $"seed {seed}");
        }
    }

    private static Dictionary<string, PanelPriority> PanelsOf(IPopup popup) =>
        popup.PopupPanels.SelectMany(set => set.panels, (set, id) => (id, set.priority)).ToDictionary();

    /// <summary>
    /// The popups differ in what could upset the order: how long they take, whether they hide
    /// without focus, whether they darken the background and whether they bring their own panels.
    /// </summary>
    private static LoggingPopup[] CreatePopups(List<string> log) =>
    [
        new("plain", log),
        new("slow", log, new DelayTransition(.2f)) { hideOnLostFocus = true },
        new("light", log, new DelayTransition(.05f), new FadeTransition { hasOut = false }) { darkenBackground = false },
        new("shop", log, new DelayTransition(.1f)) { overridePanels = true, panels = [new(PanelPriority.Priority, ["purse"])] },
        new("book", log) { overridePanels = true, hideOnLostFocus = true, panels = [new(PanelPriority.Normal, ["bar"]), new(PanelPriority.Priority, ["quests"])] },
    ];

    private void Play(Random random, string what)
    {
        stack.Clear();
        saved.Clear();
        closing.Clear();
        var popups = CreatePopups(log);
        var screens = new TestScreens([.. popups, .. PanelIds.Select(id => new Panel(id))]);
        var manager = screens.Manager;
        panels = PanelIds.ToDictionary(id => id, _ => PanelPriority.Normal);
        manager.SetPanels(panels);
        manager.OnPopupOpened += id => OnOpened(popups.Single(popup => popup.ID == id));
        manager.OnPopupClosed += id =>
        {
            // The model must have finished this closing before the handler opens another popup,
            // which can change the stack again at once.
            OnClosed(id);
            if (random.Next(4) == 0)
            {
                Open(manager, popups[random.Next(popups.Length)].ID);
            }
        };

        for (var turn = 0; turn < 60; turn++)
        {
            var id = popups[random.Next(popups.Length)].ID;
            // Of eight equally likely numbers, four open a popup, three close one, and the last
            // closes all that are open.
            switch (random.Next(8))
            {
                case < 4:
                    Open(manager, id);
                    break;
                case < 7:
                    Close(manager, id);
                    break;
                default:
                    // Goes from the top down over a copy, since Close takes entries out of the
                    // stack and a closed handler may add new ones meanwhile.
                    foreach (var open in stack.AsEnumerable().Reverse().ToArray())
                    {
                        Close(manager, open);
                    }

                    break;
            }

            // Plays 0, .08 or .16 seconds. With delays of .05, .1 and .2 some transitions finish
            // and others are interrupted by the next turn.
            screens.Play(random.Next(3) * .08f);
            Assert.Equal(panels, manager.GetActivePanels());
        }

        // Handlers open further popups, so it takes a while until all stands still.
        for (var i = 0; i < 20 && closing.Count > 0; i++)
        {
            screens.Play(.5f);
        }

        // Gives a popup opened by the last closing time to finish appearing, since Compare expects
        // all of them to take input.
        screens.Play(.5f);
        Assert.True(closing.Count == 0, $"{what}: never closed: {string.Join(", ", closing.Keys)}");
        Compare(popups, screens, what);
    }

    /// <summary>One that is still leaving finishes inside the opening, after the popup below has lost its focus: a case of its own.</summary>
    private void Open(UIManager manager, string id)
    {
        if (!closing.ContainsKey(id))
        {
            manager.ShowPopup(id);
        }
    }

    private void Close(UIManager manager, string id)
    {
        // Noted before the manager is called, because a popup without a transition may report its
        // closing inside HidePopup. One that is not open is still passed on, but no closing is
        // expected for it.
        if (stack.Remove(id))
        {
            closing[id] = closing.GetValueOrDefault(id) + 1;
        }

        manager.HidePopup(id);
    }

    private void OnOpened(LoggingPopup popup)
    {
        var place = stack.IndexOf(popup.ID);
        if (popup.OverridePanels)
        {
            var old = panels;
            // A popup shown again moves to the top, so its saved panels must not be lost. With
            // shop below book, shop's saved set passes to book, the next one above that has any,
            // and shop then saves book's panels. With none above, the current panels are its own,
            // and it keeps what it had saved before.
            if (place >= 0 && saved.Remove(popup.ID, out var own))
            {
                var heir = stack.Skip(place + 1).FirstOrDefault(saved.ContainsKey);
                if (heir is null)
                {
                    old = own;
                }
                else
                {
                    saved[heir] = own;
                }
            }

            saved[popup.ID] = old;
            panels = PanelsOf(popup);
        }

        stack.Remove(popup.ID);
        stack.Add(popup.ID);
    }

    private void OnClosed(string id)
    {
        Assert.True(closing.ContainsKey(id), $"{id} closed without being asked to");
        closing[id]--;
        if (closing[id] == 0)
        {
            closing.Remove(id);
        }

        // A popup that brought no panels has nothing saved, and its closing leaves them as they
        // are.
        if (saved.Remove(id, out var old))
        {
            panels = old;
        }
    }

    private void Compare(LoggingPopup[] popups, TestScreens screens, string what)
    {
        foreach (var popup in popups)
        {
            var isTop = stack.Count > 0 && stack[^1] == popup.ID;
            // A popup below the top stays visible unless it hides when it loses the focus.
            var isShown = stack.Contains(popup.ID) && (isTop || !popup.hideOnLostFocus);
            Assert.True(isShown == popup.SceneObject.Active, $"{what}: {popup.ID} is {(isShown ? "missing" : "still there")} in {string.Join(", ", stack)}");
            Assert.True(popup.IsInteractable, $"{what}: {popup.ID} takes no input");
            if (stack.Contains(popup.ID))
            {
                Assert.True(isTop == popup.HasFocus, $"{what}: {popup.ID} is wrong about its focus");
            }
        }

        // The background belongs to the highest popup that darkens it. "light" does not, so with
        // "light" over "shop" it is expected directly behind "shop".
        var darkening = stack.LastOrDefault(id => id != "light");
        Assert.Equal(darkening is not null, screens.Background.Active);
        if (darkening is not null)
        {
            var siblings = screens.Background.Parent!.Children;
            Assert.Equal(darkening, siblings[screens.Background.SiblingIndex + 1].Name);
        }

        foreach (var id in PanelIds)
        {
            Assert.Equal(panels.ContainsKey(id), screens.Manager.IsActive(id));
        }
    }
}
