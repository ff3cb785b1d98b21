using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A league of players. Members, posts, holdings and agreements change through <see cref="Leagues"/>, which tells everybody.
/// </summary>
public sealed class League
{
    public const int TopLevel = 16;

    public long Id { get; set; }

    public string Name { get; set; } = "";

    /// <summary>Three or four letters.</summary>
    public string CodeName { get; set; } = "";

    public short Icon { get; set; }

    public string Notice { get; set; } = "";

    /// <summary>What the list of leagues says of it.</summary>
    public string Recruiting { get; set; } = "";

    /// <summary>Anybody may join at once; else one has to apply.</summary>
    public bool IsOpen { get; set; }

    public int Level { get; set; } = 1;

    /// <summary>Gathered towards the next level.</summary>
    public int Activity { get; set; }

    public int Money { get; set; }

    public List<LeagueMember> Members { get; set; } = [];

    /// <summary>The players who have applied.</summary>
    public List<long> Applicants { get; set; } = [];

    /// <summary>What it has bought for all members.</summary>
    public List<RunningEffect> Effects { get; set; } = [];

    public List<Holding> Holdings { get; set; } = [];

    internal LeagueMember Head => Members.Find(member => member.Post == LeaguePost.Head)!;

    internal bool IsFull => Members.Count >= MostMembersAt(Level);

    public static int MostMembersAt(int level) => 20 + (2 * level);

    public static int MostPlanetsAt(int level) => 2 + (level / 3);

    public static int MostMoneyAt(int level) => 100_000 * level;

    /// <summary>What the step from a level to the next takes.</summary>
    public static int ActivityAt(int level) => 500 * level * (level + 1);

    public LeagueMember? Find(long player) => Members.Find(member => member.Id == player);

    /// <summary>As far as the treasury has room.</summary>
    public void AddMoney(int money) => Money = Math.Max(Money, Math.Min(MostMoneyAt(Level), Money + money));

    /// <summary>Adds activity, and the levels that it fills.</summary>
    public void Raise(int activity)
    {
        for (Activity += activity; Level < TopLevel && Activity >= ActivityAt(Level); Level++)
        {
            Activity -= ActivityAt(Level);
        }

        Activity = Math.Min(Activity, ActivityAt(Level));
    }

    /// <summary>The league as lists and the map show it.</summary>
    public proto_short_guild_info Card() => new()
    {
        is_no_key = true, guild_id = Id, guild_name = Name, guild_nickname = CodeName, guild_icon_id = Icon,
        server_language = GameServers.Language,
    };

    /// <summary>The name as a value of texts.</summary>
    public proto_parameter_info ToValue() =>
        new() { is_no_key = true, name = Name, nickname_info = CodeName, server_language = GameServers.Language };

    public proto_short_guild_name ShortName() =>
        new() { is_no_key = true, guild_name = Name, guild_nickname = CodeName, server_language = GameServers.Language };
}

public sealed class LeagueMember
{
    /// <summary>The player's id.</summary>
    public long Id { get; set; }

    /// <summary>A <see cref="LeaguePost"/>.</summary>
    public sbyte Post { get; set; } = LeaguePost.Member;

    /// <summary>All that was earned in this league, spent or not.</summary>
    public int Honour { get; set; }

    /// <summary>The part of it that was earned in <see cref="Week"/>.</summary>
    public int WeekHonour { get; set; }

    public int Week { get; set; }

    public void Earn(int honour, int week)
    {
        Honour += honour;
        WeekHonour = HonourIn(week) + honour;
        Week = week;
    }

    public int HonourIn(int week) => week == Week ? WeekHonour : 0;
}

/// <summary>A planet or a stargate that a league holds.</summary>
/// <param name="Sort"><see cref="MapItemSort.Planet"/> or <see cref="MapItemSort.StarGate"/>.</param>
/// <param name="Id">The row of the planet, or of the gate's route.</param>
/// <param name="Lord">The member who is in charge; 0 for none.</param>
public sealed record Holding(short Sort, int Id, long Lord = 0);

/// <summary>Between two leagues; an offer until the second has accepted it.</summary>
public sealed class Agreement
{
    public long Id { get; set; }

    public long From { get; set; }

    public long To { get; set; }

    /// <summary>Rows of <see cref="guild_agreement_config"/>.</summary>
    public List<int> Clauses { get; set; } = [];

    /// <summary>When the agreement begins. An offer has neither this nor an end.</summary>
    public int Begins { get; set; }

    public int Ends { get; set; }

    public bool IsBetween(long one, long other) => (From, To) == (one, other) || (From, To) == (other, one);

    public bool IsOf(League league) => From == league.Id || To == league.Id;
}

[Saved("leagues")]
internal sealed class LeagueBook
{
    public List<League> Leagues { get; set; } = [];

    public List<Agreement> Agreements { get; set; } = [];

    /// <summary>Of leagues and agreements. Clients take smaller numbers for the computer's leagues.</summary>
    public long LastId { get; set; } = guild_config.NobodysLeague;
}
