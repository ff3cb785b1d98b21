using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A button in a row that closes its gaps.</summary>
public sealed class FunctionButton : Button
{
    /// <summary>Its place among those that are shown; -1 for a hidden one.</summary>
    public int _position = -1;
}
