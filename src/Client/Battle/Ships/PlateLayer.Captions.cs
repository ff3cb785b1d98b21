using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// A ship's name and its stars, and for a moment the skill that it uses. The ships are what one looks at, so names are small and a little
/// faint; clear are only those of ships that the player points at, commands or has to find.
/// </summary>
public sealed partial class PlateLayer
{
    private const float NameAway = 13, NameHeight = 13, StarSize = 11, StarRoom = 24;
    private const float SkillAway = 31, SkillHeight = 18, SkillSize = 18;
    private const int SkillSteps = 110;
    private const float SmallWindow = 0.9f;

    /// <summary>The opacity of names that do not stand out, and of the shade behind them.</summary>
    private const float FaintName = 0.85f, FaintShade = 0.6f;

    /// <summary>From this rank on the stars are of the second kind, and count from one again.</summary>
    private const int HighRank = 7;

    private static readonly TextStyle Small = TextStyle.Caption with { Size = 13, LineHeight = 16 };
    private static readonly TextStyle Smallest = TextStyle.Caption with { Size = 11, LineHeight = 14 };

    /// <summary>What the lines of this picture cover.</summary>
    private readonly List<SKRect> captions = [];

    /// <summary>Over ships and fire a line is read on a shade of its own.</summary>
    private static void Shade(in Painter painter, Vector2 middle, float width, float opacity)
    {
        var canvas = painter.At(middle).Canvas;
        canvas.FillAcross(Around(Vector2.Zero, width + 36, 20), Colours.Deep.Fade(0), Colours.Deep.Fade(0.72f * opacity),
            Colours.Deep.Fade(0.72f * opacity),
            Colours.Deep.Fade(0));
    }

    private static void Write(in Painter painter, string text, Vector2 middle, TextStyle style, SKColor colour)
    {
        var (canvas, box) = (painter.At(middle).Canvas, Around(Vector2.Zero, 220, style.LineHeight));
        canvas.Text(text, box.Moved(1, 1), style, Colours.Deep.Fade(colour.Alpha / 255f), Align.Centre);
        canvas.Text(text, box, style, colour, Align.Centre);
    }

    private static float WidthOf(string text, TextStyle style) => MathF.Ceiling(Engine.Write.Measure(text, style));

    private static int StarsOf(Rig rig) => rig._rigRank >= HighRank ? rig._rigRank - HighRank + 1 : rig._rigRank - 1;

    /// <summary>In a mass only the player's own skills, and that of the ship he points at, are told.</summary>
    private bool ShowsSkill(Rig rig) => rig.LastSkill.Id > 0 && Battle.Now - rig.LastSkill.At < SkillSteps
        && (!Battle.IsMass || rig.IsOwn || rig == pointed);

    private bool StandsOut(Rig rig) => rig == pointed || rig.ChosenAt is not null || rig.IsTalking || rig._isMainRig
        || rig._rigTypeId == RigType.Giant;

    /// <summary>In a small window everything is drawn smaller, and the smallest letters could no longer be read.</summary>
    private TextStyle StyleOf(Rig rig) => StandsOut(rig) ? TextStyle.Caption
        : Battle.IsCrowded ? Stage.Scale < SmallWindow ? Small : Smallest
        : Stage.Scale < SmallWindow ? TextStyle.Caption : Small;

    private float NameWidthOf(Rig rig) => !rig._isHero ? 0
        : (Battle.isShowRigName ? WidthOf(rig._rigName, StyleOf(rig)) : 0) + (StarsOf(rig) > 0 && !Battle.IsMass ? StarRoom : 0);

    /// <summary>The lines that a ship would show if there were room.</summary>
    private int LinesOf(Rig rig) => !rig._isHero ? 0 : ShowsSkill(rig) ? 2 : 1;

    /// <summary>In a mass the stars stand beside the bar, so that names are shorter and find more room.</summary>
    private float StarsBesideBar(Rig rig) => Battle.IsMass && rig._isHero && StarsOf(rig) > 0 ? StarRoom : 0;

