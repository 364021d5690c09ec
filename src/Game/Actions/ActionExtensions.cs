using Quorvel.Engine;

namespace Quorvel.Shadeforge;

/// <summary>Starts the actions of the game data, and tells what they would pay.</summary>
public static class ActionExtensions
{
    /// <summary>Asks for an action, which runs when the action systems come next. Add the circumstances at once.</summary>
    public static ActionEntity ExecuteAction(this ActionContext context, string id)
    {
        var entity = context.CreateEntity();
        entity.AddExecuteActionCommand(id);
        return entity;
    }

    public static ActionEntity ExecuteAction(this ActionContext context, string id, ActionInfoComponent.Info info)
    {
        var entity = context.ExecuteAction(id);
        entity.AddActionInfo(info);
        return entity;
    }

    /// <summary>The circumstances of an action that a camp object sets off where it stands.</summary>
    public static ActionInfoComponent.Info InfoOf(GameEntity activator, string source, int? seed = null) => new()
    {
        activator = activator,
        activatePosition = activator.position.value.Flat(),
        source = source,
        seed = seed,
    };

    /// <summary>
    /// Objects and currencies by id, with their amounts. With a seed it is exactly what a run with that seed gives;
    /// without one a random action counts all its outcomes.
    /// </summary>
    public static Dictionary<string, double> GetActionContent(string id, int? seed = null)
    {
        var content = new Dictionary<string, double>();
        AddContent(content, id, seed);
        return content;
    }

    /// <summary>Makes what an object gives depend on the object alone.</summary>
    public static int GetSeedFromUniqueId(string uid) => uid.Sum(letter => letter);

    /// <summary>Picks one of the ids by weight. With a seed the pick repeats, and later random numbers are as if it had not happened.</summary>
    internal static string Pick(Dictionary<string, float> weights, int? seed)
    {
        var random = RandomSource.Shared;
        var state = random.State;
        if (seed is { } value)
        {
            random.Seed(value);
        }

        var index = RandomUtils.WeightedRandom([.. weights.Values]);
        if (seed != null)
        {
            random.State = state;
        }

        return weights.Keys.ElementAt(index);
    }

    private static void AddContent(Dictionary<string, double> content, string id, int? seed)
    {
        if (ConfigManager.GetConfigEntity(id) is not { hasActionConfig: true } config)
        {
            return;
        }

        switch (config.actionConfig.deserializedActionData)
        {
            case ExecuteRandomAction random when seed != null:
                AddContent(content, Pick(random.actions, seed), seed);
                break;
            case ExecuteRandomAction random:
                foreach (var outcome in random.actions.Keys)
                {
                    AddContent(content, outcome, null);
                }

                break;
            case AddCurrency currency:
                Add(content, currency.id, currency.amount);
                break;
            case SpawnObjects spawn:
                foreach (var (objectId, count) in spawn.objects)
                {
                    Add(content, objectId, count);
                }

                break;
        }
    }

    private static void Add(Dictionary<string, double> content, string id, double amount) =>
        content[id] = content.GetValueOrDefault(id) + amount;
}
