using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// A ship's one line of text: its name and its stars, or for a moment its skill. In a fight the ships are what one looks at, so only
/// those are named that the player points at, commands or has to find. The line stands over the bar, or right behind the ship for as
/// long as it would cover another ship or line there, and fades if it has neither place.
/// </summary>
public sealed partial class PlateLayer
{
    private const float CaptionAbove = 14, CaptionBehind = 26, CaptionHeight = 16, LetterHeight = 12, MostCaptionWidth = 100;
    private const float StarSize = 11, StarRoom = 24, SkillSize = 18;
    private const int SkillSteps = 110;
    private const int StepsBetweenPlacings = 12;

    /// <summary>From this rank on the stars are of the second kind, and count from one again.</summary>
    private const int HighRank = 7;

    /// <summary>Where hulls, bars and captions stood at the last placing.</summary>
    private readonly List<SKRect> taken = [];

    /// <summary>The captions of this picture, and what they cover.</summary>
    private readonly List<Rig> captioned = [];
    private readonly List<SKRect> captions = [];

    /// <summary>Over ships and fire a line is read on a shade of its own.</summary>
    private static void Shade(in Painter painter, Vector2 middle, float width, float opacity)
    {
        var canvas = painter.At(middle).Canvas;
        canvas.FillAcross(Around(Vector2.Zero, width + 36, 20), Colours.Deep.Fade(0), Colours.Deep.Fade(0.72f * opacity),
            Colours.Deep.Fade(0.72f * opacity),
            Colours.Deep.Fade(0));
    }

    private static void Write(in Painter painter, string text, Vector2 middle, SKColor colour, float opacity)
    {
        var (canvas, box) = (painter.At(middle).Canvas, Around(Vector2.Zero, 220, 20));
        canvas.Text(text, box.Moved(1, 1), TextStyle.Caption, Colours.Deep.Fade(opacity), Align.Centre);
        canvas.Text(text, box, TextStyle.Caption, colour.Fade(opacity), Align.Centre);
    }

    private static float HalfOf(string text) => MathF.Round(Engine.Write.Measure(text, TextStyle.Caption) / 2);

    private static int StarsOf(Rig rig) => rig._rigRank >= HighRank ? rig._rigRank - HighRank + 1 : rig._rigRank - 1;

    /// <summary>Whether a ship is named although the pointer is elsewhere.</summary>
    private static bool IsNamed(Rig rig) =>
        rig.ChosenAt is not null || rig.IsTalking || rig is { _isMainRig: true, _isBuild: true } || rig._rigTypeId == RigType.Giant;

    private bool ShowsSkill(Rig rig) => rig.LastSkill.Id > 0 && Battle.Now - rig.LastSkill.At < SkillSteps;

    private float HullOf(Rig rig) => rig.Size * Rig.HullShare * Stage.Size.X / Battle.ViewSize.X;

    private float CaptionWidthOf(Rig rig) => ShowsSkill(rig)
        ? (2 * HalfOf(skill_config.GetObj(rig.LastSkill.Id).Name)) + SkillSize + 4
        : (Battle.isShowRigName ? 2 * HalfOf(rig._rigName) : 0) + (StarsOf(rig) > 0 ? StarRoom : 0);

    private Vector2 CaptionOf(Rig rig) => CaptionOf(rig, rig.IsCaptionBehind);

    private Vector2 CaptionOf(Rig rig, bool isBehind)
    {
        if (!isBehind)
        {
            return Above(rig) + new Vector2(0, CaptionAbove);
        }

        var away = HullOf(rig) + CaptionBehind + (CaptionWidthOf(rig) / 2);
        return Vector2.Round(Battle.ToScreen(rig.Position) + new Vector2(rig.IsFriend ? -away : away, 0));
    }

    /// <summary>A caption needs more room to come to a place than to stay there, so that it does not flicker.</summary>
    private SKRect RoomFor(Rig rig, bool isBehind, bool isComing) =>
        Around(CaptionOf(rig, isBehind), CaptionWidthOf(rig) + (isComing ? 16 : 4), CaptionHeight + (isComing ? 4 : 0));

