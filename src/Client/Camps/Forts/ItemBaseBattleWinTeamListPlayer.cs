/*
 * Fills one league's row in the list of a fight, and the nested list of its members. One overload
 * takes a league as the server groups it, the other takes players who were grouped beforehand.
 * Both mark the player's own league through ShowLeague.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A league in a fight, with those of its members who take part.</summary>
public sealed class ItemBaseBattleWinTeamListPlayer : Component
{
    [Child("thisBg")] private readonly Sprite thisBg = null!;
    [Child("leagueImg")] private readonly Sprite leagueImg = null!;
    [Child("leagueName")] private readonly Label leagueName = null!;
    [Child("memberArrayListBox/memberArrayGridBox/memberArrayList")] private readonly Grid<ItemMemberArrayList> memberArrayList = null!;

    public void initData(proto_guild_atk_info entry)
    {
        var isOwn = FortNames.IsOwnLeague(entry.short_guild_info.guild_id, entry.server_id);
        ShowLeague(entry.short_guild_info, isOwn);
        leagueName.Text = FortNames.WithServer(IncClass.getGuildName(entry.short_guild_info), entry.server_id);
        // Power is passed on for the own league only; null leaves the label of the others empty.
        memberArrayList.Fill(
            entry.user_list, (row, user) => row.initData(user.short_user_name, isOwn ? user.power : null), user => user.user_id);
    }

    /// <param name="players">All of one league.</param>
    public void initData(List<proto_user_ask_info> players)
    {
        // The list must hold at least one player, as the first one supplies the league for the
        // whole row.
        var league = players[0].short_guild_info;
        var isOwn = league.guild_id == Common.userVo.short_guild_info.guild_id;
        ShowLeague(league, isOwn);
        leagueName.Text = league.guild_id < 1 ? IncClass.Inter(Say.NoLeague) : IncClass.getGuildName(league);
        // Zero is tested before isOwn, so those without a league get NoColor even when the player
        // has none either.
        leagueName.Colour = league.guild_id == 0 ? ColorType.NoColor : isOwn ? ColorType.GreenColor : ColorType.RedColor;
        memberArrayList.Fill(players, (row, user) => row.initData(user.short_user_name), user => user.user_id);
    }

    private void ShowLeague(proto_short_guild_info league, bool isOwn)
    {
        thisBg.PictureName = isOwn ? "InfoBox_1" : "InfoBox_2";
        LeagueSign.ShowEmblem(leagueImg, league.guild_icon_id);
    }
}
