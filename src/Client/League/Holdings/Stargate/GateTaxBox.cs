/*
 * Shows a stargate's income and tax, and lets the tax move by one point. showTaxBox opens the box
 * and forces a full redraw; Show may then run again with newer records and refreshes the labels,
 * but sets up the counter and the button only when the present or coming tax has changed.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a stargate earns. The lord moves its tax by one point, from the next day on.</summary>
public sealed class GateTaxBox : Component
{
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("yesterdayMoneyLab")] private readonly Label yesterdayMoneyLab = null!;
    [Child("todayMoneyLab")] private readonly Label todayMoneyLab = null!;
    [Child("todayTaxLab")] private readonly Label todayTaxLab = null!;
    [Child("nextTaxLab")] private readonly Label nextTaxLab = null!;
    [Child("explainLab")] private readonly Label explainLab = null!;
    [Child("setTaxBox/taxNumLab")] private readonly Counter taxNumLab = null!;
    [Child("setTaxBox/retimeLab")] private readonly Countdown retimeLab = null!;
    [Child("setTaxBox/confirmBt")] private readonly Button confirmBt = null!;

    /// <summary>
    /// The taxes last drawn. Opening sets (-1, -1), which can't match a real pair because neither
    /// shown tax goes below 0.
    /// </summary>
    private (int Now, int Next) shown;

    public void showTaxBox(proto_planet_info gate)
    {
        Node.Active = true;
        shown = (-1, -1);
        Show(gate);
    }

    /// <summary>News of the gate leave alone what the lord is about to choose, unless the tax itself has changed.</summary>
    public void Show(proto_planet_info gate)
    {
        // A change counts as pending only if next_trading_pro is above 0. A negative trading_pro
        // is shown as 0.
        var (tax, isPending) = (Math.Max(0, (int)gate.trading_pro), gate.next_trading_pro > 0);
        var next = isPending ? gate.next_trading_pro : tax;
        nameLab.Text = planet_line_config.GetObj(gate.id).Name;
        yesterdayMoneyLab.Text = Figures.Whole(HoldingWin.SumOf(gate.goods_list_yesterday, GoodsSort.GameMoney));
        todayMoneyLab.Text = Figures.Whole(HoldingWin.SumOf(gate.goods_list_day, GoodsSort.GameMoney));
        todayTaxLab.Text = $"{tax}%";
        nextTaxLab.Text = $"{next}%";
        explainLab.Text = IncClass.Inter(Say.TollExplained, LeagueRules.TollPerPercent);
        if (shown == (tax, next))
        {
            return;
        }

        shown = (tax, next);
        taxNumLab.Write = (percent, _) => $"{percent}%";
        // Leaving the tax as it is can't be confirmed.
        taxNumLab.Changed = percent => confirmBt.Disabled = percent == tax;
        // The arguments are upper bound, start and lower bound. A tax of 5 gives 6, 5 and 4, and a
        // tax of 0 gives 1, 0 and 0. A pending 6 gives 6 three times, which locks the counter.
        taxNumLab.Reset(isPending ? next : tax + 1, next, isPending ? next : Math.Max(0, tax - 1));
        confirmBt.Node.Active = !isPending;
        confirmBt.Click = _ => Net.send(new send_update_stargate_pro { plant_id = gate.id, pro = taxNumLab.Value });

        retimeLab.Write = left => IncClass.Inter(Say.NewTollIn, IncClass.secondToTime(left));
        retimeLab.Ended = () => StargateWin.Instance?.refreshData();
        // Runs only for a pending change and ends one second past the end of the day, so the data
        // is asked for again on the new day.
        retimeLab.Until(isPending ? IncClass.EndOfDay + 1 : 0);
    }
}
