/*
 * Fills a new playground's mail with entries that look days old. FillPlayground runs in a fixed
 * order: it makes sure of a league, since both later steps read it unchecked, then fights five
 * battles and sends twelve mails. Each report or mail is made in the present through the usual
 * modules, and only afterwards is its time moved back.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// Fills the playground's mailbox: a mail of every kind, and the reports of battles that are really fought, so that they replay.
/// </summary>
public sealed class PlaygroundPost : Module
{
    private const int Outlaws = 203, Field = 401;

    /// <summary>After all that gives the player ships, a city or a league.</summary>
    public override ModuleOrder Order => ModuleOrder.AfterLeagues;

    private Leagues Leagues => World.Module<Leagues>();

    public override void FillPlayground(Player player)
    {
        // A player without a league joins the first that has room; First throws when all are full.
        if (Leagues.Of(player) is null)
        {
            Leagues.Join(player, Leagues.All.First(league => !league.IsFull));
        }

        // The list must not be empty: rivals[0] and the choice of weakest and strongest below
        // depend on it.
        var rivals = World.Module<Commanders>().Rivals(player, player.Info.fire_power).ToList();
        FightBattles(player, rivals);
        SendMails(player, rivals[0].Info.my_user_name);
    }

    /// <summary>
    /// The strongest fleet, whole, on the given side. Only a commander's fleet is marked as a
    /// likeness; the player's own is not.
    /// </summary>
    private static FightFleet Best(Player player, Side side) =>
        FightFleets.Whole(player, Fleets.Strongest(player), side) with { IsLikeness = player.IsCommander };

    private void FightBattles(Player player, List<Player> rivals)
    {
        var league = Leagues.Of(player)!;
        // Someone from the player's own league joins the planet battle on his side, so the league
        // needs a commander among its members.
        var (own, fellow) = (Best(player, Side.Attackers), Leagues.MembersOf(league).First(member => member.IsCommander));
        var (weak, strong) = (rivals.MinBy(rival => rival.Info.fire_power)!, rivals.MaxBy(rival => rival.Info.fire_power)!);
        // The planet battle sets league against league through Camps, so this rival must belong to
        // one; First throws if none does.
        var rival = rivals.First(other => other.Info.short_guild_info.guild_id > 0);
        var planet = FightFleets.Computer($"planet_config_name_{planet_config.GetList().First().Id}");
        var field = FightFleets.Computer(EnemyFleets.NameKeyOf(Field));

        // The battles run from the oldest to the newest, two days down to ten minutes. Reports
        // lists them by order of filing and not by time, so another order here would show them out
        // of sequence.
        Fight(2 * Calendar.Day, new() { Kind = ServerBattleType.Server_Arena, Fleets = [own, Best(strong, Side.Defenders)] });
        Fight(Calendar.Day, new() { Kind = ServerBattleType.Server_MapRes, Fleets = [own, Best(weak, Side.Defenders)] }, field);
        Fight(5 * Calendar.Hour, new()
        {
            Kind = ServerBattleType.Server_Planet, Camps = (league.Id, rival.Info.short_guild_info.guild_id),
            Fleets = [own, Best(fellow, Side.Attackers), Best(rival, Side.Defenders)],
        }, planet);
        Fight(Calendar.Hour, new()
        {
            Kind = ServerBattleType.Server_MapCity, Plunder = new(4_000, 2_000, 3_000),
            Fleets = [own, FightFleets.CityOf(weak) with { IsLikeness = true }, Best(weak, Side.Defenders)],
        });
        Fight(10 * Calendar.Minute, new() { Fleets = [own, .. EnemyFleets.OfMapObject(Outlaws)] });

        void Fight(int secondsAgo, FightSetup setup, proto_short_user_info? place = null)
        {
            var title = place is null ? null : BattleReport.NameOf(place.short_user_name);
            var report = World.Module<Reports>().Find(World.Module<Battles>().Open(setup, title: title, call: BattleCall.Instant))!;
            // Find hands out the very object that the archive keeps, so this changes the filed
            // report itself.
            report.time -= secondsAgo;

            // It was long ago, and the loot has been spent.
            report.user_list[0].goods_list.ForEach(goods => player.Give(goods.goods_sort_id, goods.goods_id, -goods.num));
        }
    }

    private void SendMails(Player player, string rival)
    {
        var league = Leagues.Of(player)!.Name;
        Drop crystals = new(GoodsSort.Money, 0, 200), metal = new(GoodsSort.Metal, 0, 5_000), money = new(GoodsSort.GameMoney, 0, 20_000);
        Drop kits = new(GoodsSort.Item, GoodsIdEum.Repair, 12), probes = new(GoodsSort.Item, GoodsIdEum.Detect, 5);
        (MailKind Kind, string About, Drop[] Goods)[] mails =
        [
            (MailKind.Gift, rival, [crystals, money, kits, probes]),
            (MailKind.Reward, EnemyFleets.NameKeyOf(Outlaws), [metal, kits]),
            (MailKind.CityAttacked, rival, []),
            (MailKind.LeagueWages, league, [money]),
            (MailKind.ArenaSeason, "12", [crystals]),
            (MailKind.Raid, "4,200", [kits]),
            (MailKind.TradeShipBack, $"map_area_config_name_{player.Info.my_area_id}", [money]),
            (MailKind.Compensation, "", [crystals]),
            (MailKind.Purchase, $"item_config_itemname_{GoodsIdEum.Detect}", [probes]),
            (MailKind.BagFull, "", [kits]),
            (MailKind.LeagueJoined, league, []),
            (MailKind.LeagueLeft, Leagues.All.First(other => other.Name != league).Name, []),
        ];
        // The ages grow with the square of the place: 0, 1, 4 and 9 hours for the first four, and
        // 121 hours, about five days, for the twelfth.
        foreach (var (place, (kind, about, goods)) in mails.Index())
        {
            World.Module<Mails>().Send(player, kind, Drop.Sum(goods), about);
            // This relies on Send adding the new mail at the end of the list.
            player.Get<Mailbox>().Mails[^1].time -= place * place * Calendar.Hour;
        }
    }
}
