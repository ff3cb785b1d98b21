/*
 * Brings the battle screen into a wanted state and stops there for the picture. Most scenes call
 * Open, which has the server start a skirmish from two fleet strings and lets it run for some
 * seconds; End goes on until the result box appears. Story and Invasion use Stage instead, which
 * builds a battle in the client from made-up ships and messages. Warning, OnTheMap and Watching
 * arrange their battles themselves.
 */
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Battle = Voidrim.Client.Battle;

namespace Voidrim.Shots;

/// <summary>The battle screen with all that lies over it, mostly in battles that the server fights.</summary>
internal sealed class BattleTour : Tour
{
    private const string Overlay = "Main/Battle/BattleWin";
    private const string Fleet = "5015 3025 4015 2035 1015:0";
    private const string Outlaws = "5515 3515:107 4515 2515:108 1515:0";

    /// <summary>
    /// Set when Open or Watching starts a battle on the server; Replay reads it after End to show
    /// the same battle again.
    /// </summary>
    private long battleId;

    private static Battle Screen => Battle.Instance!;

    public void Warning()
    {
        // The login comes first, since MoveTo changes the server's player, who is looked up by the
        // id of the logged-in user.
        Enter();
        MoveTo(CampSystem);
        Enter(WinName.Map);
        OnServer((world, player) =>
        {
            var rival = world.Commanders.First();
            rival.Info.my_user_name = OthersLongName;
            FightFleet FleetOf(Player owner, Side side) => FightFleets.Whole(owner, Fleets.Strongest(owner), side);
            world.Module<Battles>()
                .Open(new() { Fleets = [FleetOf(rival, Side.Attackers), FleetOf(player, Side.Defenders)] }, call: BattleCall.Warn);
        });
        Driver.Run(1);
    }

    /// <summary>The player's guard against outlaws, after he has left the screen.</summary>
    public void OnTheMap()
    {
        Enter(WinName.Map);
        var guard = Common.allMapItemVos.First(item => item.IsOwn && item._sortId == MapItemSort.StandArmy);
        // The nearest outlaws to the guard, by distance between their places on the map. The scene
        // needs at least one such group in view of the client, as MinBy gives null for none.
        var outlaws = Common.allMapItemVos.Where(item => item._sortId == MapItemSort.NPC)
            .MinBy(item => (item.Node.Position - guard.Node.Position).Length())!;
        // A drag from the guard to the outlaws in single steps. The game runs between them, so
        // that it sees the pointer held down before it moves, and moved before it is let go.
        Driver.PointerDown(guard.Node.WorldPosition);
        Driver.Run(0.3);
        Driver.PointerMoved(outlaws.Node.WorldPosition);
        Driver.Run(0.1);
        Driver.PointerUp(outlaws.Node.WorldPosition);
        // The guard has to travel first, hence up to 90 seconds. Now > 0 waits for the battle's
        // own clock, not just for the screen.
        Driver.WaitUntil(() => Battle.Instance is { IsShown: true, Now: > 0 }, "the battle", 90);
        Screen.closeWin();
        WaitForScene();
        Driver.Run(0.6);
    }

    public void Approach() => Open(Fleet, Outlaws, seconds: 1);

    public void Fight()
    {
        Open(Fleet, Outlaws, seconds: 7);
        Driver.Press(Key.W);
        Driver.Run(1.4);
    }

    /// <summary>One ship attacks and another is on its way; the pointer rests on a skill.</summary>
    public void Orders()
    {
        Open(Fleet, Outlaws, seconds: 3);
        Driver.Press(Key.D4);
        Driver.ClickAt(new(-120, -170));
        Driver.Press(Key.D2);
        // The enemy's hero ship moves as the battle runs, so its position is read only now and
        // turned into a point on the screen.
        Driver.ClickAt(Screen.ToScreen(Screen.allRigList.Find(rig => rig is { _isHero: true, IsFriend: false })!.Position));
        Driver.PointerMoved(Driver.Get($"{Overlay}/Bottom/heroPanel/heroList/heroBox1/skillBt").WorldPosition);
        Driver.Run(1);
    }

    public void Loot()
    {
        Open("5019 5029 3019", "1511*2 @25 5919", seconds: 1);
        // The button appears only in the course of the fight, so the scene waits for it, up to 60
        // seconds, instead of running a fixed time.
        Driver.WaitFor($"{Overlay}/TopRight/rewardBt", 60);
        Click($"{Overlay}/TopRight/rewardBt");
    }

    public void Types()
    {
        Open(Fleet, Outlaws, seconds: 1);
        Click($"{Overlay}/TopRight/helpBt");
    }

    public void Settings()
    {
        Open(Fleet, Outlaws, seconds: 6);
        Click($"{Overlay}/TopRight/settingsBt", $"{Overlay}/Center/settingBox/rangeBt/chooseBt");
    }

    public void City() => Open(Fleet, "1000 t61 t62 t63 t64 t65 1513*2", seconds: 24);

    public void Giant() =>
        Open(Fleet, "5911 2513*2", seconds: 16, setup => setup with { Kind = ServerBattleType.Server_Boss, Backdrop = 5 });

