using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Where the plate of a thing stands. It keeps its size on every zoom, and what is written on it presses like the thing.</summary>
public sealed partial class MapItem
{
    private const float Gap = 4;
    private const float LineHeight = 20;
    private const float TagHeight = 26;
    private const float SignSize = 36;
    private const float SmallSignSize = 22;
    private const float PictureSize = 26;

    /// <summary>From the tag's left edge to its sign, and from there to the name.</summary>
    private const float SignWidth = 18;

    private const float TagEdge = 12;

    /// <summary>From a ship's middle to its end.</summary>
    private const float ShipReach = 36;

    /// <summary>All that is written, around the sign; in units of the screen, y down.</summary>
    private SKRect lines;

    /// <summary>Null until it has got a place.</summary>
    private TagSpot? spot;

    private bool isTagHidden = true;

    internal bool HasTag => tagBg.Node.IsShown;

    internal TagSpot? Spot => spot;

    /// <summary>Half the width and height of what is seen of it, in units of the screen. Pictures have some room around them.</summary>
    internal Vector2 Reach
    {
        get
        {
            var reach = movieTexture.Size * (myCityImg is { Active: true } ? 0.56f : 0.45f);
            if (shipsReach is { X: var along, Y: var across } && !movieTexture.Enabled)
            {
                var (sin, cos) = MathF.SinCos(float.DegreesToRadians(movieTexture.Node.Turn));
                (sin, cos) = (MathF.Abs(sin), MathF.Abs(cos));
                reach = new Vector2((cos * along) + (sin * across), (sin * along) + (cos * across)) + new Vector2(ShipReach);
            }

            reach *= movieTexture.Node.Scale / Common.mapSize;
            return chooseBg.Node.Active ? Vector2.Max(reach, new(ChosenRadius)) : reach;
        }
    }

    /// <summary>From the middle of the thing to the far side of its plate, whichever spot that has.</summary>
    internal Vector2 FarthestTag => Reach + new Vector2(lines.Width, lines.Height) + new Vector2(Gap + TagSpot.Farthest);

    /// <summary>What its plate covers at a spot, around the middle of the thing; in units of the screen, y down.</summary>
    internal SKRect BoxAt(TagSpot at, Vector2 reach)
    {
        var (width, height) = (lines.Width, lines.Height);

        // At a corner it stands closer, or it would be far from a round thing.
        var isCorner = MathF.Abs(at.Across) == 1 && MathF.Abs(at.Down) == 1;
        var x = at.Across * ((width / 2) + (isCorner ? reach.X * 0.4f : reach.X + Gap + at.Away));
        var y = at.Down * ((height / 2) + Gap + at.Away + (isCorner ? reach.Y * 0.7f : reach.Y));
        return SKRect.Create(x - (width / 2), y - (height / 2), width, height);
    }

    /// <summary>Puts the plate to a spot; null hides it.</summary>
    internal void MoveTag(TagSpot? to)
    {
        const double Seconds = 0.2;
        if (isTagHidden != to is null)
        {
            isTagHidden = to is null;
            mapItemLvBg.Node.FadeTo(isTagHidden ? 0 : 1, Seconds);
            teamNumLab.Node.FadeTo(isTagHidden ? 0 : 1, Seconds);
        }

        if (to is not null && to != spot)
        {
            // What has had no place yet must not come flying.
            var seconds = spot is null ? 0 : Seconds;
            spot = to;
            var place = SignPlace();
            mapItemLvBg.Node.MoveTo(place, seconds);
            teamNumLab.Node.MoveTo(place + NumberPlace(), seconds);
        }
    }

