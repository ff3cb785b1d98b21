/*
 * Fills a record's card with its holder, or shows the picture for none; the caller passes in what
 * a press on the look button does.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Who holds one of a level's two records. Its layout has the label of a time or that of a power.</summary>
public sealed class ItemStoryRecord : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("timeLab")] private readonly Label? timeLab = null;
    [Child("powerLab")] private readonly Label? powerLab = null;
    [Child("lookBt")] private readonly Button lookBt = null!;
    [Child("noTipsImg")] private readonly Node noTipsImg = null!;

    public void initData(proto_chapter_user_info? holder, Action<proto_chapter_user_info> look)
    {
        // The label that the layout has decides how the value is written: as a time if timeLab is
        // there, else as a whole number. One of the two must exist.
        var valueLab = timeLab ?? powerLab!;
        headImg.Node.Active = nameLab.Node.Active = lookBt.Node.Active = valueLab.Node.Active = holder is not null;
        noTipsImg.Active = holder is null;
        if (holder is not null)
        {
            (headImg.PictureName, nameLab.Text) = (holder.user_pic, IncClass.getUserName(holder.short_user_name));
            valueLab.Text = timeLab is null ? Figures.Whole(holder.value) : IncClass.secondToTime(holder.value);
            // Set only for a holder; without one the button is hidden, along with any earlier
            // action.
            lookBt.Click = _ => look(holder);
        }
    }
}
