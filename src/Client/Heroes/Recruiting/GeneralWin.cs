/*
 * Asks for the captain named by Common.userGeneralId and shows how far the friendship has come.
 * Both the first answer and the answer to a gift end in ShowFriendship, which redraws the number,
 * bar and hint and fills the gifts anew. A gift's button sends it to the captain remembered in
 * _heroId.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A famous captain, whose friendship is won with gifts.</summary>
public sealed class GeneralWin : BaseUI, IServerWindow
{
    private const double RunSeconds = 0.5;

    [Child("AnchorCenter/figure")] private readonly CaptainFigure figure = null!;
    [Child("AnchorCenter/talent")] private readonly CaptainTalent talent = null!;
    [Child("AnchorCenter/friendlyNum")] private readonly Label friendlyNum = null!;
    [Child("AnchorCenter/friendlyPro")] private readonly ProgressBar friendlyPro = null!;
    [Child("AnchorCenter/hintLab")] private readonly Label hintLab = null!;
    [Child("AnchorCenter/gift{1..3}")] private readonly ItemGeneralGift[] gifts = null!;

    private int _heroId;
    private int _nowFriendlyNum;

    protected override bool PaysAtOnce => true;

    /// <summary>The window of the challenges shares the messages, and gets its own from here.</summary>
    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_hero_famous_info reply:
                getHeroInfo(reply);
                break;
            case recv_hero_famous_lib_send_item reply:
                getGiftBack(reply);
                break;
            default:
                // Passed on unread, so the other window decodes the message itself; if it is not
                // open, the message is dropped.
                ChallengeWin.Instance?.requestData(e);
                break;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(new send_get_hero_famous_info { hero_id = Common.userGeneralId });
        // Cleared once used, which is why later messages take the captain from _heroId.
        Common.userGeneralId = 0;
    }

    private void getHeroInfo(recv_get_hero_famous_info reply)
    {
        // Without a captain in the answer the window stays as it was.
        if (reply.hero_info is { } hero)
        {
            _heroId = hero.hero_id;
            figure.initData(hero, isFamous: true);
            talent.initData(hero);
            ShowFriendship(hero.good_num);
        }
    }

    private void getGiftBack(recv_hero_famous_lib_send_item reply)
    {
        // A refused gift leaves number, bar and gifts untouched.
        if (IncClass.getBackResult(reply.result))
        {
            ShowFriendship(reply.good_num);
        }
    }

    /// <summary>
    /// Takes the new total, not the gain. The sound therefore plays on opening too, not only after
    /// a gift.
    /// </summary>
    private void ShowFriendship(int friendship)
    {
        SoundAction.PlayUISound(SoundName.AddFriendly);
        _nowFriendlyNum = friendship;
        friendlyNum.Text = Figures.OutOf(friendship, CaptainRules.FullFriendship);
        friendlyPro.RunTo(Ratio.Of(friendship, CaptainRules.FullFriendship), RunSeconds);
        hintLab.Text = IncClass.Inter(friendship < CaptainRules.FullFriendship ? Say.AboutFriendship : Say.FriendWon);
        // Comes after _nowFriendlyNum has been set, as the gifts are filled with that number.
        getGiftList();
    }

    private void getGiftList()
    {
        foreach (var (index, row) in item_config.GetList().Where(row => row.Item_Sort_Id == ItemSort.HeroGift).Index())
        {
            // Gifts take their places in the order of the table. The index is held to the last
            // place, so a fourth row would be drawn over the third. Each button keeps the id of
            // its own row.
            gifts[Math.Min(index, gifts.Length - 1)].initData(
                IncClass.getGoodsVo(GoodsSort.Item, row.Id), _nowFriendlyNum, () => sendGift(row.Id));
        }
    }

    private void sendGift(int itemId) => Net.send(new send_hero_famous_lib_send_item { hero_id = _heroId, item_id = itemId });
}
