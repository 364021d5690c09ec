namespace Quorvel.Engine.Scene;

/// <summary>A component whose opacity, from 0 to 1, can be animated.</summary>
public interface IFadable
{
    float Alpha { get; set; }
}
