/*
 * Follows leads of many kinds, from ways to goods and tasks to lit buttons, places and events, and
 * looks at where the player ends up. Begin prepares a player on the server and logs in again;
 * Follow then clears the screen, performs one lead and waits for HasArrived or for the caller's
 * own check. Failures are gathered in deadEnds instead of stopping the test, so one run names them
 * all in the final assertion. Three further tests look closely at the frame and at the windows a
 * lead leaves behind.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// A player who follows a lead in the ordinary world arrives where the thing can be done, or learns what is missing for it. A click after
/// which nothing happens, or after which the game only says no, is a dead end.
/// </summary>
public sealed partial class LeadTests : Errand
{
    /// <summary>A star system without the first outlaws and fields.</summary>
    private const int Candlemere = 8;

    /// <summary>
    /// Seconds of game time that a lead may take before it counts as going nowhere, looked at in
    /// steps of 0.5, which makes twelve at most.
    /// </summary>
    private const double Patience = 6;

    /// <summary>Texts that refuse without a reason.</summary>
    private static readonly int[] Vague = [Say.NotReachedYet, Say.WayClosed, Say.NotPossibleNow, Say.WrongInput, Say.NothingNearby];

    /// <summary>
    /// Windows that say nothing about arrival, because they are the background or come up by
    /// themselves. Tips are among them and are judged separately.
    /// </summary>
    private static readonly string[] Scenes =
        [WinName.CityWin, WinName.Map, WinName.SysWin, WinName.WordTipWin, WinName.LoadingWin, WinName.NewGuideWin];

    /// <summary>
    /// Filled by Follow and the tests. The test framework makes a new instance for each case, so it
    /// starts empty.
    /// </summary>
    private readonly List<string> deadEnds = [];

    [Theory]
    [InlineData(0, false)]
    [InlineData(6, false)]
    [InlineData(12, true)]
    public void No_lead_is_a_dead_end(int centre, bool isSettled)
    {
        Begin(centre, isSettled);
        // The first way found of each type stands for all of that type, together with the goods it
        // was listed for.
        foreach (var (way, goods) in Ways())
        {
            Follow($"way {way.Type}, {way.Text}", () => WayGuide.Go(way, goods));
        }

        // Tasks are cut down to one per sort, with a separate one where no tool is named, as that
        // may lead elsewhere. False sorts before true, so talks come last.
        foreach (var task in task_config.GetList().Where(IsGone).DistinctBy(task => (task.Task_SortId, task.Tool == 0))
            .OrderBy(task => task.Task_SortId == TaskSort.Talk))
        {
            Follow($"task {task.Id}, {task.StrInfo}", () => IncClass.gotoTask(task.Task_SortId, task.Tool, task.Id));
        }

        foreach (var button in LitButtons())
        {
            var name = button.Node.Name;
            Follow($"{name} of the overlay", () => button.Click!(button.Node));
            // Follow accepts a tip with a reason, but that is not enough for a feature already
            // announced as open: here a window must have come up.
            if (IsOpen(name) && !GameDriver.AllWindows.Except(Scenes).Any(IncClass.isShown))
            {
                deadEnds.Add($"{name} belongs to an open feature, and says: {Tip}");
            }
        }

        foreach (var place in LitPlaces())
        {
            Follow($"red point of {place}", () => Enter(place));
        }

        Assert.True(deadEnds.Count == 0, string.Join('\n', deadEnds));
    }

    [Theory]
    [InlineData(6, false)]
    [InlineData(12, true)]
    public void An_event_that_is_called_open_lets_the_player_in(int centre, bool isSettled)
    {
        Begin(centre, isSettled);
        // A copy is walked through, since following an event lets the game run and the list may
        // change meanwhile.
        foreach (var entry in Common.activeList.Where(ItemActiveCenterList.IsRunning).ToList())
        {
            var name = active_remind_type_config.GetObj(entry.type).Name;
            // Set inside the lead and read after it, because the row with the label is gone once
            // another window has taken over.
            var state = "";
            Follow(name, () =>
            {
                Driver.OpenWindow<ActiveCenterWin>();
                var list = Driver.Get("Main/ActiveCenterWin").AllBelow<ItemActiveCenterList>();
                var row = list.First(row => row.dataVo.type == entry.type);
                state = row.Node.Find<Label>("stateLab")!.Text;
                row.Node.Get<TouchArea>()!.Click!(row.Node);
                // Not every event has a button to go on; where it is missing, the click on the row
                // has to be enough.
                if (Driver.Find("Main/ActiveCenterWin/AnchorCenter/infoBox/gotoBt") is { IsShown: true } go)
                {
                    go.Get<TouchArea>()!.Click!(go);
                }
            });
            // An event labelled as open may not answer with a tip at all, not even one that gives
            // a reason.
            if (state == IncClass.Inter(Say.OpenNow) && Driver.Find("Main/WordTipWin") is { IsShown: true })
            {
                deadEnds.Add($"{name} is called open, and says: {Tip}");
            }
        }

        Assert.True(deadEnds.Count == 0, string.Join('\n', deadEnds));
    }

    [Fact]
    public void The_frame_on_an_upgrade_points_once_and_at_one_building()
    {
        const string Upgrade = "Main/CityWin/buildPanel/movePanel/buildButtonList/buildButtonGrid/lvUpBt";
        // The frame is found by its node's name directly below the upgrade button, so it tells
        // whether this one button is framed.
        bool IsFramed() => Driver.Get(Upgrade).Find(nameof(ClickFrame)) is not null;
        void Open(short building)
        {
            CityWin.Instance!.showBuilding(building);
            Driver.Run(0.5);
        }

        Begin(centre: 3, isSettled: false);
        IncClass.gotoTask(TaskSort.RaiseBuilding, BuildId.Metal, 0);
        Driver.Run(0.5);
        Assert.True(IsFramed());

        // The bar with the upgrade button is shared by the buildings, so opening another one must
        // take the frame off. Returning to the first must not bring it back, as the lead has been
        // used up.
        Open(BuildId.RigFactroy);
        Assert.False(IsFramed());

        Open(BuildId.Metal);
        Assert.False(IsFramed());
    }

    [Fact]
    public void A_lead_from_the_map_to_something_in_the_city_ends_at_it_and_only_once()
    {
        Begin(centre: 3, isSettled: false);
        Action[] leads = [() => IncClass.gotoTask(TaskSort.Harvest, 0, 0), () => IncClass.gotoBuildUp(BuildId.MetalWarehouse)];
        foreach (var lead in leads)
        {
            SysWin.Instance!.goMap(null);
            // The lead must start on a fully loaded map, or the change of scene back to the city
            // would not be tested.
            Driver.WaitUntil(() => IncClass.isShown(WinName.Map) && !Driver.IsLoading, "the map", 20);
            lead();

            // The map has just got what lies there, and opens what waits for it.
            IncClass.autoOpenWin();
            Driver.WaitUntil(() => GameDriver.Main.Node.AllBelow<ClickFrame>().Any(frame => frame.IsShown), "a frame", 20);
        }

        // A plot has no menu that would end the lead.
        OnServer(player => player.Get<CityState>().Of(BuildId.Employ).Level = 0);
        CityWin.Instance!.refreshData();
        Driver.Run(1);
        IncClass.gotoTask(TaskSort.Recruit, 0, 0);
        Driver.Run(1);
        CityWin.Instance.hideBuildButtonList();
        Driver.Run(2);
        // The panel's position is taken after the lead has ended. A lead still pending would move
        // the city again at the next refresh, so the position must stay the same.
        var home = CityWin.Instance.movePanel.Position;
        CityWin.Instance.refreshData();
        Driver.Run(1);
        Assert.Equal(home, CityWin.Instance.movePanel.Position);
    }

    /// <summary>Captains are often looked at over another window.</summary>
    [Fact]
    public void A_lead_to_a_building_leaves_nothing_over_it()
    {
        Begin(centre: 7, isSettled: false);
        Driver.OpenWindow<StoryWin>();
        // The captains' window lies over the story window, so closing the top one alone would
        // still leave something over the building.
        Driver.OpenWindow<HeroWin>();
        Driver.Run(1);
        IncClass.openBuildLvBox(BuildSort.Employ);
        Driver.Run(1);
        // The building's bar has to be offered, and neither of the two windows may remain.
        Assert.Equal((true, false), (CityWin.Instance!.IsOffering, Windows.IsOpen(WinName.StoryWin) || Windows.IsOpen(WinName.HeroWin)));
    }

    /// <summary>One way of each kind.</summary>
    private static List<(GetWay Way, Goods Goods)> Ways() =>
    [
        .. item_config.GetList().Select(row => (Sort: GoodsSort.Item, row.Id, row.Way))
            .Concat(material_config.GetList().Select(row => (Sort: GoodsSort.Material, row.Id, row.Way)))
            .Concat(goods_sort_config.GetList().Select(row => (Sort: (sbyte)row.Id, Id: 0, row.Way)))
            .SelectMany(row => GetWay.Read(row.Way).Select(way => (way, IncClass.getGoodsVo(row.Sort, (short)row.Id))))
            .DistinctBy(entry => entry.way.Type),
    ];

    /// <summary>Errands and events are worked on where they are listed.</summary>
    private static bool IsGone(task_config task) =>
        task.Task_TypeId is not (TaskType.Interior or TaskType.LeagueInterior or TaskType.Event);

    /// <summary>
    /// Prepares the player that a test needs. A centre of 0 leaves the new city as it is, a higher
    /// one fills it with buildings to match; a settled player also moves to another star system and
    /// joins the first league.
    /// </summary>
    private void Begin(int centre, bool isSettled)
    {
        Driver = new GameDriver(settings: new ServerSettings());
        Driver.Enter();
        OnServer(player =>
        {
            if (centre > 0)
            {
                player.World.Module<Buildings>().Fill(player, centre);
            }

            if (isSettled)
            {
                player.World.Module<Cities>().Resettle(player, Candlemere);
                player.World.Module<Leagues>().Join(player, player.World.Module<Leagues>().All.First());
            }
        });

        // After a new login nothing announces what has opened.
        IncClass.returnLoginWin(false);
        // The server's changes come before this second login, so the client starts from the
        // finished state. The tests then wait for the calendar, because the events are read from
        // it.
        Driver.Run(1);
        Driver.Enter();
        Driver.OpenCity();
        Driver.WaitUntil(() => Common.activeList.Count > 0, "the calendar");
    }

    /// <summary>Follows a lead from the city, and notes if it ends nowhere.</summary>
    private void Follow(string lead, Action follow, Func<bool>? hasArrived = null)
    {
        hasArrived ??= HasArrived;
        // Everything is cleared first, so whatever is found afterwards must come from this lead.
        ClearScreen();
        follow();
        // The check comes before each wait, so a lead that arrives at once costs no time.
        for (var waited = 0.0; waited < Patience && !hasArrived(); waited += 0.5)
        {
            Driver.Run(0.5);
        }

        if (!hasArrived())
        {
            // A lead fails in two ways: nothing has come up within the time allowed, or the tip
            // that came up is one of the vague refusals.
            deadEnds.Add($"{lead}: nothing happens");
        }
        else if (Driver.Find("Main/WordTipWin") is { IsShown: true } && Vague.Select(IncClass.Inter).Contains(Tip))
        {
            deadEnds.Add($"{lead}: {Tip}");
        }
    }

    private void ClearScreen()
    {
        Driver.WaitUntil(() => !Driver.IsLoading, "the scene", 20);
        Driver.Run(0.5);
        IncClass.closeAllWin();
        // Leaves the background windows open. The tip is among those kept out by Except and is
        // added again, since an old one would pass for an answer to the next lead.
        Windows.Close([.. GameDriver.AllWindows.Except(Scenes), WinName.WordTipWin]);
        if (!IncClass.isShown(WinName.CityWin))
        {
            SysWin.Instance!.goCity(null);
        }

        Driver.WaitUntil(() => IncClass.isShown(WinName.CityWin) && !Driver.IsLoading, "the city", 20);
        // The frames are copied to a list first, as destroying them changes the tree being
        // searched. One left over would count as arrival.
        foreach (var frame in GameDriver.Main.Node.AllBelow<ClickFrame>().ToList())
        {
            frame.Node.DestroyNow();
        }

        // An open bar belongs to the building visited last, so it is put away before the next
        // lead.
        CityWin.Instance!.hideBuildButtonList();
        Driver.Run(0.5);
    }

    /// <summary>A window, a frame around what to press, words, or a thing on the map.</summary>
    private bool HasArrived() =>
        GameDriver.AllWindows.Except(Scenes).Any(IncClass.isShown)
        || GameDriver.Main.Node.AllBelow<ClickFrame>().Any(frame => frame.IsShown)
        || Driver.Find("Main/WordTipWin") is { IsShown: true }
        || Map.Instance?.nowMapItem is not null;
}
