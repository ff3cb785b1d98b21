using System.Reflection;
using Voidrim.Client;
using Voidrim.LocalServer;

namespace Voidrim.Driver;

/// <summary>Marks a rule of the <see cref="Auditor"/>, with what a player would say if it were broken.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ComplaintAttribute(string words) : Attribute
{
    public string Words => words;

    /// <summary>Seconds for which the game may lag behind the truth, while gains fly in, say.</summary>
    public double Patience { get; init; }
}

/// <summary>
/// Asks the running game, again and again, whether the world still holds together. A rule is a method with a
/// <see cref="ComplaintAttribute"/> in one of this class's files: it gets the player who is logged in, and returns a line for each thing
/// that is wrong. It runs in every played test, so it only compares what is there and asks nothing that takes long.
/// </summary>
public sealed partial class Auditor : IDisposable
{
    private const double SecondsBetweenLooks = 1;

    private readonly GameDriver driver;
    private readonly List<(ComplaintAttribute Complaint, Func<Player, IEnumerable<string>> FindFaults)> rules;

    /// <summary>By fault: when it was first seen, if it is there still.</summary>
    private Dictionary<string, double> seen = [];

    private double nextLook;

    /// <summary>Who was logged in at the last look.</summary>
    private Player? lastMe;

    /// <summary>The test itself has changed the world since the last look, so the server may not have counted everything anew.</summary>
    private bool isArranged;

    private int changesByTest;

    public Auditor(GameDriver driver)
    {
        this.driver = driver;
        driver.TurnChanged += hasBegun => isGamesTurn = hasBegun;
        driver.Answered += Note;
        Net.Sent += NoteSender;
        rules =
        [
            .. from method in typeof(Auditor).GetMethods(BindingFlags.Static | BindingFlags.Instance | BindingFlags.NonPublic)
               let complaint = method.GetCustomAttribute<ComplaintAttribute>()
               where complaint is not null
               select (complaint, method.CreateDelegate<Func<Player, IEnumerable<string>>>(method.IsStatic ? null : this)),
        ];
    }

    /// <summary>For tests that put the world into a state which no play leads to.</summary>
    public bool Rests { get; set; }

    /// <summary>For players who press on before prices have come to rest: only those in crystals must have been told.</summary>
    public bool IsHurried { get; set; }

    public void Dispose() => Net.Sent -= NoteSender;

    /// <summary>Throws the first complaint. The server must be at rest, and the game must have taken in all that it was told.</summary>
    internal void LookNowAndThen()
    {
        ReadScreen();
        if (Rests || driver.Stage.Clock.Now < nextLook || Common.userVo.user_id == 0 || !Net.IsConnected || Net.HasWaiting)
        {
            return;
        }

        nextLook = driver.Stage.Clock.Now + SecondsBetweenLooks;
        isArranged |= driver.Server.Visits != changesByTest;
        driver.Server.Do(
            world =>
            {
                if (world.Resident(Common.userId) is { IsOnline: true } me)
                {
                    Look(me);
                }
            },
            Common.serverId);
        changesByTest = driver.Server.Visits;
    }

    private void Look(Player me)
    {
        var (now, before) = (driver.Stage.Clock.Now, seen);
        seen = [];
        lately = [.. steps];
        steps.Clear();
        foreach (var (complaint, findFaults) in rules)
        {
            var faults = findFaults(me).ToList();
            faults.ForEach(fault => seen[fault] = before.GetValueOrDefault(fault, now));
            if (faults.Exists(fault => now - seen[fault] >= complaint.Patience))
            {
                throw new DriverException(string.Join(
                    Environment.NewLine,
                    [$"A player would complain: \"{complaint.Words}\"", .. faults, "Fleets that have left the map lately:",
                        .. me.World.Module<StarSystems>().FleetsGone]));
            }
        }

        lastMe = me;
        isArranged = false;
    }
}
