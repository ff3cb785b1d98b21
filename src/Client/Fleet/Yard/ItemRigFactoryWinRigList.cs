/*
 * Shows one design as a row of the yard's list. initData is also the way to refresh: the window
 * calls it again with the row's own Design when resources change, so it must set every state that
 * can change.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A design in the yard's list, with its blueprints and a red point if it can be built now.</summary>
public sealed class ItemRigFactoryWinRigList : Component
{
    [Child("rigImg")] private readonly Sprite rigImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("paperIconImg")] private readonly Sprite paperIconImg = null!;
    [Child("paperNumLab")] private readonly Label paperNumLab = null!;

    public ShipDesign Design { get; private set; } = null!;

    public void initData(ShipDesign design)
    {
        Design = design;
        // The row in the tables gives name, picture and blueprint cost. An id without a row leaves
        // those as they are, but lock and red point are still set.
        if (rig_config.Find(design.Ship.rig_id) is { } row)
        {
            var paper = IncClass.getGoodsVo(GoodsSort.Material, row.MakeMatId1);
            nameLab.Text = rig_sort_config.GetObj(row.RigSortId).StrName;
            rigImg.PictureName = row.RigPic;
            paperIconImg.PictureName = paper._icon;
            paperNumLab.Text = $"{Figures.Short(paper._nowNum)}/{row.MakeMatNum1}";
            // Having exactly enough counts: 40 of 40 is green, 39 is red. The comparison uses the
            // full number, not the shortened text.
            paperNumLab.Colour = paper._nowNum < row.MakeMatNum1 ? ColorType.RedColor : ColorType.GreenColor;
        }

        rigImg.Colour = design.IsLocked ? Colours.Muted : ColorType.NoColor;
        lockImg.Active = design.IsLocked;
        redPoint.Active = design.CanBeBuilt;
    }
}
