namespace Voidrim.Engine.Markup;

/// <summary>Snug items are as high as what they show now: paragraphs and lists count in full, hidden things not at all.</summary>
internal sealed partial class Arranger
{
    /// <summary>What an item brings to the places of snug ones; when it changes, they must be found anew.</summary>
    public static float ContentOf(Node node) => !node.Active ? -1 : node.Get<Widget>() switch
    {
        Label { Fit: Fit.Wrap } paragraph => paragraph.TextSize.Y,
        Grid list => list.SnugHeight,
        _ => 0,
    };

    private bool TakesRoom(Item item) =>
        !item.IsSnug || ((!item.IsNode || nodes[item.Index].Active) && (!item.IsWrapper || TakesRoom(item.Children[0])));

    /// <summary>It can be lower than it wants to be, because something in it scrolls.</summary>
    private static bool Scrolls(Item item) =>
        item.IsSnug && float.IsNaN(item.Place.Down.Length)
        && (item is { Tag: nameof(ScrollView), Place.Flow: Flow.Column } || item.Children.Exists(Scrolls));

    private float SnugHeight(Item item) => widgets[item.Index] switch
    {
        Label { Fit: Fit.Wrap } paragraph => paragraph.HeightAt(extents[item.Index, 0].Length),
        Grid { Rows: 0 } list => list.SnugHeight,
        Dialog => MathF.Min(HeightOfContent(item), Dialog.MostHeight),
        null or Area or ScrollView => HeightOfContent(item),
        var widget => widget.NaturalSize.Y,
    };

    private float HeightOfContent(Item item)
    {
        var shown = item.Children.FindAll(TakesRoom);
        var heights = shown.Select(child => Room(child, 1)).Where(height => !float.IsNaN(height))
            .DefaultIfEmpty(shown.Count < item.Children.Count ? 0 : float.NaN);
        return item.Place.Padding.Top + item.Place.Padding.Bottom + item.Place.Flow switch
        {
            Flow.Column => heights.Sum() + (Math.Max(0, shown.Count - 1) * item.Place.Gap.Y),
            Flow.Tiles => HeightOfTiles(item),
            _ => heights.Max(),
        };
    }
}
