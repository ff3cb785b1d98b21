/*
 * Turns a number into a Person, either from the handwritten tables of captains, speakers and
 * commanders or, when a table has no entry, from Stranger, which works everything out from the
 * number. The tables are shared, so the lookups copy an entry with its Seed and leave the table as
 * it is. Those seeds lie apart: captains count from 1, commanders get 107 and 114, and speakers
 * start at 200. A captain is known only by the place in the list, so a row put in the middle
 * renumbers all that follow. Commander looks at the last two digits, so 101 gives the same person
 * as 1.
 */
using static Voidrim.Art.People.Extras;
using static Voidrim.Art.People.HairStyle;
using static Voidrim.Art.People.Mood;
using static Voidrim.Art.People.Outfit;
using static Voidrim.Art.People.Sex;
using static Voidrim.Art.People.Tones;

namespace Voidrim.Art.People;

/// <summary>Who is who: the captains, the people of the story, and the faces that players choose from.</summary>
internal static class Cast
{
    /// <summary>By the number of their picture, from 1.</summary>
    private static readonly Person[] Captains =
    [
        new(Woman, Fair, Ponytail, Ginger, Flight, Teal, Glad, Freckles) { Eyes = Green, Trim = Ivory },
        new(Woman, Pale, Bob, Blond, Uniform, Slate, Calm, Glasses) { Eyes = Blue, Trim = Crimson, Build = -0.4f },
        new(Woman, 0xFFF4B0A8, Bald, 0xFFD8587C, Work, Teal, Glad) { Kin = Kin.Squid, Eyes = Mint, Trim = Ivory },
        new(Man, Fair, Tousled, Chestnut, Work, Forest, Sly, Goggles) { Beard = Beard.Stubble, Trim = Ochre },
        new(Woman, Tan, Braid, Chestnut, Work, Ochre, Kind, Loupe) { Trim = Teal },
        new(Man, Fair, Crew, Ginger, Work, Navy, Glad, Beanie) { Beard = Beard.Short, Trim = Rust, Eyes = Blue, Build = 0.9f },
        new(Woman, 0xFFF2E6D0, Bald, 0xFFD84A34, Flight, Forest, Kind) { Kin = Kin.Bird, Eyes = Honey },
        new(Man, Olive, Bald, Black, Armour, Slate, Stern, Scar) { Beard = Beard.Moustache, Trim = Rust, Build = 1 },
        new(Woman, Olive, Waves, Black, Coat, Crimson, Sly, Earrings) { Eyes = Green, Build = -0.3f },
        new(Woman, Deep, Curls, Grey, Flight, Rust, Kind, Earrings | Wrinkles) { Trim = Navy, Build = 0.4f },
        new(Man, 0xFF98A4AC, Bald, 0xFF58C8C0, Furs, Leather, Calm) { Kin = Kin.Stone, Eyes = Honey, Build = 1.6f },
        new(Man, Tan, Crew, Black, Uniform, Forest, Bold, Beret) { Beard = Beard.Full, Build = 0.8f },
        new(Woman, Brown, Buns, Chestnut, Work, Slate, Glad, Goggles | Freckles) { Trim = Ochre, Eyes = Honey },
        new(Man, Pale, Swept, Auburn, Coat, Plum, Sly, Earrings) { Beard = Beard.Goatee, Eyes = Green, Build = -0.6f },
        new(Man, 0xFF9CD060, Bald, 0xFF3C8848, Flight, Plum, Glad) { Kin = Kin.Beetle, Eyes = Honey, Build = -1 },
        new(Man, Fair, Fringe, Grey, Work, Rust, Kind, Glasses | Wrinkles) { Beard = Beard.Moustache, Trim = Slate, Eyes = Blue,
            Build = 0.4f },
        new(Woman, Tan, Bald, Black, Robe, Teal, Keen, Hood),
        new(Woman, Pale, Pixie, Indigo, Flight, Coal, Sly, Headset) { Eyes = Blue, Trim = Plum },
        new(Woman, 0xFFA4DCEC, Bald, 0xFF4478D8, Flight, Ivory, Kind) { Kin = Kin.Fish, Eyes = Lilac, Trim = Navy, Build = -1 },
        new(Man, Olive, Mane, Grey, Coat, Leather, Sly, Patch | Wrinkles) { Beard = Beard.Short, Eyes = Green },
        new(Woman, Fair, Bangs, Black, Uniform, Navy, Calm) { Trim = Steel, Build = -0.5f },
        new(Man, Pale, Parted, Blond, Uniform, Teal, Calm, Glasses) { Eyes = Blue, Build = -0.8f },
        new(Man, 0xFFD8A058, Bald, 0xFF94502C, Robe, Forest, Kind) { Kin = Kin.Ram, Eyes = Green, Build = 0.8f },
        new(Man, Deep, Locks, Black, Flight, Ochre, Glad) { Trim = Crimson },
        new(Woman, Pale, Braid, Blond, Uniform, Crimson, Keen, Beret) { Eyes = Blue },
        new(Woman, Brown, Bun, White, Armour, Navy, Stern, Wrinkles | Earrings) { Trim = Steel, Build = 0.3f },
        new(Woman, 0xFFD0B8F0, Bald, 0xFF8C64CC, Robe, Ivory, Calm) { Kin = Kin.Seer, Eyes = Glow, Build = -0.8f },
        new(Man, Brown, Shaved, Black, Flight, Crimson, Bold, Helmet) { Beard = Beard.Goatee, Trim = Ivory, Build = 0.4f },
        new(Woman, Tan, Crest, Pink, Armour, Coal, Bold, Paint | Earrings) { Trim = Rust, Eyes = Honey },
        new(Man, Fair, Swept, Black, Uniform, Coal, Keen, Loupe) { Beard = Beard.Moustache, Build = -0.7f },
        new(Man, 0xFFA8845C, Bald, 0xFF5CA848, Robe, Leather, Kind, Wrinkles) { Kin = Kin.Tree, Beard = Beard.Full, Eyes = Honey,
            Build = 0.5f },
        new(Man, Tan, Parted, White, Coat, Navy, Sly, Earrings) { Beard = Beard.Stubble, Eyes = Blue, Trim = Steel, Build = -0.2f },
        new(Woman, Pale, Long, White, Flight, Slate, Keen, Scar) { Eyes = Glow, Trim = Ivory, Build = -0.6f },
        new(Woman, Olive, Bun, Black, Admiral, Crimson, Kind, Earrings | Headset),
        new(Man, 0xFFE88C58, Bald, 0xFF50306C, Armour, Plum, Keen) { Kin = Kin.Urchin, Eyes = Mint, Build = -0.9f },
        new(Man, Fair, Mane, Blond, Furs, Navy, Calm) { Beard = Beard.Full, Eyes = Blue, Build = 0.9f },
        new(Woman, Deep, Afro, Black, Admiral, Ivory, Kind, Earrings) { Eyes = Honey },
        new(Man, Olive, Curls, Chestnut, Armour, Ivory, Keen, Circlet) { Eyes = Glow, Build = 0.2f },
        new(Woman, 0xFFF8E4B0, Bob, 0xFFF4F0FF, Furs, Plum, Calm) { Kin = Kin.Moth, Eyes = Lilac, Build = -0.7f },
        new(Man, Tan, Crew, White, Admiral, Navy, Stern, Cap | Wrinkles) { Beard = Beard.Full, Eyes = Blue, Build = 1 },
    ];

