using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A line that shows for a moment. Each takes the first free place, so that none moves for another.</summary>
public abstract class FlyingTip : Component
{
    private const double ShownSeconds = 1;
    private const double GoingSeconds = 0.5;
    private const float Step = 56;
    private const float Rise = 28;

    private int place;

    protected override void OnCreate()
    {
        var others = Node.Parent!.Children.Select(child => child.Get<FlyingTip>()).Where(tip => tip is not null && tip != this).ToArray();
        while (Array.Exists(others, tip => tip!.place == place))
        {
            place++;
        }

        Node.Position = new(0, -place * Step);
        Node.Alpha = 0;
        Node.FadeTo(1, 0.2);
        Later(ShownSeconds, Leave);
    }

    private void Leave()
    {
        Node.MoveTo(new(0, Node.Y + Rise), GoingSeconds);
        Node.FadeTo(0, GoingSeconds);
        Node.Destroy(GoingSeconds);
    }
}

/// <summary>What the player has got, and how many.</summary>
public sealed class ItemTipsGoods : FlyingTip
{
    [Child("goodsImg")] private readonly Sprite goodsImg = null!;
    [Child("goodsNum")] private readonly Label goodsNum = null!;
    [Child("lab_")] private readonly Label nameLab = null!;

    public void initData(Goods goodsVo)
    {
        (goodsImg.PictureName, nameLab.Text) = (goodsVo._icon, goodsVo._name);
        goodsNum.Text = $"+{Math.Max(1, goodsVo._num)}";
    }
}

/// <summary>Who has helped.</summary>
public sealed class ItemTipsHelp : FlyingTip
{
    [Child("infoLab")] private readonly Label infoLab = null!;

    public void initData(string info) => infoLab.Text = info;
}
