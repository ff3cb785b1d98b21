/*
 * Lets a player fight the story's battles and claim its chapter rewards. An attack request is
 * checked against the player's progress, then Fight opens the battle with this module as its owner
 * and the level's tag, from which Holds and Settle later rebuild the level. Settle notes records,
 * pays a first victory, and sends the chapter last asked for again. Progress lives in
 * CampaignState, once for each form; which chapter is open and whether its reward is due are
 * derived from the stars and the count of claimed chapters.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>
/// The story: chapters of battles, each in a normal and an elite form. A battle opens with the victory before it, a chapter with the reward
/// of the one before and a level of the observatory. Ships come back whole, and only the first victory pays.
/// </summary>
public sealed class Campaign : Module, IBattleOwner
{
    /// <summary>By player: the chapter that was asked for last. A record does not say whether it is the elite one.</summary>
    private readonly Dictionary<long, (int Chapter, bool IsElite)> views = [];

    public override void ShowRedPoints(Player player)
    {
        var state = player.Get<CampaignState>();
        // Each form has at most one reward due, since its next chapter opens only by claiming, so
        // this is 0, 1 or 2.
        var due = new[] { state.Normal, state.Elite }.Count(progress => progress.IsRewardDue);
        World.Module<RedPoints>().Show(player, RedPointId.Story, due);
    }

    public override void FillPlayground(Player player)
    {
        const int WonUpTo = 402;
        var state = player.Get<CampaignState>();
        foreach (var level in story_battle_config.GetList().Where(level => level.Id <= WonUpTo))
        {
            // Gives two stars where the id leaves a remainder of 2 by three, else three: 401 gets
            // 2, 402 gets 3.
            state.Normal.Stars[level.Id] = 3 - (level.Id % 3 / 2);
            player.Did(TaskSort.WinStory, level.Id);
        }

        // 402 / 100 - 1 = 3, which leaves chapter 4 as the open one, with its reward still to be
        // claimed.
        state.Normal.ChaptersClaimed = (WonUpTo / 100) - 1;
    }

    public recv_get_chapter_info Handle(Player player, send_get_chapter_info request)
    {
        var reached = ProgressOf(player, request.is_elite).Chapter;
        // Zero asks for the furthest open chapter; other numbers are pulled into the open range,
        // so a locked chapter is never shown.
        var chapter = request.chapter_id == 0 ? reached : Math.Clamp(request.chapter_id, 1, reached);
        views[player.Id] = (chapter, request.is_elite);
        return RecordOf(player, chapter, request.is_elite);
    }

    public recv_receive_chapter Handle(Player player, send_receive_chapter request)
    {
        var progress = ProgressOf(player, request.is_elite);
        // Chapters are claimed strictly in order, and only the furthest open one can be due.
        if (!progress.IsRewardDue || request.chapter_id != progress.Chapter)
        {
            throw new Refusal(Say.NotReachedYet);
        }

        // Given before the count goes up, because progress.Chapter is computed from
        // ChaptersClaimed and would already name the next chapter.
        new Bundle(chapter_config.GetObj(progress.Chapter).GoodsOf(request.is_elite)).Give(player);
        progress.ChaptersClaimed++;
        ShowRedPoints(player);
        return new();
    }

    public recv_team_atk_chapte Handle(Player player, send_team_atk_chapte request)
    {
        var (state, order) = (player.Get<CampaignState>(), request.atk_info ?? throw new Refusal(Say.WrongInput));
        var row = story_battle_config.GetList().FirstOrDefault(row => row.Id == order.one2) ?? throw new Refusal(Say.WrongInput);
        var level = new StoryLevel(row, IsElite: order.one3 != 0);
        // The first reason that applies is the one told. IsOpen repeats IsNext, so when its turn
        // comes only a missing normal victory can make it fail. Zero means that nothing stands in
        // the way.
        var refusal = IsFighting(state) ? Say.NotDuringBattle
            : Buildings.LevelOf(player, BuildSort.Story) < level.BuildingLevel ? Say.NotReachedYet
            : !IsNext(player, level) ? Say.WinPreviousLevelFirst
            : !IsOpen(player, level) ? Say.NormalStoryFirst
            : order.hero_id_list.Count > row.MostShips ? Say.OnlyThreeShips
            : 0;
        if (refusal > 0)
        {
            throw new Refusal(refusal);
        }

        var fleet = Fleets.Pick(player, order.hero_id_list, order.formation_id, inAnyState: true);
        // Skipping the battle takes an elite level, the client's wish and the privilege; without
        // one of them the battle runs its time.
        var isInstant = level.IsElite && order.one4 != 0 && Privileges.Of(player, Privilege.UnwatchedStoryBattles) > 0;
        // Id and tag are kept together: the id tells whether a battle still runs, the tag on which
        // level and in which form.
        state.BattleId = Fight(player, fleet, level, isInstant);
        state.BattleTag = level.Tag;

        // Without having watched, the player would not know why nothing has changed.
        return new() { result = isInstant && World.Module<Replays>().PartOf(player, state.BattleId) is { is_win: false }
            ? Say.FleetBeatenBack
            : 0 };
    }

    /// <summary>
    /// Only a normal battle waits, and only for the player whose latest one it is. Opens must stay
    /// last, since its first call for a battle starts the dialogue.
    /// </summary>
    bool IBattleOwner.Holds(long battleId, long tag, Player watcher) => StoryLevel.Of(tag) is { IsElite: false } level
        && watcher.Get<CampaignState>().BattleId == battleId && World.Module<Dialogues>().Opens(watcher, battleId, level.Row.Id);

    public void Settle(long battleId, long tag, Outcome outcome)
    {
        // The first fleet is the player's own, because StoryLevel.SetupFor puts it there.
        var (level, own) = (StoryLevel.Of(tag), outcome.Fleets[0]);
        var player = World.Find(own.UserId)!;
        var isWon = outcome.Winner == own.Fleet.Side;
        // Comes before the check for commanders, whose victories count as records too;
        // StoryRecords has them fight for that.
        if (isWon)
        {
            World.Module<StoryRecords>().Note(level, battleId, outcome);
        }

        // Commanders have no progress to advance and no window to refresh.
        if (player.IsCommander)
        {
            return;
        }

        if (isWon)
        {
            Win(player, level, own);
        }

        // Follows Win, so that the new stars are in it, and is sent after a defeat as well. Views
        // are held in memory only, so a player who has not asked for a chapter gets nothing.
        if (views.TryGetValue(player.Id, out var view))
        {
            player.Push(RecordOf(player, view.Chapter, view.IsElite));
        }
    }

    /// <summary>
    /// Checks nothing and leaves CampaignState alone, which is why StoryRecords can use it for
    /// commanders. Conditions and the stored battle id are up to the caller.
    /// </summary>
    internal long Fight(Player player, Fleet fleet, StoryLevel level, bool isInstant) => World.Module<Battles>().Open(
        level.SetupFor(player, fleet), this, level.Tag, new() { name = level.NameKey }, isInstant ? BattleCall.Instant : null);

    private static StoryProgress ProgressOf(Player player, bool isElite) =>
        isElite ? player.Get<CampaignState>().Elite : player.Get<CampaignState>().Normal;

    /// <summary>An elite battle takes the normal one, too.</summary>
    private static bool IsOpen(Player player, StoryLevel level) =>
        IsNext(player, level) && (!level.IsElite || ProgressOf(player, isElite: false).Stars.ContainsKey(level.Row.Id));

    /// <summary>The player has come so far in its form of the story.</summary>
    private static bool IsNext(Player player, StoryLevel level)
    {
        var progress = ProgressOf(player, level.IsElite);
        // The first level of an open chapter needs no victory before it; others need the level
        // with the id one lower, so 402 at position 2 needs stars for 401.
        return level.Row.Chapter <= progress.Chapter && (level.Row.Position == 1 || progress.Stars.ContainsKey(level.Row.Id - 1));
    }

    /// <summary>
    /// The stored id outlives its battle, so only Battles can tell whether it is still being
    /// fought.
    /// </summary>
    private bool IsFighting(CampaignState state) => World.Module<Battles>().Find(state.BattleId) is not null;

    private void Win(Player player, StoryLevel level, FleetOutcome own)
    {
        const int MostStars = 3;
        var (stars, id) = (ProgressOf(player, level.IsElite).Stars, level.Row.Id);
        // A missing entry means a first victory, so this has to be asked before the stars are
        // stored below.
        if (!stars.ContainsKey(id))
        {
            own.Loot.AddRange(level.Goods);
        }

        // One star is lost for each ship without hull, but never below one, and a worse repeat
        // keeps the old result: with two ships lost 3 - 2 = 1, and an earlier 2 stays.
        stars[id] = Math.Max(stars.GetValueOrDefault(id, 1), MostStars - own.Ships.Count(ship => ship.Hull == 0));
        player.Did(level.IsElite ? TaskSort.WinEliteStory : TaskSort.WinStory, id);
        player.Did(TaskSort.WinBattle, (int)ServerBattleType.Server_Story);
        ShowRedPoints(player);
        if (!level.IsElite)
        {
            Dialogues.TellVictory(player, id);
        }
    }

    /// <summary>
    /// More than a read: asking for the record holders of an open level can send a commander into
    /// battle there. The chapter needs at least one level, as the first one supplies the building
    /// limit.
    /// </summary>
    private recv_get_chapter_info RecordOf(Player player, int chapter, bool isElite)
    {
        var (state, progress) = (player.Get<CampaignState>(), ProgressOf(player, isElite));
        List<StoryLevel> levels = [.. story_battle_config.OfChapter(chapter).Select(row => new StoryLevel(row, isElite))];

        // Clients mark the level where it is fought, and begin no other meanwhile.
        var running = IsFighting(state) ? state.BattleId : 0;
        // The tag includes the form, so while an elite battle runs, the normal view has its
        // battle_id but a battle_tool of 0.
        return new()
        {
            chapter_id = chapter, now_chapter_id = progress.Chapter, is_receive = chapter <= progress.ChaptersClaimed,
            goods_list = Goals.GoodsOf(chapter_config.GetObj(chapter).GoodsOf(isElite)), limit_build_lv = levels[0].BuildingLevel,
            build_lv = Buildings.LevelOf(player, BuildSort.Story), battle_id = running,
            battle_tool = running > 0 ? levels.Find(level => level.Tag == state.BattleTag)?.Row.Id ?? 0 : 0,
            level_list = levels.ConvertAll(level => new proto_chapter_info
            {
                id = level.Row.Id, position = (sbyte)level.Row.Position, limit_lv = level.BuildingLevel, is_open = IsOpen(player, level),
                star_num = (sbyte)progress.Stars.GetValueOrDefault(level.Row.Id), hero_list = level.EnemiesOf(player),
                goods_list = Drop.Sum(level.Goods),
                record_user_list = IsOpen(player, level) ? World.Module<StoryRecords>().HoldersOf(level) : [],
            }),
        };
    }
}

/// <summary>
/// The two forms advance separately; only Campaign.IsOpen ties an elite level to the normal
/// victory.
/// </summary>
[Saved("campaign")]
internal sealed class CampaignState
{
    public StoryProgress Normal { get; set; } = new();

    public StoryProgress Elite { get; set; } = new();

    /// <summary>The latest battle, which may be over.</summary>
    public long BattleId { get; set; }

    /// <summary>Its <see cref="StoryLevel.Tag"/>.</summary>
    public long BattleTag { get; set; }
}

internal sealed class StoryProgress
{
    /// <summary>By level, of those that are won.</summary>
    public Dictionary<int, int> Stars { get; set; } = [];

    /// <summary>
    /// Also the number of the last claimed chapter, as they are claimed in order from 1.
    /// </summary>
    public int ChaptersClaimed { get; set; }

    /// <summary>The furthest that is open.</summary>
    internal int Chapter => Math.Min(ChaptersClaimed + 1, chapter_config.GetList()[^1].Id);

    /// <summary>
    /// Once the last chapter is claimed, Chapter stops at its number and no longer exceeds the
    /// count, so nothing is due again. With 3 claimed, chapter 4 is due when all its levels have
    /// stars.
    /// </summary>
    internal bool IsRewardDue =>
        Chapter > ChaptersClaimed && story_battle_config.OfChapter(Chapter).All(level => Stars.ContainsKey(level.Id));
}
