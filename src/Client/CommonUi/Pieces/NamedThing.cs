using SkiaSharp;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A thing whose name stands beside it. A frame goes around both, or it would strike through the name.</summary>
public sealed class NamedThing : Component
{
    public Widget Plate { get; set; } = null!;

    /// <summary>How much of the picture's top stays outside the frame, because the names of others stand there.</summary>
    public float Headroom { get; set; }

    /// <summary>Widens the box of a frame's target by its name, if it shows one.</summary>
    public static SKRect WithName(Node target, SKRect box)
    {
        if (target.Get<FunctionButton>() is not null
            && target.Children.Select(child => child.Get<Label>()).FirstOrDefault(label => label is { IsShown: true }) is { } word)
        {
            var (half, top) = (word.TextSize.X / 2, -word.Node.Position.Y);
            return SKRect.Union(box, new(-half, top, half, top + word.TextSize.Y));
        }

        if (target.Get<NamedThing>() is not { Plate: { IsShown: true, Box: var name } plate } thing)
        {
            return box;
        }

        var first = target.FromWorld(plate.Node.ToWorld(new(name.Left, -name.Top)));
        var second = target.FromWorld(plate.Node.ToWorld(new(name.Right, -name.Bottom)));
        box.Top += thing.Headroom;
        return SKRect.Union(box, new SKRect(first.X, -first.Y, second.X, -second.Y).Standardized);
    }
}
