/*
 * Stages small battles and checks what the screen makes of them: colours, faces, plates, sizes and
 * the place of the view. Ship enters a ship into the battle's data, the test then changes its
 * owner, type or position, and field.Begin shows the result; what is meant to be seen from the
 * start must be set before Begin. Afterwards ColourOf and Screen.selectRig find the picture that
 * belongs to a ship by its id.
 */
using System.Numerics;
using SkiaSharp;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;
using static Voidrim.Driver.StagedBattle;

namespace Voidrim.Client.Tests;

/// <summary>Whose a ship is, where it stands, and which side a plate belongs to.</summary>
public sealed class BattleLooksTests : IDisposable
{
    private const string Overlay = "Main/Battle/BattleWin";

    private readonly GameDriver driver = GameDriver.InGame();
    private readonly StagedBattle field;

    /// <summary>
    /// Field initializers run before this body, so the driver is already in the game when the
    /// battle is built on it.
    /// </summary>
    public BattleLooksTests() => field = new(driver);

    public void Dispose() => driver.Dispose();

    [Fact]
    public void A_ships_colour_tells_whose_it_is()
    {
        var (own, ally, giant, foe) = (Ship(Own, 1), Ship(Own, 2), Ship(Hostile, 3), Ship(Hostile, 4));
        // On the own side but with another user id: an ally, not one of the player's ships.
        ally.user_id = 77;
        giant.rig_type_id = RigType.Giant;
        field.Begin();
        Assert.Equal(
            [ColorType.GreenColor, ColorType.YellowColor, ColorType.OrangeColor, ColorType.RedColor],
            new[] { own, ally, giant, foe }.Select(ColourOf));
    }

    [Fact]
    public void A_commander_keeps_his_face_in_a_battle_that_outlasts_the_program()
    {
        const long Foe = 77;
        Common.mapDataVo = new() { map_list = [new() { user_id = Foe, user_pic = "1004" }] };
        Assert.Equal("1004", Faces.Of("Anouk Falk", Foe));

        // Started anew, the game has not seen the map yet.
        Common.mapDataVo = null;
        // The map is gone, so the answer has to come from what was kept after the first call. An
        // unknown commander gets an empty string, not somebody else's face.
        Assert.Equal("1004", Faces.Of("Anouk Falk", Foe));
        Assert.Equal("", Faces.Of("Anouk", 78));
    }

    [Fact]
    public void In_a_replay_each_player_has_a_colour_and_the_last_of_eight_is_shared()
    {
        var own = Ship(Own, 0);
        var others = Enumerable.Range(1, 10).Select(place => Ship(Hostile, place)).ToList();
        // Each of the ten gets an owner of his own, and all of them are entered in the camp's list
        // below.
        others.ForEach(ship => ship.user_id = 1000 + ship.id);
        field.Info.camps_list.Add(new() { camps = Hostile, user_list = others.ConvertAll(ship => new proto_battle_user_info
        {
            user_id = ship.user_id,
        }) });
        field.Begin(new());
        var colours = others.ConvertAll(ColourOf);
        Assert.Equal((ColorType.GreenColor, new SKColor(0xFFFF2525)), (ColourOf(own), colours[0]));
        // Ten strangers get eight colours between them, and the tenth must wear the given one.
        Assert.Equal((8, new SKColor(0xFF9CA420)), (colours.Distinct().Count(), colours[^1]));
    }

    [Fact]
    public void Among_strangers_a_plate_wears_the_colour_of_its_ships()
    {
        var (left, right) = (Ship(Own, 0), Ship(Hostile, 1));
        (left.user_id, right.user_id, right.x) = (1001, 1002, 1900);
        // The camps are listed anew with the two strangers, so the player himself has no part in
        // this battle.
        field.Info.camps_list.Clear();
        foreach (var ship in new[] { left, right })
        {
            field.Info.camps_list.Add(new() { camps = ship.camps, user_list = [new() { user_id = ship.user_id }] });
        }

        field.Begin(new());
        // Without this, one colour for everything would pass the comparison that follows.
        Assert.NotEqual(ColourOf(left), ColourOf(right));
        Assert.Equal((ColourOf(left), ColourOf(right)), (BarOf("TopLeft/leftSide"), BarOf("TopRight/rightSide")));

        SKColor BarOf(string side) => driver.Get($"{Overlay}/{side}/hullPro").Get<ProgressBar>()!.BarColour;
    }

    [Fact]
    public void Ships_are_seen_through_the_line_of_chat_and_its_plate()
    {
        var ship = Ship(Own, 5);
        Ship(Hostile, 5).x = 2000;
        field.Begin();
        Screen.showChat("Good luck!");
        driver.Run(1);
        var shade = driver.Get($"{Overlay}/BottomLeft/chatBt/chatShade");
        // No ship is beneath the plate yet, so it must be fully opaque; only then does the later
        // drop mean something.
        Assert.Equal(1, shade.Alpha);
        // Moves the view by the distance between the ship and the point of the field now under the
        // plate. With the ship at 1200 and the plate over 1000, the view goes 200 further, and the
        // plate lies over the ship.
        Screen.LookAt(Screen.Centre + Screen.selectRig(ship.id)!.Position - Screen.ToField(shade.WorldPosition));
        driver.Run(1);
        Assert.InRange(shade.Alpha, 0, 0.5f);
        Assert.Equal(shade.Alpha, driver.Get($"{Overlay}/BottomLeft/chatBt/chatTxt").Alpha);
    }

