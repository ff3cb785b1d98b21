/*
 * Opens the ship information window for a fixed design, a reward or an empty record, and plays a
 * skirmish through to the window that follows its report.
 */
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class ShipTour : Tour
{
    public void Info() => ShowShip(5076);

    public void Carrier() => ShowShip(4011);

    public void Reward()
    {
        FromOverlay("sevenLoginBt");
        Click("Main/CaptainAssessmentWin/AnchorCenter/rigInfoBox/infoBt");
    }

    public void Skill()
    {
        Reward();
        Click("Main/ShipInfoWin/rigInfoBox/specialSkillList/skill");
    }

    public void None() => Show(() => IncClass.showShipInfoWin(new proto_hero_info()));

    public void Stronger()
    {
        Enter(WinName.Map);
        OnServer((_, player) => Skirmish.Open(player, "1011", "5519 3519"));
        Driver.WaitFor("Main/BattleReportWin", 200);
        Driver.Run(2);
        // Escape has to wait for the report, since StrongerWin is only expected once that has been
        // left.
        Press(Key.Escape);
        Driver.WaitFor("Main/StrongerWin", 20);
        Driver.Run(1);
    }

    /// <summary>
    /// The last digit of the design times five is handed to ShipStats: 5076 gives 30 and 4011 gives
    /// 5.
    /// </summary>
    private void ShowShip(int design) =>
        Show(() => IncClass.showShipInfoWin(ShipRecords.Of(ShipStats.Of(rig_config.GetObj(design), design % 10 * 5))));
}
