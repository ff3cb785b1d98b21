using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The card of a captain who has joined the player.</summary>
public sealed class NewHeroWin : BaseUI
{
    [Child("heroName")] private readonly Label heroName = null!;
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("headBg")] private readonly Sprite headBg = null!;

    public void initData(Goods goodsVo) =>
        (heroName.Text, headImg.PictureName, headBg.Colour) = (goodsVo._name, $"Big{goodsVo._icon}", Art.Palette.Rank(goodsVo._rank));

    protected override void OnCreate()
    {
        base.OnCreate();
        Node.Find("clickBox")!.Get<TouchArea>()!.Click = clickCloseWin;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Stage.Post(IncClass.showNextCard);
    }
}
