using System.Buffers;
using System.Text.Json;

namespace Voidrim.LocalServer;

/// <summary>
/// Saves a few seconds after a request, every minute for what goes on by itself, and at the end. The world stands still only while it
/// is serialized; the files are written beside it, and only if they have changed.
/// </summary>
internal sealed class Saver : IDisposable
{
    private static readonly TimeSpan BetweenSaves = TimeSpan.FromMinutes(1);

    private readonly Server server;
    private readonly Timer timer;
    private readonly Lock saving = new();
    private readonly ArrayBufferWriter<byte> scratch = new();
    private readonly Utf8JsonWriter writer;

    /// <summary>Worlds that have changed since their file was last written.</summary>
    private readonly HashSet<World> unsaved = [];

    /// <summary>Who waits for the next save. Like the worlds, it is under the server's lock.</summary>
    private readonly List<Action<bool>> waiting = [];
    private int isDue;
    private bool hasEnded;

    public Saver(Server server)
    {
        this.server = server;
        writer = new Utf8JsonWriter(scratch, new() { Encoder = States.Json.Encoder, SkipValidation = true });
        timer = new Timer(_ => Save(), null, BetweenSaves, BetweenSaves);
    }

    public bool IsAwaited => waiting.Count > 0;

    /// <summary>The last save could not be written.</summary>
    public bool IsFailing { get; private set; }

    /// <summary>Further requests do not put the save off.</summary>
    public void SaveAfterRequest()
    {
        if (Interlocked.Exchange(ref isDue, 1) == 0)
        {
            timer.Change(server.Settings.SaveDelay, BetweenSaves);
        }
    }

    public void SaveSoon()
    {
        Volatile.Write(ref isDue, 1);
        timer.Change(TimeSpan.Zero, BetweenSaves);
    }

    public void AfterSave(Action<bool> then)
    {
        if (server.Files.IsOpen)
        {
            waiting.Add(then);
            SaveSoon();
        }
        else
        {
            then(true);
        }
    }

    /// <param name="isLast">The backups are brought up to date too, and no save follows.</param>
    public void Save(bool isLast = false)
    {
        lock (saving)
        {
            if (!server.Files.IsOpen || hasEnded)
            {
                return;
            }

            hasEnded = isLast;
            Volatile.Write(ref isDue, 0);
            var (isSaved, covered) = (false, server.Do(() => waiting.Count));
            try
            {
                isSaved = Write(isLast, isPromised: covered > 0);
            }
            catch (Exception error)
            {
                // On the timer's thread it would end the process.
                server.Settings.Log($"Saving: {error}");
            }

            if (isSaved == IsFailing)
            {
                IsFailing = !isSaved;
                server.Files.Tell(IsFailing ? SaveNotice.NotSaving : SaveNotice.SavingAgain);
            }

            server.Do(() => Release(covered, isSaved));
        }
    }

    public void Dispose()
    {
        timer.Dispose();
        Save(isLast: true);
        writer.Dispose();
    }

    /// <summary>Answers those who have waited for a save. Those who have come during it wait for the next.</summary>
    private bool Release(int count, bool isSaved)
    {
        var released = waiting[..count];
        waiting.RemoveRange(0, count);
        released.ForEach(then => then(isSaved));
        return true;
    }

    /// <param name="isPromised">
    /// Somebody is told that this save holds what has happened, such as a payment: the backup must hold it too.
    /// </param>
    private bool Write(bool isLast, bool isPromised)
    {
        var (areAccountsSaved, worlds) = server.Do(() =>
        {
            unsaved.UnionWith(server.Worlds.Where(world => world.Serialize(scratch, writer) || isLast));
            return (server.Accounts.Save(), unsaved.ToDictionary(world => world, world => world.Snapshot()));
        });

        // No file may say that a player has ascended before the higher world's file holds the player.
        var twice = isLast || isPromised;
        foreach (var level in worlds.Keys.GroupBy(world => world.Civilization).OrderByDescending(level => level.Key))
        {
            unsaved.ExceptWith(level.Where(world => server.Files.Save($"world-{world.Id}", worlds[world].WriteTo, twice)));
            if (unsaved.Overlaps(level))
            {
                break;
            }
        }

        return unsaved.Count == 0 && areAccountsSaved;
    }
}
