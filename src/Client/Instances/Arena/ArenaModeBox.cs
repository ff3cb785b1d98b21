/*
 * Shows one mode's standing, team and remaining fights, and starts the search in its match box.
 * The window sets Mode once, before any data comes, and the champions' and honour's branches
 * depend on it. Each standing from the server goes through initData, which keeps it in arenaVo for
 * the later clicks; a bought fight only calls ShowFights again. In honour a timer that renews
 * itself each second opens and shuts the match button by the calendar.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's standing and team in one mode, and the button that looks for a fight.</summary>
public sealed class ArenaModeBox : Component
{
    [Child("rankBt/myRankNumLab")] private readonly Label myRankNumLab = null!;
    [Child("shopBt/myTokenNumLab")] private readonly Label myTokenNumLab = null!;
    [Child("playerBox/headImg")] private readonly Sprite headImg = null!;
    [Child("playerBox/userNameLab")] private readonly Label userNameLab = null!;
    [Child("playerBox/powerNumLab")] private readonly Label powerNumLab = null!;
    [Child("playerBox/rigDeployBt")] private readonly Node rigDeployBt = null!;
    [Child("infoBox")] private readonly Node infoBox = null!;
    [Child("divisionNameLab")] private readonly Label divisionNameLab = null!;
    [Child("cupNumLab")] private readonly Label cupNumLab = null!;
    [Child("abandonBt")] private readonly Button abandonBt = null!;
    [Child("matchBt")] private readonly Button matchBt = null!;
    [Child("matchBt/matchNumLab")] private readonly Label matchNumLab = null!;
    /// <summary>
    /// Optional, as is reTimeLab: this one is touched without a check only in champions, the label
    /// only in honour.
    /// </summary>
    [Child("buyTimesBt")] private readonly Button? buyTimesBt = null;
    [Child("reTimeLab")] private readonly Label? reTimeLab = null;
    [Child("matchBox")] private readonly ArenaMatchBox matchBox = null!;

    private recv_get_my_arena_service_info arenaVo = new();

    public sbyte Mode { get; set; }

    public List<proto_hero_info> Team => arenaVo.hero_list;

    public ArenaMatchBox MatchBox => matchBox;

    public void initData(recv_get_my_arena_service_info standing, proto_arena_service_info bracket)
    {
        // Replaced before anything else, since Team and ShowFights read it below.
        arenaVo = standing;
        var (power, isJoined) = (RaidLooks.PowerOf(Team), standing.my_rank > 0);
        (myRankNumLab.Text, cupNumLab.Text) = isJoined ? ($"{standing.my_rank}", Figures.Whole(standing.score)) : ("-", "-");
        userNameLab.Text = Common.userVo.my_user_name;
        headImg.PictureName = Common.userVo.user_pic;
        powerNumLab.Text = power < 1 ? IncClass.Inter(Say.NoFleet) : Figures.Whole(power);
        // Only a power above the bracket's limit is marked as danger; one equal to it stays amber.
        powerNumLab.Colour = power > bracket.power ? Colours.Danger : Colours.Amber;
        ArenaLooks.ShowBracket(infoBox, bracket);
        divisionNameLab.Text = ArenaLooks.DivisionOf(bracket.interval);
        abandonBt.Disabled = !isJoined;
        ShowFights(standing.max_num);
        if (Mode == ArenaMode.Honor)
        {
            // The button stays shut until the calendar has an entry for honour; if it is there
            // already, honorOpenTimer decides at once.
            matchBt.Disabled = true;
            reTimeLab!.Text = "";
            honorOpenTimer();
        }
    }

    public void ShowCoins() => myTokenNumLab.Text = Figures.Whole(Common.userVo.arena_money);

    /// <summary>
    /// The limit comes from the caller, but the fights already used come from the last standing: 3
    /// used of 5 reads 2/5.
    /// </summary>
    public void ShowFights(int allowed)
    {
        // Subtracting as long keeps the result from overflowing before the clamp, and more fights
        // used than allowed count as 0 left.
        var left = (int)Math.Clamp((long)allowed - arenaVo.num, 0, int.MaxValue);
        matchNumLab.Text = IncClass.Inter(Mode == ArenaMode.Honor ? Say.FightsForCoins : Say.ArenaFightsLeft, $"{left}/{allowed}");
        if (Mode == ArenaMode.Champions)
        {
            buyTimesBt!.Node.Active = left == 0;
            matchBt.Disabled = left == 0;
        }
    }

    protected override void OnCreate()
    {
        matchBt.Click = _ => Match();
        buyTimesBt?.Click = _ => confirmBuyBattle();
    }

    private void Match()
    {
        // An incomplete team never reaches the match box; the tip points to the button where ships
        // are set.
        if (Team.Count < FleetSize.Most)
        {
            IncClass.tipTextWin(Say.FiveShips);
            IncClass.buttonTip(rigDeployBt);
        }
        else if (Mode == ArenaMode.Champions)
        {
            matchBox.matchChampionsBattle();
        }
        else
        {
            matchBox.matchHonorBattle();
        }
    }

    private void confirmBuyBattle()
    {
        // The price is held fixed for the question. Should a new standing bring another one while
        // it is open, IsMoot turns true.
        var price = arenaVo.need_money;
        if (price < 1)
        {
            IncClass.tipTextWin(Say.NoneLeftToBuyToday);
            return;
        }

        IncClass.confirmPay(
            price, IncClass.Inter(Say.AskBuyArenaFight, price), "@Buy", () => Net.send(send_buy_arena_server_num.Id))
            ?.IsMoot = () => arenaVo.need_money != price;
    }

    private void honorOpenTimer()
    {
        // Without this, each further initData would start one more chain of timers. The next call
        // is planned before the calendar is searched, so the timer lives on while the entry is
        // missing.
        Cancel(honorOpenTimer);
        Later(1, honorOpenTimer);
        if (Common.activeList.Find(entry => entry.type == EventKind.HonourArena) is { } hours)
        {
            var now = Common.userVo.system_time;
            // Both ends are excluded. With hours from 1000 to 1600, at 1200 it is open and 400
            // seconds remain; at 1700 it is shut, and as the opening lies in the past no time is
            // shown.
            var isOpen = hours.begin_time < now && now < hours.end_time;
            var (text, time) = isOpen ? (Say.ArenaClosesIn, hours.end_time) : (Say.ArenaOpensIn, hours.begin_time);

            // The calendar takes some seconds to bring the opening after one that is over.
            matchBt.Disabled = !isOpen;
            reTimeLab!.Text = IncClass.Inter(text, time < now ? Countdown.NoTime : IncClass.secondToTime(time - now));
        }
    }
}
