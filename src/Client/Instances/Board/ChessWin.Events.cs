/*
 * Decides what a click on a cell does and runs the boxes of events and players. clickGrid sends a
 * step, asks before a jump, or opens the event box through lookEvent, which for a battle also
 * requests the enemies that lookEventBack lists. RefreshEventBox works out again what is allowed
 * while that box is open; doEvent sends the action and eventBack closes the box or returns the
 * button. A player's box opens only when the answer to AskAbout arrives. The two target fields
 * tell the skill buttons whom or what they act on.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Clicks on the board: steps and jumps, the box of an event, and the box of a player.</summary>
public sealed partial class ChessWin
{
    private const sbyte LookType = 1;
    private const string EventBox = "AnchorCenter/eventBox", LookBox = "AnchorCenter/lookBox";

    [Child(EventBox)] private readonly Node eventBox = null!;
    [Child(EventBox + "/btList/eventBt")] private readonly Button eventBt = null!;
    [Child(EventBox + "/btList/skillBt")] private readonly Button eventSkillBt = null!;
    [Child(EventBox + "/shipListBox/shipListGridBox/shipList")] private readonly Grid<ItemRigHero> enemyList = null!;
    [Child(LookBox)] private readonly Node lookBox = null!;
    [Child(LookBox + "/jobBt")] private readonly Button lookPlayerJobBt = null!;
    [Child(LookBox + "/shipList")] private readonly Grid<ItemRigHero> lookShipList = null!;

    /// <summary>Whose box was opened last.</summary>
    private ItemChessWinPoint? targetPointItem;

    private ItemChessWinPlayer? targetPlayerItem;
    /// <summary>
    /// True from the click on a player until the answer comes. It lets that answer open the box,
    /// while an answer to a mere refresh may only update a box still open.
    /// </summary>
    private bool isLooking;

    private static string PowerOf(IEnumerable<proto_hero_info?> captains) => Figures.Whole(RaidLooks.PowerOf(captains));

    private void BindBoxes()
    {
        eventBt.Click = _ => doEvent();
        eventSkillBt.Click = _ => sendUseSkill(targetPointItem, null);
        lookPlayerJobBt.Click = _ => sendUseSkill(null, targetPlayerItem?.dataVo);
    }

    /// <summary>
    /// False as long as the own player is unknown, so nothing counts as near.
    /// </summary>
    private bool IsNear(ItemChessWinPoint cell) => Me is { } me && BoardGrid.AreAdjacent(me.position, cell.dataVo.position);

    private void clickGrid(ItemChessWinPoint cell)
    {
        if (myItem is not { dataVo: { } me } token)
        {
            return;
        }

        var (position, state) = (cell.dataVo.position, cell.dataVo.state);
        // Steps and jumps send the same request with only the target cell.
        void Go() => Net.send(new send_index_fb_mystery_go_on_walk { tool_id = fbToolId, position = position });
        // Comes before all other cases: with no ship left, a click anywhere on the board leads to
        // the ship panel, where repair and revival are.
        if (_isDead)
        {
            showRigBox(true);
            IncClass.tipTextWin(Say.AllShipsDown);
        }
        else if (cell._isQuickMove)
        {
            // A jump to the cell the player already stands on is passed over in silence.
            if (position != me.position)
            {
                IncClass.confirmWin(IncClass.Inter(Say.AskJumpToBeacon), "@Jump", _ => Go());
            }
        }
        else if (state == CellState.Event)
        {
            // An event can be read from any distance; RefreshEventBox disables the action if the
            // cell is too far away.
            lookEvent(cell);
        }
        else if (state == CellState.Cleared && IsNear(cell) && !token.IsWaiting)
        {
            Go();
        }
        else if (state == CellState.Cleared && position != me.position)
        {
            // Reached only when the step above was refused. Distance is named first, then a fleet
            // awaiting revival, and what remains is a fleet still on its way.
            IncClass.tipTextWin(!IsNear(cell) ? Say.OnlyNextCells : token.AwaitsRevival ? Say.FleetNotBackYet : Say.FleetStillMoving);
        }
    }

    /// <summary>
    /// The box and eventBt are switched on first: RefreshEventBox returns at once for a closed box,
    /// and doEvent may have hidden the button for the event before.
    /// </summary>
    private void lookEvent(ItemChessWinPoint cell)
    {
        var rule = cell.ruleConfigVo;
        targetPointItem = cell;
        eventBox.Active = true;
        eventBt.Node.Active = true;
        (eventBt.IconName, eventBt.Text) = rule.Type switch
        {
            BoardEventType.Repair => ("Icon:Wrench", IncClass.Inter(Say.BoardRepair)),
            BoardEventType.Salvage => ("Icon:Hook", IncClass.Inter(Say.BoardSalvage)),
            BoardEventType.Obstacle => ("Icon:LockOpenVariant", IncClass.Inter(Say.OpenButton)),
            _ => ("Icon:SwordCross", IncClass.Inter(Say.BoardAttack)),
        };
        eventBox.Find<Sprite>("eventImg")!.PictureName = rule.Pic;
        eventBox.Find<Sprite>("tileImg")!.PictureName = cell.tileBt.PictureName;
        Write(eventBox, "nameLab", rule.Name);
        Write(eventBox, "eventLab", rule.Info1);
        Write(eventBox, "energyBox/rewardLab", Figures.Signed(cell.dataVo.mp));
        Write(eventBox, "etherBox/rewardLab", Figures.Signed(cell.dataVo.score));
        // Only ships with hull left count, so the player compares the enemy with what can really
        // fight.
        Write(eventBox, "ownPowerBox/numLab", PowerOf(shipList.Rows.Where(card => card._nowHp > 0).Select(card => card.dataVo)));
        eventBox.Find("eventLab")!.Active = !rule.IsBattle;
        Array.ForEach(["shipListBox", "powerBox", "ownPowerBox"], name => eventBox.Find(name)!.Active = rule.IsBattle);
        RefreshEventBox();
        if (rule.IsBattle)
        {
            // Clears the enemies of the event before, so that they aren't taken for this one's
            // until the server answers.
            lookEventBack([]);
            Net.send(new send_get_index_fb_mystery_rule { tool_id = fbToolId, position = cell.dataVo.position });
        }
    }

    /// <summary>What can be done changes while the box is open, and a teammate may clear the cell.</summary>
    private void RefreshEventBox()
    {
        if (!eventBox.Active || targetPointItem is not { } cell || myItem is not { dataVo: { } me } token)
        {
            return;
        }

        var isFit = !token.AwaitsRevival && !_isDead;
        // Closes the box as soon as the cell no longer holds an event.
        eventBox.Active = cell.dataVo.state == CellState.Event;
        eventBox.Find("farLab")!.Active = !IsNear(cell);
        eventBt.Disabled = !isFit || !IsNear(cell);
        eventSkillBt.Node.Active = cell.ruleConfigVo.TakesSkillOf(me.prof_id);
        // The Engineer's skill works at any distance; the others need a neighbouring cell.
        eventSkillBt.Disabled = !isFit || !(IsNear(cell) || me.prof_id == Profession.Engineer);
        eventSkillBt.Node.Find<Sprite>("skillIconImg")!.PictureName = token.skillConfigVo.Job_Icon;
        Write(eventSkillBt.Node, "btLab", token.skillConfigVo.Job_Skill_Name);
        Write(eventSkillBt.Node, "needEnergyNum", $"-{me.loss_mp}");
    }

    private void lookEventBack(List<proto_hero_info> enemies)
    {
        // An empty list leaves the power blank, since a 0 would look like a real figure while the
        // answer is awaited.
        Write(eventBox, "powerBox/numLab", enemies.Count > 0 ? PowerOf(enemies) : "");
        enemyList.Fill(enemies, (card, enemy) =>
        {
            card.initData(enemy.user_rig_info);
            card.deleteHero();
        }, enemy => enemy.user_rig_id);
    }

    private void doEvent()
    {
        // Hidden until the answer, so a second press can't send the event twice. A failure shows
        // it again in eventBack, a success with the next lookEvent.
        eventBt.Node.Active = false;
        Net.send(new send_index_fb_mystery_rum_event { tool_id = fbToolId, position = targetPointItem!.dataVo.position });
    }

    /// <summary>A fight has no effect to tell.</summary>
    private void eventBack(recv_index_fb_mystery_rum_event reply)
    {
        if (!IncClass.getBackResult(reply.result))
        {
            eventBt.Node.Active = true;
            return;
        }

        eventBox.Active = false;
        // A reply whose effect isn't in the table closes the box without a tip.
        if (eff_config.Find(reply.eff_id) is { } effect)
        {
            // {1} takes the time if there is one, else the limit: eff_time 0 and eff_limit_num 3
            // write "3".
            var text = effect.Info.Replace("{0}", ItemChessWinBuffList.StrengthOf(effect, reply.eff_num))
                .Replace("{1}", $"{(reply.eff_time > 0 ? reply.eff_time : reply.eff_limit_num)}");
            IncClass.tipTextWin(text, reply.eff_num < 0 ? TipKind.News : TipKind.Success);
        }
    }

    private void lookView(ItemChessWinPlayer token)
    {
        isLooking = true;
        AskAbout(token);
    }

    /// <summary>
    /// Asks without setting isLooking, so a call from elsewhere than lookView can refresh an open
    /// box but not open a closed one.
    /// </summary>
    private void AskAbout(ItemChessWinPlayer token)
    {
        targetPlayerItem = token;
        Net.send(new send_get_index_fb_mystery_user_info { tool_id = fbToolId, type = LookType, user_id_list = [token.dataVo!.user_id] });
    }

    /// <summary>
    /// Takes the first player of the list, and ignores answers of another type or with an empty
    /// list.
    /// </summary>
    private void lookViewUserInfo(recv_get_index_fb_mystery_user_info reply)
    {
        // The box may have been closed while it was asking for news.
        if (reply is not { type: LookType, user_list: [var player, ..] } || !(isLooking || lookBox.Active))
        {
            return;
        }

        isLooking = false;
        lookBox.Active = true;
        // A Rescuer gets the skill button for any player, themselves included; a Quartermaster
        // only for others.
        lookPlayerJobBt.Node.Active = Me?.prof_id == Profession.Rescuer
            || (Me?.prof_id == Profession.Quartermaster && player.user_id != Common.userId);
        lookPlayerJobBt.IconName = "Icon:LightningBolt";
        lookPlayerJobBt.Text = $"{myItem?.skillConfigVo.Job_Skill_Name}  -{Me?.loss_mp}";
        lookBox.Find<Sprite>("headImg")!.PictureName = player.head_pic;
        LeagueSign.Show(player.short_guild_info, lookBox.Find<Label>("guildLab")!, lookBox.Find<Sprite>("guildLab/iconImg")!);
        Write(lookBox, "nameLab", MarkedText.Escape(IncClass.getUserName(player.short_user_name)));
        Write(lookBox, "serverLab", IncClass.getServerName(player.server_id));
        Write(lookBox, "jobNameLab", fb_mystery_prof_config.Find(player.prof_id)?.Name ?? "–");
        Write(lookBox, "energyBox/numLab", Figures.OutOf(player.now_mp, player.max_mp));
        Write(lookBox, "beaconBox/numLab", Figures.OutOf(player.now_posi_num, player.max_posi_num));
        Write(lookBox, "etherBox/numLab", Figures.Whole(player.now_score));
        Write(lookBox, "allPowerNumLab", PowerOf(player.hero_list));
        lookShipList.Fill(player.hero_list, (card, captain) => card.initData(captain), captain => captain.user_hero_id);
    }
}
