/*
 * Paints facial hair in two passes, so that the caller can paint the mouth between them: Chin
 * first, Moustache after it. Both choose their shape by person.Beard and take the colour from the
 * person's hair.
 */
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>A beard lies beneath the mouth, its moustache above it.</summary>
internal static class Beards
{
    private const string Cheeks = "35,22 38,4! 34.5,4! 31,18 22,25 13,25.5 0,23.5";

    public static void Chin(Brush head, Person person)
    {
        // None and Moustache have no case here, so the chin stays bare.
        switch (person.Beard)
        {
            case Beard.Stubble:
                // The shape is wider than a jaw; clipping it to the outline fits it to each face.
                head.Within(Face.Outline(person),
                    () => head.Fill($"|0,62 38,50 {Cheeks}", person.HairColour.Mix(Tones.Coal, 0.6f).Fade(0.3f), 1.2f));
                break;
            case Beard.Goatee:
                Hair.Mass(head, person, "|0,63! 8,57 12,48 11,42! 5,44 3,39.5! 0,39.5", ["-10,42 -9,52 -1,62", "10,42 9,52 1,62"], 1);
                break;
            case Beard.Short:
                Grow("|0,60 14,58 25,50 34,38 37.5,22 37.5,4! 34.5,4! 31,18 24,27 16,28 0,25", 60);
                break;
            case Beard.Full:
                Grow("|0,80! 7,73! 12,76! 19,66! 24,67! 31,54! 35,53! 39,36 39,20 37.5,2! 34,3! 30,16 22,23 13,25 0,24", 80);
                break;
        }

        // The length repeats the lowest point of the shape, 60 or 80, so that the middle strand
        // reaches the tip. The skin patch must follow the hair, which would otherwise cover it.
        void Grow(Curve shape, float length)
        {
            Hair.Mass(head, person, shape, ["-36,8 -35,34 -24,56", Curve.Through((0, 36), (0, 50), (0, length)), "36,8 35,34 24,56"], 1.5f);
            head.Fill("|0,29 9,29.5 14,32 10,38.5 0,41.5", Face.Shade(person, 0.12f), 0.3f);
        }
    }

    public static void Moustache(Brush head, Person person)
    {
        if (person.Beard is Beard.None or Beard.Stubble)
        {
            return;
        }

        // Goatee and Short share the last shape.
        Curve shape = person.Beard switch
        {
            Beard.Moustache => "|0,25! 5,23.2 12,26 18,28 23,24.5! 20,31 12,32 5,30.5 0,28.5!",
            Beard.Full => "|0,24.5! 6,23.4 14,26.5 20,36! 12,32 5,30.6 0,29!",
            _ => "|0,26! 5,25 11.5,27 15.5,33! 10,30.2 4,29.6 0,28.8!",
        };
        head.Solid(shape, person.HairColour, 1, 0.8f, () =>
        {
            foreach (var side in head.Sides)
            {
                side.Line("2,26 8,26.5 14,29.5", SKColors.White.Fade(0.22f), 0.9f);
            }
        });
    }
}
