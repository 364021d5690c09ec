/*
 * Pins the exact texts QVExceptionHelper builds from an error code, a source and arguments, and
 * how QVErrorRepository and QVError treat codes and causes. The tests call the static helpers
 * directly, so a changed bracket or space in a message breaks them.
 */
using Quorvel.Framework.Core;

namespace Quorvel.Framework.Tests.Core;

public sealed class ErrorTests
{
    [Fact]
    public void Messages_have_their_fixed_shape()
    {
        Assert.Equal(
            "[60400003] Somebody is trying to access \"x\" but service key not found or service is not ready yet. [source:System.String]",
            QVExceptionHelper.CreateErrorMessage(60400003, typeof(string), "x"));
        // An unregistered code still gives a message. With a Type as source neither it nor the
        // argument shows; with a text in its place the arguments are listed.
        Assert.Equal("[5] [message_not_defined]", QVExceptionHelper.CreateErrorMessage(5, typeof(string), "x"));
        Assert.Equal("[5]  [message_not_defined] [args:a, b, c]", QVExceptionHelper.CreateErrorMessage(5, "", "a", "b", "c"));
    }

    [Fact]
    public void The_message_of_another_exception_may_hold_braces()
    {
        // A message passed through string.Format would throw a FormatException on {value}, so it
        // must be taken over literally.
        var cause = new InvalidOperationException("no {value} here");

        var error = QVExceptionHelper.CreateException(QVCoreErrors.HTTP_ADAPTER_EXCEPTION, cause);

        Assert.Equal("[60400012] no {value} here", error.Message);
        Assert.Same(cause, error.RootException);
    }

    [Fact]
    public void A_code_can_be_registered_only_once()
    {
        QVErrorRepository.Start();

        var error = Assert.Throws<QVException>(() => QVErrorRepository.RegisterError(QVCoreErrors.GENERIC_EXCEPTION, "again"));

        Assert.Equal(QVCoreErrors.ERROR_REPOSITORY_CANNOT_REGISTER, error.ErrorCode);
    }

    [Fact]
    public void An_error_that_was_thrown_can_be_written_as_text()
    {
        try
        {
            // Only a thrown exception has a stack trace, so a merely constructed one would not
            // exercise that part.
            throw new InvalidOperationException("cause");
        }
        catch (InvalidOperationException cause)
        {
            Assert.Contains("cause", new QVError { ErrorCode = 1, RootException = cause }.ToString());
        }
    }
}
