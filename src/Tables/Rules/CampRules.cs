using Voidrim.Protocol;

namespace Voidrim.Tables;

/// <summary>A player's fame with the camps.</summary>
public static class Fame
{
    public const int Most = 10_000;

    /// <summary>How much of it a player's record has with a camp.</summary>
    public static int FameWith(this proto_user_info player, int camp) => camp switch
    {
        1 => player.trade_good,
        2 => player.free_good,
        3 => player.holy_good,
        _ => 0,
    };
}

public sealed partial class world_camp_status_config
{
    /// <summary>How a camp thinks of a player of this reputation.</summary>
    public static world_camp_status_config? Of(int camp, int reputation) =>
        GetList().FirstOrDefault(band => band.World_Camp_Id == camp && band.MinNum <= reputation && reputation <= band.MaxNum);

    /// <summary>The band that a player has to reach for something that asks for this reputation.</summary>
    public static world_camp_status_config? NeededFor(int camp, int reputation) =>
        GetList().FirstOrDefault(band => band.World_Camp_Id == camp && band.MinNum >= reputation);
}

public sealed partial class wanted_status_config
{
    /// <summary>The wanted level of a player with this count.</summary>
    public static wanted_status_config? Of(int wantedCount) =>
        GetList().FirstOrDefault(level => level.MinNum <= wantedCount && wantedCount <= level.MaxNum);
}
