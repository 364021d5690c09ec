using System.Numerics;
using Quorvel.Engine.Drawing;

namespace Quorvel.Shadeforge;

public static partial class Constants
{
    /// <summary>Zooms are factors of the camera's default size.</summary>
    public static class Camera
    {
        public const float MAX_ZOOM_OUT = 2.1f;
        public const float MAX_ZOOM_OUT_UPRIGHT = 3f;
        public const float MAX_ZOOM_IN = 0.8f;
        public const float PLAYER_FOLLOW_SPEED = 10f;

        /// <summary>Half the height of what the camera shows.</summary>
        public const float CAMERA_DEFAULT_SIZE = 8.33f;
        public const float PAN_SPEED = 50f;

        /// <summary>Tiles beyond the board that the view of a level may show, both sides together.</summary>
        public const int BOUND_GAP = 5;
        public const int TUTORIAL_LEVEL_BOUND_GAP = 20;

        public static readonly Box CAMP_BOUNDS = new(new Vector2(-20f, 5f), new Vector2(60f, 65f));
        public static readonly Vector3 DEFAULT_POSITION = new(0f, 0f, -10f);

        /// <summary>Share of the view on each side of its middle in which a dragged object does not move the camera.</summary>
        public static readonly Vector2 PAN_VIEWPORT_AREA = new(0.35f, 0.35f);
    }

    public static class Game
    {
        public const float POSSIBLE_MERGE_ANIMATION_TIME = 1f;
        public const float MERGE_ANIMATION_TIME = 0.3f;
        public const float MOVE_TO_GRID_TIME = 0.15f;
        public const float MOVE_TO_EMPTY_CELL_ANIMATION_TIME = 0.4f;
        public const float MERGE_ANIMATION_SCALE_FACTOR = 0.15f;
        public const float MERGE_NON_GRID_RADIUS = 0.5f;

        public const float FOCUS_TIME = 0.65f;
        public const float FOCUS_ZOOM = 0.5f;
        public const float DROP_FOCUS_TIME = 0.5f;
        public const float SECURE_AREA_DISTANCE = 6f;

        /// <summary>Pixels of the upright screen that layouts are drawn for.</summary>
        public static readonly Vector2 REFERENCE_RESOLUTION = new(1125f, 2436f);
    }
}
