using System.Collections.Specialized;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

internal sealed class InfoPages : WebPages
{
    public object get_contact_info(NameValueCollection query) =>
        new { contact_info = (string?)null, pay_type = (string?)null, connect_info = (string?)null };

    public object getaddress(NameValueCollection query) => new { info = (string?)null };

    /// <summary>Texts that belong to the servers and not to the game.</summary>
    public object get_back_language_list(NameValueCollection query) => GameServers.All.Select(server => new
    {
        key = "my_service_name_" + server.Id, ch = server.Cn, tw = server.Tc, en = server.En, jp = server.Jp, kr = server.Kr, ru = server.Ru,
    });

    public object get_product_id(NameValueCollection query) =>
        pay_game_config.GetList().Select(row => new { pay_game_id = row.Id, product_id = "voidrim." + row.Id, need_rmb = row.NeedRMB });
}
