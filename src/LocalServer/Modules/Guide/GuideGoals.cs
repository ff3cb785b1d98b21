/*
 * Decides whether a player has reached what a guide step waits for, by matching the step's
 * FunctionName against the player's current state. It keeps no progress of its own, and a name
 * outside the switch counts as not reached.
 */
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What the guide's lessons and waiting steps are after, by the names that its table uses.</summary>
internal static class GuideGoals
{
    internal const string Engaged = "Engaged", CentreOrdered = "CentreOrdered", CentreRaised = "CentreRaised";

    /// <summary>
    /// Compared by &gt;= with the last task, so a later task satisfies the goal too.
    /// </summary>
    private const int HarvestTask = 1001, CentreTask = 1002;

    internal static bool IsReached(Player player, new_guide_config step) => step.FunctionName switch
    {
        Engaged => player.World.Module<FirstFlight>().IsEngaged(player),
        "Fought" => player.Get<GuideState>().HasFought,
        "Harvested" => Goals.HasDone(player, TaskSort.Harvest),
        "HarvestPaid" => player.Get<QuestState>().Last >= HarvestTask,
        CentreOrdered => IsRaised(player) || Buildings.Works(player).Any(),
        CentreRaised => IsRaised(player),
        "CentrePaid" => player.Get<QuestState>().Last >= CentreTask,
        "ShipBuilt" => Goals.HasDone(player, TaskSort.BuildShip),
        "Recruited" => Goals.HasDone(player, TaskSort.Recruit),
        "Boarded" => player.Get<Hangar>().Captains.TrueForAll(captain => captain.ShipId > 0),
        "FleetSent" => Goals.HasDone(player, TaskSort.Win)
            || player.Get<Hangar>().Fleets.Exists(fleet => fleet.CaptainState != HeroState.Free),
        _ => false,
    };

    /// <summary>
    /// Level 1 does not count; CentreOrdered asks this too, so it stays reached when no work is
    /// running.
    /// </summary>
    private static bool IsRaised(Player player) => Buildings.LevelOf(player, BuildSort.Core) > 1;
}
