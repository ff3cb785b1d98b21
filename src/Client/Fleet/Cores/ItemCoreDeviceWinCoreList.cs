using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The card of a core; it is dark until the core is built.</summary>
public sealed class ItemCoreDeviceWinCoreList : Component
{
    [Child("bgImg")] private readonly Sprite bgImg = null!;
    [Child("rankImg")] private readonly Sprite rankImg = null!;
    [Child("coreImg")] private readonly Sprite coreImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("lvLab")] private readonly Label lvLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("attrLab")] private readonly Label attrLab = null!;
    [Child("tipsLab")] private readonly Label tipsLab = null!;

    public proto_magic_info dataVo { get; private set; } = new();

    public magic_config magicConfigVo => magic_config.GetObj(dataVo.magic_id);

    /// <summary>0 until it is built.</summary>
    public int _lv => dataVo.now_magic_info?.lv ?? 0;

    /// <summary>There is a next level, and the player can pay for it.</summary>
    public bool _isAllowUp { get; private set; }

    public string LevelText => _lv < 1 ? "" : $"Lv.{_lv} ";

    /// <summary>What it gives now, or will give once it is built.</summary>
    public EquipEff MainLine => LineOf(dataVo.now_magic_info ?? dataVo.next_magic_info);

    public static EquipEff LineOf(proto_magic_base_info? level) => IncClass.getCoreAttribInfo(level ?? new()).FirstOrDefault() ?? new();

    /// <param name="buildLv">Of the shipyard, which no core outgrows.</param>
    public void initData(proto_magic_info core, int buildLv)
    {
        dataVo = core;
        var kind = magicConfigVo;
        _isAllowUp = core.next_magic_info?.lv <= buildLv && IncClass.checkGoodsIsEnough(core.up_goods_list);
        tipsLab.Node.Active = _isAllowUp;
        tipsLab.Text = IncClass.Inter(_lv < 1 ? Say.CoreReadyToBuild : Say.CoreReadyToUpgrade);
        bgImg.PictureName = $"CaptainCard{kind.Rank}";
        rankImg.PictureName = $"RankImg{kind.Rank}";
        coreImg.PictureName = kind.Pic;
        coreImg.Colour = _lv < 1 ? ColorType.WhiteGrayColor : ColorType.NoColor;
        nameLab.Text = kind.Name;
        lvLab.Text = LevelText;
        infoLab.Text = kind.Info;
        attrLab.Text = $"{MainLine.eff_name}: +{MainLine.eff_str}";
    }
}
