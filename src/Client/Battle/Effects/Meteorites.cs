/*
 * Moves drifting stones over the battlefield and bursts those that come near a ship. Step shifts
 * every stone on each call, but only when the battle's step count is a multiple of 25 does it drop
 * expired stones, test for hits and then add one stone if fewer than 15 remain. Draw works on the
 * same list and fetches each stone's picture on first use.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Stones that drift across the field and burst on ships. They do no harm.</summary>
internal sealed class Meteorites(Battle battle)
{
    private const int Most = 15;
    private const int StepsBetweenChecks = 25;
    private const float Outside = 600;
    private const float HeroReach = 100;
    private const float OtherReach = 30;

    /// <summary>Darker than the ships, so that nobody takes them for a target.</summary>
    private static readonly SKColor Shade = new(0xFF8A8C9A);

    private readonly List<Stone> stoneList = [];

    public void Clear() => stoneList.Clear();

    public void Step()
    {
        foreach (var stone in stoneList)
        {
            stone.Place += stone.Speed;
            stone.Turn += (stone.Speed.X * 0.3f);
            stone.Left -= 1;
        }

        if (battle.Now % StepsBetweenChecks == 0)
        {
            stoneList.RemoveAll(static stone => stone.Left <= 0);
            Strike();
            if (stoneList.Count < Most)
            {
                Add();
            }
        }
    }

    public void Draw(in Painter painter)
    {
        foreach (var stone in stoneList)
        {
            painter.Put(stone.Picture ??= battle.Stage.Pictures.Get($"Meteorite{stone.Number}"), stone.Place, stone.Turn,
                30 + (stone.Number * 9), Shade);
        }
    }

    private void Strike()
    {
        foreach (var rig in battle.allRigList)
        {
            var reach = rig._isHero ? HeroReach : OtherReach;
            for (var i = 0; i < stoneList.Count; i++)
            {
                var place = stoneList[i].Place;
                if (Vector2.DistanceSquared(place, rig.Position) < reach * reach)
                {
                    battle.Play("ItemMeteoriteEff", place);
                    battle.Sounds.Play("sound_bomb_101", place, volume: 0.3f);
                    rig.Shake(rig._isBuild ? 0 : 4, Flight.StepsPerSecond);
                    // Leaving the loop here limits a ship to one hit per check, and the removed
                    // stone cannot strike a ship that comes later in the list.
                    stoneList.RemoveAt(i);
                    break;
                }
            }
        }
    }

    private void Add()
    {
        var (width, height) = (battle.mapWidth, battle.mapHeight);
        // Each path joins opposite edges and starts and ends 600 outside the field; the second
        // draw decides which way it is flown.
        var (from, to) = Common.random.Next(2) == 0
            ? (new Vector2(-Outside, Sparks.Between(0, height)), new Vector2(width + Outside, Sparks.Between(0, height)))
            : (new Vector2(Sparks.Between(0, width), -Outside), new Vector2(Sparks.Between(0, width), height + Outside));
        (from, to) = Common.random.Next(2) == 0 ? (from, to) : (to, from);
        // The upper bound is excluded, so a crossing takes 50 to 79 seconds. Speed is the whole
        // way divided by the steps, so the stone arrives just as Left reaches 0.
        var steps = Common.random.Next(50, 80) * Flight.StepsPerSecond;
        stoneList.Add(new Stone { Number = Common.random.Next(1, 6), Place = from, Speed = (to - from) / steps, Left = steps });
    }

    private sealed class Stone
    {
        public int Number;
        public Picture? Picture;
        public Vector2 Place;
        public Vector2 Speed;
        public float Turn;
        public int Left;
    }
}
