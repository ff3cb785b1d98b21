using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What came in and went out of money, metal and particles, as far as frequent looks at the stocks tell.</summary>
internal sealed class Books
{
    /// <summary>Of all that came in. With more the stocks pile up; with less there is never anything in hand.</summary>
    private const double MostLeft = 0.35, LeastLeft = 0.02;

    private readonly Account[] accounts = [new("money", info => info.game_money), new("metal", info => info.metal), new("particles", info => info.particle)];

    public void Note(proto_user_info info)
    {
        foreach (var account in accounts)
        {
            var stock = account.StockOf(info);
            account.Today += Math.Max(0, stock - account.Stock);
            account.Stock = stock;
        }
    }

    /// <returns>The stocks, each with the day's income.</returns>
    public string CloseDay()
    {
        var line = string.Join(", ", accounts.Select(account => $"{account.Name} {account.Stock} (+{account.Today})"));
        foreach (var account in accounts)
        {
            (account.Income, account.Today) = (account.Income + account.Today, 0);
            account.Evenings.Add(account.Stock);
        }

        return line;
    }

    /// <summary>Judges by the last three evenings, as a single one may follow a great purchase.</summary>
    public void AssertSound() => Assert.All(accounts, account =>
    {
        var left = account.Evenings.TakeLast(3).Average() / account.Income;
        Assert.True(left is > LeastLeft and < MostLeft, $"{left:P0} of the week's {account.Name} lies in the stores");
    });

    private sealed record Account(string Name, Func<proto_user_info, int> StockOf)
    {
        public int Stock { get; set; }

        public int Today { get; set; }

        public int Income { get; set; }

        public List<int> Evenings { get; } = [];
    }
}
