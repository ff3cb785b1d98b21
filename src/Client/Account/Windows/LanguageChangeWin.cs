/*
 * Lists six languages and switches to the confirmed one. A click only changes the buttons'
 * pictures, and these pictures are the window's sole record of the selection. confirmSetLanguage
 * reads it back from them, and doSetLanguage stores the language and restarts the scene or returns
 * to the login.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The choice of a language. From the login the game starts anew; from the game it goes back there and enters by itself.</summary>
public sealed class LanguageChangeWin : BaseUI
{
    private const string List = "languageListBox/languageListGridBox/languageList";

    [Child(List + "/languageCn/chooseBt")] private readonly Button cnBt = null!;
    [Child(List + "/languageTc/chooseBt")] private readonly Button tcBt = null!;
    [Child(List + "/languageEn/chooseBt")] private readonly Button enBt = null!;
    [Child(List + "/languageJp/chooseBt")] private readonly Button jpBt = null!;
    [Child(List + "/languageKr/chooseBt")] private readonly Button krBt = null!;
    [Child(List + "/languageRu/chooseBt")] private readonly Button ruBt = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    private Button[] Choices => [cnBt, tcBt, enBt, jpBt, krBt, ruBt];

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = confirmSetLanguage;
        foreach (var choice in Choices)
        {
            choice.Click = setLanguage;
            choice.PictureName = SpriteName.ChooseBtOff;
            if (CodeOf(choice) == Common.languageKey)
            {
                choice.PictureName = SpriteName.ChooseBtOn;
                // Moves the whole entry, which is the button's parent, to the front, so that the
                // current language heads the list.
                choice.Node.Parent!.MoveFirst();
            }
        }
    }

    /// <summary>
    /// The code comes from the entry's node name: "languageCn" gives "cn". Renaming a node
    /// therefore changes the language it stands for.
    /// </summary>
    private static string CodeOf(Button choice) => choice.Node.Parent!.Name.Replace("language", "").ToLowerInvariant();

    private static void doSetLanguage(string language)
    {
        Common.languageKey = language;
        Main.Instance.Stage.Preferences.Set(PrefsName.Language, Common.languageKey);
        if (LoginWin.Instance is not null)
        {
            Main.Instance.openScene(WinName.Main);
            return;
        }

        // Set before the return to the login, which is to enter the game again without the player.
        Common.isAutoLogin = true;
        IncClass.returnLoginWin(false);
    }

    private void setLanguage(Node go)
    {
        foreach (var choice in Choices)
        {
            choice.PictureName = SpriteName.Switch(choice.Node == go);
        }
    }

    private void confirmSetLanguage(Node go)
    {
        // Relies on one button showing ChooseBtOn, so whatever changes these pictures must leave
        // exactly one of them on.
        var chosen = CodeOf(Array.Find(Choices, choice => choice.PictureName == SpriteName.ChooseBtOn)!);
        // The current language needs no restart, so the window just closes; any other is stored
        // only after the player agrees.
        if (chosen == Common.languageKey)
        {
            closeWin();
        }
        else
        {
            IncClass.confirmWin(
                IncClass.Inter(Common.languageKey == LanguageKey.cn ? Say.AskLeaveChinese : Say.AskChangeLanguage), "@Change language",
                _ => doSetLanguage(chosen));
        }
    }
}
