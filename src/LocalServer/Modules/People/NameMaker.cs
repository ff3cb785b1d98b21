/*
 * Makes up names from fixed lists and checks them against portraits. Full and AnyKind pick through
 * Any with the caller's generator, so a generator with the same seed yields the same names.
 * Nothing is remembered between calls, so names can repeat. Suits works from the finished text
 * alone, by how it begins.
 */
namespace Voidrim.LocalServer;

/// <summary>Names as people choose them: their own, a part of it, or a handle.</summary>
internal static class NameMaker
{
    private static readonly string[] Firsts =
    [
        "Ada", "Amara", "Anouk", "Arjun", "Bren", "Carmen", "Cato", "Chidi", "Dara", "Diego", "Elif", "Eno", "Farah", "Finn", "Gala",
        "Hale", "Hana", "Ilya", "Imani", "Ivo", "Jin", "Joao", "Juno", "Kenji", "Kira", "Lars", "Leila", "Luca", "Malik", "Marta", "Mei",
        "Mira", "Nadia", "Nils", "Omar", "Orla", "Piet", "Priya", "Rafa", "Rhea", "Sana", "Sven", "Tariq", "Tove", "Vera", "Yuna", "Zofia",
        "Zuri",
    ];

    /// <summary>How names begin that tell who bears them. The rest suit anybody.</summary>
    private static readonly string[] Men =
    [
        "Arjun", "Cato", "Chidi", "Dad on Duty", "Diego", "Finn", "Ilya", "Ivo", "Joao", "Kenji", "Lars", "Luca", "Malik", "Nils", "Omar",
        "Piet", "Rafa", "Sven", "Tariq", "Uncle",
    ];

    /// <summary>
    /// Entries are compared with the start of a name, so "Grandma" also covers "Grandma Flak". A
    /// first name or handle that tells who bears it needs an entry here or among the men; otherwise
    /// it goes with any portrait.
    /// </summary>
    private static readonly string[] Women =
    [
        "Ada", "Amara", "Anouk", "Carmen", "Elif", "Farah", "Gala", "Grandma", "Hana", "Imani", "Iron Auntie", "Juno", "Kira", "Leila",
        "Marta", "Mei", "Mira", "Nadia", "Orla", "Priya", "Rhea", "Sana", "Tove", "Vera", "Yuna", "Zofia", "Zuri",
    ];

    /// <summary>
    /// No entry may be empty, since AnyKind takes the first letter of one as an initial.
    /// </summary>
    private static readonly string[] Lasts =
    [
        "Adeyemi", "Ashdown", "Baptiste", "Brandt", "Calder", "Castro", "Demir", "Dorne", "Falk", "Grieve", "Haddad", "Holt", "Ito",
        "Keller", "Kovac", "Lorne", "Marsh", "Mbeki", "Moreau", "Nair", "Norde", "Novak", "Okafor", "Park", "Quill", "Reyes", "Rook",
        "Sayer", "Sokol", "Tanaka", "Thorne", "Vance", "Varga", "Weir", "Yarrow", "Zhou",
    ];

    /// <summary>
    /// Used exactly as spelled, small letters included.
    /// </summary>
    private static readonly string[] Handles =
    [
        "Night Shift", "teabag", "Old Badger", "Second Breakfast", "moonmoth", "Not a Pirate", "Captain Obvious", "lowbattery",
        "Grandma Flak", "Tin Sparrow", "oops", "Space Plumber", "Marmalade", "quietstorm", "Uncle Torpedo", "Last Biscuit", "Rustbucket",
        "fernweh", "Sleepy Otter", "BackIn5", "Dust Bunny", "Iron Auntie", "pocketlint", "Slow Comet", "Two Left Wings", "Pepper",
        "voidgoose", "Lucky Seven", "Dad on Duty", "Cold Coffee", "Magpie", "starling", "El Faro", "Kapitan Keks", "Petit Ours",
        "Northbound", "Wombat", "just mining", "Big Dipper", "Paper Moon",
    ];

    /// <summary>As a captain would sign.</summary>
    public static string Full(Random random) => $"{Any(Firsts, random)} {Any(Lasts, random)}";

    /// <summary>
    /// Of twenty draws eight give a full name, six a handle, and two each a single name, a first
    /// name with an initial such as "Mira H.", and a small-lettered one with a number from 70 to
    /// 99, such as "mira84". The arms are tried from the top, so each bound must be higher than the
    /// one before.
    /// </summary>
    public static string AnyKind(Random random) => random.Next(20) switch
    {
        < 8 => Full(random),
        < 14 => Any(Handles, random),
        < 16 => Any(random.Next(2) == 0 ? Firsts : Lasts, random),
        < 18 => $"{Any(Firsts, random)} {Any(Lasts, random)[0]}.",
        _ => $"{Any(Firsts, random).ToLowerInvariant()}{random.Next(70, 100)}",
    };

    /// <summary>Whether a portrait can be of somebody with a name: odd ones show men, even ones women.</summary>
    public static bool Suits(string name, int portrait) =>
        !Array.Exists(portrait % 2 == 0 ? Men : Women, start => name.StartsWith(start, StringComparison.OrdinalIgnoreCase));

    /// <summary>The first four letters, in capitals.</summary>
    public static string CodeNameOf(string name) => string.Concat(name.Where(char.IsAsciiLetterOrDigit).Take(4)).ToUpperInvariant();

    /// <summary>
    /// Each entry is equally likely, so one listed twice would come up twice as often.
    /// </summary>
    private static string Any(string[] names, Random random) => names[random.Next(names.Length)];
}
