/*
 * Checks ThingOffer by itself, without a game or server: a record is built by hand, and what it
 * offers is turned into a line of words that can be compared with the expected one. Whose a thing
 * is depends on the player and league held in the static Common, which the constructor fills and
 * Dispose clears around each case.
 */
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;
using static Voidrim.Tables.MapItemSort;

namespace Voidrim.Client.Tests;

/// <summary>What the ring of buttons offers for things on the map, by whose they are.</summary>
public sealed class ThingOfferTests : IDisposable
{
    /// <summary>
    /// Two players in two leagues give the owners the tests need: the player, a fellow of the same
    /// league and a stranger. A thing that is nobody's has 0 for both ids.
    /// </summary>
    private const long Me = 7, Other = 8, MyLeague = 100_007, OtherLeague = 100_008;

    public ThingOfferTests()
    {
        Common.userId = Me;
        Common.userVo = new() { short_guild_info = new() { guild_id = MyLeague } };
    }

    /// <summary>
    /// Common is static and would otherwise carry this player into tests that run later.
    /// </summary>
    public void Dispose() => Common.ClearPlayer();

    /// <summary>A kind that an owner never has is null.</summary>
    [Theory]
    [InlineData(City, 0, "info", "atkCity info", "atkCity info", null)]
    [InlineData(ArmyTeam, ArmyState.Move, "info halt", "info", "atkTeam", "atkTeam info")]
    [InlineData(Metal, 0, null, null, null, "atkCity info")]
    [InlineData(Metal, ArmyState.Mine, "pickMine info", "pickMine info", "pickMine info", null)]
    [InlineData(Planet, 0, null, "standTeam info", "atkCity info", "atkCity info")]
    [InlineData(StarGate, 0, null, "info", "atkCity info", "atkCity info")]
    [InlineData(ManorPortal, 0, null, "sendTeam info", "atkCity info", null)]
    [InlineData(ManorPortal, ArmyState.Building, null, "info", "info", null)]
    [InlineData(SmallPlanet, 0, null, null, null, "discover")]
    [InlineData(Boss, 0, null, null, null, "atkCity")]
    [InlineData(Event, 0, null, null, null, "")]
    public void A_thing_offers_what_suits_its_kind_and_owner(
        short kind, sbyte state, string? mine, string? fellows, string? others, string? nobodys)
    {
        (string? Offer, long User, long League)[] owners =
            [(mine, Me, MyLeague), (fellows, Other, MyLeague), (others, Other, OtherLeague), (nobodys, 0, 0)];
        // Owners with a null expectation are skipped, whereas an empty text is checked and means
        // that nothing is offered. The City row thus tests three owners, and the Event row tests
        // only nobody's.
        Assert.All(owners.Where(owner => owner.Offer is not null), owner => Assert.Equal(owner.Offer, Offer(new()
        {
            sort_id = kind, state = state, user_id = owner.User, short_guild_info = new() { guild_id = owner.League },
        })));
    }

    /// <summary>
    /// The owner is another player throughout and battle_id is set, so the league decides: a
    /// stranger's fleet gives "joinBattle watch", a fellow's gives "info watch".
    /// </summary>
    [Theory]
    [InlineData(City, OtherLeague, "joinBattle watch")]
    [InlineData(ArmyTeam, OtherLeague, "joinBattle watch")]
    [InlineData(ArmyTeam, MyLeague, "info watch")]
    [InlineData(StarGate, MyLeague, "watch")]
    public void A_battle_is_joined_or_watched(short kind, long league, string offer) => Assert.Equal(offer, Offer(new()
    {
        sort_id = kind, user_id = Other, battle_id = 5, short_guild_info = new() { guild_id = league },
    }));

    private static string Offer(proto_map_info thing)
    {
        // The words come in a fixed order: attack, info, watch, halt. The player's own moving
        // fleet has no attack but has info and can halt, which gives "info halt".
        var offer = new ThingOffer(thing);
        (string Word, bool IsSo)[] words =
        [
            (offer.Attack ?? "", offer.Attack is not null), ("info", offer.HasInfo), ("watch", offer.HasBattle), ("halt", offer.CanHalt),
        ];
        return string.Join(' ', words.Where(word => word.IsSo).Select(word => word.Word));
    }
}
