using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Shots;

/// <summary>
/// Finds texts in a colour that is hard to read on a dark panel. Those that are darker than it stand on something bright, and what fades
/// in or out is left alone.
/// </summary>
internal static class FaintTexts
{
    private const float LeastContrast = 4;

    public static IEnumerable<string> Below(Node root) =>
        from label in root.AllBelow<Label>()
        where label.IsShown && label.Text.Length > 0 && label.Node.GetAbove<Button>() is not { Kind: ButtonKind.Main }
        let marked = label.Plain ? MarkedText.Plain(label.Text) : MarkedText.Read(label.Text)
        from piece in marked.Pieces
        let ink = (piece.Format.Colour ?? label.TextColour).AsInk().Times(label.Colour.AsInk())
        where piece.End > piece.Start && ink != Colours.Faint && Contrast(ink) is > 1 and < LeastContrast
        select $"hard to read in {ink}: \"{marked.Text[piece.Start..piece.End]}\" in {label.Node}";

    /// <summary>To a panel, as accessibility guides reckon it: 1 for the same brightness, 19 for white.</summary>
    private static float Contrast(SKColor ink) => (Brightness(ink) + 0.05f) / (Brightness(Colours.Panel) + 0.05f);

    private static float Brightness(SKColor colour) =>
        (0.2126f * Linear(colour.Red)) + (0.7152f * Linear(colour.Green)) + (0.0722f * Linear(colour.Blue));

    private static float Linear(byte channel) => MathF.Pow(channel / 255f, 2.2f);
}
