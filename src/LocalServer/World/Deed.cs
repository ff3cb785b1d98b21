namespace Voidrim.LocalServer;

/// <summary>Something that a player has done.</summary>
/// <param name="Sort">One of <see cref="Tables.TaskSort"/>.</param>
/// <param name="Thing">What it was done to; 0 if that does not matter.</param>
public readonly record struct Deed(int Sort, int Thing, int Times);
