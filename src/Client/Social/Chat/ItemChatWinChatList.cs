/*
 * Fills one row of the chat from one message. initData keeps either the box for a shared battle or
 * the one for text and destroys the other, then hands over to ShowBattle, or to ShowSender and
 * ShowText. ShowText separates a shared place from the words and makes a link of it, and Write
 * puts both together and fits the row's height. Clicks read dataVo again later, and those that
 * would leave a battle on the screen pass MayLeave first.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A line of the chat: what a player or the system says, or the card of a shared battle.</summary>
public sealed class ItemChatWinChatList : Component
{
    /// <summary>
    /// PlaceLink is the id that ShowText writes into the link and that clickChatTxt looks for under
    /// the pointer.
    /// </summary>
    private const string NobodysHead = "1000", SystemsHead = "Symbol_Broadcast", PlaceLink = "1";

    /// <summary>The row without its text.</summary>
    private const float Frame = 44;

    [Child("userChatBox")] private readonly Node userChatBox = null!;
    [Child("userChatBox/nameList")] private readonly Grid nameList = null!;
    [Child("userChatBox/nameList/userName")] private readonly Label userName = null!;
    [Child("userChatBox/nameList/vipImg")] private readonly Sprite vipImg = null!;
    [Child("userChatBox/nameList/leagueName")] private readonly Label leagueName = null!;
    [Child("userChatBox/headImg")] private readonly Sprite headImg = null!;
    [Child("userChatBox/timeLab")] private readonly Label timeLab = null!;
    [Child("userChatBox/chatTxt")] private readonly Label chatTxt = null!;
    [Child("userChatBox/lookBt")] private readonly Button lookBt = null!;
    [Child("userChatBox/transBt")] private readonly Button transBt = null!;
    [Child("shareBattleBox")] private readonly Node shareBattleBox = null!;
    [Child("shareBattleBox/shareUserName")] private readonly Label shareUserName = null!;
    [Child("shareBattleBox/lookBattleBt")] private readonly Button lookBattleBt = null!;

    /// <summary>Null for a battle, and for what the system says.</summary>
    public Translation? Translation { get; private set; }

    /// <summary>
    /// Set first in initData; the sender's names and the click handlers read from it.
    /// </summary>
    public proto_chat_info dataVo { get; private set; } = null!;

    private proto_short_user_info Sender => dataVo.user_info.short_user_info;

    private string _name => IncClass.getUserName(Sender.short_user_name);

    private string _leagueName => IncClass.getGuildName(Sender.short_guild_info);

    /// <summary>
    /// Meant for one call per row: the box that is not needed is gone afterwards, so the row can't
    /// change from text to battle or back.
    /// </summary>
    public void initData(proto_chat_info chat)
    {
        dataVo = chat;
        if (chat.chat_type == ChatType.SharedBattle)
        {
            userChatBox.DestroyNow();
            ShowBattle();
        }
        else
        {
            shareBattleBox.DestroyNow();
            ShowSender();
            ShowText();
        }
    }

    /// <summary>The battle on the screen would be left without a word.</summary>
    private static bool MayLeave() => Battle.Instance is not { IsShown: true } || IncClass.getBackResult(Say.FinishBattleBeforeLink);

    private void ShowBattle()
    {
        shareUserName.Text = IncClass.Inter(Say.SharedBattle, MarkedText.Escape(_name));
        // A side that the message leaves out is shown from a blank record instead of failing.
        ShowSide("my", dataVo.atk_battle_info ?? new());
        ShowSide("enemy", dataVo.def_battle_info ?? new());
        lookBattleBt.Click = _ => lookBattle();
    }

    private void ShowSide(string side, proto_chat_battle_info info)
    {
        var (league, icon) = (info.short_guild_info, shareBattleBox.Find<Sprite>($"{side}LeagueIcon")!);
        // The icon decides: a league with icon id 0 is shown as no league, with a grey flag.
        var hasLeague = league.guild_icon_id > 0;
        shareBattleBox.Find<Label>($"{side}UserName")!.Text = IncClass.getUserName(info.short_user_name);
        shareBattleBox.Find<Label>($"{side}LeagueName")!.Text = hasLeague ? IncClass.getGuildName(league) : IncClass.Inter(Say.NoLeague);
        icon.PictureName = hasLeague ? $"league{league.guild_icon_id}" : "Icon:FlagOffOutline";
        icon.Colour = hasLeague ? ColorType.NoColor : ColorType.WhiteGrayColor;
    }

    private void ShowSender()
    {
        var (user, isLeague) = (dataVo.user_info, dataVo.chat_sort == ChatChannel.League);
        // A notice counts as the system's even if it names a player. With notice_id 5 and user_id
        // 42 the name is the system's, but the picture is the player's if there is one, and a
        // click still opens the menu for 42.
        var isSystem = dataVo.notice_id > 0 || dataVo.user_id < 1;
        var post = user.post is LeaguePost.Head or LeaguePost.Assistant or LeaguePost.Cabinet or LeaguePost.General
            ? $"[d86a35][{guild_post_config.GetObj(user.post).Name}][-] "
            : "";
        userName.Text = isSystem
            ? IncClass.Inter(Say.SystemSpeaker)
            : $"{post}{ColorType.OfSpeaker(isLeague)}{MarkedText.Escape(_name)}[-]";
        headImg.PictureName = Sender.user_pic.Length > 0 ? Sender.user_pic : isSystem ? SystemsHead : NobodysHead;
        Age.Show(timeLab, dataVo.time);
        vipImg.Node.Active = !isSystem && user.vip_lv > 0;
        vipImg.PictureName = IncClass.getVipIcon(user.vip_lv);
        leagueName.Node.Active = !isLeague && _leagueName.Length > 0;
        leagueName.Text = $"[{_leagueName}]";
        // The name takes what its text needs, up to the whole list, and the league gets the rest.
        // With a list of 200, a gap of 5, a name of 99 and a badge of 20, the name is 100 wide and
        // the league 200 - 100 - 20 - 10 = 70. It never falls below 1. Relay comes last, since it
        // needs the new widths.
        userName.Width = MathF.Min(userName.TextSize.X + 1, nameList.Width);
        leagueName.Width = MathF.Max(1, nameList.Width - userName.Width - vipImg.Width - (2 * nameList.Gap.X));
        nameList.Relay();
        // Lines of the system and the player's own have no menu behind name and picture.
        if (dataVo.user_id > 0 && dataVo.user_id != Common.userId)
        {
            headImg.Node.GetOrAdd<TouchArea>().Click = userName.Node.GetOrAdd<TouchArea>().Click = _ => openHeadFunctionWin();
        }
    }

    private void ShowText()
    {
        // For a notice that the table doesn't have, the content of the message is used.
        var notice = dataVo.notice_id > 0 ? notice_config.Find(dataVo.notice_id) : null;
        var text = notice?.Info ?? dataVo.content;
        // Parameters are filled in before the cut, so that a place they bring along is found too.
        var filled = dataVo.parameter_list.Count > 0 ? IncClass.addSystemTip(text, dataVo.parameter_list) : null;
        var (words, place) = SharedPlace.Cut(filled ?? text);
        // A player's line gives "Area(12,34)", a notice "Area-(12,34)", each after the name of the
        // thing if it has one.
        var link = place is null
            ? ""
            : $"{NameOfThing()}[FFD33C][u][url={PlaceLink}]{place.Area.Name}{(notice is null ? "" : "-")}"
                + $"({place.X},{place.Y})[/url][/u][-]";
        if (place is not null)
        {
            chatTxt.Node.Get<TouchArea>()!.Click = _ => clickChatTxt(place);
        }

        // A place has its own link, so the button is only for fort battle notices without one.
        lookBt.Node.Active = place is null && notice is { IsBaseBattle: true };
        lookBt.Click = _ => lookView();
        transBt.Node.Active = false;
        // Notices and lines of the system are written as they are, and so is a line that is
        // nothing but a place; only a player's words get a Translation.
        if (notice is not null || dataVo.user_id < 1)
        {
            Write(words, link);
        }
        else if (string.IsNullOrWhiteSpace(words))
        {
            Write("", link);
        }
        else
        {
            // The callback adds the link behind whatever words it is given, so the place stays
            // clickable in either language.
            Translation = new Translation(transBt, Translation.OfChat, dataVo.content, words, shown => Write(shown, link));
        }
    }

    private void Write(string words, string link)
    {
        // Both trims are needed: either part may be empty, and neither may leave a space at the
        // edge.
        chatTxt.Text = $"{words.Trim()} {link}".Trim();
        // Measured only after the text is set: a text 60 high makes a row of 104.
        MessageList.Resize(Node, chatTxt.TextSize.Y + Frame);
    }

    /// <summary>What stands at the shared place.</summary>
    private string NameOfThing()
    {
        // Without a map sort the message brings the name itself; otherwise res_id is looked up in
        // the table that belongs to the sort. An id that is not found gives no name.
        var name = dataVo.map_sort_id switch
        {
            <= 0 => dataVo.res_name,
            MapItemSort.Planet or MapItemSort.SmallPlanet or MapItemSort.Sun => planet_config.Find(dataVo.res_id)?.Name,
            MapItemSort.StarGate => planet_line_config.Find(dataVo.res_id)?.Name,
            _ => map_res_config.Find(dataVo.res_id)?.Name,
        };
        // The brackets are escaped along with the name, or they could be read as marks like [u].
        return string.IsNullOrEmpty(name) ? "" : MarkedText.Escape($"[{name}] ");
    }

    private void openHeadFunctionWin() =>
        Main.Open<HeadFunctionWin>()
            .initData(dataVo.user_id, _name, _leagueName, Sender.short_guild_info.guild_icon_id, headImg.PictureName);

    private void clickChatTxt(SharedPlace place)
    {
        // The link is tested first, so that a click beside it doesn't bring up the message of
        // MayLeave.
        if (chatTxt.LinkAt(Stage.Input.Position) == PlaceLink && MayLeave())
        {
            place.Visit();
        }
    }

    private void lookBattle()
    {
        if (MayLeave())
        {
            // The kind of an earlier battle would open that one's window afterwards.
            Main.Instance.ReplayBattle(dataVo.battle_id, BattleType.None, dataVo.battle_is_index, () => Main.Open<ChatWin>());
        }
    }

    private void lookView()
    {
        var now = Common.userVo.system_time;
        // Both ends are excluded: for hours from 100 to 200, only 101 to 199 pass. No entry at all
        // counts as no battle.
        if (Common.activeList.Find(entry => entry.type == EventKind.FortBattle) is not { } hours || now <= hours.begin_time
            || now >= hours.end_time)
        {
            IncClass.tipTextWin(Say.NoFortBattleNow);
            return;
        }

        ChatWin.Instance?.closeWin();
        // Stored before either branch, so that it is in place both for a window that is already
        // open and for one that opens now.
        Common.autoOpenBaseBattlePosition = (int)dataVo.tool_id;
        if (BaseBattleWin.Instance is { } forts)
        {
            forts.gotoTip();
        }
        else
        {
            Main.Open<BaseBattleWin>();
        }
    }
}
