using System.Numerics;
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The light behind a prize is alive: its rays turn, and its glints come and go in turn.</summary>
public sealed class PrizeLight : Component
{
    private const float DegreesPerSecond = 4;
    private const double GlintSeconds = 1.1;

    [Child("raysImg")] private readonly Sprite raysImg = null!;
    [Child("glintsImg{0..1}")] private readonly Sprite[] glints = null!;

    private Vector2? fullSize;

    /// <summary>All of the light has one colour.</summary>
    public void Dye(SkiaSharp.SKColor colour)
    {
        foreach (var sprite in Node.AllBelow<Sprite>())
        {
            sprite.Colour = colour;
        }
    }

    /// <summary>The colour of what was won tells its rank.</summary>
    public void Dye(Goods prize) => Dye(Art.Palette.Rank(prize._rank));

    public void Open(double seconds)
    {
        // It may still be opening.
        var size = fullSize ??= Node.Scale;
        Node.Scale = size * 0.2f;
        Node.ScaleTo(size, seconds, Ease.QuartOut);
    }

    protected override void OnStart()
    {
        foreach (var (place, sprite) in glints.Index())
        {
            sprite.Node.Alpha = place;
            sprite.Node.FadeTo(1 - place, GlintSeconds).PingPong();
        }
    }

    protected override void OnFixedStep() => raysImg.Node.Turn += DegreesPerSecond / 60;
}
