/*
 * Keeps one row per captain in allHeroVos and shows the rows sorted and filtered. The server's
 * lists come through loadWholeList, or through refreshHero for changes, into loadHeroList, which
 * fills the rows, empties slots whose row is gone or has no ship, then sorts and redraws the team.
 * Slots point at these row objects through _fromHero, so a known captain's row is refilled and not
 * replaced. A repair is asked of the server; its reply reaches finishRepair and ends in
 * ShowRepaired.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The list of all captains and their ships: its order, its filter, and repairs that are finished from it.</summary>
public sealed partial class WarWin
{
    private const string ListBox = "AnchorCenter/shipBox/shipListBox/";

    [Child(ListBox + "shipListGridBox")] private readonly ScrollView shipListGridBox = null!;
    [Child(ListBox + "shipListGridBox/shipList")] private readonly Grid shipList = null!;
    [Child(ListBox + "noShipLab")] private readonly Node noShipLab = null!;
    [Child(ListBox + "fewShipsBox")] private readonly Node fewShipsBox = null!;
    [Child(MapBox + "speedFirstBt")] private readonly Button speedFirstBt = null!;
    [Child("AnchorCenter/shipSortListBt")] private readonly Button shipSortListBt = null!;
    [Child("AnchorCenter/shipSortBox")] private readonly Node shipSortBox = null!;
    [Child("AnchorCenter/shipSortBox/clickBox")] private readonly TouchArea besideSortBox = null!;
    [Child("AnchorCenter/shipSortBox/shipSortListBg/shipSortAllBt")] private readonly Button shipSortAllBt = null!;
    [Child("AnchorCenter/shipSortBox/shipSortListBg/shipSortBt{1..5}")] private readonly Button[] shipSortBts = null!;

    /// <summary>The type of ship that the list shows; 0 for all.</summary>
    private int nowRigTypeId;

    /// <summary>In the order of the list.</summary>
    public List<ItemWarHeroList> allHeroVos { get; private set; } = [];

    private void BindShips()
    {
        shipSortListBt.Click = _ => shipSortBox.Active = !shipSortBox.Active;
        besideSortBox.Click = IncClass.closeMiniWin;
        // The position becomes the type: shipSortAllBt is put in front and gets 0, which
        // PassesFilter takes as no filter, and the numbered buttons get 1 to 5.
        foreach (var (type, button) in shipSortBts.Prepend(shipSortAllBt).Index())
        {
            button.Click = _ => chooseShipSort(type, button.Node.Find<Label>("sortNameLab")!.Text);
        }

        speedFirstBt.Click = _ =>
        {
            SetTick(speedFirstBt, !IsTicked(speedFirstBt));
            sortHero();
        };
    }

    private void loadHeroList(List<proto_hero_info> captains)
    {
        foreach (var captain in captains)
        {
            // Finds the captain's row by id and adds one if there is none. Captains missing from
            // the argument keep their rows, so refreshHero can pass a part of the list.
            if (allHeroVos.Find(row => row._id == captain.user_hero_id) is not { } row)
            {
                allHeroVos.Add(row = Stage.Layouts.Create<ItemWarHeroList>(shipList.Node));
                row.onClickHero = onClickHero;
                row.Repaired = ShowRepaired;
            }

            Fill(row, captain);
        }

        // The captains' window may have been open over this one, and taken a ship from somebody who is in a slot, or dismissed him.
        var ashore = Array.FindAll(slots, slot => slot._fromHero is { } row && (row._userRigId == 0 || !allHeroVos.Contains(row)));
        Array.ForEach(ashore, slot => slot.copyData(null));
        sortHero();
        ShowTeam();
        if (ashore.Length > 0)
        {
            sendNeedBattleRes();
        }
    }

    /// <summary>Takes the list of all captains. Those who are not in it any more have been dismissed.</summary>
    private void loadWholeList(List<proto_hero_info> captains)
    {
        var dismissed = allHeroVos.FindAll(row => !captains.Exists(captain => captain.user_hero_id == row._id));
        // The rows leave allHeroVos before loadHeroList runs, because its Contains test is what
        // empties a slot that still points at a dismissed captain.
        allHeroVos = [.. allHeroVos.Except(dismissed)];
        dismissed.ForEach(row => row.Node.DestroyNow());
        loadHeroList(captains);
    }

    /// <summary>Captains have come home or left, or their ships have changed.</summary>
    private void refreshHero(List<proto_hero_info> captains)
    {
        int CountAway() => allHeroVos.Count(row => row._state != HeroState.Free);
        var (away, team) = (CountAway(), getGoBattleHeroArrStr());
        loadHeroList(captains);
        // Corrects the count by the change in the rows: with 4 out, and 2 rows away before and 3
        // after, it becomes 5. ShowTeam has already run with the old count, so refreshBattlePoint
        // is called again.
        nowWarHeroNum = Math.Max(0, nowWarHeroNum + CountAway() - away);
        refreshBattlePoint();
        // A captain can stay in his slot and yet lose or regain CanGo, which changes who would
        // leave and so what the trip takes.
        if (!team.SequenceEqual(getGoBattleHeroArrStr()))
        {
            sendNeedBattleRes();
        }
    }

    private static void Fill(ItemWarHeroList row, proto_hero_info captain)
    {
        var takesAnyShip = Kind.Has(BattleTrait.TakesAnyShip);
        if (takesAnyShip || (Type == BattleType.RaidTeamEdit && captain.state == HeroState.AcorssRaidTeam))
        {
            // Written into the message itself before initData reads it, so the row takes the
            // captain as free. Code that needs the state as the server sent it must read it before
            // Fill.
            captain.state = HeroState.Free;
        }

        row._lockTipsStr = Kind.LockOf(captain.user_rig_info?.rig_rank ?? 0);
        row.initData(captain);
        if (takesAnyShip || (Kind.Has(BattleTrait.MendsShips) && row.CanGo))
        {
            row.finishRepair();
        }
    }

    private void sortHero()
    {
        // False sorts before true, and the tuple is compared from left to right: unlocked rows
        // first, then those with a ship, then free captains. Among equals speed decides if the
        // tick is on, otherwise rank and then power, so rank 3 with power 100 stands before rank 2
        // with power 900.
        var usable = allHeroVos.OrderBy(row => (row._isLock, row._userRigId == 0, row._state != HeroState.Free));
        allHeroVos =
        [
            .. IsTicked(speedFirstBt)
                ? usable.ThenByDescending(row => row.Ship.base_info?.speed ?? 0)
                : usable.ThenByDescending(row => (row.Ship.rig_rank, row.Ship.power)),
        ];
        // Hidden rows get places as well. The filter just switches their nodes off, so a captain
        // can be filtered out and still sit in a slot.
        foreach (var (place, row) in allHeroVos.Index())
        {
            row.Node.Order = place;
            row.Node.Name = $"{nameof(ItemWarHeroList)}{place + 1}";
            row.Node.Active = PassesFilter(row);
        }

        var count = allHeroVos.Count(PassesFilter);
        noShipLab.Active = count == 0;
        fewShipsBox.Active = count > 0 && count <= FleetSize.Most;
        shipList.Relay();
        shipListGridBox.KeepWithin();
    }

    private bool PassesFilter(ItemWarHeroList row) => nowRigTypeId == 0 || row.Ship.rig_type_id == nowRigTypeId;

    private void chooseShipSort(int type, string name)
    {
        nowRigTypeId = type;
        shipSortListBt.Text = name;
        shipSortBox.Active = false;
        sortHero();
        shipListGridBox.Reset();
    }

    private static void AskToFinishRepair(ItemWarHeroList row)
    {
        // The id is kept because the row may hold another ship by the time the player answers. The
        // last argument below turns true in that case, or when the ship is no longer in repair.
        var ship = row._userRigId;
        if (row.IsRepairFree)
        {
            IncClass.tipTextWin(Say.RepairFinishedFree, TipKind.Success);
        }

        IncClass.showFinishRepair(
            row.IsRepairFree ? 0 : row.Ship.repair_info!.need_num, _ => sendFinishRepair(ship, isMoney: false),
            () => row._userRigId != ship || !row._isRepair);
    }

    private static void sendFinishRepair(long ship, bool isMoney) =>
        Net.send(new send_team_over_repair_rig { user_rig_id = ship, is_money = isMoney });

    /// <summary>Without enough kits the server names a price first.</summary>
    private void finishRepair(recv_team_over_repair_rig reply)
    {
        // A price leads to a second request with isMoney true if the player agrees. A reply
        // without a price counts as a finished repair, and is ignored if no row holds the ship.
        if (reply.need_money > 0)
        {
            IncClass.confirmPay(
                reply.need_money, IncClass.Inter(Say.AskFinishRepair, reply.need_money), "@Repair",
                () => sendFinishRepair(reply.user_rig_id, isMoney: true), PrefsName.IsNoTipQuickRepairUseMoney_ + Common.userId)
                ?.IsMoot = () => !allHeroVos.Exists(row => row._userRigId == reply.user_rig_id && row._isRepair);
        }
        else if (allHeroVos.Find(row => row._userRigId == reply.user_rig_id) is { } row)
        {
            SoundAction.PlayUISound("sound_repairFinish");
            ShowRepaired(row);
        }
    }

    private void ShowRepaired(ItemWarHeroList row)
    {
        // The row goes first: the sorting, the copies in the slots and the request for the trip
        // depend on its new state.
        row.finishRepair();
        sortHero();
        ShowTeam();
        sendNeedBattleRes();
    }
}
