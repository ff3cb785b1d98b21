/*
 * Shows one fortress and, at war, the way to its opponent and to the events that help it.
 * ShowTarget polls for the target's fortress, and getFortressInfo draws the reply and starts a
 * timer that ticks once a second. The timer changes the numbers in infoVo and fortress itself, so
 * between replies they are this window's own count. When experience or army time runs out it asks
 * again; when the state's time is over it closes the window. The opponent's fortress goes through
 * the same getFortressInfo and takes the place of the one shown.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A camp's fortress: how long its state lasts and, at war, its hull, its army and where to help it.</summary>
public sealed class FortressInfoWin : TargetWindow, IServerWindow
{
    /// <summary>The events that hasten the army, mend the hull and train the army, one of each for every camp.</summary>
    private static readonly int[] ArmyEvents = [8001, 8004, 8007], HullEvents = [8002, 8005, 8008], LevelEvents = [8003, 8006, 8009];

    [Child("rankBt")] private readonly Button rankBt = null!;
    [Child("galaxyNameLab")] private readonly Label galaxyNameLab = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("positionLab")] private readonly Label positionLab = null!;
    [Child("fortressImg")] private readonly Sprite fortressImg = null!;
    [Child("campImg")] private readonly Sprite campImg = null!;
    [Child("buildBox")] private readonly FortressGauge buildBox = null!;
    [Child("lvBox")] private readonly FortressGauge lvBox = null!;
    [Child("hpBox")] private readonly FortressGauge hpBox = null!;
    [Child("armyBox")] private readonly FortressGauge armyBox = null!;
    [Child("toolBox")] private readonly Button toolBox = null!;
    [Child("toolBox/fortressImg")] private readonly Sprite enemyImg = null!;
    [Child("toolBox/nameLab")] private readonly Label enemyNameLab = null!;
    [Child("toolBox/stateLab")] private readonly Label enemyStateLab = null!;
    [Child("peaceLab")] private readonly Node peaceLab = null!;

    /// <summary>
    /// Not just the last reply: timer counts its experience up and its army time down until the
    /// next one replaces it.
    /// </summary>
    private proto_world_camp_fort_detailed_info infoVo = new();
    private proto_world_camp_fort_info fortress = new();
    private Poll poll = null!;

    public static FortressInfoWin? Instance => Windows.Find<FortressInfoWin>();

    private bool IsAtWar => fortress.state == FortressState.AtWar;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_world_camp_fort_info reply:
                getFortressInfo(reply.world_camp_info);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        // Reads Target and not the fortress on view, so a poll asks for the fortress that the
        // window was opened for, even while the opponent is shown.
        poll = new Poll(this, () => Ask(Target.map_area_id, Target.world_camp_id));
        rankBt.Click = _ => Main.Open<FortressInfoListWin>().initData(Target.world_camp_id);
        // The field is read at the click, so the link leads to whichever fortress is on view then.
        positionLab.Node.GetOrAdd<TouchArea>().Click = _ => gotoMap(fortress.area_id, fortress.x, fortress.y);
        toolBox.Click = _ => showTFortressInfo();
        armyBox.Join = _ => GoToEvent(ArmyEvents);
        hpBox.Join = _ => GoToEvent(HullEvents);
        lvBox.Join = _ => GoToEvent(LevelEvents);
    }

    protected override void ShowTarget()
    {
        // Holds just the place, so that the position link has somewhere to lead before the reply
        // comes.
        fortress = new() { area_id = Target.map_area_id, x = Target.x, y = Target.y };
        poll.Now();
    }

    private static void Ask(int area, sbyte camp) =>
        Net.send(new send_get_world_camp_fort_info { map_area_id = area, world_camp_id = camp });

    private void getFortressInfo(proto_world_camp_fort_detailed_info? info)
    {
        // No fortress in the reply means that nothing can be drawn, so the window closes and the
        // fields keep their old values.
        if (info?.base_info is null)
        {
            closeWin();
            return;
        }

        // Fresh data has come, so a request still waiting is dropped; timer asks again when a
        // count runs out.
        poll.Cancel();
        infoVo = info;
        fortress = info.base_info;
        var camp = world_camp_config.GetObj(fortress.world_camp_id);
        nameLab.Text = camp.Name;
        fortressImg.PictureName = CampTexts.PictureOf(fortress);
        campImg.PictureName = camp.CampImg;
        galaxyNameLab.Text = map_area_config.GetObj(fortress.area_id).Name;
        positionLab.Text = $"[u]{CampTexts.CellOf(fortress.x, fortress.y)}[/u]";
        toolBox.Node.Active = IsAtWar;
        peaceLab.Active = !IsAtWar;

        // The events on the map in view work for its own fortress, not for the opponent.
        lvBox.MayJoin = hpBox.MayJoin = armyBox.MayJoin = IsAtWar && fortress.area_id == Target.map_area_id;
        // The opponent's box is filled when there is one; whether it is seen depends on IsAtWar
        // above.
        if (fortress.battle_fort_info is { } enemy)
        {
            var enemyCamp = world_camp_config.GetObj(enemy.world_camp_id);
            enemyImg.PictureName = enemyCamp.FortressImg;
            enemyNameLab.Text = enemyCamp.Name;
            enemyStateLab.Text = $"{map_area_config.GetObj(enemy.area_id).Name} · {CampTexts.StateOf(enemy)}";
        }

        buildBox.Note = CampTexts.StateOf(fortress);
        lvBox.Note = IsAtWar ? $"Lv.{info.army_lv}" : "";
        hpBox.Show(fortress.now_hp, fortress.max_hp, Figures.OutOf(fortress.now_hp, fortress.max_hp));
        // A second timer would count everything down twice a second, so one that is running is
        // left to pick up the new numbers. A new one ticks at once, so that the bars do not stay
        // blank for a second.
        if (!IsPending(timer))
        {
            Repeat(1, timer, first: 0);
        }
    }

    private void timer()
    {
        // Without experience to gain there is no progress to count: at war the level is shown as
        // the highest, otherwise a dash.
        if (infoVo.max_army_exp < 1)
        {
            lvBox.Show(0, 0, IsAtWar ? IncClass.Inter(Say.MaxLevel, infoVo.army_lv) : "–");
        }
        else if (infoVo.now_army_exp++ < infoVo.max_army_exp)
        {
            // The old value was compared and the raised one is shown: 9 of 10 passes and shows 10
            // of 10, and the next tick asks the server for the new level.
            lvBox.Show(infoVo.now_army_exp, infoVo.max_army_exp, Figures.OutOf(infoVo.now_army_exp, infoVo.max_army_exp));
        }
        else
        {
            poll.Again();
        }

        if (!IsAtWar)
        {
            // An army is readied during war alone, so in peace the bar is empty and no request is
            // made for it.
            armyBox.Show(0, 0, "–");
        }
        else if (infoVo.last_army_time-- > 0)
        {
            // Read after the countdown, so a last_army_time of 1 shows 0 and the tick after that
            // asks again.
            var left = infoVo.last_army_time;
            // The bar fills with the time gone by, while the text tells the time left: with 600
            // needed and 150 left it stands at 450 of 600.
            armyBox.Show(
                infoVo.need_army_time - left, infoVo.need_army_time, IncClass.Inter(Say.FortressArmyReadyIn, IncClass.secondToTime2(left)));
        }
        else
        {
            poll.Again();
        }

        // Counts on every tick, in peace and at war. A now_num of 3 shows 2, 1 and 0 on three
        // ticks, and the fourth closes the window because the state has ended.
        if (fortress.now_num-- > 0)
        {
            buildBox.Show(fortress.now_num, fortress.max_num, Figures.OutOf(fortress.now_num, fortress.max_num));
        }
        else
        {
            closeAlone();
        }
    }

    private void showTFortressInfo()
    {
        if (fortress.battle_fort_info is { } enemy)
        {
            // The reply comes back to getFortressInfo like any other, and the button's next click
            // then uses the opponent's own battle_fort_info.
            Ask(enemy.area_id, enemy.world_camp_id);
        }
    }

    private void GoToEvent(int[] resIds)
    {
        // Searches the map in view, not the whole galaxy, and takes the first thing whose res_id
        // is in the list. With no map loaded or no such event on it, the click does nothing.
        if (Common.mapDataVo?.map_list.Find(thing => resIds.Contains(thing.res_id)) is { } place)
        {
            gotoMap(place.map_area_id, place.x, place.y);
        }
    }

    private static void gotoMap(int area, int x, int y) => IncClass.leaveForPlace(area, x, y);
}
