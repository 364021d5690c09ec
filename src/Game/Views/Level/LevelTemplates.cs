/*
 * Builds the node trees of a level's views and registers a factory for each under its prefab path.
 * Register also calls LevelSkinTemplates and LevelEffectTemplates, so one call sets up all three.
 * Each factory here gets its root from CreateView, with an entity link and a controller, and adds
 * colliders, pictures and child nodes as needed. Drone, guards, floors and blocks get no body
 * picture here, since their looks are templates of their own.
 */
using System.Numerics;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Physics;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Templates of all that levels are made of. Shapes that sight and shots must find lie on the root of a view or carry a link
/// of their own, because only the object that was hit is asked for its entity.
/// </summary>
internal static class LevelTemplates
{
    private const string Folder = Constants.Level.LEVEL_PREFAB_FOLDER;

    /// <summary>Shadows fall to the lower right, however their owner turns.</summary>
    private static readonly Vector2 guardShadow = new(.06f, -.08f);
    /// <summary>
    /// Falls farther from its owner than a guard's, .18 down against .08, which makes the drone
    /// seem higher up.
    /// </summary>
    private static readonly Vector2 droneShadow = new(.1f, -.18f);

    public static void Register()
    {
        Templates.Add("Prefabs/Background", () => CreateView("Background", new BackgroundViewController()));
        Templates.Add(Folder + "FloorBase", () => CreateView("Floor", new LevelTileViewController()));
        Templates.Add(Folder + "ObstacleBase", CreateObstacle);
        Templates.Add(Folder + "PlayerBase", CreatePlayer);
        Templates.Add(Folder + "EnemyBase", CreateEnemy);
        Templates.Add(Folder + "DeadEnemyBase", CreateDeadEnemy);
        Templates.Add("Prefabs/Projectiles/Bullet", CreateBullet);
        Templates.Add("Prefabs/LineRenderer", CreateLine);
        Templates.Add("Prefabs/Indicator", CreateIndicator);
        Templates.Add("Prefabs/Key", CreateKey);
        Templates.Add("Prefabs/MapLevel", CreateMapLevel);
        // The loop variable is new on each turn, so every factory keeps its own id although it
        // runs much later.
        foreach (var id in Looks.On(Looks.Finds))
        {
            Templates.Add(CampObjectTemplates.Folder + id, () => CreateFind(id));
        }

        LevelSkinTemplates.Register();
        LevelEffectTemplates.Register();
    }

    /// <summary>
    /// Returns the new node and not the renderer, so that callers can hang more on it. The name
    /// matters wherever a clip moves the node, as tracks find it by that name.
    /// </summary>
    public static SceneNode AddPicture(SceneNode parent, string name, string picture, int order) =>
        AddPicture(parent, name, new SpriteRenderer("Level@" + picture) { Layer = LevelOrder.Moving, Order = order });

    /// <summary>
    /// For a renderer made beforehand, when a controller needs the very same one.
    /// </summary>
    private static SceneNode AddPicture(SceneNode parent, string name, SpriteRenderer picture)
    {
        var node = new SceneNode(name) { Parent = parent };
        node.Add(picture);
        return node;
    }

    /// <summary>
    /// Views that get a collider in this class name a layer of their own, and those left on
    /// "Default" get none.
    /// </summary>
    private static SceneNode CreateView(string name, BaseViewController controller, string layer = "Default")
    {
        var root = new SceneNode(name) { Layer = layer };
        root.Add<EntityLink>();
        root.Add(controller);
        return root;
    }

    private static SceneNode CreateObstacle()
    {
        var root = CreateView("Obstacle", new LevelTileViewController(), "Obstacle");
        root.Add(new BoxCollider { Size = Vector2.One });
        return root;
    }

    private static SceneNode CreatePlayer()
    {
        var root = CreateView("Player", new PlayerViewController(), "Player");
        root.Add(new CircleCollider { Radius = .25f });
        AddPicture(root, "Shadow", "drone_shadow", LevelOrder.Shadow).Add(new Upright(droneShadow));
        var shield = AddPicture(root, "Shield", "drone_shield", LevelOrder.Burst);
        shield.Add(new Upright(Vector2.Zero));
        // AddPicture has just put the renderer on this node, so Get finds it.
        shield.Add(new DroneShieldView(shield.Get<SpriteRenderer>()!));
        return root;
    }

