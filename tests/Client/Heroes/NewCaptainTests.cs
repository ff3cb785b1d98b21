/*
 * Runs the server's modules directly, without any window, to check that captains are not handed
 * out twice. One test gives the same offer for Thora three times; the other buys one famous
 * visitor after another and expects a different one to follow. Both work inside probe.Server.Do on
 * the only player of the world.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>There is one of each captain, whichever way he comes.</summary>
public sealed class NewCaptainTests
{
    private const int Thora = 24;

    [Fact]
    public async Task Who_serves_already_sends_a_colleague_of_the_same_rank_whom_the_offer_shows()
    {
        using var probe = await FleetTests.Entered();
        probe.Server.Do(world =>
        {
            var (me, offer) = (world.Players.Single(), new Bundle(new Drop(GoodsSort.Hero, Thora, 1)));
            // The first round brings Thora; in the next two Thora already serves, so somebody else
            // of the same rank must come.
            foreach (var isNew in new[] { true, false, false })
            {
                // Asked before Give, since the offer has to name the very captain who then arrives
                // as the last in the list.
                var shown = offer.Records(me).Single();
                offer.Give(me);
                var captain = me.Get<Hangar>().Captains[^1];
                Assert.Equal((shown.goods_id, shown.hero_info!.hero_id), (captain.HeroId, captain.HeroId));
                Assert.Equal(isNew, captain.HeroId == Thora);
                Assert.Equal(hero_config.GetObj(Thora).Rank, hero_config.GetObj(captain.HeroId).Rank);
            }

            Assert.Distinct(me.Get<Hangar>().Captains.Select(captain => captain.HeroId));
        });
    }

    [Fact]
    public async Task A_famous_visitor_who_is_bought_makes_room_for_the_next_who_comes_soon()
    {
        using var probe = await FleetTests.Entered();
        probe.Server.Do(world =>
        {
            var (me, recruiting) = (world.Players.Single(), world.Module<Recruiting>());
            world.Module<FamousCaptains>().Handle(me, new send_get_hero_famous_list());
            int Visitor() => recruiting.Handle(me, new send_hero_root_list()).hero_famous_id;
            me.Info.money = 100_000;
            // Stops while one legendary captain is still to be had, because after the last nobody
            // could follow: with four in the table it runs three times.
            for (var visitors = hero_config.GetList().Count(row => row.Rank == CaptainRules.Legendary); visitors > 1; visitors--)
            {
                var last = Visitor();
                new Bundle(new Drop(GoodsSort.Hero, last, 1)).Give(me);
                Assert.Equal(0, Visitor());
                // The next visitor may take up to three refreshes to come. Visitor is asked before
                // each one, so the loop ends as soon as somebody is there.
                for (var refreshes = 0; refreshes < 3 && Visitor() == 0; refreshes++)
                {
                    recruiting.Handle(me, new send_update_hero_root());
                }

                Assert.False(Visitor() is 0 || Visitor() == last);
            }
        });
    }
}
