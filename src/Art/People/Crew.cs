/*
 * Builds a Person from a seed, so that a list of any length can be filled without a table. Member
 * picks a builder by the remainder of the seed and hands it the quotient as its number; the
 * builder sets face, colours, hair and gear, and Member then lays clothes, expression and turn of
 * the head over the result. One generator, made from the seed, passes through the builder and back
 * to Member, so the order of its draws matters: one more draw in Man would also change which way
 * men turn their heads. Seeds must be 0 or more, since the remainders serve as indexes.
 */
using System.Numerics;
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>Makes people: humans and the other peoples of the stars.</summary>
internal static class Crew
{
    /// <summary>
    /// Skins, Hairs and Eyes hold plain RGB for Tint.Rgb, while the cloths below are SKColor values
    /// and need the alpha byte in front.
    /// </summary>
    private static readonly uint[] Skins = [0xF0C8A8, 0xB07850, 0xE0A880, 0x6A4028, 0xECBC98];
    private static readonly uint[] Hairs = [0x1E1C24, 0x5A3220, 0xC08A40, 0xB8BCC4, 0x9A4428, 0x2C2018, 0xE4DCCC];
    private static readonly uint[] Eyes = [0x4A90D0, 0x4AA070, 0x8A6030, 0x7A8A9A];
    private static readonly SKColor[] Cloths = [new(0xFF26406A), new(0xFF6A2630), new(0xFF2A5A50), new(0xFF4A3470), new(0xFF3A4452), new(0xFF8A94A4), new(0xFF7A4A20)];
    private static readonly SKColor[] Trims = [Palette.Amber, Palette.Cyan, new(0xFFE8EEF4), new(0xFFFF7A3A)];

    private static readonly HairStyle[] MenHair = [HairStyle.SidePart, HairStyle.Crew, HairStyle.SleekBack, HairStyle.None, HairStyle.Undercut, HairStyle.Tousled, HairStyle.Mohawk];
    private static readonly HairStyle[] WomenHair = [HairStyle.Long, HairStyle.Bun, HairStyle.Undercut, HairStyle.Bob, HairStyle.Curls, HairStyle.Ponytail, HairStyle.SidePart];
    /// <summary>
    /// Repeated None entries are weights: they leave many people without gear. Both sexes step
    /// through the list by two, and as its length is odd they still reach each entry.
    /// </summary>
    private static readonly GearKind[] HumanGear = [GearKind.None, GearKind.Headset, GearKind.None, GearKind.Visor, GearKind.None, GearKind.Cap, GearKind.None, GearKind.EyeRing, GearKind.OpenHelmet, GearKind.None, GearKind.Hood];
    private static readonly Marking[] HumanMarkings = [Marking.None, Marking.None, Marking.Scar, Marking.None, Marking.WarPaint];

    /// <summary>Every fourth captain is not human, so that each page of a list shows several peoples.</summary>
    public static Person Member(int seed)
    {
        Rng rng = new(nameof(Crew), seed);
        int turn = seed / 4;
        // Seeds 0, 1 and 2 of each four are a man, a woman and one of either; the offsets 13 and
        // 12 give that third person another number than the first two. Seed 6 has turn 1 and
        // becomes Man(13). The fourth goes through six builders in turn, so seeds 3, 7, 11, 15, 19
        // and 23 meet them all once.
        Person person = (seed % 4) switch
        {
            0 => Man(turn, rng),
            1 => Woman(turn, rng),
            2 => turn % 2 == 0 ? Woman(turn + 13, rng) : Man(turn + 12, rng),
            _ => (turn % 6) switch
            {
                0 => Azure(turn, rng),
                1 => Saurian(turn),
                2 => Trooper(turn, rng),
                3 => Horned(turn),
                4 => Android(turn),
                _ => Grey(turn),
            },
        };
        // The turn is mixed in because the seed alone would repeat: all seeds of one remainder by
        // 4 would get the same cut and the same trim. Seed 7 has turn 1 and gets cut 0, cloth 1,
        // trim 2 and expression 2. Lamps and dark eyes always get the calm face.
        return person with
        {
            Cut = (Cut)((seed + turn) % 4),
            Cloth = Cloths[((seed * 3) + turn) % Cloths.Length],
            Trim = Trims[(seed + (turn * 3)) % Trims.Length],
            Look = person.Colours.Eyes is EyeKind.Lamp or EyeKind.Dark ? Expression.Calm : Expression.Of((seed * 3) + turn),
            Turn = rng.Range(0.16f, 0.42f) * (rng.Chance(0.65f) ? 1 : -1),
        };
    }

