/*
 * Stages the chat channels, the menu behind a speaker's portrait, and the team chat during a
 * battle. Messages are put in by calling the server's chat modules as the speaker, so several
 * people can talk without further clients. Where the chat window is opened, this is done
 * beforehand, and the window then shows a prepared conversation. Complaint builds on Menu, and
 * TeamOpen builds on Team.
 */
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class ChatTour : Tour
{
    private const string Box = "Main/ChatWin/chatBox";
    private const string Long =
        "We meet at the gate in ten minutes. Bring carriers, repair kits and patience: the last rally was one to forget.";

    public void World()
    {
        Enter(WinName.City);
        OnServer((world, player) =>
        {
            var chat = world.Module<Chat>();
            RaiseVip(player, 7);
            chat.Handle(player, new send_send_chat_info { content = Long });
            // The battle shared is the first in the player's own report list, so the player must
            // have at least one report.
            chat.Handle(player,
                new send_report_share_battle
                {
                    battle_id = world.Module<Reports>() .Handle(player, new send_get_battle_report_list()).report_list[0].battle_id,
                });
        });
        Driver.Run(3.5);
        // Whatever opened during the wait is closed, so that nothing is left between the scene and
        // the chat button.
        Show(IncClass.closeAllWin);
        FromOverlay("chatBt");
    }

    public void Place()
    {
        Enter(WinName.City);
        // The text has to be in place before the chat window opens.
        Common.chatInfo = "<ls>[1,12,30]<le>";
        FromOverlay("chatBt");
    }

    public void League()
    {
        FromOverlay("chatBt");
        Click($"{Box}/leagueChatBt");
    }

    public void System()
    {
        Enter(WinName.City);
        OnServer((world, player) =>
        {
            // Five different commanders are needed, since about[4] is read below; the player is
            // the subject of the last notice.
            var (chat, about) = (world.Module<Chat>(), world.Commanders.ToList());
            chat.Announce(NoticeId.CentreRaised, about[0], more: new() { name = "20" });
            chat.Announce(NoticeId.LastStar, about[1], more: new() { name = "rig_sort_config_strname_104" });
            chat.Announce(NoticeId.TreasureLifted, about[2]);
            chat.Announce(NoticeId.FamousCaptain, about[3], more: new() { name = "hero_config_name_37" });
            chat.Announce(NoticeId.Ascended, about[4]);
            chat.Announce(NoticeId.FamousCaptain, player, more: new() { name = "hero_config_name_40" });
        });
        FromOverlay("chatBt");
        Click($"{Box}/systemChatBt");
    }

    public void Preview()
    {
        Enter(WinName.City);
        Driver.Run(20);
    }

    public void Filter() => FromOverlay("setBt");

    public void Menu()
    {
        Enter();
        OnServer((world, _) =>
        {
            var speaker = world.Commanders.First();
            // The name is changed before the message is sent, so the message is spoken under the
            // long name.
            speaker.Info.my_user_name = OthersLongName;
            world.Module<Chat>().Handle(speaker, new send_send_chat_info { content = Long });
        });
        FromOverlay("chatBt");
        // Rows without a user id above zero are passed over, and Last picks the lowest remaining
        // one.
        Click(Rows<ItemChatWinChatList>(WinName.ChatWin).Last(row => row.dataVo.user_id > 0).Node.Find("userChatBox/headImg")!);
    }

    public void Complaint()
    {
        Menu();
        Click(Control(nameof(HeadFunctionWin), "reportBt"));
    }

    public void ComplaintInWords()
    {
        Complaint();
        Click("Main/ReportWin/chooseBt4");
    }

    [OnlyAPicture]
    public void Team()
    {
        Enter(WinName.Map);
        OnServer((world, player) =>
        {
            var (rooms, mate) = (world.Module<RoomChat>(), world.Commanders.First());
            // Both speakers are seated before they talk. The room number 7 must be the same here,
            // in the messages and in Common.roomId.
            rooms.Seat(7, [player, mate]);
            foreach (var (speaker, content) in new[] { (mate, Long), (player, Long), (mate, "Ready?"), (player, "Ready.") })
            {
                rooms.Handle(speaker, new send_send_index_chat_info { room_id = 7, content = content });
            }
        });
        Common.roomId = 7;
        Common.battleType = BattleType.Chess;
        var battle = new StagedBattle(Driver);
        foreach (var (place, design) in new[] { 1043, 2073, 3043, 4043, 5043 }.Index())
        {
            // Each side forms a wedge with its middle ship closest to the enemy. Place 0 gives
            // depth 120 and down 1240, so the ships stand at 1230 and 2120; place 2 gives depth 0
            // and down 1500, with ships at 1350 and 2000.
            var (depth, down) = (Math.Abs(place - 2) * 60, 1500 + ((place - 2) * 130));
            battle.Ship(StagedBattle.Own, design, 1350 - depth, down);
            // The hostile design is 30 below the own one, so 1043 faces 1013.
            battle.Ship(StagedBattle.Hostile, design - 30, 2000 + depth, down);
        }

        battle.Begin();
        Driver.Run(1);
    }

    [OnlyAPicture]
    public void TeamOpen()
    {
        Team();
        Click("Main/Battle/BattleWin/BottomLeft/chatBox/chatOpenBt");
    }
}
