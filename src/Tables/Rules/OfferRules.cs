using System.Globalization;

namespace Voidrim.Tables;

public sealed partial class pay_game_config
{
    /// <summary>The pack of a player's first purchase.</summary>
    public const int First = 10;

    private const int FirstPriceText = 100000;

    /// <summary>The price as the game words it, for shops that do not name their own.</summary>
    public string PriceLabel => language_config.Text(FirstPriceText + NeedRMB);

    /// <summary>Crystals on top of the pack's own, with those that the server adds.</summary>
    public int BonusWith(int serverBonus) => GetMoney + serverBonus - DefaultMoney;
}

public sealed partial class gift_config
{
    /// <summary>What a feature's gift holds.</summary>
    public static IReadOnlyList<Drop> Of(string name) =>
        (Find(name) ?? throw new ArgumentException($"There is no gift {name}.")).Goods;
}

public sealed partial class price_config
{
    /// <summary>What a feature asks for.</summary>
    /// <param name="bought">How many the player has bought before, where the price grows with them.</param>
    public static int Of(string name, int bought = 0) =>
        Find(name) is { } row ? row.Price + (row.Rise * bought) : throw new ArgumentException($"There is no price {name}.");
}

public sealed partial class vip_function_config
{
    private static readonly RowIndex<int, vip_function_config> ByLevel = new(() => GetList(), row => row.VipLv);

    public static int TopLevel => GetList().Select(row => row.VipLv).DefaultIfEmpty().Max();

    public static vip_function_config? Of(int level) => ByLevel.First(level);

    /// <summary>Icon of a level; empty when it has none.</summary>
    public static string IconOf(int level) => Of(level)?.Pic ?? "";

    /// <summary>Title of a level, from 0; empty when it has none.</summary>
    public static string TitleOf(int level) => language_config.Text(Say.VipTitles).Split('|').ElementAtOrDefault(level) ?? "";
}

public sealed partial class vip_eff_config
{
    /// <summary>The numbered lines that tell what a VIP level brings.</summary>
    public static string Describe(IReadOnlyList<sbyte> privileges, IReadOnlyList<float> values) => string.Concat(
        privileges.Zip(values, (privilege, value) => string.Format(CultureInfo.InvariantCulture, GetObj(privilege).Des, value))
            .Select((line, index) => $"{index + 1}) {line}\n"));
}
