using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The channels of the world, the league and the system. A place that the map has handed over goes with what is sent.</summary>
public sealed class ChatWin : BaseUI, IServerWindow, IRefreshable, ITranslated
{
    private const double SecondsBetweenLines = 3;

    /// <summary>A call to a fort battle is of no use after this.</summary>
    private const int BattleNoticeSeconds = 180;

    private static readonly sbyte[] Channels = [ChatChannel.World, ChatChannel.League, ChatChannel.System];

    [Child("clickBox")] private readonly TouchArea clickBox = null!;
    [Child("chatBox/closeBt")] private readonly Button closeBt = null!;
    [Child("chatBox/worldChatBt")] private readonly Button worldChatBt = null!;
    [Child("chatBox/leagueChatBt")] private readonly Button leagueChatBt = null!;
    [Child("chatBox/systemChatBt")] private readonly Button systemChatBt = null!;
    [Child("chatBox/leagueChatBt/redPoint")] private readonly Node redPoint = null!;
    [Child("chatBox/chatListBox/worldChatListGridBox/chatList")] private readonly MessageList worldList = null!;
    [Child("chatBox/chatListBox/leagueChatListGridBox/chatList")] private readonly MessageList leagueList = null!;
    [Child("chatBox/chatListBox/systemChatListGridBox/chatList")] private readonly MessageList systemList = null!;
    [Child("chatBox/chatListBox/emptyTips")] private readonly Node emptyTips = null!;
    [Child("chatBox/inputChatTxt")] private readonly InputField inputChatTxt = null!;
    [Child("chatBox/sendChatBt")] private readonly Button sendChatBt = null!;
    [Child("chatBox/noInputTips")] private readonly Node noInputTips = null!;

    /// <summary>The channels whose rows have been made; the others get theirs at the first visit.</summary>
    private readonly HashSet<sbyte> loaded = [];

    /// <summary>The history and all lines since; null until the history has come.</summary>
    private List<proto_chat_info>? chatVos;
    private MessageList[] lists = [];
    private Tabs tabs = null!;
    private bool isAllowSend = true;

    /// <summary>The code of the place that the map has handed over, and the name by which the player sees it in the field.</summary>
    private string sharedCode = "", sharedName = "";

    public static ChatWin? Instance => Windows.Find<ChatWin>();

    public Shown Shows => Shown.League;

    public override float MiddleOfRest => (closeBt.Node.WorldPosition.X + closeBt.Width + (Stage.Size.X / 2)) / 2;

    private sbyte chatChanel => Channels[tabs.Index];

