using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the posts of a league may do.</summary>
public static partial class IncClass
{
    private static readonly Dictionary<int, Func<guild_post_config, bool>> PostRights = new()
    {
        [1] = post => post.Crown,
        [2] = post => post.Job_Change,
        [3] = post => post.IsUpdate_GuildInfo,
        [5] = post => post.IsExE_App,
        [6] = post => post.Fired,
        [7] = post => post.Talk_Notice,
        [8] = post => post.Activity_Stronghold,
        [9] = post => post.Shop_Buff,
        [10] = post => post.Rename,
        [11] = post => post.Manor_App,
        [12] = post => post.Stargate_App,
        [13] = post => post.Manor_Gather,
        [14] = post => post.Stargate_Gather,
        [15] = post => post.Manor_Money,
        [16] = post => post.War_Command,
        [17] = post => post.Civilization_Promotion,
        [18] = post => post.Agreement,
    };

    /// <summary>Whether a post has a right.</summary>
    /// <param name="post">Usually the player's own, <c>Common.userVo.guild_post</c>.</param>
    /// <param name="type">1 hand over the lead, 2 give posts, 3 edit the league's page, 5 answer applications, 6 expel, 7 topics, 8 fort
    /// battle, 9 shop, 10 rename, 11 and 12 lords of planets and stargates, 13 and 14 attack those, 15 pay for them, 16 command,
    /// 17 ascension, 18 agreements.</param>
    /// <param name="isTip">Tell the player which posts have it, if this one has not.</param>
    public static bool checkLeaguePower(int post, int type, bool isTip)
    {
        var right = PostRights.GetValueOrDefault(type, static _ => false);
        if (right(guild_post_config.GetObj((sbyte)post)))
        {
            return true;
        }

        if (isTip)
        {
            tipTextWin(Inter(6253, string.Concat(guild_post_config.GetList().Where(right).Select(row => row.Name + ","))));
        }

        return false;
    }
}
