using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Hands a room over to its kind of raid, and pays the team when that is over.</summary>
public sealed class TeamRaids : Module
{
    private const int ScorePerStep = 2, MostScore = 100;

    /// <summary>
    /// The shares of the full score that the steps need, and of the coins that they bring. The third replaces the second.
    /// </summary>
    private static readonly (int Score, int Coins)[] StepPercents = [(25, 30), (55, 40), (85, 70)];

    internal IEnumerable<ITeamRaid> Kinds => World.Modules.OfType<ITeamRaid>().OrderBy(kind => kind.Kind);

    private Rooms Rooms => World.Module<Rooms>();

    /// <summary>The three steps of a team's rewards.</summary>
    /// <param name="fullScore">What a team gets that does all there is to do.</param>
    internal static List<proto_fb_score_info> StepsOf(Room room, int fullScore) =>
    [
        .. StepPercents.Select(step => new proto_fb_score_info
        {
            fb_id = room.RaidId, need_score = Math.Max(1, fullScore * step.Score / 100),
            raid_money = room.Raid.Coins * room.Members.Count * step.Coins / 100,
        }),
    ];

    public override void OnNewDay(Player player) => ShowButton(player);

    public override void OnFeatureOpened(Player player, int feature)
    {
        if (feature == FunId.isOpenRaidTeam)
        {
            ShowButton(player);
        }
    }

    /// <summary>
    /// The overlay's button calls for the player only while there is a reward to be had. It asks as soon as the player has come in, and can
    /// then be told what has ended meanwhile.
    /// </summary>
    public recv_ref_index_room Handle(Player player, send_ref_index_room request)
    {
        if (player.Get<TeamRaidState>() is { IsResultUntold: true, LastResult: { } result } state)
        {
            state.IsResultUntold = false;
            player.Push(new recv_index_fb_state { room_id = state.LastRoom, fb_type_id = result.fb_type_id });
        }

        return ButtonOf(player);
    }

    private recv_ref_index_room ButtonOf(Player player)
    {
        var next = Kinds.Select(kind => World.Calendar.Next(kind.Hours)).MinBy(opening => opening.Begins);
        var isCalled = player.Get<RewardedRuns>().Left > 0 && player.Get<Hangar>().HasTeam();
        return new()
        {
            is_open = Rooms.Of(player) is { HasBegun: true }, fb_end_time = next.Ends,
            fb_begin_time = isCalled ? next.Begins : next.Ends,
        };
    }

    public recv_get_index_fb_over_info Handle(Player player, send_get_index_fb_over_info request) =>
        player.Get<TeamRaidState>() is { LastResult: { } result } state && state.LastRoom == request.room_id
            ? result : throw new Refusal(Say.TargetGone);

    /// <summary>Pays each member a share by score, shows the result, and closes the room.</summary>
    internal recv_get_index_fb_over_info End(Room room, List<proto_fb_score_info> steps, Func<Player, int> scoreOf)
    {
        var team = Rooms.PlayersIn(room).ToList();
        var total = team.Sum(scoreOf);
        var reached = steps.FindAll(step => total >= step.need_score);
        var paid = reached.Take(1).Concat(reached.Skip(1).TakeLast(1)).ToList();
        var result = new recv_get_index_fb_over_info
        {
            fb_type_id = room.Raid.Fb_Type_Id, fb_id = room.RaidId, time = Clock.Now - room.Began, now_score = total, fb_score_list = steps,
            user_list = team.ConvertAll(player => new proto_mystery_user_info
            {
                user_id = player.Id, num_code = (sbyte)room.Find(player.Id)!.Seat, short_user_name = player.ShortName(),
                server_id = World.Id,
                head_pic = player.Info.user_pic, short_guild_info = player.Info.short_guild_info, now_score = scoreOf(player),
                raid_money = Pay(player, room, paid.Sum(step => (int)((long)step.raid_money * scoreOf(player) / total)), total),
            }),
        };
        Rooms.Close(room);
        foreach (var player in team.Where(player => !player.IsCommander))
        {
            var state = player.Get<TeamRaidState>();
            state.LastRoom = room.Id;
            state.LastResult = result;
            state.IsResultUntold = !player.IsOnline;
            state.Score = Math.Min(MostScore, state.Score + (ScorePerStep * reached.Count));
            player.Push(StateOf(room, isOpen: false));
            player.Refetch(send_get_team_hall_info.Id);
            ShowButton(player);
        }

        return result;
    }

    internal ITeamRaid Of(fb_config raid) => Of(raid.Fb_Type_Id);

    internal ITeamRaid Of(sbyte kind) => Kinds.FirstOrDefault(one => one.Kind == kind) ?? throw new Refusal(Say.WrongInput);

    /// <summary>The host learns of it by the reply to its request.</summary>
    internal void Begin(Room room)
    {
        if (room.Members.Count < Room.LeastMembers)
        {
            throw new Refusal(Say.NeedsTeammate);
        }

        if (room.Members.Exists(member => member.Fleet.Captains.Count == 0 || (member != room.Host && !member.IsReady)))
        {
            throw new Refusal(Say.NotEverybodyReady);
        }

        room.Began = Clock.Now;
        room.Members.ForEach(member => member.IsUnpaid = World.Find(member.Id)!.Get<RewardedRuns>().Left == 0);
        room.ToolId = Of(room.Raid).Begin(room);
        Rooms.Changed(room);
        foreach (var player in Rooms.PlayersIn(room).Where(player => player.IsOnline))
        {
            ShowButton(player);
            if (player.Id != room.Host.Id)
            {
                player.Push(StateOf(room, isOpen: true));
            }
        }
    }

    private static recv_index_fb_state StateOf(Room room, bool isOpen) =>
        new() { room_id = room.Id, fb_type_id = room.Raid.Fb_Type_Id, tool_id = room.ToolId, is_open = isOpen };

    private void ShowButton(Player player) => player.Push(ButtonOf(player));

    /// <summary>
    /// A run that brings nothing does not count as a rewarded one, nor does yesterday's count today. Members who are not there find the
    /// coins in the mail.
    /// </summary>
    /// <returns>What the member gets.</returns>
    private int Pay(Player player, Room room, int coins, int teamScore)
    {
        if (player.IsCommander || coins == 0)
        {
            return coins;
        }

        var (runs, isToday) = (player.Get<RewardedRuns>(), WorldClock.DayOf(room.Began) == Clock.Today);
        if (isToday ? runs.Left == 0 : room.Find(player.Id)!.IsUnpaid)
        {
            return 0;
        }

        runs.Left -= isToday ? 1 : 0;
        if (player.IsOnline)
        {
            player.Give(GoodsSort.RaidMoney, 0, coins);
        }
        else
        {
            World.Module<Mails>().Send(player, MailKind.Raid, Drop.Sum([new(GoodsSort.RaidMoney, 0, coins)]), $"{teamScore}");
        }

        return coins;
    }
}
