/*
 * Keeps one row for each daily quest in a column, under a pill with the time left. On appearing,
 * the panel builds the rows from the quest group, folds them by the saved flags, and then creates
 * a listener entity through which later additions and removals arrive. The flags are read off the
 * rows themselves, so they must be saved before the rows are cleared.
 */
using System.Text.Json;
using Quorvel.Engine;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>The column of quests on the left of the camp's screen. It remembers which of them are folded.</summary>
public sealed class DailyQuestsPanel() : GamePanel(Id), IDailyQuestsListener, IAnyDailyQuestListener, IAnyDailyQuestRemovedListener
{
    public const string Id = "daily_quest_panel";

    private const float Top = 292f;
    private const string Key = "questui";

    /// <summary>
    /// Rows by the creationIndex of their quest, so that a removal can find its row. It is filled
    /// by Add and emptied together with the list.
    /// </summary>
    private readonly Dictionary<int, UIQuestElement> currentQuestEntries = [];
    private Label remainingTime = null!;
    private ListController listController = null!;
    /// <summary>
    /// Set from OnBeforeAppear until OnAfterDisappear. OnDestroy takes it as the sign that the rows
    /// still exist and can be saved.
    /// </summary>
    private QuestEntity? listener;

    private static QuestContext Quests => Contexts.sharedInstance.quest;

    private static PlayerEntity? Player => Contexts.sharedInstance.player.playerDataEntity;

    /// <summary>Before the first day there is nothing to wait for.</summary>
    public void OnDailyQuests(PlayerEntity entity, float remainingTime)
    {
        this.remainingTime.Node.Parent!.Active = true;
        this.remainingTime.Text = UIUtils.FormatTime(MathF.Floor(remainingTime));
    }

    public void OnAnyDailyQuest(QuestEntity entity) => Add(entity, isCollapsed: false);

    public void OnAnyDailyQuestRemoved(QuestEntity entity)
    {
        // The entry goes at once, so a second notice for the same quest does nothing. The row
        // stays in the list until Hide calls back.
        if (currentQuestEntries.Remove(entity.creationIndex, out var row))
        {
            row.Hide(() => listController.RemoveElement(row.Node));
        }
    }

    /// <summary>Keeps which rows are folded, by their places in the column.</summary>
    public void SaveState()
    {
        // One flag per row in the order of the column, stored as JSON such as [true,false].
        var states = listController.GetElements().Select(element => element.Get<UIQuestElement>()!.IsCollapsed);
        AppServices.Settings.SetText(Key, JsonSerializer.Serialize(states));
        try
        {
            AppServices.Settings.Save();
        }
        catch (IOException exception)
        {
            EngineLog.Warning($"Which quests are folded is not kept: {exception.Message}");
        }
    }

    protected override void Build()
    {
        var pill = Kit.Panel(Node, 268f, 58f, 29f).At(Corner.TopLeft, 66f, -208f);
        Kit.Icon(pill, "clock", 72f).Place().At(Corner.Left, Corner.Center, 8f);
        remainingTime = Kit.Label(pill, "", Theme.Type.Small with { Color = Theme.White, Outline = Theme.Ink }, 202f, 58f);
        remainingTime.Place().At(Corner.Right, -12f);
        remainingTime.ShrinksToFit = true;
        pill.Active = false;

        var column = Node.AddRect("Column", UIQuestElement.Width, 0f).At(Corner.TopLeft, 32f, -Top);
        column.Add(new VerticalLayout());
        column.Add(new ContentFitter());
        column.Add(new TutorialPlace("quest_list"));
        listController = column.Add(new ListController(UIQuestElement.Create));
    }

    protected override void OnBeforeAppear()
    {
        Clear();
        var collapsed = LoadState();
        var index = 0;
        foreach (var quest in Quests.GetGroup(QuestMatcher.DailyQuest))
        {
            // Flags belong to places, not to quests: with [true,false] saved and three quests, the
            // first is folded and the third, which has no flag, opens unfolded.
            Add(quest, index < collapsed.Length && collapsed[index]);
            index++;
        }

        Listen(Player!);
        // The listener hears of changes only, so the time that already stands is handed over here.
        if (Player!.hasDailyQuests)
        {
            OnDailyQuests(Player, Player.dailyQuests.remainingTime);
        }

        // The listeners sit on an entity of their own, so destroying it ends them all at once. It
        // comes after the loop, when the existing quests have their rows.
        listener = Quests.CreateEntity();
        listener.AddListeners(this);
    }

    protected override void OnAfterDisappear()
    {
        SaveState();
        listener?.Destroy();
        listener = null;
        Clear();
    }

    /// <summary>The game may be closed in the camp. A hidden column has no rows, and would forget them.</summary>
    protected override void OnDestroy()
    {
        if (listener is not null)
        {
            SaveState();
        }
    }

    private static bool[] LoadState()
    {
        try
        {
            // Missing or empty text, a JSON null and malformed JSON all end as an empty array,
            // which leaves every quest unfolded.
            return AppServices.Settings.GetText(Key) is { Length: > 0 } text ? JsonSerializer.Deserialize<bool[]>(text) ?? [] : [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    private void Add(QuestEntity quest, bool isCollapsed) => listController.AddElement<UIQuestElement>(row =>
    {
        currentQuestEntries[quest.creationIndex] = row;
        row.Show(quest, isCollapsed);
    });

    private void Clear()
    {
        listController.ClearList();
        currentQuestEntries.Clear();
    }
}
