using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class ShipTour : Tour
{
    public void Info() => ShowShip(5076);

    public void Carrier() => ShowShip(4011);

    public void Skill()
    {
        Info();
        Click("Main/ShipInfoWin/rigInfoBox/specialSkillList/skill");
    }

    public void None() => Show(() => IncClass.showShipInfoWin(new proto_hero_info()));

    public void Stronger() => Open<StrongerWin>();

    private void ShowShip(int design) => Show(() => IncClass.showShipInfoWin(ShipRecords.Of(ShipStats.Of(rig_config.GetObj(design), design % 10 * 5))));
}
