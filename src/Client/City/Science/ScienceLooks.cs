using Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>The lines from the root of a class to its sciences.</summary>
internal sealed class ScienceLooks : Looks
{
    public ScienceLooks() => this["Branch"] = new(2, 2, (canvas, box, _) => canvas.Fill(box, Colours.Cyan.WithAlpha(160)));
}
