namespace Voidrim.Tables;

public static class LeagueRules
{
    /// <summary>Contracts to escort a convoy have ranks from 1.</summary>
    public const int TopEscortRank = 5;

    /// <summary>Points of the competition for each of its prizes.</summary>
    public const int PointsPerPrize = 1000;

    /// <summary>What a ship that passes a stargate pays for each percent of its toll.</summary>
    public const int TollPerPercent = 20;
}

public sealed partial class guild_post_config
{
    /// <summary>Whether the post has a <see cref="LeaguePower"/>.</summary>
    public bool Allows(int permission) => permission switch
    {
        LeaguePower.Crown => Crown,
        LeaguePower.Job_Change => Job_Change,
        LeaguePower.IsUpdate_GuildInfo => IsUpdate_GuildInfo,
        LeaguePower.Recommend_Planet => Recommend_Planet,
        LeaguePower.IsExE_App => IsExE_App,
        LeaguePower.Fired => Fired,
        LeaguePower.Talk_Notice => Talk_Notice,
        LeaguePower.Activity_Stronghold => Activity_Stronghold,
        LeaguePower.Shop_Buff => Shop_Buff,
        LeaguePower.Rename => Rename,
        LeaguePower.Manor_App => Manor_App,
        LeaguePower.Stargate_App => Stargate_App,
        LeaguePower.Manor_Gather => Manor_Gather,
        LeaguePower.Stargate_Gather => Stargate_Gather,
        LeaguePower.Manor_Money => Manor_Money,
        LeaguePower.War_Command => War_Command,
        LeaguePower.Civilization_Promotion => Civilization_Promotion,
        LeaguePower.Agreement => Agreement,
        _ => false,
    };

    /// <summary>The posts that have a permission, each followed by a comma.</summary>
    public static string NamesAllowed(int permission) =>
        string.Concat(GetList().Where(post => post.Allows(permission)).Select(post => post.Name + ","));

    /// <summary>How many members may hold the post in a league of this level; nothing when the table does not say.</summary>
    public int? SeatsAt(int leagueLevel) =>
        NumberLists.Read(EffInfo, atLeast: 2).FirstOrDefault(entry => entry[0] == leagueLevel) is { } found ? found[1] : null;
}

public sealed partial class guild_honor_config
{
    /// <summary>The honour level of a member; nothing below the lowest.</summary>
    public static guild_honor_config? Of(long honour) => GetList().Where(level => level.Exp <= honour).MaxBy(level => level.Exp);

    /// <summary>The honour from which the next level holds; nothing at the top.</summary>
    public static int? NextAfter(long honour) => GetList().Where(level => level.Exp > honour).MinBy(level => level.Exp)?.Exp;
}

public sealed partial class guild_config
{
    /// <summary>The league of what nobody plays; those of players have higher numbers.</summary>
    public const int NobodysLeague = 99999;
}

public sealed partial class guild_drop_config
{
    /// <summary>What map objects drop some goods, in the order of the table.</summary>
    public static IEnumerable<guild_drop_config> OfGoods(int goodsSort, int goods) =>
        GetList().Where(drop => drop.GoodsSortId == goodsSort && drop.GoodsId == goods);

    /// <summary>The computer-led leagues whose map objects drop the goods.</summary>
    public int[] Leagues => NumberLists.ReadEntry(GuildIdArr);

    /// <summary>The map objects that drop these goods, with the league that holds them.</summary>
    public IEnumerable<(map_res_config Object, guild_config League)> Sources()
    {
        foreach (var league in Leagues.Select(guild_config.GetObj).Where(league => league.FindWayType >= 1).OrderBy(league => league.Rank))
        {
            // An object without a level has that of the one before it, the first that of its league.
            var level = league.Lv;
            foreach (var mapObject in map_res_config.GetList().Where(row => row.GuildId == league.Id && row.IsShowGetWay))
            {
                level = mapObject.Lv > 0 ? mapObject.Lv : level;
                if (MinLv <= level && level <= MaxLv)
                {
                    yield return (mapObject, league);
                }
            }
        }
    }
}
