namespace Voidrim.Driver;

/// <summary>The game did not do what the driver was asked for; the message says what it found instead.</summary>
public sealed class DriverException(string message) : Exception(message);
