using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Now and then a commander of about equal strength attacks the city of an established player who is there to see it, and hears of it
/// in time to call ships home or raise the shield. They match the ships at home, so that towers and modules decide. Newcomers, safe star
/// systems and shields are left in peace, and a city is first tried by a few ships.
/// </summary>
public sealed class Raiders : Module
{
    /// <summary>Of the command centre: by then the player can have towers and a defence team.</summary>
    private const int EstablishedLevel = 6;

    private const int PeaceAfterEntering = 15 * Calendar.Minute, LeastPause = 2 * Calendar.Hour, MostPause = 4 * Calendar.Hour;
    private const int SecondsToTryDefence = Calendar.Minute, SecondsToLookAgain = 10 * Calendar.Minute;

    /// <summary>Between the warning and the start: neighbours need only about a minute for the way.</summary>
    private const int SecondsToGather = 2 * Calendar.Minute;

    /// <summary>Nobody comes who is more than so many times as strong as the player's best ships.</summary>
    internal const float MostOdds = 1.5f;

    /// <summary>The first attacks, and those after a defeat or a move into the open, are weaker, each a little less so.</summary>
    internal const int EasyAttacks = 6;

    /// <summary>
    /// What raiders bring at most: a little more than the ships at home, which wins every third time where these are alone, or a little
    /// less than ships and towers together, which never does. Each easy attack is weaker.
    /// </summary>
    private const double ShareOfShips = 1.1, ShareOfCity = 0.9, EasierPerAttack = 0.05;

    private StarSystems Systems => World.Module<StarSystems>();

    /// <summary>An attack that has been announced can't be called off by a look at the login.</summary>
    public override void Enter(Player player)
    {
        if (AnnouncedTo(player) is null)
        {
            Plan(player, Math.Max(player.Get<RaiderState>().Next, Clock.Now + PeaceAfterEntering));
        }
    }

    public override void OnJoin(Player player, League league) => SpareFriends();

    /// <summary>Whoever has been announced and is a friend by now stays at home, and nobody comes in his place.</summary>
    internal void SpareFriends()
    {
        foreach (var player in World.Online.Where(player => AnnouncedTo(player) is var (raider, _) && IsFriend(player, raider)).ToList())
        {
            Plan(player, Clock.Now + SecondsToLookAgain);
            World.Module<Missions>().TellOwner(player);
        }
    }

    internal static bool IsEstablished(Player player) => Buildings.LevelOf(player, BuildSort.Core) >= EstablishedLevel;

    /// <summary>Who is about to attack, and when he sets out; null if nobody has been announced, or the city is safe now.</summary>
    internal (Player Raider, int Begins)? AnnouncedTo(Player player) =>
        player.Get<RaiderState>() is var state && state.Announced > Clock.Now && state.Next == state.Announced
            && Systems.CityOf(player) is { } city && !World.Module<Shields>().Protects(city)
            && !map_area_config.GetObj(city.Area).IsSafe
            && World.Find(state.Raider) is { } raider ? (raider, state.Announced) : null;

    /// <summary>A new tower or defence team is tried soon, but only once a day.</summary>
    internal void Provoke(Player player)
    {
        var state = player.Get<RaiderState>();
        if (!player.IsCommander && state.LastDay != Clock.Today && state.Announced < Clock.Now)
        {
            Plan(player, Math.Min(state.Next, Clock.Now + SecondsToTryDefence));
        }
    }

