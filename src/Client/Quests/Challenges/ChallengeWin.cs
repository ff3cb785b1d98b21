/*
 * Lists the captains with the tries left to challenge them, and handles recruiting and the
 * purchase of more tries. OnStart requests the list, whose reply sets the counters and fills the
 * rows; later messages update single rows or the maximum. ShowTries has to follow a change to the
 * counters or to a captain's friendship, since it draws from both.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The famous captains, whose friendship is won in trials and with gifts until they can be recruited.</summary>
public sealed class ChallengeWin : BattleModeWin, IServerWindow
{
    [Child("AnchorCenter/challengeListBox/challengeListGridBox/challengeList")]
    private readonly Grid<ItemChallengeWinChallengeList> challengeList = null!;
    [Child("AnchorCenter/challengeTime")] private readonly Label challengeTime = null!;
    [Child("AnchorCenter/addChallengeTime")] private readonly Button addChallengeTime = null!;

    /// <summary>
    /// Tries used, tries allowed and the price of more. What is left is the difference: 3 used of 5
    /// leaves 2.
    /// </summary>
    private int _nowAtkNum, _maxAtkNum, _buyChallengeNeedMoney;

    public static ChallengeWin? Instance => Windows.Find<ChallengeWin>();

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_hero_famous_list reply:
                getHeroList(reply);
                break;
            case recv_recruito_famous reply:
                employBack(reply);
                break;
            case recv_buy_atk_hero_famous reply:
                buyBack(reply);
                break;
            case recv_ref_hero_famous_list news:
                news.hero_list.ForEach(refreshHero);
                break;
            // Takes whatever the cases above did not, null included, so it has to stay last.
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>Whether a try is left. If not, the player is told so and shown the way to more, before a fleet is chosen in vain.</summary>
    internal bool HasTryLeft()
    {
        if (_maxAtkNum > _nowAtkNum)
        {
            return true;
        }

        IncClass.tipTextWin(Say.NoChallengeTries);
        IncClass.buttonTip(addChallengeTime.Node);
        return false;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        addChallengeTime.Click = buyChallengeTime;
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_hero_famous_list.Id);
    }

    /// <summary>
    /// Null when the captain is not in the list; the callers then leave the rows as they are.
    /// </summary>
    private ItemChallengeWinChallengeList? RowOf(int hero) => challengeList.Rows.FirstOrDefault(row => row.dataVo.hero_id == hero);

    private void getHeroList(recv_get_hero_famous_list reply)
    {
        _nowAtkNum = reply.now_atk_num;
        _maxAtkNum = reply.max_atk_num;
        _buyChallengeNeedMoney = reply.need_money;
        challengeList.Fill(reply.hero_list, (row, hero) => row.initData(hero, hero.is_have), hero => hero.hero_id);
        ShowTries();
    }

    /// <summary>Shows the tries that are left, while there is somebody to challenge.</summary>
    private void ShowTries()
    {
        challengeTime.Text = $"{_maxAtkNum - _nowAtkNum}";
        // Shown if some captain's friendship has begun but is not complete: with 100 needed, 1 to
        // 99 count, while 0 and 100 do not.
        challengeTime.Node.Active = addChallengeTime.Node.Active =
            challengeList.Rows.Any(row => row.dataVo.good_num >= 1 && row.dataVo.good_num < row.dataVo.need_good_num);
    }

    private void refreshHero(proto_hero_info hero)
    {
        if (RowOf(hero.hero_id) is { } row)
        {
            // Keeps the row's own mark of ownership instead of the one in the news, so a captain
            // marked by employBack stays marked.
            row.initData(hero, row._isHave);
            ShowTries();
        }
    }

    private void employBack(recv_recruito_famous reply)
    {
        if (IncClass.getBackResult(reply.result) && RowOf(reply.hero_id) is { } row)
        {
            SoundAction.PlayUISound(SoundName.EmployHeroSuccess);
            row.initData(row.dataVo, isHave: true);
        }
    }

    private void buyChallengeTime(Node go)
    {
        // A price below 1 means that no more tries can be bought, so nothing is asked or sent.
        if (_buyChallengeNeedMoney < 1)
        {
            IncClass.tipTextWin(Say.NoMoreChallengeTries);
            return;
        }

        // Copied so that the question can notice a change: asked at 20, it is moot once a new list
        // sets the price to 40. Comparing the field with itself would never show that.
        var price = _buyChallengeNeedMoney;
        IncClass.confirmPay(
            price, IncClass.Inter(Say.AskBuyChallengeTries, price), "@Buy", () => Net.send(send_buy_atk_hero_famous.Id))
            ?.IsMoot = () => _buyChallengeNeedMoney != price;
    }

    private void buyBack(recv_buy_atk_hero_famous reply)
    {
        if (IncClass.getBackResult(reply.result))
        {
            // The reply carries the new maximum, not the number bought, so it replaces the old
            // one. With 3 used, a change from 5 to 6 shows 3 left.
            _maxAtkNum = reply.atk_num;
            ShowTries();
        }
    }
}
