/*
 * Feeds hand-made battle messages to the client through GameDriver and checks what its battle
 * screen makes of them. The constructor stages one own ship and two hostile ones for every test.
 * Changes to the ships or to field.Info belong before field.Begin, which opens the battle; after
 * that Play sends actions and Tell sends other messages. Nothing has landed until driver.Run or
 * WaitUntil lets time pass, and then hulls, heads, texts and sounds are read from the screen.
 */
using Voidrim.Driver;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;
using static Voidrim.Driver.StagedBattle;

namespace Voidrim.Client.Tests;

/// <summary>Actions that our own server never sends, or whose playing is easily got wrong.</summary>
public sealed class PlaybackTests : IDisposable
{
    private readonly GameDriver driver = GameDriver.InGame();
    private readonly StagedBattle field;
    /// <summary>
    /// The test objects are the very messages of the staged battle, so changing one before Begin
    /// changes the ship that appears.
    /// </summary>
    private readonly proto_battle_army_info own, first, second;

    public PlaybackTests()
    {
        field = new(driver);
        own = field.Ship(Own, 3011, 1200, 1500, BattleSkill.ArcChain);
        first = field.Ship(Hostile, 3511, 1700, 1500);
        second = field.Ship(Hostile, 3511, 1700, 1700);
    }

    public void Dispose() => driver.Dispose();

    [Theory]
    [InlineData(Gatling)]
    [InlineData(Missiles)]
    [InlineData(Emitter)]
    [InlineData(77)]
    public void A_shot_does_its_damage_once_to_its_target_and_once_to_further_ones(sbyte position)
    {
        field.Begin();
        // Position 77 has no weapon to build a shot from, so a cannon shot is made and then
        // relabelled; its damage has to arrive all the same.
        var shot = Shot(own, position == 77 ? Cannon : position, first, -300);
        shot.send_position = position;
        shot.target_list = [new() { target_id = second.id, hit_hp = -100 }];
        Play(shot);
        driver.Run(4);
        // Hulls start at 1000: 1000 - 300 = 700 and 1000 - 100 = 900. Damage counted twice would
        // leave 400 or 800.
        AssertHulls(700, 900);
    }

    [Fact]
    public void Misses_and_missiles_that_are_shot_down_do_no_harm()
    {
        field.Begin();
        var (bullets, missile) = (Shot(own, Gatling, first, -300), Shot(own, Torpedo, second, -300));
        // The bullets are marked as misses and the missile as shot down, so neither -300 may
        // count.
        bullets.is_need_miss = missile.is_be_hit = true;
        Play(bullets, missile);
        driver.Run(4);
        AssertHulls(1000, 1000);
        // Shots without effect have to leave the screen too.
        Assert.Equal(0, Projectiles);
    }

    [Fact]
    public void A_chain_and_a_mine_hit_each_ship_once()
    {
        var mine = field.Mine(Own, 1650, 1600);
        field.Begin();
        Play(Skill(own, -200, first, second), new proto_battle_action_info
        {
            action_type = BattleActionType.Fire, skill_id = BattleSkill.SleeperMine, send_id = mine.id, target_id = first.id, hit_hp = -50,
            target_list = [new() { target_id = second.id }],
        });
        driver.Run(4);
        AssertHulls(750, 750);
        Assert.Null(Screen.selectRig(mine.id));
    }

    [Fact]
    public void In_every_battle_a_shot_waits_for_a_ship_to_come_but_not_for_a_dead_one()
    {
        var late = field.Ship(Own, 1011, 1200, 1700);
        // Staged and then taken off the list, so that the battle begins without the ship and a
        // later message can bring it.
        field.Info.army_list.Remove(late);
        field.Begin();
        // This shot waits for a ship that never comes in this battle. It must not live on into the
        // next one, where its single point would turn 900 into 899.
        Play(Shot(late, Rail, first, -1));
        driver.Run(3);
        Screen.closeWin();

        second.now_hp = 0;
        field.Begin();
        driver.Run(0.1);
        // Nine shots at a ship that is already dead stand before the one that matters; if they
        // waited for their target, the last would come too late.
        Play(Enumerable.Repeat(Shot(own, Rail, second, -1), 9).Append(Shot(late, Rail, first, -100)));
        driver.Run(1.2);
        Tell(new recv_battle_ref_team_info { army_list = [late] });
        driver.Run(1.2);
        Assert.Equal(900, Screen.selectRig(first.id)!._nowHp, 0.1);
    }

