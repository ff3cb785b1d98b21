using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Driver;

/// <summary>What a player does: finds things, clicks, drags, types, reads.</summary>
public partial class StageDriver
{
    /// <summary>A node by its path from the root, "LoginWin/AnchorCenter/loginBt"; hidden ones too.</summary>
    public Node? Find(string path) => Stage.Root.Find(path);

    public Node Get(string path) => Find(path) ?? throw new DriverException($"There is no {path}. {Describe()}");

    public T Get<T>(string path)
        where T : Component =>
        Get(path).Get<T>() ?? throw new DriverException($"{path} is no {typeof(T).Name}");

    /// <summary>Clicks a control as a player would: it must be on the screen, with nothing over it.</summary>
    public void Click(string path) => Click(Get(path));

    /// <summary>The same for a row of a list, which has no path of its own.</summary>
    public void Click(Node node)
    {
        LookAt(node);
        ClickAt(Touch(node));
    }

    /// <summary>A hand goes to what it has seen, not to what has just taken its place.</summary>
    public void LookAt(Node node)
    {
        while (node.Get<TouchArea>() is { } area && Stage.Input.HasJustCome(area))
        {
            Frame();
        }
    }

    /// <summary>Clicks whatever lies at a point of the canvas.</summary>
    public void ClickAt(Vector2 point)
    {
        PointerDown(point);
        Frame();
        PointerUp(point);
        Frame();
    }

    /// <summary>Clicks quickly where a control is, and doesn't look at what comes there meanwhile.</summary>
    public void Hammer(Node node, int times)
    {
        var point = Touch(node);
        for (var i = 0; i < times; i++)
        {
            ClickAt(point);
            Run(0.2);
        }
    }

    /// <summary>Presses a control, holds it, and lets go.</summary>
    public void Hold(string path, double seconds)
    {
        var point = Touch(Get(path));
        PointerDown(point);
        Run(seconds);
        PointerUp(point);
        Frame();
    }

    /// <summary>Drags from a control, in canvas units.</summary>
    public void Drag(string path, Vector2 way, double seconds = 0.2) => Drag(Touch(Get(path)), way, seconds);

    /// <param name="rest">The seconds before letting go, so that what is dragged does not glide on.</param>
    public void Drag(Vector2 start, Vector2 way, double seconds = 0.2, double rest = 0)
    {
        PointerDown(start);
        var frames = Math.Max(2, (int)(seconds / Clock.Step));
        for (var i = 1; i <= frames; i++)
        {
            Frame();
            PointerMoved(start + (way * i / frames));
        }

        Run(rest);
        PointerUp(start + way);
        Frame();
    }

    public void PointerDown(Vector2 point)
    {
        Pressing?.Invoke();
        Turn(() => Stage.Input.PointerDown(Mouse, point));
    }

    public void PointerMoved(Vector2 point) => Turn(() => Stage.Input.PointerMoved(Mouse, point));

    public void PointerUp(Vector2 point) => Turn(() => Stage.Input.PointerUp(Mouse, point));

    /// <summary>Clicks a field and types into it.</summary>
    public void Type(string path, string text)
    {
        Click(path);
        Turn(() => Stage.Input.TextTyped(text));
        Frame();
    }

    public void Press(Key key)
    {
        Turn(() => Stage.Input.KeyDown(key));
        Frame();
        Turn(() => Stage.Input.KeyUp(key));
        Frame();
    }

    /// <summary>What stands in a label, button or field, codes and all.</summary>
    public string Text(string path) => TextOf(Get(path)) ?? throw new DriverException($"{path} has no text");

    /// <summary>Everything that can be read on a part of the screen, from the root or a path.</summary>
    public IReadOnlyList<string> Texts(string? path = null) => Texts(path is null ? Stage.Root : Get(path));

    public static IReadOnlyList<string> Texts(Node node)
    {
        var texts = new List<string>();
        Read(node, texts);
        return texts;
    }

    private static void Read(Node node, List<string> texts)
    {
        if (!node.IsShown)
        {
            return;
        }

        if (TextOf(node) is { Length: > 0 } text)
        {
            texts.Add(text);
        }

        foreach (var child in node.Children)
        {
            Read(child, texts);
        }
    }

    private static string? TextOf(Node node) =>
        node.Get<Label>()?.Text ?? node.Get<InputField>()?.Text ?? node.Get<Button>()?.Text ?? node.Get<Toggle>()?.Text;

    /// <summary>The point of a control that a finger would touch.</summary>
    private Vector2 Touch(Node node)
    {
        var path = node.ToString();
        if (!node.IsShown)
        {
            throw new DriverException($"{path} is hidden");
        }

        var area = node.Get<TouchArea>() ?? throw new DriverException($"{path} can't be touched");
        var point = node.ToWorld(new(area.Box.MidX, -area.Box.MidY));
        var hit = Stage.Input.Hit(point);
        return hit == area
            ? point
            : throw new DriverException($"{path} is {(hit is null ? "outside the screen or its list" : $"covered by {hit.Node}")}");
    }
}
