/*
 * Checks the contract between picture names and the recipes that Pictures finds for them: a known
 * name draws something at the scaled size, an unknown one gives null, and names that must be told
 * apart give different pixels. The two lists of names are split at white space into theory data,
 * so each name is a test case of its own. Comparisons go through Pixels, which draws a name at a
 * quarter of its size and returns the bytes.
 */
using Xunit;

namespace Voidrim.Art.Tests;

public class PictureNameTests
{
    /// <summary>One or more names of every family that tables, server and windows ask for.</summary>
    private const string Names = """
        Rig_3_7_4 rig_3_7_4@2 Rig_5_1@12-Hostile Rig_0 Rig_999 Pirate_1_2_3 BigRig_4_1_5 RigType_2 Army_2_3 TradeShip Wreck_4 TeamRig307 shipTeam2 shipTeam3_1 standTeam
        Tower_Laser_4 Turret_Cannon_3@4 FortressImg0 FortressImg2 Camp_Fortress_3 Fort_3_2 SpaceStationImg_0 Boss_5_91_5
        10001 1000 Hero_31 BigHero_7 npc0 npc0_1 npc13
        Planet_12 Planet_Ocean_3 Sun_Red_2 Stargate_0 Manor_Portal_1 Meteorite5 Mine_Metal_1 Mine_Particle_2 Mine_Money_3 Sky_3 class1_CN ShipGropListBg GatherWinBg2 BattleMap_2_2 BattleMap_2_3 BattleMap_2_4
        Build_1_1 Build_16_2 Build_Forge_3 PlanetBuild_7_1
        goodsBg_2_5 goodsBg_11_6 DrawingBg3 HeroBg4 Item_Chest_4 Item_Rocket Item_77 Material_Gear_2 Equip_Missiles_5_1 Equip_12 Core_3_2 CoreShard_1_2 Blueprint_4_7 Item_Metal_3 Item_Book_Atom_2 GoodsSort_41
        ResourcesIcon1 ResImg4 CampMoney3 BoxIcon2 Pay_5 GameMoneyIcon MetalIcon ParticleIcon BattleGoods
        skill_1 skill_99999 SpecialSkills_002 Science_4_0 Science_Rocket_2 Eff_5 Buff_Shield_1 Job_2 JobIcon_5 Policy_3 Tactics_1
        league0 league39 Rank3 RankNumBg RankImg2 RankIcon_4 TaskRank1 SkillRank5 Star3 ShipStarImg2 Vip12 Reward_10 CampLogo1 CampIcon2 Camp_3
        MapTipIcon1 MapTipIcon129 PositionIcon5 MailTypeIcon_08 BattleType_4 Fun_3 Fun_Rocket equipTypeImg4 TypeIcon2_0 WorldCampWinMapRes_6108 ShipState_4 FortressState_2
        TitleStateImg_1 AtkTips1 DeclareWar2 Member_Online WIN LOSS LOSE Icon_GalaxyOwn Icon_Manor_Admin_0 Icon_Manor_BattleCan attackBt RepairBt removeBt Lock TransImg0 Channel_Open
        ArmyRoad_2 LineImg LockLineImg Line1 Route_0 MoveLine ChooseCircle ItemBattleMapAtkRange MoveImg LightImg3 Arrow8_1
        Chapter_2 Chapter_Storm_1 Promotion_6 Raid_3 TaskBg_4 LeagueTask5 activeCenterBg0 Activity_Treasure_2 WorldCampWinEventTitle3 CampEventBg1 BigBg4 CivilizationWinBg_2
        ManorWinAdminState1_0 Sell_TopBg4 rankBg1 GameLogo-ZH-CN GameLogo-EN-WW Missile_53 Bomb_101 Laser_3_body Symbol_Anchor_6
        """;

    /// <summary>
    /// These are prefixes for Pictures.Frames; the name of a single frame adds "~" and a number.
    /// </summary>
    private const string Films = """
        ResourceEff1_ ResourceEff2_ Bomb_3 Bomb_107 UiBomb_101 Laser_Hit_6 Laser_1_head Missile_4 Skill_6 ItemSkillEff024_3 BattleEffect CityShield CampRadar ScenRadar CollectMine
        Camp_Event_1 Eff_Send1 ItemTransferEff ClickFrame repairEffect ItemRigLvUpEff ItemCoreDeviceWinUpgradeEff ItemMeteoriteEff
        """;

