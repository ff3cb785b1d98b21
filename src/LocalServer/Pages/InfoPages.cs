using System.Collections.Specialized;

namespace Voidrim.LocalServer;

internal sealed class InfoPages : WebPages
{
    /// <summary>The players' group is its number, then its keys for Android and iOS. There is nobody behind these.</summary>
    public object get_contact_info(NameValueCollection query) =>
        new { contact_info = "100200300,local-android,local-ios", pay_type = 0, connect_info = "help@voidrim.example" };

    /// <summary>Where a new version is to be had.</summary>
    public object getaddress(NameValueCollection query) => new { info = Server.PublicAddress + nameof(BrowserPages.download) };

    /// <summary>Texts that belong to the servers and not to the game.</summary>
    public object get_back_language_list(NameValueCollection query) => GameServers.All.Select(server => new
    {
        key = "my_service_name_" + server.Id, ch = server.Cn, tw = server.Tc, en = server.En, jp = server.Jp, kr = server.Kr,
        ru = server.Ru,
    });
}
