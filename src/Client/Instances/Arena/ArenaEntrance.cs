using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The way into one mode. Its brackets can be browsed until one is joined.</summary>
public sealed class ArenaEntrance : Component
{
    [Child("previousBt")] private readonly Button previousBt = null!;
    [Child("nextBt")] private readonly Button nextBt = null!;
    [Child("chooseBt")] private readonly Button chooseBt = null!;
    [Child("enterBt")] private readonly Button enterBt = null!;
    [Child("chooseBt/redPoint")] private readonly Node chooseRedPoint = null!;
    [Child("enterBt/redPoint")] private readonly Node enterRedPoint = null!;
    [Child("rankNameLab")] private readonly Label rankNameLab = null!;

    private List<proto_arena_service_info> brackets = [];

    /// <summary>The bracket that is shown or joined; none until the season is known.</summary>
    public proto_arena_service_info? Bracket { get; private set; }

    public Action? Enter { get; set; }

    /// <param name="joined">The player's bracket, or 0.</param>
    public void initData(IEnumerable<proto_arena_service_info> ofMode, int joined, bool hasNews)
    {
        brackets = [.. ofMode];
        previousBt.Node.Active = nextBt.Node.Active = chooseBt.Node.Active = joined == 0;
        enterBt.Node.Active = joined > 0;
        chooseRedPoint.Active = enterRedPoint.Active = hasNews;

        // Whoever has not joined goes on looking at the same bracket when the season is told again.
        showHardInfo(joined > 0 ? joined : Bracket?.interval ?? 0);
    }

    protected override void OnCreate()
    {
        previousBt.Click = _ => Browse(-1);
        nextBt.Click = _ => Browse(1);
        chooseBt.Click = enterBt.Click = _ => Enter?.Invoke();
    }

    private void Browse(int step)
    {
        if (Bracket is not null)
        {
            showHardInfo(Bracket.interval + step);
        }
    }

    private void showHardInfo(int hard)
    {
        hard = Math.Clamp(hard, 1, ArenaMode.Brackets);
        Bracket = brackets.Find(bracket => bracket.interval == hard);
        if (Bracket is not null)
        {
            ArenaLooks.ShowBracket(Node, Bracket);
            rankNameLab.Text = ArenaLooks.DivisionOf(hard);
            previousBt.Disabled = hard == 1;
            nextBt.Disabled = hard == ArenaMode.Brackets;
        }
    }
}
