using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// One goods as windows show it: anything that a player can own, earn or spend, named by its sort and its id. Made by
/// <see cref="IncClass.getGoodsVo(sbyte, int)"/>; each call makes a new one.
/// </summary>
public sealed class Goods
{
    /// <summary>Entry of the player's bag; 0 if it holds none.</summary>
    public long _userBagId;

    /// <summary>One of <see cref="Tables.GoodsSort"/>.</summary>
    public sbyte _goodsSortId;

    public short _goodsId;

    /// <summary>Quality; it decides the background of the cell.</summary>
    public int _rank;

    public string _name = "";
    public string _info = "";

    /// <summary>Where to get it: "text number,kind of way|…".</summary>
    public string _way = "";

    /// <summary>Picture of the cell's background; empty for sorts without one.</summary>
    public string _goodsBg = "";

    /// <summary>When the player loses it, in seconds of the server; 0 for never.</summary>
    public int _delTime;

    public string _icon = "";
    public int _sellPrice;

    /// <summary>Price in crystals after the discount; 0 if it is not for sale.</summary>
    public int _buyPrice;

    /// <summary>One of <see cref="MaterialSort"/>.</summary>
    public int _materialSortId;

    public int _miniSortId;

    /// <summary>One of <see cref="ItemSort"/>.</summary>
    public int _itemSortId;

    /// <summary>What using one does, as a number: seconds, experience, an amount.</summary>
    public int _effNum;

    public int _minNum;
    public int _maxNum;

    /// <summary>Can be used from the bag.</summary>
    public bool _isUse;

    /// <summary>How: 0 not at all, 1 one at a time, 2 many at once.</summary>
    public sbyte _useType;

    public proto_rig_info? _rigInfoVo;
    public int _rigSortId;

    /// <summary>The type of a ship; 0 for other goods.</summary>
    public int _rigTypeId;

    public string _rigTypeName = "";
    public string _rigTypeIcon = "";
    public string _rigPic = "";
    public string _bigPic = "";
    public string _smallPic = "";
    public int _equipTypeId;
    public int _equipSortId;

    /// <summary>The id of the equipment, the same at all its levels.</summary>
    public int _equipParentId;

    public string _equipTypeName = "";

    /// <summary>Skill that comes with the equipment; 0 for none.</summary>
    public int _skillId;

    public string _skillPic = "";
    public string _skillName = "";
    public string _skillInfo = "";
    public float _skillEff;

    /// <summary>The equipment has no next level.</summary>
    public bool _isMaxLv;

    /// <summary>What equipment or a tactic does, line by line.</summary>
    public List<EquipEff>? _effList;

    public List<EquipEff>? _nextEffList;
    public proto_hero_info? _heroInfoVo;
    public int _lv;

    /// <summary>How many the player has.</summary>
    public int _nowNum;

    /// <summary>How many a price asks for; set by the window that shows it.</summary>
    public int _needNum;

    /// <summary>How many a reward, a price or a bag entry holds; a loss counts below 0.</summary>
    public int _num;
}
