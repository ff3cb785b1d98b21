/*
 * Works out wages from a member's total honour and the league's holdings, and pays them once for
 * each WageDay. Nothing is stored but the claim: the private Of recalculates the wages for the
 * payment, the member list, the league's total and the last mail alike, so they agree as long as
 * all go through it.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Each day the league pays its members by their honour level; every planet and stargate that it holds adds a tenth.</summary>
public sealed class LeagueWages : Module
{
    public recv_receive_guild_wage Handle(Player player, send_receive_guild_wage request)
    {
        var league = World.Module<Leagues>().Require(player);
        var wages = Of(league.Find(player.Id)!.Honour, league);
        var today = player.Get<WageDay>();
        if (today.IsClaimed || wages.Count == 0)
        {
            throw new Refusal(today.IsClaimed ? Say.Claimed : Say.NoWages);
        }

        Goals.Give(player, wages);
        // Set before Show, which copies the flag into the record that members see.
        today.IsClaimed = true;
        World.Module<LeagueMembers>().Show(league, player);
        World.Module<LeagueNews>().Show(player);
        return new();
    }

    /// <summary>
    /// Needs a record whose user_id and guild_honor are already set, as it reads both.
    /// </summary>
    internal static void FillIn(proto_guild_member_info record, League league, World world)
    {
        record.goods_list = Of(record.guild_honor, league);
        record.is_receive = world.Find(record.user_id)!.Get<WageDay>().IsClaimed;
    }

    /// <summary>
    /// Adds up everybody's wages by sort of goods, whether or not they have been claimed today.
    /// </summary>
    internal static List<proto_goods_info> TotalOf(League league) =>
    [
        .. league.Members.SelectMany(member => Of(member.Honour, league)).GroupBy(goods => goods.goods_sort_id)
            .Select(sort => Goals.GoodsOf(sort.Key, 0, sort.Sum(goods => goods.num))),
    ];

    internal int WaitingFor(Player player) =>
        World.Module<Leagues>().Of(player) is { } league && !player.Get<WageDay>().IsClaimed
            && Of(league.Find(player.Id)!.Honour, league).Count > 0 ? 1 : 0;

    /// <summary>Whoever leaves gets today's wages by mail.</summary>
    internal void SendLast(Player player, League league)
    {
        // Must run while the player is still a member, since WaitingFor and the line below both
        // look him up in the league.
        if (!player.IsCommander && WaitingFor(player) > 0)
        {
            World.Module<Mails>().Send(player, MailKind.LeagueWages, Of(league.Find(player.Id)!.Honour, league), league.Name);
            player.Get<WageDay>().IsClaimed = true;
        }
    }

    private static List<proto_goods_info> Of(int honour, League league)
    {
        // Multiplies before dividing, so that tenths are not lost early: 155 with 3 holdings is
        // 155 * 13 / 10 = 201. Fractions are dropped.
        proto_goods_info Wage(sbyte sort, int num) => Goals.GoodsOf(sort, 0, num * (10 + league.Holdings.Count) / 10);
        return guild_honor_config.Of(honour) is { Lv: > 0 } level
            ?
            [
                Wage(GoodsSort.Metal, level.Max_Wages / 2),
                Wage(GoodsSort.Particle, level.Max_Wages_1),
                Wage(GoodsSort.GameMoney, level.Max_Wages),
            ]
            : [];
    }
}

[Saved("league-wages")]
internal sealed class WageDay : DailyState
{
    public bool IsClaimed { get; set; }
}
