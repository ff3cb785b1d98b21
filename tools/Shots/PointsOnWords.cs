/*
 * Reckons where a button's caption is written and reports a shown red point, lying directly under
 * the button's node, whose position falls within a margin around those words.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Shots;

/// <summary>Finds red points that touch the words of their button, or nearly.</summary>
internal static class PointsOnWords
{
    private const float HalfPoint = 7, Gap = 4;

    /// <summary>Lines are higher than their letters.</summary>
    private const float Air = 6;

    /// <summary>
    /// The margin is 7 + 4 = 11 to the left and right, but only 7 - 6 = 1 above and below.
    /// </summary>
    public static IEnumerable<string> Below(Node root) =>
        from point in root.AllBelow<RedPoint>()
        let button = point.Node.Parent?.Get<Button>()
        where point.IsShown && button is { Text.Length: > 0 }
        let place = new SKPoint(point.Node.Position.X, -point.Node.Position.Y)
        where SKRect.Inflate(WordsOf(button), HalfPoint + Gap, HalfPoint - Air).Contains(place)
        select $"a red point touches \"{button.Text}\": {button.Node}";

    /// <summary>
    /// Beside an icon the words begin at the left of their room; without one they are centred.
    /// Their width can't exceed the room.
    /// </summary>
    private static SKRect WordsOf(Button button)
    {
        var hasIcon = button.IconName.Length > 0;
        var (_, room, style) = ButtonFace.Content(button.Box, button.Kind, button.Text, hasIcon);
        var width = MathF.Min(room.Width, Write.Measure(button.Text, style));
        return SKRect.Create(hasIcon ? room.Left : room.MidX - (width / 2), room.MidY - (style.LineHeight / 2), width, style.LineHeight);
    }
}
