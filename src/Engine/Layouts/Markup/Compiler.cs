using System.Numerics;
using Voidrim.Engine.Skin;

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

    private void Add(Element element, Item? parent, Item? home)
    {
        var name = element.Take("name") ?? (IsAnchor(element.Tag) ? element.Tag : null);
        if (home is null && name is not null)
        {
            throw element.Error("the outermost element is named by its file");
        }

        var path = name?.Split('/') ?? [];
        foreach (var level in path.SkipLast(1))
        {
            parent = home = Wrap(element, level, parent!, home!);
        }

        if (parent?.Tag == "ScrollView" && layouts.FindClass(element.Tag)?.IsSubclassOf(typeof(Widget)) is true)
        {
            // A text that gets longer grows away from the beginning of the list.
            element.Attributes.TryAdd("pivot", "TopLeft");
        }

        name = path.LastOrDefault();
        var item = Read(element, name, parent, home);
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

        if ((parent?.Flow is Flow.Row && !float.IsNaN(item.Across.Position)) || (parent?.Flow is Flow.Column && !float.IsNaN(item.Down.Position)))
        {
            throw element.Error($"a <{parent.Tag}> finds the place itself: use left, right, top or bottom to keep room free");
        }

        items.Add(item);
        parent?.Children.Add(item);
    }

    /// <summary>A plain node around an element, which takes the place that the element asks for.</summary>
    private Item Wrap(Element element, string name, Item parent, Item home)
    {
        var item = new Item
        {
            Tag = "Box",
            At = element.At,
            Name = name,
            Key = $"{home.Key}/{name}",
            Index = items.Count,
            Home = home,
            Across = Wish(element, "left", "right", "x", "width", 1),
            Down = Wish(element, "top", "bottom", "y", "height", -1),
            Grow = Number(element, "grow"),
            Pivot = Pivots.Centre,
            IsWrapper = true,
        };
        Keep(element, item, parent);
        return item;
    }

    private Item Read(Element element, string? name, Item? parent, Item? home)
    {
        var tag = element.Tag;
        var isPlain = tag is "Box" or "Row" or "Column" || IsAnchor(tag) || (tag is "Grid" && name is null);
        var flow = tag switch
        {
            "Row" => Flow.Row,
            "Column" => Flow.Column,
            "Grid" => Flow.Tiles,
            "ScrollView" => Value<ScrollWay>(element, "way", element.Attributes.GetValueOrDefault("way", "Down")) switch
            {
                ScrollWay.Down => Flow.Column,
                ScrollWay.Across => Flow.Row,
                _ => Flow.Free,
            },
            _ => Flow.Free,
        };

        // A grid with a name is a component too, which goes on to place its children by the same numbers.
        string? Shared(string attribute) => isPlain ? element.Take(attribute) : element.Attributes.GetValueOrDefault(attribute);
        var isList = flow is not Flow.Free;
        var gap = isList ? Shared("gap") : null;
        var cell = flow is Flow.Tiles ? Shared("cell") : null;
        var columns = flow is Flow.Tiles ? Shared("columns") : null;
        var packing = flow is Flow.Row or Flow.Column ? element.Take("pack") : null;
        var item = new Item
        {
            Tag = tag,
            At = element.At,
            Name = name,
            Key = parent is null ? "" : name is null ? $"{parent.Key}/{tag}{parent.Children.Count}" : $"{home!.Key}/{name}",
            Index = items.Count,
            Home = home,
            Across = Wish(element, "left", "right", "x", "width", 1),
            Down = Wish(element, "top", "bottom", "y", "height", -1),
            Grow = Number(element, "grow"),
            Pivot = isPlain ? PivotOf(element) : Pivots.Centre,
            Flow = flow,
            Packing = packing is null ? default : Value<Packing>(element, "pack", packing),
            Padding = PaddingOf(element),
            Gap = gap is null ? Vector2.Zero : Value<Vector2>(element, "gap", gap),
            Cell = cell is null ? Vector2.Zero : Value<Vector2>(element, "cell", cell),
            Columns = columns is null ? 1 : Math.Max(1, Value<int>(element, "columns", columns)),
        };
        AddComponents(element, item, isPlain ? null : tag);
        return item;
    }

    private static bool IsAnchor(string tag) => tag.StartsWith("Anchor", StringComparison.Ordinal);

    /// <summary>Of plain elements; a widget has a pivot of its own.</summary>
    private static Vector2 PivotOf(Element element)
    {
        var isCorner = IsAnchor(element.Tag) && element.Tag != "AnchorCenter";
        var pivot = element.Take("pivot") ?? (isCorner ? element.Tag["Anchor".Length..] : "Centre");
        return Value<Vector2>(element, "pivot", pivot);
    }

    private static Edges PaddingOf(Element element)
    {
        if (element.Take("padding") is not { } text)
        {
            // Beside a list there is room for its bar.
            var hasBar = element.Tag == "ScrollView" && !element.Attributes.ContainsKey("way") && !element.Attributes.ContainsKey("bar");
            return hasBar ? new(0, 0, ScrollView.BarRoom, 0) : default;
        }

        return Values.Numbers(text) switch
        {
            [var all] => new(all),
            [var across, var down] => new(across, down, across, down),
            [var left, var top, var right, var bottom] => new(left, top, right, bottom),
            _ => throw element.Error($"padding=\"{text}\": write one number, two (across, down) or four (left, top, right, bottom)"),
        };
    }

    private static Wish Wish(Element element, string start, string end, string position, string length, int sign)
    {
        var wish = new Wish(Number(element, start), Number(element, end), sign * Number(element, position), Number(element, length));
        if (!float.IsNaN(wish.Length) || !element.Attributes.TryGetValue("size", out var size))
        {
            return wish;
        }

        var both = Value<Vector2>(element, "size", size);
        return wish with { Length = sign > 0 ? both.X : both.Y };
    }

    private static float Number(Element element, string attribute) =>
        element.Take(attribute) is { } text ? Value<float>(element, attribute, text) : float.NaN;

    private static T Value<T>(Element element, string attribute, string text) =>
        Values.Read(typeof(T), text) is T value ? value : throw element.Error(Values.Complaint(typeof(T), attribute, text));

    private void AddComponents(Element element, Item item, string? main)
    {
        element.Attributes.Remove("size");
        var names = element.Take("with")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        foreach (var name in main is null ? names : names.Prepend(main))
        {
            var type = layouts.FindClass(name) ?? throw element.Error($"there is no component <{name}>");
            item.Components.Add(new Recipe(type, []));
        }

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

    private void AddSetter(Element element, Item item, string attribute, string text)
    {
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
