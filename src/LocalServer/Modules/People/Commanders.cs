using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The other commanders, who are players without a connection. Nobody simulates their day: they grow with their age, and now and then
/// their ships are whole and their stores full again.
/// </summary>
public sealed class Commanders : Module
{
    private const int SecondsBetweenUpkeeps = 15 * Calendar.Minute;

    /// <summary>Their own things are read from the save only when needed, which the start of the game should not wait for.</summary>
    private const int SecondsToFirstUpkeep = Calendar.Minute;

    /// <summary>They come and go in spells of this length.</summary>
    private const int Spell = 20 * Calendar.Minute;

    private Dictionary<long, Career> Careers => World.Get<Population>().Careers;

    /// <summary>One of those whose city is nearest to a level.</summary>
    internal Player OfLevel(int level) =>
        World.Commanders.MinBy(commander => (Math.Abs(Buildings.LevelOf(commander, BuildSort.Core) - level), World.Random.Next()))!;

    /// <summary>Commanders of about a power, the closest first; nobody of the player's own league, whose opponents they are.</summary>
    internal IEnumerable<Player> Rivals(Player player, int power)
    {
        var league = player.Info.short_guild_info.guild_id;
        return World.Commanders.Where(other => other != player && (league == 0 || other.Info.short_guild_info.guild_id != league))
            .OrderBy(other => Math.Abs(other.Info.fire_power - power));
    }

    /// <summary>The commanders whose city stands in a star system.</summary>
    internal IEnumerable<Player> In(int area) => World.Commanders.Where(commander => commander.Info.my_area_id == area);

    /// <summary>How long ago a player last came, as lists show it; 0 for one who is. A commander is there every few spells.</summary>
    internal int SecondsAway(Player player)
    {
        if (!player.IsCommander)
        {
            return player.IsOnline ? 0 : Math.Max(1, Clock.Now - player.Get<Presence>().LastSeen);
        }

        var round = Spell * (2 + (player.Id % 7 * (player.Id % 5)));
        return (int)Math.Max(0, ((Clock.Now + (player.Id * 7919)) % round) - Spell);
    }

    /// <summary>Whether a player is here, or was within the last day: others wait only for such.</summary>
    internal bool IsAbout(Player player) => SecondsAway(player) < Calendar.Day;

    public override void Enter(Player player) => player.Get<Presence>().LastSeen = Clock.Now;

    public override void OnArrive(Player player, Player before)
    {
        if (before.World.Get<Population>().Careers.GetValueOrDefault(player.Id) is { } career)
        {
            Careers[player.Id] = new() { Began = career.Began, Level = career.Level, Peak = career.Peak };
        }
    }

    public override void OnDepart(Player player) => Careers.Remove(player.Id);

    public override void Start()
    {
        foreach (var id in Careers.Keys)
        {
            Estate.PartTwins(World.Find(id)!.Get<Hangar>());
        }

        Grow();
        Clock.After(SecondsToFirstUpkeep, Upkeep);
        Clock.Every(SecondsBetweenUpkeeps, Upkeep);
    }

    private void Upkeep()
    {
        // Some stay for days.
        World.Online.ToList().ForEach(player => player.Get<Presence>().LastSeen = Clock.Now);
        Grow();
        var top = Career.TopLevelIn(World);
        foreach (var (id, career) in Careers)
        {
            var commander = World.Find(id)!;
            if (career.Level > top)
            {
                career.Level = career.Peak = top;
                Estate.Limit(commander, top);
            }

            World.Module<Strays>().BringHome(commander);
            var hangar = commander.Get<Hangar>();
            if (hangar.Fleets.Count == 0)
            {
                hangar.Ships.ForEach(ship => ship.Repair());
            }

            Estate.FillStores(commander, career.Level);
        }
    }

    /// <summary>After a long absence many have grown at once: one of them is news enough.</summary>
    private void Grow()
    {
        var isTold = false;
        foreach (var (id, career) in Careers)
        {
            if (career.LevelAt(Clock.Now) is var level && level > career.Level)
            {
                career.Level = level;
                Estate.Raise(World.Find(id)!, level);
                isTold = isTold || World.Module<Headlines>().Tell(World.Find(id)!, level);
            }
        }
    }
}

/// <summary>How far a commander has come: the level of the command centre, from which all else follows.</summary>
internal sealed class Career
{
    public const int TopLevel = 30;

    /// <summary>Each level takes longer than the one before: the second a few hours, the last nearly two weeks.</summary>
    private const double LevelsPerRootOfDays = 2.2;

    public int Began { get; set; }

    public int Level { get; set; }

    /// <summary>Many lose interest early, so that there are weak opponents in an old world too.</summary>
    public int Peak { get; set; }

    /// <summary>Commanders are bound by the age of their world, like players.</summary>
    public static int TopLevelIn(World world) => user_up_civilization_config.Of(world.Civilization)!.Build_Max;

    /// <summary>The age at which a level, or a part of one, is reached.</summary>
    public static int SecondsTo(double level) => (int)(Math.Pow((level - 1) / LevelsPerRootOfDays, 2) * Calendar.Day);

    public int LevelAt(int now) =>
        Math.Min(Peak, 1 + (int)(LevelsPerRootOfDays * Math.Sqrt(Math.Max(0, now - Began) / (double)Calendar.Day)));
}

[Saved("population")]
internal sealed class Population
{
    /// <summary>By commander.</summary>
    public Dictionary<long, Career> Careers { get; set; } = [];
}

[Saved("presence")]
internal sealed class Presence
{
    public int LastSeen { get; set; }
}
