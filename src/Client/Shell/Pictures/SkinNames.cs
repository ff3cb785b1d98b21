using Material.Icons;
using SkiaSharp;
using Voidrim.Engine;
using static Voidrim.Engine.Skin.Boxes;
using Skin = Voidrim.Engine.Skin;

namespace Voidrim.Client;

/// <summary>
/// The looks of widgets that the game sets and reads back by name: tabs, rows, ticks and switches. Most come in pairs,
/// with 0 for off and 1 for on.
/// </summary>
public sealed class SkinNames : IPictureSource
{
    private static readonly Dictionary<string, Look> Looks = new(StringComparer.OrdinalIgnoreCase);

    static SkinNames()
    {
        Looks["PlayerPlate"] = new(328, 88, (canvas, box, _) => PlayerPlateFace.Draw(canvas, box));
        Looks["Speech"] = new(320, 60, (canvas, box, _) => SpeechFace.Draw(canvas, box, own: false));
        Looks["SpeechOwn"] = new(320, 60, (canvas, box, _) => SpeechFace.Draw(canvas, box, own: true));
        Looks["Harvest"] = new(60, 60, (canvas, box, _) => HarvestFace.Draw(canvas, box));
        Looks["SidePlateLeft"] = new(440, 72, (canvas, box, _) => SidePlateFace.Draw(canvas, box, right: false));
        Looks["SidePlateRight"] = new(440, 72, (canvas, box, _) => SidePlateFace.Draw(canvas, box, right: true));
        Looks["SkillReady"] = new(84, 84, (canvas, box, _) => ReadyFace.Draw(canvas, box));
        Looks["CardGlow"] = new(600, 400, (canvas, box, _) => GlowFace.Draw(canvas, box));
        Looks["CellFoot"] = new(88, 88, (canvas, box, _) => CellFace.DrawFoot(canvas, box));
        Looks["CellLock"] = new(88, 88, (canvas, box, _) => CellFace.DrawLock(canvas, box));
        Looks["CellChosen"] = new(88, 88, (canvas, box, _) => CellFace.DrawChosen(canvas, box));
        Looks["FlagNew"] = Flag(Skin.Colours.Cyan);
        Looks["FlagSale"] = Flag(new SKColor(0xFFFF4A40));
        Looks["FlagVip"] = Flag(Skin.Colours.Amber);

        // Whose a thing is.
        Owned("", Skin.Colours.Own);
        Owned("League", Skin.Colours.League);
        Owned("Neutral", Skin.Colours.Neutral);
        Owned("Hostile", Skin.Colours.Hostile);

        // Ranks colour the ground, never the letters on it.
        for (var i = 1; i <= 6; i++)
        {
            var rank = i;
            Looks[$"OfferCard{rank}"] = new(182, 240, (canvas, box, _) => OfferFace.Draw(canvas, box, rank));
            Looks[$"CaptainCard{rank}"] = new(176, 248, (canvas, box, _) => CaptainFace.DrawGround(canvas, box, rank, chosen: false));
            Looks[$"CaptainCard{rank}_1"] = new(176, 248, (canvas, box, _) => CaptainFace.DrawGround(canvas, box, rank, chosen: true));
            Looks[$"CaptainVeil{rank}"] = new(176, 248, (canvas, box, _) => CaptainFace.DrawVeil(canvas, box, rank, chosen: false));
            Looks[$"CaptainVeil{rank}_1"] = new(176, 248, (canvas, box, _) => CaptainFace.DrawVeil(canvas, box, rank, chosen: true));
        }
        Looks["Waiting"] = new(56, 56, (canvas, box, _) => Waiting(canvas, box));

        // Words in a row, over the page that they open.
        Pair(["TypeBt", "TypeBt1_", "TypeBt2_", "TypeBt3_", "TaskChoose", "ShipInfoBt_", "GatherBt_", "FortressBt_"], Tabs);
        Looks["GatherBt_2"] = Looks["GatherBt_1"];

        // Plates in a column. Their letters are black in some windows and white in others: the chosen face carries both.
        Pair(["TypeBt_", "ButtonType_", "TaskTypeBt_", "RaidTypeBt_", "ChangeBt_", "TeamBt"], Plates);
        Looks["TypeBt_2"] = Looks["TypeBt_1"];
        Looks["changeFrameVertBt1"] = Plates(true);
        Looks["changeFrameVertBt2"] = Plates(false);

        Pair(["ListBt", "ChooseList1_", "ChooseList3_", "ChooseShipListImg", "Choose", "ListImg_", "Member_ListBg_"], Rows);
        Looks["ListState0"] = Row(Skin.RowState.Disabled);
        Looks["ListState1"] = Row(Skin.RowState.Normal);
        Looks["ListState2"] = Row(Skin.RowState.Chosen);
        Looks["ServerImg_0"] = Row(Skin.RowState.Disabled);
        Looks["ServerImg_1"] = Row(Skin.RowState.Normal);
        Looks["ListBg_0"] = Row(Skin.RowState.Disabled);
        Looks["ListBg_1"] = Row(Skin.RowState.Normal);

        Pair(["ChooseTypeBt1_", "ChooseBt", "AutoBt", "repairBt_"], on => new(Skin.ToggleFace.Size.Width, Skin.ToggleFace.Size.Height, (canvas, box, state) =>
            Skin.ToggleFace.Draw(canvas, Corner(box, Skin.ToggleFace.Size), on, state)));
        Looks["bookOpenBt"] = Looks["ChooseBt1"];
        Looks["bookCloseBt"] = Looks["ChooseBt0"];

        Pair(["Common_ChooseBt", "ChooseBt_"], on => new(Skin.ChoiceFace.Size, Skin.ChoiceFace.Size, (canvas, box, state) =>
            Skin.ChoiceFace.Tick(canvas, Corner(box, new(Skin.ChoiceFace.Size, Skin.ChoiceFace.Size)), on, state)));
        Looks["Common_ChooseBt2"] = Looks["Common_ChooseBt1"];
        Pair(["ChooseTypeBt"], on => new(Skin.ChoiceFace.Size, Skin.ChoiceFace.Size, (canvas, box, state) =>
            Skin.ChoiceFace.Radio(canvas, Corner(box, new(Skin.ChoiceFace.Size, Skin.ChoiceFace.Size)), on, state)));

        // Buttons that are done with, or can't be used yet.
        Looks["ListBt_0"] = Button(Skin.ButtonKind.Normal, isDead: true);
        Looks["ListBt_1"] = Button(Skin.ButtonKind.Normal);
        Looks["GiftBt_0"] = Button(Skin.ButtonKind.Main);
        Looks["GiftBt_1"] = Button(Skin.ButtonKind.Main, isDead: true);
        Looks["BuildBt1_3"] = Button(Skin.ButtonKind.Main);

        Looks["State_0_0"] = Button(Skin.ButtonKind.Quiet);
        Looks["State_0_1"] = Button(Skin.ButtonKind.Danger);
        Looks["State_1_0"] = Button(Skin.ButtonKind.Quiet);
        Looks["State_1_1"] = Button(Skin.ButtonKind.Normal);

        // Orders in battle.
        Pair(["FunctionBt"], on => Order(MaterialIconKind.DotsHorizontal, on));
        Pair(["FunctionBt1_"], on => Order(MaterialIconKind.SelectAll, on));
        Pair(["FunctionBt2_"], on => Order(MaterialIconKind.Robot, on));
        Pair(["FunctionBt3_"], on => Order(MaterialIconKind.Flash, on));
        Pair(["FunctionBt4_"], on => Order(MaterialIconKind.ViewGrid, on));
        Pair(["ShieldBt_"], on => Order(MaterialIconKind.Shield, on));

        // Grounds that tell whose it is, or what is found there.
        Looks["InfoBox_1"] = Ground(Skin.Colours.Own);
        Looks["InfoBox_2"] = Ground(Skin.Colours.Hostile);
        Looks["GatherWinBg1"] = Ground(Skin.Colours.Own);
        Looks["GatherWinBg2"] = Ground(Skin.Colours.Hostile);
        Looks["WinBg2"] = Ground(Skin.Colours.Muted);
        Looks["WinBg3"] = Ground(Skin.Colours.Rank(4));
        Looks["WinBg4"] = Ground(Skin.Colours.Amber);
        Looks["Sign_GoodsBg0"] = Surface(Skin.PanelKind.Card);
        Looks["Sign_GoodsBg1"] = Surface(Skin.PanelKind.CardChosen);
        Looks["LvBg_0"] = Badge(Skin.Colours.Muted);
        Looks["LvBg_1"] = Badge(Skin.Colours.Amber);
        Looks["StateImg_1"] = Badge(Skin.Colours.Good);
        Looks["StateImg_2"] = Badge(Skin.Colours.Danger);
    }

