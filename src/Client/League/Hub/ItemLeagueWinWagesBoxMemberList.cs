/*
 * Shows a member's wages with a claim button, a claimed mark or a line of text. A click on the
 * button runs getMoney, which sends the request, marks the member and fills the row again through
 * initData.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A member's wages of the day. The player's own can be claimed.</summary>
public sealed class ItemLeagueWinWagesBoxMemberList : Component
{
    [Child("bgImg")] private readonly Sprite bgImg = null!;
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("levelLab")] private readonly Label levelLab = null!;
    [Child("wages")] private readonly WageFigures wages = null!;
    [Child("getBt")] private readonly Button getBt = null!;
    [Child("getImg")] private readonly Node getImg = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;

    private proto_guild_member_info dataVo = new();

    public void initData(proto_guild_member_info member)
    {
        dataVo = member;
        var isOwn = member.user_id == Common.userId;
        bgImg.PictureName = isOwn ? "Member_ListBg_1" : "Member_ListBg_0";
        headImg.PictureName = member.user_pic;
        nameLab.Text = IncClass.getUserName(member.short_user_name);
        levelLab.Text = guild_honor_config.Of(member.guild_honor)?.Name ?? "";
        wages.Show(member.goods_list);

        // Goods that all have the number 0 count as no wages, like an empty list.
        var hasWages = member.goods_list.Exists(goods => goods.num > 0);
        // One of the three shows at a time: getBt for own wages still to claim, getImg for own
        // claimed ones, tipsLab in all other cases.
        getBt.Node.Active = hasWages && isOwn && !member.is_receive;
        getImg.Active = hasWages && isOwn && member.is_receive;
        tipsLab.Node.Active = !hasWages || !isOwn;
        tipsLab.Text = IncClass.Inter(!hasWages ? Say.NoWages : member.is_receive ? Say.Claimed : Say.WagesNotClaimed);
    }

    protected override void OnCreate() => getBt.Click = _ => getMoney();

    private void getMoney()
    {
        Net.send(send_receive_guild_wage.Id);
        // Set without waiting for the server, so that the button goes at once. The caller's member
        // object is the same one and carries the mark too.
        dataVo.is_receive = true;
        initData(dataVo);
    }
}
