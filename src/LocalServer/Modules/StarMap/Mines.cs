using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A field has up to four slots, and a fleet can gather in each. This says who has which, and keeps open mine windows true.
/// </summary>
public sealed class Mines : Module
{
    private const int MostSlots = 4, StockPerLevel = 40_000;

    /// <summary>By player.</summary>
    private readonly Dictionary<long, Watch> watches = [];

    private StarSystems Systems => World.Module<StarSystems>();

    private Dictionary<long, int> Taken => World.Get<FieldStocks>().Taken;

    public static int SlotsOf(MapThing field) =>
        field.Sort == MapItemSort.Money ? 1 : Math.Min(MostSlots, 2 + ((field.Level - 1) / 2));

    public override void Enter(Player player) => watches.Remove(player.Id);

    public recv_map_res_data_get_mine_info Handle(Player player, send_map_res_data_get_mine_info request)
    {
        var field = Systems.Things.FirstOrDefault(thing => thing.Id == request.map_id && MapItemSort.IsField(thing.Sort))
            ?? throw new Refusal(Say.TargetGone);
        var slots = RecordsOf(field, player);
        var watch = watches[player.Id] = new(field, slots);
        Clock.After(1, () => Look(player, watch));
        return new()
        {
            mine_name = EnemyFleets.NameKeyOf(field.ResId), mine_num = StockOf(field), allow_num = slots.Count,
            mine_list = slots.FindAll(slot => slot.mine_info is not null),
        };
    }

    /// <summary>Only fleets of the field that the player looks at show their ships.</summary>
    public recv_map_res_data_get_team_list Handle(Player player, send_map_res_data_get_team_list request)
    {
        var field = watches.GetValueOrDefault(player.Id)?.Field ?? throw new Refusal(Say.TargetGone);
        var thing = HoldersOf(field).Values.Concat(BoundFor(field)).FirstOrDefault(fleet => fleet.Id == request.mission_id)
            ?? throw new Refusal(Say.TargetGone);
        var owner = World.Find(thing.OwnerId)!;
        return new() { hero_list = new FleetRecords(owner).CaptainsOf(thing.Fleet!) };
    }

    public void Handle(Player player, send_map_res_data_log_out request) => watches.Remove(player.Id);

    /// <summary>On the map a field belongs to whoever has been gathering there longest.</summary>
    internal void Show(MapThing field, proto_map_info record)
    {
        record.atk_user_list = [.. WorkAt(field).Select(work => work.Fleet.OwnerId)];
        record.user_id = record.atk_user_list.FirstOrDefault();
        record.state = record.user_id == 0 ? default : ArmyState.Mine;
    }

    /// <summary>What is left in a field.</summary>
    internal int StockOf(MapThing field) => Math.Max(
        0, (field.Level * StockPerLevel) - Taken.GetValueOrDefault(field.Id) - WorkAt(field).Sum(work => work.GatheredBy(Clock.Now)));

    /// <summary>A field that is emptied fills again.</summary>
    internal void Take(MapThing field, int amount) =>
        Taken[field.Id] = (Taken.GetValueOrDefault(field.Id) + amount) % (field.Level * StockPerLevel);

    /// <summary>The way to a slot. Without a number it leads to a free one or, in a full field, against the weakest stranger.</summary>
    internal Journey JourneyTo(Player player, MapThing field, int slot)
    {
        if (slot < 0 || slot > SlotsOf(field))
        {
            throw new Refusal(Say.WrongInput);
        }

        var holders = HoldersOf(field);
        bool IsAlly(MapThing fleet) => MapBattles.AreAllies(player, World.Find(fleet.OwnerId));
        bool IsSpared(MapThing fleet) =>
            IsAlly(fleet)
                || (World.Find(fleet.OwnerId) is { } owner
                && World.Module<LeagueAgreements>().Binds(player, owner, LeagueAgreements.SpareFields));
        slot = slot > 0 ? slot : FreeSlot(field)
            ?? holders.OrderBy(held => IsSpared(held.Value)).ThenBy(held => World.Module<MapRecords>().PowerOf(held.Value)).First().Key;
        var rival = holders.GetValueOrDefault(slot);
        if (rival is not null && IsAlly(rival))
        {
            throw new Refusal(Say.CannotAttackOwnLeague);
        }

        World.Module<LeagueAgreements>().CheckAttack(player, field, World.Find(rival?.OwnerId ?? 0));
        var journey = Journey.To(field, MissionType.Map_Res);
        journey.Slot = slot;
        journey.Ousts = rival?.Id ?? 0;
        return journey;
    }

