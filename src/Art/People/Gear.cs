/*
 * Paints what a person wears on head and face, split by depth. Figure calls Behind before the
 * body, Earring with each ear, OnFace between face and hair, and Over last. Hood and bandana are
 * therefore painted in two calls whose shapes must fit together. Over lets Hat choose one hat and
 * then adds goggles, circlet and headset, each tested on its own. Badge and Lens are pieces that
 * several items share.
 */
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>Hats, glasses and jewels.</summary>
internal static class Gear
{
    /// <summary>Hats that hair must not stick through.</summary>
    public const Extras Hats = Extras.Cap | Extras.Beanie | Extras.Bandana | Extras.Helmet;

    public static void Behind(Brush head, Person person)
    {
        if (person.Has(Extras.Hood))
        {
            // Darkened, as this is the inside of the hood, seen around head and neck through the
            // opening that Hat leaves in the front.
            head.Solid("|0,-68 30,-58 48,-28 53,14 50,52 30,76 0,80", Brush.Dark(person.Cloth, 0.55f));
        }

        if (person.Has(Extras.Bandana))
        {
            // The tails stick out on the right alone. Their root at x 36 disappears under the
            // cloth that Hat paints later, which reaches x 40.
            head.Solid("36,-24! 52,-22 62,-4! 48,-10! 54,14! 41,0", person.Trim, 2);
        }
    }

    /// <summary>What lies on the face, beneath the hair.</summary>
    public static void OnFace(Brush head, Person person)
    {
        if (person.Has(Extras.Patch))
        {
            // The strap goes first, so that the patch hides the stretch across the eye.
            head.Seam("-32,-28 4,-12 37,4", Tones.Coal, 2.2f);
            head.Solid(
                "7,-7! 27,-5! 26,5 17,10 9,5", Tones.Coal, 2, 1, () => head.Fill("17,-2.5! 19.5,1.5! 17,5.5! 14.5,1.5!", person.Trim));
        }

        if (person.Has(Extras.Loupe))
        {
            head.Band("27,-2 37,-5", Tones.Steel, 4);
            // Loupe and patch sit over the same eye; on a person with both, the loupe lies on top.
            Lens(head, Curve.Circle(16.5f, 0, 10.5f), Tones.Gold, Tones.Glow.Fade(0.3f), 3);
        }

        if (person.Has(Extras.Glasses))
        {
            var frame = person.IsMan ? Tones.Coal : person.Trim.Darker(0.25f);
            head.Seam("-5,-1 0,-3 5,-1", frame, 1.5f);
            foreach (var side in head.Sides)
            {
                // Each arm starts at the edge of its lens and is drawn before it, so the frame
                // covers the joint.
                side.Seam("28,-2 36,-4", frame, 1.5f);
                Lens(side, person.IsMan ? "6,-6 17,-7 28,-6 28,4 24,9 10,9 5,3" : Curve.Oval(17, 1, 12, 10.5f), frame,
                    SKColors.White.Fade(0.1f), 1.5f);
            }
        }
    }

    public static void Over(Brush head, Person person)
    {
        // The hat goes first because the goggles are pushed up to about y -39 and have to lie on
        // it.
        Hat(head, person);
        if (person.Has(Extras.Goggles))
        {
            head.Band("-41,-26 -22,-37 0,-40 22,-37 41,-26", Tones.Leather, 7);
            foreach (var side in head.Sides)
            {
                side.Solid(Curve.Oval(15, -39, 13, 10.5f), Tones.Steel, 2);
                // The glass is 3.5 smaller all round than the steel beneath it, which leaves that
                // much as a rim.
                side.Solid(Curve.Oval(15, -39, 9.5f, 7), Tones.Glow.Darker(0.15f), 3, 0,
                    () => side.Line("9,-36 13,-42 19,-45", SKColors.White.Fade(0.8f), 2.4f));
            }
        }

        if (person.Has(Extras.Circlet))
        {
            head.Band("-35,-27 -18,-27 0,-22! 18,-27 35,-27", person.Trim, 2.4f);
            head.Solid("|0,-34! 5.5,-24! 0,-16!", person.Trim, 1, 1);
            // Smaller than the plate below it, whose edge stays visible as a setting.
            head.Lamp("|0,-29! 2.6,-24! 0,-20!", person.Eyes);
        }

        if (person.Has(Extras.Headset))
        {
            foreach (var side in head.Sides)
            {
                side.Solid("37,-8 44,-8 47,4 44,17 37,17 35,4", Tones.Ivory, 2.5f);
                side.Lamp("41,-2! 43,-2! 43,11! 41,11!", Tones.Glow);
            }

            // The boom runs from the right ear pad to beside the mouth, on one side only; the tip
            // is drawn after it and covers its end.
            head.Band("41,15 34,29 20,35", Tones.Slate, 1.6f);
            head.Solid(Curve.Oval(19, 35, 3.6f, 2.4f), Tones.Coal, 1, 1);
        }
    }

    public static void Earring(Brush side, Person person)
    {
        if (person.Has(Extras.Earrings))
        {
            side.Solid(
                person.IsMan ? Curve.Circle(37, 19, 2).Thick(1.4f, 1.4f, 1.4f) : "37,18! 40.5,28! 37,33! 33.5,28!", person.Trim, 1, 0);
        }
    }

