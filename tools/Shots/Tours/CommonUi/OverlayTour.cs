using Voidrim.Client;
using Voidrim.Protocol;

namespace Voidrim.Shots;

internal sealed class OverlayTour : Tour
{
    private const string PushList = "Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList";

    public void Pushes()
    {
        Enter(WinName.City);
        var name = new proto_short_user_name { is_no_key = true, user_name = LongName, user_nickname = LongName };
        var league = new proto_short_guild_info { is_no_key = true, guild_id = 9, guild_name = LongLeague, guild_nickname = LongLeague, guild_icon_id = 3 };
        var ask = new proto_user_ask_info { user_id = 5, short_user_name = name, short_guild_info = league, user_power = Millions, user_pic = "10002" };
        OnServer((_, player) =>
        {
            player.Push(new recv_friend_ask { ask_list = [ask] });
            player.Push(new recv_guild_ask
            {
                user_ask_info = ask,
                guild_info = new()
                {
                    id = 9, short_guild_name = new() { is_no_key = true, guild_name = LongLeague, guild_nickname = LongLeague }, icon_id = 3,
                    lv = 12, rank = 148, now_num = 96, max_num = 100, info_des = IncClass.Inter(535),
                },
            });
            player.Push(new recv_push_build_help());
            player.Push(new recv_room_push());
        });
        Show(() => SysWin.Instance!.pushBattleWarning(new() { battle_id = 1 }));
    }

    public void Friend()
    {
        Pushes();
        Click($"{PushList}/pushFriend5");
    }

    public void Invitation()
    {
        Pushes();
        Click($"{PushList}/pushJoinGuild9");
    }
}
