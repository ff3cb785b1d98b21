using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A fight's sign and its word stand side by side in the middle, however long the word is.</summary>
public sealed class OutcomeWord : Component
{
    private const float Gap = 14;

    [Child("signImg")] private readonly Sprite signImg = null!;
    [Child("wordLab")] private readonly Label wordLab = null!;

    protected override void OnStart()
    {
        var word = wordLab.TextSize.X * wordLab.Node.Scale.X;
        var whole = signImg.Width + Gap + word;
        signImg.Node.X = (signImg.Width - whole) / 2;
        wordLab.Node.X = (whole - word) / 2;
    }
}
