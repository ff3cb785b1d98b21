/*
 * Runs the invasion raid as one battle between the team and timed waves of outlaws. Begin opens
 * the battle with the room's id as its tag, and Settle gets that tag back with the outcome, ends
 * the raid and adds the raid coins. In between, Tick runs each second to note wrecks, let
 * commanders act and push news. Score and energy are not stored but worked out from the kills in
 * the fleets; what cannot be derived, such as energy spent, is kept for each member in Invaders
 * until End removes it.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The invasion: a team holds out against waves. Kills bring score and energy, and energy buys skills for all.</summary>
public sealed partial class Invasions : Module, ITeamRaid, IBattleOwner
{
    /// <summary>
    /// Seconds bounds how many waves can arrive: with 22 seconds between them, a tenth comes at 9 *
    /// 22 = 198, still within 210. LevelsPerWave adds up, so the third wave has 4 levels more than
    /// the first.
    /// </summary>
    private const int Seconds = 210, SecondsBetweenWaves = 22, LevelsPerWave = 2, MostUnits = 220, Backdrop = 12;

    /// <summary>A frigate counts once, a battleship five times.</summary>
    private const int ScorePerType = 10;

    private const int FirstEnergy = 20, EnergyPerKill = 6;

    /// <summary>After the battles have been resumed.</summary>
    public override ModuleOrder Order => ModuleOrder.AfterBattles;

    public sbyte Kind => RaidKind.Invasion;

    public OpeningHours Hours { get; } = new(every: Calendar.Hour, lasts: 50 * Calendar.Minute);

    public int MostMembers => 5;

    private Battles Battles => World.Module<Battles>();

    private Rooms Rooms => World.Module<Rooms>();

    /// <summary>
    /// One dictionary for the members of all rooms, by player id.
    /// </summary>
    private Dictionary<long, Invader> Invaders => World.Get<InvasionBook>().Team;

    public override void Start()
    {
        foreach (var room in Rooms.All.FindAll(room => room.HasBegun && room.Raid.Fb_Type_Id == Kind))
        {
            if (Battles.Find(room.ToolId) is null)
            {
                // The save has lost its battle.
                End(room, []);
            }
            else
            {
                // Begin starts with 1. The 0 makes the first tick after a restart send the wave
                // news again for any wave from 1 up.
                Clock.After(1, () => Tick(room, shownWave: 0));
            }
        }
    }

    /// <summary>Each member brings another fleet into every wave.</summary>
    public long Begin(Room room)
    {
        var team = Rooms.PlayersIn(room).Select(player => FightFleets.Whole(player, room.Find(player.Id)!.Fleet, Side.Defenders));
        var setup = new FightSetup
        {
            Kind = ServerBattleType.Server_Invade, Backdrop = Backdrop, Seconds = Seconds, MostUnits = MostUnits, HoldsMiddle = true,
            Fleets = [.. team, .. WavesOf(room)],
        };
        // A fresh record for everyone, so that no spent energy or waits come over from an earlier
        // raid.
        room.Members.ForEach(member => Invaders[member.Id] = new());
        // The room gets its ToolId from what this method returns, so Tick must not run at once: it
        // would find no battle and stop for good.
        Clock.After(1, () => Tick(room, shownWave: 1));
        return Battles.Open(setup, this, room.Id, RaidFleets.TitleOf(room.Raid));
    }

    /// <param name="tag">The room.</param>
    public void Settle(long battleId, long tag, Outcome outcome)
    {
        // Without its room there is no team to score or pay.
        if (Rooms.All.Find(room => room.Id == tag) is not { } room)
        {
            return;
        }

        // The last kills have come after the last look.
        ShowUsers(room, outcome.Fleets, player => room.Find(player.Id) is not null);

        // The score decides, whether or not a ship of the team is left.
        var result = End(room, outcome.Fleets);
        // Reaching the first step of the score list is enough for the team to win.
        outcome.Winner = result.now_score >= result.fb_score_list[0].need_score ? Side.Defenders : Side.Attackers;
        foreach (var member in result.user_list)
        {
            // The coins are added to the member's first fleet in the outcome, not paid to the
            // player here.
            outcome.Fleets.First(fleet => fleet.UserId == member.user_id).Paid.Add(new(GoodsSort.RaidMoney, 0, member.raid_money));
        }
    }

    public recv_get_invade_user_list Handle(Player player, send_get_invade_user_list request) =>
        Find(request.battle_id) is var (room, fight)
        ? new() { user_list = UsersOf(room, fight.Fleets), revive_need_money = RevivalCrystals, fb_score_list = StepsOf(room) } : new();

    /// <summary>
    /// A raid of 5 waves with 3 members gives 15 fleets, three at each arrival time. Repeat yields
    /// the same FightFleet object each time, not copies.
    /// </summary>
    private static IEnumerable<FightFleet> WavesOf(Room room) =>
        RaidFleets.Of(room.Raid, Side.Attackers, SecondsBetweenWaves, LevelsPerWave)
            .SelectMany(wave => Enumerable.Repeat(wave, room.Members.Count));

    /// <summary>
    /// The full score is what killing every ship would bring, with the same weights as ScoreOf.
    /// Waves of types 1, 1, 2 and 5 sum to 9, so 3 members make 3 * 10 * 9 = 270.
    /// </summary>
    private static List<proto_fb_score_info> StepsOf(Room room) =>
        TeamRaids.StepsOf(room, room.Members.Count * ScorePerType * room.Raid.ShipTypes.Sum(wave => wave.Sum()));

    private static IEnumerable<ShipOutcome> ShipsOf(Player player, IEnumerable<FleetOutcome> fleets) =>
        fleets.Where(fleet => fleet.UserId == player.Id).SelectMany(fleet => fleet.Ships);

    /// <summary>
    /// Kills of types 1 and 5 give 10 * 6 = 60. The kills of the player's own ships count, not
    /// those of the team.
    /// </summary>
    private static int ScoreOf(Player player, IEnumerable<FleetOutcome> fleets) =>
        ScorePerType * ShipsOf(player, fleets).SelectMany(ship => ship.Kills).Sum(kill => kill.Stats.Type);

    /// <summary>
    /// Adds a record when there is none, so even reading a member's energy can write to the book.
    /// </summary>
    private Invader InvaderOf(Player player) => Invaders.TryGetValue(player.Id, out var invader) ? invader : Invaders[player.Id] = new();

    /// <summary>
    /// Three kills with 10 energy spent leave 20 + 18 - 10 = 28.
    /// </summary>
    private int EnergyOf(Player player, IReadOnlyList<FleetOutcome> fleets) =>
        FirstEnergy + (EnergyPerKill * ShipsOf(player, fleets).Sum(ship => ship.Kills.Count)) - InvaderOf(player).EnergySpent;

    /// <summary>
    /// The kind must match as well, because rooms of the mystery board keep a board's id in ToolId,
    /// which could equal the id of a battle.
    /// </summary>
    private (Room Room, Fight Fight)? Find(long battleId) =>
        Battles.Find(battleId) is { } fight && Rooms.All.Find(room => room.ToolId == battleId && room.Raid.Fb_Type_Id == Kind) is { } room
            ? (room, fight) : null;

    private List<proto_invade_user_info> UsersOf(Room room, IReadOnlyList<FleetOutcome> fleets) =>
    [
        .. Rooms.PlayersIn(room).Select(player => new proto_invade_user_info
        {
            user_id = player.Id, short_user_name = player.ShortName(), user_pic = player.Info.user_pic, server_id = World.Id,
            now_mp = EnergyOf(player, fleets), now_score = ScoreOf(player, fleets),
        }),
    ];

    /// <summary>
    /// During the battle, the news goes to those who are watching it. Settle chooses the members of
    /// the room instead.
    /// </summary>
    private void ShowUsers(Room room, Fight fight) => ShowUsers(room, fight.Fleets, player => fight.Present.Contains(player.Id));

    private void ShowUsers(Room room, IReadOnlyList<FleetOutcome> fleets, Func<Player, bool> isThere) =>
        World.Push(new recv_ref_invade_user_list { user_list = UsersOf(room, fleets) }, isThere);

    /// <summary>
    /// Anything that needs EnergyOf must come before this, or InvaderOf would put the removed
    /// records back. Without fleets, as from Start, every score is 0.
    /// </summary>
    private recv_get_index_fb_over_info End(Room room, IReadOnlyList<FleetOutcome> fleets)
    {
        room.Members.ForEach(member => Invaders.Remove(member.Id));
        return World.Module<TeamRaids>().End(room, StepsOf(room), player => ScoreOf(player, fleets));
    }

    /// <summary>Once a second: the commanders do their share, and the screens learn of waves, wrecks and scores.</summary>
    private void Tick(Room room, int shownWave)
    {
        // The chain of ticks stops here once the battle is gone; ending the raid is left to
        // Settle.
        if (Battles.Find(room.ToolId) is not { } fight)
        {
            return;
        }

        var (wave, _, secondsLeft) = fight.Waves();
        // Hands on the wave just read, so that the news below goes out once for each change.
        Clock.After(1, () => Tick(room, wave));
        foreach (var player in Rooms.PlayersIn(room))
        {
            // Comes before PlayFor, whose list of wrecks rests on these notes.
            NoteWrecks(player, fight);
            if (player.IsCommander)
            {
                PlayFor(player, room, fight);
            }
        }

        ShowUsers(room, fight);
        if (wave != shownWave)
        {
            var news = new recv_ref_battle_army_cooltime { now_round = wave, last_cool_time = secondsLeft };
            World.Push(news, player => fight.Present.Contains(player.Id));
        }
    }
}

/// <summary>What a member has done beside the battle. Times are seconds of the battle.</summary>
internal sealed class Invader
{
    /// <summary>
    /// Grows with each purchase and is taken off the energy from kills.
    /// </summary>
    public int EnergySpent { get; set; }

    /// <summary>When each skill can be bought again.</summary>
    public Dictionary<int, int> SkillsReadyAt { get; set; } = [];

    /// <summary>When each wreck was lost, by unit.</summary>
    public Dictionary<int, int> Wrecks { get; set; } = [];
}

/// <summary>
/// Saved because Start goes on with resumed battles without making new records: spent energy, waits
/// and times of loss must outlast a restart.
/// </summary>
[Saved("invasions")]
internal sealed class InvasionBook
{
    /// <summary>The members of all invasions that are under way.</summary>
    public Dictionary<long, Invader> Team { get; set; } = [];
}
