using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Now and then a commander of about equal strength attacks the city of an established player who is there to see it. Newcomers, safe
/// star systems and shields are left in peace.
/// </summary>
public sealed class Raiders : Module
{
    /// <summary>Of the command centre: by then the player can have towers and a defence team.</summary>
    private const int EstablishedLevel = 6;

    private const int PeaceAfterEntering = 15 * Calendar.Minute, LeastPause = 2 * Calendar.Hour, MostPause = 4 * Calendar.Hour;
    private const int SecondsToTryDefence = Calendar.Minute, SecondsToLookAgain = 10 * Calendar.Minute;

    /// <summary>Nobody comes who is more than so many times as strong as the player's best ships.</summary>
    internal const float MostOdds = 1.5f;

    private StarSystems Systems => World.Module<StarSystems>();

    public override void Enter(Player player) => Plan(player, Math.Max(player.Get<RaiderState>().Next, Clock.Now + PeaceAfterEntering));

    internal static bool IsEstablished(Player player) => Buildings.LevelOf(player, BuildSort.Core) >= EstablishedLevel;

    /// <summary>A new defence team is tried soon, but only once a day.</summary>
    internal void Provoke(Player player)
    {
        var state = player.Get<RaiderState>();
        if (!player.IsCommander && state.LastDay != Clock.Today)
        {
            Plan(player, Math.Min(state.Next, Clock.Now + SecondsToTryDefence));
        }
    }

    internal void OnTime(RaidersAreDue timer)
    {
        var player = World.Find(timer.PlayerId)!;
        var state = player.Get<RaiderState>();
        if (timer.Time != state.Next || !player.IsOnline)
        {
            return;
        }

        var hasCome = Systems.CityOf(player) is { } city && IsFairGame(player, city)
            && Candidates(player, city).Any(commander => World.Try(() => Attack(commander, city)));
        if (hasCome)
        {
            state.LastDay = Clock.Today;
            player.Push(new recv_show_message { result = Say.HostileFleetComing });
        }

        Plan(player, Clock.Now + (hasCome ? World.Random.Next(LeastPause, MostPause) : SecondsToLookAgain));
    }

    private static bool IsFairGame(Player player, proto_map_info city) => IsEstablished(player)
        && city is { battle_id: 0, mission_id: 0, city_info.shield_time: 0 } && !map_area_config.GetObj(city.map_area_id).IsSafe;

    internal static Fleet FleetOf(Player commander) => Fleets.Strongest(commander, commander.Get<Hangar>().IsReady);

    /// <summary>Neighbours at home, the most even match first.</summary>
    private IEnumerable<Player> Candidates(Player player, proto_map_info city)
    {
        var own = Fleets.LineUp(player, Fleets.Strongest(player), withWrecks: true).Sum(ship => ship.Stats.Power);
        return
            from commander in World.Module<Commanders>().In(city.map_area_id)
            where !MapBattles.AreAllies(player, commander) && commander.Get<Hangar>().Fleets.Count == 0
                && !World.Module<LeagueAgreements>().Binds(player, commander, LeagueAgreements.SpareCities)
            let power = Fleets.PowerOf(commander, FleetOf(commander))
            where power > 0 && power <= own * MostOdds
            orderby Math.Abs(power - own)
            select commander;
    }

    /// <summary>Sends the commander's best ships against a city.</summary>
    public static void Attack(Player commander, proto_map_info city) => commander.World.Module<MarchOrders>()
        .Handle(commander, new send_team_atk_city { atk_info = Outings.OrderOf(FleetOf(commander), city) });

    private void Plan(Player player, int time)
    {
        var state = player.Get<RaiderState>();
        if (time != state.Next)
        {
            state.Next = time;
            World.Plan(time, new RaidersAreDue(player.Id, time));
        }
    }
}

[Saved("raiders")]
internal sealed class RaiderState
{
    /// <summary>When somebody will next think of attacking.</summary>
    public int Next { get; set; }

    /// <summary>The day of the last attack.</summary>
    public int LastDay { get; set; }
}

[Saved("raiders-are-due")]
internal sealed record RaidersAreDue(long PlayerId, int Time);
