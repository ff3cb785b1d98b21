/*
 * Tells the player how many crystals he lacks and, when he confirms, closes the open windows and
 * opens the crystal page of the promotion window. OnStart writes needBuyMoney into the text once,
 * so it has to be set before then.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Too few crystals for what the player wants: how many are missing, and the way to the shop.</summary>
public sealed class GoBuyRmbWin : BaseUI
{
    [Child("info")] private readonly Label info = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;
    [Child("bg/npcImg")] private readonly Sprite npcImg = null!;

    /// <summary>
    /// The gap, not the price: tipBuyRmbWin subtracts what is held, so 500 needed with 120 held
    /// gives 380.
    /// </summary>
    public int needBuyMoney { get; set; }

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = openShopWin;
    }

    protected override void OnStart()
    {
        base.OnStart();
        info.Text = IncClass.Inter(Say.AskGetMissingCrystals, Figures.Whole(needBuyMoney));
        npcImg.PictureName = AppKey.IsJapanese ? "npc0_1" : AppKey.IsInternational ? "npc13" : "npc0";
    }

    private void openShopWin(Node go)
    {
        closeWin();
        IncClass.closeAllWin();
        Common.shopType = PromotionWin.ForCrystals;
        Main.Open<PromotionWin>();
    }
}
