/*
 * Lists the kinds of building a planet can put up, with cost, time and numbers. initData sets the
 * place and calls refreshData, which asks the server for the list or closes if the player is not
 * that planet's lord; the reply fills the rows. In the overview a row leads to the map, otherwise
 * it sends a building order for the spot, except that a portal's order goes to ManorPortalWin.
 * ItemManorBuildWinAttrList.Fill turns a building's numbers into lines, here and for
 * ManorBuildInfoWin.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What a planet can build in its star system: on a spot of the map, or as an overview from the planet's window.</summary>
public sealed class ManorBuildWin : BaseUI, IServerWindow, IRefreshable
{
    [Child("AnchorCenter/buildListBox/buildListGridBox/buildList")] private readonly Grid<ItemManorBuildWinBuildList> buildList = null!;
    [Child("AnchorCenter/manorMoneyLab")] private readonly Label manorMoneyLab = null!;
    [Child("AnchorCenter/hintLab")] private readonly Node hintLab = null!;

    private proto_area_x_y_info place = new();
    private bool isOverview;
    private int nowManorMoney;

    public Shown Shows => Shown.Planet;

    /// <param name="spot">Where to build; in the overview, where the planet is.</param>
    public void initData(proto_area_x_y_info spot, bool isOverview)
    {
        place = spot;
        this.isOverview = isOverview;
        hintLab.Active = isOverview;
        // Comes last, because refreshData reads place; with the old one it could ask for the wrong
        // planet.
        refreshData();
    }

    /// <summary>Only the planet's lord builds.</summary>
    public void refreshData()
    {
        if (Common.userVo.map_area_id == place.map_area_id)
        {
            Net.send(new send_get_planet_build_list { map_area_id = place.map_area_id });
        }
        else
        {
            closeWin();
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_planet_build_list reply:
                getBuildList(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    private void getBuildList(recv_get_planet_build_list reply)
    {
        nowManorMoney = reply.league_money;
        manorMoneyLab.Text = Figures.Whole(reply.league_money);
        buildList.Fill(reply.build_list, (row, kind) =>
        {
            row.initData(kind, nowManorMoney);
            row.goBt.Node.Active = isOverview;
            row.buildBt.Node.Active = !isOverview;
            // Grey rather than disabled, so the button still takes clicks and sendBuild can say
            // why it refuses.
            row.buildBt.Grey = IsFull(kind) || nowManorMoney < kind.make_money;
            row.goBt.Click = _ => gotoMap();
            row.buildBt.Click = _ => sendBuild(row);
        }, kind => kind.map_res_id);
    }

    private void sendBuild(ItemManorBuildWinBuildList row)
    {
        var kind = row.dataVo;
        if (row.buildBt.Grey)
        {
            // The limit is named first when both reasons hold; otherwise money is the remaining
            // reason for grey.
            IncClass.tipTextWin(IsFull(kind)
                ? IncClass.Inter(Say.BuildingLimitReached, row.mapResConfigVo.Name)
                : IncClass.Inter(Say.PlanetMoneyShort));
            return;
        }

        var order = new send_make_planet_build { map_res_id = kind.map_res_id, map_area_id = place.map_area_id, x = place.x, y = place.y };
        closeWin();
        if (row.mapResConfigVo.Map_Sort_Id == MapItemSort.ManorPortal)
        {
            // The order is handed over instead of sent, with the duration from the table, or 0 if
            // the kind has no row there.
            Main.Open<ManorPortalWin>().initData(order, row.planetBuildConfigVo?.ContinueTime ?? 0);
        }
        else
        {
            Net.send(order);
        }
    }

    /// <summary>
    /// 3 standing of 3 is full, 2 of 3 is not; a limit of 0 is full from the start.
    /// </summary>
    private static bool IsFull(proto_planet_build_info kind) => kind.posi_list.Count >= kind.max_build_num;

    private void gotoMap() => IncClass.leaveForPlace(place.map_area_id, place.x, place.y);
}

/// <summary>A kind of building: what it does, what it costs, and how many stand.</summary>
public sealed class ItemManorBuildWinBuildList : Component
{
    /// <summary>
    /// Public, as ManorBuildWin decides which of the two buttons shows and what they do.
    /// </summary>
    [Child("goBt")] public readonly Button goBt = null!;
    [Child("buildBt")] public readonly Button buildBt = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("buildNumLab")] private readonly Label buildNumLab = null!;
    [Child("buildImg")] private readonly Sprite buildImg = null!;
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("needManorMoneyLab")] private readonly Label needManorMoneyLab = null!;
    [Child("needTimeLab")] private readonly Label needTimeLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("attrList")] private readonly Grid<ItemManorBuildWinAttrList> attrList = null!;

    public proto_planet_build_info dataVo { get; private set; } = new();

    public map_res_config mapResConfigVo => map_res_config.GetObj(dataVo.map_res_id);

    /// <summary>
    /// Searches the table on each access and gives null for a kind without a row, so callers bring
    /// their own fallback.
    /// </summary>
    public planet_build_config? planetBuildConfigVo =>
        planet_build_config.GetList().FirstOrDefault(row => row.Map_Res_Id == dataVo.map_res_id);

    public void initData(proto_planet_build_info kind, int money)
    {
        // Set first: mapResConfigVo and planetBuildConfigVo look up by its map_res_id.
        dataVo = kind;
        nameLab.Text = mapResConfigVo.Name;
        infoLab.Text = mapResConfigVo.Res_Introduce;
        buildImg.PictureName = planetBuildConfigVo?.Pic ?? "";
        lvLab.Text = $"Lv.{kind.lv}";
        buildNumLab.Text = Figures.OutOf(kind.posi_list.Count, kind.max_build_num);
        needManorMoneyLab.Text = Figures.Whole(kind.make_money);
        needTimeLab.Text = kind.make_time > 0 ? IncClass.secondToTime(kind.make_time) : "-";
        needManorMoneyLab.Colour = money < kind.make_money ? ColorType.RedColor : ColorType.NoColor;
        ItemManorBuildWinAttrList.Fill(attrList, kind.base_info, mapResConfigVo);
    }
}

/// <summary>One number of a league's building.</summary>
public sealed class ItemManorBuildWinAttrList : Component
{
    [Child("attrLab")] private readonly Label attrLab = null!;
    [Child("attrNumLab")] private readonly Label attrNumLab = null!;

    /// <summary>
    /// Without numbers there is no equipment to list and no gathering lines, but a limited duration
    /// is still added, since it comes from the table.
    /// </summary>
    public static void Fill(Grid<ItemManorBuildWinAttrList> list, proto_rig_base_info? numbers, map_res_config kind)
    {
        var lines = IncClass.getEquipInfoByEquipList(numbers?.equip_list ?? []).ConvertAll(line => (line.eff_name, line.eff_str));
        // The or belongs to the pattern, so the null check covers both building sorts, and numbers
        // can be read below.
        if (numbers is not null && kind.Map_Sort_Id is MapItemSort.ManorBuildMetal or MapItemSort.ManorBuildParticle)
        {
            // One decimal place: a speed of 2.54 is rounded to 2.5.
            lines.Add((IncClass.Inter(Say.StatGathering), string.Create(Figures.Signs, $"{numbers.pick_speed:F1}/s")));
            lines.Add((IncClass.Inter(Say.StatCargo), Figures.Whole(numbers.pick_num)));
        }

        // A portal takes no time to build, but closes again.
        if (planet_build_config.GetList().FirstOrDefault(row => row.Map_Res_Id == kind.Id) is { ContinueTime: > 0 } passing)
        {
            lines.Add((IncClass.Inter(Say.StatDuration), IncClass.secondToTime(passing.ContinueTime)));
        }

        // The name serves as the row's key; the tuple assignment writes both labels at once.
        list.Fill(lines, (row, line) => (row.attrLab.Text, row.attrNumLab.Text) = line, line => line.eff_name);
    }
}
