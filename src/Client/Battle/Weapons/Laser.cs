/*
 * Holds a beam between two ships and spreads one hit over its steps. After moveTo, each Step reads
 * both ends anew, so that the beam follows the ships, and applies one share; on false the beam is
 * over and the further hits have landed. The draw methods only read what Step left, and take their
 * opacity from Strength.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A beam joins two ships for a while, and does an equal share of its damage in each step.</summary>
internal sealed class Laser(Battle battle) : IPooled
{
    private const float Height = 34;
    private const float SwellSteps = 6;
    private const float Flow = 0.06f;

    private Rig _sendHero = null!;
    private FirePoint weapon = null!;
    private HitRig hit;
    private List<HitRig>? _targetList;
    private Vector2 from;
    private Vector2 to;
    private int _movieAllFrame;
    private int _timeNum;

    /// <param name="targetList">Further hits, which are applied at its end.</param>
    public void moveTo(Rig sender, FirePoint point, in HitRig carried, List<HitRig>? targetList)
    {
        _sendHero = sender;
        weapon = point;
        hit = carried;
        _targetList = targetList;
        // At least one step, since the hit is divided by this number.
        _movieAllFrame = Math.Max(1, Battle.Steps(point._fireTime));
        _timeNum = 0;
        from = sender.getFirePoint(point);
        to = hit.Place;
    }

    public bool Step()
    {
        from = _sendHero.getFirePoint(weapon);
        to = hit.Place;
        // A hit of -300 over 30 steps does -10 in each. If the shooter is found gone after share
        // 13, the other 17 follow in this same call, and only share 30 may kill.
        do
        {
            // What is left when the shooter has gone lands at once.
            hit.Share(_movieAllFrame, ++_timeNum == _movieAllFrame).Apply(_sendHero);
        }
        while (!_sendHero.Alive && _timeNum < _movieAllFrame);

        // A target that dies early ends the beam at once, and its remaining shares are dropped.
        if (hit._targetRig.Alive && _timeNum < _movieAllFrame)
        {
            if (_timeNum % 4 == 1)
            {
                hit._targetRig.ShowImpact(to, to - from, 1);
            }

            return true;
        }

        HitRig.ApplyAll(_targetList, _sendHero);
        return false;
    }

    public void DrawBody(in Painter painter) =>
        painter.Span(weapon._effect!.At(battle.Now), from, to, Height * (0.4f + (0.6f * Strength)), SKColors.White.Fade(Strength),
            _timeNum * Flow);

    public void DrawEnds(in Painter painter)
    {
        weapon._bombEffect?.Draw(painter, _timeNum, from, 0, 48, Strength);
        weapon._bombEffect?.Draw(painter, _timeNum, to, 0, 104, Strength);
    }

    /// <summary>
    /// Swells and fades over 6 steps at either end. With 30 steps it is 1/6 at step 0, full at step
    /// 5 and a half at step 27; a beam of 4 steps gets no further than 2/6.
    /// </summary>
    private float Strength => MathF.Min(1, MathF.Min(_timeNum + 1, _movieAllFrame - _timeNum) / SwellSteps);
}
