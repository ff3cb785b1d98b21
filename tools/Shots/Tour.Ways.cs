using System.Numerics;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;

namespace Voidrim.Shots;

/// <summary>The ways that players walk to windows, by clicks alone. They begin in the city, unless the scene has entered the map.</summary>
internal abstract partial class Tour
{
    protected const string Ground = "Main/CityWin/buildPanel/movePanel";
    protected const string Ring = "Main/Map/mainLayer/mapItemActBox";
    protected const int CampSystem = 3;

    /// <summary>Comes in through the login's windows, as a visitor of a server that is set up otherwise.</summary>
    protected void FromLogin(ServerSettings settings)
    {
        Restart(settings: settings);
        Click(Control(WinName.LoginWin, "guestBt"));
        Click(GameDriver.Yes);
        WaitForScene();
    }

    /// <summary>Clicks a button of the overlay: "bagBt".</summary>
    protected void FromOverlay(string button)
    {
        EnterUnlessInView();
        var node = Control(WinName.SysWin, button);
        if (node.GetAbove<FunctionPanel>() is not null && SysWin.Instance!.arrowLeftBt.IsShown)
        {
            Click(SysWin.Instance.arrowLeftBt.Node);
        }

        Click(node);
    }

    /// <summary>Clicks a building and one of the buttons around it.</summary>
    /// <param name="place">As the city's layout names it: "coreBox".</param>
    protected void FromBuilding(string place, string button)
    {
        FromCity(place);
        Click($"{Ground}/buildButtonList/buildButtonGrid/{button}");
    }

    /// <summary>Drags a building, a gate or the merchant's ship into view, and clicks it.</summary>
    protected void FromCity(string place)
    {
        EnterUnlessInView();
        var node = Driver.Get($"{Ground}/{place}");
        Driver.Drag(Vector2.Zero, -node.WorldPosition, rest: 0.2);
        Click(node.Find("buildBt") ?? node);
    }

    /// <summary>Clicks an entry in the hall of the player's league.</summary>
    protected void FromLeague(string entry)
    {
        FromOverlay("leagueBt");
        Click(Control(WinName.LeagueWin, entry));
    }

    /// <summary>Goes to an event that the calendar shows as running.</summary>
    protected void FromCalendar(int kind)
    {
        FromOverlay("activeOpenBt");
        Click(Rows<ItemActiveCenterList>(WinName.ActiveCenterWin).First(row => row.dataVo.type == kind).Node);
        Click(Control(WinName.ActiveCenterWin, "gotoBt"));
    }

    /// <summary>Clicks a thing on the map, in whatever system, and one of the buttons around it.</summary>
    protected void FromRing(MapThing thing, string button = "lookArmyBt")
    {
        LookAt(thing.Area, thing.X, thing.Y);
        Driver.Run(3);
        Click(Map.Instance!.selectMapItem(thing.Id, thing.Sort)!.movieTexture.Node);
        Click($"{Ring}/{button}");
    }

    /// <summary>Brings a point of the map into view, by a place that the player has saved.</summary>
    protected void LookAt(int area, int x, int y)
    {
        EnterUnlessInView(WinName.Map);
        var place = new proto_record_posi_info
        {
            map_area_id = area, x = x / Common.MapGridWidth, y = y / Common.MapGridHeight, info = "There", icon = 1,
        };
        OnServer((world, player) => world.Module<Bookmarks>().Handle(player, new send_edit_record_posi { record_posi_info = place }));
        FromOverlay("collectBt");
        Click(Rows<ItemPositionListWinPositionList>(WinName.PositionListWin)
            .First(row => row.Node.Find<Label>("positionNameLab")!.Text == place.info).Node);
    }

    /// <summary>The first thing of a kind in a star system, as the server knows it.</summary>
    protected MapThing ThingIn(int area, short sort, long? id = null)
    {
        MapThing thing = null!;
        OnServer((world, _) => thing = world.Module<StarSystems>().Of(area).First(one => one.Sort == sort && one.Id == (id ?? one.Id)));
        return thing;
    }

    /// <summary>Moves the city out of the starter system, and hears the welcome.</summary>
    protected void MoveTo(int area)
    {
        OnServer((world, player) => world.Module<Cities>().Resettle(player, area));
        Driver.Run(2);
        HearNews();
    }

    /// <summary>Lets the news of new features pass, and clicks away who speaks. Either may have waited for the other.</summary>
    protected void HearNews()
    {
        while (Windows.IsOpen(WinName.UnlockFunWin) || IncClass.isShown(WinName.TalkWin))
        {
            if (IncClass.isShown(WinName.TalkWin))
            {
                Click("Main/TalkWin/AnchorCenter/clickBox");
            }

            Driver.WaitUntil(() => !Windows.IsOpen(WinName.UnlockFunWin), "the news of the features to pass");
            Driver.Run(1);
        }
    }

    protected void Press(Key key)
    {
        Driver.Press(key);
        Driver.Run(1);
    }

    /// <summary>The first control of a name that a window shows.</summary>
    protected Node Control(string window, string name) =>
        Rows<TouchArea>(window).FirstOrDefault(area => area.Node.Name == name)?.Node
            ?? throw new DriverException($"{window} shows no {name}");

    protected IEnumerable<T> Rows<T>(string window)
        where T : Component => Driver.Get($"Main/{window}").AllBelow<T>().Where(row => row.IsShown);

    private void EnterUnlessInView(string view = WinName.City)
    {
        if (!isInView)
        {
            Enter(view);
        }
    }
}
