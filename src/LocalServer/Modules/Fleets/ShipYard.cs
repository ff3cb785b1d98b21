/*
 * Answers the two requests of the building window: the list of designs, and the building of one.
 * Both draw on the same set, the rank 1 row of each sort that may be made, so a design that is not
 * listed cannot be built. Building checks level and room first, then pays, then gives the ship,
 * and reads the counts for its answer from the hangar after that.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Builds ships from blueprints, at once, while there is room for them.</summary>
public sealed class ShipYard : Module
{
    /// <summary>
    /// Sorts for which no row of rank 1 is found give null, and OfType drops them.
    /// </summary>
    private static IEnumerable<rig_config> Designs =>
        rig_sort_config.GetList().Where(sort => sort.IsAllowMake).Select(sort => rig_config.Of(sort.Id, 1)).OfType<rig_config>();

    public recv_get_make_list Handle(Player player, send_get_make_list request) => new()
    {
        rig_list = [.. Designs.Select(design =>
            new proto_make_rig_info { min_rig = AsBuilt(player, design), max_rig = AtItsBest(design) })],
        now_rig_num = player.Get<Hangar>().Ships.Count,
        max_rig_num = RoomOf(player),
    };

    public recv_make_rig Handle(Player player, send_make_rig request)
    {
        var hangar = player.Get<Hangar>();
        // Looked up among the designs on offer and not in the whole table, so the id of a higher
        // rank is refused too.
        var design = Designs.FirstOrDefault(design => design.Id == request.rig_id) ?? throw new Refusal(Say.WrongInput);
        if (Buildings.LevelOf(player, BuildSort.RigFactroy) < design.BuildLv)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        if (hangar.Ships.Count >= RoomOf(player))
        {
            throw new Refusal(Say.NoRoomForShip);
        }

        // The yard shows the new ship in its own way.
        player.LogType = Reason.Silent;
        player.PayResources(design.MakeGameMoney, design.MakeMetal, 0);
        // The materials are read from the same record that the window shows, so the price shown is
        // the price paid.
        AsBuilt(player, design).mat_list.ForEach(material => player.Pay(GoodsSort.Material, material.goods_id, material.num));
        player.Give(GoodsSort.Rig, design.Id, 1);
        player.Did(TaskSort.BuildShip, design.Id);
        // A captain without a ship whose type fits the new one; the answer carries 0 if there is
        // none.
        var waiting = hangar.Captains.Find(captain => captain.ShipId == 0 && captain.Row.RigTypeId == design.RigTypeId);
        World.Module<Quarters>().Changed(player);
        return new()
        {
            rig_id = design.Id, have_num = Owned(player, design), now_rig_num = hangar.Ships.Count, user_hero_id = waiting?.Id ?? 0,
        };
    }

    private static int RoomOf(Player player) => (int)Effects.Of(player)[EffectId.RoomForShips];

    /// <summary>How many ships of a design the player has, of any rank.</summary>
    private static int Owned(Player player, rig_config design) =>
        player.Get<Hangar>().Ships.Count(ship => ship.Design.RigSortId == design.RigSortId);

    /// <summary>Without captain and sciences, so that designs can be compared.</summary>
    private static proto_rig_info AsBuilt(Player player, rig_config design)
    {
        var record = ShipRecords.Of(ShipStats.Of(design, equipLevel: 1));
        record.have_num = Owned(player, design);
        // This ship only serves to work out the slots and never enters the hangar.
        record.base_info!.equip_list = ShipRecords.SlotsOf(new Ship { RigId = design.Id });
        return record;
    }

    /// <summary>
    /// Climbs from rank to rank until there is no next one. A design that ends at rank 5 is shown
    /// with equipment of level 5 * EquipLevelsPerRank.
    /// </summary>
    private static proto_rig_info AtItsBest(rig_config design) =>
        design.NextRank is { } next ? AtItsBest(next) : ShipRecords.Of(ShipStats.Of(design, design.Rank * rig_config.EquipLevelsPerRank));
}
