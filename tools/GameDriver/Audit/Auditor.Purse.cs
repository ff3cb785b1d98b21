using Voidrim.Client;
using Voidrim.LocalServer;

namespace Voidrim.Driver;

/// <summary>What the player owns.</summary>
public sealed partial class Auditor
{
    [Complaint("The overlay shows money that I don't have, or less than I have", Patience = 5)]
    private static IEnumerable<string> The_purse_is_shown_as_it_is(Player me)
    {
        var (shown, info) = (Common.userVo, me.Info);
        (string Name, int Shown, int Held)[] sorts =
        [
            ("crystals", shown.money, info.money), ("money", shown.game_money, info.game_money), ("metal", shown.metal, info.metal),
            ("particles", shown.particle, info.particle), ("power", shown.fire_power, info.fire_power),
        ];
        return from sort in sorts where sort.Shown != sort.Held select $"{sort.Shown} {sort.Name} in place of {sort.Held}";
    }
}
