/*
 * Manages the module sockets of the city through three boxes that take turns: the list of effects,
 * the choice of modules and the details of a filled socket. OnCreate builds the sockets from the
 * table, and refreshData fills them from Common.buildModuleVos. Touching an open socket chooses it
 * and leads to its details or, if it is empty, to OpenChoice, whose reply fills the list. Fit
 * sends the picked module, and the result is seen when refreshData next runs with new records.
 * nowChooseItem ties these steps together.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The city's sockets: fits modules into them, replaces those, and raises the sockets.</summary>
public sealed class ModuleWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("AnchorCenter/effectBox")] private readonly Node effectBox = null!;
    [Child("AnchorCenter/effectBox/effectList")] private readonly Grid<ItemSpaceTowerInfoWinQualityList> effectList = null!;
    [Child("AnchorCenter/chooseBox")] private readonly Node chooseBox = null!;
    [Child("AnchorCenter/chooseBox/closeBt")] private readonly Button closeChoiceBt = null!;
    [Child("AnchorCenter/chooseBox/chooseListBox/chooseGridBox/chooseList")]
    private readonly Grid<ItemModuleWinChooseList> chooseList = null!;
    [Child("AnchorCenter/upgradeBox")] private readonly ModuleDetails upgradeBox = null!;

    /// <summary>
    /// Keyed by the table's Id, which is matched with build_id in the player's records.
    /// </summary>
    private readonly Dictionary<int, ItemModuleWinPositionList> positions = [];
    /// <summary>
    /// Null while no socket is chosen. OpenChoice and the upgrade button rely on it being set, so
    /// Choose must come before their box is shown.
    /// </summary>
    private ItemModuleWinPositionList? nowChooseItem;

    public static ModuleWin? Instance => Windows.Find<ModuleWin>();

    public Shown Shows => Shown.Values | Shown.Buildings;

    /// <summary>The price of a replacement; an empty socket is filled for nothing.</summary>
    private int _inheritNeedMoney => nowChooseItem is { equipGoodsVo: not null } socket ? socket.dataVo.inherit_need_money : 0;

    public void refreshData()
    {
        foreach (var data in Common.buildModuleVos)
        {
            // A record without a socket here is skipped, and a socket without a record stays
            // locked, as it was created.
            positions.GetValueOrDefault(data.build_id)?.initData(data);
        }

        effectList.Fill(positions, (row, socket) => ShowEffect(row, socket.Value, build_config.GetObj(socket.Key)), socket => socket.Key);

        // A choice that is being made stays open, whatever else changes.
        if (nowChooseItem is { equipGoodsVo: not null } && !chooseBox.Active)
        {
            // Choosing the socket again redraws its details, for example with the new level after
            // an upgrade.
            choosePositionItem(nowChooseItem);
        }
    }

    public void choosePositionItem(ItemModuleWinPositionList socket)
    {
        Choose(socket);
        if (socket.equipGoodsVo is { } module)
        {
            upgradeBox.initData(socket.dataVo, module);
            ShowOnly(upgradeBox.Node);
        }
        else
        {
            OpenChoice();
        }
    }

    public void requestData(ServerData e)
    {
        var reply = Net.recv(e.HeadData, e._data);
        if (reply is recv_get_fort_replace_info offer)
        {
            getResetEquipInfo(offer);
        }
        else
        {
            IncClass.getResult(reply);
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        foreach (var row in build_config.GetList().Where(row => row.BuildSortId == BuildSort.Module))
        {
            // Needs a node named after the row's Id, with a TouchArea on it; a module row in the
            // table without one fails here when the window is created.
            var socket = positions[row.Id] = Node.Find($"AnchorCenter/position{row.Id}")!.GetOrAdd<ItemModuleWinPositionList>();
            socket.Node.Get<TouchArea>()!.Click = _ => Touch(socket, row);
        }

        closeChoiceBt.Click = upgradeBox.closeBt.Click = _ => CloseBoxes();
        upgradeBox.changeBt.Click = upgradeBox.moduleImg.Click = _ => OpenChoice();
        upgradeBox.upgradeBt.Click = _ => DefenceLevels.sendBuildUp(nowChooseItem!.dataVo);
    }

    protected override void OnStart()
    {
        base.OnStart();
        refreshData();
    }

    /// <summary>A socket's line: what its module does, or why it has none.</summary>
    private static void ShowEffect(ItemSpaceTowerInfoWinQualityList line, ItemModuleWinPositionList socket, build_config row)
    {
        if (socket.equipGoodsVo?._effList?.FirstOrDefault() is { } effect)
        {
            line.initData(effect.eff_name, ModuleDetails.ValueOf(effect));
            return;
        }

        // An empty socket gets here in two cases: a locked one names the building or level it
        // waits for, an open one is called free.
        line.initData(socket._isLock ? IncClass.getBuildCondition(row.Need_Build_Id, row.NeedUserLv) : Game.WordsOf("@Free socket"), "–");
        line.Node.Alpha = socket._isLock ? 0.6f : 1;
    }

    private void Touch(ItemModuleWinPositionList socket, build_config row)
    {
        if (socket._isLock)
        {
            IncClass.tipBuildCondition(row.Need_Build_Id, row.NeedUserLv);
        }
        else
        {
            choosePositionItem(socket);
        }
    }

    private void Choose(ItemModuleWinPositionList? socket)
    {
        // The old mark goes before the new one is set. When the same socket is chosen again, the
        // reverse order would leave it unmarked.
        nowChooseItem?.choose(false);
        nowChooseItem = socket;
        socket?.choose(true);
    }

    private void CloseBoxes()
    {
        Choose(null);
        ShowOnly(effectBox);
    }

    private void ShowOnly(Node box)
    {
        // One comparison per box keeps the three exclusive: the box that is passed in is shown and
        // the other two are hidden.
        effectBox.Active = box == effectBox;
        chooseBox.Active = box == chooseBox;
        upgradeBox.Node.Active = box == upgradeBox.Node;
    }

    private void OpenChoice()
    {
        ShowOnly(chooseBox);
        // The list is reset before the request, so that modules offered for an earlier socket are
        // not left there while the reply is on its way.
        chooseList.Reset();
        // The request names the socket by the id of its record, while Fit sends build_id, the
        // table's id; the two must not be mixed up.
        Net.send(new send_get_fort_replace_info { user_build_id = nowChooseItem!.dataVo.id });
    }

    private void getResetEquipInfo(recv_get_fort_replace_info offer) =>
        chooseList.Fill(offer.equip_list, (row, module) => row.initData(module, _inheritNeedMoney, Fit), module => module.goods_id);

    /// <summary>The socket stays chosen, and is shown when the server has filled it.</summary>
    private void Fit(proto_goods_info module)
    {
        // The price is read again at the click, and nothing is sent if no socket is chosen or the
        // money check fails. For an empty socket the amount checked is 0.
        if (nowChooseItem is { } socket && IncClass.checkMoney(_inheritNeedMoney))
        {
            Net.send(new send_lock_fort_equip { build_id = socket.dataVo.build_id, equip_id = module.goods_id });
            // Hiding the choice without calling Choose(null) is what lets refreshData go on: once
            // the record holds the module, the socket is still chosen, chooseBox is inactive, and
            // the details open.
            ShowOnly(effectBox);
        }
    }
}
