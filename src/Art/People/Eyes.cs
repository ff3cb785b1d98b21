/*
 * Paints the eyes, and brows for most peoples, in layers where later fills cover earlier ones.
 * Draw places and sizes each side and calls Eye and then Brow; both mirror the brush, so lids and
 * brows are written once, for the right side. The person's traits and mood shift the numbers, and
 * y runs down, so higher means smaller.
 */
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>Eyes that look at the player, with lids, a spark of light, and brows that carry the mood.</summary>
internal static class Eyes
{
    private static readonly SKColor White = new(0xFFFBF6F2);

    public static void Draw(Brush head, Person person, float turn)
    {
        var apart = person.Trait("eyes apart", 16, 17);
        // Peoples other than Human, Stone and Machine have larger eyes: a woman of theirs gets
        // 1.22 * 1.08, about 1.32, before her own trait.
        var size = person.Trait(
            "eyes", 0.96f, 1.06f) * (person.Kin is Kin.Human or Kin.Stone or Kin.Machine ? 1 : 1.22f) * (person.IsMan ? 1 : 1.08f);
        foreach (var side in (int[])[-1, 1])
        {
            Eye(head.Moved(side * apart, 0).Scaled(size, size), person, side, turn);
            if (person.Kin is Kin.Beetle)
            {
                // A second, smaller pair sits above the first, where brows would be.
                Eye(head.Moved(side * 12, -21).Scaled(0.8f, 0.8f), person, side, turn);
            }
            else if (person.Kin is not Kin.Machine)
            {
                Brow(head.Scaled(side, 1).Moved(0, person.Kin is Kin.Human ? 0 : -2), person, side);
            }
        }
    }

    /// <param name="side">1 for the eye on the right, whose outer corner lies to the right; -1 for the other.</param>
    private static void Eye(Brush at, Person person, int side, float turn)
    {
        // Mirroring comes before turning, so both eyes slant alike.
        var eye = at.Scaled(side, 1).Turned(-person.Trait("slant", 1, 8) + (person.IsMan ? 2 : 0));
        var top = -(person.IsMan ? 3.7f : 4.5f) * person.Mood.Lids * person.Trait("lids", 0.9f, 1.08f);
        // Only a smile lifts the lower lid: at 1, a woman's goes from 3.5 to 3.3. A mood below 0
        // leaves it.
        var bottom = (person.IsMan ? 2.9f : 3.5f) - (MathF.Max(0, person.Mood.Smile) * 0.2f);
        // Both lids share their end points, so the opening closes without a gap.
        var upper = Curve.Through((-7.4f, 1.4f), (-4.4f, top * 0.72f), (0.4f, top), (5, top * 0.7f), (8, 0));
        var lower = Curve.Through((-7.4f, 1.4f), (-3.6f, bottom * 0.8f), (1, bottom), (5.2f, bottom * 0.72f), (8, 0));
        var opening = upper.Against(lower);
        if (person.Kin is Kin.Machine)
        {
            eye.Solid(Curve.Oval(0, 0, 10, 6.5f), Tones.Coal, 0, 0);
            eye.Scaled(0.85f, 0.8f).Lamp(opening, person.Eyes);
            return;
        }

        // Between the same line twice with share 0 cuts a piece out of it, here from 12 to 95
        // percent.
        eye.Moved(0.3f, -2.5f).Line(Curve.Between(upper, upper, 0, 0.12f, 0.95f), Face.Shade(person, 0.7f).Fade(0.75f), 0.8f);
        eye.Fill(opening, White);
        // The iris uses the unmirrored brush, so both eyes look the same way and catch the light
        // on the same side.
        eye.Within(opening, () =>
        {
            // Whichever way the head is turned, they look out of the picture.
            var iris = at.Moved((-turn * 0.16f) - (side * 0.1f), -0.5f);
            var radius = person.IsMan ? 3.8f : 4.15f;
            iris.Fill(Curve.Circle(0, 0, radius), person.Eyes.Mix(Brush.Ink, 0.72f));
            iris.Fill(Curve.Circle(0, 0.15f, radius - 0.6f), person.Eyes.Darker(0.12f));
            iris.Fill(Curve.Oval(0.4f, 2, 2.2f, 1.1f), Brush.Light(person.Eyes, 0.45f), 0.5f);
            iris.Fill(Curve.Oval(0, -0.1f, person.Kin is Kin.Ram or Kin.Urchin ? 1.1f : 1.85f, 1.95f), Brush.Ink);
            // The lid's shadow must follow the iris to darken it, and come before the sparks to
            // leave them bright.
            eye.Fill(upper.Thick(2.4f, 4.2f, 3), Brush.Ink.Fade(0.3f), 0.4f);
            iris.Fill(Curve.Circle(-1.5f, -1.1f, 0.95f), SKColors.White);
            iris.Fill(Curve.Circle(1.7f, 1.5f, 0.4f), SKColors.White.Fade(0.7f));
        });
        eye.Line(Curve.Between(lower, lower, 0, 0.15f), Face.Shade(person, 0.8f).Fade(0.8f), 0.75f);
        var lash = (person.IsMan ? 0.75f : 1.2f) + (eye.Weight * 0.6f);
        eye.Moved(0, -0.3f).Fill(upper.Thick(0.4f, lash, lash * 0.9f), Brush.Ink);
        if (!person.IsMan)
        {
            eye.Fill(Curve.Through((4, (top * 0.8f) - 0.5f), (7.6f, -1.4f), (10.8f, -2.8f)).Thick(1.4f, 1.9f, 0.1f), Brush.Ink);
        }
    }

    private static void Brow(Brush brow, Person person, int side)
    {
        // Only the right brow rises with a smirk.
        var raised = side > 0 ? person.Mood.Smirk * 1.1f : 0;
        var level = (person.IsMan ? -9.4f : -11.6f) + person.Trait("brow", -0.6f, 0.6f);
        var arch = person.IsMan ? 1.6f : 2.6f;
        // A frown of 1 lowers the inner end by 1 and the next point by 0.35; the outer half stays.
        var line = Curve.Through((6.5f, level + 0.6f + person.Mood.Frown),
            (14, level - (arch * 0.6f) - (raised * 0.7f) + (person.Mood.Frown * 0.35f)), (22, level - arch - raised),
            (28.5f, level + 1.2f - (raised * 0.5f)));
        var width = (person.IsMan ? 3.5f + (person.Build * 0.7f) : 2) * person.Trait("brows", 0.88f, 1.15f);
        brow.Fill(line.Thick(width * 0.95f, width, 0.4f), person.HairColour.Mix(Brush.Ink, 0.48f));
    }
}
