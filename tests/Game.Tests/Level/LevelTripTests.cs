using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Game.Tests.Camp;
using Quorvel.Shadeforge;

namespace Quorvel.Game.Tests.Level;

/// <summary>From the camp into a level and back.</summary>
public sealed class LevelTripTests : IDisposable
{
    private CampGame game = new();

    public LevelTripTests()
    {
        CampGame.Teach(TutorialStepID.Group.INGAME);
        game.Enter();
    }

    private PlayerEntity Player => game.Contexts.player.playerDataEntity!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ANewPlayerWinsTheFirstLevelAndFindsItsChestInTheCamp()
    {
        var energy = GameServices.Wallet.GetCurrency(Constants.Currencies.ENERGY);
        SetOut();
        Assert.Equal("tutorial_level", game.Context.levelSession.data.levelId);
        Assert.Equal(energy - GeneralVariablesConfig.Instance.levelEnergyCost, GameServices.Wallet.GetCurrency(Constants.Currencies.ENERGY));

        for (var i = 0; i < 60 * 60 && !game.Context.levelSessionEntity!.hasLevelCompleted; i++)
        {
            if (game.Context.playerEntity is { hasGoToEntity: false } drone && game.Context.GetGroup(GameMatcher.Enemy).FirstOrDefault() is { } guard)
            {
                drone.AddGoToEntity(guard, new(-1, -1), -1);
            }

            game.Frame();
        }

        Assert.True(game.Context.levelSessionEntity!.levelCompleted.isWin);
        Assert.Equal(1, Player.metrics.data.completedLevelCount);
        ShowResult();
        GoHome();
        Assert.Contains(game.Objects, thing => thing.id.value == "chest_first");
        Assert.Empty(game.Errors);

        SetOut();
        Assert.Equal("mission_1", game.Context.levelSession.data.levelId);
    }

    [Fact]
    public void WhoLosesTheFirstLevelFliesThereAgain()
    {
        for (var i = 0; i < 2; i++)
        {
            SetOut();
            Assert.Equal("tutorial_level", game.Context.levelSession.data.levelId);
            game.Frames(120);
            GameTerminalCommands.Lose();
            game.Frames(60);
            Assert.False(game.Context.levelSessionEntity!.levelCompleted.isWin);
            ShowResult();
            GoHome();
        }
    }

    [Fact]
    public void ALostLevelEndsOnceWithAllThatStillLiesAround()
    {
        Player.metrics.data.completedLevelCount = 3;
        ShowResult();
        SetOut();
        game.Frames(120);
        Assert.Equal("mission_3", game.Context.levelSession.data.levelId);
        Assert.NotEmpty(game.Context.GetGroup(GameMatcher.Key));

        game.Context.playerEntity!.AddDamage(default, game.Context.playerEntity!, 1000);
        game.Frames(60);
        Assert.False(game.Context.levelSessionEntity!.levelCompleted.isWin);
        Assert.Equal(3, Player.metrics.data.completedLevelCount);
        GoHome();
        Assert.Empty(game.Context.GetGroup(GameMatcher.AnyOf(GameMatcher.Enemy, GameMatcher.Player, GameMatcher.Key, GameMatcher.LevelSession, GameMatcher.PathGrid)));
        Assert.Empty(game.Contexts.quest.GetGroup(QuestMatcher.LevelObjectiveQuest));
        Assert.False(game.Context.hasCampRewards);
        Assert.Empty(game.Errors);
    }

    /// <summary>The power fails while the player reads the result.</summary>
    [Fact]
    public void WhatLayOnTheFloorIsSavedWithTheWin()
    {
        SetOut();
        game.Frames(120);
        GameServices.Entity.CreateDropItem(new Vector2(50f), "drop_apple");
        GameTerminalCommands.Win();
        while (!game.Context.levelSessionEntity!.hasLevelCompleted)
        {
            game.Frame();
        }

        game.Frame();
        game = game.Restart();
        Assert.Equal(new Dictionary<string, int> { ["fruit_1"] = 3 }, game.Context.campRewards.dropItems);
    }

    /// <summary>One finger holds it while another sets out, and may let go in any frame on the way.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(30)]
    public void AThingInTheHandComesBackToTheCamp(int frames)
    {
        Stage.Current.Add("Fingers").Add(new InputController());
        var thing = game.Objects.First(static entity => entity is { isDeadObject: false, isDraggable: true, hasGridElement: true });
        var (id, count) = (thing.uniqueId.id, game.Objects.Count());
        var finger = game.Context.camera.comp.WorldToScreen(thing.position.value.Flat());
        Stage.Current.Pointers.Press(1, finger);
        game.Frame();
        Stage.Current.Pointers.Move(1, finger + new Vector2(60f, 0f));
        game.Frame();
        Assert.True(thing.isPickUp);

        game.Context.ChangeStateWithTransition(GameState.Level, -1);
        for (var i = 0; i < 60; i++)
        {
            Stage.Current.Pointers.Move(1, finger + new Vector2(60f + i, 0f));
            if (i == frames)
            {
                Stage.Current.Pointers.Lift(1, finger);
            }

            game.Frame();
        }

        Assert.Equal(GameState.Level, game.Context.gameState.currentState);
        game.Enter();
        Assert.Single(game.Objects, entity => entity.uniqueId.id == id);
        Assert.Equal(count, game.Objects.Count());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ALevelThatCannotBeBuiltCostsNothing()
    {
        var energy = GameServices.Wallet.GetCurrency(Constants.Currencies.ENERGY);
        ConfigManager.GetConfigEntity("tutorial_level")!.levelDifficultyConfig.mapId = "nowhere";
        game.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Frames(60);

        Assert.Equal(GameState.Camp, game.Context.gameState.currentState);
        Assert.True(game.Context.isCampGrid);
        Assert.False(game.Context.isLevelGrid);
        Assert.Equal(energy, GameServices.Wallet.GetCurrency(Constants.Currencies.ENERGY));
        Assert.Single(game.Errors);
    }

    /// <summary>Who has won the first level needs its lesson no more.</summary>
    private static void ShowResult() =>
        TutorialEvents.OnPopupOpened.Dispatch(new Dictionary<string, object> { ["id"] = LevelCompletedPopup.Id });

    private void SetOut()
    {
        game.Context.ChangeStateWithTransition(GameState.Level, -1);
        game.Frames(30);
        Assert.Equal(GameState.Level, game.Context.gameState.currentState);
    }

    /// <summary>As the result does when it has been read.</summary>
    private void GoHome()
    {
        game.Context.levelSessionEntity!.RemoveLevelCompleted();
        game.Frames(60);
        Assert.Equal(GameState.Camp, game.Context.gameState.currentState);
    }
}
