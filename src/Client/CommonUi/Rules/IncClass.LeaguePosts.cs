using Voidrim.Engine;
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
    /// <param name="type">One of <see cref="LeaguePower"/>.</param>
    /// <param name="isTip">Tell the player which posts have it, if this one has not.</param>
    public static bool checkLeaguePower(int post, int type, bool isTip)
    {
        var isAllowed = guild_post_config.GetObj((sbyte)post).Allows(type);
        if (!isAllowed && isTip)
        {
            tipTextWin(OnlyPostsWith(type));
        }

        return isAllowed;
    }

    /// <summary>Dims buttons that the player's post may not use. Whoever points at one or clicks it learns which posts may.</summary>
    public static void showLeaguePower(Button[] buttons, int type)
    {
        var isAllowed = checkLeaguePower(Common.userVo.guild_post, type, isTip: false);
        foreach (var button in buttons)
        {
            button.Grey = !isAllowed;
            button.Tip = isAllowed ? "" : OnlyPostsWith(type);
        }
    }

    private static string OnlyPostsWith(int type) => Inter(Say.OnlyThesePosts, guild_post_config.NamesAllowed(type));
}
