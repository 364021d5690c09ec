/// <summary>The root of all game state. Systems take it in their constructor; views and helpers read the shared one.</summary>
public sealed partial class Contexts
{
    private static Contexts? shared;

    /// <summary>Made when first asked for. Tests put a new one in its place to start from nothing.</summary>
    public static Contexts sharedInstance
    {
        get => shared ??= new Contexts();
        set => shared = value;
    }
}
