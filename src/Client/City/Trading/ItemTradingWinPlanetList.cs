/*
 * Shows what one planet pays for the chosen goods and what the trip costs, and starts the trip.
 * TradingWin fills the row with a planet and its offer; the row keeps only the planet and asks
 * TradingWin for the goods at the moment of sending. From there a trade goes out alone, straight
 * to the server, or with an escort, by way of WarWin.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A planet's offer for the chosen goods, and what the trip there takes.</summary>
public sealed class ItemTradingWinPlanetList : Component
{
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

    /// <summary>
    /// At home means in the player's own map area. TradingWin sorts its offers by the same test.
    /// </summary>
    public static bool IsAtHome(int planet) => planet_config.GetObj(planet).Map_Area_Id == Common.userVo.my_area_id;

    public void initData(proto_planet_info planet, proto_planet_price offer)
    {
        dataVo = planet;
        var (user, isHere) = (Common.userVo, IsAtHome(planet.id));
        // Both costs must be covered, and holding exactly the price is enough.
        var isAffordable = user.particle >= planet.need_par && user.game_money >= planet.need_game_money;
        // An offer with is_buy set shows the tips box in place of the trip and its buttons.
        tipsBox.Active = offer.is_buy;
        infoBox.Active = !offer.is_buy;
        Node.Get<Sprite>()!.PictureName = offer.is_buy ? "ListBg_0" : "ListBg_1";
        planetImg.PictureName = planetConfigVo.Pic;
        planetNameLab.Text = planetConfigVo.Name;
        tradingPrice.Text = Figures.Whole(offer.game_money);
        areaNameLab.Text = isHere
            ? $"{ColorType.Green}{IncClass.Inter(Say.TradeHere)}[-]"
            : $"{ColorType.Yellow}{map_area_config.GetObj(planetConfigVo.Map_Area_Id).Name}[-]";
        tradingTime.Text = IncClass.secondToTime(planet.time);
        // Left out for a trip of 0 seconds and for one that the player can't pay.
        tradingTime.Node.Active = planet.time > 0 && isAffordable;
        ShowCost(moveNeedNumLab, planet.need_par, user.particle);
        ShowCost(taxRate, planet.need_game_money, user.game_money);
        // An affordable trip at home offers both buttons. An affordable one elsewhere offers only
        // the escort, with tipsLab2 beside it. A trip that costs too much shows tipsLab alone.
        goTradingBt.Node.Active = isAffordable && isHere;
        battleRigBt.Node.Active = isAffordable;
        tipsLab2.Active = isAffordable && !isHere;
        tipsLab.Active = !isAffordable;
    }

    protected override void OnCreate()
    {
        goTradingBt.Click = _ => SendAlone();
        battleRigBt.Click = _ => SendWithEscort();
    }

    private static void ShowCost(Label label, int cost, int held)
    {
        // A cost of 0 reads "-" and isn't red even when the player holds 0, since only held < cost
        // colours it.
        label.Text = cost < 1 ? "-" : Figures.Whole(cost);
        label.Colour = held < cost ? ColorType.RedColor : ColorType.NoColor;
    }

    private void SendAlone()
    {
        // Null covers a closed window, no chosen goods and no free ship; nothing is sent then.
        if (TradingWin.Instance?.CargoToSend() is { } cargo)
        {
            // The player's own area can stand for the planet's, because this button is shown only
            // for planets at home.
            Net.send(new send_team_atk_cargo
            {
                atk_info = new() { map_area_id = Common.userVo.my_area_id, one2 = dataVo.id, one3 = cargo },
            });
        }
    }

    private void SendWithEscort()
    {
        if (TradingWin.Instance?.CargoToSend() is not { } cargo)
        {
            return;
        }

        // The escort may go to another area, so the planet's own area and position are passed on
        // instead of the player's.
        var planet = new proto_map_info
        {
            id = dataVo.id, sort_id = MapItemSort.Planet, map_area_id = planetConfigVo.Map_Area_Id, x = dataVo.x, y = dataVo.y,
        };
        WarWin.Open(new(BattleType.Trading, planet, planetConfigVo.Name) { Subject = cargo });
    }
}
