namespace Voidrim.LocalServer;

/// <summary>
/// One feature of the world. Every public method <c>Handle(Player, send_…)</c> answers that request, and what it returns is the reply;
/// every method <c>OnTime(SomeTimer)</c> takes the timers of that kind (see <see cref="World.Plan"/>). Modules are found by reflection,
/// one object of each for every world.
/// </summary>
public abstract class Module
{
    /// <summary>From the login until the player sees his city.</summary>
    protected const int SecondsToArrive = 4;

    public World World { get; internal set; } = null!;

    /// <summary>Hooks are called in this order, lowest first, and by name within it.</summary>
    public virtual ModuleOrder Order => ModuleOrder.Usual;

    /// <summary>Saves remember by it whom the module has welcomed. A module that is renamed overrides it with its old name.</summary>
    public virtual string Key => GetType().Name;

    protected WorldClock Clock => World.Clock;

    /// <summary>The module's own dice, for what comes and goes with the players: it must not change what a seed deals elsewhere.</summary>
    protected Random Dice => field ??= new(unchecked(World.Seed + Clock.Now));

    /// <summary>
    /// Tells it when what is told now, such as how a battle has ended, has been read: a line on the screen gives way to the next.
    /// </summary>
    protected void TellNext(Player player, int text, params string[] values)
    {
        const int SecondsToRead = 3;
        Clock.At(Clock.Time + SecondsToRead, () => player.Tell(text, values));
    }

    /// <summary>For <see cref="Enter"/>, when there is nobody to push to yet.</summary>
    protected void TellOnArrival(Player player, int text) => Clock.After(SecondsToArrive, () => player.Tell(text));

    /// <summary>The world is made or loaded. Saved timers go on by themselves; start here what is not saved.</summary>
    public virtual void Start()
    {
    }

    /// <summary>The world comes from a save of an earlier version. Called before <see cref="Start"/>.</summary>
    public virtual void Upgrade(int version)
    {
    }

    /// <summary>
    /// Once for each player, before <see cref="Enter"/>: give here what everybody starts with. Players of a save that is older than
    /// the module get it at their next login.
    /// </summary>
    public virtual void OnFirstEnter(Player player)
    {
    }

    /// <summary>
    /// Once for the playground's commander, after all <see cref="OnFirstEnter"/>: give what fills this feature's windows.
    /// </summary>
    public virtual void FillPlayground(Player player)
    {
    }

    /// <summary>At every login. Set here what the player's record is to show; there is nobody to push to yet.</summary>
    public virtual void Enter(Player player)
    {
    }

    /// <summary>At the daily reset, for each player who is online. The others find the new day at <see cref="Enter"/>.</summary>
    public virtual void OnNewDay(Player player)
    {
    }

    /// <summary>A feature has just opened to a player who is online. The others find it open at <see cref="Enter"/>.</summary>
    public virtual void OnFeatureOpened(Player player, int feature)
    {
    }

    /// <summary>
    /// Counts what waits behind this module's buttons, for <see cref="RedPoints"/>. It follows <see cref="Enter"/>, <see cref="OnNewDay"/>
    /// and <see cref="OnFeatureOpened"/>; after its own changes the module calls it itself.
    /// </summary>
    public virtual void ShowRedPoints(Player player)
    {
    }

    /// <summary>A player has done something that tasks or events may count: see <see cref="Player.Did"/>.</summary>
    public virtual void OnDeed(Player player, Deed deed)
    {
    }

    /// <summary>A player or a commander has become a member of a league; in a new world also before <see cref="Start"/>.</summary>
    public virtual void OnJoin(Player player, League league)
    {
    }

    /// <summary>A player or a commander is no longer a member. The league may have ended with that.</summary>
    public virtual void OnLeave(Player player, League league)
    {
    }

    /// <summary>
    /// A player or a commander has ascended into this world, with all own states and with the timers that name them. Mend here what
    /// refers to things of the old world, and fetch what that world kept for them. They are in no league yet.
    /// </summary>
    /// <param name="before">The same player in the old world.</param>
    public virtual void OnArrive(Player player, Player before)
    {
    }

    /// <summary>
    /// A player or a commander has ascended out of this world: take them out of its lists. <see cref="World.Find(long)"/> still finds them.
    /// </summary>
    public virtual void OnDepart(Player player)
    {
    }

    /// <summary>A player has paid for a product, and has got it.</summary>
    public virtual void OnTopUp(Player player, Tables.pay_game_config product)
    {
    }

    /// <summary>A request has cost a player crystals, and has not been refused.</summary>
    public virtual void OnCrystalsSpent(Player player, int crystals)
    {
    }

    /// <summary>
    /// An item is used in the bag. The module that knows it applies its effect and returns true; the bag then takes the item.
    /// </summary>
    public virtual bool Use(Player player, ItemUse use) => false;

    /// <summary>
    /// A player is given goods, or with a negative number pays them. The module that stores them itself, as with captains or ships,
    /// returns true.
    /// </summary>
    public virtual bool Keep(Player player, sbyte sort, int id, int num) => false;

    /// <summary>How many the player has of goods that this module keeps; null for all others. Without it they cannot be paid.</summary>
    public virtual int? Count(Player player, sbyte sort, int id) => null;
}
