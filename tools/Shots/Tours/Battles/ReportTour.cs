/*
 * Fights battles on the local server and opens the report window on the result. Each scene gives
 * Fight a function that builds the setup from the player; Fight has the battle fought at once,
 * keeps its id in Common.battleId and opens the window with that id. Some scenes then click on to
 * another page of the report, so they depend on which panel the earlier scene brought up.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class ReportTour : Tour
{
    private const string Own = "Main/BattleReportWin/pvpReportPanel";
    private const int Raiders = 203;

    public void Victory() => Fight(player =>
        new() { Fleets = [FightFleets.Whole(player, Fleets.Strongest(player), Side.Attackers), .. EnemyFleets.OfMapObject(Raiders)] });

    /// <summary>The player's own city has been defended.</summary>
    public void Held() => Fight(player =>
    {
        // The raider attacks with ships drawn from the fleet that is strongest for that commander,
        // matched to a power of 400, and the player's city is the other side.
        var raider = player.World.Commanders.First();
        var ships = FightFleets.Matched(raider, Fleets.Strongest(raider), power: 400);
        return new()
        {
            Kind = ServerBattleType.Server_MapCity,
            Fleets = [new(Side.Attackers, ships) { Owner = raider.Card() }, FightFleets.CityOf(player)],
        };
    });

    public void LevelUp() => Fight(player =>
    {
        // Leaves each captain one point short of the experience in the row for level 1, so the
        // smallest gain in this fight is enough to rise.
        player.Get<Hangar>().Captains.ForEach(captain =>
        {
            captain.Level = 1;
            captain.Exp = hero_up_config.Of(1)!.Exp - 1;
        });
        return Against(player, "1511*5 2511*5 3511*4");
    });

    public void Defeat() => Fight(player => Skirmish.Of("3011 1011 1011", "4019*5", player.Card()));

    /// <summary>In the arena, which harms no ship.</summary>
    public void Unharmed() => Fight(player => Against(player, "4919*5 5919*9") with { Kind = ServerBattleType.Server_Arena });

    public void OutOfTime() => Fight(player => Skirmish.Of("5019", "5919", player.Card()) with { Seconds = 10 });

    public void Ships()
    {
        Victory();
        Click($"{Own}/damageBt");
    }

    public void Plunder()
    {
        Fight(player => Against(player, "1511 1000"));
        Click($"{Own}/resBt");
    }

    /// <summary>
    /// Sets two other commanders against each other instead of the player. Ranking relies on this
    /// to get the gvg panel.
    /// </summary>
    public void Sides() => Fight(player =>
    {
        var (one, other) = (player.World.Commanders.First(), player.World.Commanders.Last());
        return new() { Fleets = [.. Against(one, "").Fleets, FightFleets.Whole(other, Fleets.Strongest(other), Side.Defenders)] };
    });

    public void Replayed()
    {
        Victory();
        Click($"{Own}/closeBt");
        // Has to be set before the window opens again. The battle is still the one from Victory,
        // as Common.battleId is unchanged.
        Show(() => Common.openBattleType = Client.Battle.Replay);
        Open<BattleReportWin>();
    }

    public void Ranking()
    {
        Sides();
        Click("Main/BattleReportWin/gvgReportPanel/btList/btBox1/damageBt");
    }

    /// <summary>
    /// Only the enemies of the skirmish are kept. Its first fleet, the "3011", is skipped and the
    /// player's strongest fleet attacks in its place.
    /// </summary>
    private static FightSetup Against(Player player, string enemies)
    {
        var setup = Skirmish.Of("3011", enemies);
        return setup with { Fleets = [FightFleets.Whole(player, Fleets.Strongest(player), Side.Attackers), .. setup.Fleets.Skip(1)] };
    }

    private void Fight(Func<Player, FightSetup> setup)
    {
        Enter(WinName.Map);
        // The setup is built on the server just before the battle opens, so changes it makes to
        // the player, such as the captains' levels in LevelUp, count in the fight.
        OnServer((world, player) => Common.battleId = world.Module<Battles>().Open(setup(player), call: BattleCall.Instant));
        Open<BattleReportWin>(report => report.battleId = Common.battleId);
        Driver.Run(0.6);
    }
}
