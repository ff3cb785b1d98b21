using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What is read over the ships, as large on every zoom: bars, names, stars, numbers, skills, and plunder that jumps off.</summary>
public sealed class PlateLayer : FieldLayer
{
    private const float BarWidth = 64;
    private const float BarHeight = 6;
    private const float StarSize = 9;
    private const float NameWidth = 88;
    private const float LineHeight = 17;
    private const float DigitHeight = 18;
    private const float DigitStep = 0.52f;
    private const int Minus = 10, Plus = 11, Times = 12;
    private const int SkillSteps = 110;

    private static readonly SKColor Loss = new(0xFFFF5A4A);
    private static readonly SKColor Gain = new(0xFF6CF04A);

    private readonly List<BattleGetResMovie> plunder = [];
    private readonly List<Vector2> written = [];
    private Picture[]? digits;

    internal void Toss(string icon, Rig from) => plunder.Add(new BattleGetResMovie(icon, from.Position));

    internal void Step() => plunder.RemoveAll(static icon => !icon.Step());

    internal void Clear() => plunder.Clear();

    protected override void Draw(Pen pen)
    {
        var painter = new Painter(pen, Node);
        digits ??= [.. Enumerable.Range(0, Times + 1).Select(digit => Stage.Pictures.Get($"BattleDigit_{digit}"))];
        var bar = Stage.Pictures.Get("hpPro");
        foreach (var rig in Battle.allRigList)
        {
            var middle = Battle.ToScreen(rig.Position);
            if (!rig.IsUnseen && painter.Sees(middle, 200))
            {
                DrawNumbers(painter, rig, middle);
                if (HasPlate(rig))
                {
                    DrawBar(painter, bar, rig, Above(rig));
                }
            }
        }

        foreach (var icon in plunder)
        {
            painter.Put(Stage.Pictures.Get(icon.Picture), Battle.ToScreen(icon.Place), 0, 34, SKColors.White.Fade(icon.Opacity));
        }

        // Letters come last, as each text interrupts the run of sprites; and skills before names, which must give way.
        written.Clear();
        foreach (var rig in Battle.allRigList)
        {
            if (rig.LastSkill.Id > 0 && Battle.Now - rig.LastSkill.At < SkillSteps && !rig.IsUnseen)
            {
                DrawSkill(painter, rig);
            }
        }

        foreach (var rig in Battle.allRigList)
        {
            if (Battle.isShowRigName && rig is { _isHero: true, IsUnseen: false } && Above(rig) + new Vector2(0, 15) is var place
                && TakeRoom(painter, place, 0))
            {
                Write(painter, rig._rigName, place, rig.Colour.Mix(SKColors.White, 0.3f));
            }
        }
    }

    private static bool HasPlate(Rig rig) => rig._isHero || rig._isBuild;

    private static void Write(in Painter painter, string text, Vector2 middle, SKColor colour, float opacity = 1)
    {
        var (canvas, box) = (painter.At(middle).Canvas, SKRect.Create(-110, -10, 220, 20));
        canvas.Text(text, box.Moved(1, 1), TextStyle.CaptionStrong, Colours.Deep.Fade(opacity), Align.Centre);
        canvas.Text(text, box, TextStyle.CaptionStrong, colour.Fade(opacity), Align.Centre);
    }

    private Vector2 Above(Rig rig) => Vector2.Round(Battle.ToScreen(rig.Position + new Vector2(0, rig.Size * 0.42f))) + new Vector2(0, 6);

