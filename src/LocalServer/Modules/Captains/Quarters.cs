using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>What a player does with the captains: ships, books, names and dismissal.</summary>
public sealed class Quarters : Module
{
    /// <summary>
    /// The captain who comes when one is promised. There is one of each: if the promised one serves the player already, it is the most
    /// similar of the others. Legends come only if they are promised: their friendship has to be won.
    /// </summary>
    /// <param name="isExpected">Who is about to come anyway.</param>
    internal static hero_config WhoComes(Hangar hangar, int hero, Func<int, bool>? isExpected = null)
    {
        var wanted = hero_config.GetObj(hero);
        return hero_config.GetList().MinBy(row => (
            hangar.Captains.Exists(captain => captain.HeroId == row.Id) || isExpected?.Invoke(row.Id) == true,
            row.Rank >= CaptainRules.Legendary && row.Rank > wanted.Rank,
            Math.Abs(row.Rank - wanted.Rank), row.Id != wanted.Id, row.RigTypeId != wanted.RigTypeId))!;
    }

    internal static int RoomOf(Player player) => (int)Effects.Of(player)[EffectId.RoomForCaptains];

    /// <summary>The player's captain of that id, or a refusal.</summary>
    internal static Captain Require(Player player, long id) => player.Get<Hangar>().FindCaptain(id) ?? throw new Refusal(Say.TargetGone);

    public recv_get_hero_list Handle(Player player, send_get_hero_list request)
    {
        World.Module<Duties>().Follow(player);
        return new()
        {
            max_num = RoomOf(player),
            hero_list = [.. player.Get<Hangar>().Captains.Select(new FleetRecords(player).Of)],
            rig_type_list = ShipCounts(player),
            master_list = Mastery.Records(),
        };
    }

    /// <summary>The ships of the captain's type that are at home: empty ones first, then by power.</summary>
    public recv_hero_user_rig_list Handle(Player player, send_hero_user_rig_list request)
    {
        var (hangar, type) = (player.Get<Hangar>(), Require(player, request.user_hero_id).Row.RigTypeId);
        var ships = hangar.Ships.Where(ship => ship.Design.RigTypeId == type && IsAtHome(hangar, ship)).Select(new FleetRecords(player).Of);
        return new() { rig_list = [.. ships.OrderBy(ship => ship.hero_info is not null).ThenByDescending(ship => ship.power)] };
    }

    /// <summary>If the ship has a captain, the two change places.</summary>
    public recv_hero_update_rig Handle(Player player, send_hero_update_rig request)
    {
        var (hangar, captain) = (player.Get<Hangar>(), RequireFree(player, request.user_hero_id));
        var ship = hangar.FindShip(request.user_rig_id) ?? throw new Refusal(Say.TargetGone);
        if (ship.Design.RigTypeId != captain.Row.RigTypeId)
        {
            throw new Refusal(Say.WrongShipType);
        }

        if (!IsAtHome(hangar, ship))
        {
            throw new Refusal(Say.ShipsCaptainBusy);
        }

        var former = hangar.CaptainOf(ship);
        if (former is not null)
        {
            former.ShipId = captain.ShipId;

            // Both ships keep their places in the guard and in the defence.
            foreach (var fleet in hangar.Fleets.Append(hangar.Defence))
            {
                fleet.Captains = fleet.Captains.ConvertAll(id => id == former.Id ? captain.Id : id == captain.Id ? former.Id : id);
            }
        }

        captain.ShipId = ship.Id;
        Changed(player, former is null ? [captain] : [captain, former]);
        player.Did(TaskSort.Crew);
        return new();
    }

    public recv_hero_out_rig Handle(Player player, send_hero_out_rig request)
    {
        var captain = RequireFree(player, request.user_hero_id);
        GoAshore(player, captain);
        Changed(player, captain);
        return new();
    }

    public recv_hero_out Handle(Player player, send_hero_out request)
    {
        var (captains, captain) = (player.Get<Hangar>().Captains, RequireFree(player, request.user_hero_id));
        Features.Require(player, FunId.isOpenFireHero);
        if (captains.Count == 1)
        {
            throw new Refusal(Say.LastCaptain);
        }

        GoAshore(player, captain);
        captains.Remove(captain);
        Changed(player);
        return new() { user_hero_id = captain.Id };
    }

