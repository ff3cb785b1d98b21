using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Tells everybody how far players and other commanders have come.</summary>
public sealed class Headlines : Module
{
    private const int LevelsBetween = 5;

    public override void OnDeed(Player player, Deed deed)
    {
        if (deed is { Sort: TaskSort.RaiseBuilding, Thing: BuildSort.Core } && !player.IsCommander)
        {
            Tell(player, Buildings.LevelOf(player, BuildSort.Core));
        }
    }

    public override void OnArrive(Player player, Player before)
    {
        if (!player.IsCommander)
        {
            World.Module<Chat>().Announce(NoticeId.Ascended, player);
        }
    }

    /// <returns>False for a level that is nothing special.</returns>
    internal bool Tell(Player player, int level)
    {
        if (level % LevelsBetween != 0)
        {
            return false;
        }

        World.Module<Chat>().Announce(NoticeId.CentreRaised, player, more: BattleReport.Plain($"{level}"));
        return true;
    }
}
