namespace Quorvel.Shadeforge;

/// <summary>Where an action can lead: sequences and random picks choose among other actions.</summary>
internal static class ActionTree
{
    /// <summary>The ids that the action itself chooses from; none for an action that does something.</summary>
    public static IEnumerable<string> Choices(ActionConfig action) => action.deserializedActionData switch
    {
        ActionSequence sequence => sequence.actions?.Keys ?? Enumerable.Empty<string>(),
        ExecuteRandomAction random => random.actions?.Keys ?? Enumerable.Empty<string>(),
        _ => [],
    };

    /// <summary>Every action that can be the end of this one. Ids without an action are left out.</summary>
    public static IEnumerable<(string Id, ActionConfig Action)> Ends(Content content, string id) => Walk(content, id, [])
        .Where(step => step.Action.deserializedActionData is not (ActionSequence or ExecuteRandomAction));

    /// <summary>The action and everything it can lead to, each once.</summary>
    public static IEnumerable<(string Id, ActionConfig Action)> Walk(Content content, string id, HashSet<string> seen)
    {
        if (content.Find<ActionConfig>(id) is not { } action || !seen.Add(id))
        {
            yield break;
        }

        yield return (id, action);
        foreach (var choice in Choices(action))
        {
            foreach (var step in Walk(content, choice, seen))
            {
                yield return step;
            }
        }
    }

    /// <summary>The objects that the actions can make.</summary>
    public static IEnumerable<string> Products(Content content, params IEnumerable<string>? ids) =>
        from id in ids ?? []
        from end in Ends(content, id)
        from product in (end.Action.deserializedActionData as SpawnObjects)?.objects?.Keys ?? Enumerable.Empty<string>()
        select product;
}
