/*
 * Two rules look for deeds of consequence that the pressed button did not name: moving the city
 * and attacking a commander. NotePressedWords keeps the words of the last press, NoteSteps copies
 * them into each Step, and the rules ask Step.Says about them. A step whose words are null passes,
 * which lets through presses on the map and the Return key.
 */
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What costs ships or moves the city is done only by a button that says so.</summary>
public sealed partial class Auditor
{
    /// <summary>On the last pressed button; null for a thing on the map. A question that came after it has the same subject.</summary>
    private IReadOnlyList<string>? pressedWords = [];

    /// <summary>
    /// Only requests that succeeded count. Null words never get past Says, so the message can join
    /// them; an empty list does get past and is reported.
    /// </summary>
    [Complaint("My city moves, and I never told it to")]
    private IEnumerable<string> The_city_moves_by_a_button_that_says_so(Player me) =>
        from step in RequestsOf(me)
        where step.Answer is { Refusal: 0, Request: send_map_ui_move_user_city or send_move_user_city_paymoney { is_money: true } }
            && !step.Says(Game.WordsOf("@Move city")) && !step.Says(Game.WordsOf("@Jump"))
        select $"{NameOf(step)} by \"{string.Join(' ', step.Words!)}\"";

    /// <summary>
    /// The order's fleet is found by its id or by a shared captain. An order without such a fleet
    /// passes, as does one whose journey neither ousts nor attacks anybody.
    /// </summary>
    [Complaint("My fleet attacks a commander, and I never told it to")]
    private IEnumerable<string> Commanders_are_attacked_by_a_button_that_says_so(Player me) =>
        from step in RequestsOf(me)
        where step.Answer.Refusal == 0 && !step.Says(IncClass.Inter(Say.BattleTypeNames).Split('|')[(int)BattleType.Sigle])
        let order = OrderIn(step.Answer.Request)
        where order is not null
        let fleet = me.Get<Hangar>().Fleets.Find(
            fleet => fleet.Id == order.team_id || fleet.Captains.Intersect(order.hero_id_list).Any())
        where fleet is not null && (fleet.Journey.Ousts != 0 || me.World.Module<MarchOrders>().IsAttack(me, fleet.Journey))
        select $"{NameOf(step)} by \"{string.Join(' ', step.Words!)}\"";

    private static proto_team_atk? OrderIn(IRecord request) => request switch
    {
        send_team_atk_city city => city.atk_info,
        send_team_atk_map_goods thing => thing.atk_info,
        send_team_atk_head_off fleet => fleet.atk_info,
        send_team_add_battle battle => battle.atk_info,
        _ => null,
    };

    private void NotePressedWords()
    {
        // A press inside a ConfirmWin keeps the earlier words: after "Move city", its button still
        // counts as "Move city".
        if (driver.Stage.Input.Pointers[^1].Area is { Alive: true } area && area.Node.GetAbove<ConfirmWin>() is null)
        {
            pressedWords = area.Node.GetAbove<MapItem>() is null ? StageDriver.Texts(area.Node) : null;
        }
    }
}
