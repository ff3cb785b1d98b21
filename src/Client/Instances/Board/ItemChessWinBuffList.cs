/*
 * Fills one row with an effect's picture, name, strength and remaining duration, which is either a
 * number of uses or a countdown that calls the owner back at its end.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An effect on the player's fleet, and how long it lasts.</summary>
public sealed class ItemChessWinBuffList : Component
{
    /// <summary>What lasts so long outlasts the board.</summary>
    private const int EndlessSeconds = 7200;

    [Child("iconImg")] private readonly Sprite iconImg = null!;
    [Child("wayLab")] private readonly Label wayLab = null!;
    [Child("infoLab")] private readonly Label infoLab = null!;
    [Child("timeLab")] private readonly Label timeLab = null!;
    [Child("timeLab")] private readonly Countdown timer = null!;

    /// <summary>Without its sign, which the effect's texts have.</summary>
    public static string StrengthOf(eff_config effect, float strength) =>
        effect.IsPro
            ? string.Create(Figures.Signs, $"{Math.Abs(strength) * 100:0.00}%")
            : string.Create(Figures.Signs, $"{Math.Abs(strength):0.##}");

    public void initData(proto_eff_info buff, Action ended)
    {
        var effect = eff_config.GetObj(buff.eff_id);
        iconImg.PictureName = effect.EffPic;
        wayLab.Text = effect.Name;
        // The sign is dropped by StrengthOf: -0.25 becomes 25 percent, with two decimals, if the
        // effect is IsPro, and otherwise stays 0.25.
        infoLab.Text = effect.Info2.Replace("{0}", StrengthOf(effect, buff.eff_num));
        // Uses win over time, and with neither the label is empty. Timer and label share a node,
        // so the timer is set to 0 before the text is written.
        if (buff.last_num > 0 || buff.last_time < 1)
        {
            timer.Until(0);
            timeLab.Text = buff.last_num > 0 ? IncClass.Inter(Say.BoardEffectUsesLeft, buff.last_num) : "";
            return;
        }

        // Judged anew at each write: at 7200 seconds the label is blank, at 7199 the time appears.
        timer.Write = left => left < EndlessSeconds ? IncClass.Inter(Say.BoardEffectTimeLeft, IncClass.secondToTime2(left)) : "";
        timer.Ended = ended;
        timer.For(buff.last_time);
    }
}
