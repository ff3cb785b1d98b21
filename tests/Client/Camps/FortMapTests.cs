/*
 * Checks that the signs of neighbouring forts do not overlap when the forts show as much as they
 * can. The test fills the forts with a long league name, a tag and a time, measures the signs with
 * AreaOf and compares those of different forts. LowestOfArcs gives the height below which the tag
 * has to stay.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class FortMapTests : IDisposable
{
    private readonly GameDriver driver = GameDriver.InPlayground();

    public void Dispose() => driver.Dispose();

    [Theory]
    [InlineData(WinName.BaseBattleWin)]
    [InlineData(WinName.LeagueBaseWin)]
    public void Names_numbers_and_times_of_neighbouring_forts_keep_apart(string window)
    {
        driver.OpenWindow(window);
        driver.Run(1);
        var forts = driver.Get($"Main/{window}").AllBelow<ItemBaseBattlePositionList>().ToList();
        foreach (var fort in forts)
        {
            var holder = new League { Name = "Brotherhood of the Rim", CodeName = "BOTR", Icon = 1 }.Card();
            // Any number but NobodysLeague, so that the fort counts as held.
            holder.guild_id = guild_config.NobodysLeague + 1;
            fort.initData(
                new() { id = fort._id, short_guild_info = holder, open_last_time = 30, user_id_list = [Common.userId] }, "Fort_1_", true);
        }

        driver.Run(0.2);
        // An empty label has no width and would overlap nothing, so the check below would prove
        // little.
        Assert.All(forts, fort => Assert.NotEmpty(fort.Node.Find<Label>("leagueNameLab")!.Text));
        var signs = forts.SelectMany(fort => new[] { "nameLab", "tagImg", "leagueImg", "startTipImg", "battleTipImg", "battleTime" }
            .Select(name => (Fort: fort, Name: name, Area: AreaOf(fort.Node.Find(name)!)))).ToList();
        // The smaller number comes first, so a pair of forts is compared once and signs of the
        // same fort may touch.
        var touching = from one in signs
                       from other in signs
                       where one.Fort._id < other.Fort._id && one.Area.IntersectsWith(other.Area)
                       select $"{one.Name} of {one.Fort._id} and {other.Name} of {other.Fort._id}";
        Assert.Empty(touching);

        // The middle one is so large that its name lies on it.
        Assert.All(forts.Skip(1), fort => Assert.True(AreaOf(fort.Node.Find("tagImg")!).Bottom <= LowestOfArcs(fort), fort.Node.Name));
    }

    /// <summary>Of the mark of a target. Its picture is a little larger.</summary>
    private static float LowestOfArcs(ItemBaseBattlePositionList fort) =>
        AreaOf(fort.Node.Find("targetImg")!) is var mark ? mark.Top + (mark.Height * 0.1f) : 0;

    /// <summary>Of a text, what is written.</summary>
    private static System.Drawing.RectangleF AreaOf(Node node)
    {
        var widget = node.Get<Widget>()!;
        var size = widget is Label label ? label.TextSize : widget.Size;
        // The time is placed by its left edge, so half its width is added to reach the middle.
        var middle = node.WorldPosition + (node.Name == "battleTime" ? new(size.X / 2, 0) : Vector2.Zero);
        // World Y grows upwards, so Top is the lower edge here and Bottom the upper one. A mark 50
        // high around Y 100 has Top 75, and LowestOfArcs makes that 80.
        return new(middle.X - (size.X / 2), middle.Y - (size.Y / 2), size.X, size.Y);
    }
}
