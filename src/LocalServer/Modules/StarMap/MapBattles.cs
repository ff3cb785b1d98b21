using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Battles on the star map. The target and all fleets that fight there stay on the map and carry the battle's id until it is over,
/// so that anybody can watch or join.
/// </summary>
public sealed partial class MapBattles : Module, IBattleOwner
{
    /// <summary>Fleets stand so far from what they fight for, each a little further round it.</summary>
    internal const float StandOff = 190, RadiansApart = 0.9f;

    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    /// <summary>Whether two are the same player, or of one league.</summary>
    public static bool AreAllies(Player one, Player? other) =>
        one == other || (one.Info.short_guild_info.guild_id is > 0 and var league && league == other?.Info.short_guild_info.guild_id);

    public static bool IsOfLeague(Player player, MapThing thing) =>
        player.Info.short_guild_info.guild_id is > 0 and var league
        && league == player.World.Module<MapRecords>().LeagueOf(thing).guild_id;

    /// <summary>The computer's ships at a thing, as earlier battles have left them.</summary>
    public List<FightFleet> EnemiesAt(MapThing thing)
    {
        if (GuardPatrols.IsPatrol(thing))
        {
            return World.Module<GuardPatrols>().ShipsOf(thing);
        }

        if (Works.IsWork(thing))
        {
            return [World.Module<Works>().DefenceOf(thing)];
        }

        if (CampEvents.IsEvent(thing.Sort))
        {
            return World.Module<CampEvents>().EnemiesAt(thing);
        }

        var hulls = World.Get<Wounds>().Hulls.GetValueOrDefault(thing.Id, []);
        FightShip Wounded(FightShip ship) => ship with { Hull = Math.Min(ship.Hull, hulls.GetValueOrDefault(ship.ArmyId, ship.Hull)) };
        return EnemyFleets.OfMapObject(thing.ResId).ConvertAll(fleet => fleet with { Ships = [.. fleet.Ships.Select(Wounded)] });
    }

    /// <summary>Seconds until a giant that has come back can be fought.</summary>
    internal int RestLeft(MapThing thing) => Math.Max(0, RestEnds(thing) - Clock.Now);

    internal bool Rests(MapThing thing) => !Clock.HasCome(RestEnds(thing));

    private int RestEnds(MapThing thing) => World.Get<Wounds>().RestEnds.GetValueOrDefault(thing.Id);

    /// <summary>A fleet has arrived: it joins the battle that is fought there, or opens one.</summary>
    /// <param name="holder">The fleet that has been gathering at a field.</param>
    /// <returns>False if there is nobody whom it may fight.</returns>
    internal bool Attack(MapThing fleet, MapThing target, MapThing? holder = null)
    {
        var player = World.Find(fleet.OwnerId)!;
        if (target.BattleId > 0)
        {
            return Join(player, fleet, target);
        }

        var owner = World.Find((holder ?? target).OwnerId);
        var defenders = owner is null ? EnemiesAt(target) : DefendersOf(owner, holder ?? target);
        if (AreAllies(player, owner) || BarTo(player, target, owner) > 0 || defenders.Count == 0
            || World.Module<Fortresses>().IsUnguarded(target))
        {
            return false;
        }

        var isCity = target.Sort == MapItemSort.City;
        if (isCity)
        {
            // It cannot run from its battle.
            World.Module<Cities>().Halt(target);
        }

        var setup = new FightSetup
        {
            Kind = KindOf(target), Backdrop = isCity ? map_battle_config.City : map_battle_config.OfArea(target.Area).Id,
            Fleets = [FleetOf(player, fleet, Side.Attackers, isCity ? owner : null), .. defenders],
            Plunder = isCity ? Exposed(owner!) : default,
        };
        var title = holder is null ? null : BattleReport.NameOf(FightFleets.Computer(EnemyFleets.NameKeyOf(target.ResId)).short_user_name);
        target.BattleId = World.Module<Battles>().Open(setup, this, target.Id, title);
        if (MapItemSort.IsFleet(target.Sort))
        {
            Marches.Stand(target, Marches.PlaceOf(target), ArmyState.Battle);
            if (owner is not null)
            {
                // Those who are left at home stand in for a guard.
                World.Module<Guards>().Muster(owner);
            }
        }

        Enter(fleet, target);
        if (holder is not null)
        {
            TakePlace(holder, target);
        }

        return true;
    }

    /// <summary>
    /// The text that tells why a player may not join the battle at a thing; 0 if he may. Whoever comes to its defence is always welcome.
    /// </summary>
    internal int BarToJoin(Player player, MapThing target) => World.Module<Battles>().Find(target.BattleId) is { } fight
        && SideIn(fight, player, target) == Side.Attackers
        ? BarTo(player, SceneOf(target), World.Find(fight.Fleets.First(fleet => fleet.Fleet.Side == Side.Defenders).UserId)) : 0;

    /// <summary>A shield and an agreement also hold against those who have set out before.</summary>
    private int BarTo(Player player, MapThing target, Player? owner) =>
        World.Module<Shields>().Protects(target) ? Say.CityShielded
        : World.Module<LeagueAgreements>().Spares(player, target, owner) ? Say.AgreementForbidsIt
        : 0;

