/*
 * Draws the rows of the guard ship window: a team in the main list, a ship to repair, a ship to
 * upgrade, and a side to patrol. The rows send nothing to the server themselves; they run actions
 * that the window hands them, or expose buttons for it to bind. The first three draw their ship
 * cards through ItemManorArmyWinArmyList.Show. An upgrade row is filled by initData first and then
 * told by ShowMeans whether the money suffices.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A team of a planet's guard ships, with what it can be told.</summary>
public sealed class ItemManorArmyWinArmyList : Component
{
    private const float LockedAlpha = 0.4f;

    [Child("functionList/repairBt")] public readonly Button repairBt = null!;
    [Child("functionList/upgradeBt")] public readonly Button upgradeBt = null!;
    [Child("functionList/supportBt")] public readonly Button supportBt = null!;
    [Child("functionList/patrolBt")] public readonly Button patrolBt = null!;
    [Child("functionList/callBackBt")] public readonly Button callBackBt = null!;
    [Child("functionList")] private readonly Grid functionList = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("stateLab")] private readonly Label stateLab = null!;
    [Child("allPowerNumLab")] private readonly Label allPowerNumLab = null!;
    [Child("shipList/ship{1..5}")] private readonly ItemRigHero[] rigItemVos = null!;

    public void initData(proto_rig_info[] rigVos, int number)
    {
        // The first ship speaks for the whole team, so the array must not be empty. A ship without
        // planet info counts as state 0, which is idle.
        var state = rigVos[0].rig_planet_info?.team_state ?? 0;
        var isRepair = rigVos.Any(ship => ship.repair_info is { is_repair: true });
        nameLab.Text = IncClass.stringFormat(Game.WordsOf("@Fleet {0}"), number);
        stateLab.Text = isRepair ? IncClass.Inter(Say.UnderRepair) : IncClass.getTeamState(state);
        // Summed as long, so that the total may pass the range of an int.
        allPowerNumLab.Text = Figures.Whole(rigVos.Sum(ship => (long)ship.power));
        // One damaged ship is enough to enable it. Without base_info the comparison is with null
        // and gives false, so that ship does not count as damaged.
        repairBt.Disabled = !rigVos.Any(ship => ship.now_hp < ship.base_info?.max_hp);
        // These need an idle team, and a single ship under repair holds back all the others.
        upgradeBt.Disabled = supportBt.Disabled = patrolBt.Disabled = state != 0 || isRepair;
        patrolBt.Node.Active = state != ArmyState.ManorPatrol;
        callBackBt.Node.Active = state == ArmyState.ManorPatrol;
        // A locked feature only fades its button. The press still arrives, and the window answers
        // it with the unlock tip.
        supportBt.Node.Alpha = IncClass.isOpen(FunId.isOpenManorSupport) ? 1 : LockedAlpha;
        patrolBt.Node.Alpha = IncClass.isOpen(FunId.isOpenManorPatrol) ? 1 : LockedAlpha;
        // Just one of patrolBt and callBackBt is active, so the list is laid out again after they
        // are switched.
        functionList.Relay();
        foreach (var (place, card) in rigItemVos.Index())
        {
            // The last team may be short: with three ships, places 0 to 2 are filled and the other
            // cards are hidden.
            card.Node.Active = place < rigVos.Length;
            if (card.Node.Active)
            {
                Show(card, rigVos[place]);
            }
        }
    }

    internal static void Show(ItemRigHero card, proto_rig_info ship)
    {
        card.initData(ship);
        card.deleteHero();
    }
}

/// <summary>A guard ship's hull, and its repair.</summary>
public sealed class ItemManorArmyWinRepairList : Component
{
    [Child("repairBt")] public readonly Button repairBt = null!;
    [Child("repairBt/needNumLab")] private readonly Price needNumLab = null!;
    [Child("itemRigHero")] private readonly ItemRigHero itemRigHero = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("typeLab")] private readonly Label typeLab = null!;
    [Child("barImg")] private readonly ProgressBar barImg = null!;
    [Child("timeLab")] private readonly Countdown timeLab = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;

    /// <param name="repairEnd">On the server's clock.</param>
    public void initData(proto_rig_info ship, int repairEnd, Action startRepair)
    {
        // The ship must have repair_info; the window leaves out those without it. A missing
        // base_info gives a maximum of 0.
        var (repair, hull) = (ship.repair_info!, Ratio.Of(ship.now_hp, ship.base_info?.max_hp ?? 0));
        // The name and type below are read from the card, so the card has to be drawn first.
        ItemManorArmyWinArmyList.Show(itemRigHero, ship);
        nameLab.Text = itemRigHero.rigGoodsVo._name;
        typeLab.Text = itemRigHero.rigGoodsVo._rigTypeName;
        // This is where the bar starts; during a repair, Tick fills the rest as time passes. With
        // a hull of 0.4 and 50 of 100 seconds left, it shows 1 - 0.6 * 0.5 = 0.7.
        barImg.Value = hull;
        needNumLab.Amount = repair.need_metal;
        repairBt.Click = _ => startRepair();
        var state = ship.rig_planet_info?.team_state ?? 0;
        repairBt.Node.Active = hull < 1 && !repair.is_repair && state == 0;
        // The first match wins: repair, then a whole hull, then what the team is doing. An idle
        // damaged ship gets no text, as it has the button instead.
        tipsLab.Text = repair.is_repair ? IncClass.Inter(Say.UnderRepair)
            : hull == 1 ? Game.WordsOf("@Undamaged")
            : state == 0 ? "" : IncClass.getTeamState(state);

        // The row may have counted for another ship.
        timeLab.Tick = left => barImg.Value = 1 - ((1 - hull) * Ratio.Of(left, repair.rig_need_time));
        timeLab.Until(repair.is_repair ? repairEnd : 0);
        // This label sits on the countdown's own node, so the text must be set after Until.
        if (!repair.is_repair && hull < 1)
        {
            timeLab.Node.Get<Label>()!.Text = IncClass.Inter(Say.GuardRepairTakes, IncClass.secondToTime(repair.rig_need_time));
        }
    }
}

/// <summary>A guard ship as it is, and as it would be one rank higher.</summary>
public sealed class ItemManorArmyWinUpgradeList : Component
{
    [Child("upgradeBt")] public readonly Button upgradeBt = null!;
    [Child("upgradeBt/needNumLab")] private readonly Label needNumLab = null!;
    [Child("itemRigHero1")] private readonly ItemRigHero itemRigHero1 = null!;
    [Child("nextBox/itemRigHero2")] private readonly ItemRigHero itemRigHero2 = null!;
    [Child("nextBox")] private readonly Node nextBox = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("typeLab")] private readonly Label typeLab = null!;
    [Child("maxTipsLab")] private readonly Node maxTipsLab = null!;

    public proto_rig_info dataVo { get; private set; } = new();

    public void initData(proto_rig_info ship, Action sendRigUp)
    {
        dataVo = ship;
        ItemManorArmyWinArmyList.Show(itemRigHero1, ship);
        nameLab.Text = itemRigHero1.rigGoodsVo._name;
        typeLab.Text = itemRigHero1.rigGoodsVo._rigTypeName;
        needNumLab.Text = Figures.Whole(ship.need_league_money);
        upgradeBt.Click = _ => sendRigUp();
        // A missing next_base_info compares as false, just like a power of 0: the button and the
        // preview go, and the tip for the highest rank shows.
        nextBox.Active = upgradeBt.Node.Active = ship.next_base_info?.power > 0;
        maxTipsLab.Active = !nextBox.Active;
        if (ship.next_base_info is { } next)
        {
            // A record made up for the preview: a ship of rank 3 appears with rank 4, the next
            // values and a full hull. If the table has no row for that rank, the present rig_id is
            // kept.
            ItemManorArmyWinArmyList.Show(itemRigHero2, new()
            {
                rig_id = rig_config.Of(ship.rig_sort_id, ship.rig_rank + 1)?.Id ?? ship.rig_id, rig_rank = (sbyte)(ship.rig_rank + 1),
                power = next.power, base_info = next, now_hp = next.max_hp,
            });
        }
    }

    /// <summary>
    /// The exact price is enough: with a price of 500, having 500 enables the button, while 499
    /// disables it and turns the number red.
    /// </summary>
    public void ShowMeans(int money)
    {
        upgradeBt.Disabled = money < dataVo.need_league_money;
        needNumLab.Colour = upgradeBt.Disabled ? ColorType.RedColor : ColorType.NoColor;
    }
}

/// <summary>A side of the planet, on which one team can patrol.</summary>
public sealed class ItemManorArmyWinPatrolList : Component
{
    [Child("stateLab1")] private readonly Node stateLab1 = null!;
    [Child("stateLab2")] private readonly Node stateLab2 = null!;
    [Child("patrolBt")] private readonly Button patrolBt = null!;

    /// <summary>
    /// Each part is set for both cases, because the same rows are filled again whenever the box
    /// opens.
    /// </summary>
    public void initData(bool isTaken, Action sendPatrol)
    {
        stateLab1.Active = !isTaken;
        stateLab2.Active = isTaken;
        patrolBt.Disabled = isTaken;
        patrolBt.Text = IncClass.Inter(isTaken ? Say.DirectionTakenMark : Say.Patrol);
        patrolBt.Click = _ => sendPatrol();
    }
}
