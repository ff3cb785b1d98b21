using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// All pictures by name, each asked for once. Costly ones are made in the background, kept in memory within a budget, and on disk
/// for the next start. An unknown name gives a visible stand-in and one line in the log.
/// </summary>
/// <param name="cacheFolder">Where pictures are kept from one start to the next; null to keep none.</param>
public sealed class PictureStore(string? cacheFolder = null)
{
    private readonly List<IPictureSource> sources = [new SkinPictures()];
    private readonly Dictionary<string, Picture> known = new(StringComparer.OrdinalIgnoreCase);
    private readonly Dictionary<string, Film?> films = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>Drawing waits for pictures that are not ready: for tests and screenshots, never in play.</summary>
    public bool IsPatient
    {
        get => Workshop.IsPatient;
        set => Workshop.IsPatient = value;
    }

    /// <summary>Nobody looks at the screen, as in most tests: no picture is prepared and no backdrop blurred.</summary>
    public bool IsUnwatched { get; set; }

    /// <summary>Bytes of pixels that are kept. What is on the screen stays even if it takes more.</summary>
    public long Budget
    {
        get => Workshop.Budget;
        set => Workshop.Budget = value;
    }

    /// <summary>
    /// The scene is one that comes behind a loading screen and is soon over, as a battle is. At its end its pictures are the first to be
    /// given up.
    /// </summary>
    public bool IsPassing
    {
        get => Workshop.IsPassing;
        set => Workshop.IsPassing = value;
    }

    /// <summary>How many pictures are being made; loading screens wait for 0.</summary>
    public int Open => Workshop.Open;

    /// <summary>Some of these are still being made: what shows them had better wait a moment than appear piece by piece.</summary>
    public bool Lacks(IEnumerable<string> names) => !IsPatient && Open > 0 && names.Any(name => name.Length > 0 && !Get(name).IsReady);

    /// <summary>Device pixels per unit on the screen that shows the pictures.</summary>
    internal float Scale
    {
        get => Workshop.Screen;
        set => Workshop.Screen = value;
    }

    internal Workshop Workshop { get; } = new(cacheFolder is null ? null : new PictureCache(cacheFolder));

    public void Add(IPictureSource source) => sources.Add(source);

    public Picture Get(string name)
    {
        if (known.TryGetValue(name, out var picture))
        {
            return picture;
        }

        foreach (var source in sources)
        {
            if (source.Find(name) is { } found)
            {
                (found as PixelPicture)?.Enter(Workshop, source.Version);
                known[name] = found;
                if (IsPatient)
                {
                    // Ordering them early lets them be rendered in parallel.
                    Prepare(name);
                }

                return found;
            }
        }

        Log.WarnOnce($"No picture is called \"{name}\"");
        return known[name] = new StandIn(name);
    }

    /// <summary>The film whose frames have names that begin so; null, and one line in the log, if there is none.</summary>
    public Film? FindFilm(string prefix)
    {
        if (!films.TryGetValue(prefix, out var film))
        {
            foreach (var source in sources)
            {
                film ??= source.FindFilm(prefix);
            }

            films[prefix] = film;
            if (film is null)
            {
                Log.WarnOnce($"No film is called \"{prefix}\"");
            }
        }

        return film;
    }

    /// <summary>
    /// Has a picture made at its natural size before it is seen, for instance while a battle loads, and after all that is missing now.
    /// </summary>
    public void Prepare(string name)
    {
        if (Get(name) is PixelPicture picture && !IsUnwatched)
        {
            picture.Order(Scale, 1, isMissed: false);
        }
    }

    /// <summary>
    /// Says what will be seen next, the nearest first: it is made while the player looks at something else, without costing frames or
    /// memory. Later calls go before earlier ones.
    /// </summary>
    public void PrepareAhead(params IEnumerable<string> names)
    {
        if (!IsPatient && !IsUnwatched)
        {
            Workshop.OrderAhead(names.Select(Get).OfType<PixelPicture>());
        }
    }

    /// <summary>Prepares all pictures of a film, the first one first.</summary>
    public void Prepare(Film film)
    {
        for (var i = film.Names.Count - 1; i >= 0; i--)
        {
            Prepare(film.Names[i]);
        }
    }

    internal sealed class StandIn(string name) : Picture(name, 64, 64)
    {
        public override void Draw(Pen pen, SKRect box, SKColor colour, WidgetState state)
        {
            pen.Canvas.Fill(box, Colours.Danger.Fade(0.25f * pen.Opacity));
            pen.Canvas.Line(box.Left, box.Top, box.Right, box.Bottom, Colours.Danger.Fade(pen.Opacity));
            pen.Canvas.Line(box.Left, box.Bottom, box.Right, box.Top, Colours.Danger.Fade(pen.Opacity));
        }
    }
}
