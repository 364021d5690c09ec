namespace Quorvel.Framework.Logger;

/// <summary>A sink of log records. Records can come from any thread.</summary>
public interface IPlugin
{
    void Write(LogFormatter record);
}
