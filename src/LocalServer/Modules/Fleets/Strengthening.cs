/*
 * Handles what a player does to ships he already owns. WhyNoStar and WhyNoLevel give the number of
 * a refusal or 0, and both the handlers and the red point ask them, so the sign on the dock
 * follows the same rules as the action. Handlers that alter a ship in place end in Changed, which
 * regroups the fleets and pushes ships, captains and the red point. Taking a ship apart removes it
 * from the hangar instead, and tells Quarters and RepairDock. A timer counts the red points again
 * for players who are online.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Raises ships' equipment and ranks, fits cores, and takes ships apart.</summary>
public sealed class Strengthening : Module
{
    /// <summary>Materials come from everywhere, and no hook tells of them.</summary>
    private const int SecondsBetweenCounts = 10;

    public override void Start() => Clock.Every(SecondsBetweenCounts, () => World.Online.ToList().ForEach(ShowRedPoints));

    /// <summary>The dock calls while a ship can get a star, or a level of its equipment, and the player can pay it.</summary>
    public override void ShowRedPoints(Player player)
    {
        // A price of 0 pieces counts as paid whatever the material, so rows without a material do
        // not block the sign.
        bool Has(int material, int num) => num == 0 || player.Count(GoodsSort.Material, material) >= num;
        // Mirrors up_rig_rank: the star is paid in materials and game money, and both must be
        // there at once.
        bool CanGetStar(Ship ship) =>
            WhyNoStar(player, ship) == 0 && Has(ship.Design.UpMatId, ship.Design.UpMatNum)
                && player.Info.game_money >= ship.Design.UpGameMoney;
        // Compares UpGameMoney with the player's metal, because Raise takes that column in metal.
        // The pattern with var always matches and only names the piece.
        bool CanGetLevel(Ship ship) => rig_position_config.OfSort(ship.Design.RigSortId).Any(slot => WhyNoLevel(player, ship, slot) == 0
            && PieceOf(ship, slot) is var piece && Has(piece.UpMatId, piece.UpMatNum) && player.Info.metal >= piece.UpGameMoney);
        if (!player.IsCommander)
        {
            // While the feature is closed this is false, and the 0 that is then sent clears the
            // sign.
            var waits = Features.Has(player, FunId.isOpenRig)
                && player.Get<Hangar>().Ships.Exists(ship => CanGetStar(ship) || CanGetLevel(ship));
            World.Module<RedPoints>().Show(player, RedPointId.Ships, waits ? 1 : 0);
        }
    }

    /// <summary>Counts the power anew, and shows the ships as they are now: in all windows, and in the guard on the map.</summary>
    internal static void Changed(Player player, params IEnumerable<Ship> ships)
    {
        Fleets.Regroup(player);
        Show(player, ships);
        // Ships without a captain give null and drop out. The ships are walked a second time here,
        // after Show, so pass a finished collection and not a query that may change between the
        // two.
        Quarters.Show(player, ships.Select(player.Get<Hangar>().CaptainOf).OfType<Captain>());
        player.World.Module<Dispatch>().ShowCaptains(player);
        player.World.Module<Strengthening>().ShowRedPoints(player);
    }

    /// <summary>Brings ships up to date in their window.</summary>
    internal static void Show(Player player, IEnumerable<Ship> ships) =>
        player.Push(new recv_ref_rig_info { rig_list = RecordsOf(player, ships) });

    /// <summary>
    /// The highest equipment level follows from the age: a civilization_max_rank of 3 gives 3 *
    /// EquipLevelsPerRank, the same bound that WhyNoLevel sets for all places but the main one.
    /// </summary>
    public recv_get_user_rig_list Handle(Player player, send_get_user_rig_list request)
    {
        World.Module<Duties>().Follow(player);
        return new()
        {
            rig_list = RecordsOf(player, player.Get<Hangar>().Ships),
            max_rig_num = (int)Effects.Of(player)[EffectId.RoomForShips],
            max_equip_lv = rig_config.EquipLevelsPerRank * player.Info.civilization_max_rank,
        };
    }

    /// <summary>One level, or as many as the rank allows and the player can pay.</summary>
    public recv_up_user_rig_equip Handle(Player player, send_up_user_rig_equip request)
    {
        var ship = ShipOf(player, request.user_rig_id);
        var slot = rig_position_config.OfSort(ship.Design.RigSortId).FirstOrDefault(slot => slot.Position == request.posi)
            ?? throw new Refusal(Say.WrongInput);
        // Must be read before the first Raise, or that level would be missing from the count for
        // the tasks.
        var before = ship.Levels[slot.Position];
        // The first level is raised outside World.Try, so its refusal reaches the player. In the
        // loop a refusal only ends the raising, and the levels gained until then stay.
        Raise(player, ship, slot);
        for (var goesOn = request.is_auto; goesOn;)
        {
            goesOn = World.Try(() => Raise(player, ship, slot));
        }

        // Counts the levels really gained: from 3 to 7 is 4, reported once to each of the two
        // tasks.
        var (type, levels) = (equip_config.GetObj(slot.EquipId).Type, ship.Levels[slot.Position] - before);
        player.Did(TaskSort.RaiseEquipment, type, levels);
        player.Did(TaskSort.RaiseEquipmentOfType, type, levels);
        Changed(player, ship);
        return new();
    }

    public recv_up_rig_rank Handle(Player player, send_up_rig_rank request)
    {
        var ship = ShipOf(player, request.user_rig_id);
        // Kept from before the change, since ship.Design follows RigId. The price below is that of
        // the old rank.
        var design = ship.Design;
        // Apart from the age, a star needs each piece outside the main place at the top level of
        // the present rank: a ship of rank 2 needs them at 2 * EquipLevelsPerRank.
        if (WhyNoStar(player, ship) is > 0 and var refusal)
        {
            throw new Refusal(refusal);
        }

        player.Pay(GoodsSort.Material, design.UpMatId, design.UpMatNum);
        player.PayResources(design.UpGameMoney, 0, 0);
        // A star is a change of design and leaves the equipment levels as they are. NextRank is
        // not null here, because WhyNoStar has refused ships without one.
        ship.RigId = design.NextRank!.Id;
        player.Did(TaskSort.RaiseShip, design.RigTypeId);
        // Reads the new design, so this holds just when the star gained now was the last.
        if (ship.Design.NextRank is null)
        {
            World.Module<Chat>().Announce(NoticeId.LastStar, player, more: new() { name = $"rig_sort_config_strname_{design.RigSortId}" });
        }

        Changed(player, ship);
        return new();
    }

    public recv_get_rig_magic_list Handle(Player player, send_get_rig_magic_list request)
    {
        var records = new FleetRecords(player);
        return new() { magic_list = [.. player.Get<Hangar>().Cores.Select(core => records.Of(magic_config.GetObj(core.Id)))] };
    }

    /// <summary>A core that another ship has moves over; 0 takes the core out.</summary>
    public recv_rig_equip_magic Handle(Player player, send_rig_equip_magic request)
    {
        var (hangar, ship) = (player.Get<Hangar>(), ShipOf(player, request.user_rig_id));
        List<Ship> bearers = [];
        if (request.magic_id != 0)
        {
            // Searched among the player's own cores, so an id that is not his ends here.
            var core = hangar.Cores.Find(core => core.Id == request.magic_id) ?? throw new Refusal(Say.TargetGone);
            if (!new FleetRecords(player).Of(magic_config.GetObj(core.Id)).rig_type_id_list.Contains(ship.Design.RigTypeId))
            {
                throw new Refusal(Say.CoreDoesNotFit);
            }

            // Remembers the ships that lose the core, so that Changed shows them too. If core 7
            // moves from ship A to ship B, A gets 0, B gets 7, and both are pushed.
            bearers = hangar.Ships.FindAll(other => other != ship && other.CoreId == core.Id);
            bearers.ForEach(other => other.CoreId = 0);
        }

        ship.CoreId = request.magic_id;
        Changed(player, [ship, .. bearers]);
        return new();
    }

    /// <summary>Guards a line of the fitted core against tuning; the ship itself has none that are rolled.</summary>
    public recv_lock_baptize Handle(Player player, send_lock_baptize request)
    {
        // Positions count from 1 and Lines from 0, while NewLines is keyed by position: position 3
        // is Lines[2] and key 3.
        var (ship, index) = (ShipOf(player, request.user_rig_id), request.position - 1);
        if (request.type != 0 || player.Get<Hangar>().CoreOf(ship) is not { } core || core.Lines.ElementAtOrDefault(index) is not { } line)
        {
            throw new Refusal(Say.WrongInput);
        }

        // Or the new line, once it is kept, would take the place of the locked one.
        if (request.is_lock && core.NewLines.ContainsKey(request.position))
        {
            throw new Refusal(Say.DecideTuningFirst);
        }

        // The with expression makes a copy, so it has to be put back into the list to take effect.
        core.Lines[index] = line with { IsLocked = request.is_lock };
        Changed(player, ship);
        return new() { type = request.type, position = request.position, is_lock = request.is_lock };
    }

    /// <summary>Its captain and its core stay with the player.</summary>
    public recv_rig_cabin_ui_out Handle(Player player, send_rig_cabin_ui_out request)
    {
        Features.Require(player, FunId.isOpenDestroyRig);
        var (hangar, ship) = (player.Get<Hangar>(), ShipOf(player, request.user_rig_id));
        var captain = hangar.CaptainOf(ship);
        // The first reason that applies is the one told: a player's only ship, while under repair,
        // is refused as being repaired and not as the last one.
        var refusal = captain is not null && hangar.StateOf(captain) != HeroState.Free ? Say.ShipsCaptainBusy
            : rig_sort_config.GetObj(ship.Design.RigSortId).IsSpecialLimit ? Say.ShipTooPrecious
            : ship.RepairEnds > 0 ? Say.ShipBeingRepaired
            : Fleets.IsDefending(player, ship) ? Say.NotDuringBattle
            : hangar.Ships.Count == 1 ? Say.LastShip
            : 0;
        if (refusal > 0)
        {
            throw new Refusal(refusal);
        }

        // Has to run while the ship still counts, since figures read from the hangar, such as
        // BestLevel and MostStars, can fall once it is gone.
        Goals.KeepReached(player);
        // Drawn once for the whole ship: with 2, each kind of goods is doubled, and the answer
        // names the same number.
        var times = Salvage.DrawMultiplier(World.Random);
        player.LogType = Reason.Dismantling;
        Salvage.Of(ship).ForEach(goods => player.Give(goods.goods_sort_id, goods.goods_id, goods.num * times));
        if (captain is not null)
        {
            Quarters.GoAshore(player, captain);
        }

        hangar.Ships.Remove(ship);
        World.Module<Quarters>().Changed(player, captain is null ? [] : [captain]);
        World.Module<RepairDock>().Update(player);
        return new() { user_rig_id = ship.Id, dou_num = times };
    }

    /// <summary>
    /// DefaultIfEmpty supplies a 0, without which Max would throw for a player who has no such
    /// piece.
    /// </summary>
    internal static int BestLevel(Player player, int equipType) => player.Get<Hangar>().Ships.SelectMany(ship => ship.Equipment())
        .Where(one => one.Row.Type == equipType).Select(one => one.Row.Lv).DefaultIfEmpty().Max();

    /// <summary>
    /// Rank 1 is a ship without stars, so rank 4 counts as 3. Without a ship of the type the result
    /// is 0.
    /// </summary>
    internal static int MostStars(Player player, int rigType) =>
        player.Get<Hangar>().Ships.Where(ship => ship.Design.RigTypeId == rigType).Select(ship => ship.Design.Rank - 1).DefaultIfEmpty()
            .Max();

    /// <summary>
    /// Looks only in the player's own hangar, so the id of someone else's ship is refused.
    /// </summary>
    private static Ship ShipOf(Player player, long id) => player.Get<Hangar>().FindShip(id) ?? throw new Refusal(Say.TargetGone);

    /// <summary>
    /// A ship stores just a level for each position; the row comes from the slot's equipment, moved
    /// to that level.
    /// </summary>
    private static equip_config PieceOf(Ship ship, rig_position_config slot) =>
        equip_config.GetObj(slot.EquipId).AtLevel(ship.Levels[slot.Position]);

    /// <summary>0 if only the price is left to pay.</summary>
    private static int WhyNoStar(Player player, Ship ship) => ship.Design.NextRank is not { } next ? Say.ShipHasAllStars
        : next.Rank > player.Info.civilization_max_rank ? Say.AgeAllowsNoMore
        : ship.Equipment()
        .Exists(one => one.Position != rig_position_config.MainPlace && one.Row.Lv < rig_config.EquipLevelsPerRank * ship.Design.Rank)
            ? Say.RaiseAllEquipmentFirst
        : 0;

    /// <summary>0 if only the price is left to pay.</summary>
    private static int WhyNoLevel(Player player, Ship ship, rig_position_config slot)
    {
        var perRank = slot.Position == rig_position_config.MainPlace ? rig_config.DeviceLevelsPerRank : rig_config.EquipLevelsPerRank;
        // The ship's rank is tested before the age, so the last test decides only for a ship whose
        // rank is above civilization_max_rank. With 10 levels per rank, a ship of rank 2 would
        // stop at level 20 and ask for a star.
        return PieceOf(ship, slot).NextLevel is not { } next ? Say.EquipmentAtTop
            : slot.OpensAtRank > ship.Design.Rank || next.Lv > perRank * ship.Design.Rank ? Say.NeedsAnotherStar
            : next.Lv > perRank * player.Info.civilization_max_rank ? Say.AgeAllowsNoMore
            : 0;
    }

    /// <summary>
    /// Raises one slot by one level or throws a Refusal, which is what lets the automatic loop use
    /// it as its end.
    /// </summary>
    private static void Raise(Player player, Ship ship, rig_position_config slot)
    {
        if (WhyNoLevel(player, ship, slot) is > 0 and var refusal)
        {
            throw new Refusal(refusal);
        }

        // The row of the present level holds the price of the next one, so it is read before the
        // level changes.
        var row = PieceOf(ship, slot);
        player.Pay(GoodsSort.Material, row.UpMatId, row.UpMatNum);

        // In this table the column is a price in metal.
        player.PayResources(0, row.UpGameMoney, 0);
        ship.Levels[slot.Position] = row.NextLevel!.Lv;
    }

    /// <summary>Here the materials are those of the next rank, not those of building.</summary>
    private static List<proto_rig_info> RecordsOf(Player player, IEnumerable<Ship> ships)
    {
        var records = new FleetRecords(player);
        return [.. ships.Select(ship =>
        {
            var (record, design) = (records.Of(ship), ship.Design);
            record.mat_list = design.UpMatNum == 0
                ? []
                : [new() { goods_sort_id = GoodsSort.Material, goods_id = (short)design.UpMatId, num = design.UpMatNum }];
            // These are the goods before the drawn multiplier, so taking the ship apart can give a
            // multiple of them.
            record.dec_goods_list = Salvage.Of(ship);
            return record;
        })];
    }
}
