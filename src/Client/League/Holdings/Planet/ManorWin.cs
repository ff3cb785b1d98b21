/*
 * Opens a planet's window, asks the server for its record and redraws with each record that comes.
 * Open leaves the planet's id in Common.autoOpenManorPlanetId, and OnStart hands it to Ask, which
 * clears it and sends the request. The base stores the answer in nowVo and calls ShowOwnFacts;
 * later messages come through Take, which the base calls only once nowVo is set. Nearly everything
 * here reads nowVo or the table rows found through it, so it must not be used before that answer.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The planet of a star system that a league can hold: its level, its produce, and the way to all that its lord manages.</summary>
public sealed partial class ManorWin : HoldingWin
{
    private const string Box = "AnchorCenter/manorInfoBox";
    /// <summary>
    /// Child names are joined to Facts directly but to Admin with a slash; new paths have to follow
    /// suit.
    /// </summary>
    private const string Facts = Box + "/" + HoldingView.Facts, Admin = Box + "/" + HoldingView.Admin;

    [Child(Box)] private readonly HoldingView manorInfoBox = null!;
    [Child(Facts + "positionBox/positionLab")] private readonly Label positionLab = null!;
    [Child(Admin + "/cocBt")] private readonly Button cocBt = null!;
    [Child(Admin + "/cocBt/redPoint")] private readonly Node cocRedPoint = null!;
    [Child(Admin + "/defenseBt")] private readonly Button defenseBt = null!;
    [Child(Admin + "/purchaseBt")] private readonly Button purchaseBt = null!;
    [Child(Admin + "/shipBt")] private readonly Button shipBt = null!;
    [Child(Admin + "/fortBt")] private readonly Button fortBt = null!;
    [Child(Admin + "/giveUpBt")] private readonly Button giveUpBt = null!;
    [Child(Box + "/defenseBox")] private readonly PlanetDefenceBox defenseBox = null!;
    [Child(Box + "/businessBox")] private readonly EscortBox businessBox = null!;
    [Child(Box + "/shopBox")] private readonly PlanetShopBox shopBox = null!;

    public static ManorWin? Instance => Windows.Find<ManorWin>();

    /// <summary>
    /// Looked up by the record's id at each read, so it fails while nowVo is null. The area, the
    /// names, Target and Obstacle all depend on it.
    /// </summary>
    public planet_config planetConfigVo => planet_config.GetObj(nowVo!.id);

    protected override HoldingView View => manorInfoBox;

    protected override short Sort => MapItemSort.Planet;

    protected override string LordTitle => IncClass.Inter(Say.LordOfPlanet, mapAreaConfigVo.Name);

    protected override int AppointRight => LeaguePower.Manor_App;

    protected override int GatherRight => LeaguePower.Manor_Gather;

    protected override ushort MemberListRequest => send_get_planet_member_list.Id;

    protected override string TargetName => planetConfigVo.Name;

    /// <summary>
    /// The area comes from the tables, the coordinates from the server's record. Each read builds a
    /// new object, so changing the result does not move the planet.
    /// </summary>
    protected override proto_area_x_y_info Target => new() { map_area_id = mapAreaConfigVo.Id, x = nowVo!.x, y = nowVo.y };

    protected override bool IsInReach => Obstacle is null;

    private map_area_config mapAreaConfigVo => map_area_config.GetObj(planetConfigVo.Map_Area_Id);

    /// <summary>
    /// Null means the way is free. A positive BarToWar wins over all else and is itself the number
    /// of the message; after that the player's league must be in guild_id_list. With BarToWar 0 and
    /// the league listed the result is null; if it is not listed, the text names the gates' routes.
    /// </summary>
    private string? Obstacle => planetConfigVo.BarToWar is > 0 and var bar ? IncClass.Inter(bar)
        : nowVo!.guild_id_list.Contains(MyLeague) ? null
        : IncClass.Inter(Say.TakeGateFirst, MapItemActBox.LinksToRoutes(mapAreaConfigVo.Id, withCamps: false));

    /// <param name="planet">Its row.</param>
    public static void Open(int planet)
    {
        // The old window closes first, so that its closing message goes out before the request for
        // the new planet.
        Instance?.closeWin();
        // Has to be set before the window opens, because OnStart reads it.
        Common.autoOpenManorPlanetId = planet;
        Main.Open<ManorWin>();
    }

    public override void refreshData()
    {
        if (businessBox.Node.Active)
        {
            // A fleet just sent may have taken on a contract. The base call below then renews the
            // garrison or the record as well.
            businessBox.Ask();
        }

        base.refreshData();
    }

    /// <summary>The army's window gets no messages without this one.</summary>
    public override void closeWin()
    {
        ManorArmyWin.Instance?.closeWin();
        base.closeWin();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        cocBt.Click = _ => businessBox.showBusinessBox();
        defenseBt.Click = _ => defenseBox.showDefendBox(planetConfigVo);
        // This button and shipBt only send a request; the shop list and the army are shown when
        // the reply reaches TakeForPanels or TakeForArmy.
        purchaseBt.Click = _ => AskForShop();
        shipBt.Click = _ => Net.send(new send_get_planet_army { map_goods_id = nowVo!.id });
        fortBt.Click = _ => Main.Open<ManorBuildWin>().initData(Target, isOverview: true);
        giveUpBt.Click = _ => sendGiveUpManor();
        BindGrowth();
    }

    protected override void OnStart()
    {
        base.OnStart();
        // Passed by reference so that Ask can reset it to 0, and the same id is not used twice. If
        // it is 0 already, nothing is asked.
        Ask(ref Common.autoOpenManorPlanetId, WinName.StargateWin);
    }

    protected override bool Take(IRecord message)
    {
        switch (message)
        {
            case recv_ref_guild_planet_list news:
                // The news may leave this planet out; Renew then keeps the old record and still
                // redraws.
                Renew(news.planet_list, news.league_money, news.guild_id);
                break;
            case recv_get_planet_user_team reply:
                getUserArmyList(reply.user_list);
                break;
            case recv_get_planet_mass_info reply:
                getBattleInfo(reply.mass_info);
                break;
            case recv_get_planet_member_list reply:
                getSetLordMemberList(reply.member_list);
                break;
            default:
                // The army's turn comes only if the panels return false.
                return TakeForPanels(message) || TakeForArmy(message);
        }

        return true;
    }

    /// <summary>
    /// Called from the base's Show, after the record is stored and the common parts are drawn.
    /// </summary>
    protected override void ShowOwnFacts(proto_planet_info record)
    {
        View.nameLab.Text = $"{mapAreaConfigVo.Name} – {TargetName}";
        View.starImg.PictureName = planetConfigVo.Pic;
        ShowPlace(positionLab, Target);
        ShowGrowth(record);
        // Contracts and defence need some lord, whoever it is; the three buttons of the purchase
        // line below need the player to be that lord.
        cocBt.Node.Active = defenseBt.Node.Active = HasLord;
        cocRedPoint.Active = record.shop_task_num > 0;
        purchaseBt.Node.Active = shipBt.Node.Active = fortBt.Node.Active = IsLord;
        // Depends on the post itself, not on a right that May could test.
        giveUpBt.Node.Active = Common.userVo.guild_post == LeaguePost.Head;
        ShowInPanels(record);
    }

    protected override void AskForGarrison() => Net.send(new send_get_planet_user_team { map_goods_id = nowVo!.id });

    protected override void AskForBattle(long mission) => Net.send(new send_get_planet_mass_info { mission_id = mission });

    protected override void SendLord(long member) => Net.send(new send_set_planet_chief { planet_id = nowVo!.id, tuser_id = member });

    protected override bool checkIsAllowAttack()
    {
        // Obstacle is worked out once and kept, so the text shown is the one that was tested.
        if (Obstacle is { } obstacle)
        {
            IncClass.tipWin(obstacle);
            return false;
        }

        return true;
    }

    /// <summary>
    /// Reached only after checkIsAllowAttack has agreed. The right is tested first, with a tip, and
    /// the areas are not compared if it is missing.
    /// </summary>
    protected override bool MayCallAttack() => IncClass.checkLeaguePower(Common.userVo.guild_post, GatherRight, isTip: true)
        && IncClass.checkIsAllowWar(Common.userVo.my_area_id, mapAreaConfigVo.Id);

    private void AskForShop() => Net.send(new send_planet_shop_list { planet_id = nowVo!.id });

    private void sendGiveUpManor()
    {
        // The lord has to be recalled first; until then the player gets only a message and no
        // order is made.
        if (HasLord)
        {
            IncClass.tipWin(Say.PlanetHasLord);
            return;
        }

        // Made before the question, so the confirmed order names the planet shown at the click
        // even if nowVo is replaced meanwhile.
        var order = new send_give_up_planet { planet_id = nowVo!.id };
        IncClass.confirmYesWin($"{IncClass.Inter(Say.PlanetHasLord)}\n{IncClass.Inter(Say.AskGiveUpPlanet)}", Deed.Loss("@Give up"), _ =>
        {
            Net.send(order);
            Instance?.closeWin();
        });
    }
}
