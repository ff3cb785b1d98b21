namespace Voidrim.Content;

/// <summary>The languages that every text of the game exists in.</summary>
internal static class Languages
{
    public static readonly string[] All = ["en", "cn", "tc", "jp", "kr", "ru"];
}
