using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Four fragments make a detector, a detector finds a treasure, and a fleet that flies there lifts it.</summary>
public sealed class Treasures : Module
{
    private const int LeastCrystals = 20, MostCrystals = 40;

    public recv_get_map_treasure_info Handle(Player player, send_get_map_treasure_info request) => ListFor(player);

    public recv_compose_goods Handle(Player player, send_compose_goods request)
    {
        if (request.fusion_id != Recipe.Detector)
        {
            throw new Refusal(Say.WrongInput);
        }

        for (var fragment = GoodsIdEum.TreasureFragmentsA; fragment <= GoodsIdEum.TreasureFragmentsD; fragment++)
        {
            player.Pay(GoodsSort.Item, fragment, 1);
        }

        player.Give(GoodsSort.Item, GoodsIdEum.Treasure, 1);
        return new();
    }

    public void Handle(Player player, send_map_treasure_give_up request) => player.Get<TreasureState>().Found = null;

    /// <summary>The treasure lies in the player's own system, where any fleet can reach it.</summary>
    public override bool Use(Player player, ItemUse use)
    {
        if (use.Item.Id != GoodsIdEum.Treasure)
        {
            return false;
        }

        var state = player.Get<TreasureState>();
        if (state.Found is not null || use.Num > 1)
        {
            throw new Refusal(Say.OneTreasureAtATime);
        }

        var area = map_area_config.GetObj(player.Info.my_area_id);
        int Somewhere(int length) => World.Random.Next(length / 4, length * 3 / 4);
        state.Found = new() { id = ++state.LastId, map_area_id = area.Id, x = Somewhere(area.Width), y = Somewhere(area.Height) };
        player.Push(ListFor(player));
        return true;
    }

    /// <summary>Refuses a journey for a treasure that does not lie at its end.</summary>
    internal static void Check(Player player, Journey journey)
    {
        if (journey.TreasureId != 0 && !LiesAt(player, journey))
        {
            throw new Refusal(Say.TargetGone);
        }
    }

    /// <summary>Who asks what a journey takes names only a point. If the treasure lies there, the journey is for it.</summary>
    internal static Journey Aim(Player player, Journey journey) => player.Get<TreasureState>().Found is { } found
        && journey with { TreasureId = found.id } is var aimed && LiesAt(player, aimed) ? aimed : journey;

    /// <summary>A fleet has arrived. The treasure may have been given up or lifted meanwhile.</summary>
    internal void Lift(Player player, Journey journey)
    {
        if (!LiesAt(player, journey))
        {
            return;
        }

        var level = ExplorationRules.LevelOf(map_area_config.GetObj(journey.Area));
        player.Get<TreasureState>().Found = null;
        player.Give(GoodsSort.Money, 0, World.Random.Next(LeastCrystals, MostCrystals + 1));
        new Bundle([.. exploration_config.GetObj(level).Treasure, Prize.In("Treasure", World.Random.Next)[0].Goods]).Give(player);
        player.Tell(Say.TreasureLifted);
        World.Module<Chat>().Announce(NoticeId.TreasureLifted, player);
    }

    private static bool LiesAt(Player player, Journey journey) => player.Get<TreasureState>().Found is { } found
        && (found.id, found.map_area_id, found.x, found.y) == (journey.TreasureId, journey.Area, journey.X, journey.Y);

    private static recv_get_map_treasure_info ListFor(Player player) =>
        new() { map_treasure_list = player.Get<TreasureState>().Found is { } found ? [found] : [] };
}

[Saved("treasure")]
internal sealed class TreasureState
{
    public proto_area_x_y_info? Found { get; set; }

    public int LastId { get; set; }
}
