using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>An agreement holds from the moment in which it is signed: it also calls off the attacks that are under way.</summary>
public sealed partial class LeagueAgreements
{
    private static readonly int[] Attacks =
    [
        MissionType.Battle_AtkCity, MissionType.Battle_AtkMapGoods, MissionType.Battle_AddBattle,
        MissionType.Battle_Walk, MissionType.Battle_Set,
    ];

    /// <summary>A new member's attacks end too.</summary>
    public override void OnJoin(Player player, League league) =>
        Leagues.Agreements.FindAll(agreement => agreement.Ends > 0 && agreement.IsOf(league)).ForEach(CallOffAttacks);

    internal void CallOffAttacks(Agreement agreement)
    {
        World.Module<Raiders>().SpareFriends();
        var attacks = AttacksAgainst(agreement).Where(fleet => !HasBegun(fleet)).ToList();
        foreach (var fleet in attacks)
        {
            // The first of a rally's fleets takes the others home.
            var journey = fleet.Fleet!.Journey;
            if (World.Module<Rallies>().Find(journey.RallyId) is { } rally)
            {
                World.Module<Rallies>().End(rally, null);
            }
            else if (IsAttack(journey) && fleet.BattleId == 0)
            {
                World.Module<Marches>().Return(World.Find(fleet.OwnerId)!, fleet);
            }
        }

        if (attacks.Count > 0)
        {
            var (one, other) = (Leagues.Find(agreement.From)!, Leagues.Find(agreement.To)!);
            Leagues.MembersOf(one).ToList().ForEach(member => member.Tell(Say.AttacksCalledOff, other.Name));
            Leagues.MembersOf(other).ToList().ForEach(member => member.Tell(Say.AttacksCalledOff, one.Name));
        }
    }

    /// <summary>Nobody signs in the middle of a battle that the clauses would forbid.</summary>
    private bool IsFoughtOver(Agreement offer) => AttacksAgainst(offer).Any(HasBegun);

    /// <summary>Not if others hold up the fleet on its way. From such a battle it goes home.</summary>
    private bool HasBegun(MapThing attacker) => attacker is { BattleId: > 0, Fleet.Journey: var journey }
        && World.Module<StarSystems>().Things.Any(thing =>
            thing.BattleId == attacker.BattleId && thing.Is(journey.TargetId, journey.TargetSort));

    /// <summary>The fleets of either league that gather, fly or fight against what the clauses spare.</summary>
    private IEnumerable<MapThing> AttacksAgainst(Agreement agreement) =>
        from fleet in World.Module<StarSystems>().Things
        where fleet.Fleet is { } ships && IsAttack(ships.Journey)
        let target = World.Module<Marches>().TargetOf(fleet.Fleet!.Journey)
        where target is not null && !MapItemSort.IsField(target.Sort) && agreement.Clauses.Contains(ClauseFor(target))
            && agreement.IsBetween(LeagueOf(fleet), LeagueOf(target))
        select fleet;

    /// <summary>0 for fleets, which no agreement spares.</summary>
    private static int ClauseFor(MapThing target) =>
        target.Sort == MapItemSort.City ? SpareCities
        : MapItemSort.IsField(target.Sort) ? SpareFields
        : MapItemSort.IsFleet(target.Sort) ? 0
        : SparePlanets;

    private static bool IsAttack(Journey journey) => Attacks.Contains(journey.Mission);

    private long LeagueOf(MapThing thing) => World.Module<MapRecords>().LeagueOf(thing).guild_id;
}
