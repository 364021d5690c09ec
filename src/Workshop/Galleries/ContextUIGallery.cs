/*
 * Sets up one picture of a small camp board whose objects are put straight into states that the
 * interface over them shows. Show makes the world, the board and the UI scene, then the nested
 * Systems, and last the objects. The states are set by hand on the entities, as GalleryWorld has
 * no rules that would bring them about.
 */
using System.Numerics;
using Quorvel.Engine;
using Quorvel.Engine.Scene;

namespace Quorvel.Shadeforge;

/// <summary>Everything that hangs over camp objects, in its states.</summary>
public static class ContextUIGallery
{
    public static void Register() => Gallery.Add("camp/context-ui", Show, new Vector2(1125f, 2000f), 1f);

    private static void Show(Stage stage)
    {
        GalleryWorld.Create(stage, CampCell.CentreOf(Vector2Int.Zero) + CampCell.MiddleOf(7, 8), 1.7f);
        GalleryWorld.AddBoard(new Vector2Int(7, 8));
        UiScene.Create(stage);
        // GalleryWorld.Create replaces Contexts.sharedInstance, so the systems must be made after
        // it, or they would watch the old contexts.
        stage.Add("Context UI").Add(new Systems(Contexts.sharedInstance));

        AddPress(0, 6);
        AddPress(3, 6).generator.actionStorage.Add(1);
        AddPress(0, 4).AddGenerating(30f, 20f);
        AddPress(3, 4).AddGeneratorRequirementProgression([]);
        GalleryWorld.Add("wishing_well", 6, 4).generator.actionStorage.Add(1);

        var minion = GalleryWorld.Context.CreateEntity();
        GalleryWorld.Add("tree_3", 0, 2).AddAssignedHarvester(minion, false);
        GalleryWorld.Add("tree_5", 2, 2).AddHarvesting(2f, 6f);
        GalleryWorld.Add("bush", 4, 2).AddHarvesting(5f, 6f);
        // The queue holds unique ids, not entities, which is why AddSleeper returns a string.
        GalleryWorld.Add("burrow", 4, 0).home.queue.AddRange([AddSleeper(1), AddSleeper(0)]);
        GalleryWorld.Add("bench", 1, 0).AssignUi(DefaultSelectedContextUI.Path);
    }

    private static GameEntity AddPress(int x, int y) => GalleryWorld.Add("press", x, y);

    private static string AddSleeper(int stamina)
    {
        var minion = GalleryWorld.Context.CreateEntity();
        minion.AddId("minion_1");
        // The id is built from the stamina, so two sleepers of equal stamina would share one.
        minion.AddUniqueId($"sleeper {stamina}");
        minion.AddHarvester(stamina);
        return minion.uniqueId.id;
    }

    private sealed class Systems : SceneComponent, IEarlyStepped
    {
        private readonly CampObjectUISystem producer;
        private readonly ContextUISystem keeper;

        public Systems(Contexts contexts)
        {
            (producer, keeper) = (new CampObjectUISystem(contexts), new ContextUISystem(contexts));
            producer.Initialize();
            keeper.Initialize();
        }

        /// <summary>
        /// CampObjectUISystem goes first, so what it changes in the contexts is there for
        /// ContextUISystem in the same step.
        /// </summary>
        public void EarlyStep()
        {
            producer.Execute();
            keeper.Execute();
        }
    }
}
