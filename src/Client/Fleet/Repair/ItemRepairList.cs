/*
 * Shows one damaged ship of the repair dock, either waiting or under repair. RepairWin calls
 * initData with the ship and then showBt, which picks the buttons once the free lines are known.
 * While a repair runs, the countdown drives ShowProgress on its ticks and End when it is over.
 * Begin and the finish button just send requests; the row changes when the dock fills it again or
 * the countdown ends.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A damaged ship in the dock: it waits for its repair, or its hull grows while the time runs.</summary>
public sealed class ItemRepairList : Component
{
    private const string RepairSound = "repairShip";

    [Child("rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("rigName")] private readonly Label rigName = null!;
    [Child("stateLab")] private readonly Label stateLab = null!;
    [Child("costMetal")] private readonly Price costMetal = null!;
    [Child("rigTime")] private readonly Countdown rigTime = null!;
    [Child("rigHpPro")] private readonly ProgressBar rigHpPro = null!;
    [Child("star")] private readonly Sprite star = null!;
    [Child("heroBg")] private readonly Sprite heroBg = null!;
    [Child("heroImg")] private readonly Sprite heroImg = null!;
    [Child("repairEffect")] private readonly FilmPlayer repairEffect = null!;
    [Child("repairBt")] private readonly Button repairBt = null!;
    [Child("repairWaitTip")] private readonly Node repairWaitTip = null!;
    [Child("repairingTip")] private readonly Node repairingTip = null!;
    [Child("repairingTip/finishBt")] private readonly Button finishBt = null!;
    [Child("repairingTip/finishBt/freeTip")] private readonly Node freeTip = null!;
    [Child("repairingTip/costItemNum")] private readonly Label costItemNum = null!;

    /// <summary>
    /// Set by initData, and needed by Begin and End, so the row must be filled before either can
    /// run.
    /// </summary>
    private RepairWin dock = null!;

    public proto_rig_info dataVo { get; private set; } = new();

    public long id => dataVo.user_rig_id;

    /// <summary>Its repair is running.</summary>
    public bool isRepair => Repair.is_repair && Node.Active;

    /// <summary>
    /// A ship without repair data gets an empty record, which is stored in the ship itself so that
    /// later reads meet the same object.
    /// </summary>
    private proto_rig_repair_info Repair => dataVo.repair_info ??= new();

    public void initData(proto_rig_info ship, RepairWin dock)
    {
        dataVo = ship;
        this.dock = dock;
        var goods = IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id);
        rigBigImg.PictureName = goods._bigPic;
        rigName.Text = goods._name;
        costMetal.Amount = Repair.need_metal;
        IncClass.setStarImg(star, ship.rig_rank);
        heroBg.Node.Active = heroImg.Node.Active = ship.hero_info is not null;
        if (ship.hero_info is { } captain)
        {
            heroBg.PictureName = $"HeroBg{captain.hero_rank}";
            heroImg.PictureName = captain.hero_pic;
        }

        stateLab.Text = ship.hero_info is null ? goods._rigTypeName : $"{goods._rigTypeName}  ·  {IncClass.getHeroName(ship.hero_info)}";
        // isRepair also asks whether the node is active, so the row must be switched on before
        // this point, or a running repair would be drawn as a waiting one.
        repairEffect.Node.Active = isRepair;
        if (isRepair)
        {
            repairEffect.Play("repairEffect", again: true);
            rigTime.For(Repair.rig_time);
        }
        else
        {
            // How long it would take.
            var label = rigTime.Node.Get<Label>()!;
            // No countdown is started for a waiting ship, so the text goes straight into the label
            // that the countdown otherwise uses.
            label.Text = IncClass.secondToTime(Repair.rig_need_time);
            label.TextColour = Colours.Muted;
            ShowHull(0);
        }
    }

    /// <param name="isNext">Its repair is the main action of the window.</param>
    public void showBt(bool isAutoRepair, bool isNext)
    {
        repairBt.Kind = isNext ? ButtonKind.Main : ButtonKind.Normal;
        // Three cases exclude each other: a running repair shows its progress box, a waiting ship
        // under automatic repair shows the waiting tip, and any other waiting ship shows the
        // repair button. The metal price stands in both waiting cases.
        repairingTip.Active = isRepair;
        costMetal.Node.Active = !isRepair;
        repairWaitTip.Active = !isRepair && isAutoRepair;
        repairBt.Node.Active = !isRepair && !isAutoRepair;
    }

    protected override void OnCreate()
    {
        rigTime.Tick = ShowProgress;
        rigTime.Ended = End;
        repairBt.Click = _ => Begin();
        finishBt.Click = _ => Net.send(new send_over_repair_rig { user_rig_id = id });
    }

    private void Begin()
    {
        // The sound plays before the checks, so it is heard even if no line is free or the metal
        // falls short.
        SoundAction.PlayUISound(RepairSound);
        if (!dock.HasFreeLine)
        {
            IncClass.tipTextWin(Say.RepairLinesBusy);
        }
        else if (IncClass.checkResources(0, Repair.need_metal, 0))
        {
            Net.send(new send_repair_rig { user_rig_id = id });
        }
    }

    private void ShowProgress(int secondsLeft)
    {
        // With 50 of 200 seconds left, 0.75 of the damage is gone. The cap at 1 keeps the share
        // from going below 0 when more time is left than the repair needs.
        ShowHull(1 - Math.Min(1, Ratio.Of(secondsLeft, Repair.rig_need_time)));
        // Below the free limit no kits are due; at the limit itself they still are. With a limit
        // of 300, 299 seconds cost nothing and 300 cost need_num.
        var kits = secondsLeft < Common.userVo.free_repair_time ? 0 : Repair.need_num;
        costItemNum.Text = Figures.Whole(kits);
        costItemNum.Node.Active = kits > 0;
        freeTip.Active = kits == 0;
        costItemNum.Colour = RepairWin.Kits < kits ? ColorType.RedColor : ColorType.NoColor;
    }

    /// <param name="repaired">The share of the damage that is gone.</param>
    private void ShowHull(float repaired)
    {
        var full = dataVo.base_info?.max_hp ?? 0;
        // A hull of 400 out of 1000 with half the damage gone shows 400 + 300 = 700. The cast
        // drops fractions, so a hull is not shown whole too early.
        var hull = dataVo.now_hp + (int)((full - dataVo.now_hp) * repaired);
        rigHpPro.Value = Ratio.Of(hull, full);
        rigHpPro.Text = Figures.OutOf(hull, full);
        // A destroyed ship is grey until its repair runs.
        rigBigImg.Colour = dataVo.is_kill && !isRepair ? ColorType.BigWhiteGrayColor : ColorType.NoColor;
    }

    private void End()
    {
        // Hide the row first: that makes isRepair false, so the count in showRepairNum already
        // sees this line as free. The other way round it would still count as busy.
        Node.Active = false;
        dock.showRepairNum();
    }
}
