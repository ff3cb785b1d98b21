using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A captain's card in the dispatch window: in the list of all ships, or in one of the five slots.</summary>
public sealed class ItemWarHeroList : Component
{
    [Child("repairTip/timeNumLab")] private readonly Countdown timeNumLab = null!;
    [Child("chooseRigTip")] private readonly Node chooseRigTip = null!;
    [Child("lockTip")] private readonly Node lockTip = null!;

    /// <summary>Null in an empty slot.</summary>
    public proto_hero_info? dataVo { get; private set; }

    /// <summary>Why the ship may not be used in this battle; empty if it may.</summary>
    public string _lockTipsStr { get; set; } = "";

    /// <summary>For a slot: the row of the list that it shows.</summary>
    public ItemWarHeroList? _fromHero { get; private set; }

    public Action<ItemWarHeroList>? onClickHero { get; set; }

    /// <summary>The time of its repair is over.</summary>
    public Action<ItemWarHeroList>? Repaired { get; set; }

    public proto_rig_info Ship => dataVo?.user_rig_info ?? new();

    public Goods rigGoodsVo => Card.rigGoodsVo;

    public long _id => dataVo?.user_hero_id ?? 0;

    public long _userRigId => dataVo?.user_rig_info is null ? 0 : dataVo.user_rig_id;

    public int _state => dataVo?.state ?? HeroState.Free;

    public bool _isLock => _lockTipsStr.Length > 0;

    public bool _isRepair => Ship.repair_info?.is_repair ?? false;

    /// <summary>The repair is so nearly done that it can be finished for nothing.</summary>
    public bool IsRepairFree => timeNumLab.Left < Common.userVo.free_repair_time;

    /// <summary>The ship can leave now.</summary>
    public bool CanGo => _userRigId > 0 && _state == HeroState.Free && !_isLock && !_isRepair && !Ship.is_kill;

    private ItemRigHero Card => Node.Get<ItemRigHero>()!;

    public void initData(proto_hero_info captain)
    {
        dataVo = captain;
        Card.initData(captain);
        Card.heroRig.Click = Node.GetOrAdd<TouchArea>().Click = _ => onClickHero?.Invoke(this);
        if (Ship.repair_info is { is_repair: true } repair)
        {
            timeNumLab.For(repair.rig_time);
        }
        else
        {
            timeNumLab.Until(0);
        }

        ShowLock();
    }

    /// <summary>Lets a slot show a row of the list.</summary>
    /// <param name="row">Null empties the slot.</param>
    public void copyData(ItemWarHeroList? row)
    {
        _fromHero = row;
        if (row?.dataVo is { } captain)
        {
            initData(captain);
            return;
        }

        dataVo = null;
        Card.clearData();
    }

    /// <summary>The tick of a row whose captain is in a slot.</summary>
    public void showChosen(bool isChosen) => chooseRigTip.Active = isChosen;

    /// <summary>Shows the ship as the dock has left it.</summary>
    public void finishRepair()
    {
        Ship.now_hp = Ship.base_info?.max_hp ?? 0;
        Ship.power = Ship.base_info is { power: > 0 and var whole } ? whole : Ship.power;
        Ship.is_kill = false;
        Ship.repair_info = null;
        initData(dataVo!);
    }

    protected override void OnCreate()
    {
        timeNumLab.Write = left => left < Common.userVo.free_repair_time ? IncClass.Inter(Say.FreeRepair) : IncClass.secondToTime(left);
        timeNumLab.Tick = repairTimer;
        timeNumLab.Ended = () => Repaired?.Invoke(this);
    }

    /// <summary>The hull grows evenly over the whole time of the repair.</summary>
    private void repairTimer(int secondsLeft)
    {
        if (Ship.repair_info is { } repair)
        {
            repair.rig_time = secondsLeft;
            Card._nowHp = Card._maxHp - ((Card._maxHp - Ship.now_hp) * Ratio.Of(secondsLeft, repair.rig_need_time));
            Card.refreshData();
            ShowLock();
        }
    }

    /// <summary>It says enough: a second sign would lie below it.</summary>
    private void ShowLock()
    {
        if (_isLock && _userRigId > 0)
        {
            Card.hideState();
            lockTip.Active = true;
        }
    }
}