    [Fact]
    public void The_view_stays_with_the_ship_that_speaks()
    {
        var speaker = Ship(Own, 9);
        speaker.army_id = 7;
        // This ship gets army_id 0, the very number passed to chooseRig later, which must not be
        // taken for a ship that speaks.
        var other = Ship(Hostile, 0);
        (other.x, other.army_id) = (2200, 0);
        field.Begin();
        // Screen positions are measured from the middle, so the length is the distance of the
        // speaker from the centre of the view.
        float Away() => Screen.ToScreen(Screen.selectRig(speaker.id)!.Position).Length();
        Screen.chooseRig(7);
        driver.Run(6);
        Assert.InRange(Away(), 0, 10);

        // The next speaker is in none of the ships.
        Screen.chooseRig(0);
        driver.Run(6);
        // Once nobody on the field speaks, the view must have left the last speaker by at least
        // 100.
        Assert.InRange(Away(), 100, 1000);
        Assert.DoesNotContain(Screen.allRigList, rig => rig.IsTalking);
    }

    [Fact]
    public void In_a_melee_pictures_make_room_but_ships_stay_where_they_are()
    {
        var ships = Enumerable.Range(0, 10).Select(place => Ship(place % 2 == 0 ? Own : Hostile, place)).ToList();
        foreach (var ship in ships)
        {
            // Packs the ships 12 apart in three rows, closer than their pictures are wide: id 4
            // stands at 1548, 1512.
            ship.x = 1500 + (ship.id * 12);
            ship.y = 1500 + (ship.id % 3 * 12);
        }

        field.Begin();
        driver.Run(0.5);
        Assert.All(ships, ship =>
        {
            var rig = Screen.selectRig(ship.id)!;
            // Place is where the battle has the ship and must not change. Position is where it is
            // drawn, and may give way by up to a quarter of its size.
            Assert.Equal(new Vector2(ship.x, ship.y), rig.Place);
            Assert.InRange(Vector2.Distance(rig.Position, rig.Place), 1, rig.Size / 4);
        });
        Assert.Contains(Screen.allRigList, rig => rig.PlateGoal != PlatePlace.Above);
    }

    [Fact]
    public void A_battle_that_grows_gets_the_looks_of_a_large_one()
    {
        var first = Ship(Own, 0);
        var arrivals = Enumerable.Range(0, 24).Select(place => Ship(Hostile, place)).ToList();
        // Ship has already entered the 24 arrivals, so they are taken out again and come only with
        // the message below.
        field.Info.army_list.RemoveAll(arrivals.Contains);
        field.Begin();
        var size = Screen.selectRig(first.id)!.Size;
        Assert.False(Screen.IsMass);
        Tell(new recv_battle_ref_team_info { army_list = arrivals });
        driver.Run(2);
        Assert.True(Screen.IsMass);
        // The ship that was there from the start must shrink as well, to at most 70 % of its size.
        Assert.InRange(Screen.selectRig(first.id)!.Size, 1, size * 0.7f);
    }

    [Fact]
    public void In_a_mass_the_players_names_find_room_first()
    {
        var ships = Enumerable.Range(0, 30).Select(place => Ship(place < 3 ? Own : Hostile, place)).ToList();
        // Six columns 50 apart and rows 30 apart, by whole division: id 8 stands at 1500, 1530.
        // That is too narrow for all names.
        ships.ForEach(ship => (ship.x, ship.y) = (1400 + (ship.id % 6 * 50), 1500 + (ship.id / 6 * 30)));
        field.Begin();
        driver.Run(1);
        // The three own ships must each keep their line, while at least one other goes without.
        Assert.All(Screen.myRigList, rig => Assert.Equal(1, rig.Lines));
        Assert.Contains(Screen.allRigList, rig => rig.Lines == 0);
    }

    /// <summary>
    /// The defender stands on the right, and so does his plate. Where ships fight one above the other, it does not matter who has drifted
    /// to the right.
    /// </summary>
    [Theory]
    [InlineData(800, 900, "leftSide", "TopLeft")]
    [InlineData(2200, 900, "rightSide", "TopRight")]
    [InlineData(1540, 2200, "leftSide", "TopLeft")]
    public void A_plate_stands_over_its_ships_and_names_all_who_fight(int x, int y, string side, string corner)
    {
        var own = Ship(Own, 0);
        own.x = x;
        own.y = y;
        // The enemy stands at 1500. Own ships at 800 are clearly left of it and at 2200 clearly
        // right; at 1540 but far below, the 40 to the right must not move the plate.
        Ship(Hostile, 1).x = 1500;
        var ally = Ship(Own, 2);
        ally.x = x;
        ally.y = y;
        ally.user_id = 77;
        // The ally must be in the camp's list to be counted. The plate then names one commander
        // and adds the number of the others: "+1".
        field.Info.camps_list[0].user_list.Add(new() { user_id = 77, short_user_name = new() { user_nickname = "Marmalade" } });
        field.Begin();
        Assert.Equal("Halcyon +1", driver.Text($"{Overlay}/{corner}/{side}/nameLab"));
    }

    /// <summary>
    /// Works only after Begin, when the ship has its picture.
    /// </summary>
    private static SKColor ColourOf(proto_battle_army_info ship) => Screen.selectRig(ship.id)!.Colour;

    /// <summary>
    /// Places lie one below the other, 130 apart: place 5 is at 1200, 1450. The ship it returns is
    /// the one in the battle's data, so changes made to it before Begin take effect.
    /// </summary>
    private proto_battle_army_info Ship(int camp, int place) => field.Ship(camp, 3011, 1200, 800 + (place * 130));
}
