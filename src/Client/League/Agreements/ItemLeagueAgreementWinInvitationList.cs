/*
 * Shows one league and offers it the clauses when the button is pressed; the button then gives way
 * to the sent mark without waiting for the server's reply.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A league that can be offered an agreement.</summary>
public sealed class ItemLeagueAgreementWinInvitationList : Component
{
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;
    [Child("leaderNameLab")] private readonly Label leaderNameLab = null!;
    [Child("invitationBt")] private readonly Button invitationBt = null!;
    [Child("sentLab")] private readonly Node sentLab = null!;

    public void initData(proto_user_guild_info league, List<int> clauses)
    {
        leagueIcon.PictureName = $"league{league.icon_id}";
        leagueNameLab.Text = IncClass.getGuildName(league.short_guild_name);
        leaderNameLab.Text = IncClass.Inter(Say.LedBy, IncClass.getUserName(league.short_user_name));
        invitationBt.Click = _ =>
        {
            // The clauses are the caller's own list, not a copy, so a press sends what it holds at
            // that moment, even terms confirmed after this row was filled.
            Net.send(new send_guild_agreement_invitation { guild_id = league.id, agreement_id_list = clauses });
            invitationBt.Node.Active = false;
            sentLab.Active = true;
        };
    }
}
