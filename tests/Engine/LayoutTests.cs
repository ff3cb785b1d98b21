/*
 * Checks how XML layouts become trees of nodes: where things lie, which names form a path, how
 * mistakes are reported, how classes get their children and how a changed layout reaches a window
 * that is already open. A typical test defines a layout from a string, creates it below the
 * stage's root and compares places or messages. Places are centres measured from the middle of the
 * screen with y going up; the screen starts at 1334 by 750, so its edges lie at 667 and 375. xUnit
 * builds a new instance for each test case, so no layout or node is carried from one to the next.
 */
using System.Numerics;
using Xunit;

namespace Voidrim.Engine.Tests;

public class LayoutTests
{
    /// <summary>
    /// The assembly is where component classes are looked up: the check of missing paths below
    /// reports on BoundWin although that test never creates one.
    /// </summary>
    private readonly Layouts layouts = new(typeof(LayoutTests).Assembly) { Texts = key => $"text {key[1..]}" };
    private readonly Stage stage;

    /// <summary>
    /// A field initialiser cannot read another instance field, so the stage, which needs the
    /// layouts, is made here.
    /// </summary>
    public LayoutTests() => stage = new Stage(layouts: layouts);

    [Fact]
    public void Only_names_make_levels_and_places_come_from_rows_columns_edges_and_corners()
    {
        // The unnamed Box, Column and Row add no level, so iconImg1 is found right under
        // AnchorCenter, while the slashes in listBox/gridBox/infoImg make a level each. The
        // repeated row counts n from 1.
        var window = Create("""
            <Box>
              <AnchorTopRight>
                <Sprite name="closeBt" size="48" right="16" top="16"/>
              </AnchorTopRight>
              <AnchorCenter>
                <Box width="600" height="400" padding="20">
                  <Column gap="10">
                    <Row height="50" gap="20" repeat="2">
                      <Sprite name="iconImg{n}" width="50"/>
                      <Sprite name="barImg{n}" height="10"/>
                    </Row>
                    <Sprite name="listBox/gridBox/infoImg"/>
                  </Column>
                </Box>
                <Sprite name="markImg" size="10" x="30" y="-40"/>
              </AnchorCenter>
            </Box>
            """);

        // The margin of 16 and half the size, 24, put the centre 40 from both edges.
        AssertPlace(window, "AnchorTopRight/closeBt", 667 - 40, 375 - 40, 48, 48);
        // Padding of 20 leaves 560 by 360 of the box, so its content starts at -280 on the left
        // and 180 at the top.
        AssertPlace(window, "AnchorCenter/iconImg1", -280 + 25, 180 - 25, 50, 50);
        // The bar gets what the icon and the gap leave of the row: 560 - 50 - 20 = 490. The second
        // row begins 50 + 10 lower than the first.
        AssertPlace(window, "AnchorCenter/barImg2", -280 + 70 + 245, 180 - 60 - 25, 490, 10);
        // Two rows and two gaps use 120 of the 360, so the last entry of the column fills 240 and
        // is centred at 180 - 120 - 120 = -60.
        AssertPlace(window, "AnchorCenter/listBox/gridBox/infoImg", 0, -60, 560, 240);
        AssertPlace(window, "AnchorCenter/markImg", 30, -40, 10, 10);
    }

    [Fact]
    public void Rows_and_columns_fill_their_room_and_are_as_high_as_what_they_hold_in_a_column_or_at_an_edge()
    {
        var window = Create("""
            <Box width="400" height="300">
              <Column gap="10">
                <Row pack="End" gap="10"><Sprite name="a" size="50 40"/><Sprite name="b" size="50 20"/></Row>
                <Sprite name="c"/>
              </Column>
              <Row bottom="0"><Sprite name="d" height="30"/></Row>
              <Column><Sprite name="e" height="30"/></Column>
            </Box>
            """);
        // Packed to the right edge at 200, b is centred at 175 and a at 200 - 50 - 10 - 25 = 115.
        // The row is as high as its highest child, 40, so both are centred 20 below the top at
        // 150.
        AssertPlace(window, "a", 115, 130, 50, 40);
        AssertPlace(window, "b", 175, 130, 50, 20);
        // What the row and the gap leave of 300 is 250, which goes to the one child without a
        // height.
        AssertPlace(window, "c", 0, -25, 400, 250);
        // With an edge given, the row shrinks to its content of 30 and sits on the bottom at -150.
        AssertPlace(window, "d", 0, -135, 400, 30);
        // The second column shares the box with the first but not its flow, so it starts at the
        // top again.
        AssertPlace(window, "e", 0, 135, 400, 30);
    }

