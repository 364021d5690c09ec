namespace Quorvel.Shadeforge;

/// <summary>What the game is doing.</summary>
public enum GameState
{
    None = 0,
    Camp = 1,
    Transition = 2,
    Level = 3,
}

/// <summary>How an object stands out: as one of the same kind, or as one that would merge.</summary>
public enum HighlightType
{
    Normal = 0,
    Interactable = 1,
}
