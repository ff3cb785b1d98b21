/*
 * Runs the hall of team raids. OnStart and Resume ask for the hall's state; getRaidList stores it
 * and fills the kinds, a choice there leads to showRoom, which asks for that kind's rooms, and
 * getRoomList draws them. Later pushes are merged into rooms and take the same way. Creating a
 * room, the push settings and the shop are bound in OnCreate and get their replies through the
 * same requestData. Creating and joining both end in EnterRoom.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The hall of team raids: their kinds, the rooms that gather, and the way to a room of one's own.</summary>
public sealed partial class RaidTeamWin : BaseUI, IServerWindow, IResumable
{
    [Child("AnchorCenter/raidTypeBox/raidTypeGridBox/raidTypeList")]
    private readonly Grid<ItemRaidTeamWinRaidTypeList> raidTypeList = null!;
    [Child("AnchorCenter/raidInfoBox")] private readonly Node raidInfoBox = null!;
    [Child("AnchorCenter/raidInfoBox/raidImg")] private readonly Sprite raidImg = null!;
    [Child("AnchorCenter/raidInfoBox/raidInfoGridBox/infoLab")] private readonly Label infoLab = null!;
    [Child("AnchorCenter/roomListBox")] private readonly Node roomListBox = null!;
    [Child("AnchorCenter/roomListBox/roomListGridBox/roomList")] private readonly Grid<ItemRaidTeamWinRoomList> roomList = null!;
    [Child("AnchorCenter/scoreNumLab")] private readonly Label scoreNumLab = null!;
    [Child("AnchorCenter/rewardTipsLab")] private readonly Countdown rewardTipsLab = null!;
    [Child("AnchorCenter/rewardBt")] private readonly Button rewardBt = null!;
    [Child("AnchorCenter/rewardBt/numLab")] private readonly Label timesNumLab = null!;
    [Child("AnchorCenter/raidInfoBox/noRoomLab")] private readonly Node noRoomLab = null!;
    [Child("AnchorCenter/createTeamBt")] private readonly Button createTeamBt = null!;

    private Poll hall = null!;
    /// <summary>
    /// The rooms last drawn, kept so that refreshRoom can merge a push into them: 4 and 7 with a
    /// push of 7 and 9 become 4, the new 7, and 9.
    /// </summary>
    private List<proto_room_info> rooms = [];

    /// <summary>The rewarded runs that are left.</summary>
    private int timesNum;

    /// <summary>
    /// Counts only for the first choice of a kind, so initData has to come before the first hall
    /// reply to have an effect.
    /// </summary>
    private sbyte wantedKind;

    /// <param name="kind">The <see cref="RaidKind"/> to begin with, if it is open.</param>
    public void initData(sbyte kind) => wantedKind = kind;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_team_hall_info reply:
                getRaidList(reply);
                break;
            case recv_get_room_list reply:
                getRoomList(reply.room_list);
                break;
            case recv_ref_room_list push:
                refreshRoom(push.room_list);
                break;
            case recv_get_fb_hard_list reply:
                getRaidHardList(reply.hard_list);
                break;
            case recv_get_room_shop_list reply:
                getShopList(reply);
                break;
            case recv_buy_room_shop reply:
                buyItemBack(reply);
                break;
            case recv_create_room reply:
                EnterRoom(reply.result, reply.room_id);
                break;
            case recv_join_room reply:
                EnterRoom(reply.result, reply.room_id);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public void Resume() => hall.Now();

    protected override void OnCreate()
    {
        base.OnCreate();
        // Built before hall.Again is handed to the countdown below.
        hall = new Poll(this, () => Net.send(send_get_team_hall_info.Id));
        raidTypeList.Changed = showRoom;
        rewardBt.Click = _ => IncClass.tipWin(Say.RewardedRunsHelp);
        rewardTipsLab.Write = seconds => IncClass.Inter(Say.RaidRewardsAgainIn, IncClass.secondToTime(seconds));
        rewardTipsLab.Ended = hall.Again;
        createTeamBt.Click = _ => ConfirmWithoutRewards("@Create a room", createTeam);
        BindCreateBox();
        BindPushBox();
        BindShop();
    }

    protected override void OnStart()
    {
        base.OnStart();
        hall.Now();
        if (Common.autoOpenRaidTeamWinType == 1)
        {
            // Cleared so that the shop opens by itself just once.
            Common.autoOpenRaidTeamWinType = 0;
            showHelpShopBox();
        }
    }

    private static void EnterRoom(int result, long room)
    {
        if (IncClass.getBackResult(result))
        {
            RaidRoomWin.Open(room);
        }
    }

    private void getRaidList(recv_get_team_hall_info info)
    {
        timesNum = info.double_num;
        pushSetVo = info.set_team_info;
        scoreNumLab.Text = IncClass.Inter(Say.Score, info.fb_score);
        timesNumLab.Text = $"{timesNum}";
        rewardMultipleNumLab.Text = $"x{timesNum}";
        // At 0 the countdown to new rewarded runs is shown, above 0 the button with their number.
        rewardTipsLab.Node.Active = timesNum == 0;
        rewardBt.Node.Active = timesNum > 0;
        rewardTipsLab.For(info.ref_last_time);
        // Read before Fill, so that only a reply that finds nothing chosen may pick a kind here;
        // later replies leave the player's choice.
        var isFirstLook = raidTypeList.Chosen is null;
        raidTypeList.Fill(info.fb_type_list, (row, kind) => row.initData(kind, info.is_frist, hall.Again), kind => kind.fb_type_id);
        // false sorts before true and OrderBy is stable, so the wanted kind comes last: with kinds
        // 1, 2, 3 and 1 wanted the order is 2, 3, 1. LastOrDefault takes 1 if it is open, else 3,
        // else 2; if none is open, no row is chosen here.
        if (isFirstLook && raidTypeList.Rows.OrderBy(row => row.fbConfigVo.Id == wantedKind).LastOrDefault(row => row.isOpen) is { } open
            && open != raidTypeList.Chosen)
        {
            raidTypeList.Choose(row => row == open);
        }
    }

    private void showRoom(ItemRaidTeamWinRaidTypeList kind)
    {
        createTeamBt.Node.Active = kind.isOpen;
        roomListBox.Active = kind.isOpen;
        raidInfoBox.Active = !kind.isOpen;
        // noRoomLab lies inside raidInfoBox, so for an open kind it appears only when getRoomList
        // finds no rooms and shows that box.
        noRoomLab.Active = kind.isOpen;
        infoLab.Text = kind.fbConfigVo.Info;
        raidImg.PictureName = kind.fbConfigVo.Pic;
        roomList.Reset();
        Net.send(new send_get_room_list { fb_type_id = kind.dataVo.fb_type_id });
    }

    private void getRoomList(List<proto_room_info> all)
    {
        // Entries with an fb_id below 1 are dropped. Pushes pass here too, so one that sends a
        // known room with an fb_id of 0 takes it off the list.
        rooms = all.FindAll(room => room.fb_id > 0);
        roomListBox.Active = rooms.Count > 0;
        raidInfoBox.Active = rooms.Count == 0;
        roomList.Fill(
            rooms, (row, room) => row.initData(room, () => ConfirmWithoutRewards(Deed.JoinTeam, () => Join(room))), room => room.room_id);
    }

    private static void Join(proto_room_info room) => Net.send(new send_join_room { room_id = room.room_id, fb_id = room.fb_id });

    /// <summary>Known rooms keep their place, and new ones follow.</summary>
    private void refreshRoom(List<proto_room_info> changed) => getRoomList(
    [
        .. rooms.Select(room => changed.Find(fresh => fresh.room_id == room.room_id) ?? room).UnionBy(changed, room => room.room_id),
    ]);

    private void ConfirmWithoutRewards(string deed, Action goOn)
    {
        // Read at the click, not when the rows were filled: with no rewarded runs left, the player
        // has to agree before goOn runs.
        if (timesNum > 0)
        {
            goOn();
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskPlayWithoutRewards), deed, _ => goOn());
        }
    }
}