    /// <summary>Whoever has seen a free slot means to gather: if somebody has come there meanwhile, he gets another one.</summary>
    internal int SlotFor(Player player, MapThing field, int wanted)
    {
        var isMeantToBeFree = wanted == 0
            || (watches.GetValueOrDefault(player.Id) is { } watch && watch.Field == field
                && watch.Slots.ElementAtOrDefault(wanted - 1) is { mine_info: null });
        return isMeantToBeFree ? FreeSlot(field, wanted) ?? throw new Refusal(Say.PlaceTaken) : wanted;
    }

    /// <summary>The wanted slot if it is free, else the first free one; null in a full field.</summary>
    internal int? FreeSlot(MapThing field, int wanted = 0) =>
        Enumerable.Range(1, SlotsOf(field)).Except(HoldersOf(field).Keys).OrderBy(slot => slot != wanted).Cast<int?>().FirstOrDefault();

    internal IEnumerable<FleetAction> WorkAt(MapThing field) =>
        Systems.FleetActions.Where(work => work.TargetId == field.Id && work.TargetSort == field.Sort);

    private static bool LookAlike(proto_mine_info one, proto_mine_info other) =>
        (one.mine_info?.mission_id, one.mine_info?.short_guild_name.guild_name, one.is_battle)
            == (other.mine_info?.mission_id, other.mine_info?.short_guild_name.guild_name, other.is_battle)
        && one.atk_user_list.Select(fleet => fleet.mission_id).SequenceEqual(other.atk_user_list.Select(fleet => fleet.mission_id));

    /// <summary>Fleets that fly to a field or fight there.</summary>
    private IEnumerable<MapThing> BoundFor(MapThing field) => Systems.Things.Where(thing =>
        thing.Fleet?.Journey.TargetId == field.Id && (thing.Way is not null || thing.BattleId > 0));

    /// <summary>By slot: the fleet that gathers there, or defends it.</summary>
    private Dictionary<int, MapThing> HoldersOf(MapThing field)
    {
        var holders = WorkAt(field).ToDictionary(work => work.Slot, work => work.Fleet);
        foreach (var fleet in BoundFor(field).Where(fleet => fleet.BattleId > 0 && fleet.BattleId == field.BattleId))
        {
            if (fleet.Fleet!.Journey is { Slot: > 0, Ousts: 0 } journey)
            {
                holders.TryAdd(journey.Slot, fleet);
            }
        }

        return holders;
    }

    private List<proto_mine_info> RecordsOf(MapThing field, Player reader)
    {
        var (holders, coming) = (HoldersOf(field), BoundFor(field).ToList());
        return
        [
            .. Enumerable.Range(1, SlotsOf(field)).Select(slot => holders.GetValueOrDefault(slot) is not { } holder
                ? new proto_mine_info { position = (sbyte)slot }
                : new proto_mine_info
                {
                    position = (sbyte)slot, is_battle = holder.BattleId > 0, mine_info = OccupantOf(holder, reader),
                    atk_user_list = coming.FindAll(fleet => fleet.Fleet!.Journey.Ousts == holder.Id)
                        .ConvertAll(fleet => new proto_mine_atk_info { user_id = fleet.OwnerId, mission_id = fleet.Id }),
                }),
        ];
    }

    private proto_mine_info OccupantOf(MapThing fleet, Player reader)
    {
        var (owner, work) = (World.Find(fleet.OwnerId)!, World.Module<FleetActions>().Find(fleet.Id));
        return new()
        {
            user_id = owner.Id, mission_id = fleet.Id, short_user_name = owner.ShortName(), user_pic = owner.Info.user_pic,
            is_mine = owner == reader,
            short_guild_name = World.Module<Leagues>().Of(owner)?.ShortName() ?? new(),
            now_pick_num = work?.GatheredBy(Clock.Now) ?? 0, max_pick_num = work?.Amount ?? 0, pick_speed_num = work?.Speed ?? 0,
        };
    }

    /// <summary>Slots change with every order, arrival and battle anywhere, so a window is compared with the truth once a second.</summary>
    private void Look(Player player, Watch watch)
    {
        if (!player.IsOnline || watches.GetValueOrDefault(player.Id) != watch)
        {
            return;
        }

        foreach (var (index, slot) in RecordsOf(watch.Field, player).Index().Where(now => !LookAlike(now.Item, watch.Slots[now.Index])))
        {
            watch.Slots[index] = slot;
            player.Push(new recv_map_res_data_ref_mine_info { mine_info = slot, mine_num = StockOf(watch.Field) });
        }

        Clock.After(1, () => Look(player, watch));
    }

    /// <param name="Slots">As the window shows them.</param>
    private sealed record Watch(MapThing Field, List<proto_mine_info> Slots);
}

[Saved("field-stocks")]
internal sealed class FieldStocks
{
    /// <summary>By field: what has been carried away since it was last full.</summary>
    public Dictionary<long, int> Taken { get; set; } = [];
}
