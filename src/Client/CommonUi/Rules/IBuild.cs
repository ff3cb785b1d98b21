using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A building of the player's city, as rules outside the city ask for it.</summary>
public interface IBuild
{
    /// <summary>Below 0 for a place that has still to be opened.</summary>
    long id { get; }

    /// <summary>Work that is going on; 0 for none.</summary>
    long missionId { get; }

    short buildId { get; }

    int buildSortId { get; }

    int lv { get; }

    int position { get; }

    /// <summary>Seconds that the work takes.</summary>
    int needTime { get; }

    /// <summary>Seconds that are left of it.</summary>
    int nowTime { get; }

    /// <summary>What the next level costs.</summary>
    int needGameMoney { get; }

    string buildName { get; }

    build_config? buildConfigVo { get; }
}

/// <summary>The city's buildings, filled by the city.</summary>
public static partial class Common
{
    public static List<IBuild> allBuildItemVos = [];

    /// <summary>Places of towers and modules.</summary>
    public static List<IBuild> allFortressBuildItemVos = [];
}
