using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>
/// A line that shows for a moment along the lower edge, where windows leave room. Each takes the first free place, from the middle
/// outwards and then above, so that none moves for another.
/// </summary>
public abstract class FlyingTip : Component
{
    private const double ShownSeconds = 1.9;
    private const double GoingSeconds = 0.5;
    private const float Gap = 8;
    private const float Rise = 12;

    private int place;

    /// <summary>How many stand side by side.</summary>
    protected abstract int Columns { get; }

    /// <summary>How many lines stay free below.</summary>
    protected virtual int Floor => 0;

    protected override void OnCreate()
    {
        var others = Node.Parent!.Children.Select(child => child.Get<FlyingTip>()).Where(tip => tip is not null && tip != this).ToArray();
        while (Array.Exists(others, tip => tip!.place == place))
        {
            place++;
        }

        var size = Node.Get<Widget>()!.Size;
        var (line, column) = Math.DivRem(place, Columns);
        var side = (column + 1) / 2 * (column % 2 == 0 ? -1 : 1);
        Node.WorldPosition = new(side * (size.X + Gap), ((size.Y - Stage.Size.Y) / 2) + Gap + ((Floor + line) * (size.Y + Gap)));
        Node.Alpha = 0;
        Node.FadeTo(1, 0.2);
        Later(ShownSeconds, Leave);
    }

    private void Leave()
    {
        Node.MoveTo(new(Node.X, Node.Y + Rise), GoingSeconds);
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

    protected override int Columns => 5;

    public void initData(Goods goodsVo)
    {
        (goodsImg.PictureName, nameLab.Text) = (goodsVo._icon, goodsVo._name);
        goodsNum.Text = $"+{Figures.Short(Math.Max(1, goodsVo._num))}";
    }
}

/// <summary>Who has helped.</summary>
public sealed class ItemTipsHelp : FlyingTip
{
    [Child("infoLab")] private readonly Label infoLab = null!;

    protected override int Columns => 1;

    protected override int Floor => 1;

    public void initData(string info) => infoLab.Text = info;
}
