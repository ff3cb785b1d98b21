using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What the ring of buttons offers for a thing on the map, by its kind, its state and whose it is. An attack that is offered may still be
/// refused: <see cref="MapItemActBox"/> knows what the player can be told at once, and the server's <c>MarchOrders</c> has the last word.
/// </summary>
internal sealed class ThingOffer(proto_map_info thing)
{
    private readonly short kind = thing.sort_id;
    private readonly bool isFleet = MapItemSort.IsFleet(thing.sort_id);
    private readonly bool isOwn = thing.user_id == Common.userId;

    /// <summary>Of the player's league, or of none like the player.</summary>
    private readonly bool isFellow = thing.short_guild_info.guild_id == Common.userVo.short_guild_info.guild_id;

    /// <summary>The name of the word on the attack button; null without that button. The first row that fits holds.</summary>
    public string? Attack => kind switch
    {
        _ when thing.state == ArmyState.Building => null,
        _ when isFellow && (isFleet || kind == MapItemSort.StarGate) => null,
        _ when HasBattle => "joinBattle",
        MapItemSort.Event or MapItemSort.FortressEvent => null,
        _ when MapItemSort.IsField(kind) => thing.state == ArmyState.Mine ? "pickMine" : "atkCity",
        _ when isOwn => thing.state is ArmyState.Stand or ArmyState.Move or ArmyState.AtkArmyTeam ? "callBack" : null,
        _ when isFleet => "atkTeam",
        MapItemSort.City when IsCityUnderWay => null,
        MapItemSort.Planet when thing.short_guild_info.IsOwn => "standTeam",
        MapItemSort.SmallPlanet => "discover",
        MapItemSort.ManorPortal when isFellow => "sendTeam",
        _ => "atkCity",
    };

    public bool HasBattle => thing.battle_id > 0;

    /// <summary>The fleets of other leagues keep their secrets.</summary>
    public bool HasInfo => isFleet
        ? isFellow || (!HasBattle && thing.short_guild_info.guild_id <= Common.NpcLeagueId)
        : !HasBattle && kind is not (MapItemSort.Event or MapItemSort.FortressEvent or MapItemSort.Boss or MapItemSort.SmallPlanet);

    /// <summary>An own fleet can be halted where it is.</summary>
    public bool CanHalt => isOwn && thing.state is ArmyState.Back or ArmyState.Move or ArmyState.AtkArmyTeam
        && thing.team_info?.mission_type != MissionType.Exploration_Move;

    public bool CanHaltCity => isOwn && IsCityUnderWay;

    public bool HasOtherSide => kind is MapItemSort.StarGate or MapItemSort.ManorPortal;

    /// <summary>The player's league may have built it.</summary>
    public bool CanDestroy => Common.userVo.map_area_id == Common.mapAreaId
        && (MapItemSort.IsManorBuild(kind) || kind == MapItemSort.ManorPortal);

    private bool IsCityUnderWay => kind == MapItemSort.City && thing.mission_id > 0 && thing.state == 0;
}
