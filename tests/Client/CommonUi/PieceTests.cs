/*
 * Checks the building blocks of windows in a running game: a list that is filled again and again,
 * a counter that is held, a countdown, a poll that limits how often it asks, and the state that a
 * game leaves behind. The tests either build a piece on bare nodes under the main node or use the
 * one in the bag, then let time run and compare what is chosen, shown or counted.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Lists, counters and countdowns, which most windows are made of.</summary>
public sealed class PieceTests : IDisposable
{
    private const int MetalPack = 54;

    private readonly GameDriver driver = GameDriver.InGame();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void A_refilled_list_keeps_its_place_its_chosen_item_and_a_press_and_says_when_it_is_empty()
    {
        var view = new Node("view", GameDriver.Main.Node).Add<ScrollView>();
        var grid = new Node("list", view.Node).Add<Grid>();
        view.Size = new(400, 300);
        grid.Width = 200;
        grid.Empty = "Nothing here";
        var list = grid.Node.Add<Grid<ItemGoods>>();
        var shown = 0;
        // Notes the item of the last choice the list has reported, so a check of shown also proves
        // that the list told of it.
        list.Changed = row => shown = row.goodsVo._goodsId;
        // The last argument gives each row its key. By it the list recognises an item after a
        // refill, even when it has moved to another row.
        void Fill(IEnumerable<int> ids) => list.Fill(ids, (row, id) => row.initData(IncClass.getGoodsVo(GoodsSort.Item, id)), id => id);

        Fill(Enumerable.Range(1, 20));
        list.Choose(row => row.goodsVo._goodsId == 12);
        driver.Run(1);
        var place = view.Node.Position;
        Assert.True(view.Covers(list.Chosen!.Node.WorldPosition));

        // Item 1 is gone, so all rows move up by one. Neither the choice nor the scrolled place
        // may follow them.
        Fill(Enumerable.Range(2, 19));
        driver.Run(1);
        Assert.Equal((12, place), (shown, view.Node.Position));

        // Now the chosen item itself is gone, and the next one, 13, takes its place.
        Fill(Enumerable.Range(2, 19).Except([12]));
        Assert.Equal(13, shown);
        Assert.DoesNotContain("Nothing here", driver.Texts());

        driver.Run(0.5);
        var pressed = list.Rows.First(row => row != list.Chosen && view.Covers(row.Node.WorldPosition));
        var (point, item) = (pressed.Node.WorldPosition, pressed.goodsVo._goodsId);
        driver.PointerDown(point);
        // Refilled between press and release, so another item may lie under the pointer by then.
        // The choice must go to the item that was pressed.
        Fill(Enumerable.Range(3, 18));
        driver.Frame();
        driver.PointerUp(point);
        Assert.Equal(item, shown);

        // One whose rows have just moved takes none: it was meant for what lay there before.
        driver.Run(0.5);
        Fill(Enumerable.Range(4, 17));
        driver.ClickAt(list.Rows.First(row => row != list.Chosen && view.Covers(row.Node.WorldPosition)).Node.WorldPosition);
        Assert.Equal(item, list.Chosen!.goodsVo._goodsId);

        // A list that comes again without a change takes clicks at once.
        driver.Run(0.5);
        Fill(Enumerable.Range(4, 17));
        var other = list.Rows.First(row => row != list.Chosen && view.Covers(row.Node.WorldPosition));
        driver.ClickAt(other.Node.WorldPosition);
        Assert.Same(other, list.Chosen);

        // At its end all rows move down when one goes.
        list.Choose(row => row.goodsVo._goodsId == 20);
        driver.Run(0.5);
        Fill(Enumerable.Range(4, 16));
        // With 20 gone the choice falls to 19, now the last row. The click lands on 18 and must be
        // refused, as the rows have just moved.
        driver.ClickAt(list.Rows[^2].Node.WorldPosition);
        Assert.Equal(19, list.Chosen!.goodsVo._goodsId);

        // Of two of the same, the second stays chosen.
        Fill([7, 7]);
        var twin = list.Rows[1];
        list.Choose(row => row == twin);
        Fill([6, 7, 7]);
        Assert.Same(list.Rows[2], list.Chosen);

        Fill([]);
        Assert.Null(list.Chosen);
        Assert.Contains("Nothing here", driver.Texts());
    }

    [Fact]
    public void A_held_counter_runs_to_its_limit_and_then_steps_by_one_again()
    {
        const string Box = "Main/BagWin/AnchorCenter/goodsInfoBox/moreUseBox";
        driver.Server.Do(world => world.Players.Single(player => player.Id == Common.userId).Give(GoodsSort.Item, MetalPack, 200));
        driver.Run(0.1);
        driver.OpenWindow<BagWin>();

        // Six seconds are enough to reach all 200. The click after it must take off one, giving
        // 199, and not go on at the speed of the hold.
        driver.Hold($"{Box}/addBt", 6);
        driver.Click($"{Box}/reduceBt");
        driver.Run(1);
        Assert.Equal("199/200", driver.Text($"{Box}/useNum"));
    }

    [Fact]
    public void A_countdown_tells_the_hours_fills_its_bar_and_ends_once()
    {
        var countdown = new Node("timeLab", GameDriver.Main.Node).Add<Countdown>();
        var ends = 0;
        countdown.Bar = new Node("bar", GameDriver.Main.Node).Add<ProgressBar>();
        countdown.Ended = () => ends++;

        // 90,000 seconds are 25 hours, which are not turned into a day and an hour.
        countdown.For(90_000);
        Assert.Equal("25:00:00", countdown.Node.Get<Label>()!.Text);

        // Three of four seconds are left, so one quarter has passed and the bar stands at 0.25. It
        // fills up as time goes by.
        countdown.For(3, total: 4);
        Assert.Equal(0.25f, countdown.Bar.Value);
        driver.Run(6);
        Assert.Equal((1f, 1), (countdown.Bar.Value, ends));
    }

    [Fact]
    public void A_poll_keeps_its_pause_however_often_it_is_urged()
    {
        var asked = 0;
        var poll = new Poll(GameDriver.Main, () => asked++, pause: 3);

        poll.Now();
        // Seven rounds of 1.05 seconds make 7.35. With a pause of 3 there is room to ask at about
        // 0, 3 and 6 seconds, three times in all, though it is urged twice in every round.
        for (var second = 0; second < 7; second++)
        {
            poll.Again();
            poll.After(1);
            driver.Run(1.05);
        }

        Assert.Equal(3, asked);
    }

    [Fact]
    public void A_game_leaves_nothing_to_the_next()
    {
        Common.battleId = 7;
        Common.newHeroList.Add(new());
        // Disposed here to see what remains. The class disposes it once more after the test, so a
        // second call has to be harmless.
        driver.Dispose();
        Assert.Equal((0, 0), (Common.battleId, Common.newHeroList.Count));
    }
}
