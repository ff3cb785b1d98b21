/*
 * Paints the battlefield below the effects in one fixed order, where whatever comes later covers
 * what came before. Ground, station, meteorites and wrecks come first, then ranges and order
 * lines, then a pass of added light for auras, halos and flames, and after it hulls, dismissals
 * and circles. Draw runs through this order and hands single ships to the private methods. They
 * share the ring paint, which DrawRing sets anew for each ring, and the pen's AddsLight switch,
 * which has to be off again before the hulls.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The ships, and what lies below them: the station, wrecks, ranges, and the lines of the player's orders.</summary>
public sealed class RigLayer : FieldLayer
{
    private const float StationSize = 620;
    /// <summary>
    /// As a float it keeps the fraction when DrawCircle divides the steps since the choice by it.
    /// </summary>
    private const float ChoosingSteps = 36;

    /// <summary>Rings are a little wider than the range, which counts from the middle of one ship to the middle of the other.</summary>
    private const float ChosenRing = 1.15f;
    private const float SkillRing = 1.1f;

    private static readonly SKColor Violet = new(0xFFC07AFF);
    private static readonly SKColor StationShade = new(0xFF909098);

    private readonly SKPaint ring = new() { IsAntialias = true, IsStroke = true };

    protected override void Draw(Pen pen)
    {
        var (painter, pictures) = (new Painter(pen, Node), Stage.Pictures);
        if (Battle.IsMass)
        {
            FleetGround.Draw(painter, pictures.Get("FleetGround"), pictures.Get("Spark_Glow"), Battle.allRigList);
        }

        if (Battle.Station is { } station)
        {
            var name = Battle.IsStationHostile ? "BattleSpaceStation@0-Hostile" : "BattleSpaceStation";
            painter.Put(pictures.Get(name), station, 0, StationSize, StationShade);
        }

        Battle.Meteorites.Draw(painter);
        foreach (var wreck in Battle.Cache.wreckList.Active)
        {
            wreck.Draw(painter);
        }

        foreach (var rig in Battle.allRigList)
        {
            DrawRanges(painter, rig);
        }

        foreach (var rig in Battle.myRigList)
        {
            DrawOrder(painter, rig);
        }

        // Stays on for auras, halos and flames alike, so these loops have to remain between here
        // and the line that turns it off.
        pen.AddsLight = true;
        foreach (var movie in Battle.Cache.movieList.Active)
        {
            if (movie.IsAura)
            {
                movie.Draw(painter, EffectLayer.AuraBelow);
            }
        }

        var glow = pictures.Get("Spark_Glow");
        foreach (var rig in Battle.allRigList)
        {
            // Outside a mass battle each ship gets a halo; in one, those that FleetGround bears
            // are left out.
            if (!Battle.IsMass || !FleetGround.Bears(rig))
            {
                rig.DrawHalo(painter, glow);
            }
        }

        var (cool, warm) = (pictures.Get("shipFire@Own"), pictures.Get("shipFire@Hostile"));
        foreach (var rig in Battle.allRigList)
        {
            rig.DrawFlame(painter, rig.IsFriend ? cool : warm);
        }

        pen.AddsLight = false;
        // Large hulls go before small ones, and within each size the player's own come last, so a
        // small ship is not hidden under a large one and an own ship lies over others of its size.
        DrawHulls(painter, isSmall: false, areOwn: false);
        DrawHulls(painter, isSmall: false, areOwn: true);
        DrawHulls(painter, isSmall: true, areOwn: false);
        DrawHulls(painter, isSmall: true, areOwn: true);
        foreach (var dismissal in Battle.Cache.dismissalList.Active)
        {
            dismissal.Draw(painter);
        }

        foreach (var rig in Battle.allRigList)
        {
            DrawCircle(painter, rig);
        }

        // A chosen ship already has its circle from DrawCircle. Friends that are not the player's
        // own get none when hovered.
        if (Battle.Hovered is { ChosenAt: null } hovered && (hovered.IsOwn || !hovered.IsFriend))
        {
            var circle = pictures.Get(hovered.IsOwn ? "ChooseCircle" : "ChooseCircle_1");
            painter.Put(circle, hovered.Position, 0, hovered.Size * 1.15f, SKColors.White.Fade(0.7f));
        }
    }

    protected override void OnDestroy() => ring.Dispose();

    private void DrawHulls(in Painter painter, bool isSmall, bool areOwn)
    {
        foreach (var rig in Battle.allRigList)
        {
            if (rig.IsSmall == isSmall && rig.IsOwn == areOwn)
            {
                rig.DrawHull(painter);
            }
        }
    }

    private void DrawRanges(in Painter painter, Rig rig)
    {
        if (rig is { ChosenAt: not null, _isHero: true } && Battle.isShowRigRange)
        {
            DrawRing(painter, rig.Place, rig._atkRange * ChosenRing, Colours.Cyan.Fade(0.3f));
        }

        if (rig.RangeSkill != 0 && !rig.IsUnseen)
        {
            var (reach, colour) = (rig._atkRange * SkillRing, rig.RangeSkill == BattleSkill.Minefield ? Colours.Amber : Violet);
            // Runs from 0 up to just under 1 every 120 steps. At step 150 it is 30 / 120 = 0.25,
            // so a detector's inner ring stands at a quarter of its reach with an opacity of 0.6 *
            // 0.75 = 0.45, and it fades out as it arrives at the outer ring.
            var pulse = Battle.Now % 120 / 120f;
            DrawRing(painter, rig.Place, reach, colour.Fade(0.55f));
            DrawRing(painter, rig.Place, reach * (rig.IsDetector ? pulse : 0.96f),
                colour.Fade(rig.IsDetector ? 0.6f * (1 - pulse) : 0.2f));
        }
    }

    private void DrawRing(in Painter painter, Vector2 middle, float radius, SKColor colour)
    {
        // A ship without a range has a radius of 0 and gets no ring, and rings out of sight are
        // skipped.
        if (radius > 0 && painter.Sees(middle, radius))
        {
            ring.Color = colour;
            ring.StrokeWidth = 1.5f * painter.Unit;
            painter.At(middle).Canvas.DrawCircle(0, 0, radius, ring);
        }
    }

    private void DrawOrder(in Painter painter, Rig rig)
    {
        // An unseen target counts as none, so the line falls back to targetMovie; where that is
        // null too, nothing is drawn.
        var enemy = rig._moveTarget is { IsUnseen: false } seen ? seen : null;
        if ((enemy?.Position ?? rig.targetMovie) is not { } goal)
        {
            return;
        }

        var (line, mark) = enemy is null ? ("MoveLine", "MoveImg") : ("MoveLine_1", "MoveImg_1");
        painter.Span(Stage.Pictures.Get(line), rig.Position, goal, 10 * painter.Unit, SKColors.White.Fade(0.8f), Battle.Now / 36f);
        // The mark at a plain destination is always shown, but the one around an enemy only while
        // the ordered ship is chosen.
        if (enemy is null || rig.ChosenAt is not null)
        {
            painter.Put(Stage.Pictures.Get(mark), goal, Battle.Now / 2f, enemy is null ? 56 * painter.Unit : enemy.Size * 1.5f,
                SKColors.White);
        }
    }

    private void DrawCircle(in Painter painter, Rig rig)
    {
        if (rig.IsTalking)
        {
            painter.Put(Stage.Pictures.Get("BattleChatCircle"), rig.Position, -Battle.Now / 2f, rig.Size * 1.3f, SKColors.White);
        }

        if (rig.ChosenAt is { } since)
        {
            // The circle closes in on the ship over 36 steps. At the start share is 0, which makes
            // it 3 * 1.15 = 3.45 times the ship's size and invisible; at the end it is 1.15 times
            // the size at full strength, or half strength for a ship that is no hero.
            var share = MathF.Min(1, (Battle.Now - since) / ChoosingSteps);
            var size = rig.Size * 1.15f * (3 - (2 * Ease.QuartOut(share)));
            var circle = Stage.Pictures.Get(rig._isHero ? "ChooseCircle" : "SmallChooseCircle");
            painter.Put(circle, rig.Position, Battle.Now / 2f, painter.Growing(size),
                SKColors.White.Fade(share * (rig._isHero ? 1 : 0.5f)));
        }
    }
}
