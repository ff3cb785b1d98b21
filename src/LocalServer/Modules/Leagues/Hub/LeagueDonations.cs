/*
 * Lets a member donate at a fixed price, within a daily count and with a wait between donations,
 * both kept in DonationDay. The handler checks these limits, takes the payment, rewards the
 * player, then credits the league and logs it. FillIn shows a viewer the same limits and rewards.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>A member's money becomes the league's, raises it towards its next level, and earns honour.</summary>
public sealed class LeagueDonations : Module
{
    public const int Honour = 60, Activity = 100, MostPerDay = 10, SecondsBetween = 30;

    internal static int Price => price_config.Of("LeagueDonation");

    /// <summary>The price is the server's, whatever sum the request names.</summary>
    public void Handle(Player player, send_guild_donate request)
    {
        var league = World.Module<Leagues>().Require(player);
        var today = player.Get<DonationDay>();
        if (today.Count >= MostPerDay || !Clock.HasCome(today.NextAt))
        {
            throw new Refusal(today.Count >= MostPerDay ? Say.DonatedAllToday : Say.NotPossibleNow);
        }

        // Comes before any reward or count, so a payment that throws leaves both unchanged.
        player.PayResources(Price, 0, 0);
        player.Give(GoodsSort.LeagueHonor, 0, Honour);
        today.Count++;
        // After the tenth donation no wait is set, as the count alone then refuses; FillIn shows 0
        // seconds.
        today.NextAt = today.Count < MostPerDay ? Clock.Now + SecondsBetween : 0;

        // The level is read before Raise, so that a rise can be noticed and logged afterwards.
        var (log, level) = (World.Module<LeagueLog>(), league.Level);
        league.Raise(Activity);
        league.AddMoney(Price);
        log.Note(league, Say.RecordDonated, player.Info.my_user_name, $"{Price}");
        if (league.Level > level)
        {
            log.Note(league, Say.LeagueLevelReached, $"{league.Level}");
        }

        World.Module<LeagueMembers>().Honour(player, Honour);
        player.Did(TaskSort.Donate);
    }

    internal void FillIn(proto_user_guild_info record, Player viewer)
    {
        var today = viewer.Get<DonationDay>();
        record.donate_num = today.Count;
        record.donate_num_max = MostPerDay;
        record.donate_game_money = Price;
        record.donate_time = Math.Max(0, today.NextAt - Clock.Now);
        record.donate_goods_list = [Goals.GoodsOf(GoodsSort.LeagueHonor, 0, Honour)];
        // Shows no more than the league has room for: the full price, the smaller room that is
        // left, or no entry when it is full.
        if (Math.Min(Price, record.max_league_money - record.now_league_money) is > 0 and var money)
        {
            record.donate_goods_list.Add(Goals.GoodsOf(GoodsSort.LeagueGameMoney, 0, money));
        }
    }
}

[Saved("league-donations")]
internal sealed class DonationDay : DailyState
{
    public int Count { get; set; }

    public int NextAt { get; set; }
}
