/*
 * Runs the core tab of the ship window. showCoreBox draws the selected ship's core or the empty
 * state; showCoreList requests the player's cores, and getCoreList fills the chooser from the
 * reply. Choosing a row calls showChooseCoreInfo, and installCore sends the choice.
 * installCoreBack then redraws the tab from the ship's record. The handlers share nowRigItem, the
 * selected ship, and most of them need it to be set.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tab of the core: the one that is fitted, and the choice among those that the player has.</summary>
public sealed partial class StrengthenWin
{
    private const string Loaded = $"{Work}/coreDeviceBox/coreLoadedBox", Chooser = "AnchorCenter/coreChooseBox";
    /// <summary>
    /// The picture's name is also the lock's state: sendLockWash reads it back to decide which way
    /// to switch.
    /// </summary>
    private const string Locked = "LockImg1", Unlocked = "LockImg0";

    /// <summary>The kind of re-roll that a lock belongs to: here always that of the fitted core.</summary>
    private const sbyte _washType = 0;

    [Child($"{Work}/coreDeviceBox/notLoadedBox")] private readonly Node notLoadedBox = null!;
    [Child($"{Work}/coreDeviceBox/notLoadedBox/loadedBt")] private readonly Button chooseCoreBt = null!;
    [Child(Loaded)] private readonly CoreSheet coreLoadedBox = null!;
    [Child($"{Loaded}/uninstallBt")] private readonly Button uninstallBt = null!;
    [Child($"{Loaded}/coreDeviceBt")] private readonly Button openCoreBt = null!;
    [Child(Loaded + "/washBox1/washNumBg{1..5}/lockBt")] private readonly Button[] lockBts = null!;
    [Child(Chooser)] private readonly Node coreChooseBox = null!;
    /// <summary>
    /// The same node as coreChooseBox, held as a sheet to draw the chosen core, while the other
    /// field only shows and hides it.
    /// </summary>
    [Child(Chooser)] private readonly CoreSheet chosenCore = null!;
    [Child($"{Chooser}/coreChooseListBox/coreChooseGridBox/coreChooseList")]
    private readonly Grid<ItemStrengthenWinCoreChooseList> coreChooseList = null!;
    [Child($"{Chooser}/notLoadedLab")] private readonly Node notLoadedLab = null!;
    [Child($"{Chooser}/loadedLab")] private readonly Label loadedLab = null!;
    [Child($"{Chooser}/lookBt")] private readonly Button lookBt = null!;
    [Child($"{Chooser}/loadedBt")] private readonly Button loadedBt = null!;
    [Child($"{Chooser}/loadedInfoBox")] private readonly Node loadedInfoBox = null!;
    [Child(Chooser + "/loadedInfoBox/typeList/type{1..5}")] private readonly Label[] typeLabs = null!;

    private ItemStrengthenWinCoreChooseList? nowChooseCoreItem => coreChooseList.Chosen;

    private void BindCore()
    {
        chooseCoreBt.Click = showCoreList;
        uninstallBt.Click = uninstallCore;
        openCoreBt.Click = _ => openCoreDeviceWin(nowRigItem!.dataVo.magic_info);
        loadedBt.Click = installCore;
        lookBt.Click = openShipInfoWin;
        coreChooseList.Changed = showChooseCoreInfo;
        foreach (var (index, button) in lockBts.Index())
        {
            // The loop variables are new in each pass, so every handler keeps its own button and
            // position, counted from 1.
            button.Click = _ => sendLockWash(button, index + 1);
        }
    }

    private void showCoreBox()
    {
        tabs.Choose(CoreTab);
        var core = nowRigItem!.dataVo.magic_info;
        notLoadedBox.Active = core is null;
        coreLoadedBox.Node.Active = core is not null;
        // uninstallCore hides this button on click, so each redraw has to bring it back.
        uninstallBt.Node.Active = true;
        if (core is not null)
        {
            showRigCoreInfo(core);
        }
    }

    private void showRigCoreInfo(proto_magic_info core)
    {
        coreLoadedBox.Show(core, percentForm: "F2");
        foreach (var (index, button) in lockBts.Index())
        {
            // A lock button is shown only where the core has an open line at that position.
            var line = core.baptize_list.Find(line => line.posi == index + 1);
            button.Node.Active = line is not null;
            button.PictureName = line is { islock: true } ? Locked : Unlocked;
        }
    }

    private void sendLockWash(Button lockBt, int position)
    {
        // The picture switches before any answer arrives. The next showRigCoreInfo overwrites it
        // with the lock state in the record.
        var isLock = lockBt.PictureName != Locked;
        lockBt.PictureName = isLock ? Locked : Unlocked;
        Net.send(new send_lock_baptize { user_rig_id = nowRigItem!._id, type = _washType, position = (short)position, is_lock = isLock });
    }

    private void uninstallCore(Node go)
    {
        // A core number of 0 asks for the ship's core to be taken off; hiding the button prevents
        // a second click meanwhile.
        Net.send(new send_rig_equip_magic { user_rig_id = nowRigItem!._id, magic_id = 0 });
        uninstallBt.Node.Active = false;
    }

    private static void openCoreDeviceWin(proto_magic_info? core)
    {
        Main.Open<CoreDeviceWin>();
        if (core is not null)
        {
            Common.autoOpenCoreId = core.magic_id;
        }
    }

    private static void showCoreList(Node go) => Net.send(send_get_rig_magic_list.Id);

    private void getCoreList(recv_get_rig_magic_list reply)
    {
        // The player may have left the tab before the reply came; the chooser must not open over
        // another one.
        if (!IsOn(CoreTab))
        {
            return;
        }

        if (reply.magic_list.Count == 0)
        {
            // With no core at all there is nothing to choose, so the player is asked about
            // building one instead.
            IncClass.confirmWin(IncClass.Inter(Say.AskBuildFirstCore), Deed.BuildCore, _ => openCoreDeviceWin(null));
            return;
        }

        coreChooseBox.Active = true;
        coreChooseList.Reset();
        // Rows are keyed by the core's number, and each is judged against the type of the selected
        // ship.
        coreChooseList.Fill(reply.magic_list, (row, core) => row.initData(core, _rigType), core => core.magic_id);
        // Prefers a core that no ship carries, so that the initial choice does not take one from
        // another ship.
        coreChooseList.Choose(row => row.dataVo.rig_info is null);
    }

    private void showChooseCoreInfo(ItemStrengthenWinCoreChooseList row)
    {
        var core = row.dataVo;
        chosenCore.Show(core, percentForm: CoreSheet.Shortest);
        notLoadedLab.Active = core.rig_info is null;
        loadedLab.Node.Active = lookBt.Node.Active = core.rig_info is not null;
        loadedLab.Text = core.rig_info is { } bearer ? rig_sort_config.GetObj(rig_config.GetObj(bearer.rig_id).RigSortId).StrName : "";
        // Only the ship's type decides whether the core can be fitted; one carried by another ship
        // still offers the button. If the type does not match, the list of suitable types takes
        // the button's place.
        loadedBt.Node.Active = core.rig_type_id_list.Contains(_rigType);
        loadedInfoBox.Active = !loadedBt.Node.Active;
        CoreSheet.ShowTypes(typeLabs, core);
    }

    private void installCore(Node go)
    {
        if (nowRigItem is { } rig && nowChooseCoreItem is { } row)
        {
            Net.send(new send_rig_equip_magic { user_rig_id = rig._id, magic_id = row.dataVo.magic_id });
        }

        // The chooser closes without waiting for the answer, even if nothing was sent.
        coreChooseBox.Active = false;
    }

    /// <summary>Found by its core, since two ships can be of the same design.</summary>
    private void openShipInfoWin(Node go)
    {
        // Ships without a core give null here and never match; if no listed ship carries the core,
        // nothing opens.
        if (rigItemVos.Find(row => row.dataVo.magic_info?.magic_id == nowChooseCoreItem!.dataVo.magic_id) is { } bearer)
        {
            IncClass.showShipInfoWin(bearer.dataVo);
        }
    }

    /// <summary>The ship's record has come ahead of the reply. After a refusal it undoes what the click has shown early.</summary>
    private void installCoreBack(int result)
    {
        // The returned verdict is not needed, as success and refusal both end in a redraw from the
        // record.
        IncClass.getBackResult(result);
        if (IsOn(CoreTab))
        {
            showCoreBox();
        }
    }
}
