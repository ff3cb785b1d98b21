namespace Voidrim.Art.People;

/// <summary>The proportions of a head. The unit is about half a head's height.</summary>
internal sealed record Face
{
    public float JawWidth { get; init; } = 0.54f;

    public float Chin { get; init; } = 0.19f;

    public float Cheek { get; init; } = 0.2f;

    public float Brow { get; init; } = 0.07f;

    public float NoseLength { get; init; } = 0.2f;

    public float NoseWidth { get; init; } = 0.085f;

    public float Lips { get; init; } = 0.06f;

    /// <summary>Height of the skull above the eyes.</summary>
    public float Skull { get; init; } = 0.87f;

    /// <summary>A lizard's snout; 0 for a flat human face.</summary>
    public float Snout { get; init; }
}
