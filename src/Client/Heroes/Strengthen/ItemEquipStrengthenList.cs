/*
 * Shows one slot of a ship and answers the window's questions about it: level, cost, material,
 * effects, lock and limits. initData with a ship and a record must come first, because nearly
 * every property reads from these two. It then draws the common parts and branches to initSkill or
 * initEquip. Whether the next level can be paid for is left to the ship's CanRaise, and a click
 * hands the slot to StrengthenWin.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A slot of a ship: a piece of equipment with its level, or the ship's skill.</summary>
public sealed class ItemEquipStrengthenList : Component
{
    /// <summary>Levels come in stages of so many; the step into the next stage takes material.</summary>
    private const int StageLevels = 5;

    [Child("equipImg")] private readonly Sprite equipImg = null!;
    [Child("redPoint")] private readonly Node redPoint = null!;
    [Child("strengthenLvUpImg")] private readonly ProgressBar strengthenLvUpImg = null!;
    [Child("max")] private readonly Node max = null!;
    [Child("chooseImg")] private readonly Node chooseImg = null!;
    [Child("lvNumLab")] private readonly Label lvNumLab = null!;
    /// <summary>
    /// The optional children differ by kind of slot: initEquip relies on equipBg, lockImg,
    /// equipTypeImg and upgradeImg, initSkill on skillName and skillLockImg.
    /// </summary>
    [Child("equipBg")] private readonly Sprite? equipBg = null;
    [Child("lockImg")] private readonly Node? lockImg = null;
    [Child("equipTypeImg")] private readonly Sprite? equipTypeImg = null;
    [Child("upgradeImg")] private readonly Node? upgradeImg = null;
    [Child("skillName")] private readonly Label? skillName = null;
    [Child("skillLockImg")] private readonly Node? skillLockImg = null;

    private ItemRigStrengthenList rig = null!;
    private proto_goods_info equip = null!;

    public Goods goodsVo { get; private set; } = new();

    public short _position => equip.position;

    public int _allLv => equip.lv;

    /// <summary>How far it is within its stage: 1 to 5, and 0 at level 0.</summary>
    public int _minLv => _allLv == 0 ? 0 : ((_allLv - 1) % StageLevels) + 1;

    public int _equipTypeId => equip.equip_type_id;

    public int _needRigRank => equip.rig_rank;

    public bool IsSkill => equip.skill_id > 0;

    public string _equipPic => IsSkill ? goodsVo._skillPic : goodsVo._icon;

    public int _upMetal => equip.up_game_money;

    public int _matGoodsId => equip.up_mat_info?.goods_id ?? 0;

    public int _matNeedNum => equip.up_mat_info?.need_num ?? 0;

    /// <summary>
    /// Without a required material this is 0, and the stock is not looked up.
    /// </summary>
    public int _matNowNum => _matGoodsId > 0 ? IncClass.getGoodsVo(GoodsSort.Material, _matGoodsId)._nowNum : 0;

    public List<EquipEff> _nowEffVos => equip.now_equip_info is { } now ? IncClass.getEquipInfo(now, 1) : [];

    /// <summary>
    /// Without a next level this repeats the present effects, so a comparison of the two finds no
    /// gain.
    /// </summary>
    public List<EquipEff> _nextEffVos => equip.now_equip_info?.next_equip_info is { } next ? IncClass.getEquipInfo(next, 1) : _nowEffVos;

    public bool _isLock => rig._rank < _needRigRank;

    /// <summary>The ship's rank lets it go no higher.</summary>
    public bool _isNowMax => _allLv >= (IsSkill ? rig_config.DeviceLevelsPerRank * rig._rank : rig.LevelCap);

    /// <summary>
    /// For the skill this is true whatever its level or cost; initSkill asks CanRaise directly for
    /// its red point.
    /// </summary>
    public bool _isAllowStrengthen => IsSkill || (!goodsVo._isMaxLv && rig.CanRaise(equip));

    /// <summary>How full its bar is.</summary>
    public float Progress => IsSkill ? Ratio.Of(_allLv, ItemRigStrengthenList.TopSkillLevel) : Ratio.Of(_minLv, StageLevels);

    public void initData(ItemRigStrengthenList rig, proto_goods_info equip)
    {
        this.rig = rig;
        this.equip = equip;
        goodsVo = IncClass.getGoodsVo(equip.goods_sort_id, equip.goods_id);
        initData();
    }

    /// <summary>
    /// Redraws from the ship and record already held, so marks follow the player's present metal
    /// and materials. goodsVo is not looked up again here.
    /// </summary>
    public void initData()
    {
        equipImg.PictureName = _equipPic;
        lvNumLab.Text = $"Lv.{_allLv}";
        strengthenLvUpImg.Value = Progress;
        if (IsSkill)
        {
            initSkill();
        }
        else
        {
            initEquip();
        }
    }

    public void choose(bool isChosen) => chooseImg.Active = isChosen;

    protected override void OnCreate() => Node.GetOrAdd<TouchArea>().Click = onShowEquipInfo;

    private void onShowEquipInfo(Node go) => StrengthenWin.Instance?.showEquipInfo(this);

    private void initEquip()
    {
        // The touch area is added in OnCreate, which has to run before this.
        Node.Get<TouchArea>()!.Tip = goodsVo._name;
        equipBg!.PictureName = goodsVo._goodsBg;
        equipTypeImg!.PictureName = $"equipTypeImg{_equipTypeId}";
        lockImg!.Active = _isLock;
        max.Active = _isNowMax;
        strengthenLvUpImg.Node.Active = equipTypeImg.Node.Active = lvNumLab.Node.Active = !_isLock;
        // A piece that can be raised gets one of two marks. Level 4 is 4 within its stage and
        // shows the red point; level 5 is 5 and shows the upgrade mark, as the next step enters a
        // new stage; level 6 is 1 and shows the red point again.
        redPoint.Active = _isAllowStrengthen && _minLv < StageLevels;
        upgradeImg!.Active = _isAllowStrengthen && _minLv == StageLevels;
    }

    private void initSkill()
    {
        skillName!.Text = goodsVo._name;
        skillLockImg!.Active = _allLv == 0;
        // The mark needs the final skill level, 18, while _isNowMax already holds at the limit of
        // the ship's present rank.
        max.Active = _allLv >= ItemRigStrengthenList.TopSkillLevel;
        redPoint.Active = rig.CanRaise(equip);
    }
}
