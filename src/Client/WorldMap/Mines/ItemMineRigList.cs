/*
 * Shows one ship of the fleet that the player looks into: its commander, name, fire, fighters and
 * hull. MineWin calls initData for each row when the team list arrives.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A ship of a fleet at a field.</summary>
public sealed class ItemMineRigList : Component
{
    [Child("itemRigHero")] private readonly ItemRigHero itemRigHero = null!;
    [Child("armyName")] private readonly Label armyName = null!;
    [Child("atkNum")] private readonly Label atkNum = null!;
    [Child("armyNum")] private readonly Label armyNum = null!;
    [Child("hpPro")] private readonly ProgressBar hpPro = null!;
    [Child("hpPro/hpNum")] private readonly Label hpNum = null!;

    public void initData(proto_hero_info captain)
    {
        itemRigHero.initData(captain);
        itemRigHero.deleteAllState();
        // Without a ship or its base_info the texts and the bar below stay as they were.
        if (captain.user_rig_info is { base_info: { } numbers } ship)
        {
            // The name is read from itemRigHero, so its initData has to run first.
            armyName.Text = itemRigHero.rigGoodsVo._name;
            atkNum.Text = IncClass.Inter(Say.TargetAttack, string.Create(Figures.Signs, $"{numbers.fire:0.0}/s"));
            armyNum.Text = numbers.army_num > 0 ? IncClass.Inter(Say.CarrierFighters, numbers.army_num) : "";
            hpNum.Text = Figures.OutOf(ship.now_hp, numbers.max_hp);
            hpPro.Value = Ratio.Of(ship.now_hp, numbers.max_hp);
        }
    }
}
