using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Who holds a record of a raid or of the story. Its layout has the label of a time or that of a power.</summary>
public sealed class RecordCard : Component
{
    [Child("holderBox")] private readonly Node holderBox = null!;
    [Child("holderBox/headImg")] private readonly Sprite headImg = null!;
    [Child("holderBox/nameLab")] private readonly Label nameLab = null!;
    [Child("holderBox/timeLab")] private readonly Label? timeLab = null;
    [Child("holderBox/powerLab")] private readonly Label? powerLab = null;
    [Child("holderBox/lookBt")] private readonly Button lookBt = null!;
    [Child("noTipsImg")] private readonly Node noTipsImg = null!;

    public void initData(proto_chapter_user_info? holder, Action<proto_chapter_user_info> look)
    {
        holderBox.Active = holder is not null;
        noTipsImg.Active = holder is null;
        if (holder is not null)
        {
            headImg.PictureName = holder.user_pic;
            nameLab.Text = IncClass.getUserName(holder.short_user_name);
            timeLab?.Text = IncClass.secondToTime(holder.value);
            powerLab?.Text = Figures.Whole(holder.value);
            lookBt.Click = _ => look(holder);
        }
    }
}
