using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The commanders on a board. They play by the same rules, at a player's pace, and leave the player the best of it.</summary>
public sealed partial class MysteryBoards
{
    private const int SecondsBetweenMoves = 6, SecondsToMend = 12;

    /// <summary>How long they wait at the start for a player who is still reading about the professions.</summary>
    private const int SecondsOfPatience = 45;

    /// <summary>The boss is the player's until so little time is left.</summary>
    private const int SecondsForBoss = 4 * Calendar.Minute;

    /// <summary>Below this share of its hull a fleet needs help.</summary>
    private const float WeakHull = 0.65f;

    private static bool IsWeak(Walker walker) => walker.Hulls.Values.Average() < WeakHull;

    private void PlayFor(Board board, Walker walker)
    {
        var commander = PlayerOf(walker);
        var isEarly = Clock.Now < RoomOf(board).Began + SecondsOfPatience
            && board.Walkers.Exists(other => other.Profession == Profession.None && !PlayerOf(other).IsCommander);
        if (isEarly || Clock.Now >= board.Ends || walker.BattleId > 0 || walker.IsDown || WaitOf(walker) > 0
            || (Clock.Now + walker.Id) % SecondsBetweenMoves != 0)
        {
            return;
        }

        if (walker.Profession == Profession.None)
        {
            var open = fb_mystery_prof_config.GetList().Where(job => !board.Has(job.Id)).ToList();
            Handle(commander, new send_set_prof { tool_id = board.Id, prof_id = open[World.Random.Next(open.Count)].Id });
        }
        else if (walker.Energy >= SkillEnergy && SkillFor(board, walker) is { } skill)
        {
            Handle(commander, skill);
        }
        else if (IsWeak(walker))
        {
            // They pay with time where a player pays with metal.
            walker.Mend(1);
            HoldUp(walker, SecondsToMend);
            Show(board);
        }
        else
        {
            Advance(board, walker, commander);
        }
    }

    /// <summary>What lies next to a player is left to the player, unless there is nothing else.</summary>
    private List<Cell> TargetsOn(Board board, bool isPolite) =>
        board.Cells.FindAll(cell => cell.State == CellState.Event && !board.IsFoughtFor(cell)
        && (!cell.IsBoss || board.Ends - Clock.Now < SecondsForBoss)
        && !(isPolite
        && board.Walkers.Exists(other => BoardGrid.AreAdjacent(other.Position, cell.Position) && !PlayerOf(other).IsCommander)));

    private send_index_fb_mystery_use_skill? SkillFor(Board board, Walker walker)
    {
        var team = board.Walkers.Where(other => other.BattleId == 0).OrderBy(other => PlayerOf(other).IsCommander);
        var mate = walker.Profession switch
        {
            Profession.Quartermaster => team.FirstOrDefault(other => other != walker && other.StrengthOf(BoardEffect.Attack) == 0),
            Profession.Rescuer => team.FirstOrDefault(IsWeak),
            _ => null,
        };
        var cell = TargetsOn(board, isPolite: true).Find(one => one.Rule!.TakesSkillOf(walker.Profession)
            && (walker.Profession == Profession.Engineer || BoardGrid.AreAdjacent(one.Position, walker.Position)));
        return mate is null && cell is null ? null : new() { tool_id = board.Id, user_id = mate?.Id ?? 0, position = cell?.Position ?? 0 };
    }

    /// <summary>Toward the nearest event or fog.</summary>
    private void Advance(Board board, Walker walker, Player commander)
    {
        foreach (var isPolite in (bool[])[true, false])
        {
            var goals = TargetsOn(board, isPolite).Concat(board.FogNear(walker.Position)).ToList();
            Cell? GoalAt(int position) => goals.Find(cell => BoardGrid.AreAdjacent(cell.Position, position));
            switch (board.WayTo(walker.Position, position => GoalAt(position) is not null))
            {
                case [_, var next, ..]:
                    Handle(commander, new send_index_fb_mystery_go_on_walk { tool_id = board.Id, position = next });
                    return;
                case [var here]:
                    Handle(commander, new send_index_fb_mystery_rum_event { tool_id = board.Id, position = GoalAt(here)!.Position });
                    return;
            }
        }
    }
}
