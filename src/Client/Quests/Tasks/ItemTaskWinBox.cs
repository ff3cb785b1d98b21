using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One of the day's three boxes, which opens at so many points of activity.</summary>
public sealed class ItemTaskWinBox : Component
{
    [Child("pickImg")] private readonly Node pickImg = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;
    [Child("needNum")] private readonly Label needNum = null!;
    [Child("goodsNum")] private readonly Label goodsNum = null!;

    private Button button = null!;
    private int _needActiveNum = int.MaxValue;

    public void initData(proto_task_active_info box, bool holdsCrystals)
    {
        _needActiveNum = box.need_active;
        needNum.Text = $"{box.need_active}";
        pickImg.Active = box.is_get;
        goodsNum.Text =
            $"x{(holdsCrystals ? box.goods_list.Where(goods => goods.goods_sort_id == GoodsSort.Money).Sum(goods => goods.num) : 1)}";
    }

    public void ShowPoints(int points) => Allow(points >= _needActiveNum && !pickImg.Active);

    protected override void OnCreate()
    {
        button = Node.Get<Button>()!;
        button.Click = _ => getDailyReward();
        Allow(false);
    }

    private void Allow(bool isAllow)
    {
        redPoint.Active = isAllow;
        button.Disabled = !isAllow;
        button.PictureName = isAllow ? "CardChosen" : "Card";
    }

    private void getDailyReward()
    {
        Net.send(new send_receive_active { active_num = (short)_needActiveNum });
        pickImg.Active = true;
        Allow(false);
    }
}
