using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The way out of the starter system: the player picks one of the three camps, and the city moves to its home system.</summary>
public sealed class ChooseWorldCampWin : BaseUI
{
    private const float HomeScale = 1.6f;

    [Child("AnchorCenter/stellarBox/movePanel/worldMapBox")] private readonly Node worldMapBox = null!;
    [Child("AnchorCenter/chooseBox/chooseBt{1..3}")] private readonly Button[] chooseBts = null!;
    [Child("AnchorCenter/chooseBox/goBt")] private readonly Button goBt = null!;

    /// <summary>The marker on each camp's home system.</summary>
    private readonly Dictionary<int, Node> tipIcons = [];

    private Node positionList = null!;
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
        loadMap();
        SoundAction.PlayUISound(SoundName.AllButton);
        chooseArea(chooseBts[0].Node);
    }

    private Node? StellarOf(int area) => positionList.Find($"stellar_{area}");

    private void loadMap()
    {
        positionList = Stage.Layouts.Create<ItemChooseRoadWinClass0_All>(worldMapBox).positionList;
        foreach (var area in map_area_config.GetList())
        {
            if (StellarOf(area.Id) is not { } stellar)
            {
                continue;
            }

            stellar.Find<Label>("nameLab")!.Text = area.Name;
            stellar.Find("leagueIconImg")!.Active = false;
            if (area is { Area_Sort: AreaSort.Camp, World_Camp_Id: >= 1 and <= 3 })
            {
                // The name keeps its size: at the chart's edge there is no room for more.
                stellar.Scale = new(HomeScale);
                stellar.Find("nameLab")!.Scale = new(1 / HomeScale);
                var tipIcon = tipIcons[area.World_Camp_Id] = Stage.Layouts.Create("ItemChooseWorldCampWinChooseTips", stellar)!;
                (tipIcon.Name, tipIcon.Active) = ("tipIcon", false);
                chooseBts[area.World_Camp_Id - 1].Node.Find<Label>("homeLab")!.Text = area.Name;
            }
        }

        loadLine();
    }

    private void loadLine()
    {
        foreach (var route in planet_line_config.GetList())
        {
            var (name, back) = ($"{route.FromAreaId}_{route.ToAreaId}", $"{route.ToAreaId}_{route.FromAreaId}");
            if (StellarOf(route.FromAreaId) is not { } from || StellarOf(route.ToAreaId) is not { } to
                || (worldMapBox.Find(name) ?? worldMapBox.Find(back)) is not null)
            {
                continue;
            }

            var line = Stage.Layouts.Create("ItemWorldMapLine", worldMapBox)!;
            line.Name = name;
            line.Find("leagueIconImg")!.Active = false;
            line.MoveFirst();
            line.Get<Sprite>()!.Colour = ColorType.WhiteGrayColor;
            line.Get<Sprite>()!.Span(from.Position, to.Position);
        }
    }
}
