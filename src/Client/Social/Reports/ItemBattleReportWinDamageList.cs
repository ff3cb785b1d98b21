/*
 * Shows one player's place, league and total damage in the ranking that showBattleReport sorts,
 * and opens that player's ships on a click.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player in the ranking by damage.</summary>
public sealed class ItemBattleReportWinDamageList : Component
{
    [Child("rankNumLab")] private readonly Label rankNumLab = null!;
    [Child("userNameLab")] private readonly Label userNameLab = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("resultNumLab")] private readonly Label resultNumLab = null!;
    [Child("lookBt")] private readonly Button lookBt = null!;

    /// <summary>
    /// Also the sort key of the ranking, so the order and the number shown always agree. Each value
    /// is widened to long before adding, so that the sum cannot overflow an int.
    /// </summary>
    public static long DamageOf(proto_user_report_info user) => user.harm_list.Sum(ship => (long)ship.atk_harm);

    public void initData(proto_user_report_info user, int rank, string leagueName, bool isFoe)
    {
        rankNumLab.Text = $"{rank}";
        userNameLab.Text = IncClass.getUserName(user.short_user_name);
        leagueNameLab.Text = leagueName;
        resultNumLab.Text = Figures.Whole(DamageOf(user));
        // The window is looked up at the time of the click; if it is no longer found, nothing
        // happens.
        lookBt.Click = _ => BattleReportWin.Instance?.showDamageInfo(user, isFoe);
    }
}
