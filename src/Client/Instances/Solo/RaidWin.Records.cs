using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The two records of a difficulty, and their replays.</summary>
public sealed partial class RaidWin
{
    [Child("raidInfoBg/replayBt")] private readonly Button replayBt = null!;
    [Child("replayBox")] private readonly Node replayBox = null!;
    [Child("replayBox/playerInfoBox1")] private readonly Node fastestBox = null!;
    [Child("replayBox/playerInfoBox2")] private readonly Node weakestBox = null!;

    private static void lookReplay(long battle)
    {
        (Common.battleId, Common.openBattleType, Common.battleType) = (battle, Battle.Replay, BattleType.Raid);
        Main.Instance.openScene(WinName.Battle);
    }

    private void BindRecords() => replayBt.Click = _ => showReplayBox();

    private void showReplayBox()
    {
        replayBox.Active = true;
        ShowRecord(fastestBox, RaidRecordSort.Fastest, "timeLab", seconds => IncClass.secondToTime(seconds));
        ShowRecord(weakestBox, RaidRecordSort.Weakest, "powerLab", power => Figures.Whole(power));
    }

    private void ShowRecord(Node box, sbyte sort, string valueName, Func<int, string> write)
    {
        var record = Difficulty.record_user_list.Find(one => one.sort == sort);
        var holder = box.Find("holderBox")!;
        (holder.Active, box.Find("noTipsImg")!.Active) = (record is not null, record is null);
        if (record is not null)
        {
            holder.Find<Sprite>("headImg")!.PictureName = record.user_pic;
            holder.Find<Label>("nameLab")!.Text = IncClass.getUserName(record.short_user_name);
            holder.Find<Label>(valueName)!.Text = write(record.value);
            holder.Find<Button>("lookBt")!.Click = _ => lookReplay(record.battle_id);
        }
    }
}
