/*
 * Opens the battle of all leagues to players and limits the fire power each may send. The battle
 * itself is kept by FortWars under league 0, and FortRecords turns it into messages. The allowance
 * is not stored as such: FortPower holds a time and a number of purchases, and PowerOf works out
 * the power used from them whenever it is asked. An attack moves that time on, and a purchase
 * raises the limit.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The fort battle of all leagues: half of every hour, with an allowance of fire power that comes back with time.</summary>
public sealed class BaseBattles : Module
{
    /// <summary>
    /// The offset places the half hour between minutes 15 and 45 of the hour.
    /// </summary>
    internal static readonly OpeningHours Hours = new(every: Calendar.Hour, lasts: 30 * Calendar.Minute, offset: 15 * Calendar.Minute);

    /// <summary>The allowance is counted in the player's strongest fleet.</summary>
    private const int FleetsAllowed = 3, SecondsPerFleet = 4 * Calendar.Minute, MostPurchases = 5;

    private FortWars Wars => World.Module<FortWars>();

    public override void Start() => PlanNext();

    public recv_get_battle_fort_list Handle(Player player, send_get_battle_fort_list request)
    {
        var war = Wars.Scheduled(0, Hours, player);
        var records = new FortRecords(war, player);
        Wars.Watch(player, war);
        return new()
        {
            battle_fort_list = war.Forts.ConvertAll(records.Of), begin_time = war.Begins, end_time = war.Ends, game_money = records.Rent,
            now_num = Trips.CaptainsOut(player), max_num = Trips.MostCaptainsOut(player),
            min_rank = player.Info.civilization_min_rank, max_rank = player.Info.civilization_max_rank,
            guild_rank_list = records.Leagues(), user_rank_list = records.Players(),
        };
    }

    /// <summary>
    /// Without a battle the window gets an empty list and no refusal.
    /// </summary>
    public recv_battle_fort_lib_get_user_list Handle(Player player, send_battle_fort_lib_get_user_list request) =>
        new() { guild_list = Wars.Latest(0) is { } war ? new FortRecords(war, player).TeamsAt(request.battle_fort_id) : [] };

    public void Handle(Player player, send_battle_fort_lib_log_out request) => Wars.Leave(player);

    public recv_team_atk_battle_fort Handle(Player player, send_team_atk_battle_fort request)
    {
        var war = Wars.Latest(0) ?? throw new Refusal(Say.NotPossibleNow);
        var (fort, fleet) = Wars.Check(player, war, request.atk_info);
        var (allowance, power) = (PowerOf(player), Fleets.PowerOf(player, fleet));
        if (power > allowance.max_power - allowance.use_power)
        {
            throw new Refusal(Say.FirePowerShort);
        }

        var state = player.Get<FortPower>();
        // Starts from now if all power is back, so rest beyond that is not saved up. With a
        // measure of 1000, sending 500 adds 240 * 500 / 1000 = 120 seconds. The long keeps the
        // product from overflowing.
        state.RestedAt = Math.Max(state.RestedAt, Clock.Now) + (int)((long)SecondsPerFleet * power / allowance.buy_power);
        Wars.Send(player, war, fort, fleet);
        player.Push(PowerOf(player));
        return new();
    }

    public recv_get_battle_fort_power Handle(Player player, send_get_battle_fort_power request) => PowerOf(player);

    public void Handle(Player player, send_buy_battle_fort_power request)
    {
        // The price in it belongs to the purchases made so far, so it is taken before Bought goes
        // up.
        var allowance = PowerOf(player);
        if (allowance.now_num >= allowance.max_num)
        {
            throw new Refusal(Say.NoPurchaseLeft);
        }

        player.Pay(GoodsSort.Money, 0, allowance.need_money);
        player.Get<FortPower>().Bought++;
        player.Push(PowerOf(player));
    }

    private recv_get_battle_fort_power PowerOf(Player player)
    {
        // At least 1, because the attack divides by this number, sent as buy_power.
        var (state, fleet) = (player.Get<FortPower>(), Math.Max(1, Towns.MeasureOf(player)));
        // The used power shrinks with the clock and needs no timer: with a measure of 1000 and 120
        // seconds to go it is 1000 * 120 / 240 = 500. The limit grows from 3 fleets to 8 after
        // five purchases.
        return new()
        {
            use_power = (int)((long)fleet * Math.Max(0, state.RestedAt - Clock.Now) / SecondsPerFleet), ref_time = state.RestedAt,
            max_power = fleet * (FleetsAllowed + state.Bought), buy_power = fleet,
            need_money = price_config.Of("FortFleet", state.Bought), now_num = state.Bought, max_num = MostPurchases,
        };
    }

    /// <summary>Tells the players' leagues when a battle begins.</summary>
    private void PlanNext()
    {
        var opening = World.Calendar.Next(Hours);
        // Planning again at the end keeps the chain going. If the battle is already open, only
        // this is planned and nothing is announced.
        Clock.At(opening.Ends, PlanNext);
        if (!opening.IsOpen)
        {
            Clock.At(opening.Begins, () =>
            {
                var players = World.Online.Where(player => Features.Has(player, FunId.isOpenBaseBattle));
                // Players without a league drop out, and Distinct lets each league hear of it once
                // however many members are online.
                foreach (var league in players.Select(World.Module<Leagues>().Of).OfType<League>().Distinct())
                {
                    World.Module<Chat>().Announce(NoticeId.FortBattleBegun, [], league);
                }
            });
        }
    }
}

/// <summary>
/// A RestedAt that is not in the future means that no power is used, so the initial 0 stands for a
/// full allowance.
/// </summary>
[Saved("fort-power")]
internal sealed class FortPower : DailyState
{
    /// <summary>When all fire power is back.</summary>
    public int RestedAt { get; set; }

    public int Bought { get; set; }
}
