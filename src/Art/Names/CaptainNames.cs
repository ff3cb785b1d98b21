namespace Voidrim.Art.Names;

/// <summary>Captains, players' heads and the people who tell the story.</summary>
internal static class CaptainNames
{
    private const int Size = 128;
    private const int StorySize = 420;

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        // Players' heads are bare numbers: "10001".
        [""] = name => Bust(name[0], Size),
        ["Hero"] = name => Bust(name[0], Size),
        ["npc"] = name => Bust(1000 + (name[0] * 10) + name[1], StorySize),
    };

    private static PictureRecipe Bust(int seed, int size) => Recipes.Square(size, pixels => Portrait.Draw(seed, pixels));
}
