using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What came in and went out of currencies and common goods, as far as frequent looks at the stocks tell.</summary>
internal sealed class Books
{
    /// <summary>Of all that came in, so much may lie in the stores. Goods are saved up for a great step, and so get more room.</summary>
    private const double MostOfCurrency = 0.35, MostOfGoods = 0.65;

    /// <summary>At some time of each day so much of a resource must be in hand, or nothing great can be bought.</summary>
    private const double LeastOfResource = 0.02;

    private readonly Account[] resources =
        [Currency("money", GoodsSort.GameMoney), Currency("metal", GoodsSort.Metal), Currency("particles", GoodsSort.Particle)];

    private readonly Account[] others =
    [
        Currency("crystals", GoodsSort.Money), Currency("arena coins", GoodsSort.ArenaMoney), Currency("honour", GoodsSort.LeagueHonor),
        new("raid coins", MostOfGoods, me => me.Info.raid_money),
        new("camp marks", MostOfGoods, me => world_camp_config.GetList().Sum(camp => me.Count(Reputation.MarksOf(camp.Id), 0))),
        Materials("parts", MaterialSort.RigStrengthen), Materials("skill chips", MaterialSort.RigSkill),
        Materials("stars", MaterialSort.RigRank),
        Materials("shards", MaterialSort.Core), Materials("plasma", MaterialSort.CoreUp), Materials("science notes", MaterialSort.Science),
        Items("books", ItemSort.ExpBook), Items("speed-ups", ItemSort.AddBuildSpeed),
        Items("repair kits", ItemSort.Repair) with { CollectedOf = KitsForDefeat },
        Materials("tactics", MaterialSort.Formation), Items("training notes", ItemSort.HeroWash), Items("gifts", ItemSort.HeroGift),
        Materials("blueprints", MaterialSort.RigPaper) with { CollectedOf = UnfinishedSets },
    ];

    private IEnumerable<Account> All => resources.Concat(others);

    public void Note(Player me)
    {
        foreach (var account in All)
        {
            var stock = account.StockOf(me);
            account.Collected = account.CollectedOf?.Invoke(me) ?? 0;
            account.Income += Math.Max(0, stock - account.Stock);
            account.Stock = stock;
            account.Peaks[^1] = Math.Max(stock, account.Peaks[^1]);
        }
    }

    /// <returns>What is unused, each with all that has come in so far.</returns>
    public string CloseDay()
    {
        foreach (var account in All)
        {
            account.Evenings.Add(account.Stock - account.Collected);
            account.Peaks.Add(0);
        }

        return string.Join(", ", All.Select(account => $"{account.Name} {account.Evenings[^1]}/{account.Income}"));
    }

    /// <summary>Judges by several evenings, as a single one may follow a great purchase.</summary>
    public void AssertSound()
    {
        Assert.All(All,
            account => Assert.True(account.Evenings.TakeLast(3).Average() < account.MostLeft * account.Income, $"Unused: {account.Name}"));
        Assert.All(resources, account =>
            Assert.True(account.Peaks.SkipLast(1).TakeLast(3).Min() > LeastOfResource * account.Income, $"Short all day: {account.Name}"));
    }

    /// <summary>The blueprints that are too few for a ship.</summary>
    private static int UnfinishedSets(Player me) =>
        rig_sort_config.GetList().Where(sort => sort.IsAllowMake).Select(sort => rig_config.Of(sort.Id, 1)!)
        .Sum(design => me.Count(GoodsSort.Material, design.MakeMatId1) % design.MakeMatNum1);

    /// <summary>The repair kits that are kept for the day on which a whole fleet is lost.</summary>
    private static int KitsForDefeat(Player me) => me.Get<Hangar>().Ships.OrderByDescending(ship => ship.Design.Rank).Take(Fleet.Size)
        .Sum(ship => Ship.KitsFor(new Ship { RigId = ship.RigId, Damage = 1 }.RepairSeconds(Effects.Of(me))));

    private static Account Currency(string name, sbyte sort) => new(name, MostOfCurrency, me => me.Count(sort, 0));

    private static Account Materials(string name, int sort) =>
        InBag(name, entry => entry.Sort == GoodsSort.Material && material_config.GetObj(entry.GoodsId).MaterialSortId == sort);

    private static Account Items(string name, int sort) =>
        InBag(name, entry => entry.Sort == GoodsSort.Item && item_config.GetObj(entry.GoodsId).Item_Sort_Id == sort);

    private static Account InBag(string name, Func<BagEntry, bool> counts) =>
        new(name, MostOfGoods, me => me.Bag.Entries.Where(counts).Sum(entry => entry.Num));

    private sealed record Account(string Name, double MostLeft, Func<Player, int> StockOf)
    {
        public int Stock { get; set; }

        /// <summary>The part of the stock that cannot be used until more has come, and so does not count as unused.</summary>
        public Func<Player, int>? CollectedOf { get; init; }

        public int Collected { get; set; }

        public int Income { get; set; }

        public List<int> Evenings { get; } = [];

        /// <summary>The greatest stock of each day, the running one last.</summary>
        public List<int> Peaks { get; } = [0];
    }
}
