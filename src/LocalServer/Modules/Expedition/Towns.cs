using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Makes the towns of a new expedition, to the measure of the player's strongest fleet.</summary>
internal static class Towns
{
    /// <summary>Drawn from the closest rivals: from several, so that the faces change from day to day.</summary>
    private const int Candidates = 30;

    public static List<Town> For(Player player)
    {
        var world = player.World;
        var own = MeasureOf(player);
        var rivals = world.Module<Commanders>().Rivals(player, player.Info.fire_power).Take(Candidates).ToArray();
        world.Random.Shuffle(rivals);
        var holders = rivals.Take(expedition_config.Towns.Length).OrderBy(rival => rival.Info.fire_power);
        return [.. expedition_config.Towns.Zip(
            holders, (row, holder) => new Town { HolderId = holder.Id, Ships = FleetOf(holder, row, own) })];
    }

    /// <summary>Ships count without a captain too, or a player would send his captains ashore before he looks at the road.</summary>
    public static int MeasureOf(Player player)
    {
        var hangar = player.Get<Hangar>();
        var best = hangar.Ships.Select(ship => Fleets.StatsOf(player, ship).Power).OrderDescending()
            .Take(Math.Min(Fleet.Size, hangar.Captains.Count));
        return Math.Max(best.Sum(), FieldPower.Of(FightFleets.Whole(player, Fleets.Strongest(player), Side.Attackers)));
    }

    /// <summary>The holder's best ships, made as strong as the town asks.</summary>
    private static List<FightShip> FleetOf(Player holder, expedition_config row, int ownPower)
    {
        var fleet = Fleets.Strongest(holder);
        fleet.Captains = [.. fleet.Captains.Take(row.Ships)];
        return FightFleets.Matched(holder, fleet, row.Strength * ownPower);
    }
}
