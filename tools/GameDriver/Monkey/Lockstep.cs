using Voidrim.Client;
using Voidrim.Protocol;

namespace Voidrim.Driver;

/// <summary>
/// Takes chance out of a game, so that it can be played again. The driver waits for the server only between frames; here each request is
/// answered before the game goes on. Else the threads would decide whether its reply is handled in the same frame or the next, and
/// whether it is made before or after the line is cut or time is skipped.
/// </summary>
internal sealed class Lockstep : IDisposable
{
    private readonly GameDriver driver;
    private readonly Action<string>? trace;

    public Lockstep(GameDriver driver, int seed, Action<string>? trace)
    {
        this.driver = driver;
        this.trace = trace;
        Common.random = new(seed);
        Net.Sent += AwaitAnswer;
        BackEnd.Asked += driver.WaitForServer;
    }

    public void Dispose()
    {
        Net.Sent -= AwaitAnswer;
        BackEnd.Asked -= driver.WaitForServer;
    }

    private void AwaitAnswer(ushort request, IRecord? body)
    {
        driver.WaitForServer();
        trace?.Invoke($"    request {request} at {driver.Stage.Clock.Now:F3} s, {Net.socketVo?.Traffic.Received} messages so far");
    }
}
