/*
 * Shows who holds the two records of the difficulty chosen in RaidWin, and replays their battles.
 * BindRecords ties the button to showReplayBox, which looks the holders up anew at each click.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The two records of a difficulty, and their replays.</summary>
public sealed partial class RaidWin
{
    [Child("raidInfoBg/replayBt")] private readonly Button replayBt = null!;
    [Child("replayBox")] private readonly Node replayBox = null!;
    [Child("replayBox/playerInfoBox1")] private readonly RecordCard fastestBox = null!;
    [Child("replayBox/playerInfoBox2")] private readonly RecordCard weakestBox = null!;

    private static void lookReplay(proto_chapter_user_info holder) =>
        Main.Instance.ReplayBattle(holder.battle_id, BattleType.Raid, isIndex: false);

    private void BindRecords() => replayBt.Click = _ => showReplayBox();

    private void showReplayBox()
    {
        replayBox.Active = true;
        // Without a holder of that sort Find gives null, and the card shows its notice in place of
        // a name and a replay button.
        fastestBox.initData(Difficulty.record_user_list.Find(holder => holder.sort == RaidRecordSort.Fastest), lookReplay);
        weakestBox.initData(Difficulty.record_user_list.Find(holder => holder.sort == RaidRecordSort.Weakest), lookReplay);
    }
}
