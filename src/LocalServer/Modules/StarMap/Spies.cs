/*
 * Lets a player probe another's city and shows cities only as far as the probes have got. Handle
 * takes the payment, raises the level by one and stores a report with an end time in the player's
 * SpyReports. Look, which Scouts calls for cities, reads the level through FindReport and blanks
 * or coarsens what lies above it. An outlaw whom the player is hunting counts as known up to the
 * stores even without a probe.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Spying on cities. Each probe brings one level more and renews the report; what has not been found out is not sent.</summary>
public sealed class Spies : Module
{
    /// <summary>Without an observatory.</summary>
    private const int ValidSeconds = 30 * Calendar.Minute;

    /// <summary>The least amounts that clients call many, some and few.</summary>
    private static readonly int[] Estimates = [20_001, 5_001, 0];

    private static readonly sbyte[] Stores = [GoodsSort.GameMoney, GoodsSort.Metal, GoodsSort.Particle];

    private StarSystems Systems => World.Module<StarSystems>();

    public recv_map_ui_probe Handle(Player player, send_map_ui_probe request)
    {
        var city = Systems.FindCity(request.id) ?? throw new Refusal(Say.TargetGone);
        if (request.map_sort_id != MapItemSort.City || city.OwnerId == player.Id)
        {
            throw new Refusal(Say.WrongInput);
        }

        // Both refusals come before this, so a wrong target costs nothing. A price above 0 goes
        // back to the client, and no report is made.
        if (player.PayItemsOrCrystals(GoodsIdEum.Detect, 1, request.is_money) is > 0 and var price)
        {
            return new() { need_money = price };
        }

        // The old level must be read before the next lines delete the old report, or each probe
        // would start again at 1. At the top level, a probe only renews the time.
        var level = Math.Min(SpyLevel.Ships, (FindReport(player, city)?.Level ?? 0) + 1);
        var reports = player.Get<SpyReports>().Reports;
        reports.RemoveAll(report => report.Owner == city.OwnerId || report.Ends < Clock.Now);
        var ends = Clock.Now + (int)(ValidSeconds * (1 + Effects.Of(player)[EffectId.SpyReports]));
        reports.Add(new(city.OwnerId, level, ends));
        Systems.Put(city);
        // A report still counts in the second in which it ends, so the city is shown anew one
        // second later. Refresh goes through the things on the map, so a city that has left it by
        // then is not put back.
        Clock.At(ends + 1, () => Systems.Refresh(thing => thing == city));
        return new();
    }

    /// <summary>A city as far as the player knows it.</summary>
    internal recv_map_ui_probe_map_info Look(Player player, MapThing city)
    {
        var (owner, report) = (World.Find(city.OwnerId)!, FindReport(player, city));
        // Owners see their own city in full, with no report needed.
        var level = owner == player ? SpyLevel.Ships : report?.Level ?? 0;
        // Below the stores level, an amount is replaced by the largest estimate that it reaches:
        // 7,000 is told as 5,001, and 300 as 0. This relies on Estimates falling from high to low.
        int Told(int amount) => level >= SpyLevel.Stores ? amount : Estimates.First(least => amount >= least);

        // Ships not yet found out become empty records instead of being left out, so the length of
        // the list gives their number at every level.
        var ships = new FleetRecords(owner).ShipsOf(Fleets.DefendersOf(owner), CityDefence.ForDefenders(owner))
            .ConvertAll(ship => level >= SpyLevel.Ships ? ship : new());
        ships.ForEach(ship => ship.is_battle = city.BattleId > 0);
        return new()
        {
            id = city.Id, map_sort_id = city.Sort, spy_num = level, spy_time = report?.Ends ?? 0,
            fire_power = level >= SpyLevel.Stores ? FieldPower.Of(MapBattles.DefendersOfCity(owner)) : 0,
            goods_list = [.. Stores.Select(sort => new proto_goods_info { goods_sort_id = sort, num = Told(owner.Count(sort, 0)) })],
            build_list = level >= SpyLevel.Towers ? TowersOf(owner) : [],
            user_list =
            [
                new() { user_id = owner.Id, short_user_name = owner.ShortName(), user_pic = owner.Info.user_pic, hero_list = ships },
            ],
        };
    }

    /// <summary>Whether a player has found out how strong another's city is.</summary>
    internal bool Knows(Player player, MapThing city) => city.OwnerId != player.Id && FindReport(player, city) is not null;

    /// <summary>
    /// Towers that are being worked on are left out. A building whose towers are all in work is
    /// still listed, with no positions.
    /// </summary>
    internal static List<proto_user_build_convey_info> TowersOf(Player owner) =>
    [
        .. owner.Get<CityState>().Buildings.Where(kind => kind.Towers.Count > 0).Select(kind => new proto_user_build_convey_info
        {
            build_id = kind.Id,
            equip_id_list = [equip_config.GetObj(build_config.GetObj(kind.Id).EquipId).AtLevel(kind.Level).Id],
            posi_list =
            [
                .. kind.Towers.Where(tower => tower.Work is null).Select(tower => build_posi_config.GetObj((short)tower.Place))
                    .Select(place => new proto_build_posi_info { id = place.Id, x = place.X, y = place.Y }),
            ],
        }),
    ];

    /// <summary>What the player's own probes have found; without them, what the camps know of an outlaw whom they want beaten.</summary>
    private SpyReport? FindReport(Player player, MapThing city) =>
        player.Get<SpyReports>().Reports.Find(report => report.Owner == city.OwnerId && report.Ends >= Clock.Now)
        ?? (World.Find(city.OwnerId) is { } owner && Wanted.IsHunting(player, owner)
            ? new(owner.Id, SpyLevel.Stores, Clock.TodayEnds) : null);
}

[Saved("spy-reports")]
internal sealed class SpyReports
{
    /// <summary>
    /// Handle deletes the old report on a city's owner before it adds one, so there is one per
    /// owner at most. Expired reports stay until the next probe, which is why FindReport checks the
    /// end time.
    /// </summary>
    public List<SpyReport> Reports { get; set; } = [];
}

/// <param name="Owner">The player whose city it is about.</param>
internal sealed record SpyReport(long Owner, int Level, int Ends);
