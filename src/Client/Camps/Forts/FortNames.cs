/*
 * Compares league and server ids with the player's own to tell whose a fort is, and names its
 * holder, taking garrisons from guild_config and player leagues from the fort's record with their
 * server in front.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Whose a fort is, and how its holder is shown.</summary>
internal static class FortNames
{
    /// <summary>
    /// Server 0 counts as the player's own, which is what the default in IsOwnLeague relies on.
    /// </summary>
    public static bool IsOwnServer(int serverId) => serverId == 0 || serverId == Common.serverId;

    /// <summary>A player without a league holds nothing.</summary>
    public static bool IsOwnLeague(long leagueId, int serverId = 0) =>
        leagueId > 0 && leagueId == Common.userVo.short_guild_info.guild_id && IsOwnServer(serverId);

    public static bool IsGarrison(long leagueId) => leagueId < guild_config.NobodysLeague;

    public static string HolderOf(proto_battle_fort_info fort) => IsGarrison(fort.short_guild_info.guild_id)
        ? guild_config.GetObj((int)fort.short_guild_info.guild_id).Name
        : WithServer(IncClass.getGuildName(fort.short_guild_info), fort.server_id);

    public static string WithServer(string name, int serverId) =>
        serverId > 0 && Common.allServerVos.Find(server => server.serverId == serverId) is { } known ? $"[{known.serverName}]{name}" : name;
}
