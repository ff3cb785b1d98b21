/*
 * Names a target with its icon and place, and leads to it on a click. The left action runs after
 * the move has been asked for and lets the owner close its window.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A target of an event on the map in view. A click leads there.</summary>
public sealed class ItemActiveCenterWinGoList : Component
{
    [Child("iconImg")] private readonly Sprite iconImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("positionLab")] private readonly Label positionLab = null!;

    public void initData(proto_map_info thing, Action left)
    {
        iconImg.PictureName = IncClass.getMapItemMiniIcon(thing);
        nameLab.Text = IncClass.getMapResName(thing);
        // A convoy gets a text instead of coordinates, since it moves; anything else shows its
        // place underlined.
        positionLab.Text = thing.team_info?.mission_type == MissionType.Esc_StarGate
            ? IncClass.Inter(Say.ConvoyOnTheMove)
            : $"[u]{IncClass.showMapLocationX(thing.x)},{IncClass.showMapLocationY(thing.y)}[/u]";
        Node.Get<Button>()!.Click = _ =>
        {
            IncClass.gotoMoveToMap(thing.map_area_id, thing.sort_id, thing.id);
            left();
        };
    }
}
