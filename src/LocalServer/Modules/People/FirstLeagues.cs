using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The leagues that a world begins with, from the veterans' to one for beginners, and what they hold.</summary>
internal sealed class FirstLeagues(World world, Random random)
{
    /// <summary>One commander in so many keeps to themselves.</summary>
    private const int Loners = 5;

    /// <summary>The strongest first.</summary>
    private static readonly (string Name, string Code, short Icon, bool IsOpen)[] Charters =
    [
        ("Red Wolves", "WOLF", 3, false),
        ("Silver Tide", "TIDE", 7, false),
        ("Night Watch", "NITE", 14, false),
        ("Iron Orchard", "IRON", 2, true),
        ("Free Harbours", "FREE", 11, true),
        ("The Long Way", "LONG", 5, false),
        ("Comet Chasers", "COMT", 9, true),
        ("First Light", "DAWN", 16, true),
    ];

    /// <summary>In a higher world they have other names and emblems, so that a league that ascends can keep its own.</summary>
    private static readonly (string Name, string Code, short Icon)[] HigherNames =
    [
        ("Crown Guard", "CRWN", 21), ("Pale Armada", "PALE", 24), ("Last Lantern", "LAMP", 27), ("Deep Foundry", "DEEP", 30),
        ("Open Skies", "OPEN", 33), ("Old Friends", "OLDF", 36), ("Star Drovers", "DROV", 38), ("Second Dawn", "SCND", 40),
    ];

    private Leagues Leagues => world.Module<Leagues>();

    public void Found()
    {
        // Like joins like, but not strictly.
        var joiners = world.Commanders.Where(_ => random.Next(Loners) > 0)
            .OrderByDescending(commander => LevelOf(commander) + random.Next(8)).ToList();
        var crews = joiners.Chunk((joiners.Count + Charters.Length - 1) / Charters.Length);
        var charters = world.Civilization == 0
            ? Charters
            : Charters.Zip(HigherNames, (charter, higher) => charter with { Name = higher.Name, Code = higher.Code, Icon = higher.Icon });
        var leagues = charters.Zip(crews, talk_config.On(TalkCue.Recruiting)).Select(entry => Found(entry.Second, new()
        {
            Name = entry.First.Name, CodeName = entry.First.Code, Icon = entry.First.Icon, IsOpen = entry.First.IsOpen,
            Recruiting = entry.Third.En, Notice = talk_config.On(TalkCue.LeagueNotice)[0].En,
        })).ToList();

        // They have been together since long before the record begins.
        world.Get<LeagueLogs>().ByLeague.Clear();
        ShareOut(leagues);
        Leagues.Accept(Leagues.Offer(leagues[1], leagues[2], guild_agreement_config.GetList().Select(clause => clause.Id)));
    }

    private static int LevelOf(Player commander) => Buildings.LevelOf(commander, BuildSort.Core);

    private League Found(Player[] crew, League league)
    {
        var ranked = crew.OrderByDescending(commander => commander.Info.fire_power).ToList();
        league.Level = Math.Clamp((int)crew.Average(LevelOf) / 2, 3, League.TopLevel);
        league.Activity = random.Next(League.ActivityAt(league.Level));
        league.Money = League.MostMoneyAt(league.Level) * random.Next(30, 70) / 100;
        Leagues.Found(ranked[0], league);
        ranked.Skip(1).ToList().ForEach(commander => Leagues.Join(commander, league));

        // A seat of each kind stays free for whoever joins.
        sbyte[] posts = [LeaguePost.Cabinet, LeaguePost.General, LeaguePost.Assistant, LeaguePost.Assistant];
        foreach (var (commander, post) in ranked.Skip(1).Zip(posts))
        {
            Leagues.Appoint(commander, post);
        }

        foreach (var (member, commander) in league.Members.Zip(ranked))
        {
            var level = LevelOf(commander);
            member.Honour = commander.Info.guild_honor = level * level * random.Next(20, 60);
            member.Earn(level * random.Next(30), world.Calendar.ThisWeek);
        }

        return league;
    }

    /// <summary>
    /// The wild systems go to the three strongest leagues and most open ones to the next four, each with a gate. Some stay free.
    /// </summary>
    private void ShareOut(List<League> leagues)
    {
        var areas = map_area_config.GetList();
        Claim(areas.Where(area => area.Area_Sort == AreaSort.Danger), leagues[..3]);
        Claim(areas.Where(area => area.Area_Sort == AreaSort.Fight).SkipLast(3), leagues[3..7]);
    }

    private void Claim(IEnumerable<map_area_config> areas, List<League> leagues)
    {
        foreach (var (number, area) in areas.Index())
        {
            var league = leagues[number % leagues.Count];
            long NextLord() => league.Members[league.Holdings.Count].Id;
            Leagues.Hold(league, new(MapItemSort.Planet, planet_config.OfArea(area.Id)!.Id, NextLord()));
            var gate = planet_line_config.GetList()
                .FirstOrDefault(route => route.ToAreaId == area.Id && Leagues.HolderOf(MapItemSort.StarGate, route.Id) is null);
            if (gate is not null)
            {
                Leagues.Hold(league, new(MapItemSort.StarGate, gate.Id, NextLord()));
            }
        }
    }
}
