/*
 * Keeps the player's saved places in a local list and lets him rename, mark and delete them.
 * OnCreate asks for the list, and requestData takes the replies. An edit or deletion is sent and
 * changes places right away; if the server refuses it, addEditBack asks for the whole list again,
 * which replaces the local one. Area, x and y together identify a place, in the list as well as
 * for the rows.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The places on the map that the player has saved. Changes show at once, and are taken back if the server refuses them.</summary>
public sealed class PositionListWin : BaseUI, IServerWindow
{
    [Child("positionBox/positionListBox/positionGridPanel/positionList")]
    private readonly Grid<ItemPositionListWinPositionList> positionList = null!;
    [Child("positionBox/closeBt")] private readonly Button closeBt = null!;
    [Child("editPositionBox")] private readonly Node editPositionBox = null!;
    [Child("editPositionBox/nameInput")] private readonly InputField nameInput = null!;
    [Child("editPositionBox/positionNumLab")] private readonly Label positionNumLab = null!;
    [Child("editPositionBox/confirmBt")] private readonly Button confirmBt = null!;
    [Child("editPositionBox/positionIconBt{1..5}")] private readonly TouchArea[] positionIconBts = null!;

    private List<proto_record_posi_info> places = [];
    /// <summary>
    /// The place in the edit box, null until showEditBox has run once. sendEdit takes the
    /// coordinates from it, since the player can change only name and icon.
    /// </summary>
    private proto_record_posi_info? nowChooseItem;
    private int nowChooseIcon;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_record_posi_list reply:
                // Replaces the whole list, and with it changes made here that the server did not
                // accept.
                places = reply.posi_list;
                ShowPlaces();
                break;
            case recv_edit_record_posi reply:
                addEditBack(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    internal void showEditBox(proto_record_posi_info place)
    {
        nowChooseItem = place;
        editPositionBox.Active = true;
        nameInput.Text = ItemPositionListWinPositionList.NameOf(place);
        positionNumLab.Text = ItemPositionListWinPositionList.Where(place);
        chooseIcon(place.icon);
    }

    internal void Delete(proto_record_posi_info place)
    {
        // Only the area and the coordinates are sent, as they are enough to tell which place is
        // meant.
        Net.send(new send_edit_record_posi
        {
            is_edit = true, is_del = true, record_posi_info = new() { map_area_id = place.map_area_id, x = place.x, y = place.y },
        });
        places.Remove(place);
        ShowPlaces();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBt.Click = clickCloseWin;
        confirmBt.Click = _ => sendEdit();
        foreach (var (index, button) in positionIconBts.Index())
        {
            // Each turn of the loop has its own index, so each button keeps its number. Icons
            // count from 1 to 5.
            button.Click = _ => chooseIcon(index + 1);
        }

        Net.send(send_get_record_posi_list.Id);
    }

    /// <summary>
    /// Compares the numbers and not the objects, because sendEdit and the server's replies bring
    /// new objects for a place already in the list. Gives -1 for an unknown one.
    /// </summary>
    private int IndexOf(proto_record_posi_info place) =>
        places.FindIndex(known => (known.map_area_id, known.x, known.y) == (place.map_area_id, place.x, place.y));

    private void addEditBack(recv_edit_record_posi reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            // The change is already on show and no old state was kept, so the server's list is
            // what takes it back.
            Net.send(send_get_record_posi_list.Id);
        }
        else if (reply is { is_edit: false, record_posi_info: { } place })
        {
            Put(place);
            // A place that was just added opens in the edit box at once, to be named. The reply to
            // an accepted edit needs nothing, since sendEdit has shown it already.
            showEditBox(place);
        }
    }

    private void chooseIcon(int icon)
    {
        nowChooseIcon = icon;
        foreach (var (index, button) in positionIconBts.Index())
        {
            button.Node.Find("chooseImg")!.Active = index + 1 == icon;
        }
    }

    private void sendEdit()
    {
        // Nothing was chosen yet, so there is no place to send.
        if (nowChooseItem is not { } old)
        {
            return;
        }

        // Area, x and y are copied unchanged, so that Put finds the old entry and replaces it
        // instead of adding a second one.
        var place = new proto_record_posi_info
        {
            map_area_id = old.map_area_id, x = old.x, y = old.y, info = nameInput.Text, icon = (sbyte)nowChooseIcon,
        };
        Net.send(new send_edit_record_posi { is_edit = true, record_posi_info = place });
        Put(place);
        editPositionBox.Active = false;
    }

    private void Put(proto_record_posi_info place)
    {
        // A known place keeps its position in the list, and a new one goes to the end.
        if (IndexOf(place) is var index and >= 0)
        {
            places[index] = place;
        }
        else
        {
            places.Add(place);
        }

        ShowPlaces();
    }

    /// <summary>
    /// Has to be called after each change to places, as the rows do not follow the list by
    /// themselves.
    /// </summary>
    private void ShowPlaces() => positionList.Fill(
        places, (row, place) => row.initData(place, this), place => (place.map_area_id, place.x, place.y));
}
