/*
 * Lists what the player could claim and checks that it neither locks again, vanishes, nor pays
 * twice. Tasks and Rewards yield unclaimed things as a name and whether they are due, mostly by
 * asking the server's modules as the client would. The name is the identity from call to call, so
 * it carries the day, week, season or world after which a thing may rightly start afresh. Gifts
 * are compared as records instead, and Repeat sends a claim again to see whether it still pays.
 */
using System.Reflection;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What waits for the player until he has taken it, or its stated time is over.</summary>
public sealed partial class Auditor
{
    /// <summary>
    /// Names of the things that were due at the last call.
    /// </summary>
    private HashSet<string> waiting = [];

    /// <summary>
    /// Gifts as Gifts_wait_until_they_are_taken last saw them. Rewards_are_given_once reads them
    /// too, to tell whether a league gift is new, so the order of the two checks matters.
    /// </summary>
    private List<Gift> gifts = [];

    /// <summary>
    /// Claimed things are no longer listed, so a name that disappears is no complaint; only one
    /// that is listed again as not done is. Daily task 12, done on day 3, has another name on day 4
    /// and may start undone.
    /// </summary>
    [Complaint("I could have claimed it, and now it is locked again")]
    private IEnumerable<string> What_could_be_claimed_stays_so(Player me)
    {
        var before = waiting;
        var things = Tasks(me).Concat(Rewards(me)).ToList();
        waiting = [.. things.Where(thing => thing.IsDone).Select(thing => thing.Name)];
        return things.Where(thing => !thing.IsDone && before.Contains(thing.Name)).Select(thing => thing.Name);
    }

    /// <summary>What has been claimed is claimed once more, past the game. Only gifts for power come one after the other.</summary>
    [Complaint("I have taken my reward, and can take it again and again")]
    private IEnumerable<string> Rewards_are_given_once(Player me) =>
        from step in lately
        where step.Answer.Player == me && (IsClaim(step.Answer.Request) || IsBox(step.Answer.Request))
            && step.Answer.Request is not send_re_lv_goods
            && step.Answer.Goods.Count > 0 && step.Answer.Goods.All(entry => entry.Num > 0)

            // The league may have brought a new gift since all were opened.
            && !(step.Answer.Request is send_receive_guild_gift && Gifts(me).Except(gifts).Any())
        let gains = Repeat(me, step.Answer.Request).Where(entry => entry.Player == me).ToList()
        where gains.Count > 0
        select $"{NameOf(step)} brings {string.Join(" and ", gains.Select(entry => $"{entry.Num} of goods {entry.Sort}"))}";

    /// <summary>Gifts that a player leaves behind, in a league, say, come by mail.</summary>
    [Complaint("A gift waited for me, and it is gone though I never opened it")]
    private IEnumerable<string> Gifts_wait_until_they_are_taken(Player me)
    {
        var before = gifts;
        gifts = [.. Gifts(me)];
        // A gain in goods, or a new gift in the mail, may account for a missing gift, so either
        // one silences the whole check for this call.
        var isTaken = lately.Exists(step => step.Answer.Goods.Any(entry => entry.Player == me && entry.Num > 0))
            || gifts.Exists(gift => gift.IsMail && !before.Contains(gift));
        // The filter runs only when the result is read, and it reads the field gifts then, so the
        // result must be used up before the next call.
        return isTaken ? [] : before.Where(gift => gift.Owner == me.Id && gift.Ends > me.World.Clock.Now && !gifts.Contains(gift))
            .Select(gift => $"{gift}");
    }

    private static IReadOnlyList<LedgerEntry> Repeat(Player me, IRecord order)
    {
        // Takes the first module with a public Handle for a player and this type of request; First
        // throws if there is none.
        var (module, handle) = me.World.Modules
            .Select(module => (Module: module, Handle: module.GetType().GetMethod("Handle", [typeof(Player), order.GetType()])))
            .First(handler => handler.Handle is not null);
        // DoNotWrapExceptions lets Try see the handler's own exception instead of a
        // TargetInvocationException. If Try returns false, the claim counts as refused and brings
        // nothing.
        return me.World.Try(() => handle!.Invoke(module, BindingFlags.DoNotWrapExceptions, null, [me, order], null))
            ? me.World.Ledger.LastSettled
            : [];
    }

