using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the posts of a league may do, and who may join it.</summary>
public static partial class IncClass
{
    /// <summary>Empty for a condition that has no name.</summary>
    public static string getLeagueCondition(int condition) =>
        Inter(Say.LeagueJoinConditions).Split('|').ElementAtOrDefault(condition) ?? "";

    /// <summary>Whether a post has a right.</summary>
    /// <param name="post">Usually the player's own, <c>Common.userVo.guild_post</c>.</param>
    /// <param name="type">1 hand over the lead, 2 give posts, 3 edit the league's page, 4 recommend planets, 5 answer applications, 6
    /// expel, 7 topics, 8 fort
    /// battle, 9 shop, 10 rename, 11 and 12 lords of planets and stargates, 13 and 14 attack those, 15 pay for them, 16 command,
    /// 17 ascension, 18 agreements.</param>
    /// <param name="isTip">Tell the player which posts have it, if this one has not.</param>
    public static bool checkLeaguePower(int post, int type, bool isTip)
    {
        var isAllowed = guild_post_config.GetObj((sbyte)post).Allows(type);
        if (!isAllowed && isTip)
        {
            tipTextWin(Inter(Say.OnlyThesePosts, guild_post_config.NamesAllowed(type)));
        }

        return isAllowed;
    }
}
