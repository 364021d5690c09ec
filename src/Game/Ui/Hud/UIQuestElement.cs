using System.Collections;
using System.Globalization;
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Time;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>One quest of the column: what to do and how far it is, then the reward and the button that claims it.</summary>
public sealed partial class UIQuestElement : SceneComponent, IListElement, IQuestListener
{
    public const float Width = 520f;

    /// <summary>Of the place in the column, with the gap below the row.</summary>
    public const float Height = 226f;

    private const float collapsedWidth = 135f;
    private const float uncollapsedWidth = 455f;
    private const float collapseAnimationDuration = .25f;
    private const Easing.Functions collapseAnimationEasing = Easing.Functions.QuadraticEaseOut;
    private const Easing.Functions uncollapseAnimationEasing = Easing.Functions.QuadraticEaseOut;
    private const float MoveTime = .25f;
    private const float Outside = -400f;

    private float collapseAnimationTime = collapseAnimationDuration;
    private Routine? currentAnimation;
    private QuestEntity? questEntity;
    private float defaultHeight;
    private bool isComplete;

    public bool IsCollapsed { get; private set; }

    public void Show(QuestEntity? quest, bool collapsed)
    {
        questEntity = quest;
        if (quest is { hasQuest: true })
        {
            quest.AddListeners(this);
            description.Text = ConfigManager.GetConfigEntity(quest.id.value) is { hasInfo: true } config ? config.info.description ?? "" : "";
            isComplete = quest.quest.data.isComplete;
            UpdateProgression(quest.quest.data);
        }

        Stage.Tweens.CancelAll(this);
        element.Height = defaultHeight;
        canvasGroup.BlocksPointers = true;
        Move(Outside, 0f, 0f, 1f, Easing.Functions.QuadraticEaseOut);
        IsCollapsed = collapsed;
        SetWidth(collapsed ? collapsedWidth : uncollapsedWidth);
        ShowFolding();
        contentMask.Node.Active = !collapsed;
    }

    /// <summary>Slides out; the rows below close up.</summary>
    public void Hide(Action? onFinished)
    {
        Stage.Tweens.CancelAll(this);
        canvasGroup.BlocksPointers = false;
        Move(0f, Outside, 1f, 0f, Easing.Functions.QuadraticEaseIn);
        Stage.Tweens.Value(this, element.Height, 0f, MoveTime, height => element.Height = height).Delay(MoveTime).OnComplete(() => onFinished?.Invoke());
    }

    public void OnQuest(QuestEntity entity, QuestData data) => UpdateProgression(data);

    void IListElement.Showed()
    {
    }

    void IListElement.Pooled()
    {
        Stage.Tweens.CancelAll(this);
        currentAnimation?.Stop();
        collapseAnimationTime = collapseAnimationDuration;
        contentMask.Enabled = false;
        if (questEntity is { isEnabled: true })
        {
            questEntity.RemoveListeners(this);
        }

        questEntity = null;
    }

    private void UpdateProgression(QuestData data)
    {
        body.Get<Shape>()!.Part = new PanelPart(IsLit: data.isComplete);
        activeContainer.Active = !data.isComplete;
        claimContainer.Active = data.isComplete;
        star.Set(data.isComplete);
        UpdatePreview(data.isComplete);
        if (!data.isComplete)
        {
            progressionFill.Value = data.current / data.goal;
            currentProgression.Text = string.Create(CultureInfo.InvariantCulture, $"{data.current}/{data.goal}");
        }
        else if (!isComplete)
        {
            AppServices.Audio.PlayEffect(Constants.Audio.Clip.DAILY_QUEST_REQUIREMENTSMET, 1, 1);
            isComplete = true;
        }
    }

    /// <summary>What the quest is about and, smaller, what it pays; that alone when it is done.</summary>
    private void UpdatePreview(bool isDone)
    {
        if (ConfigManager.GetConfigEntity(questEntity!.id.value) is not { hasQuestConfig: true, questConfig: var quest })
        {
            return;
        }

        var paid = string.IsNullOrEmpty(quest.rewardAction) ? null : ActionExtensions.GetActionContent(quest.rewardAction).Keys.FirstOrDefault();
        reward.Sprite = PictureOf(paid);
        preview.Sprite = isDone ? reward.Sprite
            : string.IsNullOrEmpty(quest.imageSprite) ? PictureOf(quest.imageObject) : SpriteManager.GetSprite(quest.imageSprite);
    }

    private static Engine.Drawing.Sprite? PictureOf(string? id) =>
        string.IsNullOrEmpty(id) ? null : ObjectPreview.PictureOf(ConfigManager.GetConfigEntity(id));

    private void OnClaimButtonClicked()
    {
        AnalyticsUtils.SendUIEvent("quest_claim", nameof(UIQuestElement));
        if (questEntity is not { isEnabled: true })
        {
            EngineLog.Error("Invalid quest");
            return;
        }

        questEntity.isCollectQuest = true;
        AppServices.Audio.PlayEffect(Constants.Audio.Clip.DAILY_QUEST_COMPLETED, 1, 1);
    }

    private void OnCollapseButtonClicked()
    {
        AnalyticsUtils.SendUIEvent("quest_collapse", nameof(UIQuestElement));
        currentAnimation?.Stop();
        IsCollapsed = !IsCollapsed;
        currentAnimation = Stage.Routines.Start(AnimateCollapse(), Node);
    }

    /// <summary>One that turns round halfway goes on from where the row is.</summary>
    private IEnumerator AnimateCollapse()
    {
        contentMask.Enabled = true;
        contentMask.Node.Active = true;
        ShowFolding();
        collapseAnimationTime = collapseAnimationTime >= collapseAnimationDuration ? 0f : collapseAnimationDuration - collapseAnimationTime;
        while (collapseAnimationTime < collapseAnimationDuration)
        {
            var way = Easing.Interpolate(collapseAnimationTime / collapseAnimationDuration, IsCollapsed ? collapseAnimationEasing : uncollapseAnimationEasing);
            SetWidth(float.Lerp(collapsedWidth, uncollapsedWidth, IsCollapsed ? 1f - way : way));
            collapseAnimationTime += Stage.Clock.DeltaTime;
            yield return null;
        }

        SetWidth(IsCollapsed ? collapsedWidth : uncollapsedWidth);
        contentMask.Node.Active = !IsCollapsed;
        contentMask.Enabled = false;
    }

    private void Move(float from, float to, float alphaFrom, float alphaTo, Easing.Functions ease)
    {
        (container.AnchoredPosition, canvasGroup.Alpha) = (new Vector2(from, 0f), alphaFrom);
        Stage.Tweens.Value(this, from, to, MoveTime, x => container.AnchoredPosition = new Vector2(x, 0f)).Ease(ease);
        Stage.Tweens.Value(this, alphaFrom, alphaTo, MoveTime, alpha => canvasGroup.Alpha = alpha);
    }
}
