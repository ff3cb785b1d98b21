/*
 * Holds the fleet that is being put together in five slots, each a copy of a row of the list and
 * linked to it by _fromHero; a slot with _id 0 is empty. A click on a row, readyByFirePower and
 * chooseTeam fill slots, and TakeOut empties one. Each of these ends in sendNeedBattleRes, which
 * asks the server what the trip of the changed fleet takes. A filled slot does not mean that its
 * captain can leave: getGoBattleHeroArrStr names just those with CanGo.
 */
using System.Globalization;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The five slots: filled by hand, by power, or from a saved team.</summary>
public sealed partial class WarWin
{
    private const string SlotBox = "AnchorCenter/shipBox/warShipBox/";
    /// <summary>
    /// Means no maximum; refreshBattlePoint compares with this value to leave the maximum out of
    /// its label.
    /// </summary>
    private const int NoLimit = 99_999;
    private const double FlightSeconds = 0.5;

    [Child(SlotBox + "itemWarHeroList{1..5}")] private readonly ItemWarHeroList[] slots = null!;
    [Child(SlotBox + "teamBox")] private readonly Node savedTeamBox = null!;
    [Child(SlotBox + "teamBox/freeTeamBt")] private readonly Button freeTeamBt = null!;
    [Child(SlotBox + "teamBox/teamBt{1..4}")] private readonly Button[] teamBts = null!;
    [Child(SlotBox + "teamBox/saveTeamBt")] private readonly Button saveTeamBt = null!;
    [Child("AnchorCenter/autoRigBt")] private readonly Button autoRigBt = null!;
    [Child("AnchorCenter/flyBox")] private readonly Node flyBox = null!;
    [Child("AnchorCenter/cityWarBox/flagshipImg")] private readonly Sprite flagshipImg = null!;
    [Child("AnchorCenter/cityWarBox/noFlagshipBox")] private readonly Node noFlagshipBox = null!;

    /// <summary>The first is the free team, which is not saved.</summary>
    private Tabs savedTeams = null!;

    /// <summary>
    /// Captains already out, without those chosen in the slots; CaptainsOut adds these.
    /// </summary>
    private int nowWarHeroNum;
    private int maxWarHeroNum;

    private string SavedTeamKey => $"{PrefsName.TeamNum_}{Common.userId}_{savedTeams.Index}";

    /// <summary>All who would be out once the fleet has left. The guard's captains are at home as long as it stands at its post.</summary>
    private int CaptainsOut => nowWarHeroNum
        + (nowTeam?.dataVo.hero_list.Count(captain => captain.state == HeroState.Free) ?? slots.Count(slot => slot.CanGo));

    /// <summary>
    /// Counts filled slots, including captains who cannot go: with a limit of 3 and two slots
    /// filled, 1 is left.
    /// </summary>
    private int ShipsWanted => Kind.MostShips - slots.Count(slot => slot._id > 0);

    private ItemWarHeroList? FreeSlot => Array.Find(slots, slot => slot._id == 0);

    /// <summary>The captains who would leave now, in the order of their slots. A saved team may name some who cannot.</summary>
    private List<long> getGoBattleHeroArrStr() => [.. slots.Where(slot => slot.CanGo).Select(slot => slot._id)];

    private void BindTeam()
    {
        BindShips();
        savedTeams = new Tabs([freeTeamBt, .. teamBts], _ => chooseTeam());
        saveTeamBt.Click = _ => saveTeam();
        autoRigBt.Click = _ => readyByFirePower();
        foreach (var slot in slots)
        {
            slot.onClickHero = TakeOut;
            slot.Node.Get<ItemRigHero>()!.heroRigBg.PictureName = "CardChosen";
        }
    }

    private bool IsInSlot(ItemWarHeroList row) => Array.Exists(slots, slot => slot._fromHero == row);

