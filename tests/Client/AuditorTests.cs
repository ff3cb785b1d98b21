using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class AuditorTests
{
    private static readonly Dictionary<string, Action<Player>> Faults = new()
    {
        ["My fleet has vanished"] = me => Systems(me).Remove(Guard(me), "a fault"),
        ["nobody can command"] = me => me.Get<Hangar>().Fleets.Clear(),
        ["No fleet waits beside my city"] = me =>
        {
            Systems(me).Remove(Guard(me), "a fault");
            me.Get<Hangar>().Fleets.Clear();
        },
        ["One of a kind, and I have two"] = me => me.Give(GoodsSort.Hero, me.Get<Hangar>().Captains[0].HeroId, 1),
    };

    public static TheoryData<string> Complaints => [.. Faults.Keys];

    [Theory]
    [MemberData(nameof(Complaints))]
    public void A_world_that_has_come_apart_fails_with_a_players_complaint(string complaint)
    {
        using var driver = GameDriver.InGame();
        driver.Run(2);
        driver.Server.Do(world => Faults[complaint](world.Players.Single()));
        Assert.Contains(complaint, Assert.Throws<DriverException>(() => driver.Run(2)).Message);
    }

    private static StarSystems Systems(Player me) => me.World.Module<StarSystems>();

    private static Protocol.proto_map_info Guard(Player me) =>
        Systems(me).Things.First(thing => thing.user_id == me.Id && MapItemSort.IsFleet(thing.sort_id));
}
