/*
 * Names the looks of controls and grounds in its constructor, by way of small factories that
 * return a Look for a kind, a row state or a colour. Two things decide how a control is painted:
 * what its name fixes, such as on or off, and the widget's state, which the painter gets at each
 * drawing; grounds, badges and card surfaces ignore the latter. Some names borrow the look of
 * another, so those lines must come after the ones that set it.
 */
using SkiaSharp;
using static Voidrim.Engine.Skin.Boxes;
using Skin = Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>Tabs, rows, ticks, switches, buttons and grounds.</summary>
internal sealed class ControlLooks : Looks
{
    public ControlLooks()
    {
        this["Waiting"] = new(56, 56, (canvas, box, _) => Waiting(canvas, box));

        // Tabs in a row.
        Pair(["TypeBt", "TypeBt1_", "TypeBt2_", "TypeBt3_", "TaskChoose", "ShipInfoBt_", "GatherBt_", "FortressBt_"], Tabs);

        // Tabs in a column. Their letters are black in some windows and white in others: the chosen face carries both.
        Pair(["TypeBt_", "ButtonType_", "TaskTypeBt_", "ChangeBt_", "TeamBt"], Plates);
        // Reads an entry that Pair has just made; before that line the key would be missing and
        // the lookup would throw. Both names then share one Look. The underscore matters: TypeBt_1
        // is a plate, TypeBt1 a tab.
        this["TypeBt_2"] = this["TypeBt_1"];
        // Here 1 is on and 2 is off, which Pair, with its 0 and 1, can't express.
        this["changeFrameVertBt1"] = Plates(true);
        this["changeFrameVertBt2"] = Plates(false);

        // For these names 1 means chosen and 0 normal. In the single entries below, 1 is normal
        // and 0 disabled, and ListState alone goes on to 2 for chosen.
        Pair(["ListBt", "ChooseList1_", "ChooseList3_", "ChooseShipListImg", "Choose", "Member_ListBg_"], Rows);
        this["ListState0"] = Row(Skin.RowState.Disabled);
        this["ListState1"] = Row(Skin.RowState.Normal);
        this["ListState2"] = Row(Skin.RowState.Chosen);
        this["ServerImg_0"] = Row(Skin.RowState.Disabled);
        this["ServerImg_1"] = Row(Skin.RowState.Normal);
        this["ListBg_0"] = Row(Skin.RowState.Disabled);
        this["ListBg_1"] = Row(Skin.RowState.Normal);

        // A toggle has a fixed size and is drawn from its upper left corner, so Corner finds the
        // point that centres it in whatever box the layout gives.
        Pair(["ChooseTypeBt1_", "ChooseBt", "AutoBt"], on => new(
            Skin.ToggleFace.Size.Width, Skin.ToggleFace.Size.Height, (canvas, box, state) =>
            Skin.ToggleFace.Draw(canvas, Corner(box, Skin.ToggleFace.Size), on, state)));
        this["bookOpenBt"] = this["ChooseBt1"];
        this["bookCloseBt"] = this["ChooseBt0"];

        Pair(["Common_ChooseBt", "ChooseBt_"], on => new(Skin.ChoiceFace.Size, Skin.ChoiceFace.Size, (canvas, box, state) =>
            Skin.ChoiceFace.Tick(canvas, Corner(box, new(Skin.ChoiceFace.Size, Skin.ChoiceFace.Size)), on, state)));
        this["Common_ChooseBt2"] = this["Common_ChooseBt1"];
        Pair(["ChooseTypeBt"], on => new(Skin.ChoiceFace.Size, Skin.ChoiceFace.Size, (canvas, box, state) =>
            Skin.ChoiceFace.Radio(canvas, Corner(box, new(Skin.ChoiceFace.Size, Skin.ChoiceFace.Size)), on, state)));

        // A way that is closed, and one that is open.
        this["ListBt_0"] = Button(Skin.ButtonKind.Normal, isDead: true);
        // Not to be confused with ListBt1 from the pairs above, which is a chosen row and no
        // button.
        this["ListBt_1"] = Button(Skin.ButtonKind.Normal);

        // Backgrounds tinted by owner or content.
        this["InfoBox_1"] = Ground(Skin.Colours.Own);
        this["InfoBox_2"] = Ground(Skin.Colours.Hostile);
        this["GatherWinBg1"] = Ground(Skin.Colours.Own);
        this["GatherWinBg2"] = Ground(Skin.Colours.Hostile);
        this["WinBg2"] = Ground(Skin.Colours.Muted);
        this["WinBg3"] = Ground(Skin.Colours.Rank(4));
        this["WinBg4"] = Ground(Skin.Colours.Amber);
        this["Sign_GoodsBg0"] = Surface(Skin.PanelKind.Card);
        this["Sign_GoodsBg1"] = Surface(Skin.PanelKind.CardChosen);
        this["LvBg_0"] = Badge(Skin.Colours.Muted);
        this["LvBg_1"] = Badge(Skin.Colours.Amber);
        this["StateImg_1"] = Badge(Skin.Colours.Good);
        this["StateImg_2"] = Badge(Skin.Colours.Danger);
    }

