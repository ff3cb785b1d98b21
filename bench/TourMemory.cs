using Voidrim.Client;
using Voidrim.Engine;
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
                Draw(scene, pictures);

                // Each scene leaves a whole stage behind, of which the game has only one.
                GC.Collect();
                GC.WaitForPendingFinalizers();
            }

            rounds.Add($"{Environment.WorkingSet / 1e6:F0} MB");
        }

        cache.Delete(recursive: true);
        return string.Join(", then ", rounds);
    }

    private static void Draw(string scene, PictureStore pictures)
    {
        using var driver = Scenes.NewGame(pictures);
        Scenes.Play(scene, driver);

        // Pictures over the budget are given up in the frame after a second drawing.
        for (var drawing = 0; drawing < 2; drawing++)
        {
            driver.Picture().Dispose();
            driver.Frame();
        }
    }
}
