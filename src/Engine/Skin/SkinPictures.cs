/*
 * Gives layouts their pictures by name. The constructor registers the skin's surfaces, each with a
 * size and a delegate that draws it, in a dictionary that ignores case. Find looks there first,
 * then tries to read the name as a symbol of the icon library, and returns null if neither
 * succeeds.
 */
using Material.Icons;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine;

/// <summary>
/// The surfaces and signs that layouts are built from, by name. "Icon:AccountPlus" is the symbol of that name in the icon library.
/// </summary>
public sealed class SkinPictures : IPictureSource
{
    private const string SymbolPrefix = "Icon:";
    private readonly Dictionary<string, SkinPicture> pictures = new(StringComparer.OrdinalIgnoreCase);

    public SkinPictures()
    {
        Add("Window", 1176, 672, WindowFrame.Draw);
        Add("Panel", 400, 300, (canvas, box) => PanelFace.Draw(canvas, box));
        Add("PanelSolid", 400, 300, (canvas, box) => PanelFace.Draw(canvas, box, PanelKind.Solid));
        Add("Well", 400, 300, (canvas, box) => PanelFace.Draw(canvas, box, PanelKind.Inset));
        Add("Card", 176, 248, (canvas, box) => PanelFace.Draw(canvas, box, PanelKind.Card));
        Add("CardChosen", 176, 248, (canvas, box) => PanelFace.Draw(canvas, box, PanelKind.CardChosen));
        // Rows are stored directly because their look depends on the touch argument, which Add
        // would drop.
        pictures["Row"] = new("Row", 400, 80, (canvas, box, touch) => RowFace.Draw(canvas, box, RowState.Normal, touch));
        pictures["RowChosen"] = new("RowChosen", 400, 80, (canvas, box, touch) => RowFace.Draw(canvas, box, RowState.Chosen, touch));
        Add("RowDisabled", 400, 80, (canvas, box) => RowFace.Draw(canvas, box, RowState.Disabled));
        // Where a face has a fixed height, its constant is used here, so that the picture follows
        // when the constant changes.
        Add("Track", 400, BarFace.Thin, BarFace.Track);
        Add("Chip", 144, ChipFace.Height, ChipFace.Draw);
        Add("Tip", 320, 120, TipFace.Draw);
        Add("Task", 328, TaskFace.Height, (canvas, box) => TaskFace.Draw(canvas, box, done: false));
        Add("TaskDone", 328, TaskFace.Height, (canvas, box) => TaskFace.Draw(canvas, box, done: true));
        Add("Toast", 480, ToastFace.Height, (canvas, box) => ToastFace.Draw(canvas, box, Colours.Cyan));
        Add("ToastGood", 480, ToastFace.Height, (canvas, box) => ToastFace.Draw(canvas, box, Colours.Good));
        Add("ToastDanger", 480, ToastFace.Height, (canvas, box) => ToastFace.Draw(canvas, box, Colours.Danger));

        // Lights up when a button that shows it is touched.
        pictures["Tile"] = new("Tile", 80, 84, TileFace.Draw);

        Add("Plain", 100, 100, (canvas, box) => canvas.Fill(box, SKColors.White));
        Add("Line", 400, 1, (canvas, box) => canvas.Fill(box, Colours.Line));
        Add("LineFading", 400, 1, (canvas, box) => canvas.FillAcross(box, Colours.Line, Colours.Line.Fade(0.3f)));
        // Runs from clear through cyan and back to clear, so the line has no visible ends.
        Add("LineGlowing", 400, 2, (canvas, box) => canvas.FillAcross(box, Colours.Cyan.Fade(0), Colours.Cyan, Colours.Cyan.Fade(0)));
        Add("Dimmer", 1334, 750, (canvas, box) => Dimmer.Draw(canvas, box));
        Add("ShadeTop", 1334, EdgeShade.Upper, EdgeShade.DrawTop);
        Add("ShadeBottom", 1334, EdgeShade.Lower, EdgeShade.DrawBottom);

        Add("Highlight", 200, 68, Highlight.Draw);
        Add("HighlightCorners", 200, 80, Highlight.DrawCorners);
        Add("HighlightArrow", 48, 48, Highlight.DrawArrow);
    }

    /// <summary>
    /// Registered names win over symbols. A symbol picture is not kept: each call that finds one
    /// makes a new object.
    /// </summary>
    public Picture? Find(string name)
    {
        if (pictures.TryGetValue(name, out var picture))
        {
            return picture;
        }

        // For "icon:accountplus" the prefix is cut off and the rest is parsed without regard to
        // case, giving AccountPlus. The picture keeps the name as it was asked for.
        return name.StartsWith(SymbolPrefix, StringComparison.OrdinalIgnoreCase)
            && Enum.TryParse<MaterialIconKind>(name.AsSpan(SymbolPrefix.Length), true, out var kind)
                ? new SymbolPicture(name, kind)
                : null;
    }

    /// <summary>
    /// Fits a painter of two arguments to the three that a SkinPicture passes, ignoring touch, so
    /// these pictures look the same whether touched or not. Assigning by index means that a name
    /// added twice keeps the later picture instead of throwing.
    /// </summary>
    private void Add(string name, float width, float height, Action<SKCanvas, SKRect> paint) =>
        pictures[name] = new SkinPicture(name, width, height, (canvas, box, _) => paint(canvas, box));
}
