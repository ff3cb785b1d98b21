/*
 * Shows one building, either as plain information or with the way to its next level, and sends the
 * request to raise it. Common.nowBuild has to be set before initData, which keeps that building
 * and the mode; refreshData then redraws the window from these two and the current records.
 * ShowConditions fills the list of needed buildings, and its result helps to decide whether the
 * button works. A tap goes to sendBuildLvUp, which checks the price and the free building lines
 * before it sends.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A building of the city: what it does, or what its next level brings, costs and needs.</summary>
public sealed class BuildInfoWin : BaseUI, IRefreshable
{
    [Child("buildTitle")] private readonly Label buildTitle = null!;
    [Child("buildInfoImg")] private readonly Sprite buildInfoImg = null!;
    [Child("buildLv")] private readonly Label buildLv = null!;
    [Child("nextLvImg")] private readonly Node nextLvImg = null!;
    [Child("nextBuildLv")] private readonly Label nextBuildLv = null!;
    [Child("hpNumLab")] private readonly Label hpNumLab = null!;
    [Child("hpBarImg")] private readonly ProgressBar hpBarImg = null!;
    [Child("buildInfoPanel1")] private readonly EffectLine buildInfoPanel1 = null!;
    [Child("buildInfoPanel2")] private readonly EffectLine buildInfoPanel2 = null!;
    [Child("buildInfoTxt")] private readonly Label buildInfoTxt = null!;
    [Child("nowMaxTipsLab")] private readonly Label nowMaxTipsLab = null!;
    [Child("timeBox/buildCountTime")] private readonly Label buildCountTime = null!;
    [Child("lvUpBox")] private readonly Node lvUpBox = null!;
    [Child("lvUpBox/needsTitle")] private readonly Node needsTitle = null!;
    [Child("lvUpBox/buildListBox")] private readonly Node buildListBox = null!;
    [Child("lvUpBox/maxLvTipsLab")] private readonly Label maxLvTipsLab = null!;
    [Child("lvUpBox/buildListBox/buildGridBox/buildList")] private readonly Grid<ItemBuildInfoLvUpBuildList> buildList = null!;
    [Child("lvUpBox/buildLvUpBt")] private readonly Button buildLvUpBt = null!;
    [Child("lvUpBox/buildLvUpBt/lvUpGameMoney")] private readonly Price lvUpGameMoney = null!;
    [Child("lvUpBox/buildLvUpBt/lvUpMetal")] private readonly Price lvUpMetal = null!;
    [Child("lvUpBox/buildLvUpBt/lvUpParticle")] private readonly Price lvUpParticle = null!;

    private bool _isShowUp;

    /// <summary>The player may be led to another building while the window is open.</summary>
    private Build? shown;

    public static BuildInfoWin? Instance => Windows.Find<BuildInfoWin>();

    public Shown Shows => Shown.Values | Shown.Buildings;

    /// <param name="__isShowUp">With the way to the next level.</param>
    public void initData(bool __isShowUp)
    {
        _isShowUp = __isShowUp;
        shown = Common.nowBuild;
        refreshData();
    }

    public void refreshData()
    {
        // With no building, or one that has no record yet, the window keeps what it showed.
        if (shown is not { dataVo: { } data } build)
        {
            return;
        }

        var hasNext = build_up_config.Of(build.buildSortId, build.lv + 1) is not null;
        ShowBuilding(build, _isShowUp && hasNext);
        ShowHealth(build, _isShowUp && hasNext);
        buildInfoPanel1.Show(data.eff_id1, data.eff_num1, data.eff_next_num1, data.eff_num_max1, _isShowUp && hasNext);
        buildInfoPanel2.Show(data.eff_id2, data.eff_num2, data.eff_next_num2, data.eff_num_max2, _isShowUp && hasNext);

        var highest = Common.userVo.civilization_max_build_lv;
        // Two different ends: at level 10 with a limit of 10 and a table row for 11, nowMaxTipsLab
        // shows and the button goes; without a row for 11 it is maxLvTipsLab that is switched on
        // instead.
        var isCapped = data.lv >= highest;
        lvUpBox.Active = _isShowUp;
        buildInfoTxt.Node.Active = !_isShowUp;
        maxLvTipsLab.Node.Active = !hasNext;
        nowMaxTipsLab.Node.Active = isCapped && hasNext;
        nowMaxTipsLab.Text = IncClass.Inter(Say.BuildingLimitOfAge, highest);
        buildLvUpBt.Node.Active = !isCapped && hasNext;
        // The title heads both the price button and the list, so it stays while either is there.
        needsTitle.Active = buildLvUpBt.Node.Active || data.front_list.Count > 0;
        buildListBox.Active = data.front_list.Count > 0;
        lvUpMetal.Amount = data.need_met;
        lvUpParticle.Amount = data.need_par;
        lvUpGameMoney.Amount = data.need_game_money;
        // ShowConditions has to stand first because it also fills the list: behind the mission
        // test, || would skip it during construction and leave the rows as they were.
        buildLvUpBt.Disabled = !ShowConditions(data.front_list) || build.missionId > 0;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        buildLvUpBt.Click = _ => sendBuildLvUp();
    }

    private void ShowBuilding(Build build, bool isNextShown)
    {
        // Beside a next level the text ends 24 to the left of nextLvImg; alone it is centred in
        // that picture's place.
        const float Gap = 24;
        buildTitle.Text = build.buildName;
        buildInfoTxt.Text = build.buildSortConfigVo!.Info;
        buildLv.Text = $"Lv.{build.lv}";
        (buildLv.Align, buildLv.Node.X) = isNextShown ? (Align.Right, nextLvImg.X - Gap) : (Align.Centre, nextLvImg.X);
        nextBuildLv.Text = $"Lv.{build.lv + 1}";
        nextBuildLv.Node.Active = nextLvImg.Active = isNextShown;
        buildCountTime.Text = IncClass.secondToTime(build.nextNeedTime);
        buildInfoImg.PictureName = build.buildBt.PictureName;
    }

    private void ShowHealth(Build build, bool isNextShown)
    {
        var gain = isNextShown ? $" {ColorType.Green}({Figures.Signed(build.nextMaxHp - build.maxHp)})[-]" : "";
        hpNumLab.Text = Figures.OutOf(build.nowHp, build.maxHp) + gain;
        hpBarImg.Value = Ratio.Of(build.nowHp, build.maxHp);
    }

    private bool ShowConditions(List<proto_build_front_info> fronts)
    {
        // An empty list counts as met. &= evaluates its right side even after a failure, so every
        // row that Fill hands over is set up, where && would stop at the first unmet one. The
        // result relies on Fill running the callback before it returns.
        var areMet = true;
        buildList.Fill(fronts, (row, front) => areMet &= row.initData(front, gotoBuild), front => front.build_sort_id);
        return areMet;
    }

    private void sendBuildLvUp()
    {
        // The button's Disabled state does not depend on the price, so whether the player can pay
        // is tested here, at the tap.
        if (shown is not { dataVo: { } data } build
            || !IncClass.checkResources(data.need_game_money, data.need_met, data.need_par))
        {
            return;
        }

        // With as many constructions running as there are lines, say 2 of 2, the list of them
        // opens and nothing is sent.
        if (IncClass.getBuildingMissionNum() >= Common.userVo.now_build_line)
        {
            Main.Open<BuildListWin>();
            return;
        }

        // The request carries the table row's number, not the building's own id, and the window
        // closes without waiting for an answer.
        Net.send(new send_build_up { build_id = build.buildId });
        closeWin();
    }

    /// <summary>Leads to a building that is still too low.</summary>
    private void gotoBuild(int buildId)
    {
        closeWin();
        IncClass.gotoTask(TaskSort.RaiseBuilding, buildId, 0);
    }
}
