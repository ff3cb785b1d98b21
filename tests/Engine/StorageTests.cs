/*
 * Checks what the engine keeps on disk: the claim on a folder, the log, the preferences and the
 * secrets. The tests write through one object, dispose of it, often damage its files by hand, and
 * then open a second object on the same folder to see what has survived. Disposing comes first,
 * since the next object has to start from the files alone. xUnit makes a new instance for each
 * test case, so each has a temporary folder of its own, deleted at the end.
 */
using System.Runtime.Versioning;
using Xunit;

namespace Voidrim.Engine.Tests;

public sealed class StorageTests : IDisposable
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite;

    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;

    /// <summary>
    /// This name hides System.IO.File within the class, which is why the static methods are called
    /// by their full name.
    /// </summary>
    private string File => Path.Combine(folder, "preferences");

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_folder_is_claimed_by_one_at_a_time()
    {
        using (var first = Folders.Claim(folder))
        {
            Assert.NotNull(first);
            // A folder already taken gives null and no exception, and disposing of the claim frees
            // it for the next.
            Assert.Null(Folders.Claim(folder));
        }

        using var next = Folders.Claim(folder);
        Assert.NotNull(next);
    }

    [Fact]
    public void The_log_counts_what_repeats_and_stops_at_its_limit()
    {
        var path = Path.Combine(folder, "game.log");
        using (new LogFile(path))
        {
            for (var i = 0; i < 5000; i++)
            {
                // Log is static and writes to the LogFile that is open at the time, so no
                // reference to it is needed.
                Log.Warn("again");
            }

            for (var i = 0; i < 5000; i++)
            {
                Log.Warn($"{i} {new string('x', 2000)}");
            }
        }

        var repeated = System.IO.File.ReadLines(path).Where(line => line.EndsWith("again")).ToList();
        // Four lines for 5000 repeats fit one at the 1st, 10th, 100th and 1000th time; the next
        // step, 10,000, is not reached.
        Assert.Equal(4, repeated.Count);
        Assert.Contains("1000 times", repeated[^1]);
        // The second loop offers about 10 million letters. The line that crosses the limit may
        // still be written whole, and with some 2000 letters to a line the file may end up to 3000
        // bytes above it.
        Assert.InRange(new FileInfo(path).Length, LogFile.MostBytes, LogFile.MostBytes + 3000);
    }

    [Fact]
    public void A_log_that_cannot_be_written_throws_nothing()
    {
        var echo = new StringWriter();
        // The folder "missing" does not exist, so the file cannot be opened, yet the echo must
        // still get the line.
        using (new LogFile(Path.Combine(folder, "missing", "game.log"), echo))
        {
            Log.Warn("still heard");
        }

        Assert.Contains("still heard", echo.ToString());
    }

    [Fact]
    public void Preferences_cut_at_any_byte_keep_every_finished_change()
    {
        // Four changes make four lines, so the number of line ends in a cut file tells how many
        // changes were finished. The line break within the name must not be written as a bare one,
        // or this count would be wrong.
        using (var written = new Preferences(File))
        {
            written.Set("name", "哈尔西恩\n\"x\"");
            written.Set("level", 7);
            written.Set("level", 8);
            written.Remove("name");
        }

        var whole = System.IO.File.ReadAllBytes(File);
        for (var length = 0; length <= whole.Length; length++)
        {
            System.IO.File.WriteAllBytes(File, whole[..length]);
            // With the backup in place the lost changes could come back from there, and the cut
            // file would not be tested on its own.
            System.IO.File.Delete(File + ".backup");
            var finished = whole.AsSpan(0, length).Count((byte)'\n');
            using (var read = new Preferences(File))
            {
                // The level is set by the second and third lines: one line end gives 0, two give
                // 7, three or four give 8. The name comes with the first line and goes with the
                // fourth.
                Assert.Equal(finished switch { < 2 => 0, 2 => 7, _ => 8 }, read.GetInt("level"));
                Assert.Equal(finished is 0 or 4 ? "none" : "哈尔西恩\n\"x\"", read.GetText("name", "none"));
                read.Set("after", "the cut");
            }

            // A new change must not be glued to the half line left by the cut, or it would be lost
            // at this second opening.
            using var again = new Preferences(File);
            Assert.Equal("the cut", again.GetText("after"));
        }
    }

    [Fact]
    public void Preferences_changed_thousands_of_times_stay_small()
    {
        for (var run = 0; run < 2; run++)
        {
            using var store = new Preferences(File);
            for (var i = 0; i < 3000; i++)
            {
                store.Set("counter", i + 1);
            }
        }

        using var last = new Preferences(File);
        Assert.Equal(3000, last.GetInt("counter"));
        // A line kept for each of the 6000 changes would take far more than 100 bytes, so outdated
        // ones have to be cleared away.
        Assert.True(new FileInfo(File).Length < 100);
    }

    [Fact]
    public void A_secret_survives_a_restart_and_stands_nowhere_in_the_clear()
    {
        using (var store = new SecretStore(folder))
        {
            store.Set("PrePassword", "correct horse");
        }

        using var again = new SecretStore(folder);
        Assert.Equal("correct horse", again.Get("PrePassword"));
        Assert.Equal("", again.Get("other"));
        foreach (var path in Directory.GetFiles(folder))
        {
            // The store has its own file open.
            using var reader = new StreamReader(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            Assert.DoesNotContain("horse", reader.ReadToEnd());
        }
    }

    [Theory]
    [InlineData("")]
    [InlineData("[\"first\",\"1\"}\n[\"second\",\"2\"]\n")]
    [InlineData("[null,\"x\"]\n[\"first\",\"1\"]\n[\"second\",\"2\"]\n")]
    public void Damaged_preferences_are_set_aside_and_made_whole_by_their_backup(string damaged)
    {
        using (var written = new Preferences(File))
        {
            written.Set("first", 1);
            written.Set("second", 2);
        }

        System.IO.File.WriteAllText(File, damaged);
        using (var read = new Preferences(File))
        {
            Assert.Equal((1, 2), (read.GetInt("first"), read.GetInt("second")));
            // An empty file is filled from the backup as well, but does not count as damaged.
            Assert.Equal(damaged.Length > 0, read.WasDamaged);
        }

        Assert.Equal(damaged, damaged.Length > 0 ? System.IO.File.ReadAllText(File + ".broken-1") : "");
        using var again = new Preferences(File);
        // Opened once more, the file is whole: the repair was written back and not just held in
        // memory.
        Assert.Equal((1, 2, false), (again.GetInt("first"), again.GetInt("second"), again.WasDamaged));
    }

    [Fact]
    public void A_damaged_letter_of_a_secret_costs_nothing()
    {
        using (var store = new SecretStore(folder))
        {
            store.Set("PrePassword", "correct horse");
        }

        var path = Path.Combine(folder, "secrets");
        var sealedText = System.IO.File.ReadAllText(path);
        // The letter must differ from the one that stands there, or nothing would be damaged.
        var letter = sealedText[40] == 'x' ? 'y' : 'x';
        System.IO.File.WriteAllText(path, $"{sealedText[..40]}{letter}{sealedText[41..]}");

        using var again = new SecretStore(folder);
        Assert.Equal("correct horse", again.Get("PrePassword"));
        Assert.True(again.WereDamaged);
    }

    [Fact]
    public void Preferences_of_earlier_versions_are_read()
    {
        // A line with a name and a value sets it, and a line with a name alone removes it, so
        // "first" ends as 0.
        System.IO.File.WriteAllText(File, "[\"first\",\"1\"]\n[\"second\",\"2\"]\n[\"first\"]\n");

        using var read = new Preferences(File);
        Assert.Equal((0, 2, false), (read.GetInt("first"), read.GetInt("second"), read.WasDamaged));
    }

    [Theory]
    [InlineData("key", true)]
    [InlineData("key key.backup", false)]
    [InlineData("secrets", true)]
    public void Emptied_files_cost_no_secret_while_one_copy_is_whole(string emptied, bool isKept)
    {
        using (var store = new SecretStore(folder))
        {
            store.Set("PrePassword", "correct horse");
        }

        foreach (var path in emptied.Split(' ').Select(name => Path.Combine(folder, name)))
        {
            // Deleting first gives the new file the usual permissions of the system; writing over
            // the old one would keep its narrow ones.
            System.IO.File.Delete(path);
            System.IO.File.WriteAllText(path, "");
        }

        if (!OperatingSystem.IsWindows())
        {
            // As a copy from elsewhere may be.
            System.IO.File.SetUnixFileMode(Path.Combine(folder, "secrets"), OwnerOnly | UnixFileMode.OtherRead);
        }

        using var again = new SecretStore(folder);
        var isLost = false;
        // The handler is added after the constructor has run, so a loss has to be told later, when
        // the secret is asked for.
        again.Lost += () => isLost = true;
        Assert.Equal(isKept ? "correct horse" : "", again.Get("PrePassword"));
        Assert.Equal(!isKept, isLost);
        Assert.Equal(!isKept, System.IO.File.Exists(Path.Combine(folder, "secrets.broken-1")));
        Assert.All(Directory.GetFiles(folder), path => Assert.True(OperatingSystem.IsWindows()
            || System.IO.File.GetUnixFileMode(path) == OwnerOnly, $"Others can read {path}"));
        // Even after a loss the store must go on working with a new key.
        again.Set("PrePassword", "new horse");
        Assert.Equal("new horse", again.Get("PrePassword"));
    }

    [Theory]
    [SupportedOSPlatform("linux")]
    [InlineData("echo locked >&2; exit 1")]
    [InlineData("exit 1")]
    [InlineData("sleep 5")]
    public void A_secret_outlives_a_start_at_which_the_desktop_does_not_give_its_key(string refusal)
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux desktops have such a store");
        var tool = Path.Combine(folder, "secret-tool");
        System.IO.File.WriteAllText(tool, $$"""
            #!/bin/sh
            [ ! -e {{folder}}/refuses ] || { {{refusal}}; }
            case $1 in store) cat > {{folder}}/desktop;; lookup) [ -e {{folder}}/desktop ] && cat {{folder}}/desktop;; *) exit 2;; esac
            """);
        System.IO.File.SetUnixFileMode(tool, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        var (path, bus) = (Environment.GetEnvironmentVariable("PATH"), Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS"));
        try
        {
            // The folder goes first in PATH so that this script is found before a real
            // secret-tool. Both variables belong to the whole process and are put back in the
            // finally block.
            Environment.SetEnvironmentVariable("PATH", $"{folder}:{path}");
            Environment.SetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS", "unix:path=/none");
            using (var store = new SecretStore(folder))
            {
                store.Set("PrePassword", "correct horse");
            }

            System.IO.File.WriteAllText(Path.Combine(folder, "refuses"), "");
            using (var store = new SecretStore(folder))
            {
                var told = 0;
                store.Locked += () => told++;
                Assert.Equal("", store.Get("PrePassword"));
                store.Set("PrePassword", "for now");
                // Three calls on a locked store tell of it once, and what is set meanwhile can be
                // read back.
                Assert.Equal(("for now", 1), (store.Get("PrePassword"), told));
            }

            System.IO.File.Delete(Path.Combine(folder, "refuses"));
            using var again = new SecretStore(folder);
            // "for now" must not have replaced the secret on disk, which only the desktop's key
            // can open.
            Assert.Equal("correct horse", again.Get("PrePassword"));
            Assert.False(System.IO.File.Exists(Path.Combine(folder, "key")));
        }
        finally
        {
            Environment.SetEnvironmentVariable("PATH", path);
            Environment.SetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS", bus);
        }
    }
}
