/*
 * Shows the icon and name of the league behind an offer, and keeps the offer in dataVo, from which
 * the window takes the clauses to show and the id to answer with.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A league whose offer waits for an answer.</summary>
public sealed class ItemLeagueAgreementWinLeagueList : Component
{
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("leagueNameLab")] private readonly Label leagueNameLab = null!;

    public proto_guild_agreement_info dataVo { get; private set; } = null!;

    public void initData(proto_guild_agreement_info offer)
    {
        dataVo = offer;
        leagueIcon.PictureName = $"league{offer.tshort_guild_info.guild_icon_id}";
        leagueNameLab.Text = IncClass.getGuildName(offer.tshort_guild_info);
    }
}
