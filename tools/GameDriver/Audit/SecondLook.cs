using System.Text.RegularExpressions;
using Voidrim.Client;
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Driver;

/// <summary>
/// Finds windows that have not heard of a change. It remembers what open windows have asked the server, asks the same once more, and
/// compares what they say before and after: what is different had no longer been true.
/// </summary>
public sealed partial class SecondLook : IDisposable
{
    /// <summary>A window in which more is different has gone back to its first row or tab.</summary>
    public const int MostTexts = 8;

    /// <summary>For so long some windows show what has just happened.</summary>
    private const double SecondsOfTips = 1.2;

    /// <summary>So much later what goes on by itself, such as a battle or an income, has gone on.</summary>
    private const double SecondsOfGrowth = 10;

    /// <summary>Numbers that are nearer than one part in so many are the same.</summary>
    private const int LeastGrowth = 100;

    /// <summary>
    /// These give something, roll dice, lead elsewhere, tell of a fort that was clicked before another, or count what comes and goes in a
    /// star system: a second answer says nothing about the first.
    /// </summary>
    private static readonly HashSet<ushort> Deeds =
    [
        send_get_build_res.Id, send_get_day_vip.Id, send_get_rand_name.Id, send_get_goods_x_y.Id, send_get_user_atk_info.Id,
        send_get_world_camp_user_reward.Id, send_get_fb_score_goods.Id, send_get_pay_money.Id, send_get_battle_info.Id,
        send_get_battle_video.Id, send_get_room_push_list.Id, send_get_room_list.Id, send_get_room_id.Id, send_hero_root_list.Id,
        send_get_mail_list.Id, send_get_user_rig_list.Id, send_get_battle_fort_power.Id,
        send_get_area_detailed_info.Id, send_get_area_detailed_info_new.Id, send_get_team_hall_info.Id,
        send_map_ui_get_city_list.Id, send_team_get_battle_res.Id, send_battle_fort_lib_get_user_list.Id,
        send_guild_battle_fort_lib_get_user_list.Id,
    ];

    /// <summary>The ids of all requests that only ask, as their names tell.</summary>
    private static readonly HashSet<ushort> Questions =
    [
        .. from type in typeof(send_get_bag_list).Assembly.GetTypes()
        where type.IsAssignableTo(typeof(IMessage)) && !type.IsInterface && QuestionName().IsMatch(type.Name)
        let id = (ushort)type.GetField(nameof(IMessage.Id))!.GetValue(null)!
        where !Deeds.Contains(id)
        select id,
    ];

    /// <summary>Views of a world that moves on by itself.</summary>
    private static readonly string[] Views = [WinName.CityWin, WinName.Map, WinName.Battle, WinName.SysWin, WinName.NewGuideWin,
        nameof(WordTipWin), nameof(BattleReportWin)];

    /// <summary>They show how things stood when they were opened.</summary>
    private static readonly string[] Snapshots = [nameof(UserRankWin), nameof(RaidRewardWin)];

    private readonly GameDriver driver;

    /// <summary>In their order; the last question of a kind decides what a window shows.</summary>
    private readonly OrderedDictionary<ushort, IRecord?> asked = [];

    public SecondLook(GameDriver driver)
    {
        this.driver = driver;
        Net.Sent += Remember;
    }

    public void Dispose() => Net.Sent -= Remember;

