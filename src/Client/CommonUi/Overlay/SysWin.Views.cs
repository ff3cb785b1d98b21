using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The way between city and map, and what the map writes on the overlay.</summary>
public sealed partial class SysWin
{
    [Child("AnchorTopRight/cityBt")] private readonly Button cityBt = null!;
    [Child("AnchorTopRight/mapBt")] private readonly Button mapBt = null!;
    [Child("AnchorTopRight/coordinateLab")] private readonly Label locationNumLab = null!;
    [Child("AnchorTopRight/locationArrowBt")] private readonly Button locationArrowBt = null!;
    [Child("AnchorTopRight/locationArrowBt/arrowImg")] private readonly Node arrowImg = null!;
    [Child("AnchorTopRight/locationArrowBt/arrowNum")] private readonly Label arrowNum = null!;
    [Child("AnchorBottom/moveTipsBox")] private readonly Node moveTipsBox = null!;
    [Child("AnchorBottom/moveTipsBox/moveTipsLab")] private readonly Label moveTipsLab = null!;
    [Child("AnchorBottomRight/functionBox")] private readonly FunctionPanel functionList = null!;
    [Child("AnchorBottomRight/arrowLeftBt")] public readonly Button arrowLeftBt = null!;
    [Child("AnchorBottomRight/arrowLeftBt/redPoint")] private readonly Node morePoint = null!;
    [Child("AnchorBottomRight/arrowRightBt")] private readonly Button arrowRightBt = null!;

    private bool isOnMap;
    private bool isLeaving;

    /// <param name="go">The button; it leads to the own city, all else to the place that was asked for.</param>
    public void goMap(Node? go)
    {
        if ((isLeaving && IncClass.isShown(WinName.CityWin)) || !IncClass.tipUnlockFun(FunId.isOpenMap))
        {
            return;
        }

        if (go is not null)
        {
            Common.ForgetMoveTarget();
        }

        if (IncClass.isShown(WinName.Map))
        {
            moveToCity(go);
            return;
        }

        if (go is not null && IncClass.isShown(WinName.CityWin))
        {
            ShowHomeArea();
        }

        if (IncClass.isShown(WinName.CityWin) && CityWin.Instance is { } city)
        {
            isLeaving = true;
            city.leaveForMap(OpenMap);
        }
        else
        {
            OpenMap();
        }
    }

    public void goCity(Node? go)
    {
        if (Map.Instance is not null)
        {
            IncClass.closeAllWin();
        }

        ShowHomeArea();
        if (!IncClass.isShown(WinName.CityWin))
        {
            Main.Instance.openScene(WinName.City);
        }
    }

    public void moveToCity(Node? go) => Map.Instance?.moveToCity();

    /// <summary>Slides the tiles of the lower right away, or brings them back.</summary>
    public void openCloseButton(Node go) => SlideFunctions(go == arrowLeftBt.Node);

    /// <summary>Brings the parts of the game back, if one of them is needed.</summary>
    public void showFunctions()
    {
        if (!functionList.IsOpen)
        {
            SlideFunctions(isOpen: true);
        }
    }

    /// <summary>What is in view: "[FFFF00]Vega[-] (12,7)".</summary>
    public void showLocation(string text)
    {
        // A map that is closing must not overwrite the text.
        if (IncClass.isShown(WinName.Map))
        {
            locationNumLab.Text = text;
        }
    }

    /// <summary>Shows the button that leads back to the own city, with an arrow towards it.</summary>
    /// <param name="distance">In grid cells; null if the city is in another system.</param>
    /// <param name="angle">Of the arrow, in degrees from the right, counterclockwise.</param>
    public void showCityArrow(int? distance, float angle)
    {
        // A map that is closing may still glide.
        locationArrowBt.Node.Active = IncClass.isShown(WinName.Map);
        arrowImg.Active = distance is not null;
        arrowImg.Turn = angle;
        arrowNum.Text = distance is { } cells ? $"{cells}" : IncClass.Inter(Say.HomeCity);
    }

    /// <summary>The city is in view.</summary>
    public void hideCityArrow() => locationArrowBt.Node.Active = false;

    /// <summary>A hint while a fleet is dragged; an empty one hides the box.</summary>
    public void showMoveTips(string text)
    {
        moveTipsLab.Text = text;
        moveTipsBox.Active = text.Length > 0;
    }

    private static void ShowHomeArea()
    {
        var wasAway = Common.mapAreaId != Common.userVo.my_area_id;
        Common.mapAreaId = Common.userVo.my_area_id;
        Common.isSafeArea = IncClass.checkIsSafeArea(Common.mapAreaId);
        Common.areaName = map_area_config.GetObj(Common.mapAreaId).Name;
        if (wasAway)
        {
            // The city needs its own system too: for news of the map, and for ways to the nearest field.
            Common.nowAreaGateVos.Clear();
            IncClass.getMapResList();
        }
    }

    private void BindViews()
    {
        cityBt.Click = goCity;
        mapBt.Click = goMap;
        locationArrowBt.Click = moveToCity;
        arrowLeftBt.Click = arrowRightBt.Click = openCloseButton;
        ShowHome();
        cityBt.Node.Active = false;
        locationArrowBt.Node.Active = false;
        arrowLeftBt.Node.Active = false;
    }

    /// <summary>Where the city lies; on the map the place in view takes its place.</summary>
    private void ShowHome()
    {
        var user = Common.userVo;
        locationNumLab.Text = IncClass.getPlaceText(
            user.my_area_id, IncClass.showMapLocationX(user.my_x), IncClass.showMapLocationY(user.my_y));
    }

    private void OpenMap()
    {
        isLeaving = false;
        Main.Instance.openScene(WinName.Map);
    }

    /// <summary>Shows the button to the other view, city or map.</summary>
    private void ShowGate()
    {
        var isMap = IncClass.isShown(WinName.Map);
        if (isMap != isOnMap)
        {
            isOnMap = isMap;
            cityBt.Node.Active = isMap;
            mapBt.Node.Alpha = isMap ? 0 : 1;
            locationArrowBt.Node.Active &= isMap;
            ShowHome();
        }
    }

    private void SlideFunctions(bool isOpen)
    {
        arrowLeftBt.Node.Active = !isOpen;
        arrowRightBt.Node.Active = isOpen;
        arrowLeftBt.Disabled = arrowRightBt.Disabled = true;
        functionList.Slide(isOpen, () =>
        {
            arrowLeftBt.Disabled = arrowRightBt.Disabled = false;
            CityWin.Instance?.FadeNames();
        });
    }
}
