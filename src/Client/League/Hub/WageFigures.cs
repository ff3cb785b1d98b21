/*
 * Adds up a goods list by sort and writes the metal, particle and game money totals to three
 * labels; goods of other sorts are left out.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The part "wages": what a list of goods holds of the three resources.</summary>
public sealed class WageFigures : Component
{
    [Child("metalNumLab")] private readonly Label metalNumLab = null!;
    [Child("particleNumLab")] private readonly Label particleNumLab = null!;
    [Child("gameMoneyNumLab")] private readonly Label gameMoneyNumLab = null!;

    public void Show(List<proto_goods_info> wages)
    {
        // Adding in long keeps two amounts of 1,500,000,000 from overflowing an int.
        string Sum(sbyte sort) => Figures.Whole(wages.Where(goods => goods.goods_sort_id == sort).Sum(goods => (long)goods.num));
        metalNumLab.Text = Sum(GoodsSort.Metal);
        particleNumLab.Text = Sum(GoodsSort.Particle);
        gameMoneyNumLab.Text = Sum(GoodsSort.GameMoney);
    }
}
