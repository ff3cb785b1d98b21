/*
 * Fills the report of a whole battle and the tables that open from it. showBattleReport turns
 * leagues or single players into sides, marks victory or defeat, shows the player's own gains
 * after a live battle and ranks everybody by damage. A row of that ranking, or the damage button
 * of the player's own report, leads to showDamageInfo with one player's ships. The plunder button
 * sends a request whose answer reaches getResourceInfo through requestData. The waiting box, the
 * plunder button and the reward list are shared with the other half of the class.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The sides of a battle, and the tables that tell why it went as it did: damage by player and by ship, and plunder.</summary>
public sealed partial class BattleReportWin
{
    [Child("gvgReportPanel")] private readonly Node gvgReportPanel = null!;
    [Child("gvgReportPanel/dialogTitle")] private readonly Label titleLab = null!;
    [Child("gvgReportPanel/btList/btBox1")] private readonly Node rankingBtBox = null!;
    [Child("gvgReportPanel/btList/btBox1/damageBt")] private readonly Button rankingBt = null!;
    [Child("gvgReportPanel/gvgReportListBox/gvgReportGridBox/gvgReportList")]
    private readonly Grid<ItemGvgReportList> gvgReportList = null!;
    [Child("gvgReportPanel/ownGoodsBox")] private readonly Node ownGoodsBox = null!;
    [Child("gvgReportPanel/ownGoodsBox/ownGoodsListBox/ownGoodsListGridBox/ownGoodsList")]
    private readonly Grid<ItemGoods> ownGoodsList = null!;
    [Child("gvgReportPanel/ownGoodsBox/ownExpLab")] private readonly Label ownExpLab = null!;
    [Child("damageBox")] private readonly Node damageBox = null!;
    [Child("damageBox/damageGridBox/damageList")] private readonly Grid<ItemBattleReportWinDamageList> damageList = null!;
    [Child("damageInfoBox")] private readonly Node damageInfoBox = null!;
    [Child("damageInfoBox/damageInfoGridBox/damageInfoList")]
    private readonly Grid<ItemBattleReportWinDamageInfoList> damageInfoList = null!;
    [Child("resourceBox")] private readonly Node resourceBox = null!;
    [Child("resourceBox/resourceGridBox/resourceList")] private readonly Grid<ItemBattleReportWinResourceList> resourceList = null!;

    public void showDamageInfo(proto_user_report_info user, bool isFoe = false)
    {
        damageInfoBox.Active = true;
        // Row keys are places in the list, so 0 stands for a different ship once another player is
        // opened; that is why the reset comes before the fill.
        damageInfoList.Reset();
        // Index() runs before the sort, so each ship keeps its place in harm_list and CaptainOf
        // can use it in rig_list. With A at 10% and B at 40%, B is shown first but still looks at
        // rig_list[1]. A place past the end, a different rig_id there or a missing hero_info gives
        // no captain.
        damageInfoList.Fill(
            user.harm_list.Index().OrderByDescending(ship => ship.Item.atk_rate),
            (row, ship) => row.initData(ship.Item, CaptainOf(ship), isFoe),
            ship => ship.Index);

        // Both lists have the ships in the same order.
        proto_hero_info? CaptainOf((int Index, proto_report_rig_info Item) ship) =>
            user.rig_list.ElementAtOrDefault(ship.Index) is { hero_info: { } captain } card && card.rig_id == ship.Item.rig_id
                ? captain : null;
    }

    /// <summary>
    /// Runs once from OnCreate. The click of damageBt is set in showMyBattleReport instead, because
    /// it needs the player's own report.
    /// </summary>
    private void BindTables()
    {
        rankingBt.Click = _ => damageBox.Active = true;
        resBt.Click = _ => Net.send(new send_get_plunder_report { is_index = Common.isIndex, battle_id = Common.battleId });
        damageInfoList.EmptyHint = damageInfoBox.Find("noShipsLab");
        ownGoodsList.EmptyHint = ownGoodsBox.Find("ownGoodsListNone");
        resourceList.EmptyHint = resourceBox.Find("noPlunderLab");
    }

    private void showBattleReport(proto_report_info? report)
    {
        // Without a report nothing is switched, so a waiting box that is showing stays, and Resume
        // can still ask again.
        if (report is null)
        {
            return;
        }

        waitBox.Active = false;
        gvgReportPanel.Active = true;
        rankingBtBox.Active = IsLive;
        titleLab.Text = ReportTexts.TitleOf(report);
        // A report without leagues makes each player a side of their own.
        var sides = report.guild_list.Count == 0
            ? report.user_list.ConvertAll(user => ReportSide.Of(user, report))
            : report.guild_list.ConvertAll(league => ReportSide.Of(league, report));
        gvgReportList.Fill(
            sides.OrderByDescending(side => side.IsOurs), (row, side) => row.initData(side, report.is_draw), side => side.Name);
        var isWon = sides.Exists(side => side is { IsOurs: true, IsWin: true });
        gvgReportPanel.Find("winImg")!.Active = isWon && !report.is_draw;
        // Defeat needs a side of ours: a spectator with no side in the battle sees neither
        // picture, and nor does anybody after a draw.
        gvgReportPanel.Find("lostImg")!.Active = !isWon && !report.is_draw && sides.Exists(side => side.IsOurs);
        if (!report.is_draw && isWon)
        {
            Celebrate(SoundName.Win_GVG);
        }

        // Gains are shown only after a live battle, and only to a player who is listed in it.
        if (IsLive && report.user_list.Find(user => user.user_id == Common.userId) is { } own)
        {
            ownGoodsBox.Active = true;
            // The first captain's figure stands for all of them; with no captains, or with 0 for
            // the first, the line stays empty.
            ownExpLab.Text = own.hero_list is [{ exp: > 0 } captain, ..]
                ? IncClass.stringFormat(Game.WordsOf("@Each captain: EXP+{0}"), Figures.Whole(captain.exp)) : "";
            ShowRewards(own.goods_list, ownGoodsList);
            ownGoodsBox.Find<Label>("ownGoodsListNone")!.Text = ReportTexts.WithoutGains(own);
        }

        // Here Index() follows the sort, so it gives the rank. Damage of 500, 900 and 500 becomes
        // rank 1 for the 900, then 2 and 3 for the equal ones in the order they were sent.
        damageList.Fill(
            report.user_list.OrderByDescending(ItemBattleReportWinDamageList.DamageOf).Index(),
            (row, entry) => row.initData(entry.Item, entry.Index + 1, LeagueNameOf(entry.Item), ReportTexts.IsFoe(entry.Item, report)),
            entry => entry.Item.user_id);

        // Prefers the name from the league's own entry in the report, and falls back to the
        // player's data where the report has no such entry.
        string LeagueNameOf(proto_user_report_info user) =>
            report.guild_list.Find(league => league.short_guild_info.guild_id == user.short_guild_info.guild_id) is { } side
                ? IncClass.getGuildName(side.short_guild_info)
                : ReportTexts.LeagueOf(user);
    }

    private void getResourceInfo(recv_get_plunder_report reply)
    {
        resourceBox.Active = true;
        resourceList.Fill(
            reply.user_list.OrderByDescending(ItemBattleReportWinResourceList.PlunderOf).Index(),
            (row, entry) => row.initData(entry.Item, entry.Index + 1),
            entry => entry.Item.user_id);
    }
}
