using System.Collections.Concurrent;
using System.Text.RegularExpressions;
using Voidrim.Client;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What requests cost and bring, and what waits for the player.</summary>
public sealed partial class Auditor
{
    private const int PressesRemembered = 3;

    private static readonly sbyte[] Currencies = [GoodsSort.Money];

    private readonly ConcurrentQueue<Step> steps = new();

    /// <summary>The texts on the screen when the player last pressed something, and before: questions may follow a price.</summary>
    private readonly Queue<List<string>> screens = [];

    private bool wasPressed;

    private HashSet<string> waiting = [];

    /// <summary>What requests have come to since the last look.</summary>
    private List<Step> lately = [];

    internal void Note(Answer answer) => steps.Enqueue(new(driver.Stage.Clock.Now, answer, [.. screens]));

    [Complaint("I paid for something that I was then refused")]
    private IEnumerable<string> Nothing_is_bought_for_a_refusal(Player me) =>
        from moment in lately.Where(step => step.Answer.Player == me).GroupBy(step => step.Time)
        let bought = moment.FirstOrDefault(step => step.Answer is { Request: send_buy_shop, Refusal: 0 })
        where bought is not null
        from step in moment.SkipWhile(step => step != bought)
        where step.Answer is { Refusal: > 0 }
        select $"{NameOf(step)} was refused with text {step.Answer.Refusal}";

    [Complaint("It cost me something, and nothing had told me how much")]
    private IEnumerable<string> Prices_are_shown_before_they_are_paid(Player me) =>
        from step in lately.Where(step => step.Answer.Player == me)
        from costs in step.Answer.Goods.Where(entry => entry.Player == me && Currencies.Contains(entry.Sort)).GroupBy(entry => entry.Sort)
        let cost = -costs.Sum(entry => entry.Num)
        where cost > 0 && !step.Tells(cost) && !costs.All(entry => step.Tells(-entry.Num))
        select $"{cost} of goods {costs.Key} for {NameOf(step)}";

    [Complaint("I could have claimed it, and now it is locked again")]
    private IEnumerable<string> What_could_be_claimed_stays_so(Player me)
    {
        var before = waiting;
        var things = Claims(me).ToList();
        waiting = [.. things.Where(thing => thing.IsDone).Select(thing => thing.Name)];
        return things.Where(thing => !thing.IsDone && before.Contains(thing.Name)).Select(thing => thing.Name);
    }

    /// <summary>All that can be claimed once something is done, and has not been claimed.</summary>
    private static IEnumerable<(string Name, bool IsDone)> Claims(Player me)
    {
        var (world, today) = (me.World, me.World.Clock.Today);
        foreach (var area in world.Module<Exploration>().Handle(me, new send_get_explore_info()).area_list.Where(area => !area.is_unlock))
        {
            yield return (
                $"Star system {area.area_id} of {world.Id} for {me.Id}", area.unlock_task_list.TrueForAll(task => task.is_finish));
        }

        var tasks = world.Module<TaskLists>();
        foreach (var task in world.Module<Quests>().Handle(me, new send_task_navigate_list()).task_list
            .Concat(tasks.Handle(me, new send_task_list { task_type_id = TaskType.Daily }).task_list)
            .Concat(tasks.Handle(me, new send_task_list { task_type_id = TaskType.Achieve }).task_list)
            .Concat(world.Module<Assessment>().Handle(me, new send_get_task_day_type_list()).task_day_type_list
                .SelectMany(day => day.task_list))
            .Where(task => !task.is_receive))
        {
            yield return ($"Task {task.task_id} of {me.Id}, day {(task.task_type_id == TaskType.Daily ? today : 0)}", task.is_finish);
        }
    }

    private static string NameOf(Step step) => step.Answer.Request.GetType().Name;

    private void ReadScreen()
    {
        var isPressed = driver.Stage.Input.Pointers.Count > 0;
        if (isPressed && !wasPressed)
        {
            screens.Enqueue([.. driver.Texts()]);
            if (screens.Count > PressesRemembered)
            {
                screens.Dequeue();
            }
        }

        wasPressed = isPressed;
    }

    /// <summary>A request, when it came, and what the screen told before.</summary>
    private sealed record Step(double Time, Answer Answer, List<List<string>> Screens)
    {
        /// <summary>Whether a number was there by itself, in full or shortened.</summary>
        public bool Tells(int number)
        {
            var forms = string.Join('|', new[] { Figures.Whole(number), Figures.Short(number), $"{number}" }.Select(Regex.Escape));
            var figure = new Regex($@"(?<!\d|\d[,.\u00a0])({forms})(?![,.\u00a0]?\d)");
            return Screens.Exists(texts => texts.Exists(figure.IsMatch));
        }
    }
}
