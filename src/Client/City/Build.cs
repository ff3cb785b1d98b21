using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// A building of the city, one of its gates, or a place for a tower: what the server last said about it, and how that goes on until it
/// says more. Times are moments of the server's clock, so nothing has to be counted down.
/// </summary>
public sealed partial class Build : Component, IBuild
{
    /// <summary>What shows an empty place for a tower.</summary>
    private const string EmptyPlace = "FortressImg0";

    private const double PulseSeconds = 0.5;

    [Child("buildBt")] public readonly Button buildBt = null!;
    [Child("buildName")] private readonly Label buildNameLabel = null!;
    [Child("nameBg")] private readonly Sprite nameBg = null!;
    [Child("hpBarImg")] private readonly ProgressBar hpBarImg = null!;
    [Child("hpBarImg/speedUpBt")] private readonly Button speedUpBt = null!;
    [Child("lvUpBox")] private readonly Node buildLvUpBox = null!;
    [Child("lvUpBox/lvUpPro")] private readonly ProgressBar buildPro = null!;
    [Child("lvUpBox/lvUpTime")] private readonly Label buildTimeLabel = null!;
    [Child("lvUpBox/buildQuickUpBt")] private readonly Button buildQuickUpBt = null!;
    [Child("lvUpBox/leagueHelpBt")] private readonly Button leagueHelpBt = null!;
    [Child("redPoint")] private readonly RedPoint? redPoint = null;
    [Child("unlockBt")] private readonly Button? unlockBt = null;
    [Child("lockBt")] private readonly Button? lockBt = null;

    /// <summary>This building's part of the record, if it has a place of its own in it.</summary>
    private proto_build_posi_info? place;

    private int workEnds;
    private int repairEnds;
    private int repairHp;
    private float repairSeconds = 1;
    private float nameY;
    private int shownAt;
    private int askedAbout;

    public proto_build_info? dataVo { get; private set; }

    /// <summary>The place of a tower; none for buildings.</summary>
    public build_posi_config? buildPosiConfigVo { get; private set; }

    public build_config? buildConfigVo { get; private set; }

    public build_sort_config? buildSortConfigVo { get; private set; }

    public build_up_config? buildUpConfigVo { get; private set; }

    /// <summary>A tower's reach, while the city shows it.</summary>
    public Sprite? rangeImg { get; set; }

    public int buildSortId { get; private set; }

    /// <summary>The row of the building; for a tower that of its kind.</summary>
    public short buildId { get; private set; }

    /// <summary>The place of a tower; what the record says for a building.</summary>
    public int position => buildPosiConfigVo?.Id ?? place?.id ?? 0;

    /// <summary>Below 0 it waits to be unlocked.</summary>
    public long id => dataVo?.id ?? 0;

    public int lv => dataVo?.lv ?? 0;

    public string buildName { get; private set; } = "";

    /// <summary>The work that goes on here; below 1 there is none.</summary>
    public long missionId => IsTowerPlace ? place?.mission_id ?? 0 : dataVo?.mission_id ?? 0;

    public bool isHelpPush
    {
        get => IsTowerPlace ? place?.is_help_push ?? false : dataVo?.is_help_push ?? false;
        private set
        {
            if (IsTowerPlace)
            {
                place?.is_help_push = value;
            }
            else
            {
                dataVo?.is_help_push = value;
            }
        }
    }

    /// <summary>Seconds that the work still takes.</summary>
    public int nowTime => missionId > 0 ? Math.Max(0, workEnds - Now) : 0;

    /// <summary>Seconds that it takes from beginning to end.</summary>
    public int needTime { get; private set; }

    /// <summary>Seconds that the step to the next level takes; 0 at the top.</summary>
    public int nextNeedTime => dataVo?.next_need_time ?? 0;

    public int needGameMoney => IsTowerPlace ? 0 : dataVo?.need_game_money ?? 0;

    public int maxHp => dataVo?.max_hp ?? 0;

    public int nextMaxHp => dataVo?.next_max_hp ?? 0;

