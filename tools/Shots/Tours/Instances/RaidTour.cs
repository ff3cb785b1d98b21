/*
 * Tours raids from the entrance and the team hall to the room, the battle and its result. MakeRoom
 * creates a room on the server and opens it in the client; Invasion starts from there and fights,
 * and Skills, Shares, Help and Result go on from its battle. NoRooms and Defeat instead hand the
 * client a made-up message. OpenRoom is also used by BoardTour for its own kind of raid.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class RaidTour : Tour
{
    private const string Hall = "Main/RaidTeamWin/AnchorCenter", Room = "Main/RaidRoomWin/AnchorCenter";
    private const string Tools = "Main/Battle/BattleWin/TopLeft/raidToolBox";

    public void Solo() => FromCity("raidBt");

    public void Locked()
    {
        Solo();
        // Chooses the fourth raid and then presses the same difficulty button four times to move
        // up step by step.
        Click(["Main/RaidWin/raidBt4", .. Enumerable.Repeat("Main/RaidWin/raidInfoBg/changeDifficultBt2", 4)]);
    }

    public void Dispatch()
    {
        Solo();
        Click("Main/RaidWin/raidBt2", "Main/RaidWin/raidInfoBg/battleRaidBt");
    }

    public void Records()
    {
        Solo();
        Click("Main/RaidWin/raidInfoBg/replayBt");
    }

    public void Rooms() => FromOverlay("teamBt");

    public void NoRooms()
    {
        Rooms();
        // An empty list is handed to the client, whatever rooms the server has.
        Pretend(new recv_get_room_list());
    }

    public void Create()
    {
        Rooms();
        Click($"{Hall}/createTeamBt");
    }

    public void Shop()
    {
        Rooms();
        OnServer((_, player) =>
        {
            player.Info.raid_money = 120;
            player.LogType = Reason.Silent;
        });
        Click($"{Hall}/shopBt");
    }

    public void Notices()
    {
        Rooms();
        Click($"{Hall}/pushBt");
    }

    public void Calls()
    {
        Enter(WinName.City);
        OnServer((world, player) =>
        {
            // The room list is requested before a room is called out, and Gathering must hold at
            // least one room for First to succeed.
            world.Module<RaidHall>().Handle(player, new send_get_room_list { fb_type_id = RaidKind.Invasion });
            world.Module<RoomInvitations>().Call(world.Module<Rooms>().Gathering.First());
        });
        Driver.Run(1);
        Click("Main/SysWin/AnchorBottom/pushMessageListBox/pushMessageList/pushInviteRaidRoomWorld");
    }

    public void Host()
    {
        MakeRoom();
        Driver.Run(8);
    }

    public void LineUp()
    {
        MakeRoom();
        Click($"{Room}/setShipBt");
    }

    public void Invite()
    {
        MakeRoom();
        Click($"{Room}/inviteBt", $"{Room}/inviteBox/inviteLeagueBt");
    }

    public void NeededScore()
    {
        MakeRoom();
        Click($"{Room}/settingBt");
    }

    public void Invasion()
    {
        MakeRoom();
        // The room runs for 16 seconds before the start, and the battle for another 45, so that
        // the tours built on this find a fight well under way.
        Driver.Run(16);
        Click($"{Room}/startBt");
        Driver.WaitForBattle();
        Driver.Run(45);
    }

    public void Skills()
    {
        Invasion();
        Click($"{Tools}/openBox/moveBox/skillBt");
    }

    public void Shares()
    {
        Invasion();
        Click($"{Tools}/openBox/moveBox/rewardBt");
    }

    public void Help()
    {
        Invasion();
        // The help button lies in closeBox, so raidToolBt is pressed first to switch over from
        // openBox.
        Click($"{Tools}/openBox/moveBox/raidToolBt", $"{Tools}/closeBox/helpBt");
    }

    public void Result()
    {
        Invasion();
        Driver.WaitFor("Main/RaidEndWin", 240);
        Driver.Run(5);
    }

    /// <summary>
    /// No raid is fought: the window is opened and given a report whose score of 40 is below both
    /// needed scores, 100 and 300.
    /// </summary>
    public void Defeat()
    {
        Open<RaidEndWin>();
        var report = new recv_get_index_fb_over_info
        {
            time = 900, now_score = 40,
            fb_score_list = [new() { need_score = 100, raid_money = 50 }, new() { need_score = 300, raid_money = 120 }],
        };
        // Filled in on the server because the entry needs the player's own id, picture and name;
        // the report is handed over only after that.
        OnServer((_, player) => report.user_list =
        [
            new()
            {
                num_code = 1, user_id = player.Id, head_pic = player.Info.user_pic, short_user_name = player.ShortName(), now_score = 40,
                short_guild_info = player.Info.short_guild_info,
            },
        ]);
        Pretend(report);
    }

    /// <summary>At the first difficulty for which the player has a fleet.</summary>
    internal static void OpenRoom(World world, Player player, sbyte kind)
    {
        var hangar = player.Get<Hangar>();
        // Gives the strongest fleet of captains who are ready and whose ship has a rank the raid
        // allows. Readiness is checked first, so the ship is only looked up for a ready captain.
        // The fleet may come out short or empty, which the search below relies on.
        Fleet FleetFor(fb_config raid) =>
            Fleets.Strongest(
                player, captain => hangar.IsReady(captain) && raid.AllowsRank(rig_config.GetObj(hangar.ShipOf(captain)!.RigId).Rank));
        // Takes the first raid of the kind, in the order of OfKind, that a full fleet can enter. A
        // raid with too few fitting captains is passed over, and First throws if none is left.
        var raid = fb_config.OfKind(kind).First(one => FleetFor(one).Captains.Count == Fleet.Size);
        world.Module<Rooms>()
            .Handle(player, new send_create_room { fb_id = raid.Id, atk_info = new() { hero_id_list = FleetFor(raid).Captains } });
    }

    /// <summary>
    /// The room has to exist before the overlay button is pressed: the same button leads to the
    /// hall in Rooms, but to the player's room once he has one.
    /// </summary>
    private void MakeRoom()
    {
        Enter(WinName.City);
        OnServer((world, player) => OpenRoom(world, player, RaidKind.Invasion));
        FromOverlay("teamBt");
    }
}
