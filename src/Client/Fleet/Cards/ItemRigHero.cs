using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The card of a ship with its captain: picture, portrait, stars, power, hull, and what keeps it from flying. A window that wants less of
/// it deletes those parts, which then stay away when the card is filled again.
/// </summary>
public sealed class ItemRigHero : Component
{
    /// <summary>The picture of a ship that the player may not see.</summary>
    public const string HiddenShip = "Rig_0";

    private const string NoShip = "Rig_999";
    private const float WeakHull = 0.5f;
    private const float FailingHull = 0.25f;

    [Child("heroRig")] public readonly Button heroRig = null!;
    [Child("heroRigBg")] public readonly Sprite heroRigBg = null!;
    [Child("star")] private readonly Sprite star = null!;
    [Child("heroImg")] private Sprite? heroImg;
    [Child("heroBg")] private Sprite? heroBg;
    [Child("shipInfoBt")] private Button? shipInfoBt;
    [Child("heroShipHp")] private Sprite? heroShipHp;
    [Child("battlePoint")] private Label? battlePoint;
    [Child("killTip")] private Node? killTip;
    [Child("warTip")] private Node? warTip;
    [Child("noRigTip")] private Node? noRigTip;
    [Child("repairTip")] private Node? repairTip;
    [Child("lockTip")] private Node? lockTip;
    [Child("chooseRigTip")] private Node? chooseRigTip;
    [Child("coreDeviceImg")] private Node? coreDeviceImg;

    public float _atk;

    /// <summary>After a change call <see cref="refreshData"/>.</summary>
    public float _nowHp;

    public int _maxHp;
    public float _hit;
    public float _dodge;
    public int _power;

    /// <summary>Empty on a card without a captain.</summary>
    public string _heroPic = "";

    public bool _isKill;
    public bool _isRepair;
    public bool _isEquipCore;

    /// <summary>Null until the card is filled from a captain.</summary>
    public proto_hero_info? dataVo { get; private set; }

    /// <summary>Null until the card is filled from a ship alone.</summary>
    public proto_rig_info? rigDataVo { get; private set; }

    public Goods rigGoodsVo { get; private set; } = new();

    private Node?[] States => [killTip, warTip, noRigTip, repairTip, lockTip, chooseRigTip];

    public void initData(proto_hero_info captain)
    {
        hideState();
        dataVo = captain;
        _heroPic = captain.hero_pic;
        Take(captain.user_rig_info ?? new());
        refreshData();
    }

    /// <summary>Shows a ship without a captain. The card loses its states for good.</summary>
    public void initData(proto_rig_info? ship)
    {
        deleteAllState();
        shipInfoBt?.Node.Active = false;
        rigDataVo = ship;
        _heroPic = "";
        Take(ship ?? new());
        refreshData();
    }

    /// <summary>Takes the ship's condition from a newer record; portrait and core stay as they are.</summary>
    public void initDataByHeroVo(proto_hero_info captain)
    {
        dataVo = captain;
        if (captain.user_rig_info is { } ship)
        {
            TakeCondition(ship);
        }

        refreshData();
    }

    public void refreshData()
    {
        Node.Active = true;
        Node.Alpha = 1;
        ShowPortrait();
        heroRig.Disabled = false;
        heroRig.PictureName = rigGoodsVo._rigPic.Length > 0 ? rigGoodsVo._rigPic : NoShip;
        heroRig.Tip = _heroPic.Length > 0 && dataVo is not null
            ? $"{IncClass.getHeroName(dataVo)}  {rigGoodsVo._name}".TrimEnd()
            : rigGoodsVo._name;
        ShowStates();
        IncClass.setStarImg(star, rigGoodsVo._rank);
        battlePoint?.Node.Active = _power > 0;
        battlePoint?.Text = Figures.Short(_power);
        var hull = Ratio.Of(_nowHp, _maxHp);
        heroShipHp?.Fill = hull;
        heroShipHp?.Colour = hull < FailingHull ? Colours.Danger : hull < WeakHull ? Colours.Amber : Colours.Good;
    }

    public void showInfo(Node go)
    {
        if (dataVo is { user_rig_info.rig_id: > 0 })
        {
            IncClass.showShipInfoWin(dataVo);
        }
        else if (dataVo is null && rigDataVo is { rig_id: > 0 } ship)
        {
            IncClass.showShipInfoWin(ship);
        }
    }