    private static Person Man(int number, Rng rng)
    {
        // Skin and hair step through lists of five and seven, so a pair comes back only after 35
        // numbers.
        Vector3 skin = Tint.Rgb(Skins[number % Skins.Length]), hair = Tint.Rgb(Hairs[((number * 3) + 1) % Hairs.Length]);
        Face face = new()
        {
            JawWidth = rng.Range(0.48f, 0.57f),
            Chin = rng.Range(0.17f, 0.22f),
            Brow = rng.Range(0.06f, 0.1f),
            NoseLength = rng.Range(0.16f, 0.24f),
            NoseWidth = rng.Range(0.075f, 0.1f),
        };
        // Numbers that leave 4 when divided by 5 get the scar, those that leave 3 the war paint.
        // The beard is a bare enum number from 0 to 3, so it depends on the order of Beard.
        return new Person(face, Human(skin, hair, number, false) with { Marking = HumanMarkings[(number * 3) % HumanMarkings.Length], Beard = (Beard)((number + 1) % 4) })
        {
            Hair = MenHair[number % MenHair.Length],
            HairColour = hair,
            Gear = HumanGear[(number * 2) % HumanGear.Length],
        };
    }

    private static Person Woman(int number, Rng rng)
    {
        Vector3 skin = Tint.Rgb(Skins[((number * 2) + 4) % Skins.Length]), hair = Tint.Rgb(Hairs[(number * 2) % Hairs.Length]);
        // Just the jaw and the nose length are drawn at random here, against five values for a
        // man.
        Face face = new()
        {
            JawWidth = rng.Range(0.4f, 0.47f),
            Chin = 0.15f,
            Cheek = 0.19f,
            Brow = 0.04f,
            NoseLength = rng.Range(0.11f, 0.17f),
            NoseWidth = 0.062f,
            Lips = 0.068f,
        };
        // War paint falls to numbers 4, 13, 22 and so on; seed 2 is the first to show it, as
        // Woman(13).
        return new Person(face, Human(skin, hair, number, true) with { Marking = number % 9 == 4 ? Marking.WarPaint : Marking.None })
        {
            Shoulders = 1.36f,
            Hair = WomenHair[number % WomenHair.Length],
            HairColour = hair,
            Gear = HumanGear[((number * 2) + 4) % HumanGear.Length],
        };
    }

    /// <summary>
    /// Brows are the hair darkened to 0.65, and lips are darkened skin with red added, more of it
    /// when soft. The marking colour is set even for a bare face, because the callers add the
    /// marking afterwards.
    /// </summary>
    private static Complexion Human(Vector3 skin, Vector3 hair, int number, bool soft) =>
        new(skin, Tint.Rgb(Eyes[number % Eyes.Length]), hair * 0.65f, (skin * 0.66f) + (new Vector3(0.4f, 0.08f, 0.1f) * (soft ? 0.5f : 0.2f)))
        {
            Soft = soft,
            BrowWeight = soft ? 0.7f : 1.15f,
            MarkingColour = Vector3.Lerp(skin, soft ? Tint.Rgb(0xC02A3A) : Tint.Rgb(0x2A1A1A), 0.6f),
        };

