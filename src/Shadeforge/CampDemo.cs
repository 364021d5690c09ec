using System.Numerics;
using System.Xml.Linq;
using Quorvel.Engine;
using Quorvel.Engine.Drawing;
using Quorvel.Engine.Input;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Storage;

namespace Quorvel.Shadeforge;

/// <summary>The camp's map with all its objects, without rules: something to drag, zoom and measure.</summary>
public sealed class CampDemo : IGame
{
    private static readonly Vector2 AlongX = new(1.746f, .511f);
    private static readonly Vector2 AlongY = new(-.723f, 1.234f);

    private int[,] ground = new int[0, 0];
    private int[,] dead = new int[0, 0];

    public string Title => "Shadeforge";

    public void Register() => Gallery.Add("Camp map", stage => Build(stage));

    public void Start(GameHost host)
    {
        var camera = Build(host.Stage);
        camera.Node.Add(new CameraHandler(camera));
    }

    public Camera Build(Stage stage)
    {
        var map = XDocument.Parse(TextAssets.Shipped.Load("Data/Camp3-Vertical") ?? throw new FileNotFoundException("The camp's map is missing"));
        var ids = XDocument.Parse(TextAssets.Shipped.Load("Data/Tilesets/Object")!).Descendants("tile")
            .ToDictionary(tile => (int)tile.Attribute("id")!, tile => (string)tile.Descendants("property").First().Attribute("value")!);
        ground = ReadLayer(map, "Ground");
        dead = ReadLayer(map, "Dead");
        var fog = ReadLayer(map, "Fog");
        var objects = ReadLayer(map, "Object");

        for (var y = 0; y < ground.GetLength(1); y++)
        {
            for (var x = 0; x < ground.GetLength(0); x++)
            {
                if (ground[x, y] == 0)
                {
                    continue;
                }

                AddTile(stage, x, y, fog[x, y] != 0);
                if (objects[x, y] > 100)
                {
                    AddObject(stage, x, y, ids[objects[x, y] - 100], dead[x, y] != 0);
                }
            }
        }

        var camera = stage.Add("Main Camera").Add(new Camera { Backdrop = Pictures.Get("Camp@backdrop") });
        camera.Position = PlaceOf(17.5f, 4.5f);
        return camera;
    }

    private static Vector2 PlaceOf(float x, float y) => (AlongX * x) + (AlongY * y);

    private static int[,] ReadLayer(XDocument map, string name)
    {
        var layer = map.Descendants("layer").First(found => (string?)found.Attribute("name") == name);
        var (width, height) = ((int)layer.Attribute("width")!, (int)layer.Attribute("height")!);
        var cells = new int[width, height];
        var i = 0;
        foreach (var tile in layer.Descendants("tile"))
        {
            cells[i % width, height - 1 - (i / width)] = (int)tile.Attribute("gid")!;
            i++;
        }

        return cells;
    }

    private void AddTile(Stage stage, int x, int y, bool isFogged)
    {
        var node = AddView(stage, $"Tile {x},{y}", PlaceOf(x, y));
        if (!HasGround(x - 1, y))
        {
            AddPicture(node, "edge_side", DrawLayer.Ground, 0);
        }

        if (!HasGround(x, y - 1))
        {
            AddPicture(node, "edge_front", DrawLayer.Ground, 0);
        }

        if (dead[x, y] != 0)
        {
            AddPicture(node, ((x * 7) + (y * 13)) % 5 < 2 ? "ground_dead_2" : "ground_dead", DrawLayer.Ground, 1);
        }
        else
        {
            if (IsDead(x - 1, y) || IsDead(x + 1, y) || IsDead(x, y - 1) || IsDead(x, y + 1))
            {
                AddPicture(node, "ground_fringe", DrawLayer.Ground, 2);
            }

            AddPicture(node, $"ground_{ground[x, y]}", DrawLayer.Ground, 3);
        }

        if (isFogged)
        {
            AddPicture(node, "fog", DrawLayer.Fog, 0).FlipX = (x + y) % 3 == 0;
        }
    }

    private static void AddObject(Stage stage, int x, int y, string id, bool isDead)
    {
        var picture = Pictures.Get("Camp@" + (id == "gem_stone" ? "gem" : id));
        var size = picture.Area.Width switch
        {
            > 500f => new Vector2(2f, 2f),
            > 400f => new Vector2(2f, 1f),
            _ => Vector2.One,
        };
        var node = AddView(stage, id, PlaceOf(x + ((size.X - 1f) / 2f), y + ((size.Y - 1f) / 2f)));
        var container = new SceneNode("Container") { Parent = node };
        container.Add(new SpriteRenderer(picture) { Filter = isDead ? PictureFilter.Dead : null });
        if (!isDead && id is "tree_5" or "lantern_4" or "lantern_5" or "burrow")
        {
            AddPicture(node, "light_pool", DrawLayer.Ground, 4).Blend = BlendMode.Screen;
        }
    }

    private static SceneNode AddView(Stage stage, string name, Vector2 place)
    {
        var node = stage.Add(name);
        node.Position = new Vector3(place, 0f);
        node.Add(new View());
        return node;
    }

    private static SpriteRenderer AddPicture(SceneNode node, string picture, DrawLayer layer, int order) =>
        new SceneNode(picture) { Parent = node }.Add(new SpriteRenderer("Camp@" + picture) { Layer = layer, Order = order });

    private bool HasGround(int x, int y) => x >= 0 && y >= 0 && x < ground.GetLength(0) && y < ground.GetLength(1) && ground[x, y] != 0;

    private bool IsDead(int x, int y) => HasGround(x, y) && dead[x, y] != 0;

    private sealed class View : SceneComponent, IViewRoot;

    private sealed class CameraHandler(Camera camera) : SceneComponent
    {
        protected override void OnWake()
        {
            Stage.Pointers.Held += Drag;
            Stage.Pointers.Wheel += Zoom;
        }

        private void Drag(Finger finger) =>
            camera.Position += camera.ScreenToWorld(finger.LastPosition) - camera.ScreenToWorld(finger.Position);

        private void Zoom(Vector2 place, float notches) =>
            camera.Size = Math.Clamp(camera.Size - (.1f * 8.33f * notches), .8f * 8.33f, 2.1f * 8.33f);
    }
}