    public Picture? Find(string name) =>
        Looks.TryGetValue(name, out var look) ? new SkinPicture(name, look.Width, look.Height, look.Paint) : null;

    private static void Pair(string[] names, Func<bool, Look> look)
    {
        foreach (var name in names)
        {
            Looks[name + "0"] = look(false);
            Looks[name + "1"] = look(true);
        }
    }

    private static void Owned(string whose, SKColor colour)
    {
        Looks[$"NameTag{whose}"] = new(120, NameTagFace.Height, (canvas, box, _) => NameTagFace.Draw(canvas, box, colour));
        Looks[$"PortraitBg{whose}"] = new(88, 88, (canvas, box, _) => PortraitFace.DrawGround(canvas, box, colour));
        Looks[$"PortraitRim{whose}"] = new(88, 88, (canvas, box, _) => PortraitFace.DrawRim(canvas, box, colour));
    }

    private static Look Tabs(bool on) => new(160, Skin.TabFace.Height, (canvas, box, state) => Skin.TabFace.Face(canvas, box, on, state));

    private static Look Plates(bool on) => new(240, 56, (canvas, box, state) => Skin.TypePlate.Draw(canvas, box, on, state));

    private static Look Rows(bool on) => Row(on ? Skin.RowState.Chosen : Skin.RowState.Normal);

