/*
 * Goes through the windows that may hold something to collect and takes what they offer.
 * CollectRewards opens them in turn through Visit, and the Claim methods, MeetRecruits and Unpack
 * do the tapping inside. Tap returns whether it worked, and the operators build on that: && goes
 * on only after a success, || stops at the first, and | tries both sides whatever the first gave.
 * Replacing | by || would leave rewards behind.
 */
using Voidrim.Tables;

namespace Voidrim.Client.Tests;

/// <summary>What the red points offer.</summary>
public sealed partial class WeekTests
{
    /// <summary>
    /// A guild_id of 0 means no league.
    /// </summary>
    private static bool IsInLeague => Common.userVo.short_guild_info.guild_id > 0;

    private void CollectRewards()
    {
        Visit("battleReportListBt", () => _ = Tap("mailBt") | Tap("pickAllBt"));
        Visit("taskBt", ClaimTasks);
        Visit("sevenLoginBt", ClaimExam);
        Visit("historyBt", () => Tap("getBt"));
        Visit("activityBt", ClaimActivities);
        Visit("battlePassBt", ClaimPass);
        Visit("vipBt", () => _ = Tap("getBt") | Tap("freeGetBt"));
        Visit("policyBt", () =>
        {
            TapWhileOffered("completeBt");
            Tap("getBt");
        });
        Visit(BuildId.Employ, "employBt", MeetRecruits);
        if (IsOpen(FunId.isOpenInterior))
        {
            Visit(BuildId.Core, "interiorBt", () =>
            {
                TapWhileOffered("getRewardBt");
                _ = Tap("startTaskBt") && Tap("startTaskBt");
            });
        }

        if (IsInLeague)
        {
            // The gift page has to open first; after that both buttons are tried.
            Visit("leagueBt", () => _ = Tap("giftBt") && (Tap("getAllBt") | Tap("openBt")));
            Visit("leagueBt", () => _ = Tap("helpBt", Control("Main/LeagueWin").Search("mainBox")) && Tap("helpAllBt"));
        }

        // Last, so that crates which the visits above have put into the bag are opened in the same
        // round.
        Visit("bagBt", Unpack);
    }

    /// <summary>Those who come for nothing may bring small gifts, and with them a famous captain.</summary>
    private void MeetRecruits()
    {
        if (Tap("freeRefreshBt"))
        {
            Settle(2);
            TapWhileOffered("rewardBt");
        }
    }

    private void ClaimTasks()
    {
        Press("achieveTaskBt");
        TapWhileOffered("receiveBt");
        Press("dailyTaskBt");
        TapWhileOffered("receiveBt");
        // The boxes come after the daily tasks are claimed, and are looked up only then.
        Shown<ItemTaskWinBox>().ForEach(box => Tap(box.Node));
    }

    private void ClaimExam()
    {
        // Where is lazy, so each day's tab is tapped just before the body runs for it. With a
        // ToList here all tabs would be tapped first, and the body would see only the last one. On
        // day 3 it tries tabs 1 to 3.
        foreach (var day in Enumerable.Range(1, Day).Where(day => Tap($"typeBt{day}")))
        {
            Shown<ItemCaptainAssessmentWinTaskList>().ForEach(row => Tap("getBt", row.Node));
            Tap(Driver.Find("Main/CaptainAssessmentWin/AnchorCenter/rigInfoBox/getBt"));
            ReadToEnd();
        }
    }

    private void ClaimActivities()
    {
        // FindAll picks the tabs before the first tap, so a red point that goes out meanwhile does
        // not disturb the loop.
        foreach (var tab in Shown<ItemActivityBt>()
            .FindAll(tab => tab.Node.Find("redPoint")!.Active && tab._activityTypeId != ActivityKind.Exchange))
        {
            Tap(tab.Node);
            // One button a round, in this order, with any story read before the next tap.
            while (Tap("getImg") || Tap("getBt") || Tap("rewardBt"))
            {
                ReadToEnd();
            }
        }
    }

    private void ClaimPass()
    {
        _ = Tap("openBt") && Tap("confirmBt");
        // Closes the offer to buy the pass, which would otherwise lie over the tasks if it is
        // still open.
        Tap("closeBt", Control("Main/BattlePassWin").Search("buyPassBox"));
        if (Tap("taskBt", Control("Main/BattlePassWin")))
        {
            TapWhileOffered("getBt");
            _ = Tap("giftBt") | Tap("rewardBt") | Tap("allGetBt");
        }
    }

    /// <summary>Opens crates and packs of resources; of a choice it takes the first.</summary>
    private void Unpack()
    {
        // The list is searched anew each round, so a crate that came out of another is found too.
        // It ends when no row of these sorts is left.
        while (Shown<ItemBagWinBagList>().Find(row => row.goodsVo._itemSortId is ItemSort.Gift or ItemSort.GiftLimit or ItemSort.GiftRandom
            or ItemSort.ChooseGift or ItemSort.GameMoneyBag or ItemSort.MetalBag or ItemSort.ParticleBag) is { } row)
        {
            Press(() => Tap(row.Node) || Tap(row.itemGoods.Node), row.goodsVo._name);
            Press(() => Tap("maxBt") || Tap("onceUseBt"), "button to open it");
            // Only some packs offer a choice, so the box is looked up with Find and may be
            // missing.
            Tap(Driver.Find("Main/BagWin/AnchorCenter/useChooseBox/maxBt"));
        }
    }
}
