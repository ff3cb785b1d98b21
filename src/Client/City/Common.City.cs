namespace Voidrim.Client;

/// <summary>The home city.</summary>
public static partial class Common
{
    /// <summary>The building that the next window is about.</summary>
    public static Build? nowBuild;
}
