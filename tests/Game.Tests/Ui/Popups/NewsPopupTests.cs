/*
 * Checks the popups that bring news: discoveries, new levels, new lands and the request for a
 * rating. News does not open at once but waits for its turn, held back by a finger on the screen,
 * a reward on its way or a view that is travelling. The tests therefore cause an event, let frames
 * pass, and check both that the popup is still absent while it has to wait and that it comes
 * afterwards.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Ui.Popups;

public sealed class NewsPopupTests : IDisposable
{
    private readonly PopupGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void ADiscoveryShowsWhatWasFoundAndWhatItPaid()
    {
        // No popup is opened here; placing an object that is new to the player is enough to bring
        // the news.
        GameServices.Entity.CreateCampObject("tree_5", game.Camp.Context.GetGroup(GameMatcher.Empty).First().gridElement.position);
        game.Camp.Frames(120);

        var text = game.Read("new_discovery_popup");
        Assert.Contains("Lamp tree", text);
        Assert.Contains("LVL5", text);
        Assert.Contains("<sprite name=\"gem\">1", text);
        game.Press("new_discovery_popup", "GREAT");
        game.Camp.Frames(30);
        Assert.False(game.Ui.IsActive("new_discovery_popup"));
    }

    /// <summary>A hand in full swing neither loses what it holds nor closes what it has not seen.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NewsWaitForTheHandAndGoWithOneTapOrKey(bool isKey)
    {
        var pointers = Stage.Current.Pointers;
        var place = new Vector2(5f, 5f);
        // The finger is down before the news is queued. In 200 frames the popup would have had
        // ample time to open, so its absence shows that it waits for the finger.
        pointers.Press(1, place);
        LevelUpPopup.Queue(2, 3);
        game.Camp.Frames(200);
        Assert.False(game.Ui.IsActive(LevelUpPopup.Id));

        pointers.Lift(1, place);
        // Stops on the very frame in which the popup becomes active, so that the next tap or key
        // meets it while it is still opening.
        while (!game.Ui.IsActive(LevelUpPopup.Id))
        {
            game.Camp.Frame();
        }

        // This first one comes too early and must not close the popup; the second, 20 frames
        // later, must.
        GoOn();
        game.Camp.Frames(20);
        Assert.True(game.Ui.IsActive(LevelUpPopup.Id));
        GoOn();
        game.Camp.Frames(20);
        Assert.False(game.Ui.IsActive(LevelUpPopup.Id));

        void GoOn()
        {
            if (isKey)
            {
                Stage.Current.Keyboard.Press(Key.Enter);
                return;
            }

            pointers.Press(1, place);
            // A frame passes with the finger down, so that press and lift do not fall into the
            // same moment.
            game.Camp.Frame();
            pointers.Lift(1, place);
        }
    }

    /// <summary>The first sock of the player, from the list of quests or from the wins of the day.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ARewardIsSeenToArriveBeforeItsNewsOpens(bool isOfTheDay)
    {
        if (isOfTheDay)
        {
            // Gives the first tier the same reward as the quest, so both ways should bring a
            // vault_1 into the camp.
            ConfigManager.GetConfigEntity("tier_1")!.dailyLevelGoalConfig.freeRewardActions = new() { ["reward_first_6"] = 1 };
            game.Player.dailyLevelGoals.wins = 1;
            game.Open(DailyLevelGoalsPopup.Open);
            game.Press(DailyLevelGoalsPopup.Id, "CLAIM");
        }
        else
        {
            var quest = game.Camp.Contexts.quest.RequestQuest("first_6");
            game.Camp.Frames(2);
            // Marks the quest as done and collected by hand, so its task need not be played.
            quest.quest.data.isComplete = quest.isCollectQuest = true;
        }

        var (sock, frames) = (default(GameEntity), 0);
        for (; frames < 300 && !game.Ui.IsActive("new_discovery_popup"); frames++)
        {
            game.Camp.Frame();
            // Keeps the first living vault_1 that turns up. If none comes within 300 frames, or
            // before the news opens, it stays null.
            sock ??= game.Camp.Objects.FirstOrDefault(static entity => entity is { isDeadObject: false, id.value: "vault_1" });
        }

        Assert.True(game.Ui.IsActive("new_discovery_popup"));
        // Dividing by the display size turns pixels into fractions of the screen. The sock must
        // have stopped moving and lie at least a tenth away from every edge, so that the player
        // has seen it arrive.
        var place = game.Camp.Context.camera.comp.WorldToScreen(sock!.position.value.Flat()) / Stage.Current.Display.Size;
        Assert.True(!sock.hasMoveToPosition && place is { X: > .1f and < .9f, Y: > .1f and < .9f }, $"After {frames} frames the sock is at {place}.");
    }

    [Fact]
    public void TheNewsOfALandOpensIt()
    {
        game.Player.ReplacePower(CampRules.PowerFor(land: 1));
        game.Camp.Frames(10);
        // One point beyond the figure for land 1. Even so, no land is unlocked until SHOW is
        // pressed; the power alone brings just the news.
        game.Player.ReplacePower(CampRules.PowerFor(land: 1) + 1);
        game.Camp.Frames(120);
        Assert.Empty(game.Player.unlockedLands.indices);

        game.Press("new_area_unlocked_popup", "SHOW");
        game.Camp.Frames(60);
        Assert.Equal([1], game.Player.unlockedLands.indices);
        Assert.Null(game.Camp.Context.GetEntityWithLockedLand(1));
    }

    /// <summary>The view goes to the new land and back. What was found there is told before the player can begin something else.</summary>
    [Fact]
    public void ANewLandIsSeenAndThenTellsWhatItBrings()
    {
        GameServices.Wallet.SetCurrency("gem", 0);
        game.Camp.Context.GetEntityWithLockedLand(2)!.isUnlockable = true;
        game.Open(() => NewAreaUnlockedPopup.Queue(game.Camp.Context.GetEntityWithLockedLand(2)!));
        game.Camp.Frames(90);
        // Taken before SHOW sends the view away, so that it can be compared with the place the
        // view comes back to.
        var home = game.Camp.Context.cameraEntity!.position.value;
        game.Press(NewAreaUnlockedPopup.Id, "SHOW");
        game.Camp.Frames(60);
        Assert.NotEqual(home, game.Camp.Context.cameraEntity!.position.value);
        game.Camp.Frames(120);
        // 180 frames after SHOW the discovery must still be held back, since the player has no
        // control yet.
        Assert.False(game.Ui.IsActive(NewDiscoveryPopup.Id));

        // Input comes back when the journey is over. Two frames later the discovery must already
        // be open, which leaves the player no time to begin something else.
        while (game.Camp.Contexts.input.isInputDisabled)
        {
            game.Camp.Frame();
        }

        game.Camp.Frames(2);
        Assert.True(game.Ui.IsActive(NewDiscoveryPopup.Id));
        Assert.Equal(home, game.Camp.Context.cameraEntity!.position.value);
    }

    [Theory]
    [InlineData(1, true)]
    [InlineData(2, false)]
    public void TheSecondLandAsksForAnOpinion(int opened, bool isAsked)
    {
        // The indices from 10 on count as lands opened earlier and do not clash with land 2. With
        // one of them land 2 is the second and the rating is asked for; with two it is the third
        // and it is not.
        game.Player.unlockedLands.indices.AddRange(Enumerable.Range(10, opened));
        var land = game.Camp.Context.GetEntityWithLockedLand(2)!;
        land.isUnlockable = true;
        game.Open(() => NewAreaUnlockedPopup.Queue(land));
        game.Camp.Frames(90);
        game.Press(NewAreaUnlockedPopup.Id, "SHOW");
        game.Camp.Frames(400);
        Assert.Equal(isAsked, game.Ui.IsActive(RateUsPopup.Id));
    }
}
