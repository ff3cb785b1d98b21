using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The players of a team raid under way, and what each step would bring them as the scores stand.</summary>
public sealed class RaidRewardWin : BaseUI
{
    [Child("playerBox/playerGridBox/playerList")] private readonly Grid<ItemRaidRewardWinPlayerList> playerList = null!;

    public static RaidRewardWin? Instance => Windows.Find<RaidRewardWin>();

    /// <summary>The reply reaches the battle screen, which fills the window.</summary>
    public void sendInvade() => Net.send(new send_get_invade_user_list { battle_id = Common.battleId });

    public void showRewardBox(List<proto_invade_user_info> players, List<proto_fb_score_info> steps)
    {
        var total = players.Sum(player => player.now_score);
        playerList.Fill(players, (row, player) => row.initData(player, total, steps), player => player.user_id);
    }

    /// <summary>Shows how far the players of a mystery board have come towards the rewards.</summary>
    public void showRewardBox(List<proto_mystery_user_info> players, List<proto_fb_score_info> steps) => showRewardBox(
        players.ConvertAll(player => new proto_invade_user_info
        {
            user_id = player.user_id, short_user_name = player.short_user_name, user_pic = player.head_pic, server_id = player.server_id,
            now_score = player.now_score,
        }),
        steps);
}
