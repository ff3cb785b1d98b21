namespace Voidrim.Engine;

/// <summary>A mistake in a layout; the message begins with file and line.</summary>
public sealed class LayoutException(string message) : Exception(message);
