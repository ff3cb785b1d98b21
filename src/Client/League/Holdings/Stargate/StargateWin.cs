/*
 * Drives the window of one stargate on top of HoldingWin. Open leaves the route's id in
 * Common.autoOpenStargateId, and OnStart passes it to Ask. Take receives the server's messages: a
 * changed gate goes to Renew, an army to armyBox, and team, battle and member lists to the
 * matching methods. ShowOwnFacts redraws the gate from a record and closes the lord's panels when
 * the player isn't its lord. Code that reads nowVo needs a record to be loaded.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A stargate: who holds it, its tax and passage, its guard ships.</summary>
public sealed class StargateWin : HoldingWin
{
    private const string Box = "AnchorCenter/stargateInfoBox";
    private const string Facts = Box + "/" + HoldingView.Facts, Admin = Box + "/" + HoldingView.Admin;

    [Child(Box)] private readonly HoldingView stargateInfoBox = null!;
    [Child(Facts + "positionBox/positionLab{1..2}")] private readonly Label[] positionLabs = null!;
    [Child(Facts + "taxBox/numLab")] private readonly Label taxLab = null!;
    [Child(Facts + "passBox/passLab")] private readonly Label passageLab = null!;
    [Child(Facts + "taxMoneyBox/numLab")] private readonly Label taxMoneyLab = null!;
    [Child(Box + "/starBox/gameMoneyBox")] private readonly WageBox gameMoneyBox = null!;
    [Child(Admin + "/shipBt")] private readonly Button shipBt = null!;
    [Child(Admin + "/taxBt")] private readonly Button taxBt = null!;
    [Child(Admin + "/channelBt")] private readonly Button channelBt = null!;
    [Child(Box + "/taxBox")] private readonly GateTaxBox taxBox = null!;
    [Child(Box + "/armyBox")] private readonly GateArmyBox armyBox = null!;
    [Child(Box + "/passBox")] private readonly Node passBox = null!;
    [Child(Box + "/passBox/nameLab")] private readonly Label passNameLab = null!;
    [Child(Box + "/passBox/passLab")] private readonly Label passLab = null!;
    [Child(Box + "/passBox/leftBt")] private readonly Button leftBt = null!;
    [Child(Box + "/passBox/rightBt")] private readonly Button rightBt = null!;
    [Child(Box + "/passBox/confirmBt")] private readonly Button confirmPassBt = null!;

    /// <summary>
    /// The passage setting on view in passBox. It reaches the server only through the confirm
    /// button.
    /// </summary>
    private bool _isNoPassTemp;

    public static StargateWin? Instance => Windows.Find<StargateWin>();

    protected override HoldingView View => stargateInfoBox;

    protected override short Sort => MapItemSort.StarGate;

    protected override string LordTitle => IncClass.Inter(Say.LordOfGate, TargetName);

    protected override int AppointRight => LeaguePower.Stargate_App;

    protected override int GatherRight => LeaguePower.Stargate_Gather;

    protected override ushort MemberListRequest => send_get_stargate_member_list.Id;

    protected override string TargetName => planetLineConfigVo.Name;

    /// <summary>The end in the player's own star system, else the first.</summary>
    protected override proto_area_x_y_info Target => EndAt(Common.userVo.my_area_id == planetLineConfigVo.ToAreaId ? 1 : 0);

    /// <summary>
    /// A gate that leads to safety stays out of reach even if its record says otherwise.
    /// </summary>
    protected override bool IsInReach => nowVo!.IsGateInReach && !planetLineConfigVo.LeadsToSafety;

    /// <summary>
    /// Looked up again at each read, so it follows the id of the present record.
    /// </summary>
    private planet_line_config planetLineConfigVo => planet_line_config.GetObj(nowVo!.id);

    /// <param name="gate">The row of its route.</param>
    public static void Open(int gate)
    {
        // Closes a window that is already open, so that the new one runs OnStart for the new gate.
        // The id must be stored before Main.Open, because OnStart reads it.
        Instance?.closeWin();
        Common.autoOpenStargateId = gate;
        Main.Open<StargateWin>();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Only asks; the army box opens when recv_get_stargate_army arrives in Take. The tax box
        // needs no request and opens from the loaded record.
        shipBt.Click = _ => Net.send(new send_get_stargate_army { map_goods_id = nowVo!.id });
        taxBt.Click = _ => taxBox.showTaxBox(nowVo!);
        channelBt.Click = _ => showPassBox(nowVo!.is_no_pass);
        // There are just two settings, so both arrows do the same and switch to the other one.
        leftBt.Click = rightBt.Click = _ => showPassBox(!_isNoPassTemp);
        confirmPassBt.Click = _ =>
        {
            // The passage among the gate's facts isn't touched here; it changes when the server's
            // answer passes through Take.
            Net.send(new send_update_stargate_pass { plant_id = nowVo!.id, is_no_pass = _isNoPassTemp });
            passBox.Active = false;
        };
        gameMoneyBox.Click = () =>
        {
            SoundAction.PlayUISound(SoundName.PickGameMoney);
            Net.send(new send_receive_stargate_day { planet_id = nowVo!.id, goods_sort_id = GoodsSort.GameMoney });
            // Empties the box without waiting for the answer. The next record drawn by
            // ShowOwnFacts sets the sum anew.
            gameMoneyBox.Show(0);
        };
    }

    protected override void OnStart()
    {
        base.OnStart();
        Ask(ref Common.autoOpenStargateId, WinName.ManorWin);
    }

    /// <summary>
    /// Returns true for a message handled here and false for any other.
    /// </summary>
    protected override bool Take(IRecord message)
    {
        switch (message)
        {
            case recv_ref_guild_stargate_list news:
                Renew(news.planet_list, news.league_money, news.guild_id);
                break;
            // Matches only a result of 0 that brings a gate. Any other answer of this type falls
            // to the default case and is reported as not handled.
            case recv_update_stargate_pro { result: 0, plant_info: { } gate }:
                // This answer holds neither the league's money nor a guild id, so -1 and 0 take
                // their places.
                Renew([gate], -1, 0);
                break;
            case recv_update_stargate_pass { result: 0, plant_info: { } gate }:
                Renew([gate], -1, 0);
                break;
            case recv_get_stargate_army reply:
                armyBox.getArmyInfo(reply);
                break;
            case recv_ref_stargate_army news:
                armyBox.refreshBuyArmyInfo(news.rig_list);
                break;
            case recv_get_stargate_user_team reply:
                getUserArmyList(reply.user_list);
                break;
            case recv_get_stargate_mass_info reply:
                getBattleInfo(reply.mass_info);
                break;
            case recv_get_stargate_member_list reply:
                getSetLordMemberList(reply.member_list);
                break;
            default:
                return false;
        }

        return true;
    }

    protected override void ShowOwnFacts(proto_planet_info record)
    {
        View.nameLab.Text = TargetName;
        View.starImg.PictureName = planetLineConfigVo.Pic;
        ShowPlace(positionLabs[0], EndAt(0));
        ShowPlace(positionLabs[1], EndAt(1));
        taxLab.Text = $"{record.trading_pro}%";
        passageLab.Text = PassageOf(record.is_no_pass);
        taxMoneyLab.Text = Figures.Whole(SumOf(record.goods_list_day, GoodsSort.GameMoney));
        // Anyone but the lord gets 0, whatever the record holds.
        gameMoneyBox.Show(IsLord ? SumOf(record.goods_list_wage, GoodsSort.GameMoney) : 0);
        taxBt.Node.Active = channelBt.Node.Active = shipBt.Node.Active = IsLord;
        // The and-assignment can close a panel but never open one: the lord's open panels survive
        // a refresh, and they close when the player loses the post.
        taxBox.Node.Active &= IsLord;
        armyBox.Node.Active &= IsLord;
        passBox.Active &= IsLord;
        // Passed on even while the army box is closed, so that it has the gate's current money
        // when it opens. The tax box gets its record from showTaxBox on opening.
        armyBox.Show(record);
        if (taxBox.Node.Active)
        {
            taxBox.Show(record);
        }
    }

    protected override void AskForGarrison() => Net.send(new send_get_stargate_user_team { map_goods_id = nowVo!.id });

    protected override void AskForBattle(long mission) => Net.send(new send_get_stargate_mass_info { mission_id = mission });

    protected override void SendLord(long member) => Net.send(new send_set_stargate_chief { planet_id = nowVo!.id, tuser_id = member });

    protected override bool checkIsAllowAttack()
    {
        if (nowVo!.IsGateInReach)
        {
            return true;
        }

        // IsOutOfReach shows its own message for a gate of the safe zone, so the hint about
        // planets is given only for other gates, and the player sees one reason.
        if (!IsOutOfReach())
        {
            IncClass.tipWin(IncClass.Inter(Say.TakePlanetFirst, MapItemActBox.LinksToPlanets(planetLineConfigVo)));
        }

        return false;
    }

    /// <summary>
    /// The order sets which reason the player sees first: a missing right ends the check before the
    /// safe zone and the war rules are looked at.
    /// </summary>
    protected override bool MayCallAttack() =>
        IncClass.checkLeaguePower(Common.userVo.guild_post, GatherRight, isTip: true) && !IsOutOfReach()
        && IncClass.checkIsAllowWar(Common.userVo.my_area_id, Target.map_area_id);

    private static string PassageOf(bool isClosed) => IncClass.Inter(isClosed ? Say.GateLeagueOnly : Say.GateOpenToAll);

    /// <summary>Nobody can take a gate of the safe zone, and the player learns it.</summary>
    private bool IsOutOfReach()
    {
        if (!planetLineConfigVo.LeadsToSafety)
        {
            return false;
        }

        IncClass.tipTalkWin(Say.SafeZoneGate);
        return true;
    }

    /// <summary>
    /// End 0 is the route's start and end 1 its goal. If the record lists no such end, a new one is
    /// made with only the area id from the route's table.
    /// </summary>
    private proto_area_x_y_info EndAt(int end) => nowVo!.area_x_y_list.ElementAtOrDefault(end)
        ?? new() { map_area_id = end == 0 ? planetLineConfigVo.FromAreaId : planetLineConfigVo.ToAreaId };

    /// <summary>
    /// Opens the box or redraws it with the given setting; nothing is sent.
    /// </summary>
    private void showPassBox(bool isClosed)
    {
        passBox.Active = true;
        _isNoPassTemp = isClosed;
        passNameLab.Text = TargetName;
        passLab.Text = PassageOf(isClosed);
    }
}
