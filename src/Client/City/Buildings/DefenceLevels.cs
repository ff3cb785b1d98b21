using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Kinds of tower and sockets for modules rise alike, and never past the city defence.</summary>
internal static class DefenceLevels
{
    public static Build? CityDefence => Common.allBuildItemVos.Find(build => build.buildId == BuildId.CityDef);

    public static bool HasNext(proto_build_info data) => build_up_config.Of(data.build_sort_id, data.lv + 1) is not null;

    public static bool IsCapped(proto_build_info data) => data.lv >= CityDefence?.lv;

    /// <summary>Says what opens a kind or a socket.</summary>
    public static string ConditionOf(build_config row) =>
        IncClass.getBuildCondition(build_config.GetObj((short)row.Need_Build_Id).BuildSortId, row.NeedUserLv);

    /// <summary>Asks for the next level, or shows what is missing.</summary>
    public static void sendBuildUp(proto_build_info data)
    {
        if (IsCapped(data))
        {
            IncClass.tipTextWin(Say.RaiseCityDefenceFirst);
        }
        else if (IncClass.checkResources(data.need_game_money, data.need_met, data.need_par))
        {
            Net.send(new send_build_up { build_id = data.build_id });

            // The next level has another price.
            Main.Instance.Stage.Input.PauseSeries();
        }
    }

    public static void gotoCityDefence() => IncClass.gotoTask(TaskSort.RaiseBuilding, BuildId.CityDef, 0);
}
