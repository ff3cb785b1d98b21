/*
 * Shows one seat of the room and holds the record of the member in it. RaidRoomWin calls Clear on
 * all seats when a room's data arrives, then initData for each member named; afterwards it reads
 * roomUserVo to find the player, the host and who is ready. Clicks go back to the room through
 * Look and Kick.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A seat in a room: taken, waiting for a player, or beyond the room's size.</summary>
public sealed class RaidSeat : Component
{
    [Child("")] private readonly TouchArea area = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/nameLab")] private readonly Label nameLab = null!;
    [Child("infoBox/headImg")] private readonly Sprite headImg = null!;
    [Child("infoBox/hostImg")] private readonly Node hostImg = null!;
    [Child("infoBox/readyImg")] private readonly Node readyImg = null!;
    [Child("infoBox/waitImg")] private readonly Node waitImg = null!;
    [Child("infoBox/scoreNumLab")] private readonly Label scoreNumLab = null!;
    [Child("infoBox/battlePointNumLab")] private readonly Label battlePointNumLab = null!;
    [Child("infoBox/kickOutBt")] private readonly Button kickOutBt = null!;
    [Child("waitTips")] private readonly Node waitTips = null!;
    [Child("closeTips")] private readonly Node closeTips = null!;

    /// <summary>Null while nobody sits here.</summary>
    public proto_room_user_info? roomUserVo { get; private set; }

    public Action<proto_room_user_info>? Look { get; set; }

    public Action<proto_room_user_info>? Kick { get; set; }

    /// <summary>
    /// The click is removed too, or an empty seat would still open the fleet of its last member.
    /// The kick button lies in infoBox and vanishes with it.
    /// </summary>
    public void Clear(bool isOpen)
    {
        roomUserVo = null;
        infoBox.Active = false;
        waitTips.Active = isOpen;
        closeTips.Active = !isOpen;
        area.Click = null;
    }

    public void initData(proto_room_user_info member)
    {
        // An id below 1 means that nobody sits here any more; the seat then waits for a new
        // player.
        if (member.user_id < 1)
        {
            Clear(isOpen: true);
            return;
        }

        roomUserVo = member;
        Node.GetOrAdd<Subject>().Set(member.user_id);
        infoBox.Active = true;
        waitTips.Active = false;
        closeTips.Active = false;
        nameLab.Text = IncClass.getUserName(member.short_user_name);
        headImg.PictureName = member.user_pic;
        scoreNumLab.Text = $"{member.fb_score}";
        nameLab.Colour = member.user_id == Common.userId ? Colours.Cyan : ColorType.NoColor;
        hostImg.Active = member.is_room_host;
        // The host has no ready state to show, so just one of the three marks is lit: host, ready
        // or waiting.
        readyImg.Active = !member.is_room_host && member.is_ok;
        waitImg.Active = !member.is_room_host && !member.is_ok;
        // A power of 0, as with an empty fleet, is replaced by a text.
        battlePointNumLab.Text = RaidLooks.PowerOf(member.hero_list) is > 0 and var power
            ? Figures.Whole(power)
            : IncClass.Inter(Say.NoFleet);
        // Both handlers hold this very record, so each update must bind them anew.
        area.Click = _ => Look?.Invoke(member);
        kickOutBt.Click = _ => Kick?.Invoke(member);
    }

    /// <summary>
    /// On an empty seat this has no visible effect, because infoBox is hidden, but the setting
    /// holds for the next member.
    /// </summary>
    public void ShowKick(bool isShown) => kickOutBt.Node.Active = isShown;
}
