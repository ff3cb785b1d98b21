/*
 * Shows one building of the map with its hull, numbers, stock and time left. initData fills in
 * what the map entry knows and probes the server; the matching reply goes through getUserInfo for
 * the rest. A successful speed-up probes again, and refreshData switches to a newer map entry for
 * the same building. Which buttons show follows from the building's league and the planet the
 * player is lord of.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A league's building on the map. Strangers can attack it; the lord can speed it up or tear it down.</summary>
public sealed class ManorBuildInfoWin : BaseUI, IServerWindow, IRefreshable
{
    /// <summary>What a league's building gathers, and shows also while there is none of it.</summary>
    private static readonly sbyte[] Stored = [GoodsSort.Metal, GoodsSort.Particle, GoodsSort.GameMoney];

    [Child("leftBox/nameLab")] private readonly Label nameLab = null!;
    [Child("leftBox/buildImg")] private readonly Sprite buildImg = null!;
    [Child("leftBox/hpBarImg")] private readonly ProgressBar hpBarImg = null!;
    [Child("leftBox/hpNumLab")] private readonly Label hpNumLab = null!;
    [Child("leftBox/timeLab")] private readonly Countdown timeLab = null!;
    [Child("rightBox/infoLab")] private readonly Label infoLab = null!;
    [Child("rightBox/leagueLab")] private readonly Label leagueLab = null!;
    [Child("rightBox/attrList")] private readonly Grid<ItemManorBuildWinAttrList> attrList = null!;
    [Child("rightBox/goodsBox")] private readonly Node goodsBox = null!;
    [Child("rightBox/goodsBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("btList/atkBt")] private readonly Button atkBt = null!;
    [Child("btList/destroyBt")] private readonly Button destroyBt = null!;
    [Child("btList/speedUpBt")] private readonly Button speedUpBt = null!;

    private proto_map_info work = new();
    /// <summary>
    /// From the last probe; handed with the time left to the speed-up window.
    /// </summary>
    private int _needTime;

    public Shown Shows => Shown.Map | Shown.Planet;

    /// <summary>
    /// Reads the destroy button as the sign of the lord's rights, so that button and the countdown
    /// must be set first.
    /// </summary>
    private bool MaySpeedUp => destroyBt.Node.Active && work.state == ArmyState.Building && timeLab.Left > 0;

    private map_res_config mapResConfigVo => map_res_config.GetObj(work.res_id);

    /// <summary>Asks before a building is torn down.</summary>
    public static void destroyBuild(proto_map_info work) => IncClass.confirmWin(
        IncClass.Inter(Say.AskTearDown), Deed.Loss("@Demolish"), _ =>
    {
        Net.send(new send_recover_planet_build { map_area_id = work.map_area_id, map_goods_id = work.id });
        // Closed by name because the method is static and has no window of its own to close.
        Windows.Close(WinName.ManorBuildInfoWin);
    });

    public void initData(proto_map_info thing)
    {
        work = thing;
        ShowRights();
        // Hidden until the probe answers, so the stock of the building shown before is not taken
        // for this one's.
        goodsBox.Active = false;
        nameLab.Text = $"Lv.{work.lv} {mapResConfigVo.Name}";
        infoLab.Text = mapResConfigVo.Res_Introduce;
        buildImg.PictureName = mapResConfigVo.Pic;
        leagueLab.Text = work.short_guild_info.guild_id > 0 ? IncClass.getGuildName(work.short_guild_info) : "–";
        Probe();
    }

    /// <summary>It may be finished or another league's, or the player no longer the planet's lord.</summary>
    public void refreshData()
    {
        // A new entry is probed afresh; if the entry is unchanged or gone from the map, the
        // buttons alone are worked out again.
        if (Common.mapDataVo?.map_list.Find(thing => thing.Is(work.id, work.sort_id)) is { } now && now != work)
        {
            initData(now);
        }
        else
        {
            ShowRights();
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            // A late reply about a building shown earlier must not overwrite this one; it goes to
            // the last case instead.
            case recv_map_ui_probe_map_info reply when reply.id == work.id:
                getUserInfo(reply);
                break;
            case recv_fast_planet_make_build { result: 0 }:
                Probe();
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        atkBt.Click = _ => sendCheckAttack();
        destroyBt.Click = _ => destroyBuild(work);
        speedUpBt.Click = _ => ShowTimes(Main.Open<ManorBuildingSpeedUpWin>());
        timeLab.Write = seconds => $"{Game.WordsOf("@Time left")} {IncClass.secondToTime(seconds)}";
        timeLab.Ended = () => ShowTimeLeft(0);
    }

    private void ShowRights()
    {
        // League 7's building offers attack to players of league 3 and to those with none (0), not
        // to league 7. The order matters for the next two lines: destroying needs the attack
        // button off, speeding up the destroy button on.
        atkBt.Node.Active = work.short_guild_info.guild_id != Common.userVo.short_guild_info.guild_id;
        destroyBt.Node.Active = work.map_area_id == Common.userVo.map_area_id && !atkBt.Node.Active;
        speedUpBt.Node.Active = MaySpeedUp;
    }

    private void Probe() => Net.send(new send_map_ui_probe_map_info
    {
        id = work.id, map_sort_id = work.sort_id, is_index = IncClass.checkIsIndexArea(work.map_area_id),
    });

    private void getUserInfo(recv_map_ui_probe_map_info reply)
    {
        _needTime = reply.need_time;
        // A portal counts to its own closing time: an end of 5000 at system time 4400 leaves 600,
        // which ShowTimeLeft turns back into 5000.
        ShowTimeLeft(work.sort_id == MapItemSort.ManorPortal ? work.last_end_time - Common.userVo.system_time : reply.last_time);
        ShowTimes(Windows.Find<ManorBuildingSpeedUpWin>());
        // Takes the first hero of the first user; when the reply has none, or no numbers for it,
        // hull and attributes stay as they are.
        if (reply.user_list is [{ hero_list: [{ base_info: { } numbers } body, ..] }, ..])
        {
            hpBarImg.Value = Ratio.Of(body.now_hp, numbers.max_hp);
            hpNumLab.Text = IncClass.Inter(Say.BuildingHull, Figures.OutOf(body.now_hp, numbers.max_hp));
            ItemManorBuildWinAttrList.Fill(attrList, numbers, mapResConfigVo);
        }

        goodsBox.Active = true;
        var stock = Stored.Select(
            sort => new proto_goods_info { goods_sort_id = sort, num = IncClass.getGoodsNum(reply.goods_list, sort) });
        goodsList.Fill(stock, (cell, goods) =>
        {
            cell.initData(goods);
            cell.showTheNum();
        });
    }

    /// <summary>Until it is built; for a portal, until it closes.</summary>
    private void ShowTimeLeft(int seconds)
    {
        // 0 stands for no time left, also when the difference came out negative. The button is
        // judged afterwards, since MaySpeedUp reads Left.
        timeLab.Until(seconds > 0 ? Common.userVo.system_time + seconds : 0);
        speedUpBt.Node.Active = MaySpeedUp;
    }

    private void ShowTimes(ManorBuildingSpeedUpWin? window) =>
        window?.initData(work.map_area_id, work.id, timeLab.Left, _needTime, mapResConfigVo.Name);

    private void sendCheckAttack()
    {
        WarWin.Open(new(BattleType.Sigle, work, mapResConfigVo.Name) { BattleId = work.battle_id });
        closeWin();
    }
}
