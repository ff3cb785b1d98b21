using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Tells everybody how far players and other commanders have come.</summary>
public sealed class Headlines : Module
{
    /// <summary>From here on each level of the command centre is an achievement; before, every fifth.</summary>
    private const int HighLevel = 10, LevelsBetween = 5;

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
        if (level < HighLevel && level % LevelsBetween != 0)
        {
            return false;
        }

        World.Module<Chat>().Announce(NoticeId.CentreRaised, player, more: BattleReport.Plain($"{level}"));
        return true;
    }
}
