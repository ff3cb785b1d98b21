using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>One of the player's ships, and what can be done with it now.</summary>
public sealed class ItemRigStrengthenList : Component
{
    public const int TopRank = 9, TopSkillLevel = 18;

    [Child("rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("rigName")] private readonly Label rigName = null!;
    [Child("captain")] private readonly CaptainPortrait captain = null!;
    [Child("star")] private readonly Sprite star = null!;
    [Child("battlePoint")] private readonly Label battlePoint = null!;
    [Child("strengthenPoint")] private readonly Node strengthenPoint = null!;
    [Child("rankPoint")] private readonly Node rankPoint = null!;
    [Child("loadedImg")] private readonly Node loadedImg = null!;
    [Child("chooseImg")] private readonly Node chooseImg = null!;

    private Goods design = new();

    public proto_rig_info dataVo { get; private set; } = new();

    public long _id => dataVo.user_rig_id;

    public int _rank => dataVo.rig_rank;

    public int _rigTypeId => dataVo.rig_type_id;

    public string _rigName => design._name;

    public string _rigInfo => design._info;

    public string _rigBigPic => design._bigPic;

    public int _upGameMoney => dataVo.up_game_money;

    /// <summary>The materials of the next rank.</summary>
    public List<proto_drop_goods_info> _matList => dataVo.mat_list;

    public List<proto_goods_info> _equipList => dataVo.base_info!.equip_list;

    /// <summary>The equipment that the next rank opens.</summary>
    public List<proto_goods_info> _equipListNext => _equipList.FindAll(equip => equip.rig_rank == _rank + 1);

    /// <summary>What dismantling returns, before luck multiplies it.</summary>
    public List<proto_goods_info> _getGoodsList => dataVo.dec_goods_list;

    public bool IsTopRank => _rank >= TopRank;

    public bool IsAtAgeLimit => _rank >= Common.userVo.civilization_max_rank;

    /// <summary>The level at which equipment stops at this rank, and which all of it needs for the next.</summary>
    public int LevelCap => rig_config.EquipLevelsPerRank * _rank;

    /// <summary>The equipment that the rank has opened, without the skill.</summary>
    public IEnumerable<proto_goods_info> OpenEquipment => _equipList.Where(equip => equip.skill_id == 0 && equip.rig_rank <= _rank);

    public bool _isUpMatAllow => _matList.Count > 0 && HasMaterials;

    public bool _isAllEquipUp => OpenEquipment.All(equip => equip.lv >= LevelCap);

    public bool _isAllowUp => HasMaterials && _isAllEquipUp && !IsTopRank && !IsAtAgeLimit;

    public bool _isAllowStrengthen => _equipList.Count == 0 || _equipList.Exists(CanRaise);

    private bool HasMaterials => _matList.TrueForAll(need => IncClass.getGoodsVo(need.goods_sort_id, need.goods_id)._nowNum >= need.num);

    /// <summary>Takes a ship's record. What it lacks counts as zeros.</summary>
    public void addRigCache(proto_rig_info ship)
    {
        ship.base_info ??= new();
        ship.next_base_info ??= new();
        ship.army_base_info ??= new();
        ship.repair_info ??= new();
        dataVo = ship;
        design = IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id);
        rigBigImg.PictureName = _rigBigPic;
        rigName.Text = _rigName;
        battlePoint.Text = Figures.Whole(ship.power);
        captain.ShowIfAny(ship.hero_info);
        loadedImg.Active = ship.magic_info is not null;
        IncClass.setStarImg(star, _rank);
        initData();
    }

    /// <summary>Shows what the player can afford now.</summary>
    public void initData()
    {
        rankPoint.Active = _isAllowUp;
        strengthenPoint.Active = !rankPoint.Active && _isAllowStrengthen;
    }

    public void choose(bool isChosen) => chooseImg.Active = isChosen;

    /// <summary>The rank allows the next level of a piece, and the player can pay it.</summary>
    public bool CanRaise(proto_goods_info equip)
    {
        var cap = equip.skill_id > 0
            ? Math.Min(rig_config.DeviceLevelsPerRank * _rank, TopSkillLevel)
            : Math.Min(LevelCap, StrengthenWin.Instance?.maxStrengthenLv ?? 0);
        return equip.lv < cap && equip.rig_rank <= _rank && Common.userVo.metal >= equip.up_game_money
            && (equip.up_mat_info is not { goods_id: > 0 } need
            || IncClass.getGoodsVo(GoodsSort.Material, need.goods_id)._nowNum >= need.need_num);
    }
}
