/*
 * Turns a VIP level into the numbers that the rest of the game works with. At finds a privilege's
 * value for any level, either in that level's table row or by comparing the level with a
 * threshold, and Of does so for the player's present level. EffectsOf converts the privileges in
 * AsEffects to effect strengths; the others count only where code asks for them. Nothing is
 * cached, so a changed vip_lv holds from the next call.
 */
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Rows of the privileges' table.</summary>
public enum Privilege : sbyte
{
    /// <summary>
    /// Vip sends these numbers to the client in id_list, so renumbering a member changes what the
    /// client is told.
    /// </summary>
    BuildLines = 1,
    Gathering = 2,
    RepairSpeed = 3,
    FreeBuildMinutes = 4,
    TravelSpeed = 5,
    SupplyPurchases = 6,
    ArenaFights = 7,
    UnwatchedStoryBattles = 8,
    UnwatchedRaids = 9,
    RoomForCaptains = 10,
    RoomForShips = 11,
    ExpeditionRefreshes = 12,
    ResearchSpeed = 13,
    Attack = 14,
    Hull = 15,
    LeaveStoryBattles = 16,
    LeaveRaids = 17,
    UnwatchedExpeditions = 18,
    Portraits = 19,
}

/// <summary>
/// What a VIP level brings. The window lists these very numbers, so a privilege stands here only if server or client keeps it.
/// </summary>
public static class Privileges
{
    /// <summary>
    /// The table holds whole per cents: a value of 15 becomes a strength of 0.15, while a unit of 1
    /// passes a count on unchanged.
    /// </summary>
    private const float PerCent = 0.01f;

    /// <summary>Privileges that add to an effect, and what one of their units is worth.</summary>
    private static readonly (Privilege Privilege, int Effect, float Unit)[] AsEffects =
    [
        (Privilege.Gathering, EffectId.Gathering, PerCent),
        (Privilege.RepairSpeed, EffectId.RepairSpeed, PerCent),
        (Privilege.TravelSpeed, EffectId.For(Stat.TravelSpeed), PerCent),
        (Privilege.RoomForCaptains, EffectId.RoomForCaptains, 1),
        (Privilege.RoomForShips, EffectId.RoomForShips, 1),
        (Privilege.ResearchSpeed, EffectId.ResearchSpeed, PerCent),
        (Privilege.Attack, EffectId.For(Stat.Attack), PerCent),
        (Privilege.Hull, EffectId.For(Stat.Hull), PerCent),
    ];

    public static int Of(Player player, Privilege privilege) => At(player.Info.vip_lv, privilege);

    /// <summary>Shares are whole per cents; what is merely allowed is 1.</summary>
    public static int At(int level, Privilege privilege)
    {
        // The row is fetched for every privilege, even those that only compare the level with a
        // threshold.
        var row = vip_level_config.GetObj(level);
        // Leaving a battle and not watching it open at the same level, so each such pair shares an
        // arm. A new member of the enum without an arm falls to 0, and the VIP window then leaves
        // it out.
        return privilege switch
        {
            Privilege.BuildLines => row.BuildLines,
            Privilege.Gathering => row.Gathering,
            Privilege.RepairSpeed => row.RepairSpeed,
            Privilege.FreeBuildMinutes => row.FreeBuildMinutes,
            Privilege.TravelSpeed => row.TravelSpeed,
            Privilege.ResearchSpeed => row.ResearchSpeed,
            Privilege.SupplyPurchases => row.SupplyPurchases,
            Privilege.ArenaFights => row.ArenaFights,
            Privilege.RoomForCaptains => row.RoomForCaptains,
            Privilege.RoomForShips => row.RoomForShips,
            Privilege.ExpeditionRefreshes => row.ExpeditionRefreshes,
            Privilege.Attack => row.Attack,
            Privilege.Hull => row.Hull,
            Privilege.LeaveStoryBattles or Privilege.UnwatchedStoryBattles => level >= VipRules.SkipsStoryBattles ? 1 : 0,
            Privilege.LeaveRaids or Privilege.UnwatchedRaids => level >= VipRules.SkipsRaids ? 1 : 0,
            Privilege.UnwatchedExpeditions => level >= VipRules.SkipsExpeditions ? 1 : 0,
            Privilege.Portraits => Portraits.OpenAtVipLevel(level),
            _ => 0,
        };
    }

    /// <summary>
    /// Level 0 yields no effects, even if its row holds values; Of would still return those.
    /// </summary>
    internal static IEnumerable<(int Effect, float Strength)> EffectsOf(Player player) =>
        player.Info.vip_lv > 0 ? AsEffects.Select(one => (one.Effect, Of(player, one.Privilege) * one.Unit)) : [];
}
