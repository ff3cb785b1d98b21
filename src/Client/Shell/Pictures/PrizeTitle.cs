using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A great word between two lines, which run out from it whatever its length.</summary>
public sealed class PrizeTitle : Component
{
    private const float Gap = 34;
    private const double Seconds = 0.8;

    [Child("lineLeft")] private readonly Node lineLeft = null!;
    [Child("lineRight")] private readonly Node lineRight = null!;

    /// <param name="scale">That of the word when it has come to rest.</param>
    public void Frame(Label word, float scale)
    {
        var away = (word.TextSize.X * scale / 2) + Gap;
        foreach (var (line, side) in ((Node, int)[])[(lineLeft, -1), (lineRight, 1)])
        {
            var half = line.Get<Sprite>()!.Width / 2;
            line.Position = new Vector2(side * away, 0);
            line.Scale = new(0.01f, 1);
            line.ScaleTo(1, Seconds, Ease.QuartOut);
            line.MoveTo(new(side * (away + half), 0), Seconds, Ease.QuartOut);
        }
    }
}
