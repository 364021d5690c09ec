using Quorvel.Ecs;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>What all popups of the game have in common: they listen only while they are open, and report their buttons.</summary>
public abstract class GamePopup<TProperties>(string id) : Popup<TProperties>(id)
    where TProperties : PopupProperties, new()
{
    private readonly List<Entity> heard = [];

    public override void Hide(Action? onHided)
    {
        StopListening();
        base.Hide(onHided);
    }

    /// <summary>Hears of the entity's changes until the popup goes; which ones, its listener interfaces say.</summary>
    protected void Listen(Entity entity)
    {
        entity.AddListeners(this);
        heard.Add(entity);
    }

    /// <param name="word">What the report calls the button.</param>
    protected GenericButton AddButton(SceneNode parent, ButtonColors colors, string text, float width, float height, string word, Action clicked) =>
        Kit.Button(parent, colors, text, width, height, () =>
        {
            AnalyticsUtils.SendUIEvent(word, GetType().Name);
            clicked();
        });

    private void StopListening()
    {
        foreach (var entity in heard)
        {
            if (entity.isEnabled)
            {
                entity.RemoveListeners(this);
            }
        }

        heard.Clear();
    }
}
