using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Rallies as windows list them.</summary>
public sealed partial class Rallies
{
    /// <summary>By player: the rally whose members he has looked at last. Their window hears who joins.</summary>
    private readonly Dictionary<long, long> viewed = [];

    /// <summary>The rallies of the player's league, and those against it.</summary>
    public recv_get_mass_list Handle(Player player, send_get_mass_list request)
    {
        World.Module<Missions>().Follow(player);
        if (Leagues.Of(player) is not { } league)
        {
            return new();
        }

        if (!Book.Open.Exists(rally => rally.League == league.Id) && Book.NextHunts.GetValueOrDefault(league.Id) <= Clock.Now)
        {
            Book.NextHunts[league.Id] = Clock.Now + SecondsBetweenHunts;
            CallHunt(league, player.Info.my_area_id);
        }

        var all = Book.Open.Select(rally => (Rally: rally, Target: TargetOf(rally))).Where(one => one.Target is not null);
        return new()
        {
            mass_list =
            [
                .. all.Where(one => one.Rally.League == league.Id || LeagueOf(one.Target!).guild_id == league.Id)
                    .Select(one => SidesOf(player, one.Rally, one.Target!)),
            ],
        };
    }

    /// <summary>One rally with its defenders, for either side. Those of a giant have no name.</summary>
    public recv_get_mass_mission_list Handle(Player player, send_get_mass_mission_list request)
    {
        viewed[player.Id] = request.mission_id;
        if (ViewOf(player, request.mission_id) is { } view)
        {
            return view;
        }

        // The reply has no result, and the window waits for one.
        player.Tell(Say.RallyGone);
        return new();
    }

    /// <summary>Null if there is no such rally, or if it does not concern the player's league.</summary>
    private recv_get_mass_mission_list? ViewOf(Player player, long id)
    {
        if (Find(id) is not { } rally || TargetOf(rally) is not { } target || Leagues.Of(player) is not { } league
            || (league.Id != rally.League && league.Id != LeagueOf(target).guild_id))
        {
            return null;
        }

        return new() { mass_info = SidesOf(player, rally, target) };
    }

    /// <summary>The record of a rally with its defenders, as far as the player knows them.</summary>
    private proto_mass_info SidesOf(Player player, Rally rally, MapThing target)
    {
        var record = RecordOf(rally, target);
        if (Holdings.IsHolding(rally.TargetSort))
        {
            record.guild_list.Add(World.Module<Sieges>().DefenceOf(World.Module<Holdings>().Of(target.Id)));
            return record;
        }

        var owner = World.Find(target.OwnerId);
        var defender = new proto_user_atk_info
        {
            user_id = target.OwnerId, short_user_name = owner?.ShortName() ?? new(), user_pic = owner?.Info.user_pic ?? record.tpic,
            power = World.Module<MapRecords>().PowerKnownTo(player, target),
        };
        record.guild_list.Add(new() { short_guild_info = LeagueOf(target), user_list = [defender] });
        return record;
    }

    private proto_short_guild_info LeagueOf(MapThing target) => World.Module<MapRecords>().LeagueOf(target);

    /// <summary>With the power that the fleet had when its player chose it.</summary>
    internal static proto_user_atk_info RecordOf(Player player, Fleet fleet) => new()
    {
        user_id = player.Id, short_user_name = player.ShortName(), user_pic = player.Info.user_pic,
        num = fleet.Captains.Count, power = Fleets.PowerOf(player, fleet),
    };

    internal proto_mass_info RecordOf(Rally rally, MapThing target)
    {
        var holding = Holdings.IsHolding(target.Sort) ? World.Module<Holdings>().Of(target.Id) : null;
        return new()
        {
            id = rally.Id, mission_type = MissionType.Battle_Set, atk_guild_id = rally.League, need_time = rally.Start - Clock.Now,
            ttool_id = target.Id, tsort_id = target.Sort, tmap_area_id = target.Area, tx = target.X, ty = target.Y,
            tshort_guild_info = LeagueOf(target),
            tpic = holding?.Picture ?? map_res_config.Find(target.ResId)?.Pic ?? Cities.PictureOf(World.Find(target.OwnerId)!),
            target_name = holding?.NameKey ?? World.Find(target.OwnerId)?.Info.my_user_name ?? EnemyFleets.NameKeyOf(target.ResId),
            guild_list =
            [
                new()
                {
                    short_guild_info = Leagues.Find(rally.League)?.Card() ?? new(),
                    user_list = MembersOf(rally).ConvertAll(member => RecordOf(member.Player, member.Fleet)),
                },
            ],
        };
    }
}
