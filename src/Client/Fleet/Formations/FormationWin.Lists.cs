/*
 * Counts the copies of each tactic in the bag against those standing in formations, and fills two
 * lists from that: the tactics to place and the catalogue of every kind and level. BindLists
 * connects the controls once; after that showChangeBox opens the bag list, and useTactics sends
 * the chosen tactic to the server. refreshData brings the marks and the open boxes up to date when
 * the bag, the money or the formations change. The counts are worked out afresh on each call, so
 * they follow the bag and the formation lists without a cache to keep in step.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tactics in the bag, the catalogue of all that exist, and how many copies are to spare.</summary>
public sealed partial class FormationWin
{
    [Child("changeBox")] private readonly Node changeBox = null!;
    [Child("changeBox/tacticsListBox/tacticsListGridBox/tacticsList")]
    private readonly Grid<ItemFormationWinTacticsList> tacticsList = null!;
    [Child("changeBox/noTacticsBox")] private readonly Node noTacticsBox = null!;
    [Child("changeBox/noTacticsBox/mapBt")] private readonly Button mapBt = null!;
    [Child("changeBox/infoBox")] private readonly Node changeInfoBox = null!;
    [Child("changeBox/infoBox/nameLab")] private readonly Label changeNameLab = null!;
    [Child("changeBox/infoBox/tacticsImg")] private readonly Sprite changeImg = null!;
    [Child("changeBox/infoBox/lvNumLab")] private readonly Label changeLvLab = null!;
    [Child("changeBox/infoBox/attrInfo/attrNameLab")] private readonly Label changeAttrNameLab = null!;
    [Child("changeBox/infoBox/attrInfo/attrNumLab")] private readonly Label changeAttrNumLab = null!;
    [Child("changeBox/infoBox/numLab")] private readonly Label numLab = null!;
    [Child("changeBox/infoBox/useBt")] private readonly Button useBt = null!;
    [Child("AnchorCenter/showAllBt")] private readonly Button showAllBt = null!;
    [Child("AnchorCenter/showAllBt/redPoint")] private readonly Node showAllPoint = null!;
    [Child("showAllBox")] private readonly Node showAllBox = null!;
    [Child("showAllBox/showList")] private readonly Node showList = null!;
    [Child("showAllBox/showAttrListBox/showAttrListGridBox/showAttrList")]
    private readonly Grid<ItemFormationWinShowAttrList> showAttrList = null!;

    /// <summary>The buttons of the catalogue, each with the first level of its kind.</summary>
    private (Node Button, material_config First)[] kinds = [];

    /// <summary>
    /// The MiniSortId of the kind last shown in the catalogue, 0 before the first. refreshData
    /// hands it back to showAttrInfo to fill the same page again.
    /// </summary>
    private int nowChooseTacticsType;

    /// <summary>The player can pay for a fusion.</summary>
    public bool HasFee => Common.userVo.game_money >= upNeedGameMoney;

    public static IEnumerable<proto_goods_info> TacticsInBag =>
        Data.userBagGoodsVos.FindAll(entry => entry is { goods_sort_id: GoodsSort.Material, sort_id: MaterialSort.Formation });

    private static IEnumerable<material_config> AllTactics =>
        material_config.GetList().Where(row => row.MaterialSortId == MaterialSort.Formation);

    /// <summary>
    /// A null formation counts as 0, and a place without goods matches no id.
    /// </summary>
    public static int CopiesIn(proto_formation_info? formation, int matId) =>
        formation?.posi_list.Count(place => place.goods_info?.goods_id == matId) ?? 0;

    /// <summary>Copies that no formation needs. One copy may stand in several formations.</summary>
    public int getFormationItemFreeNum(int matId) =>
        Held(matId) - formationVos.Select(formation => CopiesIn(formation, matId)).DefaultIfEmpty().Max();

    /// <summary>Copies that can still be placed in the formation that is shown.</summary>
    public int getFormationItemAllowUseNum(int matId) => Held(matId) - CopiesIn(nowFormationVo, matId);

    /// <summary>Two free copies and the fee are there, and so is a next level.</summary>
    public bool CanFuse(material_config tactic) => HasFee && tactic.NextLevel is not null && getFormationItemFreeNum(tactic.Id) > 1;

    /// <summary>
    /// The marks come first and do not depend on an open box; the two boxes are filled again only
    /// while they are visible.
    /// </summary>
    public void refreshData()
    {
        refreshRedPoint();
        if (showAllBox.Active)
        {
            showAttrInfo(nowChooseTacticsType);
        }

        if (viewBox.Active)
        {
            // Money comes at any time, and must not open the fusion under the player's pointer.
            showViewBox(isRefresh: upgradeBox.Active);
        }
    }

    /// <summary>
    /// One tactic may lie in the bag as several entries, so their numbers are added up. The sum
    /// runs in long and is capped at the largest int instead of wrapping round.
    /// </summary>
    private static int Held(int matId) =>
        int.CreateSaturating(TacticsInBag.Where(entry => entry.goods_id == matId).Sum(entry => (long)entry.num));

    /// <summary>
    /// A kind is the set of rows that share a MiniSortId, one row for each level.
    /// </summary>
    private static IEnumerable<material_config> LevelsOf(int kind) => AllTactics.Where(row => row.MiniSortId == kind);

    private void BindLists()
    {
        tacticsList.Changed = showTacticsInfo;
        tacticsList.Details = changeInfoBox;
        tacticsList.EmptyHint = noTacticsBox;
        mapBt.Click = _ =>
        {
            IncClass.closeAllWin();
            SysWin.Instance?.goMap(null);
        };
        useBt.Click = useTactics;
        showAllBt.Click = showAllAttrib;
        // Buttons and first levels are paired by position, so the order of the nodes under
        // showList must match the order of the level 1 rows in the table. Zip stops at the shorter
        // side, and a button without a row stays unbound.
        kinds = [.. showList.Children.Zip(AllTactics.Where(row => row.Lv == 1))];
        foreach (var (button, first) in kinds)
        {
            var area = button.Get<TouchArea>()!;
            area.Tip = first.MatName;
            area.Click = _ => showAttrInfo(first.MiniSortId);
            button.Find<Sprite>("tacticsImg")!.PictureName = first.Icon;
        }
    }

    private void refreshRedPoint()
    {
        // Cleared first, because the loop can only switch it on: it ends up lit when at least one
        // kind has a level that can be fused.
        showAllPoint.Active = false;
        foreach (var (button, first) in kinds)
        {
            // The inner assignment sets the button's own point, and the same value is then merged
            // into the common one. The merge does not short-circuit, so later buttons are still
            // set after the first hit.
            showAllPoint.Active |= button.Find("redPoint")!.Active = LevelsOf(first.MiniSortId).Any(CanFuse);
        }

        // The index is in range because showFormationInfo has already dropped places without a
        // tile.
        nowFormationVo?.posi_list.ForEach(place => positions[place.position].initData(place, this));
    }

    private void showChangeBox()
    {
        viewBox.Active = false;
        changeBox.Active = true;
        // The reset and the fill must come before the recommendation below, which is picked from
        // the finished rows.
        tacticsList.Reset();
        tacticsList.Fill(TacticsInBag.OrderBy(entry => entry.order), (row, entry) =>
        {
            row.initData(entry, formationVos);
            // A row counts as usable by what the shown formation leaves over, whatever the other
            // formations hold: with 2 copies in the bag and 2 standing here, the row is off.
            row.setState(getFormationItemAllowUseNum(entry.goods_id) > 0);
        }, entry => entry.goods_id);

        // The best of the same kind that could replace what stands at the place.
        if (nowPositionItem?.goodsVo is { } placed)
        {
            // With a level 2 tactic at the place and usable rows of levels 3 and 5 of its kind,
            // level 5 is recommended. When nothing better is there, MaxBy gives null and no row is
            // marked.
            tacticsList.Rows.Where(row => row._isHaveNum && row.goodsVo._miniSortId == placed._miniSortId && row.goodsVo._lv > placed._lv)
                .MaxBy(row => row.goodsVo._lv)?.Recommend();
        }
    }

    private void showTacticsInfo(ItemFormationWinTacticsList row)
    {
        // The number shown is not the whole stock but what can still be placed here: of 3 copies
        // with 2 in this formation, it says 1, in green. At 0 it turns red.
        var (tactic, usable) = (row.goodsVo, getFormationItemAllowUseNum(row.goodsVo._goodsId));
        changeNameLab.Text = tactic._name;
        changeImg.PictureName = tactic._icon;
        changeLvLab.Text = $"Lv.{tactic._lv}";
        changeAttrNameLab.Text = TacticSet.LineOf(tactic).eff_name;
        changeAttrNumLab.Text = TacticSet.LineOf(tactic).eff_str;
        numLab.Text = IncClass.Inter(Say.Owned, Figures.Whole(usable));
        numLab.Colour = usable > 0 ? ColorType.GreenColor : ColorType.RedColor;
    }

    private void useTactics(Node go)
    {
        // Needs a chosen row. The count is taken again at the press, so the decision rests on the
        // bag as it is now and not on the text shown earlier.
        var tactic = tacticsList.Chosen!.goodsVo._goodsId;
        var usable = getFormationItemAllowUseNum(tactic);
        if (usable < 1)
        {
            IncClass.tipTextWin(IncClass.Inter(Say.TacticCopiesLeft, usable, CopiesIn(nowFormationVo, tactic)));
            return;
        }

        Load(tactic);
        // The box closes without waiting for the answer; the tile changes when the loaded
        // formation comes back through requestData.
        changeBox.Active = false;
    }

    private void showAllAttrib(Node go)
    {
        showAllBox.Active = true;
        showAttrInfo(kinds[0].First.MiniSortId);
    }

    private void showAttrInfo(int kind)
    {
        // The list is reset only for another kind, so a refresh of the page that is already open
        // goes straight to the fill.
        if (kind != nowChooseTacticsType)
        {
            showAttrList.Reset();
        }

        nowChooseTacticsType = kind;
        Array.ForEach(kinds, one => one.Button.Find("chooseImg")!.Active = one.First.MiniSortId == kind);
        showAttrList.Fill(LevelsOf(kind), (row, level) => row.initData(level, this), level => level.Id);
    }
}
