using Voidrim.Protocol.Tests;

namespace Voidrim.Bench;

/// <summary>A million damaged frames. Ends with an error at the first that does more than being read or refused.</summary>
internal static class Fuzz
{
    private const int Count = 1_000_000;

    public static string Measure()
    {
        var seed = Environment.TickCount;
        var damaged = new MutatedFrames(seed);
        try
        {
            damaged.Run(Count);
        }
        catch (Exception error)
        {
            throw new InvalidOperationException($"Not survived with seed {seed}.", error);
        }

        return $"{Count} frames";
    }
}
