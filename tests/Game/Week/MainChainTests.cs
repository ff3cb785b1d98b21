/*
 * Walks the main chain from its first task to its last in one call on the server, and fails at the
 * first task that comes too early. CanDo compares most kinds of task with the tables and the
 * city's levels, but it really raises buildings and moves the city, so each task is judged by what
 * those before it have left. The order of the chain is therefore part of what is tested.
 */
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The whole main chain on the server, with a city that has only what earlier tasks have asked for.</summary>
public sealed class MainChainTests : IDisposable
{
    /// <summary>No step may cost more than the city makes in so many hours.</summary>
    private const int MostHoursOfOutput = 14 * 24;

    private readonly GameDriver driver = new(settings: new());

    public void Dispose() => driver.Dispose();

    [Fact]
    public void Each_task_can_be_done_with_what_those_before_it_have_built()
    {
        driver.Enter();
        driver.Server.Do(world =>
        {
            var (me, count) = (world.Find(Common.userId)!, 0);
            for (var task = Quests.After(0); task is not null; task = Quests.After(task.Id), count++)
            {
                // CanDo changes the player, so it runs only once the feature is known to be open.
                Assert.True(Features.IsOpen(me, task) && CanDo(me, task), $"Task {task.Id} comes too early");
            }

            // Each task but the first names one before it, hence the 1: with three such rows the
            // walk must count four. A task that the chain passes by makes the numbers differ.
            Assert.Equal(task_config.OfType(TaskType.Main).Count(task => task.FrontTaskId > 0) + 1, count);
            // No row for the next level means that the chain has raised the core to its highest.
            Assert.Null(build_up_config.Of(BuildSort.Core, Buildings.LevelOf(me, BuildSort.Core) + 1));
        });
    }

    private static bool CanDo(Player me, task_config task)
    {
        switch (task.Task_SortId)
        {
            case TaskSort.RaiseBuilding:
                Raise(me, task);
                return true;
            // Must stand before the general case. Later tasks of this sort are judged by the
            // resources of the area he lives in, so the move matters to them.
            case TaskSort.Defeat when task.Tool == MapResId.GateWarden:
                me.World.Module<Cities>().Resettle(me, map_area_config.GetList().First(area => area.Area_Sort == AreaSort.Camp).Id);
                return true;
            case TaskSort.Defeat:
                return map_area_config.GetObj(me.Info.my_area_id).Resources.Contains(task.Tool);
            // Without a certain ship to build, the task falls to the default and passes.
            case TaskSort.BuildShip when task.Tool > 0:
                return rig_config.GetObj(task.Tool).BuildLv <= Buildings.LevelOf(me, BuildId.RigFactroy);
            case TaskSort.PlaceTower:
                return task.NeedNum <= build_up_config.Of(BuildSort.CityDef, Buildings.LevelOf(me, BuildSort.CityDef))!.EffNum2;
            case TaskSort.WinStory:
                var level = new StoryLevel(story_battle_config.GetObj(task.Tool), IsElite: false);
                return level.BuildingLevel <= Buildings.LevelOf(me, BuildSort.Story);
            case TaskSort.FreeTown:
                return task.NeedNum <= expedition_config.Towns.Length;
            default:
                return true;
        }
    }

    /// <summary>Step by step, each paid from full stores; the server refuses what is not allowed yet.</summary>
    private static void Raise(Player me, task_config task)
    {
        var (buildings, info) = (me.World.Module<Buildings>(), me.Info);
        if (task.NeedNum > info.civilization_max_build_lv)
        {
            // Only a task of this name may go past the highest level allowed so far; any other
            // that needs more is a fault of the chain.
            Assert.StartsWith("Stellar Age", task.StrInfo, StringComparison.Ordinal);
            info.civilization_max_build_lv = user_up_civilization_config.Of(1)!.Build_Max;
        }

        // Reads the level anew at each step, so the allowance grows with the city: at 100 an hour
        // it is 336 * 100 = 33,600.
        int Output(int kind) => MostHoursOfOutput * build_up_config.Of(kind, Buildings.LevelOf(me, kind))!.EffNum1;
        while (Buildings.LevelOf(me, task.Tool) < task.NeedNum)
        {
            info.game_money = Output(BuildSort.Core);
            // Capped by the store as well, so a step that costs more than the store holds is
            // refused too.
            info.metal = Math.Min(info.metal_max, Output(BuildSort.Metal));
            info.particle = Math.Min(info.particle_max, Output(BuildSort.Particle));
            // Handle begins the work and Shorten ends it at once, so that the loop sees the new
            // level. The exception is caught to name the task and level in the message.
            var refusal = Record.Exception(() =>
                buildings.Shorten(me, buildings.Handle(me, new send_build_up { build_id = (short)task.Tool }).mission_id, int.MaxValue));
            var reason = refusal is Refusal { Text: var text } ? IncClass.Inter(text) : $"{refusal}";
            Assert.True(refusal is null, $"Task {task.Id}: {reason} at level {Buildings.LevelOf(me, task.Tool)}");
        }
    }
}
