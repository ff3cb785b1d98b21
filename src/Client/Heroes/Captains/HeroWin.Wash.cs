/*
 * Runs the retraining panel, from opening it through locking lines and rolling to keeping the
 * result. The captain's present lines are in nowSkillList, while _washVo holds the server's latest
 * answer with the waiting roll and its costs; ShowWash draws both side by side. Opening and
 * keeping both ask for fresh information, which getHeroWashInfo stores and shows. Locks are shown
 * before the server answers and are undone through the queue locking if refused.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Retraining: the lines that are not locked are rolled anew, and count once the player keeps them.</summary>
public sealed partial class HeroWin
{
    private const string Wash = "AnchorCenter/washPanel";

    [Child($"{Info}/washBt")] private readonly Button washBt = null!;
    [Child(Wash)] private readonly Node washPanel = null!;
    [Child($"{Wash}/head")] private readonly CaptainPortrait washHead = null!;
    [Child($"{Wash}/nameLab")] private readonly Label washNameLab = null!;
    [Child($"{Wash}/masterLab")] private readonly Label masterLab = null!;
    [Child($"{Wash}/masterExpLab")] private readonly Label masterExpLab = null!;
    [Child($"{Wash}/masterPro")] private readonly ProgressBar masterPro = null!;
    [Child(Wash + "/washBox{1..4}")] private readonly ItemHeroWashLine[] washBoxes = null!;
    [Child($"{Wash}/itemGoods")] private readonly ItemGoods washGoodsItem = null!;
    [Child($"{Wash}/itemNameLab")] private readonly Label washItemNameLab = null!;
    [Child($"{Wash}/gameMoneyLab")] private readonly Price washPrice = null!;
    [Child($"{Wash}/doWashBt")] private readonly Button doWashBt = null!;
    [Child($"{Wash}/saveBt")] private readonly Button saveBt = null!;
    [Child($"{Wash}/helpBt")] private readonly Button washHelpBt = null!;

    /// <summary>The lines whose locks were clicked and have not been answered yet.</summary>
    private readonly Queue<proto_baptize_info> locking = [];
    private recv_get_hero_baptize_info _washVo = new();
    private List<proto_master_info> masterExpList = [];

    /// <summary>
    /// While a captain is chosen this is the captain's own list, not a copy, so a lock changed on
    /// one of its lines changes the captain's data.
    /// </summary>
    private List<proto_baptize_info> nowSkillList => nowHeroItem?.dataVo.baptize_list ?? [];

    private void BindWash()
    {
        washBt.Click = showWashBox;
        doWashBt.Click = doWash;
        saveBt.Click = sendWashSave;
        washHelpBt.Click = showHelpWin;
        washGoodsItem.removeCollider();
        foreach (var (index, box) in washBoxes.Index())
        {
            // Positions count from 1 and boxes from 0, so the first box locks position 1. ShowWash
            // uses the same shift.
            box.lockBt.Click = _ => lockWash((short)(index + 1));
        }
    }

    private void showWashBox(Node go)
    {
        var hero = nowHeroItem!.dataVo;
        if (hero.hero_rank < CaptainRules.Rare)
        {
            IncClass.tipTextWin(Say.OnlyRareCaptainsRetrain);
            return;
        }

        washPanel.Active = true;
        washNameLab.Text = CaptainFigure.NameOf(hero);
        washHead.initData(hero);
        // Emptied before the first drawing, so that the roll and costs of the captain opened
        // before don't show until the answer comes.
        _washVo = new();
        ShowWash();
        Net.send(new send_get_hero_baptize_info { user_hero_id = hero.user_hero_id });
    }

    private void getHeroWashInfo(recv_get_hero_baptize_info reply)
    {
        _washVo = reply;
        washPrice.Amount = IncClass.getGoodsNum(reply.need_goods_list, GoodsSort.GameMoney);
        masterPro.Value = Ratio.Of(reply.now_exp, reply.max_exp);
        masterExpLab.Text = Figures.OutOf(reply.now_exp, reply.max_exp);
        // Looks for the mastery level whose range holds the current experience and reaches at
        // least to the reply's maximum. At 120 of 200, a range from 100 to 200 fits, but one from
        // 0 to 100 doesn't. If none fits, the label stays as it is.
        if (masterExpList.Find(master => master.min_exp <= reply.now_exp && master.max_exp >= reply.max_exp) is { } mastery)
        {
            var row = magic_master_config.GetObj(mastery.lv);
            masterLab.Text = IncClass.Inter(Say.NameAndValue, row.Hero_Name, row.Info);
        }

        ShowWash();
    }

    /// <summary>
    /// Can be called at any time, even with no captain chosen: the rank then counts as 0 and there
    /// are no present lines. Lines are matched to boxes by their position, so their order in the
    /// lists doesn't matter and a position may be missing.
    /// </summary>
    private void ShowWash()
    {
        var open = CaptainRules.LinesOf(nowHeroItem?.dataVo.hero_rank ?? 0);
        foreach (var (index, box) in washBoxes.Index())
        {
            box.initData(
                nowSkillList.Find(line => line.posi == index + 1), _washVo.baptize_list.Find(line => line.posi == index + 1), index < open);
        }

        ShowRollWaits(_washVo.baptize_list.Count > 0);
        if (_washVo.need_goods_list.Find(goods => goods.goods_sort_id == GoodsSort.Item) is { } entry)
        {
            var notes = IncClass.getGoodsVo(entry);
            // The cost in notes is the base amount plus need_item_num, which the answer to a lock
            // updates. With 2 in the entry and 3 more, 5 are needed. Roll reads this sum.
            notes._needNum = entry.num + _washVo.need_item_num;
            washItemNameLab.Text = notes._name;
            washGoodsItem.initData(notes);
        }
    }

    /// <summary>Another roll would throw away the one that waits, so keeping that comes first.</summary>
    private void ShowRollWaits(bool waits)
    {
        saveBt.Node.Active = waits;
        doWashBt.Kind = waits ? ButtonKind.Normal : ButtonKind.Main;
    }

    private void lockWash(short position)
    {
        // Expects a present line at the position and fails without one.
        var line = nowSkillList.Find(line => line.posi == position)!;
        line.islock = !line.islock;
        // The line itself is queued, not its position, so a refusal can be undone on the same
        // object even after another captain has been chosen.
        locking.Enqueue(line);
        Net.send(new send_lock_hero_baptize { user_hero_id = nowHeroItem!._id, position = position, is_lock = line.islock });
        ShowWash();
    }

    /// <summary>A refused lock springs back: the next roll would not heed it.</summary>
    private void lockWashNeedItem(recv_lock_hero_baptize reply)
    {
        // Answers carry no use of a position here: each is taken to belong to the oldest open
        // lock, so replies must come in the order of the requests. With an empty queue, line is
        // null and nothing is turned back.
        locking.TryDequeue(out var line);
        if (IncClass.getBackResult(reply.result))
        {
            _washVo.need_item_num = reply.need_item_num;
        }
        else
        {
            line?.islock = !line.islock;
        }

        ShowWash();
    }

    /// <summary>Asks before a line that is hard to get is thrown away.</summary>
    private void doWash(Node go)
    {
        // The money is checked first, so the player isn't asked to give up a line for a roll that
        // can't be paid.
        if (!IncClass.checkResources(washPrice.Amount, 0, 0))
        {
            return;
        }

        // Captain and notes are fixed before the question, so a later answer still concerns what
        // was on show when the button was clicked.
        var (notes, order) = (washGoodsItem.goodsVo, new send_baptize_hero { user_hero_id = nowHeroItem!._id });
        if (_washVo.baptize_list.Exists(IsLossOf))
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskDropOutstandingLine), Deed.Loss("@Retrain"), _ => Roll(notes, order));
        }
        else
        {
            Roll(notes, order);
        }
    }

    private void Roll(Goods notes, send_baptize_hero order)
    {
        // The order is sent from the callback, so it depends on useOrBuy having dealt with the
        // notes. The user's id in the key keeps the preference apart for each account.
        IncClass.useOrBuy(notes, notes._needNum, PrefsName.IsNoTipBuyHeroWashUseMoney_ + Common.userId, () =>
        {
            Net.send(order);
            doWashBt.RestAfter(send_baptize_hero.Id);
        });
    }

    /// <summary>It shines golden, and the captain has none as good in its place.</summary>
    private bool IsLossOf(proto_baptize_info rolled) =>
        Ratio.Of(rolled.num, rolled.max_num) >= IncClass.Outstanding
        && nowSkillList.Find(line => line.posi == rolled.posi) is var line && !(line?.num >= rolled.num);

    /// <summary>The new lines come by themselves. Notes may have been bought even if the roll is refused.</summary>
    private void getWashBack(recv_baptize_hero reply)
    {
        // The result isn't used to branch, for the panel is redrawn either way.
        IncClass.getBackResult(reply.result);
        ShowWash();
    }

    private void sendWashSave(Node go) => Net.send(new send_save_baptize_hero { user_hero_id = nowHeroItem!._id });

    private void saveWashBack(recv_save_baptize_hero reply)
    {
        if (IncClass.getBackResult(reply.result) && nowHeroItem is { } row)
        {
            // Hides the save button at once; the information asked for next then replaces the roll
            // still held in _washVo.
            ShowRollWaits(false);
            Net.send(new send_get_hero_baptize_info { user_hero_id = row._id });
        }
    }
}
