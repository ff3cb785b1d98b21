using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Who defends the city. They stay free for other fleets, and fight if they are at home and fit.</summary>
public sealed class DefenceTeam : Module
{
    /// <summary>The city's defenders. Until the player has chosen any, these are the ones who would fight.</summary>
    public recv_get_city_def Handle(Player player, send_get_city_def request)
    {
        World.Module<Missions>().Follow(player);
        var chosen = player.Get<Hangar>().Defence;
        var team = chosen.Captains.Count > 0 ? chosen : Fleets.DefendersOf(player);
        return new() { hero_list = new FleetRecords(player).CaptainsOf(team, CityDefence.ForDefenders(player)) };
    }

    public recv_set_city_def Handle(Player player, send_set_city_def request)
    {
        var (hangar, info) = (player.Get<Hangar>(), player.Info);
        if (request.team_info is not { hero_id_list: { Count: <= Fleet.Size } captains } team
            || captains.Distinct().Count() < captains.Count)
        {
            throw new Refusal(Say.WrongInput);
        }

        foreach (var id in captains)
        {
            var ship = hangar.ShipOf(hangar.FindCaptain(id) ?? throw new Refusal(Say.TargetGone))
                ?? throw new Refusal(Say.CaptainHasNoShip);
            if (ship.Design.Rank < info.civilization_min_rank || ship.Design.Rank > info.civilization_max_rank)
            {
                throw new Refusal(Say.NotReachedYet);
            }
        }

        // A player who leaves the choice to the city names no formation either, and keeps the last one, be it closed by now.
        var formation = captains.Count == 0
            ? hangar.Defence.Formation
            : Formations.Require(player, formation_config.GetObj(team.formation_id).Id).Id;
        hangar.Defence = new() { Captains = [.. captains], Formation = formation };
        World.Module<Raiders>().Provoke(player);
        return new();
    }
}
