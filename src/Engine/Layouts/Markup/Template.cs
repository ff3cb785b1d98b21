using System.Numerics;

namespace Voidrim.Engine.Markup;

/// <summary>A layout that has been read once and makes nodes from then on.</summary>
internal sealed class Template(string name, List<Item> items)
{
    /// <summary>Places by the size of the room: a row has the same ones in every list of its width.</summary>
    private readonly Dictionary<Vector2, Placed[]> places = [];

    /// <summary>Classes of the game, the innermost first: they find their children when they are created.</summary>
    private readonly (int Index, Recipe Recipe)[] late =
        [.. InnermostFirst(items[0]).SelectMany(item => item.Components.Where(recipe => recipe.IsLate).Select(recipe => (item.Index, recipe)))];

    public string Name => name;

    public IReadOnlyList<Item> Items => items;

    /// <summary>Whether it takes the size of the room, and so changes with the screen.</summary>
    public bool FollowsRoom { get; } = float.IsNaN(items[0].Across.Length) || float.IsNaN(items[0].Down.Length);

    /// <param name="key">A path that begins with a slash.</param>
    public Item? Find(string key) => items.Find(item => item.Key == key);

    /// <summary>Makes the nodes under a parent. The result holds them in the order of <see cref="Items"/>.</summary>
    public Node[] Create(Node parent, Vector2 room)
    {
        var nodes = new Node[items.Count];
        for (var i = 0; i < nodes.Length; i++)
        {
            var item = items[i];
            nodes[i] = item.IsNode ? Make(item, item.Home is { } home ? nodes[home.Index] : parent) : nodes[item.Home!.Index];
        }

        var placed = Arrange(nodes, room);
        for (var i = 0; i < nodes.Length; i++)
        {
            if (items[i].IsNode)
            {
                Put(nodes[i], items[i], placed[i]);
            }
        }

        foreach (var (index, recipe) in late)
        {
            if (recipe.Make(nodes[index]) is Widget widget)
            {
                widget.Size = placed[index].Size;
            }
        }

        return nodes;
    }

    public Placed[] Arrange(Node[] nodes, Vector2 room)
    {
        if (!places.TryGetValue(room, out var placed))
        {
            var widgets = items.Select(item => item.Components.Count > 0 ? nodes[item.Index].Get<Widget>() : null).ToArray();
            places[room] = placed = Arranger.Arrange(items, widgets, room);
        }

        return placed;
    }

    /// <summary>Makes the node of an item with all that need not know its children.</summary>
    public Node Make(Item item, Node parent)
    {
        var node = new Node(item.Home is null ? name : item.Name ?? item.Tag, parent);
        foreach (var setter in item.NodeSetters)
        {
            setter.Set(node);
        }

        foreach (var recipe in item.Components)
        {
            if (!recipe.IsLate)
            {
                recipe.Make(node);
            }
        }

        return node;
    }

    private static void Put(Node node, Item item, Placed placed)
    {
        node.Position = placed.Position;
        if (item.Components.Count > 0 && node.Get<Widget>() is { } widget)
        {
            widget.Size = placed.Size;
            if (widget is ScrollView view)
            {
                view.Home = placed.Position;
            }
        }
    }

    private static IEnumerable<Item> InnermostFirst(Item item) => item.Children.SelectMany(InnermostFirst).Append(item);
}
