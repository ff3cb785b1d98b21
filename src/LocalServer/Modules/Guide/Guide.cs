using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Keeps a player's place in the guide, and plays the steps that wait for the world. After a quit or a lost line the guide begins its
/// current lesson anew, or the next one that is not done yet.
/// </summary>
public sealed class Guide : Module
{
    private const int FirstWorkSeconds = 5;

    /// <summary>After those who count deeds and give newcomers their things.</summary>
    public override ModuleOrder Order => ModuleOrder.News;

    public override void OnFirstEnter(Player player)
    {
        // Players of older saves are no newcomers.
        if (World.Server.Settings.HasGuide && player.Info.reg_time == Clock.Now)
        {
            Keep(player, new_guide_config.Of(new_guide_config.FirstFlight, 1));
        }
    }

    public override void Enter(Player player)
    {
        var (state, shown) = (player.Get<GuideState>(), Shown(player));
        World.Module<FirstFlight>().CallOff(player);
        var step = shown is null ? null : new_guide_config.Of(shown.NewGuideSortId, shown.CorrectStep);

        // Nobody reports leaving an introduction, so it comes back only once.
        if (shown is { CanBeLeft: true })
        {
            step = state.LastResumed == state.Sort ? null : step;
            state.LastResumed = state.Sort;
        }

        while (step is not null && GuideGoals.IsReached(player, step))
        {
            step = step.NextLesson;
        }

        Keep(player, step);
    }

    internal static bool IsRunning(Player player) => Shown(player) is not null;

    /// <summary>A newcomer's first lessons. No battle may come between them, and nobody can leave them.</summary>
    internal static bool IsTeaching(Player player) => !player.IsCommander && Shown(player) is { CanBeLeft: false };

    /// <summary>Takes the guide up again after a reconnection, which brings no new record.</summary>
    internal void Return(Player player)
    {
        if (Shown(player) is not null)
        {
            Enter(player);
            Tell(player);
        }
    }

    /// <summary>Steps that lie behind the player or belong to another guide change nothing.</summary>
    public recv_now_new_guide Handle(Player player, send_now_new_guide request)
    {
        var (step, shown) = (new_guide_config.Of(request.step_sort, request.step), Shown(player));
        var isNext = shown is { CanBeLeft: false }
            ? step?.NewGuideSortId == shown.NewGuideSortId && step.Step >= shown.Step
            : step is { CanBeLeft: true };
        if (isNext && World.Server.Settings is { HasGuide: false, IsPlayground: false } && step!.CanBeLeft)
        {
            // Clients begin introductions by themselves.
            Keep(player, null);
            Tell(player);
        }
        else if (isNext)
        {
            Keep(player, step!.NextStep == 0 && !step.IsSpecialNewStep ? null : step);

            // As on the client, the record names the successor of what is shown; battles stand still by it.
            player.Info.new_step = step.NextStep;
            Play(player, step);
        }

        return new() { now_step = (short)(step?.Step ?? 0), next_step = (short)(step?.NextStep ?? 0), sort = request.step_sort };
    }

    public override void OnDeed(Player player, Deed deed)
    {
        if (!player.IsCommander && Shown(player) is { IsLock: true } step)
        {
            GoOnIfReached(player, step);
        }
    }

    private static bool GoOnIfReached(Player player, new_guide_config step)
    {
        if (!GuideGoals.IsReached(player, step))
        {
            return false;
        }

        Keep(player, step.Next ?? step.NextLesson);
        Tell(player);
        return true;
    }

    private static void Tell(Player player) =>
        player.Push(new recv_send_step { new_step = player.Info.new_step, new_step_sort_id = player.Info.new_step_sortid });

    private static new_guide_config? Shown(Player player) =>
        player.Get<GuideState>() is { Step: > 0 } state ? new_guide_config.Of(state.Sort, state.Step) : null;

    private static void Keep(Player player, new_guide_config? step)
    {
        var state = player.Get<GuideState>();
        state.Sort = step?.NewGuideSortId ?? 0;
        state.Step = step?.Step ?? 0;
        player.Info.new_step_sortid = (sbyte)state.Sort;
        player.Info.new_step = state.Step;
    }

    private void Play(Player player, new_guide_config step)
    {
        if (step.IsServerStep)
        {
            World.Module<FirstFlight>().Open(player);
        }
        else if (step.FunctionName == GuideGoals.CentreRaised && Buildings.Works(player).FirstOrDefault().Work is { } work)
        {
            // The screen is locked meanwhile.
            World.Module<Buildings>().Shorten(player, work.Id, Math.Max(0, work.Ends - Clock.Now - FirstWorkSeconds));
        }
        else if (step.FunctionName == GuideGoals.CentreRaised && !GuideGoals.IsReached(player, step))
        {
            // The work was refused, so its lesson begins again.
            Keep(player, new_guide_config.GetList().First(other => other.FunctionName == GuideGoals.CentreOrdered));
            Tell(player);
        }
        else if ((step.IsLock || step.IsSpecialNewStep) && !GoOnIfReached(player, step) && step.FunctionName == GuideGoals.Engaged)
        {
            // No deed tells of this goal. The end of the battle is the screen's to tell, once the verdict has been seen.
            Clock.After(1, () =>
            {
                if (Shown(player) == step && player.IsOnline)
                {
                    Play(player, step);
                }
            });
        }
    }
}

[Saved("guide")]
internal sealed class GuideState
{
    /// <summary>The step that is shown, or is to be; 0 without a guide.</summary>
    public int Step { get; set; }

    public int Sort { get; set; }

    /// <summary>The introduction that was last brought back at a login.</summary>
    public int LastResumed { get; set; }

    public long BattleId { get; set; }

    public bool HasFought { get; set; }
}
