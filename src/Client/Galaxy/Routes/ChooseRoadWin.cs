using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player picks a fleet's route, system by system, and hands it to the dispatch window.</summary>
public sealed class ChooseRoadWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/stellarBox")] private readonly Node stellarBox = null!;
    [Child("AnchorTop/hintLab")] private readonly Label hintLab = null!;
    [Child("AnchorBottomLeft/roadLab")] private readonly Label roadLab = null!;
    [Child("AnchorBottomRight/confirmBt")] private readonly Button confirmBt = null!;
    [Child("AnchorBottomRight/resetBt")] private readonly Button resetBt = null!;
    [Child("fromTip")] private readonly Node fromTip = null!;
    [Child("toTip")] private readonly Node toTip = null!;

    private WarWin warWin = null!;

    /// <summary>The systems of the route so far, the start first.</summary>
    private List<int> areaIdVos = [];

    /// <summary>The route has come to an end of the stargate that it aims at.</summary>
    private bool isAtGate;

    /// <summary>The route that was chosen before has been shown. Whoever begins anew doesn't get it again with the next answer.</summary>
    private bool hasReplayed;

    public StarChart Chart { get; private set; } = null!;

    private ItemStargate? TargetGate => Common.battleMapSortId == MapItemSort.StarGate ? Chart.findLine(Common.battleMapId) : null;

    private bool IsComplete => TargetGate is null ? areaIdVos[^1] == warWin.toAreaId : isAtGate;

    public void initData(WarWin opener)
    {
        warWin = opener;
        if (!IncClass.checkisAllowChooseRoad(opener.fromAreaId, opener.toAreaId))
        {
            IncClass.tipTextWin(Say.ExileBorder);
            closeWin();
            return;
        }

        hasReplayed = false;
        resetRoad();
        Net.send(send_get_planet_area_list.Id);
    }

    public void requestData(ServerData e)
    {
        // The galaxy map below shows the same systems, and gets no message while this window takes them.
        var map = CivilizationMapWin.Instance;
        map?.requestData(e);
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_planet_area_list reply:
                Chart.showAreas(reply.area_list);
                if (!hasReplayed && areaIdVos.Count == 1)
                {
                    hasReplayed = true;
                    Replay(warWin._roadList);
                }

                break;
            case recv_ref_planet_area_list { area_info: { } area }:
                Chart.showAreas([area]);
                break;
            case var other when map is null:
                IncClass.getResult(other);
                break;
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        if (CivilizationMapWin.Instance is null)
        {
            Net.send(send_out_map_area.Id);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Chart = Stage.Layouts.Create<CivilizationMapStellarWin>(stellarBox).Chart;
        Chart.territories.Node.Alpha = 0.4f;
        Chart.stellarItemVos.ForEach(card => card.thisPic.Click = _ => chooseStellar(card.Id));
        Chart.gateItemVos.ForEach(line => line.gateBox.Click = _ => ChooseGate(line));
        resetBt.Click = _ => resetRoad();
        confirmBt.Click = _ => confirmRoad();
    }

    private static void Pin(Node tip, Node? place)
    {
        tip.Active = place is not null;
        if (place is not null)
        {
            tip.SetParent(place);
            tip.Position = Vector2.Zero;
        }
    }

    private static bool IsClosed(ItemStargate line) => !BattleKind.Current.Has(BattleTrait.PassesAnyGate)
        && line.dataVo is { } gate && IncClass.checkGateIsNoPass(gate);

    /// <summary>The line from the route's last system to another.</summary>
    private ItemStargate? findGate(int area) =>
        planet_line_config.Between(areaIdVos[^1], area) is { } route ? Chart.findLine(route.Id) : null;

    private void resetRoad()
    {
        areaIdVos = [warWin.fromAreaId];
        isAtGate = false;
        Chart.stellarItemVos.ForEach(card => card.roadImg.Active = false);
        foreach (var line in Chart.gateItemVos)
        {
            line.IsTarget = line == TargetGate;
            line.ShowRoad(null);
        }

        Pin(fromTip, Chart.findStellar(warWin.fromAreaId)?.Node);
        Pin(toTip, TargetGate?.gateBox.Node ?? Chart.findStellar(warWin.toAreaId)?.Node);
        loadAllowLine();
    }

    /// <summary>Goes along a route that was chosen before, as far as it is open.</summary>
    private void Replay(List<int> road)
    {
        foreach (var area in road.TakeWhile(area => !IsComplete && findGate(area) is { } line && !IsClosed(line)))
        {
            chooseStellar(area);
        }
    }

    /// <summary>A click on a stargate of the last system counts for the system behind it.</summary>
    private void ChooseGate(ItemStargate line)
    {
        var route = line.planetLineConfigVo;
        if (IsComplete || route.PositionIn(areaIdVos[^1]) is not null)
        {
            chooseStellar(route.FromAreaId == areaIdVos[^1] ? route.ToAreaId : route.FromAreaId);
        }
    }

    private void chooseStellar(int area)
    {
        if (IsComplete)
        {
            IncClass.tipTextWin(Say.RouteComplete, TipKind.News);
        }
        else if (areaIdVos.Contains(area) || findGate(area) is not { dataVo: not null } line)
        {
            return;
        }
        else if (!IsClosed(line))
        {
            line.ShowRoad(areaIdVos[^1]);
            Chart.findStellar(area)!.roadImg.Active = true;
            areaIdVos.Add(area);
            loadAllowLine();
        }
        else if (Common.userVo.short_guild_info.guild_id < 1)
        {
            IncClass.tipTalkWin(Say.GateClosedWithoutLeague);
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskAttackClosedGate), "@Attack", _ => changeWarToGate(line))
                .IsMoot = () => !IsClosed(line);
        }
    }

    /// <summary>Shows how far the route has come, and lets the ways blink that it can take next.</summary>
    private void loadAllowLine()
    {
        // A stargate is attacked at the end that the fleet reaches first. A rally is joined where it gathers.
        var last = areaIdVos[^1];
        isAtGate = Common.battleType == BattleType.SupportBattle
            ? last == warWin.toAreaId
            : TargetGate?.planetLineConfigVo.PositionIn(last) is not null;
        if (isAtGate)
        {
            TargetGate?.ShowRoad(last, endsAtGate: true);
        }

        var ways = Chart.stellarItemVos.Where(card => !IsComplete && !areaIdVos.Contains(card.Id)).Select(card => findGate(card.Id))
            .ToList();
        Chart.gateItemVos.ForEach(line => line.Blink(ways.Contains(line)));
        confirmBt.Disabled = !IsComplete;
        hintLab.Text = IsComplete
            ? IncClass.Inter(Say.RouteComplete)
            : Game.WordsOf("@Click one neighbouring system after another, up to the flag.");
        roadLab.Text = string.Join(" › ", areaIdVos.Select(area => map_area_config.GetObj(area).Name)) + (IsComplete ? "" : " › …");
    }

    /// <summary>The stargate that is in the way becomes the target. The route so far leads to it.</summary>
    private void changeWarToGate(ItemStargate line)
    {
        if (WarWin.Instance != warWin || !IsShown)
        {
            return;
        }

        var (route, road) = (line.planetLineConfigVo, areaIdVos[1..]);
        var (x, y) = route.PositionIn(areaIdVos[^1])!.Value;
        var gate = new proto_map_info { id = route.Id, sort_id = MapItemSort.StarGate, short_guild_info = line.dataVo!.short_guild_info };
        Common.SetTarget(new(BattleType.Sigle, gate, route.Name) { Place = new(x, y), Area = areaIdVos[^1] });
        warWin.TakeChosenRoad(areaIdVos);
        resetRoad();
        Replay(road);
    }

    private void confirmRoad()
    {
        if (WarWin.Instance == warWin)
        {
            warWin.TakeChosenRoad(areaIdVos);
        }

        closeWin();
    }
}
