using System.Collections.Specialized;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

internal sealed class InfoPages : WebPages
{
    /// <summary>The players' group is its number, then its keys for Android and iOS. There is nobody behind these.</summary>
    public object get_contact_info(NameValueCollection query) =>
        new { contact_info = "100200300,local-android,local-ios", pay_type = 0, connect_info = "help@voidrim.example" };

    /// <summary>Where a new version is to be had.</summary>
    public object getaddress(NameValueCollection query) => new { info = Server.Address + nameof(download) };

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

    /// <summary>Texts that belong to the servers and not to the game.</summary>
    public object get_back_language_list(NameValueCollection query) => GameServers.All.Select(server => new
    {
        key = "my_service_name_" + server.Id, ch = server.Cn, tw = server.Tc, en = server.En, jp = server.Jp, kr = server.Kr, ru = server.Ru,
    });

    public object get_product_id(NameValueCollection query) =>
        pay_game_config.GetList().Select(row => new { pay_game_id = row.Id, product_id = "voidrim." + row.Id, need_rmb = row.NeedRMB });

    /// <summary>A page for the player's browser, with a paragraph for each language.</summary>
    private static string Html(params string[] paragraphs) =>
        "<!DOCTYPE html><meta charset=\"utf-8\"><title>Voidrim</title>"
        + "<body style=\"background:#05070F;color:#E8F1FF;font:18px sans-serif;margin:48px\"><h1>Voidrim</h1>"
        + string.Concat(paragraphs.Select(text => $"<p>{text}</p>"));
}
