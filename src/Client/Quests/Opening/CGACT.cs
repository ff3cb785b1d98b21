/*
 * Accompanies the opening film with captions, sounds and a close button, all timed by the
 * OpeningFilm component. OnStart queues the cues, and OnFrame begins those that are due by the
 * film's own time, so they wait when the film stands still. When it has run out, OnFrame calls
 * closeWin, which stores that the first run is over and opens the login.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The opening film, shown before the login at the very first start.</summary>
public sealed class CGACT : BaseUI
{
    [Child("AnchorLeft/ACT1Bg/Canvas/captionLab")] private readonly Label captionLab = null!;
    [Child("AnchorCenter/ACT2Box/Canvas/captionLab2")] private readonly Label captionLab2 = null!;
    [Child("AnchorCenter/Canvas/captionLab3")] private readonly Label captionLab3 = null!;
    [Child("AnchorCenter/player")] private readonly OpeningFilm timeLine = null!;
    [Child("AnchorCenter/bars")] private readonly Node bars = null!;
    [Child("AnchorTopRight/closePanel/closeBt")] private readonly Button closeBt = null!;

    /// <summary>What begins at which second of the film.</summary>
    private readonly Queue<(float At, Action Begin)> cues = [];

    /// <summary>
    /// Keeps OnFrame from closing a second time while the window outlives closeWin.
    /// </summary>
    private bool isOver;

    public static CGACT? Instance => Windows.Find<CGACT>();

    public override void closeWin()
    {
        isOver = true;
        // Cues still waiting must not start their sounds or the shutter over the login.
        cues.Clear();
        base.closeWin();

        // For the moment that it still lives, its picture lies under the login that fades in.
        Node.Active = true;
        Stage.Preferences.Set(PrefsName.IsFirstRun, 1);
        Main.Open<LoginWin>();
    }

    protected override void OnStart()
    {
        base.OnStart();
        closeBt.Click = clickCloseWin;
        SoundAction.PlayMusic("city_night");
        SoundAction.Prepare(Voice(1), Voice(2), Voice(3));
        captionLab.Text = IncClass.Inter(Say.FilmThousandSuns);
        captionLab2.Text = IncClass.Inter(Say.FilmThoseWhoWereLeft);
        captionLab3.Text = IncClass.Inter(Say.FilmItBeginsAgain);
        // Queue them in rising order of time: only the head is examined, so a late cue in front
        // would hold back those behind it.
        cues.Enqueue((5, soundTimer1));
        cues.Enqueue((24, soundTimer2));
        cues.Enqueue((31, musicTimer));
        cues.Enqueue((32, soundTimer3));
        cues.Enqueue((34, movieTimer));
    }

    protected override void OnFrame()
    {
        // Each fade takes half a second: this caption is full from 5.5 to 21 and gone at 21.5.
        captionLab.Node.Alpha = timeLine.Between(5, 21.5f);
        captionLab2.Node.Alpha = timeLine.Between(23.5f, 29.5f);
        captionLab3.Node.Alpha = timeLine.Between(30, 34.6f);

        // The shutter opens on the whole screen.
        bars.Active = timeLine.Time < OpeningFilm.ShutterClosed;
        closeBt.Node.Active = bars.Active && !isOver;
        closeBt.Node.Alpha = MathF.Min(1, timeLine.Time);
        // A loop, since one long frame can pass several cues: from 30.9 to 32.1 it begins the
        // music and then the third voice.
        while (cues.TryPeek(out var cue) && timeLine.Time >= cue.At)
        {
            cues.Dequeue().Begin();
        }

        if (!isOver && !timeLine.IsPlaying)
        {
            closeWin();
        }
    }

    /// <summary>
    /// Every language but cn gets the English voice, so number 2 becomes cg2_en.
    /// </summary>
    private static string Voice(int number) => $"cg{number}_{(Common.languageKey == LanguageKey.cn ? "cn" : "en")}";

    private void soundTimer1() => SoundAction.PlayAudio(Voice(1), Node);

    private void soundTimer2() => SoundAction.PlayAudio(Voice(2), Node);

    private static void musicTimer() => SoundAction.PlayMusic("login2");

    private static void soundTimer3() => SoundAction.PlayUISound(Voice(3));

    private static void movieTimer() => Main.Open<CgOpenWin>();
}
