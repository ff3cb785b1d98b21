/*
 * Fills the info panel from the chosen captain's row and handles boarding, swapping and unloading
 * the captain's ship. The shared state is nowHeroItem: showHeroInfo redraws the panel from it, and
 * the requests take the captain's id from it. The requests for the ship list and for unloading
 * first pass FreeCaptain, which stops them for a busy captain. The reply to the first opens the
 * picker in getRigList, and sendChangeRig then asks for the ship to go aboard. BindShips has to
 * run before the buttons respond.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The chosen captain, and the captain's ship.</summary>
public sealed partial class HeroWin
{
    private const string Info = "AnchorCenter/infoBox";

    [Child(Info)] private readonly Node infoBox = null!;
    [Child($"{Info}/figure")] private readonly CaptainFigure figure = null!;
    [Child($"{Info}/talent")] private readonly CaptainTalent talent = null!;
    [Child($"{Info}/level")] private readonly CaptainLevel level = null!;
    [Child($"{Info}/rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child($"{Info}/rigTypeLab")] private readonly Label rigTypeLab = null!;
    [Child($"{Info}/growthLab")] private readonly Label growthLab = null!;
    /// <summary>
    /// The number in the path becomes the array index plus one, so qualityLab1 is qualityLabs[0].
    /// ShowQuality relies on that order.
    /// </summary>
    [Child(Info + "/qualityLab{1..3}")] private readonly Label[] qualityLabs = null!;
    [Child(Info + "/effLab{1..3}")] private readonly Label[] effLabs = null!;
    [Child(Info + "/lineLab{1..4}")] private readonly Label[] lineLabs = null!;
    [Child($"{Info}/noLinesLab")] private readonly Label noLinesLab = null!;
    [Child($"{Info}/rigBox")] private readonly Node rigBox = null!;
    [Child($"{Info}/rigBox/rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child($"{Info}/rigBox/rigNameLab")] private readonly Label rigNameLab = null!;
    [Child($"{Info}/rigBox/star")] private readonly Sprite star = null!;
    [Child($"{Info}/rigBox/powerLab")] private readonly Label powerLab = null!;
    [Child($"{Info}/rigBox/hpPro")] private readonly ProgressBar hpPro = null!;
    [Child($"{Info}/rigBox/stateLab")] private readonly Label stateLab = null!;
    [Child($"{Info}/noRigBox")] private readonly Node noRigBox = null!;
    [Child($"{Info}/noRigBox/rigTypeImg")] private readonly Sprite rigTypeImg = null!;
    [Child($"{Info}/noRigBox/noTypeTip")] private readonly Node noTypeTip = null!;
    [Child($"{Info}/upRigBt")] private readonly Button upRigBt = null!;
    [Child($"{Info}/upRigBt/redPoint")] private readonly Node upRigRedPoint = null!;
    [Child($"{Info}/changeRigBt")] private readonly Button changeRigBt = null!;
    [Child($"{Info}/downRigBt")] private readonly Button downRigBt = null!;
    [Child("AnchorCenter/chooseRigBox")] private readonly Node chooseRigBox = null!;
    [Child("AnchorCenter/chooseRigBox/clickBox")] private readonly TouchArea chooseRigBg = null!;
    [Child("AnchorCenter/chooseRigBox/rigListBox/rigListGridBox/rigList")] private readonly Grid<ItemHeroWinRigList> rigList = null!;
    [Child("AnchorCenter/chooseRigBox/noRigTip")] private readonly Node noRigTip = null!;
    [Child("AnchorCenter/chooseRigBox/noRigTip/goBt")] private readonly Button goBt = null!;

    /// <summary>
    /// Does nothing without a chosen captain or when the ship is already aboard; the picker then
    /// stays open. Otherwise it closes at once, without waiting for the server's answer.
    /// </summary>
    public void sendChangeRig(long userRigId)
    {
        if (nowHeroItem is { } row && row._userRigId != userRigId)
        {
            Net.send(new send_hero_update_rig { user_hero_id = row._id, user_rig_id = userRigId });
            chooseRigBox.Active = false;
        }
    }

    private void BindShips()
    {
        // Boarding and swapping begin alike, with a request for the list of ships, so both buttons
        // share one handler.
        upRigBt.Click = changeRigBt.Click = sendGetRigList;
        downRigBt.Click = sendUnloadRigList;
        chooseRigBg.Click = IncClass.closeMiniWin;
        goBt.Click = _ => IncClass.showWaysToGet(GoodsSort.Rig, isTip: true);
        rigList.EmptyHint = noRigTip;
        rigList.Details = rigList.Node.Parent;
    }

    /// <summary>
    /// Redraws the whole panel and needs a chosen captain, as nowHeroItem is read without a null
    /// check. Call it after the row's data has changed, since it copies values and doesn't follow
    /// them.
    /// </summary>
    private void showHeroInfo()
    {
        var (row, hero) = (nowHeroItem!, nowHeroItem!.dataVo);
        figure.initData(hero);
        talent.initData(hero);
        // The experience comes from the row, not from the captain's data, because addHeroExp
        // counts books there before the server has confirmed them.
        level.Show(hero.hero_lv, row._nowExp, row._maxExp);
        // The same icon stands beside the type's name and in the box that is shown while there is
        // no ship.
        rigTypeIcon.PictureName = rigTypeImg.PictureName = rig_type_config.GetObj(hero.rig_type_id).RigTypeIcon;
        rigTypeLab.Text = IncClass.getRigTypeName(hero.rig_type_id);
        growthLab.Text = IncClass.Inter(Say.Growth, hero.growing_value);
        ShowQuality(0, hero.hero_captain, hero.hero_captain_add, hero.captain_eff);
        ShowQuality(1, hero.hero_control, hero.hero_control_add, hero.control_eff);
        ShowQuality(2, hero.hero_perceive, hero.hero_perceive_add, hero.perceive_eff);
        ShowLines(hero);
        ShowShip(row);

        // A ship comes before books.
        expBookBt.Node.Active = row._maxExp > 0;
        expBookBt.Kind = row._userRigId > 0 ? ButtonKind.Main : ButtonKind.Normal;
        // Grey marks captains below the rank Rare. The click still gets through to showWashBox,
        // which checks the rank again and tells the player why.
        washBt.Grey = hero.hero_rank < CaptainRules.Rare;
    }

    /// <summary>
    /// The index picks both labels and the text, so the three effect texts must follow
    /// CaptainCommandEffect in the order command, control, perception. An effect of 0.125 is shown
    /// as 12.50%, with the number format of Figures.Signs.
    /// </summary>
    private void ShowQuality(int index, int quality, int bonus, float effect)
    {
        qualityLabs[index].Text = $"{quality}{ColorType.Green}(+{bonus})[-]";
        effLabs[index].Text = IncClass.Inter(
            Say.CaptainCommandEffect + index, string.Create(Figures.Signs, $"{effect * 100:0.00}%"));
    }

    /// <summary>
    /// Goes through the labels, not the lines, so that those left over are emptied. With two lines,
    /// the third and fourth label get "" and don't keep the text of the captain shown before.
    /// </summary>
    private void ShowLines(proto_hero_info hero)
    {
        foreach (var (index, label) in lineLabs.Index())
        {
            label.Text = hero.baptize_list.ElementAtOrDefault(index) is { } line ? ItemHeroWashLine.AsFact(line) : "";
        }

        noLinesLab.Node.Active = hero.baptize_list.Count == 0;
        // The text is set even while the label is hidden. It tells a captain who can't be
        // retrained from one who simply has not been.
        noLinesLab.Text = IncClass.Inter(hero.hero_rank < CaptainRules.Rare ? Say.OnlyRareCaptainsRetrain : Say.NotRetrainedYet);
    }

    /// <summary>
    /// A ship id of 0 means that the captain has none. The two boxes and their buttons switch on
    /// that id, so boarding is offered without a ship, swapping and unloading with one.
    /// </summary>
    private void ShowShip(ItemHeroWinHeroList row)
    {
        rigBox.Active = changeRigBt.Node.Active = downRigBt.Node.Active = row._userRigId > 0;
        noRigBox.Active = upRigBt.Node.Active = row._userRigId == 0;
        noTypeTip.Active = row.dataVo.rig_type_num == 0;
        upRigRedPoint.Active = ItemHeroWinHeroList.MayBoard(row.dataVo);
        // Without a ship these labels keep their former contents, which is harmless to the eye
        // because rigBox is hidden then.
        if (row is { rigGoodsVo: { } goods, dataVo.user_rig_info: { } ship })
        {
            rigBigImg.PictureName = goods._bigPic;
            rigNameLab.Text = goods._name;
            powerLab.Text = Figures.Whole(ship.power);
            IncClass.setStarImg(star, ship.rig_rank);
            // A ship that comes without base_info counts as having a maximum of 0.
            hpPro.Value = Ratio.Of(ship.now_hp, ship.base_info?.max_hp ?? 0);
            row.ShowState(stateLab);
        }
    }

    /// <summary>The chosen captain's row. If the captain is busy there is none, and the player is told so.</summary>
    private ItemHeroWinHeroList? FreeCaptain()
    {
        // With no captain chosen the pattern doesn't match, so the method returns null without a
        // message. Callers need just the one null check for both cases.
        if (nowHeroItem is { dataVo.state: not HeroState.Free })
        {
            IncClass.tipTextWin(Say.CaptainBusy);
            return null;
        }

        return nowHeroItem;
    }

    /// <summary>
    /// The check for a busy captain comes before the request, so a busy one is told so and no list
    /// is asked for.
    /// </summary>
    private void sendGetRigList(Node go)
    {
        if (FreeCaptain() is { } row)
        {
            Net.send(new send_hero_user_rig_list { user_hero_id = row._id });
        }
    }

    /// <summary>
    /// The picker opens here and not on the click, so it appears together with its ships.
    /// </summary>
    private void getRigList(recv_hero_user_rig_list reply)
    {
        chooseRigBox.Active = true;
        rigList.Fill(reply.rig_list, (row, ship) =>
        {
            row.Node.Name = $"ItemRigHeroList{rigList.Rows.Count}";
            // The ship that is aboard now gets a different background. The comparison uses the
            // captain chosen when the reply arrives.
            row.Node.Get<Button>()!.PictureName = ship.user_rig_id == nowHeroItem?._userRigId ? "ListBt1" : "ListBt0";
            row.initData(ship);
        }, ship => ship.user_rig_id);
    }

    private void sendUnloadRigList(Node go)
    {
        if (FreeCaptain() is { } row)
        {
            Net.send(new send_hero_out_rig { user_hero_id = row._id });
        }
    }
}
