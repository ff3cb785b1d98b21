using System.Runtime.Versioning;
using Voidrim.Engine;
using Xunit;

namespace Voidrim.Engine.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("voidrim").FullName;

    private string File => Path.Combine(folder, "preferences");

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void A_folder_is_claimed_by_one_at_a_time()
    {
        using (var first = Folders.Claim(folder))
        {
            Assert.NotNull(first);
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
                Log.Warn("again");
            }

            for (var i = 0; i < 5000; i++)
            {
                Log.Warn($"{i} {new string('x', 2000)}");
            }
        }

        var repeated = System.IO.File.ReadLines(path).Where(line => line.EndsWith("again")).ToList();
        Assert.Equal(4, repeated.Count);
        Assert.Contains("1000 times", repeated[^1]);
        Assert.InRange(new FileInfo(path).Length, LogFile.MostBytes, LogFile.MostBytes + 3000);
    }

    [Fact]
    public void A_log_that_cannot_be_written_throws_nothing()
    {
        var echo = new StringWriter();
        using (new LogFile(Path.Combine(folder, "missing", "game.log"), echo))
        {
            Log.Warn("still heard");
        }

        Assert.Contains("still heard", echo.ToString());
    }

    [Fact]
    public void Preferences_cut_at_any_byte_keep_every_finished_change()
    {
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
            var finished = whole.AsSpan(0, length).Count((byte)'\n');
            using (var read = new Preferences(File))
            {
                Assert.Equal(finished switch { < 2 => 0, 2 => 7, _ => 8 }, read.GetInt("level"));
                Assert.Equal(finished is 0 or 4 ? "none" : "哈尔西恩\n\"x\"", read.GetText("name", "none"));
                read.Set("after", "the cut");
            }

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
            if (!OperatingSystem.IsWindows() && Path.GetFileName(path) == "key")
            {
                Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, System.IO.File.GetUnixFileMode(path));
            }
        }
    }

    [Fact]
    [SupportedOSPlatform("linux")]
    public void A_secret_survives_a_restart_where_the_desktop_keeps_the_key()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux desktops have such a store");
        var tool = Path.Combine(folder, "secret-tool");
        System.IO.File.WriteAllText(
            tool, $"#!/bin/sh\ncase $1 in store) cat > {folder}/desktop;; lookup) cat {folder}/desktop;; *) exit 2;; esac\n");
        System.IO.File.SetUnixFileMode(tool, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        var (path, bus) = (Environment.GetEnvironmentVariable("PATH"), Environment.GetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS"));
        try
        {
            Environment.SetEnvironmentVariable("PATH", $"{folder}:{path}");
            Environment.SetEnvironmentVariable("DBUS_SESSION_BUS_ADDRESS", "unix:path=/none");
            using (var store = new SecretStore(folder))
            {
                store.Set("PrePassword", "correct horse");
            }

            using var again = new SecretStore(folder);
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
