using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>How a widget is painted, and its size where the layout gives none.</summary>
internal sealed record Look(float Width, float Height, Action<SKCanvas, SKRect, WidgetState> Paint)
{
    /// <summary>The colour of a button's word on it, if not the usual one.</summary>
    public SKColor? Letters { get; init; }
}

/// <summary>
/// Some looks by their picture names. A feature derives a class in its own folder and names its looks in the constructor;
/// <see cref="SkinNames"/> finds it.
/// </summary>
internal abstract class Looks : Dictionary<string, Look>
{
    /// <summary>Each name with 0 for off and with 1 for on.</summary>
    protected void Pair(string[] names, Func<bool, Look> look)
    {
        foreach (var name in names)
        {
            this[name + "0"] = look(false);
            this[name + "1"] = look(true);
        }
    }
}
