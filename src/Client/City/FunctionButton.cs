using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A button of the bar that opens around a building.</summary>
public sealed class FunctionButton : Button
{
    /// <summary>Its place in the bar; −1 while it is not offered.</summary>
    public int _position = -1;
}
