using System.Reflection;
using System.Xml.Linq;
using Voidrim.Engine.Markup;

namespace Voidrim.Engine;

/// <summary>
/// All layouts by name. They are read from the resources of some assemblies, each when it is first asked for, and make nodes
/// together with the class of the same name.
/// </summary>
public sealed partial class Layouts
{
    private const string Ending = ".xml";

    /// <summary>Files of shared parts and styles.</summary>
    private const string PartsEnding = "Parts.xml";

    private readonly Dictionary<string, Type> classes = [];
    private readonly Dictionary<string, Func<XElement>> sources = [];
    private readonly Dictionary<string, Template?> templates = [];
    private readonly Library shared = new();

    /// <param name="assemblies">Where layouts and their classes are, beside the engine's own.</param>
    public Layouts(params Assembly[] assemblies)
    {
        foreach (var assembly in assemblies.Prepend(typeof(Layouts).Assembly).Distinct())
        {
            Add(assembly);
        }
    }

    /// <summary>Gives the player's words for what a layout writes: "#476" is the text of that number, "@Cancel" that word.</summary>
    public Func<string, string> Texts { get; set; } = static key => key.TrimStart('@');

    /// <summary>All layouts there are.</summary>
    public IEnumerable<string> Names => sources.Keys;

    /// <summary>Takes in the layouts of an assembly and the classes that go with them.</summary>
    public void Add(Assembly assembly)
    {
        foreach (var type in assembly.GetTypes())
        {
            if (type.IsSubclassOf(typeof(Component)) && !type.IsAbstract)
            {
                classes.TryAdd(type.Name, type);
            }
        }

        foreach (var resource in assembly.GetManifestResourceNames().Where(name => name.EndsWith(Ending, StringComparison.Ordinal)))
        {
            if (resource.EndsWith(PartsEnding, StringComparison.Ordinal))
            {
                shared.Learn(Open(assembly, resource));
            }
            else
            {
                sources[resource[..^Ending.Length]] = () => Open(assembly, resource);
            }
        }
    }

    /// <summary>
    /// Makes a layout under a parent, at its origin, and adds the component class of the same name; its creation step has run
    /// when the call returns. Null, and a line in the log, if there is no such layout.
    /// </summary>
    public Node? Create(string name, Node parent)
    {
        if (Find(name) is not { } template)
        {
            return null;
        }

        var room = parent.Get<Grid>()?.CellRoom ?? parent.Stage.Size;
        var (nodes, places) = template.Create(parent, room);
        if (IsLive || template.Snug.Length > 0 || (template.FollowsRoom && room == parent.Stage.Size))
        {
            nodes[0].Add<Arrangement>().Hold(template, nodes, places, room);
        }

        if (FindClass(name) is { } type && nodes[0].Get(type) is null)
        {
            nodes[0].Add(type);
        }

        return nodes[0];
    }

    /// <summary>The same for a class and the layout of its name.</summary>
    public T Create<T>(Node parent)
        where T : Component, new() => Create<T>(typeof(T).Name, parent);

    /// <summary>The same for a class that serves several layouts.</summary>
    public T Create<T>(string name, Node parent)
        where T : Component, new()
    {
        var node = Create(name, parent) ?? new Node(name, parent);
        return node.Get<T>() ?? node.Add<T>();
    }

    /// <summary>Whether a path that begins with the name of a layout exists: "LoginWin/AnchorCenter/confirmBt".</summary>
    public bool HasPath(string path)
    {
        var end = path.IndexOf('/');
        return end < 0 ? sources.ContainsKey(path) : Find(path[..end])?.Find(path[end..]) is not null;
    }

    /// <summary>
    /// Reads all layouts and looks for what their classes bind: one line for each mistake, with its file and line or the missing path.
    /// </summary>
    public IReadOnlyList<string> Check()
    {
        var mistakes = new List<string>();
        foreach (var name in sources.Keys)
        {
            try
            {
                Checker.Check(Read(name), FindClass(name), mistakes);
            }
            catch (LayoutException error)
            {
                mistakes.Add(error.Message);
            }
        }

        return mistakes;
    }

    internal static bool IsTextKey(string text) =>
        text.Length > 1 && (text[0] == '@' || (text[0] == '#' && int.TryParse(text.AsSpan(1), out _)));

    internal Type? FindClass(string name) => classes.GetValueOrDefault(name);

    /// <summary>Null if it does not exist or has a mistake, which is logged once.</summary>
    internal Template? Find(string name)
    {
        if (!templates.TryGetValue(name, out var template))
        {
            try
            {
                template = Read(name);
            }
            catch (LayoutException error)
            {
                Log.Error(error.Message);
            }

            templates[name] = template;
        }

        return template;
    }

    private Template Read(string name)
    {
        if (!sources.TryGetValue(name, out var source))
        {
            throw new LayoutException($"There is no layout \"{name}\"");
        }

        return Read(name, source());
    }

    private Template Read(string name, XElement root) => new(name, Compiler.Compile(new Expander(shared).Expand(root), this));

    private static XElement Open(Assembly assembly, string resource)
    {
        using var content = assembly.GetManifestResourceStream(resource)!;
        return XmlFile.Read(resource, content);
    }
}
