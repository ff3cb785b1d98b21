/*
 * Presents the design chosen in the list. BindShowroom sets up the tabs once, from OnCreate; after
 * that chooseRigItem fills all pages at once, so changing tabs needs no new data except for the
 * video, which plays just while its tab is open. The field shown holds the current design and is
 * what PlayVideo and ShowPrice read. ShowPrice is separate because refreshData repeats it whenever
 * resources or the number of ships change.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The chosen design: its picture, and on four tabs its numbers, equipment, video and price.</summary>
public sealed partial class RigFactoryWin
{
    /// <summary>
    /// Positions in the lists of buttons and pages in BindShowroom; they must change together with
    /// that order.
    /// </summary>
    private const int VideoTab = 2, MakeTab = 3;

    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("rigTypeLab")] private readonly Label rigTypeLab = null!;
    [Child("rigTypeLab/rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child("rigImg")] private readonly Sprite rigImg = null!;
    [Child("rigInfo")] private readonly Label rigInfo = null!;
    [Child("battlePoint")] private readonly Label battlePoint = null!;
    [Child("nowNum")] private readonly Label nowNum = null!;
    [Child("infoBt")] private readonly Button infoBt = null!;
    [Child("equipBt")] private readonly Button equipBt = null!;
    [Child("videoBt")] private readonly Button videoBt = null!;
    [Child("makeBt")] private readonly Button makeBt = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/rigInfoCutBox")] private readonly ShipStatsBox stats = null!;
    [Child("equipBox")] private readonly Node equipBox = null!;
    [Child("equipBox/equipGridBox")] private readonly ScrollView equipGridBox = null!;
    [Child("equipBox/equipGridBox/skillBox")] private readonly ItemRigEquipList skillBox = null!;
    [Child("equipBox/equipGridBox/specialSkill{1..2}")] private readonly Node[] specialSkills = null!;
    [Child("equipBox/equipGridBox/rigEquipBox/equipList")] private readonly Grid<ItemRigEquipList> equipList = null!;
    [Child("equipBox/equipInfoBox")] private readonly Node equipInfoBox = null!;
    [Child("equipBox/equipInfoBox/clickBox")] private readonly TouchArea equipClickBox = null!;
    [Child("equipBox/equipInfoBox/tipBox/equipImg")] private readonly Sprite equipImg = null!;
    [Child("equipBox/equipInfoBox/tipBox/equipNameLab")] private readonly Label equipNameLab = null!;
    [Child("equipBox/equipInfoBox/tipBox/equipInfo")] private readonly Label equipInfo = null!;
    [Child("videoBox")] private readonly Node videoBox = null!;
    [Child("videoBox/videoPlayer")] private readonly ShipVideo videoPlayer = null!;
    [Child("makeBox")] private readonly Node makeBox = null!;
    [Child("makeBox/costGameMoney")] private readonly Price costGameMoney = null!;
    [Child("makeBox/costMetal")] private readonly Price costMetal = null!;
    [Child("makeBox/materialBox")] private readonly ItemGoods materialBox = null!;
    [Child("makeBox/materialNameLab")] private readonly Label materialNameLab = null!;
    [Child("makeBox/lockImg")] private readonly Node lockImg = null!;
    [Child("makeBox/lockImg/lockTip")] private readonly Condition lockTip = null!;

    private Tabs tabs = null!;
    /// <summary>
    /// Null until a design has been chosen, so its readers have to allow for that.
    /// </summary>
    private ShipDesign? shown;

    /// <summary>Describes a piece of equipment, to the left of the column in which it stands.</summary>
    public void showEquipInfo(ItemRigEquipList row)
    {
        const float Aside = 346, MostOffMiddle = 180;
        equipImg.PictureName = row.goodsVo._icon;
        equipNameLab.Text = row.goodsVo._name;
        equipInfo.Text = row.goodsVo._info;
        // Follows the height of the clicked row but stays within 180 of the middle: a row at 250
        // puts the box at 180.
        var height = Math.Clamp(row.Node.WorldPosition.Y - equipBox.WorldPosition.Y, -MostOffMiddle, MostOffMiddle);
        equipInfoBox.Position = new Vector2(-Aside, height);
        equipInfoBox.Active = true;
    }

    private void BindShowroom()
    {
        equipClickBox.Click = IncClass.closeMiniWin;
        // The callback ignores the index, since PlayVideo reads tabs.Index itself. Leaving the
        // video's tab therefore stops the video.
        tabs = new([infoBt, equipBt, videoBt, makeBt], _ => PlayVideo()) { Pages = [infoBox, equipBox, videoBox, makeBox] };
        tabs.Choose(0);
    }

    private void chooseRigItem(ShipDesign design)
    {
        // Has to be worked out before shown is replaced. It compares ids, not objects, because
        // each list from the server creates new ShipDesign objects for the same designs.
        var isAnother = design.Ship.rig_id != shown?.Ship.rig_id;
        // ShowPrice and PlayVideo below read this field, so it is set before they run.
        shown = design;
        var (ship, goods, type) = (design.Ship, design.Goods, rig_type_config.GetObj(design.Ship.rig_type_id));
        rigImg.PictureName = goods._bigPic;
        nameLab.Text = goods._name;
        rigInfo.Text = goods._info;
        battlePoint.Text = Figures.Whole(ship.power);
        rigTypeLab.Text = type.Name;
        rigTypeIcon.PictureName = type.RigTypeIcon;
        stats.ShowDesign(ship, design.Best);
        ShowEquipment(ship);
        ShowPrice();
        // The same design may be shown again after a refresh; its scroll position and running
        // video are then left alone.
        if (isAnother)
        {
            stats.Node.Get<ScrollView>()!.Reset();
            PlayVideo();
        }
    }

    /// <summary>
    /// On other tabs, or without a design, the empty name makes Play stop the routine and clear the
    /// stage.
    /// </summary>
    private void PlayVideo() =>
        videoPlayer.Play(tabs.Index == VideoTab && shown is not null ? rig_sort_config.GetObj(shown.Ship.rig_sort_id).VideoName : "");

    private void ShowEquipment(proto_rig_info ship)
    {
        // Follows the same rule as the ship's window: the first passive skill, then the last of
        // the others. A place without one is hidden.
        foreach (var (place, box) in specialSkills.Index())
        {
            var skill = ShipInfoWin.PassiveSkillAt(ship, place);
            box.Active = skill is not null;
            if (skill is not null)
            {
                box.Find<Sprite>("skillImg")!.PictureName = $"skill_{skill.skill_id}";
                box.Find<Label>("nameLab")!.Text = skill_config.GetObj(skill.skill_id).Name;
                box.Find<Label>("infoLab")!.Text = SpecialSkillWin.Describe(skill);
            }
        }

        var pieces = (ship.base_info?.equip_list ?? []).ConvertAll(piece => IncClass.getGoodsVo(piece.goods_sort_id, piece.goods_id));
        // Pieces with a skill are kept apart from the list below. If there are several, the last
        // one fills the skill box.
        var device = pieces.FindLast(piece => piece._skillId > 0);
        skillBox.Node.Active = device is not null;
        // Without such a piece, empty goods replace the ones of the previous design in the hidden
        // box.
        skillBox.initSkill(device ?? new());
        equipList.Fill(pieces.Where(piece => piece._skillId < 1), (row, piece) => row.initData(piece), piece => piece._goodsId);
        equipGridBox.Reset();
    }

    private void ShowPrice()
    {
        // refreshData calls this even if no design has been chosen yet, as when the server's list
        // is empty.
        if (shown is not { Ship: var ship })
        {
            return;
        }

        nowNum.Text = IncClass.Inter(Say.Owned, ship.have_num);
        // CanBeBuilt drives just the red point. The button itself is blocked by the lock alone, so
        // a click without enough resources still reaches BuildShip, which deals with the shortage.
        makeBt.Node.Find("redPoint")!.Active = shown.CanBeBuilt;
        lockImg.Active = shown.IsLocked;
        makeRigBt.Disabled = shown.IsLocked;
        lockTip.Show(IncClass.Inter(Say.NeedsYardLevel, ship.build_lv), isMet: false);
        costGameMoney.Amount = ship.make_game_money;
        costMetal.Amount = ship.make_metal;
        // A design that needs no blueprints hides both the box and its name.
        materialBox.Node.Active = materialNameLab.Node.Active = ship.mat_list.Count > 0;
        // Shows the first material of the list; the pattern doesn't match an empty list.
        if (ship.mat_list is [var material, ..])
        {
            var goods = IncClass.getGoodsVo(GoodsSort.Material, material.goods_id);
            // The needed amount isn't part of the looked-up goods and has to be set before
            // initData receives them.
            goods._needNum = material.num;
            materialNameLab.Text = goods._name;
            materialBox.initData(goods);
        }
    }
}
