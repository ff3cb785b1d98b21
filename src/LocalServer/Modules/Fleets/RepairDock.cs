using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Repairs ships that are at home: for metal and time, one on each line. The last minutes are free, and so are a few quick repairs a day;
/// otherwise an early end costs repair kits, or crystals.
/// </summary>
public sealed partial class RepairDock : Module
{
    private const int FirstLines = 2, MostLines = 5;
    private const int FreeSeconds = 3 * Calendar.Minute;
    private const int QuickRepairsPerDay = 2;

    /// <summary>The players whose window is open.</summary>
    private readonly HashSet<long> watchers = [];

    /// <summary>Makes a ship whole at once. One that is not yet in the dock costs its metal too.</summary>
    /// <returns>The crystals that the player has still to agree to; 0 when it is done.</returns>
    internal int Finish(Player player, Ship ship, bool isMoney) => Finish(player, [Repairable(player, ship.Id)], isMoney);

    /// <summary>Call it whenever ships have been damaged, come home or left: it starts automatic repairs and tells the player.</summary>
    internal void Update(Player player)
    {
        if (player.IsCommander)
        {
            return;
        }

        BeginAutomatically(player);
        World.Module<Guards>().Muster(player);
        World.Module<Dispatch>().ShowCaptains(player);
        World.Module<Duties>().Update(player);
        World.Module<RedPoints>().Show(player, RedPointId.DamagedShips, Damaged(player).Count);
        if (watchers.Contains(player.Id))
        {
            player.Push(ListOf(player));
        }
    }

    public override void Start()
    {
        foreach (var player in World.Players)
        {
            player.Get<Hangar>().Ships.FindAll(ship => ship.RepairEnds > 0)
                .ForEach(ship => World.PlanIfMissing(ship.RepairEnds, new RepairEnds(player.Id, ship.Id)));
        }
    }

    public override void Enter(Player player)
    {
        player.Info.free_repair_time = FreeSeconds;
        watchers.Remove(player.Id);
        Update(player);
    }

    /// <summary>Automatic repairs may have waited for metal.</summary>
    public override void OnDeed(Player player, Deed deed)
    {
        if (deed.Sort is TaskSort.Harvest or TaskSort.Gather or TaskSort.BuySupplies or TaskSort.UseItem)
        {
            Update(player);
        }
    }

    /// <summary>Ships outside the guard, from scratched to wrecked.</summary>
    public override void FillPlayground(Player player)
    {
        var hangar = player.Get<Hangar>();
        var idle = hangar.Ships.Where(ship => hangar.CaptainOf(ship) is { } captain && hangar.FleetOf(captain) is null);
        foreach (var (ship, damage) in idle.Reverse().Zip([1, 0.35f, 0.8f]))
        {
            ship.Damage = damage;
        }

        Update(player);
    }

    public recv_get_repair_rig_list Handle(Player player, send_get_repair_rig_list request)
    {
        watchers.Add(player.Id);
        return ListOf(player);
    }

    public void Handle(Player player, send_repair_rig_ui_log_out request) => watchers.Remove(player.Id);

    public void Handle(Player player, send_repair_rig request)
    {
        var ship = Repairable(player, request.user_rig_id);
        if (ship.RepairEnds == 0)
        {
            Begin(player, HasFreeLine(player) ? ship : throw new Refusal(Say.RepairLinesBusy));
        }

        Update(player);
    }

    /// <summary>Without a ship it means all that are in the dock.</summary>
    public recv_over_repair_rig Handle(Player player, send_over_repair_rig request)
    {
        var ships = Damaged(player).FindAll(ship => ship.RepairEnds > 0 && (request.user_rig_id == 0 || ship.Id == request.user_rig_id));
        var crystals = Finish(player, ships.Count > 0 ? ships : throw new Refusal(Say.TargetGone), request.is_money);
        return new()
        {
            user_rig_id = request.user_rig_id, need_money = crystals, now_times = player.Get<QuickRepairs>().Used,
            max_times = QuickRepairsPerDay,
        };
    }

    public recv_auto_repair Handle(Player player, send_auto_repair request)
    {
        player.Get<DockState>().IsAutomatic = request.is_repair;
        Update(player);
        return new() { is_repair = request.is_repair };
    }

