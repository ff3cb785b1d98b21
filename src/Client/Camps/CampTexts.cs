/*
 * Turns a fortress's state, its picture, a map cell and a league into what the camp windows
 * display, so that they all write these the same way.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What several windows of the camps write alike.</summary>
internal static class CampTexts
{
    /// <summary>
    /// The states are one text split at '|', and the state number picks the piece: of "A|B|C",
    /// state 1 gives "B". A number outside the list gives an empty string.
    /// </summary>
    public static string StateOf(proto_world_camp_fort_info fortress) =>
        IncClass.Inter(Say.FortressStates).Split('|').ElementAtOrDefault(fortress.state) ?? "";

    public static string PictureOf(proto_world_camp_fort_info fortress) => fortress.state == FortressState.Destroyed
        ? $"Camp_Ruin_{fortress.world_camp_id}"
        : world_camp_config.GetObj(fortress.world_camp_id).FortressImg;

    public static string CellOf(int x, int y) => $"{IncClass.showMapLocationX(x)},{IncClass.showMapLocationY(y)}";

    /// <summary>Fills a label of the part "leagueName".</summary>
    public static void ShowLeague(Label label, proto_short_guild_info league) =>
        LeagueSign.Show(league, label, label.Node.Find<Sprite>("leagueIconImg")!);
}
