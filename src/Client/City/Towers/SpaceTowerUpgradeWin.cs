/*
 * Lets the player pick a kind of tower from a row of slots, compares its numbers with those of the
 * next level, and offers the upgrade, a speed-up or the way to city defence. refreshData fills the
 * slots and ends in clickChoooseItem, which a touch on a slot also calls; that method sets the
 * chosen slot and then redraws the details through ShowEffects and ShowNextStep. Both work on
 * Kind, the record of the chosen slot, so a slot must be chosen before either runs.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The kinds of tower: what each does now and at its next level, and the way there.</summary>
public sealed class SpaceTowerUpgradeWin : BaseUI, IRefreshable
{
    /// <summary>
    /// Counts the weapon's effects only; the hull line comes on top, so the list has at most 6
    /// rows.
    /// </summary>
    private const int MostEffects = 5;

    [Child("AnchorBottom/buildList/build{1..7}")] private readonly ItemSpaceTowerUpgradeWinBuildList[] buildList = null!;
    [Child("emptyLab")] private readonly Node emptyLab = null!;
    [Child("emptyLab/goBt")] private readonly Button buildFirstBt = null!;
    [Child("AnchorCenter")] private readonly Node details = null!;
    [Child("AnchorCenter/buildImg")] private readonly Sprite buildImg = null!;
    [Child("AnchorCenter/nameLab")] private readonly Label nameLab = null!;
    [Child("AnchorCenter/lvLab")] private readonly Label lvLab = null!;
    [Child("AnchorCenter/buildInfoLab")] private readonly Label buildInfoLab = null!;
    [Child("AnchorCenter/rangeSwitchBt")] private readonly Button rangeSwitchBt = null!;
    [Child("AnchorCenter/qualityList")] private readonly Grid<ItemSpaceTowerUpgradeWinQualityList> qualityList = null!;
    [Child("AnchorCenter/itemBuildInfoLvUpBuildList")] private readonly TouchArea needBox = null!;
    [Child("AnchorCenter/itemBuildInfoLvUpBuildList/nameLab")] private readonly Condition needNameLab = null!;
    [Child("AnchorCenter/itemBuildInfoLvUpBuildList/buildLv")] private readonly Label needLvLab = null!;
    [Child("AnchorCenter/itemBuildInfoLvUpBuildList/goBt")] private readonly Button goBt = null!;
    [Child("AnchorCenter/maxTips")] private readonly Node maxTips = null!;
    [Child("AnchorCenter/upgradeBox")] private readonly Node upgradeBox = null!;
    [Child("AnchorCenter/upgradeBox/upgradeBt")] private readonly Button upgradeBt = null!;
    [Child("AnchorCenter/upgradeBox/speedBt")] private readonly Button speedBt = null!;
    [Child("AnchorCenter/upgradeBox/metalNumLab")] private readonly Price metalNumLab = null!;
    [Child("AnchorCenter/upgradeBox/particleNumLab")] private readonly Price particleNumLab = null!;
    [Child("AnchorCenter/upgradeBox/gameMoneyNumLab")] private readonly Price gameMoneyNumLab = null!;
    [Child("AnchorCenter/upgradeBox/timeNumLab")] private readonly Countdown timeNumLab = null!;
    [Child("AnchorCenter/upgradeBox/timeNumLab/timeBarImg")] private readonly ProgressBar timeBarImg = null!;

    /// <summary>
    /// Null until refreshData first finds a kind to show.
    /// </summary>
    private ItemSpaceTowerUpgradeWinBuildList? nowChooseItem;

    public static SpaceTowerUpgradeWin? Instance => Windows.Find<SpaceTowerUpgradeWin>();

    public Shown Shows => Shown.Values | Shown.Buildings;

    /// <summary>
    /// Throws while no slot is chosen. The buttons that read it lie below the details node, which
    /// stays hidden as long as there are no kinds.
    /// </summary>
    private proto_build_info Kind => nowChooseItem!.dataVo;

    private bool AreRangesShown => Stage.Preferences.GetInt(PrefsName.IsShowTowerRange) == 1;

    /// <summary>Opens the window with this kind chosen.</summary>
    public static void Show(int buildId)
    {
        // The wish is left in Common for refreshData to pick up, so it must be set before the
        // window opens.
        Common.autoOpenSpaceTowerBuildId = buildId;
        Main.Open<SpaceTowerUpgradeWin>();
    }

    public void refreshData()
    {
        // The choice is remembered by slot, not by kind. The kinds are sorted by build_id, so a
        // slot keeps its kind as long as the set of kinds stays the same.
        var (kinds, chosen) = (TowerKinds.Sorted(), nowChooseItem);
        foreach (var (place, row) in buildList.Index())
        {
            row.Node.Active = place < kinds.Count;
            if (place < kinds.Count)
            {
                row.initData(kinds[place]);
                if (kinds[place].build_id == Common.autoOpenSpaceTowerBuildId)
                {
                    // Cleared once met, or each later refresh would pull the player back to this
                    // kind.
                    Common.autoOpenSpaceTowerBuildId = 0;
                    chosen = row;
                }
            }
        }

        details.Active = kinds.Count > 0;
        emptyLab.Active = kinds.Count == 0;
        if (kinds.Count > 0)
        {
            // Choosing the same slot again is what redraws the details from the new record. The
            // first slot steps in when nothing was chosen or the chosen slot is now hidden.
            clickChoooseItem(chosen is { Node.Active: true } ? chosen : buildList[0]);
        }
    }

    public void clickChoooseItem(ItemSpaceTowerUpgradeWinBuildList row)
    {
        // The old slot is cleared before the new one is lit; the other way round, choosing the
        // same slot twice would leave it dark.
        nowChooseItem?.choose(false);
        nowChooseItem = row;
        row.choose(true);
        var goods = row.equipGoodsVo;
        nameLab.Text = goods._name;
        buildInfoLab.Text = goods._info;
        buildImg.PictureName = goods._bigPic;
        lvLab.Text = TowerKinds.IsLocked(Kind) ? "" : $"Lv.{Kind.lv}";
        ShowEffects();
        ShowNextStep();
    }

    public override void closeWin()
    {
        base.closeWin();
        // The list of kinds may lie open below, and its levels and prices can have changed
        // meanwhile.
        SpaceTowerChooseWin.Instance?.refreshData();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Array.ForEach(buildList, row => row.Node.Get<TouchArea>()!.Click = _ => clickChoooseItem(row));
        upgradeBt.Click = _ => DefenceLevels.sendBuildUp(Kind);
        speedBt.Click = _ => Main.Open<BuildingSpeedUpWin>().initData(Kind);
        goBt.Click = buildFirstBt.Click = needBox.Click = _ => gotoBuild();
        rangeSwitchBt.Click = _ => SwitchRanges();
        timeNumLab.Bar = timeBarImg;
        // The end of the countdown does not raise the level here; it only asks the server about
        // this building.
        timeNumLab.Ended = () => Net.send(new send_build_ref { user_build_id = Kind.id });
    }

    protected override void OnStart()
    {
        base.OnStart();
        ShowSwitch();
        refreshData();
    }

    private void ShowEffects()
    {
        var hasNext = DefenceLevels.HasNext(Kind);
        var now = TowerKinds.EffectsOf(Kind, Kind.now_equip_info);
        // Without a next weapon the present one stands in, so both lists pair up line by line and
        // show no difference.
        var next = TowerKinds.EffectsOf(Kind, Kind.now_equip_info?.next_equip_info ?? Kind.now_equip_info);
        now.Insert(0, HullOf(Kind.max_hp));
        next.Insert(0, HullOf(Kind.next_max_hp > 0 ? Kind.next_max_hp : Kind.max_hp));
        // Zip pairs the lines by position, so the hull must be put first in both lists. A hull of
        // 1000 that becomes 1200 shows "1200" behind the arrow; an equal number gives null, which
        // hides the arrow. At the last level each line shows the maximum text instead.
        qualityList.Fill(now.Zip(next).Take(1 + MostEffects), (row, line) => row.initData(
            line.First,
            !hasNext ? IncClass.Inter(Say.MaxValue, line.First.eff_str) : line.First.eff_num != line.Second.eff_num
                ? line.Second.eff_str
                : null), line => line.First.eff_name);

        static EquipEff HullOf(int hull) =>
            new() { eff_name = IncClass.Inter(Say.StatHull), eff_num = hull, eff_str = Figures.Whole(hull) };
    }

    private void ShowNextStep()
    {
        var (hasNext, isLocked, isAtWork) = (DefenceLevels.HasNext(Kind), TowerKinds.IsLocked(Kind), Kind.mission_id > 0);
        // Exactly one of three boxes is shown: maxTips without a next level, needBox when city
        // defence holds the kind back, and upgradeBox otherwise.
        needBox.Node.Active = hasNext && (isLocked || DefenceLevels.IsCapped(Kind));
        needNameLab.Show(build_sort_config.GetObj(BuildSort.CityDef).Name, isMet: false);
        // A locked kind names the level from its config. A capped one names its own next level: a
        // tower at 4 asks for city defence at 5.
        needLvLab.Text = $"Lv.{(isLocked ? build_config.GetObj(Kind.build_id).NeedUserLv : Kind.lv + 1)}";
        upgradeBox.Active = hasNext && !needBox.Node.Active;
        maxTips.Active = !hasNext;
        upgradeBt.Node.Active = !isAtWork;
        speedBt.Node.Active = isAtWork;

        // One kind at a time.
        upgradeBt.Disabled = Common.buildFortressVos.Exists(kind => kind.mission_id > 0);
        upgradeBt.Tip = upgradeBt.Disabled ? IncClass.Inter(Say.BuildersBusy) : "";
        (metalNumLab.Amount, particleNumLab.Amount, gameMoneyNumLab.Amount) =
            isAtWork ? (0, 0, 0) : (Kind.need_met, Kind.need_par, Kind.need_game_money);
        timeBarImg.Node.Active = isAtWork;
        // The pattern fails both for null, when there is no city window, and for 0 seconds left.
        // Either way the else branch shows a time of 0 for a kind at work.
        if (isAtWork && CityWin.Instance?.SecondsLeftOf(Kind) is > 0 and var left)
        {
            timeNumLab.For(left, Kind.next_need_time);
        }
        else
        {
            timeNumLab.Until(0);
            // This label sits on the countdown's own node, so it is written after the countdown
            // has been set back.
            timeNumLab.Node.Get<Label>()!.Text = IncClass.secondToTime(isAtWork ? 0 : Kind.next_need_time);
        }
    }

    private void gotoBuild()
    {
        closeWin();
        Windows.Close(WinName.SpaceTowerChooseWin);
        DefenceLevels.gotoCityDefence();
    }

    private void SwitchRanges()
    {
        var isShow = AreRangesShown ? 0 : 1;
        // Stored before ShowSwitch, which reads the preference back to pick the picture.
        Stage.Preferences.Set(PrefsName.IsShowTowerRange, isShow);
        ShowSwitch();
        CityWin.Instance?.showTowerRange(isShow);
    }

    private void ShowSwitch() => rangeSwitchBt.PictureName = AreRangesShown ? "Common_ChooseBt1" : "Common_ChooseBt0";
}
