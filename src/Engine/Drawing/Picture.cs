using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// What a name of a picture stands for: a ship, a symbol, the face of a button. It knows its natural size and draws itself
/// into any box; pictures of the widget skin stretch only where they may.
/// </summary>
public abstract class Picture(string name, float width, float height)
{
    public string Name => name;

    public float Width => width;

    public float Height => height;

    /// <summary>False while it is still being made in the background; until then it draws nothing.</summary>
    public virtual bool IsReady => true;

    /// <param name="colour">Tint and opacity; white leaves the picture as it is.</param>
    /// <param name="state">For pictures that answer to the pointer, such as the face of a button.</param>
    public abstract void Draw(Pen pen, SKRect box, SKColor colour, WidgetState state = WidgetState.Normal);
}

/// <summary>Knows some families of pictures by name.</summary>
public interface IPictureSource
{
    /// <summary>Null for names that it does not know. Names are looked up without regard to case.</summary>
    Picture? Find(string name);
}
