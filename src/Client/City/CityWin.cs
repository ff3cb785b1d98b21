/*
 * Builds the home city once, then hides and shows it as the player leaves and returns. OnCreate
 * connects the view, the touch area and the bar; OnStart settles the buildings and towers before
 * it requests their data, since replies are matched against them. CityView moves and scales the
 * city and calls back on each change, which resizes the name plates and fades the names. OnHidden
 * marks the city as away, and only then does initData bring it back.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The home city: its buildings, the towers that float around it, and the wreckage that drifts by. It is made once and only hidden while
/// the player is elsewhere.
/// </summary>
public sealed partial class CityWin : WindowBase, IServerWindow, IResumable
{
    private const double PassageSeconds = 0.45;

    [Child("buildPanel/movePanel")] public readonly Node movePanel = null!;
    [Child("effectPanel")] public readonly Node effectPanel = null!;
    [Child("sky")] private readonly Sprite sky = null!;
    [Child("clickBox")] private readonly TouchArea dragLayer = null!;
    [Child("buildPanel/movePanel/shade")] private readonly Node shade = null!;
    [Child("buildPanel/movePanel/buildButtonList")] private readonly Node buildButtonList = null!;
    [Child("buildPanel/movePanel/buildButtonList/buildButtonGrid")] private readonly Node buildButtonGrid = null!;
    [Child("buildPanel/movePanel/specialShopBt")] private readonly Button specialShopBt = null!;
    [Child("buildPanel/movePanel/wormholeBattleBt")] private readonly Button wormholeBattleBt = null!;
    [Child("buildPanel/movePanel/wreckage{1..10}")] private readonly ItemWreckage[] wreckages = null!;

    /// <summary>What stands on the platform.</summary>
    private static readonly (string Place, short BuildId)[] Places =
    [
        ("coreBox", BuildId.Core), ("exploreBox", BuildId.Story), ("scienceBox", BuildId.Science), ("shipBox", BuildId.RigFactroy),
        ("employBox", BuildId.Employ), ("warBox", BuildId.Dock), ("specialWarehouseBox", BuildId.SpecialWarehouse),
        ("metalBox", BuildId.Metal), ("particleBox", BuildId.Particle), ("metalWarehouseBox", BuildId.MetalWarehouse),
        ("particleWarehouseBox", BuildId.ParticleWarehouse), ("tradingBox", BuildId.Trading), ("defensiveFieldBox", BuildId.CityDef),
        ("marchBt", BuildId.March), ("raidBt", BuildId.Raid), ("arenaBt", BuildId.Arena),
    ];

    private readonly List<Build> buildings = [];
    private readonly List<Build> towers = [];
    /// <summary>
    /// Kept between calls of FadeNames, which runs at each move of the view and clears it first.
    /// </summary>
    private readonly List<SKRect> covered = [];
    /// <summary>
    /// What must grow as the city shrinks, so that names stay readable; empty until Settle.
    /// </summary>
    private Node[] plates = [];
    private bool isAway;
    private CityView view = null!;

    public static CityWin? Instance => Windows.Find<CityWin>();

    /// <summary>The shipyard, for windows that are opened without a building.</summary>
    public Build shipBox => Find(BuildId.RigFactroy)!;

    /// <summary>They float beside the city.</summary>
    private Node[] Ships => [specialShopBt.Node, wormholeBattleBt.Node];

    /// <summary>The player comes back from another scene.</summary>
    public void initData()
    {
        // Does nothing unless the city has been hidden before and a player is known; the first
        // opening is left to OnStart.
        if (!isAway || Common.userId == 0)
        {
            return;
        }

        isAway = false;
        // Must come before refreshData, as requestData ignores replies while the node is hidden.
        Node.Active = true;
        SoundAction.PlayMusic("city");
        view.Arrive(PassageSeconds);
        IncClass.getFunList();
        if (Common.battleType == BattleType.March)
        {
            Main.Open<MarchWin>();
        }

        refreshData();
    }

    /// <summary>Plays the zoom out that leads to the map.</summary>
    public void leaveForMap(Action then)
    {
        // Closing the bar may set the view gliding home, so it comes before Leave, which stops any
        // glide.
        hideBuildButtonList();
        SkyBox.Prepare(Stage.Pictures);
        view.Leave(PassageSeconds, then);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.MoveFirst();
        // The view must exist before the handlers below, which use it.
        view = Node.GetOrAdd<CityView>();
        Node.GetOrAdd<Panel>();
        movePanel.GetOrAdd<Panel>();
        Stage.Resized += FitLayer;
        dragLayer.Click = _ => hideBuildButtonList();
        // Reads the field at each call, so the plates that Settle collects later are scaled too.
        view.Scaled = growth => Array.ForEach(plates, plate => plate.Scale = new Vector2(growth));
        view.Moved = FadeNames;
        FitLayer();
        BindFunctions();
        buildButtonList.Active = false;
    }

    protected override void OnStart()
    {
        SoundAction.PlayMusic("city");
        SoundAction.Prepare(SoundName.GetItemSound, SoundName.NewRig, SoundName.EmployHeroSuccess, SoundName.lvUpTip);
        Stage.Pictures.PrepareAhead(
        [
            .. SkyBox.PicturesOf(Common.userVo.my_area_id), .. ComingPictures.Windows,
            .. ComingPictures.BattlesIn(Common.userVo.my_area_id), CivilizationMapStellarWin.SkyPicture,
        ]);
        Settle();
        IncClass.getFunList();
        IncClass.refreshRedPoint();
        ShowOverlay();
        // The map's list is requested only if none is there yet; ShowOwnCity looks for the
        // player's city in it.
        if (Common.mapDataVo is null)
        {
            IncClass.getMapResList();
        }

        Net.send(Protocol.send_get_user_atk_info.Id);
        refreshData();
    }

    protected override void OnHidden() => isAway = true;

    protected override void OnDestroy()
    {
        // Undoes the subscription of OnCreate; otherwise the stage would go on calling a destroyed
        // window.
        Stage.Resized -= FitLayer;
        base.OnDestroy();
    }

    private void Settle()
    {
        foreach (var (place, buildId) in Places)
        {
            var build = movePanel.Find(place)!.GetOrAdd<Build>();
            build.Settle(build_config.GetObj(buildId));
            // openWin goes by the node's name, so a gate hands over its own node, named as in
            // Gates, instead of the one clicked.
            build.buildBt.Click = build.IsGate ? _ => openWin(build.Node) : openBuildButtonGroup;
            // Gates start hidden, the other buildings shown.
            build.Node.Active = !build.IsGate;
            buildings.Add(build);
        }

        foreach (var row in build_posi_config.GetList())
        {
            // A row without a node in the scene gets no tower.
            if (movePanel.Find($"fortress{row.Id}") is { } place)
            {
                var tower = place.GetOrAdd<Build>();
                tower.clearData(row);
                tower.buildBt.Click = openFortressWin;
                // Shown by FillBuilding once the CityDef building has a level.
                place.Active = false;
                towers.Add(tower);
            }
        }

        foreach (var ship in Ships)
        {
            // The plate follows the name's length: a text 84 wide gets a plate of 100.
            ship.Find<Sprite>("nameBg")!.Width = ship.Find<Label>("nameLab")!.TextSize.X + 16;
        }

        plates = [
            .. buildings.Concat(towers).SelectMany(build => build.Plates),
            .. Ships.SelectMany(ship => new[] { ship.Find("nameBg")!, ship.Find("nameLab")! }),
        ];
        // Earlier calls of Scaled found no plates, so the present scale is applied once more now
        // that they are collected.
        view.Refit();
        Common.allBuildItemVos = [.. buildings];
        Common.allFortressBuildItemVos = [.. towers];
    }

    /// <summary>
    /// Takes away the names that would run into each other from afar, be read with the buttons of an open bar, or look out from under the
    /// overlay.
    /// </summary>
    internal void FadeNames()
    {
        const float NamesGone = 0.65f, NamesSeen = 0.8f;
        // Names fade with the scale: none at 0.65 or below, half at 0.725, full from 0.8.
        var opacity = Math.Clamp((view.Scale - NamesGone) / (NamesSeen - NamesGone), 0, 1);
        covered.Clear();
        SysWin.Instance?.AddCovered(covered);
        foreach (var build in buildings.Concat(towers))
        {
            // With the bar open only the name of its building stays; around the merchant's ship
            // nowBuild is null, so all of these go. Towers ignore the scale: their names are
            // either full or gone.
            var isGone = (buildButtonList.Active && build != nowBuild) || covered.Exists(build.NameBox.IntersectsWith);
            build.FadeName(isGone ? 0 : build.IsTowerPlace ? 1 : opacity);
        }

        foreach (var ship in Ships)
        {
            // Ships go by lit, as they are never nowBuild. OpenBar therefore calls Light before
            // FadeNames.
            ship.Find("nameBg")!.Alpha = ship.Find("nameLab")!.Alpha = buildButtonList.Active && ship != lit ? 0 : 1;
        }
    }

    /// <summary>
    /// Looks by the configured buildId, not the player's own id; null if no such building stands on
    /// the platform.
    /// </summary>
    private Build? Find(int buildId) => buildings.Find(build => build.buildId == buildId);

    private void ShowOverlay()
    {
        Common.areaName = map_area_config.GetObj(Common.userVo.my_area_id).Name;
        if (!Windows.IsOpen(WinName.SysWin))
        {
            Main.Open<SysWin>();
            // Keeps the overlay just above the city.
            SysWin.Instance?.Node.Order = Node.Order + 1;
        }

        FitView();
    }

    private void FitView()
    {
        // FitLayer posts this for later, and the window may be gone by then. Without an overlay
        // the whole touch area counts as free.
        if (Alive)
        {
            view.Fit(SysWin.Instance?.Free ?? dragLayer.Box);
        }
    }

    /// <summary>The sky and the touch area fill a screen of any size.</summary>
    private void FitLayer()
    {
        const float SkyWidth = 1500, SkyHeight = 840;
        var size = Stage.Size;
        // The box lies around the middle of the screen, so it starts at minus half the size.
        dragLayer.OwnBox = SKRect.Create(-size.X / 2, -size.Y / 2, size.X, size.Y);
        // The larger ratio wins, so no edge stays bare: 1500 by 1050 gives 1 and 1.25, so the sky
        // grows to 1.25. It never shrinks below 1.
        sky.Node.Scale = new Vector2(MathF.Max(1, MathF.Max(size.X / SkyWidth, size.Y / SkyHeight)));

        // The overlay must have found its new place.
        Stage.PostLast(FitView);
    }
}