    /// <summary>A line for each open window that says something else when it has asked again.</summary>
    /// <param name="mostTexts">Windows in which more is different don't count.</param>
    public List<string> FindStale(int mostTexts = int.MaxValue)
    {
        var first = Read();
        driver.Run(SecondsOfTips);

        // Else others would go on with their lives, and windows would rightly say so.
        driver.IsWorldStill = true;
        var before = Read();
        AskAgain();
        var after = Read();

        // A window may be a few seconds behind a battle or an income.
        if (!before.All(window => after.TryGetValue(window.Key, out var now) && now.SequenceEqual(window.Value)))
        {
            driver.IsWorldStill = false;
            driver.Run(SecondsOfGrowth);
            driver.IsWorldStill = true;
        }

        AskAgain();
        var later = Read();
        driver.IsWorldStill = false;
        var stale = new List<string>();
        foreach (var (window, texts) in before)
        {
            if (!first.TryGetValue(window, out var earlier) || !after.TryGetValue(window, out var now)
                || !later.TryGetValue(window, out var then))
            {
                continue;
            }

            // What changes by itself is no news. Nor are boxes that an answer opens or closes.
            var restless = Without(earlier, texts).Concat(Without(texts, earlier)).Concat(Without(now, then)).Concat(Without(then, now))
                .Select(line => line.Place).ToHashSet();
            var lasting = texts.Select(line => line.Box).Intersect(now.Select(line => line.Box)).ToHashSet();
            List<string> News(List<Line> lines, List<Line> known) => Without(lines, known)
                .Where(line => lasting.Contains(line.Box) && !restless.Contains(line.Place)
                    && !known.Exists(other => other.Place == line.Place && IsNear(other.Text, line.Text)))
                .Select(line => line.Text).ToList();
            var (gone, come) = (News(texts, now), News(now, texts));
            if (gone.Count + come.Count > 0 && gone.Count + come.Count <= mostTexts)
            {
                stale.Add($"{window} said \"{string.Join("\", \"", gone)}\" in place of \"{string.Join("\", \"", come)}\"");
            }
        }

        // Else the player would find boxes open that he had closed.
        var opened = before.Keys.Where(after.ContainsKey).Where(later.ContainsKey)
            .SelectMany(window => BoxesOf(after[window]).Intersect(BoxesOf(later[window])).Except(BoxesOf(before[window])));
        opened.ToList().ForEach(box => box.Active = false);

        return stale;
    }

    private static IEnumerable<Node> BoxesOf(List<Line> lines) => lines.Select(line => line.Box).OfType<Node>().Distinct();

    private static Dictionary<string, List<Line>> Read() =>
        GameDriver.AllWindows.Except(Views).Except(Snapshots).Where(IncClass.isShown).ToDictionary(window => window, window =>
        {
            var lines = new List<Line>();
            Read(Main.Instance.Node.Find(window)!, null, lines);
            return lines;
        });

    private static void Read(Node node, Node? box, List<Line> lines)
    {
        if (!node.IsShown || ChangesByItself(node))
        {
            return;
        }

        if (node.Get<Label>() is { Text.Length: > 0 } label && node.Get<Age>() is null && node.Get<Countdown>() is null)
        {
            lines.Add(new(box, $"{node}", Moving().Replace(label.Text, "…")));
        }

        if (node.Get<Button>() is { Disabled: true })
        {
            lines.Add(new(box, $"{node}", $"{node.Name} is off"));
        }

        if (node.Find("closeBt") is not null || node.Find("clickBox") is not null)
        {
            box = node;
            lines.Add(new(box, $"{node}", ""));
        }

        foreach (var child in node.Children)
        {
            Read(child, box, lines);
        }
    }

    /// <summary>
    /// The words under a ship's film, what the galaxy map counts in a star system, what a draw ends with, and who may be invited once more.
    /// </summary>
    private static bool ChangesByItself(Node node) => node.Get<ShipVideo>() is not null || node.Get<StellarPanel>() is not null
        || node.Get<DrawnPrize>() is not null || node.Get<ItemRaidRoomWinInviteList>() is not null;

    private static List<Line> Without(List<Line> all, List<Line> taken)
    {
        var rest = all.ToList();
        foreach (var line in taken)
        {
            var same = rest.FindIndex(other => other.Box == line.Box && other.Text == line.Text);
            if (same >= 0)
            {
                rest.RemoveAt(same);
            }
        }

        return rest;
    }

    /// <summary>
    /// What grows with the clock, such as a stargate's income or the fire power left, is a little more at each answer. Of "300/1,000" the
    /// larger number is the measure.
    /// </summary>
    private static bool IsNear(string one, string other)
    {
        var (numbers, next) = (NumbersIn(one), NumbersIn(other));
        return numbers.Count > 0 && numbers.Count == next.Count
            && numbers.Zip(next).All(pair => Math.Abs(pair.First - pair.Second) * LeastGrowth < numbers.Max());
    }

    private static List<double> NumbersIn(string text) =>
        [.. text.Split('/').Select(part => NoDigit().Replace(part, "")).Where(digits => digits.Length > 0).Select(double.Parse)];

    [GeneratedRegex("[^0-9]")]
    private static partial Regex NoDigit();

    [GeneratedRegex("^send_([a-z_]*get_|map_planet_info$|task_|science_science_list$|hero_root_list$|planet_shop_list$|pay_goods_list$|"
        + "world_camp_shop_list$|guild_report_list$|hero_user_rig_list$)")]
    private static partial Regex QuestionName();

    /// <summary>A time, or the place of what may be under way.</summary>
    [GeneratedRegex(@"(\d+\s?[^\d\s:]{1,4}\s)?\d+(:\d\d)+|\(\d+,\d+\)")]
    private static partial Regex Moving();

    private void Remember(ushort request, IRecord? body)
    {
        if (Questions.Contains(request))
        {
            asked.Remove(request);
            asked.Add(request, body);
        }
    }

    /// <summary>Brings all open windows up to date.</summary>
    public void AskAgain()
    {
        foreach (var (request, body) in asked.Where(question => Routes.Of(question.Key).Any(Windows.IsOpen)).ToList())
        {
            if (body is null)
            {
                Net.send(request);
            }
            else
            {
                Net.sendAs(request, body);
            }
        }

        // What follows from the player's own goods and values, windows should have been told of too.
        Windows.All<IRefreshable>().Where(window => window is not SysWin).ToList().ForEach(window => window.refreshData());

        driver.Run(0.3);
    }

    /// <summary>What can be read in a window, and the box inside it, if any, that the player can close.</summary>
    private sealed record Line(Node? Box, string Place, string Text);
}
