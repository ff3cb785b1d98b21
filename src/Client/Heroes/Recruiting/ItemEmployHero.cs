/*
 * Switches one place between three looks: a captain on offer, nobody, and a captain who has just
 * joined. EmployHeroWin fills it through initData and empties it through showNone, which also runs
 * when the captain's time is up; showJoined builds on the empty look. dataVo is null unless a
 * captain is on offer, and the window relies on that. The gift has a life of its own: it outlasts
 * the captain and is handed to the list of gains only once, by rewardGift.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One of the three places in the quarters: a captain on offer, perhaps with a gift, or nobody.</summary>
public sealed class ItemEmployHero : Component
{
    [Child("noneBox")] private readonly Node noneBox = null!;
    [Child("noneBox/noneImg")] private readonly Node noneImg = null!;
    [Child("noneBox/joinedLight")] private readonly PrizeLight joinedLight = null!;
    [Child("noneBox/head")] private readonly CaptainPortrait joinedHead = null!;
    [Child("noneBox/noneLab")] private readonly Label noneLab = null!;
    [Child("noneBox/goHeroBt")] private readonly Button goHeroBt = null!;
    [Child("heroBox")] private readonly Node heroBox = null!;
    [Child("heroBox/figure")] private readonly CaptainFigure figure = null!;
    [Child("heroBox/talent")] private readonly CaptainTalent talent = null!;
    [Child("heroBox/rigTypeIcon")] private readonly Sprite rigTypeIcon = null!;
    [Child("heroBox/growthLab")] private readonly Label growthLab = null!;
    [Child("heroBox/heroQuality{1..3}")] private readonly Label[] qualityLabs = null!;
    [Child("heroBox/ownShipsLab")] private readonly Label ownShipsLab = null!;
    [Child("heroBox/timeLab")] private readonly Countdown timeLab = null!;
    [Child("heroBox/costLab")] private readonly Price cost = null!;
    [Child("heroBox/employBt")] private readonly Button employBt = null!;
    [Child("giftBox")] private readonly Node giftBox = null!;
    [Child("giftBox/itemGoods")] private readonly ItemGoods giftItem = null!;
    [Child("giftBox/tipLab")] private readonly Label giftTipLab = null!;
    [Child("giftBox/nameLab")] private readonly Label giftNameLab = null!;
    [Child("giftBox/rewardBt")] private readonly Button rewardBt = null!;

    /// <summary>The gift, until it has been shown as a gain.</summary>
    private proto_goods_info? goodsVo;

    /// <summary>Null while nobody is here.</summary>
    public proto_hero_info? dataVo { get; private set; }

    /// <param name="isBest">Its button is the window's main one.</param>
    public void initData(proto_hero_info hero, proto_goods_info? gift, bool isBest)
    {
        dataVo = hero;
        Node.GetOrAdd<Subject>().Set(hero.user_hero_id);
        // Replaces any gift still unseen, so showNone has to come first, as it does in
        // getHeroInfo.
        goodsVo = gift;
        heroBox.Active = true;
        noneBox.Active = false;
        giftBox.Active = gift is not null;
        figure.initData(hero);
        talent.initData(hero);
        rigTypeIcon.PictureName = rig_type_config.GetObj(hero.rig_type_id).RigTypeIcon;
        growthLab.Text = IncClass.Inter(Say.Growth, hero.growing_value);
        qualityLabs[0].Text = $"{hero.hero_captain}";
        qualityLabs[1].Text = $"{hero.hero_control}";
        qualityLabs[2].Text = $"{hero.hero_perceive}";
        ownShipsLab.Text = IncClass.Inter(
            Say.NameAndValue, IncClass.Inter(Say.ShipsOfTypeOwned, IncClass.getRigTypeName(hero.rig_type_id)), hero.rig_type_num);
        // Grey warns that the player owns no ship this captain could lead.
        ownShipsLab.Colour = hero.rig_type_num < 1 ? Colours.Muted : ColorType.GreenColor;
        cost.Amount = hero.game_money;
        employBt.Kind = isBest ? ButtonKind.Main : ButtonKind.Normal;
        // last_time is a span and the countdown wants a moment: 600 seconds at a system_time of
        // 1000 gives 1600. A captain without a time to leave gets 0.
        timeLab.Until(hero.last_time > 0 ? Common.userVo.system_time + hero.last_time : 0);
        if (gift is not null)
        {
            giftItem.initData(gift);
            giftTipLab.Text = IncClass.Inter(gift.goods_sort_id == GoodsSort.VipExp ? Say.BringsVipPoints : Say.BringsGift);
            giftNameLab.Text = IncClass.rankColor(giftItem.goodsVo._name, giftItem.goodsVo._rank);
        }
    }

    /// <summary>Without room in the quarters the button only leads to their next level.</summary>
    public void showRoom(bool hasRoom) => employBt.Grey = !hasRoom;

    /// <summary>A captain who goes leaves the gift behind.</summary>
    public void showNone()
    {
        // Safe to repeat on a place without a gift: nothing is added then.
        rewardGift();
        dataVo = null;
        heroBox.Active = false;
        noneBox.Active = true;
        noneImg.Active = true;
        joinedHead.Node.Active = joinedLight.Node.Active = false;
        goHeroBt.Node.Active = false;
        noneLab.Text = IncClass.Inter(Say.NobodyWaitsHere);
    }

    /// <summary>The place is empty, and shows the way to the new captain.</summary>
    public void showJoined(proto_hero_info hero)
    {
        // Must come first: it sets the look of an empty place, parts of which are then changed,
        // and would undo them if called later. It also clears dataVo, so the captain is taken from
        // the argument.
        showNone();
        noneImg.Active = false;
        joinedHead.Node.Active = joinedLight.Node.Active = true;
        goHeroBt.Node.Active = true;
        joinedHead.initData(hero);
        noneLab.Text = IncClass.Inter(Say.JoinedYou, CaptainFigure.NameOf(hero));
        // The captain's id is kept by the handler, as the place no longer holds the record. The
        // quarters close before the list of captains opens on the new one.
        goHeroBt.Click = _ =>
        {
            EmployHeroWin.Instance?.closeWin();
            IncClass.openHeroWin(hero.user_hero_id);
        };
    }

    /// <summary>The gift is in the bag already; this shows it, once.</summary>
    public void rewardGift()
    {
        if (goodsVo is not null)
        {
            Main.Instance.getGoodsMovieList.Add(IncClass.getGoodsVo(goodsVo));
        }

        // Forgetting the gift is what makes it appear once, though the button, a refresh, an
        // emptied place and the closing window all come here.
        goodsVo = null;
        giftBox.Active = false;
    }

    protected override void OnCreate()
    {
        employBt.Click = _ => EmployHeroWin.Instance?.employHero(this);
        rewardBt.Click = _ => rewardGift();
        timeLab.Write = seconds => IncClass.Inter(Say.CaptainLeavesIn, IncClass.secondToTime(seconds));
        // When the time runs out the place empties itself without asking the server, and a gift
        // left behind is shown.
        timeLab.Ended = showNone;
    }
}
