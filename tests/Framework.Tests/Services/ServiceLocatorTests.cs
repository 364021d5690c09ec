/*
 * Checks how ServiceLocator loads a batch of services: the order it derives from dependencies, the
 * injection into marked fields, the refusal of impossible batches and the callbacks that wait for
 * a service. Load turns pairs of type and service into a batch, and the nested services write
 * their Wake and Start into the shared calls list, from which the order is read. The locator is
 * process-wide, so it is reset before and after each test.
 */
using Quorvel.Framework.Core;
using Quorvel.Framework.Services;

namespace Quorvel.Framework.Tests.Services;

[Collection(GlobalState.Name)]
public sealed class ServiceLocatorTests : IDisposable
{
    private readonly List<string> calls = [];

    public ServiceLocatorTests() => ServiceLocator.Reset();

    public void Dispose() => ServiceLocator.Reset();

    [Fact]
    public void Dependencies_start_first_and_are_injected()
    {
        var leaf = new Leaf(calls);
        var user = new LeafUser(calls);

        // The user is listed before the leaf, so the expected order can come only from the
        // declared dependency.
        Load((typeof(ILeafUser), user), (typeof(ILeaf), leaf));

        // The leaf is woken and started before its user is even woken; the batch is not woken as a
        // whole and then started.
        Assert.Equal(["wake leaf", "start leaf", "wake user of leaf", "start user of leaf"], calls);
        Assert.Same(leaf, user.Leaf);
        Assert.Equal(EnumServiceStatus.STARTED, ServiceLocator.Instance.GetServiceStatus(typeof(ILeaf)));
    }

    [Fact]
    public void A_cycle_and_a_missing_dependency_are_refused_and_do_no_harm_to_later_batches()
    {
        var cycle = Assert.Throws<QVException>(() => Load((typeof(IFirst), new First()), (typeof(ISecond), new Second())));
        Assert.Equal(QVCoreErrors.SERVICE_CIRCULAR_DEPENDENCY_ERROR, cycle.ErrorCode);
        // The message names the implementation that closes the circle and the interface it asks
        // for: First needs ISecond, and Second needs IFirst again.
        Assert.Contains($"between {typeof(Second).FullName} and {typeof(IFirst).FullName}", cycle.Message);

        // The leaf is neither in this batch nor loaded earlier, which is a different error from a
        // cycle.
        var missing = Assert.Throws<QVException>(() => Load((typeof(ILeafUser), new LeafUser(calls))));
        Assert.Equal(QVCoreErrors.SERVICE_DEPENDENCY_NOT_INITIALIZED_OR_NOT_FOUND, missing.ErrorCode);

        // Passes only if the two refused batches left nothing half loaded in the locator.
        Load((typeof(ILeaf), new Leaf(calls)));
        Assert.True(ServiceLocator.HasService<ILeaf>());
    }

    [Fact]
    public void A_service_that_fails_to_start_is_left_out_and_the_others_run()
    {
        // The broken service comes first, so its exception must be held back inside LoadServices
        // for the leaf to be reached.
        Load((typeof(IBroken), new Broken()), (typeof(ILeaf), new Leaf(calls)));

        Assert.False(ServiceLocator.HasService<IBroken>());
        Assert.True(ServiceLocator.HasService<ILeaf>());
        // The failed start shows up here, when somebody asks for the service, and not while
        // loading.
        var error = Assert.Throws<QVException>(ServiceLocator.GetService<IBroken>);
        Assert.Equal(QVCoreErrors.SERVICE_NOT_INITIALIZED_OR_NOT_FOUND, error.ErrorCode);
    }

    [Fact]
    public void A_waiting_callback_runs_when_its_service_has_started_and_may_ask_for_another()
    {
        ServiceLocator.Instance.GetServiceAsync<ILeaf>(_ =>
        {
            calls.Add("leaf is there");
            // Registers a new wait while the locator is still running the waiting callbacks, which
            // would fail if it walked a list that this call changes. IBroken is not loaded, so
            // "never" must not appear.
            ServiceLocator.Instance.GetServiceAsync<IBroken>(_ => calls.Add("never"));
        });

        Load((typeof(ILeaf), new Leaf(calls)));

        Assert.Equal(["wake leaf", "start leaf", "leaf is there"], calls);
        // The service has already started, so the callback runs inside this call and needs no
        // further load.
        ServiceLocator.Instance.GetServiceAsync<ILeaf>(_ => calls.Add("at once"));
        Assert.Equal("at once", calls[^1]);
    }

    private static void Load(params (Type Type, IService Service)[] services)
    {
        // Keeps the services in the order of the arguments, which the tests on ordering rely on.
        // Add throws if a type is given twice.
        var batch = new OrderedDictionary<Type, IService>();
        foreach (var (type, service) in services)
        {
            batch.Add(type, service);
        }

        ServiceLocator.Instance.LoadServices(batch);
    }

    /// <summary>
    /// The empty interfaces serve as the keys under which services are registered and asked for.
    /// </summary>
    private interface ILeaf : IService;

    private interface ILeafUser : IService;

    private interface IFirst : IService;

    private interface ISecond : IService;

    private interface IBroken : IService;

    private sealed class Leaf(List<string> calls) : AbstractService, ILeaf
    {
        public void Wake() => calls.Add("wake leaf");
        public void Start() => calls.Add("start leaf");
        public void Destroy() => calls.Add("destroy leaf");
    }

    private sealed class LeafUser(List<string> calls) : AbstractService, ILeafUser
    {
        /// <summary>
        /// The locator fills this field by its attribute; until then it is null in spite of the
        /// null-forgiving initializer.
        /// </summary>
        [ServiceDependency(typeof(ILeaf))]
        private readonly ILeaf leaf = null!;

        public ILeaf Leaf => leaf;

        /// <summary>
        /// Uses the leaf already in Wake, so the test fails with a null reference if injection came
        /// any later.
        /// </summary>
        public void Wake() => calls.Add("wake user of " + leaf.GetType().Name.ToLowerInvariant());
        public void Start() => calls.Add("start user of leaf");
        public void Destroy() => calls.Add("destroy user");
    }

    /// <summary>
    /// Forms a circle with Second, since each asks for the interface of the other.
    /// </summary>
    private sealed class First : AbsentService, IFirst
    {
        [ServiceDependency(typeof(ISecond))]
        private readonly ISecond second = null!;

        public override string ToString() => $"{GetType().FullName}{(second is null ? "" : "!")}";
    }

    private sealed class Second : AbsentService, ISecond
    {
        [ServiceDependency(typeof(IFirst))]
        private readonly IFirst first = null!;

        public override string ToString() => $"{GetType().FullName}{(first is null ? "" : "!")}";
    }

    private sealed class Broken : AbstractService, IBroken
    {
        public void Wake()
        {
        }

        public void Start() => throw new InvalidOperationException("broken");

        public void Destroy()
        {
        }
    }
}