    [Fact]
    public void A_long_text_in_a_scroll_view_begins_at_the_top_and_can_be_read_to_its_end()
    {
        var window = Create("""
            <Box><AnchorCenter><ScrollView name="infoListBox/infoListGridBox" size="300 200"><Label name="infoLab"/></ScrollView></AnchorCenter></Box>
            """);
        var view = window.Find("AnchorCenter/infoListBox/infoListGridBox")!;
        view.Find<Label>("infoLab")!.Text = string.Join('\n', Enumerable.Range(1, 30));
        stage.Advance(Clock.Step);
        // 100 is half the view's height: the text starts at the view's upper edge, however long it
        // is.
        Assert.Equal((0, 100), (view.Y, view.Find("infoLab")!.WorldPosition.Y));

        // The turn reaches far beyond the end of the text, so the view has to stop by itself; the
        // steps after it give the movement time to finish.
        stage.Input.WheelTurned(Vector2.Zero, -100);
        for (var i = 0; i < 60; i++)
        {
            stage.Advance(Clock.Step);
        }

        // Thirty lines of 24 make 720, and the last 200 of them fill the view, so scrolling ends
        // at 520.
        Assert.Equal((30 * 24) - 200, view.Y);
    }

    [Fact]
    public void A_plain_box_can_be_touched_where_it_lies()
    {
        var window = Create("""<Box><Row pack="End"><Box name="tipBox" size="80 40" with="TouchArea"/></Row></Box>""");
        // The box reaches from 587 to 667, so 588 is just inside and 586 just outside. The height
        // of 19 is within half of 40. The box has no picture; TouchArea alone makes it answer.
        Assert.Same(window.Find("tipBox"), stage.Input.Hit(new(667 - 79, 19))?.Node);
        Assert.Null(stage.Input.Hit(new(667 - 81, 19)));
    }

    [Fact]
    public void Parts_take_parameters_and_content_and_styles_what_is_not_said()
    {
        // Both parameters have defaults: edge stays 10 because the use below does not give it,
        // while picture is replaced by "ground". The children of the use go where the Slot stands.
        layouts.Define("SharedParts", """
            <Parts>
              <Style name="pale" alpha="0.5" size="20"/>
              <Part name="frame" picture="plain" edge="10">
                <Box padding="{edge}"><Sprite picture="{picture}"/><Slot/></Box>
              </Part>
            </Parts>
            """);
        // The part "own" is used before it is defined, so the order inside a layout does not
        // matter.
        var window = Create("""
            <Box>
              <Use part="frame" name="box" size="100" picture="ground">
                <Sprite name="a" style="pale" alpha="0.7"/>
                <Use part="own" name="b" repeat="1..1"/>
              </Use>
              <Part name="own"><Sprite picture="mine{n}"/></Part>
            </Box>
            """);

        // The name given to the use goes to the part's outer Box, whose first child is the unnamed
        // picture sprite.
        Assert.Equal("ground", window.Find("box")!.Children[0].Get<Sprite>()!.PictureName);
        // The size of 20 comes from the style; the alpha of 0.7 written on the sprite itself wins
        // over the style's 0.5.
        AssertPlace(window, "box/a", 0, 0, 20, 20);
        Assert.Equal(0.7f, window.Find("box/a")!.Alpha);
        // Without a size, b fills the frame's inside: 100 less the edge of 10 on both sides.
        AssertPlace(window, "box/b", 0, 0, 80, 80);
    }

    [Theory]
    [InlineData("<Box>\n<Sprite colr='Amber'/></Box>", "TestWin.xml:2: <Sprite> has no attribute \"colr\"")]
    [InlineData("<Box>\n<Sprite colour='Ambr'/></Box>", "TestWin.xml:2: colour=\"Ambr\" is no SKColor")]
    [InlineData("<Box>\n<Row pack='Middle'/></Box>", "TestWin.xml:2: pack=\"Middle\" is no Packing: Start, Centre, End, Spread")]
    [InlineData("<Box>\n<Sprit/></Box>", "TestWin.xml:2: there is no component <Sprit>")]
    [InlineData("<Box>\n<Use part='frme'/></Box>", "TestWin.xml:2: there is no part \"frme\"")]
    [InlineData("<Box>\n<Part name='a'><Use part='a'/></Part><Use part='a'/></Box>", "TestWin.xml:2: part \"a\" uses itself")]
    [InlineData("<Box><Box name='a'/>\n<Row><Box name='a'/></Row></Box>", "TestWin.xml:2: there are two \"a\" side by side")]
    [InlineData("<Box>\n<Row><Box x='4'/></Row></Box>",
        "TestWin.xml:2: a <Row> finds the place itself: use left, right, top or bottom to keep room free")]
    [InlineData("<Box>\n<Row></Box>",
        "TestWin.xml:2: The 'Row' start tag on line 2 position 2 does not match the end tag of 'Box'. Line 2, position 8.")]
    public void A_mistake_is_named_with_its_line(string xml, string message)
    {
        string[] mistakes;
        try
        {
            // Some mistakes may be thrown while defining and others only listed by the check; both
            // ways end in the same list, which must hold exactly the one message.
            layouts.Define("TestWin", xml);
            mistakes = [.. layouts.Check()];
        }
        catch (LayoutException error)
        {
            mistakes = [error.Message];
        }

        Assert.Equal([message], mistakes);
    }

