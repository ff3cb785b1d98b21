/*
 * Lays out the goods of a draw as cards and lets the player turn them over. Deal makes a card per
 * prize; Open and OpenAll turn them, and once none is face down EndDeal trades the open-all button
 * for those that take the cards away or draw again. deleteVos holds the cards on the table, and
 * CloseDeal clears it before each deal and when the window closes.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The drawn goods are dealt face down, and turned over one by one or all at once.</summary>
public sealed partial class BoxWin
{
    private const double DealSeconds = 0.5;
    private const float LoneCardScale = 1.72f;

    private readonly List<ItemBoxWinMiniBox> deleteVos = [];

    [Child("AnchorCenter/cardBox")] private readonly Node cardBox = null!;
    [Child("AnchorCenter/cardBox/prizeBox")] private readonly Node prizeBox = null!;
    [Child("AnchorCenter/cardBox/miniBox{0..10}")] private readonly Node[] miniBoxes = null!;
    [Child("AnchorCenter/cardBox/pickCardBt")] private readonly Button pickCardBt = null!;
    [Child("AnchorCenter/cardBox/openAllBt")] private readonly Button openAllBt = null!;
    [Child("AnchorCenter/cardBox/againBt")] private readonly Button againBt = null!;
    [Child("AnchorCenter/cardBox/againBt/btLab")] private readonly Label againLab = null!;
    [Child("AnchorCenter/cardBox/againBt/labList/priceNumLab")] private readonly Price againPrice = null!;
    [Child("AnchorCenter/cardBox/againBt/labList/boxNumLab")] private readonly Label againBoxNumLab = null!;

    private void Deal(List<Goods> prizes)
    {
        SoundAction.PlayUISound(SoundName.OpenCardBox);
        CloseDeal();
        cardBox.Active = openAllBt.Node.Active = true;
        foreach (var (place, goods) in prizes.Index())
        {
            var card = Stage.Layouts.Create<ItemBoxWinMiniBox>(cardBox);
            card.initData(goods);
            card.Node.GetOrAdd<TouchArea>().Click = _ => Open(card);
            card.Node.Position = Vector2.Zero;
            // A lone card goes to place 0 and ten go to places 1 to 10; any beyond that share the
            // last.
            card.Node.MoveTo(miniBoxes[prizes.Count == 1 ? 0 : Math.Min(place + 1, SupplyDraw.Many)].Position, DealSeconds, Ease.QuartOut);
            deleteVos.Add(card);
        }

        // A single card leaves nothing to choose, so it is enlarged and turned at once; Open then
        // finds the whole deal face up and ends it.
        if (deleteVos is [var only])
        {
            only.Node.Scale = new(0.3f);
            only.Node.ScaleTo(LoneCardScale, DealSeconds, Ease.QuartOut);
            prizeBox.Active = true;
            prizeBox.Find<PrizeLight>("lightBox")!.Dye(prizes[0]);
            Open(only);
        }
    }

    private void Open(ItemBoxWinMiniBox card)
    {
        // A second click on an open card must not turn it or end the deal again.
        if (card.IsOpen)
        {
            return;
        }

        card.openCard();
        if (deleteVos.TrueForAll(one => one.IsOpen))
        {
            EndDeal();
        }
    }

    private void OpenAll()
    {
        // Turns the cards directly and not through Open, whose check would call EndDeal as well.
        deleteVos.FindAll(card => !card.IsOpen).ForEach(card => card.openCard());
        EndDeal();
    }

    private void EndDeal()
    {
        openAllBt.Node.Active = false;
        pickCardBt.Node.Active = true;
        againBt.Node.Active = true;
        againLab.Text = IncClass.Inter(openBoxNum == 1 ? Say.DrawOneMore : Say.DrawTenMore);
        // Recounts the owned cards and with them the price of another draw.
        refreshData();
    }

    /// <summary>What is still face down flies in like other gains, so that the player learns of it.</summary>
    private void CloseDeal()
    {
        Main.Instance.getGoodsMovieList.AddRange(deleteVos.Where(card => !card.IsOpen).Select(card => card.goodsVo));
        deleteVos.ForEach(card => card.Node.DestroyNow());
        // Left in the list, the destroyed cards would be counted in the next deal.
        deleteVos.Clear();
        prizeBox.Active = cardBox.Active = openAllBt.Node.Active = pickCardBt.Node.Active = againBt.Node.Active = false;
    }
}
