using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The battle for a planet or a stargate, and what follows from it.</summary>
public sealed partial class Sieges
{
    private const int TruceAfterFall = 2 * Calendar.Hour, TruceAfterDefence = 10 * Calendar.Minute;

    private StarSystems Systems => World.Module<StarSystems>();

    private Marches Marches => World.Module<Marches>();

    /// <param name="tag">The id of the planet or the gate.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        var state = Holdings.Of(tag);
        var things = Systems.EndBattle(battleId);
        var (siege, target) = (state.Siege, things.Find(thing => thing.Sort == state.Sort));
        var winner = outcome.Winner == Side.Attackers ? Leagues.Find(siege?.League ?? 0) : null;
        state.Siege = null;
        state.TruceEnds = Clock.Now + (winner is null ? TruceAfterDefence : TruceAfterFall);

        // Not that of a player who has left the league during the battle.
        var garrison = Garrisons.Of(state).ConvertAll(member => member.Fleet);
        foreach (var thing in things.Where(thing => MapItemSort.IsFleet(thing.Sort)))
        {
            var (player, fleet) = (World.Find(thing.OwnerId)!, thing.Fleet!);
            if (winner is null && target is not null && garrison.Contains(fleet) && !fleet.Journey.FollowsCity
                && Fleets.PowerOf(player, fleet) > 0)
            {
                Garrisons.TakePost(thing, target);
            }
            else
            {
                Marches.Return(player, thing);
            }
        }

        Garrisons.SendHome(state, member => winner is not null || member.IsCommander);
        World.Module<GuardTeams>().OnBattleOver(battleId, outcome);
        if (winner is null)
        {
            World.Module<PlanetArmy>().Book(state, outcome.Of(Side.Defenders).FirstOrDefault(fleet => fleet.Fleet.Id == 0));
            if (Leagues.Find(state.Holder) is { } holder && Leagues.Find(siege?.League ?? 0) is { } attacker)
            {
                Tell(holder, Say.RecordHeldPlace, state.NameKey, attacker.Name);
            }

            return;
        }

