/*
 * Fills the part of the window that depends on how far the city has been spied on. BindDetails
 * prepares it once at creation; ShowDetails then runs for each reply about the city. It sets spyLv
 * first, because the stores, the towers and the rows of ships are all shown by that level. A later
 * reply, such as the one after a new probe, goes the same way and replaces what was shown.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What the spies have found out.</summary>
public sealed partial class UserInfoWin
{
    /// <summary>
    /// Takes the place of a spy level in the player's own city, and is high enough to light all
    /// three marks.
    /// </summary>
    private const int OwnLevel = 99;

    /// <summary>Without a spy, stores are only few, some or many.</summary>
    private const int MostOfFew = 5_000, MostOfSome = 20_000;

    /// <summary>From the city's own measures to those of its small picture.</summary>
    private const float PlaceScale = 0.14f;

    [Child("battlePoint")] private readonly Label battlePoint = null!;
    [Child("resourceBox/userMetal")] private readonly Label userMetal = null!;
    [Child("resourceBox/userParticle")] private readonly Label userParticle = null!;
    [Child("resourceBox/userGameMoney")] private readonly Label userGameMoney = null!;
    [Child("buildBox/spaceBox/spaceImg")] private readonly Sprite spaceImg = null!;
    [Child("buildBox/spaceBox/fortressBox")] private readonly Node fortressBox = null!;
    [Child("rigBox/rigListBox/rigListGridBox/rigList")] private readonly Grid<ItemUserInfoWinRigList> rigList = null!;
    [Child("spyTime")] private readonly Countdown spyTime = null!;
    [Child("spyBox")] private readonly Node spyBox = null!;
    [Child("spyBox/spy{1..3}")] private readonly Sprite[] spyMarks = null!;

    private int spyLv;

    private void BindDetails()
    {
        spyBox.Active = false;
        rigList.EmptyHint = Node.Find("rigBox/noShipsLab");
        spyTime.Write = seconds => seconds > 0 ? IncClass.Inter(Say.ScoutingReportValid, IncClass.secondToTime(seconds)) : "";
    }

    private void ShowDetails(recv_map_ui_probe_map_info reply)
    {
        // The window about something else may have asked just before this one was opened.
        if (reply.id != dataVo?.id)
        {
            return;
        }

        // The order counts: the own city needs no report, and a report whose time is over gives 0
        // even if spy_num is still 2.
        spyLv = IsOwn ? OwnLevel : reply.spy_time < Common.userVo.system_time ? 0 : reply.spy_num;
        spyTime.Until(reply.spy_time);

        // Scout before you strike.
        spyBt.Kind = spyLv > 0 ? ButtonKind.Normal : ButtonKind.Main;
        atkBt.Kind = spyLv > 0 ? ButtonKind.Main : ButtonKind.Normal;
        spyBox.Active = probesLab.Node.Active = !IsOwn;
        probesLab.Text = IncClass.Inter(Say.ProbesHeld, Figures.Whole(Probes._nowNum));
        foreach (var (index, mark) in spyMarks.Index())
        {
            // Marks count from 0, levels and labels from 1: level 2 lights spyLab1 and spyLab2 and
            // leaves spyLab3 red.
            var isKnown = spyLv > index;
            mark.PictureName = isKnown ? "InfoState1" : "InfoState0";
            mark.Node.Find<Label>($"spyLab{index + 1}")!.Colour = isKnown ? ColorType.GreenColor : ColorType.RedColor;
        }

        ShowStores(reply);
        // Below the tower level the list is empty, which still clears the markers of an earlier
        // reply.
        ShowTowers(spyLv >= SpyLevel.Towers ? reply.build_list : []);
        var fleet = reply.user_list.FirstOrDefault();
        userImg.PictureName = fleet?.user_pic ?? City.user_pic;
        // The rows are made at any level, and each is given spyLv. Without a fleet in the reply
        // the list is empty.
        rigList.Fill(fleet?.hero_list ?? [], (row, ship) => row.initData(ship, spyLv), ship => ship.user_rig_id);
    }

    private void ShowStores(recv_map_ui_probe_map_info reply)
    {
        var words = IncClass.Inter(Say.StoreEstimates).Split('|');
        battlePoint.Text = spyLv < SpyLevel.Stores ? words[0] : Figures.Whole(reply.fire_power);

        // The window in which a fleet is sent there shows the same.
        City.power = spyLv < SpyLevel.Stores ? 0 : reply.fire_power;
        userMetal.Text = Stored(GoodsSort.Metal);
        userParticle.Text = Stored(GoodsSort.Particle);
        userGameMoney.Text = Stored(GoodsSort.GameMoney);

        string Stored(sbyte sort)
        {
            // Of several entries of one sort the one with the highest rank counts; none at all
            // counts as 0.
            var amount = reply.goods_list.OrderBy(goods => goods.rank).LastOrDefault(goods => goods.goods_sort_id == sort)?.num ?? 0;
            // words[0] is kept for the unknown power. A store of 5,000 gives words[1], 5,001 to
            // 20,000 give words[2], and more gives words[3].
            return spyLv >= SpyLevel.Stores
                ? IncClass.conversionResNum(amount)
                : words[amount <= MostOfFew ? 1 : amount <= MostOfSome ? 2 : 3];
        }
    }

    private void ShowTowers(List<proto_user_build_convey_info> buildings)
    {
        spaceImg.PictureName = spyLv >= SpyLevel.Towers ? "SpaceStationImg_1" : "SpaceStationImg_0";
        TowerPlan.Show(fortressBox, buildings, "ItemUserInfoWinFortress", PlaceScale);
    }
}