    /// <summary>A crane, or its price, gives one more line for a while.</summary>
    public recv_etie_repair_rig_line Handle(Player player, send_etie_repair_rig_line request)
    {
        if (LinesOf(player) >= MostLines)
        {
            throw new Refusal(Say.NoMoreRepairLines);
        }

        if (player.PayItemsOrCrystals(GoodsIdEum.DockCrane, 1, request.is_money) is > 0 and var price)
        {
            return new() { need_money = price };
        }

        var ends = player.Get<DockState>().LineEnds;
        ends.RemoveAll(end => end <= Clock.Now);
        ends.Add(Clock.Now + item_config.GetObj(GoodsIdEum.DockCrane).Num);
        Update(player);
        return new();
    }

    /// <summary>The ship may have been finished or dismantled meanwhile.</summary>
    internal void OnTime(RepairEnds timer)
    {
        var player = World.Find(timer.PlayerId)!;
        if (player.Get<Hangar>().FindShip(timer.ShipId) is { RepairEnds: > 0 } ship && ship.RepairEnds <= Clock.Now)
        {
            ship.Repair();
            player.Did(TaskSort.RepairShip);
        }

        Update(player);
    }

    /// <summary>The damaged ships that are at home or in the dock.</summary>
    private static List<Ship> Damaged(Player player)
    {
        var hangar = player.Get<Hangar>();
        return hangar.Ships.FindAll(ship => ship.RepairEnds > 0
            || (ship.Damage > 0 && (hangar.CaptainOf(ship) is not { } captain || hangar.StateOf(captain) == HeroState.Free)));
    }

    /// <summary>Ships that defend the city get their damage only when the battle is over.</summary>
    private static Ship Repairable(Player player, long id) => player.Info.battle_id > 0 ? throw new Refusal(Say.NotDuringBattle)
        : Damaged(player).Find(ship => ship.Id == id)
            ?? throw new Refusal(player.Get<Hangar>().FindShip(id) is { Damage: > 0 } ? Say.ShipsCaptainBusy : Say.TargetGone);

    private int LinesOf(Player player) => FirstLines + player.Get<DockState>().LineEnds.Count(end => end > Clock.Now);

    private bool HasFreeLine(Player player) => player.Get<Hangar>().Ships.Count(ship => ship.RepairEnds > 0) < LinesOf(player);

    /// <summary>The worst damaged first. Ships that the player has chosen for a fleet are left to him.</summary>
    private void BeginAutomatically(Player player)
    {
        bool IsWaiting(Ship ship) => ship.RepairEnds == 0
            && !(player.Get<Hangar>().CaptainOf(ship) is { } captain && World.Module<Dispatch>().IsChosen(player, captain));
        foreach (var ship in Damaged(player).Where(IsWaiting).OrderByDescending(ship => ship.Damage))
        {
            if (player.Get<DockState>().IsAutomatic && player.Info.battle_id == 0 && HasFreeLine(player)
                && player.Info.metal >= MetalFor(player, ship))
            {
                Begin(player, ship);
            }
        }
    }

    private void Begin(Player player, Ship ship)
    {
        player.PayResources(0, MetalFor(player, ship), 0);
        ship.RepairEnds = Clock.Now + SecondsLeft(player, ship);
        World.Plan(ship.RepairEnds, new RepairEnds(player.Id, ship.Id));
    }

    private recv_get_repair_rig_list ListOf(Player player)
    {
        var records = new FleetRecords(player);
        proto_rig_info RecordOf(Ship ship)
        {
            var record = records.Of(ship);
            record.repair_info!.need_metal = MetalFor(player, ship);
            record.repair_info.need_num = KitsToFinish(player, ship);
            return record;
        }

        return new()
        {
            rig_list = Damaged(player).ConvertAll(RecordOf), max_num = LinesOf(player),
            is_auto_repair = player.Get<DockState>().IsAutomatic,
            need_item_num = 1, now_item_num = player.Count(GoodsSort.Item, GoodsIdEum.DockCrane),
            now_times = player.Get<QuickRepairs>().Used, max_times = QuickRepairsPerDay, last_time = Clock.TodayEnds - Clock.Now,
        };
    }
}

[Saved("dock")]
internal sealed class DockState
{
    public bool IsAutomatic { get; set; }

    /// <summary>When each of the hired lines closes.</summary>
    public List<int> LineEnds { get; set; } = [];
}

[Saved("quick-repairs")]
internal sealed class QuickRepairs : DailyState
{
    public int Used { get; set; }
}

[Saved("repair-ends")]
internal sealed record RepairEnds(long PlayerId, long ShipId);
