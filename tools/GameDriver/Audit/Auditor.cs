using System.Reflection;
using Voidrim.Client;
using Voidrim.LocalServer;

namespace Voidrim.Driver;

/// <summary>Marks a rule of the <see cref="Auditor"/>, with what a player would say if it were broken.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class ComplaintAttribute(string words) : Attribute
{
    public string Words => words;
}

/// <summary>
/// Asks the running game, again and again, whether the world still holds together. A rule is a method with a
/// <see cref="ComplaintAttribute"/> in one of this class's files: it gets the player who is logged in, and returns a line for each thing
/// that is wrong. It runs in every played test, so it only compares what is there and asks nothing that takes long.
/// </summary>
public sealed partial class Auditor(GameDriver driver)
{
    private const double SecondsBetweenLooks = 1;

    private static readonly List<(string Complaint, Func<Player, IEnumerable<string>> FindFaults)> Rules =
    [
        .. from method in typeof(Auditor).GetMethods(BindingFlags.Static | BindingFlags.NonPublic)
        let complaint = method.GetCustomAttribute<ComplaintAttribute>()
        where complaint is not null
        select (complaint.Words, method.CreateDelegate<Func<Player, IEnumerable<string>>>()),
    ];

    private double nextLook;

    /// <summary>For tests that put the world into a state which no play leads to.</summary>
    public bool Rests { get; set; }

    /// <summary>Throws the first complaint. The server must be at rest, and the game must have taken in all that it was told.</summary>
    internal void LookNowAndThen()
    {
        if (Rests || driver.Stage.Clock.Now < nextLook || Common.userId == 0 || Net.HasWaiting)
        {
            return;
        }

        nextLook = driver.Stage.Clock.Now + SecondsBetweenLooks;
        driver.Server.Do(
            world =>
            {
                if (world.Resident(Common.userId) is { } me)
                {
                    Look(me);
                }
            },
            Common.serverId);
    }

    private static void Look(Player me)
    {
        foreach (var (complaint, findFaults) in Rules)
        {
            if (findFaults(me).ToList() is [_, ..] faults)
            {
                throw new DriverException(string.Join(
                    Environment.NewLine,
                    [$"A player would complain: \"{complaint}\"", .. faults, "Fleets that have left the map lately:",
                        .. me.World.Module<StarSystems>().FleetsGone]));
            }
        }
    }
}
