/*
 * Takes an assault on a fort from a player's order to its outcome. Check tests an order without
 * changing anything; Send then commits the fleet, and Enlist adds it to the fort. The first fleet
 * names the attacker and plans a FortStorm timer, which leads to OnTime, where the battle is
 * opened with this module as its owner. Settle receives the outcome, hands a taken fort over and
 * sends the fleets home. A fort's phase follows from two fields: no Attacker means quiet, an
 * Attacker with BattleId 0 means that both sides reinforce, and a BattleId above 0 means that the
 * battle is on.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>An assault on one fort: it is declared, both sides reinforce, the battle is fought, and the fleets go home.</summary>
public sealed partial class FortWars : IBattleOwner
{
    public const int SecondsToReinforce = 30;

    /// <summary>
    /// MostTeamsASide counts the entries of Teams, so players' fleets and commanders' likenesses
    /// share the five places. The garrison is kept apart and takes none.
    /// </summary>
    private const int TruceSeconds = 60, MostTeamsASide = 5, Backdrop = 7;

    /// <summary>Something happens every few seconds, and the league's chat is for more than that.</summary>
    private const int SecondsBetweenNotices = 2 * Calendar.Minute;

    /// <summary>By league: when it may be told again.</summary>
    private readonly Dictionary<long, int> quietUntil = [];

    /// <summary>The fort and the fleet that an order names, or a refusal. Nothing changes yet.</summary>
    internal (Fort Fort, Fleet Fleet) Check(Player player, FortWar war, proto_team_atk? order)
    {
        Features.Require(player, FunId.isOpenBaseBattle);
        var league = Leagues.Require(player);
        if (order is null || war.Find(order.one2) is not { } fort)
        {
            throw new Refusal(Say.WrongInput);
        }

        if (RefusalOf(war, fort, league.Id) is { } text)
        {
            throw new Refusal(text);
        }

        var fleet = Fleets.Pick(player, order.hero_id_list, order.formation_id);
        // Captains already out and those of this fleet count together, and reaching the limit
        // exactly is allowed: with 12 out and a limit of 15, a fleet of three passes and one of
        // four is refused.
        return Trips.CaptainsOut(player) + fleet.Captains.Count > Trips.MostCaptainsOut(player)
            ? throw new Refusal(Say.TooManyCaptainsOut)
            : (fort, fleet);
    }

    /// <summary>
    /// Repeats none of the tests, so call it only with what Check has just returned. The side is
    /// worked out before Enlist names an attacker, so SideOf is also asked about forts that have
    /// none yet.
    /// </summary>
    internal void Send(Player player, FortWar war, Fort fort, Fleet fleet)
    {
        fleet.State = war.IsLeagueBase ? ArmyState.LeagueBaseBattle : ArmyState.BaseBattleIndex;
        World.Module<Fleets>().SendOut(player, fleet);
        Enlist(player, war, fort, FightFleets.Of(player, fleet, fort.SideOf(Leagues.Require(player).Id)));
        World.Module<Missions>().Changed(player);
    }

    /// <summary>
    /// The tag is the fort's number, as OnTime gave it to Open.
    /// </summary>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        // Numbers recur from one war to the next, so the battle's id must match too. An outcome
        // that fits no fort is dropped.
        if (Wars.Find(war => war.Find(tag)?.BattleId == battleId) is not { } war)
        {
            return;
        }

        var fort = war.Find(tag)!;
        // Booked first, while Attacker, Holder and Teams still describe the battle; the steps
        // below overwrite them.
        FortRewards.Book(World, war, fort, outcome);
        if (outcome.Winner == Side.Attackers && Leagues.Find(fort.Attacker) is { } league)
        {
            // The strongest attacking fleet becomes the new garrison. Its ships are copied with
            // full hulls, so damage from the battle does not carry over.
            var ships = fort.Teams.Where(team => team.Side == Side.Attackers).MaxBy(FieldPower.Of)!.Ships;
            var owner = new proto_short_user_info
            {
                short_guild_info = league.Card(),
                short_user_name = new()
                {
                    is_no_key = true, user_name = league.Name, user_nickname = league.CodeName, server_language = GameServers.Language,
                },
            };
            // Announce picks its readers by Holder, so it has to run before the new holder is
            // entered, or the league that lost the fort would not hear of it.
            Announce(war, fort, NoticeId.FortTaken);
            fort.Garrison = new(Side.Defenders, [.. ships.Select(ship => ship with { Hull = ship.Stats.Hull })]) { Owner = owner };
            fort.Holder = league.Id;
            fort.OpensAt = Clock.Now + TruceSeconds;
        }

        // This sets BattleId back to 0, which PayOutIfOver needs to see on every fort before it
        // pays. The last battle to end after closing time thus triggers the payout.
        Release(fort);
        Show(war, fort);
        PayOutIfOver(war);
    }

    /// <summary>
    /// The timer carries only keys, so war and fort are looked up afresh. If the assault was called
    /// off or its battle is already open, nothing happens.
    /// </summary>
    internal void OnTime(FortStorm timer)
    {
        if (Find(timer.LeagueId, timer.Begins) is not { } war || war.Find(timer.Number) is not { Attacker: > 0, BattleId: 0 } fort)
        {
            return;
        }

        var setup = new FightSetup
        {
            Kind = war.Kind, Backdrop = Backdrop, Fleets = [.. fort.Teams, fort.Garrison],
            Camps = (fort.Attacker, fort.Holder > 0 ? fort.Holder : FortRecords.Pirates),
        };
        var title = war.IsLeagueBase ? Leagues.Find(war.LeagueId)?.Name ?? "" : $"{fort.Number}";
        fort.BattleId = World.Module<Battles>().Open(setup, this, fort.Number, BattleReport.Plain(title));
        // A player with two fleets here is listed twice, hence Distinct.
        foreach (var player in PlayersAt(fort).Select(team => team.Player).Distinct())
        {
            World.Module<Missions>().Changed(player);

            // Players who have the map of the forts open see the battle there.
            if (watchers.GetValueOrDefault(player) != war)
            {
                World.Module<Battles>().Warn(fort.BattleId, player);
            }
        }

        Show(war, fort);
    }

    /// <summary>The text that says why a league cannot send a fleet there now; null if it can.</summary>
    private int? RefusalOf(FortWar war, Fort fort, long league) =>
        !war.IsRunning(Clock.Now) || fort.BattleId > 0 || !Clock.HasCome(fort.OpensAt) ? Say.CannotAttackFortNow
        : fort.Holder == league && fort.Attacker == 0 ? Say.OwnFort
        : fort.Attacker > 0 && fort.Attacker != league && fort.Holder != league ? Say.OtherLeagueAttacksFort
        : fort.Attacker == 0 && !war.HasLaneTo(fort, league) ? Say.NoLaneToFort
        : fort.Teams.Count(team => team.Side == fort.SideOf(league)) >= MostTeamsASide ? Say.NoRoomAtFort
        : null;

    /// <summary>
    /// Players and commanders both join through here. Only the first fleet sets the clock: declared
    /// at 1000, the storm comes at 1030, and a fleet that joins at 1020 does not delay it.
    /// </summary>
    private void Enlist(Player player, FortWar war, Fort fort, FightFleet team)
    {
        if (fort.Attacker == 0)
        {
            fort.Attacker = Leagues.Require(player).Id;
            fort.StormAt = Clock.Now + SecondsToReinforce;
            World.Plan(fort.StormAt, new FortStorm(war.LeagueId, war.Begins, fort.Number));
            Announce(war, fort, NoticeId.FortAttacked);
        }

        fort.Teams.Add(team);
        Show(war, fort, player);
    }

    /// <summary>To both leagues, where a player reads it. The notice's button leads to the base battle, so only that has notices.</summary>
    private void Announce(FortWar war, Fort fort, int notice)
    {
        if (war.IsLeagueBase || Leagues.Find(fort.Attacker) is not { } attacker)
        {
            return;
        }

        // Leagues are found through their online players, so one with nobody online gets no notice
        // and its quiet time does not start.
        foreach (var league in World.Online.Select(Leagues.Of).OfType<League>().Distinct()
            .Where(league => (league == attacker || league.Id == fort.Holder) && quietUntil.GetValueOrDefault(league.Id) <= Clock.Now))
        {
            quietUntil[league.Id] = Clock.Now + SecondsBetweenNotices;
            World.Module<Chat>().Announce(
                notice, [attacker.ToValue(), BattleReport.Plain($"{fort.Number}")], league, war.IdOf(fort.Number, World));
        }
    }

    /// <summary>
    /// Likenesses are left out, as they have no fleet in a hangar to send home. The query is lazy
    /// and reads Teams anew on each pass.
    /// </summary>
    private IEnumerable<(Player Player, long FleetId)> PlayersAt(Fort fort) =>
        from team in fort.Teams
        where !team.IsLikeness
        let player = World.Find(team.Owner.user_id)
        where player is not null
        select (player, team.Id);

    /// <summary>
    /// Ends an assault, fought or called off. Holder, Garrison and OpensAt stay as they are.
    /// </summary>
    private void Release(Fort fort)
    {
        foreach (var (player, id) in PlayersAt(fort))
        {
            if (player.Get<Hangar>().FindFleet(id) is { } fleet)
            {
                Fleets.Disband(player, fleet);
                World.Module<Missions>().Changed(player);
            }
        }

        // Cleared only after the loop, because PlayersAt still reads Teams while it runs.
        fort.Attacker = 0;
        fort.StormAt = 0;
        fort.BattleId = 0;
        fort.Teams = [];
    }
}
