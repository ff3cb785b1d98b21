using System.Text.Json;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The map as versions 1 and 2 have saved it: in the messages that clients get, with copies of what belongs to others.</summary>
internal sealed class OldMap
{
    public const string Key = "galaxy";

    public Dictionary<int, List<proto_map_info>> Systems { get; set; } = [];

    public List<OldFleetAction> Errands { get; set; } = [];

    public long LastId { get; set; }

    /// <summary>Why it can't be read whole; null if it can.</summary>
    public static string? FaultOf(JsonElement saved)
    {
        try
        {
            saved.Deserialize<OldMap>(SaveReading.Whole);
            return null;
        }
        catch (Exception error) when (SaveReading.IsMisfit(error))
        {
            return $"\"{Key}\" cannot be read: {error.Message}";
        }
    }

    /// <summary>Without what is damaged.</summary>
    public static JsonElement Convert(JsonElement saved)
    {
        OldMap old;
        try
        {
            old = saved.Deserialize<OldMap>(SaveReading.Mending)!;
        }
        catch (Exception error) when (SaveReading.IsMisfit(error))
        {
            // As a text it cannot be taken for a map whose things all lack their numbers.
            return JsonSerializer.SerializeToElement(saved.GetRawText(), States.Json);
        }

        var galaxy = new Galaxy
        {
            Systems = old.Systems.ToDictionary(system => system.Key, system => system.Value.ConvertAll(ThingOf)), LastId = old.LastId,
            FleetActions = old.Errands.ConvertAll(action => new FleetAction
            {
                Fleet = ThingOf(action.Fleet), Area = action.Area, TargetId = action.TargetId, TargetSort = action.TargetSort,
                Slot = action.Slot, End = action.End, Amount = action.Amount, Speed = action.Speed,
            }),
        };

        // They leave the map while they are at work.
        galaxy.FleetActions.ForEach(action => action.Fleet.Way = null);
        return JsonSerializer.SerializeToElement(galaxy, States.Json);
    }

    private static MapThing ThingOf(proto_map_info old) => new()
    {
        Id = old.id, Sort = old.sort_id, ResId = old.res_id, Area = old.map_area_id, X = old.x, Y = old.y, Way = WayOf(old),
        Level = old.sort_id == MapItemSort.City ? 0 : old.lv, Camp = old.world_camp_id, TaskId = old.task_id, BattleId = old.battle_id,
        OwnerId = MapItemSort.IsField(old.sort_id) ? 0 : old.user_id,
        LeagueId = old.sort_id == MapItemSort.ManorPortal ? old.short_guild_info.guild_id : 0,
        PortalEnds = old.area_x_y_list.ConvertAll(end => new PortalEnd(end.id, end.map_area_id, end.x, end.y)),

        // Version 1 had no other place for the seconds of a shield: see Shields.
        Until = WorkKind.Of(old.res_id) is null ? old.city_info?.shield_time ?? 0 : old.last_end_time,
    };

    private static Way? WayOf(proto_map_info old) => old.Way() is not var (begins, ends, x, y) ? null
        : new(begins, ends, x, y, old.team_info?.speed ?? old.city_info!.speed)
        {
            TargetId = old.team_info?.tid ?? 0, TargetSort = old.team_info?.tsort_id ?? 0, MoveId = old.mission_id,
        };
}

internal sealed class OldFleetAction
{
    public proto_map_info Fleet { get; set; } = new();

    public int Area { get; set; }

    public long TargetId { get; set; }

    public short TargetSort { get; set; }

    public int Slot { get; set; } = 1;

    public int End { get; set; }

    public int Amount { get; set; }

    public float Speed { get; set; }
}
