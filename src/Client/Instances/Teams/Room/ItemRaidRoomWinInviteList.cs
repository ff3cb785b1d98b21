/*
 * Fills one row of the invite list and passes a click on to the action that RaidRoomWin supplies.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player who can be invited, once.</summary>
public sealed class ItemRaidRoomWinInviteList : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("leagueNameLab/leagueIconImg")] private readonly Sprite leagueIconImg = null!;
    [Child("inviteBt")] private readonly Button inviteBt = null!;

    public void initData(proto_user_convey_info player, Action sendInvite)
    {
        headImg.PictureName = player.user_pic;
        nameLab.Text = IncClass.getUserName(player.short_user_name);
        LeagueSign.Show(player.short_guild_info, leagueNameLab, leagueIconImg);
        // The button is disabled before the invitation goes out, so a second click cannot repeat
        // it. Calling initData again does not enable it.
        inviteBt.Click = _ =>
        {
            inviteBt.Disabled = true;
            sendInvite();
        };
    }
}
