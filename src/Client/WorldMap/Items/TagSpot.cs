namespace Voidrim.Client;

/// <summary>A place for the name of a thing: a side or a corner of it, and how far away.</summary>
/// <param name="Across">-1 left of it, 1 right of it.</param>
/// <param name="Down">-1 over it, 1 below it.</param>
/// <param name="Cost">How much worse it is than the best place, right below the thing.</param>
internal readonly record struct TagSpot(float Across, float Down, float Away, float Cost)
{
    public const float Farthest = Rings * Step;

    private const int Rings = 4;
    private const float Step = 26;

    public static readonly TagSpot Below = new(0, 1, 0, 0);

    /// <summary>The nearest first.</summary>
    public static readonly TagSpot[] All =
    [
        .. from ring in Enumerable.Range(0, Rings)
           from side in (TagSpot[])
           [
               Below, new(0.5f, 1, 0, 6), new(-0.5f, 1, 0, 7), new(0, -1, 0, 10), new(1, 0, 0, 12), new(-1, 0, 0, 13), new(1, 0.5f, 0, 14),
               new(-1, 0.5f, 0, 15), new(0.5f, -1, 0, 16), new(-0.5f, -1, 0, 17), new(1, -0.5f, 0, 18), new(-1, -0.5f, 0, 19),
               new(1, 1, 0, 20), new(-1, 1, 0, 21), new(1, -1, 0, 22), new(-1, -1, 0, 23),
           ]
           select side with { Away = ring * Step, Cost = side.Cost + (ring * Step) },
    ];
}
