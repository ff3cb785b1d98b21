/*
 * Puts a LeagueCharter on its own node, fills it with the league's present values and asks which
 * emblems are taken. Confirming sends the values if something changed and the form passes; the
 * window closes on result 0. When the server answers that the charter item is short, one is bought
 * and the same request sent again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Changes a league's name, code name and emblem, for one charter.</summary>
public sealed class RenameLeagueWin : BaseUI, IServerWindow
{
    [Child("renameBt")] private readonly Button renameBt = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("needItemGoods")] private readonly ItemGoods needItemGoods = null!;
    [Child("needNumLab")] private readonly Label needNumLab = null!;

    private LeagueCharter charter = null!;
    /// <summary>
    /// The last request sent, kept so that it can be repeated after the purchase just as it was,
    /// even if the form has been edited since.
    /// </summary>
    private send_update_guild_name wish = new();

    /// <summary>It is known which emblems are taken.</summary>
    private bool isLoad;

    private static Goods CharterItem => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.ChangeLeagueName);

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_use_icon_list reply:
                isLoad = true;
                // The league's own emblem is filtered out of the taken ones, otherwise OfferIcons
                // would replace it with the first free one. This needs the icon that initData sets
                // in OnStart, before the request goes out.
                charter.OfferIcons(reply.icon_list.FindAll(icon => icon != charter.Icon));
                break;
            case recv_update_guild_name { result: 0 }:
                closeWin();
                break;
            case recv_update_guild_name { result: Say.GoodsShort }:
                IncClass.buyAndThen(CharterItem, 1, "", () => Net.send(wish));
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        charter = Node.Add<LeagueCharter>();
        cancelBt.Click = clickCloseWin;
        renameBt.Click = _ => sendChangeInfo();
    }

    protected override void OnStart()
    {
        base.OnStart();
        charter.initData(Common.userVo.short_guild_info);
        needItemGoods.initData(CharterItem);
        needNumLab.Text = Figures.OutOf(CharterItem._nowNum, 1);
        needNumLab.Colour = CharterItem._nowNum > 0 ? ColorType.NoColor : ColorType.RedColor;
        Net.send(send_get_use_icon_list.Id);
    }

    private void sendChangeInfo()
    {
        var league = Common.userVo.short_guild_info;
        // All three must match to count as unchanged. A changed form is not sent before the emblem
        // list has arrived, and no message appears then.
        if ((charter.LeagueName, charter.CodeName, charter.Icon) == (league.guild_name, league.guild_nickname, league.guild_icon_id))
        {
            IncClass.tipTextWin(Say.LeagueUnchanged);
        }
        else if (isLoad && charter.Check())
        {
            // The server looks at the names first, so that no charter is bought for one that is taken.
            wish = new() { guild_name = charter.LeagueName, guild_nickname = charter.CodeName, icon_id = charter.Icon };
            Net.send(wish);
        }
    }
}
