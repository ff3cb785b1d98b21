/*
 * Checks the folders meant for handing the game to others: their entries, the format of the
 * program, the data files and the licence texts. The folder for Linux is also started on a virtual
 * screen. The folders are looked for relative to the game program in use, and a test whose folder
 * is missing is skipped, not failed.
 */
using Voidrim.Driver;
using Xunit;

namespace Voidrim.Window.Tests;

/// <summary>The folders that ./publish has made; without them there is nothing to test.</summary>
public sealed class FriendFolderTests
{
    /// <summary>
    /// Three levels above the folder of the running program.
    /// </summary>
    private static readonly string Friends =
        Path.GetFullPath(Path.Combine(Path.GetDirectoryName(RunningGame.Program())!, "..", "..", "..", "friends"));

    /// <param name="format">What the files begin with that are made for that system and its processor.</param>
    [Theory]
    [InlineData("windows", "4D5A", "voidrim.exe", "SDL3.dll", "libHarfBuzzSharp.dll", "libSkiaSharp.dll")]
    [InlineData("macos", "CFFAEDFE0C000001", "voidrim", "libSDL3.dylib", "libHarfBuzzSharp.dylib", "libSkiaSharp.dylib")]
    [InlineData("linux", "7F454C4602010100000000000000000003003E00", "voidrim", "libSDL3.so", "libHarfBuzzSharp.so", "libSkiaSharp.so")]
    [InlineData("linux-arm", "7F454C460201010000000000000000000300B700", "voidrim", "libSDL3.so", "libHarfBuzzSharp.so", "libSkiaSharp.so")]
    public void Each_holds_the_game_and_nothing_else(string system, string format, params string[] programs)
    {
        var folder = FolderFor(system);

        // Both sides are sorted and compared whole, so a surplus file fails just as a missing one
        // does.
        Assert.Equal(
            programs.Concat(["assets", "licences", "settings.json", "tables"]).Order(),
            Directory.GetFileSystemEntries(folder).Select(Path.GetFileName).Order());
        // Twenty bytes make forty hex digits, the length of the longest formats above; the shorter
        // ones only have to match the beginning.
        Assert.StartsWith(format, Convert.ToHexString(File.ReadAllBytes(Path.Combine(folder, programs[0]))[..20]));
        foreach (var part in new[] { "assets", "tables" })
        {
            // Names are compared, not contents.
            Assert.Equal(NamesIn(Path.Combine(Path.GetDirectoryName(RunningGame.Program())!, part)), NamesIn(Path.Combine(folder, part)));
        }

        // Where the texts lie that some packages only name.
        var licences = Path.Combine(folder, "licences");
        // The name of the text follows the first ": " of a line.
        var texts = File.ReadLines(Path.Combine(licences, "README.txt")).Where(line => line.Contains(": "))
            .Select(line => line.Split(": ")[1]).ToList();
        // A README in another format would otherwise leave nothing to check.
        Assert.NotEmpty(texts);
        Assert.All(texts, text => Assert.True(File.Exists(Path.Combine(licences, text)), text));
    }

    [Fact]
    public void The_one_for_this_system_starts_the_game()
    {
        var program = Path.Combine(FolderFor("linux"), "voidrim");
        using var screen = new VirtualScreen(1600, 900);
        // Declared after the screen and so disposed before it, while the game still has a screen
        // to close on.
        using var game = new RunningGame(screen, screen.Start(program, ["--no-driver"]));

        Assert.True(game.Opens("LoginWin"), game.Log);
        Assert.Equal(0, game.Quit());
    }

    private static IEnumerable<string?> NamesIn(string folder) => Directory.GetFiles(folder).Select(Path.GetFileName).Order();

    private static string FolderFor(string system)
    {
        var folder = Path.Combine(Friends, $"voidrim-{system}");
        // Ends the test as skipped, so callers can rely on the folder being there.
        Assert.SkipUnless(Directory.Exists(folder), "./publish has not been run");
        return folder;
    }
}