    /// <summary>The player's fleet among others.</summary>
    public void Great() => Open("4019*2 2029*3 3019*5 5019*5 1019*5", "4519*3 2519*9 5519*5 1519*4 3519*3", seconds: 14);

    public void Siege() => Open("4012*2 2022*3 3012*5 5012*3", "1000 t61*2 t62*2 t63*2 t64*2 t65*2", seconds: 14);

    /// <summary>Other players' fleets, seen from afar.</summary>
    public void Watching()
    {
        Enter(WinName.Map);
        // Opened without a fleet of the player, so he has to enter it by its id. The 14 seconds
        // before that let the fight get well under way.
        OnServer((world, _) => battleId =
            world.Module<Battles>().Open(Skirmish.Of("4019*3 2029*9 5019*3", "4519*3 2519*9 5519*3") with { Backdrop = 3 }));
        Driver.Run(14);
        Main.Instance.EnterBattle(battleId, BattleType.Sigle, isIndex: false);
        Driver.WaitForBattle();
        Driver.Run(5);
    }

    public void Victory() => End("5019 3019", "1511*2");

    public void Defeat() => End("1011", "5519 3519");

    public void TimeIsUp() => End("5019", "5919", setup => setup with { Seconds = 20 });

    public void Replay()
    {
        End("5013 3013", "2513 1513");
        // Back to the map before the replay opens. The battle's id outlives the closed screen in
        // battleId.
        Screen.closeWin();
        WaitForScene();
        // The mode and the id must both be set before openScene, which is told nothing but the
        // scene's name.
        Common.openBattleType = Battle.Replay;
        Common.battleId = battleId;
        Main.Instance.openScene(WinName.Battle);
        Driver.WaitForBattle();
        Driver.Run(12);
    }

    [OnlyAPicture]
    public void Story()
    {
        var level = chapter_level_config.GetList()[0];
        // The tip's texts are put in place before the battle is staged, and come from the first
        // row of the level table.
        Common.storyName = level.Name;
        Common.storyWinInfo = level.WinInfo;
        Common.storyLoseInfo = level.LossInfo;
        Stage(BattleType.Story, _ => { });
        Click($"{Overlay}/BottomLeft/winTipBt");
    }

    /// <summary>One ship waits for its return, and another can be repaired.</summary>
    public void Invasion()
    {
        // A staged battle has no room that the server could answer for.
        Stage(BattleType.Sigle, info =>
        {
            info.max_round = 10;
            info.army_list[0].now_hp = 0;
            info.army_list[1].now_hp = 0;
        });
        Screen.ShowInvade();
        StagedBattle.Tell(new recv_ref_battle_army_cooltime { now_round = 3, last_cool_time = 45 });
        // The steps need 1000, 2000 and 3000 points and pay 400, 800 and 1200. A score of 2600
        // thus passes the first two and falls short of the third.
        StagedBattle.Tell(new recv_get_invade_user_list
        {
            user_list = [new() { user_id = Common.userId, now_mp = 340, now_score = 2600 }],
            fb_score_list = [.. Enumerable.Range(1, 3)
                .Select(step => new proto_fb_score_info { need_score = step * 1000, raid_money = step * 400 })],
        });
        StagedBattle.Tell(new recv_get_invade_army_info
        {
            army_list = [new() { id = 1, last_revive_time = 30 }, new() { id = 2, need_met = 500 }],
        });
        Driver.Run(3);
    }

    private void Stage(BattleType kind, Action<proto_battle_info> change)
    {
        Enter(WinName.Map);
        var field = new StagedBattle(Driver);
        // Four own ships, 1013, 2013, 3013 and 4013, stand in a column at heights 1260, 1420, 1580
        // and 1740. The hostile one faces their middle, at 1500.
        for (var i = 0; i < 4; i++)
        {
            field.Ship(StagedBattle.Own, 1013 + (i * 1000), 1200, 1260 + (i * 160), BattleSkill.MissileRain);
        }

        field.Ship(StagedBattle.Hostile, 5513, 1900, 1500);
        // Runs once the ships are placed, because Invasion reaches into army_list by index, and
        // before Begin, so that the battle starts with the changes.
        change(field.Info);
        Common.battleType = kind;
        field.Begin();
    }

    private void End(string own, string others, Func<FightSetup, FightSetup>? change = null)
    {
        Open(own, others, seconds: 1, change);
        // Waits for the outcome however long the fight takes, but fails after 200 seconds; fleets
        // given here must be able to finish by then.
        Driver.WaitFor($"{Overlay}/Center/resultBox", 200);
        Driver.Run(0.6);
    }

    private void Open(string own, string others, double seconds, Func<FightSetup, FightSetup>? change = null)
    {
        // Logs in if need be and loads the map, so the player exists on the server before the
        // skirmish is opened for him.
        Enter(WinName.Map);
        OnServer((_, player) => battleId = Skirmish.Open(player, own, others, change));
        Driver.WaitForBattle();
        // Counted from when the battle is ready, so the seconds are time on the battle screen and
        // don't include loading.
        Driver.Run(seconds);
    }
}
