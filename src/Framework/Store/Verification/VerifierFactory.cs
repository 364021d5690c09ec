/*
 * Builds a GooglePlayVerifier whose scheduler and storage are looked up in ServiceLocator at the
 * moment of the call; given a routine controller, it first makes an HTTP adapter with the default
 * timeout.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Database;
using Quorvel.Framework.Http;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Store.Verification;

public static class VerifierFactory
{
    public static IVerifier create(IRoutineController routineController) =>
        create(new HttpAdapterWebRequestImpl(routineController, VerifierConsts.HTTP_DEFAULT_TIMEOUT));

    public static IVerifier create(IHttpAdapter httpAdapter) => new GooglePlayVerifier(
        httpAdapter, ServiceLocator.GetService<ITaskSchedulerService>(), ServiceLocator.GetService<IPersistencyService>());
}
