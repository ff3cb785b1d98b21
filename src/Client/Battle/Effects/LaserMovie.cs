using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>A beam by which one ship holds another, or pulls it near.</summary>
internal sealed class LaserMovie : IPooled
{
    private const float Height = 36;
    private const float FadeSteps = 12;
    private const float Flow = -0.04f;

    private Reel? _movie;
    private Rig _sendHero = null!;
    private Rig _target = null!;
    private bool _isDropTarget;
    private int age;

    public void initData(Reel? reel, Rig __from, Rig __to, int milliseconds, bool isDropTarget)
    {
        _movie = reel;
        _sendHero = __from;
        _target = __to;
        _isDropTarget = isDropTarget;
        age = 0;
        if (isDropTarget)
        {
            __to.flight.StartPull(__from.Position);
        }
        else
        {
            __to.flight.Tether(milliseconds);
        }

        __to.Shake(2, Battle.Steps(milliseconds));
    }

    public bool Step()
    {
        age++;
        if (!_sendHero.Alive || !_target.Alive)
        {
            _target.flight.CutTether();
        }
        else if (_isDropTarget && !_sendHero.IsDoomed)
        {
            // The pull ends when it ends on the server, or the ship would stand elsewhere for the rest of the battle.
            _target.flight.PullTowards(_sendHero.Position);
        }

        return _target.flight.IsTethered;
    }

    public void Draw(in Painter painter)
    {
        if (_movie is not null)
        {
            painter.Span(_movie.At(age), _sendHero.Position, _target.Position, Height, SKColors.White.Fade(age / FadeSteps), age * Flow);
        }
    }
}
