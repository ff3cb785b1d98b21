/*
 * Fills one row of a fortress list in a single pass from a server record, and rebinds the row's
 * button to that record on each call.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A camp's fortress in the star system that the map shows.</summary>
public sealed class ItemBattleListWinFortressList : Component
{
    [Child("fortressImg")] private readonly Sprite fortressImg = null!;
    [Child("campImg")] private readonly Sprite campImg = null!;
    [Child("stateImg")] private readonly Sprite stateImg = null!;
    [Child("stateImg/stateLab")] private readonly Label stateLab = null!;
    [Child("barImg")] private readonly Sprite barImg = null!;
    [Child("campNameLab")] private readonly Label campNameLab = null!;
    [Child("lookBt")] private readonly Button lookBt = null!;

    public void initData(proto_world_camp_fort_info fortress)
    {
        Node.Get<Sprite>()!.PictureName = fortress.state == FortressState.AtWar ? "FortressListBg_1" : "FortressListBg_0";
        fortressImg.PictureName = $"FortressImg{fortress.world_camp_id}";
        // A guild icon above 0 wins over the camp's own: icon 7 gives "league7", while icon 0 with
        // camp 3 gives "CampIcon3".
        campImg.PictureName = fortress.guild_icon > 0 ? $"league{fortress.guild_icon}" : $"CampIcon{fortress.world_camp_id}";
        campNameLab.Text = world_camp_config.GetObj(fortress.world_camp_id).Name;
        stateImg.PictureName = $"FortressState_{fortress.state}";
        stateLab.Text = CampTexts.StateOf(fortress);
        barImg.Fill = Ratio.Of(fortress.now_num, fortress.max_num);
        lookBt.Node.Active = fortress.state is FortressState.Ready or FortressState.AtWar;
        // Assigning replaces the handler of an earlier call, so a row that is filled again leads
        // to its new fortress. The place is read from the record at the click.
        lookBt.Click = _ => IncClass.leaveForPlace(fortress.area_id, fortress.x, fortress.y);
    }
}
