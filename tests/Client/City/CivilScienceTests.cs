/*
 * Drives the science window through the client and checks the outcome on both sides: labels and
 * currency as the player sees them, building records and battle stats as the server computes them.
 * Tests set up the commander with OnServer, open the window with OpenAt and press buttons with
 * Click, whose paths build on the Level, Lock and UseParticles constants. Built asks the server
 * for a building's record, and Choose switches the window to another science. Requests that the
 * buttons would not send go straight through Net.send.
 */
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Researching the sciences of the city, and what they then do.</summary>
public sealed class CivilScienceTests() : FleetErrand(WinName.ScienceCivilizedWin)
{
    /// <summary>
    /// The ids serve twice, as the science_id of a science and as the id of the material that
    /// advances it: Weapons is given as goods in one test and sent as goods_id in another.
    /// </summary>
    private const short Building = 601, Mining = 602, Particles = 603, Weapons = 604;
    private const string Level = "scienceInfoBox/upgradeBox", Lock = "scienceInfoBox/lockBox", UseParticles = "upgradeBox/resBox/useBt";

    [Fact]
    public void Particles_and_notes_raise_sciences_which_open_the_next_and_speed_up_the_city()
    {
        OnServer(me =>
        {
            me.Info.particle = 5000;
            me.Info.money = 30;
        });
        // Read before any research as the baseline for the last comparisons; the tuple holds plain
        // numbers, so later levels cannot change them.
        var (seconds, output) = (Built(BuildId.Metal).next_need_time, Built(BuildId.Metal).eff_num1);
        OpenAt(BuildId.Science, "scienceBt");
        Click($"{Level}/upgradeBt", UseParticles);
        Assert.Equal(("Experience 55/100", "9/10"), (Text("upgradeBox/scienceExpNumLab"), Text($"{UseParticles}/timesNumLab")));
        // One use has cost 500 of the 5,000 particles, so 200 more make the 4,700 that the open
        // box must show without being reopened.
        OnServer(me => me.Give(GoodsSort.Particle, 0, 200));
        Assert.Contains("4,700", Text("upgradeBox/resBox/haveLab"));

        // The first use brought 55 experience, so after the restart one more is needed to pass 100
        // before lvUpBt can work. That use takes 4,700 to 4,200.
        Restart();
        OpenAt(BuildId.Science, "scienceBt");
        Click($"{Level}/upgradeBt", UseParticles, $"{Level}/lvUpBt");
        Assert.Equal(("Buildings rise 2% faster", 4200), (Text("scienceInfoBox/infoLab"), Common.userVo.particle));

        Choose(Mining);
        Click($"{Lock}/unlockBt", $"{Level}/upgradeBt", "upgradeBox/itemBox2/buyBt");
        // The button is searched for below Main because its window is not named here; Last picks
        // the hindmost one shown in tree order if several windows have a confirmBt.
        Driver.Click(Driver.Get("Main").AllBelow<Engine.Button>().Last(button => button.Node is { Name: "confirmBt", IsShown: true }).Node);
        Driver.Run(0.5);
        Click($"{Level}/lvUpBt");
        Assert.Equal(0, Common.userVo.money);
        Assert.True(Built(BuildId.Metal).next_need_time < seconds);
        // Mining at its first level gives 3% more; the tolerance of 1.0 leaves room for a rounded
        // output.
        Assert.Equal(output * 1.03, Built(BuildId.Metal).eff_num1, 1.0);

        Choose(Particles);
        Assert.Contains("(1/2)", Text($"{Lock}/lockInfoLab"));
    }

    [Fact]
    public void Particles_go_to_the_science_that_is_open_although_another_advances_meanwhile()
    {
        OnServer(me => me.Info.particle = 5000);
        OpenAt(BuildId.Science, "scienceBt");
        Click($"{Level}/upgradeBt");
        // The wins must arrive between opening the box and using the particles: they advance
        // weapons while the building science is on show. 55 experience, the gain of a single use,
        // proves that the particles went to the open one.
        OnServer(me => me.Did(TaskSort.Win, MapItemSort.NPC, 99));
        Click(UseParticles);
        Assert.Equal("Experience 55/100", Text("upgradeBox/scienceExpNumLab"));
    }

