using Voidrim.Art.People;

namespace Voidrim.Art.Names;

/// <summary>Captains, players' heads and the people who tell the story.</summary>
internal static class CaptainNames
{
    private const int Size = 128;
    private const int StorySize = 420;

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        // Players' heads are bare numbers: "10001".
        [""] = name => Recipes.Square(Size, size => Portrait.Framed(Cast.Commander(name[0]), size)),
        ["Hero"] = name => Recipes.Square(Size, size => Portrait.Bust(Cast.Captain(name[0]), size)),
        ["BigHero"] = name => Recipes.Sized(480, 560, (width, height) => Portrait.HalfLength(Cast.Captain(name[0]), width, height)),
        // "npc0_1" is the same person in another mood.
        ["npc"] = name => Recipes.Square(StorySize, size => Portrait.HalfLength(Cast.Speaker(name[0], name[1]), size, size)),
    };
}