    public static TheoryData<string> PictureNames => [.. Split(Names)];

    public static TheoryData<string> FilmNames => [.. Split(Films)];

    [Theory]
    [MemberData(nameof(PictureNames))]
    public void A_name_of_a_family_draws_something(string name)
    {
        // The scale is no round number, so that a recipe that ignores it is found out.
        const float Scale = 0.3f;
        var recipe = Pictures.Find(name);
        Assert.NotNull(recipe);
        using var picture = recipe.Draw(Scale);
        // Both sides are rounded to whole pixels: a recipe 48 wide has to give 14 at this scale,
        // from 14.4.
        Assert.Equal((MathF.Round(recipe.Width * Scale), MathF.Round(recipe.Height * Scale)), (picture.Width, picture.Height));
        using var pixels = picture.PeekPixels();
        // One byte other than zero is enough, so this proves that something was drawn, not what.
        Assert.True(pixels.GetPixelSpan().ContainsAnyExcept((byte)0), "an empty picture");
    }

    [Theory]
    [MemberData(nameof(FilmNames))]
    public void All_frames_of_a_film_are_pictures_of_one_size(string prefix)
    {
        var film = Pictures.Frames(prefix);
        Assert.NotNull(film);
        // Exactly one distinct size may remain, so a film without frames fails here too, and a
        // frame name that Pictures cannot find throws.
        Assert.Single(film.Names.Select(Pictures.Find).Select(frame => (frame!.Width, frame.Height)).Distinct());
        // The number just past the end must be unknown: if Bomb_3 has 8 frames, "Bomb_3~8" has no
        // picture.
        Assert.Null(Pictures.Find($"{prefix}~{film.Names.Count}"));
    }

    /// <summary>
    /// Several of these are near misses of names that do draw: "Symbol_Anchor_6" has a picture,
    /// "Symbol_1" must not. Find has to answer with null, since an exception would fail the test as
    /// well.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("Nothing_1")]
    [InlineData("../Rig_1_1")]
    [InlineData("Rig_7_1")]
    [InlineData("Rank_Nothing_1")]
    [InlineData("Symbol_1")]
    [InlineData("Symbol_NoSuchSymbol")]
    [InlineData("Bomb_1~-1")]
    public void An_unknown_name_has_no_picture(string name) => Assert.Null(Pictures.Find(name));

    [Fact]
    public void Neighbours_in_an_open_family_differ()
    {
        foreach (string family in (string[])["skill_", "league", "Hero_", "Item_", "Equip_"])
        {
            // Byte arrays in a set would be compared by reference, so the pixels become hex
            // strings, which are compared by content. Numbers 0 to 29 must all have a picture, or
            // Pixels throws.
            var seen = Enumerable.Range(0, 30).Select(number => Convert.ToHexString(Pixels($"{family}{number}"))).ToHashSet();
            // Two equal pictures leave 29 entries in the set, and the message then names the
            // family.
            Assert.True(seen.Count == 30, $"{family}: only {seen.Count} of 30 pictures differ");
        }
    }

    /// <summary>
    /// Both calls differ in the side alone, so whatever differs in the pixels comes from it.
    /// </summary>
    [Theory]
    [InlineData("TeamRig307")]
    [InlineData("shipTeam2")]
    [InlineData("shipTeam3")]
    [InlineData("standTeam")]
    public void Hostile_fleets_on_the_map_do_not_look_like_the_own(string name) =>
        Assert.NotEqual(Pixels(Pictures.Turned(name, 0, Side.Own)), Pixels(Pictures.Turned(name, 0, Side.Hostile)));

    /// <summary>
    /// The name must have a picture. A quarter of the size keeps the drawing small, and differences
    /// have to survive at that size.
    /// </summary>
    private static byte[] Pixels(string name)
    {
        using var picture = Pictures.Find(name)!.Draw(0.25f);
        using var pixels = picture.PeekPixels();
        // The span points into memory that belongs to the picture, which is disposed on return, so
        // the bytes are copied out first.
        return pixels.GetPixelSpan().ToArray();
    }

    /// <summary>
    /// A null separator splits at any white space, line breaks included; the cast selects the
    /// overload for characters.
    /// </summary>
    private static string[] Split(string names) => names.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
}
