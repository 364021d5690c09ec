namespace Quorvel.Shadeforge;

/// <summary>One file of the tutorial: a group with its steps, as its author wrote it.</summary>
public sealed class TutorialSource
{
    public string File { get; init; } = "";

    public string Id { get; set; } = "";

    public bool IsOff { get; set; }

    /// <summary>What the group itself waits for.</summary>
    public List<When> Whens { get; } = [];

    public List<TutorialStepSource> Steps { get; } = [];

    /// <summary>What has to happen, and the lines that are followed then.</summary>
    public sealed record When(int Line, string[] Triggers)
    {
        public List<(int Line, string Text)> Lines { get; } = [];
    }
}

/// <summary>A step: what it waits for, and what the player sees.</summary>
public sealed record TutorialStepSource(int Line, string Id)
{
    public bool IsCheckpoint { get; set; }

    public List<TutorialSource.When> Whens { get; } = [];

    /// <summary>Whether it begins by closing what is open.</summary>
    public bool ClosesPopups { get; set; }

    /// <summary>The paper's lines.</summary>
    public List<string> Say { get; } = [];

    /// <summary>A place of the interface that stays light while all else is darker.</summary>
    public string? Light { get; set; }

    /// <summary>What the hand shows: a gesture and what it is made on.</summary>
    public string? Point { get; set; }

    /// <summary>An object that the view goes to.</summary>
    public string? Look { get; set; }

    /// <summary>The title of a page, which stops the game until OK.</summary>
    public string? Page { get; set; }

    /// <summary>Who or what a page is about.</summary>
    public string? Image { get; set; }

    /// <summary>A short scene that shows how it goes.</summary>
    public string? Scene { get; set; }
}

/// <summary>A line that cannot be understood.</summary>
public sealed class TutorialSourceException(string file, int line, string message) : Exception($"{file}:{line}: {message}");