    [Fact]
    public void A_class_finds_its_children_bound_when_it_is_created()
    {
        layouts.Define("BoundWin", """
            <Box><AnchorCenter><Sprite name="headImg"/><Box name="slot1"><Sprite name="img"/></Box><Box name="slot2"><Sprite name="img"/></Box></AnchorCenter></Box>
            """);
        // The layout is found by the name of the class, so the name in Define must match it.
        var window = layouts.Create<BoundWin>(stage.Root);
        // HadSlots was recorded inside OnCreate and so proves that the fields, even those of the
        // nested Slot, were filled before it ran. Index 1 is slot2, as the range in the path
        // starts at 1.
        Assert.Equal((true, "headImg", "slot2"), (window.HadSlots, window.Head.Node.Name, window.Slots[1].Node.Name));
        Assert.Equal("img", window.Slots[1].Picture.Node.Name);
        // The field is nullable, so its missing path leaves it null and is no mistake for the
        // check either.
        Assert.Null(window.Missing);
        Assert.Empty(layouts.Check());
        Assert.True(layouts.HasPath("BoundWin/AnchorCenter/slot1/img"));
        Assert.False(layouts.HasPath("BoundWin/AnchorCenter/slot3"));
    }

    [Fact]
    public void The_check_names_every_path_that_a_class_misses()
    {
        // One case of each kind: headImg exists as the wrong component, slot1 exists but lacks its
        // child, and slot2 is absent altogether. Nothing is said about img inside slot2, nor about
        // the optional noSuchImg.
        layouts.Define("BoundWin", "<Box><AnchorCenter><Box name='headImg'/><Box name='slot1'/></AnchorCenter></Box>");
        Assert.Equal(
            [
                "BoundWin/AnchorCenter/headImg is no Sprite, but BoundWin wants one",
                "BoundWin/AnchorCenter/slot1/img is missing, Slot wants a Sprite",
                "BoundWin/AnchorCenter/slot2 is missing, BoundWin wants a Slot",
            ],
            layouts.Check());
    }

    [Fact]
    public void Anchors_and_stretched_things_follow_the_screen_and_what_the_game_has_moved_stays_moved()
    {
        var window = Create("""
            <Box>
              <AnchorTopRight><Sprite name="closeBt" size="48" right="16" top="16"/></AnchorTopRight>
              <AnchorCenter><Sprite name="panelImg" size="600 400"/></AnchorCenter>
              <Sprite name="shadeImg" height="90" top="0"/>
            </Box>
            """);
        // This stands for a move made by the game; the new layout pass must add to it and not
        // overwrite it.
        window.Find("AnchorTopRight/closeBt")!.X -= 100;
        // Twice the height gives a scale of 2, so the screen is now 1500 by 750 units: only the
        // width has grown, and the right edge lies at 750.
        stage.Resize(1500 * 2, 750 * 2);
        AssertPlace(window, "AnchorTopRight/closeBt", 750 - 40 - 100, 375 - 40, 48, 48);
        AssertPlace(window, "AnchorCenter/panelImg", 0, 0, 600, 400);
        // No width was given, so it stretches to the new 1500; the top edge at 375 less half of 90
        // gives 330.
        AssertPlace(window, "shadeImg", 0, 330, 1500, 90);
    }

