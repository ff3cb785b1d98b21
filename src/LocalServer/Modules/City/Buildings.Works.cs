using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The works under way in a city: their builders, their timers and their end.</summary>
public sealed partial class Buildings
{
    internal static IEnumerable<(BuildingState Building, TowerState? Tower, Work Work)> Works(Player player)
    {
        foreach (var building in player.Get<CityState>().Buildings)
        {
            if (building.Work is not null)
            {
                yield return (building, null, building.Work);
            }

            foreach (var tower in building.Towers.Where(tower => tower.Work is not null))
            {
                yield return (building, tower, tower.Work!);
            }
        }
    }

    internal static (BuildingState Building, TowerState? Tower, Work Work) Find(Player player, long id) =>
        Works(player).FirstOrDefault(entry => entry.Work.Id == id) is { Work: not null } found ? found : throw new Refusal(Say.TargetGone);

    internal static void FindLine(Player player)
    {
        if (Works(player).Count(entry => entry.Tower is not null || !IsDefence(entry.Building)) >= player.Info.now_build_line)
        {
            throw new Refusal(Say.BuildersBusy);
        }
    }

    /// <summary>Starts the timer of a work. The caller stores the work in its building or tower.</summary>
    internal Work Begin(Player player, int seconds)
    {
        var work = new Work { Id = ++World.Get<WorkIds>().Last, Seconds = seconds, Ends = Clock.Now + seconds };
        World.Plan(work.Ends, new WorkEnds(player.Id, work.Id));
        return work;
    }

    /// <summary>Takes time off a work, which may finish it.</summary>
    internal void Shorten(Player player, long id, long seconds)
    {
        var (building, tower, work) = Find(player, id);
        work.Ends -= (int)Math.Min(work.Ends, seconds);
        if (work.Ends <= Clock.Now)
        {
            Finish(player, building, tower);
        }
        else
        {
            World.Plan(work.Ends, new WorkEnds(player.Id, work.Id));
            Tell(player, building);
        }
    }

    /// <summary>The work may have been cancelled or sped up meanwhile.</summary>
    internal void OnTime(WorkEnds timer)
    {
        var player = World.Find(timer.PlayerId)!;
        if (Works(player).FirstOrDefault(entry => entry.Work.Id == timer.WorkId) is (var building, var tower, { } work)
            && work.Ends <= Clock.Time)
        {
            Finish(player, building, tower);
        }
    }

    private void Finish(Player player, BuildingState building, TowerState? tower)
    {
        if (tower is not null)
        {
            tower.Work = null;
            World.Module<Raiders>().Provoke(player);
        }
        else
        {
            // Production starts with level 1; an upgrade keeps the time that has gathered.
            building.Work = null;
            building.Since = building.Level == 0 ? Clock.Now : building.Since;
            building.Level++;
            SetStores(player);
            player.Did(TaskSort.RaiseBuilding, build_config.GetObj(building.Id).BuildSortId);
        }

        // Unbuilt sites are sent too: the new level may have unlocked them.
        player.LogType = Reason.Silent;
        var changed = player.Get<CityState>().Buildings.FindAll(other => other == building || other.Level == 0);
        OpenDefences(player);
        Tell(player, [.. changed]);
        World.Module<Features>().Open(player);
        if (building.Id == BuildId.Core && World.Module<StarSystems>().CityOf(player) is { } city)
        {
            World.Module<StarSystems>().Put(city);
        }
    }
}
