using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The way out of the starter system: the player picks one of the three camps, and the city moves to its home system.</summary>
public sealed class ChooseWorldCampWin : BaseUI
{
    private const float StarScale = 0.42f, HomeScale = 0.62f;

    /// <summary>From the galaxy's units to the chart's; it is stretched upwards, so that the names have room.</summary>
    private static readonly Vector2 Spread = new(0.335f, 0.46f);

    [Child("AnchorCenter/stellarBox/movePanel/worldMapBox")] private readonly Node worldMapBox = null!;
    [Child("AnchorCenter/chooseBox/chooseBt{1..3}")] private readonly Button[] chooseBts = null!;
    [Child("AnchorCenter/chooseBox/goBt")] private readonly Button goBt = null!;

    /// <summary>The marker on each camp's home system.</summary>
    private readonly Dictionary<int, Node> tipIcons = [];

    private sbyte _campId;

    public static ChooseWorldCampWin? Instance => Windows.Find<ChooseWorldCampWin>();

    public void chooseArea(Node go)
    {
        _campId = (sbyte)(Array.FindIndex(chooseBts, button => button.Node == go) + 1);
        Array.ForEach(chooseBts, button => button.Node.Find("chooseEff")!.Active = button.Node == go);
        foreach (var (camp, tipIcon) in tipIcons)
        {
            tipIcon.Active = camp == _campId;
        }
    }

    /// <summary>The map shows the reply, if it is a refusal.</summary>
    public void joinArea(Node go)
    {
        Net.send(new send_new_convey { world_camp_id = _campId });
        closeWin();
    }

    public override void clickCloseWin(Node go)
    {
        base.clickCloseWin(go);
        if (map_area_config.GetObj(Common.userVo.my_area_id).Area_Sort == AreaSort.NewGuide)
        {
            IncClass.tipTextWin(Say.CampsWait, TipKind.News);
            SysWin.Instance?.PointAtAreaTip();
        }
        else
        {
            IncClass.tipTextWin(Say.CampsAskAgain, TipKind.News);
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var (index, button) in chooseBts.Index())
        {
            var camp = world_camp_config.GetObj((sbyte)(index + 1));
            button.Click = chooseArea;
            button.Node.Find<Sprite>("campImg")!.PictureName = camp.CampImg;
            button.Node.Find<Label>("nameLab")!.Text = camp.Name;
        }

        goBt.Click = joinArea;

        // The window comes by itself, over whatever is being clicked, and there is no way back.
        Stage.Input.RenewUnexpected(goBt.Node);
        loadMap();
        SoundAction.PlayUISound(SoundName.AllButton);
        chooseArea(chooseBts[0].Node);
    }

    private void loadMap()
    {
        var chart = Stage.Layouts.Create<StarChart>(worldMapBox);
        chart.initData(map_area_config.GetList().Where(area => area is { Civilization_Lv: 0, IsExile: false }));
        chart.Spread(Spread, StarScale);
        foreach (var card in chart.stellarItemVos)
        {
            if (card.mapAreaConfigVo is { Area_Sort: AreaSort.Camp, World_Camp_Id: >= 1 and <= 3 } area)
            {
                card.ScaleStar(HomeScale);
                var tipIcon = tipIcons[area.World_Camp_Id] = Stage.Layouts.Create("ItemChooseWorldCampWinChooseTips", card.Node)!;
                tipIcon.Name = "tipIcon";
                tipIcon.Active = false;
                chooseBts[area.World_Camp_Id - 1].Node.Find<Label>("homeLab")!.Text = area.Name;
            }
        }
    }
}
