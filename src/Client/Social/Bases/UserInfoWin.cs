/*
 * Shows a city from the map and lets the player probe or attack it. OnStart settles which city it
 * is, and initData shows what the map already knows and asks the server for the rest. The replies
 * come in through requestData: details are shown, and a probe that went through asks for the
 * details again. City, and all that is built on it, reads dataVo, so nothing may use it before
 * OnStart has found one.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// A player's city, as far as it has been spied on: power and stores at the first level, towers at the second, ships at the third.
/// </summary>
public sealed partial class UserInfoWin : BaseUI, IServerWindow
{
    /// <summary>On later servers, exiles with the same sign are on one side.</summary>
    private const int LastServerWithoutSigns = 200;

    [Child("userName")] private readonly Label userName = null!;
    [Child("userImg")] private readonly Sprite userImg = null!;
    [Child("userLeagueNameLab")] private readonly Label userLeagueNameLab = null!;
    [Child("userLeagueNameLab/leagueIconImg")] private readonly Sprite leagueIconImg = null!;
    [Child("wantedPointsNumLab")] private readonly Label wantedPointsNumLab = null!;
    [Child("wantedLookBt")] private readonly Button wantedLookBt = null!;
    [Child("probesLab")] private readonly Label probesLab = null!;
    [Child("spyBt")] private readonly Button spyBt = null!;
    [Child("atkBt")] private readonly Button atkBt = null!;
    [Child("shieldTimeLab")] private readonly Countdown shieldTimeLab = null!;
    [Child("buildBox/spaceBox/cityShield")] private readonly FilmPlayer cityShield = null!;

    public static UserInfoWin? Instance => Windows.Find<UserInfoWin>();

    /// <summary>The opener may write it before the first frame; otherwise it is the thing that is chosen on the map.</summary>
    public proto_map_info? dataVo { get; set; }

    private static Goods Probes => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.Detect);

    /// <summary>
    /// Holds only once dataVo is set; OnStart closes the window if there is none.
    /// </summary>
    private proto_map_info City => dataVo!;

    private bool IsOwn => City.user_id == Common.userId;

    private bool IsIndex => IncClass.checkIsIndexArea(City.map_area_id);

    /// <summary>
    /// Turns the open window to another city. A details reply that is still on its way for the
    /// earlier one is dropped in ShowDetails, as its id differs.
    /// </summary>
    public void refreshData(proto_map_info data)
    {
        dataVo = data;
        initData();
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_map_ui_probe_map_info reply:
                ShowDetails(reply);
                break;
            case recv_map_ui_probe reply:
                useDetect(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        wantedLookBt.Click = _ => Main.Open<WantedWin>();
        // The first try is without money; a price can only come back with the reply, in useDetect.
        spyBt.Click = _ => IncClass.useOrBuy(Probes, 1, "", () => Spy(isMoney: false));
        atkBt.Click = _ => Attack();
        // The countdown's writer and its end are set here, before initData starts it.
        shieldTimeLab.Write = WriteShield;
        shieldTimeLab.Ended = () => cityShield.Node.Active = false;
        cityShield.Play("CityShield");
        BindDetails();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // What the opener wrote goes first, then the chosen map item if it is still alive, then
        // the map data kept in Common.
        dataVo ??= Common.nowMapItem is { Alive: true } item ? item.dataVo : Common.nowMapVo;
        if (dataVo is null)
        {
            closeWin();
            return;
        }

        initData();
    }

    private void initData()
    {
        var league = City.short_guild_info;
        userName.Text = IncClass.getUserName(City.short_user_name);
        userImg.PictureName = City.user_pic;
        LeagueSign.Show(league, userLeagueNameLab, leagueIconImg);
        wantedLookBt.Node.Active = IsOwn;
        spyBt.Node.Active = !IsOwn;
        // Members of the own league can be spied on, but not attacked.
        atkBt.Node.Active = !IsOwn && !league.IsOwn;

        var wanted = City.city_info?.wanted_num ?? 0;
        wantedPointsNumLab.Text = IncClass.Inter(Say.WantedPoints, Figures.Whole(wanted));
        IncClass.setWantedColor(wantedPointsNumLab, wanted);

        // The shield is seen on anyone's city, while WriteShield gives the time left only for the
        // own one.
        cityShield.Node.Active = CityShields.SecondsLeft(City) > 0;
        shieldTimeLab.For(CityShields.SecondsLeft(City));
        AskForDetails();
    }

    /// <summary>How long another's shield lasts is their secret.</summary>
    private string WriteShield(int seconds) =>
        seconds == 0 ? IncClass.Inter(Say.NoShield) : IsOwn ? IncClass.Inter(Say.ShieldLeft, IncClass.secondToTime(seconds)) : "";

    private void AskForDetails() =>
        Net.send(new send_map_ui_probe_map_info { is_index = IsIndex, id = City.id, map_sort_id = City.sort_id });

    /// <summary>
    /// Sends one probe, and lets the button rest by the id of that request. It runs with isMoney
    /// false from the button, and with true after the player has agreed to a price.
    /// </summary>
    private void Spy(bool isMoney)
    {
        Net.send(new send_map_ui_probe { is_index = IsIndex, id = City.id, map_sort_id = City.sort_id, is_money = isMoney });
        spyBt.RestAfter(send_map_ui_probe.Id);
    }

    private void useDetect(recv_map_ui_probe reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            return;
        }

        // A reply with need_money 30 asks the player to pay 30 and then sends the probe again with
        // is_money set. With 0 the probe is done, and the details are fetched anew to show the new
        // level.
        if (reply.need_money > 0)
        {
            IncClass.confirmPay(
                reply.need_money, IncClass.Inter(Say.AskScoutForCrystals, reply.need_money), "@Spy", () => Spy(isMoney: true));
        }
        else
        {
            SoundAction.PlayUISound(SoundName.Radar);
            AskForDetails();
        }
    }

    /// <summary>
    /// Checks from the general to the particular: whether war is allowed between the two areas,
    /// whether the city is in the Mine state, whether a sign is shared. A refusal returns early and
    /// leaves this window open; only when another window has been opened does it close.
    /// </summary>
    private void Attack()
    {
        if (!IncClass.checkIsAllowWar(Common.userVo.my_area_id, City.map_area_id))
        {
            return;
        }

        // This comes before the signs, so a city in the Mine state opens MineWin even if the sign
        // is shared. Signs count from server 201 on; on server 200 the battle window opens
        // regardless.
        if (City.state == ArmyState.Mine)
        {
            Main.Open<MineWin>();
        }
        else if (Common.serverId > LastServerWithoutSigns && MapItemActBox.FindNameShared(City) is { } sign)
        {
            IncClass.tipWin(IncClass.Inter(Say.SameExileSign, MarkedText.Escape(sign)));
            return;
        }
        else
        {
            WarWin.Open(new(BattleType.Sigle, City, IncClass.getUserName(City.short_user_name)) { BattleId = City.battle_id });
        }

        closeWin();
    }
}
