using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// What the windows of a planet and of a stargate have in common: the record, its holder, lord, money, garrison and battle.
/// </summary>
public abstract partial class HoldingWin : BaseUI, IServerWindow, IRefreshable
{
    private int id;
    private int nowMyLeagueMoney;

    public Shown Shows => Shown.Fleets | Shown.League;

    /// <summary>Null until the server has answered.</summary>
    public proto_planet_info? nowVo { get; private set; }

    protected abstract HoldingView View { get; }

    /// <summary><see cref="MapItemSort.Planet"/> or <see cref="MapItemSort.StarGate"/>.</summary>
    protected abstract short Sort { get; }

    /// <summary>"Lord of …"</summary>
    protected abstract string LordTitle { get; }

    /// <summary>The <see cref="LeaguePower"/> that appoints the lord.</summary>
    protected abstract int AppointRight { get; }

    /// <summary>The <see cref="LeaguePower"/> that calls an attack.</summary>
    protected abstract int GatherRight { get; }

    protected abstract ushort MemberListRequest { get; }

    protected static long MyLeague => Common.userVo.short_guild_info.guild_id;

    protected bool IsOwn => MyLeague > 0 && nowVo!.short_guild_info.guild_id == MyLeague;

    protected bool IsLord => nowVo!.user_id == Common.userId;

    protected bool HasLord => nowVo!.user_id > 0;

    /// <summary>The fleet window has closed, and may have sent a fleet here.</summary>
    public virtual void refreshData()
    {
        if (View.userArmyBox.Node.Active)
        {
            AskForGarrison();
        }
        else if (nowVo is not null)
        {
            Net.send(new send_map_planet_info { map_goods_id = id });
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_map_planet_info { planet_info: { } record } reply when record.id == id:
                nowVo = record;
                nowMyLeagueMoney = reply.league_money;
                Show();
                break;
            case recv_ref_guild_member_list:
                // The choice of a lord shows this week's honour, and who is free.
                if (View.setLordBox.Node.Active)
                {
                    Net.send(MemberListRequest);
                }

                break;
            case { } message when nowVo is not null && Take(message):
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        Net.send(send_close_map_planet_info.Id);
    }

    protected static bool May(int right) => IncClass.checkLeaguePower(Common.userVo.guild_post, right, isTip: false);

    internal static int SumOf(List<proto_goods_info> goods, sbyte sort) =>
        (int)Math.Min(int.MaxValue, goods.Where(one => one.goods_sort_id == sort).Sum(one => (long)one.num));

    protected override void OnCreate()
    {
        base.OnCreate();
        sidesPoll = new Poll(this, () => AskForBattle(nowVo!.mission_id));
        View.Node.Active = false;
        View.closeBt.Click = clickCloseWin;
        View.helpBt.Click = showHelp;
        View.atkBt.Click = View.joinBt.Click = _ => Attack();
        View.battleBox.lookBt.Click = _ => lookViewBattle();
        View.buyMoneyBt.Click = _ => buyMoney();
        View.setLordBt.Click = _ => Net.send(MemberListRequest);
        View.transferMoneyBt.Click = _ => View.transferMoneyBox.initData(nowVo!, nowMyLeagueMoney);
        View.userShipBt.Click = _ =>
        {
            View.userArmyBox.Node.Active = true;
            AskForGarrison();
        };
    }

    /// <summary>The server tells a player of one place at a time, so the twin window closes.</summary>
    protected void Ask(ref int wanted, string twin)
    {
        id = wanted;
        wanted = 0;
        if (id > 0)
        {
            Windows.Close(twin);
            Net.send(new send_map_planet_info { map_goods_id = id });
        }
    }

    /// <summary>Handles a message of the window's own module.</summary>
    /// <returns>False for one that only has a result to show.</returns>
    protected abstract bool Take(IRecord message);

    /// <summary>Draws what only a planet or only a gate has.</summary>
    protected abstract void ShowOwnFacts(proto_planet_info record);

    protected abstract void AskForGarrison();

    protected abstract void AskForBattle(long mission);

    /// <param name="member">0 recalls the lord.</param>
    protected abstract void SendLord(long member);

    /// <summary>A push may tell of other places too.</summary>
    protected void Renew(List<proto_planet_info> records, int leagueMoney, long league)
    {
        nowVo = records.FindLast(record => record.id == id) ?? nowVo!;
        if (leagueMoney >= 0 && league == nowVo.short_guild_info.guild_id)
        {
            nowMyLeagueMoney = leagueMoney;
        }

        Show();
    }

    protected void Show()
    {
        var record = nowVo!;
        View.initData(record, IsOwn, IsLord);
        IncClass.showLeaguePower([View.atkBt], GatherRight);
        View.atkBt.Grey |= !IsInReach;
        View.setLordBt.Node.Active = May(AppointRight);
        View.transferMoneyBt.Node.Active = May(LeaguePower.Manor_Money) && HasLord;

        // The place may have changed hands while a panel was open.
        View.userArmyBox.Node.Active &= IsOwn;
        View.setLordBox.Node.Active &= IsOwn;
        View.transferMoneyBox.Node.Active &= IsOwn && HasLord;
        View.transferMoneyBox.Show(record, nowMyLeagueMoney);
        ShowOwnFacts(record);
        View.adminList.Relay();
        if (record.mission_id > 0 || record.battle_id > 0)
        {
            sidesPoll.Now();
        }
    }

    /// <summary>Without a lord, all who are lord of nothing else; with one, only he.</summary>
    protected void getSetLordMemberList(List<proto_guild_member_info> members) => View.setLordBox.initData(
        members.FindAll(member => HasLord ? member.user_id == nowVo!.user_id : member is { map_area_id: < 1, planet_line_id: < 1 }),
        HasLord, LordTitle, SendLord);

    protected void getUserArmyList(List<proto_user_team_info> members) =>
        View.userArmyBox.initData(members, userGarrisonArmy, AskForGarrison);

    /// <summary>A position that leads to the map when it is clicked.</summary>
    protected void ShowPlace(Label label, proto_area_x_y_info place)
    {
        var (x, y) = (IncClass.showMapLocationX(place.x), IncClass.showMapLocationY(place.y));
        label.Text = $"[u]{IncClass.getPlaceName(place.map_area_id, x, y)}[/u]";
        label.Colour = Colours.Cyan;
        label.Node.GetOrAdd<TouchArea>().Click = _ => IncClass.leaveForPlace(place.map_area_id, place.x, place.y);
    }

    private void buyMoney()
    {
        if (nowVo!.buy_league_money_info is not { } offer || offer.now_num >= offer.max_num)
        {
            IncClass.tipTextWin(Say.NoPurchaseLeft);
            return;
        }

        var question = IncClass.Inter(
            Say.AskBuyLeagueMoney, offer.need_money, Figures.Whole(offer.have_league_money), offer.max_num - offer.now_num);
        var order = new send_buy_planet_money { planet_id = id };
        IncClass.confirmPay(offer.need_money, question, "@Buy", () => Net.send(order));
    }
}
