namespace Voidrim.Tables;

public sealed partial class talk_config
{
    /// <summary>Each commander has one of so many.</summary>
    public const int Voices = 5;

    public static readonly string[] Languages = ["en", "cn", "tc", "jp", "kr", "ru"];

    private static readonly RowIndex<string, talk_config> ByEnglish = new(() => GetList(), row => row.En);

    public static List<talk_config> On(string cue) => [.. GetList().Where(row => row.Cue == cue)];

    /// <summary>Saves know a line by its English.</summary>
    public static talk_config? Saying(string english) => ByEnglish.First(english);

    public string In(string language) => language switch { "cn" or "ch" => Cn, "tc" => Tc, "jp" => Jp, "kr" => Kr, "ru" => Ru, _ => En };
}
