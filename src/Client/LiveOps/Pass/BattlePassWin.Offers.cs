using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The boxes over the pass: levels for crystals, the paid line, and a ship's video.</summary>
public sealed partial class BattlePassWin
{
    [Child("AnchorCenter/buyLvBox")] private readonly Node buyLvBox = null!;
    [Child("AnchorCenter/buyLvBox/buyBox{1..3}")] private readonly Node[] levelOffers = null!;
    [Child("AnchorCenter/buyPassBox")] private readonly Node buyPassBox = null!;
    [Child("AnchorCenter/buyPassBox/passNameLab")] private readonly Label honorNameLab = null!;
    [Child("AnchorCenter/buyPassBox/endTimeLab")] private readonly Countdown honorTimeLab = null!;
    [Child("AnchorCenter/buyPassBox/showRigBox")] private readonly PassShip honorShip = null!;
    [Child("AnchorCenter/buyPassBox/leftBox")] private readonly Node leftBox = null!;
    [Child("AnchorCenter/buyPassBox/rightBox")] private readonly Node rightBox = null!;
    [Child("AnchorCenter/videoBox")] private readonly Node videoBox = null!;
    [Child("AnchorCenter/videoBox/titleLab")] private readonly Label videoTitleLab = null!;
    [Child("AnchorCenter/videoBox/videoPlayer")] private readonly ShipVideo videoPlayer = null!;

    public static void showbuyPassBox() => Net.send(send_get_buy_war_order_list.Id);

    private static List<proto_goods_info> TopPrizeOf(recv_get_war_order_base_info pass) =>
        pass.war_order_goods_list.Find(row => row.need_lv == TopLevel)?.honor_goods_list ?? [];

    private static void BuyLevels(shop_config offer) => IncClass.checkAndConfirmPay(
        offer.Price, IncClass.Inter(Say.AskBuyForCrystals, offer.Price), "@Buy",
        () => Net.send(new send_buy_shop { id = offer.Id, num = 1 }));

    private static void ShowPackage(Node box, proto_pay_info? package)
    {
        box.Active = package is not null;
        if (package is not null)
        {
            var (product, buyBt) = (pay_game_config.GetObj(package.pay_game_id), box.Find<Button>("buyBt")!);
            box.Find<Label>("payNameLab")!.Text = product.Name;
            box.Find<Sprite>("payImg")!.PictureName = product.Pic;
            buyBt.Text = IncClass.getPrice(package.pay_game_id);
            buyBt.Click = _ => IncClass.gotoPay(package.pay_game_id, 0);
        }
    }

    private void ShowLevelOffers()
    {
        var (level, levelExp) = (nowPassVo!.lv, war_order_config.GetObj(nowPassVo.war_order_id).UpExp);
        buyLvBox.Active = level < TopLevel;
        foreach (var (box, offer) in levelOffers.Zip(shop_config.GetList().Where(row => row.State == ShopState.PassLevels)))
        {
            var levels = levelExp > 0 ? offer.Num / levelExp : 0;
            box.Active = level + levels <= TopLevel;
            box.Find<Label>("lvNumLab")!.Text = Figures.Signed(levels);
            box.Find<Label>("nowLvLab")!.Text = IncClass.Inter(Say.PassLevelNow, level);
            box.Find<Label>("nextLvLab")!.Text = IncClass.Inter(Say.PassLevelAfter, Math.Min(TopLevel, level + levels));
            box.Find<Label>("buyBt/priceLab")!.Text = Figures.Whole(offer.Price);
            box.Find<Button>("buyBt")!.Click = _ => BuyLevels(offer);
        }
    }

    private void ShowHonorOffers(List<proto_pay_info> packages)
    {
        if (nowPassVo is not { } pass)
        {
            return;
        }

        buyPassBox.Active = true;
        honorNameLab.Text = passNameLab.Text;
        honorTimeLab.Write = timeInfoLab.Write;
        honorTimeLab.For(timeInfoLab.Left);
        honorShip.initData(TopPrizeOf(pass), pass.lv < TopLevel, showVideoBox);
        ShowPackage(leftBox, packages.FirstOrDefault());
        ShowPackage(rightBox, packages.Skip(1).LastOrDefault());
    }

    private void OfferHonorDaily(recv_get_war_order_base_info pass)
    {
        var (key, today) = (PrefsName.TipBuyBattlePass + Common.userId, DateOnly.FromDateTime(Common.systemTime).DayNumber);
        if (!pass.is_open_honor && Stage.Preferences.GetInt(key) != today)
        {
            Stage.Preferences.Set(key, today);
            showbuyPassBox();
        }
    }

    private void showVideoBox(Goods ship)
    {
        videoBox.Active = true;
        videoTitleLab.Text = ship._name;
        videoPlayer.Play(rig_sort_config.GetObj(ship._rigSortId).VideoName);
    }
}
