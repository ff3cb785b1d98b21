/*
 * Reshapes the progress of a tween: Tween.Run passes in the elapsed part and hands the result to
 * the tween's apply action, which must therefore bear values outside 0 to 1 from the Back curves.
 */
namespace Voidrim.Engine;

/// <summary>Easing functions. Each leads from 0 to 1.</summary>
public static class Ease
{
    public static float Linear(float t) => t;

    public static float SineIn(float t) => 1 - MathF.Cos(t * MathF.PI / 2);

    public static float SineInOut(float t) => (1 - MathF.Cos(t * MathF.PI)) / 2;

    public static float QuadOut(float t) => 1 - ((1 - t) * (1 - t));

    public static float CubicOut(float t) => 1 - MathF.Pow(1 - t, 3);

    public static float QuartOut(float t) => 1 - MathF.Pow(1 - t, 4);

    /// <summary>Draws back before it goes.</summary>
    public static float BackIn(float t) => t * t * ((2.70158f * t) - 1.70158f);

    /// <summary>Shoots a little over its end.</summary>
    public static float BackOut(float t) => 1 - BackIn(1 - t);

    /// <summary>
    /// Four parabolas that meet at 1, with low points of 0, 0.75, 0.9375 and 0.984375 between the
    /// bounces; at t = 1 the last adds 0.015625 and ends on 1.
    /// </summary>
    public static float BounceOut(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => (7.5625f * (t - (1.5f / 2.75f)) * (t - (1.5f / 2.75f))) + 0.75f,
        < 2.5f / 2.75f => (7.5625f * (t - (2.25f / 2.75f)) * (t - (2.25f / 2.75f))) + 0.9375f,
        _ => (7.5625f * (t - (2.625f / 2.75f)) * (t - (2.625f / 2.75f))) + 0.984375f,
    };
}
