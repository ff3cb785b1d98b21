/*
 * Advances sciences by experience: notes, particles and study tasks fill a bar, and Raise turns a
 * full bar into a level. LockOf decides whether a science is still shut; Unlock opens it once its
 * task is finished. Require is the common gate, which refuses locked and topmost sciences and
 * otherwise tells whether the bar is full. Levels stand in Research, experience and the hourly
 * particle count in CivilScienceState, and the day's study deeds in StudyState. Whatever changes a
 * science then pushes its new record and counts the red point anew.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The sciences of the city. A level needs experience, which comes from notes, from particles, and from a task that can be done a few
/// times a day. Most are locked until another task is done.
/// </summary>
public sealed class CivilSciences : ScienceTree
{
    public const int TopLevel = 20, ParticlesPerUse = 500, UsesPerHour = 10, StudiesPerDay = 5;

    private const int ExpPerUse = 50, ExpForFirstLevel = 100;
    private const int LastClass = 2, TaskIdsPerScience = 1000;

    public override sbyte Type => ScienceType.Civilization;

    private IEnumerable<science_config> All => science_config.GetList().Where(Has);

    /// <summary>
    /// Sort ids up to 2 belong here; BattleSciences takes 3, so no science is in both trees.
    /// </summary>
    public override bool Has(science_config science) => science.ScienceSortId <= LastClass;

    /// <summary>The laboratory calls while a science can be opened, or has a full bar.</summary>
    public override void ShowRedPoints(Player player)
    {
        // A locked science waits when its task is finished. The right side of ?? is reached only
        // when there is no lock, and then a full bar below the top level counts.
        bool Waits(int science) =>
            LockOf(player, science)?.is_finish
                ?? (LevelOf(player, science) < TopLevel && ExpOf(player, science) >= ExpNeeded(player, science));
        // A closed feature gives 0, which hides the point.
        var waiting = Features.Has(player, FunId.isOpenScience) ? All.Count(row => Waits(row.Id)) : 0;
        World.Module<RedPoints>().Show(player, RedPointId.Sciences, waiting);
    }

    public override recv_science_science_list List(Player player) => new()
    {
        science_list = [.. All.Select(science => RecordOf(player, science.Id))],
        need_par = ParticlesPerUse, add_par_exp = Hastened(player, ExpPerUse), counter_info = CounterOf(player),
    };

    public override proto_science_info Raise(Player player, science_config science)
    {
        if (!Require(player, science.Id))
        {
            throw new Refusal(Say.ScienceBarNotFull);
        }

        // Must come before the level rises, because ExpNeeded depends on the level. What exceeds
        // the bar is kept: 130 at level 0 leaves 30 for level 1.
        AddExp(player, science.Id, -ExpNeeded(player, science.Id));
        player.Get<Research>().Levels[science.Id] = LevelOf(player, science.Id) + 1;
        World.Module<Buildings>().TellAll(player);

        // The sciences that wait for this one; the client selects what it hears of last.
        var waiting = All.Where(other => LockOf(player, other.Id)?.tool_id == science.Id);
        // Pushed before returning, so that the raised science, which Sciences pushes afterwards,
        // comes last.
        player.Push(new recv_science_ref { science_list = [.. waiting.Select(other => RecordOf(player, other.Id))] });
        return RecordOf(player, science.Id);
    }

    public recv_science_counter Handle(Player player, send_science_counter request) => new() { counter_info = CounterOf(player) };

    /// <summary>Each request is one use: of a note, or of particles.</summary>
    public recv_science_use_mar Handle(Player player, send_science_use_mar request)
    {
        // The table holds the sciences of other trees as well, so Has must confirm that this one
        // belongs here.
        var science = science_config.Find(request.science_id) is { } row && Has(row) ? row.Id : throw new Refusal(Say.TargetGone);
        if (Require(player, science))
        {
            throw new Refusal(Say.ScienceBarFull);
        }

        if (request is { goods_id: 0, num: ParticlesPerUse })
        {
            // Checked before the payment, so an eleventh use within the hour costs nothing.
            var uses = CounterOf(player).now_num is < UsesPerHour and var spent ? spent : throw new Refusal(Say.ParticleUsesSpent);
            player.PayResources(0, 0, ParticlesPerUse);
            var state = player.Get<CivilScienceState>();
            // CounterOf gives 0 for a past hour, so writing the hour together with uses + 1
            // restarts the count: after 10 uses in the last hour, the next one stores 1.
            state.Hour = Clock.Now / Calendar.Hour;
            state.Uses = uses + 1;
            AddExp(player, science, Hastened(player, ExpPerUse));
        }
        else if (request.num == 1 && (request.goods_id == GoodsIdEum.ScienceUpCommon || request.goods_id == NotesOf(science)))
        {
            // A note brings the Num of its material as it is; only particles and tasks are raised
            // by Hastened.
            player.Pay(GoodsSort.Material, request.goods_id, 1);
            AddExp(player, science, material_config.GetObj(request.goods_id).Num);
        }
        else
        {
            throw new Refusal(Say.WrongInput);
        }

        Tell(player, science);
        return new() { counter_info = CounterOf(player) };
    }

    /// <summary>
    /// One deed can advance several sciences, since each is checked against its own task: the
    /// unlocking one while it is locked, the study one after that.
    /// </summary>
    public override void OnDeed(Player player, Deed deed)
    {
        if (player.IsCommander || !Features.Has(player, FunId.isOpenScience))
        {
            return;
        }

        foreach (var science in All.Select(row => row.Id).Where(science => LevelOf(player, science) < TopLevel))
        {
            var isLocked = LockOf(player, science) is not null;
            if (TaskOf(science, isLocked ? TaskType.ScienceUnlock : TaskType.ScienceStudy) is not { } task || !Goals.Counts(task, deed))
            {
                continue;
            }

            if (!isLocked)
            {
                var deeds = player.Get<StudyState>().Deeds;
                var before = deeds.GetValueOrDefault(science);
                // Caps the day's deeds at five studies; the long keeps a large number of deeds
                // from overflowing before the cap applies.
                deeds[science] = (int)Math.Min((long)before + deed.Times, StudiesPerDay * task.NeedNum);
                // Pays only for studies completed by this deed. With a NeedNum of 3, going from 2
                // deeds to 7 pays 7/3 - 2/3 = 2 studies, and at the cap the difference is 0. A
                // full bar does not stop this; the surplus stays for the next level.
                AddExp(player, science, ((deeds[science] / task.NeedNum) - (before / task.NeedNum)) * Hastened(player, task.ActiveNum));
            }

            // For a locked science nothing is stored here, and the record only shows how its task
            // now stands.
            player.Push(new recv_science_ref { science_list = [RecordOf(player, science)] });
        }

        ShowRedPoints(player);
    }

    /// <summary>Sciences in every state.</summary>
    public override void FillPlayground(Player player)
    {
        (int Science, int Level, int Exp)[] learned = [(601, 4, 600), (602, 2, 600), (604, 3, 250)];
        // Of these, 602 has a full bar, as level 2 needs 600. 601 has 600 of 1500 and 604 has 250
        // of 1000.
        foreach (var (science, level, exp) in learned)
        {
            player.Get<Research>().Levels[science] = level;
            player.Get<CivilScienceState>().Exp[science] = exp;
        }
    }

    /// <summary>The notes that advance a science have its id.</summary>
    internal static int NotesOf(int science) => science;

    /// <summary>Opens the science that a finished task stands before.</summary>
    internal void Unlock(Player player, task_config task)
    {
        // The last three digits of the task's id name the science, so 7601 would open 601.
        var science = task.Id % TaskIdsPerScience;
        Features.Require(player, FunId.isOpenScience);
        // LockOf is null for an open science, so a second call is refused too and Unlocked gets no
        // duplicates.
        if (LockOf(player, science) is not { is_finish: true })
        {
            throw new Refusal(Say.NotReachedYet);
        }

        player.Get<CivilScienceState>().Unlocked.Add(science);
        Tell(player, science);
    }

    private static int LevelOf(Player player, int science) => player.Get<Research>().Levels.GetValueOrDefault(science);

    private static int ExpOf(Player player, int science) => player.Get<CivilScienceState>().Exp.GetValueOrDefault(science);

    /// <summary>
    /// Each level adds 100 more than the one before: levels 0, 1 and 2 need 100, 300 and 600.
    /// </summary>
    private static int ExpNeeded(Player player, int science) =>
        ExpForFirstLevel * (LevelOf(player, science) + 1) * (LevelOf(player, science) + 2) / 2;

    /// <summary>
    /// The amount may be negative, which is how Raise empties the bar.
    /// </summary>
    private static void AddExp(Player player, int science, int exp) =>
        player.Get<CivilScienceState>().Exp[science] = ExpOf(player, science) + exp;

    /// <summary>The laboratory gets more out of particles and tasks.</summary>
    private static int Hastened(Player player, int exp) => (int)MathF.Round(exp * (1 + Effects.Of(player)[EffectId.ResearchSpeed]));

    /// <summary>
    /// Finds the first task of the type whose id ends in the science's; null means that the science
    /// has no such task.
    /// </summary>
    private static task_config? TaskOf(int science, sbyte type) =>
        task_config.GetList().FirstOrDefault(task => task.Task_TypeId == type && task.Id % TaskIdsPerScience == science);

    /// <summary>The task that opens a science; null once it is open.</summary>
    private static proto_task_info? LockOf(Player player, int science) =>
        LevelOf(player, science) == 0 && !player.Get<CivilScienceState>().Unlocked.Contains(science)
            && TaskOf(science, TaskType.ScienceUnlock) is { } task
            ? Goals.RecordOf(player, task)
            : null;

    /// <summary>Refuses a science that cannot advance.</summary>
    /// <returns>Whether its bar is full.</returns>
    private static bool Require(Player player, int science)
    {
        Features.Require(player, FunId.isOpenScience);
        // The lock is checked first, so a locked science is never reported as merely lacking
        // experience.
        return LockOf(player, science) is not null ? throw new Refusal(Say.UnlockScienceFirst)
            : LevelOf(player, science) >= TopLevel ? throw new Refusal(Say.CoreAtTop)
            : ExpOf(player, science) >= ExpNeeded(player, science);
    }

    private static proto_task_info StudyOf(Player player, int science, task_config task)
    {
        var deeds = player.Get<StudyState>().Deeds.GetValueOrDefault(science);
        // Splits the day's deeds into the current study and the finished ones: 7 deeds with a
        // NeedNum of 3 show 1 of 3, and 2 studies done.
        var record = Goals.RecordOf(player, task, deeds % task.NeedNum);
        record.active_num = Hastened(player, task.ActiveNum);
        record.now_finish_num = deeds / task.NeedNum;
        record.max_finish_num = StudiesPerDay;
        return record;
    }

    private static proto_science_info RecordOf(Player player, int science)
    {
        var (row, level) = (science_config.GetObj(science), LevelOf(player, science));
        // At the top level the bar shows 0, although surplus experience may still be stored.
        return new()
        {
            science_id = (short)science, position = row.Position, sort_id = (short)row.ScienceSortId, lv = (short)level, maxlv = TopLevel,
            eff_list = Research.EffectsAt(science, level), eff_list_next = level < TopLevel ? Research.EffectsAt(science, level + 1) : [],
            open_task_info = LockOf(player, science), now_num = level < TopLevel ? ExpOf(player, science) : 0,
            need_num = ExpNeeded(player, science),
            need_goods_list = [Goals.GoodsOf(GoodsSort.Material, NotesOf(science), 0)],
            need_task_list = TaskOf(science, TaskType.ScienceStudy) is { } study ? [StudyOf(player, science, study)] : [],
        };
    }

    private void Tell(Player player, int science)
    {
        player.Push(new recv_science_ref { science_list = [RecordOf(player, science)] });
        ShowRedPoints(player);
    }

    /// <summary>
    /// Only reads: a count from an earlier hour is shown as 0 without being cleared. last_time is
    /// what remains of the hour, a whole hour at its very start.
    /// </summary>
    private proto_counter_info CounterOf(Player player) => new()
    {
        now_num = player.Get<CivilScienceState>() is var state && state.Hour == Clock.Now / Calendar.Hour ? state.Uses : 0,
        max_num = UsesPerHour, last_time = Calendar.Hour - (Clock.Now % Calendar.Hour),
    };
}

[Saved("civil-sciences")]
internal sealed class CivilScienceState
{
    /// <summary>By science: towards its next level.</summary>
    public Dictionary<int, int> Exp { get; set; } = [];

    /// <summary>
    /// Matters only at level 0, since LockOf treats a science with a level as open. One without an
    /// unlocking task needs no entry.
    /// </summary>
    public List<int> Unlocked { get; set; } = [];

    /// <summary>The hour, counted from 1970, in which particles were last used.</summary>
    public int Hour { get; set; }

    /// <summary>
    /// Valid only together with Hour, so read it through CounterOf.
    /// </summary>
    public int Uses { get; set; }
}

[Saved("science-studies")]
internal sealed class StudyState : DailyState
{
    /// <summary>By science: today's deeds for its task.</summary>
    public Dictionary<int, int> Deeds { get; set; } = [];
}
