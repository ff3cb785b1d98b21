/*
 * Reads and changes the currencies that are plain fields of the player's record, for Player.Count
 * and Player.Give. Null from Count or false from Add makes those go on to the modules and then to
 * the bag.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The currencies: goods that are a number in the player's record.</summary>
internal static class Purse
{
    /// <summary>Null for goods that are no currency.</summary>
    public static int? Count(Player player, sbyte sort) => sort switch
    {
        GoodsSort.Money => player.Info.money,
        GoodsSort.GameMoney => player.Info.game_money,
        GoodsSort.Metal => player.Info.metal,
        GoodsSort.Particle => player.Info.particle,
        GoodsSort.Score => player.Info.score,
        GoodsSort.Exp => player.Info.exp,
        GoodsSort.ArenaMoney => player.Info.arena_money,
        GoodsSort.RaidMoney => player.Info.raid_money,
        GoodsSort.LeagueHonor => player.Info.guild_honor,
        _ => null,
    };

    /// <summary>False for goods that are no currency.</summary>
    public static bool Add(Player player, sbyte sort, int num)
    {
        if (Count(player, sort) is not { } had)
        {
            return false;
        }

        // The sum is made in long so that it cannot overflow, then held between 0 and
        // int.MaxValue: 30 with -50 gives 0. Player.Give notes the difference in the count, here
        // -30, in the ledger.
        var has = (int)Math.Clamp((long)had + num, 0, int.MaxValue);
        var info = player.Info;
        // Needs a case for every sort that Count knows; without one, Add would return true and
        // change nothing.
        switch (sort)
        {
            case GoodsSort.Money: info.money = has; break;
            case GoodsSort.GameMoney: info.game_money = has; break;
            case GoodsSort.Metal: info.metal = has; break;
            case GoodsSort.Particle: info.particle = has; break;
            case GoodsSort.Score: info.score = has; break;
            case GoodsSort.ArenaMoney: info.arena_money = has; break;
            case GoodsSort.RaidMoney: info.raid_money = has; break;
            case GoodsSort.LeagueHonor: info.guild_honor = has; break;
            case GoodsSort.Exp:
                info.exp = has;
                if (num > 0)
                {
                    // The gain goes out at once under its own key, as InfoChanges reports only the
                    // new total.
                    player.Push(new recv_ref_user_info { ref_list = [new() { key = "exp_add", value = num.ToString() }] });
                }

                break;
        }

        return true;
    }
}
