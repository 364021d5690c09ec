/*
 * Hands out scene nodes built from templates and takes them back for later use. Each copy is
 * recorded node by node when it is built. GetObject moves a copy from its template's queue, or
 * from a fresh build, into the in-use table; PoolObject looks it up there, rolls the tree back to
 * the record and queues it again. The rollback takes two passes, contents and parents first and
 * sibling order second, because a node that was moved away returns only when its own state is
 * restored.
 */
namespace Quorvel.Engine.Scene;

/// <summary>
/// Keeps copies of templates for reuse, the oldest returned first. A returned copy comes back like a new one:
/// placement, active flags, names, extra children and components, routines and tweens are all undone.
/// </summary>
public sealed class SceneObjectPool
{
    private static SceneObjectPool? instance;

    /// <summary>
    /// Template defines no equality of its own, so a path registered again gets a new queue, while
    /// copies of the earlier template go back to the earlier one.
    /// </summary>
    private readonly Dictionary<Template, Queue<Copy>> free = [];
    private readonly Dictionary<SceneNode, Copy> inUse = [];

    public static SceneObjectPool Instance
    {
        get => instance ??= new SceneObjectPool();
        set => instance = value;
    }

    /// <summary>Makes copies ahead of time.</summary>
    public void SetInitial(string path, int amount)
    {
        var template = Load(path);
        for (var i = 0; i < amount; i++)
        {
            FreeCopies(template).Enqueue(new Copy(template));
        }
    }

    /// <summary>An inactive copy without parent.</summary>
    /// <exception cref="FileNotFoundException">No template has this path.</exception>
    public SceneNode GetObject(string path) => GetObject(Load(path));

    public SceneNode GetObject(Template template)
    {
        if (!FreeCopies(template).TryDequeue(out var copy))
        {
            copy = new Copy(template);
        }

        inUse.Add(copy.Root, copy);
        return copy.Root;
    }

    /// <summary>Ignores null and what is not in use, so returning twice does no harm.</summary>
    public void PoolObject(SceneNode? node)
    {
        // The entry leaves the table before the check for destruction, so a destroyed copy is
        // forgotten instead of queued.
        if (node is null || !inUse.Remove(node, out var copy) || node.IsDestroyed)
        {
            return;
        }

        copy.Restore(this);
        FreeCopies(copy.Template).Enqueue(copy);
    }

    private static Template Load(string path)
    {
        if (Templates.Find(path) is { } template)
        {
            return template;
        }

        EngineLog.Error("Prefab not found! " + path);
        throw new FileNotFoundException("Prefab not found! " + path, path);
    }

    private Queue<Copy> FreeCopies(Template template)
    {
        if (!free.TryGetValue(template, out var copies))
        {
            free.Add(template, copies = new Queue<Copy>());
        }

        return copies;
    }

    private sealed class Copy
    {
        private readonly List<NodeState> states = [];

        public Copy(Template template)
        {
            Template = template;
            Root = template.Create();
            // Recorded before the root is switched off, so its saved flag may be true; that is why
            // Restore switches the root off once more at its end.
            Capture(Root);
            Root.Active = false;
        }

        public Template Template { get; }

        public SceneNode Root { get; }

        public void Restore(SceneObjectPool pool)
        {
            // Read while the root is still attached, since a node that loses its parent loses its
            // stage too.
            var stage = Root.Stage ?? Stage.Current;
            stage.Tweens.CancelBelow(Root);
            Root.Active = false;
            // Without a parent the root stays inactive in the hierarchy, whichever Active flags
            // are set back to true below.
            Root.Parent = null;
            foreach (var state in states)
            {
                state.Restore(pool);
            }

            foreach (var state in states)
            {
                state.RestoreOrder();
            }

            Root.Active = false;
        }

        private void Capture(SceneNode node)
        {
            states.Add(new NodeState(node));
            foreach (var child in node.Children)
            {
                Capture(child);
            }
        }
    }

    /// <summary>
    /// The field initializers take the record at construction. The lists are copied because the
    /// node's own go on changing, and one index fits components, enabled and restoreStates alike.
    /// </summary>
    private sealed class NodeState(SceneNode node)
    {
        private readonly (string Name, string Tag, string Layer, bool Active) identity = (node.Name, node.Tag, node.Layer, node.Active);
        private readonly Action restorePlacement = node.RememberPlacement();
        private readonly SceneNode? parent = node.Parent;
        private readonly SceneNode[] children = [.. node.Children];
        private readonly SceneComponent[] components = [.. node.Components];
        private readonly bool[] enabled = [.. node.Components.Select(component => component.Enabled)];
        private readonly Action?[] restoreStates = [.. node.Components.Select(component => component.RememberState())];

        public void Restore(SceneObjectPool pool)
        {
            RemoveExtras(pool);
            if (parent is not null && node.Parent != parent)
            {
                node.Parent = parent;
            }

            (node.Name, node.Tag, node.Layer, node.Active) = identity;
            restorePlacement();
            for (var i = 0; i < components.Length; i++)
            {
                components[i].Enabled = enabled[i];
                restoreStates[i]?.Invoke();
                components[i].OnReset();
            }
        }

        /// <summary>A child that was elsewhere comes back as the last one.</summary>
        public void RestoreOrder()
        {
            // Works from the front, so places below i are already right. With A, B, C recorded and
            // B back as the last, the node holds A, C, B; at i = 1 B moves to place 1 and C slides
            // to 2.
            for (var i = 0; i < children.Length; i++)
            {
                if (node.Children[i] != children[i])
                {
                    children[i].SiblingIndex = i;
                }
            }
        }

        private void RemoveExtras(SceneObjectPool pool)
        {
            // Backwards, because each removal shortens the list and shifts only what was already
            // visited.
            for (var i = node.Children.Count - 1; i >= 0; i--)
            {
                var child = node.Children[i];
                if (Array.IndexOf(children, child) >= 0)
                {
                    continue;
                }

                // A child that is itself a pooled copy goes back to its own queue; destroying it
                // would lose it for reuse.
                if (pool.inUse.ContainsKey(child))
                {
                    pool.PoolObject(child);
                }
                else
                {
                    child.Destroy();
                }
            }

            for (var i = node.Components.Count - 1; i >= 0; i--)
            {
                if (Array.IndexOf(components, node.Components[i]) < 0)
                {
                    node.Remove(node.Components[i]);
                }
            }
        }
    }
}
