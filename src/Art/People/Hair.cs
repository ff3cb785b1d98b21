using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.People;

internal enum HairStyle
{
    None,
    Crew,
    SidePart,
    SleekBack,
    Tousled,
    Mohawk,
    Curls,
    Bob,
    Long,
    Bun,
    Undercut,
    Ponytail,
}

internal enum Beard
{
    None,
    Stubble,
    Full,
    Goatee,
}

/// <summary>Hair as thick layers over the skull, cut into strands by grooves.</summary>
internal static class Hair
{
    public static void Add(Model model, Shell head, HairStyle style, Finish finish)
    {
        if (style == HairStyle.None)
        {
            return;
        }

        head.Layer(p => Thickness(style, p)).AddTo(model, finish);
        switch (style)
        {
            case HairStyle.Long:
                Mass(model, new(-0.38f, 0, -0.85f), new(0.56f, 0.92f, 1.35f), finish);
                break;
            case HairStyle.Bob:
                Mass(model, new(-0.3f, 0, -0.3f), new(0.66f, 0.96f, 0.92f), finish);
                break;
            case HairStyle.Bun:
                model.Ball(-0.66f, 0, 1.1f, 0.36f, finish, 24);
                break;
            case HairStyle.Ponytail:
                Mass(model, new(-0.95f, 0.42f, -0.3f), new(0.3f, 0.34f, 1.15f), finish);
                break;
        }
    }

    public static void AddBeard(Model model, Shell head, Beard beard, Finish finish)
    {
        if (beard is Beard.Full or Beard.Goatee)
        {
            head.Layer(p => beard == Beard.Goatee && MathF.Abs(p.Y) > 0.25f ? -1 : BeardThickness(p)).AddTo(model, finish);
        }
    }

    /// <summary>Whether hair grows on a point of the lower face. The edge runs from the ear to the corner of the mouth.</summary>
    public static bool GrowsBeard(Beard beard, Vector3 p)
    {
        float aside = MathF.Abs(p.Y);
        if (beard == Beard.None || p.X < 0 || (beard == Beard.Goatee && aside > 0.27f - ((p.Z + 0.6f) * 0.1f)))
        {
            return false;
        }

        float moustache = -0.475f - (aside * aside * 1.2f);
        float cheek = -0.1f - (0.42f * Tint.Step(0.05f, 0.62f, p.X));
        return p.Z < (aside < 0.26f ? moustache : cheek);
    }

    // The colour is painted on the face; only the chin grows out.
    private static float BeardThickness(Vector3 p) =>
        p.X < 0.05f ? -1 : (0.13f * Tint.Step(-0.76f, -1.02f, p.Z)) - 0.02f + Groove(p.Y * 17, 0.014f);

    private static float Thickness(HairStyle style, Vector3 p)
    {
        float above = AboveLine(p, style is HairStyle.Bob or HairStyle.Long ? -0.95f : -0.62f);
        float cover = Tint.Step(-0.015f, 0.13f, above + (Noise.At(p * 9, 2) * 0.05f));
        if (cover <= 0)
        {
            return -0.06f;
        }

        float top = Tint.Step(0.45f, 1f, p.Z), front = Tint.Step(-0.3f, 0.7f, p.X);
        float thick = style switch
        {
            HairStyle.Crew => 0.05f + (top * 0.06f) + Groove(p.Y * 22, 0.01f),
            HairStyle.SidePart => 0.06f + (top * (0.13f + (0.12f * front))) + Groove((p.Y * 12) + (p.X * 6), 0.045f) - Parting(p.Y + 0.34f, top),
            HairStyle.SleekBack => 0.05f + (top * (0.1f + (0.06f * front))) + Groove(p.Y * 14, 0.028f),
            HairStyle.Tousled => 0.06f + (top * (0.12f + (0.1f * front))) + Groove((p.Y * 7) + (Noise.At(p * 2.2f, 7) * 5), 0.05f + (top * 0.07f)),
            HairStyle.Mohawk => 0.012f + (MathF.Exp(-p.Y * p.Y * 38) * 0.4f * Tint.Step(0.1f, 0.7f, p.Z)) + Groove(p.X * 11, 0.012f),
            HairStyle.Curls => 0.24f + (top * 0.1f) + (Noise.At(p * 5.5f, 3) * 0.12f),
            HairStyle.Undercut => 0.015f + (top * (0.2f + (0.16f * front))) + (Groove((p.Y * 8) - (p.X * 6), 0.04f) * top),
            HairStyle.Bob or HairStyle.Long => 0.12f + (top * 0.06f) + Groove(Flow(p) * 9, 0.03f) - Parting(p.Y + 0.22f, top),
            _ => 0.05f + (top * 0.05f) + Groove(p.Y * 17, 0.02f),
        };
        return (thick * cover) - (0.04f * (1 - cover));
    }

    /// <summary>How far above the hair's edge a point of the head lies.</summary>
    private static float AboveLine(Vector3 p, float nape)
    {
        // Forehead, then the temples, then down before and behind the ears.
        float line = 0.62f - (MathF.Abs(p.Y) * 0.16f);
        line += (-0.1f - line) * Tint.Step(0.5f, 0.28f, p.X);
        line += (nape - line) * Tint.Step(0.05f, -0.16f, p.X);
        return p.Z - line;
    }

    // Strands fall from the parting around the head.
    private static float Flow(Vector3 p) => MathF.Atan2(p.X, MathF.Abs(p.Y) + 0.2f) * 2;

    private static float Groove(float across, float depth) => MathF.Abs(MathF.Sin(across + MathF.Sin(across * 0.37f))) * depth;

    private static float Parting(float fromParting, float top) => MathF.Exp(-fromParting * fromParting * 220) * 0.1f * top;

    // Hair that hangs down behind the face.
    private static void Mass(Model model, Vector3 middle, Vector3 radii, Finish finish) =>
        new Shell(middle, p =>
        {
            Vector3 q = p - middle;
            return Field.Ellipsoid(q, radii) - Groove(MathF.Atan2(q.Y, q.X) * 9, 0.05f);
        }, 40).AddTo(model, finish);
}
