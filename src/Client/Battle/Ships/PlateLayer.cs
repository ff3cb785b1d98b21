/*
 * Draws what lies over the ships and keeps it from overlapping. Step moves the plunder and lets
 * PlacePlates choose where plates should go; Draw then paints plunder, bars, numbers and captions
 * in that order, so later ones lie on top. Both passes share the lists of hulls and captions, and
 * each clears and refills them, so their contents hold only within one pass. Numbers are drawn
 * after the bars because they give way to the boxes that the bars' loop has gathered.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What is read over the ships, as large on every zoom: bars, captions, numbers, and plunder that jumps off.</summary>
public sealed partial class PlateLayer : FieldLayer
{
    private const float BarWidth = 64, GreatBarWidth = 92, CrowdsBarWidth = 46;
    private const float DigitHeight = 17, SmallDigitHeight = 12;
    /// <summary>
    /// The way from one digit to the next, in parts of the digits' height: 17 high gives steps of
    /// 8.84.
    /// </summary>
    private const float DigitStep = 0.52f;
    /// <summary>
    /// Places in the digits' array after 0 to 9. Times is the last, and Draw loads pictures up to
    /// it.
    /// </summary>
    private const int Minus = 10, Plus = 11, Times = 12;

    /// <summary>The most numbers at a time: nobody reads more.</summary>
    private const int MostNumbers = 24;

    private static readonly SKColor Loss = new(0xFFFF5A4A);
    private static readonly SKColor Gain = new(0xFF6CF04A);

    private readonly List<BattleGetResMovie> plunder = [];
    /// <summary>
    /// Boxes of the numbers already drawn in this picture. They keep later ones off and count
    /// towards MostNumbers.
    /// </summary>
    private readonly List<SKRect> numbers = [];
    private readonly List<SKRect> hulls = [];
    /// <summary>
    /// Null until the first Draw. DrawName and DrawNumber rely on it being filled, so they may run
    /// only from there.
    /// </summary>
    private Picture[]? digits;
    private Rig? pointed;

    /// <summary>
    /// The place is taken once, so the piece does not follow the ship afterwards.
    /// </summary>
    internal void Toss(string icon, Rig from) => plunder.Add(new BattleGetResMovie(icon, from.Position));

    internal void Step()
    {
        plunder.RemoveAll(static icon => !icon.Step());
        PlacePlates();
    }

    internal void Clear() => plunder.Clear();

    protected override void Draw(Pen pen)
    {
        var painter = new Painter(pen, Node);
        digits ??= [.. Enumerable.Range(0, Times + 1).Select(digit => Stage.Pictures.Get($"BattleDigit_{digit}"))];
        foreach (var icon in plunder)
        {
            painter.Put(Stage.Pictures.Get(icon.Picture), Battle.ToScreen(icon.Place), 0, 26, SKColors.White.Fade(icon.Opacity));
        }

        var bar = Stage.Pictures.Get("hpPro");
        // Has to be set before the loop below: a plate's size depends on the style of its name,
        // and that on whether the ship is pointed at. PlacePlates uses the value of the last
        // picture.
        pointed = Battle.Pointed;
        hulls.Clear();
        captions.Clear();
        foreach (var rig in Battle.allRigList)
        {
            if (HasPlate(rig) && painter.Sees(BarAt(rig), BarWidth))
            {
                DrawBar(painter, bar, rig);
                hulls.Add(HullOf(rig));
                // Uses the place where the plate is shown now, Plate, whereas placing works with
                // PlateGoal.
                captions.Add(PlateOf(rig, rig.Plate));
            }
        }

        numbers.Clear();
        // Numbers of larger ships go first, so they get the room and the limited count before
        // those of small ones.
        DrawNumbers(painter, isSmall: false);
        DrawNumbers(painter, isSmall: true);

        // Letters come last, as each text interrupts the run of sprites.
        DrawCaptions(painter, isClear: false);
        DrawCaptions(painter, isClear: true);
    }

    private static bool HasPlate(Rig rig) => (rig._isHero || rig._isBuild) && !rig.IsUnseen;

    private static bool Touches(List<SKRect> boxes, SKRect box)
    {
        foreach (var other in boxes)
        {
            if (other.IntersectsWith(box))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Great ships have longer bars, so that the eye finds them first; in a crowd all are short.</summary>
    private float BarOf(Rig rig) => Battle.IsCrowded ? CrowdsBarWidth
        : rig._isMainRig || rig._rigTypeId is RigType.Battleship or RigType.Giant ? GreatBarWidth : BarWidth;

    private void DrawBar(in Painter painter, Picture bar, Rig rig)
    {
        // In a mass the stars stand to the right of the bar, so the bar moves left by half their
        // room, 12, and both together stay centred.
        var (middle, width) = (BarAt(rig) - new Vector2(StarsBesideBar(rig) / 2, 0), BarOf(rig));
        var (pen, box, opacity) = (painter.At(middle), Around(Vector2.Zero, width, BarHeight), rig.PlateOpacity);
        bar.Draw(pen, box.Grow(1.5f), Colours.Deep.Fade(0.8f * opacity));
        bar.Draw(pen, box, Colours.Line.Fade(0.55f * opacity));
        // White lies under the ship's colour and shows only where the trailing value is still
        // ahead. With a width of 64, 750 trailing and 500 left of 1000, white reaches 48 and
        // colour 32, which leaves a white strip of 16.
        bar.DrawPart(pen, box, box.FromLeft(Filled(rig.trailingHp)), SKColors.White.Fade(opacity));
        bar.DrawPart(pen, box, box.FromLeft(Filled(rig._nowHp)), rig.Colour.Fade(opacity));
        if (rig._Skill26EffNum > 0)
        {
            DrawNumber(painter, Times, rig._Skill26EffNum, middle + new Vector2((width / 2) + 16, 0), DigitHeight, Colours.Amber);
        }

        // Rounded up, so that a ship with 1 of 1000 left still shows a sliver. A maximum of 0
        // counts as 1 and avoids a division by zero.
        float Filled(float hull) => MathF.Ceiling(width * Math.Clamp(hull / MathF.Max(1, rig._maxHp), 0, 1));
    }

    private void DrawNumbers(in Painter painter, bool isSmall)
    {
        foreach (var rig in Battle.allRigList)
        {
            if (rig.IsSmall != isSmall || rig.IsUnseen)
            {
                continue;
            }

            // What still counts up comes first: a number that is fading gives way to it.
            foreach (var number in rig.rigCostHpList)
            {
                DrawIf(number.Faded == 0, painter, rig, number);
            }

            foreach (var number in rig.rigCostHpList)
            {
                DrawIf(number.Faded > 0, painter, rig, number);
            }
        }
    }

    /// <summary>Damage stands on the side away from the enemy, out of the line of fire; repairs stand on the other.</summary>
    private void DrawIf(bool isDue, in Painter painter, Rig rig, RigCostHp number)
    {
        if (!isDue || number.IsIdle || numbers.Count >= MostNumbers)
        {
            return;
        }

        var (value, height) = (number._preShowHp, rig.IsSmall ? SmallDigitHeight : DigitHeight);
        // Small ships have their numbers at the hull itself. For others, a loss on a ship on the
        // left gives true on both sides of the comparison and goes left; a repair there goes
        // right, and on the right side of the field it is the other way round.
        var place = rig.IsSmall ? Battle.ToScreen(rig.Position) + new Vector2(0, number.Height * 0.2f)
            : BarAt(rig, PlatePlace.Above)
                + new Vector2(value < 0 == Battle.IsOnLeft(rig) ? -Beside(rig) : Beside(rig), (number.Height * 0.3f) - 40);
        // The box is three heights wide whatever the number of digits: 51 by 17 for larger ships.
        var (box, left) = (Around(place, height * 3, height), 1 - number.Faded);
        // A number without room is skipped for this picture only and claims no box, so it can
        // appear in a later one. Those of small ships also keep off hulls that have plates.
        if (painter.Sees(place, 0) && !Touches(numbers, box) && !Touches(captions, box) && !(rig.IsSmall && Touches(hulls, box)))
        {
            numbers.Add(box);
            var colour = value > 0 ? Gain : rig._camps == Battle.userCamps ? Loss : SKColors.White;
            // Cubed, so that it fades quickly at first: half faded leaves an eighth of the
            // opacity.
            DrawNumber(painter, value > 0 ? Plus : Minus, Math.Abs(value), place, height, colour.Fade(left * left * left));
        }
    }

    /// <summary>
    /// Half the plate and 30 more, so that a number clears a wide plate: one of 120 gives 90.
    /// Narrow plates get at least BarWidth.
    /// </summary>
    private float Beside(Rig rig) => MathF.Max(BarWidth, (PlateOf(rig, rig.Plate).Width / 2) + 30);

    /// <summary>
    /// Draws from the last digit leftwards and ends with the sign. The value must be above 0, since
    /// the count of digits comes from its logarithm. For 250 at height 17 the digits 0, 5 and 2
    /// stand at 13.26, 4.42 and -4.42 from the middle and the sign at -13.26, so the whole is
    /// centred.
    /// </summary>
    private void DrawNumber(in Painter painter, int sign, int value, Vector2 middle, float height, SKColor colour)
    {
        var (step, width) = (height * DigitStep, height * digits![0].Width / digits[0].Height);
        var place = middle + new Vector2(((int)MathF.Log10(value) + 1) * step / 2, 0);
        for (; value > 0; value /= 10, place.X -= step)
        {
            painter.Put(digits[value % 10], place, 0, width, colour);
        }

        painter.Put(digits[sign], place, 0, width, colour);
    }

    /// <summary>A piece of plunder that jumps off a ship, falls and fades.</summary>
    private sealed class BattleGetResMovie(string picture, Vector2 place)
    {
        private readonly int life = Common.random.Next(42, 58);
        /// <summary>
        /// The vertical part loses 0.1 a step. A start of 5 is used up after 50 steps, while one of
        /// 6 would need 60, more than the longest life of 57.
        /// </summary>
        private Vector2 speed = new(Sparks.Between(-0.6f, 0.6f), Common.random.Next(5, 7));
        private int age;

        public string Picture => picture;

        public Vector2 Place { get; private set; } = place;

        /// <summary>
        /// Starts at 2 and falls below 1 only after half the life: at step 40 of 50 it is 0.4.
        /// </summary>
        public float Opacity => 2 * (1 - ((float)age / life));

        public bool Step()
        {
            speed.Y -= 0.1f;
            Place += speed;
            // False on the last step, which makes the layer drop the piece before it is drawn with
            // no opacity.
            return ++age < life;
        }
    }
}
