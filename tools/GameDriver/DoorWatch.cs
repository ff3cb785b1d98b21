using System.Reflection;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Driver;

/// <summary>
/// Tells a walk from a shortcut. On a walk all that the client does follows from the player's input and the server's messages, so it
/// happens within the game's own turns. A window that opens between two turns, a request sent there, or a change of <see cref="Common"/>
/// or of the player's record is the doing of whoever drives the game.
/// </summary>
public sealed class DoorWatch : IDisposable
{
    private static readonly Dictionary<string, string> WindowsByLogLine = GameDriver.AllWindows.ToDictionary(window => $"{window} opens");

    /// <summary>All but the dice, which a new server's seed sets anew.</summary>
    private static readonly FieldInfo[] Fields =
    [
        .. typeof(Common).GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(field => !field.IsLiteral && field.Name != nameof(Common.random)),
        .. Common.userVo.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic),
    ];

    private readonly GameDriver driver;
    private readonly HashSet<string> opened = [];
    private object?[] values = ReadFields();
    private string? shortcut;
    private bool isGamesTurn, isOverlooking;

    public DoorWatch(GameDriver driver)
    {
        this.driver = driver;
        driver.TurnChanged += ChangeTurn;
        Log.Written += Read;
        Net.Sent += NoteRequest;
    }

    /// <summary>The first shortcut that was taken; none on a walk.</summary>
    public string? Shortcut
    {
        get
        {
            CompareFields();
            return shortcut;
        }
    }

    /// <summary>The windows on the screen that the game has opened by itself; after a shortcut there are none.</summary>
    public IEnumerable<string> Reached => Shortcut is null ? opened.Where(IncClass.isShown) : [];

    /// <summary>For the shortcuts that can't be seen from here, such as a message that no module of the server has sent.</summary>
    public void NoteShortcut(string what) => shortcut ??= isOverlooking ? null : what;

    /// <summary>For the way to where a walk begins. It is no shortcut, and the windows that it opens are not reached.</summary>
    public void Overlook(Action arrive)
    {
        CompareFields();
        var wasOverlooking = isOverlooking;
        isOverlooking = true;
        arrive();
        isOverlooking = wasOverlooking;
        values = ReadFields();
    }

    public void Dispose()
    {
        driver.TurnChanged -= ChangeTurn;
        Log.Written -= Read;
        Net.Sent -= NoteRequest;
    }

    private static object?[] ReadFields() => Array.ConvertAll(Fields, field => field.GetValue(field.IsStatic ? null : Common.userVo));

    private void ChangeTurn(bool hasBegun)
    {
        isGamesTurn = hasBegun;
        if (hasBegun)
        {
            CompareFields();
        }
        else if (shortcut is null && !isOverlooking)
        {
            values = ReadFields();
        }
    }

    private void CompareFields()
    {
        if (shortcut is null && !isOverlooking)
        {
            shortcut = Fields.Zip(values, ReadFields()).Where(field => !Equals(field.Second, field.Third))
                .Select(field => $"sets {field.First.Name}").FirstOrDefault();
        }
    }

    private void Read(LogLevel level, string line)
    {
        if (isOverlooking || !WindowsByLogLine.TryGetValue(line, out var window))
        {
            return;
        }

        opened.Add(window);
        if (!isGamesTurn)
        {
            NoteShortcut($"opens {window} by a call");
        }
    }

    private void NoteRequest(ushort request, IRecord? body)
    {
        if (!isGamesTurn)
        {
            NoteShortcut($"sends request {request} by a call");
        }
    }
}
