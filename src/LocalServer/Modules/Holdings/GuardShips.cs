using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The computer's ships that defend a planet or a stargate. The lord raises their ranks with the money that is stored there.
/// </summary>
public sealed class GuardShips : Module
{
    private const int TameRank = 2, WildRank = 6, CommandersLead = 2, PricePerRankSquared = 500;

    /// <summary>In so many days a lord who looks after the guards raises them all by a rank. One member's donations pay for that.</summary>
    private const int DaysPerRank = 4;

    private Holdings Holdings => World.Module<Holdings>();

    public recv_get_stargate_army Handle(Player player, send_get_stargate_army request)
    {
        var gate = Holdings.RequireOwn(player, request.map_goods_id, MapItemSort.StarGate);
        return new() { rig_list = gate.Guards.ConvertAll(RecordOf), limit_rig_rank = (sbyte)MostRankAt(gate) };
    }

    public recv_stargate_up_army Handle(Player player, send_stargate_up_army request)
    {
        var gate = Holdings.RequireLord(player, request.map_goods_id, MapItemSort.StarGate);
        player.Push(new recv_ref_stargate_army { rig_list = [RecordOf(Raise(gate, request.id))] });
        return new();
    }

    /// <summary>A gate has one ship of each type, a planet two.</summary>
    internal static List<Ship> Deal(HoldingState state, bool areRaised)
    {
        var rank = FirstRankOf(state) + (areRaised ? CommandersLead : 0);
        var sorts = rig_sort_config.GetList().Where(sort => sort.IsAllowMake).Select(sort => rig_config.Of(sort.Id, 1)!)
            .OrderBy(design => design.BuildLv).ToLookup(design => (int)design.RigTypeId, design => design.RigSortId);
        return
        [
            .. Enumerable.Range(0, state.IsGate ? Fleet.Size : 2 * Fleet.Size).Select(place => new Ship
            {
                Id = place + 1, RigId = rig_config.Of(sorts[1 + (place % Ship.Types)].ElementAt(place / Ship.Types), rank)!.Id,
            }),
        ];
    }

    /// <summary>The power of all guards that are fit, with a planet's towers.</summary>
    internal static int PowerOf(HoldingState state) => FieldPower.Of(
        [.. LineUp(state, _ => true, PlanetDefences.BonusesFor(state, Side.Defenders)), .. PlanetDefences.TowersOf(state)]);

    /// <summary>The guards as they go into a battle.</summary>
    internal static List<FightShip> LineUp(HoldingState state, Func<Ship, bool> takesPart, Bonuses? local = null) =>
    [
        .. state.Guards.Where(ship => ship.IsFit && takesPart(ship)).Select((ship, place) =>
        {
            var unit = FightFleets.Unowned(ship.Design, EquipLevelOf(ship.Design), null, place, local);
            return unit with { ArmyId = (int)ship.Id, Hull = ship.HullLeft(unit.Stats.Hull) };
        }),
    ];

    internal static proto_rig_info RecordOf(Ship ship)
    {
        var stats = ShipStats.Of(ship.Design, EquipLevelOf(ship.Design));
        var record = ShipRecords.Of(stats);
        record.user_rig_id = ship.Id;
        record.now_hp = ship.HullLeft(stats.Hull);
        if (NextOf(ship) is { } next)
        {
            record.next_base_info = ShipRecords.NumbersOf(ShipStats.Of(next, EquipLevelOf(next)));
            record.need_league_money = PriceOf(ship);
        }

        return record;
    }

    /// <summary>What the guards would be worth by now if they were looked after: whole, and of a rank that grows by the days.</summary>
    internal int PowerDue(HoldingState state)
    {
        var rank = Math.Min(MostRankAt(state), FirstRankOf(state) + ((Clock.Now - state.Since) / (DaysPerRank * Calendar.Day)));
        return state.Guards.Sum(ship =>
        {
            var design = ship.Design;
            while (design.Rank < rank && design.NextRank is { } next)
            {
                design = next;
            }

            return ShipStats.Of(design, EquipLevelOf(design)).Power;
        });
    }

    /// <summary>The highest rank of a holding's guards, which rises with the level of the league.</summary>
    internal int MostRankAt(HoldingState state) =>
        FirstRankOf(state) + CommandersLead + ((World.Module<Leagues>().Find(state.Holder)!.Level + 1) / 3);

    /// <summary>Pays for a ship's next rank, or refuses.</summary>
    internal Ship Raise(HoldingState state, long id)
    {
        var ship = state.Guards.Find(guard => guard.Id == id) ?? throw new Refusal(Say.TargetGone);
        var next = NextOf(ship) is { } design && design.Rank <= MostRankAt(state) ? design : throw new Refusal(Say.GuardShipAtLimit);
        Treasuries.Spend(state, PriceOf(ship));
        ship.RigId = next.Id;
        Holdings.Changed(state);
        return ship;
    }

    private static int FirstRankOf(HoldingState state) => state.IsWild ? WildRank : TameRank;

    private static rig_config? NextOf(Ship ship) => rig_config.Of(ship.Design.RigSortId, ship.Design.Rank + 1);

    private static int PriceOf(Ship ship) => PricePerRankSquared * ship.Design.Rank * ship.Design.Rank;

    /// <summary>What the rank before allows.</summary>
    private static int EquipLevelOf(rig_config design) => rig_config.EquipLevelsPerRank * (design.Rank - 1);
}
