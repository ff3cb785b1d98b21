/*
 * Tests the laboratory's tree of battle sciences through its window and through direct requests.
 * Research clicks a science and raises it, AssertRefused sends the request past the window to see
 * the server's refusal, and InBattle gives the figures that show whether a science counts. Points
 * spent add up over the steps of a test, so their order matters.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Spending the points of the laboratory, and getting them back.</summary>
public sealed class BattleScienceTests() : FleetErrand(WinName.BattleScienceWin)
{
    private const int HotBarrels = 101, SteadyHands = 102, QuickCrews = 103, LongSight = 104, DoublePlating = 201, Hulls = 605;
    private const string Tree = "Center/scienceBox/movePanel", Box = "Center/scienceUpBox", Points = "BottomRight/battleScienceNum";

    [Fact]
    public void Sciences_open_along_the_lines_and_count_in_battle_until_the_points_run_out()
    {
        var before = InBattle()[0].Stats;
        Open();
        // Zero levels only selects the science, so that the box shows why it is locked.
        Research(SteadyHands, 0);
        Assert.Equal(("Needs Hot barrels Lv.3", false), (Text($"{Box}/unlockTips"), IsShown($"{Box}/scienceLvUpBt")));
        AssertRefused(SteadyHands, Say.ScienceBeforeItFirst);

        // One of the two sciences before it is enough.
        Research(HotBarrels, 3);
        Research(QuickCrews, 5);
        Research(LongSight, 1);
        // 3 + 5 + 1 = 9 points are spent, which leaves 6 of 15.
        Assert.Equal(("6/15", "Range +1%", "Range +2%"), (Text(Points), Text($"{Box}/qualityNowLab"), Text($"{Box}/qualityNextLab")));
        Assert.Equal(["Line1", "Line0", "Line1"],
            new[] { "104_103", "104_102", "101_1" }.Select(line => Driver.Get<Sprite>($"Main/BattleScienceWin/{Tree}/{line}").PictureName));

        // Takes the last six points, so the button gives way to the notice.
        Research(DoublePlating, 6);
        Assert.Equal((true, false), (IsShown($"{Box}/noScienceTips"), IsShown($"{Box}/scienceLvUpBt")));
        AssertRefused(DoublePlating, Say.AllSciencePointsSpent);

        Restart();
        var after = InBattle()[0].Stats;
        Assert.True(after.Attack > before.Attack && after.Hull > before.Hull);
        Assert.True(after.Weapons[0].CoolTime < before.Weapons[0].CoolTime && after.Weapons[0].Range > before.Weapons[0].Range);
    }

    [Fact]
    public void A_reset_costs_crystals_gives_every_point_back_and_leaves_the_other_tree_alone()
    {
        const int Price = BattleSciences.TopLevel * BattleSciences.CrystalsPerPoint;
        OnServer(me =>
        {
            // One crystal too few, so that the first reset must fail.
            me.Info.money = Price - 1;
            me.Get<Research>().Levels = new() { [HotBarrels] = BattleSciences.TopLevel, [Hulls] = 2 };
        });
        var before = InBattle()[0].Stats;
        Open();
        Research(HotBarrels, 0);
        Assert.True(IsShown($"{Box}/fullLevel"));
        AssertRefused(HotBarrels, Say.CoreAtTop);

        Net.send(new send_reset_science());
        Driver.Run(0.2);
        // The top level took 10 of the 15 points; the two levels of Hulls took none.
        Assert.Equal((IncClass.Inter(Say.CrystalsShort), "5/15"), (Tip, Text(Points)));

        OnServer(me => me.Info.money = Price);
        Click("BottomRight/refreshBt");
        Confirm();
        Assert.Equal(("15/15", 0, IncClass.Inter(Say.None)), (Text(Points), Common.userVo.money, Text($"{Box}/qualityNowLab")));
        var after = InBattle()[0].Stats;
        // Hulls still stands at level 2, so only the attack falls back.
        Assert.True(after.Attack < before.Attack && after.Hull == before.Hull);
    }

    [Fact]
    public void Points_from_rewards_count_and_news_of_the_other_tree_cost_none()
    {
        OnServer(me => me.Give(GoodsSort.BattleScience, 0, 2));
        Open();
        // The news puts a science of the other tree at the position numbered like Hot barrels.
        // Neither its level 4 nor its cost of 4 may show here: 15 + 2 points stay free.
        OnServer(me =>
            me.Push(new recv_science_ref { science_list = [new() { science_id = Hulls, position = HotBarrels, lv = 4, use_ys_sp = 4 }] }));
        Assert.Equal(("17/17", "0/10"), (Text(Points), Text($"{Tree}/science{HotBarrels}/scienceLv")));
    }

    private void Open() => OpenAt(BuildId.Science, "battleScienceBt");

    private void Research(int science, int levels) =>
        Click([$"{Tree}/science{science}/scienceBt", .. Enumerable.Repeat($"{Box}/scienceLvUpBt", levels)]);

    private void AssertRefused(short science, int text)
    {
        Net.send(new send_science_up_science { science_id = science });
        Driver.Run(0.2);
        Assert.Equal(IncClass.Inter(text), Tip);
    }
}
