/*
 * Takes the player from fragments to a treasure. Two fields decide what shows: isSearching while a
 * detector is at work, and nowTreasureVo once a treasure is known; refreshData paints the box from
 * these and from the goods owned. A search runs from useTreasure over a timer to useTimer, which
 * spends the detector and asks for the treasures. StarExplorationWin hands the reply to
 * getTreasureList, which ends the search.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Four fragments make a detector, the detector finds a treasure, and a fleet is sent for it.</summary>
public sealed class RuinsBox : Component
{
    private const double SearchSeconds = 5;

    [Child("itemGoods{1..4}")] private readonly ItemGoods[] fragments = null!;
    [Child("itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child("fusionBt")] private readonly Button fusionBt = null!;
    [Child("detectorBox/detectorImg")] private readonly Sprite detectorImg = null!;
    [Child("detectorBox/effect")] private readonly FilmPlayer effect = null!;
    [Child("detectorBox/treasureLab")] private readonly Label treasureLab = null!;
    [Child("detectorBox/numLab")] private readonly Label numLab = null!;
    [Child("detectorBox/useBt")] private readonly Button useBt = null!;
    [Child("detectorBox/foundBox")] private readonly Node foundBox = null!;
    [Child("detectorBox/foundBox/cancelBt")] private readonly Button cancelBt = null!;
    [Child("detectorBox/foundBox/goBt")] private readonly Button goBt = null!;

    private proto_area_x_y_info? nowTreasureVo;
    private bool isSearching;

    public void refreshData()
    {
        foreach (var (index, cell) in fragments.Index())
        {
            // The index runs from 0 to 3, so the ids of the four fragments must follow one another
            // in the order of the cells.
            var fragment = IncClass.getGoodsVo(GoodsSort.Item, (short)(GoodsIdEum.TreasureFragmentsA + index));
            fragment._needNum = 1;
            cell.initData(fragment);
        }

        var detector = IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.Treasure);
        itemGoods.initData(detector);
        itemGoods.hideNum();
        // Fusion takes one of each fragment, so a single empty cell blocks it. This reads the
        // cells' goodsVo, so the loop above has to fill them first.
        fusionBt.Disabled = Array.Exists(fragments, cell => cell.goodsVo._nowNum < 1);
        numLab.Text = Figures.Whole(detector._nowNum);
        useBt.Disabled = detector._nowNum < 1 || isSearching;
        useBt.Node.Active = nowTreasureVo is null;
        foundBox.Active = nowTreasureVo is not null;
        effect.Node.Active = isSearching;
        detectorImg.PictureName = nowTreasureVo is null ? detector._icon : "Item_Chest_5";
        treasureLab.Text = nowTreasureVo is { } found
            ? IncClass.Inter(Say.TreasureFoundAt, IncClass.getPointName(found.map_area_id, found.x, found.y))
            : Game.WordsOf(isSearching ? "@Searching…" : "@Each detector finds one treasure. A fleet must fetch it.");
    }

    public void getTreasureList(List<proto_area_x_y_info> treasures)
    {
        // A list can also come in mid-search, for instance when the ruins tab is chosen again.
        // While useTimer is still pending, the search goes on; once it has run, the next list ends
        // the search.
        isSearching &= IsPending(useTimer);
        // Of several treasures the last one is shown. An empty list gives null, which brings the
        // detector back.
        nowTreasureVo = treasures.LastOrDefault();
        refreshData();
    }

    protected override void OnCreate()
    {
        fusionBt.Click = _ => Net.send(new send_compose_goods { fusion_id = Recipe.Detector });
        useBt.Click = _ => useTreasure();
        // The treasure can't be null here, because this button lies in foundBox, which is active
        // only while there is one.
        goBt.Click = _ => gotoTreasure(nowTreasureVo!);
        cancelBt.Click = _ =>
        {
            Net.send(send_map_treasure_give_up.Id);
            // An empty list clears the treasure at once, without waiting for the server's answer.
            getTreasureList([]);
        };
    }

    private static void gotoTreasure(proto_area_x_y_info treasure)
    {
        StarExplorationWin.Instance?.closeWin();
        WarWin.Open(new(BattleType.AttackLocation, IncClass.Inter(Say.Treasure))
        {
            Place = new(treasure.x, treasure.y), Area = treasure.map_area_id, Subject = treasure.id,
        });
    }

    private void useTreasure()
    {
        // Set before refreshData, which then disables the use button, so that a second click can't
        // start another search, and makes the effect's node active.
        isSearching = true;
        refreshData();
        SoundAction.PlayUISound(SoundName.Radar);
        effect.Play("ScenRadar");
        Later(SearchSeconds, useTimer);
    }

    /// <summary>The search ends with the list, whether the detector has found something or was refused.</summary>
    private void useTimer()
    {
        // The order matters: a list asked for before the detector is used would not hold what it
        // finds.
        Net.send(new send_use_goods { goods_id = GoodsIdEum.Treasure, num = 1 });
        Net.send(send_get_map_treasure_info.Id);
    }
}
