using System.Numerics;

namespace Voidrim.Engine.Markup;

/// <summary>A layout that has been read once and makes nodes from then on.</summary>
internal sealed class Template(string name, List<Item> items)
{
    /// <summary>A window that is pulled larger passes through many sizes.</summary>
    private const int MostRooms = 16;

    /// <summary>Places by the size of the room: a row has the same ones in every list of its width.</summary>
    private readonly Dictionary<Vector2, Placed[]> places = [];

    /// <summary>Classes of the game, the innermost first: they find their children when they are created.</summary>
    private readonly (int Index, Recipe Recipe)[] late =
        [.. InnermostFirst(items[0])
        .SelectMany(item => item.Components.Where(recipe => recipe.IsLate).Select(recipe => (item.Index, recipe)))];

    public string Name => name;

    public IReadOnlyList<Item> Items => items;

    /// <summary>Whether it takes the size of the room, and so changes with the screen.</summary>
    public bool FollowsRoom { get; } = float.IsNaN(items[0].Place.Across.Length) || float.IsNaN(items[0].Place.Down.Length);

    /// <summary>The nodes whose content has a say in the places.</summary>
    public int[] Snug { get; } = [.. items.Where(item => item is { IsSnug: true, IsNode: true }).Select(item => item.Index)];

    /// <param name="key">A path that begins with a slash.</param>
    public Item? Find(string key) => items.Find(item => item.Key == key);

    /// <summary>Makes the nodes under a parent. The result holds them, and their places, in the order of <see cref="Items"/>.</summary>
    public (Node[] Nodes, Placed[] Places) Create(Node parent, Vector2 room)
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
                Put(nodes[i], null, placed[i]);
            }
        }

        MakeLate(nodes, placed, null);
        return (nodes, placed);
    }

    /// <summary>Adds the classes of the game.</summary>
    /// <param name="which">Null for all items.</param>
    public void MakeLate(Node[] nodes, Placed[] placed, Predicate<Item>? which)
    {
        foreach (var (index, recipe) in late)
        {
            if ((which is null || which(items[index])) && recipe.Make(nodes[index]) is Widget widget)
            {
                widget.Size = placed[index].Size;
            }
        }
    }

    public Placed[] Arrange(Node[] nodes, Vector2 room)
    {
        if (Snug.Length > 0)
        {
            return Arranger.Arrange(items, nodes, room);
        }

        if (!places.TryGetValue(room, out var placed))
        {
            if (places.Count == MostRooms)
            {
                places.Clear();
            }

            places[room] = placed = Arranger.Arrange(items, nodes, room);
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

    /// <summary>Moves a node as far as its place has moved, and gives it its new size. A length that the game has set stays.</summary>
    /// <param name="before">Null for a new node.</param>
    public static void Put(Node node, Placed? before, Placed next)
    {
        if (before == next)
        {
            return;
        }

        var way = next.Position - (before?.Position ?? Vector2.Zero);
        var widget = node.Get<Widget>();
        if (widget is ScrollView view)
        {
            view.Home += way;
        }
        else
        {
            node.Position += way;
        }

        if (widget is not null && before?.Size != next.Size)
        {
            var (given, old) = (widget.GivenSize, before?.Size ?? widget.GivenSize);
            widget.Size = new(given.X == old.X ? next.Size.X : given.X, given.Y == old.Y ? next.Size.Y : given.Y);
            (widget as Grid)?.RelayLater();
        }
    }

    private static IEnumerable<Item> InnermostFirst(Item item) => item.Children.SelectMany(InnermostFirst).Append(item);
}
