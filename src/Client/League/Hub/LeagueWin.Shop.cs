/*
 * Shows the wages page, the league shop and the record. The shop is emptied when it opens and
 * filled by getShopList once the server has answered; after a purchase, refreshShopList redraws
 * just the row concerned. Wages and record are built from myLeagueInfoVo, so they need no request
 * of their own. Purchases paid with honour and those paid by the league use different messages and
 * different purses, and showBuyInfo chooses between them.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Wages, the shop and the record.</summary>
public sealed partial class LeagueWin
{
    private const string Shop = "AnchorCenter/leagueShopBox", Wages = "AnchorTop/wagesBox";

    [Child($"{Wages}/allWagesBox")] private readonly WageFigures allWagesBox = null!;
    [Child($"{Wages}/myHonourLab")] private readonly Label myHonourLab = null!;
    [Child($"{Wages}/tipsLab")] private readonly Node noWagesLab = null!;
    [Child($"{Wages}/memberBox/memberListBox/memberListGridBox/memberList")]
    private readonly Grid<ItemLeagueWinWagesBoxMemberList> wagesList = null!;
    [Child(Shop)] private readonly Node leagueShopBox = null!;
    [Child($"{Shop}/helpBt")] private readonly Button shopHelpBt = null!;
    [Child($"{Shop}/nowLeagueHonor")] private readonly Label nowLeagueHonor = null!;
    [Child($"{Shop}/nowLeagueMoney")] private readonly Node nowLeagueMoney = null!;
    [Child($"{Shop}/nowLeagueMoney/moneyNumLab")] private readonly Label leagueMoneyLab = null!;
    [Child($"{Shop}/leagueShopListBox/leagueShopGridBox/leagueShopList")] private readonly Grid<ItemLeagueShopList> leagueShopList = null!;
    [Child($"{Shop}/buyInfoBox")] private readonly HowManyBox buyInfoBox = null!;
    [Child("AnchorCenter/recordBox")] private readonly Node recordBox = null!;
    [Child("AnchorCenter/recordBox/noteCutBox/noteCutGridListBox")] private readonly ScrollView recordView = null!;
    [Child("AnchorCenter/recordBox/noteCutBox/noteCutGridListBox/noteInfo")] private readonly DatedLines noteInfo = null!;

    /// <summary>What the league can spend.</summary>
    public int Treasury => myLeagueInfoVo?.now_league_money ?? 0;

    /// <summary>
    /// Opens the purchase box with the purse and the message that fit the offer's price. The purse
    /// is passed as a function rather than a number, so that the box can read a balance that has
    /// changed since it was opened.
    /// </summary>
    public void showBuyInfo(ItemLeagueShopList row)
    {
        var offer = row.dataVo;
        if (offer.price_goods_sort == GoodsSort.LeagueHonor)
        {
            buyInfoBox.Show(row.goodsVo, offer, () => Common.userVo.guild_honor, Say.HonourShort,
                num => Net.send(new send_guild_exchange_goods { id = offer.id, num = num }));
        }
        else
        {
            buyInfoBox.Show(row.goodsVo, offer, () => Treasury, Say.LeagueMoneyShort,
                num => Net.send(new send_guild_buy_shop { id = offer.id, num = num }));
        }
    }

    private void BindShop()
    {
        wagesList.EmptyHint = noWagesLab;
        shopHelpBt.Click = showHelpWin;
    }

    /// <summary>
    /// Fills the page from the members as they are now, and so has to be called again whenever they
    /// change. It needs myLeagueInfoVo.
    /// </summary>
    private void showWagesBox()
    {
        allWagesBox.Show(myLeagueInfoVo!.goods_list_guild);
        myHonourLab.Text = Figures.Whole(FindMember(Common.userId)?.guild_honor ?? 0);
        // A member whose honour has no entry in the table gives null, and null > 0 is false, so
        // such members are left out along with those at level 0.
        var earners = myLeagueInfoVo.member_list.Where(member => guild_honor_config.Of(member.guild_honor)?.Lv > 0);
        wagesList.Fill(
            earners.OrderByDescending(member => member.user_id == Common.userId),
            (row, member) => row.initData(member),
            member => member.user_id);
    }

    private void showLeagueShop()
    {
        leagueShopBox.Active = true;
        leagueShopList.Reset();
        // Clears the offers of an earlier visit, which would otherwise stand there until the reply
        // comes.
        ShowOffers([]);
        Net.send(send_get_exchange_list.Id);
    }

    private void ShowPurses(proto_user_guild_info league)
    {
        nowLeagueHonor.Text = Figures.Whole(Common.userVo.guild_honor);
        leagueMoneyLab.Text = Figures.Whole(league.now_league_money);
        nowLeagueMoney.Active = May(LeaguePower.Shop_Buff);
    }

    private void getShopList(recv_get_exchange_list reply)
    {
        // Brings the purses up to date before the offers appear beside them.
        refreshData();
        // Offers paid by the league show only to those whose post has Shop_Buff. They come first
        // and in reverse: A and B from the league with C for honour appear as B, A, C. An offer
        // with any other kind of price is dropped.
        var effects = reply.shop_list.Where(offer => offer.price_goods_sort == GoodsSort.LeagueGameMoney && May(LeaguePower.Shop_Buff));
        ShowOffers(effects.Reverse().Concat(reply.shop_list.Where(offer => offer.price_goods_sort == GoodsSort.LeagueHonor)));
    }

    private void ShowOffers(IEnumerable<proto_shop_info> offers) =>
        leagueShopList.Fill(offers.Where(offer => offer.goods_info is not null), (row, offer) => row.initData(offer), offer => offer.id);

    private void refreshShopList(int result, proto_shop_info? offer)
    {
        // A refused purchase, or a reply without goods, leaves the row as it was.
        if (IncClass.getBackResult(result) && offer?.goods_info is not null)
        {
            leagueShopList.Rows.FirstOrDefault(row => row.dataVo.id == offer.id)?.initData(offer);
        }
    }

    /// <summary>
    /// Builds the record, newest day first and newest line first within each day. Pushes add to the
    /// end of log_list, so the list is reversed and then sorted by a stable sort: lines X and Y of
    /// the same second, stored in that order, come out as Y, X. GroupBy keeps the order in which
    /// days first appear, so the days need no sorting.
    /// </summary>
    private void showRecordBox()
    {
        recordBox.Active = true;

        // Of lines from the same second, the one that was written last is the newest.
        var days = Enumerable.Reverse(myLeagueInfoVo?.log_list ?? []).OrderByDescending(line => line.time)
            .GroupBy(line => IncClass.LiunxTimeToDateTime(line.time).Date, line =>
                IncClass.addSystemTip(IncClass.Inter(line.key_id), [.. line.parameter_list.Select(WriteAmount)]) ?? "")
            .Select(day => (Day: day.Key, Lines: day.ToArray())).ToArray();
        // The same lines are handed over twice, grouped by day and as one text with a heading
        // above each day.
        noteInfo.Show(days, string.Concat(days.Select(day =>
            $"{ColorType.Yellow}---------------------------------{day.Day:yyyy-MM-dd}----------------------------------[-]\n"
            + string.Concat(day.Lines.Select(line => line + "\n")))));
        recordView.Reset();
    }

    /// <summary>The first value is a name, which may be made of digits.</summary>
    private static string WriteAmount(string value, int place) =>
        place > 0 && long.TryParse(value, out var amount) ? Figures.Whole(amount) : value;

    /// <summary>
    /// Pushes before the league has arrived are dropped. The lines added here appear when
    /// showRecordBox next builds the record.
    /// </summary>
    private void refreshLeagueRecord(recv_ref_guild_log_list push) => myLeagueInfoVo?.log_list.AddRange(push.log_list);
}
