/*
 * Plays whole battles through the real client and a local server in one process and compares what
 * the screen shows with the server's Fight. Open builds a skirmish on the server and hands its id
 * to Enter, which opens the battle scene and waits until ships are listed. The tests then let
 * frames pass and end in AssertSameEnd, which compares the survivors. xUnit makes a new instance
 * of the class for each test, so no two tests share a driver.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The screen is never corrected, so what it shows must follow from the rounds alone.</summary>
public sealed class RealBattleTests : IDisposable
{
    private readonly GameDriver driver = GameDriver.InGame();

    public void Dispose() => driver.Dispose();

    [Theory]
    [InlineData("1013 2013 3013 4013 5013", "1023 2033 3023 4033 5073", true)]
    [InlineData(
        "5015:122 3015:114 4015:115 2015:119 1015:112 3015:135",
        "3014:106 5014:124 2014:107 3014:132 1014:113 2014:134 @15 4014:121 3014:130", false)]
    [InlineData("3017:126 5017:127 2017:125 2017:120 4017:116", "1000 t61 t63 t64 t66 3013", false)]
    public void The_screen_ends_with_the_survivors_hulls_and_places_of_the_server(string own, string enemies, bool isCommanded)
    {
        var fight = Open(own, enemies, isCommanded);
        // The places are kept from the last round change, because the screen reaches them one
        // round later. Comparing with a fresh snapshot would measure the server's lead as an
        // error.
        var (places, round, strayed) = (PlacesOf(fight), fight.Rounds, new List<float>());
        while (fight.Outcome is null)
        {
            driver.Frame();
            if (fight.Rounds == round)
            {
                continue;
            }

            // The server is a round ahead: it has already flown what the screen is about to show.
            var shown = Battle.Instance!.allRigList.Where(rig => places.ContainsKey(rig._id) && !fight.IsGone(rig._id));
            // Aside is taken off before the distance is measured. A round in which no remembered
            // ship is left counts as 0, since Max alone would throw on an empty list.
            strayed.Add(shown.Select(rig => Vector2.Distance(rig.Position - rig.Aside, places[rig._id])).DefaultIfEmpty().Max());
            (places, round) = (PlacesOf(fight), fight.Rounds);
        }

        AssertSameEnd(fight);
        Assert.InRange(strayed.Max(), 0, 40);
    }

    [Fact]
    public void A_battle_of_two_players_begins_when_both_look_on()
    {
        using var other = new SecondClient(driver);
        Fight fight = null!;
        long id = 0;
        driver.Server.Do(world =>
        {
            var rival = world.Find(other.Info.user_id)!.Card();
            id = Skirmish.Open(world.Find(Common.userId)!, "4012 1012", "4011 2011", setup =>
                setup with { Fleets = [setup.Fleets[0], setup.Fleets[1] with { Owner = rival }] });
            fight = world.Module<LocalServer.Battles>().Find(id)!;
        });
        driver.WaitForBattle();
        var clock = Battle.Instance!.battleTimeSecond;
        driver.Run(2);
        // One onlooker is not enough: round and clock must both stand still until the rival asks
        // for the battle below.
        Assert.Equal((0, clock), (fight.Rounds, Battle.Instance.battleTimeSecond));
        other.Send(new send_get_battle_info { battle_id = id });
        driver.Run(1);
        Assert.NotEqual(0, fight.Rounds);
    }

    [Fact]
    public void Who_leaves_in_the_middle_and_comes_back_sees_the_same_end()
    {
        var fight = Open("4013 3013 5013 2013", "4013 4012 1013", isCommanded: true);
        var id = Common.battleId;
        driver.Run(12);
        Battle.Instance!.closeWin();
        driver.Run(6);
        // Closing the window must take the player out of the fight while the fight itself goes on,
        // or coming back would prove nothing.
        Assert.Empty(fight.Present);
        Enter(id);
        driver.WaitUntil(() => fight.Outcome is not null, "the end", 200);
        AssertSameEnd(fight);
    }

    private static Dictionary<int, Vector2> PlacesOf(Fight fight) =>
        fight.Snapshot().army_list.Where(unit => unit.is_hero).ToDictionary(unit => unit.id, unit => new Vector2(unit.x, unit.y));

    /// <param name="isCommanded">If not, the ships are the computer's, and the server casts their skills.</param>
    private Fight Open(string own, string enemies, bool isCommanded)
    {
        var (id, fight) = (0L, default(Fight));
        driver.Server.Do(world =>
        {
            var setup = Skirmish.Of(own, enemies, world.Players.First().Card());
            var onlooker = setup.Fleets[0] with { Ships = [] };
            // Without command the first fleet gets an empty owner, and the player comes in as a
            // last fleet with no ships, so he still takes part and can look on.
            setup = isCommanded ? setup : setup with
            {
                Fleets = [setup.Fleets[0] with { Owner = new() }, .. setup.Fleets.Skip(1), onlooker],
            };
            id = world.Module<Battles>().Open(setup, call: BattleCall.None);
            fight = world.Module<Battles>().Find(id);
        });
        Enter(id);
        return fight!;
    }

    private void Enter(long battle)
    {
        // These statics tell the scene which battle to show, so they are set before it opens.
        Common.openBattleType = Battle.Live;
        Common.battleType = BattleType.Sigle;
        Common.battleId = battle;
        GameDriver.Main.openScene(WinName.Battle);
        driver.WaitUntil(() => Battle.Instance is { IsShown: true, allRigList.Count: > 0 }, "the ships");
    }

    private void AssertSameEnd(Fight fight)
    {
        const double LastShotsLand = 3.8;
        driver.Run(LastShotsLand);
        var survivors = fight.Snapshot().army_list.Where(unit => !unit.is_copy).ToDictionary(unit => unit.id);
        var shown = Battle.Instance!.allRigList.Where(rig => rig._isHero || rig._teamId > 0).ToList();
        Assert.Equal(survivors.Keys.Order(), shown.Select(rig => rig._id).Order());
        // Hulls may differ by one percent of the maximum: with 5000 points, 4000 against 4050
        // still passes.
        Assert.All(shown, rig => Assert.Equal(survivors[rig._id].now_hp, rig._nowHp, tolerance: rig._maxHp / 100f));
    }
}
