namespace Voidrim.Engine.Skin;

/// <summary>The few words that widgets write by themselves. The game sets them in the player's language.</summary>
public static class Words
{
    public static string New { get; set; } = "New";

    public static string Level { get; set; } = "Lv";

    public static string Days { get; set; } = "d";

    public static string GoOn { get; set; } = "Tap to go on";
}
