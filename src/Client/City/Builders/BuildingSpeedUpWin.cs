using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Shortens a construction with items, which can be bought here too.</summary>
public sealed class BuildingSpeedUpWin : BaseUI, IServerWindow
{
    [Child("buildInfoBox/lvUpPro")] private readonly ProgressBar lvUpPro = null!;
    [Child("buildInfoBox/lvUpTime")] private readonly Countdown lvUpTime = null!;
    [Child("buildInfoBox/buildInfoLab")] private readonly Label buildInfoLab = null!;
    [Child("chooseBox/chooseListBox/chooseList")] private readonly Grid<ItemBuildingSpeedUpWinChooseList> chooseList = null!;

    private long id;
    private long missionId;
    private int buildSortId;
    private int position;

    public static BuildingSpeedUpWin? Instance => Windows.Find<BuildingSpeedUpWin>();

    protected override bool PaysAtOnce => true;

    /// <summary>Opens the window for the work on a building.</summary>
    public static void Show(Build build) => Main.Open<BuildingSpeedUpWin>().initData(build);

    /// <param name="_lastTime">Seconds that are left.</param>
    /// <param name="_needTime">Seconds from beginning to end.</param>
    /// <param name="_position">The place of a tower; 0 for buildings.</param>
    public void initData(long _id, int _buildSortId, long _missionId, int _lastTime, int _needTime, int _lv, int _position, string _name)
    {
        id = _id;
        buildSortId = _buildSortId;
        missionId = _missionId;
        position = _position;
        lvUpTime.For(_lastTime, _needTime);
        var sortName = build_sort_config.GetObj((short)_buildSortId).Name;
        buildInfoLab.Text = _buildSortId == BuildSort.Fortress
            ? $"{(_name.Length > 0 ? _name : sortName)} Lv.{_lv}"
            : $"{sortName} Lv.{_lv + 1}";
        if (chooseList.Rows.Count == 0)
        {
            ItemBuildingSpeedUpWinChooseList.Fill(chooseList, lvUpTime.Left, Use);
        }

        PointAtBestItem();
    }

    /// <summary>A building has been updated: if it is this one, the countdown starts anew.</summary>
    internal void Follow(Build build)
    {
        if (build.id != id || build.buildSortId != buildSortId || (buildSortId == BuildSort.Fortress && build.position != position))
        {
            return;
        }

        if (build.missionId < 1)
        {
            closeAlone();
        }
        else
        {
            initData(build);
        }
    }

    /// <summary>For the upgrade of a kind of tower, which has no place.</summary>
    internal void initData(proto_build_info kind) => initData(
        kind.id, kind.build_sort_id, kind.mission_id, CityWin.Instance?.SecondsLeftOf(kind) ?? kind.need_time, kind.next_need_time, kind.lv,
        0, TowerKinds.GoodsOf(kind)._name);

    /// <summary>A kind of tower has been updated: if its upgrade is shown, the countdown starts anew.</summary>
    internal void Follow(proto_build_info kind)
    {
        if ((id, buildSortId, position) != (kind.id, BuildSort.Fortress, 0))
        {
            return;
        }

        if (kind.mission_id < 1)
        {
            closeAlone();
        }
        else
        {
            initData(kind);
        }
    }

    public void requestData(ServerData e) => IncClass.getResult(Net.recv(e.HeadData, e._data));

    protected override void OnCreate()
    {
        base.OnCreate();
        lvUpTime.Bar = lvUpPro;
        lvUpTime.Tick = ShowNeeds;
        lvUpTime.Ended = closeAlone;
    }

    /// <summary>Closes again if it was opened without any work to speed up.</summary>
    protected override void OnStart()
    {
        base.OnStart();
        if (missionId == 0)
        {
            closeWin();
        }
    }

    private void initData(Build build) => initData(
        build.id, build.buildSortId, build.missionId, build.nowTime, build.needTime, build.lv, build.position, build.buildName);

    /// <summary>The one whose effect is nearest to the time that is left now.</summary>
    private void PointAtBestItem()
    {
        foreach (var frame in chooseList.Node.AllBelow<ClickFrame>().ToArray())
        {
            frame.Node.DestroyNow();
        }

        chooseList.Rows.MinBy(row => Math.Abs(lvUpTime.Left - row.goodsVo._effNum))?.buttonTip();
    }

    private void Use(int itemId, int num) => Net.send(new send_fast_build_up { mission_id = missionId, item_id = itemId, item_num = num });

    private void ShowNeeds(int seconds)
    {
        foreach (var row in chooseList.Rows)
        {
            row.refreshData(seconds);
        }
    }
}
