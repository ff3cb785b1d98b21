using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Shots;
using Voidrim.Tables;

namespace Voidrim.Bench;

/// <summary>Where the monkey's short rounds begin: after a scene of the tour, or as a newcomer whom the guide leads through the ordinary world.</summary>
internal static class MonkeySituations
{
    /// <summary>So many seeds in a row share the situations between them.</summary>
    private const int Shares = 10;

    private const string Newcomer = "Newcomer";

    private static IEnumerable<Situation> All => Scenes.Playable.Select(AfterScene)
        .Concat(new_guide_config.GetList().Where(IsSeenByNewcomers).Select(AtStepOfGuide));

    public static Situation[] ShareOf(int seed)
    {
        var share = All.Where((_, index) => (index - seed) % Shares == 0).ToArray();
        new Random(seed).Shuffle(share);
        return share;
    }

    /// <param name="word">"Raid-Solo", "Raid", "Newcomer-205" or "Newcomer".</param>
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
}
