/*
 * Walks through the league window of a player who already belongs to a league. Hall opens the
 * window, Tab and FromHall press something inside it, and Entry goes one level deeper, into the
 * hall's grid of functions. Record and Buff write their data on the server before the click that
 * shows it.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class LeagueHubTour : Tour
{
    private const string Top = "Main/LeagueWin/AnchorTop", Boxes = "Main/LeagueWin/AnchorCenter";
    private const int Tailwind = 55;

    public void Hall() => FromOverlay("leagueBt");

    public void Members() => Tab("memberBt");

    public void Posts()
    {
        Members();
        // Children[4] is the fifth row, so the list needs at least five members, and that row must
        // be one whose post the player can set.
        Driver.Click(Driver.Get($"{Top}/memberBox/memberListBox/memberGridListBox/memberList").Children[4].Find("funList/jobSetBt")!);
        Click($"{Boxes}/jobSetBox/jobChooseBox/setBt_4");
    }

    public void Discussion()
    {
        Tab("chamberBt");
        Click($"{Top}/chamberBox/infoBox/editBt",
            $"{Top}/chamberBox/infoBox/discussBox/discussGridListBox/discussList/ItemLeagueWinDiscussList");
    }

    public void Wages() => Tab("wagesBt");

    public void Donation() => FromHall("infoBox/donateBt");

    public void NextLevel() => FromHall("infoBox/upgradeBt");

    public void Notice() => FromHall("noteBox/leagueNoteBt");

    public void Applications() => Entry("applyBt");

    public void BaseBattle() => Entry("baseBattleBt");

    public void Record()
    {
        Enter();
        OnServer((world, player) =>
        {
            var league = world.Module<Leagues>().Require(player);
            // Up to four donations are noted and then one purchase by the player, which makes five
            // entries at most.
            foreach (var member in league.Members.Take(4))
            {
                world.Module<LeagueLog>().Note(league, Say.RecordDonated, world.Find(member.Id)!.Info.my_user_name, "5000");
            }

            world.Module<LeagueLog>().Note(league, Say.RecordBought, player.Info.my_user_name, $"eff_config_name_{Tailwind}", "1");
        });
        Entry("recordBt");
    }

    public void Shop() => Entry("shopBt");

    public void HowMany()
    {
        Shop();
        // Rows are counted from zero, so this picks the seventh article on sale.
        Driver.Click(Driver.Get($"{Boxes}/leagueShopBox").GetBelow<Grid<ItemLeagueShopList>>()!.Rows[6].Node.Find("exchangeBt")!);
        Click($"{Boxes}/leagueShopBox/buyInfoBox/addBt");
    }

    public void Buff()
    {
        Enter(WinName.City);
        OnServer((world, player) =>
        {
            // The effect goes straight into the league's list, past any client request. That is
            // why the effect list is fetched again and given half a second before the click looks
            // for its icon.
            world.Module<Leagues>().Require(player).Effects.Add(new(Tailwind, 0.2f, world.Clock.Now + LeagueShop.EffectSeconds));
            player.Refetch(send_get_guild_eff_list.Id);
        });
        Driver.Run(0.5);
        Click("Main/SysWin/AnchorBottomLeft/leagueBuffList/ItemLeagueBuff");
    }

    private void Tab(string button)
    {
        Hall();
        Click($"{Top}/topBtList/{button}");
    }

    private void FromHall(string button)
    {
        Hall();
        Click($"{Top}/mainBox/{button}");
    }

    private void Entry(string button) => FromHall($"funListBox/funGridListBox/funList/{button}");
}
