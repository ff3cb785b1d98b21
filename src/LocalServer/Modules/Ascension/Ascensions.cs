using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Who may ascend, alone or with the league. Commanders sign up as soon as they have the experience.</summary>
public sealed class Ascensions : Module
{
    /// <summary>How often a commander who leads a league looks whether its players are ready.</summary>
    public const int SecondsBetweenLooks = 20;

    private Leagues Leagues => World.Module<Leagues>();

    private Civilizations Civilizations => World.Module<Civilizations>();

    public override void Start() => Clock.Every(SecondsBetweenLooks, LetCommandersLead);

    public override void OnJoin(Player player, League league)
    {
        if (!player.IsCommander)
        {
            player.Get<CivilizationState>().IsSignedUp = false;
        }
    }

    /// <summary>Only a refusal is answered at once: the address comes when the transfer is done.</summary>
    public recv_up_civilization? Handle(Player player, send_up_civilization request)
    {
        Require(Leagues.Of(player) is null && IsReady(player));
        World.Module<Crossings>().Carry([player]);
        return null;
    }

    /// <summary>The leader starts; every other member signs up.</summary>
    public recv_guild_up_civilization Handle(Player player, send_guild_up_civilization request)
    {
        var league = Leagues.Require(player);
        Require(HasEnough(player));
        if (IsLeader(player))
        {
            // Others may have joined since he has seen the list.
            player.Push(Handle(player, new send_look_guild_up_info()));
            var members = Leagues.MembersOf(league).ToList();
            Require(members.TrueForAll(MayGo) && !IsAtWar(league));
            World.Module<Crossings>().Carry(members, league);
        }
        else
        {
            player.Get<CivilizationState>().IsSignedUp = true;
        }

        return new();
    }

    public recv_look_guild_up_info Handle(Player player, send_look_guild_up_info request)
    {
        var league = Leagues.Require(player);
        return new()
        {
            is_set = IsAtWar(league),
            user_list =
            [
                .. Leagues.MembersOf(league).Select(member => new proto_guild_up_member_info
                {
                    user_id = member.Id, short_user_name = member.ShortName(), now_exp = Civilizations.ExpOf(member),
                    max_exp = Civilizations.Needed,
                    is_sign = IsSignedUp(member), state = (sbyte)(IsBusy(member) ? 1 : 0), is_red_area = IsInExile(member),
                }),
            ],
        };
    }

    public recv_guild_kick_user Handle(Player player, send_guild_kick_user request)
    {
        Leagues.Require(player, LeaguePower.Civilization_Promotion);
        World.Module<LeagueMembers>().Handle(player, new send_update_guild_post { type = PostChange.Expel, user_id = request.user_id });
        return new() { user_id = request.user_id };
    }

    /// <summary>Something of this world still needs the player's ships or city.</summary>
    internal bool IsBusy(Player player) =>
        player.Get<Hangar>().Fleets.Exists(fleet => fleet is not { IsGuard: true, CaptainState: HeroState.Free })
        || World.Module<Rooms>().Of(player) is not null
        || World.Module<StarSystems>().Things.Any(thing => thing.OwnerId == player.Id && thing.BattleId > 0)
        || World.Get<BattleBook>().Running.Exists(battle =>
        battle.Setup.Fleets.Any(fleet => !fleet.IsLikeness && fleet.Owner.user_id == player.Id));

    private static void Require(bool isMet)
    {
        if (!isMet)
        {
            throw new Refusal(Say.AscensionNotReady);
        }
    }

    private static bool IsLeader(Player player) =>
        guild_post_config.GetObj(player.Info.guild_post).Allows(LeaguePower.Civilization_Promotion);

    private static bool IsInExile(Player player) => map_area_config.GetObj(player.Info.my_area_id).IsExile;

    private bool HasEnough(Player player) =>
        GameServers.Above(World.Civilization) is not null && Civilizations.ExpOf(player) >= Civilizations.Needed;

    private bool IsReady(Player player) => HasEnough(player) && !IsBusy(player) && !IsInExile(player);

    private bool IsSignedUp(Player member) =>
        member.IsCommander ? HasEnough(member) : IsLeader(member) || member.Get<CivilizationState>().IsSignedUp;

    private bool MayGo(Player member) => IsSignedUp(member) && IsReady(member);

    private bool IsNotAwaited(Player member) => member.IsCommander || !World.Module<Commanders>().IsAbout(member);

    /// <summary>One of its planets, stargates or buildings is fought over.</summary>
    private bool IsAtWar(League league) =>
        World.Module<StarSystems>().Things.Any(thing => thing is { OwnerId: 0, BattleId: > 0 }
            && World.Module<MapRecords>().LeagueOf(thing).guild_id == league.Id);

    /// <summary>
    /// A commander waits for every player of the league who still comes, and leaves behind all others who are not ready.
    /// </summary>
    private void LetCommandersLead()
    {
        foreach (var league in World.Online.Where(player => player.Get<CivilizationState>().IsSignedUp).Select(Leagues.Of).OfType<League>()
            .Distinct().ToList())
        {
            var isReady = Leagues.MembersOf(league).ToLookup(MayGo);
            if (World.Find(league.Head.Id)!.IsCommander && isReady[false].All(IsNotAwaited) && !IsAtWar(league))
            {
                World.Try(() => World.Module<Crossings>().Carry([.. isReady[true]], league, leftBehind: [.. isReady[false]]));
            }
        }
    }
}
