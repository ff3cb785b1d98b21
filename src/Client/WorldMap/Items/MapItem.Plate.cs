using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The plate under a thing: what it is, whose it is, and what it does. It keeps its size on every zoom.</summary>
public sealed partial class MapItem
{
    private const float PlateGap = 16;
    private const float LineHeight = 20;
    private const float SignWidth = 18;
    private const float SignSize = 36;
    private const float SmallSignSize = 22;
    private const float TagEdge = 12;

    /// <summary>From this zoom on, icons replace the pictures.</summary>
    private const float FarSize = 3;

    [Child("mapItemLvBg")] private readonly Sprite mapItemLvBg = null!;
    [Child("mapItemLvBg/tagBg")] private readonly Sprite tagBg = null!;
    [Child("mapItemLvBg/mapItemName")] private readonly Label mapItemName = null!;
    [Child("mapItemLvBg/mapItemState")] private readonly Label mapItemState = null!;
    [Child("mapItemLvBg/mapItemLeagueName")] private readonly Label mapItemLeagueName = null!;
    [Child("mapItemLvBg/mapItemLeagueName/mapItemLeagueIcon")] private readonly Sprite mapItemLeagueIcon = null!;

    private string _stateName = "";
    private bool _isBlinking;

    /// <summary>Where the tag stands when nothing is in its way, and what it covers there; in units of the screen, y down.</summary>
    private SKRect tagBox;
    private float tagY;

    /// <summary>Null while it gives way to others, and until it has got a place.</summary>
    private float? tagStep;

    /// <summary>What its tag and the lines below would cover on the screen, y down; empty while it has none.</summary>
    internal SKRect TagBox
    {
        get
        {
            var (box, place) = (tagBox, Node.WorldPosition);
            box.Offset(place.X, -place.Y);
            return tagBg.Node.IsShown ? box : SKRect.Empty;
        }
    }

    /// <summary>Names can be read when the map is seen from near.</summary>
    private static bool IsNear => Common.mapSize < Common.showLabSize;

    /// <summary>Its picture is too small to tell what it is.</summary>
    private bool IsSignOnly => Common.mapSize >= FarSize && !Map.IsBody(_sortId) && mapItemLvBg.PictureName.Length > 0;

    /// <summary>Of what is seen: pictures have some room around them, ships stand close together.</summary>
    private float HalfHeight =>
        movieTexture.Enabled ? movieTexture.Height * (myCityImg is { Active: true } ? 0.56f : 0.45f) : shipsHeight + 36;

    private int Now => Common.userVo.system_time;

    /// <summary>Own fleets are counted, and planets go without the name of the system that they are seen in.</summary>
    private string PlateName => _sortId switch
    {
        MapItemSort.Battle => IncClass.Inter(Say.Battle),
        MapItemSort.Planet or MapItemSort.SmallPlanet => planet_config.GetObj((int)_id).Name,
        _ when !IsFleet => _name,
        _ when IsOwn && dataVo.team_info is { team_num: > 0 } team => IncClass.stringFormat(Game.WordsOf("@Fleet {0}"), team.team_num),
        _ => _userName,
    };

    private int LastsFor => dataVo.last_end_time - Now;

    /// <summary>Moves the tag out of the way of others; null hides it.</summary>
    internal void StepTagDown(float? step)
    {
        const double Seconds = 0.2;
        if (step != tagStep)
        {
            tagStep = step;
            mapItemLvBg.Node.FadeTo(step is null ? 0 : 1, Seconds);
            mapItemLvBg.Node.MoveTo(new(mapItemLvBg.Node.X, tagY - ((step ?? 0) * Common.mapSize)), Seconds);
        }
    }

    private void CreatePlate()
    {
        mapItemLvBg.Depth = MapDepth.Sign;
        tagBg.Depth = MapDepth.Plate;
        mapItemLeagueIcon.Depth = MapDepth.Sign;
        foreach (var label in (ReadOnlySpan<Label>)[mapItemName, mapItemState, mapItemLeagueName])
        {
            // As wide as their texts.
            label.Depth = MapDepth.Text;
            label.Size = Vector2.Zero;
        }
    }

    /// <summary>The colour of whose it is, as on its plate.</summary>
    private SKColor OwnerColour() => tagBg.PictureName switch
    {
        "NameTag" => Colours.Own,
        "NameTagLeague" => Colours.League,
        "NameTagHostile" => Colours.Hostile,
        _ => Colours.Neutral,
    };

    private void ShowNames()
    {
        mapItemLvBg.PictureName = IncClass.getMapItemMiniIcon(dataVo);
        tagBg.PictureName = this switch
        {
            { IsOwn: true } => "NameTag",
            { IsOwnLeague: true } => "NameTagLeague",
            { _userId: > 0 } or { _sortId: MapItemSort.NPC or MapItemSort.Boss } => "NameTagHostile",
            _ when IsFleet || LeagueId > 0 || checkCampFriend() < 0 => "NameTagHostile",
            _ => "NameTagNeutral",
        };
        mapItemName.Text = PlateName;
        mapItemName.Colour = ColorType.NoColor;
        if (dataVo.city_info is { } city)
        {
            IncClass.setWantedColor(mapItemName, city.wanted_num);
        }

        // Players know their own league.
        mapItemLeagueName.Text = IsOwn ? "" : _leagueName;
        var icon = dataVo.short_guild_info.guild_icon_id;
        mapItemLeagueIcon.Node.Active = icon >= 1;
        mapItemLeagueIcon.PictureName = icon >= 1 ? $"league{icon}" : "";
    }

