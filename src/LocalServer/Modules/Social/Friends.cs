/*
 * Keeps friendships, which stand in both players' records, black lists, which stand only in the
 * blocker's, and the asks still waiting for an answer. Ask stores the asker's id with the other
 * player; Unite then makes the friendship, called by an agreeing answer, by an ask that crosses an
 * earlier one, or by the CommanderAgrees timer. Every failed check throws a Refusal, so checks
 * come before the changes they guard. After a change PushLists sends both id lists to the client,
 * while RecordsOf builds the detailed entries when a client requests them.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Friends, who have both agreed to be so, and the black list. Both lists stand in the player's record.</summary>
public sealed class Friends : Module
{
    /// <summary>
    /// MostFriends counts for both sides of a friendship and is also told to the client as
    /// friend_max. MostAsks limits the asks waiting with the one who is asked, not those that a
    /// player sends.
    /// </summary>
    private const int MostFriends = 50, MostBlocked = 50, MostAsks = 20, MostFound = 20;
    private const int SecondsToAgree = 4;

    /// <summary>What a request does to one of the lists.</summary>
    private const int Add = 0, Remove = 1;

    private PrivateChat Talks => World.Module<PrivateChat>();

    /// <summary>A player who ascends keeps only those in the lists who live in the new world too.</summary>
    public override void OnArrive(Player player, Player before)
    {
        bool IsFar(long id) => World.Resident(id) is null;
        player.Info.friend_id_list.RemoveAll(IsFar);
        player.Info.back_id_list.RemoveAll(IsFar);
        player.Get<FriendRequests>().From.RemoveAll(IsFar);
        // ToList finishes the walk over the keys before the first removal, so the talks are not
        // changed while they are being read.
        var talks = player.Get<Conversations>().With;
        talks.Keys.Where(IsFar).ToList().ForEach(id => talks.Remove(id));
    }

    /// <summary>A player's league stands beside the name in the lists of friends and talks.</summary>
    public override void OnJoin(Player player, League league) => ShowToContacts([player.Id]);

    public override void OnLeave(Player player, League league) => ShowToContacts([player.Id]);

    public recv_get_friend_list Handle(Player player, send_get_friend_list request) => new()
    {
        friend_list = RecordsOf(player, player.Info.friend_id_list),
        back_list = RecordsOf(player, player.Info.back_id_list),
        chat_list = RecordsOf(player, player.Get<Conversations>().With.Keys),
        friend_max = MostFriends,
    };

    /// <summary>The closest matches first.</summary>
    public recv_search_user_list Handle(Player player, send_search_user_list request)
    {
        // Without this length check an empty name would find everybody, since every string
        // contains the empty one.
        var wanted = VisibleText.Of(request.name);
        var found = World.Everybody.Where(other => wanted.Length > 0 && other != player
            && (other.Info.my_user_name.Contains(wanted, StringComparison.OrdinalIgnoreCase)
            || other.Info.user_nickname.Equals(wanted, StringComparison.OrdinalIgnoreCase)));
        // Sorting comes before Take, so the shortest names survive the limit: for "ann", Ann
        // stands before Annabel. Somebody found by nickname is still ranked by the length of the
        // user name.
        return new() { user_list = RecordsOf(
            player, found.OrderBy(other => other.Info.my_user_name.Length).Take(MostFound).Select(other => other.Id)) };
    }

    public recv_add_friend Handle(Player player, send_add_friend request)
    {
        var other = Other(player, request.user_id);
        // Type and state are judged as a pair, so a known type with a state it does not support,
        // such as Recent with Add, is refused like an unknown one.
        switch ((ContactList)request.type, request.state)
        {
            case (ContactList.Friends, Add):
                Ask(player, other);
                break;
            case (ContactList.Friends, Remove):
                Part(player, other);
                break;
            case (ContactList.Black, Add):
                Block(player, other);
                break;
            case (ContactList.Black, Remove):
                player.Info.back_id_list.Remove(other.Id);
                PushLists(player);
                break;
            case (ContactList.Recent, Remove):
                Talks.Forget(player, other);
                break;
            default:
                throw new Refusal(Say.WrongInput);
        }

        return new();
    }

    /// <summary>Asked once after the login, when the client is ready to show what has come meanwhile.</summary>
    public recv_friend_ask Handle(Player player, send_friend_ask request)
    {
        World.Module<Invitations>().Deliver(player);
        // Asks from players who are no longer residents are left out of the answer but stay in the
        // stored list.
        return new() { ask_list = [.. AsksTo(player).Select(World.Resident).OfType<Player>().Select(AskOf)] };
    }

    public recv_agree_user_friend_ask Handle(Player player, send_agree_user_friend_ask request)
    {
        if (!AsksTo(player).Contains(request.t_user_id))
        {
            throw new Refusal(Say.TargetGone);
        }

        if (request.is_ok)
        {
            // If this refuses, say because a list is full, the line that removes the ask is not
            // reached and the player can answer again later.
            Unite(player, Other(player, request.t_user_id));
        }

        // After a yes Unite has already removed the ask and this does nothing; it is needed for a
        // no, of which the asker is not told.
        AsksTo(player).Remove(request.t_user_id);
        return new();
    }

    /// <summary>
    /// This is the stored list itself, so what callers add or remove changes the player's record.
    /// </summary>
    internal static List<long> AsksTo(Player player) => player.Get<FriendRequests>().From;

    /// <summary>Refuses if either has blocked the other, or if the other has ascended: nothing reaches the next world.</summary>
    internal static void CheckWelcome(Player player, Player other)
    {
        if (player.World.Resident(other.Id) is null)
        {
            throw new Refusal(Say.PlayerHasAscended);
        }

        if (player.Info.back_id_list.Contains(other.Id) || other.Info.back_id_list.Contains(player.Id))
        {
            // When both have blocked each other, the player hears of their own black list first.
            throw new Refusal(player.Info.back_id_list.Contains(other.Id) ? Say.OnYourBlackList : Say.OnTheirBlackList);
        }
    }

    /// <summary>
    /// Refuses the player's own id as well as unknown ones. Find also returns players who have
    /// ascended; CheckWelcome turns those away where it matters, so they can still be removed from
    /// a list.
    /// </summary>
    internal Player Other(Player player, long id) =>
        World.Find(id) is { } other && other != player ? other : throw new Refusal(Say.PlayerNotFound);

    internal void Ask(Player player, Player other)
    {
        CheckMayUnite(player, other);
        // The other has asked already, so this ask counts as the answer and both become friends at
        // once.
        if (AsksTo(player).Contains(other.Id))
        {
            Unite(player, other);
            return;
        }

        if (!AsksTo(other).Contains(player.Id))
        {
            // The throw happens while the argument is worked out, before Add runs. With 19 asks
            // waiting this one becomes the 20th; with 20 nothing is stored, pushed or planned.
            AsksTo(other).Add(AsksTo(other).Count < MostAsks ? player.Id : throw new Refusal(Say.TheirListFull));
            other.Push(new recv_friend_ask { ask_list = [AskOf(player)] });
            if (other.IsCommander)
            {
                World.Plan(Clock.Now + SecondsToAgree, new CommanderAgrees(other.Id, player.Id));
            }
        }

        // Also reached when the same ask is already waiting: it is neither stored nor pushed
        // twice, yet the player gets the same reply.
        player.Tell(Say.FriendRequestSent);
    }

    internal void Unite(Player player, Player other)
    {
        // Checked again although Ask has done so, because lists can fill up and players can block
        // each other between the ask and the answer.
        CheckMayUnite(player, other);
        foreach (var (one, friend) in new[] { (player, other), (other, player) })
        {
            one.Info.friend_id_list.Add(friend.Id);
            // Run for both sides, this clears asks in either direction, so none is left over
            // between friends.
            AsksTo(one).Remove(friend.Id);
            PushLists(one);
            one.Tell(Say.FriendNow, friend.Info.my_user_name);
        }
    }

    internal void OnTime(CommanderAgrees timer)
    {
        var (commander, player) = (World.Find(timer.Commander)!, World.Find(timer.Player)!);
        // Remove returns false if the ask has gone during the delay, for example through Part, and
        // then nothing more happens. The greeting is written only when Try reports success.
        if (AsksTo(commander).Remove(player.Id) && World.Try(() => Unite(commander, player)))
        {
            Talks.Write(commander, player, talk_config.On(TalkCue.NewFriend)[0].En);
        }
    }

    private static void CheckMayUnite(Player player, Player other)
    {
        CheckWelcome(player, other);
        // The first obstacle that applies is reported, the player's own full list before the
        // other's. Zero means that there is none, so the codes used here must be above zero.
        var obstacle = player.Info.friend_id_list.Contains(other.Id) ? Say.FriendsAlready
            : player.Info.friend_id_list.Count >= MostFriends ? Say.ListFull
            : other.Info.friend_id_list.Count >= MostFriends ? Say.TheirListFull
            : 0;
        if (obstacle > 0)
        {
            throw new Refusal(obstacle);
        }
    }

    /// <summary>
    /// Also works for two who are not friends, as removing an absent id does nothing. Block relies
    /// on that, and on the waiting asks being cleared in both directions.
    /// </summary>
    private static void Part(Player player, Player other)
    {
        foreach (var (one, former) in new[] { (player, other), (other, player) })
        {
            one.Info.friend_id_list.Remove(former.Id);
            AsksTo(one).Remove(former.Id);
            PushLists(one);
        }
    }

    internal static void PushLists(Player player) =>
        player.Push(new recv_ref_friend_back { friend_id_list = player.Info.friend_id_list, back_id_list = player.Info.back_id_list });

    /// <summary>Call it when what the lists show of these players has changed.</summary>
    internal void ShowToContacts(IReadOnlyCollection<long> changed)
    {
        // Black lists and talks count too, because they show the same details as the friends do.
        foreach (var other in World.Online.Where(other => changed.Any(id => other.Info.friend_id_list.Contains(id)
            || other.Info.back_id_list.Contains(id) || other.Get<Conversations>().With.ContainsKey(id))))
        {
            PushLists(other);
        }
    }

    private void Block(Player player, Player other)
    {
        var blocked = player.Info.back_id_list;
        if (!blocked.Contains(other.Id))
        {
            // A full black list throws here, before anything has changed, so the talk and the
            // friendship remain.
            blocked.Add(blocked.Count < MostBlocked ? other.Id : throw new Refusal(Say.ListFull));
        }

        Talks.Forget(player, other);
        // Follows the adding, so that the lists which Part pushes already hold the new entry.
        Part(player, other);
        player.Tell(Say.OnBlackListNow, other.Info.my_user_name);
    }

    internal proto_user_ask_info AskOf(Player player) => new()
    {
        user_id = player.Id, short_user_name = player.ShortName(), user_pic = player.Info.user_pic, user_power = player.Info.fire_power,
        short_guild_info = player.Info.short_guild_info, time = Clock.Now,
    };

    /// <summary>
    /// Keeps the order of the ids and drops those that Find does not know. Without a talk the time
    /// is 0 and nothing is marked as unread.
    /// </summary>
    private List<proto_friend_info> RecordsOf(
        Player viewer, IEnumerable<long> ids) => [.. ids.Select(World.Find).OfType<Player>().Select(other =>
    {
        var talk = viewer.Get<Conversations>().With.GetValueOrDefault(other.Id) ?? [];
        return new proto_friend_info
        {
            user_id = other.Id, short_user_name = other.ShortName(), user_pic = other.Info.user_pic,
            short_guild_info = other.Info.short_guild_info,
            time = talk.LastOrDefault()?.time ?? 0, is_red = talk.Exists(message => !message.is_read),
            is_online = World.Resident(other.Id) is not null && World.Module<Commanders>().SecondsAway(other) == 0,
            is_my_friend = viewer.Info.friend_id_list.Contains(other.Id),
        };
    })];
}

[Saved("friend-requests")]
internal sealed class FriendRequests
{
    /// <summary>
    /// Ids of the players who have asked the owner of this record, the oldest ask first.
    /// </summary>
    public List<long> From { get; set; } = [];
}

[Saved("commander-agrees")]
internal sealed record CommanderAgrees(long Commander, long Player);
