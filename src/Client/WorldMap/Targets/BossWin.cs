/*
 * Shows a giant from the map and opens the war against it. ShowTarget puts up the name and picture
 * that the client already knows and sends a probe; requestData hands the matching reply to
 * getUserInfo, which fills in health, power, escort and loot. The attack button and the countdown
 * exclude each other through ShowReady, which both the reply and the end of the countdown call.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A giant on the map: what is left of it, its escort and its rarest loot.</summary>
public sealed class BossWin : TargetWindow, IServerWindow
{
    private const int RareRank = 5, MostGoods = 10;

    [Child("refreshTime")] private readonly Countdown refreshTime = null!;
    [Child("bossName")] private readonly Label bossName = null!;
    [Child("bossImg")] private readonly Sprite bossImg = null!;
    [Child("bossHpImg")] private readonly ProgressBar bossHpImg = null!;
    [Child("hpLab")] private readonly Label hpLab = null!;
    [Child("powerLab")] private readonly Label powerLab = null!;
    [Child("bossEnemyList/bossEnemyListGridBox/enemyList")] private readonly Grid<ItemRigHero> enemyList = null!;
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("warBt")] private readonly Button warBt = null!;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_map_ui_probe_map_info reply when reply.id == Target.id:
                getUserInfo(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        warBt.Click = _ => openWarWin();
        refreshTime.Write = seconds => IncClass.Inter(Say.GiantReadyIn, IncClass.secondToTime(seconds));
        refreshTime.Ended = () => ShowReady(true);
    }

    protected override void ShowTarget()
    {
        bossName.Text = map_res_config.GetObj(Target.res_id).Name;
        bossImg.PictureName = IncClass.PictureOf(Target);
        Probe();
    }

    private static bool IsBoss(proto_rig_info ship) => rig_config.GetObj(ship.rig_id).IsBoss;

    private void getUserInfo(recv_map_ui_probe_map_info reply)
    {
        if (CloseIfGone(reply))
        {
            return;
        }

        // Less than one second left counts as ready: 0 shows the attack button, 90 the countdown.
        ShowReady(reply.last_time < 1);
        refreshTime.For(reply.last_time);
        powerLab.Text = Figures.Whole(reply.fire_power);
        // Only the first user's ships are read. Without a user the list is empty, and the name
        // from ShowTarget stays.
        var ships = reply.user_list.FirstOrDefault()?.hero_list ?? [];
        // The last ship with a boss rig is the giant. The pattern also needs its base_info, as the
        // full health comes from there; if it is missing, name and health are left as they are.
        if (ships.FindLast(IsBoss) is { base_info.max_hp: var hull } boss)
        {
            bossName.Text = rig_sort_config.GetObj(rig_config.GetObj(boss.rig_id).RigSortId).StrName;
            hpLab.Text = Figures.OutOf(boss.now_hp, hull);
            bossHpImg.Value = Ratio.Of(boss.now_hp, hull);
        }

        enemyList.Fill(ships.Where(ship => !IsBoss(ship)), (card, ship) =>
        {
            card.initData(ship);
            card.deleteAllState();
            card.Node.Scale = new(0.9f);
        }, ship => ship.user_rig_id);
        // Sorting comes before the removal of duplicates, so the highest level of each kind
        // survives: of the same goods at levels 3 and 7, the 7 is kept.
        var rare = reply.goods_list.Where(goods => goods.rank == RareRank).OrderByDescending(goods => goods.lv)
            .DistinctBy(goods => (goods.goods_sort_id, goods.goods_id));
        goodsList.Fill(rare.Take(MostGoods), (cell, goods) =>
        {
            cell.initData(goods);
            cell.hideNum();
        });
    }

    private void ShowReady(bool isReady)
    {
        warBt.Node.Active = isReady;
        refreshTime.Node.Active = !isReady;
    }

    private void openWarWin()
    {
        WarWin.Open(new(BattleType.Sigle, Target, bossName.Text));
        closeWin();
    }
}
