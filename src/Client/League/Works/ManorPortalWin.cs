/*
 * Builds up one portal order and sends it. The opener hands over an order without a fleet through
 * initData; chooseBt then asks the server for the fleets, getTeamList shows them, and chooseTeam
 * writes the picked one into the order and reveals buildBt. A reply with result 0 closes the
 * window, and other replies go to the common result handler.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Opens a portal from a spot in the planet's system to where one of the lord's fleets is stationed.</summary>
public sealed class ManorPortalWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("portalBox/closeBt")] private readonly Button closeBt = null!;
    [Child("portalBox/startPositionLab")] private readonly Label startPositionLab = null!;
    [Child("portalBox/toolPositionLab")] private readonly Label toolPositionLab = null!;
    [Child("portalBox/chooseBt")] private readonly Button chooseBt = null!;
    [Child("portalBox/chooseBt/addImg")] private readonly Node addImg = null!;
    [Child("portalBox/chooseBt/rechooseImg")] private readonly Node rechooseImg = null!;
    [Child("portalBox/chooseTipsLab")] private readonly Node chooseTipsLab = null!;
    [Child("portalBox/buildBt")] private readonly Button buildBt = null!;
    [Child("chooseBox")] private readonly Node chooseBox = null!;
    [Child("chooseBox/shipListBox/shipListGridBox/shipList")] private readonly Grid<ItemWarWinTeamList> shipList = null!;

    private send_make_planet_build order = new();
    /// <summary>
    /// Seconds, kept for the success message; it is not sent as part of the order.
    /// </summary>
    private int destroyTimeNum;

    public Shown Shows => Shown.Fleets | Shown.Planet;

    /// <param name="request">All but the fleet.</param>
    /// <param name="seconds">How long the portal will last.</param>
    public void initData(send_make_planet_build request, int seconds)
    {
        order = request;
        destroyTimeNum = seconds;
        startPositionLab.Text = ItemWarWinTeamList.PlaceOf(request.map_area_id, request.x, request.y);
    }

    /// <summary>Only the planet's lord opens portals, and only to where a fleet is.</summary>
    public void refreshData()
    {
        if (Common.userVo.map_area_id != order.map_area_id)
        {
            closeWin();
        }
        else if (chooseBox.Active)
        {
            // Asked for only while the chooser is open, because the reply opens it: asking at
            // other times would make the list pop up by itself.
            Net.send(send_get_planet_team_list.Id);
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_planet_team_list reply:
                getTeamList(reply.team_list);
                break;
            // The pattern takes result 0 alone, so a refused order falls through to the last case
            // and the window stays open for another try.
            case recv_make_planet_build { result: 0 }:
                closeWin();
                IncClass.tipWin(IncClass.Inter(Say.PortalOpenFor, IncClass.secondToTime(destroyTimeNum)));
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBt.Click = clickCloseWin;
        chooseBt.Click = _ => Net.send(send_get_planet_team_list.Id);
        // The field is read at the click, so the order goes out with the fleet chosen last.
        buildBt.Click = _ => Net.send(order);
    }

    private void getTeamList(List<proto_team_info> teams)
    {
        chooseBox.Active = true;
        shipList.Fill(teams, (row, team) =>
        {
            row.initData(team, chooseTeam);
            // Marks the fleet already in the order, so a refreshed list still shows the earlier
            // choice.
            row.choose(team.team_id == order.team_id);
        }, team => team.team_id);
    }

    /// <summary>
    /// Closes the chooser and swaps the add sign for the one to choose again. The order has a
    /// destination from here on, which is why buildBt is turned on at this point.
    /// </summary>
    private void chooseTeam(ItemWarWinTeamList row)
    {
        order.team_id = row.dataVo.team_id;
        toolPositionLab.Text = row.Place;
        chooseBox.Active = addImg.Active = chooseTipsLab.Active = false;
        rechooseImg.Active = buildBt.Node.Active = true;
    }
}
