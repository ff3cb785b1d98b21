namespace Voidrim.Art.Sound;

/// <summary>All music, by name. Every track is one to two minutes long and ends where it begins.</summary>
public static class Music
{
    /// <summary>Seconds that are played unheard before a part, until the hall rings as if the music had never stopped.</summary>
    private const double Before = 5;

    /// <summary>Threads that share a rendering. Always the same number, so that the samples are the same on every machine.</summary>
    private const int Shares = 8;

    private static readonly Dictionary<string, Track> Tracks = new(StringComparer.OrdinalIgnoreCase)
    {
        ["login"] = Login.Track,
        ["login2"] = Harbour.Track,
        ["city"] = City.Track,
        ["city_night"] = CityNight.Track,
        ["bigmap"] = Galaxy.Track,
        ["battle"] = Battle.Track,
        ["pvp"] = Duel.Track,
        ["pvb"] = Colossus.Track,
        ["pvn"] = Skirmish.Track,
    };

    private static long openedAt;

    public static IReadOnlyCollection<string> Names => Tracks.Keys;

    /// <summary>Starts a track that goes on for ever, a little different at each repeat. Null when nobody knows the name.</summary>
    public static MusicStream? Open(string name)
    {
        openedAt = Environment.TickCount64;
        return Tracks.TryGetValue(name, out Track? track) ? new(name, track) : null;
    }

    /// <summary>Gives up the notes that only earlier tracks have played. They are made again when they are needed.</summary>
    public static void ForgetEarlierTracks()
    {
        Ensemble.Weaves.ForgetUnusedSince(openedAt);
        Sampled.Notes.ForgetUnusedSince(openedAt);
    }

    /// <summary>Makes a whole track at once, as left and right samples in turn; the end leads into the beginning without a seam.</summary>
    /// <param name="repeat">Which version: 0 is the plain one, others are varied.</param>
    public static float[] Render(string name, int repeat = 0)
    {
        var track = Tracks[name];
        var stereo = new float[track.Frames * 2];
        Parallel.For(0, Shares, share =>
        {
            int from = (int)((long)track.Frames * share / Shares), to = (int)((long)track.Frames * (share + 1) / Shares);
            var before = Rate.Frames(Before);
            var player = new Player(track, from - before, _ => repeat);
            player.Skip(before);
            player.Read(stereo.AsSpan(from * 2, (to - from) * 2));
        });
        return stereo;
    }
}
