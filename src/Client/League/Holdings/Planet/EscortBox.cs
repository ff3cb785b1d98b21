/*
 * Keeps the planet record and the last contract reply, and draws the contract list from them. Show
 * has to run first, because it stores the planet whose id Ask and the paid renewal send.
 * showBusinessBox opens the panel and asks; the answer arrives in getBusinessInfo, which starts
 * the countdown and draws the rows, while refreshTaskList swaps the list alone. A row claims its
 * own reward or opens the fleet window for its contract.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A planet's contracts: convoys that a member's fleet escorts for a reward.</summary>
public sealed class EscortBox : Component
{
    [Child("businessInfoBox/lvNumLab")] private readonly Label lvNumLab = null!;
    [Child("businessInfoBox/lvExpNumLab")] private readonly Label lvExpNumLab = null!;
    [Child("businessInfoBox/lvBarImg")] private readonly ProgressBar lvBarImg = null!;
    [Child("businessTaskBox/businessTaskGridBox/businessTaskList")]
    private readonly Grid<ItemManorWinBusinessTaskList> businessTaskList = null!;
    [Child("resetBt")] private readonly Button resetBt = null!;
    [Child("resetTimeLab")] private readonly Countdown resetTimeLab = null!;

    /// <summary>
    /// need_money comes from the last full reply, but task_list is also replaced after a renewal,
    /// so the two can stem from different messages.
    /// </summary>
    private recv_get_planet_shop_info businessVo = new();
    private proto_planet_info planet = new();

    public void Show(proto_planet_info record)
    {
        // Has to be worked out before planet is overwritten, or the old and the new count would be
        // the same object's and no change would be seen.
        var isNews = record.shop_task_num != planet.shop_task_num;
        planet = record;
        lvNumLab.Text = $"Lv.{record.star_lv}";
        lvExpNumLab.Text = ManorWin.ExperienceOf(record);
        lvBarImg.Value = Ratio.Of(record.now_exp, record.max_exp);
        if (isNews && Node.Active)
        {
            Ask();
        }
    }

    public void showBusinessBox()
    {
        Node.Active = true;
        resetBt.Click = _ => clickRefreshTask();
        businessTaskList.Reset();
        Ask();
    }

    /// <summary>
    /// Sent on opening, when the contract count changes in an open panel, when the countdown ends,
    /// after a claimed reward and when the fleet window closes.
    /// </summary>
    public void Ask() => Net.send(new send_get_planet_shop_info { map_goods_id = planet.id });

    public void getBusinessInfo(recv_get_planet_shop_info reply)
    {
        // Stored before ShowTasks, which writes its list into businessVo and would otherwise alter
        // the previous reply.
        businessVo = reply;
        resetTimeLab.Write = seconds => IncClass.Inter(Say.NewContractsIn, IncClass.secondToTime(seconds));
        resetTimeLab.Until(IncClass.EndOfDay);
        // The reply to this request runs getBusinessInfo again, which sets the countdown for the
        // next day.
        resetTimeLab.Ended = () => Later(1, Ask);
        ShowTasks(reply.task_list);
    }

    /// <summary>The player has paid for new contracts.</summary>
    public void refreshTaskList(List<proto_task_info> tasks)
    {
        businessTaskList.Reset();
        ShowTasks(tasks);
    }

    /// <summary>
    /// Built anew at each read, so a value kept in a local is a snapshot that can be compared with
    /// a later one.
    /// </summary>
    private List<(int Contract, int Rank)> Offered => [.. businessVo.task_list.Select(task => (task.tool_id, (int)task.rank))];

    /// <summary>Rewards come first, open contracts last.</summary>
    private void ShowTasks(List<proto_task_info> tasks)
    {
        // Kept here so that the price and the check for a changed offer work on the list that is
        // on screen.
        businessVo.task_list = tasks;
        resetBt.Node.Active = tasks.Count > 0;
        // OrderBy is stable: contracts in the same state keep the server's order. A finished one
        // gets 0, one under way (now_num above 0) 1, an open one 2.
        businessTaskList.Fill(
            tasks.OrderBy(task => task.is_finish ? 0 : task.now_num > 0 ? 1 : 2),
            (row, task) => row.initData(task, planet_config.GetObj(planet.id)),
            task => task.tool_id);
    }

    private void clickRefreshTask()
    {
        // Only contracts below the top rank count towards the price, whatever their state: with
        // four below it and a need_money of 10, the price is 40.
        var renewable = businessVo.task_list.Count(task => task.rank < LeagueRules.TopEscortRank);
        if (renewable == 0)
        {
            IncClass.tipTextWin(Say.ContractsCannotImprove);
            return;
        }

        // The list also comes anew without a change, with each fleet that arrives.
        var (asked, order, price) = (
            Offered, new send_ref_planet_task_list { map_goods_id = planet.id }, renewable * businessVo.need_money);
        // The question lapses once ids or ranks differ from those offered at the click: (7, 1)
        // turning into (7, 2) is enough. SequenceEqual also minds the order, and confirmPay may
        // return null, hence the "?.".
        IncClass.confirmPay(
            price, IncClass.Inter(Say.AskNewContracts, price), "@New contracts",
            () =>
            {
                Net.send(order);
                resetBt.RestAfter(send_ref_planet_task_list.Id);
            },
            PrefsName.IsNoTipRefreshBusinessUseMoney_ + Common.userId)
            ?.IsMoot = () => !asked.SequenceEqual(Offered);
    }
}

/// <summary>
/// One contract's row. An open contract shows the escort button, one under way the fleet's state, a
/// finished one the reward button.
/// </summary>
public sealed class ItemManorWinBusinessTaskList : Component
{
    [Child("starImg")] private readonly Sprite starImg = null!;
    [Child("needBox/needPowerNumLab")] private readonly Label needPowerNumLab = null!;
    [Child("needBox")] private readonly Node needBox = null!;
    [Child("wayLab")] private readonly Label wayLab = null!;
    [Child("stateLab")] private readonly Label stateLab = null!;
    [Child("escortBt")] private readonly Button escortBt = null!;
    [Child("getBt")] private readonly Button getBt = null!;
    [Child("goodsList")] private readonly Grid<ItemGoods> goodsList = null!;

    public proto_task_info dataVo { get; private set; } = new();

    public void initData(proto_task_info task, planet_config planet)
    {
        dataVo = task;
        escortBt.Node.Active = task is { is_finish: false, now_num: 0 };
        getBt.Node.Active = task.is_finish;
        // Reads the flag set just above, so escortBt has to be switched first.
        stateLab.Text = escortBt.Node.Active || task.is_finish ? "" : IncClass.getTeamState(ArmyState.BusinessTask);
        needBox.Active = task.now_num == 0;
        needPowerNumLab.Text = Figures.Whole(task.active_num);
        // The route is recognised by the last stop: the first one whose position in that area
        // equals the stop's coordinates. Without stops or a match the label stays empty.
        wayLab.Text = task.target_list is [.., var end]
            ? planet_line_config.GetList().FirstOrDefault(route => route.PositionIn(end.map_area_id) == (end.x, end.y))?.Name ?? "" : "";
        IncClass.setStarImg(starImg, task.rank + 1);
        goodsList.Fill(task.goods_list);
        escortBt.Click = _ => openWarWin(planet);
        getBt.Click = _ =>
        {
            // Hidden before the answer, so that one click sends one claim. A result above 0 makes
            // the window ask for the list again, and initData then sets the button anew.
            getBt.Node.Active = false;
            Net.send(new send_planet_finsh_task { map_goods_id = planet.Id, posi = task.tool_id });
        };
    }

    private void openWarWin(planet_config planet)
    {
        var target = new proto_map_info
        {
            id = planet.Id, sort_id = MapItemSort.Planet, map_area_id = planet.Map_Area_Id, x = planet.MapX, y = planet.MapY,
        };
        WarWin.Open(new(BattleType.LeagueBusiness, target, planet.Name)
        {
            Subject = dataVo.tool_id, LeastPower = dataVo.active_num, Stops = dataVo.target_list,
        });
    }
}
