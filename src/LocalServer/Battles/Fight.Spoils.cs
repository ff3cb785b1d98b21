namespace Voidrim.LocalServer;

/// <summary>
/// What a fallen ship drops and teaches is shared by all fleets that have come against it: half of it by the damage that each has dealt,
/// and half evenly, since a strong friend may end a fight before the others are in range.
/// </summary>
public sealed partial class Fight
{
    private void ShareSpoils(Unit fallen, FleetOutcome destroyer)
    {
        var victors = fleets.FindAll(fleet =>
            fleet.Fleet.Side != fallen.Side && fleet.UserId > 0 && fleet.Ships.Any(ship => ship.UnitId > 0));
        if (victors.Count == 0)
        {
            victors.Add(destroyer);
        }

        var dealt = victors.Sum(fleet => fallen.DamageBy.GetValueOrDefault(fleet));
        double[] shares =
        [
            .. victors.Select(fleet => dealt == 0
                ? 1.0 / victors.Count : ((1.0 / victors.Count) + ((double)fallen.DamageBy.GetValueOrDefault(fleet) / dealt)) / 2),
        ];
        foreach (var drop in fallen.Tally.Ship.Drops)
        {
            foreach (var (place, num) in Divide(drop.Num, shares).Index().Where(part => part.Item > 0))
            {
                victors[place].Loot.Add(drop with { Num = num });
            }
        }

        foreach (var (place, exp) in Divide(fallen.Stats.Exp, shares).Index())
        {
            victors[place].Exp += exp;
        }
    }

    /// <summary>In whole numbers; lots are drawn for what is left over.</summary>
    private int[] Divide(int amount, double[] shares)
    {
        int[] parts = [.. shares.Select(share => (int)(amount * share))];
        for (var left = amount - parts.Sum(); left > 0; left--)
        {
            var (winner, lot) = (0, random.NextDouble());
            while (winner < shares.Length - 1 && (lot -= shares[winner]) >= 0)
            {
                winner++;
            }

            parts[winner]++;
        }

        return parts;
    }
}
