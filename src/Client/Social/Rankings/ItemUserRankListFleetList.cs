using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player's strongest fleet.</summary>
public sealed class ItemUserRankListFleetList : RankRow
{
    private const float CardScale = 0.6f;

    [Child("userBattlePoint")] private readonly Label userBattlePoint = null!;
    [Child("shipList")] private readonly Grid<ItemRigHero> shipList = null!;

    public void initData(proto_rank_info entry)
    {
        ShowPlayer(entry);
        userBattlePoint.Text = Figures.Whole(entry.power);
        shipList.Fill(entry.hero_list, (card, captain) =>
        {
            card.Node.Scale = new(CardScale);
            card.initData(captain);
            card.deleteAllOhterState();
        });
    }
}
