using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Writes on its label how long ago something was, and keeps that true while the player reads.</summary>
public sealed class Age : Component
{
    private const int Minute = 60;

    private Label label = null!;
    private Func<string, string> write = null!;
    private int moment;
    private int minutes;

    private int Seconds => Common.userVo.system_time - moment;

    /// <summary>"5 min", for a moment of the server's clock.</summary>
    public static void Show(Label label, int moment) => Show(label, moment, time => time);

    /// <summary>"5 min ago".</summary>
    public static void ShowAgo(Label label, int moment) => Show(label, moment, time => IncClass.Inter(Say.TimeAgo, time));

    protected override void OnCreate() => label = Node.Get<Label>()!;

    protected override void OnFrame()
    {
        if (Seconds / Minute != minutes)
        {
            Show();
        }
    }

    private static void Show(Label label, int moment, Func<string, string> write)
    {
        var age = label.Node.GetOrAdd<Age>();
        age.moment = moment;
        age.write = write;
        age.Show();
    }

    private void Show()
    {
        minutes = Seconds / Minute;
        label.Text = write(IncClass.secondToTimeInof(Seconds));
    }
}
