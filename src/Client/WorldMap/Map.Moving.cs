using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Bringing places into view, and telling the player where he is.</summary>
public sealed partial class Map
{
    private const double GlideSeconds = 0.5;

    /// <summary>The way back to the city is offered from this distance on, in grid cells at the nearest zoom.</summary>
    private const float NearCity = 3.5f;

    private string location = "";
    private (int X, int Y, int Area) shownPlace;
    private (int? Distance, int Angle)? shownArrow = (-1, 0);

    /// <summary>Brings a point into view, in units of the map.</summary>
    public void moveToXY(float __moveX, float __moveY)
    {
        Common.moveMapX = 0;
        Common.moveMapY = 0;
        mainLayer.Stop();
        zoomedAt = Vector2.Zero;
        if (isChangeArea)
        {
            isChangeArea = false;
            JumpTo(new(__moveX, __moveY));
        }
        else
        {
            mainLayer.Node.MoveTo(new(-__moveX, -__moveY), GlideSeconds, Ease.CubicOut);
        }
    }

    /// <summary>Brings a thing into view; false if the system has none of this kind and id.</summary>
    public bool moveToTarget(long __mapId, int __mapSortId, bool __isLock)
    {
        if (selectMapItem(__mapId, __mapSortId) is { } item)
        {
            Common.moveTargetSortId = 0;
            Common.moveTargetId = 0;
            item.Flash();
            moveToXY(item.Node.X, item.Node.Y);
            return true;
        }

        if (Common.mapDataVo is not { } area)
        {
            return false;
        }

        var record = area.map_list.Find(record => record.id == __mapId && record.sort_id == __mapSortId);
        if (record is not null)
        {
            // The object is not loaded yet; it flashes when it is.
            Common.moveTargetSortId = record.sort_id;
            Common.moveTargetId = record.id;
            moveToXY(record.x, record.y);
        }

        Reload();
        return record is not null;
    }

    /// <summary>Brings the player's own city into view.</summary>
    public void moveToCity()
    {
        if (Common.userVo.my_area_id != Common.mapAreaId)
        {
            IncClass.jumpMapAreaById(Common.userVo.my_area_id);
            return;
        }

        var place = myCity is { Alive: true } city ? city.Node.Position : new(Common.userVo.my_x, Common.userVo.my_y);
        moveToXY(place.X, place.Y);
    }

    private void JumpTo(Vector2 point)
    {
        mainLayer.Stop();
        mainLayer.Node.Position = -point;
    }

    /// <summary>Open space: the first click lets go of what is chosen, the next one offers what can be done there.</summary>
    private void onClickBlack(Node go)
    {
        // A thing that was looked up, or got an order, has lost its ring by that, and holds no click back.
        var isChosen = mapItemActBox.Node.Active;
        mapItemActBox.hideActBox();
        nowMapItem = null;
        if (isChosen)
        {
            return;
        }

        var point = ToMap(Stage.Input.Position);
        mapItemActBox.moveX = (int)point.X;
        mapItemActBox.moveY = (int)point.Y;
        moveToXY(point.X, point.Y);
        mapItemActBox.show(null);
        mapItemActBox.Node.Position = point;
        AskForMovePrice();
    }

    private void AskForMovePrice() => Net.send(new send_map_ui_move_user_city_res
    {
        x = mapItemActBox.moveX, y = mapItemActBox.moveY, map_area_id = Common.mapAreaId,
    });

    private void ShowPlace()
    {
        if (SysWin.Instance is not { } overlay)
        {
            return;
        }

        var place = (IncClass.showMapLocationX(nowMapX), IncClass.showMapLocationY(nowMapY), Common.mapAreaId);
        if (place != shownPlace)
        {
            shownPlace = place;
            location = IncClass.getPlaceText(Common.mapAreaId, place.Item1, place.Item2);
        }

        // The overlay writes there too, when it opens.
        overlay.showLocation(location);

        var arrow = FindArrow();
        if (arrow != shownArrow)
        {
            shownArrow = arrow;
            if (arrow is { } shown)
            {
                overlay.showCityArrow(shown.Distance, shown.Angle);
            }
            else
            {
                overlay.hideCityArrow();
            }
        }
    }

    /// <summary>How far the own city is, and where; nothing if it is in view.</summary>
    private (int? Distance, int Angle)? FindArrow()
    {
        if (myCity is not { Alive: true } city)
        {
            return (null, 0);
        }

        var way = city.Node.Position - Centre;
        var cells = new Vector2(IncClass.showMapLocationX(way.X), IncClass.showMapLocationY(way.Y)).Length();
        return cells < Common.mapSize * NearCity ? null : ((int)MathF.Ceiling(cells), (int)Painter.Degrees(way));
    }
}
