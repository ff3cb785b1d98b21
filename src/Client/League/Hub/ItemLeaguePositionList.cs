using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A place on the map with the goods that it yields, and how long they still take. No window lists these.</summary>
public sealed class ItemLeaguePositionList : Component
{
    [Child("positionName")] private readonly Label positionName = null!;
    [Child("positionGoodsTime")] private readonly Countdown positionGoodsTime = null!;
    [Child("positionGoodsListBox/positionGoodsGridBox/positionGoodsList")] private readonly Grid<ItemGoods> positionGoodsList = null!;

    public void initData(proto_index_map_info position)
    {
        positionName.Text = position.map_name;
        positionGoodsTime.Write = seconds => $"{IncClass.secondToTime(seconds)}/{IncClass.secondToTime(position.goods_time)}";
        positionGoodsTime.For(position.goods_last_time);
        positionGoodsList.Fill(position.goods_list);
    }
}
