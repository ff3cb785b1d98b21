/*
 * Rerolls a captain's skill lines in two steps: a paid roll is stored in Rolled beside the current
 * Lines, and a later save puts it in their place. Locks sit on the current lines, raise the price
 * of the next roll and carry those lines into it unchanged. Rolling again before a save replaces
 * the pending roll. Each roll also adds to a practice count that belongs to the player, not to the
 * captain, and is passed to Mastery.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Rolls a captain's lines anew. The new ones count only when the player keeps them, and practice lifts the worst roll.</summary>
public sealed class Retraining : Module
{
    private const int NotesPerRoll = 1, NotesPerLock = 1, MoneyPerRank = 400;
    private const int PracticePerRoll = 10, MostPractice = 20_000;

    private static int Notes => item_config.GetList().First(row => row.Item_Sort_Id == ItemSort.HeroWash).Id;

    public recv_get_hero_baptize_info Handle(Player player, send_get_hero_baptize_info request) =>
        InfoOf(player, Quarters.Require(player, request.user_hero_id));

    public recv_baptize_hero Handle(Player player, send_baptize_hero request)
    {
        var captain = Quarters.Require(player, request.user_hero_id);
        if (CaptainRules.LinesOf(captain.Row.Rank) == 0)
        {
            throw new Refusal(Say.OnlyRareCaptainsRetrain);
        }

        player.PayResources(PriceOf(captain), 0, 0);
        player.Pay(GoodsSort.Item, Notes, NotesPerRoll + NotesForLocks(captain));
        var state = player.Get<RetrainingState>();
        // This roll uses the practice gathered before it; its own gain counts from the next one.
        captain.Rolled = Roll(captain, state.Practice);
        state.Practice = Math.Min(MostPractice, state.Practice + PracticePerRoll);
        player.PushChanges();
        player.Push(InfoOf(player, captain));
        return new();
    }

    public recv_lock_hero_baptize Handle(Player player, send_lock_hero_baptize request)
    {
        // Positions in the request count from 1. A place outside the list, even a negative one,
        // gives null and so a refusal.
        var (captain, place) = (Quarters.Require(player, request.user_hero_id), request.position - 1);
        var line = captain.Lines.ElementAtOrDefault(place) ?? throw new Refusal(Say.WrongInput);
        // One line must stay free to change. With four lines and two locks a third passes (2 + 1 <
        // 4), but a fourth is refused (3 + 1 >= 4). Locking a locked line again is let through.
        if (request.is_lock && !line.IsLocked && captain.Lines.Count(other => other.IsLocked) + 1 >= CaptainRules.LinesOf(captain.Row.Rank))
        {
            throw new Refusal(Say.OneLineStaysUnlocked);
        }

        captain.Lines[place] = line with { IsLocked = request.is_lock };
        return new() { need_item_num = NotesForLocks(captain) };
    }

    /// <summary>A roll is kept as a whole, or locks set after it would pick the best of both. It never takes a locked line.</summary>
    public recv_save_baptize_hero Handle(Player player, send_save_baptize_hero request)
    {
        var captain = Quarters.Require(player, request.user_hero_id);
        if (captain.Rolled.Count == 0)
        {
            throw new Refusal(Say.NoRollToKeep);
        }

        // A line locked after the roll may be missing from it, and saving would then lose it.
        if (captain.Lines.Exists(line => line.IsLocked && !captain.Rolled.Exists(rolled => IsSame(rolled, line))))
        {
            throw new Refusal(Say.UnlockLineFirst);
        }

        // Lock flags are taken from the current lines, as they may have changed since the roll: a
        // line unlocked meanwhile is kept unlocked. The new list is complete before Lines is
        // replaced, so the lookup still sees the old ones.
        captain.Lines = [.. captain.Rolled.Select(rolled =>
            rolled with { IsLocked = captain.Lines.Exists(line => line.IsLocked && IsSame(rolled, line)) })];
        // An empty list marks that no roll is pending, so a second save is refused.
        captain.Rolled = [];
        World.Module<Quarters>().Changed(player, captain);
        return new();
    }

    /// <summary>
    /// Leaves out IsLocked, which can differ between a roll and the current lines.
    /// </summary>
    private static bool IsSame(SkillLine line, SkillLine other) => (line.Skill, line.Strength) == (other.Skill, other.Strength);

    private static int PriceOf(Captain captain) => MoneyPerRank * captain.Row.Rank;

    private static int NotesForLocks(Captain captain) => NotesPerLock * captain.Lines.Count(line => line.IsLocked);

    private static recv_get_hero_baptize_info InfoOf(Player player, Captain captain) => new()
    {
        need_item_num = NotesForLocks(captain),
        need_goods_list =
        [
            new() { goods_sort_id = GoodsSort.Item, goods_id = (short)Notes, num = NotesPerRoll },
            new() { goods_sort_id = GoodsSort.GameMoney, num = PriceOf(captain) },
        ],
        now_exp = player.Get<RetrainingState>().Practice,
        max_exp = Math.Min(MostPractice, Mastery.LevelAt(player.Get<RetrainingState>().Practice).Max_Exp),
        baptize_list = FleetRecords.Of(captain.Rolled),
    };

    /// <summary>No skill comes twice, and only carriers' captains get those of fighters.</summary>
    private List<SkillLine> Roll(Captain captain, int practice)
    {
        // Skills of locked lines leave the pool, or a free place could draw them a second time.
        var skills = Enumerable.Range(0, (int)Stat.Gathering + 1)
            .Where(stat => captain.Row.RigTypeId == RigType.Carrier || (Stat)stat is not (Stat.FighterAttack or Stat.FighterHull))
            .Select(stat => (short)(Bonuses.FirstLine + stat))
            .Except(captain.Lines.Where(line => line.IsLocked).Select(line => line.Skill)).ToArray();
        World.Random.Shuffle(skills);
        // Each free place takes the shuffled skill at its own index, so none repeats. With the
        // second of three places locked, skills[0] and skills[2] are used. The pool must reach
        // beyond the last free place.
        return
        [
            .. Enumerable.Range(0, CaptainRules.LinesOf(captain.Row.Rank)).Select(place =>
                captain.Lines.ElementAtOrDefault(place) is { IsLocked: true } locked
                    ? locked
                    : Mastery.Roll(skills[place], practice, World.Random)),
        ];
    }
}

[Saved("retraining")]
internal sealed class RetrainingState
{
    /// <summary>The experience that mastery goes by.</summary>
    public int Practice { get; set; }
}
