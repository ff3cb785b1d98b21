/*
 * Shows who sent a friend request and returns the player's answer. initData keeps the ItemData and
 * fills the labels from it, and OnCreate ties both buttons to Answer, which reads the user id from
 * the kept data. initData therefore has to run before a button is clicked.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Somebody wants to be the player's friend.</summary>
public sealed class ApplyFriendWin : BaseUI, IItemWindow
{
    [Child("userImg")] private readonly Sprite userImg = null!;
    [Child("userNameLab")] private readonly Label userNameLab = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("leagueIconImg")] private readonly Sprite leagueIconImg = null!;
    [Child("allBattlePoint")] private readonly Label allBattlePoint = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    private ItemData dataVo = null!;

    public void initData(ItemData data)
    {
        dataVo = data;
        userNameLab.Text = data.userName;
        userImg.PictureName = data.userPic;
        allBattlePoint.Text = Figures.Whole(data.firePower);
        // An empty league name is replaced by the words for having no league.
        leagueNameLab.Text = data.leagueName.Length > 0 ? data.leagueName : IncClass.Inter(Say.NoLeague);
        // The icon is hidden for id 0, so the picture name "league0" set below is not seen.
        leagueIconImg.Node.Active = data.leagueIconId > 0;
        leagueIconImg.PictureName = $"league{data.leagueIconId}";
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = _ => Answer(true);
        cancelBt.Click = _ => Answer(false);
    }

    private void Answer(bool isWelcome)
    {
        // Accepting and refusing send the same message and differ in is_ok; the window then closes
        // without waiting for a reply.
        Net.send(new send_agree_user_friend_ask { t_user_id = dataVo.userId, is_ok = isWelcome });
        closeWin();
    }
}
