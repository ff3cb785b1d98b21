/*
 * Handles the part of the attack between a found city and the start of the battle. matchBack shows
 * the target and starts the countdown; the player may then turn an arrow, pay for another search,
 * go back or attack. Both the button and the end of the countdown lead to goBattle, which sends
 * the chosen course, and goBattleBack closes the window or returns to the entry. Whether money was
 * used is read from _isUseMoney, set when the fleet was chosen.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The city that a search has found, the side from which to attack it, and the minute in which to decide.</summary>
public sealed partial class WormholeBattleWin
{
    private const int SecondsToDecide = 60, FirstArrow = 2;
    private const float PlaceScale = 0.24f;

    /// <summary>The arrows stand on this oval around the city.</summary>
    private static readonly Vector2 ArrowRing = new(312, 206);

    [Child("AnchorCenter/cityBox")] private readonly Node cityBox = null!;
    [Child("AnchorCenter/cityBox/closeBt")] private readonly Button backBt = null!;
    [Child("AnchorCenter/cityBox/movePanel/fortressBox")] private readonly Node fortressBox = null!;
    [Child("AnchorCenter/cityBox/movePanel/toolBt{1..8}")] private readonly Button[] toolBts = null!;
    [Child("AnchorCenter/cityBox/userImg")] private readonly Sprite userImg = null!;
    [Child("AnchorCenter/cityBox/nameLab")] private readonly Label nameLab = null!;
    [Child("AnchorCenter/cityBox/guildNameLab")] private readonly Label guildNameLab = null!;
    [Child("AnchorCenter/cityBox/resBox/metalNumLab")] private readonly Label metalNumLab = null!;
    [Child("AnchorCenter/cityBox/resBox/particleNumLab")] private readonly Label particleNumLab = null!;
    [Child("AnchorCenter/cityBox/resBox/gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;
    [Child("AnchorCenter/cityBox/changeBt")] private readonly Button changeBt = null!;
    [Child("AnchorCenter/cityBox/needResNumLab")] private readonly Price changePrice = null!;
    [Child("AnchorCenter/cityBox/retimeLab")] private readonly Countdown retimeLab = null!;
    [Child("AnchorCenter/cityBox/atkBt")] private readonly Button atkBt = null!;

    /// <summary>
    /// The chosen index is turned into the course by AngleOf when the attack is sent: 0 gives 180,
    /// 2 gives 90, and 7 gives -135.
    /// </summary>
    private Tabs arrows = null!;

    /// <summary>Where an arrow points, counted from the first: the course of the attack.</summary>
    private static int AngleOf(int arrow) => 180 - (45 * arrow);

    private void CreateTargetView()
    {
        arrows = new Tabs(toolBts);
        // Chosen once, on creation, so a later target starts with the arrow the player used last.
        arrows.Choose(FirstArrow);
        backBt.Click = _ => showMain();
        changeBt.Click = _ => changeTarget();
        atkBt.Click = _ => goBattle();
        retimeLab.Write = seconds => IncClass.Inter(Say.WormholeAttackStartsIn, IncClass.secondToTime(seconds));
        // Letting the time run out attacks; it does not cancel.
        retimeLab.Ended = goBattle;
    }

    private void changeTarget()
    {
        if (CanPaySearch())
        {
            // The reply goes to matchBack, as after the first search, and starts the minute anew.
            Net.send(send_collect_convey_info.Id);
            changeBt.RestAfter(send_collect_convey_info.Id);
        }
    }

    private void matchBack(proto_user_convey_info? target)
    {
        // Without a target the view stays as it is.
        if (target is null)
        {
            return;
        }

        // showBox stops the countdown, so it must come before retimeLab.For at the end.
        showBox(isEntry: false);
        // Undoes what goBattle did for the target before.
        atkBt.Disabled = false;
        changeBt.RestAfter(send_collect_convey_info.Id);
        userImg.PictureName = target.user_pic;
        nameLab.Text = IncClass.getUserName(target.short_user_name);
        Faces.Remember(nameLab.Text, target.user_pic);
        CampTexts.ShowLeague(guildNameLab, target.short_guild_info);
        (Label, int)[] spoils = [(metalNumLab, target.metal), (particleNumLab, target.particle), (gameMoneyNumLab, target.game_money)];
        foreach (var (label, amount) in spoils)
        {
            // Set to 0 first, so that the figures count up from there and not from the last
            // city's.
            label.Text = "0";
            label.CountTo(amount, write: number => Figures.Whole((int)number));
        }

        foreach (var (index, arrow) in toolBts.Index())
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(AngleOf(index)));
            // The arrow stands opposite to its course: arrow 0, with 180, is at (312, 0) and arrow
            // 2, with 90, at (0, -206).
            arrow.Node.Position = -new Vector2(cos, sin) * ArrowRing;
        }

        TowerPlan.Show(fortressBox, target.build_list, "ItemWormholeBattleWinFortress", PlaceScale);
        retimeLab.For(SecondsToDecide);
    }

    private void goBattle()
    {
        // The countdown is cleared and both buttons are disabled before sending, so that neither
        // the end of the minute nor another click sends a second attack.
        retimeLab.Until(0);
        atkBt.Disabled = changeBt.Disabled = true;
        Common.battleType = BattleType.Sneak;
        Net.send(new send_open_convey_battle { angle_num = AngleOf(arrows.Index), is_money = _isUseMoney });
    }

    private void goBattleBack(recv_open_convey_battle reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            closeWin();
        }
        else
        {
            // A refused attack leads back to the entry, which asks for the current state.
            showMain();
        }
    }
}
