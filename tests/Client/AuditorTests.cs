/*
 * Breaks a running game on purpose and expects the driver to stop with a DriverException that
 * holds the fitting complaint. The keys of the four tables are both the test cases and the text
 * looked for. Faults and Losses change the server's world, Deals send messages as the client
 * would, and Untruths falsify what an open window shows. Each test first lets the game run
 * undisturbed, then does the damage, and then runs on until the complaint comes.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// A new case needs only a new entry. Its key must be a piece of the message, letter for letter,
/// and must not occur twice among Deals, Losses and Faults, which are searched in that order.
/// </summary>
public sealed class AuditorTests
{
    /// <summary>
    /// By complaint: what is done to the world behind the player's back. Each action gets the one
    /// player of the game and reaches the rest through his World.
    /// </summary>
    private static readonly Dictionary<string, Action<Player>> Faults = new()
    {
        ["My fleet has vanished"] = me => Systems(me).Remove(Guard(me), "a fault"),
        ["nobody can command"] = me => me.Get<Hangar>().Fleets.Clear(),
        ["No fleet waits beside my city"] = me =>
        {
            // Both must go for this complaint. With only the thing on the map removed, the fleet
            // has vanished; with only the hangar emptied, nobody can command.
            Systems(me).Remove(Guard(me), "a fault");
            me.Get<Hangar>().Fleets.Clear();
        },
        ["two heads, or more officers than seats"] = me =>
            me.World.Module<Leagues>().All[0].Members.ForEach(member => member.Post = LeaguePost.Head),
        ["or more officers than seats"] = me =>
            me.World.Module<Leagues>().All[0].Members.Skip(1).ToList().ForEach(member => member.Post = LeaguePost.General),
        ["Somebody is the lord of two places"] = me =>
        {
            // All holdings get the same lord, which is a fault only because the league holds more
            // than one place.
            var league = me.World.Module<Leagues>().All[0];
            league.Holdings = league.Holdings.ConvertAll(holding => holding with { Lord = league.Members[0].Id });
        },
        ["Somebody else bears my name"] = me => me.Info.my_user_name = me.World.Commanders.First().Info.my_user_name,
        ["A red point calls me where nothing waits"] = me => me.World.Module<RedPoints>().Show(me, RedPointId.ShopGift, 5),
        ["it is gone though I did not take it"] = me => me.World.Module<GiftPacks>().Handle(me, new send_receive_gift_goods()),
        ["now it is locked again"] = me => me.Info.vip_lv = -1,
        ["gone though I never opened it"] = me => me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list.Clear(),
        ["others are in the fleet beside the city"] = me => me.Get<Hangar>().Fleets.Single().Captains.RemoveAt(0),
        ["left the starter system without a camp"] = me => me.World.Module<Cities>().Resettle(me, area: 3),
        ["My ship fights in two battles at once"] = me =>
        {
            // The first of the world's commanders serves as the enemy.
            var rival = me.World.Commanders.First();
            var own = FightFleets.Of(me, Fleets.Strongest(me), Side.Attackers);
            var theirs = FightFleets.Whole(rival, Fleets.Strongest(rival), Side.Defenders);
            // The same two fleets are put into both battles, so the player's ships are in two
            // places at once.
            for (var battle = 0; battle < 2; battle++)
            {
                me.World.Module<Battles>().Open(new() { Fleets = [own, theirs] });
            }
        },
        ["They attack what an agreement"] = me =>
        {
            // The order matters: the player's new league first makes its agreement with the other
            // league, and only then does one of that league's members attack his city.
            var leagues = me.World.Module<Leagues>();
            var raider = leagues.MembersOf(leagues.All[0]).First();
            leagues.Accept(leagues.Offer(leagues.Found(me, new() { Name = "Ours" }), leagues.All[0], [LeagueAgreements.SpareCities]));
            // The city must carry the id of the battle, or the fight would have no tie to the
            // place that the agreement spares.
            Systems(me).CityOf(me)!.BattleId = me.World.Module<Battles>().Open(new()
            {
                Fleets = [FightFleets.Of(raider, Fleets.Strongest(raider), Side.Attackers), .. MapBattles.DefendersOfCity(me)],
            });
        },
        ["One of a kind, and somebody has two"] = me => me.Give(GoodsSort.Hero, me.Get<Hangar>().Captains[0].HeroId, 1),
    };

    /// <summary>By complaint: what the player chooses, and how he loses it.</summary>
    private static readonly Dictionary<string, (Action<Player> Choose, Action<Player> Lose)> Losses = new()
    {
        ["left the city's defence"] = (
            me => me.Get<Hangar>().Defence.Captains = [me.Get<Hangar>().Captains[0].Id],
            me => me.Get<Hangar>().Defence.Captains = []),
        ["I had locked this line"] = (
            me => me.Get<Hangar>().Captains[0].Lines = [new(Skill: 1, Strength: 1, IsLocked: true)],
            me => me.Get<Hangar>().Captains[0].Lines = [new(Skill: 1, Strength: 2, IsLocked: true)]),
    };

    /// <summary>
    /// By complaint: what the client sends without the player having been shown or asked. These run
    /// inside the game's own loop, not on the server's world.
    /// </summary>
    private static readonly Dictionary<string, Action> Deals = new()
    {
        ["I paid for something that I was then refused"] = () =>
        {
            // The item must be on sale in passing, or InPassing finds nothing to take the Id from.
            Net.send(new send_buy_shop { id = shop_config.InPassing(GoodsSort.Item, GoodsIdEum.RandomMoveCity)!.Id, num = 1 });

            // Right behind the purchase, the refusal would take it back.
            Net.send(send_get_shop_rebate.Id);
            // Using what was just bought is the step that gets refused, so the price is gone for
            // nothing.
            Net.send(new send_use_goods { goods_id = GoodsIdEum.RandomMoveCity, num = 1 });
        },
        ["My city moves, and I never told it to"] = () =>
            Net.send(new send_map_ui_move_user_city { map_area_id = Common.userVo.my_area_id, x = 9000, y = 7000 }),
        ["nothing had told me how much"] = () =>
            Net.send(new send_buy_shop { id = shop_config.InPassing(GoodsSort.Item, GoodsIdEum.RandomMoveCity)!.Id, num = 1 }),
        ["beside its reward, and I got another"] = () => Net.send(new send_receive_mail_goods { id_list = [1] }),
        ["it said no without a reason"] = () => Net.send(new send_send_index_chat_info { room_id = 1, content = "Hello" }),
    };

    /// <summary>By complaint: a window that shows something wrong.</summary>
    private static readonly Dictionary<string, (string Window, Action Change)> Untruths = new()
    {
        ["another level than its plate says"] =
            (WinName.CityWin, () => Common.allBuildItemVos.First(build => build is { lv: > 0, IsTowerPlace: false }).dataVo!.lv++),
        ["another power than the next"] = (WinName.HeroWin, () =>
            HeroWin.Instance!.heroItemVos.First(row => row._userRigId > 0).dataVo.user_rig_info!.base_info!.power++),
        ["counts other ships than it shows"] = (WinName.BattleReportWin, () =>
        {
            // The panel is switched on first, so that its label counts as shown; the 3 written
            // there has nothing to do with the ships listed.
            var report = BattleReportWin.Instance!.Node.Find("pvpReportPanel")!;
            report.Active = true;
            report.Find<Label>("killNumLab")!.Text = "3";
        }),
        ["lists somebody who has left"] = (WinName.LeagueWin, () => LeagueWin.Instance!.myLeagueInfoVo!.member_list.RemoveAt(1)),
    };

    /// <summary>
    /// Untruths are left out because they need another game and an open window, and so have a test
    /// of their own.
    /// </summary>
    public static TheoryData<string> Complaints => [.. Faults.Keys, .. Losses.Keys, .. Deals.Keys];

    public static TheoryData<string> Misunderstandings => [.. Untruths.Keys];

    /// <summary>
    /// The quiet run comes first because many complaints are about a change, and the auditor must
    /// have seen how things were. The damage is then done in the way that belongs to the table in
    /// which the complaint is found.
    /// </summary>
    [Theory]
    [MemberData(nameof(Complaints))]
    public void A_world_that_has_come_apart_fails_with_a_players_complaint(string complaint)
    {
        using var driver = GameDriver.InGame();
        // Taken out of the server's callback, so that the player can be changed later without
        // going through Do.
        Player me = null!;
        driver.Server.Do(world => me = world.Players.Single());
        driver.Run(2);
        if (Deals.TryGetValue(complaint, out var deal))
        {
            // As if a button did it.
            driver.ClickAt(Vector2.Zero);
            // Put off to the game's next turn, so that the messages leave during the run that is
            // expected to throw.
            Main.Instance.Later(0, deal);
        }
        else if (Losses.TryGetValue(complaint, out var loss))
        {
            // The choice must have been seen before it is lost, hence a run between the two. A
            // locked line, for example, is first noted with strength 1 and then found with 2.
            loss.Choose(me);
            driver.Run(2);
            loss.Lose(me);
        }
        else
        {
            // Not by the server's lock, which tells the auditor that a test has arranged something.
            Faults[complaint](me);
        }

        // Assert.Throws takes only a DriverException, so a crash of another kind does not pass for
        // a complaint.
        Assert.Contains(complaint, Assert.Throws<DriverException>(() => driver.Run(2)).Message);
    }

    /// <summary>
    /// A failure in the first run fails the test, so the window must be right until it is changed.
    /// The second run is longer than in the test above, to give the auditor time to compare the
    /// window.
    /// </summary>
    [Theory]
    [MemberData(nameof(Misunderstandings))]
    public void An_open_window_that_is_wrong_fails_too(string complaint)
    {
        var (window, change) = Untruths[complaint];
        using var driver = GameDriver.InPlayground();
        driver.OpenCity();
        // OpenCity has already brought up the city window; the others must be opened.
        if (window != WinName.CityWin)
        {
            driver.OpenWindow(window);
        }

        driver.Run(7);
        change();
        Assert.Contains(complaint, Assert.Throws<DriverException>(() => driver.Run(8)).Message);
    }

    private static StarSystems Systems(Player me) => me.World.Module<StarSystems>();

    /// <summary>
    /// Throws when the player has no fleet on the map, so a fault must call it before it removes
    /// that fleet.
    /// </summary>
    private static MapThing Guard(Player me) =>
        Systems(me).Things.First(thing => thing.OwnerId == me.Id && MapItemSort.IsFleet(thing.Sort));
}
