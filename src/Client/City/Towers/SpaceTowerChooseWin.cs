/*
 * Lists the kinds of tower for one empty place and asks the server to build the one picked there.
 * OnCreate takes the place from Common.nowBuild, and refreshData then fills the rows, giving each
 * the Place method as its callback. Place does the checks and sends the request.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Which kind of tower to build on the empty place that the player has touched.</summary>
public sealed class SpaceTowerChooseWin : BaseUI, IRefreshable
{
    [Child("chooseListBox/chooseGridBox/chooseList")] private readonly Grid<ItemSpaceTowerWinChooseList> chooseList = null!;
    [Child("maxNumLab")] private readonly Label maxNumLab = null!;
    [Child("goBt")] private readonly Button goBt = null!;

    /// <summary>
    /// 0 means that the window was opened without a tower place; refreshData then fills nothing.
    /// </summary>
    private int position;

    public static SpaceTowerChooseWin? Instance => Windows.Find<SpaceTowerChooseWin>();

    public Shown Shows => Shown.Values | Shown.Buildings;

    public void refreshData()
    {
        if (position == 0)
        {
            return;
        }

        chooseList.Fill(TowerKinds.Sorted(), (row, kind) =>
        {
            row.Node.Name = $"{nameof(ItemSpaceTowerWinChooseList)}{chooseList.Rows.Count}";
            row.initData(kind, Place);
        }, kind => kind.build_id);
        maxNumLab.Text = IncClass.Inter(Say.TowersPlaced, $"{TowerKinds.Placed}/{Common.maxTowerNum}");
        maxNumLab.Colour = TowerKinds.Placed < Common.maxTowerNum ? ColorType.NoColor : ColorType.YellowColor;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        position = Common.nowBuild is { IsTowerPlace: true } place ? place.position : 0;
        goBt.Click = _ =>
        {
            DefenceLevels.gotoCityDefence();
            closeWin();
        };
    }

    protected override void OnStart()
    {
        base.OnStart();
        refreshData();
    }

    /// <summary>
    /// The tests run in order: room for a tower, a free building line, then resources. Only when
    /// all three pass is the request sent and the window closed, so a player short of metal keeps
    /// the list open. With 4 towers placed of 4, the question about city defence comes even if the
    /// building lines are full too.
    /// </summary>
    private void Place(proto_build_info kind)
    {
        if (TowerKinds.Placed >= Common.maxTowerNum)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskRaiseCityDefence), "@Upgrade", _ =>
            {
                IncClass.gotoBuildUp(BuildId.CityDef);
                closeWin();
            });
        }
        else if (IncClass.getBuildingMissionNum() >= Common.userVo.now_build_line)
        {
            Main.Open<BuildListWin>();
        }
        else if (IncClass.checkResources(kind.make_game_money, kind.make_met, kind.make_par))
        {
            Net.send(new send_make_build { build_posi_id = position, build_id = kind.build_id });
            closeWin();
        }
    }
}
