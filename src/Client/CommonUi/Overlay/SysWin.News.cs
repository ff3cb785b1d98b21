/*
 * Takes the server's messages for the overlay and turns them into labels, tips, buff signs and
 * notification rows. requestData decodes a message and hands it to the method for its type; those
 * that announce something end in Push, which finds or creates a row under a key. That key is the
 * node's name, and the methods that take rows away look for the same name, so both sides must
 * build it alike. A tap on a row opens a window or sends a message back. The raid's state keeps
 * itself fresh: its reply sets a timer that asks again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A window that shows what a row stands for.</summary>
public interface IItemWindow
{
    /// <summary>
    /// Called by Open once the window is up. The data is a component of the tapped row, and that
    /// row has already been told to leave.
    /// </summary>
    void initData(ItemData data);
}

/// <summary>Server messages for the overlay. Other players' requests wait there as notification rows.</summary>
public sealed partial class SysWin : IServerClock, IChatPreview
{
    /// <summary>
    /// The first is a whole name, the other two are prefixes that an id follows, as in
    /// pushFriend42.
    /// </summary>
    private const string LeagueHelpRow = "pushLeagueHelp", FriendRow = "pushFriend", LeagueRow = "pushJoinGuild";
    /// <summary>
    /// Whole names, so there is one row for the danger however many enemies are counted.
    /// </summary>
    private const string AttackersRow = "pushAttackers", BesiegersRow = "pushBesiegers";
    private const double WarningSeconds = 10;
    private const int OverWindows = 1000;

    /// <summary>For a server that tells a time in the past.</summary>
    private const int AskAgainSeconds = 30;

    [Child("AnchorBottom/pushMessageListBox/pushMessageList")] private readonly Grid pushMessageList = null!;
    [Child("AnchorTopRight/utcTimeLab")] private readonly Label utcTimeLab = null!;
    [Child("AnchorTopRight/activeOpenBt/nameLab")] private readonly Label activeNameLab = null!;
    [Child("AnchorTopRight/activeOpenBt/timeLab")] private readonly Label activeTimeLab = null!;
    [Child("AnchorTopRight/activeOpenBt/runningBg")] private readonly Node activeBg = null!;
    [Child("AnchorTopRight/activeOpenBt/runningBg/effImg")] private readonly Sprite activeImg = null!;
    [Child("AnchorBottomLeft/chatBt/chatTxt")] private readonly Label chatTxt = null!;
    [Child("AnchorBottomLeft/chatBt/hintLab")] private readonly Node chatHint = null!;
    [Child("AnchorCenter/tipsGoodsList")] private readonly Node tipsGoodsList = null!;
    [Child("AnchorCenter/tipsHelpList")] private readonly Node tipsHelpList = null!;
    [Child("AnchorBottomLeft/leagueBuffList")] private readonly Grid leagueBuffList = null!;
    [Child("AnchorBottomRight/functionBox/functionList/teamBt/battleImg")] private readonly Node teamBattleImg = null!;

    public void requestData(ServerData e)
    {
        var message = Net.recv(e.HeadData, e._data);
        // Comes before the check for visibility, so that the raid's state and its timer go on
        // while the overlay is hidden.
        if (message is recv_ref_index_room raid)
        {
            refreshTeamRaidState(raid);
        }

        // What is sent only once waits here until the battle is over, or passes over it as a tip.
        if (!Node.IsShown && message is not (recv_friend_ask or recv_guild_ask or recv_room_please or recv_room_push or recv_cctv_move
            or recv_push_build_help or recv_push_build_help_user))
        {
            // The rest is dropped, not kept for later, including the task and buff lists and
            // whatever the default case would handle.
            return;
        }

        switch (message)
        {
            // Dealt with above; without this case it would fall through to getResult.
            case recv_ref_index_room:
                break;
            case recv_task_navigate_list reply:
                getTaskInfo(reply.task_list);
                break;
            case recv_cctv_move notice:
                getSystemTip(notice);
                break;
            case recv_friend_ask reply:
                pushAddFriend(reply.ask_list);
                break;
            // If either the user or the league is missing, the pattern fails and the message goes
            // to the default case.
            case recv_guild_ask { user_ask_info: { } user, guild_info: { } league }:
                pushJoinGuild(user, league);
                break;
            case recv_get_guild_eff_list reply:
                getBuffList(reply);
                break;
            case recv_push_build_help:
                pushLeagueHelp();
                break;
            case recv_push_build_help_user helper:
                // The line is queued here and not shown yet. The name is escaped, so that signs in
                // it aren't read as markup.
                Main.Instance.leagueHelpList.Add(IncClass.Inter(
                    Say.LeagueMateHelped, MarkedText.Escape(IncClass.getUserName(helper.short_user_name))));
                break;
            case recv_room_please invitation:
                inviteRaidRoom(invitation);
                break;
            case recv_room_push:
                inviteRaidRoomWorld();
                break;
            case recv_get_room_push_list rooms:
                Main.Open<RaidConfirmWin>().initData(rooms);
                break;
            default:
                IncClass.getResult(message);
                break;
        }
    }

    public void showServerTime(string time) => utcTimeLab.Text = time;

    public string ChatLine => chatTxt.Text;

    /// <summary>
    /// Read from the row itself, so it turns false when showAttackers is told of 0 and the row has
    /// left.
    /// </summary>
    internal bool WarnsOfAttackers => pushMessageList.Node.Find(AttackersRow) is not null;

    public void showChat(string text)
    {
        chatTxt.Text = text;
        // The hint stands in for the chat line while that is empty.
        chatHint.Active = text.Length == 0;
    }

    /// <summary>What the activity button says. Told once a second.</summary>
    /// <param name="seconds">Until the activity ends; null while none is running.</param>
    public void showActivity(string name, string picture, int? seconds)
    {
        activeNameLab.Text = name;
        // Null hides the picture and the time; 0 seconds still counts as running and shows both.
        activeImg.Node.Active = activeTimeLab.Node.Active = seconds is not null;
        activeImg.PictureName = picture;
        activeTimeLab.Text = seconds is { } left ? IncClass.secondToTime(left) : "";
    }

    public void PointAtAreaTip() => IncClass.buttonTip(areaTipBt);

    /// <summary>Hides the hint about the area.</summary>
    public void hideAreaTip()
    {
        areaTipBt.Active = false;
        functionBoxList.Relay();
    }

    /// <summary>Somebody of the league has helped.</summary>
    public void showLeagueHelp(string info) => Stage.Layouts.Create<ItemTipsHelp>(tipsHelpList).initData(info);

    /// <summary>Takes the league's call for help off the screen.</summary>
    public void removeLeagueHelp() => pushMessageList.Node.Find(LeagueHelpRow)?.Get<PushRow>()?.Leave();

    /// <summary>Takes away requests that are answered by now: who asks is a friend or blocked, or the player is in a league.</summary>
    public void removeAnswered()
    {
        // Builds the names as pushAddFriend does, so friend 42 gives pushFriend42.
        var answered = Common.myFriendVos.Concat(Common.myBlackVos).Select(id => $"{FriendRow}{id}").ToHashSet();
        // Works on a copy, because Leave destroys rows of this list during the loop.
        foreach (var row in pushMessageList.Node.Children.ToArray())
        {
            // Once the player is in a league, the prefix alone decides, so invitations from all
            // leagues go.
            if (answered.Contains(row.Name) || (IsInLeague && row.Name.StartsWith(LeagueRow, StringComparison.Ordinal)))
            {
                row.Get<PushRow>()!.Leave();
            }
        }
    }

    public void showGain(Goods goodsVo)
    {
        SoundAction.PlayUISound(SoundName.GetItemSound);
        Stage.Layouts.Create<ItemTipsGoods>(tipsGoodsList).initData(goodsVo);
    }

    /// <summary>A line about a battle that concerns the player.</summary>
    public void pushBattleWarning(recv_battle_open battle)
    {
        SoundAction.PlayUISound(SoundName.Sound_Tip);
        // The row folds after the 8 seconds of PushRow and is gone after 10. Another battle uses
        // the same key, so it takes over the row and the time starts again.
        Push("ItemSysWinPushBattleWarning", "pushBattleWarning", null, _ =>
        {
            BattleWarningWin.Show(battle);
        }).LeaveAfter(WarningSeconds);
    }

    /// <summary>Enemies are bound for the city. The line stays as long as any are, and leads to the list that names them.</summary>
    public void showAttackers(int count) => ShowDanger(count, "ItemSysWinPushAttackers", AttackersRow, () => OpenBattles(0));

    /// <summary>The same for what the league holds.</summary>
    internal void ShowBesiegers(int count) => ShowDanger(count, "ItemSysWinPushBesiegers", BesiegersRow, OpenRallies);

    private void ShowDanger(int count, string layout, string row, Action open)
    {
        // With a positive count the row is pushed again, so a folded one comes back unfolded. At 0
        // it leaves, and nothing happens if there was none.
        if (count > 0)
        {
            // Set after each push, because Push may have made a new row, where the flag is false.
            // The row must outlive the tap, since the danger does.
            Push(layout, row, null, _ => open()).StaysOnTap = true;
        }
        else
        {
            pushMessageList.Node.Find(row)?.Get<PushRow>()?.Leave();
        }
    }

    private void pushAddFriend(List<proto_user_ask_info> asks)
    {
        // An empty list makes no sound, and the loop then adds nothing.
        if (asks.Count > 0)
        {
            SoundAction.PlayUISound(SoundName.NewMail);
        }

        foreach (var ask in asks)
        {
            // One row for each user id: who asks again gets the old row with fresh data, not a
            // second one.
            Push("ItemSysWinPushApplyFriend", $"{FriendRow}{ask.user_id}", data =>
            {
                data.userName = IncClass.getUserName(ask.short_user_name);
                data.userId = ask.user_id;
                data.userPic = ask.user_pic;
                data.firePower = ask.user_power;
                data.leagueIconId = ask.short_guild_info.guild_icon_id;
                data.leagueName = IncClass.getGuildName(ask.short_guild_info);
            }, data => Open(WinName.ApplyFriendWin, data));
        }
    }

    /// <summary>
    /// The key holds the id of the inviter's league, so a second member who invites to it
    /// overwrites the first one's row.
    /// </summary>
    private void pushJoinGuild(proto_user_ask_info user, proto_user_guild_info league) =>
        Push("ItemSysWinPushInviteLeague", $"{LeagueRow}{user.short_guild_info.guild_id}", data =>
        {
            data.userName = IncClass.getUserName(user.short_user_name);
            data.leagueId = league.id;
            data.leagueIconId = league.icon_id;
            data.nowNum = league.now_num;
            data.maxNum = league.max_num;
            data.leagueRank = league.rank;
            data.leagueLv = league.lv;
            data.leagueName = IncClass.getGuildName(league.short_guild_name);
            data.leagueCondition = league.condition;
            data.info = league.info_des;
        }, data => Open(WinName.InviteLeagueWin, data));

    private void pushLeagueHelp()
    {
        SoundAction.PlayUISound(SoundName.Sound_Tip);
        // A tap removes the row and answers with the message's id alone. removeLeagueHelp finds
        // the row by the same key.
        Push("ItemSysWinPushLeagueHelp", LeagueHelpRow, null, _ => Net.send(send_build_help.Id));
    }

    private void inviteRaidRoom(recv_room_please invitation)
    {
        SoundAction.PlayUISound(SoundName.Sound_Tip);
        // The text is put together now, from this invitation; the tap merely shows it.
        var text = IncClass.stringFormat(IncClass.Inter(invitation.result), IncClass.getParameterList(invitation.parameter_list));
        const string Key = "pushInviteRaidRoom";
        // The row stays on a tap, which only opens the question. It leaves when the player agrees,
        // so an unanswered invitation can be opened again.
        Push("ItemSysWinPushRaidInvite", Key, null, _ => IncClass.confirmWin(text, Deed.JoinTeam, _ =>
        {
            Net.send(new send_join_room_200
            {
                is_index = true,
                pwd = invitation.pwd,
                room_id = invitation.room_id,
                fb_id = invitation.fb_id,
            });
            // Searched for by key at this moment, since the row may have been replaced or removed
            // while the question was open.
            pushMessageList.Node.Find(Key)?.Get<PushRow>()?.Leave();
        })).StaysOnTap = true;
    }

    /// <summary>The result waits for a player who was elsewhere at the end.</summary>
    public void pushRaidResult(long room) => Push("ItemSysWinPushRaidResult", "pushRaidResult", null, _ => RaidEndWin.Open(room));

    private void inviteRaidRoomWorld()
    {
        // With either raid window open, the call passes without sound or row.
        if (!Windows.IsOpen(WinName.RaidTeamWin) && !Windows.IsOpen(WinName.RaidRoomWin))
        {
            SoundAction.PlayUISound(SoundName.Sound_Tip);
            // The reply to this request, recv_get_room_push_list, is what opens RaidConfirmWin.
            Push("ItemSysWinPushRaidTeamInvite", "pushInviteRaidRoomWorld", null, _ => Net.send(send_get_room_push_list.Id));
        }
    }

    /// <summary>
    /// Reuses the row of that key or creates it, and returns it so that the caller can set how long
    /// it stays. A null fill marks an event; a fill marks a person's request, whose folded row is
    /// kept and updated.
    /// </summary>
    private PushRow Push(string layout, string key, Action<ItemData>? fill, Action<ItemData> open)
    {
        var row = pushMessageList.Node.Find(key)?.Get<PushRow>();
        if (row is { IsFolded: true } && fill is null)
        {
            // An event that happens again is news again; who asks is only told again.
            row.Node.DestroyNow();
            // Sends the code into the creation below. The old node is destroyed at once, so two
            // rows never share the name.
            row = null;
        }

        if (row is null)
        {
            var node = Stage.Layouts.Create(layout, pushMessageList.Node)!;
            node.Name = key;
            row = node.GetOrAdd<PushRow>();
        }

        // Replaces the tap's action too, so a reused row acts on the latest message.
        row.Show(fill, open);
        // Needed after Show, which lays out only when it folds another row; a single row would
        // otherwise not be placed.
        PushRow.LayOut(pushMessageList);
        return row;
    }

    private void Open(string window, ItemData data)
    {
        // The window has to be open before it can be found. One that isn't found as an IItemWindow
        // gets no data.
        Main.Instance.OpenWindow(window);
        Windows.Find<IItemWindow>(window)?.initData(data);
    }

    /// <summary>The message lists all effects by number, but tells only of those that are new or have changed.</summary>
    private void getBuffList(recv_get_guild_eff_list message)
    {
        // Removes the signs that have ended and those about to be made anew. With signs 1, 2 and
        // 3, a full list of 2, 3, 4 and changes for 3 and 4, signs 1 and 3 go, 2 stays as it is,
        // and 3 and 4 are created.
        foreach (var row in leagueBuffList.Node.Children.Select(child => child.Get<ItemLeagueBuff>()!).ToArray())
        {
            if (!message.eff_id_list.Contains(row.goodsId) || message.guild_eff_list.Exists(buff => buff.goods_id == row.goodsId))
            {
                row.Node.DestroyNow();
            }
        }

        // If an effect is told twice, the first entry counts; otherwise it would get two signs.
        foreach (var buff in message.guild_eff_list.DistinctBy(buff => buff.goods_id))
        {
            Stage.Layouts.Create<ItemLeagueBuff>(leagueBuffList.Node).initData(buff);
        }

        leagueBuffList.Relay();
        // Either list is enough, but an entry among the changes has to have time left.
        Common.isFreeGather = message.eff_id_list.Contains(GoodsIdEum.FreeGather)
            || message.guild_eff_list.Exists(buff => buff is { goods_id: GoodsIdEum.FreeGather, last_time: > 0 });
    }

    private void refreshTeamRaidState(recv_ref_index_room raid)
    {
        var now = Common.userVo.system_time;
        teamBattleImg.Active = raid.is_open;
        // Both ends are excluded: the red point shows strictly between begin and end, for an
        // unlocked feature, and not while is_open is set.
        functionList.showNews(
            "teamBt",
            IncClass.isOpen(FunId.isOpenRaidTeam) && now > raid.fb_begin_time && now < raid.fb_end_time && !raid.is_open);
        // Drops the request still waiting, so that replies don't pile up timers. Without an end
        // time no new one is set, and the asking stops.
        Cancel(getTeamRaidTeamTimer);
        if (raid.fb_end_time > 0)
        {
            // The news begin a second after the hours.
            var next = now <= raid.fb_begin_time && raid.fb_begin_time < raid.fb_end_time ? raid.fb_begin_time + 1 : raid.fb_end_time;
            // With hours from 1000 to 4600, a reply at 940 waits 61 seconds, until 1001, the first
            // second that counts as inside. From there it waits 3599 seconds for the end. If the
            // reply at 4600 still names the same hours, the next try is 30 seconds later.
            Later(next > now ? next - now : AskAgainSeconds, getTeamRaidTeamTimer);
        }
    }

    /// <summary>
    /// The reply comes in through requestData and sets the next timer.
    /// </summary>
    private void getTeamRaidTeamTimer() => Net.send(send_ref_index_room.Id);
}
