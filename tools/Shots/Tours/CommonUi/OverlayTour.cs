/*
 * Shows what lies over the other windows: notices, the exile timer, the hidden row of functions
 * and the list of pushed messages. BeAsked makes another commander send the player a friend
 * request and a league invitation; Friend and Invitation then open one of the two, and Pushes adds
 * further messages to them.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class OverlayTour : Tour
{
    private const string PushList = "Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList";

    public void Exile()
    {
        Enter(WinName.City);
        // Written to the client's own data only, so the server knows nothing of this exile.
        Common.userVo.exile_last_time = 1800;
        Driver.Run(2);
    }

    public void Newcomer()
    {
        FromLogin(new ServerSettings());
        Driver.Run(3);
    }

    public void FunctionsAway()
    {
        Enter(WinName.City);
        Click("Main/SysWin/AnchorBottomRight/arrowRightBt");
        Driver.Run(1);
    }

    public void Friend() => Answer(row: 0);

    public void Invitation() => Answer(row: 1);

    public void Notice()
    {
        Enter(WinName.City);
        OnServer((world, me) => world.Module<Chat>()
            .Announce(NoticeId.PlaceTaken, [world.Module<Leagues>().All.First().ToValue(), new() { name = "planet_config_name_101" }]));
        Driver.Run(1);
    }

    /// <summary>
    /// Adds four kinds of message to the two from BeAsked, for a list of six.
    /// </summary>
    public void Pushes()
    {
        BeAsked();
        Pretend(new recv_push_build_help());
        Pretend(new recv_room_push());
        Show(() => SysWin.Instance!.pushRaidResult(room: 1));
        Show(() => SysWin.Instance!.pushBattleWarning(new() { battle_id = 1 }));
    }

    private void Answer(int row)
    {
        BeAsked();
        // Rows are told apart by position alone: 0 is the friend request and 1 the invitation, in
        // the order in which BeAsked sends them.
        Click(Driver.Get(PushList).Children[row]);
    }

    private void BeAsked()
    {
        EnterAsNewcomer();
        Enter(WinName.City);
        OnServer((world, player) =>
        {
            // A league with room is needed for the invitation, and its first member is used as the
            // sender of both messages.
            var league = world.Module<Leagues>().All.First(one => !one.IsFull);
            var head = world.Find(league.Members[0].Id)!;
            // The long names are set before anything is sent, so that the messages carry them and
            // the list has to fit them.
            head.Info.my_user_name = OthersLongName;
            league.Name = LongLeague;
            world.Module<Leagues>().Changed(league);
            world.Module<Friends>().Ask(head, player);
            world.Module<Invitations>().Handle(head, new send_guild_ask { t_user_id = player.Id });
        });
        Driver.Run(1);
    }
}
