/*
 * Gives each point of a modelled head its finish. The constructor prepares the finishes once; Head
 * hands out the skin with At as its painter, and Bare the same skin without it. At asks Eye, Brow
 * and Mouth in turn, then the beard and the markings, and falls back to plain skin; the first
 * answer wins, and null means that the point belongs to no such feature. Points have x to the
 * front, y to the side and z up. Most shapes use the absolute value of y to serve both halves,
 * while gaze, smirk, doubt and the scar depend on its sign.
 */
using System.Numerics;
using Voidrim.Art.Solids;

namespace Voidrim.Art.People;

/// <summary>Paints eyes, brows and mouth on a head, point by point, with the sharp edges of a poster.</summary>
internal sealed class FacePaint
{
    private const float EyeAside = 0.315f;
    private const float EyeHeight = -0.035f;
    private const float EyeWidth = 0.15f;

    private readonly Complexion colours;
    private readonly Expression look;
    private readonly Finish skin;
    private readonly Finish marked;
    private readonly Finish white;
    private readonly Finish iris;
    private readonly Finish pupil;
    private readonly Finish spark;
    private readonly Finish line;
    private readonly Finish fold;
    private readonly Finish brow;
    private readonly Finish beard;
    private readonly Finish lips;
    private readonly Finish mouth;
    private readonly Finish tooth;
    private readonly float eyeSize;

    public FacePaint(Complexion colours, Expression look)
    {
        this.colours = colours;
        this.look = look;
        skin = new Finish(colours.Skin) { Gloss = colours.Gloss };
        // Of the markings only dots can glow, and only when the X component of their colour is
        // above 0.5.
        marked = skin with { Colour = colours.MarkingColour, Glow = colours.Marking == Marking.Dots && colours.MarkingColour.X > 0.5f ? colours.MarkingColour * 0.5f : default };
        // Slit eyes have no white: this finish then holds the iris colour, and Eye fills the
        // opening around the slit with it.
        white = new Finish(colours.Eyes == EyeKind.Slit ? colours.Iris : new Vector3(0.8f, 0.82f, 0.86f)) { Gloss = 0, Glow = colours.Eyes == EyeKind.Slit ? colours.Iris * 0.25f : default };
        iris = new Finish(colours.Iris) { Gloss = 0, Glow = colours.Iris * (colours.Eyes == EyeKind.Lamp ? 1 : 0.22f) };
        pupil = new Finish(0x0A0C12) { Gloss = 0 };
        spark = new Finish(0xFFFFFF) { Glow = Vector3.One };
        line = new Finish((colours.Skin * 0.2f) + new Vector3(0.02f)) { Gloss = 0 };
        fold = new Finish(colours.Skin * 0.6f) { Gloss = 0 };
        brow = new Finish(colours.Brow) { Gloss = 0 };
        // The type is written as People.Beard because plain Beard means this class's own property
        // here. Stubble is skin with 30 percent of the brow colour mixed in; other beards are 1.2
        // times the brow colour.
        beard = new Finish(colours.Beard == People.Beard.Stubble ? Vector3.Lerp(colours.Skin, colours.Brow, 0.3f) : colours.Brow * 1.2f) { Gloss = 0 };
        lips = new Finish(colours.Lips) { Gloss = 0.1f };
        mouth = new Finish(colours.Lips * 0.36f) { Gloss = 0 };
        tooth = new Finish(0xD8DCE2) { Gloss = 0 };
        eyeSize = colours.Eyes == EyeKind.Dark ? 1.5f : 1;
    }

    /// <summary>The skin with all that is painted on it.</summary>
    public Finish Head => skin with { Paint = At };

    /// <summary>The bare skin, for ears and neck.</summary>
    public Finish Bare => skin;

    public Finish Beard => beard;