    private static ServerBattleType KindOf(MapThing target) => target.Sort switch
    {
        MapItemSort.City => ServerBattleType.Server_MapCity,
        MapItemSort.Boss => ServerBattleType.Server_Boss,
        MapItemSort.Event => ServerBattleType.Server_Event,
        MapItemSort.Fortress => ServerBattleType.Server_Fortress,
        _ => MapItemSort.IsField(target.Sort) ? ServerBattleType.Server_MapRes : ServerBattleType.Server_MapArmy,
    };

    /// <summary>What a city holds beyond what its stores keep safe.</summary>
    internal static Stock Exposed(Player owner)
    {
        var safe = Effects.Of(owner)[EffectId.SafeStock];
        float Above(sbyte sort) => Math.Max(0, owner.Count(sort, 0) - safe);
        return new(Above(GoodsSort.GameMoney), Above(GoodsSort.Particle), Above(GoodsSort.Metal));
    }

    /// <param name="city">The owner of the city at which it fights, whose modules help or hinder it.</param>
    internal static FightFleet FleetOf(Player player, MapThing thing, Side side, Player? city)
    {
        var local = city is null ? null : side == Side.Attackers ? CityDefence.ForAttackers(city) : CityDefence.ForDefenders(city);
        return FightFleets.Of(player, thing.Fleet!, side, local);
    }

    /// <summary>Station and towers, and the defence team unless all its ships are wrecks.</summary>
    public static List<FightFleet> DefendersOfCity(Player owner) =>
        FightFleets.Of(owner, Fleets.DefendersOf(owner), Side.Defenders, CityDefence.ForDefenders(owner)) is { Ships.Count: > 0 } team
            ? [FightFleets.CityOf(owner), team]
            : [FightFleets.CityOf(owner)];

    /// <summary>What a fleet needs to win at a city without an order being given: equals lose every other time.</summary>
    internal static int PowerToTake(Player owner) => (int)(1.2f * FieldPower.Of(DefendersOfCity(owner)));

    /// <summary>The owners whose cities a fleet of some power can take, the strongest first.</summary>
    internal static IEnumerable<Player> Beatable(IEnumerable<Player> owners, int power) =>
        from owner in owners
        let needed = PowerToTake(owner)
        where needed <= power
        orderby needed descending
        select owner;

    /// <summary>A fleet of wrecks is no opponent.</summary>
    private static List<FightFleet> DefendersOf(Player owner, MapThing thing)
    {
        List<FightFleet> fleets = thing.Sort == MapItemSort.City ? DefendersOfCity(owner)
            : MapItemSort.IsFleet(thing.Sort) ? [FleetOf(owner, thing, Side.Defenders, null)] : [];
        return fleets.FindAll(fleet => fleet.Ships.Count > 0);
    }

    /// <summary>That of its allies; without any, against whom it came for.</summary>
    private Side SideIn(Fight fight, Player player, MapThing target) => fight.SideOf(player.Id)
        ?? fight.Fleets.FirstOrDefault(other => AreAllies(player, World.Find(other.UserId)))?.Fleet.Side
        ?? (fight.SideOf(target.OwnerId) == Side.Attackers || (Works.IsWork(target) && IsOfLeague(player, target))
            ? Side.Defenders : Side.Attackers);

    /// <summary>What a battle is fought for; fleets that have met in open space fight for nothing else.</summary>
    private MapThing SceneOf(MapThing target) =>
        Systems.Of(target.Area).Find(thing => thing.BattleId == target.BattleId && !MapItemSort.IsFleet(thing.Sort)) ?? target;

    private bool Join(Player player, MapThing fleet, MapThing target)
    {
        var battles = World.Module<Battles>();
        if (battles.Find(target.BattleId) is not { } fight || BarToJoin(player, target) > 0)
        {
            return false;
        }

        var (side, scene) = (SideIn(fight, player, target), SceneOf(target));
        var city = scene.Sort == MapItemSort.City ? World.Find(scene.OwnerId) : null;
        if (!battles.Join(target.BattleId, FleetOf(player, fleet, side, city)))
        {
            return false;
        }

        Enter(fleet, scene);
        return true;
    }

    /// <summary>All things that are in the battle name those who fight in it.</summary>
    internal void Enter(MapThing fleet, MapThing target)
    {
        TakePlace(fleet, target);
        Systems.Refresh(thing => thing.BattleId == target.BattleId);
    }

    /// <summary>The first stops on the side from which it came.</summary>
    private void TakePlace(MapThing fleet, MapThing target)
    {
        var there = Systems.Of(target.Area).FindAll(thing => thing.BattleId == target.BattleId && thing != target);
        var from = there.FirstOrDefault() ?? fleet;
        var (sin, cos) = MathF.SinCos(MathF.Atan2(from.Y - target.Y, from.X - target.X) + (there.Count * RadiansApart));
        fleet.BattleId = target.BattleId;
        Marches.Stand(fleet, new Vector2(target.X, target.Y) + (new Vector2(cos, sin) * StandOff), ArmyState.Battle);
    }
}

/// <summary>Giants keep their damage from one battle to the next, patrols what batteries have done to them.</summary>
[Saved("wounds")]
public sealed class Wounds
{
    /// <summary>By thing on the map, then by row of the enemy fleet.</summary>
    public Dictionary<long, Dictionary<int, int>> Hulls { get; set; } = [];

    /// <summary>By giant: from when on it can be fought.</summary>
    public Dictionary<long, int> RestEnds { get; set; } = [];
}
