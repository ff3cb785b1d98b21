/*
 * Drives the formation window with drags and clicks, then compares what it shows with the bag, the
 * money and the ships that a battle would get. Most steps go through Open, which hands out
 * materials and opens the window, and Place, which fills one place from the bag. Where a month
 * card matters, the state is written straight into the server and a restart carries it to the
 * client. Requests that the window has no button for are sent over Net, and the tip gives the
 * answer.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Arranging a formation, and placing and fusing its tactics.</summary>
public sealed class FormationTests() : FleetErrand(WinName.FormationWin)
{
    private const int Spearhead = 2101, Spearhead2 = 2102, BestSpearhead = 2108, GunParts = 101;
    private const string Tile = "AnchorCenter/movePanel/position", Info = "viewBox/gridBox/infoBox", Fusion = "viewBox/gridBox/upgradeBox";

    /// <summary>
    /// Asks the client's bag, so it also shows that the server's change has arrived. Placed copies
    /// count too: two copies with one of them placed still give 2.
    /// </summary>
    private static int Held(int tactic) => IncClass.getGoodsVo(GoodsSort.Material, tactic)._nowNum;

    [Fact]
    public void A_dragged_ship_stops_at_the_edge_of_the_field_and_fights_from_there_after_a_restart()
    {
        Open();
        Driver.Drag($"Main/FormationWin/{Tile}1", new(-500, 0));
        Driver.Run(0.3);
        // The drag asks for 500 to the left, but the ship is held at x = -395 and its y stays 20.
        // The change box must stay shut, as a drag is not a click on the place.
        Assert.Equal(new Vector2(-395, 20), Driver.Get($"Main/FormationWin/{Tile}1").Position);
        Assert.False(IsShown("changeBox"));

        Restart();
        Assert.Equal([(-395, 20), (60, 120), (60, -80)], InBattle().Select(ship => (ship.X, ship.Y)));
    }

    [Fact]
    public void Who_has_no_tactics_is_led_to_the_map_where_outlaws_carry_them()
    {
        Open();
        Click($"{Tile}1", "changeBox/noTacticsBox/mapBt");
        Driver.WaitFor($"Main/{WinName.Map}", 20);
    }

    [Fact]
    public void Three_tactics_of_a_kind_earn_the_set_bonus_in_the_window_and_in_battle()
    {
        // Taken with no tactic placed, as the base from which both gains below are measured.
        var before = InBattle()[0].Stats.Attack;
        Open((Spearhead, 3));
        Place(1);
        var alone = InBattle()[0].Stats.Attack;
        Place(2);
        Place(3);
        Assert.Equal("2.0% [46C714]+(0.2%)[-]", Driver.Get<Label>("Main/FormationWin/AnchorCenter/attrInfoBox/attrInfo1/attrNumLab").Text);
        Assert.True(alone > before);
        // One copy gives this ship 2.0%, and the set adds 0.2%, so the gain grows from 2.0 to 2.2,
        // which is 1.1 times. The copies at places 2 and 3 don't add their own 2.0% to it, or the
        // ratio would be far higher.
        Assert.Equal(1.1, (InBattle()[0].Stats.Attack - before) / (alone - before), 2);

        Place(4);
        // Three copies were given and three are placed, so a fourth place finds 0 of 3 left.
        Assert.Equal(IncClass.Inter(Say.TacticCopiesLeft, 0, 3), Tip);
        Click("changeBox/closeBt", $"{Tile}1", $"{Info}/unloadBt");
        // With its own copy unloaded the ship is back at exactly its first attack, though two
        // copies still stand at other places.
        Assert.Equal((before, "-"), (InBattle()[0].Stats.Attack, Text("AnchorCenter/attrInfoBox/attrInfo1/attrNumLab")));
    }

    [Fact]
    public void A_copy_that_stands_in_two_formations_is_fused_in_both()
    {
        Open((Spearhead, 2));
        Place(1);
        Click("AnchorCenter/typeBt2");
        Place(3);
        Click($"{Tile}3", $"{Info}/upgradeBt", $"{Fusion}/upgradeBt");
        // Fusion turns two copies into one of the next level. Both formations held a level 1 copy
        // and none is left, so both have to point to the single level 2 copy.
        Assert.Equal((0, 1, 10_000 - Formations.FusionFee), (Held(Spearhead), Held(Spearhead2), Common.userVo.game_money));
        Assert.Equal(("Lv.2", true), (Text($"{Info}/lvNumLab"), IsShown($"{Fusion}/unenoughTips")));

        Click("viewBox/closeBt", "AnchorCenter/typeBt1");
        Assert.Equal("Lv.2", Text($"{Tile}1/formationImg/lvNumLab"));
    }

    [Fact]
    public void The_catalogue_fuses_only_copies_that_no_formation_needs()
    {
        const string Row = "showAllBox/showAttrListBox/showAttrListGridBox/showAttrList/ItemFormationWinShowAttrList";
        Open((Spearhead, 4));
        Place(1);
        Click("AnchorCenter/showAllBt", $"{Row}/upgradeBt");
        // Of four copies one is placed and three are free. The fusion takes two, which leaves 4 -
        // 2 - 1 = 1 free copy, too few for another, so the button and the red point go off.
        Assert.Equal(("x1", 1), (Text($"{Row}/haveNumLab"), Held(Spearhead2)));
        Assert.True(Driver.Get<Button>($"Main/FormationWin/{Row}/upgradeBt").Disabled);
        Assert.False(IsShown("AnchorCenter/showAllBt/redPoint"));
    }

    [Fact]
    public void A_locked_formation_asks_for_the_month_card_and_is_not_shown()
    {
        Open();
        Click("AnchorCenter/typeBt4");
        Assert.Contains(IncClass.Inter(Say.AskMonthCardForFormations), Driver.Texts("Main/ConfirmWin"));
        // The refused click must not switch the window, so the text is still that of formation 1.
        Assert.Equal(formation_config.GetObj(1).Info, Text("AnchorCenter/infoLab"));
    }

    [Fact]
    public void A_formation_that_closes_with_the_month_card_gives_its_tactics_back_and_still_defends()
    {
        const int Last = 4;
        OnServer((world, me) =>
        {
            me.Give(GoodsSort.Material, Spearhead, 2);
            // The card ends exactly at the reset that PassMidnight crosses. These writes come
            // first because its restart is what brings them to the client.
            me.Get<FormationState>().AllOpenUntil = world.Clock.TodayEnds;
            me.Get<Hangar>().FormationOf(Last).Places[0].Tactic = Spearhead;
            me.Get<Hangar>().Defence = new() { Captains = [me.Get<Hangar>().Captains[0].Id], Formation = Last };
        });
        // The window is opened on the old day and left open, so the lock has to appear in it
        // without being opened again.
        PassMidnight(() => Open());
        Assert.True(IsShown("AnchorCenter/typeBt4/lockLab"));
        // No formation is named, so this needs two free copies. It works only if the closed
        // formation has given back the one it held.
        Net.send(new send_fusion_formation { mat_id = Spearhead, to_num = 1 });
        Net.send(new send_set_city_def { team_info = new() });
        Driver.Run(0.5);
        Assert.Equal((0, 1), (Held(Spearhead), Held(Spearhead2)));
        // The empty team clears the captains, yet the defence keeps formation 4 although it is
        // locked by now.
        OnServer(me => Assert.Equal((0, Last), (me.Get<Hangar>().Defence.Captains.Count, me.Get<Hangar>().Defence.Formation)));
    }

    [Fact]
    public void Who_was_away_when_the_month_card_ended_is_told_that_formations_have_closed()
    {
        OnServer((world, me) =>
        {
            me.Give(GoodsSort.Material, Spearhead, 1);
            me.Get<FormationState>().AllOpenUntil = world.Clock.TodayEnds;
            me.Get<Hangar>().FormationOf(4).Places[0].Tactic = Spearhead;
        });
        // A whole day passes between the two drivers, so the card runs out while no client is
        // connected and the tip has to come on entering.
        Restart(secondsLater: Calendar.Day);
        Driver.WaitUntil(() => Driver.Texts().Contains(IncClass.Inter(Say.FormationsClosed)), "the tip");
    }

    [Fact]
    public void What_the_window_would_not_send_is_refused_and_costs_nothing()
    {
        Open((Spearhead, 2), (BestSpearhead, 2), (GunParts, 2));
        Place(1);
        // Numbers the places from 0 and gives them all the same x. Five places are a full list, so
        // the first case fails for x = 400, the second for the closed formation and the third for
        // having only four.
        List<proto_formation_posi_info> Places(int count, int x) =>
            [.. Enumerable.Range(0, count).Select(i => new proto_formation_posi_info { position = (sbyte)i, x = x })];
        (Action Send, int Text)[] cases =
        [
            (() => Net.send(new send_edit_formation { id = 1, posi_list = Places(5, 400) }), Say.WrongInput),
            (() => Net.send(new send_edit_formation { id = 4, posi_list = Places(5, 0) }), Say.FormationNeedsMonthCard),
            (() => Net.send(new send_edit_formation { id = 1, posi_list = Places(4, 0) }), Say.WrongInput),
            (() => Net.send(new send_load_formation { id = 1, posi = 1, mat_id = Spearhead2 }), Say.NoFreeTactic),
            (() => Net.send(new send_load_formation { id = 1, posi = 1, mat_id = GunParts }), Say.WrongInput),
            (() => Net.send(new send_fusion_formation { mat_id = Spearhead, to_num = 1 }), Say.NoFreeTactic),
            (() => Net.send(new send_fusion_formation { mat_id = Spearhead, to_num = 1, formation_id = 1, posi = 2 }), Say.WrongInput),
            (() => Net.send(new send_fusion_formation { mat_id = BestSpearhead, to_num = 1 }), Say.CoreAtTop),
        ];
        // No two neighbouring cases expect the same text, so a tip left over from one case can't
        // pass for the answer to the next.
        foreach (var (send, text) in cases)
        {
            send();
            Driver.Run(0.2);
            Assert.Equal(IncClass.Inter(text), Tip);
        }

        // Nor can a placed copy be sold.
        Net.send(new send_sell_goods { user_bag_id = IncClass.getGoodsVo(GoodsSort.Material, Spearhead)._userBagId, num = 2 });
        Driver.Run(0.2);
        // The sale asked for both copies while one is placed, so both stay. The untouched money
        // covers the refused fusions as well.
        Assert.Equal((2, 2, 10_000), (Held(Spearhead), Held(BestSpearhead), Common.userVo.game_money));
    }

    private void Open(params (int Material, int Num)[] gifts)
    {
        OnServer(me =>
        {
            me.LogType = Reason.Silent;
            Array.ForEach(gifts, gift => me.Give(GoodsSort.Material, gift.Material, gift.Num));
        });
        Driver.Click("Main/SysWin/AnchorBottomRight/functionBox/functionList/formationBt");
        Driver.Run(0.5);
    }

    /// <summary>Puts the first tactic of the bag at a place.</summary>
    private void Place(int number) => Click($"{Tile}{number}", "changeBox/infoBox/useBt");
}
