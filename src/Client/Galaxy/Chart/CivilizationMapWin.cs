/*
 * Runs the galaxy map window from its first request to the replies that fill it. OnCreate builds
 * the chart and wires its clicks; OnStart asks the server for systems and exploration, and
 * requestData sends each reply to its handler. getMapList gives the cards their data, after which
 * a system can be chosen; clickChoose then asks for its details. _showType holds the current view,
 * and ShowView applies it to all cards and routes. Ids left in Common ask the window to choose
 * something on opening; refreshData acts on them once the matching data is there.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The galaxy map: all star systems and their routes in one of three views, with a panel about the chosen system or stargate.
/// </summary>
public sealed partial class CivilizationMapWin : BaseUI, IServerWindow, IRefreshable
{
    private const double SlideSeconds = 0.6;

    /// <summary>
    /// ShowView looks the current view up here and throws if it has no entry, so _showType may only
    /// hold these views. changeInfo also takes the length of its cycle from the count.
    /// </summary>
    private static readonly Dictionary<ChartView, int> ViewNames = new()
    {
        [ChartView.Bosses] = Say.ChartGiants, [ChartView.Leagues] = Say.ChartLeagues, [ChartView.Discoveries] = Say.ChartDiscoveries,
    };

    [Child("AnchorCenter/stellarBox")] private readonly Node stellarBox = null!;
    [Child("AnchorTop/viewChangeBox/leftBt")] private readonly Button leftBt = null!;
    [Child("AnchorTop/viewChangeBox/rightBt")] private readonly Button rightBt = null!;
    [Child("AnchorTop/viewChangeBox/changeBt")] private readonly Button changeBt = null!;
    [Child("AnchorBottomRight/randomTransferBt")] private readonly Button randomTransferBt = null!;
    [Child("AnchorBottomRight/randomTransferBt/nameLab")] private readonly Label transferNameLab = null!;
    [Child("AnchorBottomRight/randomTransferBt/numLab")] private readonly Label numLab = null!;
    [Child("AnchorBottomLeft/iconBox/listBox/moveBox")] private readonly Node btMoveBox = null!;
    [Child("AnchorBottomLeft/iconBox/btBox/openBt")] private readonly Button btOpenBt = null!;
    [Child("AnchorBottomLeft/iconBox/btBox/closeBt")] private readonly Button btCloseBt = null!;

    private ChartView _showType = ChartView.Bosses;
    private ChosenRing chooseImg = null!;

    public static CivilizationMapWin? Instance => Windows.Find<CivilizationMapWin>();

    public Shown Shows => Shown.Values | Shown.Bag;

    public CivilizationMapStellarWin Layer { get; private set; } = null!;

    public ItemStellar? nowChooseStellar { get; private set; }

    public ItemStargate? nowChooseStargate { get; private set; }

    private StarChart Chart => Layer.Chart;

    private static Goods JumpItem => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.RandomMoveCity);

    /// <summary>Also chooses the planet or the stargate that an opener has asked for, as soon as the server has told of it.</summary>
    public void refreshData()
    {
        transferNameLab.Text = JumpItem._name;
        numLab.Text = $"x{Figures.Short(JumpItem._nowNum)}";
        // A value above zero is a view wanted by an opener. It is cleared after one use, so that
        // later refreshes leave the player's own switching alone.
        if (Common.autoOpenMapType > 0)
        {
            _showType = (ChartView)Common.autoOpenMapType;
            Common.autoOpenMapType = 0;
        }

        ShowView();
        // OnStart calls this before any system has its data. The id is then kept, and the call
        // from getMapList tries again. Clearing it before clickChoose makes the choice happen once
        // only.
        if (planet_config.Find(Common.autoOpenMapManorPlanetId) is { } planet
            && Chart.findStellar(planet.Map_Area_Id) is { dataVo: not null } card)
        {
            Common.autoOpenMapManorPlanetId = 0;
            clickChoose(card);
        }

        if (Chart.findLine(Common.autoOpenMapStargateId) is { dataVo: not null } line)
        {
            Common.autoOpenMapStargateId = 0;
            showStargateInfo(line);
        }
    }

    /// <summary>
    /// Notes the planet and the stargate of which the player is lord, for their windows. A choice on the map overrules it.
    /// </summary>
    public static void PreferOwnHoldings()
    {
        var user = Common.userVo;
        // An id of zero or less means no holding, and the noted id then stays as it was.
        if (user.map_area_id > 0 && planet_config.OfArea(user.map_area_id) is { } planet)
        {
            Common.autoOpenManorPlanetId = planet.Id;
        }

        if (user.planet_line_id > 0)
        {
            Common.autoOpenStargateId = user.planet_line_id;
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_planet_area_list reply:
                getMapList(reply);
                break;
            case recv_get_explore_info reply:
                MarkRewards(reply.area_list);
                break;
            case recv_get_area_detailed_info reply:
                getMapInfo(reply);
                break;
            // The pattern also demands an area: a reply of this type whose area_info is null goes
            // on to IncClass.getResult.
            case recv_ref_planet_area_list { area_info: { } area }:
                refreshMapItem(area);
                break;
            case recv_receive_unlock_goods reply:
                UnlockTasks.rewardBack(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        // Wishes that were never met are dropped, or the next opening would choose something
        // nobody asked for.
        Common.autoOpenMapManorPlanetId = 0;
        Common.autoOpenMapStargateId = 0;
        if (!Windows.IsOpen(WinName.ChooseRoadWin))
        {
            Net.send(send_out_map_area.Id);
        }
    }

    /// <summary>The red point that leads here is lit by rewards of the exploration.</summary>
    internal void MarkRewards(List<proto_explore_area_info> areas)
    {
        // Goes over all the cards rather than the reply, so a system that the reply leaves out
        // loses its mark.
        foreach (var card in Chart.stellarItemVos)
        {
            card.HasReward = areas.Exists(area => area.area_id == card.Id && ItemStarExplorationWinStarList.HasReward(area));
        }

        ShowView();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Chart reads through Layer, so this must come before the lines below. The cards and
        // routes must exist once Create returns, because their clicks are attached just here.
        Layer = Stage.Layouts.Create<CivilizationMapStellarWin>(stellarBox);
        Layer.dragBox.Click = _ => showBoxMovie(null);
        Chart.stellarItemVos.ForEach(card => card.thisPic.Click = _ => clickChoose(card));
        Chart.gateItemVos.ForEach(line => line.gateBox.Click = _ => showStargateInfo(line));
        // One hidden ring serves the whole chart. Mark moves it from node to node, so no two
        // things are marked at once.
        chooseImg = new Node("chooseImg", Chart.Node) { Active = false }.Add<ChosenRing>();
        chooseImg.Colour = Colours.Cyan;
        leftBt.Click = _ => changeInfo(-1);
        rightBt.Click = changeBt.Click = _ => changeInfo(1);
        randomTransferBt.Click = _ => randomTransfer();
        btOpenBt.Click = btCloseBt.Click = _ => closeOpen();
        BindPanels();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // The chart stays faint until getMapList fades it in with the holders known.
        Chart.Node.Alpha = 0.1f;
        Net.send(send_get_planet_area_list.Id);
        Net.send(send_get_explore_info.Id);
        refreshData();
    }

    /// <summary>It leads to an ordinary system, such as the first of them.</summary>
    private static void randomTransfer()
    {
        // The jump's target is not known here, so the first Fight system in the table stands for
        // it in the check. First throws if the table has none.
        if (IncClass.MayMoveCity(map_area_config.GetList().First(area => area.Area_Sort == AreaSort.Fight).Id))
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskRandomJump, JumpItem._name), "@Use", _ => Instance?.useItem());
        }
    }

    /// <summary>The question whether to buy the item needs the place of the one before.</summary>
    private void useItem()
    {
        // Asks again every 0.2 seconds until ConfirmWin has closed, and only then goes on to use
        // the item.
        if (Windows.IsOpen(nameof(ConfirmWin)))
        {
            Later(0.2, useItem);
            return;
        }

        IncClass.useOrBuy(JumpItem, 1, "", () => Net.send(new send_use_goods { goods_id = GoodsIdEum.RandomMoveCity, num = 1 }));
    }

    private void closeOpen()
    {
        btMoveBox.Active = btCloseBt.Node.Active = !btMoveBox.Active;
        btOpenBt.Node.Active = !btMoveBox.Active;
        btMoveBox.Alpha = 0;
        btMoveBox.FadeTo(1, 0.15);
    }

    private void getMapList(recv_get_planet_area_list reply)
    {
        // Ships and bosses are set before showAreas, because that redraws each card from them. A
        // system without either gets false and 0, which clears older signs.
        foreach (var card in Chart.stellarItemVos)
        {
            card.isHaveMyShip = reply.mission_list.Exists(mission => mission.map_area_id == card.Id);
            card.bossNum = reply.active_map_goods_list.Count(boss => boss.map_area_id == card.Id);
        }

        Chart.showAreas(reply.area_list);
        Chart.Node.FadeTo(1, SlideSeconds);
        // Marks where the player is, but only while no panel is open, since the ring then belongs
        // to what was chosen. With the Map window shown, that is the area viewed there, otherwise
        // the player's own.
        if (nowPanel is null && Chart.findStellar(IncClass.isShown(WinName.Map) ? Common.mapAreaId : Common.userVo.my_area_id) is { } here)
        {
            Mark(here.Node);
        }

        // Must follow showAreas: only now do the cards have the data that a waiting choice needs.
        refreshData();
        RenewPanel();
    }

    private void refreshMapItem(proto_area_info area)
    {
        Chart.showAreas([area]);
        // An area's data also carries stargates, so an open stargate panel is renewed whichever
        // area comes. Otherwise only the chosen system's own update matters.
        if (nowPanel == stargateBox.Node || nowChooseStellar?.Id == area.area_id)
        {
            RenewPanel();
        }
    }

    /// <param name="step">To the next view or the one before.</param>
    private void changeInfo(int step)
    {
        // Views are numbered from 1, so the sum runs from 0 and 1 is added back. Adding the count
        // keeps it from going negative: from view 1 a step of -1 gives (0 - 1 + 3) % 3 + 1 = 3,
        // and from view 3 a step of 1 gives 6 % 3 + 1 = 1.
        _showType = (ChartView)((((int)_showType - 1 + step + ViewNames.Count) % ViewNames.Count) + 1);
        ShowView();
        if (nowPanel == manorBox.Node)
        {
            manorBox.showInfo(_showType);
        }
    }

    private void ShowView()
    {
        changeBt.Text = IncClass.Inter(ViewNames[_showType]);
        Chart.stellarItemVos.ForEach(card => card.Show(_showType));
        Chart.gateItemVos.ForEach(line => line.Show(_showType));
        Chart.territories.Node.FadeTo(_showType == ChartView.Leagues ? 1 : 0.4f, SlideSeconds);
    }

    private void clickChoose(ItemStellar card)
    {
        // Without data there is nothing to show, so the earlier choice and the ring stay as they
        // are.
        if (card.dataVo is null)
        {
            IncClass.tipWin(Say.SystemUnknown);
            return;
        }

        nowChooseStellar = card;
        isJustChosen = true;
        Mark(card.Node);
        // The choice is already noted when this is sent; requestData hands the details that come
        // back to getMapInfo.
        Net.send(new send_get_area_detailed_info_new { map_area_id = card.Id, is_index = IncClass.checkIsIndexArea(card.Id) });
    }

    private void Mark(Node thing, float size = 66)
    {
        chooseImg.Node.SetParent(thing);
        chooseImg.Node.MoveFirst();
        chooseImg.Node.Position = Vector2.Zero;
        chooseImg.Node.Active = true;
        chooseImg.Size = new(size);
    }
}
