using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>
/// How the monkey's long rounds begin. Each seed keeps to one build of the game, so that it tries all of it in that build.
/// </summary>
internal static class Playground
{
    private const int RoundsBetweenLogins = 4, RoundsBetweenPoverty = 5;

    private static readonly string[] Builds =
    [
        "config.json", "config.json", "config.store.json", "config.ios.json", "config.test.json", "config.android.json", "config.cn.json",
        "config.channel.json", "config.ios-cn.json", "config.jp.json",
    ];

    public static string BuildOf(int seed) => Builds[(uint)seed % Builds.Length];

    public static bool BeginsAtLogin(int round) => round % RoundsBetweenLogins == RoundsBetweenLogins - 1;

    /// <summary>Every other login is that of the very first start, with its film.</summary>
    public static bool IsFirstStart(int round) => round % (2 * RoundsBetweenLogins) == RoundsBetweenLogins - 1;

    public static GameDriver NewGame(int seed, int round, string language) =>
        new(settings: ServerSettings.Playground, language: language, startUpFile: BuildOf(seed), hasSeenFilm: !IsFirstStart(round));

    /// <summary>Much happens only in some kinds of star system, so in every other round the city stands away from home.</summary>
    public static void Enter(GameDriver driver, int round, Random random)
    {
        driver.Enter();
        if (round % 2 == 0 && round > 0)
        {
            var kinds = map_area_config.GetList().Where(area => !area.IsExile).GroupBy(area => area.Area_Sort).ToList();
            var areas = kinds[random.Next(kinds.Count)].ToList();
            driver.Server.Do(world => world.Module<Cities>().Resettle(Me(world), areas[random.Next(areas.Count)].Id));
        }

        driver.OpenCity();
        if (round % RoundsBetweenPoverty == 1)
        {
            driver.Server.Do(Impoverish);
        }
    }

    private static Player Me(World world) => world.Players.Single(player => player.Id == Common.userId);

    /// <summary>With full stores nothing is ever refused.</summary>
    private static void Impoverish(World world)
    {
        var user = Me(world).Info;
        user.money = 0;
        user.game_money = 0;
        user.metal = 0;
        user.particle = 0;
    }
}
