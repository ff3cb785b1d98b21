using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A dealt card.</summary>
public sealed class ItemBoxWinMiniBox : Component
{
    private const double TurnSeconds = 0.1, FadeSeconds = 0.3, RiseSeconds = 0.2, FloatSeconds = 2;
    private const int Epic = 4, Legendary = 5, HighestRank = 6;

    private static readonly Vector2 EdgeOn = new(0.02f, 1), Rise = new(0, 45), Float = new(0, 12);

    [Child("readyEffectImg")] private readonly Node readyEffectImg = null!;
    [Child("openEffectImg")] private readonly FilmPlayer openEffectImg = null!;
    [Child("faceImg")] private readonly Sprite faceImg = null!;
    [Child("faceImg/goodsName")] private readonly Label goodsName = null!;
    [Child("faceImg/numLab")] private readonly Label numLab = null!;
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("itemGoods/cardLight")] private readonly Sprite cardLight = null!;

    public Goods goodsVo { get; private set; } = new();

    public bool IsOpen { get; private set; }

    /// <summary>A ship has a card of its own, over everything.</summary>
    public static void PresentShip(Goods goods)
    {
        if (goods._goodsSortId == GoodsSort.Rig)
        {
            IncClass.showNewItemWin(goods._name, goods._bigPic, goods._rigTypeId);
        }
    }

    public void initData(Goods goods)
    {
        goodsVo = goods;
        itemGoods.initData(goods);
        faceImg.PictureName = $"OfferCard{Math.Clamp(goods._rank, 1, HighestRank)}";
        goodsName.Text = goods._name;
        numLab.Text = $"x{Figures.Whole(goods._num)}";
    }

    public void openCard()
    {
        IsOpen = true;
        SoundAction.PlayUISound(SoundName.OpenCard);
        readyEffectImg.ScaleTo(EdgeOn, TurnSeconds).Then(ShowFace);
        openEffectImg.Play("TaskFinishEffect", again: false);
        PresentShip(goodsVo);
        if (goodsVo._materialSortId != MaterialSort.RigStrengthen && goodsVo._rank is Epic or Legendary)
        {
            cardLight.Node.Active = true;
            cardLight.PictureName = goodsVo._rank == Legendary ? "LightImg2" : "LightImg3";
            SoundAction.PlayUISound(SoundName.GetGoodsItemTip);
        }
    }

    private void ShowFace()
    {
        readyEffectImg.Active = false;
        faceImg.Node.Active = true;
        faceImg.Node.Scale = EdgeOn;
        faceImg.Node.ScaleTo(1, TurnSeconds);

        var (goods, place) = (itemGoods.Node, itemGoods.Node.Position);
        goods.Active = true;
        goods.Alpha = 0;
        goods.Position = place - Rise;
        goods.FadeTo(1, FadeSeconds);
        goods.MoveTo(place, RiseSeconds, Ease.QuadOut).Then(() => goods.MoveTo(place - Float, FloatSeconds, Ease.Linear).PingPong());
    }
}
