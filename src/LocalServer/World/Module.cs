namespace Voidrim.LocalServer;

/// <summary>
/// One feature of the world. Every public method <c>Handle(Player, send_…)</c> answers that request; what it returns is the reply:
/// <code>
/// public sealed class Repair : Module
/// {
///     public recv_repair_all Handle(Player player, send_repair_all request)
///     {
///         player.Pay(GoodsSort.Metal, 50);        // or the reply says that it is too dear
///         return new recv_repair_all { result = 0 };
///     }
/// }
/// </code>
/// Modules are found by themselves, one object of each for every world.
/// </summary>
public abstract class Module
{
    public World World { get; internal set; } = null!;

    protected WorldClock Clock => World.Clock;

    /// <summary>The world is loaded. Plan here what goes on without anybody asking.</summary>
    public virtual void Start()
    {
    }

    /// <summary>
    /// A player enters, for the first time or again. Set here what the player's record is to show; there is nobody to push to yet.
    /// </summary>
    public virtual void Enter(Player player)
    {
    }

    /// <summary>A player is given goods. A module whose own they are, such as captains or ships, keeps them and says so.</summary>
    public virtual bool Keep(Player player, sbyte sort, int id, int num) => false;
}
