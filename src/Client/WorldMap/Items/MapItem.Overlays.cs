/*
 * Draws the effects around a map object as children of its node, so they move along with it.
 * ShowOverlays, ShowRadar, ShowShield and ShowMining each read the object's present data and can
 * be called again after a change. Films, fight and disc are made once, kept in fields and then
 * switched; mining beams are torn down and laid anew. A shield also runs on a timer, which
 * ShowShield starts and hideShield ends.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What goes on at a thing: battles, shields, gathering, radars. Each is made when it is first needed, then shown and hidden.
/// </summary>
public sealed partial class MapItem
{
    private readonly List<Line> mining = [];
    private Node? myCityImg;
    private Node? collectImg;
    private MapFight? battleEffect;
    private Node? eventEffect;
    private Node? cityShield;
    private Node? moveShield;
    private ReachDisc? raderEffect;
    private Label? shieldTime;

    /// <summary>
    /// Picks between the two shields: ShowShield shows moveShield while this holds and cityShield
    /// only while it does not.
    /// </summary>
    private bool IsCityMoving => _sortId == MapItemSort.City && _missionId > 0 && _state == 0;

    private void ShowOverlays()
    {
        var size = MathF.Max(movieTexture.Width, movieTexture.Height);
        // While this is active, Reach counts 0.56 instead of 0.45 of the picture's size, so that
        // the plate stands further out.
        Show(ref myCityImg, _sortId == MapItemSort.City && IsOwn, "MyCityTip", size * 1.2f);
        var isMine = MapItemSort.IsField(_sortId);
        Show(ref collectImg, isMine && _state == ArmyState.Mine, "CollectMine", 96);
        if (collectImg is not null)
        {
            // The beam comes down on the rock.
            collectImg.Position = new(0, 50);
            collectImg.Turn = -90;
        }

        // A battle id alone is not enough: in the state Mine no fight is shown, so the beam and
        // the fight exclude each other.
        ShowFight(_battleId > 0 && _state != ArmyState.Mine);
        if (_sortId == MapItemSort.Event)
        {
            Show(ref eventEffect, true, $"Camp_Event_{_worldCampId}", 140);
        }
        else if (_sortId == MapItemSort.FortressEvent && map_res_config.GetObj(dataVo.res_id).Icon is { Length: > 0 } icon)
        {
            Show(ref eventEffect, true, icon, 140);
        }
    }

    private void ShowFight(bool isShown)
    {
        if (isShown)
        {
            battleEffect ??= new Node("BattleEffect", Node).Add<MapFight>();
            battleEffect.Depth = MapDepth.Plate;
            battleEffect.Aimed = IsFleet ? TurnTo : null;
            battleEffect.Show(this);
        }

        battleEffect?.Node.Active = isShown;
    }

    /// <summary>
    /// Film and width count only when the overlay is made; later calls just switch it, and one that
    /// was never needed stays null. The height follows the width: a film of 200 by 100 with width
    /// 140 is scaled by 0.7 to 140 by 70.
    /// </summary>
    private void Show(ref Node? overlay, bool isShown, string film, float width)
    {
        if (isShown && overlay is null)
        {
            overlay = new Node(film, Node);
            overlay.Add<FilmPlayer>().Play(film);
            var sprite = overlay.Get<Sprite>()!;
            sprite.Size = sprite.NativeSize * (width / MathF.Max(1, sprite.NativeSize.X));
            sprite.Depth = MapDepth.Thing;
        }

        if (overlay is not null)
        {
            overlay.Active = isShown;
        }
    }

    private void ShowRadar()
    {
        var isManor = MapItemSort.IsManorBuild(_sortId);
        if (_atkArea > 0 && raderEffect is null)
        {
            raderEffect = new Node("radar", Node).Add<ReachDisc>();
            raderEffect.Depth = MapDepth.Road;
        }

        if (raderEffect is null)
        {
            return;
        }

        raderEffect.Node.Active = _atkArea > 0;
        // The reach is a radius: 300 gives a disc 600 across.
        raderEffect.Size = new(2 * _atkArea);
        raderEffect.Colour = isManor ? ColourByLeague() : ColourByCamp();
    }

    /// <summary>
    /// The first match wins: with checkCampFriend at 1 even another league is green, at 0 it is
    /// yellow, otherwise red. The player's own league is never red.
    /// </summary>
    private SKColor ColourByCamp()
    {
        var friend = checkCampFriend();
        return IsOwn || friend == 1 ? ColorType.GreenColor
            : LeagueId != Common.userVo.short_guild_info.guild_id && friend != 0 ? ColorType.RedColor
            : ColorType.YellowColor;
    }

    private SKColor ColourByLeague() =>
        IsOwn ? ColorType.GreenColor
        : LeagueId == Common.userVo.short_guild_info.guild_id ? ColorType.YellowColor
        : ColorType.RedColor;

    /// <summary>A league's mine has a beam to each field that it works.</summary>
    private void ShowMining()
    {
        // Goes before the check of the sort, so that a repeated call neither doubles the beams nor
        // leaves old ones behind.
        mining.ForEach(line => line.Node.DestroyNow());
        mining.Clear();
        if (_sortId is not (MapItemSort.ManorBuildMetal or MapItemSort.ManorBuildParticle))
        {
            return;
        }

        // Their records, because the fields themselves may be loaded after the mine.
        foreach (var field in Common.mapDataVo?.map_list ?? [])
        {
            if (MapItemSort.IsField(field.sort_id) && dataVo.pick_id_list.Contains(field.id))
            {
                var line = new Node("ItemWorldMapMining", Node).Add<Line>();
                // Points count from this node, which must have its place by now: a mine at (200,
                // 100) and a field at (500, 300) give an end of (300, 200).
                line.SetPoints(Vector2.Zero, new Vector2(field.x, field.y) - Node.Position);
                line.Thickness = 4;
                line.Colour = ColorType.BlueColor;
                line.Depth = MapDepth.Road;
                mining.Add(line);
            }
        }
    }

    private void ShowShield()
    {
        var size = MathF.Max(movieTexture.Width, movieTexture.Height) * 1.25f;
        Show(ref moveShield, IsCityMoving, "CityShield", size);
        // The label added here is itself a child, so later calls add no second one.
        if (IsCityMoving && moveShield!.Children.Count == 0)
        {
            moveShield.Get<Sprite>()!.Colour = ColorType.YellowColor;
            AddShieldTime(moveShield).Text = $"{ColorType.Green}{IncClass.Inter(Say.CityMoving)}[-]";
        }

        Show(ref cityShield, CityShields.SecondsLeft(dataVo) > 0 && !IsCityMoving, "CityShield", size);
        if (cityShield is { Active: true })
        {
            // Must exist before the timer starts, because hideShield writes to it. The timer runs
            // for other players' cities too, as their shields also have to vanish in time.
            shieldTime ??= AddShieldTime(cityShield);
            shieldTime.Node.Active = IsOwn;
            if (!IsPending(hideShield))
            {
                Repeat(1, hideShield);
            }
        }
    }

    private Label AddShieldTime(Node shield)
    {
        var label = new Node("shieldTimeLab", shield) { Y = shield.Get<Sprite>()!.Height / 2 }.Add<Label>();
        label.Style = TextStyle.CaptionStrong;
        label.Align = Align.Centre;
        label.Outline = 2;
        label.Depth = MapDepth.Text;
        return label;
    }

    /// <summary>
    /// Goes on ticking while a moving city has this shield hidden, and stops itself once no time is
    /// left.
    /// </summary>
    private void hideShield()
    {
        var left = CityShields.SecondsLeft(dataVo);
        if (left == 0)
        {
            Cancel(hideShield);
            cityShield!.Active = false;
        }
        else if (IsOwn)
        {
            shieldTime!.Text = IncClass.secondToTime(left);
        }
    }
}