    /// <summary>Fits the plate to the zoom and to what is written on it.</summary>
    private void PutPlate()
    {
        mapItemLvBg.Node.Active = _sortId != MapItemSort.Sun;
        if (_sortId == MapItemSort.Sun)
        {
            return;
        }

        Blink();

        // From afar there are only signs.
        touchArea.Tip = IsNear ? "" : mapItemName.Text;

        // Ships are too small to be told apart from afar.
        movieTexture.Enabled = shipsReach is null || Common.mapSize >= FarSize;
        foreach (var ship in ships)
        {
            ship.Active = !movieTexture.Enabled;
        }

        // An object without an icon is kept at least as large as the icons of others look, which have some room around them.
        var least = IsFleet || mapItemLvBg.PictureName.Length > 0 ? SignSize : PictureSize;
        movieTexture.Node.Scale = new(MathF.Max(1, least * Common.mapSize / movieTexture.Width));
        LayLines();
        mapItemLvBg.Size = new(IsSignOnly ? SignSize : SmallSignSize);
        mapItemLvBg.Node.Scale = teamNumLab.Node.Scale = new(Common.mapSize);
        mapItemLvBg.Node.StopTweens();
        teamNumLab.Node.StopTweens();
        isTagHidden = HasTag && (spot is null || isTagHidden);
        mapItemLvBg.Node.Alpha = teamNumLab.Node.Alpha = isTagHidden ? 0 : 1;
        mapItemLvBg.Node.Position = SignPlace();
        teamNumLab.Node.Position = mapItemLvBg.Node.Position + NumberPlace();
    }

    /// <summary>Sign, number and name stand side by side, the other lines below them.</summary>
    private void LayLines()
    {
        var isNear = IsNear;
        var hasName = isNear && mapItemName.Text.Length > 0;
        tagBg.Node.Active = mapItemName.Node.Active = hasName;
        mapItemLeagueName.Node.Active = isNear && LeagueId > 0 && mapItemLeagueName.Text.Length > 0;
        WriteState();
        mapItemState.Node.Active = isNear && mapItemState.Text.Length > 0;

        var left = NumberPlace().X / Common.mapSize;
        mapItemName.Node.X = teamNumLab.Node.Active ? left + teamNumLab.Width + (TagEdge / 2) : left;
        tagBg.Width = mapItemName.Node.X + SignWidth + mapItemName.Width + TagEdge;
        lines = hasName
            ? SKRect.Create(-SignWidth, -TagHeight / 2, tagBg.Width, TagHeight)
            : SKRect.Create(-SmallSignSize / 2, -SmallSignSize / 2, SmallSignSize, SmallSignSize);
        var middle = lines.MidX;
        if (mapItemLeagueName.Node.Active)
        {
            AddLine(mapItemLeagueName, mapItemLeagueIcon.Node.Active ? mapItemLeagueIcon.Width : 0);
            mapItemLeagueIcon.Node.X = (-mapItemLeagueName.Width / 2) - (mapItemLeagueIcon.Width / 2) - 2;
        }

        if (mapItemState.Node.Active)
        {
            AddLine(mapItemState, 0);
        }

        void AddLine(Label line, float sign)
        {
            line.Node.Position = new(middle + (sign / 2), -lines.Bottom - (LineHeight / 2));
            var half = (line.Width + sign) / 2;
            lines = new(MathF.Min(lines.Left, middle - half), lines.Top, MathF.Max(lines.Right, middle + half), lines.Bottom + LineHeight);
        }
    }

    /// <summary>Where the sign stands, in units of the map from the middle of the thing.</summary>
    private Vector2 SignPlace()
    {
        if (IsSignOnly)
        {
            return Vector2.Zero;
        }

        if (Common.mapSize >= FarSize && IsFleet)
        {
            // Its number stands right beside it.
            return new Vector2(SignSize / 2, 0) * Common.mapSize;
        }

        var box = BoxAt(HasTag ? spot ?? TagSpot.Below : TagSpot.Below, Reach);
        return new Vector2(box.Left - lines.Left, lines.Top - box.Top) * Common.mapSize;
    }

    /// <summary>Where the number stands, in units of the map from the sign.</summary>
    private Vector2 NumberPlace() =>
        new Vector2(mapItemLvBg.PictureName.Length == 0 ? TagEdge - SignWidth : IsSignOnly ? SignSize / 2 : SignWidth, 0) * Common.mapSize;
}
