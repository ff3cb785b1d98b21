/*
 * Shows one server in a slot that can be filled and emptied again and again. OnCreate must have
 * fetched the button before initData sets its picture and click; a click then passes the slot to
 * LoginWin, which calls for the choice without entering the game.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A slot for a server in the server list.</summary>
public sealed class ItemLoginWinServer : Component
{
    public const int Recommended = 0;
    public const int Open = 1;
    public const int NotOpen = 4;

    [Child("roleImg")] private readonly Sprite roleImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("chooseEff")] private readonly Node chooseEff = null!;

    private Button thisImg = null!;
    private Node? recommendTip;

    /// <summary>Which servers belong here: their level, and for the first level their language.</summary>
    public int _civilizationLv;
    public string _serverLangue = LanguageKey.cn;

    public ServerVo? dataVo { get; private set; }

    /// <summary>The account's first role there.</summary>
    public RoleVo? roleVo { get; private set; }

    public void initData(ServerVo server)
    {
        Node.Active = true;
        dataVo = server;
        // Find takes the first match or null, so Common.allRoleVos must be filled before the slots
        // are.
        roleVo = Common.allRoleVos.Find(role => role.serverId == server.serverId);
        roleImg.Node.Active = roleVo is not null;
        chooseEff.Active = false;
        thisImg.Click = clickChoose;
        thisImg.PictureName = server.state == NotOpen ? "ServerImg_0" : "ServerImg_1";
        nameLab.Text = server.serverName;
        if (server.state == Recommended)
        {
            // The tip is made when the slot first holds a recommended server, and reused from then
            // on.
            recommendTip ??= Stage.Layouts.Create("ItemLoginWinServerRecommend", Node);
        }

        // A slot that is filled anew with another server may still have the tip of the former one,
        // which is hidden here.
        if (recommendTip is not null)
        {
            recommendTip.Active = server.state == Recommended;
        }
    }

    /// <summary>Empties the slot.</summary>
    public void Clear()
    {
        Node.Active = false;
        dataVo = null;
    }

    public void choose(bool isChosen) => chooseEff.Active = isChosen;

    protected override void OnCreate() => thisImg = Node.Get<Button>()!;

    private void clickChoose(Node go) => LoginWin.Instance?.chooseServer(this, isEnter: false);
}
