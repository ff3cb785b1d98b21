/*
 * Checks the rankings in the window and directly at the server's Rankings module. Window tests
 * open UserRankWin, choose a tab and let the game run briefly so that the answer can arrive before
 * rows are read. The others compare the module's answer with figures worked out from everybody in
 * the world, which would expose a list that is sorted wrongly or leaves someone out.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class RankingTests : Errand
{
    private const string Window = "Main/UserRankWin";

    public RankingTests() => Driver = GameDriver.InGame();

    [Theory]
    [InlineData("personalPowerBt", "userRank", "userBattlePoint")]
    [InlineData("leaguePowerBt", "leagueRank", "leaguePower")]
    [InlineData("battleBt", "battleRank", "killNum")]
    [InlineData("fleetBt", "fleetRank", "userBattlePoint")]
    public void Every_ranking_is_led_by_the_best_and_stands_alone(string tab, string list, string value)
    {
        // The tab is chosen before the fleets, which the window asks for first, have come.
        Main.Open<UserRankWin>();
        Driver.Frame();
        Driver.Click($"{Window}/{tab}");
        Driver.Run(0.5);

        // Figures are displayed with thousands separators, which have to go before parsing.
        var values = Driver.Get($"{Window}/{list}Box/{list}GridBox/{list}List").Children
            .Select(row => int.Parse(row.Find<Label>(value)!.Text.Replace(",", ""))).ToList();
        Assert.InRange(values.Count, 8, 50);
        Assert.Equal(values.OrderDescending(), values);
        // Exactly one scroll view may be visible, the chosen tab's. A late answer for the fleets
        // must not bring their list up as well.
        Assert.Equal(
            [$"{list}Box"], Driver.Get(Window).AllBelow<ScrollView>().Where(view => view.IsShown).Select(view => view.Node.Parent!.Name));
    }

    [Fact]
    public void A_player_has_a_place_among_the_fighters_after_the_first_kill()
    {
        const string Own = $"{Window}/battleRankBox/myBattleRankList";
        OpenKills();
        Assert.Equal([Common.userName, "0", "0"], Driver.Texts(Own));
        // Closed so that the second OpenKills opens the window anew after the battle.
        UserRankWin.Instance!.closeWin();

        // The opposing side has two ships and the battle is settled at once, so the player's kills
        // go from 0 to 2.
        Driver.Server.Do(world => world.Module<Battles>()
            .Open(Skirmish.Of("4019*3", "1511*2", world.Players.Single().Card()), call: BattleCall.Instant));
        Driver.Run(0.5);
        OpenKills();

        Assert.Equal("2", Driver.Text($"{Own}/killNum"));
        Assert.InRange(int.Parse(Driver.Text($"{Own}/rankNum")), 150, 201);
    }

    [Fact]
    public void The_row_of_honour_shows_the_most_honoured()
    {
        // Declared outside because the server's callback fills them and the row is checked after
        // it.
        var (first, most) = (new Protocol.proto_rank_info(), 0);
        Driver.Server.Do(world =>
        {
            first = world.Module<Rankings>().Handle(world.Players.Single(), new Protocol.send_get_honor_rank_info()).user_list[0];
            most = world.Everybody.Max(player => player.Info.guild_honor);
        });

        // The row is built on its own, without the window, and given the server's first entry.
        var row = Driver.Stage.Layouts.Create<ItemUserRankWinHonorRankList>(GameDriver.Main.Node);
        row.initData(first);

        Assert.Equal(
            (Figures.Whole(most), "Rank1"), (row.Node.Find<Label>("honorNum")!.Text, row.Node.Find<Sprite>("rankImg")!.PictureName));
    }

    [Fact]
    public void No_strong_fleet_is_passed_over() => Driver.Server.Do(world =>
    {
        var listed = world.Module<Rankings>().Handle(world.Players.Single(), new Protocol.send_get_team_power_rank_list()).user_list;

        // Worked out from each player's strongest fleet, independently of the module, so a strong
        // player missing from its twenty entries shows up as a difference.
        var powers = world.Everybody.Select(player => Fleets.PowerOf(player, Fleets.Strongest(player)));
        Assert.Equal(powers.OrderDescending().Take(20), listed.Select(entry => entry.power));
    });

    private void OpenKills()
    {
        Driver.OpenWindow<UserRankWin>();
        Driver.Click($"{Window}/battleBt");
        Driver.Run(0.2);
    }
}
