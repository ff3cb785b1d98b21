/*
 * Checks how a prize is presented: the card of a new ship with its picture and title, and the
 * sound that goes with gains. Each test makes its own game, because the second needs a stage with
 * sound.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What a player sees and hears when he has won something.</summary>
public sealed class PrizeTests
{
    [Theory]
    [InlineData("Ox")]
    [InlineData("The Last Lantern of Dawnreach")]
    public void What_was_won_arrives_and_stands_between_two_lines_under_its_name(string name)
    {
        using var driver = GameDriver.InGame();
        IncClass.showNewItemWin(name, "BigRig_5_1_1", RigType.Battleship);
        var ship = driver.Get("Main/NewItemWin/rigBigImg");
        // Early enough to catch the picture while it still fades in and grows.
        driver.Run(0.1);
        Assert.True(ship.Alpha < 1 && ship.Scale.X < 1);

        driver.Run(1);
        Assert.Equal((1, 1), (ship.Alpha, ship.Scale.X));
        var word = driver.Get("Main/NewItemWin/rigName");
        // The text is measured unscaled, so the scale of the node is applied before halving.
        var half = word.Get<Label>()!.TextSize.X * word.Scale.X / 2;
        foreach (var (line, side) in ((string, int)[])[("lineLeft", -1), ("lineRight", 1)])
        {
            var sprite = driver.Get($"Main/NewItemWin/titleBox/{line}").Get<Sprite>()!;
            // The side turns both lines into the same sum. A line centred 150 away and 60 wide
            // ends at 120; with a word of half width 100 the gap is 20, within 8 to 60.
            var inner = (side * (sprite.Node.WorldPosition.X - word.WorldPosition.X)) - (sprite.Width / 2);
            Assert.InRange(inner - half, 8, 60);
        }
    }

    [Fact]
    public void Gains_that_come_together_play_one_jingle_and_later_ones_play_it_again()
    {
        using var driver = GameDriver.InGame(Game.MakeStage(new Desktop(), hasSound: true));
        driver.OpenCity();
        var jingles = 0;
        driver.Stage.Sounds.Asked += sound => jingles += sound == SoundName.GetItemSound ? 1 : 0;
        Claim();
        Assert.Equal(1, jingles);

        driver.Run(1);
        Claim();
        Assert.Equal(2, jingles);

        void Claim()
        {
            // Nine gains join the waiting list at once, and the wait ends when it is empty. The
            // count may rise by one only, not by nine.
            for (var item = 1; item <= 9; item++)
            {
                GameDriver.Main.getGoodsMovieList.Add(IncClass.getGoodsVo(GoodsSort.Item, item));
            }

            driver.WaitUntil(() => GameDriver.Main.getGoodsMovieList.Count == 0, "the gains");
        }
    }
}