    /// <summary>
    /// Keyed by the number that Speaker is asked for, with gaps: a number without an entry gets a
    /// stranger. An entry under 13 would never be found, because Speaker turns 13 into 0 before it
    /// looks here. Writing a key twice raises no error; the later entry simply replaces the earlier
    /// one.
    /// </summary>
    private static readonly Dictionary<int, Person> Speakers = new()
    {
        // The adjutant, the harbour master, her sister, the Gate Warden and Doyle
        [0] = new(Woman, Fair, Bob, Auburn, Uniform, Navy, Kind, Headset) { Eyes = Green },
        [1] = new(Man, Brown, Crew, Grey, Uniform, Teal, Calm, Cap | Wrinkles) { Beard = Beard.Moustache, Build = 0.7f },
        [2] = new(Woman, Fair, Ponytail, Auburn, Coat, Ochre, Bold, Goggles | Freckles) { Eyes = Green },
        [10] = new(Man, Steel, Bald, Gold, Admiral, Ivory, Calm) { Kin = Kin.Machine, Eyes = Glow },
        [11] = new(Man, Fair, Mane, Ginger, Coat, Coal, Bold, Bandana | Patch | Earrings) { Beard = Beard.Stubble, Trim = Crimson,
            Build = 0.6f },

        // The three camps, and the Rust Choir
        [33] = new(Man, Olive, Parted, Chestnut, Furs, Ochre, Glad) { Beard = Beard.Goatee, Build = 1 },
        [40] = new(Woman, Brown, Locks, Auburn, Armour, Forest, Keen, Paint) { Trim = Ivory },
        [42] = new(Woman, Pale, Long, Grey, Robe, Plum, Kind, Hood | Circlet) { Eyes = Honey },
        [34] = new(Man, 0xFFB06C44, Bald, Slate, Robe, Coal, Stern) { Kin = Kin.Machine, Eyes = Rust, Trim = Rust, Build = -0.6f },
    };

