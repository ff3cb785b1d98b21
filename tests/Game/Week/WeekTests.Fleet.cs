using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>How the newcomer gets ships and captains, and makes them stronger.</summary>
public sealed partial class WeekTests
{
    /// <summary>The wanted design, or else one of the type that the fleet has least of.</summary>
    private void BuildShip(int design)
    {
        var types = Ask(me => me.Get<Hangar>().Ships.Select(ship => ship.Design.RigTypeId).ToList());
        var row = Shown<ItemRigFactoryWinRigList>().Where(row => row.Design.CanBeBuilt && (design == 0 || row.Design.Ship.rig_id == design))
            .MinBy(row => types.Count(type => type == row.Design.Ship.rig_type_id));
        if (row is not null)
        {
            Tap(row.Node);
            _ = Tap("makeRigBt") || (Tap("makeBt") && Tap("makeRigBt"));
            Settle(2);
        }
    }

    /// <summary>Takes a captain for whom a ship waits; if any will do, the cheapest.</summary>
    private void Recruit(bool takesAny)
    {
        var types = Ask(me => me.Get<Hangar>().Ships.Where(ship => me.Get<Hangar>().CaptainOf(ship) is null).Select(ship => ship.Design.RigTypeId).ToList());
        ItemEmployHero? Offer() => Shown<ItemEmployHero>().Where(offer => offer.dataVo is { } hero && (takesAny || types.Contains(hero.rig_type_id)))
            .MinBy(offer => offer.dataVo!.game_money);
        if (Offer() is null && Tap("freeRefreshBt"))
        {
            Settle(2);
            TapWhileOffered("rewardBt");
        }

        if (Offer() is { } offer && Tap("employBt", offer.Node))
        {
            GoToCity();
            Press("heroBt");
            ManShips();
        }
    }

    private void ManShips()
    {
        foreach (var id in HeroWin.Instance!.heroItemVos.Where(row => ItemHeroWinHeroList.MayBoard(row.dataVo)).Select(row => row._id).ToList())
        {
            Tap(HeroWin.Instance.heroItemVos.Single(row => row._id == id).Node);
            var free = Ask(me => me.Get<Hangar>().Ships.Where(ship => me.Get<Hangar>().CaptainOf(ship) is null).Select(ship => ship.Id).ToList());
            if (Tap("upRigBt") && !Tap(Shown<ItemHeroWinRigList>().Find(row => free.Contains(row.dataVo.user_rig_id))?.Node))
            {
                Tap("closeBt", Driver.Get("Main/HeroWin/AnchorCenter/chooseRigBox"));
            }
        }
    }

    /// <summary>All books go to the greenest captain of the fleet.</summary>
    private void FeedBooks()
    {
        var crew = Ask(me => Fleets.Strongest(me).Captains);
        Tap(HeroWin.Instance!.heroItemVos.Where(row => crew.Contains(row._id)).MinBy(row => row._maxExp)?.Node);
        Tap("expBookBt");
        foreach (var book in Shown<ItemHeroUseExpList>().Where(book => book.Node.Find("useBt")!.IsShown))
        {
            var button = book.Node.Find("useBt")!.WorldPosition;
            Driver.Stage.Input.PointerDown(0, button);
            Driver.Run(1.5);
            Driver.Stage.Input.PointerUp(0, button);
            Settle();
        }
    }

    /// <summary>Gives the ships of the best fleet, the weakest first, what levels and stars can be paid for.</summary>
    private void Strengthen()
    {
        var ships = Ask(me => me.Get<Hangar>().Ships.Where(ship => me.Get<Hangar>().CaptainOf(ship) is not null)
            .OrderByDescending(ship => ship.Design.Rank).Take(Fleet.Size).Reverse().Select(ship => ship.Id).ToList());
        foreach (var id in ships)
        {
            if (Screen.AllBelow<ItemRigStrengthenList>().FirstOrDefault(row => row._id == id) is not { } row
                || (!CanGetStar(row) && !row.OpenEquipment.Any(row.CanRaise)))
            {
                continue;
            }

            _ = row.IsShown || Tap($"rigSortBt{row._rigTypeId}");
            Tap(row.Node);
            Press("openStrengthenBt");
            foreach (var slot in Shown<ItemEquipStrengthenList>().Where(slot => slot is { IsSkill: false, _isAllowStrengthen: true }))
            {
                Tap(slot.Node);
                while (slot._isAllowStrengthen && OpenWindows() is [WinName.StrengthenWin] && (Tap("quickStrengthenBt") || Tap("strengthenBt")))
                {
                    Tap("confirmBt");
                }
            }

            if (CanGetStar(row))
            {
                Press("openLvUpBt", "rigLvUpBt");
                Settle(3);
                while (OpenWindows().Count > 1)
                {
                    Driver.Press(Key.Escape);
                    Settle();
                }
            }
        }

        static bool CanGetStar(ItemRigStrengthenList ship) => ship._isAllowUp && Common.userVo.game_money >= ship._upGameMoney;
    }

    private void CareForFleet()
    {
        Visit("heroBt", () =>
        {
            ManShips();
            FeedBooks();
        });
        Visit(BuildId.Dock, "strengthenBt", Strengthen);
    }

    private void RaiseCore()
    {
        if (Tap(Shown<ItemCoreDeviceWinCoreList>().Find(core => core._isAllowUp)?.Node))
        {
            _ = Tap("makeBt") || Tap("upgradeBt");
        }
    }

    /// <summary>Switches on the automatic repair if need be, and waits for the dock.</summary>
    private void Repair()
    {
        bool IsDamaged() => Ask(me => me.Get<Hangar>().Ships.Exists(ship => ship.Damage > 0));
        bool IsDockBusy() => Ask(me => me.Get<Hangar>().Ships.Exists(ship => ship.RepairEnds > 0));

        ClearScreen();
        if (IsDamaged() && !IsDockBusy() && Tap("repairTipBt"))
        {
            Tap(Driver.Get("Main/RepairWin/repairBt"));
            ClearScreen();
        }

        while (IsDockBusy())
        {
            Skip(20);
        }

        ClearScreen();
    }
}
