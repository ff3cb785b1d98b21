/*
 * Handles dismantling from the question to the collected goods. showDestroyBox checks the
 * conditions and resets the box, sendDestroyRig asks again where needed, and doDestroyRig sends
 * the request. The reply reaches destroyRig, which stores the ship and multiplier and starts the
 * moving light, or collects at once if the box was closed. hideDestroyBox is the single place
 * where the goods are handed over and the ship's row is removed.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// Dismantling: what the ship returns, and the light that runs over five multipliers and stops on the one that was drawn.
/// </summary>
public sealed partial class StrengthenWin
{
    private const string Dismantle = "AnchorCenter/destroyBox";

    [Child($"{Info}/destroyBt")] private readonly Button openDestroyBt = null!;
    [Child(Dismantle)] private readonly Node destroyBox = null!;
    [Child($"{Dismantle}/closeBt")] private readonly Button destroyCloseBt = null!;
    [Child($"{Dismantle}/destroyBt")] private readonly Button destroyBt = null!;
    [Child($"{Dismantle}/cancelBt")] private readonly Button cancelBt = null!;
    [Child($"{Dismantle}/getBt")] private readonly Button getBt = null!;
    [Child($"{Dismantle}/destroyInfo")] private readonly Label destroyInfo = null!;
    [Child($"{Dismantle}/tipsLab")] private readonly Node tipsLab = null!;
    [Child($"{Dismantle}/destroyLab")] private readonly Node destroyLab = null!;
    [Child($"{Dismantle}/successTipsLab")] private readonly Label successTipsLab = null!;
    [Child($"{Dismantle}/destroyGridBox/destroyList")] private readonly Grid<ItemGoods> destroyList = null!;
    [Child(Dismantle + "/numBt{1..5}/chooseImg")] private readonly Node[] lights = null!;

    /// <summary>The ship that is gone and whose returns have not been shown yet; 0 for none.</summary>
    private long _destroyRigId;
    /// <summary>
    /// Set from the reply before any returns are worked out; ReturnsOf multiplies by it.
    /// </summary>
    private int _destroyNum = 1;
    private Routine? lottery;

    private void BindDismantling()
    {
        openDestroyBt.Click = showDestroyBox;
        destroyBt.Click = sendDestroyRig;
        destroyCloseBt.Click = cancelBt.Click = getBt.Click = hideDestroyBox;
    }

    private void showDestroyBox(Node go)
    {
        var rig = nowRigItem!;
        if (!IncClass.tipUnlockFun(FunId.isOpenDestroyRig))
        {
            return;
        }

        // The first reason that applies is reported, a busy captain before a protected kind of
        // ship; 0 lets the player go on.
        var refusal = rig.dataVo.hero_info is { state: not HeroState.Free } ? Say.ShipsCaptainBusy
            : rig_sort_config.GetObj(rig.dataVo.rig_sort_id).IsSpecialLimit ? Say.ShipTooPrecious
            : 0;
        if (!IncClass.getBackResult(refusal))
        {
            return;
        }

        IncClass.tipWin(Say.AboutDismantling);
        destroyBox.Active = tipsLab.Active = true;
        // The box is reused, so whatever an earlier dismantling left visible is cleared before it
        // is shown.
        getBt.Node.Active = successTipsLab.Node.Active = destroyLab.Active = false;
        ShowAnswers(true);
        Light(0);
        destroyInfo.Text = IncClass.Inter(Say.AskDismantleShip, rig._rigName);
        destroyList.Reset();
        // These are the plain amounts; the multiplied ones replace them once the light stops.
        destroyList.Fill(rig._getGoodsList);
    }

    private void ShowAnswers(bool areShown) => destroyBt.Node.Active = cancelBt.Node.Active = areShown;

    /// <param name="multiplier">0 for none.</param>
    private void Light(int multiplier)
    {
        foreach (var (index, light) in lights.Index())
        {
            light.Active = index + 1 == multiplier;
        }
    }

    /// <summary>A ship with stars is asked about twice.</summary>
    private void sendDestroyRig(Node go)
    {
        var rig = nowRigItem!;
        // Ranks 0 and 1 go straight to the request, while rank 2 and above need a confirmation.
        if (rig._rank < 2)
        {
            doDestroyRig(rig);
        }
        else
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskDismantleShip, rig._rigName), Deed.Loss("@Dismantle"), _ => doDestroyRig(rig));
        }
    }

    private void doDestroyRig(ItemRigStrengthenList rig)
    {
        Net.send(new send_rig_cabin_ui_out { user_rig_id = rig._id });
        // With both answers hidden the request cannot be sent twice; a refusal brings them back.
        ShowAnswers(false);
    }

    private void destroyRig(recv_rig_cabin_ui_out reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            ShowAnswers(true);
            return;
        }

        // Stored before the box is checked, because hideDestroyBox finds the ship by this number.
        _destroyRigId = reply.user_rig_id;
        _destroyNum = reply.dou_num;
        if (destroyBox.Active)
        {
            destroyMovie();
        }
        else
        {
            // The box was closed while the reply was under way, so the goods are collected without
            // the show.
            hideDestroyBox(Node);
        }
    }

    private void destroyMovie()
    {
        destroyLab.Active = true;
        tipsLab.Active = false;
        // Two routines would move the same lights against each other.
        lottery?.Stop();
        lottery = Run(destroyMovieTimer());
    }

    private IEnumerator<Wait> destroyMovieTimer()
    {
        const int FastSteps = 20, SlowSteps = 29, FirstStop = 13;
        const double FastSeconds = 0.05, Slowing = 0.01;
        // The light takes 20 steps of 0.05 seconds, then each step lasts 0.01 longer. From step
        // 33, counted from 0, it may stop: steps 33 to 37 light 4, 5, 1, 2 and 3, so each
        // multiplier from 1 to 5 is met once. A drawn 3 stops at step 37, after a wait of 0.23
        // seconds.
        for (var _movieNum = 0; _movieNum < FastSteps + SlowSteps; _movieNum++)
        {
            var (multiplier, slowStep) = ((_movieNum % lights.Length) + 1, _movieNum - FastSteps);
            Light(multiplier);
            SoundAction.PlayUISound(SoundName.AutoShopGoods);
            yield return Wait.Seconds(FastSeconds + (Slowing * Math.Max(0, slowStep + 1)));
            if (slowStep >= FirstStop && multiplier == _destroyNum)
            {
                getBt.Node.Active = true;
                successTipsLab.Node.Active = true;
                destroyLab.Active = false;
                destroyInfo.Text = IncClass.Inter(Say.ShipTakenApart, nowRigItem!._rigName);
                successTipsLab.Text = IncClass.Inter(Say.DismantlingReturnsTimes, _destroyNum);
                destroyList.Fill(ReturnsOf(nowRigItem!));
                SoundAction.PlayUISound(_destroyNum > 1 ? SoundName.SR_Sound1 : SoundName.SR_Sound2);
                yield break;
            }
        }
    }

    private List<Goods> ReturnsOf(ItemRigStrengthenList rig)
    {
        var returns = rig._getGoodsList.ConvertAll(IncClass.getGoodsVo);
        // Multiplies the converted goods, not the entries of the ship's record: 200 with a
        // multiplier of 3 becomes 600. The display and the collection each call this with the same
        // multiplier.
        returns.ForEach(goods => goods._num *= _destroyNum);
        return returns;
    }

    /// <summary>After a dismantling, every way out collects.</summary>
    private void hideDestroyBox(Node go)
    {
        destroyBox.Active = false;
        // Closing during the show ends it, and the goods are still collected below.
        lottery?.Stop();
        // Before a successful reply the number is 0 and no ship is found, so closing or cancelling
        // only hides the box.
        if (rigItemVos.Find(row => row._id == _destroyRigId) is { } gone)
        {
            Main.Instance.getGoodsMovieList.AddRange(ReturnsOf(gone));
            // The row leaves the list before its node is destroyed, so that the sorting afterwards
            // does not meet it.
            rigItemVos.Remove(gone);
            hideStrengthenBox();
            gone.Node.DestroyNow();
            sortRigList();
        }

        // Cleared so that closing the box again cannot collect a second time.
        _destroyRigId = 0;
    }
}
