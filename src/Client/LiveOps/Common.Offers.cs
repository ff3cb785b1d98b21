using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Events and shops.</summary>
public static partial class Common
{
    /// <summary>Activities by the time at which they begin.</summary>
    public static List<proto_active_remind_type_info> activeList = [];

    /// <summary>The tab with which the shop opens; see <see cref="PromotionWin"/>.</summary>
    public static int shopType;

    /// <summary>The part of the prices in crystals that has to be paid: 0.8 for 20 % off.</summary>
    public static float discount = 1f;

    /// <summary>What friends read who get the player's link to the game.</summary>
    public static string shareInfo = "";
}
