using System.Collections.Concurrent;
using System.Globalization;
using System.Text.RegularExpressions;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Driver;

/// <summary>What requests cost and bring.</summary>
public sealed partial class Auditor
{
    private const int PressesRemembered = 3;
    private const double ReadingSeconds = 0.45, AnswerSeconds = 1;

    private static readonly sbyte[] Currencies =
    [
        GoodsSort.Money, GoodsSort.GameMoney, GoodsSort.Metal, GoodsSort.Particle, GoodsSort.Score, GoodsSort.ArenaMoney,
        GoodsSort.RaidMoney, GoodsSort.LeagueHonor,
    ];

    /// <summary>What the server's threads have answered since the last frame.</summary>
    private readonly ConcurrentQueue<Answer> answers = new();

    private readonly List<Step> steps = [];

    /// <summary>The texts on the screen when the player last pressed something, and before: questions may follow a price.</summary>
    private readonly Queue<List<string>> screens = [];

    /// <summary>Requests that the test has sent by itself, past the screen and its prices.</summary>
    private readonly HashSet<ushort> sentByTest = [];

    private bool isGamesTurn;

    private Pointer? lastPointer;

    private double lastPress, pressBefore;

    /// <summary>
    /// A player has read what he agrees to, but not what he presses one after the other, nor what goes on by itself. The screen is noted
    /// at a click, so what is agreed to by Return has not been.
    /// </summary>
    private bool IsDeliberate => !driver.Stage.Input.IsDown(Key.Return) && driver.Stage.Clock.Now - lastPress < AnswerSeconds
        && lastPress - pressBefore >= ReadingSeconds;

    /// <summary>What boxes have brought and the screen has not shown yet.</summary>
    private readonly List<(string Box, int Num)> untold = [];

    /// <summary>Gains such as "+500" that have flown up since the last look, which may be long ago while many messages come.</summary>
    private readonly HashSet<string> gainsShown = [];

    /// <summary>What requests have come to since the last look.</summary>
    private List<Step> lately = [];

    private void Note(Answer answer)
    {
        // Nobody would ever clear them.
        if (!Rests)
        {
            answers.Enqueue(answer);
        }
    }

    private void NoteSender(ushort request, IRecord? body)
    {
        // The guide's frame acts as soon as it is pressed.
        NotePress();
        if (isGamesTurn)
        {
            sentByTest.Remove(request);
        }
        else
        {
            sentByTest.Add(request);
        }
    }

    [Complaint("I paid for something that I was then refused")]
    private IEnumerable<string> Nothing_is_bought_for_a_refusal(Player me) =>
        from moment in lately.Where(step => step.Answer.Player == me).GroupBy(step => step.Time)
        let bought = moment.FirstOrDefault(step => step.Answer is { Request: send_buy_shop, Refusal: 0 })
        where bought is not null
        from step in moment.SkipWhile(step => step != bought)
        where step.Answer is { Refusal: > 0, Goods.Count: 0 }
        select $"{NameOf(step)} was refused with text {step.Answer.Refusal}";

    [Complaint("It cost me something, and nothing had told me how much")]
    private IEnumerable<string> Prices_are_shown_before_they_are_paid(Player me) =>
        from step in OrdersOf(me).Where(step => !IsOpenEnded(step.Answer.Request))
        from costs in step.Answer.Goods.Where(entry => entry.Player == me && CountsFor(entry.Sort)).GroupBy(entry => entry.Sort)

        // Automatic repairs begin with whatever request makes room for them.
        where costs.Key != GoodsSort.Metal || !HasOrderedRepairs(me)
        let cost = -costs.Sum(entry => entry.Num)
        where cost > 0 && !step.Tells(cost) && !costs.All(entry => step.Tells(-entry.Num))
        select $"{cost} of goods {costs.Key} for {NameOf(step)}";

    [Complaint("I pressed it, and it said no without a reason")]
    private IEnumerable<string> Refusals_give_a_reason(Player me) =>
        from step in OrdersOf(me)
        where step.Answer.Refusal == Say.NotPossibleNow && !IsHurried
        select NameOf(step);

    [Complaint("The button stood beside its reward, and I got another")]
    private IEnumerable<string> Claims_bring_what_was_shown(Player me) =>
        from step in OrdersOf(me).Where(step => IsClaim(step.Answer.Request))
        from gains in step.Answer.Goods.Where(entry => entry.Player == me && entry.Num > 0 && CountsFor(entry.Sort))
            .GroupBy(entry => entry.Sort)
        where !step.Tells(gains.Sum(entry => entry.Num)) && !gains.All(entry => step.Tells(entry.Num))
        select $"{string.Join(" and ", gains.Select(entry => entry.Num))} of goods {gains.Key} for {NameOf(step)}";

    [Complaint("Something lies in my bag that there isn't in this game")]
    private static IEnumerable<string> Goods_in_the_bag_exist(Player me) =>
        LocalServer.Goods.Unknown(me).Select(entry => $"{entry.Num} of goods {entry.Sort}, {entry.GoodsId}");