    /// <summary>
    /// Null leaves the letters of the chosen tab in their usual colour; the others are muted.
    /// </summary>
    private static Look Tabs(bool on) => new(160, Skin.TabFace.Height, (canvas, box, state) => Skin.TabFace.Face(canvas, box, on, state))
    {
        Letters = on ? null : Skin.Colours.Muted,
    };

    private static Look Plates(bool on) => new(240, 56, (canvas, box, state) => Skin.TypePlate.Draw(canvas, box, on, state));

    private static Look Rows(bool on) => Row(on ? Skin.RowState.Chosen : Skin.RowState.Normal);

    /// <summary>
    /// The row state is fixed by the name, while the widget's state comes in with each drawing; the
    /// face gets both.
    /// </summary>
    private static Look Row(Skin.RowState row) => new(400, 80, (canvas, box, state) => Skin.RowFace.Draw(canvas, box, row, state));

    /// <summary>
    /// A dead button is painted as disabled whatever state the widget reports, so it shows no
    /// answer to the pointer. This changes the painting only: clicks are not blocked here.
    /// </summary>
    private static Look Button(Skin.ButtonKind kind, bool isDead = false) => new(176, Skin.ButtonFace.Middle, (canvas, box, state) =>
        Skin.ButtonFace.Draw(canvas, box, kind, isDead ? Skin.WidgetState.Disabled : state));

    /// <summary>The spinner: two arcs, which the game rotates.</summary>
    private static void Waiting(SKCanvas canvas, SKRect box)
    {
        using var pen = Skin.Ink.Pen(Skin.Colours.Cyan, 4);
        pen.StrokeCap = SKStrokeCap.Round;
        // The arcs start half a turn apart, at 20 and 200 degrees, and sweep 110 each, which
        // leaves two equal gaps of 70, a little shortened by the round ends. Shrinking the box
        // leaves room for the stroke.
        canvas.DrawArc(box.Shrink(4), 20, 110, false, pen);
        canvas.DrawArc(box.Shrink(4), 200, 110, false, pen);
    }

    private static Look Surface(Skin.PanelKind kind) => new(160, 160, (canvas, box, _) => Skin.PanelFace.Draw(canvas, box, kind));

    private static Look Ground(SKColor colour) => new(400, 300, (canvas, box, _) => Skin.TintedGround.Draw(canvas, box, colour));

    private static Look Badge(SKColor colour) => new(40, 40, (canvas, box, _) => Skin.LevelBadge.Draw(canvas, box, colour));

    /// <summary>Things of a fixed size stay in the middle of a larger box.</summary>
    private static SKPoint Corner(SKRect box, SKSize size) => box.Middle(size.Width, size.Height).Location;
}
