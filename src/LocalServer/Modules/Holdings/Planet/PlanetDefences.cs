/*
 * Keeps a planet's towers and modules as levels and experience, stored by position in
 * HoldingState.Defences. A member's donation costs money, earns honour and adds experience to one
 * piece, within the daily count and the pause that PlanetDonations records. The views map
 * remembers whose equipment list is open, and so who hears of each donation. For a battle,
 * TowersOf turns the built positions below Towers into ships, and BonusesFor turns the rest into
 * bonuses for one side.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// A planet's towers, and the modules that help all its defenders or hinder its attackers. Members build and raise them by donations.
/// </summary>
public sealed class PlanetDefences : Module
{
    private const int DonationsPerDay = 10, CoolDown = 30, Price = 2_000, ExpPerDonation = 100, HonourPerDonation = 10;

    /// <summary>The towers stand in a line behind the guard ships.</summary>
    private const int Towers = 6, TowerLine = 300, TowersApart = 130;

    /// <summary>By position: the towers, then the modules, each by its first level.</summary>
    private static readonly int[] Pieces = [6101, 6201, 6301, 6401, 6501, 6601, 7101, 7201, 7301, 7501, 7601, 7701, 7801, 7901];

    /// <summary>By player: the planet whose equipment is shown.</summary>
    private readonly Dictionary<long, int> views = [];

    private Holdings Holdings => World.Module<Holdings>();

    /// <summary>
    /// Drops a view left over from an earlier visit that ended without a close request.
    /// </summary>
    public override void Enter(Player player) => views.Remove(player.Id);

    public override void OnNewDay(Player player)
    {
        if (views.ContainsKey(player.Id))
        {
            player.Push(new recv_ref_planet_equip
            {
                user_id = player.Id, now_num = player.Get<PlanetDonations>().Made, max_num = DonationsPerDay,
            });
        }
    }

    public recv_get_planet_equip_list Handle(Player player, send_get_planet_equip_list request)
    {
        var (planet, donor) = (Holdings.RequireOwn(player, request.map_goods_id, MapItemSort.Planet), player.Get<PlanetDonations>());
        // Set only after RequireOwn has passed, so a refused request opens no view. A player has
        // one view at a time, and a new one replaces it.
        views[player.Id] = planet.Id;
        return new()
        {
            equip_list = [.. Pieces.Select((_, position) => RecordOf(planet, position))],
            last_time = Math.Max(0, donor.NextAt - Clock.Now), now_num = donor.Made, max_num = DonationsPerDay, need_game_money = Price,
            goods_list = Drop.Sum([new(GoodsSort.EquipExp, 0, ExpPerDonation), new(GoodsSort.LeagueHonor, 0, HonourPerDonation)]),
        };
    }

    public void Handle(Player player, send_planet_close_equip request) => views.Remove(player.Id);

    public recv_up_planet_equip Handle(Player player, send_up_planet_equip request)
    {
        var (planet, donor) = (Holdings.RequireOwn(player, request.map_goods_id, MapItemSort.Planet), player.Get<PlanetDonations>());
        var piece = planet.Defences.GetValueOrDefault(request.posi);
        // The first reason that applies wins, and 0 means none. The range check must stay first,
        // because RowOf indexes Pieces with the position.
        var refusal = request.posi < 0 || request.posi >= Pieces.Length ? Say.WrongInput
            : Holdings.LordOf(planet) is null ? Say.AppointLordFirst
            : RowOf(request.posi, piece.Level).NextLevel is null ? Say.DefenceAtTop
            : donor.Made >= DonationsPerDay ? Say.NoDefenceDonationsLeft
            : !Clock.HasCome(donor.NextAt) ? Say.DonateAgainSoon
            : 0;
        // A refusal is thrown before PayResources runs, so the player loses nothing and the count,
        // pause and piece stay as they were.
        player.PayResources(refusal == 0 ? Price : throw new Refusal(refusal), 0, 0);
        player.Give(GoodsSort.LeagueHonor, 0, HonourPerDonation);
        World.Module<LeagueMembers>().Honour(player, HonourPerDonation);
        donor.Made += 1;
        donor.NextAt = Clock.Now + CoolDown;
        // A new piece at level 0 needs ExpAt(0) = 200: the first donation leaves it at 100 and the
        // second makes it level 1 with 0. Level 1 then needs 300. Starting again from 0 loses
        // nothing, as both gains and needs are multiples of ExpPerDonation.
        planet.Defences[request.posi] = piece.Exp + ExpPerDonation >= ExpAt(piece.Level)
            ? new(piece.Level + 1, 0) : piece with { Exp = piece.Exp + ExpPerDonation };
        var news = new recv_ref_planet_equip
        {
            equip_list = [RecordOf(planet, request.posi)],
            user_id = player.Id, last_time = CoolDown, now_num = donor.Made, max_num = DonationsPerDay,
        };
        // Everyone who has this planet's list open gets the same message; user_id tells whose
        // count and pause it carries.
        World.Push(news, viewer => views.GetValueOrDefault(viewer.Id) == planet.Id);
        Holdings.Changed(planet);
        return new();
    }

    internal static Bonuses BonusesFor(HoldingState state, Side side)
    {
        var modules = Built(state).Where(piece => piece.Position >= Towers).Select(piece => piece.Row);
        return side == Side.Defenders ? CityDefence.ForDefenders(modules) : CityDefence.ForAttackers(modules);
    }

    /// <summary>They are whole again in every battle.</summary>
    internal static IEnumerable<FightShip> TowersOf(HoldingState state) =>
        Built(state).Where(piece => piece.Position < Towers).Select(tower =>
        new FightShip(ShipStats.OfTower(tower.Row, BonusesFor(state, Side.Defenders)))
        {
            // Centres the line on 0: position 0 stands at (1 - 6) * 130 / 2 = -325, position 5 at
            // 325, with neighbours 130 apart.
            X = TowerLine, Y = ((2 * tower.Position) + 1 - Towers) * TowersApart / 2,
        });

    /// <summary>
    /// A piece can have experience and still be at level 0. It must be left out here, since RowOf
    /// would give it the row of level 1.
    /// </summary>
    private static IEnumerable<(int Position, equip_config Row)> Built(HoldingState state) =>
        state.Defences.Where(piece => piece.Value.Level > 0).Select(piece => (piece.Key, RowOf(piece.Key, piece.Value.Level)));

    /// <summary>What is not built yet shows its first level.</summary>
    private static equip_config RowOf(int position, int level) => equip_config.GetObj(Pieces[position]).AtLevel(Math.Max(1, level));

    private static int ExpAt(int level) => ExpPerDonation * (2 + level);

    /// <summary>
    /// An unbuilt piece has lv 0 but the goods_id of its first level. need_game_money holds the
    /// experience that the next level takes, not a price, and num the progress towards it.
    /// </summary>
    private static proto_goods_info RecordOf(HoldingState planet, int position)
    {
        var piece = planet.Defences.GetValueOrDefault(position);
        return new()
        {
            goods_sort_id = GoodsSort.Equip, goods_id = (short)RowOf(position, piece.Level).Id, position = (short)position,
            lv = piece.Level, num = piece.Exp, need_game_money = ExpAt(piece.Level),
        };
    }
}

/// <param name="Level">0 until it is built.</param>
public readonly record struct DefencePiece(int Level, int Exp);

[Saved("planet-donations")]
internal sealed class PlanetDonations : DailyState
{
    public int Made { get; set; }

    public int NextAt { get; set; }
}
