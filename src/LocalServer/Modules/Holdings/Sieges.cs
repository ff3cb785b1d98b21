using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Planets and stargates fall only to a rally. A free gate is open to every league; a planet to those who hold one of its system's gates,
/// and a held gate to those who hold the planet at one of its ends.
/// </summary>
public sealed partial class Sieges : Module, IBattleOwner
{
    /// <summary>How many commanders of the holding league come to the defence.</summary>
    internal const int Helpers = 2;

    private Holdings Holdings => World.Module<Holdings>();

    private Garrisons Garrisons => World.Module<Garrisons>();

    private Leagues Leagues => World.Module<Leagues>();

    private Rallies Rallies => World.Module<Rallies>();

    /// <summary>Counts what is attacked of all that the player's league holds.</summary>
    public override void ShowRedPoints(Player player)
    {
        var attacked = Leagues.Of(player)?.Holdings.Count(holding => IsAttacked(Holdings.Of(holding.Id))) ?? 0;
        World.Module<RedPoints>().Show(player, RedPointId.Besiegers, attacked);
    }

    public override void OnJoin(Player player, League league) => ShowRedPoints(player);

    public override void OnLeave(Player player, League league) => ShowRedPoints(player);

    public recv_get_planet_mass_info Handle(Player player, send_get_planet_mass_info request) =>
        new() { mass_info = RecordOf(request.mission_id) };

    public recv_get_stargate_mass_info Handle(Player player, send_get_stargate_mass_info request) =>
        new() { mass_info = RecordOf(request.mission_id) };

    /// <summary>The leagues that may attack a holding, since they hold what leads to it.</summary>
    internal static List<long> LeaguesWithAccess(World world, HoldingState state)
    {
        bool Leads(Holding other) => other.Sort != state.Sort && (state.IsGate
            ? state.Areas.Contains(planet_config.GetObj(other.Id).Map_Area_Id)
            : planet_line_config.GetObj(other.Id).PositionIn(state.Areas[0]) is not null);
        return [.. world.Module<Leagues>().All.Where(league => league.Holdings.Exists(Leads)).Select(league => league.Id)];
    }

    internal Siege? Running(HoldingState state) =>
        state.Siege is { } siege && World.Module<Battles>().Find(siege.BattleId) is not null ? siege : null;

    internal bool IsAttacked(HoldingState state) => Running(state) is not null || Rallies.Against(state) is not null;

    /// <summary>An order to a planet or a gate stations a fleet at the league's own, and calls a rally against any other.</summary>
    internal void Send(Player player, proto_team_atk order, MapThing target)
    {
        var (state, league) = (Holdings.Of(target.Id), Leagues.Require(player));
        if (state.Holder == league.Id)
        {
            // It may have become the league's own since the player began to call a rally against it.
            Garrisons.Send(player, order.set_index == 0 ? order : throw new Refusal(Say.CannotAttackOwnLeague), target);
            return;
        }

        CheckAttack(player, league, state);
        if (order.set_index == 0)
        {
            throw new Refusal(Say.OnlyByRally);
        }

        Rallies.Call(player, order, target);
        Alarm(state, target, league);
    }

    /// <summary>Refuses who may neither call an attack on it nor station a fleet there.</summary>
    internal void CheckTarget(Player player, HoldingState state)
    {
        var league = Leagues.Require(player);
        if (state.Holder == league.Id)
        {
            Garrisons.CheckPlace(player, state);
        }
        else
        {
            CheckAttack(player, league, state);
        }
    }

    /// <summary>The text that tells why a league may not attack now; null if it may.</summary>
    internal int? ObstacleFor(League league, HoldingState state)
    {
        var bar = state.IsGate ? planet_line_config.GetObj(state.Id).BarToWar : planet_config.GetObj(state.Id).BarToWar;
        return bar > 0 ? bar
            : state.Holder == league.Id ? Say.CannotAttackOwnLeague
            : (!state.IsGate || state.Holder != 0) && !LeaguesWithAccess(World, state).Contains(league.Id) ? Say.NoWayToHolding
            : !state.IsGate && PlanetsClaimedBy(league, state) >= League.MostPlanetsAt(league.Level) ? Say.TooManyPlanets
            : Leagues.HaveAgreed(league.Id, state.Holder, LeagueAgreements.SparePlanets) ? Say.PeaceAgreed
            : IsAttacked(state) ? Say.AttackUnderWay
            : state.TruceEnds > Clock.Now ? Say.TruceHolds
            : null;
    }

