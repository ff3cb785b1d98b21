namespace Voidrim.Client;

/// <summary>What other windows leave for those of the fleets.</summary>
public static partial class Common
{
    /// <summary>An item for another repair line was used in the bag: the dock adds the line when it opens.</summary>
    public static bool isUseAddRepair;

    /// <summary>How many ships a task wants repaired. The dock leads to a fight if none is damaged.</summary>
    public static int taskNeedRepairRigNum;

    /// <summary>A rally against a planet or a stargate costs nothing.</summary>
    public static bool isFreeGather;
}
