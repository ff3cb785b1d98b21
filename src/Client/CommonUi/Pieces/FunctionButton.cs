using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A button in a row where hidden buttons leave no gap.</summary>
public sealed class FunctionButton : Button
{
    private const float Step = 85;

    /// <summary>Its place among those that are shown; -1 for a hidden one.</summary>
    public int _position = -1;

    /// <summary>Puts those that are shown side by side in a flat V.</summary>
    public static void LayOut(IReadOnlyCollection<FunctionButton> row, float steepness, float top)
    {
        var count = row.Count(button => button.Node.Active);
        var next = 0;
        foreach (var button in row)
        {
            button._position = button.Node.Active ? next++ : -1;
            if (button._position >= 0)
            {
                var x = ((button._position - (count * 0.5f)) * Step) + 42;
                button.Node.Position = new(x, (MathF.Abs(x) * steepness) - top);
            }
        }
    }
}
