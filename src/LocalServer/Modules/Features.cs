using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// What is open to a player. A feature opens when its building has the level that the unlock table asks for; those of camps and leagues
/// also wait until the player has left the starter system, those of leagues at most until he is in one.
/// </summary>
public sealed class Features : Module
{
    /// <summary>The feature that a kind of goal takes, for those that take one.</summary>
    private static readonly Dictionary<short, short> FeatureOfGoal = new()
    {
        [TaskSort.Win] = FunId.isOpenMap,
        [TaskSort.Gather] = FunId.isOpenMineBattle,
        [TaskSort.DrawCards] = FunId.isOpenCard,
        [TaskSort.Explore] = FunId.isOpenStarExplore,
        [TaskSort.RaiseEquipment] = FunId.isOpenRig,
        [TaskSort.RaiseShip] = FunId.isOpenRig,
        [TaskSort.RaiseScience] = FunId.isOpenScience,
        [TaskSort.FreeTown] = FunId.isOpenMarch,
        [TaskSort.WinRaid] = FunId.isOpenRaid,
        [TaskSort.Trade] = FunId.isOpenTrading,
        [TaskSort.BuySupplies] = FunId.isOpenBuyRes,
        [TaskSort.FightInArena] = FunId.isOpenArena,
        [TaskSort.FightForHonour] = FunId.isOpenRealTimeArena,
    };

    /// <summary>Whether a player can work on a task now: daily tasks and achievements are listed only then.</summary>
    internal static bool IsOpen(Player player, task_config task) => task switch
    {
        { Task_SortId: TaskSort.WinBattle, Tool: (int)ServerBattleType.Server_General } => Has(player, FunId.isOpenChallenge),
        { Task_SortId: TaskSort.WinBattle or TaskSort.WinStory or TaskSort.WinEliteStory } =>
            Buildings.LevelOf(player, BuildSort.Story) > 0,
        { Task_SortId: TaskSort.HelpLeague } when player.World.Module<Leagues>().Of(player) is { Members.Count: 1 } => false,
        { Task_SortId: TaskSort.Donate or TaskSort.HelpLeague } => !Camps.IsNewcomer(player),
        _ => !FeatureOfGoal.TryGetValue(task.Task_SortId, out var feature) || Has(player, feature),
    };

    internal static bool Has(Player player, int feature) => player.Info.fun_list.Exists(one => one.fun_id == feature && one.state == 1);

    internal static void Require(Player player, int feature)
    {
        if (!Has(player, feature))
        {
            throw new Refusal(Say.NotReachedYet);
        }
    }

    public override void OnJoin(Player player, League league)
    {
        if (!player.IsCommander)
        {
            Open(player);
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
            // What has opened them, such as the city's arrival, is told first.
            player.PushChanges();

            // Only the last is announced, and its introduction shows all that has opened with it.
            player.Push(new recv_ref_fun_list
            {
                fun_list = [.. opened.OrderBy(feature => unlock_fun_config.OfFeature(feature.fun_id)?.NewGuideStep ?? 0)],
            });
            if (player.IsOnline)
            {
                opened.ForEach(feature => World.Each(module => module.OnFeatureOpened(player, feature.fun_id)));
                World.Each(module => module.ShowRedPoints(player));
            }
        }
    }

    private bool IsOpen(Player player, unlock_fun_config row) => !(row.FunId == FunId.isOpenWeekSign && Assessment.IsPassed(player))
        && (World.Server.Settings.IsPlayground || ((row.BuildId == 0 || Buildings.LevelOf(player, row.BuildId) >= row.BuildLv)
            && !(FunId.BeginsBeyondStarterSystem(row.FunId) && Camps.IsNewcomer(player)
                && (FunId.IsOfCamps(row.FunId) || World.Module<Leagues>().Of(player) is null))));
}
