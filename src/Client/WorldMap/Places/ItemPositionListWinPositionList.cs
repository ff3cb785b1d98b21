using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A saved place. A click on it leads there.</summary>
public sealed class ItemPositionListWinPositionList : Component
{
    [Child("positionNameLab")] private readonly Label positionNameLab = null!;
    [Child("positionNumLab")] private readonly Label positionNumLab = null!;
    [Child("positionIcon")] private readonly Sprite positionIcon = null!;
    [Child("shareBt")] private readonly Button shareBt = null!;
    [Child("editBt")] private readonly Button editBt = null!;
    [Child("delBt")] private readonly Button delBt = null!;

    private PositionListWin window = null!;
    private proto_record_posi_info dataVo = new();

    public void initData(proto_record_posi_info place, PositionListWin owner)
    {
        dataVo = place;
        window = owner;
        positionNameLab.Text = place.info;
        positionNumLab.Text = Where(place);
        positionIcon.PictureName = $"PositionIcon{place.icon}";
    }

    internal static string Where(proto_record_posi_info place) => IncClass.getPlaceName(place.map_area_id, place.x, place.y);

    protected override void OnCreate()
    {
        Node.Get<TouchArea>()!.Click = _ => goMove();
        shareBt.Click = _ => doShare();
        editBt.Click = _ => window.showEditBox(dataVo);
        delBt.Click = _ => window.Delete(dataVo);
    }

    private void goMove()
    {
        window.closeWin();
        IncClass.gotoMoveToMap(dataVo.map_area_id, dataVo.x * Common.MapGridWidth, dataVo.y * Common.MapGridHeight);
    }

    private void doShare()
    {
        Common.chatInfo = $"<ls>[{dataVo.map_area_id},{dataVo.x},{dataVo.y}]<le>";
        Main.Open<ChatWin>();
        window.closeWin();
    }
}