    private float PlateWidthOf(Rig rig) => MathF.Max(BarOf(rig) + StarsBesideBar(rig), NameWidthOf(rig));

    private Vector2 NameAt(Rig rig, PlatePlace place) => BarAt(rig, place) + new Vector2(0, IsBelow(place) ? -NameAway : NameAway);

    /// <summary>Past the name; beside a ship no nearer to the hull than that.</summary>
    private Vector2 SkillAt(Rig rig, PlatePlace place)
    {
        var outwards = place is PlatePlace.Behind or PlatePlace.Ahead ? MathF.Max(0, SkillWidthOf(rig) - PlateWidthOf(rig)) / 2 : 0;
        return BarAt(rig, place) + new Vector2(outwards * AsideOf(rig, place), IsBelow(place) ? -SkillAway : SkillAway);
    }

    private float SkillWidthOf(Rig rig) => WidthOf(SkillNameOf(rig), SkillStyle) + SkillSize + 4;

    private static string SkillNameOf(Rig rig) => skill_config.GetObj(rig.LastSkill.Id).Name;

    private TextStyle SkillStyle => Battle.IsCrowded ? Small : TextStyle.Caption;

    /// <summary>Writes either the faint captions or, after them and over them, those that stand out.</summary>
    private void DrawCaptions(in Painter painter, bool isClear)
    {
        foreach (var rig in Battle.allRigList)
        {
            if (HasPlate(rig) && rig._isHero && painter.Sees(BarAt(rig), 100))
            {
                if (isClear == StandsOut(rig))
                {
                    DrawName(painter, rig, isClear);
                }

                if (isClear && rig.SkillOpacity > 0)
                {
                    DrawSkill(painter, rig);
                }
            }
        }
    }

    private void DrawName(in Painter painter, Rig rig, bool isClear)
    {
        var (place, width, style, stars) = (NameAt(rig, rig.Plate), NameWidthOf(rig), StyleOf(rig), StarsOf(rig));
        var opacity = rig.PlateOpacity * rig.NameOpacity * (isClear || rig.IsOwn ? 1 : FaintName);
        if (width > 0 && opacity > 0 && (isClear || !Battle.IsCrowded))
        {
            Shade(painter, place, width, isClear ? opacity : opacity * FaintShade);
        }

        var starAt = BarAt(rig) + new Vector2(BarOf(rig) / 2, 0);
        if (!Battle.IsMass)
        {
            place.X -= stars > 0 ? StarRoom / 2 : 0;
            starAt = place + new Vector2((width / 2) + 2, 0);
        }

        if (Battle.isShowRigName && opacity > 0)
        {
            Write(painter, rig._rigName, place, style, rig.Colour.Mix(SKColors.White, 0.6f).Fade(opacity));
        }

        if (stars > 0)
        {
            var star = Stage.Pictures.Get(rig._rigRank >= HighRank ? "ShipStarImg2" : "ShipStarImg1");
            var colour = SKColors.White.Fade(Battle.IsMass ? rig.PlateOpacity : opacity);
            painter.Put(star, starAt - new Vector2(4, 0), 0, StarSize, colour);
            painter.Put(digits![stars % 10], starAt + new Vector2(6, 0), 0, SmallDigitHeight * digits[0].Width / digits[0].Height, colour);
        }
    }

    private void DrawSkill(in Painter painter, Rig rig)
    {
        var (place, width, opacity) = (SkillAt(rig, rig.Plate), SkillWidthOf(rig), rig.PlateOpacity * rig.SkillOpacity);
        Shade(painter, place, width, opacity);
        painter.Put(Stage.Pictures.Get(rig._fireList[0]._skillPic), place - new Vector2((width - SkillSize) / 2, 0), 0,
            SkillStyle.Size + 3, SKColors.White.Fade(opacity));
        Write(painter, SkillNameOf(rig), place + new Vector2((SkillSize / 2) + 2, 0), SkillStyle, Colours.Amber.Fade(opacity));
    }
}
