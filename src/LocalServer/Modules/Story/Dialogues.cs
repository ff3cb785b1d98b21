using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Hands out dialogues line by line. A battle of the story waits until the last line of its opening has been read.</summary>
public sealed class Dialogues : Module
{
    /// <summary>Clients ask for the next line by themselves after seven seconds; a battle waits no longer for one that does not.</summary>
    private const int Patience = 10;

    /// <summary>The first line comes after the loading screen, which takes a slow computer a while.</summary>
    private const int PatienceWhileLoading = 30;

    /// <summary>
    /// Nobody says that the last line has been read. The box closes by itself after seven seconds, and for two of them ships only arrive.
    /// </summary>
    private const int SecondsForLastLine = 5;

    /// <summary>By player: the battle whose opening was begun last, and until when it waits.</summary>
    private readonly Dictionary<long, (long Battle, double Until)> openings = [];

    /// <summary>An unknown line ends the dialogue, so that the box never waits in vain.</summary>
    public recv_story_lib_now_new_guide Handle(Player player, send_story_lib_now_new_guide request)
    {
        var line = story_config.Of(request.step_sort, request.step);
        var reply = new recv_story_lib_now_new_guide
        {
            step_sort = request.step_sort, next_step = line?.NextStep ?? 0, army_id = line?.ArmyId ?? 0,
        };
        if (openings.TryGetValue(player.Id, out var opening) && opening.Until > Clock.Time)
        {
            openings[player.Id] = (opening.Battle, Clock.Time + (reply.next_step > 0 ? Patience : SecondsForLastLine));
        }

        if (line is { NextStep: 0 } && story_config.Of(line.SortId, 1) is { Task_Id: > 0 } first)
        {
            player.Did(TaskSort.Talk);

            // The map shows the enemy that the dialogue has spoken of.
            reply.task_id = Quests.After(first.Task_Id) is { Task_SortId: TaskSort.Defeat } next ? next.Id : 0;
        }

        return reply;
    }

    internal static void TellVictory(Player player, int level) => Begin(player, story_config.OfLevel(level, isVictory: true));

    /// <summary>Begins the level's opening at the first call for a battle. True while it lasts.</summary>
    internal bool Opens(Player player, long battle, int level)
    {
        if (openings.GetValueOrDefault(player.Id).Battle != battle)
        {
            var first = story_config.OfLevel(level, isVictory: false);
            openings[player.Id] = (battle, first is null ? 0 : Clock.Time + PatienceWhileLoading);
            Begin(player, first);
        }

        return openings[player.Id].Until > Clock.Time;
    }

    private static void Begin(Player player, story_config? first)
    {
        if (first is not null)
        {
            player.Push(new recv_battle_send_new_step { new_step = first.Step, sort_id = (short)first.SortId });
        }
    }
}
