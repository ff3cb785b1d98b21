namespace Voidrim.Art.People;

/// <summary>What a face says. All parts are 0 in a calm face, except for the open eyes.</summary>
internal sealed record Expression
{
    public static readonly Expression Calm = new();

    private static readonly Expression[] All =
    [
        new() { Frown = 0.25f, Open = 0.92f },
        new() { Smile = 0.75f, Raise = 0.008f },
        new() { Frown = 1, Raise = -0.022f, Open = 0.78f, Smile = -0.5f },
        new() { Smirk = 0.95f, Doubt = 0.04f, Open = 0.88f },
        new() { Smile = 1, Teeth = 1, Raise = 0.016f },
        new() { Open = 0.68f, Smile = -0.25f, Raise = 0.012f },
        new() { Frown = -0.7f, Raise = 0.03f, Open = 1.12f, Smile = -0.45f },
        new() { Gaze = 0.022f, Frown = 0.6f, Smile = 0.25f, Open = 0.85f },
        new() { Frown = 0.8f, Teeth = 0.8f, Smile = 0.5f, Open = 0.85f },
        new() { Gaze = -0.022f, Doubt = 0.03f, Smile = 0.2f },
    ];

    /// <summary>Brows drawn together; below 0 they rise in the middle, as in worry.</summary>
    public float Frown { get; init; }

    /// <summary>Both brows higher.</summary>
    public float Raise { get; init; }

    /// <summary>One brow higher.</summary>
    public float Doubt { get; init; }

    /// <summary>How far the eyes are open.</summary>
    public float Open { get; init; } = 1;

    /// <summary>Where the eyes look, to the side.</summary>
    public float Gaze { get; init; }

    /// <summary>Corners of the mouth up, or down below 0.</summary>
    public float Smile { get; init; }

    /// <summary>One corner up.</summary>
    public float Smirk { get; init; }

    public float Teeth { get; init; }

    public static Expression Of(int number) => All[number % All.Length];
}
