/*
 * Plays scenes against the local server, lets something change behind the open windows, and
 * gathers whatever SecondLook then finds out of date. Each test hands Look its usual scenes, a
 * start time for the server's clock and a step to run once a scene has ended. Befall makes that
 * step for changes done to the player on the server, while the midnight test writes its own
 * because it has to move the clock. Findings of all scenes go into one list, which is judged only
 * after the last scene.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Shots;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// Open windows hear of what changes by itself. SCENES in the environment picks others: scenes, classes of them, or "tour" for all, where a
/// window that goes back to its first row or tab is no fault.
/// </summary>
public sealed class FreshnessTests
{
    /// <summary>Enough for the longest scene.</summary>
    private const int SecondsToMidnight = 20 * Calendar.Minute;

    /// <summary>Windows with lists that count what the player does.</summary>
    private const string Counting =
        "Development-Policies,Development-ScienceLocked,Quests-FirstWeek,Quests-Chronicle,Activities-Ship,Activities-PassTasks";

    /// <summary>
    /// Shared by all scenes of one test, so that a stale window doesn't hide those after it. xUnit
    /// makes a new instance for each test, so tests don't mix their findings.
    /// </summary>
    private readonly List<string> stale = [];

    [Fact]
    public void When_the_day_ends_open_windows_hear_of_it()
    {
        // Windows in which something begins anew each day.
        const string Daily =
            "LeagueHub-Hall,LeagueHub-Wages,LeagueHub-Shop,LeagueLife-Gifts,Holdings-Planet,Works-Repair,Works-Defence,Works-Shop,"
            + "Shop-VipExperience,Arena-Log,Camp-Wanted,Camp-HuntEvent,Camp-FortressEvent,Camp-Fortresses,Expedition-Underway,Quests-Daily,"
            + "Targets-Rally,Development-Trade,Development-TradeRestocking,Draws-Cargo";
        // The clock starts 20 minutes before the day after Noon begins, which leaves the scene
        // time to play before the day ends.
        Look(Daily, WorldClock.BeginningOf(WorldClock.DayOf(GameDriver.Noon) + 1) - SecondsToMidnight, (driver, look) =>
        {
            // Bought on the server directly and not through the shop window, so the client hears
            // of it only from what the server tells it.
            var ware = shop_config.GetList().First(row => row.State == ShopState.LeagueHonour).Id;
            driver.Server.Do(world => world.Try(() => world.Module<LeagueShop>().Handle(
                world.Find(Common.userId)!, new send_guild_exchange_goods { id = ware, num = 1 })));
            // Stops 15 seconds short of the day's end: with 600 left it skips 585, with 10 left
            // Max makes it 0, so the clock is never asked to go back. The run of 20 seconds below
            // is longer than what is left.
            driver.Server.Advance(Math.Max(0, driver.Server.Clock.TodayEnds - driver.Server.Clock.Now - 15));
            driver.WaitUntil(() => !Net.HasWaiting, "the evening's news to be taken in", 1200);
            Net.send(send_heart_beat.Id);
            look.AskAgain();
            driver.Run(20);
        });
    }

    [Fact]
    public void What_fleets_bring_home_meanwhile_shows_in_open_windows() =>
        Look(Counting, GameDriver.Noon, Befall((_, me) =>
        {
            Array.ForEach([GoodsSort.Metal, GoodsSort.Particle, GoodsSort.GameMoney], sort => me.Give(sort, 0, 40_000));
            me.Give(GoodsSort.Material, GoodsIdEum.ScienceUpCommon, 50);
            // Each task with a positive sort is reported as done with its own tool and full
            // number, so whichever tasks a list shows have something to count.
            task_config.GetList().Where(task => task.Task_SortId > 0).ToList()
                .ForEach(task => me.Did(task.Task_SortId, task.Tool, task.NeedNum));
        }));

    [Fact]
    public void Open_windows_hear_of_damaged_ships_lost_fleets_and_new_agreements() =>
        Look("Repair-Defenders,Dispatch-Outside,Works-PortalFleets,LeagueLife-Offer", GameDriver.Noon, Befall((world, me) =>
        {
            var (hangar, leagues) = (me.Get<Hangar>(), world.Module<Leagues>());
            // Ships with a repair under way are left alone; RepairEnds is 0 for the others.
            hangar.Ships.Where(ship => ship.RepairEnds == 0).ToList().ForEach(ship => ship.Damage = 0.5f);
            world.Module<RepairDock>().Update(me);
            // Copied with ToList first, as a recall may change the fleets while they are gone
            // through.
            hangar.Fleets.Where(fleet => fleet.State == ArmyState.Stand && fleet.CaptainState != HeroState.Free).ToList()
                .ForEach(fleet => world.Module<MarchOrders>().Handle(me, new send_re_call { mission_id = fleet.Id }));

            // Where the scene gave him the right to, and with the first that has none yet.
            _ = leagues.All.Any(other => world.Try(() => world.Module<LeagueAgreements>().Handle(
                me, new send_guild_agreement_invitation { guild_id = other.Id, agreement_id_list = [LeagueAgreements.SpareCities] })));
        }));

    [Fact]
    public void Open_windows_hear_that_the_player_has_changed_his_league() =>
        Look("Chat-League,Works-Building,Holdings-Planet,Holdings-Gate,Galaxy-Near,Galaxy-Stargate", GameDriver.Noon, Befall((world, me) =>
        {
            var leagues = world.Module<Leagues>();
            // Chosen before he leaves, while Of still names his old league. Afterwards First could
            // pick that same league, and nothing would have changed.
            var other = leagues.All.First(league => league != leagues.Of(me));
            _ = world.Try(() => leagues.Leave(me));
            leagues.Join(me, other);
        }));

    private static Action<GameDriver, SecondLook> Befall(Action<World, Player> fate) => (driver, look) =>
    {
        look.AskAgain();
        // The player is there to be found because Look runs this step only when userId is above 0.
        driver.Server.Do(world => fate(world, world.Find(Common.userId)!));
        driver.Run(2);
    };

    private void Look(string usual, int startTime, Action<GameDriver, SecondLook> meanwhile)
    {
        foreach (var scene in (Environment.GetEnvironmentVariable("SCENES") ?? usual).Split(',').SelectMany(Scenes.Named))
        {
            // A new game for each scene, so that what befell the player in one doesn't reach the
            // next.
            using var driver = Scenes.NewGame(settings: new ServerSettings { IsPlayground = true, StartTime = startTime });
            using var look = new SecondLook(driver);
            Scenes.Play(scene, driver);
            // A scene that ends without a player or a connection has nothing to hear of, and adds
            // no findings.
            if (Common.userId > 0 && Net.IsConnected)
            {
                meanwhile(driver, look);
                stale.AddRange(look.FindStale().Select(line => $"{scene}: {line}"));
            }
        }

        Assert.True(stale.Count == 0, string.Join(Environment.NewLine, stale));
    }
}