    private void DrawBar(in Painter painter, Picture bar, Rig rig, Vector2 middle)
    {
        var (pen, box) = (painter.At(middle), SKRect.Create(-BarWidth / 2, -BarHeight / 2, BarWidth, BarHeight));
        bar.Draw(pen, box, Colours.Line.Fade(0.85f));
        bar.DrawPart(pen, box, box.FromLeft(Filled(rig.trailingHp)), SKColors.White);
        bar.DrawPart(pen, box, box.FromLeft(Filled(rig._nowHp)), rig.Colour);

        var (stars, isSecondKind) = rig._rigRank > 6 ? (rig._rigRank - 6, true) : (rig._rigRank - 1, false);
        for (var i = 0; i < stars && rig._isHero; i++)
        {
            var place = middle + new Vector2((i - ((stars - 1) / 2f)) * StarSize, -9);
            painter.Put(Stage.Pictures.Get(isSecondKind ? "ShipStarImg2" : "ShipStarImg1"), place, 0, StarSize, SKColors.White);
        }

        if (rig._Skill26EffNum > 0)
        {
            DrawNumber(painter, Times, rig._Skill26EffNum, middle + new Vector2(BarWidth / 2 + 16, 0), DigitHeight, Colours.Amber);
        }

        float Filled(float hull) => MathF.Ceiling(BarWidth * Math.Clamp(hull / MathF.Max(1, rig._maxHp), 0, 1));
    }

    private void DrawNumbers(in Painter painter, Rig rig, Vector2 middle)
    {
        foreach (var number in rig.rigCostHpList)
        {
            if (!number.IsIdle)
            {
                // Beside the plate, damage to the right and repairs to the left, so that neither hides the other.
                var value = number._preShowHp;
                var colour = value > 0 ? Gain : rig._camps == Battle.userCamps ? Loss : SKColors.White;
                var place = rig.IsSmall ? new Vector2(0, number.Height * 0.25f)
                    : new Vector2(value > 0 ? -62 : 62, (number.Height * 0.6f) - 36);
                DrawNumber(painter, value > 0 ? Plus : Minus, Math.Abs(value), middle + place, rig.IsSmall ? 14 : DigitHeight,
                    colour.Fade((1 - number.Faded) * (1 - number.Faded)));
            }
        }
    }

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

    private void DrawSkill(in Painter painter, Rig rig)
    {
        var age = Battle.Now - rig.LastSkill.At;
        var place = Above(rig) + new Vector2(0, 32 + MathF.Round(8 * Ease.QuartOut(MathF.Min(1, age / 20f))));
        if (TakeRoom(painter, place, 24))
        {
            var (name, opacity) = (skill_config.GetObj(rig.LastSkill.Id).Name, MathF.Min(age / 6f, (SkillSteps - age) / 20f));
            var half = MathF.Round(Engine.Write.Measure(name, TextStyle.CaptionStrong) / 2);
            painter.Put(Stage.Pictures.Get(rig._fireList[0]._skillPic), place - new Vector2(half + 3, 0), 0, 26,
                SKColors.White.Fade(opacity));
            Write(painter, name, place + new Vector2(16, 0), Colours.Amber, opacity);
        }
    }

    /// <summary>Whether a text can be read at a place: it is on the screen, and no other stands there.</summary>
    private bool TakeRoom(in Painter painter, Vector2 place, float wider)
    {
        foreach (var other in written)
        {
            if (MathF.Abs(other.Y - place.Y) < LineHeight && MathF.Abs(other.X - place.X) < NameWidth + wider)
            {
                return false;
            }
        }

        written.Add(place);
        return painter.Sees(place, NameWidth);
    }

    /// <summary>A piece of plunder that jumps off a ship, falls and fades.</summary>
    private sealed class BattleGetResMovie(string picture, Vector2 place)
    {
        private readonly int life = Random.Shared.Next(42, 58);
        private Vector2 speed = new(Sparks.Between(-0.6f, 0.6f), Random.Shared.Next(5, 7));
        private int age;

        public string Picture => picture;

        public Vector2 Place { get; private set; } = place;

        public float Opacity => 2 * (1 - ((float)age / life));

        public bool Step()
        {
            speed.Y -= 0.1f;
            Place += speed;
            return ++age < life;
        }
    }
}
