/*
 * Checks two kinds of ship card by filling them with one made-up ship and reading which of their
 * parts are shown. Make puts a card straight onto the main node, so no window has to be opened,
 * and Seen turns its visible parts into a text to compare.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>The cards of ships that many windows share.</summary>
public sealed class ShipCardTests : Errand
{
    private readonly rig_config design = rig_config.GetList().First(row => row.Rank == 3);

    public ShipCardTests() => Driver = GameDriver.InGame();

    /// <summary>
    /// Builds a new record at each use, so cards do not share one.
    /// </summary>
    private proto_rig_info Ship => new() { rig_id = design.Id, rig_rank = 3, power = 900 };

    /// <summary>
    /// The two cards open up at different levels: at level 2 the small one shows ship, power and
    /// stars while the large one is still empty.
    /// </summary>
    [Theory]
    [InlineData(0, "", "")]
    [InlineData(1, "", "ship")]
    [InlineData(2, "", "ship battlePoint star")]
    [InlineData(3, "ship battlePoint star heroShipHp", "ship battlePoint star")]
    public void A_card_shows_only_what_the_scout_has_seen(int spyLv, string onLarge, string onSmall)
    {
        var (large, small) = (Make<ItemRigHero>(), Make<ItemRigs>());
        large.initData(Ship);
        large.setSpy(spyLv);
        small.initData(Ship);
        small.showHideInfo(spyLv);
        Assert.Equal(onLarge, Seen(large.Node, large.heroRig.PictureName));
        Assert.Equal(onSmall, Seen(small.Node, small.Node.Find<Sprite>("rigImg")!.PictureName));
    }

    [Fact]
    public void Parts_that_a_window_has_deleted_stay_away_when_the_card_is_filled_again()
    {
        var card = Make<ItemRigHero>();
        card.deleteAllOhterState();
        Driver.Run(0.1);
        card.clearData();
        // This hero is out and has a picture, yet only the ship and its stars may appear, as the
        // other parts were deleted.
        card.initData(new proto_hero_info { hero_pic = "Hero_1", state = HeroState.Out, user_rig_id = 1, user_rig_info = Ship });
        Driver.Run(0.1);
        Assert.Equal(["heroRigBg", "heroRig", "star"], card.Node.Children.Where(part => part.IsShown).Select(part => part.Name));
    }

    private T Make<T>()
        where T : Component, new() => Driver.Stage.Layouts.Create<T>(GameDriver.Main.Node);

    /// <summary>
    /// Names the shown parts in a fixed order, with ship in front if the picture is that of the
    /// design. A hidden or missing part is left out.
    /// </summary>
    private string Seen(Node card, string picture)
    {
        string[] parts = ["battlePoint", "star", "heroShipHp"];
        var shown = parts.Where(part => card.Find(part) is { Active: true });
        return string.Join(' ', picture == design.RigPic ? shown.Prepend("ship") : shown);
    }
}
