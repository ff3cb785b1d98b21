/*
 * Holds the outlines of the hair styles and passes them to the painting methods of Hair. Figure
 * calls Behind before the body, OnShoulder after the clothes and Over after the face, so a long
 * style is split into a fall at the back and a front that frames the face. A style without a case
 * in one layer adds nothing there. Tied, Stubble and Rope hold what is used more than once. Front
 * and back of a style have to meet, so change their outlines together.
 */
namespace Voidrim.Art.People;

/// <summary>The shapes of all hair styles, in layers: behind neck and shoulders, on them, and over the face.</summary>
internal static class HairStyles
{
    /// <summary>
    /// The lower edge of close-cut hair, from the temple to the middle of the forehead. It is
    /// appended to outlines that have come down the side, so it starts at the edge of the face and
    /// ends on x 0.
    /// </summary>
    private const string Hairline = "36.5,6! 33.5,5! 32,-10 28.5,-20 28.5,-32! 14,-35.5 0,-34.5";

    public static void Behind(Brush head, Person person)
    {
        switch (person.Hair)
        {
            case HairStyle.Afro:
                // The rear of the afro only; Over adds the part above the forehead and the
                // headband.
                Hair.Curls(head, person, "|0,-70 30,-64 51,-44 57,-14 49,14 30,28 0,28", 6, 0);
                break;
            case HairStyle.Bob:
                Fall("|0,-56 34,-44 46,-10 48,22 42,43! 22,47 0,44");
                break;
            case HairStyle.Mane:
                Fall("|0,-56 34,-44 44,-12 46,20 54,46! 45,44! 48,62! 36,56! 30,68! 0,66");
                break;
            // Both styles share this fall and differ only in the front that Over paints.
            case HairStyle.Long or HairStyle.Bangs:
                Fall("|0,-56 34,-44 46,-10 50,36 55,96! 0,100");
                break;
            case HairStyle.Waves:
                Fall("|0,-58 36,-46 50,-16 51,8 62,34 58,56 66,80 52,100 0,100");
                break;
            case HairStyle.Ponytail:
                // Hangs on the right alone, swinging out to x 68. The band follows it, so that it
                // lies around the root.
                Hair.Mass(head, person, "14,-52! 26,-72 48,-72 63,-48 63,-12 68,22 60,58! 56,40! 46,68! 44,30 40,-10 34,-40",
                    ["18,-52 40,-74 64,-44 65,0 62,56", "28,-46 38,-46 40,-20 42,20 46,66"]);
                head.Band("19,-60 28,-57 34,-48", person.Trim, 5);
                break;
            case HairStyle.Bun:
                // Reaches from y -77 to -47, so its lower part vanishes behind the crown, which is
                // painted later.
                Knot(head.Moved(4, -62));
                break;
            case HairStyle.Buns:
                // The two knots take opposite places and turns, so that they mirror each other.
                Knot(head.Moved(-35, -50).Turned(-35).Scaled(0.9f, 1));
                Knot(head.Moved(35, -50).Turned(35).Scaled(0.9f, 1));
                break;
            case HairStyle.Locks:
                foreach (var side in head.Sides)
                {
                    // Goes from the outermost rope inwards: they end at x 56, 47, 38 and 29 and at
                    // y 58, 63, 68 and 73, so the inner ropes are longer and lie over the outer
                    // ones.
                    for (var i = 0; i < 4; i++)
                    {
                        Rope(side, person, Curve.Through((20, -44), (43 - (i * 5), -22), (52 - (i * 7), 20), (56 - (i * 9), 58 + (i * 5))));
                    }
                }

                break;
        }

        // Four guides spread down to y 100 and serve the short falls as well as the long. The last
        // argument darkens the hair, as it hangs in the shadow of the head.
        void Fall(Curve shape) =>
            Hair.Mass(head, person, shape,
                ["-30,-50 -54,10 -60,100", "-10,-50 -20,10 -18,100", "10,-50 20,10 18,100", "30,-50 54,10 60,100"], 0, true);

        // Draws around its own origin; the caller's brush decides place, tilt and width.
        void Knot(Brush knot) =>
            Hair.Mass(knot, person, Curve.Oval(0, 0, 19, 15), ["-8,15 -20,0 -6,-15", "0,15 0,0 2,-15", "8,15 20,0 8,-15"]);
    }

