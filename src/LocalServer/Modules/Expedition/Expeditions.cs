using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The expedition: a road of towns that is new every day. Both sides keep their damage from battle to battle, but only on the road: what
/// the player's ships do and suffer elsewhere does not count here, nor the other way round.
/// </summary>
public sealed class Expeditions : Module, IBattleOwner
{
    /// <summary>Money for freeing a town, for each level of the command centre.</summary>
    private const int BountyPerLevel = 50;

    /// <summary>The row of the battle map.</summary>
    private const int Backdrop = 3;

    /// <summary>The gate calls until the first battle of the road, and while a box waits.</summary>
    public override void ShowRedPoints(Player player)
    {
        var state = Today(player);
        var waits = state.Damage.Count == 0 || Waiting(state).Any();
        World.Module<RedPoints>().Show(player, RedPointId.Expedition, waits && Features.Has(player, FunId.isOpenMarch) ? 1 : 0);
    }

    public override void OnNewDay(Player player)
    {
        if (Features.Has(player, FunId.isOpenMarch))
        {
            player.Refetch(send_get_expedition_info.Id);
        }
    }

    public recv_get_expedition_info Handle(Player player, send_get_expedition_info request) => RecordOf(player, Of(player));

    public void Handle(Player player, send_update_expedition request)
    {
        var state = Of(player);
        if (state.BattleId > 0 || state.Refreshes >= Privileges.Of(player, Privilege.ExpeditionRefreshes))
        {
            throw new Refusal(state.BattleId > 0 ? Say.NotDuringBattle : Say.NoRefreshLeft);
        }

        new Bundle([.. Waiting(state)]).Give(player);
        state.Refreshes++;
        Begin(player, state);
        Tell(player);
    }

    public recv_team_expedition_hero_list Handle(Player player, send_team_expedition_hero_list request)
    {
        // What is refused here would be refused at all news of the dock.
        var captains = CaptainsOf(player);
        World.Module<Dispatch>().ListFor(player, CaptainsOf);
        return new() { hero_list = captains };
    }

    /// <summary>All are free to go, with the hulls that the road has left them.</summary>
    private static List<proto_hero_info> CaptainsOf(Player player)
    {
        var (state, records) = (Of(player), new FleetRecords(player));
        var captains = player.Get<Hangar>().Captains.ConvertAll(records.Of);
        foreach (var captain in captains)
        {
            captain.state = HeroState.Free;
            captain.team_state = 0;
            if (captain.user_rig_info is { } ship)
            {
                ShipRecords.SetHull(ship, state.HullLeft(ship.user_rig_id, ship.base_info!.max_hp));
                ship.repair_info = new();
            }
        }

        return captains;
    }

    public recv_team_atk_expedition Handle(Player player, send_team_atk_expedition request)
    {
        var (state, order) = (Of(player), request.atk_info ?? throw new Refusal(Say.WrongInput));
        if (state.BattleId > 0)
        {
            throw new Refusal(Say.NotDuringBattle);
        }

        if (state.Towns.Find(town => !town.IsBoxTaken) is not { IsFreed: false } town || order.one2 != state.Freed + 1)
        {
            throw Outdated(player);
        }

        var own = FightFleets.Whole(player, Fleets.Pick(player, order.hero_id_list, order.formation_id, inAnyState: true), Side.Attackers);
        own = own with { Ships = [.. own.Ships.Select(ship => ship with { Hull = state.HullLeft(ship.ShipId, ship.Stats.Hull) })] };
        if (own.Ships.Any(ship => ship.Hull == 0))
        {
            throw new Refusal(Say.ShipOutOfExpedition);
        }

        var enemy = new FightFleet(Side.Defenders, [.. town.Ships]) { Owner = World.Find(town.HolderId)!.Card(), IsLikeness = true };
        var isInstant = order.one3 != 0 && Privileges.Of(player, Privilege.UnwatchedExpeditions) > 0;
        var battle = World.Module<Battles>().Open(
            new() { Kind = ServerBattleType.Server_March, Backdrop = Backdrop, Fleets = [own, enemy] },
            this, tag: state.Day, call: isInstant ? BattleCall.Instant : null);
        state.BattleId = isInstant ? 0 : battle;

        // Without having watched, the player would not know why the town is still there.
        return new() { result = isInstant && !town.IsFreed ? Say.TownHolds : 0 };
    }

    /// <param name="tag">The day on which it began: yesterday's battle pays, but frees no town of today.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        var (own, enemy) = (outcome.Of(Side.Attackers).Single(), outcome.Of(Side.Defenders).Single());
        var player = World.Find(own.UserId)!;

        // If the last ships of both sides fall together, nobody is left to hold the town.
        if (enemy.Ships.All(left => left.Hull == 0))
        {
            own.Loot.Add(new(GoodsSort.GameMoney, 0, BountyPerLevel * Buildings.LevelOf(player, BuildSort.Core)));
            player.Did(TaskSort.FreeTown);
        }

        var state = Today(player);
        if (state.Day != tag)
        {
            return;
        }