    /// <summary>
    /// The first matching flag wins, in the order cap, beret, beanie, bandana, helmet, hood, so at
    /// most one hat is painted.
    /// </summary>
    private static void Hat(Brush head, Person person)
    {
        var (cloth, trim) = (person.Cloth, person.Trim);
        if (person.Has(Extras.Cap))
        {
            head.Solid("|0,-72 28,-68 50,-55 48,-46 38,-36! 0,-38", cloth, 5, 2,
                () => head.Seam("-50,-53 -26,-63 0,-66 26,-63 50,-53", trim, 1.2f));
            // Fills the strip between the crown, which ends at y -38 in the middle, and the peak,
            // which starts at -31.
            head.Solid("|0,-45 22,-43 39,-37! 39,-24! 0,-28", Tones.Coal, 2);
            head.Solid("|0,-31 22,-30 40,-24! 30,-18 0,-15.5", Tones.Coal, 2, 4,
                () => head.Line("-30,-23 -16,-21 2,-21", SKColors.White.Fade(0.35f), 2.4f));
            // Comes after crown and peak, so that it lies across the place where they meet.
            head.Band("-38,-27 -20,-32 0,-33 20,-32 38,-27", trim, 2.2f);
            Badge(head.Moved(0, -51), trim);
        }
        else if (person.Has(Extras.Beret))
        {
            // Given all the way round because the beret sags to one side: x reaches 57 on the
            // right but only -44 on the left.
            head.Solid("-38,-27! -44,-44 -30,-63 4,-68 38,-58 57,-36 52,-22 38,-23! 0,-36", cloth.Lighter(0.06f), 6, 4);
            head.Band("-38,-27 -20,-35 4,-35 24,-30 39,-22", Tones.Coal, 4);
            Badge(head.Moved(-18, -49).Turned(-12).Scaled(0.8f, 0.8f), trim);
        }
        else if (person.Has(Extras.Beanie))
        {
            head.Solid("|0,-68 24,-62 38,-45 41,-26! 0,-30", trim, 6);
            head.Solid("|0,-41 22,-39 42,-32! 42,-16! 22,-23 0,-25", trim.Darker(0.1f), 3, 4, () =>
            {
                // Makes 17 ribs, from x -40 to 40. Each runs from y -44 to -14, a little beyond
                // the rim at both ends, so that none stops short.
                for (var x = -40; x <= 40; x += 5)
                {
                    head.Seam(Curve.Through((x, -44), (x, -14)), Brush.Dark(trim, 0.35f), 1);
                }
            });
        }
        else if (person.Has(Extras.Bandana))
        {
            head.Solid("|0,-59 26,-53 39,-35 40,-13! 22,-22 0,-25", trim, 5, 3, () =>
            {
                head.Line("-38,-26 -4,-36 39,-22", Brush.Dark(trim, 0.4f), 1.6f);
                head.Line("-26,-46 8,-44 39,-25", Brush.Dark(trim, 0.4f), 1.4f);
            });
        }
        else if (person.Has(Extras.Helmet))
        {
            head.Solid("|0,-66 28,-59 45,-36 48,0 45,26 31,42! 33,14 32,-10 26,-21 0,-24", Tones.Ivory, 6, 4,
                () => head.Fill("|0,-70! 9,-70! 7,-20! 0,-20!", cloth));
            head.Solid("|0,-48 24,-46 40,-36! 37,-22! 20,-27 0,-28", Tones.Honey, 3, 2,
                () => head.Line("-32,-33 -20,-40 0,-42", SKColors.White.Fade(0.75f), 3.4f));
            foreach (var side in head.Sides)
            {
                // The cups sit where the ears would be; Figure paints no ears under a helmet.
                side.Solid(Curve.Oval(44, 2, 6, 12), cloth, 2);
            }
        }
        else if (person.Has(Extras.Hood))
        {
            // One line goes round the outside, returns to the top and then goes round the face the
            // other way. The opposite directions keep the face open; if both ran the same way, a
            // winding fill would cover it.
            head.Solid("0,-69! 30,-59 49,-28 54,14 50,52 26,76 -12,84 -44,66 -54,20 -49,-28 -30,-59 0,-69! 0,-41! -24,-30 -37,-4 -35,32 -16,58 8,61 30,42 38,2 25,-29 0,-41!", cloth, 5, 5, () =>
            {
                head.Seam("0,-44 -26,-33 -40,-4 -38,33 -17,61 9,64 33,43 41,2 27,-32 0,-44", trim, 2);
                head.Line("-48,40 -22,72 20,72", Brush.Dark(cloth, 0.5f), 2);
            });
        }
    }

    /// <summary>The winged star of the fleet.</summary>
    public static void Badge(Brush at, SKColor metal)
    {
        at.Solid("|0,-1! 13,-5! 10,0! 5,3! 0,3!", metal.Darker(0.12f), 0, 1);
        // The star follows the wings and lies over their roots.
        at.Solid("|0,-8! 2,-2! 5,0! 2,2! 0,7!", metal, 1, 0);
    }

    private static void Lens(Brush brush, Curve shape, SKColor frame, SKColor glass, float width)
    {
        brush.Fill(shape, glass);
        // The glint has a fixed place at x 20 to 31, so a shape passed in has to lie around the
        // eye at positive x. Within trims what falls outside the glass.
        brush.Within(shape, () => brush.Seam("20,10 31,-4", SKColors.White.Fade(0.3f), 3));
        // Drawn last, so that the frame covers the edge of glass and glint.
        brush.Seam(shape.Closed(), frame, width);
    }
}
