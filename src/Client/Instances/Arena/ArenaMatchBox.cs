/*
 * Runs the wait for an opponent in one mode's box, from the request to the opponent's appearance
 * or the closing. Champions go through arenaTimer, which calls itself each second and then asks;
 * honour asks at once, and OnFrame drives honorTimer until honorEnds. Every start and every end
 * passes through Stop, which drops the timers and both marks of a running wait, so new state must
 * be set after it.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The wait for an opponent. Champions count down and then ask; honour asks at once and waits for a minute.</summary>
public sealed class ArenaMatchBox : Component
{
    private const double FoundSeconds = 0.5;
    private const int CountdownSeconds = 3, SecondsToClose = 5, HonorSeconds = 60;

    [Child("closeBt")] private readonly Button closeBt = null!;
    [Child("myHeadImg")] private readonly Sprite myHeadImg = null!;
    [Child("otherHeadImg")] private readonly Sprite otherHeadImg = null!;
    [Child("matchTimeLab")] private readonly Label matchTimeLab = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;
    /// <summary>
    /// Optional like secondsLab: only honorTimer fills it, so a box that never waits for honour can
    /// lack it.
    /// </summary>
    [Child("reTimeBarImg")] private readonly Sprite? reTimeBarImg = null;
    [Child("secondsLab")] private readonly Node? secondsLab = null;

    private int arenaMatchTimeNum;

    /// <summary>When the wait for honour runs out, on the stage's clock; none unless it runs.</summary>
    private double? honorEnds;

    /// <summary>The server is looking for an opponent, and must be told if the player gives up.</summary>
    private bool isAsked;

    /// <summary>
    /// Show comes first because its Stop cancels a countdown still running. The direct call of
    /// arenaTimer puts the 3 on the screen at once.
    /// </summary>
    public void matchChampionsBattle()
    {
        Show();
        arenaMatchTimeNum = CountdownSeconds;
        arenaTimer();
    }

    /// <summary>
    /// The end time and the request follow Show, whose Stop would wipe both honorEnds and isAsked.
    /// </summary>
    public void matchHonorBattle()
    {
        Show();
        honorEnds = Stage.Clock.Now + HonorSeconds;
        Ask(ArenaMode.Honor);
    }

    public void ShowSearching() => tipsLab.Text = IncClass.Inter(Say.LookingForOpponent);

    /// <summary>There is no way back any more: the fight follows.</summary>
    public void ShowMatch(List<proto_user_arena_service> users)
    {
        // Clears isAsked, so a later Quit sends no cancel for a match already made. It also drops
        // the closing that arenaTimer has planned, which gives this view its full five seconds.
        Stop();
        users.ForEach(user => ShowSide(user.user_id == Common.userId ? myHeadImg : otherHeadImg, user));
        Node.Active = true;
        closeBt.Node.Active = false;
        matchTimeLab.Text = "";
        tipsLab.Text = IncClass.Inter(Say.OpponentFound);
        Later(SecondsToClose, safeCloseBox);
        Light(0.75f, FoundSeconds);
    }

    /// <summary>Both fleets come out of the dark when they have found each other.</summary>
    private void Light(float share, double seconds)
    {
        Node.Find("sceneBox/sceneImg")!.FadeTo(share, seconds);
        Node.Find("sceneBox/lightBox")!.FadeTo(share, seconds);
    }

    /// <summary>The player gives up.</summary>
    public void Quit()
    {
        // Read before safeCloseBox, whose Stop clears the mark. During the champions' countdown
        // nothing has been asked yet, and the box just closes.
        if (isAsked)
        {
            Net.send(send_arena_server_cancel_match.Id);
        }

        safeCloseBox();
    }

    public void safeCloseBox()
    {
        Stop();
        Node.Active = false;
    }

    protected override void OnCreate() => closeBt.Click = _ => Quit();

    protected override void OnFrame()
    {
        secondsLab?.Active = honorEnds is not null;
        // With honorEnds null the difference is null too, and the pattern fails: without a wait
        // for honour nothing happens here.
        if (honorEnds - Stage.Clock.Now is { } left)
        {
            honorTimer(left);
        }
    }

    /// <summary>
    /// A null user blanks the side, which is how the opponent looks until one is found.
    /// </summary>
    private static void ShowSide(Sprite head, proto_user_arena_service? user)
    {
        var name = user is null ? "" : IncClass.getUserName(user.short_user_name);
        head.PictureName = user?.user_pic ?? "";
        head.Node.Find<Label>("nameLab")!.Text = name;
        if (user is not null)
        {
            Faces.Remember(name, user.user_pic);
        }

        head.Node.Find<Label>("serverNameLab")!.Text = user is null ? "" : IncClass.getServerName(user.server_id);
        LeagueSign.Show(
            user?.short_guild_info ?? new(), head.Node.Find<Label>("guildNameLab")!, head.Node.Find<Sprite>("guildIcon")!);
    }

    private void Show()
    {
        Stop();
        var me = Common.userVo;
        ShowSide(myHeadImg, new()
        {
            user_pic = me.user_pic, short_user_name = ArenaLooks.OwnName, short_guild_info = me.short_guild_info,
        });
        ShowSide(otherHeadImg, null);
        Node.Active = true;
        closeBt.Node.Active = true;
        matchTimeLab.Text = "";
        tipsLab.Text = IncClass.Inter(Say.GetReady);
        Light(0.3f, 0);
    }

    private void Stop()
    {
        Cancel(arenaTimer);
        Cancel(safeCloseBox);
        honorEnds = null;
        isAsked = false;
    }

    private void Ask(sbyte mode)
    {
        isAsked = true;
        Net.send(new send_arena_server_star_match { type = mode });
    }

    /// <summary>
    /// Shows 3, 2 and 1 at seconds 0, 1 and 2, and asks at second 3. From then on the player cannot
    /// close the box; it closes itself after five seconds unless ShowMatch comes first.
    /// </summary>
    private void arenaTimer()
    {
        if (arenaMatchTimeNum < 1)
        {
            closeBt.Node.Active = false;
            matchTimeLab.Text = "-";
            Ask(ArenaMode.Champions);
            Later(SecondsToClose, safeCloseBox);
            return;
        }

        SoundAction.PlayUISound(SoundName.Countdown);
        matchTimeLab.Text = $"{arenaMatchTimeNum--}";
        Later(1, arenaTimer);
    }

    private void honorTimer(double left)
    {
        if (left > 0)
        {
            // With 59.4 seconds left the label reads 59 and the bar is filled to 0.99.
            matchTimeLab.Text = $"{(int)left}";
            reTimeBarImg!.Fill = (float)(left / HonorSeconds);
            return;
        }

        // Closing first sets honorEnds to null, so the next frame does not come here again and
        // send the request twice.
        safeCloseBox();
        Net.send(send_arena_server_star_match_goods.Id);
    }
}
