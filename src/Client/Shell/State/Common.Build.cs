namespace Voidrim.Client;

/// <summary>The build: its version, channel and what that switches on.</summary>
public static partial class Common
{
    public static string Ver = "0.0.0";
    public static string AppKeyId = "Voidrim_1";
    public static int PlatCode;
    public static int CPSCode;
    public static int QuickPlatCode;
    public static string ChanelIdAD = "";
    public static string ChanelId = "";
    public static int IsLoadLocalConfigVer;
    public static bool IsTest;
}
