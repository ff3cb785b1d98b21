/*
 * Shows one kind of raid in the hall and counts down to its next opening or closing. isOpen
 * compares Common's system_time with the kind's begin and end; when the count ends, outdated is
 * called so that the owner can react.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A kind of team raid, and when it is open.</summary>
public sealed class ItemRaidTeamWinRaidTypeList : Component
{
    [Child("btLab")] private readonly Label btLab = null!;
    [Child("raidImg")] private readonly Sprite raidImg = null!;
    [Child("openLab")] private readonly Label openLab = null!;
    [Child("openLab")] private readonly Countdown countdown = null!;
    [Child("firstTipsLab")] private readonly Node firstTipsLab = null!;

    public proto_index_fb_type_info dataVo { get; private set; } = new();

    public fb_type_config fbConfigVo => fb_type_config.GetObj(dataVo.fb_type_id);

    public bool isOpen => dataVo.begin_time < Common.userVo.system_time && Common.userVo.system_time < dataVo.end_time;

    /// <param name="outdated">Called when it opens or closes.</param>
    public void initData(proto_index_fb_type_info kind, bool isFirstGame, Action outdated)
    {
        dataVo = kind;
        btLab.Text = fbConfigVo.Name;
        raidImg.PictureName = fbConfigVo.Pic;
        firstTipsLab.Active = isFirstGame;
        // Fixed here, so that the countdown's text fits the time it was set to even when isOpen
        // flips in between.
        var wasOpen = isOpen;
        openLab.Colour = wasOpen ? ColorType.YellowColor : ColorType.NoColor;
        countdown.Write = seconds => wasOpen
            ? IncClass.Inter(Say.OpenNow)
            : IncClass.Inter(Say.ActivityOpensIn, IncClass.secondToTime(seconds));
        countdown.Ended = outdated;
        // isOpen needs a time past begin_time: with a begin_time of 1000 it is still false at 1000
        // and true at 1001, hence the 1.
        countdown.Until(wasOpen ? kind.end_time : kind.begin_time + 1);
    }
}