    /// <summary>
    /// Mail gets the latest possible end, so here it never runs out. IsMail keeps mail 7 and league
    /// gift 7 apart.
    /// </summary>
    private static IEnumerable<Gift> Gifts(Player me) =>
    [
        .. from mail in me.Get<Mailbox>().Mails
           where mail is { is_receive: false, goods_list.Count: > 0 }
           select new Gift(me.Id, mail.id, int.MaxValue, IsMail: true),
        .. from gift in me.Get<GiftState>().Waiting
           select new Gift(me.Id, gift.Id, gift.Expires, IsMail: false),
    ];

    /// <summary>All tasks whose reward has not been claimed.</summary>
    private static IEnumerable<(string Name, bool IsDone)> Tasks(Player me)
    {
        var (world, today) = (me.World, me.World.Clock.Today);
        foreach (var area in world.Module<Exploration>().Handle(me, new send_get_explore_info()).area_list
            .Where(area => !area.is_unlock))
        {
            // The world's id is in the name because another galaxy begins locked again. TrueForAll
            // is true for an empty list, so a system without tasks counts as ready.
            yield return (
                $"Star system {area.area_id} of {world.Id} for {me.Id}", area.unlock_task_list.TrueForAll(task => task.is_finish));
        }

        var tasks = world.Module<TaskLists>();
        foreach (var task in world.Module<Quests>().Handle(me, new send_task_navigate_list()).task_list
            .Concat(tasks.Handle(me, new send_task_list { task_type_id = TaskType.Daily }).task_list)
            .Concat(tasks.Handle(me, new send_task_list { task_type_id = TaskType.Achieve }).task_list)
            .Where(task => !task.is_receive))
        {
            // Only daily tasks carry the day; all others have day 0, so once finished they must
            // stay finished until claimed.
            yield return ($"Task {task.task_id} of {me.Id}, day {(task.task_type_id == TaskType.Daily ? today : 0)}", task.is_finish);
        }
    }

    /// <summary>
    /// Other rewards that have not been claimed: of the exam, the story, the pass, the expedition, the VIP levels, the week's activities,
    /// purchases and friends, and the league. An offer of the first days and the choice of a camp are such, too.
    /// </summary>
    private static IEnumerable<(string Name, bool IsDone)> Rewards(Player me)
    {
        foreach (var day in me.World.Module<Assessment>().Handle(me, new send_get_task_day_type_list()).task_day_type_list
            .Where(day => !day.is_receive))
        {
            // The ship is due when the day's tasks have all been claimed, not merely finished: two
            // claimed of three is not enough.
            yield return ($"Ship of exam day {day.day_num} for {me.Id}", day.task_list.TrueForAll(task => task.is_receive));
            foreach (var task in day.task_list.Where(task => !task.is_receive))
            {
                yield return ($"Exam task {task.task_id} of {me.Id}", task.is_finish);
            }
        }

        var story = me.Get<CampaignState>();
        // Chapters are listed whether or not their reward was taken. A claim therefore has to move
        // the chapter number on, or the same name would come back as not due and be reported.
        yield return ($"Chapter {story.Normal.Chapter} for {me.Id}", story.Normal.IsRewardDue);
        yield return ($"Elite chapter {story.Elite.Chapter} for {me.Id}", story.Elite.IsRewardDue);

        if (BattlePass.SeasonOf(me) is { } season)
        {
            // Pairs of a level and whether it is an honour level: (4, false) is the free reward of
            // level 4, (4, true) the honour reward.
            var due = season.Waiting();
            foreach (var level in Enumerable.Range(1, PassRewards.TopLevel).Where(level => !season.FreeLevels.Contains(level)))
            {
                yield return ($"Level {level} of pass {season.Id} since {season.OpenedAt} for {me.Id}", due.Contains((level, false)));
            }

            foreach (var level in Enumerable.Range(1, PassRewards.TopLevel).Where(level => !season.HonorLevels.Contains(level)))
            {
                yield return ($"Honour level {level} of pass {season.Id} since {season.OpenedAt} for {me.Id}", due.Contains((level, true)));
            }
        }

        var road = me.Get<ExpeditionState>();
        foreach (var (place, town) in road.Towns.Index().Where(entry => !entry.Item.IsBoxTaken))
        {
            // Index counts from 0, the name from 1. Refreshes and day are part of it because a
            // renewed road starts with towns that aren't freed.
            yield return ($"Box {place + 1} of expedition {road.Refreshes} on day {road.Day} for {me.Id}", town.IsFreed);
        }

        // Without the test for towns, an empty road would count as finished, as 0 == 0.
        if (!road.IsGreatBoxTaken && road.Towns.Count > 0)
        {
            yield return ($"Great box of expedition {road.Refreshes} on day {road.Day} for {me.Id}", road.Freed == road.Towns.Count);
        }

        var vip = me.Get<VipState>();
        // Level 0 has a gift too, hence the + 1: a top level of 3 gives 0, 1, 2 and 3.
        foreach (var level in Enumerable.Range(0, vip_function_config.TopLevel + 1).Where(level => !vip.Claimed.Contains(level)))
        {
            yield return ($"VIP gift {level} for {me.Id}", level <= me.Info.vip_lv);
        }

        foreach (var offer in Offers(me))
        {
            yield return offer;
        }

        var (activities, week) = (me.World.Module<WeeklyActivities>(), me.World.Calendar.WeekEnds);
        // Sales, rankings and the exchange are left out, as they have no reward that waits to be
        // claimed.
        foreach (var kind in activities.Handle(me, new send_get_activity_type_list()).activity_list.Select(activity => activity.id)
            .Where(kind => !ActivityKind.IsSale(kind) && !ActivityKind.IsRanking(kind) && kind != ActivityKind.Exchange))
        {
            foreach (var entry in activities.Handle(me, new send_get_activity_list { activity_id = kind }).active_list
                .Where(entry => entry.state != ActivityState.Done))
            {
                yield return ($"Reward {entry.id} of activity {kind} until {week} for {me.Id}", entry.state == ActivityState.Ready);
            }
        }

        if (me.World.Module<Leagues>().Of(me) is { } league && !me.Get<GiftDay>().HasGreatGift)
        {
            // The day is in the name, so the score may fall below the maximum overnight, but not
            // within a day while the gift is unclaimed.
            var box = me.World.Module<LeagueGifts>().Handle(me, new send_get_guild_gift_info());
            yield return ($"Great gift of {league.Id}, day {me.World.Clock.Today} for {me.Id}", box.gift_score >= box.gift_max_score);
        }
    }