        HandOver(state, winner, siege!.Leader);
        World.Module<MapBattles>().CountVictory(new() { Sort = state.Sort }, outcome);
    }

    /// <summary>A rally is over: its fleets that have arrived fight the guard ships and the garrison.</summary>
    /// <param name="attackers">None if it is called off.</param>
    internal void Begin(Rally rally, List<MapThing> attackers)
    {
        var state = Holdings.Of(rally.TargetId);
        if (attackers.Count == 0)
        {
            Garrisons.SendHome(state, member => member.IsCommander);
            return;
        }

        var defenders = Garrisons.Of(state).Where(member => member.Fleet.State == ArmyState.StandPlanet)
            .Select(member => World.Module<FleetFinder>().OnMap(member.Player, member.Fleet.Id)).OfType<MapThing>().ToList();
        List<FightShip> guards =
        [
            .. GuardShips.LineUp(
                state, ship => World.Module<GuardTeams>().TeamOf(state, ship) is not { RallyId: > 0 },
                PlanetDefences.BonusesFor(state, Side.Defenders)),
            .. PlanetDefences.TowersOf(state),
        ];
        if (guards.Count + defenders.Count == 0)
        {
            // All guard ships are wrecked or away: it falls without a shot.
            attackers.ForEach(fleet => Marches.Return(World.Find(fleet.OwnerId)!, fleet));
            Garrisons.SendHome(state, _ => true);
            state.TruceEnds = Clock.Now + TruceAfterFall;
            HandOver(state, Leagues.Find(rally.League)!, rally.Leader);
            return;
        }

        var setup = new FightSetup
        {
            Kind = ServerBattleType.Server_Planet, Backdrop = state.Route?.BattleMapId ?? planet_config.GetObj(state.Id).BattleMapId,
            Camps = (rally.League, Math.Max(state.Holder, guild_config.NobodysLeague)),
            Fleets =
            [
                .. attackers.Select(fleet => FleetOf(fleet, Side.Attackers, state)),
                .. guards.Count == 0 ? [] : (FightFleet[])[new(Side.Defenders, guards) { Owner = GuardsOwner(state) }],
                .. defenders.Select(fleet => FleetOf(fleet, Side.Defenders, state)),
            ],
        };
        var target = Rallies.TargetOf(rally)!;
        target.BattleId = World.Module<Battles>().Open(setup, this, state.Id, new() { name = state.NameKey });
        state.Siege = new(rally.Id, target.BattleId, rally.League, rally.Leader);
        attackers.Concat(defenders).ToList().ForEach(fleet => Enter(fleet, target));
    }

    /// <summary>A fleet has come outside a rally: it joins its league's side of a battle, or takes its post.</summary>
    /// <returns>False if it has no business here.</returns>
    internal bool Arrive(Player player, MapThing fleet, MapThing target)
    {
        var (state, league) = (Holdings.Of(target.Id), Leagues.Of(player)?.Id);
        var defends = league == state.Holder || state.Allies.Contains(player.Id);
        if (Running(state) is { } siege && (defends || league == siege.League))
        {
            var side = defends ? Side.Defenders : Side.Attackers;
            if (Systems.Things.FirstOrDefault(thing => thing.Sort == state.Sort && thing.BattleId == siege.BattleId) is not { } scene
                || !World.Module<Battles>().Join(siege.BattleId, FleetOf(fleet, side, state)))
            {
                return false;
            }

            Enter(fleet, scene);
            return true;
        }

        if (!defends || !Garrisons.IsGarrison(fleet.Fleet!, state))
        {
            return false;
        }

        Garrisons.TakePost(fleet, target);
        player.Tell(Say.FleetInPosition);
        return true;
    }

    private FightFleet FleetOf(MapThing thing, Side side, HoldingState state) =>
        FightFleets.Of(World.Find(thing.OwnerId)!, thing.Fleet!, side, PlanetDefences.BonusesFor(state, side));

    /// <summary>A fleet that waits at a gate's other end comes through it.</summary>
    private void Enter(MapThing fleet, MapThing target)
    {
        if (fleet.Area != target.Area)
        {
            Systems.Transfer(fleet, target.Area);
        }

        World.Module<MapBattles>().Enter(fleet, target);
    }

    /// <summary>A commander who heads the league names the lord at once: the rally's leader, if he is free. A player is asked to.</summary>
    private void HandOver(HoldingState state, League winner, long leader)
    {
        var (loser, place) = (Leagues.Find(state.Holder), new proto_parameter_info { name = state.NameKey });
        var (head, former) = (World.Find(winner.Head.Id)!, Holdings.LordOf(state));
        var lord = head.IsCommander
            ? Leagues.MembersOf(winner).Where(Lords.IsFree).OrderBy(member => member.Id != leader).FirstOrDefault() : null;
        Leagues.Hold(winner, new(state.Sort, state.Id, lord?.Id ?? 0));
        World.Module<LeagueLog>().Note(winner, Say.RecordTookPlace, state.NameKey);
        if (loser is null)
        {
            World.Module<Chat>().Announce(NoticeId.PlaceTaken, [winner.ToValue(), place]);
        }
        else
        {
            // Other commanders read no mail, so the head hears of it from nobody else.
            foreach (var reader in new[] { former, World.Find(loser.Head.Id) }.OfType<Player>().Distinct())
            {
                World.Module<Mails>().Send(reader, MailKind.PlaceLost, null, state.NameKey, winner.Name);
            }

            Tell(loser, Say.RecordLostPlace, state.NameKey, winner.Name);
            World.Module<Chat>().Announce(NoticeId.PlaceLost, [loser.ToValue(), place, winner.ToValue()]);
        }

        if (head.IsOnline)
        {
            TellNext(head, Say.PlaceNeedsLord, state.NameKey);
        }
        else
        {
            World.Module<Mails>().Send(head, MailKind.PlaceTaken, null, state.NameKey);
        }
    }

    /// <summary>All members read it in the league's record; those who are there are told at once.</summary>
    private void Tell(League league, int text, params string[] values)
    {
        World.Module<LeagueLog>().Note(league, text, values);
        foreach (var member in Leagues.MembersOf(league).Where(member => member.IsOnline))
        {
            TellNext(member, text, values);
        }
    }
}
