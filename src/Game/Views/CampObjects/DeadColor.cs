/*
 * Switches the sprites and particle bursts below a node between a living and a dead look. Init
 * gathers them into two lists, SetColor walks the lists, and Clear empties them, so SetColor
 * reaches only what the last Init found.
 */
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Takes the colour out of all pictures of an object while it stands on dead ground. Its lamps and fires go out too.</summary>
public sealed class DeadColor
{
    private static readonly Color hsvColor = new(1f, .09099996f, .2433f);
    private static readonly Color hsvColorWhite = new(1f, .5f, .5f);

    private readonly List<SpriteRenderer> tileSprites = [];
    private readonly List<ParticleBurst> smoke = [];

    public void Init(SceneNode graphics)
    {
        tileSprites.Clear();
        graphics.CollectInChildren(tileSprites);
        smoke.Clear();
        graphics.CollectInChildren(smoke);
    }

    public void SetColor(bool isDead)
    {
        foreach (var sprite in tileSprites)
        {
            sprite.IsStill = isDead;
            if (sprite.Blend == BlendMode.Normal)
            {
                sprite.Filter = PictureFilter.Hsv(isDead ? hsvColor : hsvColorWhite);
            }
            else
            {
                // A sprite with another blend mode gets no filter; it is hidden while dead and
                // shown again afterwards.
                sprite.Enabled = !isDead;
            }
        }

        foreach (var puffs in smoke)
        {
            puffs.Enabled = !isDead;
        }
    }

    public void Clear()
    {
        tileSprites.Clear();
        smoke.Clear();
    }
}
