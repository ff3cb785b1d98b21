namespace Voidrim.Client;

/// <summary>Asking the player. Every question names the <see cref="Deed"/> that its answer does.</summary>
public static partial class IncClass
{
    public static ConfirmWin confirmWin(string text, Deed deed, ConfirmWin.ConfirmClick callBack, object? arg = null) =>
        OpenAtOnce<ConfirmWin>().show(text, deed, callBack, null, arg);

    public static void confirmWin(
        string text, Deed deed, ConfirmWin.ConfirmClick callBack, ConfirmWin.CancelClick? cancelCallBack, object? arg = null) =>
        OpenAtOnce<ConfirmWin>().show(text, deed, callBack, cancelCallBack, arg);

    /// <summary>
    /// The same with a tick not to be asked again. A player who has set it once is not asked: the answer counts as given.
    /// </summary>
    /// <param name="prefsName">The preference of the question, ending with the player's id.</param>
    /// <returns>Null if there was no need to ask.</returns>
    public static ConfirmWin? confirmWin(string text, Deed deed, ConfirmWin.ConfirmClick callBack, string prefsName, object? arg = null)
    {
        if (prefsName.Length > 0 && Main.Instance.Stage.Preferences.GetInt(prefsName) != 0)
        {
            callBack(arg);
            return null;
        }

        return OpenAtOnce<ConfirmWin>().show(text, deed, callBack, null, arg, prefsName);
    }

    /// <summary>For what can't be undone: the player must type the answer.</summary>
    public static void confirmYesWin(string text, Deed deed, ConfirmWin.ConfirmClick callBack, object? arg = null) =>
        OpenAtOnce<ConfirmYesWin>().show(text, deed, callBack, arg);
}
