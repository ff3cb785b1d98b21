/*
 * Lets the player choose a league member to appoint as lord, or recall the present lord. initData
 * fills the list and ties both buttons to the caller's send action. Choosing a row runs
 * chooseMemberItem, which offers one of the two buttons, depending on hasLord, or a countdown
 * while the member must wait.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Appoints or recalls the lord of a planet or a stargate.</summary>
public sealed class SetLordBox : Component
{
    [Child("memberListBox/memberListGridBox/memberList")] private readonly Grid<ItemSetLordBoxMemberList> memberList = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/headImg")] private readonly Sprite headImg = null!;
    [Child("infoBox/nameLab")] private readonly Label nameLab = null!;
    [Child("infoBox/tipsLab")] private readonly Countdown tipsLab = null!;
    [Child("infoBox/confirmBt")] private readonly Button confirmBt = null!;
    [Child("infoBox/cancelBt")] private readonly Button cancelBt = null!;

    private bool hasLord;
    private string title = "";

    /// <param name="send">Gets the new lord, or 0 for none.</param>
    public void initData(List<proto_guild_member_info> members, bool hasLord, string title, Action<long> send)
    {
        // Both fields are set before the list is filled, because chooseMemberItem reads them.
        this.hasLord = hasLord;
        this.title = title;
        Node.Active = true;
        memberList.Changed = chooseMemberItem;
        memberList.Details = infoBox;
        memberList.Fill(members, (row, member) => row.initData(member), member => member.user_id);
        // The chosen member is read at the click, and the id is fixed before the question appears.
        // The name is escaped because the question is marked text.
        confirmBt.Click = _ =>
            Ask(IncClass.Inter(Say.AskAppoint, MarkedText.Escape(nameLab.Text), title), "@Appoint", memberList.Chosen!.dataVo.user_id);
        // Sends 0 whichever row is chosen.
        cancelBt.Click = _ => Ask(IncClass.Inter(Say.AskRecallLord, title), Deed.Loss(Deed.RecallLord), 0);

        // Sending and closing both wait for the confirm window's callback.
        void Ask(string question, Deed deed, long lord) => IncClass.confirmWin(question, deed, _ =>
        {
            send(lord);
            Node.Active = false;
        });
    }

    private void chooseMemberItem(ItemSetLordBoxMemberList row)
    {
        var member = row.dataVo;
        // A recall depends on recall_time, an appointment on set_planet_cool_time; either is the
        // moment from which the deed is allowed.
        var (from, text, button) = hasLord
            ? (member.recall_time, Say.LordRecalledIn, cancelBt) : (member.set_planet_cool_time, Say.LordAppointedIn, confirmBt);
        // A moment of 5000 at system time 4000 hides the button and counts down 1000 seconds.
        var waits = from > Common.userVo.system_time;
        headImg.PictureName = member.user_pic;
        nameLab.Text = IncClass.getUserName(member.short_user_name);
        confirmBt.Node.Active = cancelBt.Node.Active = false;
        button.Node.Active = !waits;
        tipsLab.Write = left => IncClass.Inter(text, IncClass.secondToDayTime(left), title);
        // Draws the same row again when the wait is over, which brings its button back.
        tipsLab.Ended = () => chooseMemberItem(row);
        tipsLab.Until(waits ? from : 0);
    }
}

public sealed class ItemSetLordBoxMemberList : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("weekHonorNumLab")] private readonly Label weekHonorNumLab = null!;

    public proto_guild_member_info dataVo { get; private set; } = new();

    public void initData(proto_guild_member_info member)
    {
        dataVo = member;
        headImg.PictureName = member.user_pic;
        nameLab.Text = IncClass.getUserName(member.short_user_name);
        weekHonorNumLab.Text = IncClass.Inter(Say.HonourThisWeek, Figures.Whole(member.week_honor));
    }
}
