using Voidrim.Client;
using Voidrim.Shots;

namespace Voidrim.Bench;

/// <summary>
/// What a process holds that has drawn every scene of the tour, battles among them, with one store of pictures: after one round and
/// after a second. It has the local server, like the game, but no window.
/// </summary>
internal static class TourMemory
{
    public static string Measure()
    {
        var cache = Directory.CreateTempSubdirectory();
        var pictures = Game.MakePictures(cache.FullName);
        var rounds = new List<string>();
        for (var round = 1; round <= 2; round++)
        {
            foreach (var scene in Scenes.Named(Scenes.Everything))
            {
                using var driver = Scenes.NewGame(pictures);
                Scenes.Play(scene, driver);
                driver.Picture().Dispose();
            }

            rounds.Add($"{Environment.WorkingSet / 1e6:F0} MB");
        }

        cache.Delete(recursive: true);
        return string.Join(", then ", rounds);
    }
}
