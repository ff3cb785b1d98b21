/*
 * Shows a ranked player at once and the ships of the fleet a little later. initData fills the
 * texts and then schedules ShowShips, with a delay that grows with the rank, so the rows fill
 * their grids one after another.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A player's strongest fleet.</summary>
public sealed class ItemUserRankListFleetList : RankRow
{
    private const float CardScale = 0.6f;
    /// <summary>
    /// Rank 1 waits 0 seconds and rank 11 waits (11 - 1) * 0.02 = 0.2 seconds.
    /// </summary>
    private const double SecondsBetweenRows = 0.02;

    [Child("userBattlePoint")] private readonly Label userBattlePoint = null!;
    [Child("shipList")] private readonly Grid<ItemRigHero> shipList = null!;

    public void initData(proto_rank_info entry)
    {
        ShowPlayer(entry);
        ShowGround(entry.rank);
        userBattlePoint.Text = Figures.Whole(entry.power);

        // The cards of all rows at once would hold up the window's opening.
        Later((entry.rank - 1) * SecondsBetweenRows, () => ShowShips(entry.hero_list));
    }

    private void ShowShips(List<proto_hero_info> captains) => shipList.Fill(captains, (card, captain) =>
    {
        card.Node.Scale = new(CardScale);
        card.initData(captain);
        // Comes after initData, so that it works on the card as filled for this captain.
        card.deleteAllOhterState();
    }, captain => captain.user_hero_id);
}
