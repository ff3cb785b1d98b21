using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A planet's offer for the chosen goods, and what the trip there takes.</summary>
public sealed class ItemTradingWinPlanetList : Component
{
    private const int HereText = 1587;

    [Child("planetImg")] private readonly Sprite planetImg = null!;
    [Child("planetNameLab")] private readonly Label planetNameLab = null!;
    [Child("areaNameLab")] private readonly Label areaNameLab = null!;
    [Child("tradingPrice")] private readonly Label tradingPrice = null!;
    [Child("moveNeedNumLab")] private readonly Label moveNeedNumLab = null!;
    [Child("taxRate")] private readonly Label taxRate = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/tradingTime")] private readonly Label tradingTime = null!;
    [Child("infoBox/btList/goTradingBt")] private readonly Button goTradingBt = null!;
    [Child("infoBox/btList/battleRigBt")] private readonly Button battleRigBt = null!;
    [Child("infoBox/btList/tipsLab2")] private readonly Node tipsLab2 = null!;
    [Child("infoBox/tipsLab")] private readonly Node tipsLab = null!;
    [Child("tipsBox")] private readonly Node tipsBox = null!;

    public proto_planet_info dataVo { get; private set; } = new();

    private planet_config planetConfigVo => planet_config.GetObj(dataVo.id);

    public static bool IsAtHome(int planet) => planet_config.GetObj(planet).Map_Area_Id == Common.userVo.my_area_id;

    public void initData(proto_planet_info planet, proto_planet_price offer)
    {
        dataVo = planet;
        var (user, isHere) = (Common.userVo, IsAtHome(planet.id));
        var isAffordable = user.particle >= planet.need_par && user.game_money >= planet.need_game_money;
        (tipsBox.Active, infoBox.Active, Node.Get<Sprite>()!.PictureName) = (offer.is_buy, !offer.is_buy, offer.is_buy ? "ListBg_0" : "ListBg_1");
        (planetImg.PictureName, planetNameLab.Text, tradingPrice.Text) = (planetConfigVo.Pic, planetConfigVo.Name, Figures.Whole(offer.game_money));
        areaNameLab.Text = isHere ? $"[46C714]{IncClass.Inter(HereText)}[-]" : $"[FFFF00]{map_area_config.GetObj(planetConfigVo.Map_Area_Id).Name}[-]";
        (tradingTime.Text, tradingTime.Node.Active) = (IncClass.secondToTime(planet.time), planet.time > 0 && isAffordable);
        ShowCost(moveNeedNumLab, planet.need_par, user.particle);
        ShowCost(taxRate, planet.need_game_money, user.game_money);
        (goTradingBt.Node.Active, battleRigBt.Node.Active) = (isAffordable && isHere, isAffordable);
        (tipsLab2.Active, tipsLab.Active) = (isAffordable && !isHere, !isAffordable);
    }

    protected override void OnCreate() => (goTradingBt.Click, battleRigBt.Click) = (_ => SendAlone(), _ => SendWithEscort());

    private static void ShowCost(Label label, int cost, int held) =>
        (label.Text, label.Colour) = (cost < 1 ? "-" : Figures.Whole(cost), held < cost ? ColorType.RedColor : ColorType.NoColor);

    private void SendAlone()
    {
        if (TradingWin.Instance?.CargoToSend() is { } cargo)
        {
            Net.send(new send_team_atk_cargo { atk_info = new() { map_area_id = Common.userVo.my_area_id, one2 = dataVo.id, one3 = cargo } });
        }
    }

    private void SendWithEscort()
    {
        if (TradingWin.Instance?.CargoToSend() is not { } cargo)
        {
            return;
        }

        (Common.battleType, Common.battleTradingGoodsId) = (BattleType.Trading, cargo);
        (Common.battleMapId, Common.battleMapSortId, Common.battleAreaId) = (dataVo.id, MapItemSort.Planet, planetConfigVo.Map_Area_Id);
        (Common.battleMapX, Common.battleMapY) = (IncClass.showMapLocationX(dataVo.x), IncClass.showMapLocationY(dataVo.y));
        Common.battleTUserName = planetConfigVo.Name;
        Main.Open<WarWin>();
    }
}
