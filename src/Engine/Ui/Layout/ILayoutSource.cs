namespace Quorvel.Engine.Ui;

/// <summary>Content that knows which size suits it.</summary>
public interface ILayoutSource
{
    float PreferredWidth { get; }

    float PreferredHeightFor(float width);
}
