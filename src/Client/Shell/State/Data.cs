using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Server data that is not in <see cref="Common"/>, and the reloading of tables.</summary>
public static class Data
{
    public static List<ServerLanguage> serverLanguage = [];

    /// <summary>The player's bag, as the server last told it.</summary>
    public static List<proto_goods_info> userBagGoodsVos = [];

    public static List<proto_goods_info> getUserBagGoods() => userBagGoodsVos;

    /// <summary>Where a file lies that ships beside the program.</summary>
    public static string getFilePath(string fileName) => Path.Combine(AppContext.BaseDirectory, "assets", fileName);

    /// <summary>Reloads the tables after an update, and lets a login that waits for them go on.</summary>
    public static void initConfig()
    {
        TableCatalogue.ReadAtLogin();
        font_config.GetList(isRef: true, suffix: Common.languageKey);
        Windows.Find<WaitWin>()?.doLogin();
    }

    /// <summary>Drops what updates have brought, so that the tables of this version of the program count.</summary>
    public static void clearConfig(Preferences preferences)
    {
        foreach (var name in TableNames)
        {
            preferences.Remove(name);
        }
    }

    /// <summary>Forgets the player, for the login of another one.</summary>
    public static void clearCache()
    {
        Common.ClearPlayer();
        userBagGoodsVos.Clear();
    }

    /// <summary>All tables whose texts an update may bring.</summary>
    internal static IEnumerable<string> TableNames => TableCatalogue.Names.Concat(LanguageKey.All.Select(key => $"font_{key}_config"));
}