    public recv_hero_use_exp_item Handle(Player player, send_hero_use_exp_item request)
    {
        var captain = Require(player, request.user_hero_id);
        if (request.num < 1 || item_config.Find(request.goods_id) is not { Item_Sort_Id: ItemSort.ExpBook } book)
        {
            throw new Refusal(Say.WrongInput);
        }

        if (captain.ExpNeeded == 0)
        {
            throw new Refusal(Say.CaptainAtTop);
        }

        player.Pay(GoodsSort.Item, book.Id, request.num);
        captain.Learn(book.Num * request.num);
        player.Did(TaskSort.UseItemOfSort, ItemSort.ExpBook, request.num);
        Changed(player, captain);
        return new();
    }

    public recv_hero_update_name Handle(Player player, send_hero_update_name request)
    {
        var (captain, name) = (Require(player, request.user_hero_id), VisibleText.Of(request.name));
        if (captain.Row.Rank >= CaptainRules.Legendary)
        {
            throw new Refusal(Say.FamousCaptainsKeepNames);
        }

        // Other players read the name inside texts with colour codes.
        if (name.Length is 0 or > CaptainRules.LongestName
            || name.Any(letter => char.IsControl(letter) || letter is '&' or '[' or ']' or '\\'))
        {
            throw new Refusal(Say.NameNotAllowed);
        }

        captain.Name = name;
        World.Module<Dispatch>().ShowCaptains(player);
        return new();
    }

    /// <summary>The captains' button calls while a captain without a ship could take one that has no captain.</summary>
    public override void ShowRedPoints(Player player)
    {
        if (!player.IsCommander)
        {
            var hangar = player.Get<Hangar>();
            var unmanned = hangar.Ships.Where(ship => hangar.CaptainOf(ship) is null).Select(ship => ship.Design.RigTypeId).ToHashSet();
            var waiting = hangar.Captains.Count(captain => captain.ShipId == 0 && unmanned.Contains(captain.Row.RigTypeId));
            World.Module<RedPoints>().Show(player, RedPointId.Captains, waiting);

            // The arena takes only full teams.
            World.Module<Arena>().ShowRedPoints(player);
        }
    }

    /// <summary>The way in for every new captain, who from now on neither offers services nor visits.</summary>
    internal void Welcome(Player player, Captain captain)
    {
        player.Get<Hangar>().Add(captain);
        World.Module<Recruiting>().EndOffer(player, captain.HeroId);
        World.Module<FamousCaptains>().EndVisit(player, captain.HeroId);
        ShowRedPoints(player);
    }

    /// <summary>Without a ship the captain has no place in the defence, nor in the guard, which the caller musters.</summary>
    internal static void GoAshore(Player player, Captain captain)
    {
        player.Get<Hangar>().Defence.Captains.Remove(captain.Id);
        Goals.KeepReached(player);
        captain.ShipId = 0;
    }

    /// <summary>Counts the power anew, and shows the captains as they are now: in their window, and in the guard on the map.</summary>
    internal void Changed(Player player, params Captain[] captains)
    {
        Fleets.Regroup(player);
        ShowRedPoints(player);

        // The window counts the books in the bag when it gets the captains.
        player.PushChanges();
        Show(player, captains);
        Strengthening.Show(player, captains.Select(player.Get<Hangar>().ShipOf).OfType<Ship>());
        World.Module<Dispatch>().ShowCaptains(player);
    }

    /// <summary>Brings captains up to date in their window.</summary>
    internal static void Show(Player player, IEnumerable<Captain> captains) => player.Push(new recv_hero_ref_hero
    {
        hero_list = [.. captains.Select(new FleetRecords(player).Of)], rig_type_list = ShipCounts(player),
    });

    private static List<proto_user_rig_type_num> ShipCounts(Player player) =>
    [
        .. player.Get<Hangar>().Ships.CountBy(ship => ship.Design.RigTypeId)
            .Select(type => new proto_user_rig_type_num { rig_type_id = (sbyte)type.Key, num = type.Value }),
    ];

    private static bool IsAtHome(Hangar hangar, Ship ship) =>
        hangar.CaptainOf(ship) is not { } captain || hangar.StateOf(captain) == HeroState.Free;

    private static Captain RequireFree(Player player, long id)
    {
        var captain = Require(player, id);
        return player.Get<Hangar>().StateOf(captain) == HeroState.Free ? captain : throw new Refusal(Say.CaptainBusy);
    }
}
