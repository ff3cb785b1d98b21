using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Collecting the production of the city's buildings.</summary>
public sealed class Harvests : Module
{
    /// <summary>
    /// Collects up to the storage limit; the rest stays in the building. The client asks for the new amount after its animation.
    /// </summary>
    public recv_get_build_res Handle(Player player, send_get_build_res request)
    {
        var building = Buildings.Existing(player, (short)request.user_build_id);
        var (sort, room) = building.Id switch
        {
            BuildId.Core => (GoodsSort.GameMoney, int.MaxValue),
            BuildId.Metal => (GoodsSort.Metal, player.Info.metal_max - player.Info.metal),
            BuildId.Particle => (GoodsSort.Particle, player.Info.particle_max - player.Info.particle),
            _ => throw new Refusal(Say.WrongInput),
        };
        var level = build_up_config.Of(build_config.GetObj(building.Id).BuildSortId, building.Level)!;
        var perHour = CityRecords.Scaled(level, FactorOf(player, building));

        // The machine's clock may have been set back since.
        var held = Math.Min(CityRecords.StoreOf(level), (double)perHour * Math.Max(0, Clock.Now - building.Since) / Calendar.Hour);
        var taken = (int)Math.Min(held, Math.Max(0, room));
        building.Since = Clock.Now - (int)((held - taken) * Calendar.Hour / Math.Max(1, perHour));
        player.Give(sort, 0, taken);
        player.TellLater();

        // What follows from it, such as a repair that has waited for metal, is told at once.
        player.Did(TaskSort.Harvest);
        return new();
    }

    /// <summary>The new amount of a resource that has been collected.</summary>
    public recv_ref_user_info Handle(Player player, send_ref_user_info request) => new()
    {
        log_type = Reason.Harvest,
        ref_list = [request.goods_sort_id switch
        {
            ResSort.Metal => new() { key = "metal", value = $"{player.Info.metal}" },
            ResSort.Particle => new() { key = "particle", value = $"{player.Info.particle}" },
            _ => new() { key = "game_money", value = $"{player.Info.game_money}" },
        }],
    };

    internal static float FactorOf(Player player, BuildingState building) => building.Id switch
    {
        BuildId.Metal => 1 + Effects.Of(player)[EffectId.MetalYield],
        BuildId.Particle => 1 + Effects.Of(player)[EffectId.ParticleYield],
        _ => 1,
    };
}
