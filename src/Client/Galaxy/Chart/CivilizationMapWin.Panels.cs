/*
 * Shows the details of a chosen star system or stargate in one of two panels. A stargate's panel
 * is filled at once by showStargateInfo, a system's when its details arrive in getMapInfo. Both
 * then go through showBoxMovie, which slides the old panel out and the new one in, and tells Layer
 * how much of the chart is covered. Opening the matching window slides the panel out again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The two panels that slide in from the right.</summary>
public sealed partial class CivilizationMapWin
{
    private const float PanelRoom = 368;

    [Child("AnchorRight/manorBox")] private readonly StellarPanel manorBox = null!;
    [Child("AnchorRight/stargateBox")] private readonly StargatePanel stargateBox = null!;

    /// <summary>The panel that is in view, if any.</summary>
    private Node? nowPanel;

    /// <summary>Where a panel stands when it is in view.</summary>
    private float panelX;

    /// <summary>The next details answer a click; others only renew the panel.</summary>
    private bool isJustChosen;

    /// <summary>Leaves the galaxy map for a point of a star system.</summary>
    internal static void goMap(int area, int x, int y) => IncClass.leaveForPlace(area, x, y);

    private void BindPanels()
    {
        manorBox.adminBt.Click = _ => openManorWin();
        stargateBox.adminBt.Click = _ => openStargateWin();
    }

    private void getMapInfo(recv_get_area_detailed_info reply)
    {
        if (nowChooseStellar is not { } card)
        {
            return;
        }

        manorBox.initData(card, reply);
        if (isJustChosen)
        {
            isJustChosen = false;
            manorBox.showInfo(_showType);
            showBoxMovie(manorBox.Node);
            // Has to follow showBoxMovie, which sets Covered: Reveal leaves that width out on the
            // right, so the system does not come to rest beneath the panel.
            Layer.Reveal(card.Node);
        }
    }

    /// <summary>The systems have been told anew.</summary>
    private void RenewPanel()
    {
        if (nowPanel == stargateBox.Node)
        {
            stargateBox.initData(nowChooseStargate!);
        }
        else if (nowPanel == manorBox.Node)
        {
            Net.send(new send_get_area_detailed_info { map_area_id = nowChooseStellar!.Id });
        }
    }

    private void showStargateInfo(ItemStargate line)
    {
        nowChooseStargate = line;
        // Details of a system clicked just before may still arrive, and must not slide manorBox in
        // instead of this panel.
        isJustChosen = false;
        Mark(line.gateBox.Node, size: 46);
        stargateBox.initData(line);
        showBoxMovie(stargateBox.Node);
        Layer.Reveal(line.gateBox.Node);
    }

    /// <param name="wanted">Null slides both out.</param>
    private void showBoxMovie(Node? wanted)
    {
        if (wanted == nowPanel)
        {
            return;
        }

        // Zero means not read yet. The first call takes the X of manorBox before it has moved
        // anything, and both panels use it from then on.
        panelX = panelX == 0 ? manorBox.Node.X : panelX;
        if (nowPanel is { } leaving)
        {
            leaving.MoveTo(new(panelX + PanelRoom, leaving.Y), SlideSeconds / 2, Ease.QuartOut).Then(() => leaving.Active = false);
        }

        if (wanted is not null)
        {
            // A panel still on its way out would otherwise go on to its end, where it is
            // deactivated.
            wanted.StopTweens();
            wanted.X = panelX + PanelRoom;
            wanted.Active = true;
            wanted.MoveTo(new(panelX, wanted.Y), SlideSeconds, Ease.QuartOut);
        }

        nowPanel = wanted;
        Layer.Covered = wanted is null ? 0 : PanelRoom;
        randomTransferBt.Node.Active = wanted is null;
    }

    private void openManorWin()
    {
        // A system without planet info opens nothing, and its panel stays.
        if (nowChooseStellar?.dataVo?.planet_info is { } planet)
        {
            ManorWin.Open(planet.id);
            showBoxMovie(null);
        }
    }

    private void openStargateWin()
    {
        StargateWin.Open(nowChooseStargate!.planetLineConfigVo.Id);
        showBoxMovie(null);
    }
}
