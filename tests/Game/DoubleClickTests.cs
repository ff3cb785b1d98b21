using System.Numerics;
using System.Text.Json;
using Voidrim.Driver;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Shots;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>
/// Each button is clicked twice, as a hand does that trembles, and the second click may do nothing that the first has not done. SCENES in
/// the environment picks others: scenes, classes of them, or "tour" for all, which takes an hour of one core.
/// </summary>
public sealed class DoubleClickTests
{
    private const string Usual = "Bag-Materials,Draws-Merchant";

    private static readonly JsonSerializerOptions WithFields = new() { IncludeFields = true };

    /// <summary>Scenes share windows: each button is tried once, and one row of a list stands for all.</summary>
    private readonly HashSet<string> tried = [];

    [Fact]
    public void The_second_half_of_a_double_click_does_nothing_that_the_first_has_not_done()
    {
        var faults = (Environment.GetEnvironmentVariable("SCENES") ?? Usual).Split(',').SelectMany(Scenes.Named).SelectMany(TryScene).ToList();
        Assert.True(faults.Count == 0, string.Join(Environment.NewLine, faults));
    }

    private static string NameOf(TouchArea area) =>
        $"{string.Join('/', area.Node.ToString().Split('/').Select(name => name.TrimEnd([.. "0123456789"])))} {area.Node.Get<Button>()?.Text}";

    private static Vector2 PlaceOf(TouchArea area) => area.Node.ToWorld(new(area.Box.MidX, -area.Box.MidY));

    private static List<string> Click(GameDriver driver, Vector2 place)
    {
        List<string> deeds = [];
        void Note(ushort id, IRecord? request)
        {
            if (id != send_heart_beat.Id && !SecondLook.IsQuestion(id))
            {
                deeds.Add($"{request?.GetType().Name ?? $"{id}"} {JsonSerializer.Serialize<object?>(request, WithFields)}");
            }
        }

        Net.Sent += Note;
        driver.ClickAt(place);
        driver.Run(0.2);
        Net.Sent -= Note;
        return deeds;
    }

    private IEnumerable<string> TryScene(string scene)
    {
        while (true)
        {
            using var driver = Scenes.NewGame();
            Scenes.Play(scene, driver);
            driver.Auditor.Rests = true;
            var areas = driver.Stage.Input.Reachable(area => area is { Click: not null, Disabled: false });
            if (areas.FirstOrDefault(area => tried.Add(NameOf(area))) is not { } next)
            {
                yield break;
            }

            var (name, place) = (NameOf(next), PlaceOf(next));
            var first = Click(driver, place);
            var second = Click(driver, place).Except(first).ToList();
            if (second.Count > 0)
            {
                yield return $"{scene}: {name} does {string.Join(", ", second)}";
            }
        }
    }
}
