/*
 * Lets the player switch which calls and invitations get through. showPushBox ties each switch to
 * a field of one settings object, and a click changes that object in place; nothing is sent until
 * the close button calls sendPush, which sends the whole object and hides the box.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Which calls and invitations reach the player. They are sent when their box closes.</summary>
public sealed partial class RaidTeamWin
{
    /// <summary>
    /// Paired with typeBoxes by position: the first box shows Invasion, the second Board.
    /// </summary>
    private static readonly sbyte[] SwitchedKinds = [RaidKind.Invasion, RaidKind.Board];

    [Child("AnchorCenter/pushBt")] private readonly Button pushBt = null!;
    [Child("AnchorCenter/pushBox")] private readonly Node pushBox = null!;
    [Child("AnchorCenter/pushBox/closeBt")] private readonly Button closePushBt = null!;
    [Child("AnchorCenter/pushBox/switchBox/teamBt")] private readonly Button teamBt = null!;
    [Child("AnchorCenter/pushBox/switchBox/friendBt")] private readonly Button friendBt = null!;
    [Child("AnchorCenter/pushBox/switchBox/guildBt")] private readonly Button guildBt = null!;
    [Child("AnchorCenter/pushBox/fbBox/typeBox{1..2}")] private readonly Node[] typeBoxes = null!;

    /// <summary>
    /// Comes with the hall's reply in getRaidList; while it is null, the box doesn't open.
    /// </summary>
    private proto_set_team_info? pushSetVo;

    private static void ShowSwitch(Button tick, bool isOn, Action<bool> set)
    {
        tick.PictureName = SpriteName.Tick(isOn);
        // A click flips the value and calls ShowSwitch again, which redraws the tick and binds the
        // next click to the opposite: on, off, on.
        tick.Click = _ =>
        {
            set(!isOn);
            ShowSwitch(tick, !isOn, set);
        };
    }

    private void BindPushBox() => pushBt.Click = _ => showPushBox();

    private void showPushBox()
    {
        if (pushSetVo is not { } settings)
        {
            return;
        }

        pushBox.Active = true;
        // Holds the same object as the switches, so the changes go out even if a hall reply
        // replaces pushSetVo meanwhile.
        closePushBt.Click = _ => sendPush(settings);
        ShowSwitch(teamBt, settings.push_chat, isOn => settings.push_chat = isOn);
        ShowSwitch(friendBt, settings.push_friend, isOn => settings.push_friend = isOn);
        ShowSwitch(guildBt, settings.push_guild, isOn => settings.push_guild = isOn);
        foreach (var (box, kind) in typeBoxes.Zip(SwitchedKinds))
        {
            box.Find<Label>("nameLab")!.Text = fb_type_config.GetObj(kind).Name;
            foreach (var raid in settings.set_fb_list.Where(raid => raid.fb_type_id == kind))
            {
                // A difficulty without a button is skipped, and its setting goes back as it came.
                if (box.Find<Button>($"rankBt{raid.fb_hard}") is { } tick)
                {
                    tick.Text = RaidLooks.NameOf(raid.fb_hard);
                    ShowSwitch(tick, raid.is_push, isOn => raid.is_push = isOn);
                }
            }
        }
    }

    private void sendPush(proto_set_team_info settings)
    {
        Net.send(new send_set_team_info { set_team_info = settings });
        pushBox.Active = false;
    }
}
