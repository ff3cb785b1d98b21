/*
 * Turns the captains, ships and cores of one player's hangar into protocol records. Effects are
 * summed once, when the object is made, while the hangar is read live, so an instance kept after a
 * change would mix old bonuses with new ships. The public methods for a captain or a ship join two
 * bare records, and those for a fleet then overwrite each ship's power with the one it has at its
 * place in the line-up.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A player's captains, ships and cores as clients read them. Make one for a reply, and drop it when anything changes.</summary>
public sealed class FleetRecords(Player player)
{
    private readonly Hangar hangar = player.Get<Hangar>();
    private readonly Effects effects = Effects.Of(player);

    /// <summary>The record of a captain with the ship, if there is one.</summary>
    public proto_hero_info Of(Captain captain)
    {
        // Both sides are built with Bare, which doesn't link back; calling Of for the ship here
        // would recurse between captain and ship without end.
        var record = Bare(captain);
        record.user_rig_info = hangar.ShipOf(captain) is { } ship ? Bare(ship) : null;
        return record;
    }

    /// <summary>The record of a ship with the captain, if there is one.</summary>
    public proto_rig_info Of(Ship ship)
    {
        var record = Bare(ship);
        record.hero_info = hangar.CaptainOf(ship) is { } captain ? Bare(captain) : null;
        return record;
    }

    /// <summary>The captains of a fleet, with the power that each ship has at its place in it.</summary>
    /// <param name="local">What the place where it fights adds.</param>
    public List<proto_hero_info> CaptainsOf(Fleet fleet, Bonuses? local = null)
    {
        // Ids without a captain in the hangar drop out. A captain without a ship stays in the list
        // with a null ship record, which TakePowers passes over.
        var captains = fleet.Captains.Select(hangar.FindCaptain).OfType<Captain>().Select(Of).ToList();
        TakePowers(captains.Select(captain => captain.user_rig_info), fleet, local);
        return captains;
    }

    public List<proto_rig_info> ShipsOf(Fleet fleet, Bonuses? local = null)
    {
        // Unlike CaptainsOf, this also drops captains who have no ship.
        var ships = fleet.Captains.Select(hangar.FindCaptain).OfType<Captain>().Select(hangar.ShipOf).OfType<Ship>().Select(Of).ToList();
        TakePowers(ships, fleet, local);
        return ships;
    }

    /// <summary>A fleet for battles that are fought with whole ships.</summary>
    public List<proto_hero_info> WholeCaptainsOf(Fleet fleet)
    {
        var captains = CaptainsOf(fleet);
        foreach (var ship in captains.Select(captain => captain.user_rig_info).OfType<proto_rig_info>())
        {
            // Only the record gets the full hull; the stored ship keeps its damage.
            ShipRecords.SetHull(ship, ship.base_info!.max_hp);
        }

        return captains;
    }

    /// <summary>A kind of core, built or not.</summary>
    public proto_magic_info Of(magic_config kind)
    {
        var core = hangar.Cores.Find(core => core.Id == kind.MagicId);
        // Only the first ship that carries the core is reported.
        var bearer = hangar.Ships.Find(ship => ship.CoreId == kind.MagicId)?.Design;
        // A core that isn't built counts as level 0, so its next step is level 1. At the top level
        // there is no row, which leaves the next record null and the price list empty.
        var next = magic_up_config.Of(kind.MagicId, (core?.Level ?? 0) + 1);
        return new()
        {
            magic_id = kind.MagicId,
            rank = kind.Rank,
            rig_info = bearer is null ? null : new() { num = 1, rig_id = bearer.Id, rig_rank = bearer.Rank },
            rig_type_id_list = [.. Cores.TypesFor(kind)],
            now_magic_info = core?.Row?.ToRecord(),
            next_magic_info = next?.ToRecord(),
            up_goods_list = next is null ? [] : Cores.PriceOf(kind, next.Lv),
            magic_baptize_list = Cores.SlotsOf(kind),
            max_magic_info = magic_up_config.GetList().LastOrDefault(level => level.MagicId == kind.MagicId)?.ToRecord(),
            baptize_list = Of(core?.Lines ?? []),
        };
    }

    /// <summary>
    /// Positions start at 1, as the slots do that tuning requests name. The maximum rises to the
    /// line's own strength where that is above the best roll: a talent of rank 3 has 0.04 * 3 =
    /// 0.12, so it shows 0.12 and not 0.1.
    /// </summary>
    public static List<proto_baptize_info> Of(IEnumerable<SkillLine> lines) =>
    [
        .. lines.Select((line, index) => new proto_baptize_info
        {
            posi = (short)(index + 1), skill_id = line.Skill, num = line.Strength, islock = line.IsLocked,
            max_num = Math.Max(line.Strength, SkillLine.Best),
        }),
    ];

    /// <summary>
    /// Own and learned points go out separately, while each share counts both, as Captain.AddTo
    /// does. With command 30, growth 5 and level 11, learned is 5 * 10 = 50 and the share (30 + 50)
    /// * 0.002 = 0.16.
    /// </summary>
    private proto_hero_info Bare(Captain captain) => new()
    {
        user_hero_id = captain.Id,
        hero_id = captain.HeroId,
        hero_name = captain.Name,
        hero_pic = captain.Row.Pic,
        hero_rank = (short)captain.Row.Rank,
        rig_type_id = (sbyte)captain.Row.RigTypeId,
        hero_lv = captain.Level,
        now_exp = captain.Exp,
        max_exp = captain.ExpNeeded,
        state = hangar.StateOf(captain),
        team_state = hangar.FleetOf(captain) is { IsAtPost: false } fleet ? fleet.State : default,
        user_rig_id = captain.ShipId,
        growing_value = (sbyte)captain.Growth,
        hero_captain = captain.Command,
        hero_control = captain.Control,
        hero_perceive = captain.Insight,
        hero_captain_add = captain.Learned,
        hero_control_add = captain.Learned,
        hero_perceive_add = captain.Learned,
        captain_eff = (captain.Command + captain.Learned) * Captain.PerPoint,
        control_eff = (captain.Control + captain.Learned) * Captain.PerPoint,
        perceive_eff = (captain.Insight + captain.Learned) * Captain.PerPoint,
        baptize_list = Of(captain.Lines),
        passive_skill_list = Of([captain.Talent]),
    };

    private proto_rig_info Bare(Ship ship)
    {
        // The same bonuses serve the present design and the next rank below, so the two sets of
        // numbers can be compared.
        var bonuses = Bonuses.Of(effects, ship.Design.RigTypeId);
        var stats = ShipStats.Of(hangar, ship, bonuses);
        var record = ShipRecords.Of(stats);
        record.user_rig_id = ship.Id;
        // The hull left is worked out from the hull with bonuses, not from the bare design.
        ShipRecords.SetHull(record, ship.HullLeft(stats.Hull));
        record.repair_info = RepairOf(ship);
        record.base_info!.equip_list = ShipRecords.SlotsOf(ship);
        // The main place is left out of the sum of equipment levels.
        record.equip_sum_lv = ship.Equipment().Where(one => one.Position != rig_position_config.MainPlace).Sum(one => one.Row.Lv);
        record.next_base_info = ship.Design.NextRank is { } next
            ? ShipRecords.NumbersOf(ShipStats.Of(hangar, ship.As(next), bonuses))
            : null;
        record.magic_info = hangar.CoreOf(ship) is { } core ? Of(magic_config.GetObj(core.Id)) : null;
        record.is_magic = record.magic_info is not null;
        return record;
    }

    private void TakePowers(IEnumerable<proto_rig_info?> ships, Fleet fleet, Bonuses? local)
    {
        // The whole fleet is lined up as defenders, whatever it is doing, and the powers are keyed
        // by ship id.
        var powers = FightFleets.Of(player, fleet, Side.Defenders, local).Ships.ToDictionary(ship => ship.ShipId, FieldPower.Of);
        foreach (var ship in ships.OfType<proto_rig_info>())
        {
            // A ship that is missing from the line-up gets power 0.
            ship.power = powers.GetValueOrDefault(ship.user_rig_id);
        }
    }

    /// <summary>
    /// Time and kits rest on the effects summed at construction. The time left stops at 0 once the
    /// end has passed, though the ship still counts as in repair until RepairEnds is cleared.
    /// </summary>
    private proto_rig_repair_info RepairOf(Ship ship) => new()
    {
        is_repair = ship.RepairEnds > 0,
        rig_need_time = ship.RepairSeconds(effects),
        rig_time = Math.Max(0, ship.RepairEnds - player.World.Clock.Now),
        need_metal = ship.RepairMetal,
        need_num = Ship.KitsFor(ship.RepairSeconds(effects)),
    };
}
