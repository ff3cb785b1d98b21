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
    private bool IsLoaded(MapThing thing) => GuardPatrols.IsPatrol(thing)
        || (thing.Sort == MapItemSort.ManorBuildBattery && !Works.IsUnderConstruction(thing) && LeagueOf(thing) > 0
            && (thing.ResId != WorkKind.LongBattery || Clock.Now / ReloadSeconds % 2 == 0));

    private long LeagueOf(MapThing thing) => World.Module<MapRecords>().LeagueOf(thing).guild_id;

    private void Fire(MapThing battery)
    {
        var isSafe = map_area_config.GetObj(battery.Area).IsSafe;
        var reach = WorkKind.Of(battery.ResId)?.Reach ?? GuardPatrols.Reach;
        var marches = World.Module<Marches>();
        float DistanceOf(MapThing fleet) => Vector2.Distance(marches.PlaceOf(fleet), marches.PlaceOf(battery));
        var targets = Systems.Of(battery.Area)
            .Where(thing => thing.Sort == MapItemSort.ArmyTeam && thing.Fleet?.State != ArmyState.Trading && !GuardPatrols.IsPatrol(thing))
            .Where(fleet => DistanceOf(fleet) <= reach)
            .Where(fleet => fleet.OwnerId == 0
            || (!isSafe && !IsFriend(LeagueOf(battery), LeagueOf(fleet))))
            .OrderBy(DistanceOf).ToList();
        foreach (var target in targets)
        {
            if ((World.Find(target.OwnerId) is { } owner ? HitFleet(owner, target) : HitPatrol(target)) is { } shot)
            {
                shot.atk_id = battery.Id;
                shot.def_id = target.Id;
                World.Push(shot, player => Systems.IsWatching(player, battery.Area));
                Clock.After(ReloadSeconds, () => ShowHarm(target));
                return;
            }
        }
    }

    /// <summary>What is left of a fleet is told when the missile has had time to arrive.</summary>
    private void ShowHarm(MapThing fleet)
    {
        if (Systems.Of(fleet.Area).Contains(fleet))
        {
            Systems.Put(fleet);
        }
    }

    /// <summary>A league with an agreement to spare the planets, to defend them or to pass the gates is a friend.</summary>
    private bool IsFriend(long league, long other) => league == other || Array.Exists(
        [LeagueAgreements.SparePlanets, LeagueAgreements.DefendPlanets, LeagueAgreements.FreePassage],
        clause => World.Module<Leagues>().HaveAgreed(league, other, clause));

    /// <summary>A player's last ship is spared, or a fleet would arrive with nothing to fight with.</summary>
    private recv_planet_build_atk_team? HitFleet(Player owner, MapThing thing)
    {
        var ships = Fleets.LineUp(owner, thing.Fleet!, withWrecks: true).ConvertAll(one => one.Ship);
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
    private recv_planet_build_atk_team HitPatrol(MapThing band)
    {
        var ships = World.Module<MapBattles>().EnemiesAt(band)[0].Ships.Where(ship => ship.Hull > 0).ToList();
        var hull = Math.Max(0, ships[^1].Hull - (int)MathF.Ceiling(ships[^1].Stats.Hull * HarmToOutlaws));
        var wounds = World.Get<Wounds>().Hulls;
        wounds.TryAdd(band.Id, []);
        wounds[band.Id][ships[^1].ArmyId] = hull;
        var shot = new recv_planet_build_atk_team
        {
            def_posi = (sbyte)ships.Count, is_rig_death = hull == 0, is_team_death = hull == 0 && ships.Count == 1,
        };
        if (shot.is_team_death)
        {
            // Those who look hear that it is gone only when the missile has had time to arrive.
            wounds.Remove(band.Id);
            Systems.Of(band.Area).Remove(band);
            Clock.After(ReloadSeconds, () => Systems.Remove(band, "a battery has destroyed it"));
        }

        return shot;
    }
}
