using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>How players, leagues, captains and their ranks are called.</summary>
public static partial class IncClass
{
    /// <summary>Players of another language are shown by a name that everybody can read.</summary>
    public static string getUserName(proto_short_user_name userVo) =>
        IsOwnLanguage(userVo.server_language) ? userVo.user_name : userVo.user_nickname;

    public static string getGuildName(proto_short_guild_info gVo) =>
        IsOwnLanguage(gVo.server_language) ? gVo.guild_name : gVo.guild_nickname;

    public static string getGuildName(proto_short_guild_name gVo) =>
        IsOwnLanguage(gVo.server_language) ? gVo.guild_name : gVo.guild_nickname;

    public static string getUserOrGuildName(proto_parameter_info paraVo) =>
        paraVo.server_language.Length == 0 || IsOwnLanguage(paraVo.server_language) ? paraVo.name : paraVo.nickname_info;

    public static string getHeroName(proto_hero_info heroVo) => getHeroName(heroVo.hero_name, heroVo.hero_id);

    /// <param name="heroName">The name that the player has given; empty for that of the table.</param>
    public static string getHeroName(string heroName, int heroId) => heroName.Length > 0 ? heroName : hero_config.GetObj(heroId).Name;

    public static string getVipTitle(int vipLv) => vip_function_config.TitleOf(vipLv);

    public static string getVipIcon(int vipLv) => vipLv == 0 ? "Vip_0" : vip_function_config.IconOf(vipLv);

    /// <summary>What a fleet is doing; the text holds "number,name|…".</summary>
    public static string getTeamState(sbyte state) =>
        Inter(Say.FleetStates).Split('|').Select(entry => entry.Split(','))
            .FirstOrDefault(entry => entry is [var code, _] && code == $"{state}")?[1] ?? "";

    public static string getRigTypeName(int rigType) => Inter(Say.FirstShipType + rigType - RigType.Frigate);

    private static bool IsOwnLanguage(string language) => language == Common.userVo.server_language;
}
