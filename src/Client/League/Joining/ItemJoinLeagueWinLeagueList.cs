/*
 * Fills one row of JoinLeagueWin's list from a league and keeps that league in dataVo, for the
 * detail box and for joining.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A league that can be joined.</summary>
public sealed class ItemJoinLeagueWinLeagueList : Component
{
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("conditionLab")] private readonly Label conditionLab = null!;
    [Child("memberLab")] private readonly Label memberLab = null!;
    [Child("powerLab")] private readonly Label powerLab = null!;

    /// <summary>
    /// The same object as in the window's list, so the is_doing that JoinLeagueWin.joinLeague sets
    /// through it lasts until a newer entry replaces it.
    /// </summary>
    public proto_user_guild_info dataVo { get; private set; } = null!;

    public void initData(proto_user_guild_info league)
    {
        dataVo = league;
        leagueIcon.PictureName = $"league{league.icon_id}";
        nameLab.Text = IncClass.getGuildName(league.short_guild_name);
        lvLab.Text = $"Lv.{league.lv}";
        powerLab.Text = Figures.Whole(league.power);
        conditionLab.Text = IncClass.getLeagueCondition(league.condition);
        // 29 of 30 is green, 30 of 30 red; the closing [-] ends the colour.
        var colour = league.now_num < league.max_num ? ColorType.LightGreen : ColorType.Red;
        memberLab.Text = $"{colour}({league.now_num}/{league.max_num})[-]";
    }
}