    /// <summary>What comes from behind the ear and lies on the chest.</summary>
    public static void OnShoulder(Brush head, Person person)
    {
        // The plait starts at 27,16, inside the cheek, so the face painted after it hides the
        // upper end while the rest lies on the clothes.
        if (person.Hair is HairStyle.Braid)
        {
            Hair.Plait(head, person, "27,16 34,46 36,74 38,102", 16);
        }
    }

    public static void Over(Brush head, Person person)
    {
        switch (person.Hair)
        {
            case HairStyle.Fringe:
                // Hair at the sides only, from x 30 to 45; the crown stays bare.
                foreach (var side in head.Sides)
                {
                    Hair.Mass(side, person, "30,-34! 39,-30 45,-22! 42,-20! 45,-9! 40,-6 37,7! 33,5! 32,-12",
                        ["31,-32 38,-28 45,-20", "33,2 37,0 42,-4"], 1);
                }

                break;
            case HairStyle.Shaved:
                Stubble(head, person);
                break;
            case HairStyle.Crew:
                Mass($"|0,-61! 7,-59! 12,-62! 19,-58! 26,-59! 36,-47 39.5,-28 39,-8 {Hairline}", "-32,0 -37,-24 -36,-50",
                    "-20,-34 -22,-48 -22,-62", "20,-34 22,-48 22,-62", "32,0 37,-24 36,-50");
                break;
            case HairStyle.Parted:
                // This mass spans the head and is combed leftwards from the parting; the next is
                // laid over its right part and combed the other way. Both contain the parting's
                // points 20,-57 and 19,-39, which have to move together.
                Mass("36.5,6! 41,-12 42,-34 34,-52 20,-57! 4,-65 -20,-65 -38,-53 -43,-32 -40,-10 -36.5,6! -33.5,5! -32,-12 -29,-24! -14,-26 4,-31 19,-39! 28,-30 32,-12 33.5,5!",
                    "19,-39 -6,-30 -38,-18", "20,-57 -12,-67 -44,-42");
                Mass("19,-39! 20,-57! 34,-52 42,-34 41,-12 36.5,6! 33.5,5! 32,-12 28,-30", "20,-57 37,-48 42,-14", "19,-39 30,-28 34,2");
                break;
            case HairStyle.Swept:
                // The guides start near the hairline and end at the crown, which combs the hair up
                // and back.
                Mass("|0,-68 20,-66 36,-54 42,-32 40,-10 36.5,6! 33.5,5! 32,-10 28,-20 27,-35! 13,-37 0,-32!",
                    "-33,-2 -40,-22 -41,-42", "-22,-35 -27,-54 -14,-68", "0,-32 -2,-52 8,-69", "22,-35 28,-52 28,-64",
                    "33,-2 40,-22 41,-42");
                break;
            case HairStyle.Tousled:
                Mass("36.5,6! 41,-10 47,-17! 43,-24! 50,-36! 41,-41! 43,-55! 30,-55! 25,-69! 13,-61! 0,-73! -7,-63! -24,-69! -25,-59! -43,-56! -39,-46! -50,-34! -42,-29! -46,-15! -40,-12 -36.5,6! -33.5,5! -31,-14 -28,-25! -24,-15! -16,-29! -11,-16! -3,-24 1,-32! 6,-20! 14,-26 17,-33! 26,-20! 29,-26! 32,-12 33.5,5!",
                    "4,-60 -28,-56 -48,-26", "6,-58 -8,-42 -14,-16", "10,-58 14,-42 10,-20", "12,-60 36,-48 46,-18");
                break;
            case HairStyle.Crest:
                // The stubble comes first and stays visible at the sides, where the crest does not
                // cover it.
                Stubble(head, person);
                Mass("14,-34! 20,-50 19,-68! 12,-63! 6,-78! -2,-69! -14,-78! -17,-67! -32,-68! -27,-57! -40,-48! -30,-43! -35,-24! -22,-32! -18,-20! -6,-31",
                    "-6,-34 -22,-38 -34,-28", "4,-34 -6,-56 -22,-72", "14,-34 17,-52 14,-72");
                break;
            case HairStyle.Curls:
                Hair.Curls(head, person, "|0,-62 24,-58 38,-42 40,-22 37,-10! 33,-24 24,-34 0,-36", 5, 2);
                break;
            case HairStyle.Afro:
                // Plain colour joins the curls from Behind to the forehead; the headband follows,
                // so that it lies on top.
                head.Fill("|0,-58 26,-52 40,-28 38,-2! 33,-14 26,-29 0,-36", person.HairColour);
                head.Solid("|0,-45 26,-38 37,-20 38,-6! 32,-19 23,-31 0,-37", person.Trim, 1.5f);
                break;
            case HairStyle.Locks:
                // Passes no guides and so gets a smooth cap without strands. It fills the spaces
                // between the ropes that follow.
                Mass($"|0,-58 24,-53 38,-34 39,-8 {Hairline}");
                foreach (var side in head.Sides)
                {
                    Rope(side, person, "3,-35 10,-55 28,-57 40,-42");
                    Rope(side, person, "13,-35 24,-47 38,-38 45,-14");
                    // This rope hangs down to y 34 and gets a bead; the two before it stay above y
                    // 0 and get none.
                    Rope(side, person, "22,-34 34,-30 41,-6 43,34");
                }

                break;
            case HairStyle.Pixie:
                Mass("35,12! 41,-6 44,-30 35,-53 12,-63 -18,-62 -39,-48 -46,-24 -43,-4 -36,12! -34,-4 -32,-13! -27,-7! -19,-17! -13,-12! 2,-22 17,-36! 26,-24 32,-10",
                    "16,-60 -24,-58 -46,-14", "18,-42 0,-26 -20,-10", "19,-42 28,-26 34,4", "20,-60 42,-38 41,0");
                break;
            case HairStyle.Bob:
                // The two leftward guides and the two rightward ones all start near x 11 to 15,
                // where the parting lies, so the parting moves only if outline and guides change
                // together.
                Mass("29,44! 43,34 48,6 45,-28 33,-53 8,-62 -20,-60 -40,-44 -48,-12 -47,20 -40,38 -27,45! -33,26 -33,4 -30,-11! -10,-19 6,-28 14,-38! 25,-25 32,-6 33,22",
                    "12,-61 -42,-38 -44,36", "14,-40 -24,-16 -31,42", "15,-40 31,-10 31,42", "14,-61 45,-26 44,34");
                break;
            case HairStyle.Bangs:
                // The lower edge of the fringe stays near y -16, clear of the eyes around y 0.
                Mass("|0,-61 24,-56 40,-38 45,-6 45,30 43,52! 31,50! 32,20 31,-2 28,-16! 17,-16! 15.5,-23! 14,-16! 0,-16.5",
                    "-4,-61 -42,-32 -44,52", "-2,-60 -26,-40 -31,0", "0,-60 0,-40 0,-14", "2,-60 26,-40 31,0", "4,-61 42,-32 44,52");
                break;
            case HairStyle.Long or HairStyle.Mane:
                // Each side is a mass of its own and they meet at x 0, which makes a middle
                // parting. The guides serve both styles and reach past y 100, as the long one
                // needs.
                foreach (var side in head.Sides)
                {
                    Curve shape = person.Hair is HairStyle.Long
                        ? "0,-58! 20,-59 38,-43 45,-12 46,30 50,70 44,106! 41,92! 35,108! 31,70 33,30 32,0 25,-20 11,-31 0,-37!"
                        : "0,-57! 18,-62 38,-47 45,-18 44,10 49,34! 39,25 34,6 31,-14 22,-31 10,-38 0,-35!";
                    Hair.Mass(side, person, shape, ["0,-38 28,-16 34,40 35,106", "0,-58 40,-42 47,30 48,100"]);
                }

                break;
            case HairStyle.Waves:
                // A single outline holds both sides, because the parting lies off the middle,
                // between 16,-59 and 13,-39.
                Mass("34,98! 50,84 47,62 55,40 47,14 48,-18 37,-49 16,-59! -6,-66 -32,-57 -47,-32 -49,-4 -57,22 -50,48 -56,72 -42,100! -40,80 -31,60 -36,36 -33,12 -31,-8 -16,-19 2,-27 13,-39! 25,-27 32,-6 33,16 37,38 30,60 37,80",
                    "14,-60 -30,-58 -50,-6 -56,26 -50,52 -52,90", "13,-40 -12,-22 -33,0 -36,34 -33,60 -41,96",
                    "14,-40 27,-22 33,6 37,38 32,62 36,94", "17,-59 40,-42 48,0 54,40 48,62 48,88");
                break;
            case HairStyle.Ponytail or HairStyle.Bun or HairStyle.Buns or HairStyle.Braid:
                // These styles share one front; tail, knots or plait come from Behind or
                // OnShoulder.
                Tied(head, person);
                break;
        }

        // Leaves the lift at the default of 4, and params permits a call without guides.
        void Mass(Curve shape, params Curve[] guides) => Hair.Mass(head, person, shape, guides);
    }

