/*
 * Takes the list of events from the event systems themselves, so a new system is tested without a
 * new line here. For each one the test finds the listener interface, the component and the
 * callback by name, changes the component and compares the one recorded call with the component's
 * fields. This rests on the naming: a system, its listener and its callback share the event's
 * name.
 */
using System.Collections;
using System.Reflection;
using Quorvel.Ecs;

namespace Quorvel.Entities.Tests;

/// <summary>Every event of the game, one by one: a change of its component makes exactly one call with the component's values.</summary>
public class EventCoverageTests
{
    public static TheoryData<string, string> Events()
    {
        var data = new TheoryData<string, string>();
        foreach (var (context, feature) in Features(new Contexts()))
        {
            foreach (var system in feature.ExecuteSystems)
            {
                // The class name without its ending is the event's name, from which all other
                // names are built.
                data.Add(context.Name, system.GetType().Name[..^"EventSystem".Length]);
            }
        }

        return data;
    }

    [Theory]
    [MemberData(nameof(Events), DisableDiscoveryEnumeration = true)]
    public void A_change_reaches_the_listener_once(string contextName, string eventName)
    {
        var contexts = new Contexts();
        var (context, feature) = Features(contexts).Single(pair => pair.Context.Name == contextName);
        var entity = (Entity)context.GetType().GetMethod("CreateEntity")!.Invoke(context, null)!;
        var calls = Listen(context, entity, eventName);
        // These events carry the name of their context in the system and the listener, but their
        // callback does without it.
        var callback = eventName.StartsWith(contextName + "Power") || eventName.StartsWith(contextName + "Draggable")
            ? eventName[contextName.Length..]
            : eventName;
        var isRemoval = eventName.EndsWith("Removed");
        // The component's name is left once "Any" (3 letters) and "Removed" (7) are cut off:
        // "AnyDraggingRemoved" becomes "Dragging".
        var name = callback[(callback.StartsWith("Any") ? 3 : 0)..^(isRemoval ? 7 : 0)];
        var index = Array.IndexOf(context.ComponentNames, name);

        var component = context.CreateComponent(index);
        entity.AddComponent(index, component);
        // Adding alone must not call a removal listener. The run in between also uses up that
        // change, so what follows comes from the removal.
        if (isRemoval)
        {
            feature.Execute();
            Assert.Empty(calls);
            entity.RemoveComponent(index);
        }

        feature.Execute();
        // A second run without a change shows that nothing is told twice.
        feature.Execute();

        var values = component.GetType().GetFields().Select(field => field.GetValue(component));
        var (method, arguments) = Assert.Single(calls);
        Assert.Equal("On" + callback, method);
        // The entity comes first, then the fields in the order of their declaration; a removal
        // passes the entity alone.
        Assert.Equal(isRemoval ? [entity] : [entity, .. values], arguments);
    }

    private static List<(string Method, object?[] Arguments)> Listen(Context context, Entity entity, string eventName)
    {
        // The interface is known only by name, so a proxy made at run time implements it and
        // records whatever is called.
        var listener = DispatchProxy.Create(typeof(Contexts).Assembly.GetType($"I{eventName}Listener", true)!, typeof(Recorder));
        var index = Array.IndexOf(context.ComponentNames, eventName + "Listener");
        var component = context.CreateComponent(index);
        var field = component.GetType().GetField("value")!;
        // The list has to be of the exact type of the field, which is also known only at run time.
        // IList lets it be filled without naming that type.
        var list = (IList)Activator.CreateInstance(field.FieldType)!;
        list.Add(listener);
        field.SetValue(component, list);
        entity.AddComponent(index, component);
        return ((Recorder)listener).Calls;
    }

    private static (Context Context, Feature Feature)[] Features(Contexts contexts) =>
    [
        (contexts.config, new ConfigEventSystems(contexts)),
        (contexts.game, new GameEventSystems(contexts)),
        (contexts.player, new PlayerEventSystems(contexts)),
        (contexts.quest, new QuestEventSystems(contexts)),
    ];

    /// <summary>
    /// DispatchProxy derives the proxy from this class, so it must stay unsealed and keep its
    /// parameterless constructor.
    /// </summary>
    public class Recorder : DispatchProxy
    {
        public List<(string Method, object?[] Arguments)> Calls { get; } = [];

        protected override object? Invoke(MethodInfo? method, object?[]? arguments)
        {
            Calls.Add((method!.Name, arguments!));
            return null;
        }
    }
}