    [Fact]
    public void Who_uses_the_last_notes_buys_the_next_only_on_purpose()
    {
        OnServer(me =>
        {
            me.Info.money = 100;
            me.Get<Research>().Levels[Building] = 9;
            me.Give(GoodsSort.Material, GoodsIdEum.ScienceUpCommon, 1);
        });
        OpenAt(BuildId.Science, "scienceBt");
        // The key ends with the user id, so the preference holds for this player; it is set before
        // the click so that no question comes between useBt and the note.
        Driver.Stage.Preferences.Set(PrefsName.IsNoTipScienceUseCommonItem_ + Common.userId, 1);
        Click($"{Level}/upgradeBt", "upgradeBox/itemBox2/useBt");
        // The pointer has not moved since useBt, so this click hits whatever now stands in its
        // place. It follows the last note directly and must not buy: the money is still 100.
        Driver.ClickAt(Driver.Stage.Input.Position);
        Driver.Run(0.6);
        Assert.Equal(100, Common.userVo.money);
        List<int> left = [];
        for (var time = 0; time < 3; time++)
        {
            // After the pause of 0.6 seconds the same spot does buy, at 30 crystals a click: 100
            // falls to 70, 40 and 10.
            Driver.ClickAt(Driver.Stage.Input.Position);
            Driver.Run(0.6);
            left.Add(Common.userVo.money);
        }

        Assert.Equal([70, 40, 10], left);
    }

    [Fact]
    public void Victories_and_notes_advance_weapons_and_ships_hit_harder()
    {
        var before = InBattle()[0].Stats.Attack;
        OnServer(me =>
        {
            me.Did(TaskSort.Win, MapItemSort.NPC, 99);
            me.Give(GoodsSort.Material, Weapons, 3);
        });
        OpenAt(BuildId.Science, "scienceBt");
        Click("typeBox/chooseTypeBt2");
        // Experience is not cut off at the need: 165 stands against 100, so the first lvUpBt in
        // the loop works without a note.
        Assert.Equal("Experience 165/100", Text($"{Level}/barImg/expLab"));
        // Runs twice, raising the level and then using a note, so the second raise has the first
        // note's experience behind it. Two of the three notes are spent.
        for (var level = 1; level < 3; level++)
        {
            Click($"{Level}/lvUpBt", $"{Level}/upgradeBt", "upgradeBox/itemBox1/useBt");
        }

        Assert.True(InBattle()[0].Stats.Attack > before);
    }

    /// <summary>
    /// The rows in order: a science still locked, particles (material 0) in a number other than
    /// ParticlesPerUse, the material of another science, a negative count, the right material with
    /// none in stock, and an id that is no civil science.
    /// </summary>
    [Theory]
    [InlineData(Mining, 0, CivilSciences.ParticlesPerUse, Say.UnlockScienceFirst)]
    [InlineData(Building, 0, 1, Say.WrongInput)]
    [InlineData(Building, Weapons, 1, Say.WrongInput)]
    [InlineData(Building, Building, -1, Say.WrongInput)]
    [InlineData(Building, Building, 1, Say.NotEnoughMaterials)]
    [InlineData(101, 0, CivilSciences.ParticlesPerUse, Say.TargetGone)]
    public void A_refused_use_shows_its_reason(short science, short material, int count, int text)
    {
        OpenAt(BuildId.Science, "scienceBt");
        // Sent past the window, so that the server's own checks are what refuses it; the unchanged
        // 0/100 shows that nothing was credited.
        Net.send(new send_science_use_mar { science_id = science, goods_id = material, num = count });
        Driver.Run(0.3);
        Assert.Equal((IncClass.Inter(text), "Experience 0/100"), (Tip, Text($"{Level}/barImg/expLab")));
    }

    private proto_build_info Built(short id)
    {
        // Filled inside the lambda, so this relies on OnServer having run it by the time it
        // returns.
        proto_build_info record = null!;
        OnServer(me => record = me.World.Module<Buildings>().Handle(me, new send_build_ref { user_build_id = id }).build_list[0]);
        return record;
    }

    private void Choose(short science)
    {
        Driver.Click(Rows<ItemScienceCivilizedWinScienceList>().Single(row => row.Science.dataVo.science_id == science).Node);
        Driver.Run(0.3);
    }
}