    /// <summary>Hides what is written across the card; the sign of the core stays.</summary>
    public void hideState()
    {
        foreach (var state in States)
        {
            state?.Active = false;
        }
    }

    /// <summary>Leaves an empty place.</summary>
    public void clearData()
    {
        Node.Active = false;
        heroImg?.Node.Active = false;
        heroRig.PictureName = NoShip;
        star.Width = 0;
        battlePoint?.Node.Active = false;
        heroShipHp?.Fill = 0;
    }

    public void setNoHp()
    {
        heroRigBg.PictureName = "SmallRigInfoBg";
        heroShipHp?.Node.Active = false;
    }

    public void deleteAllState()
    {
        Delete([.. States, coreDeviceImg]);
        killTip = warTip = noRigTip = repairTip = lockTip = chooseRigTip = coreDeviceImg = null;
    }

    /// <summary>Leaves only the ship and its stars.</summary>
    public void deleteAllOhterState()
    {
        setNoHp();
        deleteHero();
        deleteAllState();
        Delete([heroShipHp?.Node, shipInfoBt?.Node, battlePoint?.Node]);
        heroShipHp = null;
        shipInfoBt = null;
        battlePoint = null;
    }

    public void deleteHero()
    {
        Delete([heroBg?.Node, heroImg?.Node]);
        heroBg = heroImg = null;
    }

    /// <summary>Hides the ship and its numbers from a scout below level 3.</summary>
    public void setSpy(int spyLv)
    {
        var isSeen = spyLv >= SpyLevel.Ships;
        battlePoint?.Node.Active = isSeen && _power > 0;
        heroShipHp?.Node.Active = isSeen;
        star.Node.Active = isSeen && rigGoodsVo._rank > 1;
        heroRig.PictureName = !isSeen ? HiddenShip : rigGoodsVo._rigPic.Length > 0 ? rigGoodsVo._rigPic : NoShip;
        heroRig.Tip = isSeen ? rigGoodsVo._name : "";
        heroRig.Disabled = !isSeen;
    }

    protected override void OnCreate()
    {
        hideState();
        coreDeviceImg?.Active = false;
        heroRig.Click = showInfo;
        shipInfoBt?.Click = showInfo;
    }

    private static void Delete(Node?[] parts)
    {
        foreach (var part in parts)
        {
            part?.Active = false;
            part?.Destroy();
        }
    }

    private void Take(proto_rig_info ship)
    {
        _isEquipCore = ship.is_magic;
        TakeCondition(ship);
    }

    private void TakeCondition(proto_rig_info ship)
    {
        var stats = ship.base_info ?? new();
        rigGoodsVo = ship.rig_id > 0 ? IncClass.getGoodsVo(GoodsSort.Rig, ship.rig_id) : new();
        _atk = stats.fire;
        _hit = stats.hit;
        _dodge = stats.dodge;
        _power = ship.power;
        _maxHp = stats.max_hp;
        _nowHp = ship.now_hp;
        _isKill = ship.is_kill;
        _isRepair = ship.repair_info?.is_repair ?? false;
    }

    private void ShowPortrait()
    {
        var hasCaptain = _heroPic.Length > 0;
        heroImg?.Node.Active = hasCaptain;
        heroBg?.Node.Active = hasCaptain;
        if (hasCaptain)
        {
            heroImg?.PictureName = _heroPic;
            heroBg?.PictureName = $"HeroBg{dataVo?.hero_rank}";
        }
    }

    /// <summary>There is room for one band: a wreck in the dock shows its repair, and one that is still out shows where it is.</summary>
    private void ShowStates()
    {
        coreDeviceImg?.Active = _isEquipCore;
        killTip?.Active = _isKill;
        if (dataVo is not { } captain)
        {
            return;
        }

        var hasShip = captain is { user_rig_id: not 0, user_rig_info.rig_id: not 0 };
        var isOut = captain.state != HeroState.Free && hasShip;
        killTip?.Active = _isKill && !_isRepair && !isOut;
        shipInfoBt?.Node.Active = hasShip;
        noRigTip?.Active = !hasShip;
        repairTip?.Active = _isRepair;
        warTip?.Active = isOut && !_isRepair;
        warTip?.Find<Label>("stateLab")!.Text = captain.state is HeroState.Out or HeroState.BusinessTask or HeroState.Sneak
            ? IncClass.getTeamState(captain.team_state)
            : IncClass.Inter(Say.Busy);
    }
}
