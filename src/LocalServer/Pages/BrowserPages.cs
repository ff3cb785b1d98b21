using System.Collections.Specialized;

namespace Voidrim.LocalServer;

/// <summary>
/// Pages that open in a browser. Their addresses stand in its command line and history, or are shared, so they are answered without the
/// back-end's secret: they must tell nothing of the world and change nothing in it.
/// </summary>
internal sealed class BrowserPages : WebPages
{
    public object download(NameValueCollection query) => Html(
        "This world runs on your computer and has no new version to give out.",
        "这个世界在你的电脑上运行，没有可供下载的新版本。",
        "這個世界在你的電腦上運行，沒有可供下載的新版本。",
        "この世界はあなたのコンピューターで動いており、配布する新しいバージョンはありません。",
        "이 세계는 당신의 컴퓨터에서 실행되며, 배포할 새 버전이 없습니다.",
        "Этот мир работает на вашем компьютере, новой версии у него нет.");

    public object support(NameValueCollection query) => Html(
        "This world runs on your computer and has no support team. What went wrong stands in game.log.",
        "这个世界在你的电脑上运行，没有客服。出错信息记录在 game.log 中。",
        "這個世界在你的電腦上運行，沒有客服。錯誤資訊記錄在 game.log 中。",
        "この世界はあなたのコンピューターで動いており、サポート窓口はありません。エラーは game.log に記録されます。",
        "이 세계는 당신의 컴퓨터에서 실행되며 고객센터가 없습니다. 오류는 game.log에 기록됩니다.",
        "Этот мир работает на вашем компьютере, поддержки у него нет. Ошибки записаны в game.log.");

    /// <summary>Where a shared link leads.</summary>
    public object index(NameValueCollection query) => Html(
        "This world runs on one computer. Nobody can join it from another.",
        "这个世界只在一台电脑上运行，无法从其他电脑加入。",
        "這個世界只在一台電腦上運行，無法從其他電腦加入。",
        "この世界は1台のコンピューターで動いており、ほかのコンピューターからは参加できません。",
        "이 세계는 한 대의 컴퓨터에서 실행되며, 다른 컴퓨터에서는 참가할 수 없습니다.",
        "Этот мир работает на одном компьютере, с другого в него не войти.");

    /// <summary>A paragraph for each language.</summary>
    private static string Html(params string[] paragraphs) =>
        "<!DOCTYPE html><meta charset=\"utf-8\"><title>Voidrim</title>"
        + "<body style=\"background:#05070F;color:#E8F1FF;font:18px sans-serif;margin:48px\"><h1>Voidrim</h1>"
        + string.Concat(paragraphs.Select(text => $"<p>{text}</p>"));
}
