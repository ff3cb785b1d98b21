using Voidrim.Client;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class CityTour : Tour
{
    private const string Ground = "Main/CityWin/buildPanel/movePanel";

    public void View() => Enter(WinName.City);

    public void Core() => Choose(BuildId.Core);

    public void Dock() => Choose(BuildId.RigFactroy);

    public void Science() => Choose(BuildId.Science);

    public void Defence() => Choose(BuildId.CityDef);

    public void Building() => OpenCore("operationBt");

    public void Upgrade() => OpenCore("lvUpBt");

    public void SpeedUp()
    {
        Upgrade();
        Click("Main/BuildInfoWin/lvUpBox/buildLvUpBt", $"{Ground}/coreBox/lvUpBox/buildQuickUpBt");
    }

    public void Buildings()
    {
        View();
        Open<BuildListWin>();
    }

    public void Supplies() => Open<BuyResWin>();

    private void Choose(int building)
    {
        View();
        Show(() => CityWin.Instance!.showBuilding(building));
    }

    private void OpenCore(string button)
    {
        View();
        Click($"{Ground}/coreBox/buildBt", $"{Ground}/buildButtonList/buildButtonGrid/{button}");
    }
}