    private void PlaceCaptions()
    {
        if (Battle.Now % StepsBetweenPlacings != 1)
        {
            return;
        }

        // Skills, and the ship under the pointer, give way only to each other.
        taken.Clear();
        var hovered = Battle.Hovered;
        foreach (var rig in Battle.allRigList)
        {
            if (HasPlate(rig) && (ShowsSkill(rig) || rig == hovered))
            {
                TakeRoom(rig, mayGoBack: false);
            }
        }

        foreach (var rig in Battle.allRigList)
        {
            if (HasPlate(rig))
            {
                taken.Add(Around(Battle.ToScreen(rig.Position), HullOf(rig) * 2, HullOf(rig) * 1.6f));
                taken.Add(Around(Above(rig), BarOf(rig), BarHeight));
            }
            else if (rig.IsSmall && !rig.IsUnseen)
            {
                taken.Add(Around(Battle.ToScreen(rig.Position), HullOf(rig), HullOf(rig)));
            }
        }

        foreach (var rig in Battle.allRigList)
        {
            if (HasPlate(rig) && !ShowsSkill(rig) && rig != hovered)
            {
                if (IsNamed(rig))
                {
                    TakeRoom(rig, mayGoBack: true);
                }
                else
                {
                    rig.HasRoomForCaption = false;
                }
            }
        }
    }

    private void TakeRoom(Rig rig, bool mayGoBack)
    {
        var box = RoomFor(rig, rig.IsCaptionBehind, isComing: !rig.HasRoomForCaption);
        var goesBack = mayGoBack && rig.IsCaptionBehind && !Touches(taken, RoomFor(rig, isBehind: false, isComing: true));
        rig.HasRoomForCaption = !goesBack && !Touches(taken, box);
        if (rig.HasRoomForCaption)
        {
            taken.Add(box);
        }
        else if (rig.CaptionOpacity == 0)
        {
            // Unseen, it tries its other place.
            rig.IsCaptionBehind = !rig.IsCaptionBehind;
        }
    }

    /// <summary>Ships fly on between two placings, and captions take a while to fade: none is written over another meanwhile.</summary>
    private void ChooseCaptions(in Painter painter, bool hasRoom)
    {
        foreach (var rig in Battle.allRigList)
        {
            if (HasPlate(rig) && rig._isHero && rig.CaptionOpacity > 0 && rig.HasRoomForCaption == hasRoom
                && painter.Sees(CaptionOf(rig), MostCaptionWidth)
                && Around(CaptionOf(rig), CaptionWidthOf(rig), LetterHeight) is var box && !Touches(captions, box))
            {
                captioned.Add(rig);
                captions.Add(box);
            }
        }
    }

    private void DrawCaptions(in Painter painter)
    {
        foreach (var rig in captioned)
        {
            if (ShowsSkill(rig))
            {
                DrawSkill(painter, rig);
            }
            else
            {
                DrawName(painter, rig);
            }
        }
    }

    private void DrawName(in Painter painter, Rig rig)
    {
        var (place, opacity) = (CaptionOf(rig), rig.CaptionOpacity);
        Shade(painter, place, CaptionWidthOf(rig), opacity);
        var stars = StarsOf(rig);
        if (Battle.isShowRigName)
        {
            place.X -= stars > 0 ? StarRoom / 2 : 0;
            Write(painter, rig._rigName, place, rig.Colour.Mix(SKColors.White, 0.45f), opacity);
            place.X += HalfOf(rig._rigName) + (StarRoom / 2) + 2;
        }

        if (stars > 0)
        {
            var star = Stage.Pictures.Get(rig._rigRank >= HighRank ? "ShipStarImg2" : "ShipStarImg1");
            var colour = SKColors.White.Fade(opacity);
            painter.Put(star, place - new Vector2(4, 0), 0, StarSize, colour);
            painter.Put(digits![stars % 10], place + new Vector2(6, 0), 0, SmallDigitHeight * digits[0].Width / digits[0].Height, colour);
        }
    }

    private void DrawSkill(in Painter painter, Rig rig)
    {
        var (age, place) = (Battle.Now - rig.LastSkill.At, CaptionOf(rig));
        var name = skill_config.GetObj(rig.LastSkill.Id).Name;
        var opacity = MathF.Min(rig.CaptionOpacity, MathF.Min(age / 6f, (SkillSteps - age) / 12f));
        Shade(painter, place, CaptionWidthOf(rig), opacity);
        painter.Put(Stage.Pictures.Get(rig._fireList[0]._skillPic), place - new Vector2(HalfOf(name) + 2, 0), 0, SkillSize,
            SKColors.White.Fade(opacity));
        Write(painter, name, place + new Vector2((SkillSize / 2) + 2, 0), Colours.Amber, opacity);
    }
}
