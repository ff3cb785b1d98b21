/*
 * Turns a tree of elements into a flat list of items, depth first. Add works out name, key and
 * place, makes wrappers for names with slashes, lets AddComponents deal with the remaining
 * attributes, and enters the item through Keep before it goes on to the children. Attributes such
 * as name, snug and with are taken off the element when read; what is left must fit a component or
 * the node, or the layout is refused. An item's index is its position in the list, and Arranger
 * uses it for its arrays.
 */
namespace Voidrim.Engine.Markup;

/// <summary>Reads elements into items: which node, which components, which place.</summary>
internal sealed class Compiler(Layouts layouts)
{
    /// <summary>What any node can be given; its place is the layout's business.</summary>
    private static readonly string[] NodeAttributes = ["active", "alpha", "scale", "turn"];

    private readonly List<Item> items = [];
    private readonly HashSet<string> keys = [];

    /// <summary>All items, parents before their children.</summary>
    public static List<Item> Compile(Element root, Layouts layouts)
    {
        var compiler = new Compiler(layouts);
        compiler.Add(root, null, null);
        return compiler.items;
    }

    private static bool IsPlain(Element element, string? name) =>
        element.Tag is "Box" or "Row" or "Column" || Place.IsAnchor(element.Tag) || (element.Tag is "Grid" && name is null);

    /// <summary>
    /// The parent is the item directly around this one, the home is the one that named keys build
    /// on. An unnamed item hands on its own home: in "/a", an unnamed Row gets the key "/a/Row0",
    /// but a Label "b" inside it gets "/a/b".
    /// </summary>
    private void Add(Element element, Item? parent, Item? home)
    {
        var path = (element.Take("name") ?? (Place.IsAnchor(element.Tag) ? element.Tag : null))?.Split('/') ?? [];
        if (parent is null && path.Length > 0)
        {
            throw element.Error("the outermost element is named by its file");
        }

        // Take stands first so that the attribute is removed even when the parent is snug already;
        // otherwise AddComponents would look for a setter for it.
        var isSnug = element.Take("snug") is "true" || element.Tag == nameof(Dialog) || parent is { IsSnug: true };
        // The name "a/b" gives a wrapper "/a" and then the item "/a/b". An "a/c" beside it would
        // make "/a" a second time, which Keep refuses.
        foreach (var level in path.SkipLast(1))
        {
            // A plain node around the element, which takes its place.
            var wrapper = new Item("Box", level, $"{home!.Key}/{level}", items.Count, home, Place.ReadOuter(element))
            {
                IsWrapper = true,
                IsSnug = isSnug,
            };
            Keep(element, wrapper, parent);
            parent = home = wrapper;
        }

        if (parent?.Tag == "ScrollView" && layouts.FindClass(element.Tag)?.IsSubclassOf(typeof(Widget)) is true)
        {
            // A text that gets longer grows away from the beginning of the list.
            element.Attributes.TryAdd("pivot", "TopLeft");
        }

        var name = path.LastOrDefault();
        var key = parent is null ? "" : name is null ? $"{parent.Key}/{element.Tag}{parent.Children.Count}" : $"{home!.Key}/{name}";
        var isPlain = IsPlain(element, name);
        var item = new Item(element.Tag, name, key, items.Count, home, Place.Read(element, isPlain)) { IsSnug = isSnug };
        AddComponents(element, item, isPlain);
        Keep(element, item, parent);
        foreach (var child in element.Children)
        {
            Add(child, item, name is null && home is not null ? home : item);
        }
    }

    private void Keep(Element element, Item item, Item? parent)
    {
        if (!keys.Add(item.Key))
        {
            throw element.Error($"there are two \"{item.Name}\" side by side");
        }

        // Only the direction of the flow is closed to the child: in a Row it may still have a
        // position up or down.
        var isInLine = parent?.Place.Flow switch
        {
            Flow.Row => !float.IsNaN(item.Place.Across.Position),
            Flow.Column => !float.IsNaN(item.Place.Down.Position),
            _ => false,
        };
        if (isInLine)
        {
            throw element.Error($"a <{parent!.Tag}> finds the place itself: use left, right, top or bottom to keep room free");
        }

        // The index was items.Count when the item was made, so no other item may be added between
        // making and keeping it.
        items.Add(item);
        parent?.Children.Add(item);
    }

    private void AddComponents(Element element, Item item, bool isPlain)
    {
        // The sum is NaN as soon as one length is, so without "size" both must be given.
        var isSized = element.Take("size") is not null || !float.IsNaN(item.Place.Across.Length + item.Place.Down.Length);
        var more = element.Take("with")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        if (!isPlain)
        {
            item.Components.Add(Find(element, element.Tag));
        }
        else if (more.Length > 0 || (item.Home is null && isSized))
        {
            // What can be touched, and what stands in a list, must have a size.
            var pivot = Setter.Find(typeof(Area), "pivot", $"{item.Place.Pivot.X} {item.Place.Pivot.Y}", layouts)!;
            item.Components.Add(new Recipe(typeof(Area), [pivot]));
        }

        item.Components.AddRange(more.Select(name => Find(element, name)));
        foreach (var (attribute, text) in element.Attributes)
        {
            try
            {
                AddSetter(element, item, attribute, text);
            }
            catch (FormatException error)
            {
                throw element.Error(error.Message);
            }
        }
    }

    private Recipe Find(Element element, string name) =>
        new(layouts.FindClass(name) ?? throw element.Error($"there is no component <{name}>"), []);

    private void AddSetter(Element element, Item item, string attribute, string text)
    {
        // The first component that knows the attribute gets it, so the element's own class or Area
        // goes before those from "with", and the node comes last.
        foreach (var component in item.Components)
        {
            if (Setter.Find(component.Type, attribute, text, layouts) is { } setter)
            {
                component.Setters.Add(setter);
                return;
            }
        }

        item.NodeSetters.Add(NodeAttributes.Contains(attribute) && Setter.Find(typeof(Node), attribute, text, layouts) is { } own
            ? own
            : throw element.Error($"<{element.Tag}> has no attribute \"{attribute}\""));
    }
}