    /// <summary>Repaired evenly until the repair ends.</summary>
    public int nowHp => repairTimeNum > 0 ? maxHp - (int)MathF.Ceiling((maxHp - repairHp) * repairTimeNum / repairSeconds) : repairHp;

    public float repairTimeNum => Math.Max(0, repairEnds - Now);

    public string effName1 => NameOf(dataVo?.eff_id1);

    public string effName2 => NameOf(dataVo?.eff_id2);

    public bool IsTowerPlace => buildPosiConfigVo is not null;

    /// <summary>What is written over and under it.</summary>
    internal IEnumerable<Node> Plates =>
        new[] { nameBg.Node, buildNameLabel.Node, buildLvUpBox, pickUpBox?.Node, lockBt?.Node, unlockBt?.Node }.OfType<Node>();

    /// <summary>The way into expeditions, arena or raids: it has no level.</summary>
    public bool IsGate => buildSortId is BuildSort.March or BuildSort.Arena or BuildSort.Raid;

    private static int Now => Common.userVo.system_time;

    /// <summary>Takes its place in the city, before the server has said anything.</summary>
    internal void Settle(build_config row)
    {
        (buildId, buildSortId, buildConfigVo) = (row.Id, row.BuildSortId, row);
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
        (dataVo, place, buildId, buildName, repairHp, repairEnds) = (null, null, 0, "", 0, 0);
        ShowPicture(EmptyPlace);
        ShowName();
        buildLvOver();
        hpBarImg.Node.Active = false;
    }

    /// <param name="towerPlace">Which of the record's places it is, for a tower.</param>
    public void initData(proto_build_info data, proto_build_posi_info? towerPlace = null)
    {
        (dataVo, place) = (data, towerPlace ?? data.posi_list?.FirstOrDefault());
        buildId = data.build_id;
        buildConfigVo = build_config.GetObj(data.build_id);
        buildSortConfigVo = build_sort_config.GetObj(data.build_sort_id);
        buildUpConfigVo = build_up_config.Of(data.build_sort_id, Math.Max(1, data.lv));
        needTime = IsTowerPlace ? data.make_time : data.next_need_time;
        workEnds = Now + (IsTowerPlace ? place!.last_time : data.need_time);
        TakeHealth();
        ShowLooks();
        if (missionId > 0)
        {
            buildLvUp();
        }
        else
        {
            buildLvOver();
        }

        if (IsProducing)
        {
            TakeStock();
        }

        ShowTime();
    }

    /// <summary>A level-up has begun.</summary>
    internal void StartWork(recv_build_up start)
    {
        var data = dataVo!;
        (data.mission_id, data.need_time, data.is_help_push) = (start.mission_id, start.time, start.is_help_push);
        (needTime, workEnds) = (start.time, Now + start.time);
        buildLvUp();
        ShowLooks();
        ShowTime();
    }

    /// <summary>Makes room for the bar of functions.</summary>
    internal void ShowNameBelow(bool isBelow)
    {
        const float Below = -164;
        nameBg.Node.Y = buildNameLabel.Node.Y = isBelow ? Below : nameY;
    }

    /// <summary>Points at what raises the building.</summary>
    internal void PointAt() => IncClass.buttonTip(unlockBt is { Node.Active: true } ? unlockBt.Node : buildBt.Node);

