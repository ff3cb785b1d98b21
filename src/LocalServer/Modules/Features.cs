using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What is open to a player. A feature opens when its building has the level that the unlock table asks for, but only if this world can
/// play it: the two lists here say which it can.
/// </summary>
public sealed class Features : Module
{
    /// <summary>
    /// Features whose windows and handlers exist. All others stay closed: add a feature's number when it is built.
    /// </summary>
    private static readonly HashSet<short> Implemented =
    [
        2, // Raids
        3, // Trading
        4, // Science
        5, // Arena
        6, // Shipbuilding
        7, // Stargates
        8, // City hall
        9, // Expeditions
        10, // Star map
        11, // Captain's trials
        12, // Battle science
        14, // Fort battles
        15, // Supplies
        17, // Formations
        20, // Gathering
        23, // League tasks
        24, // Activities
        26, // Gift packs
        27, // First pack
        32, // Dismantling
        33, // Friends
        34, // Chat
        35, // Mail and reports
        36, // Bookmarks
        37, // Repairs
        39, // League
        38, // Tasks
        40, // Bag
        41, // Supply draws
        42, // Strengthening
        43, // Captains
        45, // Missions
        46, // Calendar of events
        47, // Captain's exam
        48, // VIP
        50, // Dismissing captains
        51, // Exploration
        52, // Galaxy map
        53, // Account
        102, // Language
        103, // Notifications
        104, // Rankings
        119, // Welcome offers
        120, // Daily packs
        121, // World camps
        122, // City modules
        123, // Wormholes
        127, // Honour arena
        128, // Shop
        129, // Team raids
        130, // Policies
        131, // Planet support
        132, // Planet patrol
        133, // Chronicle
        201, // Nearby targets
        202, // Ascension
        203, // Battle pass
        204, // Sharing
        205, // Rallies
        206, // Fortresses
    ];

    /// <summary>Task goals that can be reached. The chain of tasks skips all others.</summary>
    private static readonly HashSet<short> ImplementedGoals =
    [
        TaskSort.RaiseEquipment, TaskSort.RaiseEquipmentOfType, TaskSort.RaiseShip,
        TaskSort.FreeTown, TaskSort.WinRaid,
        TaskSort.FightInArena,
        TaskSort.Explore,
        TaskSort.DrawCards,
        TaskSort.JoinEvent,
        TaskSort.HelpLeague,
        TaskSort.Talk, TaskSort.WinBattle, TaskSort.WinStory, TaskSort.WinEliteStory, TaskSort.ClaimTask,
        TaskSort.RaiseScience, TaskSort.Trade,
        TaskSort.Recruit, TaskSort.UseItemOfSort,
        TaskSort.RaiseBuilding, TaskSort.Win, TaskSort.Defeat, TaskSort.Gather, TaskSort.UseItem,
        TaskSort.PlaceTower, TaskSort.Harvest, TaskSort.Name, TaskSort.BuySupplies, TaskSort.RaiseCore,
        TaskSort.BuildShip, TaskSort.RepairShip,
    ];

    /// <summary>The feature that a kind of goal takes, for those that take one.</summary>
    private static readonly Dictionary<short, short> FeatureOfGoal = new()
    {
        [2] = 10, [4] = 20, [6] = 41, [9] = 51, [10] = 42, [11] = 42, [14] = 4, [18] = 9, [20] = 2, [39] = 3, [41] = 39, [44] = 15, [51] = 39, [54] = 5,
    };

    internal static bool IsImplemented(task_config task) => ImplementedGoals.Contains(task.Task_SortId);

    /// <summary>Whether a player can work on a task now: daily tasks and achievements are listed only then.</summary>
    internal static bool IsOpen(Player player, task_config task) => IsImplemented(task) && task switch
    {
        { Task_SortId: TaskSort.WinBattle, Tool: (int)ServerBattleType.Server_General } => Has(player, FamousCaptains.Feature),
        { Task_SortId: TaskSort.WinBattle or TaskSort.WinStory or TaskSort.WinEliteStory } => Buildings.LevelOf(player, BuildSort.Story) > 0,
        _ => !FeatureOfGoal.TryGetValue(task.Task_SortId, out var feature) || Has(player, feature),
    };

    internal static bool Has(Player player, int feature) => player.Info.fun_list.Exists(one => one.fun_id == feature && one.state == 1);

    internal static void Require(Player player, int feature)
    {
        if (!Has(player, feature))
        {
            throw new Refusal(Refusals.NotReached);
        }
    }

    /// <summary>Takes away a feature that has nothing left to offer.</summary>
    internal static void Close(Player player, short feature)
    {
        player.Info.fun_list.Find(one => one.fun_id == feature)?.state = 0;
        player.Push(new recv_ref_fun_list { fun_list = [new() { fun_id = feature }] });
    }

    /// <summary>Unlocks the features whose buildings have the required level, and pushes the new ones.</summary>
    internal void Open(Player player)
    {
        var known = player.Info.fun_list.Where(feature => feature.state == 1).Select(feature => feature.fun_id).ToHashSet();
        player.Info.fun_list =
        [
            .. unlock_fun_config.GetList().Select(
                row => new proto_fun_info { fun_id = (short)row.FunId, state = (sbyte)(IsOpen(player, row) ? 1 : 0) }),
        ];
        if (player.Info.fun_list.FindAll(feature => feature.state == 1 && !known.Contains(feature.fun_id)) is { Count: > 0 } opened)
        {
            // Only the last is announced, and its introduction shows all that has opened with it.
            player.Push(new recv_ref_fun_list { fun_list = [.. opened.OrderBy(feature => unlock_fun_config.GetObj(feature.fun_id).NewGuideStep)] });
            if (player.IsOnline)
            {
                opened.ForEach(feature => World.Each(module => module.OnFeatureOpened(player, feature.fun_id)));
            }
        }
    }

    private bool IsOpen(Player player, unlock_fun_config row) => !(row.FunId == Assessment.Feature && Assessment.IsPassed(player))
        && (World.Server.Settings.IsPlayground
            || (Implemented.Contains((short)row.FunId) && (row.BuildId == 0 || Buildings.LevelOf(player, row.BuildId) >= row.BuildLv)));
}
