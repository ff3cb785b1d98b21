using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Writes on its label how long it still takes until a moment of the server's clock, and fills a bar meanwhile.</summary>
public sealed class Countdown : Component
{
    /// <summary>Stands for a time that does not run.</summary>
    public const string NoTime = "--:--:--";

    private Label label = null!;
    private int end;
    private int total;
    private int left;

    /// <summary>For what runs out: "Expires in 1d 02:03:04".</summary>
    public static string WriteExpiry(int seconds) => IncClass.Inter(Say.ExpiresIn, IncClass.secondToDayTime(seconds));

    /// <summary>How the time looks; by default "26:03:04".</summary>
    public Func<int, string> Write { get; set; } = IncClass.secondToTime;

    /// <summary>Shows how much of the whole time has passed.</summary>
    public ProgressBar? Bar { get; set; }

    /// <summary>Gets the seconds that are left, at the start and then once a second: for a price that falls with them.</summary>
    public Action<int>? Tick { get; set; }

    /// <summary>Called once, in the first frame in which the time is over and the label is shown.</summary>
    public Action? Ended { get; set; }

    /// <summary>Seconds that are left; 0 when it is over.</summary>
    public int Left => Math.Max(0, end - Common.userVo.system_time);

    /// <param name="time">In seconds of the server; 0 to stop and show nothing.</param>
    /// <param name="total">Seconds from beginning to end, for the bar.</param>
    public void Until(int time, int total = 0)
    {
        end = time;
        this.total = Math.Max(total, Left);
        if (time == 0)
        {
            label.Text = "";
            return;
        }

        Show();
    }

    /// <summary>The same for a time that is told as the seconds that are left.</summary>
    public void For(int seconds, int total = 0) => Until(Common.userVo.system_time + seconds, total);

    protected override void OnCreate() => label = Node.GetOrAdd<Label>();

    protected override void OnFrame()
    {
        if (end > 0 && Left != left)
        {
            Show();
        }

        if (end > 0 && left == 0)
        {
            end = 0;
            Ended?.Invoke();
        }
    }

    private void Show()
    {
        left = Left;
        label.Text = Write(left);
        Bar?.Value = 1 - Ratio.Of(left, total);
        Tick?.Invoke(left);
    }
}
