namespace Quorvel.Framework.Http;

public enum HttpError
{
    None = 0,

    /// <summary>The server answered with an error status.</summary>
    Client = 1,
    Timeout = 2,

    /// <summary>No answer: no address, no connection, or a connection that broke.</summary>
    Network = 3,
}
