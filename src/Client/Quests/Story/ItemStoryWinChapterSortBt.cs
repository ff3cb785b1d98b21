/*
 * Fills one row of the chapter list with number and name, where a closed chapter shows its lock
 * and a disabled button; a click hands only the chapter's id back to the caller.
 */
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A chapter in the list from which the player chooses.</summary>
public sealed class ItemStoryWinChapterSortBt : Component
{
    [Child("chapterSortNameLab")] private readonly Label chapterSortNameLab = null!;
    [Child("lockImg")] private readonly Node lockImg = null!;

    public void initData(chapter_config chapter, bool isOpen, Action<int> chosen)
    {
        var button = Node.Get<Button>()!;
        chapterSortNameLab.Text = $"{chapter.Id}. {chapter.Name}";
        lockImg.Active = !isOpen;
        button.Disabled = !isOpen;
        button.Click = _ => chosen(chapter.Id);
    }
}
