using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The home city.</summary>
public static partial class Common
{
    /// <summary>Filled by the city when it is shown.</summary>
    public static List<Build> allBuildItemVos = [];

    /// <summary>Places of towers and modules.</summary>
    public static List<Build> allFortressBuildItemVos = [];

    /// <summary>The building that the next window is about.</summary>
    public static Build? nowBuild;

    /// <summary>The towers that stand, and how many there may be.</summary>
    public static List<proto_build_info> buildFortressVos = [];
    public static int maxTowerNum;

    public static List<proto_build_info> buildModuleVos = [];
}
