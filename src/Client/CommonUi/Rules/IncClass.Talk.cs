namespace Voidrim.Client;

/// <summary>Hints that a person of the story gives.</summary>
public static partial class IncClass
{
    public static void tipTalkWin(int keyId) => Main.Open<TalkWin>().initData(keyId);

    public static void tipTalkWin(string str) => Main.Open<TalkWin>().initData(str);
}
