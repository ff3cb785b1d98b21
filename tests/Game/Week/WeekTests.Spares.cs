using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>What the newcomer does once a day with tactics, training notes, gifts and blueprints, for which no task asks.</summary>
public sealed partial class WeekTests
{
    private const short TrainingNotes = 61;

    private void UseSpares()
    {
        Visit("formationBt", ArrangeTactics);
        Visit("heroBt", Retrain);
        if (IsOpen(FunId.isOpenChallenge))
        {
            Visit(BuildId.Employ, "challengeBt", GiveGifts);
        }

        Visit(BuildId.RigFactroy, "makeShipBt", BuildNewDesigns);
    }

    /// <summary>Follows the red points: fuses the spare copies, and then gives each place the best that is left.</summary>
    private void ArrangeTactics()
    {
        var window = Control("Main/FormationWin");
        Press("showAllBt");
        foreach (var kind in window.Find("showAllBox/showList")!.Children)
        {
            while (kind.Find("redPoint")!.Active && Tap(kind) && Tap("upgradeBt"))
            {
            }
        }

        Tap("closeBt", window.Find("showAllBox"));
        foreach (var place in Shown<ItemFormationWinPositionList>())
        {
            if (place.isHaveBetter && Tap(place.Node))
            {
                Tap("changeBt");
                Tap(Shown<ItemFormationWinTacticsList>().Where(row => row._isHaveNum).MaxBy(row => row.goodsVo._lv)?.Node);
                Press("useBt");
                Tap("closeBt", window.Find("viewBox"));
            }

            if (place.isAllowUp && Tap(place.Node) && Tap("upgradeBt"))
            {
                while (place.isAllowUp && Tap("upgradeBt", window.Search("upgradeBox")))
                {
                }

                Tap("closeBt", window.Find("viewBox"));
            }
        }
    }

    /// <summary>
    /// All notes go to the rare captain, if possible of the fleet, whose lines are the poorest; a roll is kept if it is better.
    /// </summary>
    private void Retrain()
    {
        static float Worth(List<SkillLine> lines) => lines.Sum(line => line.Strength);
        var pupil = Ask(me => me.Get<Hangar>().Captains.Where(captain => captain.Row.Rank >= CaptainRules.Rare)
            .MinBy(captain => (!BestShips(me).Exists(ship => ship.Id == captain.ShipId), Worth(captain.Lines))));
        if (pupil is null || !Tap(HeroWin.Instance!.heroItemVos.Single(row => row._id == pupil.Id).Node))
        {
            return;
        }

        Press("washBt");
        var price = Control("Main/HeroWin/AnchorCenter/washPanel/gameMoneyLab").Get<Price>()!;
        while (Ask(me => me.Count(GoodsSort.Item, TrainingNotes) > 0 && me.Info.game_money >= price.Amount) && Tap("doWashBt"))
        {
            // The sum counts, even if a golden line goes with the roll.
            _ = Tap(Driver.Find(GameDriver.Yes));
            _ = Ask(_ => Worth(pupil.Rolled) > Worth(pupil.Lines)) && Tap("saveBt");
        }
    }

    /// <summary>The small gifts come first, as they soon cease to impress.</summary>
    private void GiveGifts()
    {
        if (Tap("employBt"))
        {
            Settle(1);
            ReadToEnd();
        }

        if (Tap(Shown<ItemChallengeWinChallengeList>().Select(row => row.Node.Find("giftBt")!).FirstOrDefault(button => button.IsShown)))
        {
            Shown<ItemGeneralGift>().ForEach(gift => TapWhileOffered("sendGiftBt", gift.Node));
        }
    }

    /// <summary>Each design whose blueprints are complete and of which the yard has built none yet.</summary>
    private void BuildNewDesigns()
    {
        var owned = Ask(me => me.Get<Hangar>().Ships.Select(ship => ship.Design.RigSortId).ToList());
        foreach (var design in Shown<ItemRigFactoryWinRigList>().Select(row => (int)row.Design.Ship.rig_id).ToList()
            .Where(design => !owned.Contains(rig_config.GetObj(design).RigSortId)))
        {
            BuildShip(design);
            ReadToEnd();
        }
    }
}
