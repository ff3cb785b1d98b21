using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How ready a member is for the league's ascension.</summary>
public sealed class ItemCivilizationWinMemberList : Component
{
    /// <summary>The <c>state</c> of somebody whose ships are at home, and of somebody whose ships are not.</summary>
    public const sbyte Free = 0, Busy = 1;

    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("expLab")] private readonly Label expLab = null!;
    [Child("stateImg")] private readonly Sprite stateImg = null!;
    [Child("busyMark")] private readonly Node busyMark = null!;
    [Child("freeMark")] private readonly Node freeMark = null!;
    [Child("exileMark")] private readonly Node exileMark = null!;
    [Child("kickOutBt")] private readonly Button kickOutBt = null!;

    public proto_guild_up_member_info dataVo { get; private set; } = null!;

    /// <param name="isLeader">Of the player who looks.</param>
    public void initData(proto_guild_up_member_info member, int needExp, bool isLeader)
    {
        dataVo = member;
        kickOutBt.Node.Active = isLeader && member.user_id != Common.userId;
        kickOutBt.Disabled = false;
        kickOutBt.Click = kickOut;
        nameLab.Text = IncClass.getUserName(member.short_user_name);
        expLab.Text = Figures.OutOf(member.now_exp, needExp);
        expLab.TextColour = member.now_exp < needExp ? ColorType.BigWhiteGrayColor : ColorType.GreenColor;
        stateImg.PictureName = member.is_sign ? "JoinImg_1" : "JoinImg_0";
        busyMark.Active = member is { state: Busy, is_red_area: false };
        freeMark.Active = member is { state: Free, is_red_area: false };
        exileMark.Active = member.is_red_area;
    }

    private void kickOut(Node go)
    {
        // The row may show another member by the time the question is answered.
        var member = dataVo;
        var name = MarkedText.Escape(IncClass.getUserName(member.short_user_name));
        IncClass.confirmWin(IncClass.Inter(Say.AskRemoveMember, name), Deed.Loss("@Expel"), _ =>
        {
            Net.send(new send_guild_kick_user { user_id = member.user_id });
            kickOutBt.Disabled = dataVo == member;
        });
    }
}
