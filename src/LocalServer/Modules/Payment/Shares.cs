using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.LocalServer.Bundle;

namespace Voidrim.LocalServer;

/// <summary>Rewards for friends who follow a player's link. Only a few count each day.</summary>
public sealed class Shares : Module
{
    private const int FriendsPerDay = 3, PlaygroundFriends = 7;

    /// <summary>By the friends that they need.</summary>
    private static readonly Dictionary<int, Bundle> Tiers = new()
    {
        [1] = new(Crystals(30)),
        [3] = new(Item(201, 2)),
        [6] = new(Item(1, 2)),
        [10] = new(Hero(21)),
        [15] = new(Crystals(150)),
        [21] = new(Item(23, 5)),
        [28] = new(Item(1, 5)),
        [36] = new(Crystals(400)),
        [45] = new(Hero(29)),
    };

    public recv_get_share_info Handle(Player player, send_get_share_info request)
    {
        var state = player.Get<ShareState>();
        return new()
        {
            now_num = state.Friends,
            share_list =
            [
                .. Tiers.Select(tier =>
                    new proto_share_info { need_num = tier.Key, is_receive = state.Claimed.Contains(tier.Key),
                        goods_list = tier.Value.Records(player) }),
            ],
        };
    }

    public recv_receive_share_goods Handle(Player player, send_receive_share_goods request)
    {
        var state = player.Get<ShareState>();
        if (!Tiers.TryGetValue(request.need_num, out var reward) || state.Friends < request.need_num)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        if (!state.Claimed.Add(request.need_num))
        {
            throw new Refusal(Say.Claimed);
        }

        reward.Give(player);
        return new();
    }

    public override void FillPlayground(Player player)
    {
        player.Get<ShareState>().Friends = PlaygroundFriends;
        player.Get<ShareState>().Claimed = [1];
    }

    internal static void CountFriend(Player player)
    {
        var today = player.Get<SharesToday>();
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
