namespace Quorvel.Engine.Ui;

/// <summary>Content that knows which size suits it.</summary>
public interface ILayoutSource
{
    float PreferredWidth { get; }

    float PreferredHeightFor(float width);
}

/// <summary>Hears that its rectangle has another size.</summary>
public interface IResizeListener
{
    void OnResized();
}
