/*
 * Shows a planet's defence pieces in places around its picture and sends donations that raise the
 * chosen piece. showDefendBox comes first: it keeps the planet id that a later donation carries
 * and asks the server for the list. getEquipInfo then binds the buttons, lays out the places and
 * fills them, while refreshEquipInfo applies later news on top of the stored reply. Both end in
 * Fill, which redraws the chosen piece's details through showEquipUpBox, so a refresh keeps the
 * player's choice.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A planet's towers and modules around its picture, and the donation that raises the chosen one.</summary>
public sealed class PlanetDefenceBox : Component
{
    private const string Up = "defenseUpBox/";

    [Child("closeBt")] private readonly Button closeBt = null!;
    [Child("defenseShowBox/starImg")] private readonly Sprite starImg = null!;
    /// <summary>
    /// The index, counted from 0, is the position the server gives a piece, so position 0 belongs
    /// to the first slot.
    /// </summary>
    [Child("defenseShowBox/movePanel/position{1..30}")] private readonly ItemLeagueManorBoxEquipList[] allEquipVos = null!;
    [Child(Up + "equipNameLab")] private readonly Label equipNameLab = null!;
    [Child(Up + "buildImg")] private readonly Sprite buildImg = null!;
    [Child(Up + "nowLvLab")] private readonly Label nowLvLab = null!;
    [Child(Up + "nextBox")] private readonly Node nextBox = null!;
    [Child(Up + "nextBox/nextLvLab")] private readonly Label nextLvLab = null!;
    [Child(Up + "nextBox/expNumLab")] private readonly Label expNumLab = null!;
    [Child(Up + "nextBox/expBarImg")] private readonly ProgressBar expBarImg = null!;
    [Child(Up + "equipQuality{1..3}")] private readonly Node[] equipQualities = null!;
    [Child(Up + "donateMoneyLab")] private readonly Price donateMoneyLab = null!;
    [Child(Up + "getExpNumLab")] private readonly Label getExpNumLab = null!;
    [Child(Up + "getHonorNumLab")] private readonly Label getHonorNumLab = null!;
    [Child(Up + "residualTimesLab")] private readonly Label residualTimesLab = null!;
    [Child(Up + "coolingTimeLab")] private readonly Countdown coolingTimeLab = null!;
    [Child(Up + "donateBt")] private readonly Button donateBt = null!;

    /// <summary>
    /// Last full reply. News changes only its donation counts; the price and the rewards stay as
    /// the reply gave them.
    /// </summary>
    private recv_get_planet_equip_list defenseVo = new();
    private ItemLeagueManorBoxEquipList? nowEquipItem;
    private int planetId;

    /// <summary>The panel opens with the server's answer.</summary>
    public void showDefendBox(planet_config planet)
    {
        planetId = planet.Id;
        starImg.PictureName = planet.Pic;
        Net.send(new send_get_planet_equip_list { map_goods_id = planetId });
    }

    public void getEquipInfo(recv_get_planet_equip_list reply)
    {
        defenseVo = reply;
        // A planet without any pieces leaves the panel hidden.
        Node.Active = reply.equip_list.Count > 0;
        closeBt.Click = _ => hideDefenseBox();
        donateBt.Click = _ => sendUpEquip();
        coolingTimeLab.Write = seconds => IncClass.Inter(Say.NextDonationIn, IncClass.secondToTime(seconds));
        // The button opens again by the client's own countdown, without another message from the
        // server.
        coolingTimeLab.Ended = () => Cool(0);
        foreach (var (position, slot) in allEquipVos.Index())
        {
            slot.Place(position, showEquipUpBox);
        }

        Cool(reply.last_time);
        Fill(reply.equip_list);
    }

    public void refreshEquipInfo(recv_ref_planet_equip news)
    {
        // News also arrives for other users' donations. Those change the pieces below, but not
        // this player's count or waiting time.
        if (news.user_id == Common.userId)
        {
            defenseVo.now_num = news.now_num;
            defenseVo.max_num = news.max_num;
            Cool(news.last_time);
        }

        // Must run before Fill, which overwrites the levels compared here. A piece going from
        // level 3 to 4 plays the sound; a slot without data or a position outside the array
        // compares as null, which is false, and stays silent.
        if (news.equip_list.Exists(piece => allEquipVos.ElementAtOrDefault(piece.position)?.dataVo?.lv < piece.lv))
        {
            SoundAction.PlayUISound(SoundName.EquipLvUp);
        }

        Fill(news.equip_list);
    }

    private void Fill(List<proto_goods_info> pieces)
    {
        // Pieces whose position has no slot are skipped.
        pieces.ForEach(piece => allEquipVos.ElementAtOrDefault(piece.position)?.initData(piece));
        // Keeps the slot already chosen, else takes the first one that holds a piece. With
        // neither, the details stay as they are.
        if ((nowEquipItem ?? Array.Find(allEquipVos, slot => slot.dataVo is not null)) is { } shown)
        {
            showEquipUpBox(shown);
        }
    }

    /// <summary>
    /// The slot must hold a piece. Fill passes only such slots, and a slot's dataVo is never set
    /// back to null.
    /// </summary>
    private void showEquipUpBox(ItemLeagueManorBoxEquipList slot)
    {
        // The old mark goes first: on a refresh both are the same slot, and the reverse order
        // would leave it unmarked.
        nowEquipItem?.IsChosen = false;
        nowEquipItem = slot;
        slot.IsChosen = true;
        var (piece, goods) = (slot.dataVo!, slot.equipGoodsVo);
        equipNameLab.Text = goods._name;
        buildImg.PictureName = goods._bigPic;
        nowLvLab.Text = $"Lv.{piece.lv}";
        nextLvLab.Text = $"Lv.{piece.lv + 1}";
        nextBox.Active = !goods._isMaxLv;
        // For a piece, need_game_money is the total that num grows towards on this bar. The price
        // of a donation is the field of the same name in defenseVo.
        expNumLab.Text = Figures.OutOf(piece.num, piece.need_game_money);
        expBarImg.Value = Ratio.Of(piece.num, piece.need_game_money);
        foreach (var (place, line) in equipQualities.Index())
        {
            // Either list may be null or shorter than the three lines; a line without a present
            // effect is hidden.
            var (now, next) = (goods._effList?.ElementAtOrDefault(place), goods._nextEffList?.ElementAtOrDefault(place));
            line.Active = now is not null;
            line.Find<Label>("nameLab")!.Text = now?.eff_name ?? "";
            line.Find<Label>("qualityNumBefore")!.Text = now?.eff_str ?? "";
            line.Find<Label>("qualityImg/qualityNumAfter")!.Text = next?.eff_str ?? "";
            // The next value appears only if it is higher and the piece is built. From 10 to 12 at
            // level 2 it shows; at level 0, or with no next effect, it doesn't.
            line.Find("qualityImg")!.Active = now?.eff_num < next?.eff_num && piece.lv > 0;
        }

        donateMoneyLab.Amount = defenseVo.need_game_money;
        getExpNumLab.Text = Figures.Signed(IncClass.getGoodsNum(defenseVo.goods_list, GoodsSort.EquipExp));
        getHonorNumLab.Text = Figures.Signed(IncClass.getGoodsNum(defenseVo.goods_list, GoodsSort.LeagueHonor));
        // With 3 of 10 donations used, this reads as 7 out of 10.
        residualTimesLab.Text = IncClass.Inter(
            Say.DefenceDonationsLeft, Figures.OutOf(defenseVo.max_num - defenseVo.now_num, defenseVo.max_num));
    }

    private void Cool(int seconds)
    {
        donateBt.Disabled = seconds > 0;
        // The server gives seconds left, the countdown wants an end time: 90 seconds at system
        // time 1000 end at 1090.
        coolingTimeLab.Until(seconds > 0 ? Common.userVo.system_time + seconds : 0);
    }

    private void sendUpEquip()
    {
        // Money is tested first, so a player who is short gets the tip even when no piece is
        // chosen. With money but no piece, nothing is sent.
        if (Common.userVo.game_money < defenseVo.need_game_money)
        {
            IncClass.tipNotEnoughGameMoney(true);
        }
        else if (nowEquipItem?.dataVo is { } piece)
        {
            Net.send(new send_up_planet_equip { map_goods_id = planetId, posi = piece.position });
        }
    }

    private void hideDefenseBox()
    {
        Net.send(send_planet_close_equip.Id);
        Node.Active = false;
    }
}

/// <summary>A place for one piece of a planet's defence. It stays hidden while it has none.</summary>
public sealed class ItemLeagueManorBoxEquipList : Component
{
    /// <summary>
    /// 6 inner places and 3 rounds of 8 outer ones make 30, one for each slot of the panel.
    /// </summary>
    private const int InnerPlaces = 6, OuterPlaces = 8, OuterRounds = 3;
    private const float UnbuiltAlpha = 0.45f;

    /// <summary>
    /// Half widths and half heights; as these differ, the rings are ellipses.
    /// </summary>
    private static readonly Vector2 InnerRing = new(180, 142), OuterRing = new(318, 222);

    [Child("equipPic")] private readonly Sprite equipPic = null!;
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("chooseImg")] private readonly Node chooseImg = null!;

    public proto_goods_info? dataVo { get; private set; }

    public Goods equipGoodsVo { get; private set; } = new();

    public bool IsChosen
    {
        set => chooseImg.Active = value;
    }

    /// <summary>The outer ring fills evenly: each round of places lies between those of the one before.</summary>
    public void Place(int position, Action<ItemLeagueManorBoxEquipList> choose)
    {
        // For inner positions this result goes unused. Outer ones start half a place in, and each
        // round adds a third of a place: positions 6, 14 and 22 stand at 22.5, 37.5 and 52.5
        // degrees, and position 7 follows at 67.5, so neighbours are 15 degrees apart.
        var (round, place) = Math.DivRem(position - InnerPlaces, OuterPlaces);
        var turns = position < InnerPlaces ? (float)position / InnerPlaces : (place + 0.5f + ((float)round / OuterRounds)) / OuterPlaces;
        // Sine goes to x and cosine to y, so angle 0 lies on the y axis: position 0 is at (0,
        // 142).
        var (sin, cos) = MathF.SinCos(turns * MathF.Tau);
        Node.Position = new Vector2(sin, cos) * (position < InnerPlaces ? InnerRing : OuterRing);
        // Reuses an existing touch area and replaces its handler, so placing the slot again with a
        // later reply adds no second click.
        Node.GetOrAdd<TouchArea>().Click = _ => choose(this);
    }

    public void initData(proto_goods_info piece)
    {
        dataVo = piece;
        equipGoodsVo = IncClass.getGoodsVo(piece.goods_sort_id, piece.goods_id);
        Node.Active = true;
        equipPic.PictureName = equipGoodsVo._bigPic;
        equipPic.Node.Alpha = piece.lv > 0 ? 1 : UnbuiltAlpha;
        lvLab.Text = $"Lv.{piece.lv}";
    }
}
