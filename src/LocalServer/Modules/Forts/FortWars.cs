using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What both fort battles share: their beginning and end, and who is told of changes.</summary>
public sealed partial class FortWars : Module, IFleetHost
{
    private const int MiddleOpensAfter = 5 * Calendar.Minute;

    /// <summary>The ranking of a battle that is over stays for so long.</summary>
    public const int ResultSeconds = 3 * Calendar.Minute;

    private const int SecondsBetweenLooks = 5;

    /// <summary>By depth, as shares of the player's fleet: the outer ring falls to one fleet, the middle takes three.</summary>
    private static readonly float[] GarrisonStrengths = [0.45f, 0.8f, 1.3f, 2.1f];

    /// <summary>By player: the battle whose window is open.</summary>
    private readonly Dictionary<Player, FortWar> watchers = [];

    /// <summary>After the battles have been resumed.</summary>
    public override ModuleOrder Order => ModuleOrder.AfterLeagues;

    private List<FortWar> Wars => World.Get<FortBook>().Wars;

    private Leagues Leagues => World.Module<Leagues>();

    public override void Start()
    {
        Clock.Every(SecondsBetweenLooks, ShowNextBattles);
        foreach (var war in Wars.FindAll(war => !war.IsPaidOut))
        {
            war.Forts.FindAll(fort => fort.BattleId > 0 && World.Module<Battles>().Find(fort.BattleId) is null).ForEach(Release);
            foreach (var fort in war.Forts.Where(fort => fort is { Attacker: > 0, BattleId: 0 }))
            {
                World.PlanIfMissing(fort.StormAt, new FortStorm(war.LeagueId, war.Begins, fort.Number));
            }

            World.PlanIfMissing(war.Ends, new FortWarEnds(war.LeagueId, war.Begins));
            LetCommandersMove(war.LeagueId, war.Begins);
        }
    }

    public override void Enter(Player player) => Leave(player);

    public bool HasFleet(Player player, Fleet fleet) => MissionsOf(player).Any(mission => mission.id == fleet.Id);

    /// <summary>The newest battle of a league's base, or with 0 of all leagues.</summary>
    internal FortWar? Latest(long leagueId) => Wars.FindLast(war => war.LeagueId == leagueId);

    /// <summary>The battle of these hours. It is made when the first player looks at it.</summary>
    internal FortWar Scheduled(long leagueId, OpeningHours hours, Player player)
    {
        var opening = World.Calendar.Next(hours);
        return Latest(leagueId) is { } war && Clock.Now < war.Ends + (opening.IsOpen ? 0 : ResultSeconds)
            ? war : Make(leagueId, opening.Begins, opening.Ends, player);
    }

    internal FortWar Make(long leagueId, int begins, int ends, Player player)
    {
        var war = new FortWar { LeagueId = leagueId, Begins = begins, Ends = ends, Measure = Towns.MeasureOf(player) };
        var models = World.Module<Commanders>().Rivals(player, player.Info.fire_power).Take(war.Chart.Numbers.Count());
        foreach (var (number, model) in war.Chart.Numbers.Zip(models))
        {
            var depth = FortChart.Rings + 1 - war.Chart.RingOf(number);
            var ships = FightFleets.Matched(model, Fleets.Strongest(model), GarrisonStrengths[depth - 1] * war.Measure);
            war.Forts.Add(new()
            {
                Number = number, Depth = depth, OpensAt = number == 1 ? begins + MiddleOpensAfter : 0,
                Garrison = new(Side.Defenders, ships) { Owner = FightFleets.Computer($"guild_config_name_{FortRecords.Pirates}") },
            });
        }

        var rivals = Leagues.All.Where(league => league != Leagues.Of(player)).Select(league => league.Id).ToArray();
        World.Random.Shuffle(rivals);
        war.Leagues = [.. rivals.Take(war.IsLeagueBase ? 1 : 3)];
        Wars.RemoveAll(old => old.LeagueId == leagueId && old.IsPaidOut);
        Wars.Add(war);
        World.Plan(ends, new FortWarEnds(leagueId, begins));
        LetCommandersMove(leagueId, begins);
        return war;
    }

    /// <summary>From now on the player is told of changes, and the commanders of the player's league take part.</summary>
    internal void Watch(Player player, FortWar war)
    {
        watchers[player] = war;
        if (Leagues.Of(player) is { } league)
        {
            war.Leagues.Add(league.Id);
        }
    }

    internal void Leave(Player player) => watchers.Remove(player);

