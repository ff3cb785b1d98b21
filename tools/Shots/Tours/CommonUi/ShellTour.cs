using Voidrim.Client;
using Voidrim.Tables;

namespace Voidrim.Shots;

internal sealed class ShellTour : Tour
{
    public void Loading() => Show(() => Main.Instance.openScene(WinName.City), 0.4);

    [OnlyAPicture]
    public void Waiting() => Show(IncClass.showWaitWin);

    public void Leave() => Open<ExitGameWin>();

    public void Command() => Open<GmWin>();

    public void Question() => Show(() => IncClass.confirmWin(IncClass.Inter(486), "@Attack", _ => { }, "asked"));

    public void StrongQuestion() => Show(() => IncClass.confirmYesWin(IncClass.Inter(524), "@Dismiss", _ => { }));

    public void Message() => Show(() => IncClass.tipWin(6317));

    public void SaveFails() => Show(() => SaveNoticeWin.Show(Driver.Stage, (int)LocalServer.SaveNotice.NotSaving, "/home/wolfgang/.local/share/Voidrim/world"));

    public void Toast() => Show(() => IncClass.tipTextWin(535), 0.5);

    public void Help() => Show(() => IncClass.showHelpWin("HeroWin", ""));

    public void Description() => Show(() => IncClass.desTipWin(CaptainTalent.SkillTips + 101, true, 12));

    public void Buff() => Open<BuffTipWin>(window => window.initData(IncClass.Inter(533), IncClass.Inter(535), 7200));
}
