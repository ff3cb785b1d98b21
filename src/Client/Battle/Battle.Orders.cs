/*
 * Turns clicks and buttons into orders for the player's ships and sends them to the server.
 * BindOrders connects the controls, and ResetOrders, called by ResetOverlay, sets their first
 * look. A click on the map goes through onMapClick, which finds a ship with RigAt and then chooses
 * it, or passes the chosen ships to Move or chooseMoveTarget. Who is chosen follows from
 * _isAllOrder and nowTeamHead, which Chosen reads afresh each time. The buttons for automatic
 * battle and for formation keep their state only in their picture names.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's orders. They are shown at once, and obeyed when the server sends the moves.</summary>
public sealed partial class Battle
{
    /// <summary>A click so near a ship means the ship.</summary>
    private const float ClickReach = 70;

    /// <summary>The line is kept by ships that are sent somewhere together, and means nothing to a single one.</summary>
    private const float IdleLine = 0.55f;

    /// <summary>Newcomers up to this experience are shown the button for automatic skills.</summary>
    private const int NewcomerExp = 999;

    [Child("BattleWin/BottomRight/heroActBox")] private readonly Grid heroActBox = null!;
    [Child("BattleWin/BottomRight/heroActBox/battleActionBt1")] private readonly Button autoBattleBt = null!;
    [Child("BattleWin/BottomRight/heroActBox/battleActionBt2")] private readonly Button chooseAllBt = null!;
    [Child("BattleWin/BottomRight/heroActBox/autoBattleBt")] private readonly Button autoSkillBt = null!;
    [Child("BattleWin/BottomRight/heroActBox/keepFormationBt")] private readonly Button keepFormationBt = null!;
    [Child("BattleWin/Bottom/heroPanel/heroList/heroBox{1..5}")] private readonly ItemBattleHeroHead[] myHeroHeadList = null!;

    /// <summary>
    /// While this is set, Chosen takes all living hero ships and does not look at nowTeamHead.
    /// </summary>
    private bool _isAllOrder;

    /// <summary>The head whose ship takes single orders.</summary>
    internal ItemBattleHeroHead? nowTeamHead { get; set; }

    /// <summary>
    /// Read from the preferences at each call, so a change counts at once. Only a stored 1 means
    /// on.
    /// </summary>
    internal bool UsesSkillsAlone => Stage.Preferences.GetInt(AutoSkillKey) == 1;

    /// <summary>
    /// setIsLookViewBattle hides heroPanel while one only watches, so its visibility also decides
    /// whether orders are taken.
    /// </summary>
    internal bool TakesOrders => IsLive && heroPanel.Active && !hasEnded;

    /// <summary>The ship that a click would mean now.</summary>
    internal Rig? Hovered => TakesOrders ? Pointed : null;

    /// <summary>The ship under the pointer, also of a battle that is only watched.</summary>
    internal Rig? Pointed => eventLayer.IsHovered ? RigAt(ToField(Stage.Input.Position)) : null;

    /// <summary>
    /// The user's id is part of the key, so players who share a device keep separate settings.
    /// </summary>
    private static string AutoSkillKey => $"{PrefsName.AutoUseSkill_}{Common.userId}";

    /// <summary>
    /// Ships without hit points drop out here, and so out of Chosen, without anyone having to
    /// unchoose them.
    /// </summary>
    private IEnumerable<Rig> MyHeroes => myRigList.Where(rig => rig is { _isHero: true, _nowHp: > 0 });

    /// <summary>The ships that take the next order.</summary>
    private List<Rig> Chosen => [.. MyHeroes.Where(rig => _isAllOrder || rig._id == nowTeamHead?._teamId)];

    /// <summary>Chooses all of the player's ships, or none; a single one that was chosen is let go.</summary>
    internal void chooseMyAllRig(bool isOn)
    {
        // Both fields must be set before Chosen is read below. With isOn false no ship matches the
        // missing head, so Chosen is empty and the ships stay unmarked after cancelChoose.
        _isAllOrder = isOn;
        nowTeamHead = null;
        keepFormationBt.Node.Alpha = isOn ? 1 : IdleLine;
        chooseAllBt.PictureName = isOn ? "FunctionBt1_1" : "FunctionBt1_0";
        myRigList.ForEach(rig => rig.cancelChoose());
        Array.ForEach(myHeroHeadList, head => head.ShowChosen(isOn));
        Chosen.ForEach(rig => rig.chooseTeam());
        ShowMessage(isOn ? IncClass.Inter(Say.OrdersGoToEveryShip) : null);
    }

    internal void SendSkill(int rigId) => Net.send(new send_battle_skill_hit { is_index = _isIndex, battle_id = _battleId, id = rigId });

    internal void SendRevive(int teamId, bool isMoney, int metal) =>
        Net.send(new send_battle_revive { battle_id = _battleId, my_id = teamId, is_money = isMoney, need_met = metal });

    private void BindOrders()
    {
        eventLayer.Click = _ => onMapClick(Stage.Input.Position);
        chooseAllBt.Click = _ => chooseMyAllRig(!_isAllOrder);
        autoBattleBt.Click = _ => changeAutoBattle();
        autoSkillBt.Click = _ => changeAutoUseSkill();
        // The picture does not change here but in moveActionBack, once the server has agreed.
        keepFormationBt.Click = _ => SendOrder(BattleOrderType.KeepFormation, [], default);
        for (var i = 0; i < myHeroHeadList.Length; i++)
        {
            myHeroHeadList[i].Bind(this, i);
        }
    }

    private void ResetOrders()
    {
        keepFormationBt.Node.Active = IncClass.isOpen(FunId.isOpenForamtion);
        chooseAllBt.PictureName = "FunctionBt1_0";
        keepFormationBt.Node.Alpha = IdleLine;
        ShowAutoSkill();
        // Only a first setting: TakeCourse calls ShowOrders again when the kind of battle is
        // known, and hides these buttons in the guide's battle.
        ShowOrders(IsLive);
        if (IsLive && !UsesSkillsAlone && Common.userVo is { new_step: 0, exp: <= NewcomerExp })
        {
            IncClass.buttonTip(autoSkillBt.Node);
            // The frame is looked up without a check for null, so this must stay behind buttonTip.
            // changeAutoUseSkill removes the frame at the first click.
            autoSkillBt.Node.Find<ClickFrame>(nameof(ClickFrame))!.OnlyPoints = true;
        }
    }

    /// <param name="hasAutomatics">Not in replays, nor in the guide's battle.</param>
    private void ShowOrders(bool hasAutomatics)
    {
        autoBattleBt.Node.Active = autoSkillBt.Node.Active = hideRangeBt.Node.Parent!.Active = hasAutomatics;
        heroActBox.Relay();
    }

    /// <summary>
    /// changeAutoBattle reads this picture name back to learn the state, so the names must match
    /// there.
    /// </summary>
    private void ShowAuto(bool isOn) => autoBattleBt.PictureName = isOn ? "FunctionBt2_1" : "FunctionBt2_0";

    private void ShowAutoSkill() => autoSkillBt.PictureName = UsesSkillsAlone ? "FunctionBt3_1" : "FunctionBt3_0";

    private void ShowKeepFormation(bool isOn) => keepFormationBt.PictureName = isOn ? "FunctionBt4_1" : "FunctionBt4_0";

    /// <summary>
    /// Fractions of the place are cut off: 99.9 is sent as 99. Orders that need no ships or place
    /// pass an empty list and default.
    /// </summary>
    private void SendOrder(sbyte type, List<int> teams, Vector2 place) =>
        Net.send(new send_battle_move_x_y
        {
            is_index = _isIndex, battle_id = _battleId, type = type, bid_list = teams, x = (int)place.X, y = (int)place.Y,
        });

    private void onMapClick(Vector2 position)
    {
        if (!TakesOrders)
        {
            return;
        }

        // Neither coordinate goes below 1: a click at (-12, 340) becomes (1, 340). There is no
        // upper limit here.
        var place = Vector2.Max(Vector2.One, ToField(position));
        var clicked = RigAt(place);
        if (clicked is { IsOwn: true })
        {
            // This comes first because it also clears nowTeamHead, and would undo a choice made
            // before it.
            chooseMyAllRig(false);
            clicked.heroHead?.chooseHero();
        }
        else if (Chosen is not { Count: > 0 } ships)
        {
            ShowMessage(Game.WordsOf("@Choose one of your ships first"));
        }
        else if (clicked is null)
        {
            Move(ships, place);
        }
        else if (clicked._camps != userCamps)
        {
            // A ship of the same camp that is not the player's own falls through all branches, and
            // the click does nothing.
            chooseMoveTarget(ships, clicked);
        }
    }

    /// <summary>The nearest ship or building that a click at a place would mean.</summary>
    private Rig? RigAt(Vector2 place)
    {
        (Rig? Rig, float Distance) best = (null, float.MaxValue);
        foreach (var rig in allRigList)
        {
            var distance = Vector2.Distance(rig.Position, place);
            // Large ships can be hit from further away: a size of 300 gives a reach of 100, while
            // 150 would give 50 and is raised to 70. Among those in reach the nearest wins, and at
            // equal distance the one earlier in the list. Unseen ships count only if
            // _isBeCheckHide is set.
            if ((rig._isHero || rig._isBuild) && (!rig.IsUnseen || rig._isBeCheckHide)
                && distance < MathF.Min(best.Distance, MathF.Max(ClickReach, rig.Size / 3)))
            {
                best = (rig, distance);
            }
        }

        return best.Rig;
    }

    private void Move(List<Rig> ships, Vector2 place)
    {
        ships.ForEach(rig =>
        {
            // Without this, chooseMoveTarget would still take the ship for one that attacks its
            // old target, and would drop a new order against it.
            rig._moveTarget = null;
            rig.targetMovie = place;
        });
        SendOrder(BattleOrderType.Move, ships.ConvertAll(rig => rig._teamId), place);
        ShowMessage(null);
        ShowAuto(false);
    }

    private void chooseMoveTarget(List<Rig> ships, Rig target)
    {
        // Ships already sent against this target are not sent again: of three ships with two on
        // it, one id goes out. If none is left, nothing is sent. The list passed in is shortened,
        // which is harmless to callers that pass Chosen, as that builds a new one.
        ships.RemoveAll(rig => rig._moveTarget == target);
        if (ships.Count > 0)
        {
            ships.ForEach(rig =>
            {
                rig._moveTarget = target;
                rig.targetMovie = null;
            });
            var ids = ships.ConvertAll(rig => rig._id);
            Net.send(new send_battle_move_tid { is_index = _isIndex, battle_id = _battleId, bid_list = ids, tid = target._id });
            ShowAuto(false);
        }
    }

    /// <summary>Switched off, it leaves the ships to the player; they fight on until he has told them what to do.</summary>
    private void changeAutoBattle()
    {
        var isOn = autoBattleBt.PictureName == "FunctionBt2_0";
        myRigList.ForEach(rig => rig.clearLine());
        ShowAuto(isOn);
        ShowMessage(isOn ? IncClass.Inter(Say.ShipsFightOnTheirOwn) : null);
        // Only switching on is sent. Switching off changes just the lines, the button and the
        // message on this side.
        if (isOn)
        {
            SendOrder(BattleOrderType.Auto, [], default);
        }
    }

    private void changeAutoUseSkill()
    {
        // The preference is written first, because ShowAutoSkill reads it back to pick the
        // picture.
        Stage.Preferences.Set(AutoSkillKey, UsesSkillsAlone ? 0 : 1);
        autoSkillBt.Node.Find(nameof(ClickFrame))?.Destroy();
        ShowAutoSkill();
        Array.ForEach(myHeroHeadList, head => head.useSkillAuto());
    }

    private void moveActionBack(recv_battle_move_x_y reply)
    {
        // getBackResult stands on the left so that it runs for replies to other orders too. The
        // new state is the opposite of the picture shown, as none is read from the reply.
        if (IncClass.getBackResult(reply.result) && reply.type == BattleOrderType.KeepFormation)
        {
            ShowKeepFormation(keepFormationBt.PictureName != "FunctionBt4_1");
        }
    }
}
