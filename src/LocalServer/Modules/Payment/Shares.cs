/*
 * Counts friends towards a player's share rewards and gives each reward once. CountFriend raises
 * two counters: the day's, which serves only as a limit, and the lasting one in ShareState, which
 * the handlers compare with the rewards. A reward's row id is also the number of friends it needs,
 * and it is what Claimed stores.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Rewards for friends who follow a player's link. Only a few count each day.</summary>
public sealed class Shares : Module
{
    private const int FriendsPerDay = 3, PlaygroundFriends = 7;

    public recv_get_share_info Handle(Player player, send_get_share_info request)
    {
        var state = player.Get<ShareState>();
        return new()
        {
            now_num = state.Friends,
            share_list =
            [
                .. share_gift_config.GetList().Select(row => new proto_share_info
                {
                    need_num = row.Id, is_receive = state.Claimed.Contains(row.Id),
                    goods_list = new Bundle(row.Goods).Records(player, isPast: state.Claimed.Contains(row.Id)),
                }),
            ],
        };
    }

    public recv_receive_share_goods Handle(Player player, send_receive_share_goods request)
    {
        var state = player.Get<ShareState>();
        // An unknown number is refused like one not reached. Claiming does not use friends up:
        // with 5 counted, each reward that needs 5 or fewer can be taken.
        if (share_gift_config.Find(request.need_num) is not { } reward || state.Friends < request.need_num)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        // Add returns false if the number is already there, so this one step both checks and marks
        // the claim before the goods go out.
        if (!state.Claimed.Add(request.need_num))
        {
            throw new Refusal(Say.Claimed);
        }

        new Bundle(reward.Goods).Give(player);
        return new();
    }

    public override void FillPlayground(Player player)
    {
        player.Get<ShareState>().Friends = PlaygroundFriends;
        // Replaces the whole set, so the reward for one friend shows as taken and the others up to
        // PlaygroundFriends can be claimed.
        player.Get<ShareState>().Claimed = [1];
    }

    internal static void CountFriend(Player player)
    {
        var today = player.Get<SharesToday>();
        // A fourth friend on one day raises neither counter; the player is only told.
        if (today.Friends >= FriendsPerDay)
        {
            player.Tell(Say.EnoughFriendsToday, $"{FriendsPerDay}");
            return;
        }

        today.Friends++;
        player.Get<ShareState>().Friends++;
        player.Tell(Say.FriendFollowedLink);
        player.Refetch(send_get_share_info.Id);
    }
}

[Saved("shares")]
internal sealed class ShareState
{
    public int Friends { get; set; }

    public HashSet<int> Claimed { get; set; } = [];
}

[Saved("shares-today")]
internal sealed class SharesToday : DailyState
{
    public int Friends { get; set; }
}
