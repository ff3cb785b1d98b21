using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Driver;

/// <summary>
/// Finds buttons that can be pressed and never do anything: no press has sent a request, opened or closed a window, or changed what its
/// own window shows. A chosen tab is none of them, since it did something when it was not chosen.
/// </summary>
public sealed class IdleButtons
{
    /// <summary>Fewer may all have been made at a moment when there was nothing to do.</summary>
    private const int LeastPresses = 3;

    private readonly Dictionary<string, int> pressesInVain = [];
    private readonly HashSet<string> useful = [];

    /// <summary>Each with the presses that it has had.</summary>
    public Dictionary<string, int> Found =>
        pressesInVain.Where(button => button.Value >= LeastPresses && !useful.Contains(button.Key)).ToDictionary();

    internal void Watch(GameDriver driver, Target target, Action press)
    {
        if (useful.Contains(target.Key) || target.Area.Node.Get<Button>() is null)
        {
            press();
            return;
        }

        var (before, requests) = (Read(driver, target.Window), 0);
        void Count(ushort request, IRecord? body) => requests++;
        Net.Sent += Count;
        try
        {
            press();
        }
        finally
        {
            Net.Sent -= Count;
        }

        if (requests > 0 || Read(driver, target.Window) != before)
        {
            useful.Add(target.Key);
        }
        else
        {
            pressesInVain[target.Key] = pressesInVain.GetValueOrDefault(target.Key) + 1;
        }
    }

    /// <summary>A number for the windows that are open, and for what one of them shows and where.</summary>
    private static int Read(GameDriver driver, string window)
    {
        var hash = default(HashCode);
        foreach (var root in driver.Stage.Root.Children)
        {
            foreach (var other in root.Children.Where(node => node.IsShown))
            {
                hash.Add(other.Name);
            }
        }

        if (driver.Find($"Main/{window}") is { } shown)
        {
            Read(shown, ref hash);
        }

        return hash.ToHashCode();
    }

    private static void Read(Node node, ref HashCode hash)
    {
        if (node.IsShown)
        {
            hash.Add(node.Name);
            hash.Add(node.Get<Label>()?.Text);
            hash.Add(node.Get<Sprite>()?.PictureName);
            hash.Add(node.Get<Button>()?.PictureName);
            hash.Add((int)node.Position.X);
            hash.Add((int)node.Position.Y);
            for (var i = 0; i < node.Children.Count; i++)
            {
                Read(node.Children[i], ref hash);
            }
        }
    }
}