    private static IEnumerable<(string Name, bool IsDone)> Offers(Player me)
    {
        if (!me.Info.is_frist_pay)
        {
            yield return ($"Gift for the first purchase of {me.Id}", Payments.PaidBy(me).Any());
        }

        var shares = me.Get<ShareState>();
        foreach (var row in share_gift_config.GetList().Where(row => !shares.Claimed.Contains(row.Id)))
        {
            // The row's id is also the number of friends it asks for: row 5 is due from 5 friends
            // on, and losing one again would be reported.
            yield return ($"Reward for {row.Id} friends of {me.Id}", shares.Friends >= row.Id);
        }

        var (today, bargains) = (me.World.Clock.Today, me.World.Module<WelcomeOffers>().Handle(me, new send_get_shop_once_list()));
        foreach (var row in welcome_offer_config.GetList().Where(row => !me.Get<WelcomeOfferState>().Bought.Contains(row.Id)))
        {
            // An offer that ends with the day gets a new name on the next; within its day it must
            // stay on sale until bought.
            yield return ($"Welcome offer {row.Id} on day {today} for {me.Id}",
                bargains.shop_once_list.Exists(offer => offer.id == row.Id && offer.last_time > 0));
        }

        var choice = me.Get<CampState>();
        if (choice.Camp == 0)
        {
            yield return ($"Choice of a camp for {me.Id} in system {me.Info.my_area_id}", CanChooseCamp(me, choice));
        }
    }

    /// <summary>As one who asks what the starter system is about.</summary>
    private static bool CanChooseCamp(Player me, CampState choice)
    {
        // The answer is read from IsOfferDue after the handler has run, and the old value is put
        // back so that asking leaves no mark on this flag. Without that, the audit itself could
        // make the offer due.
        var isOfferDue = choice.IsOfferDue;
        me.World.Module<Newcomers>().Handle(me, new send_get_new_gift_info());
        var canChoose = choice.IsOfferDue;
        choice.IsOfferDue = isOfferDue;
        return canChoose;
    }

    /// <summary>
    /// Has to be a record: Contains and Except compare by value, and Gifts builds new objects at
    /// every call. A changed end makes it another gift.
    /// </summary>
    private sealed record Gift(long Owner, long Id, int Ends, bool IsMail);
}
