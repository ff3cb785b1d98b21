using System.Numerics;

namespace Voidrim.Client;

/// <summary>A film on the field: an explosion, or the effect of a skill, which may follow a ship.</summary>
internal sealed class FrameMovie : IPooled
{
    /// <summary>A time that never ends.</summary>
    public const int Forever = int.MaxValue;

    private const float FadeSteps = 12;

    private Reel _movie = null!;
    private Vector2 place;
    private int age;

    /// <summary>The ship that it follows and ends with.</summary>
    public Rig? _target;

    /// <summary>The fire point that it follows; -1 for the middle of the ship.</summary>
    public int _position;

    /// <summary>It ends when none of these lives any more; null if it depends on nobody.</summary>
    public List<Rig>? _bindTargetVos;

    /// <summary>Steps until its end.</summary>
    public int Life { get; set; }

    /// <summary>0 for the film's own.</summary>
    public float Width { get; set; }

    /// <summary>Multiplies the width.</summary>
    public float Scale { get; set; }

    /// <summary>The width at its end, in parts of the first.</summary>
    public float Growth { get; set; }

    public float Turn { get; set; }

    /// <summary>It fades over its whole life, not only at the end.</summary>
    public bool Fades { get; set; }

    /// <summary>An explosion plays to its end where the ship was.</summary>
    public bool OutlivesTarget { get; set; }

    public bool Glows => _movie.Glows;

    /// <summary>Light that stays with a ship: most of it lies below the hull, which it would outshine.</summary>
    public bool IsAura => _target is not null && _movie is { Loops: true, Glows: true };

    /// <summary>Plays once, at a place.</summary>
    public FrameMovie initData(Reel reel, Vector2 point)
    {
        _movie = reel;
        place = point;
        age = 0;
        _target = null;
        _position = -1;
        _bindTargetVos = null;
        Life = reel.Steps;
        Width = 0;
        Scale = 1;
        Growth = 1;
        Turn = 0;
        Fades = false;
        OutlivesTarget = false;
        return this;
    }

    /// <summary>Whether it shows that film on that ship.</summary>
    public bool Shows(Reel? reel, Rig rig) => _movie == reel && _target == rig && age < Life;

    /// <summary>It goes on for so many steps from now.</summary>
    public void Prolong(int steps) => Life = steps == Forever ? Forever : age + steps;

    public bool Step()
    {
        if (_target is { Alive: true } ship)
        {
            place = _position < 0 ? ship.Position : ship.getFirePoint(_position);
        }
        else if (_target is not null && !OutlivesTarget)
        {
            return false;
        }

        return ++age < Life && (_bindTargetVos is null || _bindTargetVos.Exists(static rig => rig is { Alive: true, _nowHp: > 0 }));
    }

    public void Draw(in Painter painter, float strength)
    {
        if (_target is { _isHide: true })
        {
            return;
        }

        var share = (float)age / Life;
        var width = Scale * (Width > 0 ? Width : _movie.Width);
        width = Growth == 1 ? width : painter.Growing(width * (1 + ((Growth - 1) * Engine.Ease.QuadOut(share))));
        var alpha = Fades ? 1 - share : _movie.Loops ? MathF.Min(age + 1, Life - age) / FadeSteps : 1;
        _movie.Draw(painter, age, place, Turn, width, MathF.Min(1, alpha) * strength);
    }
}
