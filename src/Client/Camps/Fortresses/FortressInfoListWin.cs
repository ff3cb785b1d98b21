using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>All fortresses of a camp, by their state.</summary>
public sealed class FortressInfoListWin : BaseUI, IServerWindow
{
    private static readonly sbyte?[] StateOfTab =
        [null, FortressState.AtWar, FortressState.Building, FortressState.Ready, FortressState.Destroyed];

    [Child("titleLab")] private readonly Label titleLab = null!;
    [Child("fortressSortList/fortressSortAllBt")] private readonly Button fortressSortAllBt = null!;
    [Child("fortressSortList/fortressSortBt{1..4}")] private readonly Button[] fortressSortBts = null!;
    [Child("fortressListBox/fortressGridBox/fortressList")] private readonly Grid<ItemFortressInfoListWinFortressList> fortressList = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/galaxyNameLab")] private readonly Label galaxyNameLab = null!;
    [Child("infoBox/positionNumLab")] private readonly Label positionNumLab = null!;
    [Child("infoBox/goBt")] private readonly Button goBt = null!;
    [Child("infoBox/campIconImg")] private readonly Sprite campIconImg = null!;
    [Child("infoBox/fortressImg")] private readonly Sprite fortressImg = null!;
    [Child("infoBox/fortressNumLab")] private readonly Label fortressNumLab = null!;
    [Child("infoBox/fortressBarImg")] private readonly ProgressBar fortressBarImg = null!;
    [Child("infoBox/fortressStateLab")] private readonly Label fortressStateLab = null!;
    [Child("infoBox/battleBox")] private readonly Node battleBox = null!;
    [Child("infoBox/battleBox/campIcon{1..2}")] private readonly Sprite[] campIcons = null!;
    [Child("infoBox/battleBox/campNameLab{1..2}")] private readonly Label[] campNameLabs = null!;

    private List<proto_world_camp_fort_info> allFortressVos = [];
    private Tabs tabs = null!;

    public static FortressInfoListWin? Instance => Windows.Find<FortressInfoListWin>();

    public void initData(sbyte camp)
    {
        titleLab.Text = world_camp_config.GetObj(camp).Name;
        Net.send(new send_get_world_camp_fort_list { world_camp_id = camp });
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_world_camp_fort_list reply:
                allFortressVos = reply.fort_list;
                tabs.Choose(0);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        tabs = new Tabs([fortressSortAllBt, .. fortressSortBts], showFortressBySort);
        fortressList.Changed = row => showFortressInfo(row.dataVo);
        fortressList.Details = infoBox;
        foreach (var (button, state) in fortressSortBts.Zip(StateOfTab.OfType<sbyte>()))
        {
            button.Text = CampTexts.StateOf(new() { state = state });
        }
    }

    private void showFortressBySort(int tab)
    {
        fortressList.Reset();
        fortressList.Fill(
            allFortressVos.Where(fortress => StateOfTab[tab] is not { } state || fortress.state == state),
            (row, fortress) => row.initData(fortress), fortress => fortress);
        var home = fortressList.Rows.LastOrDefault(row => row.dataVo.area_id == Common.userVo.my_area_id);
        fortressList.Choose(row => row == home);
    }

    private void showFortressInfo(proto_world_camp_fort_info fortress)
    {
        galaxyNameLab.Text = map_area_config.GetObj(fortress.area_id).Name;
        fortressStateLab.Text = CampTexts.StateOf(fortress);
        campIconImg.PictureName = $"CampIcon{fortress.world_camp_id}";
        fortressImg.PictureName = CampTexts.PictureOf(fortress);
        fortressNumLab.Text = IncClass.secondToTime(fortress.now_num);
        fortressBarImg.Value = Ratio.Of(fortress.now_num, fortress.max_num);
        goBt.Node.Active = fortress.x > 0;
        positionNumLab.Text = fortress.x > 0 ? CampTexts.CellOf(fortress.x, fortress.y) : "";
        goBt.Click = _ => gotoMap(fortress);
        battleBox.Active = fortress is { state: FortressState.AtWar, battle_fort_info: not null };
        foreach (var (index, side) in new[] { fortress, fortress.battle_fort_info ?? fortress }.Index())
        {
            campIcons[index].PictureName = $"CampIcon{side.world_camp_id}";
            campNameLabs[index].Text = world_camp_config.GetObj(side.world_camp_id).Name;
        }
    }

    private void gotoMap(proto_world_camp_fort_info fortress)
    {
        IncClass.gotoMoveToMap(fortress.area_id, fortress.x, fortress.y);
        Windows.Close(WinName.FortressInfoWin, WinName.NearMapWin);
        closeWin();
    }
}
