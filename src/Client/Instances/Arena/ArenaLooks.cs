/*
 * Puts a bracket into words and pictures for the entrances, the mode boxes and the box of rank
 * changes. It keeps no state of its own: names come from the config table, emblems from a fixed
 * array.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How the arena's boxes show brackets.</summary>
internal static class ArenaLooks
{
    private static readonly string[] Emblems = ["Symbol_Meteor_2", "Symbol_Flare_3", "Symbol_StarFourPoints_4", "Symbol_Orbit_6"];

    public static proto_short_user_name OwnName => new()
    {
        user_name = Common.userVo.my_user_name, user_nickname = Common.userVo.user_nickname,
        server_language = Common.userVo.server_language,
    };

    public static string NameOf(int bracket) => arena_service_config.GetObj(bracket).RankName;

    public static string DivisionOf(int bracket) => IncClass.Inter(Say.Division, NameOf(bracket));

    /// <summary>
    /// Brackets count from 1 and the array from 0, so bracket 1 takes index 0, and 5 or more takes
    /// the last emblem.
    /// </summary>
    public static string EmblemOf(int bracket) => Emblems[Math.Clamp(bracket, 1, Emblems.Length) - 1];

    /// <summary>Fills the labels of the part "arenaLimits" and the bracket's name and emblem beside them.</summary>
    public static void ShowBracket(Node box, proto_arena_service_info bracket)
    {
        box.Find<Label>("nameLab")!.Text = NameOf(bracket.interval);
        box.Find<Sprite>("emblemImg")!.PictureName = EmblemOf(bracket.interval);
        // Both limits are shown one lower than they are sent: a min_rank of 1001 reads 1000.
        box.Find<Label>("minNumLab")!.Text = $"{bracket.min_rank - 1}";
        box.Find<Label>("maxNumLab")!.Text = $"{bracket.max_rank - 1}";
        box.Find<Label>("maxPowerNumLab")!.Text = Figures.Whole(bracket.power);
    }
}
