/*
 * Checks that unfinished business with the captains outlasts a restart: a roll not yet kept, a
 * locked line, the offers, the spent free refresh and a friendship. Each test stocks the player
 * through OnServer, clicks its way to a state, notes what the client shows, calls Restart and
 * compares after walking the same way again. OpenRetraining and OpenOffers make that way
 * repeatable.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What a player of the ordinary world has begun with the captains is there again after a restart.</summary>
public sealed class CaptainRestartTests() : FleetErrand(WinName.HeroWin)
{
    private const string Wash = "AnchorCenter/washPanel", Offers = "Main/EmployHeroWin/AnchorCenter",
    Famous = "Main/GeneralWin/AnchorCenter";
    private const int Siloo = 19, Notes = 61, Tea = 31;

    [Fact]
    public void Lines_locks_and_a_roll_that_was_not_kept()
    {
        OnServer(me =>
        {
            me.Give(GoodsSort.Hero, Siloo, 1);
            // The first roll costs one note and the second two, because a line is locked by then,
            // so three are just enough.
            me.Give(GoodsSort.Item, Notes, 3);
        });
        OpenRetraining();
        // The first roll is kept so that there is a line to lock; the second, further down, is
        // left unsaved on purpose.
        Click($"{Wash}/doWashBt", $"{Wash}/saveBt", $"{Wash}/washBox1/lockBt");
        var kept = Text($"{Wash}/washBox2/oldNumLab");
        Click($"{Wash}/doWashBt");
        var before = Driver.Texts($"Main/HeroWin/{Wash}").ToList();

        Restart();
        OpenRetraining();
        Assert.Equal(before, Driver.Texts($"Main/HeroWin/{Wash}"));
        Assert.Equal(
            (kept, "Lock1"), (Text($"{Wash}/washBox2/oldNumLab"), Driver.Get<Button>($"Main/HeroWin/{Wash}/washBox1/lockBt").PictureName));
    }

    [Fact]
    public void Offers_the_wait_for_a_free_refresh_and_a_friendship()
    {
        OnServer(me =>
        {
            me.World.Module<FamousCaptains>().FillPlayground(me);
            me.Give(GoodsSort.Item, Tea, 1);
        });
        OpenOffers($"{Offers}/freeRefreshBt", $"{Offers}/generalBox/lookBt", $"{Famous}/gift1/sendGiftBt");
        var before = Offered();

        Restart();
        // Only the look at the famous captain is repeated, since another refresh or gift would
        // change what is compared.
        OpenOffers($"{Offers}/generalBox/lookBt");
        Assert.Equal(before, Offered());
        Assert.Equal(("7/100", false), (Driver.Text($"{Famous}/friendlyNum"), Driver.Get($"{Offers}/freeRefreshBt").Active));
    }

    private List<(long, int)> Offered() =>
        [.. Driver.Get(Offers).AllBelow<ItemEmployHero>().Select(box => (box.dataVo!.user_hero_id, box.dataVo.hero_captain))];

    private void OpenRetraining()
    {
        Driver.OpenWindow<HeroWin>();
        Driver.Run(0.4);
        Driver.Click(HeroWin.Instance!.heroItemVos.Single(row => row.dataVo.hero_id == Siloo).Node);
        Click("AnchorCenter/infoBox/washBt");
    }

    private void OpenOffers(params string[] clicks)
    {
        Driver.OpenWindow<EmployHeroWin>();
        Driver.Run(0.4);
        // Each click gets its pause because it may open the window in which the next path lies.
        foreach (var path in clicks)
        {
            Driver.Click(path);
            Driver.Run(0.4);
        }
    }
}
