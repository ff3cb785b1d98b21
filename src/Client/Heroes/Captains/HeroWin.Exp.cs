using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Books. They are counted here while a button is held, and sent together when it is let go or the level is full.</summary>
public sealed partial class HeroWin
{
    private const string HeroUpSound = "heroUpSound";
    private const double LevelUpSeconds = 1.2;

    [Child($"{Info}/expBookBt")] private readonly Button expBookBt = null!;
    [Child("AnchorCenter/expBox")] private readonly Node expBox = null!;
    [Child("AnchorCenter/expBox/closeBt")] private readonly Button expCloseBt = null!;
    [Child("AnchorCenter/expBox/head")] private readonly CaptainPortrait expHead = null!;
    [Child("AnchorCenter/expBox/nameLab")] private readonly Label expNameLab = null!;
    [Child("AnchorCenter/expBox/level")] private readonly CaptainLevel expLevel = null!;
    [Child("AnchorCenter/expBox/expList")] private readonly Grid<ItemHeroUseExpList> expList = null!;

    /// <summary>The books that have been used here, and not been sent yet.</summary>
    private short useExpItemId, useExpItemNum;

    private bool isSendAddExp;

    /// <summary>No books are on their way, and the captain can still learn.</summary>
    public bool TakesBooks => !isSendAddExp && nowHeroItem is { _maxExp: > 0 };

    public void addHeroExp(short goodsId, int exp)
    {
        var row = nowHeroItem!;
        row._nowExp += exp;
        level.Show(row.dataVo.hero_lv, row._nowExp, row._maxExp, isAtOnce: true);
        expLevel.Show(row.dataVo.hero_lv, row._nowExp, row._maxExp, isAtOnce: true);
        useExpItemId = goodsId;
        useExpItemNum++;
        if (row._nowExp >= row._maxExp)
        {
            SoundAction.PlayUISound(HeroUpSound);
            sendAddExp();
        }
    }

    public void sendAddExp()
    {
        if (useExpItemNum > 0)
        {
            isSendAddExp = true;
            Net.send(new send_hero_use_exp_item { user_hero_id = nowHeroItem!._id, goods_id = useExpItemId, num = useExpItemNum });
            useExpItemNum = 0;
        }
    }

    private void BindExp()
    {
        expBookBt.Click = showExpBox;
        expCloseBt.Click = go =>
        {
            // Escape can close the box under a button that is still held.
            sendAddExp();
            IncClass.closeMiniWin(go);
        };
    }

    private void showExpBox(Node go)
    {
        expBox.Active = true;
        expLevel.Empty();
        var books = item_config.GetList().Where(row => row.Item_Sort_Id == ItemSort.ExpBook);
        expList.Fill(books, (row, book) => row.initData(IncClass.getGoodsVo(GoodsSort.Item, book.Id)), book => book.Id);
        getExpBookItemList();
    }

    /// <summary>The rows stay, for one of them may be held.</summary>
    private void getExpBookItemList()
    {
        var hero = nowHeroItem!.dataVo;
        expHead.initData(hero);
        expNameLab.Text = CaptainFigure.NameOf(hero);
        expLevel.Show(hero.hero_lv, hero.now_exp, hero.max_exp);
        foreach (var row in expList.Rows)
        {
            row.initData(IncClass.getGoodsVo(GoodsSort.Item, row.goodsVo._goodsId));
        }
    }

    /// <summary>A refusal takes back what was shown ahead of the server.</summary>
    private void returnAddExp(recv_hero_use_exp_item reply)
    {
        isSendAddExp = false;
        if (!IncClass.getBackResult(reply.result) && nowHeroItem is { } row)
        {
            row.initData(row.dataVo);
            showHeroInfo();
            getExpBookItemList();
        }
    }

    private void PlayLevelUp() =>
        IncClass.playEffect(expBox.Active ? expHead.Node : figure.Node, "ItemHeroLevelUp", LevelUpSeconds);
}
