/*
 * Builds the list of servers from what the login has left in Common, and writes the chosen server
 * and role back there. MakeSlots must run before the first list, because initServerList only fills
 * the slots gathered in allServer. showChooseServerBox calls initServerList, which passes the last
 * used server on to chooseServer if a slot holds it. chooseServer marks the server, adopts its
 * data and shows its roles, the way to a new role, or the opening time. nowServerItem remembers
 * the marked entry from one choice to the next.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The choice of a server, and of a role on it.</summary>
public sealed partial class LoginWin
{
    /// <summary>Servers with smaller numbers are for people who test the game.</summary>
    private const int FirstPublicServer = 1001;

    [Child("AnchorCenter/chooseServerBox")] private readonly Node chooseServerBox = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/clickBox")] private readonly Node serverClickBox = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel")] private readonly ScrollView movePanel = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel/serverListBox")] private readonly Grid serverListBox = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel/serverListBox/class0_All")] private readonly Grid class0_All = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel/serverListBox/class1_Global")] private readonly Grid class1_Global = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel/serverListBox/class1_CN")] private readonly Grid class1_CN = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel/serverListBox/class1_JP")] private readonly Grid class1_JP = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel/serverListBox/class1_KR")] private readonly Grid class1_KR = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel/serverListBox/testListBox")] private readonly Node testListBox = null!;
    [Child("AnchorCenter/chooseServerBox/serverBox/movePanel/serverListBox/testListBox/testListGridBox/testServerList")]
    private readonly Grid testServerList = null!;

    [Child("AnchorCenter/chooseServerBox/functionBox")] private readonly Node functionBox = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/closeBt")] private readonly Button functionCloseBt = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox")] private readonly Node infoBox = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox/serverNameLab")] private readonly Label serverNameLab = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox/haveRoleBox")] private readonly Node haveRoleBox = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox/haveRoleBox/enterBt")] private readonly Button enterBt = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox/haveRoleBox/roleListBox/roleListGridBox/roleList")]
    private readonly Grid<ItemLoginWinRoleList> roleList = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox/noRoleBox")] private readonly Node noRoleBox = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox/noRoleBox/createBt")] private readonly Button createBt = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox/shutdownBox")] private readonly Node shutdownBox = null!;
    [Child("AnchorCenter/chooseServerBox/functionBox/infoBox/shutdownBox/tipsLab")] private readonly Label shutdownLab = null!;

    /// <summary>
    /// The fixed places for servers, gathered by MakeSlots and used again for each list. Rows for
    /// testers are not in here, so they are neither emptied with the slots nor found as the last
    /// used server.
    /// </summary>
    private readonly List<ItemLoginWinServer> allServer = [];
    /// <summary>
    /// May outlive the list it came from: rows for testers are cleared away with each new list,
    /// which is why Mark asks whether it is still alive.
    /// </summary>
    private ItemLoginWinServer? nowServerItem;

    /// <summary>Marks a server and makes it the one to enter.</summary>
    /// <param name="isEnter">Goes straight in if there is a role.</param>
    public void chooseServer(ItemLoginWinServer item, bool isEnter)
    {
        Mark(item);
        // Forgets the role picked on the server before. This has to stand ahead of ShowRoles,
        // since chooseRole writes the same field.
        Common.initServerId = 0;
        var server = item.dataVo!;
        Adopt(server);
        infoBox.Active = true;
        serverNameLab.Text = server.serverName;

        var roles = Common.allRoleVos.FindAll(role => role.serverId == server.serverId);
        // Exactly one of the three boxes shows. A server that is not open shows only shutdownBox,
        // even with two roles on it; an open one without roles shows only noRoleBox.
        var isOpen = server.state != ItemLoginWinServer.NotOpen;
        haveRoleBox.Active = isOpen && roles.Count > 0;
        noRoleBox.Active = isOpen && roles.Count == 0;
        shutdownBox.Active = !isOpen;
        shutdownLab.Text = IncClass.Inter(Say.ServerOpensAt, IncClass.convertLongToDateTimeStr(server.serverOpenTime));
        ShowRoles(roles);
        if (isEnter && isOpen && roles.Count > 0 && !Common.IsTest)
        {
            doEnterGame();
        }

        // Reads the serverVerStr that Adopt has stored above, so it must not run before that.
        showVer();
    }

    /// <summary>A role may have been born on a server that has been merged into this one since.</summary>
    public void chooseRole(ItemLoginWinRoleList item) => Common.initServerId = item.dataVo.initServerId;

    private void ListenToServers()
    {
        serverClickBox.GetOrAdd<TouchArea>().Click = hideFunctionBox;
        functionCloseBt.Click = showEnterGameBox;
        createBt.Click = enterBt.Click = _ => doEnterGame();
    }

    private void MakeSlots()
    {
        // This group has as many slots as its layout has children; the language groups below have
        // one each.
        foreach (var child in class0_All.Node.Find("positionList")!.Children)
        {
            AddSlot(child, 0);
        }

        AddSlot(class1_CN.Node.Find("positionList/server_1")!, 1, LanguageKey.cn);
        AddSlot(class1_JP.Node.Find("positionList/server_1")!, 1, LanguageKey.jp);
        AddSlot(class1_Global.Node.Find("positionList/server_1")!, 1, LanguageKey.en);
        AddSlot(class1_KR.Node.Find("positionList/server_1")!, 1, LanguageKey.kr);
    }

    private void AddSlot(Node place, int level, string language = LanguageKey.cn)
    {
        var slot = place.Add<ItemLoginWinServer>();
        slot._civilizationLv = level;
        slot._serverLangue = language;
        // A place stays hidden while it has no server, and initServerList hides a whole group when
        // none of its places is active.
        place.Active = false;
        allServer.Add(slot);
    }

    private void showChooseServerBox(Node go) => showChooseServerBox();

    private void showChooseServerBox()
    {
        enterGameBox.Active = false;
        chooseServerBox.Active = functionBox.Active = true;
        // Must come before initServerList: that may choose the last used server, and chooseServer
        // shows this box again. The other way round, the server's details would vanish at once.
        infoBox.Active = false;
        initServerList();
    }

    private void showEnterGameBox(Node go)
    {
        chooseServerBox.Active = quickLoginBox.Active = infoBox.Active = false;
        enterGameBox.Active = functionBox.Active = true;
    }

    private void hideFunctionBox(Node go)
    {
        // Only the details and the mark go. What Adopt wrote into Common stays, and so does
        // nowServerItem.
        infoBox.Active = false;
        nowServerItem?.choose(false);
    }

    /// <summary>Whoever goes straight in has nothing to choose; should that fail, the servers come into sight.</summary>
    protected override void OnFrame()
    {
        if (Instance == this)
        {
            chooseServerBox.Alpha = Common.isAutoLogin || Windows.IsOpen(WinName.WaitWin) ? 0 : 1;
        }
    }

    private void initServerList()
    {
        // An earlier list may have been longer.
        allServer.ForEach(slot => slot.Clear());
        var open = Common.allServerVos.FindAll(server => server.serverId >= FirstPublicServer);
        // Pairs slots with servers in the order of their numbers, and Zip ends with the shorter
        // side. With 5 slots and the servers 1001 to 1007, the last two get no place; with 3
        // servers, two slots stay empty.
        foreach (var (slot, server) in allServer.Where(slot => slot._civilizationLv == 0)
            .Zip(open.Where(server => server.civilizationLv == 0).OrderBy(server => server.serverId)))
        {
            slot.initData(server);
        }

        // These are placed by language instead of order. A server whose language has no slot is
        // left out, and two with the same language go to the same slot, the later one last.
        foreach (var server in open.Where(server => server.civilizationLv == 1))
        {
            allServer.Find(slot => slot._civilizationLv == 1 && slot._serverLangue == server.serverLanguage)?.initData(server);
        }

        ShowTestServers();
        // Runs once the slots are filled, because it looks at which places are active. The layout
        // goes from the inside out: places, group, then the whole list.
        foreach (var group in new[] { class0_All, class1_Global, class1_CN, class1_JP, class1_KR })
        {
            var places = group.Node.Find<Grid>("positionList")!;
            group.Node.Active = places.Node.Children.Any(place => place.Active);
            places.Relay();
            group.Relay();
        }

        serverListBox.Relay();
        movePanel.Reset();
        // A slot without data never matches. isFirstLoad is cleared before the choice, so only the
        // first list that holds the last used server can lead straight into the game; later lists
        // just mark it.
        if (allServer.Find(slot => slot.dataVo?.serverId == Common.preServerId) is { } last)
        {
            var isFirst = Common.isFirstLoad;
            Common.isFirstLoad = false;
            chooseServer(last, isFirst);
        }
    }

    /// <summary>People who test the game see every server there is.</summary>
    private void ShowTestServers()
    {
        testServerList.Node.Clear();
        testListBox.Active = Common.IsTest;
        if (!Common.IsTest)
        {
            return;
        }

        foreach (var server in Common.allServerVos)
        {
            // This changes the shared entry in Common.allServerVos, not a copy. The recommendation
            // stays gone until another login replaces the list.
            server.state = server.state == ItemLoginWinServer.Recommended ? ItemLoginWinServer.Open : server.state;
            Stage.Layouts.Create("ItemLoginWinTestServerList", testServerList.Node)!.Add<ItemLoginWinServer>().initData(server);
        }

        testServerList.Relay();
    }

    private void Mark(ItemLoginWinServer item)
    {
        if (nowServerItem is { Alive: true })
        {
            nowServerItem.choose(false);
        }

        nowServerItem = item;
        item.choose(true);
    }

    private void ShowRoles(List<RoleVo> roles)
    {
        // Set before the rows are filled and one is chosen, so that chooseRole is in place by
        // then. A row is identified by server and user together.
        roleList.Changed = chooseRole;
        roleList.Reset();
        roleList.Fill(roles, (row, role) => row.initData(role), role => (role.serverId, role.userId));
        roleList.Choose(row => row.dataVo.userId == Common.preUserId);
    }
}