        foreach (var left in own.Ships)
        {
            state.Damage[left.Ship.ShipId] = 1 - ((float)left.Hull / left.Ship.Stats.Hull);
        }

        var town = state.Towns[state.Freed];
        town.Ships = [.. enemy.Ships.Where(left => left.Hull > 0).Select(left => left.Ship with { Hull = left.Hull })];
        town.IsFreed = town.Ships.Count == 0;
        state.BattleId = 0;
        Tell(player);
    }

    public void Handle(Player player, send_expedition_receive_goods request)
    {
        var state = Of(player);
        if (state.Towns.ElementAtOrDefault(request.position - 1) is not { IsFreed: true, IsBoxTaken: false } town)
        {
            throw Outdated(player);
        }

        town.IsBoxTaken = true;
        Goals.Give(player, BoxOf(expedition_config.Towns[request.position - 1], state));
        Tell(player);
    }

    public recv_expedtiion_receive_goods_box Handle(Player player, send_expedtiion_receive_goods_box request)
    {
        var state = Of(player);
        if (state.IsGreatBoxTaken || state.Freed < state.Towns.Count)
        {
            throw state.IsGreatBoxTaken ? new Refusal(Say.Claimed) : Outdated(player);
        }

        state.IsGreatBoxTaken = true;
        Goals.Give(player, BoxOf(expedition_config.GreatBox, state));
        ShowRedPoints(player);
        return new();
    }

    private static ExpeditionState Of(Player player)
    {
        Features.Require(player, FunId.isOpenMarch);
        var state = Today(player);
        if (state.Towns.Count == 0)
        {
            Begin(player, state);
        }

        // A save may have lost the battle.
        state.BattleId = player.World.Module<Battles>().Find(state.BattleId) is null ? 0 : state.BattleId;
        return state;
    }

    /// <summary>The road is new every day. Boxes that still waited on the last one come by mail.</summary>
    private static ExpeditionState Today(Player player)
    {
        var state = player.Get<ExpeditionState>();
        if (state.Day != player.World.Clock.Today)
        {
            player.World.Module<Mails>().Reward(player, Waiting(state), Words.KeyOf("Expedition"));
            state.Day = player.World.Clock.Today;
            state.Towns = [];
            state.Damage = [];
            state.IsGreatBoxTaken = false;
            state.Refreshes = 0;
            state.BattleId = 0;
        }

        return state;
    }

    /// <summary>What lies in the boxes that are won, but not opened.</summary>
    private static IEnumerable<Drop> Waiting(ExpeditionState state)
    {
        var boxes = state.Towns.Zip(expedition_config.Towns).Where(entry => entry.First is { IsFreed: true, IsBoxTaken: false })
            .Select(entry => entry.Second).ToList();
        if (state.Towns.Count > 0 && state.Freed == state.Towns.Count && !state.IsGreatBoxTaken)
        {
            boxes.Add(expedition_config.GreatBox);
        }

        return boxes.SelectMany(box => GoodsOf(box, state));
    }

    private static void Begin(Player player, ExpeditionState state)
    {
        state.Towns = Towns.For(player);
        state.Damage = [];
        state.IsGreatBoxTaken = false;
        state.Level = Buildings.LevelOf(player, BuildSort.Core);
    }

    private static List<proto_goods_info> BoxOf(expedition_config row, ExpeditionState state) => Drop.Sum(GoodsOf(row, state));

    private static IEnumerable<Drop> GoodsOf(expedition_config row, ExpeditionState state) => row.Goods.Select(goods =>
        goods.Sort is GoodsSort.GameMoney or GoodsSort.Metal or GoodsSort.Particle ? goods with { Num = goods.Num * state.Level } : goods);

    private void Tell(Player player)
    {
        player.Push(RecordOf(player, Of(player)));
        ShowRedPoints(player);
    }

    /// <summary>For a window that still shows yesterday's road: it gets today's with the refusal.</summary>
    private Refusal Outdated(Player player)
    {
        Tell(player);
        return new(Say.ExpeditionMovedOn);
    }

    private recv_get_expedition_info RecordOf(Player player, ExpeditionState state) => new()
    {
        total_num = state.Towns.Count, is_big_box = state.IsGreatBoxTaken,
        ref_num = (sbyte)(Privileges.Of(player, Privilege.ExpeditionRefreshes) - state.Refreshes),
        battle_id = state.BattleId, battle_position = state.BattleId > 0 ? state.Freed + 1 : 0,
        goods_list = BoxOf(expedition_config.GreatBox, state),
        user_list =
        [
            .. from entry in state.Towns.Zip(expedition_config.Towns)
               let holder = World.Find(entry.First.HolderId)!
               select new proto_expedition_info
               {
                   position = entry.Second.Id, name = holder.Info.my_user_name, pic = $"{holder.Info.user_pic}",
                   lv = Buildings.LevelOf(holder, BuildSort.Core), is_pass = entry.First.IsFreed, is_receive = entry.First.IsBoxTaken,
                   rig_list = entry.First.Ships.ConvertAll(ShipRecords.Of), goods_list = BoxOf(entry.Second, state),
               },
        ],
    };
}
