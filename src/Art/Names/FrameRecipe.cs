namespace Voidrim.Art;

/// <summary>A small film: pictures that <see cref="Pictures.Find"/> knows, shown one after the other.</summary>
/// <param name="Names">The pictures in their order, all of one size.</param>
/// <param name="PerSecond">How many are shown in a second.</param>
/// <param name="Loops">Whether it starts again after the last one.</param>
/// <param name="Glows">Light, to be added to what lies behind it; it may be drawn normally too, but is duller then.</param>
public sealed record FrameRecipe(IReadOnlyList<string> Names, float PerSecond, bool Loops, bool Glows);
