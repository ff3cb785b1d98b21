/*
 * Keeps construction and repair as end moments on the server's clock and works out the seconds and
 * health that remain from them on demand. TakeWork and TakeHealth turn the record's durations into
 * those moments, so they have to run whenever the record changes; ShowTime then calls ShowWork and
 * ShowHealth, again for each new second. A tower has its mission in its place and a building in
 * dataVo, which is why several members branch on IsTowerPlace. The button handlers send requests
 * or open the speed-up windows.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Work on a building: its next level, and repairs.</summary>
public sealed partial class Build
{
    [Child("lvUpBox")] private readonly Node buildLvUpBox = null!;
    [Child("lvUpBox/lvUpPro")] private readonly ProgressBar buildPro = null!;
    [Child("lvUpBox/lvUpTime")] private readonly Label buildTimeLabel = null!;
    [Child("lvUpBox/buildQuickUpBt")] private readonly Button buildQuickUpBt = null!;
    [Child("lvUpBox/leagueHelpBt")] private readonly Button leagueHelpBt = null!;
    [Child("hpBarImg")] private readonly ProgressBar hpBarImg = null!;
    [Child("hpBarImg/speedUpBt")] private readonly Button speedUpBt = null!;

    private int workEnds;
    /// <summary>
    /// The end moment that the server has already been asked about, so that ShowWork does not
    /// repeat the request every second.
    /// </summary>
    private int askedAbout;
    private int repairEnds;
    private int repairSeconds = 1;

    /// <summary>The id of the running construction; below 1 there is none.</summary>
    public long missionId => (IsTowerPlace ? place?.mission_id : dataVo?.mission_id) ?? 0;

    /// <summary>The league has been asked to help with it.</summary>
    public bool isHelpPush => (IsTowerPlace ? place?.is_help_push : dataVo?.is_help_push) ?? false;

    /// <summary>Seconds that the work still takes.</summary>
    public int nowTime => missionId > 0 ? Math.Max(0, workEnds - Now) : 0;

    /// <summary>Seconds that it takes from beginning to end; 0 at the top level.</summary>
    public int needTime { get; private set; }

    /// <summary>Seconds that its repair still takes.</summary>
    public int repairTimeNum => Math.Max(0, repairEnds - Now);

    public int maxHp => dataVo?.max_hp ?? 0;

    public int nextMaxHp => dataVo?.next_max_hp ?? 0;

    /// <summary>Grows evenly until the repair ends.</summary>
    public int nowHp
    {
        get
        {
            // With maxHp 1000, 400 recorded and 15 of 60 seconds left, 600 * 15 / 60 = 150 is
            // still missing, which gives 850. The product is a long because it could overflow an
            // int. Once repairEnds has passed, full health is assumed; a repairEnds of 0 means no
            // repair, and the recorded figure stands.
            var hp = place?.now_hp ?? maxHp;
            return repairEnds > Now ? maxHp - (int)((long)(maxHp - hp) * (repairEnds - Now) / repairSeconds) : repairEnds > 0 ? maxHp : hp;
        }
    }

    /// <summary>A level-up has begun.</summary>
    internal void StartWork(recv_build_up start)
    {
        // Work that has just begun has its whole duration left, so the remaining and the full time
        // both become start.time, and TakeWork has to read them afterwards.
        var data = dataVo!;
        data.mission_id = start.mission_id;
        data.need_time = start.time;
        data.next_need_time = start.time;
        data.is_help_push = start.is_help_push;
        TakeWork();
        ShowLooks();
        ShowTime();
    }

    /// <summary>The building pulses while somebody works on it.</summary>
    private void TakeWork()
    {
        const double PulseSeconds = 0.5;
        needTime = (IsTowerPlace ? dataVo?.make_time : dataVo?.next_need_time) ?? 0;
        workEnds = Now + ((IsTowerPlace ? place?.last_time : dataVo?.need_time) ?? 0);
        buildBt.Node.FadeTo(1, 0);
        if (missionId > 0 && needTime > 0)
        {
            buildBt.Node.FadeTo(0.5f, PulseSeconds, Ease.SineInOut).PingPong();
        }
    }

    private void ShowWork()
    {
        var left = nowTime;
        buildLvUpBox.Active = left > 0;
        pickUpBox?.Node.Y = left > 0 ? BubbleOverWork : BubbleOverRoof;
        if (left > 0)
        {
            buildTimeLabel.Text = IncClass.secondToTime(left);
            buildPro.Value = 1 - Ratio.Of(left, needTime);
            // Without a league the comparison with null is false, which hides the button.
            leagueHelpBt.Node.Active = !isHelpPush && Common.userVo.short_guild_info?.guild_id > 0;
        }
        else if (missionId > 0 && askedAbout != workEnds)
        {
            // The time is over: ask the server for the result.
            askedAbout = workEnds;
            Net.send(new send_build_ref { user_build_id = id });
        }
    }

    private void TakeHealth()
    {
        // A tower's last_time also feeds workEnds while a mission runs, so it counts as repair
        // time only without one. With no repair the divisor used by nowHp stays 1.
        var isRepairing = place is { last_time: > 0 } && place.now_hp < maxHp && !(IsTowerPlace && missionId > 0);
        (repairSeconds, repairEnds) = isRepairing ? (place!.last_time, Now + place.last_time) : (1, 0);
    }

    private void ShowHealth()
    {
        hpBarImg.Node.Active = nowHp < maxHp && lv >= 1;
        if (hpBarImg.Node.Active)
        {
            hpBarImg.Value = Ratio.Of(nowHp, maxHp);
            speedUpBt.Node.Active = repairEnds > Now;
        }
    }

    private void unlockBuild()
    {
        if (dataVo is { } data && IncClass.checkResources(data.need_game_money, data.need_met, data.need_par))
        {
            Net.send(new send_build_up { build_id = buildId });
        }
    }

    private void finishBuild()
    {
        Common.nowBuild = this;
        BuildingSpeedUpWin.Show(this);
    }

    private void finishRepair()
    {
        Common.nowBuild = this;
        Main.Open<RepairSpeedUpWin>().initData(this);
    }

    private void sendNeedLeagueHelp()
    {
        Net.send(new send_send_build_help { mission_id = missionId });
        // The flag is set here at once; otherwise ShowWork would bring the button back at the next
        // second.
        if (IsTowerPlace)
        {
            place!.is_help_push = true;
        }
        else
        {
            dataVo!.is_help_push = true;
        }

        leagueHelpBt.Node.Active = false;
        IncClass.tipTextWin(Say.LeagueAskedForHelp, TipKind.Success);
    }
}
