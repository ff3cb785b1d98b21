using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// A request that a window repeats when a time has run out or a reply says "not yet". Only one of them waits at a time, and a pause
/// lies between two: a server whose time is always over would otherwise be asked as fast as the network allows.
/// </summary>
public sealed class Poll(Component owner, Action ask, double pause = 3)
{
    private double askedAt = double.NegativeInfinity;

    /// <summary>Asks at once, in place of the request that waits: for the first look, and for what the player has clicked.</summary>
    public void Now()
    {
        Cancel();
        askedAt = owner.Stage.Clock.Now;
        ask();
    }

    /// <summary>Asks as soon as the pause since the last request is over.</summary>
    public void Again() => After(0);

    /// <summary>Asks after some seconds, unless a request waits already.</summary>
    public void After(double seconds)
    {
        if (!owner.IsPending(Now))
        {
            owner.Later(Math.Max(seconds, askedAt + pause - owner.Stage.Clock.Now), Now);
        }
    }

    public void Cancel() => owner.Cancel(Now);
}
