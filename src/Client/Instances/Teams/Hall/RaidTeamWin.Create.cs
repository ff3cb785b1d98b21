/*
 * Lets the player pick the difficulty of a new room and go on to create it. createTeam asks for
 * the difficulties of the chosen kind, getRaidHardList stores the reply and opens the box, and
 * chooseHard draws the entry at raidHard. doCreateTeam hands the id of that entry to WarWin; when
 * a recv_create_room arrives, requestData goes on to the room.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The choice of a difficulty for a new room.</summary>
public sealed partial class RaidTeamWin
{
    private const string FunBox = "AnchorCenter/createTeamBox/funBox";

    [Child("AnchorCenter/createTeamBox")] private readonly Node createTeamBox = null!;
    [Child(FunBox + "/raidInfoLab")] private readonly Label raidInfoLab = null!;
    [Child(FunBox + "/reduceBt")] private readonly Button reduceBt = null!;
    [Child(FunBox + "/addBt")] private readonly Button addBt = null!;
    [Child(FunBox + "/chooseBt")] private readonly Button chooseBt = null!;
    [Child(FunBox + "/raidNameLab")] private readonly Label raidNameLab = null!;
    [Child(FunBox + "/rankLab")] private readonly Label rankLab = null!;
    [Child(FunBox + "/rankImg")] private readonly Sprite rankImg = null!;
    [Child(FunBox + "/sceneBox/sceneImg")] private readonly Sprite sceneImg = null!;
    [Child(FunBox + "/starMinNumLab")] private readonly Label starMinNumLab = null!;
    [Child(FunBox + "/starMaxNumLab")] private readonly Label starMaxNumLab = null!;
    [Child(FunBox + "/playerNumLab")] private readonly Label playerNumLab = null!;
    [Child(FunBox + "/raidRewardNumLab")] private readonly Label raidRewardNumLab = null!;
    [Child(FunBox + "/rewardMultipleNumLab")] private readonly Label rewardMultipleNumLab = null!;

    private List<proto_index_fb_info> raidHardVos = [];
    /// <summary>
    /// An index into raidHardVos from 0, not the hard that each entry carries.
    /// </summary>
    private int raidHard;

    private void BindCreateBox()
    {
        reduceBt.Click = _ => chooseHard(raidHard - 1);
        addBt.Click = _ => chooseHard(raidHard + 1);
        chooseBt.Click = _ => doCreateTeam();
    }

    private void createTeam() => Net.send(new send_get_fb_hard_list { fb_type_id = raidTypeList.Chosen!.dataVo.fb_type_id });

    private void getRaidHardList(List<proto_index_fb_info> difficulties)
    {
        // An empty reply is dropped, since Math.Clamp in chooseHard would throw for a range from 0
        // to -1.
        if (difficulties.Count > 0)
        {
            raidHardVos = difficulties;
            // Keeps the pick when the box is already open and starts from the first entry
            // otherwise, so Active has to be read before it is set.
            chooseHard(createTeamBox.Active ? raidHard : 0);
            createTeamBox.Active = true;
        }
    }

    private void chooseHard(int index)
    {
        var raid = raidHardVos[raidHard = Math.Clamp(index, 0, raidHardVos.Count - 1)];
        var kind = fb_type_config.GetObj(raid.fb_type_id);
        reduceBt.Disabled = raidHard == 0;
        addBt.Disabled = raidHard == raidHardVos.Count - 1;
        raidNameLab.Text = kind.Name + raid.hard_str;
        raidInfoLab.Text = kind.Info;
        sceneImg.PictureName = kind.Pic;
        rankLab.Text = RaidLooks.NameOf(raid.hard);
        rankImg.PictureName = RaidLooks.IconOf(raid.hard);
        starMinNumLab.Text = $"{raid.min_rank - 1}";
        starMaxNumLab.Text = $"{raid.max_rank - 1}";
        playerNumLab.Text = IncClass.Inter(Say.RaidPlayersRange, raid.min_member, raid.max_member);
        // Adds up only the raid coins: entries of 200 and 50 beside other goods show as 250.
        raidRewardNumLab.Text = Figures.Whole(raid.goods_list.Where(goods => goods.goods_sort_id == GoodsSort.RaidMoney)
            .Sum(goods => goods.num));
    }

    /// <summary>
    /// The title is the text that chooseHard wrote last, so title and id belong to the same entry.
    /// </summary>
    private void doCreateTeam() => WarWin.Open(new(BattleType.RaidTeam, raidNameLab.Text) { Subject = raidHardVos[raidHard].id });
}
