/*
 * Shows one saved place in PositionListWin, with its name, coordinates and icon. The row handles
 * travel and sharing itself, and hands editing and deletion to the window, which keeps the list.
 * NameOf and Where are static because the window's edit box uses the same texts.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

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
        positionNameLab.Text = NameOf(place);
        positionNumLab.Text = Where(place);
        positionIcon.PictureName = $"PositionIcon{place.icon}";
    }

    /// <summary>As the player has called it, or as what is there is called in his language.</summary>
    internal static string NameOf(proto_record_posi_info place) =>
        font_config.ReplaceKeys(place.info, key => IncClass.getInterLanguageReturnKey(key, is_no_key: false));

    internal static string Where(proto_record_posi_info place) => IncClass.getPlaceName(place.map_area_id, place.x, place.y);

    protected override void OnCreate()
    {
        Node.Get<TouchArea>()!.Click = _ => goMove();
        shareBt.Click = _ => doShare();
        // The handlers are set once, but read dataVo at the click, so they act on the place that
        // the row was last filled with.
        editBt.Click = _ => window.showEditBox(dataVo);
        delBt.Click = _ => window.Delete(dataVo);
    }

    /// <summary>
    /// Saved places count in grid cells, while leaveForPlace is given map units: an x of 12 is
    /// passed as 12 times Common.MapGridWidth.
    /// </summary>
    private void goMove() =>
        IncClass.leaveForPlace(dataVo.map_area_id, dataVo.x * Common.MapGridWidth, dataVo.y * Common.MapGridHeight);

    private void doShare()
    {
        // Holds area, x and y, with x and y still in cells. It is set before ChatWin opens, so
        // that it is there from the start.
        Common.chatInfo = $"<ls>[{dataVo.map_area_id},{dataVo.x},{dataVo.y}]<le>";
        Main.Open<ChatWin>();
        window.closeWin();
    }
}
