namespace Voidrim.Tables;

/// <summary>The VIP levels from which a player may skip battles: leave them before they end, or have them fought unwatched.</summary>
public static class VipRules
{
    public const int SkipsStoryBattles = 2;
    public const int SkipsRaids = 3;
    public const int SkipsExpeditions = 4;
}
