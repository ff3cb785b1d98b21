/*
 * Plays the end of one destroyed ship. initData takes over the lost ship's position and velocity,
 * Step moves the wreck on and feeds glows, splinters and sound to the battle until it returns
 * false, and Draw paints the hull as two halves that slide and turn apart. Size, heading and
 * picture are still read from the lost Rig, so any change to that object shows in its wreck.
 */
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

    private static readonly SKColor Charred = new(0xFF94827C);

    private Rig ship = null!;
    private Vector2 place;
    private Vector2 drift;
    private int age;

    public void initData(Rig lost)
    {
        ship = lost;
        place = lost.Position;
        drift = lost.Velocity;
        age = 0;
    }

    public bool Step()
    {
        place += drift *= 0.99f;
        if (++age < BurningSteps && age % 5 == 0)
        {
            var spot = Middle(age % 10 == 0 ? 1 : -1) + (Sparks.AnyWay() * Size * 0.14f);
            battle.Sparks.Add(SparkKind.Glow, spot, default, Size * 0.4f, 24, Sparks.Fire);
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
        if (!painter.Sees(place, Size * 2))
        {
            return;
        }

        var colour = Charred.Fade((Life - age) / FadeSteps).Fade(battle.IsMass ? 0.5f : 1);
        for (var half = -1; half <= 1; half += 2)
        {
            var pen = painter.At(Middle(half), Turn + (half * 32 * Apart));
            var part = SKRect.Create(-Size / 4, -Size / 2, Size / 2, Size);
            // The whole picture is laid out so that the wanted half of it falls on part: the left
            // half starts at part.Left, the right half ends at part.Right.
            ship.ShownHull.DrawPart(pen, SKRect.Create(half < 0 ? part.Left : part.Right - Size, part.Top, Size, Size), part, colour);
        }
    }

    private float Size => ship.Size;

    /// <summary>Along which the picture of the hull is cut in two.</summary>
    private float Turn => ship.Heading - ship.DrawnHeading;

    private float Apart => Ease.CubicOut((float)age / Life);

    /// <summary>
    /// With Apart at 0 the halves' centres lie 0.25 of Size either way, so they meet as a whole
    /// hull.
    /// </summary>
    private Vector2 Middle(int half) => place + (Painter.Way(Turn) * half * Size * (0.25f + (0.22f * Apart)));
}
