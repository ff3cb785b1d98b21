/*
 * Shows one rally with its two leagues, its target, the time left and the players on both sides.
 * initData asks the server for a mission, and requestData acts on the answer: with a rally in it
 * getGatherInfo fills the window, without one the window closes. getGatherInfo parts the leagues
 * by the attacker's id, and Fill turns each part into rows of players.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A rally: its target, its time, and who takes part on either side.</summary>
public sealed class GatherInfoWin : BaseUI, IServerWindow
{
    [Child("leagueIcon{1..2}")] private readonly Sprite[] leagueIcons = null!;
    [Child("leagueNameLab{1..2}")] private readonly Label[] leagueNameLabs = null!;
    [Child("targetImg")] private readonly Sprite targetImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("positionLab")] private readonly Label positionLab = null!;
    [Child("timeLab")] private readonly Countdown timeLab = null!;
    [Child("atkListBox/atkListGridBox/atkList")] private readonly Grid<ItemGatherInfoWinUserList> atkList = null!;
    [Child("defListBox/defListGridBox/defList")] private readonly Grid<ItemGatherInfoWinUserList> defList = null!;
    [Child("atkBg")] private readonly Sprite atkBg = null!;
    [Child("defBg")] private readonly Sprite defBg = null!;

    private static long OwnLeague => Common.userVo.short_guild_info.guild_id;

    public void initData(long missionId) => Net.send(new send_get_mass_mission_list { mission_id = missionId });

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            // Must stand before the bare case of the same type, which is left with the replies
            // whose mass_info is null.
            case recv_get_mass_mission_list { mass_info: { } rally }:
                getGatherInfo(rally);
                break;
            case recv_get_mass_mission_list:
                // It is over, and the server has said so.
                closeAlone();
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    /// <summary>
    /// Flattens the leagues into one row per player and leaves out those whose power is 0. A
    /// player's power is hidden if his league's id lies above NpcLeagueId and isn't the player's
    /// own, so the own league and the ids up to NpcLeagueId show theirs.
    /// </summary>
    private static void Fill(Grid<ItemGatherInfoWinUserList> list, IEnumerable<proto_guild_atk_info> leagues, string nameless) => list.Fill(
        from league in leagues from user in league.user_list where user.power != 0 select (league.short_guild_info.guild_id, user),
        (row, one) => row.initData(one.user, nameless, isSecret: one.guild_id > Common.NpcLeagueId && one.guild_id != OwnLeague),
        one => one.user.user_id);

    private void getGatherInfo(proto_mass_info rally)
    {
        // Side 0 is the attacker, side 1 the target. They index the arrays, while the nodes behind
        // them count from 1.
        ShowLeague(0, rally, rally.atk_guild_id);
        ShowLeague(1, rally, rally.tshort_guild_info.guild_id);
        (atkBg.PictureName, defBg.PictureName) = rally.atk_guild_id == OwnLeague
            ? ("GatherWinBg1", "GatherWinBg2") : ("GatherWinBg2", "GatherWinBg1");
        timeLab.Write = seconds => seconds < 1 ? Countdown.NoTime : IncClass.Inter(Say.RallyStrikesIn, IncClass.secondToTime(seconds));
        timeLab.For(rally.need_time);
        nameLab.Text = rally.target_name;
        targetImg.PictureName = rally.tpic;
        positionLab.Text = $"[u]{IncClass.getPointName(rally.tmap_area_id, rally.tx, rally.ty)}[/u]";
        // The label's node has to carry a TouchArea already; without one this line throws.
        positionLab.Node.Get<TouchArea>()!.Click = _ => lookView(rally);
        // True holds the attacking league, false all others. A lookup gives an empty sequence for
        // a key it lacks, so a side without leagues needs no check.
        var sides = rally.guild_list.ToLookup(league => league.short_guild_info.guild_id == rally.atk_guild_id);
        Fill(atkList, sides[true], "");
        // Defenders without a name are called guards, while nameless attackers get an empty label.
        Fill(defList, sides[false], IncClass.Inter(Say.Guards));
    }

    /// <summary>
    /// An id of 0 or less stands for no league and matches nothing, not even an entry with the same
    /// id. Such a side, like one whose id isn't in guild_list, gets no icon and the words for a
    /// missing league.
    /// </summary>
    private void ShowLeague(int side, proto_mass_info rally, long id)
    {
        var league = rally.guild_list.Find(entry => id > 0 && entry.short_guild_info.guild_id == id)?.short_guild_info;
        leagueIcons[side].PictureName = league is null ? "" : $"league{league.guild_icon_id}";
        leagueNameLabs[side].Text = league is null ? IncClass.Inter(Say.NoLeague) : IncClass.getGuildName(league);
    }

    private static void lookView(proto_mass_info rally) => IncClass.leaveForPlace(rally.tmap_area_id, rally.tx, rally.ty);
}

/// <summary>Somebody who takes part in a rally.</summary>
public sealed class ItemGatherInfoWinUserList : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("firePowerLab")] private readonly Label firePowerLab = null!;

    /// <param name="nameless">Stands for a name that is missing.</param>
    /// <param name="isSecret">The power of other leagues' players is not told.</param>
    public void initData(proto_user_atk_info user, string nameless, bool isSecret)
    {
        headImg.PictureName = user.user_pic;
        nameLab.Text = IncClass.getUserName(user.short_user_name) is { Length: > 0 } name ? name : nameless;
        firePowerLab.Text = isSecret ? "???" : Figures.Whole(user.power);
    }
}
