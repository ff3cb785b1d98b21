/*
 * Turns a track that repeats without end into blocks of stereo samples. Read and Skip both advance
 * through Play(count), which composes passes as the playhead reaches them, moves due strokes from
 * the queue to the sounding list, and sums them per part into the dry and hall buffers. The
 * scratch buffers, both lists and the position are shared and change with every block, so one
 * player serves one listener at a time.
 */
namespace Voidrim.Art.Sound;

/// <summary>Plays a track from any place, block by block, for ever.</summary>
internal sealed class Player
{
    private const int Block = 1024;

    private readonly Track track;
    private readonly Func<int, int> repeat;
    private readonly Room hall;
    private readonly float gain;
    private readonly float[] left = new float[Block], right = new float[Block];
    private readonly float[] hallLeft = new float[Block], hallRight = new float[Block];
    private readonly float[] partLeft = new float[Block], partRight = new float[Block];
    private readonly List<Cue> sounding = [];
    private readonly PriorityQueue<Cue, long> coming = new();
    private long position;
    /// <summary>
    /// Number of the next pass to compose; the loop in Play keeps its start at or beyond the end of
    /// the block being played.
    /// </summary>
    private int written;

    /// <param name="start">The first frame, counted from the start of the first time through.</param>
    /// <param name="repeat">Says for each time through which version of the piece is played.</param>
    public Player(Track track, long start, Func<int, int> repeat)
    {
        this.track = track;
        this.repeat = repeat;
        hall = new(track.Hall.Size, track.Hall.Seconds, track.Hall.Brightness);
        gain = Decibels(track.Level);
        position = start;

        // Notes of the time before may still ring.
        written = (int)Math.Floor((double)start / track.Frames) - 1;
        // Needs position to be set already, because Write drops strokes that end by then. With
        // start 0 this composes pass -1, so repeat must accept a negative number.
        Write();
    }

    /// <summary>Fills left and right samples in turn.</summary>
    public void Read(Span<float> stereo)
    {
        while (stereo.Length > 0)
        {
            var count = Math.Min(Block, stereo.Length / 2);
            Play(count);
            for (var i = 0; i < count; i++)
            {
                stereo[2 * i] = Master.Ceiling(left[i] * gain);
                stereo[(2 * i) + 1] = Master.Ceiling(right[i] * gain);
            }

            stereo = stereo[(count * 2)..];
        }
    }

    /// <summary>
    /// Renders and discards, so the hall is fed just as if the frames had been heard; 2500 frames
    /// become blocks of 1024, 1024 and 452.
    /// </summary>
    public void Skip(int frames)
    {
        for (; frames > 0; frames -= Block)
        {
            Play(Math.Min(Block, frames));
        }
    }

    private void Play(int count)
    {
        Array.Clear(left);
        Array.Clear(right);
        Array.Clear(hallLeft);
        Array.Clear(hallRight);
        var end = position + count;
        while ((long)written * track.Frames < end)
        {
            Write();
        }

        // The queue is ordered by start frame, so the first stroke beyond this block ends the
        // search even though parts are written one after another.
        while (coming.TryPeek(out _, out var next) && next < end)
        {
            sounding.Add(coming.Dequeue());
        }

        foreach (var part in sounding.GroupBy(cue => cue.Part))
        {
            Array.Clear(partLeft);
            Array.Clear(partRight);
            foreach (var cue in part)
            {
                Play(cue, count);
            }

            // The hall level is relative to the part: -6 and -6 dB give about 0.5 dry and 0.25
            // sent.
            float level = Decibels(part.Key.Level), send = level * Decibels(part.Key.Hall);
            Mix(partLeft, left, hallLeft, level, send);
            Mix(partRight, right, hallRight, level, send);
        }

        if (track.Hall.Level > 0)
        {
            hall.Add(hallLeft.AsSpan(0, count), hallRight.AsSpan(0, count), left, right, track.Hall.Level);
        }

        position = end;
        sounding.RemoveAll(cue => cue.End <= end);
    }

    private void Play(Cue cue, int count)
    {
        // Negative when the stroke begins inside this block: at -300 the first 300 frames are
        // skipped and the instrument starts from its frame 0. A stroke already sounding continues
        // from its own frame count.
        var from = (int)(position - cue.Stroke.Start);
        var skip = Math.Max(0, -from);
        var length = (int)Math.Min(count, cue.End - position) - skip;
        if (length > 0)
        {
            cue.Part.Instrument.Add(cue.Stroke, from + skip, partLeft.AsSpan(skip, length), partRight.AsSpan(skip, length));
        }
    }

    /// <summary>Writes out the next time through.</summary>
    private void Write()
    {
        var start = (long)written * track.Frames;
        // Frames per beat come from the whole-number pass length, so the last beat ends exactly
        // where the next pass begins.
        var beat = track.Frames / track.Beats;
        var score = track.Compose(repeat(written));
        foreach (var part in score.Parts)
        {
            foreach (var note in part.Notes)
            {
                // Depends only on beat and pitch, so a note keeps its seed in every pass: beat 2.5
                // at pitch 60 gives 242 + 60780 = 61022.
                var seed = (int)(note.Start * 97) + (note.Pitch * 1013);
                var stroke = new Stroke(
                    start + (long)(note.Start * beat), (int)(note.Length * beat), note.Pitch, note.Force, note.Pan, seed);
                var last = stroke.Start + part.Instrument.Duration(stroke);
                if (last > position)
                {
                    coming.Enqueue(new(part, stroke, last), stroke.Start);
                }
            }
        }

        written++;
    }

    private static void Mix(float[] part, float[] dry, float[] wet, float level, float send)
    {
        for (var i = 0; i < part.Length; i++)
        {
            dry[i] += part[i] * level;
            wet[i] += part[i] * send;
        }
    }

    private static float Decibels(double db) => (float)Math.Pow(10, db / 20);

    private sealed record Cue(Part Part, Stroke Stroke, long End);
}
