/*
 * Shows the player's team and tells how rank and score have moved. The window passes each new
 * standing to showDefRigList and ShowRankChange. The second compares it with the values it stored
 * in the stage's preferences the time before, which is why a change is noticed even after the
 * window was closed in between.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The player's team, and what has become of place and score since the last visit.</summary>
public sealed partial class ArenaWin
{
    [Child("adjustBox")] private readonly Node adjustBox = null!;
    [Child("adjustBox/itemArenaChangeRigList{1..5}")] private readonly ItemRigHero[] cards = null!;
    [Child("adjustBox/allPowerNumLab")] private readonly Label allPowerNumLab = null!;
    [Child("adjustBox/reconfigureBt")] private readonly Button reconfigureBt = null!;
    [Child("rankChangeBox")] private readonly Node rankChangeBox = null!;
    [Child("rankChangeBox/clickBox")] private readonly TouchArea besideRankChange = null!;
    [Child("rankChangeBox/confirmBt")] private readonly Button continueBt = null!;
    [Child("rankChangeBox/divisionImg")] private readonly Sprite divisionImg = null!;
    [Child("rankChangeBox/divisionImg/divisionNameLab")] private readonly Label divisionNameLab = null!;
    [Child("rankChangeBox/rankNumLab")] private readonly Label rankNumLab = null!;
    [Child("rankChangeBox/changeNumLab")] private readonly Label changeNumLab = null!;
    [Child("rankChangeBox/changeNumLab/myUpImg")] private readonly Node myUpImg = null!;
    [Child("rankChangeBox/changeNumLab/myDownImg")] private readonly Node myDownImg = null!;
    [Child("rankChangeBox/cupNumLab")] private readonly Label cupNumLab = null!;
    [Child("rankChangeBox/cupNumLab/cupChangeNumLab")] private readonly Label cupChangeNumLab = null!;
    [Child("rankChangeBox/getTokenNumLab")] private readonly Label getTokenNumLab = null!;

    private static void reConfigDef() => WarWin.Open(new(BattleType.ArenaSet));

    private void BindStanding()
    {
        Array.ForEach(cards, card => card.deleteAllState());
        reconfigureBt.Click = _ => reConfigDef();
        besideRankChange.Click = continueBt.Click = IncClass.closeMiniWin;
    }

    private void showChangeRigBox()
    {
        // The team is that of the mode in use; without one the box stays shut.
        if (ModeBox is { } box)
        {
            adjustBox.Active = true;
            showDefRigList(box.Team);
        }
    }

    private void showDefRigList(List<proto_hero_info> team)
    {
        // All cards are cleared first because Zip stops at the shorter list: a team of three fills
        // three cards, and the other two must not keep old captains.
        Array.ForEach(cards, card => card.clearData());
        foreach (var (card, captain) in cards.Zip(team))
        {
            RaidLooks.ShowWhole(card, captain);
        }

        allPowerNumLab.Text = Figures.Whole(RaidLooks.PowerOf(team));
    }

    private void ShowRankChange(recv_get_my_arena_service_info standing, int bracket)
    {
        // Mode, bracket and user are all part of the key, so that ranks from different brackets or
        // accounts are never compared. Type 1, bracket 3 and user 42 give "_1_3_42".
        var whose = $"_{standing.type}_{bracket}_{Common.userId}";
        var (rankKey, scoreKey) = (PrefsName.PreArenaRank_ + whose, PrefsName.PreArenaScore_ + whose);
        var (rank, score) = (Stage.Preferences.GetInt(rankKey), Stage.Preferences.GetInt(scoreKey));
        // The old values are read above before these lines overwrite them. Storing comes before
        // the early return, so a first visit leaves a basis for the next, and each change is told
        // once.
        Stage.Preferences.Set(rankKey, standing.my_rank);
        Stage.Preferences.Set(scoreKey, standing.score);
        // Nothing is told if neither value moved, or if the player had or has no rank, since there
        // is then no place to compare.
        if ((rank, score) == (standing.my_rank, standing.score) || rank < 1 || standing.my_rank < 1)
        {
            return;
        }

        // A smaller rank is better, so the old one comes first: from 12 to 9 is a climb of 3. The
        // score runs the other way: from 100 to 80 is a gain of -20, taken as long so that it
        // cannot overflow.
        var (climb, gain) = (rank - standing.my_rank, (long)standing.score - score);
        rankChangeBox.Active = true;
        rankChangeBox.Find<PrizeLight>("lightBox")!.Open(OpenSeconds * 2);
        divisionImg.PictureName = ArenaLooks.EmblemOf(bracket);
        divisionNameLab.Text = ArenaLooks.NameOf(bracket);
        rankNumLab.Text = $"{standing.my_rank}";
        changeNumLab.Text = $"{Math.Abs(climb)}";
        // If only the score moved, this hides the number and the two arrows beneath it.
        changeNumLab.Node.Active = climb != 0;
        myUpImg.Active = climb > 0;
        myDownImg.Active = climb < 0;
        cupNumLab.Text = Figures.Whole(standing.score);
        // A loss brings its own minus sign; a gain gets a plus, and no change reads +0.
        cupChangeNumLab.Text = gain < 0 ? $"{ColorType.Red}{gain}[-]" : $"+{gain}";
        getTokenNumLab.Text = Figures.Whole(Common.userVo.arena_money);
    }
}
