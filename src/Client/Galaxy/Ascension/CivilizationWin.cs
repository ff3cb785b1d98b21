/*
 * Shows a civilization level with its experience and sources, and takes the player through
 * ascending alone. OnStart shows the player's own level and asks for the figures, which getInfo
 * fills in when requestData passes the reply on. From then on upBt can open nextBox, where
 * singleUp hands its conditions to Offer. Once the player has confirmed, isAscending is set and
 * the request sent, and a successful reply goes on to CivilizationTransferWin. The league's part
 * of the class shares _upNeedExp, isAscending, Offer and requestData.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's civilization level, where its experience comes from, and the ascension to the next.</summary>
public sealed partial class CivilizationWin : BaseUI, IServerWindow, IRefreshable
{
    private const int TopLevel = 1;

    /// <summary>From the middle of a row to the middle of the box that explains it.</summary>
    private const int InfoAboveRow = 74;

    [Child("AnchorCenter/mainBox/bgImg")] private readonly Sprite bgImg = null!;
    [Child("AnchorCenter/mainBox/nameLab")] private readonly Label nameLab = null!;
    [Child("AnchorCenter/mainBox/expLab")] private readonly Label expLab = null!;
    [Child("AnchorCenter/mainBox/expPro")] private readonly ProgressBar expPro = null!;
    [Child("AnchorCenter/mainBox/upBt")] private readonly Button upBt = null!;
    [Child("AnchorCenter/mainBox/leftBt")] private readonly Button leftBt = null!;
    [Child("AnchorCenter/mainBox/rightBt")] private readonly Button rightBt = null!;
    [Child("AnchorCenter/mainBox/explainBt")] private readonly Button explainBt = null!;
    [Child("AnchorCenter/mainBox/accessBt")] private readonly Button accessBt = null!;
    [Child("AnchorCenter/mainBox/explainBox")] private readonly Node explainBox = null!;
    [Child("AnchorCenter/mainBox/explainBox/explainLab")] private readonly Label explainLab = null!;
    [Child("AnchorCenter/mainBox/accessBox")] private readonly Node accessBox = null!;
    [Child("AnchorCenter/mainBox/accessBox/accessListGridBox/accessList")]
    private readonly Grid<ItemCivilizationWinAccessBoxList> accessList = null!;
    [Child("AnchorCenter/infoBox")] private readonly Node infoBox = null!;
    [Child("AnchorCenter/infoBox/clickBox")] private readonly TouchArea infoClickBox = null!;
    [Child("AnchorCenter/infoBox/infoLab")] private readonly Label infoLab = null!;
    [Child("AnchorCenter/nextBox")] private readonly Node nextBox = null!;
    [Child("AnchorCenter/nextBox/singleBox/goBt")] private readonly Button singleGoBt = null!;

    private int _nowShowCivilizationLv;
    /// <summary>
    /// The max_exp of the last type list, and 0 until one has come; ShowMembers measures the
    /// league's members against it too.
    /// </summary>
    private int _upNeedExp;
    /// <summary>
    /// Stays false until getInfo has run, so singleUp counts the fleets as away before the server
    /// has told their state.
    /// </summary>
    private bool _isMyFree;

    /// <summary>The player has asked to ascend. Only then is another server's address believed.</summary>
    private bool isAscending;

    public static CivilizationWin? Instance => Windows.Find<CivilizationWin>();

    private static long LeagueId => Common.userVo.short_guild_info.guild_id;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_civilization_type_list reply:
                getInfo(reply);
                break;
            // Needs both a zero result and an earlier request. Otherwise the reply falls to the
            // last case, which clears isAscending and hands it to getResult.
            case recv_up_civilization { result: 0 } reply when isAscending:
                Main.Open<CivilizationTransferWin>().upBack(reply);
                break;
            case recv_guild_up_civilization reply:
                joinUpBack(reply);
                break;
            case recv_look_guild_up_info reply:
                getMemberList(reply);
                break;
            case recv_guild_kick_user reply:
                kickOutBack(reply);
                break;
            case var other:
                isAscending = false;
                IncClass.getResult(other);
                break;
        }
    }

    public void showExpInfo(ItemCivilizationWinAccessBoxList row)
    {
        infoBox.Active = true;
        infoLab.Text = row.civilizationTypeConfigVo.Info;
        infoBox.WorldPosition = infoBox.WorldPosition with { Y = row.Node.WorldPosition.Y + InfoAboveRow };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        leftBt.Click = _ => changeShowLv(-1);
        rightBt.Click = _ => changeShowLv(1);
        upBt.Click = showNextBox;
        singleGoBt.Click = singleUp;
        infoClickBox.Click = _ => infoBox.Active = false;
        leagueGoBt.Click = showMemberBox;
        memberBt.Click = showMemberBox;
        joinBt.Click = joinUp;
        startGoBt.Click = guildUp;
        new Tabs([explainBt, accessBt]) { Pages = [explainBox, accessBox] }.Choose(0);
    }

    protected override void OnStart()
    {
        base.OnStart();
        showInfo(_nowShowCivilizationLv = Common.civilizationLv);
        Net.send(send_get_civilization_type_list.Id);
    }

    /// <summary>Lists the conditions in green and red, and asks for a typed YES if all are met.</summary>
    private static void Offer((int Text, bool IsMet)[] conditions, Action ascend)
    {
        var lines = conditions.Select(condition =>
            $"{(condition.IsMet ? ColorType.Green : ColorType.Red)}{IncClass.Inter(condition.Text)}[-]");
        var message = IncClass.Inter(Say.AscendWhen, string.Join('\n', lines));
        if (conditions.All(condition => condition.IsMet))
        {
            IncClass.confirmYesWin(message, "@Ascend", _ => ascend());
            Mark<ConfirmYesWin>("infoLab", IncClass.Inter(Say.TypeYes));
        }
        else
        {
            IncClass.tipWin(message);
            Mark<TipWin>("tipInfo", "");
        }

        // Hands ConditionLines the label, the lead-in without its trailing blanks, and each
        // condition's text with whether it is met. The window must already be open and hold a node
        // of the given name, as neither lookup is tested for null; hence the calls come after the
        // window is opened.
        void Mark<T>(string label, string end)
            where T : WindowBase =>
            ConditionLines.Mark(
                Windows.Find<T>()!.Node.Search(label)!.Get<Label>()!, IncClass.Inter(Say.AscendWhen, "").TrimEnd(),
                [.. conditions.Select(condition => (IncClass.Inter(condition.Text), condition.IsMet))], end);
    }

    /// <summary>
    /// From level 0 a step of -1 gives -1, which is clamped to 0; from level 1 a step of 1 gives 2,
    /// clamped to 1.
    /// </summary>
    private void changeShowLv(int step) => showInfo(_nowShowCivilizationLv = Math.Clamp(_nowShowCivilizationLv + step, 0, TopLevel));

    private void showInfo(int level)
    {
        // A player at the top level gets no arrows at all. Others get only the one that leads to
        // another level, so at level 0 just the right one.
        var mayPage = Common.civilizationLv != TopLevel;
        leftBt.Node.Active = mayPage && level > 0;
        rightBt.Node.Active = mayPage && level < TopLevel;
        nameLab.Text = IncClass.getCivilizationName(level);
        // A level without a config entry leaves the explanation empty.
        explainLab.Text = user_up_civilization_config.Of(level)?.Explain ?? "";
        bgImg.PictureName = $"CivilizationWinBg_{level}";
    }

    private void getInfo(recv_get_civilization_type_list reply)
    {
        _upNeedExp = reply.max_exp;
        _isMyFree = reply.state == ItemCivilizationWinMemberList.Free;
        // With 900 of 1000 the button is disabled and the figures are red; from 1000 of 1000 on it
        // can be clicked and they are green.
        var isShort = reply.now_exp < reply.max_exp;
        upBt.Disabled = isShort;
        upBt.Kind = Common.civilizationLv == TopLevel ? ButtonKind.Quiet : ButtonKind.Main;
        expPro.Value = Ratio.Of(reply.now_exp, reply.max_exp);
        expLab.Text = Figures.OutOf(reply.now_exp, reply.max_exp);
        expLab.TextColour = isShort ? ColorType.RedColor : ColorType.GreenColor;
        accessList.Fill(reply.civilization_type_list, (row, source) => row.initData(source), source => source.type);
        ShowLeagueButtons();
    }

    private void showNextBox(Node go)
    {
        // The top level only makes the button quiet, so a click can still come and is answered
        // with the name of the level above, 2.
        if (Common.civilizationLv == TopLevel)
        {
            IncClass.tipTextWin(IncClass.Inter(Say.CivilizationNotOpen, IncClass.getCivilizationName(TopLevel + 1)));
            return;
        }

        nextBox.Active = true;
    }

    /// <summary>
    /// The conditions are judged at the click. League, experience and area come from Common, but
    /// the state of the fleets from the last reply that getInfo handled.
    /// </summary>
    private void singleUp(Node go) => Offer(
        [
            (Say.BelongToNoLeague, LeagueId == 0), (Say.YourExperienceFull, Common.userVo.exp >= Common.userVo.exp_max),
            (Say.YourFleetsHome, _isMyFree),
            (Say.NobodyInExile, !map_area_config.GetObj(Common.userVo.my_area_id).IsExile),
        ],
        () =>
        {
            // Runs only after the typed YES; the flag goes up before the request so that
            // requestData accepts the reply.
            isAscending = true;
            Net.send(send_up_civilization.Id);
        });
}
