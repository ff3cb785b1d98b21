using System.Text;
using Voidrim.Engine.Markup;

namespace Voidrim.Engine;

/// <summary>Layouts that change while the game runs.</summary>
public sealed partial class Layouts
{
    private readonly List<Arrangement> open = [];
    private FileSystemWatcher? watcher;

    /// <summary>Whether a changed layout shows in what is open already. It costs a little for every row.</summary>
    public bool IsLive { get; set; }

    /// <summary>Shows every change of a layout below a folder in the running game.</summary>
    /// <param name="post">Has work done on the main thread: <see cref="Stage.Post"/>.</param>
    public void Watch(string folder, Action<Action> post)
    {
        IsLive = true;
        watcher = new FileSystemWatcher(folder, "*" + Ending) { IncludeSubdirectories = true, EnableRaisingEvents = true };
        watcher.Changed += (_, change) => post(() => Read(change));
        watcher.Created += (_, change) => post(() => Read(change));
        watcher.Renamed += (_, change) => post(() => Read(change));
    }

    /// <summary>Defines a layout by its XML, or shared parts if the name ends in "Parts". A mistake leaves everything as it was.</summary>
    public void Define(string name, string xml) => Define(name, new MemoryStream(Encoding.UTF8.GetBytes(xml)));

    internal void Opened(Arrangement arrangement) => open.Add(arrangement);

    internal void Closed(Arrangement arrangement) => open.Remove(arrangement);

    private void Read(FileSystemEventArgs change)
    {
        try
        {
            using var content = File.OpenRead(change.FullPath);
            Define(Path.GetFileNameWithoutExtension(change.FullPath), content);
            Log.Info($"{change.Name} has changed");
        }
        catch (Exception error) when (error is LayoutException or IOException)
        {
            Log.Error(error.Message);
        }
    }

    private void Define(string name, Stream content)
    {
        var root = XmlFile.Read(name + Ending, content);
        if (name.EndsWith("Parts", StringComparison.Ordinal))
        {
            shared.Learn(root);
            templates.Clear();
        }
        else
        {
            templates[name] = Read(name, root);
            sources[name] = () => root;
        }

        foreach (var arrangement in open.ToList())
        {
            if (Find(arrangement.Template.Name) is { } template && template != arrangement.Template)
            {
                arrangement.Change(template);
            }
        }
    }
}
