using System.Collections;
using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>What the player does through buttons: levels, the shop, machines.</summary>
internal sealed class Errands(ButtonHand buttons, RandomSource random, CampHabits habits)
{
    private const float BetweenLevels = 50f;
    private const float BetweenVisits = 60f;
    private const int MinionsForHome = 3;

    private const string Egg = "minion_egg";
    private const string Room = "vault_1";
    private const string Battery = "battery";

    /// <summary>One more level is bought at this share of the purse.</summary>
    private const float SmallChange = .15f;

    /// <summary>A sock is cheap at this share of what else could be bought.</summary>
    private const float CheapRoom = .35f;

    /// <summary>Shares of the living ground.</summary>
    private const float LittleRoom = .3f;
    private const float MuchRoom = .55f;

    private static readonly string[] wishes = [Egg, "burrow", "wishing_well", "moon_basin", "statue", "lodge"];

    private static readonly Ecs.Matcher<GameEntity> livingGround = GameMatcher.AllOf(GameMatcher.Tile).NoneOf(GameMatcher.DeadTile, GameMatcher.LockedTile);

    private float lastLevel = -BetweenLevels;
    private float lastVisit;

    public float Time { get; set; }

    /// <summary>How levels are played; none to leave their end to chance.</summary>
    public LevelVisit? Visit { get; init; }

    private static GameContext Game => Contexts.sharedInstance.game;

    public static bool IsPurseFull => GameServices.Wallet.IsStorageFull(Constants.Currencies.GOLD);

    private static Ecs.Group<QuestEntity> Quests => Contexts.sharedInstance.quest.GetGroup(QuestMatcher.DailyQuest);

    /// <summary>
    /// A level takes its time, and the camp lives on. Without a <see cref="Visit"/> its end is left to chance: whether levels can be
    /// won is asked elsewhere.
    /// </summary>
    public (string What, IEnumerator Gesture)? PlayLevel()
    {
        if (Time - lastLevel < BetweenLevels || !GameServices.Wallet.CanAfford(Constants.Currencies.ENERGY, GeneralVariablesConfig.Instance.levelEnergyCost))
        {
            return null;
        }

        // The first one cannot be lost.
        var isFirst = Contexts.sharedInstance.player.PlayerData().metrics.data.completedLevelCount == 0;
        return ("plays a level", Play());

        IEnumerator Play()
        {
            yield return buttons.Press("PLAY");
            yield return 1.5f;

            // The price behind the word tells it from the button in the camp.
            yield return buttons.Press("PLAY <");
            yield return EndLevel(isFirst || random.Float(0f, 1f) < habits.LevelsWon);
            lastLevel = Time;
        }
    }

    /// <summary>What is done in the camp, and what was won outside.</summary>
    public (string What, IEnumerator Gesture)? Claim()
    {
        if (DailyLevelGoalHelper.CountClaims() > 0)
        {
            return ("claims a daily win", ClaimWin());
        }

        // A folded quest shows no button, and must not keep the player from everything else.
        return Quests.Any(static quest => quest is { hasQuest: true, quest.data.isComplete: true }) && buttons.Sees("CLAIM")
            ? ("claims a quest", buttons.Press("CLAIM")) : null;

        IEnumerator ClaimWin()
        {
            yield return buttons.Press("Daily wins");
            yield return 1.5f;
            yield return buttons.Press("CLAIM");
            yield return 3f;
        }
    }

    /// <summary>Lets the crew choose its work while there is much room for what it brings.</summary>
    public (string What, IEnumerator Gesture)? DirectCrew(int room)
    {
        var isAuto = Contexts.sharedInstance.player.PlayerData().isAutoMinions;
        var share = (float)room / Game.GetGroup(livingGround).Count;
        if (isAuto ? share > LittleRoom : share < MuchRoom || Game.GetGroup(GameMatcher.Harvester).Count < MinionsForHome)
        {
            return null;
        }

        return (isAuto ? "picks by hand" : "lets the crew pick alone", Switch());

        IEnumerator Switch()
        {
            yield return buttons.Press("Menu");
            yield return 1f;
            yield return buttons.Press("Moles pick alone");
            yield return 1f;
        }
    }

