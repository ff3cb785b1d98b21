/*
 * Runs the window for a planet's guard ships: the list of teams, and boxes for repairs, upgrades,
 * rallies and patrols. initData takes the army and the planet; later news of ships comes through
 * refreshNpcArmyInfo and of money through ShowMoney. A press on a team's button stores its place
 * in chosenTeam before anything opens, and the boxes then work on Team, which is cut from ships on
 * each use. Sending a request changes neither ships nor money here; that waits for the news.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// A planet's guard ships in teams of five, which its lord repairs, upgrades, and sends to rallies or on patrol. Its messages come through
/// <see cref="ManorWin"/>.
/// </summary>
public sealed class ManorArmyWin : BaseUI, IRefreshable
{
    private const string Centre = "AnchorCenter/";
    private const int TeamSize = 5;

    [Child(Centre + "mainBox/closeBt")] private readonly Button closeBt = null!;
    [Child(Centre + "mainBox/armyListBox/armyListGridBox/armyList")] private readonly Grid<ItemManorArmyWinArmyList> armyList = null!;
    [Child(Centre + "repairBox")] private readonly Node repairBox = null!;
    [Child(Centre + "repairBox/autoRepairBt")] private readonly Button autoRepairBt = null!;
    [Child(Centre + "repairBox/repairListBox/repairListGridBox/repairList")]
    private readonly Grid<ItemManorArmyWinRepairList> repairList = null!;
    [Child(Centre + "upgradeBox")] private readonly Node upgradeBox = null!;
    [Child(Centre + "upgradeBox/manorMoneyLab")] private readonly Label manorMoneyLab = null!;
    [Child(Centre + "upgradeBox/upgradeListBox/upgradeListGridBox/upgradeList")]
    private readonly Grid<ItemManorArmyWinUpgradeList> upgradeList = null!;
    [Child(Centre + "supportBox")] private readonly Node supportBox = null!;
    [Child(Centre + "supportBox/supportListBox/supportListGridBox/supportList")]
    private readonly Grid<ItemBattleListWinGatherList> supportList = null!;
    [Child(Centre + "patrolBox")] private readonly Node patrolBox = null!;
    [Child(Centre + "patrolBox/patrolList/direction{1..4}")] private readonly ItemManorArmyWinPatrolList[] patrolList = null!;

    /// <summary>By ship, on the server's clock: its record tells the seconds that were left when it was sent.</summary>
    private readonly Dictionary<long, int> repairEnds = [];

    private List<proto_rig_info> ships = [];
    /// <summary>
    /// The ids as sorted when the repairs were last opened. Until then it is empty, and the stable
    /// OrderBy leaves a team in its own order, in the upgrade box as well.
    /// </summary>
    private List<long> repairOrder = [];
    private int mapGoodsId;
    private int manorMoney;
    private int maxRigRank;
    private bool isAutoRepair;

    /// <summary>The place of the team whose button was pressed last.</summary>
    private int chosenTeam;

    public static ManorArmyWin? Instance => Windows.Find<ManorArmyWin>();

    public Shown Shows => Shown.Fleets;

    /// <summary>
    /// A team is a run of five in the order of ships, so place 1 holds ships 5 to 9. A place past
    /// the end gives an empty team, not an error.
    /// </summary>
    private proto_rig_info[] Team => ships.Chunk(TeamSize).ElementAtOrDefault(chosenTeam) ?? [];

    /// <summary>The chosen team; those that have come since the repairs were last opened stand at the end.</summary>
    private IEnumerable<proto_rig_info> InRepairOrder =>
        Team.OrderBy(ship => repairOrder.IndexOf(ship.user_rig_id) is >= 0 and var place ? place : int.MaxValue);

    private List<long> TeamIds => [.. Team.Select(ship => ship.user_rig_id)];

    public void initData(recv_get_planet_army army, proto_planet_info planet)
    {
        ships = army.rig_list;
        // Must come before refreshData, since an open repair box looks up its ships in repairEnds.
        NoteRepairs(ships);
        maxRigRank = army.limit_rig_rank;
        mapGoodsId = planet.id;
        manorMoney = planet.league_money;
        ShowAutoRepair(army.is_auto_repair);
        refreshData();
    }

    /// <summary>
    /// Also called after each fill of the upgrade list, because a row's initData sets the price but
    /// not whether it can be paid.
    /// </summary>
    public void ShowMoney(int money)
    {
        manorMoney = money;
        manorMoneyLab.Text = Figures.Whole(money);
        foreach (var row in upgradeList.Rows)
        {
            row.ShowMeans(money);
        }
    }

    public void refreshNpcArmyInfo(List<proto_rig_info> news)
    {
        var before = ships;
        // A new list with the same order and length, so chosenTeam still means the same team; news
        // of a ship that is not held is ignored here. The old list stays as it was for the
        // comparison below.
        ships = before.ConvertAll(ship => news.Find(other => other.user_rig_id == ship.user_rig_id) ?? ship);
        NoteRepairs(news);
        refreshData();
        // Must follow refreshData, which gives the rows their new records. A ship that was rank 2
        // before and is rank 3 in its row plays the effect; one that was only repaired does not.
        foreach (var row in upgradeList.Rows.Where(row => upgradeBox.Active
            && before.Exists(ship => ship.user_rig_id == row.dataVo.user_rig_id && ship.rig_rank < row.dataVo.rig_rank)))
        {
            IncClass.playEffect(row.Node, "ItemCoreDeviceWinUpgradeEff", 1);
            SoundAction.PlayUISound(SoundName.lvUpTip);
        }
    }

    /// <summary>
    /// No state comes with the call, so the known one is flipped; a second call for the same
    /// request would turn it back.
    /// </summary>
    public void setAtuoRepairBack() => ShowAutoRepair(!isAutoRepair);

    public void showSupportBox(List<proto_mass_info> rallies)
    {
        supportBox.Active = true;
        supportList.Fill(rallies, (row, rally) =>
        {
            row.initData(rally);
            // Any ship of the planet counts, not just the chosen team. Once one has joined, the
            // row gets no action for joining.
            var hasJoined = ships.Exists(ship => ship.rig_planet_info?.team_tid == rally.id);
            row.Offer(hasJoined ? null : () => goBattle(rally), AskForRallies);
        }, rally => rally.id);
    }

    /// <summary>Ships have changed, or a rally that they may join.</summary>
    public void refreshData()
    {
        armyList.Fill(ships.Chunk(TeamSize).Index(), (row, team) =>
        {
            // Wraps what a button does. The row's team becomes the chosen one first, because the
            // boxes and requests depend on it. A feature other than 0 must then pass tipUnlockFun,
            // or nothing more happens.
            Action<Node> For(Action deed, int feature = 0) => _ =>
            {
                chosenTeam = team.Index;
                if (feature == 0 || IncClass.tipUnlockFun(feature, 2))
                {
                    deed();
                }
            };
            row.initData(team.Item, team.Index + 1);
            row.repairBt.Click = For(OpenRepairs);
            row.upgradeBt.Click = For(showUpgradeBox);
            row.callBackBt.Click = For(StopPatrol);
            row.supportBt.Click = For(AskForRallies, FunId.isOpenManorSupport);
            row.patrolBt.Click = For(showPatrolBox, FunId.isOpenManorPatrol);
        }, team => team.Index);
        // Not OpenRepairs, which would sort the ships anew and reset the list while the player is
        // using it.
        if (repairBox.Active)
        {
            showRepairBox();
        }

        if (upgradeBox.Active)
        {
            showUpgradeBox();
        }

        if (supportBox.Active)
        {
            // Rallies are not held here, so they are asked for again, and showSupportBox draws
            // them when they come.
            AskForRallies();
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        closeBt.Click = clickCloseWin;
        // Asks for the opposite of the present state; the picture stays as it is until
        // ShowAutoRepair runs.
        autoRepairBt.Click = _ => Net.send(new send_set_planet_auto_repair { map_goods_id = mapGoodsId, is_auto_repair = !isAutoRepair });
    }

    private void ShowAutoRepair(bool isOn)
    {
        isAutoRepair = isOn;
        autoRepairBt.PictureName = isOn ? "AutoBt1" : "AutoBt0";
    }

    /// <summary>
    /// Damaged ships come first, then those under repair. While the box is open they keep their places, so that no button moves away under
    /// the pointer.
    /// </summary>
    private void OpenRepairs()
    {
        // The key is 0 for damaged, 1 for under repair and 2 for the rest; within a key, the
        // longest rig_time goes first. All ships are sorted, not only the team, and ids are kept
        // because news replaces the records.
        repairOrder =
        [
            .. ships.OrderBy(ship => ship.repair_info is { is_repair: true } ? 1 : ship.now_hp < ship.base_info?.max_hp ? 0 : 2)
                .ThenByDescending(ship => ship.repair_info?.rig_time).Select(ship => ship.user_rig_id),
        ];
        repairList.Reset();
        showRepairBox();
    }

    private void showRepairBox()
    {
        repairBox.Active = true;
        repairList.Fill(InRepairOrder.Where(ship => ship.repair_info is not null), (row, ship) =>
            row.initData(ship, repairEnds[ship.user_rig_id], () =>
                Net.send(new send_repair_planet_rig { planet_id = mapGoodsId, id = ship.user_rig_id })), ship => ship.user_rig_id);
    }

    private void NoteRepairs(List<proto_rig_info> news)
    {
        foreach (var ship in news)
        {
            // The end is fixed on arrival: 60 seconds left at time 1000 gives 1060, however late
            // the box is opened. Without repair_info it is the present time.
            repairEnds[ship.user_rig_id] = Common.userVo.system_time + (ship.repair_info?.rig_time ?? 0);
        }
    }

    private void showUpgradeBox()
    {
        upgradeBox.Active = true;
        upgradeList.Fill(InRepairOrder, (row, ship) => row.initData(ship, () => sendRigUp(ship)), ship => ship.user_rig_id);
        ShowMoney(manorMoney);
    }

    private void sendRigUp(proto_rig_info ship)
    {
        // A row already disables its button when money is short, but the rank limit is checked
        // only here. If both stand in the way, the message is about money.
        if (manorMoney < ship.need_league_money || ship.rig_rank >= maxRigRank)
        {
            IncClass.tipTextWin(manorMoney < ship.need_league_money ? Say.StoredMoneyShort : Say.GuardShipAtLimit);
            return;
        }

        Net.send(new send_planet_up_army { map_goods_id = mapGoodsId, id = ship.user_rig_id });

        // The next star has another price.
        Stage.Input.PauseSeries();
    }

    private void AskForRallies() => Net.send(new send_get_planet_mass_list { planet_id = mapGoodsId });

    private void goBattle(proto_mass_info rally)
    {
        Net.send(new send_join_planet_mass { planet_id = mapGoodsId, mission_id = rally.id, user_rig_id_list = TeamIds });
        supportBox.Active = false;
    }

    private void showPatrolBox()
    {
        patrolBox.Active = true;
        foreach (var (place, row) in patrolList.Index())
        {
            // Directions count from 1, so place 0 stands for 1 and place 3 for 4. A side is taken
            // if any ship of the planet has that direction.
            var dir = (sbyte)(place + 1);
            row.initData(ships.Exists(ship => ship.rig_planet_info?.team_direction == dir), () =>
            {
                Net.send(new send_start_planet_patrol { planet_id = mapGoodsId, direction = dir, user_rig_id_list = TeamIds });
                patrolBox.Active = false;
            });
        }
    }

    /// <summary>
    /// The patrol's id is read from the first ship, so the team must not be empty; a press on a
    /// team's row makes sure of that.
    /// </summary>
    private void StopPatrol() =>
        Net.send(new send_stop_planet_patrol { planet_id = mapGoodsId, missionid = Team[0].rig_planet_info?.team_id ?? 0 });
}