    /// <summary>
    /// The test on x keeps the features off the back of the head, where y and z alone would match
    /// as well. Beard and markings come after them, so war paint or a scar passes beneath the eyes,
    /// and a beard hides a marking.
    /// </summary>
    private Finish At(Vector3 p)
    {
        float aside = MathF.Abs(p.Y);
        Finish? feature = p.X > 0.3f ? Eye(aside, p) ?? Brow(aside, p) ?? Mouth(aside, p) : null;
        feature ??= Hair.GrowsBeard(colours.Beard, p) ? beard : null;
        return feature ?? (IsMarked(p, aside) ? marked : skin);
    }

    private Finish? Eye(float aside, Vector3 p)
    {
        // u runs from -1 at the inner corner to 1 at the outer, so at size 1 the eye spans 0.165
        // to 0.465 from the middle. v is the height above a centre line that climbs by 0.012 per
        // u, which tilts the eye.
        float u = (aside - EyeAside) / (EyeWidth * eyeSize), v = (p.Z - EyeHeight - (u * 0.012f)) / eyeSize;
        float arch = 1 - (u * u);
        // Height of the upper lid: 0.068 in the middle when Open is 1, and 0 at the corners. Max
        // keeps the root from becoming NaN beyond them.
        float lid = 0.068f * look.Open * MathF.Sqrt(MathF.Max(0, arch)) * (1 - (u * 0.12f));
        // Lashes are tested first because they lie across the lid's edge and run past the corner,
        // where the next test leaves the eye.
        if (OnLashes(u, v, lid))
        {
            return line;
        }

        // A smile pushes up the lower lid: in the middle it lies at -0.05 for Smile 0 and at
        // -0.032 for Smile 1. A point above the opening may still fall on the thin fold of the
        // upper lid.
        if (arch <= 0 || v > lid || v < -(0.05f - (look.Smile * 0.018f)) * arch)
        {
            return arch > 0.12f && v > lid + 0.055f && v < lid + 0.068f ? fold : null;
        }

        // Measured from the signed y, so both eyes follow the gaze the same way and both sparks
        // sit on the same side of the iris.
        float irisX = p.Y - (MathF.Sign(p.Y) * EyeAside) - look.Gaze, irisY = v - 0.012f;
        if (Near(irisX + 0.022f, irisY - 0.022f, 0.016f * eyeSize))
        {
            return spark;
        }

        // Rings are tested from the inside out: in an ordinary eye a distance of 0.05 gives iris,
        // 0.065 the dark rim, and 0.07 white.
        return colours.Eyes switch
        {
            EyeKind.Dark => pupil,
            EyeKind.Slit => MathF.Abs(irisX) < 0.016f ? pupil : white,
            EyeKind.Lamp => Near(irisX, irisY, 0.045f) ? iris : pupil,
            _ => Near(irisX, irisY, 0.029f) ? pupil : Near(irisX, irisY, 0.06f) ? iris : Near(irisX, irisY, 0.068f) ? pupil : white,
        };
    }

    // The upper lid draws a line that runs a little past the outer corner.
    private bool OnLashes(float u, float v, float lid)
    {
        float lash = colours.Soft ? 0.036f : 0.026f, reach = colours.Soft ? 1.28f : 1.1f;
        if (u < -0.98f || u > reach)
        {
            return false;
        }

        // The lid drops to 0 at the corner, so from u 0.94 on the line leaves it and runs
        // straight: up to about 0.046 at 1.28 for a soft face, down to about 0.009 at 1.1 for
        // others.
        float top = u < 0.94f ? lid : 0.022f + ((u - 0.94f) * (colours.Soft ? 0.07f : -0.08f));
        // Grows from 55 percent near the inner corner to full in the middle, then tapers off over
        // the last 0.25 of u.
        float weight = lash * (0.55f + (0.45f * MathF.Min(1, u + 1))) * Math.Clamp((reach - u) * 4, 0, 1);
        return v > top - (lash * 0.25f) && v < top + weight;
    }

