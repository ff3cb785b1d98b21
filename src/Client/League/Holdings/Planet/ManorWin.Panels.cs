/*
 * Passes on each new planet record and those server messages that Take does not handle itself.
 * ShowInPanels runs at the end of every redraw, closing panels before it updates them.
 * TakeForPanels is tried before TakeForArmy, and each returns true once a message is dealt with;
 * if both return false, the base window passes the message to IncClass.getResult.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Hands the planet's news to its defence, escorts and shop, and to the window of its army.</summary>
public sealed partial class ManorWin
{
    /// <summary>What the player has no right to any more closes.</summary>
    private void ShowInPanels(proto_planet_info record)
    {
        // "&=" can only close a panel, never open one, so a redraw leaves closed panels closed.
        defenseBox.Node.Active &= IsOwn && HasLord;
        businessBox.Node.Active &= IsOwn && HasLord;
        shopBox.Node.Active &= IsLord;
        businessBox.Show(record);
        // Compared before shopBox.Show receives the new record. If the shop's Money is 500, a
        // record with 500 or 700 asks for the list again, one with 300 does not.
        if (shopBox.Node.Active && record.league_money >= shopBox.Money)
        {
            // A new day brings a new allowance, another level other goods. Less money means a purchase, whose reply tells all.
            AskForShop();
        }

        shopBox.Show(record);
        ManorArmyWin.Instance?.ShowMoney(record.league_money);
        if (!IsLord)
        {
            ManorArmyWin.Instance?.closeWin();
        }
    }

    private bool TakeForPanels(IRecord message)
    {
        switch (message)
        {
            case recv_get_planet_equip_list reply:
                defenseBox.getEquipInfo(reply);
                break;
            // With the defence panel closed the guard fails, and the news goes on to the default
            // branch.
            case recv_ref_planet_equip news when defenseBox.Node.Active:
                defenseBox.refreshEquipInfo(news);
                break;
            case recv_get_planet_shop_info reply:
                businessBox.getBusinessInfo(reply);
                break;
            case recv_ref_planet_task_list reply:
                businessBox.refreshTaskList(reply.task_list);
                break;
            // Only success is handled here; any other result reaches the default branch and is
            // shown by IncClass.getResult.
            case recv_planet_acc_task { result: 0 }:
                IncClass.tipTalkWin(Say.EscortSetOff);
                break;
            case recv_planet_finsh_task { result: > 0 }:
                businessBox.Ask();
                // False although the list was asked for, so that the result itself is still shown
                // to the player.
                return false;
            case recv_planet_shop_list reply:
                shopBox.getShopList(reply);
                break;
            case recv_planet_buy_goods reply:
                shopBox.buyItemBack(reply);
                break;
            default:
                return false;
        }

        return true;
    }

    private bool TakeForArmy(IRecord message)
    {
        switch (message)
        {
            // A reply that reaches a window no longer found as the current one must not open the
            // army's window.
            case recv_get_planet_army reply when Instance == this:
                Main.Open<ManorArmyWin>().initData(reply, nowVo!);
                break;
            case recv_ref_planet_army news:
                ManorArmyWin.Instance?.refreshNpcArmyInfo(news.rig_list);
                // The news carries only the ships, so both totals are derived from them: powers of
                // 300 and 200 give 500 and a count of 2. Show then redraws from the changed
                // record.
                nowVo!.team_power = news.rig_list.Sum(ship => ship.power);
                nowVo.team_num = (short)news.rig_list.Count;
                Show();
                break;
            case recv_set_planet_auto_repair { result: 0 }:
                ManorArmyWin.Instance?.setAtuoRepairBack();
                break;
            case recv_get_planet_mass_list reply:
                ManorArmyWin.Instance?.showSupportBox(reply.mass_list);
                break;
            default:
                return false;
        }

        return true;
    }
}
