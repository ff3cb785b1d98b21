/*
 * Plays league agreements through the client's window and the server's modules, from the offer
 * over the signature to the end of the term, and checks what a signed agreement forbids. FoundOwn
 * or JoinOthers first decides which league the player is in; after that a test clicks in the
 * window, or works on the world itself inside OnServer. For raids that are under way, MeetRaider
 * yields a raider and an offer that is not yet accepted, and Sign accepts it in the player's name
 * at the moment the test needs. What matters there is the order: an attack before the signature is
 * called off, or holds the signature up if the battle is on.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class AgreementTests : LeagueLifeErrand
{
    private const string Window = "Main/LeagueAgreementWin", Centre = $"{Window}/AnchorCenter";

    /// <summary>
    /// Read anew from the window at each use, so the rows show the state after the last click or
    /// wait.
    /// </summary>
    private IReadOnlyList<ItemLeagueAgreementWinAgreementList> Agreements => RowsOf<ItemLeagueAgreementWinAgreementList>(Window);

    [Fact]
    public void An_offer_is_withdrawn_or_signed_with_the_chosen_terms_and_runs_out()
    {
        FoundOwn();
        Driver.OpenWindow<LeagueAgreementWin>();
        Assert.False(Driver.Get<Button>($"{Centre}/invitationBt").Grey);
        Click($"{Centre}/editBt");
        // The second term is declined before the choice is confirmed. That is why the server is
        // expected to hold the clauses 1, 3, 4 and 5 further down, without 2.
        Click(RowsOf<ItemLeagueAgreementWinEditList>(Window)[1].Node.Find("noBt")!);
        Click($"{Window}/editBox/confirmBt", $"{Centre}/invitationBt");
        Click(RowsOf<ItemLeagueAgreementWinInvitationList>(Window)[0].Node.Find("invitationBt")!);
        // Two leagues get the offer, because one offer is withdrawn next and the other has to
        // remain for the signature.
        Click(RowsOf<ItemLeagueAgreementWinInvitationList>(Window)[3].Node.Find("invitationBt")!);
        Click($"{Window}/invitationBox/closeBt");
        Click(Agreements[0].Node.Find("delBt")!);
        Assert.Contains(IncClass.Inter(Say.WaitingForAnswer), Driver.Texts(Centre));

        // Single shows that the withdrawn offer has not come back, and the hidden delBt that the
        // remaining one can no longer be withdrawn once it is signed.
        Pass(LeagueAgreements.SecondsToAnswer);
        Assert.False(Assert.Single(Agreements).Node.Find("delBt")!.Active);
        OnServer((world, _) =>
            Assert.Equal([1, 3, 4, 5], world.Module<Leagues>().Agreements.Single(one => one.From == OwnLeague && one.Ends > 0).Clauses));

        // Only the client's time jumps by a week here, so the row has to vanish by the client's
        // own reckoning.
        Common.userVo.system_time += Calendar.Week;
        Driver.Run(0.3);
        Assert.Empty(Agreements);
        OnServer((world, _) =>
        {
            var (leagues, signed) = (world.Module<Leagues>(), world.Module<Leagues>().Agreements.Single(one => one.From == OwnLeague));
            // The server's clock has not moved with the client's, so the end is moved back by a
            // week instead. HaveAgreed must then say no although nothing here has removed the
            // agreement from the list.
            signed.Ends -= Calendar.Week;
            Assert.False(leagues.HaveAgreed(OwnLeague, signed.To, LeagueAgreements.SpareCities));
        });
    }

    [Fact]
    public void A_member_without_the_right_sees_dimmed_buttons_and_learns_who_may()
    {
        JoinOthers();
        Driver.OpenWindow<LeagueAgreementWin>();
        Assert.All(["editBt", "invitationBt"], name => Assert.True(Driver.Get<Button>($"{Centre}/{name}").Grey));
        // The tip is compared with the name of the head's post in the table, so it has to say who
        // may do this and not just that the player may not.
        Assert.Contains(guild_post_config.GetObj(LeaguePost.Head).Name, Driver.Get<Button>($"{Centre}/invitationBt").Tip);
    }

    [Fact]
    public void An_offer_of_commanders_is_accepted_and_spares_their_cities()
    {
        FoundOwn();
        Driver.OpenWindow<LeagueAgreementWin>();
        // Clicked before an offer has come, the button answers with a tip; the same click after
        // the wait opens the box with the offer.
        Click($"{Centre}/invitedBt");
        AssertTip(Say.NoAgreementOffers);

        Pass(LeagueAgreements.SecondsBetweenLooks);
        Click($"{Centre}/invitedBt");
        // The id is kept before the offer is accepted, since the server part needs it to find the
        // new ally. Single also demands that just one offer has come.
        var other = RowsOf<ItemLeagueAgreementWinLeagueList>(Window).Single().dataVo.tshort_guild_info.guild_id;
        Click($"{Window}/invitedBox/acceptBt");

        Assert.Single(Agreements);
        Assert.False(Driver.Get($"{Window}/invitedBox").Active);
        OnServer((world, player) =>
        {
            var ally = world.Find(world.Module<Leagues>().Find(other)!.Members[0].Id)!;
            var city = world.Module<StarSystems>().CityOf(ally)!;
            var order = new send_team_atk_city { atk_info = new() { map_area_id = city.Area, one2 = city.Id } };
            // The text is compared too, so a refusal for another reason, such as a bad order, does
            // not pass for the agreement's.
            Assert.Equal(Say.AgreementForbidsIt, Assert.Throws<Refusal>(() => world.Module<MarchOrders>().Handle(player, order)).Text);
        });
    }

    [Fact]
    public void A_gatherer_is_not_driven_off_against_an_agreement()
    {
        FoundOwn();
        MapThing field = null!;
        Player miner = null!;
        // Reads the field when it is called, not when it is declared, so field must be set first.
        // Miner and player both use it and thus send the same order.
        void Gather(Player player) => player.World.Module<MarchOrders>().Handle(player, new send_team_atk_map_goods
        {
            atk_info = new()
            {
                hero_id_list = Fleets.Strongest(player).Captains, map_area_id = field.Area, one2 = field.Id, one3 = 1,
            },
        });
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            miner = leagues.MembersOf(leagues.All[0]).First(member => member.Get<Hangar>().Fleets.Count == 0);
            field = world.Module<StarSystems>().Of(miner.Info.my_area_id).First(thing => MapItemSort.IsField(thing.Sort));
            MoveCity(player, field.Area);
            Gather(miner);
        });
        // Waits in at most 60 steps of 10 on the server's clock until a slot of the field shows a
        // miner; the steps below need him at work.
        for (var (waited, isThere) = (0, false); !isThere && waited < 60; waited++)
        {
            Driver.Server.Advance(10);
            Driver.Server.Do(world => isThere = world.Module<Mines>()
                .Handle(
                miner, new send_map_res_data_get_mine_info { map_id = field.Id }).mine_list.Exists(slot => slot.mine_info is not null));
        }

        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            // The player's fleet sets out before the agreement is made and a second order follows
            // after it. So both cases are met: the order that is refused at once, and the fleet
            // that is already on its way.
            Gather(player);
            leagues.Accept(leagues.Offer(leagues.Require(player), leagues.All[0], [LeagueAgreements.SpareFields]));
            Assert.Equal(Say.AgreementForbidsIt, Assert.Throws<Refusal>(() => Gather(player)).Text);

            // Whoever was on his way takes another slot.
            var fleet = world.Module<StarSystems>().Things.Single(thing => thing.OwnerId == player.Id && thing.Way is not null);
            // Makes sure that the fleet was sent to drive somebody off; otherwise the missing
            // battle below would prove nothing.
            Assert.NotEqual(0, fleet.Fleet!.Journey.Ousts);
            world.Module<FleetActions>().Begin(fleet, field);
            Assert.Equal(0, field.BattleId);

            // Nor does he help others against the gatherer.
            var raider = world.Commanders.First(one => !MapBattles.AreAllies(one, miner) && one.Get<Hangar>().Fleets.Count == 0);
            // The raid is put together from the modules' own steps and attacks without a flight.
            // The raider must be no ally of the miner and have no fleet out.
            var raid = world.Module<Marches>().ThingOf(raider, world.Module<Fleets>().SendOut(raider, Fleets.Strongest(raider)), field);
            var mine = world.Module<Mines>().WorkAt(field).First(work => work.Fleet.OwnerId == miner.Id);
            Assert.True(world.Module<MapBattles>().Attack(raid, field, mine.Fleet));
            // Built only after the attack, because the order needs the number of the battle that
            // Attack has begun.
            var help = new send_team_add_battle { atk_info = new() { map_area_id = field.Area, one2 = field.BattleId } };
            Assert.Equal(Say.AgreementForbidsIt, Assert.Throws<Refusal>(() => world.Module<MarchOrders>().Handle(player, help)).Text);
        });
    }

    [Fact]
    public void An_agreement_calls_off_attacks_that_gather_or_fly()
    {
        const int Planet = 2401;
        FoundOwn();
        var (raider, offer) = MeetRaider();
        OnServer((world, player) =>
        {
            var planet = world.Module<Holdings>().Of(Planet);
            // The planet has to belong to the player's league first, so that the raider's league
            // can gather against it while his own fleet flies to the city. One signature must end
            // both.
            world.Module<Leagues>().Hold(world.Module<Leagues>().Require(player), new(MapItemSort.Planet, Planet));
            Assert.True(world.Module<Besiegers>().Attack(world.Module<Leagues>().Of(raider)!, planet));
            Sign(player, offer);
            Assert.False(world.Module<Sieges>().IsAttacked(planet));
            Assert.Equal(ArmyState.Back, Assert.Single(raider.Get<Hangar>().Fleets).State);
        });
        AssertTip(Say.AttacksCalledOff, raider.Info.short_guild_info.guild_name);
    }

    [Fact]
    public void Nobody_signs_an_agreement_in_the_middle_of_a_battle_that_it_forbids()
    {
        FoundOwn();
        var (raider, offer) = MeetRaider();
        // Moves on in steps of 5 and fails after an hour of the server's time, so a raid without a
        // battle can't keep the loop running.
        for (var waited = 0; !raider.Get<Hangar>().Fleets.Exists(fleet => fleet.State == ArmyState.Battle); waited += 5)
        {
            Assert.True(waited < Calendar.Hour);
            Driver.Server.Advance(5);
        }

        OnServer(player => Assert.Equal(Say.NotDuringBattle, Assert.Throws<Refusal>(() => Sign(player, offer)).Text));
    }

    [Fact]
    public void A_battle_with_others_holds_up_no_agreement_and_is_no_way_around_it()
    {
        FoundOwn();
        var (raider, offer) = MeetRaider();
        OnServer((world, player) =>
        {
            var raid = world.Module<StarSystems>().Things.Single(thing => thing.OwnerId == raider.Id && MapItemSort.IsFleet(thing.Sort));
            var hunter = world.Commanders.First(one => !MapBattles.AreAllies(one, raider) && one.Get<Hangar>().Fleets.Count == 0);
            var hunt = world.Module<Marches>().ThingOf(hunter, world.Module<Fleets>().SendOut(hunter, Fleets.Strongest(hunter)), raid);
            // The raid now fights a third commander, not the player. Signing must still succeed,
            // unlike in the test before, where the battle is one that the agreement forbids.
            Assert.True(world.Module<MapBattles>().Attack(hunt, raid));
            Sign(player, offer);
        });
        for (var waited = 0; raider.Get<Hangar>().Fleets.Count > 0; waited += 5)
        {
            Assert.True(waited < Calendar.Hour);
            // Looked at in each step until the raider's fleet is home, since a battle at the city
            // could begin and be over again before the end.
            OnServer((world, player) => Assert.Equal(0, world.Module<StarSystems>().CityOf(player)!.BattleId));
            Driver.Server.Advance(5);
        }
    }

    [Fact]
    public void Nobody_accepts_an_own_offer()
    {
        FoundOwn();
        OnServer((world, player) =>
        {
            var leagues = world.Module<Leagues>();
            var offer = leagues.Offer(leagues.Require(player), leagues.All[0], [1]);
            Assert.Throws<Refusal>(() => world.Module<LeagueAgreements>()
                .Handle(player, new send_guild_agreement_answer { id = offer.Id, is_ok = true }));
        });
    }

    [Fact]
    public void A_plain_member_only_reads()
    {
        JoinOthers();
        Driver.OpenWindow<LeagueAgreementWin>();
        Click($"{Centre}/invitationBt");
        Assert.False(Driver.Get($"{Window}/invitationBox").Active);

        // The order goes straight to the handler, past the dimmed button, so the server has to
        // refuse it by itself.
        OnServer((world, player) => Assert.Throws<Refusal>(() => world.Module<LeagueAgreements>().Handle(
            player, new send_guild_agreement_invitation { guild_id = world.Module<Leagues>().All[0].Id, agreement_id_list = [1] })));
    }

    /// <summary>
    /// Answers through the handler for the client's message. A refusal comes out as an exception,
    /// which the tests catch by its type and text.
    /// </summary>
    private static void Sign(Player player, Agreement offer) => player.World.Module<LeagueAgreements>()
        .Handle(player, new send_guild_agreement_answer { id = offer.Id, is_ok = true });

    /// <summary>The city itself is still in the starter system.</summary>
    private static void MoveCity(Player player, int area)
    {
        // Set before Resettle, which then moves the city away from system 1. The argument area is
        // evaluated earlier, so a call with the player's own my_area_id still leads to the system
        // that stood there before.
        player.Info.my_area_id = 1;
        player.World.Module<Cities>().Resettle(player, area);
    }

    /// <summary>He is on his way to the player's city, and his league offers peace.</summary>
    private (Player Raider, Agreement Offer) MeetRaider() => OnServer(player =>
    {
        const int GateToPlanet = 3;
        var leagues = player.World.Module<Leagues>();
        var rival = leagues.HolderOf(MapItemSort.StarGate, GateToPlanet)!;

        MoveCity(player, player.Info.my_area_id);
        // Tries the members in turn; First stops at the one whose attack is not refused, so just
        // one raid sets out. Without any such member it throws.
        var raider = leagues.MembersOf(rival).First(member => player.World.Try(
            () => Raiders.Attack(member, player.World.Module<StarSystems>().CityOf(player)!)));
        return (raider, leagues.Offer(rival, leagues.Require(player), [LeagueAgreements.SpareCities, LeagueAgreements.SparePlanets]));
    });
}
