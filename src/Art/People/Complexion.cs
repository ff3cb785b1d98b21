using System.Numerics;

namespace Voidrim.Art.People;

internal enum EyeKind
{
    Round,
    Slit,

    /// <summary>Large and black all over.</summary>
    Dark,

    /// <summary>The lamps of a machine.</summary>
    Lamp,
}

internal enum Marking
{
    None,
    WarPaint,
    Scar,
    Dots,
    Scales,
    Seams,
}

/// <summary>The colours of a face.</summary>
internal sealed record Complexion(Vector3 Skin, Vector3 Iris, Vector3 Brow, Vector3 Lips)
{
    /// <summary>Long lashes and fuller lips.</summary>
    public bool Soft { get; init; }

    /// <summary>Heaviness of the brows; 0 for none.</summary>
    public float BrowWeight { get; init; } = 1;

    /// <summary>Hair on the lower face, in the colour of the brows.</summary>
    public Beard Beard { get; init; }

    public EyeKind Eyes { get; init; }

    public Marking Marking { get; init; }

    public Vector3 MarkingColour { get; init; }

    /// <summary>How much the skin shines.</summary>
    public float Gloss { get; init; } = 0.06f;
}
