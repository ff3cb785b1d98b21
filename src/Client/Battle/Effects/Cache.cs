using System.Runtime.InteropServices;

namespace Voidrim.Client;

/// <summary>Something on the field that comes from a pool, and goes back there at its end.</summary>
internal interface IPooled
{
    /// <returns>False when it has ended.</returns>
    bool Step();
}

/// <summary>All things of one class that are on the field, and those that wait to be used again.</summary>
internal sealed class Pool<T>(Func<T> make)
    where T : class, IPooled
{
    private readonly List<T> active = [];
    private readonly Queue<T> idle = [];

    public ReadOnlySpan<T> Active => CollectionsMarshal.AsSpan(active);

    /// <summary>The one that has been idle for longest, or a new one. The caller sets all of its fields.</summary>
    public T Take()
    {
        var taken = idle.TryDequeue(out var used) ? used : make();
        active.Add(taken);
        return taken;
    }

    /// <summary>What is taken meanwhile makes its first step the next time.</summary>
    public void Step()
    {
        var (count, left) = (active.Count, 0);
        for (var i = 0; i < count; i++)
        {
            var thing = active[i];
            if (thing.Step())
            {
                active[left++] = thing;
            }
            else
            {
                idle.Enqueue(thing);
            }
        }

        active.RemoveRange(left, count - left);
    }

    public void Clear()
    {
        active.Clear();
        idle.Clear();
    }
}

/// <summary>The projectiles and effects of a battle, and their films: after its first seconds a battle makes nothing new.</summary>
internal sealed class Cache(Battle battle)
{
    private readonly Dictionary<string, Reel?> reels = [];
    private readonly List<Reel> unprepared = [];

    public Pool<Bullet> bulletList { get; } = new(() => new Bullet(battle));

    public Pool<Missile> missileList { get; } = new(() => new Missile(battle));

    public Pool<Laser> laserList { get; } = new(() => new Laser(battle));

    public Pool<FrameMovie> movieList { get; } = new(() => new FrameMovie());

    public Pool<LaserMovie> laserMovieList { get; } = new(() => new LaserMovie());

    public Pool<Wreck> wreckList { get; } = new(() => new Wreck(battle));

    public Pool<Dismissal> dismissalList { get; } = new(() => new Dismissal());

    /// <summary>The film of a name; null, and one line in the log, if there is none.</summary>
    public Reel? Find(string name)
    {
        if (!reels.TryGetValue(name, out var reel))
        {
            var store = battle.Stage.Pictures;
            reels[name] = reel = name.Length > 0 && store.FindFilm(name) is { } film ? new Reel(store, film) : null;
            if (reel is not null)
            {
                unprepared.Add(reel);
            }
        }

        return reel;
    }

    /// <summary>
    /// Has the pictures made of films that will be played: one film after the other, and only while nothing else is missing, or the ships
    /// would come after hundreds of sparks and flames.
    /// </summary>
    public void Prepare()
    {
        var store = battle.Stage.Pictures;
        while (unprepared.Count > 0 && (store.Open == 0 || store.IsPatient))
        {
            unprepared[0].Prepare();
            unprepared.RemoveAt(0);
        }
    }

    public void Step()
    {
        laserMovieList.Step();
        missileList.Step();
        bulletList.Step();
        laserList.Step();
        wreckList.Step();
        dismissalList.Step();
        movieList.Step();
    }

    public void clearCache()
    {
        bulletList.Clear();
        missileList.Clear();
        laserList.Clear();
        movieList.Clear();
        laserMovieList.Clear();
        wreckList.Clear();
        dismissalList.Clear();
        reels.Clear();
        unprepared.Clear();
    }
}