    public (string What, IEnumerator Gesture)? Buy()
    {
        if (Time - lastVisit < BetweenVisits || ChooseOffer() is not { } id)
        {
            return null;
        }

        lastVisit = Time;
        var config = ConfigManager.Of(id);
        var categories = ConfigManager.Of("shop_data").shopCategory;
        var category = Array.FindIndex(categories.tagList, tags => tags.Any(config.objectTag.tags.Contains));
        return ($"buys {id} for {ShopHelper.GetBuyCost(id)}", Visit());

        IEnumerator Visit()
        {
            yield return buttons.Press("Shop");
            yield return buttons.PressTab(category);
            yield return buttons.Press(config.info.name);
            yield return 1.5f;
        }
    }

    /// <summary>Too good to be merged: a machine stands idle for it.</summary>
    public static bool IsWanted(GameEntity entity)
    {
        foreach (var machine in Game.GetGroup(GameMatcher.Generator))
        {
            if (machine.CanGenerate() && machine.generator.requirements?.ContainsKey(entity.id.value) == true)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Puts into machines what lies about for them.</summary>
    public (string What, IEnumerator Gesture)? Feed(BoardHand board)
    {
        var machine = board.Find(GeneratorExtensions.CanBeFed);
        if (machine is null)
        {
            return null;
        }

        return ($"feeds {machine.id.value}", Fill());

        IEnumerator Fill()
        {
            machine.isFillGenerator = true;
            yield return 2f;
        }
    }

    /// <summary>The cheapest of what works for the player; when gold runs over the dearest, or room to save for it.</summary>
    private static string? ChooseOffer()
    {
        if (IsPurseFull)
        {
            var dearest = wishes.Where(static id => id != Egg && CanBuy(id)).MaxBy(ShopHelper.GetBuyCost);
            var isRoomCheap = dearest is null || ShopHelper.GetBuyCost(Room) < ShopHelper.GetBuyCost(dearest) * CheapRoom;
            return isRoomCheap && CanBuy(Room) ? Room : dearest;
        }

        if (GameServices.Wallet.GetCurrency(Constants.Currencies.ENERGY) < GeneralVariablesConfig.Instance.levelEnergyCost
            && ShopHelper.GetBuyCost(Battery) < GameServices.Wallet.GetCurrency(Constants.Currencies.GOLD) * SmallChange)
        {
            return Battery;
        }

        var minions = Game.GetGroup(GameMatcher.Harvester).Count;
        var homes = Game.GetGroup(GameMatcher.Home.NoneOf(GameMatcher.DeadObject)).Count;
        var wish = wishes.Where(id => id != Egg || minions < MinionsForHome * homes)
            .Where(static id => ConfigManager.GetConfigEntity(id) is { } config && ShopHelper.IsUnlock(config))
            .MinBy(ShopHelper.GetBuyCost);
        return wish is not null && CanBuy(wish) ? wish : null;
    }

    private static bool CanBuy(string id) => ConfigManager.GetConfigEntity(id) is { } config && ShopHelper.IsUnlock(config)
        && GameServices.Wallet.CanAfford(config.objectConfig.buyCostCurrency!, ShopHelper.GetBuyCost(id));

    private IEnumerator EndLevel(bool isWon)
    {
        for (var patience = 10f; patience > 0f && Game.levelSessionEntity is not { isLevelActive: true }; patience -= .5f)
        {
            yield return .5f;
        }

        yield return Visit?.Play() ?? Decide(isWon);
        if (Game.levelSessionEntity is { hasLevelCompleted: true } level)
        {
            yield return buttons.Press(level.levelCompleted.isWin ? "COOL" : "OK");
        }

        yield return 2f;
    }

    private IEnumerator Decide(bool isWon)
    {
        if (isWon)
        {
            GameTerminalCommands.Win();
            yield return 1f;
            foreach (var quest in Contexts.sharedInstance.quest.GetGroup(QuestMatcher.AllOf(QuestMatcher.LevelObjectiveQuest, QuestMatcher.Quest)))
            {
                quest.Advance(quest.levelObjectiveQuest.isWinQuest ? quest.quest.data.goal : 0f);
            }
        }
        else
        {
            GameTerminalCommands.Lose();
        }

        // As long as a level takes.
        yield return random.Float(40f, 80f);
    }
}