    /// <summary>What it was flies up, a few things at a time.</summary>
    [Complaint("I opened a box, and nothing told me what was in it", Patience = 8)]
    private IEnumerable<string> Boxes_tell_what_was_in_them(Player me)
    {
        untold.AddRange(from step in OrdersOf(me).Where(step => IsBox(step.Answer.Request))
                        from gains in step.Answer.Goods.Where(entry => entry.Player == me && entry.Num > 0 && CountsFor(entry.Sort))
                            .GroupBy(entry => entry.Sort)
                        select (NameOf(step), gains.Sum(entry => entry.Num)));
        untold.RemoveAll(gain =>
            gainsShown.Contains($"+{Figures.Short(gain.Num)}") || gainsShown.Any(figure => IsMore(figure, gain.Num)));
        gainsShown.Clear();
        return Main.AreGainsHeld ? [] : untold.Select(gain => $"{gain.Num} by {gain.Box}");
    }

    /// <summary>What the player has asked for by the screen.</summary>
    private IEnumerable<Step> OrdersOf(Player me) => RequestsOf(me).Where(step => step.Screens is not null);

    private IEnumerable<Step> RequestsOf(Player me) =>
        lately.Where(step => step.Answer.Player == me && !sentByTest.Contains(Handlers.IdOf(step.Answer.Request.GetType())));

    /// <summary>"As far as the metal allows", or a repair after each fight: agrees to whatever it comes to.</summary>
    private static bool IsOpenEnded(IRecord order) => order is send_repair_fb_mystery_rig or send_up_user_rig_equip { is_auto: true }
        or send_set_planet_auto_repair { is_auto_repair: true };

    /// <summary>Whatever is called so, but for boxes.</summary>
    private static bool IsClaim(IRecord order) => !IsBox(order) && (order.GetType().Name.Contains("receive")
        || order is send_re_vip_goods or send_re_lv_goods or send_rec_lib_user_rec or send_repair_rec);

    /// <summary>What brings more than can stand beside its button, or is to surprise; and tasks that have one line in their list.</summary>
    private static bool IsBox(IRecord order) => order is send_task_receive or send_build_lib_receive_goods or send_receive_guild_gift
        or send_receive_mail_goods { id_list.Count: > 1 } or send_receive_war_order_goods { goods_lv: 0 }
        or send_receive_explore { planet_id: > 0 } or send_expedition_receive_goods;

    private bool CountsFor(sbyte currency) => IsHurried ? currency == GoodsSort.Money : Currencies.Contains(currency);

    private static string NameOf(Step step) => step.Answer.Request.GetType().Name;

    /// <summary>Between frames: the server's threads may answer a press before it has been noted.</summary>
    private void NoteSteps()
    {
        var words = driver.Stage.Input.IsDown(Key.Return) ? null : pressedWords;
        while (answers.TryDequeue(out var answer))
        {
            steps.Add(new(driver.Stage.Clock.Now, answer, IsDeliberate ? [.. screens] : null, words));
        }
    }

    private void NotePress()
    {
        var pointer = driver.Stage.Input.Pointers.LastOrDefault();
        if (pointer is not null && pointer != lastPointer)
        {
            pressBefore = lastPress;
            lastPress = driver.Stage.Clock.Now;
            NotePressedWords();
            screens.Enqueue([.. driver.Texts()]);
            if (screens.Count > PressesRemembered)
            {
                screens.Dequeue();
            }
        }

        lastPointer = pointer;
    }

    private void ReadScreen()
    {
        // What came after them is no reason for them.
        NoteSteps();
        NotePress();
        if (!Rests && (untold.Count > 0 || steps.Count > 0))
        {
            gainsShown.UnionWith(driver.Texts().Where(text => text.StartsWith('+')));
        }
    }

    /// <summary>What comes in the same moment, such as a harvest, is told in one figure with it.</summary>
    private static bool IsMore(string figure, int number) =>
        int.TryParse(figure, NumberStyles.AllowLeadingSign | NumberStyles.AllowThousands, Figures.Signs, out var told) && told > number;

    /// <summary>A request, when it came, what the screen told before, and the words on the button that has led to it, if one has.</summary>
    private sealed record Step(double Time, Answer Answer, List<List<string>>? Screens, IReadOnlyList<string>? Words)
    {
        /// <summary>Repairs cost less from second to second.</summary>
        private const int MostRebate = 5;

        public bool Says(string word) => Words?.Contains(word) != false;

        /// <summary>Whether a number was there by itself, in full or shortened.</summary>
        public bool Tells(int number)
        {
            var forms = string.Join('|', Enumerable.Range(number, 1 + MostRebate)
                .SelectMany(price => new[] { Figures.Whole(price), Figures.Short(price), $"{price}" }).Distinct().Select(Regex.Escape));
            var figure = new Regex($@"(?<!\d|\d[,.\u00a0])({forms})(?![,.\u00a0]?\d)");
            return Screens!.Exists(texts => texts.Exists(figure.IsMatch));
        }
    }
}