    private void onClickHero(ItemWarHeroList row)
    {
        // The tests run from the captain's own obstacles to the limits of the fleet, and the first
        // that applies is told. With 3 out, 2 ready in the slots and a maximum of 5, CaptainsOut
        // is 5 and the click is refused. Below that maximum, a click does nothing when all slots
        // are full.
        if (row._userRigId == 0)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskAssignShip), "@To the captain", IncClass.openHeroWin, (object)row._id);
        }
        else if (row._isLock)
        {
            IncClass.tipWin(row._lockTipsStr);
        }
        else if (!row.CanGo)
        {
            TellWhyNot(row);
        }
        else if (IsInSlot(row))
        {
            return;
        }
        else if (CaptainsOut >= maxWarHeroNum)
        {
            IncClass.tipTextWin(Say.TooManyCaptainsOut);
        }
        else if (FreeSlot is not null && ShipsWanted < 1)
        {
            IncClass.tipTextWin(Say.OnlyThreeShips);
        }
        else if (FreeSlot is { } slot)
        {
            PutIn(row, slot);
            sendNeedBattleRes();
        }
    }

    private void TellWhyNot(ItemWarHeroList row)
    {
        if (row._state == HeroState.BusinessTask)
        {
            var captain = row._id;
            IncClass.confirmWin(IncClass.Inter(Say.AskSeeContract), "@Your fleets", _ =>
            {
                Common.autoOpenManorBusinessHeroId = captain;
                LeaveForMissions();
            });
        }
        else if (row._state != HeroState.Free)
        {
            IncClass.tipTextWin(Say.CaptainBusy);
        }
        else if (row._isRepair)
        {
            AskToFinishRepair(row);
        }
        else if (Type == BattleType.March)
        {
            IncClass.tipTextWin(Say.ShipOutOfExpedition);
        }
        else
        {
            Main.Open<RepairWin>();
            IncClass.tipTextWin(Say.ShipWrecked);
        }
    }

    private void LeaveForMissions()
    {
        // Closing comes first, as it also forgets the target and refreshes the windows below; the
        // tab is then set before BattleListWin opens.
        closeWin();
        Common.autoOpenBattleListType = BattleListWin.MissionsTab;
        Main.Open<BattleListWin>();
    }

    /// <summary>The slot counts at once, and is seen when the card has flown there.</summary>
    private void PutIn(ItemWarHeroList row, ItemWarHeroList slot)
    {
        // Alpha hides the slot while the card flies, without switching its node off. Asking for
        // the cost is left to the caller, so that readyByFirePower sends one request for several
        // ships.
        slot.copyData(row);
        row.showChosen(true);
        slot.Node.Alpha = 0;
        FlyCard(row, slot).Then(() => slot.Node.Alpha = 1);
        ShowFormationShips();
    }

    private void TakeOut(ItemWarHeroList slot)
    {
        // Read before copyData(null) drops the link. No card flies to a row that the filter hides.
        var row = slot._fromHero!;
        if (row.Node.Active)
        {
            FlyCard(slot, row);
        }

        slot.copyData(null);
        ShowTeam();
        sendNeedBattleRes();
    }

    private Tween FlyCard(ItemWarHeroList from, ItemWarHeroList to)
    {
        var copy = Stage.Layouts.Create<ItemRigHero>(flyBox);
        copy.initData(from.dataVo!);
        foreach (var area in copy.Node.AllBelow<TouchArea>())
        {
            area.Enabled = false;
        }

        copy.Node.Position = flyBox.FromWorld(from.Node.WorldPosition);
        // The copy lives 0.55 seconds, a little longer than its flight of 0.5, so that the move
        // can end before its node goes.
        copy.Node.Destroy(FlightSeconds + 0.05);
        return copy.Node.MoveTo(flyBox.FromWorld(to.Node.WorldPosition), FlightSeconds, Ease.QuartOut);
    }

    /// <summary>Takes the first ships of the list that can go.</summary>
    private void readyByFirePower()
    {
        var candidates = allHeroVos.Where(row => row.CanGo && PassesFilter(row) && !IsInSlot(row)).ToList();
        if (FreeSlot is not null && (candidates.Count == 0 || CaptainsOut >= maxWarHeroNum))
        {
            IncClass.tipTextWin(candidates.Count == 0
                ? Game.WordsOf("@No other ship is ready to leave.")
                : IncClass.Inter(Say.TooManyCaptainsOut));
            return;
        }

        // Take fixes the number of ships once, while TakeWhile tests again before each ship, after
        // the previous one was put in. With 3 wanted, 3 captains out and a maximum of 4, one ship
        // goes in, CaptainsOut becomes 4 and the loop ends.
        foreach (var row in candidates.Take(ShipsWanted).TakeWhile(_ => FreeSlot is not null && CaptainsOut < maxWarHeroNum))
        {
            PutIn(row, FreeSlot!);
        }

        sendNeedBattleRes();
    }

    private void chooseTeam()
    {
        var isSaved = savedTeams.Index > 0;
        var ids = isSaved ? Stage.Preferences.GetText(SavedTeamKey).Split(',') : [];
        saveTeamBt.Node.Active = isSaved;
        // All slots are emptied first, so IsInSlot below can match just an id that the saved text
        // names twice.
        Array.ForEach(slots, slot => slot.copyData(null));
        // Ids go to the slots by position. An id without an unlocked row leaves its slot empty; a
        // captain who is busy is put in all the same, and CanGo keeps him out of the order.
        foreach (var (slot, id) in slots.Zip(ids))
        {
            slot.copyData(allHeroVos.Find(row => id == row._id.ToString(CultureInfo.InvariantCulture) && !row._isLock && !IsInSlot(row)));
        }

        ShowTeam();
        sendNeedBattleRes();
    }

    private void saveTeam()
    {
        // Empty slots are written as 0, which keeps the places: 12,0,7,0,0 puts captain 7 back
        // into the third slot.
        var team = string.Join(',', slots.Select(slot => slot._id));
        if (team != Stage.Preferences.GetText(SavedTeamKey))
        {
            Stage.Preferences.Set(SavedTeamKey, team);
            IncClass.tipTextWin(Say.TeamSaved, TipKind.Success);
        }
    }

    /// <summary>Brings slots, ticks and sums in line with the rows of the list.</summary>
    private void ShowTeam()
    {
        // Copying each slot from its row again brings in a changed ship or repair. Ticks and sums
        // follow, since they are worked out from the slots.
        Array.ForEach(slots, slot => slot.copyData(slot._fromHero));
        allHeroVos.ForEach(row => row.showChosen(IsInSlot(row)));
        ShowFormationShips();
        refreshBattlePoint();
    }
}
