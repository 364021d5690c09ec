using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>What all popups of the game have in common: they listen only while they are open, and report their buttons.</summary>
public abstract class GamePopup<TProperties>(string id) : Popup<TProperties>(id)
    where TProperties : PopupProperties, new()
{
    private readonly Hearing hearing = new();

    /// <summary>Whoever opens a popup without a word, as the console does, sees it with nothing to tell.</summary>
    public override void Show(IScreenProperties? properties)
    {
        Fade(1f, 0f);
        base.Show(properties ?? new TProperties());
    }

    public override void OnFocus() => Fade(1f, Theme.Time.PopupIn);

    /// <summary>It stays open, but two windows through one another can't be read.</summary>
    public override void OnLostFocus() => Fade(0f, Theme.Time.PopupOut);

    public override void Hide(Action? onHided)
    {
        hearing.Stop(this);
        base.Hide(onHided);
    }

    /// <summary>Hears of the entity's changes until the popup goes; which ones, its listener interfaces say.</summary>
    protected void Listen(Entity entity) => hearing.Start(this, entity);

    /// <summary>The same for changes of any entity in the camp.</summary>
    protected void ListenToCamp() => hearing.StartWithCamp(this);

    /// <param name="word">What the report calls the button.</param>
    protected GenericButton AddButton(SceneNode parent, ButtonColors colors, string text, float width, float height, string word, Action clicked) =>
        Kit.Button(parent, colors, text, width, height, () =>
        {
            Report(word);
            clicked();
        });

    private void Fade(float alpha, float time)
    {
        var group = Node.Get<OpacityGroup>()!;
        Stage.Tweens.CancelAll(group);
        Stage.Tweens.Value(group, group.Alpha, alpha, time, now => group.Alpha = now);
    }

    /// <summary>Reports that the player has pressed something here.</summary>
    protected void Report(string word) => AnalyticsUtils.SendUIEvent(word, GetType().Name);

    /// <summary>For the close button of a popup whose closing is reported.</summary>
    protected void ReportAndClose()
    {
        Report("close");
        Close();
    }
}

/// <summary>One that needs no telling.</summary>
public abstract class GamePopup(string id) : GamePopup<PopupProperties>(id);
