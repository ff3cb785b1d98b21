/*
 * Keeps one level's data and draws its town on the map: name, lock, done mark, stars and battle
 * sign. StoryWin puts it on a node of the chapter's map and passes in the open state and the
 * battle that it has worked out. Its showInfo reads them back to decide what a click does.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A level on its chapter's map.</summary>
public sealed class ItemStoryList : Component
{
    [Child("townBt")] public readonly Button townBt = null!;
    [Child("townName")] private readonly Label townName = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;
    [Child("doneImg")] private readonly Node doneImg = null!;
    [Child("ItemStoryWinBattleImg")] private readonly Node battleImg = null!;
    [Child("starBox")] private readonly Node starBox = null!;
    [Child("starBox/starImg{1..3}")] private readonly Sprite[] starImgs = null!;

    public proto_chapter_info dataVo { get; private set; } = new();

    public chapter_level_config Row => chapter_level_config.GetObj(dataVo.id);

    public bool _isOpen { get; private set; }

    public bool _isFinish => dataVo.star_num > 0;

    /// <summary>The player's battle that is still being fought on this level; 0 for none.</summary>
    public long _battleId { get; private set; }

    public void initData(proto_chapter_info level, bool isOpen, long battleId)
    {
        dataVo = level;
        _isOpen = isOpen;
        // A closed level drops its battle, so it shows no sign and a click doesn't offer the way
        // there.
        _battleId = isOpen ? battleId : 0;
        townName.Text = Row.Name;
        doneImg.Active = _isFinish;
        starBox.Active = _isFinish;
        lockImg.Active = !isOpen;
        battleImg.Active = _battleId != 0;
        foreach (var (place, star) in starImgs.Index())
        {
            // Places count from 0: with 2 stars, places 0 and 1 are amber and place 2 is faint.
            star.Colour = place < level.star_num ? Colours.Amber : Colours.Faint;
        }
    }
}
