namespace Voidrim.Engine;

/// <summary>Lets the sprite on its node show a film: frames whose names begin alike, such as "ResourceEff1_".</summary>
public sealed class FilmPlayer : Component
{
    private Sprite sprite = null!;
    private Film? film;
    private bool loops;
    private double start;

    /// <summary>Nothing is played: it has come to its end, was stopped, or there is no such film.</summary>
    public bool HasStopped { get; private set; } = true;

    /// <summary>Plays from the first frame on.</summary>
    /// <param name="again">Whether it goes on until it is stopped; if not given, as the film wants it.</param>
    public void Play(string prefix, bool? again = null)
    {
        film = Stage.Pictures.FindFilm(prefix);
        HasStopped = film is null;
        if (film is not null)
        {
            loops = again ?? film.Loops;
            start = Stage.Clock.Now;
            sprite.Glows = film.Glows;
            Stage.Pictures.Prepare(film);
            Show(0);
        }
    }

    protected override void OnCreate() => sprite = Node.GetOrAdd<Sprite>();

    protected override void OnFrame()
    {
        if (HasStopped)
        {
            return;
        }

        var frame = (int)((Stage.Clock.Now - start) * film!.PerSecond);
        HasStopped = !loops && frame >= film.Names.Count;
        if (!HasStopped)
        {
            Show(frame % film.Names.Count);
        }
        else if (film.Glows)
        {
            // Light goes out; other things stay as they are at the end.
            sprite.PictureName = "";
        }
    }

    private void Show(int frame) => sprite.PictureName = film!.Names[frame];
}