    private static void Tied(Brush head, Person person)
    {
        // The right part goes first. The left one overlaps it between x 5 and 8, so that no skin
        // shows along the parting.
        Hair.Mass(head, person, "35,5! 40,-10 40,-32 29,-52 6,-60! 5,-38! 20,-30 31,-14", ["6,-60 30,-51 41,-22", "6,-39 24,-28 36,0"], 3);

        // The young wear a lock loose.
        var isLoose = !person.Has(Extras.Wrinkles) && person.Hair is not HairStyle.Bun;
        // The loose lock falls to y 26 in front of the ear, while the tied outline ends at 5.
        // People with wrinkles or a bun get the tied one.
        Hair.Mass(
            head,
            person,
            isLoose
                ? "8,-59! -12,-61 -31,-51 -41,-30 -40,-8 -35,10 -30,26! -32,6 -30,-10 -25,-17! -22,-11! -16,-22 -3,-29 8,-39!"
                : "7,-60! -12,-60 -30,-51 -40,-32 -40,-10 -35,5! -32,-10 -23,-24 -6,-32 7,-38!",
            ["8,-60 -28,-54 -42,-18", "8,-39 -17,-24 -32,2"],
            3);
    }

    /// <summary>
    /// The fill runs out to x 40 and y -60, beyond the head, so it needs the face outline as a
    /// limit. The fade to 0.72 lets the skin show through.
    /// </summary>
    private static void Stubble(Brush head, Person person) =>
        head.Within(Face.Outline(person), () => head.Fill($"|0,-60 40,-50 40,0 {Hairline}", person.HairColour.Fade(0.72f), 0.5f));

    private static void Rope(Brush side, Person person, Curve line)
    {
        // Passing the same line twice puts the guides no distance apart, so Hair.Mass falls back
        // on its minimum of 3 strands, which follow the rope.
        Hair.Mass(side, person, line.Thick(6, 9, 5), [line, line], 1.5f);
        var bead = line.At(0.88f);
        // Ropes that lie on the crown are still above y 0 at this point and carry no bead.
        if (bead.Y > 0)
        {
            side.Band(Curve.Through((bead.X - 3.4f, bead.Y), (bead.X + 3.4f, bead.Y)), person.Trim, 3.5f);
        }
    }
}
