/*
 * Fills one row of the raid's reward list: who the player is, their part of the team's score, and
 * what each step is worth to them. The caller gives the player, the team's total and the steps;
 * the row keeps none of them, so it has to be filled again when a score changes.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A player's score, and the share of each step's coins that it is worth.</summary>
public sealed class ItemRaidRewardWinPlayerList : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("serverLab")] private readonly Label serverLab = null!;
    [Child("myImg")] private readonly Node myImg = null!;
    [Child("scoreBox/numLab")] private readonly Label scoreNumLab = null!;
    [Child("ratioBox/numLab")] private readonly Label ratioNumLab = null!;
    [Child("raidMoneyBox{1..3}")] private readonly Node[] raidMoneyBoxes = null!;

    public void initData(proto_invade_user_info player, int teamScore, List<proto_fb_score_info> steps)
    {
        headImg.PictureName = player.user_pic;
        nameLab.Text = IncClass.getUserName(player.short_user_name);
        serverLab.Text = IncClass.getServerName(player.server_id);
        myImg.Active = player.user_id == Common.userId;
        scoreNumLab.Text = Figures.Whole(player.now_score);
        ratioNumLab.Text = RaidLooks.ShareOf(player.now_score, teamScore);
        foreach (var (index, (box, step)) in raidMoneyBoxes.Zip(steps).Index())
        {
            // The first step is not replaced; a later one gives way once the team reaches the
            // next. Past the last step need_score is null, the comparison is false, and the step
            // stands.
            var isReplaced = index > 0 && teamScore >= steps.ElementAtOrDefault(index + 1)?.need_score;
            var isAhead = !isReplaced && teamScore < step.need_score;
            var label = box.Find<Label>("numLab")!;
            // With 1000 coins, a score of 300 and a team total of 900 this gives 333: whole coins,
            // rounded down, multiplied as long before the division.
            label.Text = isReplaced ? IncClass.Inter(Say.StepReached)
                : isAhead ? IncClass.Inter(Say.StepNotReached)
                : Figures.Whole((long)step.raid_money * player.now_score / Math.Max(1, teamScore));
            label.TextColour = isAhead ? Colours.Muted : Colours.Text;
            box.Find("coinImg")!.Active = !isReplaced && !isAhead;
        }
    }
}
