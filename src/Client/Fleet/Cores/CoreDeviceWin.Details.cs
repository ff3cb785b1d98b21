/*
 * Shows the core whose row was chosen, and sends the request that makes it or raises its level.
 * BindDetails has to run before a row is chosen, because IsTuning reads the tabs created there. A
 * choice enters through showInfo, which stores the row in nowChooseItem and opens the box;
 * ShowChosen then redraws everything from that row, and does so again when the tab changes. The
 * look button and the type labels leave for StrengthenWin, with what it should open stored in
 * Common.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The chosen core: who carries it, and what its next level gives and costs.</summary>
public sealed partial class CoreDeviceWin
{
    private const string Showcase = "coreDevelopBox/coreShowBox", MainAttr = "coreDevelopBox/coreUpgradeBox/mainAttrBox";

    [Child("coreDevelopBox")] private readonly Node coreDevelopBox = null!;
    [Child("coreDevelopBox/helpBt")] private readonly Button helpBt = null!;
    [Child("coreDevelopBox/upgradeTypeBt")] private readonly Button upgradeTypeBt = null!;
    [Child("coreDevelopBox/reformTypeBt")] private readonly Button reformTypeBt = null!;
    [Child("coreDevelopBox/coreUpgradeBox/tipsLab")] private readonly Label tipsLab = null!;
    [Child($"{Showcase}/rankImg")] private readonly Sprite rankImg = null!;
    [Child($"{Showcase}/nameLab")] private readonly Label nameLab = null!;
    [Child($"{Showcase}/lvLab")] private readonly Label lvLab = null!;
    [Child($"{Showcase}/coreImg")] private readonly Sprite coreImg = null!;
    [Child($"{Showcase}/tipsLab")] private readonly Label infoLab = null!;
    [Child($"{Showcase}/notLoadedLab")] private readonly Node notLoadedLab = null!;
    [Child($"{Showcase}/loadedLab")] private readonly Label loadedLab = null!;
    [Child($"{Showcase}/lookBt")] private readonly Button lookBt = null!;
    [Child($"{Showcase}/loadedInfoBox")] private readonly Node loadedInfoBox = null!;
    [Child(Showcase + "/loadedInfoBox/typeList/type{1..5}")] private readonly Label[] typeLabs = null!;
    [Child($"{MainAttr}/nowAttrLab")] private readonly Label nowAttrLab = null!;
    [Child($"{MainAttr}/nowAttrNumLab")] private readonly Label nowAttrNumLab = null!;
    [Child($"{MainAttr}/nextAttrLab")] private readonly Label nextAttrLab = null!;
    [Child($"{MainAttr}/nextAttrNumLab")] private readonly Label nextAttrNumLab = null!;
    [Child($"{MainAttr}/maxAttrNumLab")] private readonly Label maxAttrNumLab = null!;
    [Child($"{MainAttr}/goodsList")] private readonly Grid<ItemGoods> upGoodsList = null!;
    [Child($"{MainAttr}/makeBt")] private readonly Button makeBt = null!;
    [Child($"{MainAttr}/upgradeBt")] private readonly Button upgradeBt = null!;

    private Tabs doTypes = null!;

    private bool IsTuning => doTypes.Chosen == reformTypeBt;

    /// <summary>The core that the box shows. Ask only while it is open.</summary>
    private proto_magic_info Core => nowChooseItem!.dataVo;

    /// <summary>
    /// Null while no ship carries the core. Otherwise the ship's id is followed to its design and
    /// on to the sort, anew at each reading.
    /// </summary>
    private rig_sort_config? Bearer => Core.rig_info is { } ship ? rig_sort_config.GetObj(rig_config.GetObj(ship.rig_id).RigSortId) : null;

    /// <summary>Resources show only the price, other goods also how many the player has.</summary>
    private static void ShowCost(ItemGoods cell, proto_goods_info cost, int times = 1)
    {
        var goods = IncClass.getGoodsVo(cost);
        // Both numbers get the whole price: a cost of 200 taken 3 times puts 600 in each.
        goods._num = goods._needNum = cost.num * times;
        cell.initData(goods);
        if (cost.goods_sort_id is GoodsSort.GameMoney or GoodsSort.Metal or GoodsSort.Particle)
        {
            cell.showTheNum();
        }
    }

    private void BindDetails()
    {
        doTypes = new Tabs([upgradeTypeBt, reformTypeBt], _ => ShowChosen());
        helpBt.Click = showHelpWin;
        makeBt.Click = upgradeBt.Click = sendMakeUpCore;
        lookBt.Click = openStrengthenWin;
        foreach (var (index, label) in typeLabs.Index())
        {
            // Labels count from 0 and ship types from 1, so the label "type1" at index 0 opens
            // type 1. Each label's node must have a TouchArea, or binding fails here.
            label.Node.Get<TouchArea>()!.Click = _ => openStrengthenWinByType(index + 1);
        }
    }

    private void showInfo(ItemCoreDeviceWinCoreList row)
    {
        // Compared before the row is replaced: clicking the same row again keeps the picked
        // attributes, while another core starts with none.
        if (row != nowChooseItem)
        {
            _choodeAttribVos.Clear();
        }

        nowChooseItem = row;
        // The box must be open before ShowChosen runs, which returns at once on a closed one.
        coreDevelopBox.Active = true;
        ShowChosen();
    }

    private void ShowChosen()
    {
        // A change of tab can lead here with no core chosen, and Core would fail on the missing
        // row.
        if (!coreDevelopBox.Active || nowChooseItem is not { } row)
        {
            return;
        }

        var kind = row.magicConfigVo;
        rankImg.PictureName = $"RankImg{Core.rank}";
        coreImg.PictureName = kind.Pic;
        nameLab.Text = kind.Name;
        lvLab.Text = row.LevelText;
        infoLab.Text = kind.Info;
        notLoadedLab.Active = Bearer is null;
        loadedLab.Node.Active = lookBt.Node.Active = Bearer is not null;
        loadedLab.Text = Bearer?.StrName ?? "";
        loadedInfoBox.Active = !IsTuning;
        CoreSheet.ShowTypes(typeLabs, Core);
        ShowLevels(row.MainLine);
        ShowRaising();
        ShowTuning();
    }

    private void ShowLevels(EquipEff now)
    {
        var (next, top) = (ItemCoreDeviceWinCoreList.LineOf(Core.next_magic_info), ItemCoreDeviceWinCoreList.LineOf(Core.max_magic_info));
        nowAttrLab.Text = now.eff_name;
        nowAttrNumLab.Text = now.eff_str;
        // The next level and the top level exclude each other: this pair needs max_magic_info to
        // be null, the label for the top needs it to be set. Without either record only the
        // present value is left.
        nextAttrLab.Node.Active = nextAttrNumLab.Node.Active = Core is { next_magic_info: not null, max_magic_info: null };
        nextAttrLab.Text = next.eff_name;
        nextAttrNumLab.Text = next.eff_str;
        maxAttrNumLab.Node.Active = Core.max_magic_info is not null;
        maxAttrNumLab.Text = IncClass.Inter(Say.MaxLevel, top.eff_str);
    }

    private void ShowRaising()
    {
        // A missing next level is tested first, since the second test reads its lv. A building of
        // level 4 is refused a core level 5 and the text names the 5; at building level 5 the text
        // is empty and nothing stands in the way.
        var obstacle = Core.next_magic_info is not { } next ? IncClass.Inter(Say.CoreAtTop)
            : _buildLv < next.lv ? IncClass.Inter(Say.CoreNeedsBuilding, build_sort_config.GetObj(BuildSort.RigFactroy).Name, next.lv)
            : "";
        var mayRaise = !IsTuning && obstacle.Length == 0;
        tipsLab.Text = obstacle;
        tipsLab.Node.Active = obstacle.Length > 0;
        // A core without now_magic_info has yet to be made, so at most one of the two buttons
        // shows. On the tuning tab, or with an obstacle, both vanish and the list of costs is
        // emptied.
        makeBt.Node.Active = mayRaise && Core.now_magic_info is null;
        upgradeBt.Node.Active = mayRaise && Core.now_magic_info is not null;
        upGoodsList.Fill(mayRaise ? Core.up_goods_list : [], (cell, cost) => ShowCost(cell, cost));
    }

    private void sendMakeUpCore(Node go)
    {
        // The amount of metal comes from the core's own cost list, and the request goes out only
        // if the check returns true.
        if (IncClass.checkResources(0, IncClass.getGoodsNum(Core.up_goods_list, GoodsSort.Metal), 0))
        {
            Net.send(new send_up_magic { magic_id = Core.magic_id });
            // One request serves making and raising. Once a core is made, the next redraw shows
            // the other button, so both rest, whichever was clicked.
            makeBt.RestAfter(send_up_magic.Id);
            upgradeBt.RestAfter(send_up_magic.Id);
        }
    }

    /// <summary>
    /// Success only brings the effect and the sound; the levels on show are not changed here.
    /// </summary>
    private void upLvBack(recv_up_magic reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            IncClass.playEffect(coreImg.Node, "ItemCoreDeviceWinUpgradeEff", seconds: 1);
            SoundAction.PlayUISound(SoundName.lvUpTip);
        }
    }

    private void openStrengthenWin(Node go)
    {
        // Only this way names the core. A click on a type label sets the ship type alone and
        // leaves this id as it was.
        Common.autoOpenCoreId = Core.magic_id;
        // Bearer cannot be null on a click, as ShowChosen shows lookBt only for a core that a ship
        // carries.
        openStrengthenWinByType(Bearer!.RigTypeId);
    }

    private void openStrengthenWinByType(int rigType)
    {
        // Stored before the window opens, so that it is already there when StrengthenWin starts.
        Common.autoOpenStrengthenRigType = rigType;
        Main.Open<StrengthenWin>();
        closeWin();
    }
}
