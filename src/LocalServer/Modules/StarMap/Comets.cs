/*
 * Puts temporary resource fields on the map and clears them again by the calendar. A repeating
 * timer and each player's entry run the same look, which either adds fields near homes or tries to
 * clear those it has listed. The saved list is the only record of which fields belong here, so a
 * field is listed as it is put on the map and leaves the list only once it has been cleared.
 */
using System.Numerics;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>For a part of each hour, a rich field of each kind lies in the home system of every player who is in the game.</summary>
public sealed class Comets : Module
{
    public static readonly OpeningHours Hours = new(every: Calendar.Hour, lasts: 20 * Calendar.Minute, offset: 20 * Calendar.Minute);

    private const int SecondsBetweenLooks = 10;

    private static readonly int[] Kinds = [MapResId.RichParticles, MapResId.RichMetal];
    private static readonly Vector2 Reach = new(2400, 1600);

    private StarSystems Systems => World.Module<StarSystems>();

    private List<Comet> Shown => World.Get<CometShower>().Comets;

    public override void Start() => Clock.Every(SecondsBetweenLooks, Look);

    public override void Enter(Player player) => Clock.After(0, Look);

    private void Look()
    {
        if (!World.Calendar.Next(Hours).IsOpen)
        {
            // The test itself clears the map. A comet with fleets at work stays listed and is
            // tried again at the next look.
            Shown.RemoveAll(BurnOut);
            return;
        }

        foreach (var home in World.Online.Where(player => Features.Has(player, FunId.isOpenMineBattle)).Select(player => player.Info))
        {
            // A system gets one set of fields, near the first player found there; others with the
            // same home system share it.
            if (!Shown.Exists(comet => comet.Area == home.my_area_id))
            {
                Array.ForEach(Kinds, kind => Add(kind, home.my_area_id, new(home.my_x, home.my_y)));
            }
        }
    }

    private void Add(int kind, int area, Vector2 near)
    {
        var maker = new SystemMaker(World, area, Systems.Of(area), Systems.NewId);
        var field = maker.Add(map_res_config.GetObj(kind), maker.FindPlace(near, Reach));
        Shown.Add(new(area, field.Id, field.Sort));
        Systems.Put(field);
    }

    /// <returns>False while fleets gather or fight there.</returns>
    private bool BurnOut(Comet comet)
    {
        if (Systems.Find(comet.Area, comet.Id, comet.Sort) is { } field)
        {
            if (field.BattleId > 0 || World.Module<Mines>().WorkAt(field).Any())
            {
                return false;
            }

            Systems.Remove(field, "the comet has passed");
        }

        // This is also reached when the field has already left the map, so neither its stock entry
        // nor its listing stays behind.
        World.Get<FieldStocks>().Taken.Remove(comet.Id);
        return true;
    }
}

internal sealed record Comet(int Area, long Id, short Sort);

[Saved("comets")]
internal sealed class CometShower
{
    public List<Comet> Comets { get; set; } = [];
}
