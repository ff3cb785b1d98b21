using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Writes on its label how long it still takes until a moment of the server's clock.</summary>
public sealed class Countdown : Component
{
    private Label label = null!;
    private int end;
    private int left = -1;

    /// <summary>For what runs out: "Expires in 1d 02:03:04".</summary>
    public static string WriteExpiry(int seconds) => IncClass.Inter(6288, IncClass.secondToDayTime(seconds));

    /// <summary>How the time looks; by default "1d 02:03:04".</summary>
    public Func<int, string> Write { get; set; } = static seconds => IncClass.secondToDayTime(seconds);

    /// <summary>Called once when the time is over.</summary>
    public Action? Ended { get; set; }

    /// <summary>Seconds that are left; 0 when it is over.</summary>
    public int Left => Math.Max(0, end - Common.userVo.system_time);

    /// <param name="time">In seconds of the server; 0 to stop and show nothing.</param>
    public void Until(int time)
    {
        (end, left) = (time, -1);
        if (time == 0)
        {
            label.Text = "";
            return;
        }

        Show(Left);
    }

    protected override void OnCreate() => label = Node.GetOrAdd<Label>();

    protected override void OnFrame()
    {
        if (end > 0 && Left != left)
        {
            Show(Left);
        }
    }

    private void Show(int seconds)
    {
        left = seconds;
        label.Text = Write(seconds);
        if (seconds == 0)
        {
            end = 0;
            Ended?.Invoke();
        }
    }
}
