/*
 * Sells draws from a list of goods that is the same for all players on a given day. A draw is
 * either free, limited by a waiting time in the player's Info, or paid, limited by a daily count
 * in CargoDrawState. Show copies price and count into Info, so it runs wherever one of them may
 * have changed: after a draw, on a new day and when the core is raised.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The draw for money: one of the day's twelve goods. Each paid draw of a day costs more, and now and then one is free.</summary>
public sealed class CargoDraws : Module
{
    private const int MostDraws = 10, FreeEvery = 4 * Calendar.Hour;
    private const int BasePrice = 2000, PricePerLevel = 1000;

    public recv_lottery_get_prize_list Handle(Player player, send_lottery_get_prize_list request)
    {
        Show(player);
        return new() { goods_list = [.. Cargo().Select(prize => prize.Record())] };
    }

    public recv_lottery_prize_game_money Handle(Player player, send_lottery_prize_game_money request)
    {
        var today = player.Get<CargoDrawState>();
        // Each kind has its own limit: a free draw is still possible after the tenth paid one, and
        // does not count towards it.
        if (request.is_free ? !Clock.HasCome(player.Info.card_game_ref_time) : today.Draws >= MostDraws)
        {
            throw new Refusal(request.is_free ? Say.FreeDrawNotReady : Say.NoDrawLeft);
        }

        if (request.is_free)
        {
            player.Info.card_game_ref_time = Clock.Now + FreeEvery;
        }
        else
        {
            // The price depends on the count, so it is taken before the count goes up.
            player.PayResources(Price(player), 0, 0);
            today.Draws++;
        }

        var prize = Prize.Draw(Cargo(), World.Random);
        prize.Give(player);
        Show(player);
        return new() { goods_list = [prize.Record()] };
    }

    public override void Enter(Player player) => Show(player);

    public override void OnNewDay(Player player)
    {
        Show(player);
        player.Refetch(send_lottery_get_prize_list.Id);
    }

    public override void OnDeed(Player player, Deed deed)
    {
        // The core's level is part of the price.
        if (deed is { Sort: TaskSort.RaiseBuilding, Thing: BuildSort.Core })
        {
            Show(player);
        }
    }

    /// <summary>
    /// Each paid draw adds half the base price. With a core of level 3 the base is 5000, so the
    /// first costs 5000, the second 5000 * 3 / 2 = 7500 and the tenth 27500. Multiplying before the
    /// division keeps the half steps.
    /// </summary>
    private static int Price(Player player) =>
        (BasePrice + (PricePerLevel * Buildings.LevelOf(player, BuildSort.Core))) * (player.Get<CargoDrawState>().Draws + 2) / 2;

    private static void Show(Player player)
    {
        var info = player.Info;
        info.card_game_money = Price(player);
        info.card_game_now_num = player.Get<CargoDrawState>().Draws;
        info.card_game_max_num = MostDraws;
    }

    /// <summary>The same for everybody; the types of ship take turns from day to day.</summary>
    private List<Prize> Cargo() => Prize.In("Cargo", choices => Clock.Today % choices);
}

[Saved("cargo-draws")]
internal sealed class CargoDrawState : DailyState
{
    /// <summary>The paid ones.</summary>
    public int Draws { get; set; }
}
