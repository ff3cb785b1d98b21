/*
 * Checks that SoundBank and Music have what is asked of them by name, that a clip can be heard and
 * ends quietly, and that a track falls silent after FadeOut. The track test reads the samples
 * itself, as a player would, and so drives the track forward.
 */
using Voidrim.Art.Sound;
using Xunit;

namespace Voidrim.Art.Tests;

public class SoundNameTests
{
    /// <summary>What windows, battles and tables ask for.</summary>
    private const string Sounds = """
        buildingcomplete pickMetal pickParticle pickGameMoney weekGift cardRigBox battleGoodsSound lvUpTip Lv_up cardLightSound srTip1
        srTip2 buttonAll openTaskWin sound_fusion piyio rigLvUpSound buildLvUp shipStrengthen sound_tip sound_EmployHero
        sound_addfriendly sound_skill_6 sound_skill_8 sound_skill_10 sound_skill_11 sound_skill_13 sound_skill_27 OpenCard openCardBox
        autoShopGoods Send1_0 Send1_1 sound_GetMail sound_repairFinish putDown makeShip win_pvp win_gvg sound_radar Win_Countdown
        Win_Upgrade repairShip heroUpSound missile_4 sound_bomb_3 sound_bomb_100 sound_bomb_101 SpecialSkills_002 cg1_cn cg2_en cg3_en
        """;

    [Fact]
    public void Every_sound_that_is_asked_for_has_a_recipe()
    {
        string[] names = Sounds.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        // Comparing the unknown names with an empty list makes a failure show which ones are
        // missing.
        Assert.Equal([], names.Where(name => !SoundBank.Knows(name)));
        Assert.False(SoundBank.Knows("nothing"));
    }

    [Fact]
    public void A_sound_is_heard_and_ends_in_silence()
    {
        var clip = SoundBank.Get("buttonAll");
        Assert.True(clip.Known);
        // The peak must exceed 327 of 32767, about one percent of full volume; the last sample may
        // be 32 at most either way.
        Assert.True(clip.Samples.Max() > short.MaxValue / 100);
        Assert.InRange(clip.Samples[^1], -32, 32);
    }

    [Fact]
    public void Every_track_that_is_asked_for_exists()
    {
        string[] tracks = ["login", "login2", "city", "city_night", "bigmap", "battle", "pvp", "pvb", "pvn"];
        Assert.Empty(tracks.Except(Music.Names));
        Assert.Null(Music.Open("nothing"));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(5)]
    public void A_track_that_leaves_is_soon_silent_however_far_it_has_come(double seconds)
    {
        using var track = Music.Open("pvn")!;
        var part = new float[2 * SoundClip.Rate / 10];
        // With 0 seconds the loop is skipped, and the fade starts before anything has been read; 5
        // seconds make 50 audible parts.
        for (var i = 0; i < seconds * 10; i++)
        {
            SpinWait.SpinUntil(() => Hear() > 0, 5000);
        }

        track.FadeOut();
        // Each poll reads another part, which moves the fade along; both the samples and the
        // track's own flag must report silence within 5000 milliseconds.
        Assert.True(SpinWait.SpinUntil(() => Hear() == 0 && track.Silent, 5000));

        float Hear()
        {
            track.Read(part);
            return part.Max(Math.Abs);
        }
    }
}
