/*
 * Fills one row for an agreement between leagues, with the other league's sign and either the time
 * left or a note that an answer is awaited. ShowTime is static and works on the countdown it is
 * given, so other views can show the same text.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>An agreement in force, or an offer that waits for the other league.</summary>
public sealed class ItemLeagueAgreementWinAgreementList : Component
{
    [Child("iconImg")] private readonly Sprite iconImg = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("timeLab")] private readonly Countdown timeLab = null!;
    [Child("lookBt")] private readonly Button lookBt = null!;
    [Child("delBt")] private readonly Button delBt = null!;

    public static void ShowTime(Countdown time, proto_guild_agreement_info agreement)
    {
        time.Write = seconds => IncClass.Inter(Say.AgreementEndsIn, IncClass.secondToDayTime(seconds));
        time.Until(agreement.state == AgreementState.InForce ? agreement.end_time : 0);
        // An offer has no end to count to, so it passes 0 above. The waiting text is written
        // afterwards, to stand over anything the countdown has put there.
        if (agreement.state == AgreementState.Offered)
        {
            time.Node.Get<Label>()!.Text = IncClass.Inter(Say.WaitingForAnswer);
        }
    }

    public void initData(proto_guild_agreement_info agreement, Action<proto_guild_agreement_info> look, Action ended)
    {
        var other = agreement.tshort_guild_info;
        iconImg.PictureName = $"league{other.guild_icon_id}";
        nameLab.Text = IncClass.getGuildName(other);
        // Set before ShowTime starts the countdown, so that its end is not missed.
        timeLab.Ended = ended;
        ShowTime(timeLab, agreement);
        lookBt.Click = _ => look(agreement);
        delBt.Click = _ => Net.send(new send_guild_agreement_answer { id = agreement.id, is_ok = false });
        // Only an offer can be dropped here, and only by a member whose post has the power; isTip
        // is false because this merely decides what to show.
        delBt.Node.Active = agreement.state == AgreementState.Offered
            && IncClass.checkLeaguePower(Common.userVo.guild_post, LeaguePower.Agreement, isTip: false);
    }
}
