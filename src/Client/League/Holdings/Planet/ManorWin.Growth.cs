/*
 * Draws the planet's level, experience and stored wages, and sends the player's orders to collect
 * wages or use seeds. BindGrowth ties the buttons once, when the window is created; ShowGrowth
 * runs with each redraw and reads the current record. Orders change nothing in nowVo: new figures
 * appear when the server sends a new record.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A planet's level, the seeds that raise it, and what it yields.</summary>
public sealed partial class ManorWin
{
    private const string UseBox = Box + "/useBox";

    [Child(Facts + "lvBox/numLab")] private readonly Label lvLab = null!;
    [Child(Facts + "expBox/numLab")] private readonly Label expLab = null!;
    [Child(Facts + "expBox/addBt")] private readonly Button useMonorExpBt = null!;
    [Child(Box + "/starBox/metalBox")] private readonly WageBox metalBox = null!;
    [Child(Box + "/starBox/particleBox")] private readonly WageBox particleBox = null!;
    [Child(UseBox)] private readonly Node useBox = null!;
    [Child(UseBox + "/itemGoods")] private readonly ItemGoods itemGoods = null!;
    [Child(UseBox + "/nameLab")] private readonly Label seedNameLab = null!;
    [Child(UseBox + "/infoListBox/infoGridBox/goodsInfo")] private readonly Label goodsInfo = null!;
    [Child(UseBox + "/useNum")] private readonly Counter useNum = null!;
    [Child(UseBox + "/useBt")] private readonly Button useBt = null!;
    [Child(UseBox + "/maxBt")] private readonly Button maxBt = null!;

    /// <summary>At the top level there is none.</summary>
    internal static string ExperienceOf(proto_planet_info record) =>
        CanRise(record) ? Figures.OutOf(record.now_exp, record.max_exp) : "–";

    /// <summary>
    /// Looks for a row of the next level: if the table ends at level 10, a planet of level 9 can
    /// rise and one of level 10 cannot.
    /// </summary>
    private static bool CanRise(proto_planet_info record) => planet_shop_up_config.GetList().Any(row => row.Lv == record.star_lv + 1);

    private void BindGrowth()
    {
        // The store's capacity is read at the click, not here, so a store enlarged meanwhile
        // counts.
        metalBox.Click = () => PickUp(
            metalBox, GoodsSort.Metal, SoundName.PickMetal, Common.userVo.metal_max, Say.MetalStoreTooSmall, BuildId.MetalWarehouse);
        particleBox.Click = () => PickUp(
            particleBox, GoodsSort.Particle, SoundName.PickParticle, Common.userVo.particle_max, Say.ParticleStoreTooSmall,
            BuildId.ParticleWarehouse);
        useMonorExpBt.Click = _ => showUseBox();
        useBt.Click = _ => sendUseItem(useNum.Value);
        // Ignores the number chosen in the counter and sends its upper limit.
        maxBt.Click = _ => sendUseItem(useNum.Most);
    }

    private void ShowGrowth(proto_planet_info record)
    {
        lvLab.Text = $"Lv.{record.star_lv}";
        expLab.Text = ExperienceOf(record);
        // Using seeds takes the same right as appointing a lord, and the player's league must hold
        // the planet.
        useMonorExpBt.Node.Active = CanRise(record) && IsOwn && May(AppointRight);
        // Anyone but the lord gets 0. SumOf adds up all entries of the sort and caps the sum at
        // the largest int.
        metalBox.Show(IsLord ? SumOf(record.goods_list_wage, GoodsSort.Metal) : 0);
        particleBox.Show(IsLord ? SumOf(record.goods_list_wage, GoodsSort.Particle) : 0);
    }

    /// <summary>What the city's store could not hold even when empty stays on the planet.</summary>
    private void PickUp(WageBox box, sbyte sort, string sound, int room, int question, short store)
    {
        SoundAction.PlayUISound(sound);
        // Compares with the whole capacity, not the free space: with room for 5000, a wage of 5000
        // is requested, while 5001 leads to the question about upgrading.
        if (room >= SumOf(nowVo!.goods_list_wage, sort))
        {
            Net.send(new send_receive_planet_day { planet_id = nowVo.id, goods_sort_id = sort });
            // Emptied without waiting for the answer; the next ShowGrowth draws the real sum
            // again.
            box.Show(0);
            return;
        }

        IncClass.confirmWin(IncClass.Inter(question), "@Upgrade", _ =>
        {
            // These windows close first, so that the city view with the store is not left behind
            // them.
            Windows.Close(WinName.ManorWin, WinName.LeagueWin, WinName.CivilizationMapWin);
            IncClass.gotoBuildUp(store);
        });
    }

    /// <summary>
    /// The stock is read at each opening and limits the counter. With no seeds both buttons are
    /// disabled, so no order for 0 goes out.
    /// </summary>
    private void showUseBox()
    {
        var seeds = IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.ManorExp);
        useBox.Active = true;
        itemGoods.initData(seeds);
        seedNameLab.Text = seeds._name;
        goodsInfo.Text = seeds._info;
        useNum.Reset(seeds._nowNum);
        useBt.Disabled = maxBt.Disabled = seeds._nowNum < 1;
    }

    private void sendUseItem(int num)
    {
        Net.send(new send_planet_use_item { planet_id = nowVo!.id, num = num });
        useBox.Active = false;
    }
}
