/*
 * Fills the player's card from Common and connects its buttons. ListenToCard is called from
 * OnCreate, followed by refreshData, which only overwrites what is shown and can therefore be
 * repeated when the player's data change. The server time takes a way of its own through
 * showServerTime.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's card.</summary>
public sealed partial class OperationWin
{
    [Child("userInfoBox/userName")] private readonly Label userName = null!;
    [Child("userInfoBox/changeNameBt")] private readonly Button changeNameBt = null!;
    [Child("userInfoBox/codeName")] private readonly Label codeName = null!;
    [Child("userInfoBox/codeNameBt")] private readonly Button codeNameBt = null!;
    [Child("userInfoBox/codeInfoBox")] private readonly Node codeInfoBox = null!;
    [Child("userInfoBox/codeInfoBox/clickBox")] private readonly TouchArea codeClickBox = null!;
    [Child("userInfoBox/serverNameLab")] private readonly Label serverNameLab = null!;
    [Child("userInfoBox/serverTimeLab")] private readonly Label serverTimeLab = null!;
    [Child("userInfoBox/userImg")] private readonly Sprite userImg = null!;
    [Child("userInfoBox/wantedLab")] private readonly Label wantedLab = null!;
    [Child("userInfoBox/wantedLab/lookBt")] private readonly Button lookBt = null!;
    [Child("userInfoBox/userLeague")] private readonly Label userLeague = null!;
    [Child("userInfoBox/noLeagueLab")] private readonly Node noLeagueLab = null!;
    [Child("userInfoBox/userLeague/leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("userInfoBox/userBattlePoint")] private readonly Label userBattlePoint = null!;
    [Child("userInfoBox/civilizationNameLab")] private readonly Label civilizationNameLab = null!;
    [Child("userInfoBox/civilizationNameLab/civilizationBt")] private readonly Button civilizationBt = null!;
    [Child("userInfoBox/civilizationNumLab")] private readonly Label civilizationNumLab = null!;

    /// <summary>
    /// The time comes as finished text and is put into the sentence as it is; refreshData does not
    /// touch this label.
    /// </summary>
    public void showServerTime(string time) => serverTimeLab.Text = IncClass.Inter(Say.ServerTime, time);

    /// <summary>
    /// Common.userVo and its short_guild_info have to be filled before the call, as both are read
    /// without a check.
    /// </summary>
    public void refreshData()
    {
        var user = Common.userVo;
        userName.Text = user.my_user_name;
        codeName.Text = user.user_nickname;
        serverNameLab.Text = Common.serverName;
        userImg.PictureName = user.user_pic;
        userBattlePoint.Text = Figures.Whole(user.fire_power);
        wantedLab.Text = IncClass.Inter(Say.WantedPoints, user.wanted_num);
        // The colour follows the same number as the text, so the two lines belong together.
        IncClass.setWantedColor(wantedLab, user.wanted_num);
        // An id of 0 means no league: userLeague is hidden and noLeagueLab shown in its place,
        // while any id from 1 up does the reverse.
        userLeague.Node.Active = user.short_guild_info.guild_id > 0;
        noLeagueLab.Active = !userLeague.Node.Active;
        // Name and icon are written without asking for a league; leagueIcon lies under userLeague,
        // so both stay hidden when there is none.
        userLeague.Text = user.short_guild_info.guild_name;
        leagueIcon.PictureName = $"league{user.short_guild_info.guild_icon_id}";
        civilizationNameLab.Text = IncClass.getCivilizationName(Common.civilizationLv);
        civilizationNumLab.Text = IncClass.Inter(Say.CivilizationExperience, Figures.Whole(user.exp));
    }

    private void ListenToCard()
    {
        codeNameBt.Click = _ => codeInfoBox.Active = true;
        codeClickBox.Click = IncClass.closeMiniWin;
        // The picture is a plain sprite, so its taps come from a touch area on the same node;
        // GetOrAdd uses one that is already there instead of adding a second.
        userImg.Node.GetOrAdd<TouchArea>().Click = _ => Main.Open<ChangeUserHeadWin>();
        changeNameBt.Click = _ => Main.Open<ChangeUserNameWin>();
        lookBt.Click = _ => Main.Open<WantedWin>();
        civilizationBt.Click = _ => Main.Open<CivilizationWin>();
    }
}
