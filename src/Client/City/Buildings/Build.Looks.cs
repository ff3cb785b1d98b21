using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How a building looks, and what is written under it.</summary>
public sealed partial class Build
{
    private const string EmptyPlace = "FortressImg0";

    /// <summary>How far a building's picture reaches into the names of the row behind it.</summary>
    private const float Headroom = 30;

    [Child("buildBt")] public readonly Button buildBt = null!;
    [Child("buildName")] private readonly Label buildNameLabel = null!;
    [Child("nameBg")] private readonly Sprite nameBg = null!;
    [Child("redPoint")] private readonly RedPoint? redPoint = null;
    [Child("unlockBt")] private readonly Button? unlockBt = null;
    [Child("unlockBt/metalLab")] private readonly Price? metalPrice = null;
    [Child("unlockBt/particleLab")] private readonly Price? particlePrice = null;
    [Child("unlockBt/gameMoneyLab")] private readonly Price? moneyPrice = null;
    [Child("lockBt")] private readonly Button? lockBt = null;

    private float nameOpacity = 1;
    private bool isHovered;

    /// <summary>A tower's reach, while the city shows it.</summary>
    public Sprite? rangeImg { get; set; }

    /// <summary>The player can build here.</summary>
    internal bool IsSite => unlockBt is { Node.Active: true };

    /// <summary>The labels, which keep their size when the city is zoomed out.</summary>
    internal IEnumerable<Node> Plates =>
        new[] { nameBg.Node, buildNameLabel.Node, buildLvUpBox, pickUpBox?.Node, lockBt?.Node, unlockBt?.Node }.OfType<Node>();

    /// <summary>On the screen, y down.</summary>
    internal SKRect NameBox => nameBg.Node.BoxOnScreen();

    /// <summary>The names of towers and of what is not built yet are fainter, but for the one under the mouse.</summary>
    internal void FadeName(float opacity)
    {
        const float Faint = 0.6f;
        nameOpacity = opacity;
        opacity = IsTowerPlace && !KeepNameInSight() ? 0 : opacity;
        nameBg.Node.Alpha = buildNameLabel.Node.Alpha = isHovered && CityWin.Instance?.IsUnderBar(NameBox) is not true ? 1
            : IsTowerPlace || (lv < 1 && !IsGate) ? opacity * Faint : opacity;
    }

    /// <summary>Towers float beside the city, where a narrow screen ends: there the name moves inwards.</summary>
    /// <returns>False if the screen's edge cuts the tower itself.</returns>
    private bool KeepNameInSight()
    {
        const float HalfTower = 40;
        var (place, edge) = (Node.WorldPosition, Stage.Size.X / 2);
        var room = MathF.Max(0, edge - (nameBg.Node.ToWorld(new(nameBg.Width / 2, 0)).X - nameBg.Node.WorldPosition.X));
        var x = Node.FromWorld(place with { X = Math.Clamp(place.X, -room, room) }).X;
        nameBg.Node.Position = nameBg.Node.Position with { X = x };
        buildNameLabel.Node.Position = buildNameLabel.Node.Position with { X = x };
        return MathF.Abs(place.X) + HalfTower < edge;
    }

    /// <summary>Highlights the upgrade button.</summary>
    internal void PointAt() => IncClass.buttonTip(IsSite ? unlockBt!.Node : buildBt.Node);

    internal void LightSite(bool isLead) => unlockBt?.Kind = isLead ? ButtonKind.Main : ButtonKind.Normal;

    /// <summary>Its name stands on a mere shade, and gets a plate under the mouse.</summary>
    private void ShowHover(bool isOver)
    {
        isHovered = isOver;
        nameBg.PictureName = isOver ? "NameTag" : "Plain";
        nameBg.Colour = isOver ? SKColors.White : Colours.Deep.Fade(0.62f);
        FadeName(nameOpacity);
    }

    private void ShowLooks()
    {
        var data = dataVo!;
        buildName = buildSortConfigVo!.Name;
        if (data.build_sort_id != BuildSort.Fortress)
        {
            ShowPicture(buildUpConfigVo?.Pic ?? buildBt.PictureName);
        }
        else if (data.equip_id_list is [var equipment, ..])
        {
            var goods = IncClass.getGoodsVo(GoodsSort.Equip, equipment);
            buildName = goods._name;
            ShowPicture(goods._bigPic);
        }
        else
        {
            ShowPicture(EmptyPlace);
        }

        if (!IsGate)
        {
            // The first level is seen while it is being built.
            buildBt.Node.Active = lv >= 1 || missionId >= 1;
            redPoint?.Node.Alpha = lv >= 1 ? 1 : 0;
            unlockBt?.Node.Active = id < 0;
            metalPrice?.Amount = id < 0 ? data.need_met : 0;
            particlePrice?.Amount = id < 0 ? data.need_par : 0;
            moneyPrice?.Amount = id < 0 ? data.need_game_money : 0;
            lockBt?.Node.Active = lv == 0 && id >= 0 && missionId < 1;
        }

        ShowName();
    }

    private void ShowPicture(string name)
    {
        buildBt.PictureName = name;
        if (name.Length > 0)
        {
            buildBt.Size = buildBt.NaturalSize;
        }
    }

    private void ShowName()
    {
        const float Edges = 16;
        buildNameLabel.Text = IsGate || lv < 1 ? buildName : $"{buildName} {ColorType.Muted}[Lv.{lv}][-]";
        nameBg.Node.Active = buildName.Length > 0;
        nameBg.Width = buildNameLabel.TextSize.X + Edges;
        FadeName(nameOpacity);
    }
}
