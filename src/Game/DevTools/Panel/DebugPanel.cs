/*
 * Builds a window for one object by reflection and shows its values. Create groups the members by
 * category, AddCategory lays each group out with properties before methods, and AddProperty picks
 * a switch, a text field or a label by the property's type and whether it can be written. Each
 * property leaves a refresh action in the shared list, which Show and the method buttons run.
 */
using System.ComponentModel;
using System.Numerics;
using System.Reflection;
using System.Text.RegularExpressions;
using Quorvel.Engine.Scene;
using Quorvel.Engine.Ui;
using Quorvel.UI;

namespace Quorvel.Shadeforge;

/// <summary>
/// Shows any object whose members have a category: fields and switches for its properties, buttons for its methods.
/// </summary>
public sealed partial class DebugPanel : SceneComponent
{
    private const float Width = 1037f;
    /// <summary>
    /// Two cells and the gap between them fill the width exactly.
    /// </summary>
    private const float ItemWidth = (Width - Theme.Space.Medium) / 2f;
    private const float ItemHeight = 96f;

    /// <summary>
    /// One action per property row, each reading the object again and showing what it finds. The
    /// rows are built without values, so they depend on Show running these.
    /// </summary>
    private readonly List<Action> updates = [];

    public static DebugPanel Create(object options)
    {
        var root = DevWindow.Create("DebugPanel");
        var panel = root.Add(new DebugPanel());
        DevWindow.AddHead(root, "Debug panel", "", panel.Hide);
        var window = root.AddRect("List").Fill(DevWindow.Edge, DevWindow.HeadHeight + 3f, DevWindow.Edge);
        var list = Kit.ScrollArea(window, Theme.Space.Medium, new Insets(0f, DevWindow.Edge, 0f, DevWindow.Edge)).Content;
        // Inherited members are left out. Property accessors are returned as methods too, but a
        // category on the property is not on them, so they land in the group with the null key,
        // which is skipped below.
        var members = options.GetType().GetMembers(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);
        foreach (var category in members.GroupBy(static member => member.GetCustomAttribute<CategoryAttribute>()?.Category))
        {
            if (category.Key is { } name)
            {
                panel.AddCategory(list, name, category, options);
            }
        }

        return panel;
    }

    public void Show()
    {
        Node.Active = true;
        UpdateValues();
    }

    public void Hide() => Node.Active = false;

    /// <summary>
    /// Matches the empty places where a word begins, and Title puts a space there:
    /// "AddGold100Times" becomes "Add Gold 100 Times". Runs of capitals stay together, so "ShowFPS"
    /// becomes "Show FPS".
    /// </summary>
    [GeneratedRegex("(?<=[a-z])(?=[A-Z0-9])|(?<=[0-9])(?=[A-Z])")]
    private static partial Regex WordBorders();

    private void UpdateValues() => updates.ForEach(static update => update());

    private void AddCategory(RectNode list, string name, IEnumerable<MemberInfo> members, object options)
    {
        Kit.Label(list, name, new TextStyle(FontWeight.Bold, 36f) { Color = DevWindow.Line }, Width, 60f, Corner.BottomLeft);
        var properties = members.OfType<PropertyInfo>().ToList();
        var methods = members.OfType<MethodInfo>().ToList();
        var grid = list.AddRect(name, Width);
        grid.Add(new GridLayout { CellSize = new Vector2(ItemWidth, ItemHeight), Columns = 2, Spacing = Theme.Space.Medium, RowSpacing = Theme.Space.Medium });
        grid.Add(new ContentFitter());
        properties.ForEach(property => AddProperty(grid, property, options));
        methods.ForEach(method => Kit.Button(grid, Theme.Blue, Title(method), ItemWidth, ItemHeight, () =>
        {
            // No arguments are passed, so a method with a category must have no parameters. The
            // flag lets its own exception through instead of a TargetInvocationException; the
            // refresh below is then not reached.
            method.Invoke(options, BindingFlags.DoNotWrapExceptions, null, null, null);
            // A method may change any property of the object, so all rows are read again.
            UpdateValues();
        }));
    }

    private void AddProperty(RectNode grid, PropertyInfo property, object options)
    {
        var row = Kit.Ground(grid, new PlainPart(DevWindow.Row, 16f), ItemWidth, ItemHeight, isHitTarget: false, property.Name);
        var name = Kit.Label(row, Title(property), DevWindow.Text, ItemWidth - 300f, ItemHeight, Corner.Left);
        name.Place().At(Corner.Left, 24f);
        name.ShrinksToFit = true;
        if (property.PropertyType == typeof(bool))
        {
            var toggle = Kit.Toggle(row);
            toggle.Place().At(Corner.Right, -16f);
            toggle.onChange += isOn => property.SetValue(options, isOn);
            updates.Add(() => toggle.SetValue((bool)property.GetValue(options)!));
        }
        else if (property.CanWrite)
        {
            var field = Kit.TextField(row, 250f, 72f, "");
            field.Place().At(Corner.Right, -12f);
            // Gaining the focus only reloads the current value, which may have changed since the
            // last refresh. Losing it writes the text, just as submitting does.
            field.FocusChanged += isFocused => Write(isFocused ? null : field.Text);
            field.Submitted += Write;
            updates.Add(() => Write(null));

            // What is no such value gives way to the last one that was.
            void Write(string? text)
            {
                if (text is not null && TerminalValue.TryRead(text, property.PropertyType, isProperty: true, out var value))
                {
                    property.SetValue(options, value);
                }

                // The text is read back from the property rather than kept as typed, so a setter
                // that limits its value shows what it really holds. For an int at 5, "abc" sets
                // nothing and the field returns to 5.
                field.Text = TerminalValue.Write(property.GetValue(options));
            }
        }
        else
        {
            var value = Kit.Label(row, "", DevWindow.Text, 190f, ItemHeight, Corner.Right);
            value.Place().At(Corner.Right, -24f);
            updates.Add(() => value.Text = TerminalValue.Write(property.GetValue(options)));
        }
    }

    private static string Title(MemberInfo member) => WordBorders().Replace(member.Name, " ");
}