    [Fact]
    public void A_sixth_ship_gets_no_head_but_a_later_fleet_takes_those_of_lost_ships()
    {
        var ships = Enumerable.Range(0, 6).Select(i => field.Ship(Own, 1011, 1200, 1600 + (i * 80))).ToList();
        // The last two ships are held back: with the own ship, the first four already fill the
        // five heads.
        field.Info.army_list.RemoveAll(ships[4..].Contains);
        field.Begin();
        var heads = driver.Get("Main/Battle").AllBelow<ItemBattleHeroHead>().ToList();
        Tell(new recv_battle_ref_team_info { army_list = [ships[4]] });
        driver.Run(0.2);
        Assert.Equal([own.id, .. ships[..4].Select(ship => ship.id)], heads.Select(head => head._teamId));
        Assert.Null(Screen.selectRig(ships[4].id)!.heroHead);

        Play(new proto_battle_action_info { action_type = BattleActionType.Fire, target_id = own.id, hit_hp = -1000, is_kill = true });
        driver.WaitUntil(() => heads[0].IsLost, "the ship to be lost");
        Tell(new recv_battle_ref_team_info { army_list = [ships[5]] });
        driver.Run(3);
        // The newcomer takes the head of the lost ship in place, while the ship that came without
        // one still has none.
        Assert.Equal([ships[5].id, .. ships[..4].Select(ship => ship.id)], heads.Select(head => head._teamId));
        Assert.False(heads[0].IsLost);
    }

    [Fact]
    public void Unknown_ships_weapons_skills_and_rules_stop_nothing()
    {
        field.Mine(Hostile, 1500, 1500).equip_id = 31_999;
        first.rig_id = 31_999;
        // The broken cannon is fired below, so an unknown weapon must still deliver its damage.
        own.fire_list[Cannon].equip_id = 31_999;
        first.eff_list = [new() { skill_id = 31_999, time = 1000 }];
        field.Info.rule_list = [new() { rule_id = 6, tool = "nonsense" }];
        field.Begin();
        var (skill, odd) = (Skill(own, -500, second), Shot(own, Rail, second, -500));
        skill.skill_id = 31_999;
        odd.weapon_type = 55;
        var shot = Shot(own, Rail, first, -100);
        shot.send_position = Cannon;
        Play(skill, odd, shot);
        driver.Run(2);
        driver.Picture().Dispose();
        // Of all three actions the cannon's 100 alone counts; the unknown skill and the odd weapon
        // type leave the second ship whole.
        AssertHulls(900, 1000);
    }

    [Fact]
    public void Every_skill_has_its_films_and_its_sounds()
    {
        // The skills come from the equipment table, so a new one is tested as soon as it has a
        // row.
        var skills = equip_config.GetList().Select(row => row.SkillId).Where(skill => skill > 0).Distinct();
        var casters = skills.Select((skill, i) => field.Ship(Hostile, 3511, 1300, 1000 + (i * 30), skill)).ToList();
        field.Begin();
        var missing = new List<string>();
        driver.Stage.Sounds.Asked += sound => missing.AddRange(Art.Sound.SoundBank.Knows(sound) ? [] : [sound]);
        // Anything logged while the skills play counts as missing, just like a sound that the bank
        // does not know.
        Engine.Log.Written += Note;
        foreach (var caster in casters)
        {
            Play(Skill(caster, -1, first, second));
            driver.Run(0.2);
        }

        // The log's event is static and would go on calling this test's handler during others.
        Engine.Log.Written -= Note;
        Assert.Empty(missing);

        void Note(Engine.LogLevel level, string message) => missing.Add(message);
    }

    [Fact]
    public void A_replay_plays_each_round_at_its_turn_after_the_ships_that_come_in_it()
    {
        var late = field.Ship(Own, 1011, 1200, 1700);
        field.Info.army_list.Remove(late);
        field.Begin(new()
        {
            action_list = [new() { atk_round = 20 }, new() { atk_round = 4, action_list = [Move(late, 600, 1700)] }],
            army_list = [new() { atk_round = 4, army_list = [late] }],
        });
        driver.Run(1.9);
        Assert.Null(Screen.selectRig(late.id));
        driver.Run(0.2);
        Assert.Equal(new(600, 1700), Screen.selectRig(late.id)!.flight.Destination);
    }

