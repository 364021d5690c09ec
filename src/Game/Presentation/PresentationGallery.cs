using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge.Presentation;

/// <summary>The camp and its parts, to look at.</summary>
public static class PresentationGallery
{
    public static void Register()
    {
        Gallery.Add("camp/first-view", stage =>
        {
            GalleryWorld.Create(stage, CampScene.MiddleOfLivingLand, 1.75f);
            GalleryWorld.AddCamp();
            stage.Add("Air").Add(new GroveAir());
        }, afterSeconds: 1f);
    }
}
