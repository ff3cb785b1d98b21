using Material.Icons;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A condition in words: green with a tick once it is met, until then red with an empty ring.</summary>
public sealed class Condition : Component
{
    [Child("")] private readonly Label words = null!;
    [Child("signImg")] private readonly Sprite signImg = null!;

    /// <summary>The colour of a condition that is not met yet. A list of tasks sets another, since they are no warnings.</summary>
    public SKColor Open { get; set; } = Colours.Danger;

    public static (MaterialIconKind Sign, SKColor Colour) LookOf(bool isMet) =>
        isMet ? (MaterialIconKind.CheckCircle, Colours.Good) : (MaterialIconKind.CircleOutline, Colours.Danger);

    public void Show(string text, bool isMet)
    {
        var (sign, colour) = LookOf(isMet);
        signImg.PictureName = $"Icon:{sign}";
        signImg.Colour = words.Colour = isMet ? colour : Open;
        words.Text = text;
    }
}
