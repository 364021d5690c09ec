namespace Quorvel.Framework.Core;

/// <summary>A wiring, configuration or communication fault of the framework, with its code.</summary>
public class QVException : Exception
{
    private readonly QVError qvError;

    public QVException(int code, string message, Exception? rootException = null)
        : this(new QVError { ErrorCode = code, ErrorMessage = message, RootException = rootException })
    {
    }

    public QVException(QVError error) : base(error.ErrorMessage, error.RootException) => qvError = error;

    public int ErrorCode => qvError.ErrorCode;

    public Exception? RootException => qvError.RootException;
}
