/*
 * Runs the weekly sign-in, with one row of the table for each weekday. Signing for today and
 * making up a missed day both go through Sign, which differs only in day and price. The state
 * holds absolute day numbers rather than weekdays, so a signature from last week cannot pass for
 * one of this week.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A gift for each day of a week that begins on Sunday. Missed days but the first can be made up for crystals.</summary>
public sealed class SignIn : Module
{
    /// <summary>1970 began on a Thursday.</summary>
    private const int FirstWeekday = 4;

    private static int MakeUpPrice => price_config.Of("MissedSignIn");

    /// <summary>
    /// Today counts days from 1970, so day 0 gives 4, a Thursday, and day 3 gives 7 % 7 = 0, a
    /// Sunday. This holds only while the table has seven rows.
    /// </summary>
    private int WeekDay => (Clock.Today + FirstWeekday) % sign_in_config.GetList().Length;

    public recv_rec_lib_get_activity_rec_info Handle(Player player, send_rec_lib_get_activity_rec_info request) => WeekOf(player);

    public recv_rec_lib_user_rec Handle(Player player, send_rec_lib_user_rec request)
    {
        Sign(player, WeekDay, price: 0);
        return new();
    }

    public recv_repair_rec Handle(Player player, send_repair_rec request)
    {
        // On a Wednesday, weekday 3, only 1 and 2 pass: Sunday, today and the days to come are
        // refused.
        if (request.week_day < 1 || request.week_day >= WeekDay)
        {
            throw new Refusal(Say.NotPossibleNow);
        }

        Sign(player, request.week_day, MakeUpPrice);
        return new() { week_day = request.week_day };
    }

    internal bool Waits(Player player) => !IsSigned(player, WeekDay);

    /// <summary>
    /// Today less its weekday is this week's Sunday; adding the wanted weekday gives that day's
    /// number.
    /// </summary>
    private bool IsSigned(Player player, int weekDay) => player.Get<SignInState>().Days.Contains(Clock.Today - WeekDay + weekDay);

    private void Sign(Player player, int weekDay, int price)
    {
        if (IsSigned(player, weekDay))
        {
            throw new Refusal(Say.Claimed);
        }

        // Paid first, so that a refusal here leaves the gift and the record untouched.
        player.Pay(GoodsSort.Money, 0, price);
        new Bundle(sign_in_config.GetList()[weekDay].Goods).Give(player);
        var (days, sunday) = (player.Get<SignInState>().Days, Clock.Today - WeekDay);
        // Drops the days of earlier weeks, which keeps the saved set at seven entries or fewer.
        days.RemoveWhere(day => day < sunday);
        days.Add(sunday + weekDay);
        player.Push(WeekOf(player));
        World.Module<ActivityNews>().Show(player);
    }

    private recv_rec_lib_get_activity_rec_info WeekOf(Player player) => new()
    {
        week_day = (sbyte)WeekDay, need_money = MakeUpPrice,
        rec_list = [.. sign_in_config.GetList().Select((row, day) =>
            new proto_rec_info { week_day = (sbyte)day, goods_info = Drop.Sum(row.Goods)[0], is_rec = IsSigned(player, day) })],
    };
}

[Saved("sign-in")]
internal sealed class SignInState
{
    public HashSet<int> Days { get; set; } = [];
}
