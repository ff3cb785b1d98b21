/*
 * Adds the chat to the leads that are followed, and holds the helpers that find and press red
 * points in the overlay and the city. The chat test fills the chat on the server, counts the lines
 * that lead somewhere and passes each to Follow with its own idea of arrival. LitButtons and
 * LitPlaces collect what is lit, IsOpen tells whether a button's feature is unlocked, and Enter
 * presses a place and then the lit button of its bar. Dead ends gather in the list shared with the
 * rest of the class.
 */
using System.Numerics;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What others write, and what the system tells, leads to places, forts and battles.</summary>
public sealed partial class LeadTests
{
    private const string Points = "Main/CityWin/buildPanel/movePanel", Bar = $"{Points}/buildButtonList/buildButtonGrid";

    [Theory]
    [InlineData(0, false)]
    [InlineData(6, false)]
    [InlineData(12, true)]
    public void A_link_in_the_chat_is_no_dead_end(int centre, bool isSettled)
    {
        Begin(centre, isSettled);
        OnServer(me =>
        {
            var (world, chat) = (me.World, me.World.Module<Chat>());
            // One city per area is enough, so a link is written for each different area and not
            // for each commander.
            foreach (var city in world.Commanders.DistinctBy(commander => commander.Info.my_area_id).Select(commander => commander.Info))
            {
                // A place is written as area and two coordinates in square brackets between the
                // link marks, with the coordinates in the form that the map shows to players.
                var place = $"<ls>[{city.my_area_id},{IncClass.showMapLocationX(city.my_x)},{IncClass.showMapLocationY(city.my_y)}]<le>";
                chat.Handle(world.Commanders.First(), new send_send_chat_info { content = $"Here I live. {place}" });
            }

            List<proto_parameter_info> names = [new() { name = "Somebody", is_no_key = true }, new() { name = "3", is_no_key = true }];
            chat.Announce(NoticeId.FortAttacked, names, fort: 3);
        });
        Driver.OpenWindow<ChatWin>();
        var links = Lines().Count();
        // At least two lines must lead somewhere, so the loop below cannot pass by having next to
        // nothing to follow.
        Assert.True(links > 1);
        for (var line = 0; line < links; line++)
        {
            // Follow clears the screen first, which closes the chat. The line is therefore opened
            // and found again by its index, and the default check would not do: the chat itself is
            // a window, so it must be gone and the map or a base battle shown, unless a tip gives
            // the reason.
            Follow($"line {line} of the chat", () =>
            {
                Driver.OpenWindow<ChatWin>();
                Driver.Run(0.5);
                var row = Lines().ElementAt(line);
                // A line outside the visible part cannot be clicked, so it is scrolled into view
                // and one frame is run to put it in place.
                row.Node.GetAbove<ScrollView>()!.Show(row.Node);
                Driver.Frame();
                // Some lines have a button for looking; the others carry a link within their text.
                if (row.Node.Find("userChatBox/lookBt") is { IsShown: true } look)
                {
                    Driver.Click(look);
                }
                else
                {
                    ClickLink(row.Node.Find<Label>("userChatBox/chatTxt")!);
                }

                Driver.Run(0.5);
            }, () => Driver.Find("Main/WordTipWin") is { IsShown: true }
                || (ChatWin.Instance is null && (IncClass.isShown(WinName.Map) || IncClass.isShown(WinName.BaseBattleWin))));
        }

        Assert.True(deadEnds.Count == 0, string.Join('\n', deadEnds));
    }

    /// <summary>
    /// The query runs anew at each call, so rows of a reopened chat are found. A line counts if its
    /// text holds a link or it has a tool id above 0.
    /// </summary>
    private static IEnumerable<ItemChatWinChatList> Lines() => GameDriver.Main.Node.AllBelow<ItemChatWinChatList>()
        .Where(row => row.Node.Find<Label>("userChatBox/chatTxt") is { } text && (text.Text.Contains("[url=") || row.dataVo.tool_id > 0));

    /// <summary>Those of the overlay's rows, and whatever else of it has a red point.</summary>
    private List<TouchArea> LitButtons() =>
    [
        .. Driver.Get("Main/SysWin").AllBelow<TouchArea>().Where(area => area is { Click: not null, Node.Active: true }
            && (area.Node.Parent!.Name is "functionList" or "leftFunctionList" or "payActiveList"
                || area.Node.Find("redPoint") is { Active: true })),
    ];

    /// <summary>The feature behind a button has been announced: whoever presses it must get in.</summary>
    private static bool IsOpen(string button) => unlock_fun_config.GetList()
        .Any(row => row.ControlName.EndsWith($"/{button}", StringComparison.Ordinal) && Common.unlockFun[row.FunId]);

    /// <summary>The buildings, gates and ships of the city that show a red point.</summary>
    private List<string> LitPlaces() =>
    [
        .. Common.redTipList.Where(tip => tip.Num > 0).Select(tip => $"Main/{button_tip_config.GetObj(tip.Id).button_name.Split('|')[0]}")
            .Where(path => path.StartsWith(Points, StringComparison.Ordinal) && Driver.Find($"{path}/redPoint") is { IsShown: true }),
    ];

    /// <summary>Clicks a place of the city, and in the bar that it opens the button with a red point.</summary>
    private void Enter(string place)
    {
        var node = Driver.Get(place);
        // Some places carry their touch area on a child, others on the node itself.
        var button = node.Find("buildBt") ?? node;
        // The handler is called directly, so the place need not be within the visible part of the
        // city.
        button.Get<TouchArea>()!.Click!(button);
        Driver.Run(0.5);
        // The bar opens for some places only, and without a lit button in it the visit ends here.
        if (CityWin.Instance!.IsOffering
            && Driver.Get(Bar).Children.FirstOrDefault(function => function.Find("redPoint") is { IsShown: true }) is { } lit)
        {
            Driver.Click(lit);
        }
    }

    /// <summary>
    /// Tries points in a grid over the text until one lies on a link, and clicks there. For a text
    /// of 100 by 20 these are x = 8 to 96 and y = 8 and 16. Without a hit nothing is clicked, and
    /// Follow then notes a dead end.
    /// </summary>
    private void ClickLink(Label label)
    {
        const int Step = 8;
        for (var y = Step; y < label.TextSize.Y; y += Step)
        {
            for (var x = Step; x < label.TextSize.X; x += Step)
            {
                // The text runs downwards from its node while y grows upwards, hence the minus
                // sign.
                if (label.Node.ToWorld(new Vector2(x, -y)) is var point && label.LinkAt(point) is not null)
                {
                    Driver.ClickAt(point);
                    return;
                }
            }
        }
    }
}
