/*
 * Shows one reply and lets a click tick it while the replies are edited. The tick has no field of
 * its own, as isChoose reads and writes it through the picture of chooseImg. Call initData before
 * changeState, which places infoBox by the position noted there.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A reply to the league's topic. While the replies are edited, a click ticks it.</summary>
public sealed class ItemLeagueWinDiscussList : Component
{
    private static readonly Vector2 RoomForTick = new(44, 0);

    [Child("chooseImg")] private readonly Sprite chooseImg = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/userHeadImg")] private readonly Sprite userHeadImg = null!;
    [Child("infoBox/nameLab")] private readonly Label nameLab = null!;
    [Child("infoBox/timeLab")] private readonly Label timeLab = null!;
    [Child("infoBox/talkLab")] private readonly Label talkLab = null!;
    [Child("infoBox/transBt")] private readonly Button transBt = null!;

    private Vector2 home;

    public proto_discuss_user_info dataVo { get; private set; } = new();

    public TranslatedText Talk { get; private set; } = null!;

    public bool isChoose
    {
        get => chooseImg.PictureName == SpriteName.ChooseYes;
        set => chooseImg.PictureName = SpriteName.Tick(value);
    }

    public void initData(proto_discuss_user_info reply, proto_guild_member_info? author)
    {
        dataVo = reply;
        home = infoBox.Position;
        // The author may be null; picture and name then stay empty while the reply itself is still
        // shown.
        userHeadImg.PictureName = author?.user_pic ?? "";
        nameLab.Text = author is null ? "" : IncClass.getUserName(author.short_user_name);
        Age.Show(timeLab, reply.time);
        Talk = new(LeagueWin.OfReply, transBt, talkLab);
        Talk.Show(reply.info);
    }

    public void changeState(bool isEdited)
    {
        // A change of state clears the tick, so a caller that wants to keep it sets isChoose
        // afterwards.
        isChoose = false;
        chooseImg.Node.Active = isEdited;
        infoBox.Position = isEdited ? home + RoomForTick : home;
        Node.GetOrAdd<TouchArea>().Click = isEdited ? Tick : null;
    }

    private void Tick(Node go)
    {
        isChoose = !isChoose;
        LeagueWin.Instance?.refreshDiscuss();
    }
}
