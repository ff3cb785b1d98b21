/*
 * Gives tests of fort windows their common steps: open the window, choose a fort, send a fleet,
 * watch the battle and check the reward. The derived class hands over the name of its window, and
 * paths and lookups are built from it. SendFleet needs a fort to be chosen first, and Watch needs
 * the fort window open, to which it also returns.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public abstract class FortErrand(string name) : FleetErrand(name, cityLevel: 9)
{
    protected const string War = "Main/WarWin/AnchorCenter";

    private readonly string window = name;

    protected FortWin Window => Windows.Find<FortWin>(window)!;

    protected void Open()
    {
        Driver.OpenWindow(window);
        Driver.Run(1);
    }

    /// <summary>For buttons that lie deep in another window.</summary>
    protected void Press(string inWindow, string button)
    {
        // Looks at any depth and passes over hidden buttons of the same name; First throws if none
        // is shown.
        Driver.Click(Driver.Get($"Main/{inWindow}").AllBelow<Button>().First(one => one.IsShown && one.Node.Name == button).Node);
        Driver.Run(1);
    }

    protected ItemBaseBattlePositionList Fort(int number) => Rows<ItemBaseBattlePositionList>().Single(fort => fort._id == number);

    protected void ClickFort(int number) => Click(Fort(number), "bt");

    protected void SendFleet()
    {
        // With MemberBoxWin open the fleet joins from there; otherwise the enemy box of the fort
        // window starts the attack.
        Driver.Click(MemberBoxWin.Instance is null ? $"Main/{window}/enemyBox/warBt" : "Main/MemberBoxWin/joinBattleBt");
        Driver.Run(0.5);
        Driver.Click($"{War}/autoRigBt");
        Driver.Run(0.5);
        Driver.Click($"{War}/cityWarBox/cityGotoWarBt");
        Driver.Run(0.5);
    }

    /// <summary>Watches the battle at a fort, and comes back to the map.</summary>
    protected void Watch(int number)
    {
        Driver.WaitUntil(() => Fort(number)._state == FortState.Battle, "the battle", FortWars.SecondsToReinforce + 1);
        ClickFort(number);
        Confirm();
        Driver.WaitForBattle();
        Driver.WaitUntil(() => Windows.Find<BattleReportWin>() is not null, "the report", 200);
        Driver.Run(3);
        Press(WinName.BattleReportWin, "closeBt");
        // Being open is not enough, as a click during loading could be lost.
        Driver.WaitUntil(() => Windows.IsOpen(window) && !Driver.IsLoading, "the forts again");
        Driver.Run(1);
    }

    /// <summary>
    /// Asks the server, not the screen: exactly one reward mail, with league honour in it, and no
    /// captain still out.
    /// </summary>
    protected void AssertPaid() => OnServer(me =>
    {
        var mail = Assert.Single(
            me.World.Module<Mails>().Handle(me, new send_get_mail_list()).mail_list, mail => mail.mail_id == (int)MailKind.Reward);
        Assert.Contains(mail.goods_list, goods => goods is { goods_sort_id: GoodsSort.LeagueHonor, num: > 0 });
        Assert.Equal(0, Trips.CaptainsOut(me));
    });
}