    [Fact]
    public void A_changed_layout_shows_at_once_and_keeps_what_the_game_has_filled_in()
    {
        // Set before the window is created, so that the later Define also changes this open
        // window.
        layouts.IsLive = true;
        layouts.Define("BoundWin", """
            <Box>
              <AnchorCenter>
                <Sprite name="headImg" size="20"/><Sprite name="oldImg"/>
                <Box name="slot1"><Sprite name="img" picture="a" size="10"/></Box><Box name="slot2"><Sprite name="img" size="10"/></Box>
              </AnchorCenter>
            </Box>
            """);
        var window = layouts.Create<BoundWin>(stage.Root);
        // Both pictures are set by the game, but the second layout treats them differently: it
        // repeats picture "a" here and gives the head a picture it did not have before.
        window.Slots[0].Picture.PictureName = "filled";
        window.Head.PictureName = "filled";

        layouts.Define("BoundWin", """
            <Box>
              <AnchorCenter>
                <Sprite name="headImg" size="30" x="5" pictureName="other"/>
                <Box name="slot1"><Sprite name="img" picture="a" size="10"/><Sprite name="newImg" size="4"/></Box>
                <Box name="slot2"><Sprite name="img" size="10"/></Box><Sprite name="noSuchImg"/>
              </AnchorCenter>
            </Box>
            """);
        // The same node takes the new size and place; the window is not created again.
        AssertPlace(window.Node, "AnchorCenter/headImg", 5, 0, 30, 30);
        AssertPlace(window.Node, "AnchorCenter/slot1/newImg", 0, 0, 4, 4);
        Assert.Null(window.Node.Find("AnchorCenter/oldImg"));
        // A value the layout has not changed stays as the game filled it, while one the layout now
        // states anew wins.
        Assert.Equal(("filled", "other"), (window.Slots[0].Picture.PictureName, window.Head.PictureName));
        // The optional child has appeared in the new layout, so its field is bound afterwards.
        Assert.NotNull(window.Missing);
    }

    [Fact]
    public async Task A_layout_that_is_saved_shows_in_the_running_game_and_a_broken_one_changes_nothing()
    {
        var folder = Directory.CreateTempSubdirectory();
        try
        {
            // Changes are handed to the stage through Post, which is why the loop below has to
            // keep advancing it.
            layouts.Watch(folder.FullName, stage.Post);
            var window = Create("<Box><Sprite name='img' size='10'/></Box>");
            var file = Path.Combine(folder.FullName, "TestWin.xml");
            // The text is cut off and can produce no visible result to wait for, so the condition
            // is true at once and the loop makes a single pass.
            await Save("<Box><Sprite", () => true);
            await Save("<Box><Sprite name='img' size='20'/></Box>", () => window.Find<Sprite>("img")!.Width == 20);
            AssertPlace(window, "img", 0, 0, 20, 20);

            async Task Save(string xml, Func<bool> isDone)
            {
                // Many editors write beside the file and then take its name.
                await File.WriteAllTextAsync(file + "~", xml, TestContext.Current.CancellationToken);
                File.Move(file + "~", file, overwrite: true);
                // The first pass is made in any case; after that it waits at most 600 times 50 ms,
                // about 30 seconds. If time runs out, the comparison after the call fails.
                for (var i = 0; i < 600 && (i == 0 || !isDone()); i++)
                {
                    await Task.Delay(50, TestContext.Current.CancellationToken);
                    stage.Advance(Clock.Step);
                }
            }
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static void AssertPlace(Node window, string path, float x, float y, float width, float height)
    {
        // The path becomes the message of the failure, as a bare null would not tell which of
        // several places was missing.
        var sprite = window.Find<Sprite>(path);
        Assert.True(sprite is not null, path);
        // Compares exactly, with no tolerance, so expected values must be ones that floats can
        // hold.
        Assert.Equal((new Vector2(x, y), new Vector2(width, height)), (sprite.Node.WorldPosition, sprite.Size));
    }

    private Node Create(string xml)
    {
        // The same name appears in the expected mistakes and as the file name in the test of saved
        // layouts, so these must change together.
        layouts.Define("TestWin", xml);
        return layouts.Create("TestWin", stage.Root)!;
    }

    private sealed class BoundWin : Component
    {
        /// <summary>
        /// The fields stay null until the layout fills them from their paths; the null! only quiets
        /// the compiler.
        /// </summary>
        [Child("AnchorCenter/headImg")] private readonly Sprite headImg = null!;
        /// <summary>
        /// The range yields one element for each number in order, slot1 and then slot2.
        /// </summary>
        [Child("AnchorCenter/slot{1..2}")] private readonly Slot[] slots = null!;
        [Child("AnchorCenter/noSuchImg")] private readonly Sprite? missing = null;

        public Sprite Head => headImg;

        public Slot[] Slots => slots;

        public Sprite? Missing => missing;

        public bool HadSlots { get; private set; }

        /// <summary>
        /// The pattern demands exactly two slots and a bound picture in the first, so it also fails
        /// if a Slot is filled later than its owner.
        /// </summary>
        protected override void OnCreate() => HadSlots = slots is [{ Picture: not null }, _];
    }

    private sealed class Slot : Component
    {
        [Child("img")] private readonly Sprite picture = null!;

        public Sprite Picture => picture;
    }
}
