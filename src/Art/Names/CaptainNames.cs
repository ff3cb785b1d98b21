namespace Voidrim.Art.Names;

/// <summary>Captains, players' heads and the people who tell the story.</summary>
internal static class CaptainNames
{
    private const int Size = 128;
    private const int StorySize = 420;

    // The officer who guides new players has a headset and a friendly face.
    private const int Guide = 105;

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        // Players' heads are bare numbers: "10001".
        [""] = name => Bust(name[0], Size),
        ["Hero"] = name => Bust(name[0], Size),
        // "npc0_1" is the same person in another mood.
        ["npc"] = name => Bust(Guide + (name[0] * 13), StorySize, name[1]),
    };

    private static PictureRecipe Bust(int seed, int size, int mood = 0) =>
        Recipes.Square(size, pixels => Portrait.Draw(seed, pixels, mood: mood));
}
