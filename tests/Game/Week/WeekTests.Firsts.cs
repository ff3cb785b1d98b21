using Voidrim.LocalServer;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>Which fights there are, when the newcomer first tries each, and how they went.</summary>
public sealed partial class WeekTests
{
    /// <summary>How many tries the first victory of a kind may take.</summary>
    private const int FirstTries = 3;

    /// <summary>The level of the first giant, and of the command centre with which the newcomer first flies to the open systems.</summary>
    private const int FrontierLevel = 10;

    private static readonly string[] UsualFights =
        ["outlaws", "warden", "expedition", "story", "elite story", "raid", "arena", "trial", "wormhole", "camp event", "holding"];

    /// <summary>By kind, whether each fight was won.</summary>
    private readonly Dictionary<string, List<bool>> fights = [];

    private (string Kind, bool IsOpen, Action Play)[] OtherFights =>
    [
        ("invasion", IsOpen(FunId.isOpenRaidTeam), RepelInvasion),
        ("board", IsOpen(FunId.isOpenRaidTeam), WalkBoard),
        ("fort", IsOpen(FunId.isOpenBaseBattle) && IsInLeague, FightForForts),
        ("league base", IsOpen(FunId.isOpenBaseBattle) && IsInLeague, FightForBase),
        ("honour", IsOpen(FunId.isOpenRealTimeArena), FightForHonour),
        ("rally", Centre >= FrontierLevel, JoinRally),
        ("commander", Centre >= FrontierLevel + 3, AttackCommander),
        ("giant", Centre >= FrontierLevel, AttackGiant),
        ("stargate", Day >= Days, TakeStargate),
        ("planet", fights.GetValueOrDefault("stargate", []).Contains(true), TakePlanet),
        ("fortress", Day >= Days, StormFortress),
    ];

    /// <summary>One try at each kind that is open and has brought no victory yet.</summary>
    /// <param name="triesAgain">Also those that were lost before.</param>
    private void TryNewFights(bool triesAgain)
    {
        // A victory opens the next: whoever has taken the stargate goes for its planet before it is lost again.
        for (var place = 0; place < OtherFights.Length; place++)
        {
            var (kind, isOpen, play) = OtherFights[place];
            if (isOpen && fights.GetValueOrDefault(kind, []) is { Count: < FirstTries } tries && (tries.Count == 0 || triesAgain)
                && !tries.Contains(true))
            {
                Record(kind, () => UnlessInterrupted(play));
                ClearScreen();
            }
        }
    }

    private void AssertCanWin(IEnumerable<string> kinds) => Assert.All(
        kinds, kind => Assert.True(fights.GetValueOrDefault(kind, []).Take(FirstTries).Contains(true), $"No early victory: {kind}"));

    private void AssertMustGrow() => Assert.All(
        Ladders, ladder => Assert.True(ladder.Any(kind => fights[kind].Contains(false)), $"No reason to grow: {ladder[0]}"));

    private string DescribeFights() =>
        string.Join(", ", fights.Select(kind => $"{kind.Key} {kind.Value.Count(isWon => isWon)}/{kind.Value.Count}"));

    /// <summary>
    /// Notes how the battles of an errand end. Attacks on the own city, whose reports name the attacker first, are none of them.
    /// </summary>
    private void Record(string kind, Action errand)
    {
        var (before, coins) = Ask(me => (me.World.Get<BattleBook>().LastId, me.Info.raid_money));
        errand();
        var results = Ask(me => (
            from report in me.World.Get<BattleBook>().Finished.Keys.Where(id => id > before).Order().Select(me.World.Module<Reports>().Find)
            from own in report.user_list
            where own.user_id == me.Id && (report.battle_type != (int)ServerBattleType.Server_MapCity || own == report.user_list[0])
            select own.is_win).ToList());

        // A team raid goes by its score, which brings coins; a giant by the last attack on it.
        results = (kind, results) switch
        {
            ("invasion" or "board", [_, ..]) => [Common.userVo.raid_money > coins],
            ("giant", [.., var last]) => [last],
            _ => results,
        };
        if (results.Count > 0)
        {
            fights[kind] = [.. fights.GetValueOrDefault(kind, []), .. results];
        }
    }
}
