using System.Numerics;
using SkiaSharp;

namespace Quorvel.Engine.Drawing;

/// <summary>What lies over what; a later layer covers all earlier ones.</summary>
public enum DrawLayer
{
    Ground,
    Object,
    Fog,

    /// <summary>Objects that are nearer to the camera than the ground; they come here by themselves.</summary>
    Hovering,
    Effect,

    /// <summary>Interface that hangs in the world, such as bubbles and floating texts.</summary>
    WorldUi,
}

/// <summary>A component that can be seen.</summary>
public interface IDrawable
{
    DrawLayer Layer { get; }

    /// <summary>Place within the layer; higher covers lower.</summary>
    int Order { get; }

    /// <summary>It draws all nodes below its own by itself.</summary>
    bool DrawsChildren => false;

    /// <summary>Whether any of it lies in that part of the world.</summary>
    bool IsIn(in Box view);

    /// <summary>
    /// The matrix leads from the world, y up, to the canvas's pixels, y down. Set the canvas's matrix as you like, but
    /// leave clips and layers as you found them.
    /// </summary>
    void Draw(SKCanvas canvas, in Matrix3x2 toPixels);
}

/// <summary>
/// Marks the root of an object that is made of several pictures. They stay together, and the object as a whole lies in
/// front of those whose root is farther up in the world. No part of it may lie more than 8 units from the root.
/// </summary>
public interface IViewRoot;
