/*
 * Keeps the league's agreements and offers in allAgreementVos and draws them, with a box that
 * shows one agreement in full. OnStart asks for the whole list, and requestData takes the server's
 * messages. A full reply empties the list first, while a push is merged into it by id; both then
 * go through refreshAgreement to ShowAgreements, which drops what has ended and redraws the views
 * built on the list.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>
/// The agreements of the player's league. Every member may read them; whoever has the right makes offers and answers them.
/// </summary>
public sealed partial class LeagueAgreementWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/agreementListBox/agreementListGridBox/agreementList")]
    private readonly Grid<ItemLeagueAgreementWinAgreementList> agreementList = null!;

    [Child("AnchorCenter/agreementListBox/noTips")] private readonly Node noTips = null!;
    [Child("lookBox")] private readonly Node lookBox = null!;
    [Child("lookBox/lookListBox/lookListGridBox/lookList")] private readonly Grid<ItemLeagueAgreementWinInvitedList> lookList = null!;
    [Child("lookBox/timeLab")] private readonly Countdown lookTimeLab = null!;

    private readonly List<proto_guild_agreement_info> allAgreementVos = [];

    /// <summary>The agreement in the look box.</summary>
    private long lookedAt;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_guild_agreement_list reply:
                allAgreementVos.Clear();
                refreshAgreement(reply.guild_agreement_tlist);
                break;
            case recv_ref_guild_agreement_list push:
                refreshAgreement(push.guild_agreement_list);
                // A changed agreement can change which leagues may be invited, so an open
                // invitation box asks for them again.
                AskForLeagues();
                break;
            case recv_get_agreement_guild_list reply:
                invitationList.Fill(reply.guild_list, (row, league) => row.initData(league, agreementIdVos), league => league.id);
                break;
            case recv_guild_agreement_invitation reply:
                // The row has shown the offer as sent since the press, so a refusal needs the list
                // of leagues anew.
                IncClass.askAgainIfRefused(reply.result, send_get_agreement_guild_list.Id);
                break;
            case recv_guild_agreement_answer reply:
                IncClass.askAgainIfRefused(reply.result, send_get_guild_agreement_list.Id);
                break;
        }
    }

    public override void closeWin()
    {
        base.closeWin();
        Net.send(send_guild_agreement_out.Id);
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        agreementList.EmptyHint = noTips;
        BindOffers();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_guild_agreement_list.Id);
    }

    /// <summary>All clauses, those of the agreement first.</summary>
    private static void ShowClauses(Grid<ItemLeagueAgreementWinInvitedList> list, proto_guild_agreement_info agreement) => list.Fill(
        guild_agreement_config.GetList().OrderBy(clause => !agreement.agreement_id_list.Contains(clause.Id)),
        (row, clause) => row.initData(clause, agreement.agreement_id_list.Contains(clause.Id)),
        clause => clause.Id);

    private void refreshAgreement(List<proto_guild_agreement_info> changed)
    {
        foreach (var agreement in changed)
        {
            // A known id is replaced where it stands and keeps its place; an unknown one goes to
            // the end.
            var place = allAgreementVos.FindIndex(held => held.id == agreement.id);
            if (place < 0)
            {
                allAgreementVos.Add(agreement);
            }
            else
            {
                allAgreementVos[place] = agreement;
            }
        }

        ShowAgreements();
    }

    /// <summary>
    /// The rows get this method as a callback too, so it must work at any time from allAgreementVos
    /// alone.
    /// </summary>
    private void ShowAgreements()
    {
        // A negative end_time takes an entry out whatever its state, so a push can remove one by
        // sending it with such a value. An agreement in force also goes once its end is reached:
        // at system_time 1000, one that ends at 1000 is dropped and one that ends at 1001 stays.
        allAgreementVos.RemoveAll(agreement => agreement.end_time < 0
            || (agreement.state == AgreementState.InForce && agreement.end_time <= Common.userVo.system_time));
        // Received offers are left to ShowReceived. An entry with end_time 0 is not listed here
        // either, though it may still be held.
        agreementList.Fill(
            allAgreementVos.Where(agreement => agreement is { state: not AgreementState.Received, end_time: > 0 }),
            (row, agreement) => row.initData(agreement, showAgreementInfo, ShowAgreements),
            agreement => agreement.id);
        ShowReceived();
        if (lookBox.Active)
        {
            // Find gives null if the agreement has just been dropped, and then the box closes.
            showAgreementInfo(allAgreementVos.Find(agreement => agreement.id == lookedAt));
        }
    }

    private void showAgreementInfo(proto_guild_agreement_info? agreement)
    {
        lookBox.Active = agreement is not null;
        if (agreement is not null)
        {
            // Kept as an id and not as the record, since a push may put a new record in its place.
            lookedAt = agreement.id;
            ShowLeague("mainLeague", Common.userVo.short_guild_info);
            ShowLeague("joinLeague", agreement.tshort_guild_info);
            ShowClauses(lookList, agreement);
            ItemLeagueAgreementWinAgreementList.ShowTime(lookTimeLab, agreement);
        }
    }

    /// <summary>
    /// The side is the name of a child of lookBox, and both paths are built from it, so it must
    /// match the node's name exactly.
    /// </summary>
    private void ShowLeague(string side, proto_short_guild_info league)
    {
        lookBox.Find<Sprite>($"{side}/leagueIcon")!.PictureName = $"league{league.guild_icon_id}";
        lookBox.Find<Label>($"{side}/leagueNameLab")!.Text = IncClass.getGuildName(league);
    }
}
