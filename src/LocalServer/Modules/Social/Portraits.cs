/*
 * Derives from the table's order what unlocks each portrait, and lets a player wear an unlocked
 * one. ConditionOf turns a row into a current and a needed number and IsOpen compares them, so the
 * list and a change of picture follow one rule. Unlocking itself is not stored; SeenPortraits
 * keeps only the ids already listed as unlocked, and the list request fills it.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Some portraits are everybody's. The others come with buildings, and the last few with the VIP level.</summary>
public sealed class Portraits : Module
{
    private const int ByBuildings = 12;
    private const int LevelsPerStep = 4, VipLevelsPerStep = 2;

    /// <summary>They take turns.</summary>
    private static readonly int[] BuildingKinds = [BuildSort.Core, BuildSort.Science, BuildSort.RigFactroy, BuildSort.Employ];

    /// <summary>A portrait is new in the first list that shows it unlocked.</summary>
    public recv_get_user_pic Handle(Player player, send_get_user_pic request) => new()
    {
        user_head_pic_list =
        [
            .. user_head_pic_config.GetList().Select(row => new proto_user_pic_info
            {
                user_hero_pic_id = row.Id, type_list = [ConditionOf(player, row)], is_open_lock = IsOpen(player, row),
                is_new = !row.is_default && IsOpen(player, row) && player.Get<SeenPortraits>().Ids.Add(row.Id),
            }),
        ],
    };

    public recv_update_user_pic Handle(Player player, send_update_user_pic request)
    {
        var row = user_head_pic_config.Find(request.head_pic_id) ?? throw new Refusal(Say.WrongInput);
        // The refusal is thrown before the assignment, so the old picture stays.
        player.Info.user_pic = IsOpen(player, row) ? $"{row.HeadPic}" : throw new Refusal(Say.NotReachedYet);
        World.Module<StarSystems>().Refresh(thing => thing.OwnerId == player.Id);
        return new();
    }

    /// <summary>
    /// Must agree with the VIP branch of ConditionOf: level 5 gives 5 / 2 = 2 portraits, those that
    /// need levels 2 and 4.
    /// </summary>
    internal static int OpenAtVipLevel(int level) =>
        Math.Min(level / VipLevelsPerStep, user_head_pic_config.GetList().Count(row => !row.is_default) - ByBuildings);

    private static bool IsOpen(Player player, user_head_pic_config row) =>
        ConditionOf(player, row) is var need && need.now_num >= need.max_num;

    private static proto_user_pic_type_info ConditionOf(Player player, user_head_pic_config row)
    {
        if (row.is_default)
        {
            return new() { type_id = PortraitCondition.Given, now_num = 1, max_num = 1 };
        }

        // Counted by id among the rows that are not default, so a row inserted between others
        // shifts the conditions after it. Place 5 is step 1, turn 1: Science at level 8. Place 13
        // needs VIP level (13 - 12 + 1) * 2 = 4.
        var place = user_head_pic_config.GetList().Count(other => !other.is_default && other.Id < row.Id);
        var (step, turn) = Math.DivRem(place, BuildingKinds.Length);
        return place >= ByBuildings
            ? new()
            {
                type_id = PortraitCondition.Vip, now_num = player.Info.vip_lv, max_num = (place - ByBuildings + 1) * VipLevelsPerStep,
            }
            : new()
            {
                type_id = PortraitCondition.Building, tool_id = BuildingKinds[turn],
                now_num = Buildings.LevelOf(player, BuildingKinds[turn]), max_num = (step + 1) * LevelsPerStep,
            };
    }
}

[Saved("seen-portraits")]
internal sealed class SeenPortraits
{
    public HashSet<int> Ids { get; set; } = [];
}
