/*
 * Fills one entry of the pass choice from the server's pass info and its config row. An empty
 * goods_list shows the unlock box in place of the pass box, though the fields inside the pass box
 * are filled either way. Opening a pass asks for confirmation first, and only the confirmed click
 * sends its war_order_id.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A pass that the player can open.</summary>
public sealed class ItemBattlePassWinChoosePassList : Component
{
    [Child("bgImg")] private readonly Sprite bgImg = null!;
    [Child("unlockBox")] private readonly Node unlockBox = null!;
    [Child("passBox")] private readonly Node passBox = null!;
    [Child("passBox/passNameLab")] private readonly Label passNameLab = null!;
    [Child("passBox/showRigBox")] private readonly PassShip ship = null!;
    [Child("passBox/infoLab")] private readonly Label infoLab = null!;
    [Child("passBox/openBt")] private readonly Button openBt = null!;

    public void initData(proto_war_order_info pass, Action<Goods> play)
    {
        var row = war_order_config.GetObj(pass.war_order_id);
        bgImg.PictureName = row.BoxBg;
        passNameLab.Text = row.Name;
        passBox.Active = pass.goods_list.Count > 0;
        unlockBox.Active = pass.goods_list.Count == 0;
        ship.initData(pass.goods_list, isAhead: true, play);
        // ShipName reads back the label that ship.initData has just filled, so this line must stay
        // below that call. Without a ship among the goods the name is empty.
        infoLab.Text = IncClass.Inter(Say.PassShipToWin, ship.ShipName);
        openBt.Disabled = pass.state is not (PassStage.Fresh or PassStage.HadBefore);
        openBt.Text = pass.state switch
        {
            PassStage.Fresh => IncClass.Inter(Say.OpenButton),
            PassStage.HadBefore => IncClass.Inter(Say.PassOpenAgain),
            _ => IncClass.Inter(Say.PassClosed),
        };
        openBt.Click = _ =>
            IncClass.confirmWin(
                IncClass.Inter(Say.AskStartPass), "@Start", _ => Net.send(new send_open_war_order { war_order_id = pass.war_order_id }));
    }
}
