using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Which scene is shown, and which comes next.</summary>
public static partial class Common
{
    public static string PreScence = "";
    public static string NowLoadScene = "City";
    public static string ReadyLoadScene = "";

    /// <summary>The window that was opened last.</summary>
    public static Node? NowWin;
}
