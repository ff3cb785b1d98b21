/*
 * Plays through joining, founding and renaming a league by clicking the client's own windows, then
 * checks the result on both sides: client state through Common.userVo, Windows and shown texts,
 * server state through OnServer. Some steps skip the interface and send a message with Net.send,
 * so the server's answer is tested apart from what the buttons allow. Time moves only when a test
 * asks: Driver.Run gives a short exchange time to finish, and Pass covers the long waits.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class JoiningTests : LeagueLifeErrand
{
    private const string Search = "Main/JoinLeagueWin", Info = $"{Search}/AnchorCenter/infoBox", Create = $"{Search}/createLeagueBox";
    private const string Rename = "Main/RenameLeagueWin";

    [Fact]
    public void A_player_joins_an_open_league_and_is_welcomed_only_once()
    {
        // Read before joining, so the final check measures only what the welcome paid.
        var crystals = Held(GoodsSort.Money);
        OpenSearch("joinLeagueBt");
        Click($"{Info}/joinBt");
        Driver.Run(0.5);
        Assert.True(OwnLeague > 0);
        Assert.False(Windows.IsOpen(WinName.JoinLeagueWin));

        Click(Welcome);
        // Claims the same task again after the welcome click. A second payout would leave the
        // balance at twice Money above the starting amount, and the equality would fail.
        Net.send(new send_task_receive { task_id = task_config.JoinLeague });
        Driver.Run(0.3);
        Assert.Equal(crystals + task_config.GetObj(task_config.JoinLeague).Money, Held(GoodsSort.Money));
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(5_000_000, true)]
    public void An_application_is_answered_by_the_applicants_power(int power, bool isTaken)
    {
        OpenSearch("joinLeagueBt");
        var leagues = Driver.Get(Search).GetBelow<Grid<ItemJoinLeagueWinLeagueList>>()!;
        // Skips the row already chosen, otherwise Assert.Same below would pass even if the click
        // did nothing.
        var asking = leagues.Rows.First(row => row.dataVo.condition == 1 && row != leagues.Chosen);
        leagues.Node.Parent!.Get<Engine.ScrollView>()!.Show(asking.Node);
        Driver.Run(0.5);
        Driver.Click(asking.Node);
        Assert.Same(asking, leagues.Chosen);
        Click($"{Info}/applyBt");
        Assert.Contains(IncClass.Inter(Say.AppliedToLeague), Driver.Texts(Info));

        // Power is set after applying and before the answer is due, so the outcome depends on the
        // power held when the league decides.
        OnServer((_, player) => player.Info.fire_power = power);
        Pass(LeagueSearch.SecondsToAnswer);
        Assert.Equal(isTaken, OwnLeague > 0);
        // Only a refusal has to bring the apply text back; for the accepted case the left side is
        // already true.
        Assert.True(isTaken || Driver.Texts(Info).Contains(IncClass.Inter(Say.ApplyToLeague)));
        OnServer((_, player) => Assert.Equal(
            (int)(isTaken ? MailKind.LeagueJoined : MailKind.ApplicationDeclined), player.Get<Mailbox>().Mails[^1].mail_id));
    }

    [Fact]
    public void Who_has_left_waits_before_joining_again()
    {
        JoinOthers();
        var league = OwnLeague;
        OnServer((world, player) => world.Module<Leagues>().Leave(player));
        Driver.OpenWindow<JoinLeagueWin>();
        // Sent directly because the join button is inactive during the wait, as asserted below.
        Net.send(new send_app_join_guild { user_guild_id = league });
        Driver.Run(0.5);
        AssertTip(Say.LeftLeagueLately);
        Assert.False(Driver.Get($"{Info}/joinBt").Active);

        Pass(LeagueSearch.SecondsAfterLeaving);
        Click($"{Info}/joinBt");
        Assert.True(OwnLeague > 0);
    }

    [Fact]
    public void A_founded_league_draws_commanders()
    {
        OpenSearch("createLeagueBt");
        Click($"{Create}/createBt");
        AssertTip(Say.EnterLeagueName);
        WriteName(Create, "leagueNameBt", "editLeagueNameBox", "inputLeagueName", "Night Owls");
        WriteName(Create, "codeNameBt", "editCodeNameBox", "inputCodeName", "wolf");
        Click($"{Create}/createBt");
        AssertTip(Say.LeagueCodeTaken);

        // The trailing hyphen does not survive: "OWL-" is stored as "OWL".
        WriteName(Create, "codeNameBt", "editCodeNameBox", "inputCodeName", "OWL-");
        Click($"{Create}/chooseIconBt");
        Click(RowsOf<ItemChooseLeagueIcon>(Create).Single(row => row.Icon == 6).Node);
        Click($"{Create}/iconBox/confirmBt", $"{Create}/createBt");
        var card = Common.userVo.short_guild_info;
        Assert.Equal(("Night Owls", "OWL", 6), (card.guild_name, card.guild_nickname, card.guild_icon_id));
        Assert.Equal(LeaguePost.Head, Common.userVo.guild_post);
        // The price is taken once from 60,000, so the two refused attempts cost nothing.
        Assert.Equal(60_000 - LeagueSearch.FoundingPrice, Held(GoodsSort.GameMoney));

        // Two intervals bring two joiners, which with the founder makes the three members
        // expected.
        Pass(2 * Joiners.SecondsBetweenLooks);
        OnServer((world, player) => Assert.Equal(3, world.Module<Leagues>().Require(player).Members.Count));
    }

    [Fact]
    public void Renaming_takes_a_charter()
    {
        FoundOwn();
        OnServer((_, player) => player.Give(GoodsSort.Item, GoodsIdEum.ChangeLeagueName, 1));
        Driver.OpenWindow<RenameLeagueWin>();
        WriteName(Rename, "leagueNameBt", "editLeagueNameBox", "inputLeagueName", "Дом у края галактики");
        Click($"{Rename}/renameBt");

        var card = Common.userVo.short_guild_info;
        // Of the 20 characters typed, the first 12 are kept, spaces included; code name and icon
        // stay as FoundOwn left them.
        Assert.Equal(("Дом у края г", "OURS", 1), (card.guild_name, card.guild_nickname, card.guild_icon_id));
        Assert.Equal(0, Held(GoodsSort.Item, GoodsIdEum.ChangeLeagueName));
    }

    [Fact]
    public void Only_the_first_code_name_is_free()
    {
        FoundOwn();
        OnServer((world, player) => world.Module<Leagues>().Require(player).CodeName = "");
        Driver.OpenWindow<CodeNameWin>();
        Driver.Type("Main/CodeNameWin/inputCodeName", "ABC");
        Click("Main/CodeNameWin/confirmBt");
        Assert.False(Windows.IsOpen(WinName.CodeNameWin));

        // The window has closed after the first choice, so the second is sent directly; "ABC" must
        // remain.
        Net.send(new send_update_guild_nickname { nickname = "XYZ" });
        Driver.Run(0.3);
        Assert.Equal("ABC", Common.userVo.short_guild_info.guild_nickname);
    }

    private void OpenSearch(string way)
    {
        Click("Main/SysWin/AnchorBottomRight/functionBox/functionList/leagueBt");
        Driver.Run(0.5);
        Click($"Main/RecommendLeagueWin/{way}");
    }

    /// <summary>
    /// The button must come first, as it opens the box holding the field. Clearing the field keeps
    /// text from an earlier call, such as "wolf", out of the new name.
    /// </summary>
    private void WriteName(string form, string button, string box, string field, string text)
    {
        Click($"{form}/{button}");
        Driver.Get<Engine.InputField>($"{form}/{box}/{field}").Text = "";
        Driver.Type($"{form}/{box}/{field}", text);
        Click($"{form}/{box}/confirmBt");
    }
}
