using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Leading the player to a window or a building. What is to open waits in <see cref="Common"/> until the scene that it belongs to is
/// there; city and map then call <see cref="autoOpenWin"/>.
/// </summary>
public static partial class IncClass
{
    public static void autoOpenWin()
    {
        if (Common.autoOpenBuildId > 0 && isShown(WinName.CityWin))
        {
            // Only once: the city calls this with each list of its buildings.
            var buildId = (short)Common.autoOpenBuildId;
            Common.autoOpenBuildId = 0;
            if (checkBuildIsUnlock(buildId))
            {
                CityWin.Instance?.showBuilding(buildId);
            }
        }

        // The map may call while the way to a building still leads into the city.
        var isOnWay = Common.autoOpenWin == WinName.CityWin && Common.autoOpenBuildId > 0 && !isShown(WinName.CityWin);
        if (Common.autoOpenWin.Length == 0 || isOnWay)
        {
            return;
        }

        var name = Common.autoOpenWin;
        Common.autoOpenBuildId = 0;
        Common.autoOpenWin = "";
        if (name != WinName.CityWin)
        {
            Main.Instance.OpenWindow(name);
        }
    }

    /// <summary>
    /// Leaves all windows for a building of the city, and offers what can be done with it. Whoever was preparing a battle has left that.
    /// </summary>
    public static void openBuildLvBox(int buildSortId)
    {
        closeAllWin();
        Common.battleType = BattleType.None;
        Common.autoOpenWin = WinName.CityWin;
        Common.autoOpenBuildId = buildSortId;
        OpenInCity();
    }

    /// <summary>Sets a building's upgrade as what the city opens next.</summary>
    internal static void prepareBuildUp(int buildId)
    {
        Common.autoOpenWin = WinName.CityWin;
        Common.autoOpenBuildId = buildId;
        Common.isTipBuildUpButton = true;
    }

    /// <summary>Goes to a building and points at the button that raises it.</summary>
    internal static void gotoBuildUp(int buildId)
    {
        prepareBuildUp(buildId);
        OpenInCity();
    }

    /// <summary>Whether a building stands, or can be raised. If not, the player is shown what it needs.</summary>
    public static bool checkBuildIsUnlock(short buildId)
    {
        if (Common.allBuildItemVos.Find(build => build.buildId == buildId) is not { } build)
        {
            return false;
        }

        if (build.lv != 0 || build.id != 0)
        {
            return true;
        }

        if (build.buildConfigVo is { Need_Build_Id: > 0 } row)
        {
            tipBuildCondition(build_config.GetObj((short)row.Need_Build_Id).BuildSortId, row.NeedUserLv);
            CityWin.Instance?.showBuilding(row.Need_Build_Id);
        }

        return false;
    }

    /// <summary>Says that a kind of building is needed at a level.</summary>
    public static void tipBuildCondition(int buildId, int needLv) => tipTextWin(getBuildCondition(buildId, needLv));

    public static string getBuildCondition(int buildId, int needLv) =>
        Inter(Say.NeedsBuildingLevel, build_sort_config.GetObj((short)buildId).Name, needLv);

    /// <summary>Asks where on the map a task can be done; the answer takes the player there.</summary>
    public static void findTaskMapRes(int taskId) => Net.send(new send_get_goods_x_y { task_id = taskId });

    /// <summary>How many places of the city are being worked on.</summary>
    public static int getBuildingMissionNum() =>
        Common.buildFortressVos.Sum(build => build.posi_list.Count(place => place.mission_id > 0))
        + Common.allBuildItemVos.Count(build => build.missionId > 0);

    /// <summary>Goes to the city and opens the pending window there.</summary>
    private static void OpenInCity()
    {
        if (isShown(WinName.CityWin))
        {
            autoOpenWin();
        }
        else
        {
            SysWin.Instance?.goCity(null);
        }
    }
}