    private void ShowState()
    {
        _stateName = _state is < 1 or ArmyState.Mine ? ""
            : _sortId is MapItemSort.Event or MapItemSort.FortressEvent ? IncClass.Inter(Say.FleetUnderWay)
            : IncClass.getTeamState(_state);
        if ((_moveNeedTime > 0 || LastsFor > 0) && !IsPending(EverySecond))
        {
            Repeat(1, EverySecond, first: 1);
        }

        Blink();
        WriteState();
    }

    private void EverySecond()
    {
        if (_moveNeedTime <= 0 && LastsFor <= 0)
        {
            Cancel(EverySecond);
            Blink();
        }

        WriteState();
    }

    private void WriteState()
    {
        if (!IsNear)
        {
            // The plate is hidden, so its text need not be updated.
            return;
        }

        var left = _moveNeedTime > 0 ? _moveNeedTime : LastsFor;
        var isTimed = left > 0 && _state != ArmyState.AtkArmyTeam;
        mapItemState.TextColour = isTimed ? Colours.Amber : Colours.Muted;
        mapItemState.Text = !isTimed ? _stateName
            : _stateName.Length > 0 ? $"{_stateName} {IncClass.secondToTime(left)}"
            : IncClass.secondToTime(left);
        mapItemState.Node.Active = mapItemState.Text.Length > 0;
    }

    /// <summary>What is being built blinks until it stands. From afar a thing is seen by its sign alone.</summary>
    private void Blink()
    {
        var isBlinking = _state == ArmyState.Building && LastsFor > 0 && !IsSignOnly;
        var picture = movieTexture.Node;
        if (isBlinking != _isBlinking)
        {
            _isBlinking = isBlinking;
            picture.StopTweens();
            if (isBlinking)
            {
                picture.Alpha = 1;
                picture.FadeTo(0.2f, 0.5).PingPong();
            }
        }

        if (!isBlinking)
        {
            picture.Alpha = IsSignOnly ? 0 : 1;
        }
    }

    /// <summary>Sets the plate under the thing, or over it while its actions lie below.</summary>
    private void PutPlate()
    {
        mapItemLvBg.Node.Active = _sortId != MapItemSort.Sun;
        if (_sortId == MapItemSort.Sun)
        {
            return;
        }

        Blink();

        // An object without an icon is kept at least as large as an icon.
        movieTexture.Node.Scale = new(MathF.Max(1, SignSize * Common.mapSize / movieTexture.Width));
        var isNear = IsNear;
        var hasName = isNear && mapItemName.Text.Length > 0;
        tagBg.Node.Active = mapItemName.Node.Active = hasName;
        mapItemLeagueName.Node.Active = isNear && LeagueId > 0 && mapItemLeagueName.Text.Length > 0;
        WriteState();
        mapItemState.Node.Active = isNear && mapItemState.Text.Length > 0;

        // The sign stands at the origin, the name beside it; together they are in the middle. The other lines follow below.
        var hasSign = mapItemLvBg.PictureName.Length > 0;
        mapItemName.Node.X = hasSign ? SignWidth : TagEdge - (SignWidth / 2);
        tagBg.Width = mapItemName.Node.X - tagBg.Node.X + mapItemName.Width + TagEdge;
        var middle = hasName ? tagBg.Node.X + (tagBg.Width / 2) : 0;
        var line = hasName ? -LineHeight - 4 : -LineHeight;
        if (mapItemLeagueName.Node.Active)
        {
            mapItemLeagueName.Node.Position = new(middle, line);
            mapItemLeagueIcon.Node.X = (-mapItemLeagueName.Width / 2) - 12;
            line -= LineHeight;
        }

        mapItemState.Node.Position = new(middle, line);
        var zoom = Common.mapSize;
        var away = (HalfHeight + (PlateGap * zoom)) * (chooseBg.Node.Active ? 1 : -1);
        mapItemLvBg.Node.Scale = new(zoom);
        mapItemLvBg.Size = new(IsSignOnly ? SignSize : SmallSignSize);

        // A planet is its own sign.
        mapItemLvBg.Enabled = hasName || !Map.IsBody(_sortId);
        tagY = IsSignOnly ? 0 : away;
        tagStep = hasName ? tagStep : 0;
        mapItemLvBg.Node.StopTweens();
        mapItemLvBg.Node.Alpha = tagStep is null ? 0 : 1;
        mapItemLvBg.Node.Position = new(-middle * zoom, tagY - ((tagStep ?? 0) * zoom));

        var width = MathF.Max(tagBg.Width, mapItemState.Node.Active ? mapItemState.Width : 0);
        var below = mapItemState.Node.Active ? -line + (LineHeight / 2) : -line - (LineHeight / 2);
        tagBox = SKRect.Create(-width / 2, (-tagY / zoom) - (tagBg.Height / 2), width, (tagBg.Height / 2) + below);
    }
}