    private Finish? Brow(float aside, Vector3 p)
    {
        float t = (aside - 0.11f) / 0.4f;
        if (t is < 0 or > 1 || colours.BrowWeight == 0)
        {
            return null;
        }

        float raised = look.Raise + (p.Y > 0 ? look.Doubt : 0);
        // A frown tips the brow about t 0.6: at Frown 1 the inner end drops by 0.078 and the outer
        // end rises by 0.052.
        float middle = 0.14f + (0.085f * MathF.Sin(t * 2.3f)) - (t * 0.035f) + raised + (look.Frown * (t - 0.6f) * 0.13f);
        float weight = 0.036f * colours.BrowWeight * (1 - (t * t * 0.85f)) * MathF.Min(1, 0.55f + (t * 4));
        return MathF.Abs(p.Z - middle) < weight ? brow : null;
    }

    private Finish? Mouth(float aside, Vector3 p)
    {
        // A smile of 1 lifts the corners of the parting by 0.062 * 0.75, about 0.047, and lowers
        // its middle by about 0.016.
        float smile = look.Smile + (p.Y > 0 ? look.Smirk : 0);
        float half = (colours.Soft ? 0.2f : 0.225f) * (1 + (smile * 0.18f)), t = aside / half;
        // Leaving here also keeps 1 - t * t from going negative under the root further down.
        if (t > 1)
        {
            return null;
        }

        // The corners follow the mood; the lips follow the line between them.
        float parting = -0.648f + (0.012f * MathF.Cos(t * 5)) - (0.008f * t) + (smile * 0.062f * ((t * t) - 0.25f));
        float teeth = look.Teeth * 0.05f * (1 - (t * t));
        // The opening lies below the parting. With Teeth 1 it is 0.05 high in the middle, the
        // upper 0.036 tooth and the rest dark; with Teeth 0 no point passes.
        if (p.Z < parting && p.Z > parting - teeth)
        {
            return p.Z > parting - (teeth * 0.72f) ? tooth : mouth;
        }

        if (MathF.Abs(p.Z - parting) < 0.011f * (1.15f - t))
        {
            return mouth;
        }

        float full = colours.Soft ? 1 : 0.55f;
        float bow = 0.05f * full * (1 - (t * t)) * (t < 0.22f ? 0.82f + (t * 0.8f) : 1);
        // The height of the teeth is added so that the lower lip still shows beneath an open
        // mouth.
        float lower = (0.072f * full * MathF.Sqrt(1 - (t * t))) + teeth;
        return p.Z < parting + bow && p.Z > parting - lower ? lips : null;
    }

    /// <summary>
    /// Dots repeat every 0.125 of height, as the remainder of z * 8 gives the place within a row.
    /// The rows lie at z 0.31, 0.435, 0.56 and 0.685 and drift from 0.12 to about 0.31 aside. The
    /// scar lies on the side of positive y only.
    /// </summary>
    private bool IsMarked(Vector3 p, float aside) => colours.Marking switch
    {
        Marking.WarPaint => p.X > 0.2f && p.Z is > -0.19f and < 0.03f,
        Marking.Scar => MathF.Abs(p.Y - 0.36f - (p.Z * 0.16f)) < 0.014f && p.Z is > -0.5f and < 0.4f && p.X > 0,
        Marking.Dots => p.Z > 0.25f && p.Z < 0.75f && Near(aside - 0.09f - ((p.Z - 0.25f) * 0.5f), ((p.Z * 8) % 1 / 8) - 0.06f, 0.026f),
        Marking.Scales => Noise.At(p * new Vector3(5, 5, 7), 4) > 0.12f,
        Marking.Seams => MathF.Abs(aside - 0.5f) < 0.012f || (MathF.Abs(p.Z - 0.42f) < 0.011f && aside < 0.5f) || (aside < 0.011f && p.Z > 0.42f),
        _ => false,
    };

    private static bool Near(float x, float y, float radius) => (x * x) + (y * y) < radius * radius;
}
