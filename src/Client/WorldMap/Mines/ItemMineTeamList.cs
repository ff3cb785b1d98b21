/*
 * Shows the fleet in one place of a field, and opens a menu to attack it, look into it or call it
 * back. MineWin first calls Join, which hands over itself, the place and the button for a free
 * place, and then initData whenever the server reports the slot. Either the row or pickBt is
 * visible: initData shows the row for an occupant, clearData brings the button back. Between
 * messages OnFrame counts the gathered amount up and takes it from the stock that the window keeps
 * for its rows.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The fleet that has a slot of a field, and a small menu of what can be done about it.</summary>
public sealed class ItemMineTeamList : Component
{
    [Child("userName")] private readonly Label userName = null!;
    [Child("leagueName")] private readonly Label leagueName = null!;
    [Child("heroImg")] private readonly Sprite heroImg = null!;
    [Child("mineImg")] private readonly Sprite mineImg = null!;
    [Child("pickNum")] private readonly Label pickNum = null!;
    [Child("pickBarImg")] private readonly ProgressBar pickBarImg = null!;
    [Child("pickTimeLab")] private readonly Label pickTimeLab = null!;
    [Child("battleLabel")] private readonly Label battleLabel = null!;
    [Child("effImg")] private readonly Node effImg = null!;
    [Child("actBox")] private readonly Node actBox = null!;
    [Child("actBox/atkBt")] private readonly Button atkBt = null!;
    [Child("actBox/infoBt")] private readonly Button infoBt = null!;
    [Child("actBox/backBt")] private readonly Button backBt = null!;

    private MineWin window = null!;
    private Button pickBt = null!;
    private proto_mine_info dataVo = new();
    private int _position;
    /// <summary>
    /// The fleet whose ships doView asks for. It is the occupant's, except where two or more attack
    /// a slot that is not is_mine: then it is the first attacker's.
    /// </summary>
    private long _missionId;
    private bool _isBattle;
    /// <summary>
    /// Derived by initData from atk_user_list. No attacker gives Quiet, and one or more on an
    /// is_mine slot give Contested. On other slots a single attacker gives AttackedByPlayer or
    /// AttackedByOther by his user id, and two or more give Contested.
    /// </summary>
    private State _state;

    /// <summary>What has been gathered beyond the last whole unit.</summary>
    private float part;

    /// <summary>In the order of their names in the text.</summary>
    private enum State { Quiet, AttackedByPlayer, AttackedByOther, Contested }

    /// <summary>Its menu is open.</summary>
    internal bool IsChosen => actBox.Active;

    public void initData(proto_mine_info slot)
    {
        // Both are read before clearData closes the menu and before _state is overwritten, with 0
        // for a menu that was closed. At the end the menu opens again only if fleet and state are
        // the same, so its buttons still fit; a change from Quiet to AttackedByOther closes it.
        var (chosen, before) = (IsChosen ? _missionId : 0, _state);
        clearData();
        // A free slot ends here, with the row hidden and pickBt visible as clearData has left
        // them.
        if (slot.mine_info is not { mission_id: not 0 } occupant)
        {
            return;
        }

        dataVo = occupant;
        Node.GetOrAdd<Subject>().Set(occupant.mission_id);
        _isBattle = slot.is_battle;
        // now_pick_num from the server is the new base, so the fraction counted since the last
        // message is dropped.
        part = 0;
        (_state, _missionId) = slot.atk_user_list switch
        {
            [] => (State.Quiet, occupant.mission_id),
            _ when occupant.is_mine => (State.Contested, occupant.mission_id),
            [var only] => (only.user_id == Common.userId ? State.AttackedByPlayer : State.AttackedByOther, occupant.mission_id),
            [var first, ..] => (State.Contested, first.mission_id),
        };
        Node.Active = true;
        pickBt.Node.Active = false;
        userName.Text = IncClass.getUserName(occupant.short_user_name);
        leagueName.Text = IncClass.getGuildName(occupant.short_guild_name);
        heroImg.PictureName = occupant.user_pic;
        mineImg.PictureName = IncClass.ResourceIconOf(window.Target);
        pickBarImg.Node.Active = occupant.is_mine;
        effImg.Active = occupant.is_mine && window.Target.sort_id != MapItemSort.Money;
        // The text is split at '|' and the number of the state picks the piece: AttackedByOther is
        // 2 and takes the third. A change to the order of the enum needs the same change in that
        // text.
        battleLabel.Text = _state != State.Quiet ? $"{ColorType.Red}{IncClass.Inter(Say.MineStates).Split('|')[(int)_state]}[-]"
            : occupant.is_mine ? IncClass.getTeamState(ArmyState.Mine)
            : "";
        ShowProgress();

        // The player is about to press something in the menu.
        actBox.Active = chosen == _missionId && before == _state;
        battleLabel.Node.Active = !actBox.Active;
    }

    /// <summary>
    /// Needs Join to have run, since pickBt is null until then. For an occupied slot initData
    /// undoes this right after.
    /// </summary>
    public void clearData()
    {
        hideAtcBox();
        Node.Active = false;
        pickBt.Node.Active = true;
    }

    public void hideAtcBox()
    {
        actBox.Active = false;
        battleLabel.Node.Active = true;
    }

    /// <param name="button">What the slot shows while it is free.</param>
    internal void Join(MineWin owner, int position, Button button)
    {
        window = owner;
        _position = position;
        pickBt = button;
        // The handler is assigned, not added, so another Join for a new target replaces the old
        // one.
        pickBt.Click = _ => window.openWarWin(_position);
    }

    protected override void OnCreate()
    {
        Node.Get<TouchArea>()!.Click = _ => showActBox();
        atkBt.Click = _ => doAttack();
        infoBt.Click = _ => doView();
        backBt.Click = _ => doBack();
    }

    protected override void OnFrame()
    {
        // The sum is reached only when the two tests before it hold, so nothing builds up during a
        // fight. With part at 0.75 and 0.5 gathered in this frame it becomes 1.25: one unit is
        // booked and 0.25 stays.
        if (dataVo.is_mine && _state == State.Quiet && (part += dataVo.pick_speed_num * Stage.Clock.Delta) >= 1)
        {
            pickTimer((int)part);
            part %= 1;
        }
    }

    private void pickTimer(int units)
    {
        // Limited twice, by the room up to max_pick_num and then by the stock in Take. Of 5 units,
        // with room for 3 and a stock of 2, 2 are added.
        dataVo.now_pick_num += window.Take(Math.Min(units, dataVo.max_pick_num - dataVo.now_pick_num));
        ShowProgress();
    }

    private void ShowProgress()
    {
        pickNum.Text = dataVo.is_mine ? Figures.OutOf(dataVo.now_pick_num, dataVo.max_pick_num) : "-/-";
        pickBarImg.Value = Ratio.Of(dataVo.now_pick_num, dataVo.max_pick_num);
        // Follows the condition in OnFrame: a remaining time is shown only while the amount is
        // counted up.
        pickTimeLab.Text = dataVo.is_mine && _state == State.Quiet
            ? MineWin.TimeToGather(dataVo.max_pick_num - dataVo.now_pick_num, dataVo.pick_speed_num)
            : "";
    }

    private void showActBox()
    {
        // Read before hideAllAct, which closes this menu too. A second click on the row therefore
        // only closes it.
        var wasOpen = actBox.Active;
        window.hideAllAct();
        if (_state == State.Contested)
        {
            IncClass.tipTextWin(Say.MineFoughtOver);
        }
        else if (!wasOpen)
        {
            var isOwn = dataVo.user_id == Common.userId;
            actBox.Active = true;
            battleLabel.Node.Active = false;
            atkBt.Node.Active = !isOwn && _state != State.AttackedByPlayer;
            backBt.Node.Active = isOwn && _state == State.Quiet;
            // Has to come after hideAllAct, which removes the click handler that this sets.
            window.CatchClicks();
        }
    }

    private void doAttack()
    {
        // Kept apart from dataVo, which initData may replace while the question is open. The war
        // window then gets the occupant whom the player chose to attack.
        var occupant = dataVo;
        window.hideAllAct();
        if (_state == State.AttackedByOther)
        {
            // The question becomes moot once the state is no longer AttackedByOther, for example
            // when the other attacker is gone.
            IncClass.confirmWin(IncClass.Inter(Say.AskAttackMineToo), "@Attack", _ => window.openWarWin(_position, occupant))
                .IsMoot = () => _state != State.AttackedByOther;
        }
        else if (_isBattle)
        {
            IncClass.tipTextWin(Say.MineFoughtOver);
        }
        else
        {
            window.openWarWin(_position, occupant);
        }
    }

    private void doView()
    {
        window.hideAllAct();
        window.View(_missionId);
    }

    private void doBack()
    {
        Net.send(new send_re_call { mission_id = _missionId, is_index = IncClass.checkIsIndexArea(window.Target.map_area_id) });
        window.hideAllAct();
        // The place is shown as free at once, without waiting for the server's answer.
        clearData();
    }
}