    private static Look Row(Skin.RowState row) => new(400, 80, (canvas, box, _) => Skin.RowFace.Draw(canvas, box, row));

    private static Look Button(Skin.ButtonKind kind, bool isDead = false) => new(176, Skin.ButtonFace.Middle, (canvas, box, state) =>
        Skin.ButtonFace.Draw(canvas, box, kind, isDead ? Skin.WidgetState.Disabled : state));

    /// <summary>Two arcs, which the game turns.</summary>
    private static void Waiting(SKCanvas canvas, SKRect box)
    {
        using var pen = Skin.Ink.Pen(Skin.Colours.Cyan, 4);
        pen.StrokeCap = SKStrokeCap.Round;
        canvas.DrawArc(box.Shrink(4), 20, 110, false, pen);
        canvas.DrawArc(box.Shrink(4), 200, 110, false, pen);
    }

    private static Look Surface(Skin.PanelKind kind) => new(160, 160, (canvas, box, _) => Skin.PanelFace.Draw(canvas, box, kind));

    private static Look Flag(SKColor colour) => new(56, 22, (canvas, box, _) => FlagFace.Draw(canvas, box, colour));

    private static Look Ground(SKColor colour) => new(400, 300, (canvas, box, _) => Skin.TintedGround.Draw(canvas, box, colour));

    private static Look Order(MaterialIconKind icon, bool on)
    {
        var sign = Skin.Motifs.Icon(icon, on ? Skin.Colours.Cyan : Skin.Colours.Muted);
        return new(56, 56, (canvas, box, state) => Skin.ButtonFace.Draw(canvas, box, on ? Skin.ButtonKind.Normal : Skin.ButtonKind.Quiet, state, "", sign));
    }

    private static Look Badge(SKColor colour) => new(40, 40, (canvas, box, _) => Skin.LevelBadge.Draw(canvas, box, colour));

    /// <summary>Things of a fixed size stay in the middle of a larger box.</summary>
    private static SKPoint Corner(SKRect box, SKSize size) => box.Middle(size.Width, size.Height).Location;

    private sealed record Look(float Width, float Height, Action<SKCanvas, SKRect, Skin.WidgetState> Paint);
}
