using Voidrim.Art.Sound;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Everything that the client's stage needs: its pictures, sounds, layouts, texts and tables.</summary>
public static class Game
{
    public const string Name = "Voidrim";

    /// <summary>
    /// Lets a guest whose password is lost into a world on this machine again: the one of that name, or the first if the name is lost too.
    /// Null if there is no such world.
    /// </summary>
    public static Func<string, (string Account, string Password)?>? ReadmitGuest { get; set; }

    /// <summary>
    /// Finds the world anew in which a second player is: it has another address after each start of the game that runs it. Null for others.
    /// </summary>
    public static Action? FindWorld { get; set; }

    /// <summary>Where a world on this machine writes the codes that it cannot send; null if there is no such world.</summary>
    public static string? CodesFile { get; set; }

    /// <param name="dataFolder">Where preferences and secrets are kept; null to forget them.</param>
    /// <param name="cacheFolder">Where finished pictures are kept; null to draw them anew.</param>
    /// <param name="hasSound">Sounds and music are composed while the game plays: whoever listens to none should not pay for it.</param>
    public static Stage MakeStage(Desktop desktop, string? dataFolder = null, string? cacheFolder = null, bool hasSound = false)
    {
        return MakeStage(desktop, MakePictures(cacheFolder), new Layouts(typeof(Game).Assembly) { Texts = WordsOf }, dataFolder, hasSound);
    }

    /// <param name="cacheFolder">Where finished pictures are kept; null to draw them anew.</param>
    public static PictureStore MakePictures(string? cacheFolder = null)
    {
        var pictures = new PictureStore(cacheFolder);
        pictures.Add(new SkinNames());
        pictures.Add(new ArtPictures());
        return pictures;
    }

    /// <summary>The same with what an earlier stage has already made.</summary>
    public static Stage MakeStage(Desktop desktop, PictureStore pictures, Layouts layouts, string? dataFolder = null, bool hasSound = false)
    {
        var preferences = dataFolder is null ? new Preferences() : new Preferences(Path.Combine(dataFolder, "preferences"));
        var stage = new Stage(pictures, layouts)
        {
            Desktop = desktop,
            Preferences = preferences,
            Secrets = dataFolder is null ? new SecretStore() : new SecretStore(dataFolder),
            Sounds = hasSound ? new SoundMixer(new ArtSounds(), new Limiter().Apply) : new SoundMixer(),
        };
        if (dataFolder is not null)
        {
            TellOfDamage(stage, dataFolder);
        }

        TableSource.Current = new TableSource
        {
            Language = () => Common.languageKey,
            UpdatedText = name => Common.IsLoadLocalConfigVer == 0 ? preferences.GetText(name) : null,
            Log = Log.Error,
            Tip = text => stage.Post(() => IncClass.tipWin(text)),
        };
        Names.Translate = name => IncClass.getInterLanguageReturnKey(name, is_no_key: false);
        return stage;
    }

    private static void TellOfDamage(Stage stage, string folder)
    {
        void Tell(int text) => stage.Post(() => SaveNoticeWin.Show(stage, text, folder));
        stage.Secrets.Lost += () => Tell(Say.LoginsDamaged);
        stage.Secrets.Locked += () => Tell(Say.LoginsLocked);
        if (stage.Preferences.WasDamaged || stage.Secrets.WereDamaged)
        {
            Tell(Say.LoginsDamaged);
        }
    }

    /// <summary>What a layout says in the player's language: "#476" is a numbered text, "@Cancel" a word.</summary>
    public static string WordsOf(string key)
    {
        if (key[0] == '#')
        {
            return IncClass.Inter(int.Parse(key.AsSpan(1)));
        }

        var word = key[1..];
        if (font_config.Translate($"words_text_{word}") is { Length: > 0 } translated)
        {
            return translated;
        }

        Log.WarnOnce($"The word \"{word}\" has no translation");
        return word;
    }
}
