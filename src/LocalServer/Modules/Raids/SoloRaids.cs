/*
 * Runs the raids that a player fights alone: listing them, selling extra tries, starting the
 * battle and booking its result. A request is checked against the raid table and the player's
 * saved state. Fight then opens a battle with this module as its owner, and Settle receives the
 * outcome with the raid's id as tag. RaidTries holds the used and bought tries, RaidProgress the
 * raids won and the last battle's id, kind and day. A try is charged in Settle and not at the
 * start, so state written at the start must last until then.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Four places with five difficulties each, fought alone and with whole ships. Only a victory uses up a try.</summary>
public sealed partial class SoloRaids : Module, IBattleOwner
{
    /// <summary>
    /// TriesPerDay applies to each kind, but MostBought to all kinds together, since RaidTries
    /// keeps Used by kind and Bought as one number.
    /// </summary>
    private const int TriesPerDay = 2, MostBought = 5, SecondsBetweenWaves = 25;

    /// <summary>The rows of the battle map follow this one, a row for each kind.</summary>
    private const int FirstBackdrop = 4;

    public override void ShowRedPoints(Player player)
    {
        if (Features.Has(player, FunId.isOpenRaid))
        {
            // Counts kinds with a try left, not tries: 2, 0, 1 and 2 left show 3.
            World.Module<RedPoints>().Show(player, RedPointId.Raids, RaidKind.Solo.Count(kind => TriesLeft(player, kind) > 0));
        }
    }

    /// <summary>An open window shows the new tries, too.</summary>
    public override void OnNewDay(Player player)
    {
        if (Features.Has(player, FunId.isOpenRaid))
        {
            ShowRedPoints(player);
            player.Refetch(send_get_fb_list.Id);
        }
    }

    /// <summary>
    /// With difficulties up to 2 won, IsOpen lets the player into difficulty 3 at once.
    /// </summary>
    public override void FillPlayground(Player player) =>
        player.Get<RaidProgress>().Won.UnionWith(fb_config.GetList().Where(raid => raid is { IsSolo: true, Hard: <= 2 })
            .Select(raid => raid.Id));

    public recv_get_fb_list Handle(Player player, send_get_fb_list request)
    {
        Features.Require(player, FunId.isOpenRaid);
        ShowRedPoints(player);
        var tries = player.Get<RaidTries>();
        return new()
        {
            fb_list = [.. RaidKind.Solo.Select(kind => RecordOf(player, kind))], buy_num = tries.Bought, buy_num_max = MostBought,
            need_money = PriceOf(tries),
        };
    }

    /// <summary>The request names a kind, not a raid.</summary>
    public recv_buy_fb_num Handle(Player player, send_buy_fb_num request)
    {
        // Difficulty 1 only serves to find a row of the kind, which proves that the kind exists
        // and is a solo one.
        var (raid, tries) = (Require(player, request.fb_id, hard: 1), player.Get<RaidTries>());
        // The argument is evaluated before Pay runs, so a sixth purchase is refused before
        // anything is paid.
        player.Pay(GoodsSort.Money, 0, tries.Bought < MostBought ? PriceOf(tries) : throw new Refusal(Say.NoneLeftToBuyToday));
        tries.Bought++;
        // TriesLeft subtracts uses from the daily number, so a bought try is booked as a use of
        // -1.
        tries.Use(raid.Fb_Type_Id, -1);
        Tell(player, raid.Fb_Type_Id);
        return new();
    }

    public recv_team_atk_fb Handle(Player player, send_team_atk_fb request)
    {
        // one2 is read as the kind, one3 as the difficulty, and a one4 other than 0 asks for an
        // unwatched battle.
        var order = request.atk_info ?? throw new Refusal(Say.WrongInput);
        var (raid, progress) = (Require(player, order.one2, order.one3), player.Get<RaidProgress>());
        // The first obstacle that applies is reported, and 0 means none. As only a victory uses a
        // try, the check for a running battle also keeps one last try from starting several
        // battles.
        var obstacle = IsFighting(progress) ? Say.RaidStillFought
            : !IsOpen(progress, raid) ? Say.WinPreviousDifficultyFirst
            : TriesLeft(player, raid.Fb_Type_Id) < 1 ? Say.NoTriesToday
            : 0;
        if (obstacle > 0)
        {
            throw new Refusal(obstacle);
        }

        var own = FightFleets.Whole(player, Fleets.Pick(player, order.hero_id_list, order.formation_id, inAnyState: true), Side.Attackers);
        // Without the privilege the wish is ignored rather than refused, and the battle opens with
        // a null call.
        var isAuto = order.one4 != 0 && Privileges.Of(player, Privilege.UnwatchedRaids) > 0;
        progress.BattleId = Fight(own, raid, isAuto ? BattleCall.None : null);
        progress.Kind = raid.Fb_Type_Id;
        // Settle compares this day with the day on which the battle ends.
        progress.Day = Clock.Today;
        Tell(player, raid.Fb_Type_Id);
        return new();
    }

    /// <param name="tag">The raid.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        // The tag is the raid.Id that Fight handed over. Single holds because Fight enters just
        // one attacking fleet.
        var (raid, own) = (fb_config.GetObj((int)tag), outcome.Of(Side.Attackers).Single());
        var player = World.Find(own.UserId)!;
        // Stands before the commander check, so a commander's battle gets here too, though it
        // brings no loot, win or used try.
        NoteRecords(raid, battleId, outcome);
        if (player.IsCommander)
        {
            return;
        }

        if (outcome.Winner == Side.Attackers)
        {
            var progress = player.Get<RaidProgress>();
            own.Loot.AddRange(raid.Goods);
            // A battle begun before midnight and won after it costs 0 tries, as the try belonged
            // to the day before.
            player.Get<RaidTries>().Use(raid.Fb_Type_Id, progress.Day == Clock.Today ? 1 : 0);
            progress.Won.Add(raid.Id);
            player.Did(TaskSort.WinRaid, raid.Fb_Type_Id);
        }
        else
        {
            player.Tell(Say.RaidLostTryKept);
        }

        Tell(player, raid.Fb_Type_Id);
    }

    /// <summary>
    /// Feeds both the battle and the power shown in RecordOf, so a change here moves both.
    /// </summary>
    internal static List<FightFleet> EnemiesOf(fb_config raid) => RaidFleets.Of(raid, Side.Defenders, SecondsBetweenWaves);

    private static fb_config Require(Player player, long kind, int hard)
    {
        Features.Require(player, FunId.isOpenRaid);
        return fb_config.GetList().FirstOrDefault(raid => raid.IsSolo && raid.Fb_Type_Id == kind && raid.Hard == hard)
            ?? throw new Refusal(Say.WrongInput);
    }

    /// <summary>
    /// The price depends on how many were bought before. The 0 at the limit means that none is for
    /// sale, not that one is free, so the buying request checks the limit itself.
    /// </summary>
    private static int PriceOf(RaidTries tries) => tries.Bought < MostBought ? price_config.Of("SoloRaid", tries.Bought) : 0;

    internal static int TriesLeft(Player player, sbyte kind) => TriesPerDay - player.Get<RaidTries>().Used.GetValueOrDefault(kind);

    /// <summary>
    /// A raid with no easier row is open from the start; difficulty 3 needs the id of difficulty 2
    /// in Won.
    /// </summary>
    private static bool IsOpen(RaidProgress progress, fb_config raid) =>
        fb_config.Of(raid.Fb_Type_Id, raid.Hard - 1) is not { } easier || progress.Won.Contains(easier.Id);

    private long Fight(FightFleet own, fb_config raid, BattleCall? call)
    {
        var setup = new FightSetup
        {
            Kind = ServerBattleType.Server_Raid, Backdrop = FirstBackdrop + raid.Fb_Type_Id, Fleets = [own, .. EnemiesOf(raid)],
        };
        return World.Module<Battles>().Open(setup, this, raid.Id, RaidFleets.TitleOf(raid), call);
    }

    /// <summary>
    /// Settle leaves BattleId in place, so the id alone proves nothing; what counts is whether
    /// Battles still finds it.
    /// </summary>
    private bool IsFighting(RaidProgress progress) => World.Module<Battles>().Find(progress.BattleId) is not null;

    /// <summary>
    /// Reads the saved state, so callers must change that first.
    /// </summary>
    private void Tell(Player player, sbyte kind)
    {
        var tries = player.Get<RaidTries>();
        player.Push(new recv_ref_fb_info
        {
            fb_info = RecordOf(player, kind), buy_num = tries.Bought, buy_num_max = MostBought, need_money = PriceOf(tries),
        });
        ShowRedPoints(player);
    }

    private proto_fb_info RecordOf(Player player, sbyte kind)
    {
        var progress = player.Get<RaidProgress>();
        // Building a record has a side effect: SendPioneer runs for each open difficulty, on a
        // list request as well as after Tell.
        foreach (var raid in fb_config.OfKind(kind).Where(raid => IsOpen(progress, raid)))
        {
            SendPioneer(raid);
        }

        return new()
        {
            fb_type_id = kind, is_open = true, now_num = TriesLeft(player, kind),
            battle_id = progress.Kind == kind && IsFighting(progress) ? progress.BattleId : 0,
            hard_list =
            [
                .. fb_config.OfKind(kind).Select(raid => new proto_fb_hard_info
                {
                    hard = raid.Hard, is_open = IsOpen(progress, raid), power = FieldPower.Of(EnemiesOf(raid)),
                    goods_list = Drop.Sum(raid.Goods),
                    record_user_list = HoldersOf(raid),
                }),
            ],
        };
    }
}
