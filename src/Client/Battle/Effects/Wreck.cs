using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A ship that has blown up: its two halves drift apart, burn, and go dark.</summary>
internal sealed class Wreck(Battle battle) : IPooled
{
    private const int Life = 420;
    private const int BurningSteps = 150;
    private const float FadeSteps = 120;

    private static readonly SKColor Charred = new(0xFF6A5A56);

    private Picture picture = null!;
    private Vector2 place;
    private Vector2 drift;
    private float turn;
    private float size;
    private int age;

    /// <param name="drawn">The heading that the picture itself shows.</param>
    public void initData(Picture hull, float drawn, Rig ship) =>
        (picture, place, drift, turn, size, age) = (hull, ship.Position, ship.Velocity, ship.Heading - drawn, ship.Size, 0);

    public bool Step()
    {
        place += drift *= 0.99f;
        if (++age < BurningSteps && age % 5 == 0)
        {
            var spot = Middle(age % 10 == 0 ? 1 : -1) + (Sparks.AnyWay() * size * 0.14f);
            battle.Sparks.Add(SparkKind.Glow, spot, default, size * 0.4f, 24, Sparks.Fire);
            if (age % 25 == 0)
            {
                battle.Play("Bomb_3", spot);
                battle.Sparks.Burst(spot, 4, 5, Sparks.Fire);
            }
        }

        return age < Life;
    }

    public void Draw(in Painter painter)
    {
        if (!painter.Sees(place, size * 2))
        {
            return;
        }

        var colour = Charred.Fade((Life - age) / FadeSteps);
        for (var half = -1; half <= 1; half += 2)
        {
            var pen = painter.At(Middle(half), turn + (half * 32 * Apart));
            var part = SKRect.Create(-size / 4, -size / 2, size / 2, size);
            picture.DrawPart(pen, SKRect.Create(half < 0 ? part.Left : part.Right - size, part.Top, size, size), part, colour);
        }
    }

    private float Apart => Ease.CubicOut((float)age / Life);

    private Vector2 Middle(int half) => place + (Painter.Way(turn) * half * size * (0.25f + (0.22f * Apart)));
}
