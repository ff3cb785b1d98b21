using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Telling the player something: the outcome of a request, a refusal, a short notice.</summary>
public static partial class IncClass
{
    /// <summary>Whether a request succeeded. If not, the player learns why: a refusal is the number of its text.</summary>
    public static bool getBackResult(int result)
    {
        if (result != 0)
        {
            tipTextWin(result);
        }

        return result == 0;
    }

    /// <summary>For a window that has shown a change ahead of the server's answer.</summary>
    public static void askAgainIfRefused(int result, ushort request)
    {
        if (!getBackResult(result))
        {
            Net.send(request);
        }
    }

    /// <summary>For replies that nobody handles: a refusal is shown all the same.</summary>
    public static void getResult(IRecord? obj)
    {
        if (obj is IResult { result: > 0 } reply)
        {
            tipTextWin(reply.result);
        }
    }

    /// <summary>
    /// A line near the top that goes by itself, red unless it is said to be good news. A new one takes the place of the old.
    /// </summary>
    public static void tipTextWin(int keyId, TipKind kind = TipKind.Refusal)
    {
        if (keyId != Say.NothingAnswersRequest || Common.IsTest)
        {
            tipTextWin(Inter(keyId), kind);
        }
    }

    public static void tipTextWin(string text, TipKind kind = TipKind.Refusal) => OpenAtOnce<WordTipWin>().show(text, kind);

    /// <summary>A message box that the player closes.</summary>
    public static void tipWin(int keyId) => tipWin(Inter(keyId));

    public static void tipWin(string text) => OpenAtOnce<TipWin>().show(text);

    /// <summary>Name and description of a picture while it is pressed; its data holds the number of the text "name|description".</summary>
    public static void desTipWin(Node go, bool s) => desTipWin(go.Get<ItemData>()?.id ?? 0, s);

    /// <param name="keyId">A text of the form "title|description".</param>
    /// <param name="values">What the description takes.</param>
    public static void desTipWin(int keyId, bool s, params ReadOnlySpan<object?> values)
    {
        if (!s)
        {
            Windows.Find<DesTipWin>()?.closeWin();
        }
        else if (keyId > 0 && Inter(keyId).Split('|') is [var name, var description, ..])
        {
            OpenAtOnce<DesTipWin>().initData(name, values.IsEmpty ? description : stringFormat(description, values));
        }
    }

    /// <summary>The help of a window, or of a box in it.</summary>
    public static void showHelpWin(string __winName, string __boxName) => OpenAtOnce<HelpWin>().initData(__winName, __boxName);

    /// <summary>The one open window of a class, or a new one. Such small windows do not count as the window that was opened last.</summary>
    private static T OpenAtOnce<T>()
        where T : WindowBase, new() => Windows.Find<T>() ?? Main.Instance.Stage.Layouts.Create<T>(Main.Instance.Node);
}
