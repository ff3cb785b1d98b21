using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The red points of the activities' button and of its fixed tabs.</summary>
public sealed class ActivityNews : Module
{
    /// <summary>After the modules that fill a player at his entry.</summary>
    public override ModuleOrder Order => ModuleOrder.News;

    /// <summary>Power grows without a word to this module.</summary>
    public override void Start() => Clock.Every(Calendar.Minute, () => World.Online.ToList().ForEach(Show));

    public override void Enter(Player player) => Show(player);

    public override void OnNewDay(Player player) => Show(player);

    internal void Show(Player player)
    {
        var points = World.Module<RedPoints>();
        var (sign, month, power) = (World.Module<SignIn>().Waits(player) ? 1 : 0, World.Module<MonthCards>().Waiting(player),
            PowerGifts.Waits(player) ? 1 : 0);
        points.Show(player, RedPointId.SignIn, sign);
        points.Show(player, RedPointId.MonthCards, month);
        points.Show(player, RedPointId.PowerGift, power);
        points.Show(player, RedPointId.Activities, sign + month + power + World.Module<WeeklyActivities>().Waiting(player));
    }
}
