namespace Voidrim.Client;

/// <summary>The dialogue window of the story.</summary>
public interface ITalk
{
    void initData(string text);
}

/// <summary>Hints that a person of the story gives.</summary>
public static partial class IncClass
{
    public static void tipTalkWin(int keyId) => tipTalkWin(Inter(keyId));

    public static void tipTalkWin(string str)
    {
        if (!Main.Instance.Stage.Layouts.HasPath(WinName.TalkWin))
        {
            tipWin(str);
            return;
        }

        Main.Instance.OpenWindow(WinName.TalkWin);
        Windows.Find<ITalk>(WinName.TalkWin)?.initData(str);
    }
}
