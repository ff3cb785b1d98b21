using System.Text.Json;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>From the start-up file to the first window.</summary>
public sealed partial class Main
{
    /// <summary>The language that the player has chosen, else the system's.</summary>
    public static string LanguageOf(Stage stage)
    {
        var chosen = stage.Preferences.GetText(PrefsName.Language);
        return LanguageKey.All.Contains(chosen) ? chosen : SystemLanguages.KeyOf(SystemLanguages.Find(stage.Desktop.Language));
    }

    private void loadConfig()
    {
        Data.clearCache();
        StartUpFile.Load(Data.getFilePath(Settings.Current.StartUpFile));
        LoginWin.PrepareTitle(Stage.Pictures);

        // What an earlier version has downloaded must be gone before the first table is read.
        CheckVersion();
        ChooseLanguage();
        ChooseBackEnd();
        font_config.GetList(isRef: true, suffix: Common.languageKey);
        Common.funList = [.. unlock_fun_config.GetList().Select(row => new Fun
        {
            funId = row.FunId, funName = row.FunName, funIcon = row.FunIcon, isShowTip = row.IsShow,
        })];

        loadKeyWord();
        StartPlatform();
        Run(loadServerLanguage());
        showLoginWin();
    }

    private void ChooseLanguage()
    {
        Common.languageKey = LanguageOf(Stage);
        Common.systemLanguageKey = language_key_config.GetList()
            .FirstOrDefault(row => row.key == SystemLanguages.NumberOf(Stage.Desktop.Language))?.name ?? Common.systemLanguageKey;
    }

    /// <summary>Before a second player logs in: the game that runs his world may have been started again, at another address.</summary>
    internal static void FindWorld()
    {
        if (Game.FindWorld is not null)
        {
            ChooseBackEnd();
        }
    }

    /// <summary>Each region has hosts of its own.</summary>
    private static void ChooseBackEnd()
    {
        Game.FindWorld?.Invoke();
        var (build, settings) = (Common.AppKeyId, Settings.Current);
        (Common.URLHead, Common.DomainNameArr, Common.appLanguage) =
            AppKey.Voidrim_JP.Contains(build) ? (settings.URL_JP, $"{settings.URL_JP}|{settings.URL_Bak_JP}", LanguageKey.jp)
            : AppKey.Voidrim_Inter.Contains(build) ? (settings.URL_EN, $"{settings.URL_EN}|{settings.URL_Bak_EN}", LanguageKey.en)
            : AppKey.Voidrim_CN.Contains(build) ? (settings.URL_CN, $"{settings.URL_CN}|{settings.URL_Bak_CN}", LanguageKey.cn)
            : (settings.URL_EN, settings.URL_EN, Common.appLanguage);
        Common.setHttp();

        // It stays when the login changes the host, and the login's answer may name another.
        Common.ShareUrl = Common.PublicHead + "vela_share/index.html?share_player_id={0}";
    }

    private void CheckVersion()
    {
        var preferences = Stage.Preferences;
        var isNew = preferences.GetText(PrefsName.PreAppVer) != Common.Ver;
        if (isNew || Common.IsLoadLocalConfigVer == 1)
        {
            Data.clearConfig(preferences);
            preferences.Set(PrefsName.PreAppVer, Common.Ver);
            preferences.Set(PrefsName.UploadVer, Common.IsLoadLocalConfigVer == 1 ? 0 : StartUpFile.TableVersion);
        }
    }

    private static void loadKeyWord()
    {
        var path = Data.getFilePath("keyword.txt");
        try
        {
            ReplaceKey.keyList = File.ReadAllText(path).Split('|');
        }
        catch (IOException error)
        {
            Log.Error($"Reading {path}", error);
        }
    }

    /// <summary>Loads the translated names of servers in the background; the start does not wait for them.</summary>
    private IEnumerator<Wait> loadServerLanguage()
    {
        var request = BackEnd.Ask(Common.GetServerLanguageUrl);
        yield return Wait.For(request);
        if (request.Result.Error is { } error)
        {
            Log.Warn($"The servers' names: {error}");
            yield break;
        }

        try
        {
            var names = JsonSerializer.Deserialize<List<ServerLanguage?>>(request.Result.Body) ?? [];
            Data.serverLanguage = [.. names.OfType<ServerLanguage>()];
        }
        catch (JsonException)
        {
            Log.Warn("The servers' names can't be read");
        }
    }

    private void showLoginWin()
    {
        OpenWindow(Stage.Preferences.GetInt(PrefsName.IsFirstRun) == 1 ? WinName.LoginWin : WinName.CGACT);
        Repeat(1, sysTime, first: 1);
        Repeat(BetweenGains, goodsMovie);
    }
}
