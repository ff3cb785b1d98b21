using System.Numerics;
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Battle = Voidrim.Client.Battle;

namespace Voidrim.Driver;

/// <summary>
/// The real battle screen, fed by hand instead of by the server: for pictures, tests and measurements that need a certain action at a
/// certain place. Put ships on the field, <see cref="Begin"/>, and <see cref="Play"/> rounds.
/// </summary>
public sealed class StagedBattle(GameDriver driver)
{
    public const int Own = 1, Hostile = 2;

    /// <summary>The weapons that every ship has, by their positions.</summary>
    public const sbyte Cannon = 1, Gatling = 2, Missiles = 3, Torpedo = 4, Emitter = 5, Rail = 6;

    private const int FighterEquip = 5101;

    private static readonly int[] Weapons = [1201, 1401, 1501, 1601, 1701, 1901];

    private static readonly proto_short_user_name Name = new() { is_no_key = true, user_name = "Halcyon", user_nickname = "Halcyon" };

    private int lastId;

    public proto_battle_info Info { get; } = new()
    {
        battle_id = 1_000_000, battle_type = (sbyte)ServerBattleType.Server_MapArmy, width = 3000, height = 3000, map_battle_id = 2,
        end_time = 185,
        camps_list = [new() { camps = Own, user_list = [new() { user_id = Common.userId, short_user_name = Name }] }],
    };

    public static Battle Screen => Battle.Instance!;

    /// <summary>How many bullets, missiles and beams are on their way.</summary>
    public static int Projectiles =>
        Screen.Cache.bulletList.Active.Length + Screen.Cache.missileList.Active.Length + Screen.Cache.laserList.Active.Length;

    public static proto_battle_action_info Shot(proto_battle_army_info from, sbyte weapon, proto_battle_army_info to, int hp) => new()
    {
        action_type = BattleActionType.Fire, send_id = from.id, target_id = to.id, send_position = weapon,
        target_position = to.is_hero ? Gatling : default,
        weapon_type = (sbyte)equip_config.GetObj(from.fire_list.Find(point => point.position == weapon)!.equip_id).HitType, hit_hp = hp,
    };

    public static proto_battle_action_info Move(proto_battle_army_info ship, int x, int y) =>
        new() { action_type = BattleActionType.Move, send_id = ship.id, move_x = x, move_y = y };

    /// <summary>The ship's own skill, with an entry for each target.</summary>
    public static proto_battle_action_info Skill(proto_battle_army_info from, int hp, params proto_battle_army_info[] targets)
    {
        const int Lasts = 6000;
        var device = from.fire_list[0];
        return new()
        {
            action_type = BattleActionType.Skill, skill_id = (short)device.skill_id, send_id = from.id, target_id = targets[0].id,
            is_team = true,
            target_list = [.. targets.Select(target => new proto_battle_action_info
            {
                send_id = from.id, target_id = target.id, hit_hp = hp, time = Lasts, send_equip_id = device.equip_id,
                eff_list = [new() { skill_id = device.skill_id, time = Lasts }],
            })],
        };
    }

    /// <summary>A hero ship of 1,000 hull; those of the own camp are the player's.</summary>
    public proto_battle_army_info Ship(int camp, int rigId, int x, int y, short skill = 0)
    {
        var (design, device) = (rig_config.GetObj(rigId), equip_config.GetList().FirstOrDefault(row => skill > 0 && row.SkillId == skill));
        var ship = Add(camp, x, y, design.Speed, design.RotationSpeed);
        ship.is_hero = true;
        ship.main_id = ship.id;
        ship.rig_id = rigId;
        ship.rig_rank = design.Rank;
        ship.rig_type_id = (sbyte)design.RigTypeId;
        ship.hero_id = hero_config.GetList().ElementAt(ship.id % 20).Id;
        ship.fire_list.Add(new() { skill_id = skill, skill_num = 3, cool_time = 10_000, equip_id = device?.Id ?? 0 });
        ship.fire_list.AddRange(Weapons.Select((equip, i) =>
            new proto_battle_fire_info { position = i + 1, equip_id = equip, x = 36 - (i / 2 * 24), y = i % 2 == 0 ? 14 : -14 }));
        return ship;
    }

    public proto_battle_army_info Fighter(proto_battle_army_info carrier, Vector2 slot)
    {
        var fighter = Add((int)carrier.camps, carrier.x + (int)slot.X, carrier.y + (int)slot.Y, speed: 3, turn: 6);
        fighter.equip_id = FighterEquip;
        fighter.main_id = carrier.id;
        fighter.fly_px = slot.X;
        fighter.fly_py = slot.Y;
        fighter.is_auto = true;
        fighter.fire_list.Add(new() { position = Cannon, equip_id = FighterEquip });
        return fighter;
    }

    public proto_battle_army_info Mine(int camp, int x, int y)
    {
        var mine = Add(camp, x, y, speed: 0, turn: 0);
        mine.equip_id = Fight.MineEquipId;
        mine.is_copy = true;
        mine.last_delete_time = 20_000;
        return mine;
    }

    /// <summary>Enters the battle screen, and gives it the ships; or, for a replay, the whole battle.</summary>
    public void Begin(recv_get_battle_video? replay = null)
    {
        // With neither kind the screen asks the server for nothing.
        Common.openBattleType = 0;
        Main.Instance.openScene(WinName.Battle);
        driver.WaitForBattle();
        Common.openBattleType = replay is null ? Battle.Live : Battle.Replay;
        Common.battleId = Info.battle_id;
        replay?.battle_info = Info;
        Screen.Arm();
        Tell((IRecord?)replay ?? new recv_get_battle_info { battle_info = Info, user_camps = Own });
    }

    /// <summary>Plays one round at once.</summary>
    public static void Play(params IEnumerable<proto_battle_action_info> actions) =>
        Tell(new recv_battle_action { action_list = [.. actions] });

    public static void Tell(IRecord message) => Screen.Take(message);

    private proto_battle_army_info Add(int camp, int x, int y, float speed, float turn)
    {
        Info.army_list.Add(new()
        {
            id = ++lastId, army_id = lastId, camps = camp, user_id = camp == Own ? Common.userId : 0, x = x, y = y, now_hp = 1000,
                max_hp = 1000,
            speed = speed, rotation_speed = turn, atk_range = 500,
        });
        return Info.army_list[^1];
    }
}
