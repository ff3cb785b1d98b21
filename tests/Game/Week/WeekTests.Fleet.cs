/*
 * Builds ships, hires and seats captains, raises levels, stars, skills and cores, and repairs
 * damage. Decisions mostly come from the server's state through Ask, and are carried out by
 * pressing buttons in the window that is open. ShipsByWorth is the shared ranking: BestShips cuts
 * a fleet from its head, and Recruit and Strengthen build on that. ManShips and FeedBooks need
 * HeroWin open, and Strengthen needs the rows of ships on the screen; CareForFleet opens the way
 * to both.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>How the newcomer gets ships and captains, and makes them stronger.</summary>
public sealed partial class WeekTests
{
    /// <summary>Each type has stars of its own, so the best ship of each comes first.</summary>
    private static List<Ship> ShipsByWorth(Player me) =>
    [
        .. me.Get<Hangar>().Ships.OrderBy(ship => me.Get<Hangar>().CaptainOf(ship) is null).ThenByDescending(ship => ship.Design.Rank)
            .GroupBy(ship => ship.Design.RigTypeId).SelectMany(type => type.Index())
            .OrderBy(one => me.Get<Hangar>().CaptainOf(one.Item) is null).ThenBy(one => one.Index).Select(one => one.Item),
    ];

    /// <summary>
    /// Ships with captains lead the ranking, so one without a captain gets in only when fewer than
    /// Fleet.Size are manned.
    /// </summary>
    private static List<Ship> BestShips(Player me) => [.. ShipsByWorth(me).Take(Fleet.Size)];

    /// <summary>The wanted design, or else the best of the type that the fleet has least of.</summary>
    private void BuildShip(int design)
    {
        var types = Ask(me => me.Get<Hangar>().Ships.Select(ship => ship.Design.RigTypeId).ToList());
        // The smallest pair wins: first the fewest ships owned of that type, then the highest
        // rig_id. With two ships of type 1 and none of type 2, a row of type 2 scores 0 against 2
        // and is built.
        var row = Shown<ItemRigFactoryWinRigList>().Where(row => row.Design.CanBeBuilt && (design == 0 || row.Design.Ship.rig_id == design))
            .MinBy(row => (types.Count(type => type == row.Design.Ship.rig_type_id), -row.Design.Ship.rig_id));
        if (row is not null)
        {
            Tap(row.Node);
            // The button may be in reach at once; if not, makeBt has to be pressed first to lead
            // to it.
            _ = Tap("makeRigBt") || (Tap("makeBt") && Tap("makeRigBt"));
            Settle(2);
        }
    }

    /// <summary>Takes a captain for whom a ship waits; if any will do, the cheapest. A type that the fleet lacks comes first.</summary>
    private void Recruit(bool takesAny)
    {
        var types = Ask(me => me.Get<Hangar>().Ships.Where(ship => me.Get<Hangar>().CaptainOf(ship) is null)
            .Select(ship => ship.Design.RigTypeId).ToList());
        // Types that have a ship waiting for a captain but no place among the best ships.
        var missing = types.Except(Ask(BestShips).Select(ship => ship.Design.RigTypeId)).ToList();
        // Reads the rows afresh at each call, as MeetRecruits may change them. False sorts before
        // true, so missing types come first and the price decides only among equals.
        ItemEmployHero? Offer() =>
            Shown<ItemEmployHero>().Where(offer => offer.dataVo is { } hero && (takesAny || types.Contains(hero.rig_type_id)))
            .MinBy(offer => (!missing.Contains(offer.dataVo!.rig_type_id), offer.dataVo.game_money));
        // Missing types sort first, so if the first offer is of none of them, no other offer is
        // either.
        if (Offer() is not { } first || (missing.Count > 0 && !missing.Contains(first.dataVo!.rig_type_id)))
        {
            MeetRecruits();
        }

        if (Offer() is { } offer && Tap("employBt", offer.Node))
        {
            // The new captain is seated at once; ManShips works in the window that heroBt opens.
            GoToCity();
            Press("heroBt");
            ManShips();
        }
    }

    /// <summary>
    /// Gives each captain who may board a ship that has none. HeroWin must be open.
    /// </summary>
    private void ManShips()
    {
        // The ids are copied first and each row is looked up again by its id, so the loop doesn't
        // depend on rows that boarding may change.
        foreach (var id in HeroWin.Instance!.heroItemVos.Where(row => ItemHeroWinHeroList.MayBoard(row.dataVo)).Select(row => row._id)
            .ToList())
        {
            Tap(HeroWin.Instance.heroItemVos.Single(row => row._id == id).Node);
            // Asked anew for each captain, because the one before may have taken a ship.
            var free = Ask(me => me.Get<Hangar>().Ships.Where(ship => me.Get<Hangar>().CaptainOf(ship) is null).Select(ship => ship.Id)
                .ToList());
            // If no free ship can be tapped, the chooser is still open and has to be closed before
            // the next captain's turn.
            if (Tap("upRigBt") && !Tap(Shown<ItemHeroWinRigList>().Find(row => free.Contains(row.dataVo.user_rig_id))?.Node))
            {
                Tap("closeBt", Control("Main/HeroWin/AnchorCenter/chooseRigBox"));
            }
        }
    }

    /// <summary>All books go to the greenest captain of the fleet.</summary>
    private void FeedBooks()
    {
        var crew = Ask(me => Fleets.Strongest(me).Captains);
        // The smallest _maxExp marks the greenest. If no row matches, Tap gets null and does
        // nothing.
        Tap(HeroWin.Instance!.heroItemVos.Where(row => crew.Contains(row._id)).MinBy(row => row._maxExp)?.Node);
        Tap("expBookBt");
        foreach (var book in Shown<ItemHeroUseExpList>().Where(book => book.Node.Find("useBt")!.IsShown))
        {
            // The button is held down for 1.5 seconds rather than clicked. Its position is read
            // once, so that press and release hit the same point.
            var button = book.Node.Find("useBt")!.WorldPosition;
            Driver.Stage.Input.PointerDown(0, button);
            Driver.Run(1.5);
            Driver.Stage.Input.PointerUp(0, button);
            Settle();
        }
    }

    /// <summary>Gives the ships of the best fleet, the weakest first, what levels and stars can be paid for.</summary>
    /// <param name="task">While it is not done, the other ships get their turn too.</param>
    private void Strengthen(proto_task_info? task = null)
    {
        var best = Ask(BestShips).OrderBy(ship => ship.Design.Rank);
        // Evaluated lazily: the task is checked again before each further ship, after the work on
        // the one before. Turning this into a list early would check it before any work was done.
        // Without a task, no other ship is taken.
        var others = Ask(ShipsByWorth).Skip(Fleet.Size).OrderBy(ship => ship.Design.Rank)
            .TakeWhile(_ => task is not null && Next is { is_finish: false } next && next.task_id == task.task_id);
        foreach (var id in best.Concat(others).Select(ship => ship.Id))
        {
            // Hidden rows are searched too, since a ship may stand under the tab of another type;
            // that tab is tapped below.
            if (Screen.AllBelow<ItemRigStrengthenList>().FirstOrDefault(row => row._id == id) is not { } row
                || (!CanGetStar(row) && !row._isAllowStrengthen))
            {
                continue;
            }

            _ = row.IsShown || Tap($"rigSortBt{row._rigTypeId}");
            Tap(row.Node);
            Press("openStrengthenBt");
            foreach (var slot in Shown<ItemEquipStrengthenList>().Where(slot => slot is { IsSkill: false, _isAllowStrengthen: true }))
            {
                Tap(slot.Node);
                // Goes on while the slot can rise and no second window stays open over
                // StrengthenWin.
                while (slot._isAllowStrengthen && OpenWindows() is [WinName.StrengthenWin]
                    && (Tap("quickStrengthenBt") || Tap("strengthenBt")))
                {
                    Tap("confirmBt");
                }
            }

            var skill = Shown<ItemEquipStrengthenList>().Find(slot => slot.IsSkill);
            // The condition does all the work: each round selects the skill and raises or unlocks
            // it, until no skill can be raised or a button is out of reach.
            while (row._equipList.Exists(equip => equip.skill_id > 0 && row.CanRaise(equip)) && Tap(skill?.Node)
                && (Tap("strengthenBt") || Tap("unLockBt")))
            {
            }

            // Only a ship without a core gets one, and only if one is spare: three cores with two
            // ships wearing one leave one.
            if (Ask(me => me.Get<Hangar>() is var hangar && hangar.FindShip(id)!.CoreId == 0
                && hangar.Cores.Count > hangar.Ships.Count(ship => ship.CoreId > 0)))
            {
                FitCore();
            }

            // Checked again, because game_money may have changed since the row was chosen.
            if (CanGetStar(row))
            {
                Press("openLvUpBt", "rigLvUpBt");
                Settle(3);
                // One window is left open, for the next ship's turn.
                while (OpenWindows().Count > 1)
                {
                    Driver.Press(Key.Escape);
                    Settle();
                }
            }
        }

        static bool CanGetStar(ItemRigStrengthenList ship) => ship._isAllowUp && Common.userVo.game_money >= ship._upGameMoney;
    }

    /// <summary>
    /// Loads a core into the chosen ship. The chooser has a loadedBt of its own, so the second
    /// search stays within its box; if loadedLab shows there or the button can't be tapped, the box
    /// is closed instead.
    /// </summary>
    private void FitCore()
    {
        if (Tap("coreDeviceBt") && Tap("loadedBt"))
        {
            var box = Control("Main/StrengthenWin").Search("coreChooseBox")!;
            _ = (box.Search("loadedLab") is not { IsShown: true } && Tap("loadedBt", box)) || Tap("closeBt", box);
        }
    }

    /// <summary>
    /// Captains come first, because manned ships lead the ranking by which Strengthen picks its
    /// fleet.
    /// </summary>
    private void CareForFleet()
    {
        Visit("heroBt", () =>
        {
            ManShips();
            FeedBooks();
        });
        Visit(BuildId.Dock, "strengthenBt", () => Strengthen());
    }

    /// <summary>
    /// Raises the lowest core that can rise, then reads the list again, so levels stay close
    /// together: of 3, 1 and 2, the 1 goes first. Ends when none is left to tap.
    /// </summary>
    private void RaiseCores()
    {
        while (Tap(Shown<ItemCoreDeviceWinCoreList>().Where(core => core._isAllowUp).MinBy(core => core._lv)?.Node))
        {
            Press(() => Tap("makeBt") || Tap("upgradeBt"), "way to raise the core");
            ReadToEnd();
            Tap("closeBt", Control("Main/CoreDeviceWin").Search("coreDevelopBox"));
        }
    }

    /// <summary>
    /// Raises the cores under both tabs, then makes up to three visits for research.
    /// </summary>
    private void Develop()
    {
        Visit(BuildId.RigFactroy, "coreBt", () =>
        {
            RaiseCores();
            Tap("typeBt2");
            RaiseCores();
        });
        for (var levels = 0; levels < 3 && IsOpen(FunId.isOpenScience); levels++)
        {
            Visit(BuildId.Science, "scienceBt", () => Research(science: 0));
        }
    }

    /// <summary>Switches on the automatic repair if need be, uses the kits that there are, and waits for the rest.</summary>
    private void Repair()
    {
        bool IsDamaged() => Ask(me => me.Get<Hangar>().Ships.Exists(ship => ship.Damage > 0));
        bool IsDockBusy() => Ask(me => me.Get<Hangar>().Ships.Exists(ship => ship.RepairEnds > 0));
        // Kits are counted anew at each call, since the last repair used some. With 5 kits, a row
        // that needs 3 is finished, and the next that needs 3 is passed over.
        bool FinishOne() => Ask(me => me.Count(GoodsSort.Item, GoodsIdEum.Repair)) is var kits
            && Shown<ItemRepairList>().Exists(row => row.dataVo.repair_info!.need_num <= kits && Tap("finishBt", row.Node));

        ClearScreen();
        if (IsDamaged() && Tap("repairTipBt"))
        {
            // Pressed only if no repair is running yet.
            _ = IsDockBusy() || Tap(Control("Main/RepairWin/repairBt"));
            while (FinishOne())
            {
            }

            ClearScreen();
        }

        // Stands outside the condition above, so a repair begun earlier is waited for as well.
        while (IsDockBusy())
        {
            Skip(20);
        }

        ClearScreen();
    }
}