    /// <summary>
    /// After a move into the open, where the neighbours are older, and after a defeat: nobody's whole fleet is wrecked time after time.
    /// </summary>
    internal static void GoEasyOn(Player player)
    {
        if (!player.IsCommander)
        {
            player.Get<RaiderState>().EasyAttacks = EasyAttacks;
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

        var isAnnounced = timer.Time == state.Announced;
        if (!isAnnounced || state.MostPower == 0)
        {
            // Ships that come home after the warning are more than the raiders have reckoned with. Older worlds have not noted it.
            state.MostPower = (int)(MostPowerAgainst(player) * (1 - (EasierPerAttack * state.EasyAttacks)));
        }

        var raids = Systems.CityOf(player) is { } city && IsFairGame(player, city) ? Candidates(player, city) : [];
        if (!isAnnounced)
        {
            Announce(player, raids.FirstOrDefault().Commander);
            return;
        }

        // Another comes if the one who was announced has left on an errand.
        var hasCome = raids.OrderByDescending(raid => raid.Commander.Id == state.Raider)
            .Any(raid => World.Try(() => Attack(raid.Commander, Systems.CityOf(player)!, raid.Fleet)));
        if (hasCome)
        {
            state.LastDay = Clock.Today;
            state.EasyAttacks = Math.Max(0, state.EasyAttacks - 1);
            player.Push(new recv_show_message { result = Say.HostileFleetComing });
        }

        Plan(player, Clock.Now + (hasCome ? World.Random.Next(LeastPause, MostPause) : SecondsToLookAgain));
        World.Module<Missions>().TellOwner(player);
    }

    private static double MostPowerAgainst(Player player)
    {
        var city = MapBattles.DefendersOfCity(player);
        return Math.Max(ShareOfCity * FieldPower.Of(city), ShareOfShips * FieldPower.Of(city.Skip(1)));
    }

    private void Announce(Player player, Player? raider)
    {
        Plan(player, Clock.Now + (raider is null ? SecondsToLookAgain : SecondsToGather));
        if (raider is not null)
        {
            var state = player.Get<RaiderState>();
            state.Announced = state.Next;
            state.Raider = raider.Id;
            player.Push(new recv_show_message { result = Say.HostileFleetGathers });
            World.Module<Missions>().TellOwner(player);
        }
    }

    private bool IsFairGame(Player player, MapThing city) => IsEstablished(player)
        && city is { BattleId: 0, Way: null } && !World.Module<Shields>().Protects(city)
        && !map_area_config.GetObj(city.Area).IsSafe;

    internal static Fleet FleetOf(Player commander) => Fleets.Strongest(commander, commander.Get<Hangar>().IsReady);

    /// <summary>Neighbours at home with the ships that they would send, the most even match first.</summary>
    private IEnumerable<(Player Commander, Fleet Fleet)> Candidates(Player player, MapThing city)
    {
        var own = Fleets.LineUp(player, Fleets.Strongest(player), withWrecks: true).Sum(ship => ship.Stats.Power);
        var most = player.Get<RaiderState>().MostPower;
        return
            from commander in World.Module<Commanders>().In(city.Area)
            where !IsFriend(player, commander) && commander.Get<Hangar>().Fleets.Count == 0
            let fleet = Within(most, commander)
            let power = Fleets.PowerOf(commander, fleet)
            where power > 0 && power <= own * MostOdds
            orderby Math.Abs(power - own)
            select (commander, fleet);
    }

    private bool IsFriend(Player player, Player commander) => MapBattles.AreAllies(player, commander)
        || World.Module<LeagueAgreements>().Binds(player, commander, LeagueAgreements.SpareCities);

    /// <summary>The commander's best ships, without the first of them if all would be too strong.</summary>
    private static Fleet Within(double mostPower, Player commander)
    {
        var fleet = FleetOf(commander);
        while (FieldPower.Of(commander, fleet) > mostPower)
        {
            fleet.Captains.RemoveAt(0);
        }

        return fleet;
    }

    /// <summary>Sends a commander's ships against a city: the best, unless others are named.</summary>
    internal static void Attack(Player commander, MapThing city, Fleet? fleet = null) => commander.World.Module<MarchOrders>()
        .Handle(commander, new send_team_atk_city { atk_info = Outings.OrderOf(fleet ?? FleetOf(commander), city) });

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

    /// <summary>When those will set out of whom the player has been warned.</summary>
    public int Announced { get; set; }

    /// <summary>Who was announced last.</summary>
    public long Raider { get; set; }

    /// <summary>What they bring at most, by how strong the city was when they were announced.</summary>
    public int MostPower { get; set; }

    /// <summary>The day of the last attack.</summary>
    public int LastDay { get; set; }

    /// <summary>How many more attacks are weaker than later ones.</summary>
    public int EasyAttacks { get; set; } = Raiders.EasyAttacks;
}

[Saved("raiders-are-due")]
internal sealed record RaidersAreDue(long PlayerId, int Time);
