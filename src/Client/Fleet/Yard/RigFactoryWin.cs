/*
 * Runs the yard's list and the building of ships. OnStart asks the server for the designs,
 * requestData passes the reply to getRigList, and Filter and ShowDesigns put the wanted type into
 * the grid, whose Changed event fills the showroom. BuildShip checks room, resources and
 * blueprints in that order and sends a request; counts change when refreshRigInfo gets the answer.
 * Both replies end in refreshData, which renews rows, red points and price from the designs held
 * here.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The ship yard: its list of designs, and building them.</summary>
public sealed partial class RigFactoryWin : BaseUI, IServerWindow, IRefreshable
{
    /// <summary>What a task that takes any ship puts in place of a design: it leads to one that can be built.</summary>
    public const long AnyShip = -1;

    /// <summary>
    /// Must differ from the ids of real types, which start at 1.
    /// </summary>
    private const int AllTypes = 0;

    [Child("rigListBox/rigListGridBox/rigList")] private readonly Grid<ItemRigFactoryWinRigList> rigList = null!;
    [Child("rigSortListBt")] private readonly Button rigSortListBt = null!;
    [Child("rigSortListBt/sortNameLab")] private readonly Label sortNameLab = null!;
    [Child("rigSortBox")] private readonly Node rigSortBox = null!;
    [Child("rigSortBox/clickBox")] private readonly TouchArea sortClickBox = null!;
    [Child("rigSortBox/shipSortListBg/shipSortAllBt")] private readonly Button shipSortAllBt = null!;
    [Child("rigSortBox/shipSortListBg/shipSortBt{1..5}")] private readonly Button[] shipSortBts = null!;
    [Child("roomLab")] private readonly Label roomLab = null!;
    [Child("makeBox/makeRigBt")] private readonly Button makeRigBt = null!;

    private List<ShipDesign> designs = [];
    /// <summary>
    /// Kept so that a new list from the server can be shown under the filter the player chose.
    /// </summary>
    private int shownType;
    private int _nowRigNum, _maxRigNum;

    public static RigFactoryWin? Instance => Windows.Find<RigFactoryWin>();

    public Shown Shows => Shown.Values | Shown.Bag;

    /// <summary>A captain who waits for a ship like the one just built; 0 for none.</summary>
    public long heroId { get; set; }

    /// <summary>Shows anew what can be paid for.</summary>
    public void refreshData()
    {
        // Rows are filled again from the design they already hold, without rebuilding the grid.
        foreach (var row in rigList.Rows)
        {
            row.initData(row.Design);
        }

        foreach (var (index, button) in shipSortBts.Index())
        {
            // Buttons count from 0 and ship types from 1, so the third button stands for type 3.
            // All designs are searched, not just those the filter shows.
            button.Node.Find("redPoint")!.Active = designs.Exists(design => design.Ship.rig_type_id == index + 1 && design.CanBeBuilt);
        }

        rigSortListBt.Node.Find("redPoint")!.Active = designs.Exists(design => design.CanBeBuilt);
        roomLab.Text = IncClass.Inter(Say.YardShipsOwned, Figures.OutOf(_nowRigNum, _maxRigNum));
        ShowPrice();
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_make_list reply:
                getRigList(reply);
                break;
            case recv_make_rig reply:
                refreshRigInfo(reply);
                break;
            // Any other reply goes to the general handler for results.
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        // Without this the next opening would jump to the design of the earlier task again.
        Common.autoOpenRigId = 0;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        BindShowroom();
        rigList.Changed = row => chooseRigItem(row.Design);
        rigSortListBt.Click = _ => rigSortBox.Active = true;
        sortClickBox.Click = IncClass.closeMiniWin;
        shipSortAllBt.Click = _ => Filter(AllTypes);
        foreach (var (index, button) in shipSortBts.Index())
        {
            // Each pass of the loop has its own index, so every button keeps its own type.
            button.Click = _ => Filter(index + 1);
        }

        makeRigBt.Click = _ => BuildShip();
        // Stays disabled until ShowPrice has a design to judge. BuildShip relies on this, as it
        // takes shown to be set.
        makeRigBt.Disabled = true;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_make_list.Id);
    }

    private void getRigList(recv_get_make_list reply)
    {
        _nowRigNum = reply.now_rig_num;
        _maxRigNum = reply.max_rig_num;
        // A missing min_rig becomes an empty record. Sorting by type and then by class fixes the
        // order of the list, whatever order the server sends.
        designs =
        [
            .. reply.rig_list.Select(offer => new ShipDesign(offer.min_rig ?? new(), offer.max_rig))
                .OrderBy(design => design.Ship.rig_type_id).ThenBy(design => design.Ship.rig_sort_id),
        ];
        // Rows on show mean that this is a later reply: the filter stays and no task is followed a
        // second time.
        if (rigList.Rows.Count > 0)
        {
            ShowDesigns();
            return;
        }

        // The rows must exist before one can be chosen below, and no type may be filtered out, or
        // the task's design might not be among them.
        Filter(AllTypes);

        // A task has sent the player here. Resources that are missing can be had at "Build", blueprints can't.
        if (Common.autoOpenRigId == AnyShip
            ? rigList.Choose(row => row.Design.CanBeBuilt) || rigList.Choose(row => row.Design is { IsLocked: false, HasMaterials: true })
            : rigList.Choose(row => row.Design.Ship.rig_id == Common.autoOpenRigId))
        {
            // Reached if a design was found. For AnyShip the first choice is one that can be built
            // now, the second an unlocked one whose blueprints are there.
            tabs.Choose(MakeTab);
            IncClass.buttonTip(makeRigBt.Node);
        }
    }

    /// <summary>Without a design of the type, the last one stays in the showroom.</summary>
    private void Filter(int rigType)
    {
        rigSortBox.Active = false;
        shownType = rigType;
        // The caption is copied from the chosen button's own label. Type 1 uses shipSortBts[0];
        // type 0 has a button of its own.
        sortNameLab.Text = (rigType == AllTypes ? shipSortAllBt : shipSortBts[rigType - 1]).Node.Find<Label>("sortNameLab")!.Text;
        rigList.Reset();
        ShowDesigns();
    }

    private void ShowDesigns()
    {
        rigList.Fill(
            designs.Where(design => shownType == AllTypes || design.Ship.rig_type_id == shownType), (row, design) => row.initData(design),
            design => design.Ship.rig_id);
        // Red points and price don't come with the rows, so they are renewed after each filling.
        refreshData();
    }

    private void BuildShip()
    {
        var ship = shown!.Ship;
        // Room is checked first, since without it no payment can help. At 10 of 10 ships the
        // player is asked about the dock and nothing is sent.
        if (_nowRigNum >= _maxRigNum)
        {
            // No table row for the next level means that the yard is at its highest. Without a
            // yard this is false and the ordinary question is asked.
            var isAtTop = ShipDesign.Yard is { } yard && build_up_config.Of(BuildSort.RigFactroy, yard.lv + 1) is null;
            IncClass.confirmWin(IncClass.Inter(isAtTop ? Say.AskRoomInFullDocks : Say.AskRoomForShip), "@To the dock",
                _ => IncClass.openBuildLvBox(BuildId.Dock));
        }
        else if (IncClass.checkResources(ship.make_game_money, ship.make_metal, 0))
        {
            // Comes last: checkResources has already passed for money and metal, so what can still
            // be missing are blueprints.
            if (shown.HasMaterials)
            {
                // Nothing is counted or deducted here; the numbers on screen wait for the server's
                // reply.
                Net.send(new send_make_rig { rig_id = ship.rig_id });
            }
            else
            {
                IncClass.tipTextWin(Say.NotEnoughMaterials);
            }
        }
    }

    private void refreshRigInfo(recv_make_rig reply)
    {
        _nowRigNum = reply.now_rig_num;
        heroId = reply.user_hero_id;
        SoundAction.PlayUISound(SoundName.Tip);
        // The design is looked up by the reply's id, as the player may have chosen another one
        // meanwhile. If it is no longer in the list, just the window about the new ship is
        // skipped.
        if (designs.Find(design => design.Ship.rig_id == reply.rig_id) is { } built)
        {
            // Written into the shared record, from which ShowPrice reads the number owned when
            // refreshData runs below.
            built.Ship.have_num = reply.have_num;
            IncClass.showNewItemWin(built.Goods._name, built.Goods._bigPic, built.Ship.rig_type_id);
        }

        refreshData();
    }
}
