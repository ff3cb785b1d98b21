using System.Numerics;
using SkiaSharp;

namespace Voidrim.Art.People;

/// <summary>All that tells one captain from another.</summary>
internal sealed record Person(Face Face, Complexion Colours)
{
    public float Shoulders { get; init; } = 1.62f;

    /// <summary>0 for round ears, more for pointed ones, negative for none.</summary>
    public float Ears { get; init; }

    public HairStyle Hair { get; init; }

    public Vector3 HairColour { get; init; }

    public GearKind Gear { get; init; }

    public Cut Cut { get; init; }

    public SKColor Cloth { get; init; }

    public SKColor Trim { get; init; }

    public Expression Look { get; init; } = Expression.Calm;

    /// <summary>How far the head is turned to one side.</summary>
    public float Turn { get; init; }
}