    [Fact]
    public void A_ship_that_the_server_twice_calls_gone_dies_with_its_fighters()
    {
        var fighter = field.Fighter(first, new(0, 60));
        field.Begin();
        Tell(new recv_ref_battle_rig { bid_list = [first.id] });
        // One report is not enough to remove a ship; the second one takes it away together with
        // its fighter.
        driver.Run(0.2);
        Assert.NotNull(Screen.selectRig(first.id));
        Tell(new recv_ref_battle_rig { bid_list = [first.id] });
        driver.Run(0.2);
        Assert.Equal([own.id, second.id], Screen.allRigList.Select(rig => rig._id));
        Assert.Null(Screen.selectRig(fighter.id));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void A_phone_vibrates_for_the_loss_of_an_own_ship_if_the_player_wants_it(int wanted)
    {
        var shocks = 0;
        Platform.Vibrate = () => shocks++;
        field.Begin();
        if (wanted == 1)
        {
            driver.Click("Main/Battle/BattleWin/TopRight/settingsBt");
            driver.Run(0.5);
            driver.Click("Main/Battle/BattleWin/Center/settingBox/shockBt/chooseBt");
        }

        // One own and one hostile ship are lost together, so a count of 1 proves that the enemy's
        // loss does not shake the phone.
        Play(new[] { own, first }.Select(ship =>
            new proto_battle_action_info { action_type = BattleActionType.Fire, target_id = ship.id, hit_hp = -1000, is_kill = true }));
        driver.Run(1);
        Assert.Equal(wanted, shocks);
    }

    [Fact]
    public void A_hidden_ship_is_seen_while_any_detector_of_its_enemies_is_near()
    {
        // This detector is over 2000 away from the hidden ship and cannot reach it, while the own
        // ship is 500 away with a range of 600. The second hostile ship is near as well, but on
        // the same side.
        var far = field.Ship(Own, 3011, 100, 100);
        own.atk_range = 600;
        far.atk_range = 600;
        second.atk_range = 600;
        own.eff_list = far.eff_list = second.eff_list = [new() { skill_id = BattleSkill.WatchfulEye }];
        first.eff_list = [new() { skill_id = BattleSkill.Ambush, time = 60_000 }];
        field.Begin();
        driver.Run(2);
        Assert.Equal(0.4f, Screen.selectRig(first.id)!.Opacity, 0.01);
        // With the near detector gone the ship must vanish, although two others still exist.
        Screen.selectRig(own.id)!.readyDead(null);
        driver.Run(2);
        Assert.Equal(0, Screen.selectRig(first.id)!.Opacity, 0.01);
    }

    [Fact]
    public void After_the_wheel_the_space_bar_brings_the_fight_back_into_view()
    {
        field.Begin();
        driver.Run(3);
        var following = Screen.nowMapSize;
        Screen.WheelTurned(default, -9);
        driver.Run(3);
        // Turning the wheel ends at a size of 3.3, and the view stays there until the space bar is
        // pressed.
        Assert.Equal(3.3f, Screen.nowMapSize);
        driver.Press(Engine.Key.Space);
        driver.Run(3);
        Assert.Equal(following, Screen.nowMapSize);
    }

    [Fact]
    public void Loot_flies_when_its_ship_has_blown_up_and_not_before()
    {
        const string Chest = "Main/Battle/BattleWin/TopRight/rewardBt/BattleGoods";
        field.Begin();
        var shot = Shot(own, Torpedo, first, -1000);
        shot.is_kill = true;
        Play(shot);
        Tell(new recv_get_battle_goods_list { goods_list = [new() { goods_sort_id = GoodsSort.Item, num = 1 }] });
        driver.Run(0.2);
        // The torpedo is still on its way, so the loot has to wait although its message has
        // arrived.
        Assert.Null(driver.Find(Chest));
        driver.WaitUntil(() => Screen.selectRig(first.id) is null, "the kill");
        Assert.NotNull(driver.Find(Chest));
    }

    [Fact]
    public void Plunder_goes_on_from_what_was_taken_before_the_player_looked()
    {
        field.Info.battle_type = (sbyte)ServerBattleType.Server_MapCity;
        field.Info.camps_list[0].user_list[0].build_metal = 500;
        field.Begin();
        var shot = Shot(own, Emitter, first, -10);
        shot.build_metal = 25;
        shot.target_list = [new() { target_id = second.id, hit_hp = -5, build_metal = 10 }];
        Play(shot);
        driver.Run(3);
        // 500 from before, 25 from the main target and 10 from the further one make 535.
        Assert.Equal("535", driver.Text("Main/Battle/BattleWin/Top/resBox/metalNumLab"));
    }

    [Fact]
    public void A_building_that_is_hit_and_yields_nothing_more_means_that_the_holds_are_full()
    {
        const string Loot = "Main/Battle/BattleWin/Top", Full = "Your holds are full";
        var station = field.Ship(Hostile, rig_config.Station, 1700, 1300);
        field.Info.battle_type = (sbyte)ServerBattleType.Server_MapCity;
        field.Begin();
        var shot = Shot(own, Emitter, station, -10);
        shot.build_metal = 25;
        Play(shot);
        driver.Run(3);
        Assert.DoesNotContain(Full, driver.Texts(Loot));
        // The same hit without build_metal is the sign of full holds; the first one still brought
        // 25.
        Play(Shot(own, Emitter, station, -10));
        driver.Run(3);
        Assert.Contains(Full, driver.Texts(Loot));
    }

    /// <summary>
    /// Both ships must still be on the screen, since a missing one makes the lookup fail before the
    /// hulls are compared.
    /// </summary>
    private void AssertHulls(float firstHull, float secondHull)
    {
        Assert.Equal(firstHull, Screen.selectRig(first.id)!._nowHp, 0.1);
        Assert.Equal(secondHull, Screen.selectRig(second.id)!._nowHp, 0.1);
    }
}
