using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Building and raising core devices, and tuning their lines.</summary>
public sealed class Cores : Module
{
    private const int ForksPerSlot = 1, MasteryPerSlot = 10;

    /// <summary>The shards of a core are the material of this number plus the core's.</summary>
    private const int Shards = 300;

    /// <summary>Every ten levels ask for the next kind of plasma.</summary>
    private const int FirstPlasma = 321, LevelsPerPlasma = 10;

    public recv_get_magic_list Handle(Player player, send_get_magic_list request)
    {
        var records = new FleetRecords(player);
        return new()
        {
            magic_list = [.. magic_config.GetList().Select(kind => RecordOf(player, records, kind))],
            master_list = Mastery.Records(),
            build_lv = Buildings.LevelOf(player, BuildSort.RigFactroy),
        };
    }

    /// <summary>The first level builds the core. A slot that opens comes with a line.</summary>
    public recv_up_magic Handle(Player player, send_up_magic request)
    {
        var kind = magic_config.Find(request.magic_id) ?? throw new Refusal(Say.TargetGone);
        var core = Find(player, kind.MagicId);
        var next = magic_up_config.Of(kind.MagicId, (core?.Level ?? 0) + 1) ?? throw new Refusal(Say.CoreAtTop);
        if (Buildings.LevelOf(player, BuildSort.RigFactroy) < next.Lv)
        {
            throw new Refusal(Say.CoreAboveShipyard);
        }

        PriceOf(kind, next.Lv).ForEach(price => player.Pay(price.goods_sort_id, price.goods_id, price.num));
        if (core is null)
        {
            player.Get<Hangar>().Cores.Add(core = new() { Id = kind.MagicId });
        }

        core.Level = next.Lv;
        while (core.Lines.Count < next.Baptize_Num)
        {
            core.Lines.Add(Roll(core));
        }

        Tell(player, core);
        player.Did(TaskSort.RaiseCore, core.Id);
        return new();
    }

    /// <summary>The new lines wait until the player keeps or drops them.</summary>
    public recv_baptize_magic Handle(Player player, send_baptize_magic request)
    {
        var (core, slots) = (Require(player, request.magic_id), request.posi_list);
        if (core.NewLines.Count > 0)
        {
            throw new Refusal(Say.DecideTuningFirst);
        }

        if (slots.Count == 0 || slots.Distinct().Count() < slots.Count || slots.Exists(slot => slot < 1 || slot > core.Lines.Count))
        {
            throw new Refusal(Say.ChooseLinesToTune);
        }

        // Locks are set and opened on the ship, so they hold only while the core is fitted.
        if (slots.Exists(slot => core.Lines[slot - 1].IsLocked) && player.Get<Hangar>().Ships.Exists(ship => ship.CoreId == core.Id))
        {
            throw new Refusal(Say.TuningLineLocked);
        }

        player.Pay(GoodsSort.Material, GoodsIdEum.WashCore, ForksPerSlot * slots.Count);
        core.NewLines = slots.ToDictionary(slot => slot, _ => Roll(core));
        core.Mastery += MasteryPerSlot * slots.Count;
        Tell(player, core);
        return new() { baptize_list = NewLinesOf(core) };
    }

    public recv_save_baptize_magic Handle(Player player, send_save_baptize_magic request)
    {
        var core = Require(player, request.magic_id);
        foreach (var (slot, line) in request.is_ok ? core.NewLines : [])
        {
            core.Lines[slot - 1] = line;
        }

        core.NewLines = [];
        Tell(player, core);
        return new();
    }

    /// <summary>The ship types on which a core does something: only carriers have fighters, and most of them have no guns.</summary>
    internal static IEnumerable<int> TypesFor(magic_config kind) => magic_up_config.Of(kind.MagicId, 1) switch
    {
        { Army_Atk: > 0 } or { Army_Hp: > 0 } => [RigType.Carrier],
        { Atk: > 0 } => Enumerable.Range(1, Ship.Types).Except([RigType.Carrier]),
        _ => Enumerable.Range(1, Ship.Types),
    };

    /// <summary>What the step to a level costs.</summary>
    internal static List<proto_goods_info> PriceOf(magic_config kind, int level)
    {
        const int ShardsToBuild = 5, FirstMetal = 400;
        const double MetalGrowth = 1.25;
        var metal = Amount(GoodsSort.Metal, 0, (int)Math.Round(FirstMetal * kind.Rank * Math.Pow(MetalGrowth, level - 1) / 10) * 10);
        if (level == 1)
        {
            return [Amount(GoodsSort.Material, Shards + kind.MagicId, ShardsToBuild), metal];
        }

        var (plasma, step) = Math.DivRem(level - 1, LevelsPerPlasma);
        return
        [
            Amount(GoodsSort.Material, Shards + kind.MagicId, 1 + (level / 3)),
            Amount(GoodsSort.Material, FirstPlasma + plasma, 1 + (step / 2)),
            metal,
        ];
    }

    /// <summary>Each slot with the level that opens it.</summary>
    internal static List<proto_magic_baptize_info> SlotsOf(magic_config kind) =>
    [
        .. magic_up_config.GetList().Where(level => level.MagicId == kind.MagicId && level.Baptize_Num > 0)
            .DistinctBy(level => level.Baptize_Num)
            .Select(level => new proto_magic_baptize_info { lv = level.Lv, posi = level.Baptize_Num }),
    ];

    private static Core? Find(Player player, int id) => player.Get<Hangar>().Cores.Find(core => core.Id == id);

    private static Core Require(Player player, int id) => Find(player, id) ?? throw new Refusal(Say.NotReachedYet);

    private static proto_goods_info Amount(sbyte sort, int id, int num) => new BagEntry { Sort = sort, GoodsId = id, Num = num }.ToRecord();

    private static List<proto_baptize_info> NewLinesOf(Core core) =>
    [
        .. core.NewLines.Select(one => new proto_baptize_info
        {
            posi = (short)one.Key, skill_id = one.Value.Skill, num = one.Value.Strength, max_num = SkillLine.Best,
        }),
    ];

    /// <summary>The record of a core for its own window, which alone shows all about tuning.</summary>
    private static proto_magic_info RecordOf(Player player, FleetRecords records, magic_config kind)
    {
        var record = records.Of(kind);
        record.baptize_goods_info = Amount(GoodsSort.Material, GoodsIdEum.WashCore, ForksPerSlot);

        // The window shows either the top level or the next one: the first before the core is built, the second afterwards.
        if (Find(player, kind.MagicId) is { } core)
        {
            record.master_exp = core.Mastery;
            record.new_baptize_list = NewLinesOf(core);
            record.max_magic_info = null;
        }

        return record;
    }

    private static void Tell(Player player, Core core)
    {
        Strengthening.Changed(player, player.Get<Hangar>().Ships.Where(ship => ship.CoreId == core.Id));
        player.Push(new recv_ref_magic_info { magic_info = RecordOf(player, new(player), magic_config.GetObj(core.Id)) });
    }

    /// <summary>A line that does something on every ship that the core fits.</summary>
    private SkillLine Roll(Core core)
    {
        var isForCarriers = TypesFor(magic_config.GetObj(core.Id)).SequenceEqual([RigType.Carrier]);
        var stats = Enumerable.Range(0, (int)Stat.Gathering + 1)
            .Where(stat => isForCarriers || (Stat)stat is not (Stat.FighterAttack or Stat.FighterHull)).ToArray();
        return Mastery.Roll((short)(Bonuses.FirstLine + stats[World.Random.Next(stats.Length)]), core.Mastery, World.Random);
    }
}
