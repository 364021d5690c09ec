using System.Numerics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;

namespace Quorvel.UI;

/// <summary>A switch whose handle jumps from side to side over one of two grounds.</summary>
public sealed class SwitchButton(SceneNode backgroundOff, SceneNode backgroundOn, RectNode handle) : SceneComponent
{
    private const float OnPlace = 46f;
    private const float OffPlace = -2f;

    private bool checkedStatus;
    private Button? button;

    /// <summary>Hears every change, also those made by code.</summary>
    public event Action<bool>? onToggle;

    /// <summary>Turns on by itself when it wakes.</summary>
    public bool InitiallyChecked { get; set; }

    public bool IsChecked
    {
        get => checkedStatus;
        set
        {
            if (checkedStatus != value)
            {
                checkedStatus = value;
                Update();
            }
        }
    }

    public void OnClick() => IsChecked = !IsChecked;

    protected override void OnWake()
    {
        if (InitiallyChecked)
        {
            IsChecked = true;
        }

        button = Node.Get<Button>();
        if (button is not null)
        {
            button.Clicked += OnClick;
        }
    }

    protected override void OnDestroy()
    {
        if (button is not null)
        {
            button.Clicked -= OnClick;
        }
    }

    private void Update()
    {
        handle.AnchoredPosition = new Vector2(checkedStatus ? OnPlace : OffPlace, handle.AnchoredPosition.Y);
        backgroundOff.Active = !checkedStatus;
        backgroundOn.Active = checkedStatus;
        onToggle?.Invoke(checkedStatus);
    }
}
