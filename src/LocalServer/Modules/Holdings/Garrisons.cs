/*
 * Stations fleets at a holding and finds them again without a list of its own: a fleet belongs to
 * the garrison while its journey has the garrison mission and the holding's id as target. Send and
 * SendAlly share the same planning and dispatch, and TakePost places a fleet beside its target. Of
 * searches the holder's members and the recorded allies, and yields nothing where no league holds
 * the place; the checks, records and recalls for a holding build on it.
 */
using System.Numerics;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Each member may station one fleet at a planet or a stargate of the league. It fights in every battle for it.</summary>
public sealed class Garrisons : Module
{
    private Holdings Holdings => World.Module<Holdings>();

    private Marches Marches => World.Module<Marches>();

    public override void OnLeave(Player player, League league)
    {
        // Only the mission is compared, so the player's garrison fleets at all holdings are
        // recalled. FindAll makes a separate list before any fleet turns back.
        foreach (var fleet in player.Get<Hangar>().Fleets.FindAll(fleet => fleet.Journey.Mission == MissionType.Battle_Garrison_Planet))
        {
            SendHome(player, fleet);
        }
    }

    public recv_get_planet_user_team Handle(Player player, send_get_planet_user_team request) =>
        new() { user_list = RecordsOf(Holdings.RequireOwn(player, request.map_goods_id)) };

    public recv_get_stargate_user_team Handle(Player player, send_get_stargate_user_team request) =>
        new() { user_list = RecordsOf(Holdings.RequireOwn(player, request.map_goods_id)) };

    /// <param name="joinsDefence">Once an attack gathers, fleets come only as its defenders.</param>
    internal void Send(Player player, proto_team_atk order, MapThing target, bool joinsDefence = false)
    {
        // The ownership and place checks come before Fly, so a refusal there leaves no fleet under
        // way.
        var state = Holdings.RequireOwn(player, target.Id);
        CheckPlace(player, state, joinsDefence);
        Fly(player, order, target);
        Holdings.Changed(state);
    }

    /// <summary>Refuses a player who can station no fleet there now.</summary>
    internal void CheckPlace(Player player, HoldingState state, bool joinsDefence = false)
    {
        // joinsDefence lifts only this ban; the limit of one fleet below still binds defenders.
        if (!joinsDefence && World.Module<Sieges>().IsAttacked(state))
        {
            throw new Refusal(Say.NoStationingUnderAttack);
        }

        // Fleets still on their way count as well, so a second cannot be sent before the first
        // arrives.
        if (Of(state).Exists(member => member.Player == player))
        {
            throw new Refusal(Say.InGarrisonAlready);
        }
    }

    /// <summary>A commander of another league comes for one battle.</summary>
    internal void SendAlly(Player commander, HoldingState state, MapThing target)
    {
        // The ally is recorded only after Fly succeeds, and before Changed, because Of finds a
        // commander from outside the holder's league only through Allies.
        Fly(commander, Rallies.OrderOf(commander, target.Id), target);
        state.Allies.Add(commander.Id);
        Holdings.Changed(state);
    }

    /// <summary>Whether a commander would be there before a rally that is called now begins its battle.</summary>
    internal bool CanHelp(Player commander, MapThing target) => World.Try(() =>
    {
        // Only plans the trip and sends nothing. A trip exactly as long as the first rally size's
        // time still counts as in time; a longer one is refused, which World.Try reports as false.
        if (Plan(commander, Rallies.OrderOf(commander, target.Id), target).Seconds > RallySize.All[0].Seconds)
        {
            throw new Refusal(Say.TooLateForRally);
        }
    });

    /// <summary>The fleets that stand there or are on their way.</summary>
    internal List<(Player Player, Fleet Fleet)> Of(HoldingState state) =>
        World.Module<Leagues>().Find(state.Holder) is not { } league ? [] :
    [
        .. World.Module<Leagues>().MembersOf(league).Union(state.Allies.Select(World.Find).OfType<Player>()).SelectMany(
            member => member.Get<Hangar>().Fleets.Where(fleet => IsGarrison(fleet, state)), (member, fleet) => (member, fleet)),
    ];

    /// <summary>
    /// The id is enough without the sort, since planets and gates share no number.
    /// </summary>
    internal static bool IsGarrison(Fleet fleet, HoldingState state) =>
        fleet.Journey.Mission == MissionType.Battle_Garrison_Planet && fleet.Journey.TargetId == state.Id;

    /// <summary>Puts a fleet beside what it guards, each a little further round.</summary>
    internal void TakePost(MapThing fleet, MapThing target)
    {
        // Counted before Stand gives this fleet the same state. With none standing the angle is 0
        // and the fleet goes StandOff along x; with two standing it is twice RadiansApart.
        var others = Of(Holdings.Of(target.Id)).Count(member => member.Fleet.State == ArmyState.StandPlanet);
        var (sin, cos) = MathF.SinCos(others * MapBattles.RadiansApart);
        Marches.Stand(fleet, new Vector2(target.X, target.Y) + (new Vector2(cos, sin) * MapBattles.StandOff), ArmyState.StandPlanet);
        Holdings.Changed(Holdings.Of(target.Id));
    }

    internal void SendHome(HoldingState state, Predicate<Player> isMeant)
    {
        foreach (var (player, fleet) in Of(state).Where(member => isMeant(member.Player)))
        {
            SendHome(player, fleet);
        }
    }

    /// <summary>
    /// CanHelp and Fly both plan here, so the forecast and the real march follow the same rules.
    /// </summary>
    private Trip Plan(Player player, proto_team_atk order, MapThing target) =>
        World.Module<Trips>().Plan(player, order, Journey.To(target, MissionType.Battle_Garrison_Planet));

    private void Fly(Player player, proto_team_atk order, MapThing target) =>
        World.Module<MarchOrders>().Send(player, order, Plan(player, order, target), target);

    private void SendHome(Player player, Fleet fleet)
    {
        // A fleet that is not on the map, or is in a battle (BattleId other than 0), is left as it
        // is.
        if (World.Module<FleetFinder>().OnMap(player, fleet.Id) is { BattleId: 0 } thing)
        {
            Marches.Return(player, thing);
        }
    }

    private List<proto_user_team_info> RecordsOf(HoldingState state) => Of(state).ConvertAll(member => new proto_user_team_info
    {
        user_id = member.Player.Id, short_user_name = member.Player.ShortName(), user_pic = member.Player.Info.user_pic,
        team_list =
        [
            new()
            {
                team_id = member.Fleet.Id, team_num = member.Fleet.Number, map_area_id = member.Fleet.Journey.Area,
                mission_type = member.Fleet.Journey.Mission, hero_list = new FleetRecords(member.Player).CaptainsOf(member.Fleet),
            },
        ],
    });
}
