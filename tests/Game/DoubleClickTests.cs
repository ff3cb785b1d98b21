using System.Numerics;
using System.Text.Json;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Shots;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// Each button is clicked twice, as a hand does that trembles, and the second click may do nothing that the first has not done, nor pay
/// more for it. If a window has come up, a quick click at a neighbour's place may not pay for what lies there now. SCENES in the
/// environment picks others: scenes, classes of them, or "tour" for all, which takes an hour of one core.
/// </summary>
public sealed class DoubleClickTests
{
    private const string Usual =
        "Dispatch-Formation,Tactics-CoreTuning,Tower-Replace,Tower-Module,LeagueLife-OffersReceived,Mail-Letters";

    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    private static readonly Dictionary<ushort, string> Names = typeof(send_login).Assembly.GetTypes()
        .Where(type => type.IsAssignableTo(typeof(IMessage)) && type.Name.StartsWith("send_"))
        .ToDictionary(type => (ushort)type.GetField(nameof(IMessage.Id))!.GetValue(null)!, type => type.Name);

    /// <summary>Scenes share windows: each button is tried once, and one row of a list stands for all.</summary>
    private readonly HashSet<string> tried = [];

    [Fact]
    public void The_second_half_of_a_double_click_does_nothing_that_the_first_has_not_done()
    {
        var scenes = (Environment.GetEnvironmentVariable("SCENES") ?? Usual).Split(',').SelectMany(Scenes.Named);
        var faults = scenes.SelectMany(TryScene).ToList();
        Assert.True(faults.Count == 0, string.Join(Environment.NewLine, faults));
    }

    [Fact]
    public void A_quick_click_into_a_window_that_has_just_opened_pays_for_nothing()
    {
        var scenes = (Environment.GetEnvironmentVariable("SCENES") ?? "Captains-Gifts,City-Buildings").Split(',').SelectMany(Scenes.Named);
        var faults = scenes.SelectMany(TryNeighbours).ToList();
        Assert.True(faults.Count == 0, string.Join(Environment.NewLine, faults));
    }

    private static string NameOf(TouchArea area) =>
        $"{string.Join('/', area.Node.ToString().Split('/').Select(name => name.TrimEnd([.. "0123456789"])))} {area.Node.Get<Button>()?.Text}";

    private static Vector2 PlaceOf(TouchArea area) => area.Node.ToWorld(new(area.Box.MidX, -area.Box.MidY));

    /// <summary>
    /// Requests for lists and the like only ask. The tab of the letters opens the next unread one, crosses may close one window after the
    /// other, rewards are claimed in one go, and orders in a battle and the settings of a raid's room are given as fast as one likes.
    /// </summary>
    private static bool IsFree(string request, bool isClaim) =>
        request is nameof(send_heart_beat) or nameof(send_open_user_mail) or nameof(send_set_room_pwd)
        || (isClaim && request.Contains("_receive_"))
        || request.Contains("_get_") || request.Contains("_close") || request.EndsWith("_list") || request.StartsWith("send_battle_");

    /// <summary>What the second click on a place has done that the first has not, or has paid more for.</summary>
    private static IEnumerable<string> ClickTwice(GameDriver driver, TouchArea area)
    {
        var (name, place) = (NameOf(area), PlaceOf(area));
        var isClaim = area.Node.Get<Button>()?.Text == IncClass.Inter(Say.Claim);
        var (first, pricesBefore) = Click(driver, place, isClaim);
        var (second, prices) = Click(driver, place, isClaim);
        return second.Except(first).Select(deed => $"{name} does {deed}").Concat(
            from price in prices
            let told = pricesBefore.GetValueOrDefault(price.Key)
            where price.Value > told
            select $"{name} pays {price.Value} of goods {price.Key.Sort} in place of {told}");
    }

    private static (List<string> Deeds, Dictionary<(string Request, sbyte Sort), int> Prices) Click(
        GameDriver driver, Vector2 place, bool isClaim)
    {
        List<string> deeds = [];
        Dictionary<(string Request, sbyte Sort), int> prices = [];
        void Note(ushort id, IRecord? request)
        {
            var name = request?.GetType().Name ?? Names[id];
            if (!IsFree(name, isClaim))
            {
                // A switch is turned on and off again.
                var content = JsonSerializer.Serialize<object?>(request, WithFields).Replace("true", "").Replace("false", "");
                deeds.Add($"{name} {content}");
            }
        }

        void NotePrice(Answer answer)
        {
            // The price of a ship's equipment rises little by little, and who raises it clicks on.
            foreach (var paid in answer.Goods.Where(goods => goods.Player.Id == Common.userId && goods.Num < 0
                && answer.Request is not send_up_user_rig_equip))
            {
                var key = (answer.Request.GetType().Name, paid.Sort);
                prices[key] = prices.GetValueOrDefault(key) - paid.Num;
            }
        }

        Net.Sent += Note;
        driver.Answered += NotePrice;
        driver.ClickAt(place);
        driver.Run(0.2);
        driver.WaitForServer();
        driver.Answered -= NotePrice;
        Net.Sent -= Note;
        return (deeds, prices);
    }

    /// <summary>A game in which the scene stands.</summary>
    private static GameDriver Play(string scene)
    {
        var driver = Scenes.NewGame();
        Scenes.Play(scene, driver);
        driver.Auditor.Rests = true;
        return driver;
    }

    private static List<TouchArea> ButtonsOf(GameDriver driver) =>
        [.. driver.Stage.Input.Reachable(area => area is { Click: not null, Disabled: false })];

    private IEnumerable<string> TryScene(string scene)
    {
        while (true)
        {
            using var driver = Play(scene);
            if (ButtonsOf(driver).Find(area => tried.Add(NameOf(area))) is not { } next)
            {
                yield break;
            }

            var faults = ClickTwice(driver, next).ToList();
            driver.Run(0.5);
            if (driver.Find(GameDriver.Yes) is { IsShown: true } yes)
            {
                faults.AddRange(ClickTwice(driver, yes.Get<TouchArea>()!).Select(fault => $"{NameOf(next)}, {fault}"));
            }

            foreach (var fault in faults)
            {
                yield return $"{scene}: {fault}";
            }
        }
    }

    /// <summary>Questions are left out: who knows one by heart may answer as quickly as he likes.</summary>
    private IEnumerable<string> TryNeighbours(string scene)
    {
        while (true)
        {
            using var driver = Play(scene);
            var buttons = ButtonsOf(driver);
            if (buttons.Find(area => !tried.Contains(NameOf(area))) is not { } opener)
            {
                yield break;
            }

            var (name, places, before) = (NameOf(opener), buttons.ConvertAll(PlaceOf), Windows.All<BaseUI>().ToList());
            Click(driver, PlaceOf(opener), isClaim: false);
            var hit = places.Select(driver.Stage.Input.Hit).FirstOrDefault(area => area is { Click: not null, Disabled: false }
                && area.Node.GetAbove<BaseUI>() is { } window and not ConfirmWin && !before.Contains(window)
                && tried.Add($"{name}, then {NameOf(area)}"));
            if (hit is null)
            {
                tried.Add(name);
                continue;
            }

            var hitName = NameOf(hit);
            foreach (var price in Click(driver, PlaceOf(hit), isClaim: false).Prices)
            {
                yield return $"{scene}: {name}, then {hitName}, pays {price.Value} of goods {price.Key.Sort}";
            }
        }
    }
}
