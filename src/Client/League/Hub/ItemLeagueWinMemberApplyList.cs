/*
 * Shows one application and sends the player's answer to it. The buttons appear only with the
 * power over applications, and both lead to Answer, which sends the application's id with a yes or
 * a no.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Somebody who wants to join the league.</summary>
public sealed class ItemLeagueWinMemberApplyList : Component
{
    [Child("userHeadImg")] private readonly Sprite userHeadImg = null!;
    [Child("memberName")] private readonly Label memberName = null!;
    [Child("memberPower")] private readonly Label memberPower = null!;
    [Child("agreeBt")] private readonly Button agreeBt = null!;
    [Child("refuseBt")] private readonly Button refuseBt = null!;

    public void initData(proto_guild_app_info application)
    {
        userHeadImg.PictureName = application.user_pic;
        memberName.Text = IncClass.getUserName(application.short_user_name);
        memberPower.Text = Figures.Whole(application.power);
        agreeBt.Node.Active = refuseBt.Node.Active = LeagueWin.May(LeaguePower.IsExE_App);
        agreeBt.Click = _ =>
        {
            Answer(application.id, isok: true);
            Stage.Input.PauseSeries();
        };
        refuseBt.Click = _ => Answer(application.id, isok: false);
    }

    private void Answer(long id, bool isok)
    {
        Net.send(new send_update_user_guild_app { user_guild_appid = id, isok = isok });
        // Hides both buttons at once, without waiting for the server, so that the row offers no
        // second answer to the same application.
        agreeBt.Node.Active = refuseBt.Node.Active = false;
    }
}
