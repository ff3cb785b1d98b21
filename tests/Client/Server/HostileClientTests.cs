/*
 * Sends random requests straight to the handlers of the local server and checks that none breaks
 * it. Handlers are found by reflection, Make fills a request of the type each one takes, and Send
 * calls it inside world.Try and compares the player's states before and after. The theory runs
 * this over several sessions on one folder, so that each session starts from what the last one
 * saved, and in the end calls all fleets home. Failures inside Send are gathered in faults and
 * reported together at the end. One Random drives all choices, so adding or moving a single draw
 * changes every request after it.
 */
using System.Collections;
using System.Reflection;
using System.Text.Json;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// Every handler of every module gets requests with the player's own ids, with other ids and with nonsense, in any order and across
/// restarts. HOSTILE_SEED in the environment picks other requests.
/// </summary>
public sealed class HostileClientTests : IDisposable
{
    /// <summary>
    /// One case sends 3 * 600 = 1800 requests. Records nested deeper than MostDepth stay as their
    /// constructor makes them.
    /// </summary>
    private const int Sessions = 3, RequestsPerSession = 600, MostDepth = 4;

    /// <summary>
    /// Reflection promises no order, so the handlers are sorted by request name; otherwise the same
    /// seed could pick others. A handler is expected to take the player first and the request
    /// second.
    /// </summary>
    private static readonly MethodInfo[] Handlers =
    [
        .. typeof(World).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(LocalServer.Module)))
            .SelectMany(type => type.GetMethods())
            .Where(method => method.Name == "Handle")
            .OrderBy(method => method.GetParameters()[1].ParameterType.Name, StringComparer.Ordinal),
    ];

    /// <summary>
    /// These are in Handlers too. The extra draw from this smaller list makes fleet orders more
    /// frequent.
    /// </summary>
    private static readonly MethodInfo[] FleetOrders =
    [
        .. Handlers.Where(method => method.DeclaringType == typeof(MarchOrders)
            || method.GetParameters()[1].ParameterType.GetProperty("atk_info") is not null),
    ];

    private readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    /// <summary>
    /// Without the variable the seed is 1, so an ordinary run repeats itself. Text that is no
    /// number throws here.
    /// </summary>
    private readonly Random random = new(int.Parse(Environment.GetEnvironmentVariable("HOSTILE_SEED") ?? "1"));
    /// <summary>
    /// Keyed by request type, with the first fault of each kept, so one broken handler does not
    /// flood the report.
    /// </summary>
    private readonly SortedDictionary<string, string> faults = [];
    private Player me = null!;

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// The cases are an advanced start, an unpacked older save, and an advanced start whose player
    /// ascends after the first session.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("version-1")]
    [InlineData(null, true)]
    public async Task No_request_throws_a_refusal_changes_nothing_and_all_fleets_can_come_home(string? save, bool ascends = false)
    {
        if (save is not null)
        {
            SavedStates.Unpack(save, folder.FullName);
        }

        var time = ServerProbe.Noon;
        for (var session = 1; session <= Sessions; session++)
        {
            using var probe = new ServerProbe(new() { Folder = folder.FullName, StartTime = time, StartsAdvanced = save is null });
            var id = (await probe.EnterAsNewcomer()).user_id;
            Follow(probe.Server, id);
            for (var i = 0; i < RequestsPerSession; i++)
            {
                probe.Server.Do(_ => Send(Any(random.Next(5) == 0 ? FleetOrders : Handlers)));
                // Nine times in ten no time passes, so that requests meet half-finished business;
                // otherwise it is 0 to 19 seconds.
                probe.Server.Advance(random.Next(10) == 0 ? random.Next(20) : 0);
                Follow(probe.Server, id);
            }

            // The server stays closed for five seconds, an hour or thirty days, so the next start
            // has little or much to catch up with.
            time = probe.Server.Clock.Now + Any([5, Calendar.Hour, 30 * Calendar.Day]);
            if (session == Sessions || (ascends && session == 1))
            {
                // The first hour lets running business end before the recall, the second one below
                // gives the fleets time to fly home.
                probe.Server.Advance(Calendar.Hour);
                Follow(probe.Server, id);
                probe.Server.Do(_ => CallFleetsHome());
                probe.Server.Cut();
                probe.Server.Advance(Calendar.Hour);
                Follow(probe.Server, id);
                probe.Server.Do(_ => SavedStates.AssertAllAreHome(me));
            }

            // The next session begins on the same day, with all that the first has left in the player's states.
            if (ascends && session == 1 && me.World.Civilization == 0)
            {
                probe.Server.Do(_ => Ascending.Alone(me));
                time = probe.Server.Clock.Now;
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults.Select(fault => $"{fault.Key}: {fault.Value}")));
    }

    /// <summary>Any request, or the time after it, may have made the player ascend.</summary>
    private void Follow(Server server, long id)
    {
        // Resident gives null once the player no longer lives in this world, and then the higher
        // world is asked. The Player must be fetched anew, since Send and the checks work on me.
        server.Do(world => me = world.Resident(id)!);
        if (me is null)
        {
            server.Do(world => me = world.Resident(id)!, Ascending.HigherWorld);
        }
    }

    /// <summary>A fleet in a raid's room is not on the map, and waits there until its owner leaves.</summary>
    private void CallFleetsHome()
    {
        if (me.World.Module<Rooms>().Of(me) is { } room)
        {
            me.World.Module<Rooms>().Handle(me, new send_room_out_member { room_id = room.Id });
        }

        // The copy allows a recall to take its fleet off the list during the loop. No Try
        // surrounds these calls, so a refusal fails the test at once.
        me.Get<Hangar>().Fleets.ToList()
            .ForEach(fleet => me.World.Module<MarchOrders>().Handle(me, new send_re_call { mission_id = fleet.Id }));
    }

    private void Send(MethodInfo handler)
    {
        var (world, type) = (me.World, handler.GetParameters()[1].ParameterType);
        // This must come before the states are taken, or a first look would count as a change made
        // by a refused request.
        LookAround(handler.DeclaringType!);
        // The request is made before the snapshot, because making one can itself call the bag's
        // handler.
        var (request, before) = (Make(type, ""), States());
        var module = typeof(World).GetMethod(nameof(World.Module))!.MakeGenericMethod(handler.DeclaringType!).Invoke(world, null);
        // Written down before the call, so the report shows the request as it was sent even if the
        // handler alters it.
        var asked = JsonSerializer.Serialize(request, SavedStates.Json);
        try
        {
            // Writing the answer belongs to the attempt, so one that cannot be written is a fault
            // too. Without DoNotWrapExceptions a Refusal would arrive inside a
            // TargetInvocationException, and Try could not know it.
            if (!world.Try(() =>
                Frames.Write(0, (IRecord?)handler.Invoke(module, BindingFlags.DoNotWrapExceptions, null, [me, request], null))))
            {
                // Except compares pairs of key and text, so what remains are the states whose text
                // is now different.
                var changed = States().Except(before).Select(state => state.Key).ToList();
                Assert.True(changed.Count == 0, $"It was refused, but has changed {string.Join(", ", changed)}");
            }

            // These rules must hold after accepted and refused requests alike: no captain in two
            // fleets or twice in the defence, no ship with two captains, and a ship for every
            // captain in a fleet. ShipId 0 means no ship and may repeat.
            var hangar = me.Get<Hangar>();
            Assert.Distinct(hangar.Fleets.SelectMany(fleet => fleet.Captains));
            Assert.Distinct(hangar.Defence.Captains);
            Assert.Distinct(hangar.Captains.Select(captain => captain.ShipId).Where(ship => ship > 0));
            Assert.All(hangar.Fleets, fleet => Assert.Equal(fleet.Captains.Count, Fleets.LineUp(me, fleet, withWrecks: true).Count));
        }
        catch (Exception error)
        {
            faults.TryAdd(type.Name, $"{asked} {error}");
        }
    }

    /// <summary>Some states are filled or renewed at the first look, also by a request that is then refused. That is no fault.</summary>
    private void LookAround(Type module)
    {
        var world = me.World;
        Formations.RecordsOf(me);
        if (module == typeof(Expeditions))
        {
            world.Try(() => world.Module<Expeditions>().Handle(me, new send_get_expedition_info()));
        }
        else if (module == typeof(Interior))
        {
            Array.ForEach([TaskType.Interior, TaskType.LeagueInterior], type =>
                world.Try(() => world.Module<Interior>().Handle(me, new send_get_build_task_list { task_type = type })));
        }
    }

    /// <summary>The bag by its counts: what is refunded may come back as a new entry.</summary>
    private Dictionary<string, string> States()
    {
        // Mail is not compared at all, and the bag gets its own form below.
        var states = SavedStates.StateKeys.Where(key => key is not ("bag" or "mail"))
            .ToDictionary(key => key, key => JsonSerializer.Serialize(SavedStates.Get(me, key), SavedStates.Json));
        states["info"] = JsonSerializer.Serialize(me.Info, SavedStates.Json);
        // The entry's own id is left out and the rows are sorted, so neither a new id nor another
        // order counts as a change.
        states["bag"] = string.Join(' ', Bag().Select(goods => (goods.goods_sort_id, goods.goods_id, goods.num)).Order());
        return states;
    }

    private List<proto_goods_info> Bag() => me.World.Module<LocalServer.Goods>().Handle(me, new send_get_bag_list()).goods_list;

    private object? Make(Type type, string name, int depth = 0)
    {
        if (type == typeof(string))
        {
            return Any(["", "Ada", "ABC1234", "[FF0000]{0}\n", "<ls>[9,9<le>", new string('x', 3000)]);
        }

        if (type.IsValueType)
        {
            var number = NumberFor(name);
            // The casts cut off high bits, so int.MaxValue becomes -1 as an sbyte. Each number is
            // boxed in its own type, which SetValue needs.
            return type == typeof(bool) ? random.Next(2) == 0
                : type == typeof(sbyte) ? (sbyte)number : type == typeof(short) ? (short)number : type == typeof(int) ? (int)number
                : Convert.ChangeType(number, type);
        }

        var made = Activator.CreateInstance(type)!;
        if (depth > MostDepth)
        {
            // Some records hold others of their own class.
            return made;
        }

        if (made is IList list)
        {
            // The list of areas stays empty eight times in nine; other lists get up to five items.
            for (var count = name == "to_map_area_id_list" && random.Next(9) > 0 ? 0 : Any([0, 1, 1, 2, 3, 5]); count > 0; count--)
            {
                // A list may come with an empty place.
                var item = type.GenericTypeArguments[0];
                // Items inherit the name of their list, so that those of hero_id_list become ids
                // of captains.
                list.Add(item.IsAssignableTo(typeof(IRecord)) && random.Next(10) == 0 ? null : Make(item, name, depth + 1));
            }
        }

        // About one property in thirty keeps its default, as if the client had not sent it.
        foreach (var field in type.GetProperties().Where(field => made is IRecord && field.CanWrite && random.Next(30) > 0))
        {
            field.SetValue(made, Make(field.PropertyType, field.Name, depth + 1));
        }

        // Lists are fields.
        foreach (var field in type.GetFields().Where(field => made is IRecord && field.FieldType.IsAssignableTo(typeof(IList))))
        {
            field.SetValue(made, Make(field.FieldType, field.Name, depth + 1));
        }

        return made;
    }

    /// <summary>Mostly one that fits the field's name, so that requests get past their first check.</summary>
    private long NumberFor(string name)
    {
        var (hangar, area) = (me.Get<Hangar>(), me.Info.my_area_id);
        var things = me.World.Module<StarSystems>().Of(area);
        // Repeated values are weights: [0, 0, 0, 1] gives 0 three times in four. A name whose
        // "when" fails falls through to a later arm, so "one3" is a goods id three times in four
        // and else a coordinate below 5000.
        IEnumerable<long> fitting = name switch
        {
            "user_hero_id" or "hero_id_list" => hangar.Captains.Select(captain => captain.Id),
            "user_rig_id" => hangar.Ships.Select(ship => ship.Id),
            "team_id" => hangar.Fleets.Select(fleet => fleet.Id).Concat([0, 0]),
            "mission_id" => hangar.Fleets.Select(fleet => fleet.Id).Append(random.Next(9)),
            "one2" when random.Next(4) == 0 => [1, planet_config.OfArea(area)?.Id ?? 0],
            "one3" when random.Next(4) > 0 => [0, 0, 1, goods_config.GetList().First(row => row.GoodsSortId == GoodsSort.TradeGoods).Id],
            "one2" or "map_goods_id" or "map_id" =>
                things.Select(thing => thing.BattleId > 0 && random.Next(2) == 0 ? thing.BattleId : thing.Id),
            "id" => [Any(things).Id, random.Next(9), hangar.LastId - random.Next(3)],
            "battle_id" => things.Select(thing => thing.BattleId).Where(battle => battle > 0).Append(random.Next(9)),
            "user_id" or "t_user_id" => [me.Id, Any(me.World.Commanders).Id, me.World.Commanders.First().Id],
            "map_area_id" => [area, area, area, area, area, area, Any(map_area_config.GetList()).Id],
            "x" or "y" or "one3" or "one4" => [random.Next(5000)],
            "item_id" or "goods_id" => [0, Any(item_config.GetList()).Id],
            "mat_id" => [Any(material_config.GetList()).Id, 2102, 2103],
            "user_bag_id" => Bag().Select(goods => goods.user_bag_id),
            "rig_id" => [Any(rig_config.GetList().Where(row => row.Rank == 1).ToList()).Id],
            "science_id" => science_config.GetList().Select(row => (long)row.Id),
            "build_id" or "user_build_id" => build_config.GetList().Select(row => (long)row.Id),
            "task_id" => task_config.GetList().Select(row => (long)row.Id),
            "set_index" => [0, 0, 0, 1],
            _ => [0, 1, 1, 2, 3, random.Next(20)],
        };
        // One time in twelve, or when nothing fits because the player has no fleet, say, the
        // number comes from the extremes instead.
        return fitting.ToList() is [_, ..] numbers && random.Next(12) > 0
            ? Any(numbers) : Any<long>([0, -1, 99, int.MaxValue, int.MinValue, long.MaxValue, Any(things).Id]);
    }

    /// <summary>
    /// The collection must not be empty, or ElementAt throws.
    /// </summary>
    private T Any<T>(IReadOnlyCollection<T> all) => all.ElementAt(random.Next(all.Count));
}