    /// <summary>The two that a new commander is offered.</summary>
    private static readonly Person[] Commanders =
    [
        new(Man, Olive, Swept, Chestnut, Uniform, Navy, Keen) { Beard = Beard.Short, Eyes = Blue, Build = 0.3f },
        new(Woman, Fair, Waves, Chestnut, Uniform, Crimson, Keen) { Eyes = Green },
    ];

    /// <summary>
    /// Since numbering starts at 1, this is also the last number that Captain answers from the
    /// table, so a loop over the captains must include it.
    /// </summary>
    public static int CaptainCount => Captains.Length;

    /// <summary>
    /// Number 1 is Captains[0]. Numbers outside the table, such as 0 or one past the end, fall
    /// through to Stranger, which sets the same Seed itself, so the Seed equals the number on both
    /// paths.
    /// </summary>
    public static Person Captain(int number) =>
        number >= 1 && number <= Captains.Length ? Captains[number - 1] with { Seed = number } : Stranger(number);

    /// <param name="mood">0 for the usual face.</param>
    public static Person Speaker(int number, int mood)
    {
        // The international builds ask for the adjutant by another number.
        number = number == 13 ? 0 : number;
        // A known speaker has a Seed of 200 plus the number, so 42 gives 242. An unknown one
        // becomes a stranger at 200 plus three times the number: 5 gives 215 and 6 gives 218.
        // Tripling keeps odd numbers odd, so they are still men, and sets neighbours three apart.
        // The mood is applied afterwards to either kind, and wraps round the list when it is too
        // large.
        var person = Speakers.TryGetValue(number, out var known) ? known with { Seed = 200 + number } : Stranger(200 + (number * 3));
        return mood == 0 ? person : person with { Mood = All[mood % All.Length] };
    }

    /// <summary>Odd numbers are men, even ones women.</summary>
    public static Person Commander(int number) =>
        number % 100 is 1 or 2 ? Commanders[(number % 100) - 1] with { Seed = 100 + (number % 100 * 7) } : Stranger(number);

    /// <summary>The lists are of different lengths, so that neighbours share next to nothing.</summary>
    private static Person Stranger(int number)
    {
        // Two numbers drive the choices below: the number itself and its half, which a woman and
        // the man after her share. Both 6 and 7 have turn 3, but 6 is a woman and 7 a man. Numbers
        // should be 0 or more, as a negative remainder is no index into a list.
        var (isMan, turn) = (number % 2 == 1, number / 2);
        // Number 7 shows the way: the skin index is 7 / 3 * 5 + 7 = 17, which wraps in a list of
        // seven to 3, Tan; turn 3 gives Parted and Grey; the outfit is (7 + 3) % 8 = 2; then come
        // Coal and Freckles. The division is in whole numbers, so the skin index jumps by six at
        // each multiple of 3 and by one otherwise. A value listed twice turns up more often. The
        // outfit is a bare enum number, so reordering Outfit would change what strangers wear.
        return new(
            isMan ? Man : Woman,
            Pick((number / 3 * 5) + number, Fair, Brown, Pale, Tan, Deep, Olive, Fair),
            isMan
                ? Pick(turn, Crew, Tousled, Locks, Parted, Bald, Curls, Mane, Crest, Swept, Shaved, Fringe)
                : Pick(turn, Long, Pixie, Ponytail, Afro, Bangs, Braid, Bob, Buns, Waves, Locks, Bun),
            isMan ? Pick(turn, Black, Blond, Chestnut, Grey, Black, Auburn, White)
                : Pick(turn, Black, Blond, Mint, Chestnut, Auburn, Black, White, Pink, Ginger),
            (Outfit)((number + turn) % 8),
            Pick(number, Navy, Forest, Rust, Plum, Ivory, Crimson, Teal, Coal, Ochre),
            All[number % All.Length],
            Pick(number, None, Headset, Scar, Earrings, Goggles, None, Glasses, Freckles, Paint, None, Loupe, Earrings, Patch))
        {
            // Number 7 goes on with a full beard, hazel eyes and gold trim. Build comes from a
            // generator of its own, made from this method's name and the number, so it does not
            // depend on who was made before; renaming the method would change the key and with it
            // the builds.
            Beard = isMan ? Pick(turn, Beard.None, Beard.Goatee, Beard.Stubble, Beard.Full, Beard.None, Beard.Short) : Beard.None,
            Eyes = Pick(number, Hazel, Blue, Hazel, Green, Honey),
            Trim = Pick(turn, Gold, Steel, Gold),
            Build = new Rng(nameof(Stranger), number).Range(-0.7f, 0.7f),
            Seed = number,
        };

        // The remainder lets an index run past the end of a list, which must not be empty. Adding,
        // removing or moving a choice changes which strangers get what, because only the position
        // counts.
        static T Pick<T>(int index, params T[] choices) => choices[index % choices.Length];
    }
}