    protected override void OnCreate()
    {
        buildQuickUpBt.Click = _ => finishBuild();
        speedUpBt.Click = _ => finishRepair();
        leagueHelpBt.Click = _ => sendNeedLeagueHelp();
        pickUpBox?.Click = _ => pickUpRes();
        unlockBt?.Click = _ => unlockBuild();
        lockBt?.Click = _ => IncClass.checkBuildIsUnlock(buildId);
        nameY = buildNameLabel.Node.Y;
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

    private static string NameOf(int? effect) => effect > 0 ? eff_config.GetObj(effect.Value).Name : "";

    private void TakeHealth()
    {
        repairHp = place?.now_hp ?? maxHp;
        var isRepairing = repairHp < maxHp && !(IsTowerPlace && missionId > 0);
        repairSeconds = Math.Max(1, place?.last_time ?? 0);
        repairEnds = isRepairing && place?.last_time > 0 ? Now + place.last_time : 0;
    }

    private void ShowLooks()
    {
        var data = dataVo!;
        buildName = buildSortConfigVo!.Name;
        if (data.build_sort_id != BuildSort.Fortress)
        {
            ShowPicture(buildUpConfigVo?.Pic ?? buildBt.PictureName);
        }
        else if (data.equip_id_list is [var equipment, ..])
        {
            var goods = IncClass.getGoodsVo(GoodsSort.Equip, equipment);
            buildName = goods._name;
            ShowPicture(goods._bigPic);
        }
        else
        {
            ShowPicture(EmptyPlace);
        }

        if (!IsGate)
        {
            // The first level is seen while it is being built.
            buildBt.Node.Active = lv >= 1 || missionId >= 1;
            redPoint?.Node.Alpha = lv >= 1 ? 1 : 0;
            unlockBt?.Node.Active = id < 0;
            lockBt?.Node.Active = lv == 0 && id >= 0 && missionId < 1;
        }

        ShowName();
    }

    private void ShowPicture(string name)
    {
        buildBt.PictureName = name;
        if (name.Length > 0)
        {
            buildBt.Size = buildBt.NaturalSize;
        }
    }

    private void ShowName()
    {
        const float Edges = 26;
        buildNameLabel.Text = IsGate || lv < 1 ? buildName : $"{buildName} [Lv.{lv}]";
        nameBg.Node.Active = buildName.Length > 0;
        nameBg.Width = buildNameLabel.TextSize.X + Edges;
    }

    private void buildLvUp()
    {
        if (needTime > 0)
        {
            buildBt.Node.FadeTo(0.5f, PulseSeconds, Ease.SineInOut).PingPong();
        }
    }

    private void buildLvOver()
    {
        buildLvUpBox.Active = false;
        buildBt.Node.FadeTo(1, 0);
    }

    private void ShowTime()
    {
        shownAt = Now;
        ShowWork();
        hpBarImg.Node.Active = nowHp < maxHp && lv >= 1;
        if (hpBarImg.Node.Active)
        {
            hpBarImg.Value = (float)nowHp / maxHp;
            speedUpBt.Node.Active = repairTimeNum > 0;
        }

        if (IsProducing)
        {
            ShowStock();
        }
    }

    private void ShowWork()
    {
        var left = nowTime;
        buildLvUpBox.Active = left > 0;
        pickUpBox?.Node.Y = left > 0 ? BubbleOverWork : BubbleOverRoof;
        if (left > 0)
        {
            buildTimeLabel.Text = IncClass.secondToTime(left);
            buildPro.Value = 1 - ((float)left / Math.Max(left, needTime));
            leagueHelpBt.Node.Active = !isHelpPush && Common.userVo.short_guild_info?.guild_id > 0;
        }
        else if (missionId > 0 && askedAbout != workEnds)
        {
            // It should be done: the server knows.
            askedAbout = workEnds;
            Net.send(send_build_ref.Id, new send_build_ref { user_build_id = id });
        }
    }

    private void unlockBuild() => Net.send(send_build_up.Id, new send_build_up { build_id = buildId });

    private void finishBuild()
    {
        CityWin.Instance?.hideBuildButtonList();
        Common.nowBuild = this;
        BuildingSpeedUpWin.Show(this);
    }

    private void finishRepair()
    {
        CityWin.Instance?.hideBuildButtonList();
        Common.nowBuild = this;
        Main.Instance.OpenWindow(WinName.RepairSpeedUpWin);
    }

    private void sendNeedLeagueHelp()
    {
        Net.send(send_send_build_help.Id, new send_send_build_help { mission_id = missionId });
        isHelpPush = true;
        leagueHelpBt.Node.Active = false;
        IncClass.tipTextWin(6027);
    }
}
