/*
 * Shows the battle science tree and keeps it in step with the server. OnStart asks for the tree;
 * getScienceList ties each science to its node in the layout, and refreshScience later updates
 * single ones. Both end in ShowTree, which derives the points, locks, lines and open detail box
 * from scienceList. A reset first asks for its price and, once carried out, loads the tree anew.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The tree of battle sciences. Its nodes stand in the layout; the lines follow from what the server says opens what.</summary>
public sealed partial class BattleScienceWin : BaseUI, IServerWindow
{
    /// <summary>A science without conditions hangs on the root of its hundred.</summary>
    private const int SciencesPerRoot = 100;

    [Child("Center/scienceBox/movePanel")] private readonly Node movePanel = null!;
    [Child("BottomRight/battleScienceNum")] private readonly Label battleScienceNum = null!;
    [Child("BottomRight/battleScienceNum/battleScienceItemGoods")] private readonly ItemGoods battleScienceItemGoods = null!;
    [Child("BottomRight/refreshBt")] private readonly Button refreshBt = null!;
    [Child("TopRight/helpBt")] private readonly Button helpBt = null!;

    /// <summary>
    /// The nodes that have received a science. Points, locks and lines are all worked out from this
    /// list, so a node missing here counts for none of them.
    /// </summary>
    private readonly List<ItemBattleScienceList> scienceList = [];
    private int allSp;

    public static BattleScienceWin? Instance => Windows.Find<BattleScienceWin>();

    /// <summary>
    /// Summed anew at each read, so it needs no upkeep when levels change. A science at level 0
    /// adds nothing, even if it carries a cost.
    /// </summary>
    private int nowUseSp => scienceList.Where(node => node.dataVo.lv > 0).Sum(node => node.dataVo.use_ys_sp);

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_science_science_list reply:
                getScienceList(reply);
                break;
            case recv_science_ref push:
                refreshScience(push);
                break;
            case recv_reset_science reply:
                resetSciencePoint(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        helpBt.Click = showHelpWin;
        refreshBt.Click = sendAskResetScience;
        battleScienceItemGoods.initData(GoodsSort.BattleScience, 0);
        foreach (var node in movePanel.AllBelow<ItemBattleScienceList>().ToList())
        {
            // Nodes start hidden, so places for which the server sends no science do not show
            // before the list arrives.
            node.Node.Active = false;
        }

        BindDetails();
    }

    protected override void OnStart()
    {
        base.OnStart();
        AskForTree();
    }

    private static void AskForTree() => Net.send(new send_science_science_list { type = ScienceType.Battle });

    /// <summary>
    /// With is_ask true the server is asked for the price; sendResetSciencePoint sends false once
    /// the player agrees. Both replies end up in resetSciencePoint.
    /// </summary>
    private static void sendAskResetScience(Node go) => Net.send(new send_reset_science { is_ask = true });

    private static void resetSciencePoint(recv_reset_science reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            return;
        }

        // A price above 0 is a question to the player. A price of 0 means the reset is done, so
        // the tree is fetched again to get the new levels.
        if (reply.need_money > 0)
        {
            IncClass.confirmPay(
                reply.need_money, IncClass.Inter(Say.AskResetBattleSciences, reply.need_money), Deed.Loss("@Reset"), sendResetSciencePoint);
        }
        else if (reply.need_money == 0)
        {
            IncClass.tipTextWin(Say.SciencesReset, TipKind.Success);
            AskForTree();
        }
    }

    private static void sendResetSciencePoint() => Net.send(new send_reset_science { is_ask = false });

    private void getScienceList(recv_science_science_list reply)
    {
        allSp = reply.battle_sp;
        // The list also arrives again after a reset. Without clearing, each node would be in it
        // twice and its points would count double.
        scienceList.Clear();
        foreach (var science in reply.science_list)
        {
            // Nodes are found by the science's position, not its id: position 12 belongs to the
            // node "science12".
            if (movePanel.Find<ItemBattleScienceList>($"science{science.position}") is { } node)
            {
                node.initData(science);
                scienceList.Add(node);
            }
            else
            {
                Log.Warn($"Position报错：{science.position} (the tree has no such place)");
            }
        }

        ShowTree();
    }

    /// <summary>The same push brings sciences of the other tree, which have no node here.</summary>
    private void refreshScience(recv_science_ref push)
    {
        push.science_list.ForEach(science => Find(science.science_id)?.initData(science));
        ShowTree();
    }

    private ItemBattleScienceList? Find(int scienceId) => scienceList.Find(node => node.dataVo.science_id == scienceId);

    private void ShowTree()
    {
        // With 12 points in all and 5 spent, 7 of 12 are shown as left.
        battleScienceNum.Text = Figures.OutOf(allSp - nowUseSp, allSp);
        refreshBt.Node.Active = nowUseSp > 0;
        // Locks must be settled before the detail box is redrawn below, because the box reads
        // them.
        checkIsLock();
        loadLine();
        if (nowScienceItem is { } shown)
        {
            showScienceUpBox(shown);
        }
    }

    /// <summary>One condition that is met opens a science.</summary>
    private void checkIsLock()
    {
        foreach (var node in scienceList)
        {
            var fronts = node.dataVo.front_list;
            // Asking for A at level 3 or B at level 1, a tree with A at 2 and B at 1 opens the
            // science. A condition whose science has no node compares null, which is false, and so
            // counts as not met. Without conditions a science is never locked.
            node.checkIsLock(fronts.Count > 0 && !fronts.Exists(front => Find(front.science_id)?.dataVo.lv >= front.lv));
        }
    }

    private void loadLine()
    {
        foreach (var node in scienceList)
        {
            var science = node.dataVo;
            foreach (var front in science.front_list.Select(front => Find(front.science_id)).OfType<ItemBattleScienceList>())
            {
                // Conditions whose science has no node are left out by OfType and get no line. The
                // line lights up when both ends have at least level 1.
                Join(node, front.dataVo.science_id, front.Node, science.lv > 0 && front.dataVo.lv > 0);
            }

            // Whole-number division: science 1203 hangs on the node "science12". If the layout has
            // no such node, no line is drawn.
            var rootId = science.science_id / SciencesPerRoot;
            if (science.front_list.Count == 0 && movePanel.Find($"science{rootId}") is { } root)
            {
                // The root's own level is not looked at, so this science alone decides whether the
                // line is lit.
                Join(node, rootId, root, science.lv > 0);
            }
        }
    }

    /// <summary>A line is made once, whichever of its ends asks for it, and lies under all nodes.</summary>
    private void Join(ItemBattleScienceList node, int otherId, Node other, bool isLit)
    {
        var name = $"{node.dataVo.science_id}_{otherId}";
        // Both orders of the name are tried: a line made as "102_101" is also found when 101 asks
        // for 102. ShowTree runs after each update, so without this search lines would pile up.
        if ((movePanel.Find<Sprite>($"{otherId}_{node.dataVo.science_id}") ?? movePanel.Find<Sprite>(name)) is not { } line)
        {
            line = Stage.Layouts.Create("ItemBattleScienLine", movePanel)!.Get<Sprite>()!;
            line.Node.Name = name;
            line.Node.MoveFirst();
            // The ends are set just once, which holds as long as nodes keep their place in the
            // layout.
            line.Span(node.Node.Position, other.Position);
        }

        // Set for old lines too, so that a line follows the levels of its ends.
        line.PictureName = isLit ? "Line1" : "Line0";
    }
}
