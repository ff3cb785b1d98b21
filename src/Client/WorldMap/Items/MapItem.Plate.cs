/*
 * Fills the plate beside a map object from its record and keeps its countdown and blinking up to
 * date. ShowNames picks sign, tag and names; ShowState picks the words for the state and starts a
 * timer that rewrites them while time is left. The tag's picture doubles as the record of whose
 * the object is, which OwnerColour reads back, so ShowNames has to run first. The zoom decides
 * what is written at all and whether the sign replaces the picture.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the plate beside a thing says: what it is, whose it is, and what it does.</summary>
public sealed partial class MapItem
{
    /// <summary>From this zoom on, icons replace the pictures.</summary>
    private const float FarSize = 3;

    [Child("mapItemLvBg")] private readonly Sprite mapItemLvBg = null!;
    [Child("mapItemLvBg/tagBg")] private readonly Sprite tagBg = null!;
    [Child("mapItemLvBg/mapItemName")] private readonly Label mapItemName = null!;
    [Child("mapItemLvBg/mapItemState")] private readonly Label mapItemState = null!;
    [Child("mapItemLvBg/mapItemLeagueName")] private readonly Label mapItemLeagueName = null!;
    [Child("mapItemLvBg/mapItemLeagueName/mapItemLeagueIcon")] private readonly Sprite mapItemLeagueIcon = null!;

    /// <summary>
    /// The state in words, without the time, which WriteState adds anew on each call.
    /// </summary>
    private string _stateName = "";
    private bool _isBlinking;

    /// <summary>Names can be read when the map is seen from near.</summary>
    private static bool IsNear => Common.mapSize < Common.showLabSize;

    /// <summary>Its picture is too small to tell what it is.</summary>
    private bool IsSignOnly => Common.mapSize >= FarSize && !Map.IsBody(_sortId) && mapItemLvBg.PictureName.Length > 0;

    private int Now => Common.userVo.system_time;

    /// <summary>
    /// Unlike _moveNeedTime this is not held at zero: an end at 1000 gives -10 when it is 1010, so
    /// callers test for more than zero.
    /// </summary>
    private int LastsFor => dataVo.last_end_time - Now;

    private void CreatePlate()
    {
        mapItemLvBg.Depth = MapDepth.Sign;
        tagBg.Depth = MapDepth.Plate;
        mapItemLeagueIcon.Depth = MapDepth.Sign;
        var area = tagBg.Node.Get<TouchArea>()!;
        area.Depth = MapDepth.Plate;
        Listen(area);
        foreach (var label in (ReadOnlySpan<Label>)[teamNumLab, mapItemName, mapItemState, mapItemLeagueName])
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
        // The first match wins, so a fleet of the player's league gets the league's tag although
        // it would also fit the hostile arm for fleets. The names must match those in OwnerColour,
        // where an unknown one counts as neutral.
        tagBg.PictureName = this switch
        {
            { IsOwn: true } => "NameTag",
            { IsOwnLeague: true } => "NameTagLeague",
            { _userId: > 0 } or { _sortId: MapItemSort.NPC or MapItemSort.Boss } => "NameTagHostile",
            _ when IsFleet || LeagueId > 0 || checkCampFriend() < 0 => "NameTagHostile",
            _ => "NameTagNeutral",
        };
        mapItemName.Text = _sortId == MapItemSort.Battle ? IncClass.Inter(Say.Battle) : IsFleet ? _userName : _name;
        mapItemName.Colour = ColorType.NoColor;
        if (dataVo.city_info is { } city)
        {
            IncClass.setWantedColor(mapItemName, city.wanted_num);
        }

        mapItemLeagueName.Text = _leagueName;
        var icon = dataVo.short_guild_info.guild_icon_id;
        // LayLines leaves room for the icon only while its node is active.
        mapItemLeagueIcon.Node.Active = icon >= 1;
        mapItemLeagueIcon.PictureName = icon >= 1 ? $"league{icon}" : "";
    }

    private void ShowState()
    {
        // States without words leave this empty, so that at most a time is shown.
        _stateName = _state is < 1 or ArmyState.Mine ? ""
            : _sortId is MapItemSort.Event or MapItemSort.FortressEvent ? IncClass.Inter(Say.FleetUnderWay)
            : IncClass.getTeamState(_state);
        // ShowState may run again while the timer does; the check keeps it from being started
        // twice.
        if ((_moveNeedTime > 0 || LastsFor > 0) && !IsPending(EverySecond))
        {
            Repeat(1, EverySecond, first: 1);
        }

        Blink();
        WriteState();
    }

    private void EverySecond()
    {
        // Blink lets a finished building stand still, and the WriteState below still runs once
        // more to take the time off the plate.
        if (_moveNeedTime <= 0 && LastsFor <= 0)
        {
            Cancel(EverySecond);
            Blink();
        }

        WriteState();
    }

    private void WriteState()
    {
        // LayLines calls this whenever the plate is laid out again, which catches up on the text
        // once the map is near.
        if (!IsNear)
        {
            // The plate is hidden, so its text need not be updated.
            return;
        }

        // A journey's time goes before the time that the state lasts. A fleet that hunts another
        // shows no time.
        var left = _moveNeedTime > 0 ? _moveNeedTime : LastsFor;
        var isTimed = left > 0 && _state != ArmyState.AtkArmyTeam;
        mapItemState.TextColour = isTimed ? Colours.Amber : Colours.Muted;
        // Without a state name the text would start with the blank before the bracket, which
        // TrimStart removes.
        mapItemState.Text = !isTimed ? _stateName
            : $"{_stateName} [{IncClass.secondToTime(left)}]".TrimStart();
        mapItemState.Node.Active = mapItemState.Text.Length > 0;
    }

    /// <summary>What is being built blinks until it stands. From afar a thing is seen by its sign alone.</summary>
    private void Blink()
    {
        var isBlinking = _state == ArmyState.Building && LastsFor > 0 && !IsSignOnly;
        var picture = movieTexture.Node;
        // Acts on a change only, because each new layout of the plate calls this too and would
        // otherwise start the fading over again.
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

        // While it blinks, the tween owns the alpha. Otherwise it is set on every call, since the
        // zoom may have changed between sign and picture.
        if (!isBlinking)
        {
            picture.Alpha = IsSignOnly ? 0 : 1;
        }
    }
}
