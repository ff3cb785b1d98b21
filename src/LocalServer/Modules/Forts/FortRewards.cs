/*
 * Works out and pays the rewards of a battle in two stages. Book runs on the outcome of a fight:
 * it adds honour to the war's own tally and puts loot on the winners' fleets. PayOut turns the
 * tally and the forts held into league money, honour and mails. It neither reads nor sets
 * IsPaidOut, so the caller has to see to it that it runs once for a war.
 */
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What a fort battle pays: loot and honour after each fight, rent and prizes at the end.</summary>
internal static class FortRewards
{
    /// <summary>
    /// The limit of 200 applies to what is paid, not to the tally.
    /// </summary>
    private const int HonourForComing = 5, HonourPerKill = 2, HonourPerDepth = 10, MostHonourPaid = 200;

    /// <summary>Of metal and of money, for each step inwards and each level of the command centre.</summary>
    private const int LootPerDepth = 30;

    /// <summary>
    /// At depth 4 with a command centre of level 10 this is 30 * 4 * 10 = 1200 each of metal and
    /// game money, and 4 repair items.
    /// </summary>
    public static Drop[] LootOf(Fort fort, Player player)
    {
        var amount = LootPerDepth * fort.Depth * Buildings.LevelOf(player, BuildSort.Core);
        return [new(GoodsSort.Metal, 0, amount), new(GoodsSort.GameMoney, 0, amount), new(GoodsSort.Item, GoodsIdEum.Repair, fort.Depth)];
    }

    public static void Book(World world, FortWar war, Fort fort, Outcome outcome)
    {
        // A player who has sent several fleets is rewarded once.
        foreach (var fleets in outcome.Fleets.GroupBy(fleet => fleet.UserId))
        {
            // Fleets whose id belongs to no player earn nothing.
            if (world.Find(fleets.Key) is not { } player)
            {
                continue;
            }

            var hasWon = fleets.First().Fleet.Side == outcome.Winner;
            var kills = fleets.SelectMany(fleet => fleet.Ships).Sum(ship => ship.Kills.Count);
            // Three kills and a win at depth 4 bring 5 + 6 + 40 = 51; the same kills in a defeat
            // bring 11.
            war.Honour[player.Id] = war.Honour.GetValueOrDefault(player.Id)
                + HonourForComing + (kills * HonourPerKill) + (hasWon ? fort.Depth * HonourPerDepth : 0);
            if (hasWon && !player.IsCommander)
            {
                // Only the first of a player's fleets carries the loot. Commanders earn honour but
                // no loot.
                fleets.First().Loot.AddRange(LootOf(fort, player));
            }
        }
    }

    /// <summary>The best first. At a league's base only its own members are ranked.</summary>
    public static IEnumerable<(Player Player, int Honour)> Standings(World world, FortWar war) =>
        from entry in war.Honour
        let player = world.Find(entry.Key)
        where player is not null && (!war.IsLeagueBase || player.Info.short_guild_info.guild_id == war.LeagueId)
        orderby entry.Value descending, entry.Key
        select (player, entry.Value);

    public static void PayOut(World world, FortWar war)
    {
        var leagues = world.Module<Leagues>();
        // At a league's base its own league is paid even with a rent of 0; otherwise only leagues
        // that hold a fort are.
        foreach (var league in leagues.All.Where(league => war.IsLeagueBase ? league.Id == war.LeagueId : war.RentOf(league.Id) > 0))
        {
            var rent = war.RentOf(league.Id);
            league.AddMoney(rent);
            world.Module<LeagueLog>()
                .Note(league, Say.RecordFortsHeld, war.NameKey, $"{war.Forts.Count(fort => fort.Holder == league.Id)}", $"{rent}");
            world.Module<LeagueHall>().ShowFunds(league, world.Find(league.Head.Id)!);
        }

        foreach (var (place, (player, earned)) in Standings(world, war).Index())
        {
            // Someone who earned 230 is paid 200 but keeps the place that 230 gave him.
            var honour = Math.Min(earned, MostHonourPaid);
            world.Module<LeagueMembers>().Honour(player, honour);
            if (!player.IsCommander)
            {
                // Places count from 0 and the prize table from 1. Beyond its last row the mail
                // holds the honour alone.
                world.Module<Mails>().Reward(
                    player, [new(GoodsSort.LeagueHonor, 0, honour), .. fort_prize_config.Find(place + 1)?.Goods ?? []], war.NameKey);
            }
        }
    }
}
