namespace Voidrim.LocalServer;

/// <summary>The red points of the activities' button and of its fixed tabs.</summary>
public sealed class ActivityNews : Module
{
    private const short Button = 5, SignTab = 501, MonthTab = 502, PowerTab = 503;

    /// <summary>After the modules that fill a player at his entry.</summary>
    public override int Order => 200;

    /// <summary>Power grows without a word to this module.</summary>
    public override void Start() => Clock.Every(Calendar.Minute, () => World.Online.ToList().ForEach(Show));

    public override void Enter(Player player) => Show(player);

    public override void OnNewDay(Player player) => Show(player);

    internal void Show(Player player)
    {
        var points = World.Module<RedPoints>();
        var (sign, month, power) = (World.Module<SignIn>().Waits(player) ? 1 : 0, World.Module<MonthCards>().Waiting(player),
            PowerGifts.Waits(player) ? 1 : 0);
        points.Show(player, Button, SignTab, sign);
        points.Show(player, Button, MonthTab, month);
        points.Show(player, Button, PowerTab, power);
        points.Show(player, 0, Button, sign + month + power + World.Module<WeeklyActivities>().Waiting(player));
    }
}
