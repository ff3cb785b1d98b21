using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// A building of the city, one of its gates, or a place for a tower: what the server last said about it, and how that goes on until it
/// says more. Times are moments of the server's clock, so nothing has to be counted down.
/// </summary>
public sealed partial class Build : Component
{
    /// <summary>Where it stands and how it is there; each place of a kind of tower has its own.</summary>
    private proto_build_posi_info? place;

    private int shownAt;

    public proto_build_info? dataVo { get; private set; }

    /// <summary>The place of a tower; none for buildings.</summary>
    public build_posi_config? buildPosiConfigVo { get; private set; }

    public build_config? buildConfigVo { get; private set; }

    public build_sort_config? buildSortConfigVo { get; private set; }

    public build_up_config? buildUpConfigVo { get; private set; }

    public int buildSortId { get; private set; }

    /// <summary>The row of the building; for a tower that of its kind.</summary>
    public short buildId { get; private set; }

    /// <summary>The place of a tower; what the record says for a building.</summary>
    public int position => buildPosiConfigVo?.Id ?? place?.id ?? 0;

    /// <summary>Below 0 it waits to be unlocked.</summary>
    public long id => dataVo?.id ?? 0;

    public int lv => dataVo?.lv ?? 0;

    public string buildName { get; private set; } = "";

    /// <summary>0 at the top, and for towers.</summary>
    public int needGameMoney => IsTowerPlace ? 0 : dataVo?.need_game_money ?? 0;

    /// <summary>Seconds that the step to the next level takes; 0 at the top.</summary>
    public int nextNeedTime => dataVo?.next_need_time ?? 0;

    public bool IsTowerPlace => buildPosiConfigVo is not null;

    /// <summary>A gate to expeditions, arena or raids, which has no level.</summary>
    public bool IsGate => buildSortId is BuildSort.March or BuildSort.Arena or BuildSort.Raid;

    private static int Now => Common.userVo.system_time;

    /// <summary>Takes its place in the city, before the server has said anything.</summary>
    internal void Settle(build_config row)
    {
        buildId = row.Id;
        buildSortId = row.BuildSortId;
        buildConfigVo = row;
        buildSortConfigVo = build_sort_config.GetObj(row.BuildSortId);
        buildName = buildSortConfigVo.Name;
        Node.Position = new(row.X, row.Y);
        ShowPicture(IsGate ? build_up_config.Of(buildSortId, 1)?.Pic ?? "" : "");
        ShowName();
    }

    /// <summary>Becomes an empty place for a tower.</summary>
    public void clearData(build_posi_config row)
    {
        buildPosiConfigVo = row;
        buildSortId = BuildSort.Fortress;
        Node.Position = new(row.X, row.Y);
        clearData();
    }

    public void clearData()
    {
        dataVo = null;
        place = null;
        buildId = 0;
        buildName = "";
        ShowPicture(EmptyPlace);
        ShowName();
        TakeWork();
        TakeHealth();
        ShowTime();
    }

    /// <param name="towerPlace">Which of the record's places it is, for a tower.</param>
    public void initData(proto_build_info data, proto_build_posi_info? towerPlace = null)
    {
        dataVo = data;
        place = towerPlace ?? data.posi_list.FirstOrDefault();
        buildId = data.build_id;
        buildConfigVo = build_config.GetObj(data.build_id);
        buildSortConfigVo = build_sort_config.GetObj(data.build_sort_id);
        buildUpConfigVo = build_up_config.Of(data.build_sort_id, Math.Max(1, data.lv));
        if (!IsTowerPlace)
        {
            Node.Position = place is null or { x: 0, y: 0 } ? new(buildConfigVo.X, buildConfigVo.Y) : new(place.x, place.y);
        }

        TakeWork();
        TakeHealth();
        if (IsProducing)
        {
            TakeStock();
        }

        ShowLooks();
        ShowTime();
    }

    protected override void OnCreate()
    {
        buildQuickUpBt.Click = _ => finishBuild();
        speedUpBt.Click = _ => finishRepair();
        leagueHelpBt.Click = _ => sendNeedLeagueHelp();
        pickUpBox?.Click = _ => pickUpRes();
        unlockBt?.Click = _ => unlockBuild();
        lockBt?.Click = _ => IncClass.checkBuildIsUnlock(buildId);
        buildBt.Node.Get<TouchArea>()!.Hover = ShowHover;
        lockBt?.Node.Get<TouchArea>()!.Hover = ShowHover;
        ShowHover(false);
        var named = buildBt.Node.GetOrAdd<NamedThing>();
        named.Plate = nameBg;
        named.Headroom = Headroom;
        buildLvUpBox.Active = hpBarImg.Node.Active = false;
        pickUpBox?.Node.Active = false;
        unlockBt?.Node.Active = false;
        lockBt?.Node.Active = false;
    }

    /// <summary>Once a second is enough for all that moves with the clock.</summary>
    protected override void OnFrame()
    {
        if (shownAt != Now && dataVo is not null)
        {
            ShowTime();
        }
    }

    private void ShowTime()
    {
        shownAt = Now;
        ShowWork();
        ShowHealth();
        if (IsProducing)
        {
            ShowStock();
        }
    }
}
