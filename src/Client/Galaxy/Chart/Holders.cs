using SkiaSharp;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>What the holder of a planet or a stargate is to the player.</summary>
internal static class Holders
{
    extension(proto_planet_info holding)
    {
        public bool HasLeague => holding.short_guild_info.guild_id >= Common.NpcLeagueId;

        public bool IsOfMyLeague => holding.HasLeague && holding.short_guild_info.guild_id == Common.userVo.short_guild_info.guild_id;

        public SKColor HolderColour => holding.IsOfMyLeague ? Colours.League : holding.HasLeague ? Colours.Hostile : Colours.Neutral;

        public string Emblem => $"league{holding.short_guild_info.guild_icon_id}";

        /// <summary>Whether the player's league has a way to a stargate: leagues need a planet beside it, unless nobody holds it.</summary>
        public bool IsGateInReach => Common.userVo.short_guild_info.guild_id is > 0 and var league
            && (!holding.HasLeague || holding.guild_id_list.Contains(league));

        /// <summary>Another's, with no battle, rally or truce.</summary>
        public bool IsOpenToAttack =>
            holding is { mission_id: 0, battle_id: 0, IsOfMyLeague: false } && holding.cool_time < Common.userVo.system_time;
    }
}
