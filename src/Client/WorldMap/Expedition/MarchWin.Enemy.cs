/*
 * Fills the box that tells who holds a clicked town, and leads from there into battle. A click on
 * a town remembers it in nowMarchItem, which openWarWin later reads for the position and the
 * enemy's power. While battleId, set by the server's state, is above 0, a click asks whether to go
 * to that battle instead.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Who holds a town, and the way into the battle for it.</summary>
public sealed partial class MarchWin
{
    [Child("enemyBox")] private readonly Node enemyBox = null!;
    [Child("enemyBox/townNum")] private readonly Label townNum = null!;
    [Child("enemyBox/userHead")] private readonly Sprite userHead = null!;
    [Child("enemyBox/userNameLab")] private readonly Label userNameLab = null!;
    [Child("enemyBox/userLv")] private readonly Label userLv = null!;
    [Child("enemyBox/powerLab")] private readonly Label powerLab = null!;
    [Child("enemyBox/itemMarchWinEnemyList{1..5}")] private readonly ItemRigHero[] enemies = null!;
    [Child("enemyBox/goodsList")] private readonly Grid<ItemGoods> goodsList = null!;
    [Child("enemyBox/chooseAutoBt")] private readonly Button chooseAutoBt = null!;
    [Child("enemyBox/warBt")] private readonly Button warBt = null!;

    /// <summary>
    /// Null until a town has been shown; openWarWin relies on showEnemyBox having set it.
    /// </summary>
    private ItemMarchList? nowMarchItem;

    private void BindEnemyBox()
    {
        Array.ForEach(towns, town => town.townBt.Click = _ => showEnemyBox(town));
        warBt.Click = _ => openWarWin();
        chooseAutoBt.Click = _ => chooseAutoBattle();
        ShowAuto();
    }

    private void showEnemyBox(ItemMarchList town)
    {
        if (battleId > 0)
        {
            // IsMoot reads the field each time it is called, so it sees a battleId that a newer
            // state has set back to 0 while the question is open.
            IncClass.confirmWin(IncClass.Inter(Say.AskGoToBattleHere), "@To battle", _ => goBattle()).IsMoot = () => battleId == 0;
            return;
        }

        var (data, ships) = (town.dataVo, town.dataVo.rig_list);
        nowMarchItem = town;
        enemyBox.Active = true;
        townNum.Text = IncClass.Inter(Say.Town, town.position);
        userHead.PictureName = data.pic;
        userNameLab.Text = data.name;
        Faces.Remember(data.name, data.pic);
        userLv.Text = $"Lv.{data.lv}";
        powerLab.Text = Figures.Whole(PowerOf(town));
        goodsList.Fill(data.goods_list, ShowReward);
        // With five cards, three ships leave the last two cards cleared, while seven ships put the
        // first four on their own cards and the seventh on the last. The count is checked first,
        // so the last ship is read only from a list of at least five.
        foreach (var (place, card) in enemies.Index())
        {
            if (place >= ships.Count)
            {
                card.clearData();
            }
            else
            {
                // Of more ships than there are cards, the last card shows the last.
                card.initData(place == enemies.Length - 1 ? ships[^1] : ships[place]);
            }
        }
    }

    private void openWarWin()
    {
        enemyBox.Active = false;
        WarWin.Open(new(BattleType.March) { Subject = nowMarchItem!.position, EnemyPower = PowerOf(nowMarchItem) });
    }

    /// <summary>
    /// Sums the whole list, so ships that have no card of their own count too.
    /// </summary>
    private static int PowerOf(ItemMarchList town) => town.dataVo.rig_list.Sum(ship => ship.power);

    private void goBattle()
    {
        closeWin();
        Main.Instance.EnterBattle(battleId, BattleType.March, isIndex: false);
    }

    private void chooseAutoBattle()
    {
        AutoBattle.Expedition.Toggle();
        ShowAuto();
    }

    /// <summary>
    /// The setting lives in AutoBattle.Expedition, not in this window, so the picture is set once
    /// on binding and again after each toggle.
    /// </summary>
    private void ShowAuto() => chooseAutoBt.PictureName = SpriteName.Switch(AutoBattle.Expedition.IsOn);
}
