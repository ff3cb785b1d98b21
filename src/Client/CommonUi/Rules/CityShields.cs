using System.Runtime.CompilerServices;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>When cities' shields end. A record only says how many seconds were left when it arrived.</summary>
public static class CityShields
{
    private static readonly ConditionalWeakTable<proto_map_city_info, StrongBox<int>> Ends = [];

    /// <summary>In seconds of the server; 0 without a shield. The first call for a record, at its arrival, fixes it.</summary>
    public static int EndOf(proto_map_info? record) => record?.city_info is { shield_time: > 0 } city
        ? Ends.GetValue(city, static city => new(Common.userVo.system_time + city.shield_time)).Value
        : 0;

    public static int SecondsLeft(proto_map_info? record) => Math.Max(0, EndOf(record) - Common.userVo.system_time);
}
