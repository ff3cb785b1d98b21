/*
 * Turns an effect kind and a frame number into a finished image. The frame becomes a time, and the
 * kind selects a missile rendering, the smoke pixels or a light formula. Smoke and light go
 * through Picture.Compute, which asks a small pixel struct for each colour, with rows running in
 * parallel, so the structs and formulas must not change shared state. Frames and Proportion tell
 * callers how many frames to ask for and what shape the picture has.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Art.Effects;
using Voidrim.Art.Ships;

namespace Voidrim.Art;

/// <summary>Lights of battle and of the maps.</summary>
public enum EffectKind
{
    Glow,
    MuzzleFlash,
    Bullet,
    BeamBody,
    BeamHead,
    Explosion,
    ShieldHit,
    EngineTrail,
    ShockRing,
    MiningBeam,
    BuffRing,
    Radar,
    Rise,
    Dome,
    Whirl,
    Weld,

    /// <summary>Missile and smoke are things: they are drawn normally, all others are added with <see cref="SKBlendMode.Plus"/>.</summary>
    Missile,
    Smoke,
}

/// <summary>Single frames of effects. Everything that has a direction points right.</summary>
public static class Effect
{
    private const float MissileSpan = 11f;

    /// <summary>How many frames an effect has.</summary>
    public static int Frames(EffectKind kind) => kind switch
    {
        EffectKind.Explosion or EffectKind.Radar or EffectKind.Rise or EffectKind.Whirl or EffectKind.Weld => 12,
        EffectKind.MuzzleFlash => 3,
        EffectKind.ShieldHit or EffectKind.ShockRing or EffectKind.Smoke or EffectKind.BuffRing or EffectKind.Dome => 8,
        EffectKind.BeamBody or EffectKind.BeamHead or EffectKind.EngineTrail or EffectKind.MiningBeam => 4,
        _ => 1,
    };

    /// <summary>Height of a picture as a part of its width: long effects are flat.</summary>
    public static float Proportion(EffectKind kind) => kind switch
    {
        EffectKind.Bullet or EffectKind.BeamBody or EffectKind.EngineTrail => 0.25f,
        EffectKind.MuzzleFlash or EffectKind.MiningBeam or EffectKind.Missile => 0.5f,
        _ => 1,
    };

    /// <summary>
    /// The height is cut to a whole number: a bullet 30 wide is 7 high. The flattest kinds need a
    /// width of at least 4 to get one row.
    /// </summary>
    public static SKImage Draw(EffectKind kind, int frame, int width, SKColor colour) =>
        Draw(kind, frame, width, (int)(width * Proportion(kind)), colour);

    public static SKImage Draw(EffectKind kind, int frame, int width, int height, SKColor colour)
    {
        // Time starts at 0 and stops one step short of 1: the last of 12 frames has 11/12. Looping
        // effects rely on this, as time 1 would repeat the first frame. The frame is not checked
        // against the count.
        var time = frame / (float)Frames(kind);
        return kind switch
        {
            EffectKind.Missile => Flames.Draw(Structures.Missile(new Livery(Side.Own, 1)), colour, MissileSpan, width, height, 0),
            EffectKind.Smoke => Picture.Compute(width, height, new SmokePixels(time, width, height)),
            _ => Draw(Formula(kind), time, width, height, colour),
        };
    }

    /// <summary>Smoke thick enough to hide a ship.</summary>
    internal static SKImage Cloud(int width, int height) => Picture.Draw(width, height, canvas =>
    {
        // Frame 4 of 8 is time 0.5, where smoke has an alpha of at most 0.375. Seven such layers
        // cover up to 1 - 0.625^7, about 96 percent. The white is ignored, since smoke has its own
        // greys.
        using var puff = Draw(EffectKind.Smoke, 4, width, height, SKColors.White);
        for (var i = 0; i < 7; i++)
        {
            // Seven turns of 51 degrees make 357, so the copies spread almost evenly around the
            // centre and their curls do not line up.
            canvas.RotateDegrees(51, width / 2f, height / 2f);
            canvas.Place(puff, 0, 0);
        }
    });

    internal static SKImage Draw(LightFormula formula, float time, int width, int height, SKColor colour) =>
        Picture.Compute(width, height, new LightPixels(formula, time, colour.Rgb(), width, height));

    /// <summary>
    /// Glow has no case of its own and takes the last one, as would a new kind that is not listed
    /// here. Missile and Smoke are handled by Draw before this is called.
    /// </summary>
    private static LightFormula Formula(EffectKind kind) => kind switch
    {
        EffectKind.MuzzleFlash => Formulas.MuzzleFlash,
        EffectKind.Bullet => Formulas.Bullet,
        EffectKind.BeamBody => Formulas.BeamBody,
        EffectKind.BeamHead => Formulas.BeamHead,
        EffectKind.Explosion => Formulas.Explosion,
        EffectKind.ShieldHit => Formulas.ShieldHit,
        EffectKind.EngineTrail => Formulas.EngineTrail,
        EffectKind.ShockRing => Formulas.ShockRing,
        EffectKind.MiningBeam => Formulas.MiningBeam,
        EffectKind.BuffRing => Formulas.BuffRing,
        EffectKind.Radar => Formulas.Radar,
        EffectKind.Rise => Formulas.Rise,
        EffectKind.Dome => Formulas.Dome,
        EffectKind.Whirl => Formulas.Whirl,
        EffectKind.Weld => Formulas.Weld,
        _ => Formulas.Glow,
    };

    private readonly struct LightPixels(LightFormula formula, float time, Vector3 colour, int width, int height) : IPixels
    {
        public Vector4 At(int x, int y)
        {
            // The half moves the sample to the pixel's centre, which keeps the picture symmetric:
            // a width of 4 gives -0.75, -0.25, 0.25 and 0.75.
            var light = formula(((x + 0.5f) / width * 2) - 1, ((y + 0.5f) / height * 2) - 1, time, colour);
            light = Vector3.Clamp(light, Vector3.Zero, Vector3.One);

            // The strongest channel is the alpha, so the picture also looks right when it is drawn normally.
            var alpha = MathF.Max(light.X, MathF.Max(light.Y, light.Z));
            // Picture multiplies by alpha when it writes, so dividing here brings the same light
            // back: (0.5, 0.25, 0) is passed on as (1, 0.5, 0) with alpha 0.5. Black is caught
            // first, as it would divide by zero.
            return alpha > 0 ? new Vector4(light / alpha, alpha) : default;
        }
    }

    private readonly struct SmokePixels(float time, int width, int height) : IPixels
    {
        public Vector4 At(int pixelX, int pixelY)
        {
            float x = ((pixelX + 0.5f) / width * 2) - 1, y = ((pixelY + 0.5f) / height * 2) - 1;
            // Thickness is taken here and again a little to the upper left, where the light comes
            // from. Being 0.1 thicker than that neighbour gives 0.75 on the scale from dark to
            // light grey.
            var thick = Formulas.Smoke(x, y, time);

            // Thinner towards the light means lit.
            var lit = Math.Clamp(0.5f + ((thick - Formulas.Smoke(x - 0.06f, y - 0.06f, time)) * 2.5f), 0, 1);
            return new Vector4(Vector3.Lerp(Tint.Rgb(0x1A1E26), Tint.Rgb(0x7A8290), lit), thick);
        }
    }
}