    /// <summary>A blue people with pointed ears and shining marks.</summary>
    private static Person Azure(int number, Rng rng)
    {
        // Each people returns every sixth turn, so its number is always odd or always even and a
        // test by 2 would give one colour for ever. The remainder by 4 alternates instead: turns
        // 0, 6 and 12 give 0, 2 and 0.
        Vector3 skin = Tint.Rgb(number % 4 < 2 ? 0x4A9AC0u : 0x5AA890u);
        // Face and shoulders stay those of the woman; the colours are replaced whole, which also
        // drops any war paint.
        Person person = Woman(number, rng);
        return person with
        {
            Colours = new Complexion(skin, Tint.Rgb(0xFFD060), Tint.Rgb(0x1A3A5A), skin * 0.6f) { Soft = true, BrowWeight = 0.6f, Marking = Marking.Dots, MarkingColour = Tint.Rgb(0xBFF4FF) },
            Ears = 1,
            Hair = number % 4 < 2 ? HairStyle.Long : HairStyle.SleekBack,
            HairColour = Tint.Rgb(0xE4ECF4),
            Gear = GearKind.None,
        };
    }

    private static Person Saurian(int number)
    {
        Vector3 skin = Tint.Rgb(number % 4 < 2 ? 0x6A9A4Au : 0xB0783Au);
        // The brows have the colour of the skin and no weight, so the heavy brow comes from the
        // face's shape alone.
        return new Person(
            new Face { JawWidth = 0.5f, Brow = 0.14f, Snout = 0.1f, Skull = 0.76f, Chin = 0.12f },
            new Complexion(skin, Tint.Rgb(0xFFC020), skin, skin * 0.5f) { Eyes = EyeKind.Slit, BrowWeight = 0, Marking = Marking.Scales, MarkingColour = skin * 0.72f, Gloss = 0.2f })
        {
            Shoulders = 1.75f,
            Ears = -1,
            Gear = GearKind.Crest,
        };
    }

    private static Person Trooper(int number, Rng rng) => Man(number, rng) with { Gear = GearKind.ClosedHelmet };

    private static Person Horned(int number)
    {
        Vector3 skin = Tint.Rgb(number % 4 < 2 ? 0xB06A4Au : 0x6A5A9Au);
        return new Person(
            new Face { JawWidth = 0.55f, Brow = 0.13f, Chin = 0.22f, NoseLength = 0.18f },
            new Complexion(skin, Tint.Rgb(0xFFE060), Tint.Rgb(0x1A1016), skin * 0.55f) { Eyes = EyeKind.Slit, BrowWeight = 1.5f, Marking = Marking.Dots, MarkingColour = skin * 0.45f })
        {
            Shoulders = 1.75f,
            Ears = 0.8f,
            Gear = GearKind.Horns,
        };
    }

    private static Person Android(int number)
    {
        Vector3 shell = Tint.Rgb(number % 4 < 2 ? 0xD4DCE4u : 0x8A94A0u);
        return new Person(
            new Face { JawWidth = 0.47f, Brow = 0.05f, NoseLength = 0.1f, NoseWidth = 0.05f, Lips = 0.04f },
            new Complexion(shell, number % 4 < 2 ? Palette.Cyan.Rgb() : Palette.Amber.Rgb(), shell, shell * 0.6f) { Eyes = EyeKind.Lamp, BrowWeight = 0, Marking = Marking.Seams, MarkingColour = Tint.Rgb(0x2A3442), Gloss = 0.5f })
        {
            Ears = -1,
            Gear = GearKind.Headset,
        };
    }

    private static Person Grey(int number)
    {
        Vector3 skin = Tint.Rgb(number % 4 < 2 ? 0x9AA8A8u : 0xA89AB8u);
        return new Person(
            new Face { JawWidth = 0.34f, Chin = 0.12f, Cheek = 0.14f, Brow = 0.03f, NoseLength = 0.04f, NoseWidth = 0.04f, Lips = 0.03f, Skull = 1.05f },
            new Complexion(skin, skin, skin, skin * 0.7f) { Eyes = EyeKind.Dark, BrowWeight = 0 })
        {
            Shoulders = 1.2f,
            Ears = -1,
        };
    }
}
