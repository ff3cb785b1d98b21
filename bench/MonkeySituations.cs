using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Shots;
using Voidrim.Tables;

namespace Voidrim.Bench;

/// <summary>
/// Where the monkey's short rounds begin: after a scene of the tour, or in the ordinary world, at a step of the guide or at the first
/// main task of each kind.
/// </summary>
internal static class MonkeySituations
{
    /// <summary>How many seeds in a row share the situations between them.</summary>
    private const int Shares = 10;

    private const string Newcomer = "Newcomer";

    private static IEnumerable<Situation> All => Scenes.Playable.Select(AfterScene)
        .Concat(new_guide_config.GetList().Where(IsSeenByNewcomers).Select(AtStepOfGuide))
        .Concat(MainTasks.DistinctBy(task => task.Task_SortId).Select(AtTask));

    private static IEnumerable<task_config> MainTasks
    {
        get
        {
            for (var task = Quests.After(0); task is not null; task = Quests.After(task.Id))
            {
                yield return task;
            }
        }
    }

    public static Situation[] ShareOf(int seed)
    {
        var share = All.Where((_, index) => (index - seed) % Shares == 0).ToArray();
        new Random(seed).Shuffle(share);
        return share;
    }

    /// <param name="word">"Raid-Solo", "Raid", "Newcomer-205", "Task" or the like.</param>
    public static List<Situation> Named(string word) =>
        [.. All.Where(situation => situation.Name == word || situation.Name.StartsWith($"{word}-", StringComparison.Ordinal))];

    private static bool IsSeenByNewcomers(new_guide_config step) =>
        step is { NewGuideSortId: new_guide_config.FirstFlight or new_guide_config.FirstWorks, IsSpecialNewStep: false };

    private static Situation AfterScene(string scene) =>
        new(scene, language => Scenes.NewGame(language: language), driver => Scenes.Play(scene, driver, isPlayedOn: true));

    private static Situation AtStepOfGuide(new_guide_config wanted) => new(
        $"{Newcomer}-{wanted.Id}",
        language => new GameDriver(settings: new ServerSettings { HasGuide = true }, language: language),
        driver =>
        {
            driver.Enter();
            GameDriver.Main.openScene(WinName.City);
            driver.WaitUntil(() => GuideFollower.Shown is not null, "the guide", 20);
            driver.FollowGuide(step => step.Id >= wanted.Id);
        });

    /// <summary>
    /// With the city that the tasks before it have asked for. If the last of them was a building, its reward still waits.
    /// </summary>
    private static Situation AtTask(task_config wanted) => new(
        $"Task-{wanted.Id}",
        language => new GameDriver(settings: new ServerSettings(), language: language),
        driver =>
        {
            var level = MainTasks.TakeWhile(task => task != wanted)
                .Where(task => task is { Task_SortId: TaskSort.RaiseBuilding, Tool: BuildId.Core })
                .Select(task => task.NeedNum).DefaultIfEmpty(1).Max();
            var before = task_config.Find(wanted.FrontTaskId);
            driver.Enter();
            driver.Server.Do(world =>
            {
                var player = world.Players.Single();
                world.Module<Buildings>().Fill(player, level);
                player.Get<QuestState>().Last = (before is { Task_SortId: TaskSort.RaiseBuilding } ? before : wanted).FrontTaskId;
                if (Raiders.IsEstablished(player))
                {
                    world.Module<Cities>().Resettle(player, map_area_config.GetList().First(area => area.Area_Sort == AreaSort.Camp).Id);
                }
            });
            driver.OpenCity();
        });
}
