using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>
/// A screen: it comes and goes with the transitions found below its node and tells its widgets. Its controls take no
/// input while a transition runs. Handlers may open and close screens at any point, so the order of steps matters.
/// </summary>
public abstract class ScreenController<TProperties>(string id) : SceneComponent, IScreen
    where TProperties : class, IScreenProperties, new()
{
    private readonly List<ITransition> transitions = [];
    private readonly List<ITransition> activeInTransitions = [];
    private readonly List<ITransition> activeOutTransitions = [];
    private readonly List<IWidget> widgets = [];
    private OpacityGroup canvasGroup = null!;
    private Action? currentHideCallback;

    public virtual string ID => id;

    public virtual SceneNode SceneObject => Node;

    public virtual Action<string>? OnCloseRequest { get; set; }

    /// <summary>Those of the last opening.</summary>
    protected TProperties? Properties { get; private set; }

    public virtual void Init()
    {
        Build();
        canvasGroup = Node.Get<OpacityGroup>() ?? Node.Add<OpacityGroup>();
        Node.CollectInChildren(transitions);
        Node.CollectInChildren(widgets);
        OnInitialized();
    }

    public virtual void Show(IScreenProperties? properties)
    {
        Properties = (TProperties?)properties;
        OnPropertiesSet();
        foreach (var widget in widgets)
        {
            widget.OnPropertiesSet(this);
        }

        if (activeOutTransitions.Count > 0)
        {
            CancelAll(activeOutTransitions, TransitionType.Disappear);
            FinishDisappearing();
        }

        // It is open also while the whole interface is hidden.
        if (Node.Active)
        {
            return;
        }

        canvasGroup.Interactable = false;
        OnBeforeAppear();
        Node.Active = true;
        Animate(TransitionType.Appear, activeInTransitions, FinishAppearing);
    }

    public virtual void Hide(Action? onHided)
    {
        currentHideCallback = onHided;
        foreach (var widget in widgets)
        {
            widget.OnDisappear(this);
        }

        if (activeInTransitions.Count > 0)
        {
            CancelAll(activeInTransitions, TransitionType.Appear);
            FinishAppearing();
        }

        canvasGroup.Interactable = false;
        OnBeforeDisappear();
        Animate(TransitionType.Disappear, activeOutTransitions, FinishDisappearing);
    }

    public virtual Type GetPropertiesType() => typeof(TProperties);

    /// <summary>Makes what the screen shows, below its node. Runs once, before transitions and widgets are looked for.</summary>
    protected virtual void Build()
    {
    }

    protected virtual void OnInitialized()
    {
    }

    protected virtual void OnPropertiesSet()
    {
    }

    protected virtual void OnBeforeAppear()
    {
    }

    protected virtual void OnAfterAppear()
    {
    }

    protected virtual void OnBeforeDisappear()
    {
    }

    protected virtual void OnAfterDisappear()
    {
    }

    protected void Close() => OnCloseRequest?.Invoke(ID);

    private static void CancelAll(List<ITransition> running, TransitionType type)
    {
        foreach (var transition in running)
        {
            transition.Cancel(type);
        }

        running.Clear();
    }

    /// <summary>All are listed before the first starts: one that completes at once must not end the others.</summary>
    private void Animate(TransitionType type, List<ITransition> running, Action finish)
    {
        running.Clear();
        running.AddRange(transitions);
        if (running.Count == 0)
        {
            finish();
            return;
        }

        foreach (var transition in transitions)
        {
            transition.Animate(type, () =>
            {
                if (running.Remove(transition) && running.Count == 0)
                {
                    finish();
                }
            });
        }
    }

    private void FinishAppearing()
    {
        try
        {
            OnAfterAppear();
            foreach (var widget in widgets)
            {
                widget.OnAppear(this);
            }
        }
        finally
        {
            // A handler may have closed the screen again.
            canvasGroup.Interactable = activeOutTransitions.Count == 0;
        }
    }

    private void FinishDisappearing()
    {
        try
        {
            Node.Active = false;
            OnAfterDisappear();
        }
        finally
        {
            canvasGroup.Interactable = true;

            // The callback may open and close this very screen, with a callback of its own.
            var callback = currentHideCallback;
            currentHideCallback = null;
            callback?.Invoke();
        }
    }
}