    /// <summary>A head who is a commander lets every other call; a player gives posts for it.</summary>
    private void CheckAttack(Player player, League league, HoldingState state)
    {
        if (!player.IsCommander || !World.Find(league.Head.Id)!.IsCommander)
        {
            Leagues.Require(player, state.IsGate ? LeaguePower.Stargate_Gather : LeaguePower.Manor_Gather);
        }

        if (ObstacleFor(league, state) is { } obstacle)
        {
            throw new Refusal(obstacle);
        }
    }

    /// <summary>The power of all that waits at a holding now.</summary>
    internal int PowerOf(HoldingState state) => GuardShips.PowerOf(state)
        + Garrisons.Of(state).Where(member => member.Fleet.State == ArmyState.StandPlanet)
            .Sum(member => FieldPower.Of(member.Player, member.Fleet));

    /// <summary>The holding league and who defends for it; the guard ships stand for themselves.</summary>
    internal proto_guild_atk_info DefenceOf(HoldingState state) => new()
    {
        short_guild_info = GuardsOwner(state).short_guild_info,
        user_list =
        [
            new()
            {
                short_user_name = GuardsOwner(state).short_user_name, num = state.Guards.Count, power = GuardShips.PowerOf(state),
                user_pic = state.Picture,
            },
            .. Garrisons.Of(state).Select(member => Rallies.RecordOf(member.Player, member.Fleet)),
        ],
    };

    internal proto_short_user_info GuardsOwner(HoldingState state)
    {
        var owner = FightFleets.Computer(state.NameKey);
        owner.short_guild_info = Leagues.Find(state.Holder)?.Card() ?? owner.short_guild_info;
        return owner;
    }

    /// <summary>Those that it holds and the others that it attacks, or several rallies at once would pass the limit.</summary>
    private int PlanetsClaimedBy(League league, HoldingState wanted) => league.Holdings.Count(held => held.Sort == MapItemSort.Planet)
        + World.Get<HoldingBook>().States.Values.Count(other =>
            !other.IsGate && other != wanted && (Running(other)?.League ?? Rallies.Against(other)?.League) == league.Id);

    private void Alarm(HoldingState state, MapThing target, League attacker)
    {
        if (Leagues.Find(state.Holder) is not { } holder)
        {
            return;
        }

        foreach (var member in Leagues.MembersOf(holder))
        {
            member.Push(new recv_show_message { result = Say.EnemiesGather });
        }

        for (var i = 0; i < Helpers; i++)
        {
            Rallies.LetNearestCommander(holder, target.Area, commander =>
                Garrisons.Send(commander, Rallies.OrderOf(commander, target.Id), target, joinsDefence: true));
        }

        // Each league that has agreed to defend the holder's planets sends one more.
        state.Allies.Clear();
        foreach (var ally in Leagues.All.Where(other =>
            !state.IsGate && other != attacker && Leagues.HaveAgreed(other.Id, holder.Id, LeagueAgreements.DefendPlanets)))
        {
            Rallies.LetNearestCommander(ally, target.Area, commander => Garrisons.SendAlly(commander, state, target));
        }
    }

    /// <summary>The record of both sides of a rally or of its battle. Once that is over, it is empty.</summary>
    private proto_mass_info RecordOf(long rallyId)
    {
        if (Rallies.Find(rallyId) is { } rally && Holdings.IsHolding(rally.TargetSort))
        {
            var record = Rallies.RecordOf(rally, Rallies.TargetOf(rally)!);
            record.guild_list.Add(DefenceOf(Holdings.Of(rally.TargetId)));
            return record;
        }

        var state = World.Get<HoldingBook>().States.Values.FirstOrDefault(one => Running(one)?.RallyId == rallyId);
        if (state?.Siege is not { } siege)
        {
            return new();
        }

        var fleets = World.Module<Battles>().Find(siege.BattleId)!.Fleets;
        var left = fleets.ToLookup(fleet => fleet.UserId, FieldPower.Of);
        var attackers = fleets.Where(fleet => fleet.Fleet.Side == Side.Attackers)
            .Select(fleet => World.Find(fleet.UserId)).OfType<Player>().Distinct()
            .Select(user => new proto_user_atk_info
            {
                user_id = user.Id, short_user_name = user.ShortName(), user_pic = user.Info.user_pic, power = left[user.Id].Sum(),
            });
        var defence = DefenceOf(state);
        defence.user_list.ForEach(user => user.power = left[user.user_id].Sum());
        return new()
        {
            id = rallyId, atk_guild_id = siege.League,
            guild_list =
            [
                new() { short_guild_info = Leagues.Find(siege.League)?.Card() ?? new(), user_list = [.. attackers] },
                defence,
            ],
        };
    }
}