    private MessageList ShownList => lists[tabs.Index];

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_chat_list reply:
                getChat(reply);
                break;
            case var reply:
                IncClass.getResult(reply);
                break;
        }
    }

    /// <summary>Another league has other lines.</summary>
    public void refreshData() => Net.send(send_get_chat_list.Id);

    /// <summary>A new line. One that comes before the history is part of it.</summary>
    public void loadGlobalChat(proto_chat_info chat)
    {
        if (chatVos is null || ChannelOf(chat) is not { } channel)
        {
            return;
        }

        chatVos.Add(chat);
        redPoint.Active |= channel == ChatChannel.League && chatChanel != channel;
        if (loaded.Contains(channel))
        {
            var list = lists[Array.IndexOf(Channels, channel)];
            list.Change(() => addChatItem(list, chat), toEnd: chat.user_id == Common.userId);
            emptyTips.Active = ShownList.Count == 0;
        }
    }

    public void transBack(recv_chat_translate translation)
    {
        foreach (var list in lists)
        {
            list.Change(() => list.Rows<ItemChatWinChatList>().ToList().ForEach(row => row.Translation?.setChatInfo(translation)));
        }
    }

    /// <summary>The black list has changed, and with it whose lines are shown.</summary>
    public void reloadChat()
    {
        loaded.Clear();
        loadChat();
    }

    public override void closeWin()
    {
        base.closeWin();
        Common.chatChanel = chatChanel;
        Common.chatInfo = "";
        Common.chatMapSortId = 0;
        Common.chatMapId = 0;
        Common.chatResId = 0;
        SysWin.Instance?.showTask();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        lists = [worldList, leagueList, systemList];
        tabs = new Tabs([worldChatBt, leagueChatBt, systemChatBt], _ => doChangeChanel())
        {
            Pages = [.. lists.Select(list => list.Node.Parent!)], MayOpen = tab => MayRead(Channels[tab]),
        };
        clickBox.Click = closeBt.Click = clickCloseWin;
        inputChatTxt.SendBy(sendChatBt, sendChat);
    }

    protected override void OnStart()
    {
        base.OnStart();
        sharedCode = Common.chatInfo ?? "";
        sharedName = SharedPlace.Cut(sharedCode).Place is { } place ? IncClass.getPlaceName(place.Area.Id, place.X, place.Y) : "";
        inputChatTxt.Text = sharedName.Length > 0 ? sharedName : sharedCode;

        // To share something, the player needs a channel that can be written in.
        var isUsable = Common.chatChanel != ChatChannel.System || inputChatTxt.Text.Length == 0;
        tabs.Choose(isUsable ? Math.Max(0, Array.IndexOf(Channels, (sbyte)Common.chatChanel)) : 0);
        Net.send(send_get_chat_list.Id);
    }

    /// <summary>Null for a line that this window does not show.</summary>
    private static sbyte? ChannelOf(proto_chat_info chat) => chat.chat_sort switch
    {
        _ when Common.myBlackVos.Contains(chat.user_id) => null,
        ChatChannel.World => chat.user_id > 0 ? ChatChannel.World : ChatChannel.System,
        ChatChannel.League when notice_config.Find(chat.notice_id) is not { IsBaseBattle: true }
            || Common.userVo.system_time - chat.time <= BattleNoticeSeconds => ChatChannel.League,
        _ => null,
    };

    private static void addChatItem(MessageList list, proto_chat_info chat) =>
        list.Add<ItemChatWinChatList>(nameof(ItemChatWinChatList)).initData(chat);

    /// <summary>The tab that the window opens on is not questioned.</summary>
    private bool MayRead(sbyte channel) =>
        channel != ChatChannel.League || chatVos is null || Common.userVo.short_guild_info.guild_id > 0
        || IncClass.getBackResult(Say.JoinLeagueFirst);

    private void getChat(recv_get_chat_list reply)
    {
        chatVos = reply.chat_list;
        reloadChat();
    }

    private void doChangeChanel()
    {
        var isSystem = chatChanel == ChatChannel.System;
        inputChatTxt.Node.Active = sendChatBt.Node.Active = !isSystem;
        noInputTips.Active = isSystem;
        redPoint.Active &= chatChanel != ChatChannel.League;
        loadChat();
    }

    private void loadChat()
    {
        if (chatVos is not null && loaded.Add(chatChanel))
        {
            ShownList.Clear();
            ShownList.Change(() => chatVos.FindAll(chat => ChannelOf(chat) == chatChanel).ForEach(chat => addChatItem(ShownList, chat)));
        }

        emptyTips.Active = chatVos is not null && ShownList.Count == 0;
    }

    private void sendChat()
    {
        if (string.IsNullOrWhiteSpace(inputChatTxt.Text))
        {
            return;
        }

        if (!isAllowSend)
        {
            IncClass.tipTextWin(Say.NotSoFast);
            return;
        }

        Net.send(new send_send_chat_info
        {
            content = ReplaceKey.doReplace(sharedName.Length > 0 ? inputChatTxt.Text.Replace(sharedName, sharedCode) : inputChatTxt.Text),
            chat_sort = chatChanel,
            map_sort_id = Common.chatMapSortId, id = Common.chatMapId, res_id = Common.chatResId,
        });
        inputChatTxt.Text = "";
        isAllowSend = false;
        Later(SecondsBetweenLines, setAllowSend);
    }

    private void setAllowSend() => isAllowSend = true;
}
