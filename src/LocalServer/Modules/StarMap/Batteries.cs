using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A league's batteries fire at patrols that fly past, and outside the safe systems at strangers' warships too. Like patrols they work
/// only where somebody looks. They aim at a fleet's last ship, so that the others keep their places.
/// </summary>
public sealed class Batteries : Module
{
    private const int ReloadSeconds = 4;

    /// <summary>The share of a ship's hull that a missile takes.</summary>
    private const float HarmToOutlaws = 0.5f, HarmToPlayers = 0.1f;

    private StarSystems Systems => World.Module<StarSystems>();

    public override void Start() => Clock.Every(ReloadSeconds, Look);

    private void Look()
    {
        foreach (var area in Systems.Inhabited.Where(Systems.IsWatched).ToList())
        {
            foreach (var battery in Systems.Of(area).FindAll(IsLoaded))
            {
                Fire(battery);
            }
        }
    }

    /// <summary>A planet's patrols fire too. Long batteries take twice as long to reload.</summary>
    private bool IsLoaded(proto_map_info thing) => GuardPatrols.IsPatrol(thing)
        || (thing is { sort_id: MapItemSort.ManorBuildBattery, state: not ArmyState.Building, short_guild_info.guild_id: > 0 }
            && (thing.res_id != WorkKind.LongBattery || Clock.Now / ReloadSeconds % 2 == 0));

    private void Fire(proto_map_info battery)
    {
        var isSafe = map_area_config.GetObj(battery.map_area_id).IsSafe;
        var marches = World.Module<Marches>();
        float DistanceOf(proto_map_info fleet) => Vector2.Distance(marches.PlaceOf(fleet), marches.PlaceOf(battery));
        var targets = Systems.Of(battery.map_area_id)
            .Where(thing => thing is { sort_id: MapItemSort.ArmyTeam, state: not (ArmyState.Trading or ArmyState.ManorPatrol) })
            .Where(fleet => DistanceOf(fleet) <= battery.atk_area)
            .Where(fleet => fleet.user_id == 0
            || (!isSafe && !IsFriend(battery.short_guild_info.guild_id, fleet.short_guild_info.guild_id)))
            .OrderBy(DistanceOf).ToList();
        foreach (var target in targets)
        {
            if ((World.Find(target.user_id) is { } owner ? HitFleet(owner, target) : HitPatrol(target)) is { } shot)
            {
                shot.atk_id = battery.id;
                shot.def_id = target.id;
                World.Push(shot, player => Systems.IsWatching(player, battery.map_area_id));
                return;
            }
        }
    }

    /// <summary>A league with an agreement to spare the planets, to defend them or to pass the gates is a friend.</summary>
    private bool IsFriend(long league, long other) => league == other || Array.Exists(
        [LeagueAgreements.SparePlanets, LeagueAgreements.DefendPlanets, LeagueAgreements.FreePassage],
        clause => World.Module<Leagues>().HaveAgreed(league, other, clause));

    /// <summary>A player's last ship is spared, or a fleet would arrive with nothing to fight with.</summary>
    private recv_planet_build_atk_team? HitFleet(Player owner, proto_map_info thing)
    {
        var ships = Fleets.LineUp(owner, owner.Get<Hangar>().FindFleet(thing.id)!, withWrecks: true).ConvertAll(one => one.Ship);
        var place = ships.FindLastIndex(ship => !ship.IsWreck);
        if (place < 0 || (ships.Count(ship => !ship.IsWreck) == 1 && ships[place].Damage + HarmToPlayers >= 1))
        {
            return null;
        }

        ships[place].Damage = Math.Min(1, ships[place].Damage + HarmToPlayers);
        World.Module<RepairDock>().Update(owner);
        return new() { def_posi = (sbyte)(place + 1), is_rig_death = ships[place].IsWreck };
    }

    /// <summary>A patrol breaks up when its first wave is gone.</summary>
    private recv_planet_build_atk_team HitPatrol(proto_map_info band)
    {
        var ships = World.Module<MapBattles>().EnemiesAt(band)[0].Ships.Where(ship => ship.Hull > 0).ToList();
        var hull = Math.Max(0, ships[^1].Hull - (int)MathF.Ceiling(ships[^1].Stats.Hull * HarmToOutlaws));
        var wounds = World.Get<Wounds>().Hulls;
        wounds.TryAdd(band.id, []);
        wounds[band.id][ships[^1].ArmyId] = hull;
        var shot = new recv_planet_build_atk_team
        {
            def_posi = (sbyte)ships.Count, is_rig_death = hull == 0, is_team_death = hull == 0 && ships.Count == 1,
        };
        if (shot.is_team_death)
        {
            // Those who look hear that it is gone only when the missile has had time to arrive.
            wounds.Remove(band.id);
            Systems.Of(band.map_area_id).Remove(band);
            Clock.After(ReloadSeconds, () => Systems.Remove(band, "a battery has destroyed it"));
        }

        return shot;
    }
}
