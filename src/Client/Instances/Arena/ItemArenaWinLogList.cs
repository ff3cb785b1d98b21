/*
 * Shows one arena fight with its time, its result and both sides. initData keeps the fight and
 * draws each side through ShowSide, which also reads the kept fight. The button handlers are bound
 * once in OnCreate and look up the battle id only when pressed.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A fight of the log: the attacker on the left, the defender on the right.</summary>
public sealed class ItemArenaWinLogList : Component
{
    [Child("leftInfoBox")] private readonly Node leftInfoBox = null!;
    [Child("rightInfoBox")] private readonly Node rightInfoBox = null!;
    [Child("timeLab")] private readonly Label timeLab = null!;
    [Child("resultLab")] private readonly Label resultLab = null!;
    [Child("replayerBt")] private readonly Button replayerBt = null!;
    [Child("shareBt")] private readonly Button shareBt = null!;

    private proto_arena_log_info dataVo = new();

    public void initData(proto_arena_log_info fight)
    {
        // Must come before ShowSide, which takes is_draw from this field and not from a parameter.
        dataVo = fight;
        timeLab.Text = IncClass.convertLongToDateTimeStr(fight.time);
        resultLab.Text = fight.is_draw ? IncClass.Inter(Say.Draw) : "";
        // Without a recording there is nothing to replay or share, so both buttons go together.
        shareBt.Node.Active = replayerBt.Node.Active = fight.is_video;
        ShowSide(leftInfoBox, fight.pic, fight.atk_user_short_name, fight.atk_short_guild_info, fight.server_id, fight.power, fight.is_win);
        // The defender's result is the attacker's turned round. In a draw with is_win false this
        // would make the defender "WIN", but ShowSide hides the picture then.
        ShowSide(
            rightInfoBox, fight.tpic, fight.def_user_short_name, fight.tshort_guild_info, fight.tserver_id, fight.tpower, !fight.is_win);
    }

    protected override void OnCreate()
    {
        replayerBt.Click = _ => lookBattle();
        // If no ArenaWin is open, the click does nothing.
        shareBt.Click = _ => ArenaWin.Instance?.shareBattle(dataVo.battle_id);
    }

    private void ShowSide(
        Node box, string pic, proto_short_user_name name, proto_short_guild_info league, int server, int power, bool isWin)
    {
        var (state, leagueName) = (box.Find<Sprite>("stateImg")!, box.Find<Label>("guildNameLab")!);
        box.Find<Sprite>("headImg")!.PictureName = pic;
        box.Find<Label>("userNameLab")!.Text = IncClass.getUserName(name);
        box.Find<Label>("powerNumLab")!.Text = Figures.Whole(power);
        box.Find<Label>("serverNameLab")!.Text = IncClass.getServerName(server);
        state.Node.Active = !dataVo.is_draw;
        state.PictureName = isWin ? "WIN" : "LOSE";
        LeagueSign.Show(league, leagueName, leagueName.Node.Find<Sprite>("guildImg")!);
    }

    /// <summary>The kind of battle leads back to the arena afterwards.</summary>
    private void lookBattle() => Main.Instance.ReplayBattle(dataVo.battle_id, BattleType.Arena, isIndex: true);
}
