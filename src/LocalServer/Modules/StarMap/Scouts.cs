using Voidrim.Protocol;

namespace Voidrim.LocalServer;

/// <summary>What can be learned about a thing on the map from afar.</summary>
public sealed class Scouts : Module
{
    public recv_map_ui_probe_map_info Handle(Player player, send_map_ui_probe_map_info request)
    {
        var systems = World.Module<StarSystems>();
        var target = systems.Inhabited.ToList().Select(area => systems.Find(area, request.id, request.map_sort_id)).FirstOrDefault(found => found is not null)
            ?? throw new Refusal(Refusals.TargetGone);
        return new()
        {
            id = target.id, map_sort_id = target.sort_id, fire_power = target.power,
            user_list = [.. target.battle_user_list.Select(user => new proto_index_fort_team_info
            {
                user_id = user.user_id, short_user_name = user.short_user_name, user_pic = user.user_pic, fire_power = user.user_power,
            })],
        };
    }
}