    /// <summary>
    /// Makes the parts first, because the controller takes them in its initializer, and the root
    /// comes into being together with that controller. Sight, shield and figure can be hung on the
    /// root just after that.
    /// </summary>
    private static SceneNode CreateEnemy()
    {
        var shield = new SceneNode("Shield") { Layer = "Shield" };
        shield.Add<EntityLink>();
        // A thin plate in front of the guard, from .33 to .47 ahead of his middle. His own circle
        // ends at .3, so what comes straight from the front meets the shield first.
        shield.Add(new BoxCollider { Size = new Vector2(.14f, .8f), Offset = new Vector2(.4f, 0f) });
        // Shadow, mark, door and radio call hang below this node and follow it when it shifts. The
        // guard's circle, his shield and his sight hang on the root and stay where they are.
        var figure = new SceneNode("Figure");
        figure.Add<SideStep>();
        var sight = new SceneNode("Sight");
        // The controller's field of view works on this same fan, so it must be made before it.
        var fan = sight.Add(new FanRenderer(GuardMood.CalmSight) { Order = LevelOrder.Sight });
        var mark = new SceneNode("Mark");
        mark.Add(new Upright(Vector2.Zero));
        AddPicture(figure, "Shadow", "guard_shadow", LevelOrder.Shadow).Add(new Upright(guardShadow));
        mark.Parent = figure;
        var root = CreateView("Enemy", new EnemyViewController
        {
            Fov = sight.Add(new FieldOfViewVisualization(fan) { Resolution = 90f }),
            Mark = mark.Add(new SpriteRenderer { Layer = LevelOrder.Moving, Order = LevelOrder.Mark }),
            Figure = figure,
            Shield = shield,
            Door = AddPicture(figure, "Door", "shield", LevelOrder.Actor),
            Steps = sight.Add<Footsteps>(),
            Call = AddRadioCall(figure),
        }, "Enemy");
        root.Add(new CircleCollider { Radius = .3f });
        root.Add<EnginePhysicsBody>();
        sight.Parent = root;
        shield.Parent = root;
        figure.Parent = root;
        return root;
    }

    /// <summary>
    /// The names "1" to "3" are the track paths of the RadioCall clip, so the player sits on their
    /// parent. With the order of shadows the waves spread beneath guards and drone.
    /// </summary>
    private static ClipPlayer AddRadioCall(SceneNode parent)
    {
        var call = new SceneNode("Call") { Parent = parent, Active = false };
        foreach (var wave in (ReadOnlySpan<string>)["1", "2", "3"])
        {
            AddPicture(call, wave, "radio_call", LevelOrder.Shadow);
        }

        return call.Add(new ClipPlayer(LevelClips.RadioCall) { HidesAtEnd = true });
    }

    private static SceneNode CreateDeadEnemy()
    {
        var burst = new SceneNode("Burst");
        // The player sits on Burst, where its tracks find Flash and Sleep. What it does to its own
        // node leaves the root and the collider there alone.
        var root = CreateView("DeadEnemy", new DeadEnemyViewController(burst.Add(new ClipPlayer(LevelClips.DeadFx) { HidesAtEnd = true })), "DeadEnemy");
        // As wide as the circle of a standing guard.
        root.Add(new CircleCollider { Radius = .3f });
        burst.Parent = root;
        AddPicture(burst, "Flash", "kill_burst", LevelOrder.Burst);
        var sleep = AddPicture(burst, "Sleep", "sleep", LevelOrder.Fallen);
        sleep.Add(new Upright(Vector2.Zero));
        // The hover is a motion of the renderer, while the clip changes its alpha, so both run
        // side by side.
        sleep.Get<SpriteRenderer>()!.Motion = new Hover(.04f);
        return root;
    }

    private static SceneNode CreateBullet()
    {
        var root = CreateView("Bullet", new BulletViewController());
        root.Add(new SpriteRenderer("Level@bullet") { Layer = LevelOrder.Moving, Order = LevelOrder.Burst });
        return root;
    }

    private static SceneNode CreateLine()
    {
        var dots = new PathDots();
        var arrow = new SceneNode("Arrow") { Active = false };
        arrow.Add(new SpriteRenderer("Level@path_arrow") { Layer = LevelOrder.Moving, Order = LevelOrder.Path });
        // Dots and arrow go into the controller's constructor, so they exist before the root and
        // are attached to it afterwards.
        var root = CreateView("Path", new LineViewController(dots, arrow));
        root.Add(dots);
        arrow.Parent = root;
        return root;
    }

    private static SceneNode CreateIndicator()
    {
        var pointer = new SpriteRenderer("Level@indicator") { Layer = LevelOrder.Moving, Order = LevelOrder.Mark };
        var mark = new SpriteRenderer("Level@indicator_mark") { Layer = LevelOrder.Moving, Order = LevelOrder.Mark };
        var root = CreateView("Indicator", new IndicatorViewController(pointer, mark));
        root.Add(pointer);
        // The pointer lies on the root and turns with it. The exclamation needs a node of its own,
        // which the controller turns back.
        AddPicture(root, "Exclamation", mark);
        return root;
    }

    private static SceneNode CreateKey()
    {
        var root = CreateView("Key", new KeyViewController());
        root.Add(new SpriteRenderer("Level@key") { Layer = LevelOrder.Moving, Order = LevelOrder.Key, Motion = new Hover(.05f) });
        return root;
    }

    private static SceneNode CreateMapLevel()
    {
        // Canvas and button share one size, so the whole sign can be pressed. Its label and click
        // are set in MapLevelViewController.Show.
        var sign = TileTemplates.CreateCanvas("Sign", 330f, 116f);
        var root = CreateView("MapLevel", new MapLevelViewController(Kit.Button(sign, Theme.Green, "", 330f, 116f)));
        sign.Parent = root;
        return root;
    }

    private static SceneNode CreateFind(string id)
    {
        // Controller and root share this renderer, so what the controller changes is what is seen.
        var thing = new SpriteRenderer(Looks.PictureOf(id)) { Layer = LevelOrder.Moving, Order = LevelOrder.Find };
        var root = CreateView(id, new DropItemViewController(thing));
        root.Add(thing);
        return root;
    }
}
