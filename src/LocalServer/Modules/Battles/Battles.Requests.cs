using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What the battle screen asks while a battle lasts. Anybody may watch; orders reach only the player's own ships.</summary>
public sealed partial class Battles
{
    /// <summary>More ships than these a player never commands at once.</summary>
    private const int MostNamed = 50;

    public recv_get_battle_info Handle(Player player, send_get_battle_info request)
    {
        foreach (var other in live.Values)
        {
            other.Leave(player);
        }

        if (!live.TryGetValue(request.battle_id, out var battle))
        {
            return new() { is_over = true, battle_info = new() { battle_id = request.battle_id } };
        }

        // It begins as soon as all who fight in it and are in the game look on.
        if (battle.Saved.Begin > Clock.Time && battle.Fight is { Rounds: 0 } fight && fight.SideOf(player.Id) is not null
            && PlayersIn(fight).All(other => other == player || !other.IsOnline || battle.Watchers.Contains(other)))
        {
            battle.Saved.Begin = Clock.Time;
            Plan(battle);
        }

        return battle.Enter(player);
    }

    public void Handle(Player player, send_close_battle request) => live.GetValueOrDefault(request.battle_id)?.Leave(player);

    /// <summary>An order for ships that have just been destroyed is no mistake of the player's.</summary>
    public recv_battle_move_x_y Handle(Player player, send_battle_move_x_y request)
    {
        var kind = request.type switch
        {
            BattleOrderType.Auto => OrderKind.Auto,
            BattleOrderType.Move => OrderKind.Move,
            BattleOrderType.KeepFormation => OrderKind.Formation,
            _ => throw new Refusal(Say.WrongInput),
        };
        var isObeyed = Give(request.battle_id, new(kind, player.Id) { Units = Named(request.bid_list), X = request.x, Y = request.y });
        var refusal = Find(request.battle_id) is null ? Say.BattleOver : Say.NotPossibleNow;
        return new() { battle_id = request.battle_id, type = request.type, result = isObeyed || kind == OrderKind.Move ? 0 : refusal };
    }

    public void Handle(Player player, send_battle_move_tid request) =>
        Give(request.battle_id, new(OrderKind.Target, player.Id) { Units = Named(request.bid_list), TargetId = request.tid });

    /// <summary>A refusal lists the ship too, so that its button stops cooling down.</summary>
    public recv_battle_skill_hit Handle(Player player, send_battle_skill_hit request)
    {
        var isObeyed = Give(request.battle_id, new(OrderKind.Skill, player.Id) { Units = [request.id] });
        var fight = Find(request.battle_id);
        var uses = fight?.SkillUsesOf(request.id) ?? 0;
        return new()
        {
            skill_list = [new() { id = request.id, skill_num = (short)uses }],
            result = isObeyed ? 0 : fight is null ? Say.BattleOver : uses == 0 ? Say.SkillUsedUp : Say.SkillNotReady,
        };
    }

    public recv_ref_battle_rig Handle(Player player, send_ref_battle_rig request) =>
        new() { bid_list = Find(request.battle_id) is { } fight ? request.bid_list.FindAll(fight.IsGone) : [] };

    public recv_get_battle_goods_list Handle(Player player, send_get_battle_goods_list request) =>
        live.GetValueOrDefault(request.battle_id)?.LootListOf(player) ?? new()
        {
            battle_id = request.battle_id, goods_list = World.Module<Replays>().PartOf(player, request.battle_id)?.goods_list ?? [],
        };

    private static int[] Named(List<int> units) => [.. units.Distinct().Take(MostNamed)];
}
