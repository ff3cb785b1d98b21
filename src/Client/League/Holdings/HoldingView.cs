/*
 * Draws the record of a planet or a stargate and lends its buttons and boxes to the window around
 * it through public fields. initData derives from the record who holds the place, whether the
 * battle box or the usual boxes show, the state's picture and text, and the truce. While a mission
 * runs it leaves the countdown and joining alone, and the caller supplies the countdown through
 * ShowRally. Both countdowns go through Count and share tipsLab, so the later call replaces the
 * text and the ending of the earlier one.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The controls that the windows of a planet and of a stargate both have.</summary>
public sealed class HoldingView : Component
{
    /// <summary>
    /// Path prefix for the attributes below, which accept only constants. It ends in a slash,
    /// unlike Admin, which is also the path of a node itself.
    /// </summary>
    public const string Facts = "infoBox/infoListBox/infoListGridBox/infoList/";
    public const string Admin = "adminBox/adminListBox/adminListGridBox/adminList";

    [Child("closeBt")] public readonly Button closeBt = null!;
    [Child("helpBt")] public readonly Button helpBt = null!;
    [Child("starBox/starImg")] public readonly Sprite starImg = null!;
    [Child("starBox/atkBt")] public readonly Button atkBt = null!;
    [Child("starBox/joinBt")] public readonly Button joinBt = null!;
    [Child("starBox/joinedLab")] public readonly Node joinedLab = null!;
    [Child(Facts + "nameBox/nameLab")] public readonly Label nameLab = null!;
    [Child(Facts + "moneyBox/addBt")] public readonly Button buyMoneyBt = null!;
    [Child(Admin)] public readonly Grid adminList = null!;
    [Child(Admin + "/userShipBt")] public readonly Button userShipBt = null!;
    [Child(Admin + "/transferMoneyBt")] public readonly Button transferMoneyBt = null!;
    [Child(Admin + "/setLordBt")] public readonly Button setLordBt = null!;
    [Child("battleBox")] public readonly HoldingBattleBox battleBox = null!;
    [Child("userArmyBox")] public readonly GarrisonBox userArmyBox = null!;
    [Child("transferMoneyBox")] public readonly TransferMoneyBox transferMoneyBox = null!;
    [Child("setLordBox")] public readonly SetLordBox setLordBox = null!;

    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("infoBox/myImg")] private readonly Node myImg = null!;
    [Child(Facts + "leagueBox/iconImg")] private readonly Sprite leagueImg = null!;
    [Child(Facts + "leagueBox/nameLab")] private readonly Label leagueLab = null!;
    [Child(Facts + "lordBox/nameLab")] private readonly Label lordLab = null!;
    [Child(Facts + "powerBox/numLab")] private readonly Label powerLab = null!;
    [Child(Facts + "shipBox/numLab")] private readonly Label shipLab = null!;
    [Child(Facts + "moneyBox/numLab")] private readonly Label moneyLab = null!;
    [Child("starBox")] private readonly Node starBox = null!;
    [Child("starBox/bgImg{1..3}")] private readonly Sprite[] bgImgs = null!;
    [Child("starBox/stateImg")] private readonly Sprite stateImg = null!;
    [Child("starBox/stateImg/stateLab")] private readonly Label stateLab = null!;
    [Child("starBox/tipsLab")] private readonly Countdown tipsLab = null!;
    [Child("adminBox")] private readonly Node adminBox = null!;
    [Child("adminBox/adminListBox")] private readonly Node adminListBox = null!;
    [Child("adminBox/noAccessImg")] private readonly Node noAccessImg = null!;
    [Child("adminBox/noAccessImg/whyLab")] private readonly Label whyLab = null!;

    /// <summary>
    /// isOwn opens the admin list and keeps the attack button away, while isLord only shows the
    /// player's mark and the button to buy money. The caller decides both; they are not compared
    /// with the record.
    /// </summary>
    public void initData(proto_planet_info record, bool isOwn, bool isLord)
    {
        // A league id up to and including NobodysLeague counts as held by nobody, and a battle_id
        // of 0 as no battle.
        var (isHeld, isInBattle) = (record.short_guild_info.guild_id > guild_config.NobodysLeague, record.battle_id > 0);
        Node.Active = true;
        battleBox.Node.Active = isInBattle;
        // The battle box takes the place of the other three, so what is set in them below stays
        // unseen during a battle.
        starBox.Active = adminBox.Active = infoBox.Active = !isInBattle;
        adminListBox.Active = isOwn;
        noAccessImg.Active = !isOwn;
        whyLab.Text = Game.WordsOf(isHeld ? "@Only the league that holds it gives orders here." : "@The league that takes it gives orders here.");
        myImg.Active = buyMoneyBt.Node.Active = isLord;

        (leagueImg.PictureName, leagueImg.Node.Alpha) = isHeld
            ? ($"league{record.short_guild_info.guild_icon_id}", 1)
            : ("Icon:ShieldOutline", 0.3f);
        leagueLab.Text = isHeld ? IncClass.getGuildName(record.short_guild_info) : Game.WordsOf("@No league holds it");
        lordLab.Text = record.user_id > 0 ? IncClass.getUserName(record.short_user_name) : IncClass.Inter(Say.None);
        powerLab.Text = Figures.Whole(record.team_power);
        shipLab.Text = Figures.Whole(record.team_num);
        moneyLab.Text = Figures.Whole(record.league_money);

        // The first match wins: a battle, then a mission, then a holder. A held place with a
        // mission therefore reads as under attack with picture 2; without one it gets picture 1,
        // and a free place gets 0.
        var (picture, text) = isInBattle ? (2, Say.HoldingInBattle) : record.mission_id > 0 ? (2, Say.HoldingUnderAttack) : isHeld
            ? (1, Say.HoldingHeld)
            : (0, Say.HoldingFree);
        stateImg.PictureName = $"TitleStateImg_{picture}";
        stateLab.Text = IncClass.Inter(text);
        foreach (var (place, station) in bgImgs.Index())
        {
            // Places count from 0 and pictures from 1: with a mission the three are
            // ManorWinAdminState1_1, 2_1 and 3_1, without one they end in _0.
            station.PictureName = $"ManorWinAdminState{place + 1}_{(record.mission_id == 0 ? 0 : 1)}";
        }

        // While a rally gathers, its own news decide on the countdown and on joining.
        atkBt.Node.Active = false;
        // The attack button was just hidden and comes back only through the ending passed to
        // Count, so it stays away during a mission or a truce. With a mission, joinBt and
        // joinedLab keep their state.
        if (record.mission_id == 0)
        {
            joinBt.Node.Active = false;
            joinedLab.Active = false;
            // cool_time is a moment, so the clock is taken off: 1300 at a clock of 1000 counts 300
            // seconds. A past moment gives 0 or less, and Count then runs the ending at once,
            // which offers the attack unless the place is the player's own.
            Count(
                record.cool_time - Common.userVo.system_time, time => IncClass.Inter(Say.TruceFor, time), () => atkBt.Node.Active = !isOwn);
        }
    }

    /// <summary>
    /// The ending is empty because nothing on this view changes when the rally's time runs out.
    /// </summary>
    public void ShowRally(string attacker, int seconds) =>
        Count(seconds, time => IncClass.Inter(Say.LeagueAttacksIn, attacker, time), () => { });

    /// <summary>
    /// Runs tipsLab for the given seconds with a sentence that write builds around the formatted
    /// time left, then calls ended once the time is up.
    /// </summary>
    private void Count(int seconds, Func<string, string> write, Action ended)
    {
        tipsLab.Write = left => write(IncClass.secondToTime(left));
        // Set before the countdown starts, and needed by the branch without time too, which calls
        // it by hand. The label is reset before the caller's ending runs.
        tipsLab.Ended = () =>
        {
            tipsLab.Until(0);
            ended();
        };
        if (seconds > 0)
        {
            tipsLab.For(seconds);
        }
        else
        {
            // With 0 or fewer seconds there is nothing to count, so the ending runs right here,
            // inside the call, and the view gets the same state as after a countdown.
            tipsLab.Ended();
        }
    }
}
