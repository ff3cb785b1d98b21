using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The city's buildings, filled by the city.</summary>
public static partial class Common
{
    public static List<Build> allBuildItemVos = [];

    /// <summary>Places of towers and modules.</summary>
    public static List<Build> allFortressBuildItemVos = [];
}
