using Voidrim.Protocol;

namespace Voidrim.Client;

internal static class OwnLeague
{
    extension(proto_short_guild_info league)
    {
        /// <summary>The player belongs to it. Having no league is nothing that two players have in common.</summary>
        public bool IsOwn => league.guild_id > 0 && league.guild_id == Common.userVo.short_guild_info.guild_id;
    }
}
