using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Changes a league's name, code name and emblem, for one charter. The hub shows the server's answer.</summary>
public sealed class RenameLeagueWin : BaseUI, IServerWindow
{
    [Child("renameBt")] private readonly Button renameBt = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("needItemGoods")] private readonly ItemGoods needItemGoods = null!;
    [Child("needNumLab")] private readonly Label needNumLab = null!;

    private LeagueCharter charter = null!;

    /// <summary>It is known which emblems are taken.</summary>
    private bool isLoad;

    private static Goods CharterItem => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.ChangeLeagueName);

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_use_icon_list reply:
                isLoad = true;
                charter.OfferIcons(reply.icon_list.FindAll(icon => icon != charter.Icon));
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
        if ((charter.LeagueName, charter.CodeName, charter.Icon) == (league.guild_name, league.guild_nickname, league.guild_icon_id))
        {
            IncClass.tipTextWin(Say.LeagueUnchanged);
        }
        else if (isLoad && charter.Check())
        {
            var request = new send_update_guild_name
            {
                guild_name = charter.LeagueName, guild_nickname = charter.CodeName, icon_id = charter.Icon,
            };
            IncClass.useOrBuy(CharterItem, 1, "", () =>
            {
                Net.send(request);
                closeWin();
            });
        }
    }
}
