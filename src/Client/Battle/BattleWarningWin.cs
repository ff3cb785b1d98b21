using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A battle of the player's has begun: he may take command, or leave it to his ships. It goes away by itself.</summary>
public sealed class BattleWarningWin : BaseUI
{
    private const int Seconds = 8;

    [Child("battleSate")] private readonly Label battleSate = null!;
    [Child("battleTip")] private readonly Label battleTip = null!;
    [Child("timeTipLab")] private readonly Countdown timeTipLab = null!;
    [Child("enterBattleBt")] private readonly Button enterBattleBt = null!;
    [Child("autoBattleBt")] private readonly Button autoBattleBt = null!;

    private long _battleId;
    private bool _isIndex;
    private Action? wayBack;

    /// <summary>Warns of a battle; a warning that is open tells of the new one.</summary>
    /// <param name="wayBack">Opens again what the warning has closed.</param>
    public static void Show(recv_battle_open battle, Action? wayBack = null)
    {
        var window = Windows.Find<BattleWarningWin>() ?? Main.Open<BattleWarningWin>();
        window.wayBack ??= wayBack;
        window.initData(battle);
    }

    public void initData(recv_battle_open battle)
    {
        var kind = battle_type_config.GetObj(battle.battle_type_id).Name;
        var enemy = battle.parameter_info is { } named ? IncClass.getUserOrGuildName(named) : "";
        Node.GetOrAdd<Subject>().Set(battle.battle_id);
        _battleId = battle.battle_id;
        _isIndex = battle.is_index;
        battleSate.Text = kind;
        battleTip.Text = IncClass.Inter(Say.YourShipsEngage, kind, MarkedText.Escape(enemy));
        timeTipLab.For(Seconds);
    }

    /// <summary>The player leaves the battle to his ships.</summary>
    public override void clickCloseWin(Node go)
    {
        base.clickCloseWin(go);
        wayBack?.Invoke();
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        enterBattleBt.Click = _ => goBattle();
        autoBattleBt.Click = clickCloseWin;
        timeTipLab.Write = seconds => IncClass.Inter(Say.WarningClosesIn, seconds);
        timeTipLab.Ended = () =>
        {
            closeAlone();
            wayBack?.Invoke();
        };
    }

    private void goBattle()
    {
        closeWin();
        Battle.Instance?.closeWin();
        Main.Instance.JoinOwnBattle(_battleId, _isIndex, wayBack);
    }
}
