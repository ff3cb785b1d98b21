using System.Numerics;
using SkiaSharp;
using Voidrim.Client;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;
using static Voidrim.Driver.StagedBattle;

namespace Voidrim.Bench.Drawing;

/// <summary>
/// The real battle screen in a great battle, all of it in view: 100 hero ships with four fighters each, and so many shots in every round
/// that about 1,500 projectiles fly. Nobody dies, so that the load stays the same.
/// </summary>
internal sealed class BattleScene : IDisposable
{
    private const int Heroes = 100, FightersEach = 4, ShotsPerRound = 116;

    private static readonly sbyte[] Weapons = [Gatling, Gatling, Gatling, Gatling, Gatling, Gatling, Gatling, Cannon, Missiles, Emitter];

    private readonly Random random = new(1);
    private readonly GameDriver driver;
    private readonly List<proto_battle_army_info> units;

    /// <param name="isPlain">As on a machine without a graphics card.</param>
    public BattleScene(bool isPlain = false)
    {
        driver = GameDriver.InGame();
        Stage.IsPlain = isPlain;
        Stage.Resize(1920, 1080);
        var field = new StagedBattle(driver);
        for (var i = 0; i < Heroes; i++)
        {
            var (camp, place) = (i % 2 == 0 ? Own : Hostile, Place(i % 2 == 0));
            var ship = field.Ship(camp, ((i / 2 % 5) + 1) * 1000 + (camp == Own ? 13 : 513), (int)place.X, (int)place.Y,
                BattleSkill.MissileRain);
            for (var fighter = 0; fighter < FightersEach; fighter++)
            {
                field.Fighter(ship, new(-60 * (fighter / 2), fighter % 2 == 0 ? 80 : -80));
            }
        }

        units = field.Info.army_list;
        units.ForEach(unit => unit.now_hp = unit.max_hp = 1_000_000);
        field.Info.end_time = 3000;
        field.Begin();
        StagedBattle.Screen.WheelTurned(Vector2.Zero, -20);
        Play(units.Where(unit => unit.is_hero).Select(ship =>
            new proto_battle_action_info { action_type = BattleActionType.Skill, skill_id = BattleSkill.CloseRanks, send_id = ship.id }));

        // Until the pictures of nearly all headings are made.
        for (var quiet = 0; quiet < 600 && StagedBattle.Screen.Now < 100_000; quiet += Stage.Pictures.Open > 0 ? 0 : 1)
        {
            Frame(NextRound()).Dispose();
        }
    }

    public Stage Stage => driver.Stage;

    public static string Load => $"{StagedBattle.Screen.allRigList.Count} ships, {Projectiles} projectiles";

    /// <summary>The message that is due in the next frame, as it comes from the wire; null in most frames.</summary>
    public ServerData? NextRound()
    {
        if (StagedBattle.Screen.Now % Flight.StepsPerRound != 0)
        {
            return null;
        }

        var moves = units.Where(_ => random.Next(4) == 0).Select(unit => (Unit: unit, To: Place(unit.camps == Own)))
            .Select(move => Move(move.Unit, (int)move.To.X, (int)move.To.Y));
        var shots = Enumerable.Range(0, ShotsPerRound).Select(_ => Hero(random.Next(Heroes))).Select(from =>
            Shot(from, Weapons[random.Next(Weapons.Length)], Hero((random.Next(Heroes / 2) * 2) + (from.camps == Own ? 1 : 0)),
                -random.Next(50, 500)));
        List<byte> body = [];
        proto_config.AddBuf(new recv_battle_action { action_list = [.. moves, .. shots] }, body);
        return new() { HeadData = recv_battle_action.Id, _data = [.. body] };
    }

    public SKPicture Frame(ServerData? round)
    {
        if (round is not null)
        {
            StagedBattle.Screen.requestData(round);
        }

        return Stage.NextFrame();
    }

    public void Dispose() => driver.Dispose();

    private proto_battle_army_info Hero(int number) => units[number * (FightersEach + 1)];

    private Vector2 Place(bool isOwn) => new(1500 + ((isOwn ? -1 : 1) * random.Next(100, 1200)), random.Next(550, 2450));
}