    internal IEnumerable<proto_mission_info> MissionsOf(Player player) =>
        from war in Wars
        from fort in war.Forts
        from team in fort.Teams
        where team.Owner.user_id == player.Id
        let fleet = player.Get<Hangar>().FindFleet(team.Id)
        where fleet is not null
        select new proto_mission_info
        {
            id = fleet.Id, team_num = fleet.Number, state = fleet.State, battle_id = fort.BattleId, is_index = !war.IsLeagueBase,
            user_id = player.Id, user_guild_id = fort.LeagueOf(team.Side), atk_short_user_name = player.ShortName(),
            mission_type = war.IsLeagueBase ? MissionType.Guild_Battle_Fort : MissionType.Battle_Battle_Fort,
            target_name = new() { name = war.NameKey }, hero_list = new FleetRecords(player).CaptainsOf(fleet),
        };

    /// <summary>Attacks that have only been declared are called off; battles that have begun are fought out first.</summary>
    internal void OnTime(FortWarEnds timer)
    {
        if (Find(timer.LeagueId, timer.Begins) is not { } war)
        {
            return;
        }

        foreach (var fort in war.Forts.Where(fort => fort is { Attacker: > 0, BattleId: 0 }))
        {
            foreach (var player in PlayersAt(fort).Select(team => team.Player).Distinct())
            {
                player.Tell(Say.FortBattleEndedFirst, $"{fort.Number}");
            }

            Release(fort);
            Show(war, fort);
        }

        PayOutIfOver(war);
    }

    private FortWar? Find(long leagueId, int begins) => Wars.Find(war => war.LeagueId == leagueId && war.Begins == begins);

    private void PayOutIfOver(FortWar war)
    {
        if (Clock.Now >= war.Ends && !war.IsPaidOut && war.Forts.TrueForAll(fort => fort.BattleId == 0))
        {
            war.IsPaidOut = true;
            FortRewards.PayOut(World, war);
        }
    }

    /// <summary>A window that shows a battle as over asks no more by itself. Told the hours of the next, it does.</summary>
    private void ShowNextBattles()
    {
        foreach (var (player, war) in watchers.Where(watcher => watcher.Key.IsOnline).ToList())
        {
            if (NextAfter(war) is not var (begins, ends))
            {
                continue;
            }

            Leave(player);
            if (war.IsLeagueBase)
            {
                player.Push(new recv_ref_guild_battle_fort_info { begin_time = begins, end_time = ends });
            }
            else
            {
                player.Push(new recv_battle_fort_lib_ref_battle_fort_info { is_index = true, begin_time = begins, end_time = ends });
            }
        }
    }

    /// <summary>None while this battle or its result is to be shown, and while a league's officers have opened no other.</summary>
    private (int Begins, int Ends)? NextAfter(FortWar war)
    {
        if (Latest(war.LeagueId) is { } latest && latest != war)
        {
            return (latest.Begins, latest.Ends);
        }

        var keepsHours = !war.IsLeagueBase || (Leagues.Find(war.LeagueId) is { } league && World.Module<LeagueBases>().KeepsHours(league));
        var next = World.Calendar.Next(war.IsLeagueBase ? LeagueBases.Hours : BaseBattles.Hours);
        return keepsHours && Clock.Now >= war.Ends + ResultSeconds ? (next.Begins, next.Ends) : null;
    }

    /// <param name="arrived">Who has just sent a fleet there.</param>
    private void Show(FortWar war, Fort fort, Player? arrived = null)
    {
        foreach (var player in watchers.Where(watcher => watcher.Value == war && watcher.Key.IsOnline).Select(watcher => watcher.Key))
        {
            var records = new FortRecords(war, player);
            if (war.IsLeagueBase)
            {
                // This window knows no sign for the enemy's fleets.
                var mate = arrived is not null && Leagues.Of(arrived)?.Id == war.LeagueId ? arrived.Id : 0;
                player.Push(new recv_ref_guild_battle_fort_team_num { now_num = Trips.CaptainsOut(player) });
                player.Push(new recv_ref_guild_battle_fort_info
                {
                    atk_user_id = mate, battle_fort_info = records.Of(fort), user_rank_list = records.Players(),
                });
            }
            else
            {
                player.Push(new recv_ref_team_num { is_index = true, now_num = Trips.CaptainsOut(player) });
                player.Push(new recv_battle_fort_lib_ref_battle_fort_info
                {
                    is_index = true, atk_guild_id = arrived?.Info.short_guild_info.guild_id ?? 0, game_money = records.Rent,
                    battle_fort_info = records.Of(fort), guild_rank_list = records.Leagues(), user_rank_list = records.Players(),
                });
            }
        }
    }
}
