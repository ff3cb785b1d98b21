/*
 * Fills the league, lord and money lines from one holding, in a single call that StellarPanel and
 * StargatePanel make whenever they are filled.
 */
using Voidrim.Engine;
using Voidrim.Engine.Skin;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The lines that the panels of planets and stargates share: league, lord and money.</summary>
public sealed class HolderLines : Component
{
    [Child("guildNameLab")] private readonly Label guildNameLab = null!;
    [Child("guildNameLab/guildIconImg")] private readonly Sprite guildIconImg = null!;
    [Child("leaderNameLab")] private readonly Label leaderNameLab = null!;
    [Child("manorMoneyLab")] private readonly Label manorMoneyLab = null!;

    public void initData(proto_planet_info? holding)
    {
        // False for null as well as for a holding without a league, so the lines below use
        // holding! only where there is data.
        var isHeld = holding is { HasLeague: true };
        guildNameLab.Text = isHeld ? IncClass.getGuildName(holding!.short_guild_info) : Game.WordsOf("@Unclaimed");
        guildNameLab.TextColour = holding?.HolderColour ?? Colours.Neutral;
        (guildIconImg.PictureName, guildIconImg.Colour) = isHeld
            ? (holding!.Emblem, ColorType.NoColor)
            : ("Icon:FlagOutline", Colours.Faint);
        // Depends on user_id alone, not on isHeld; null or an id of 0 gives a dash.
        leaderNameLab.Text = holding is { user_id: > 0 } ? IncClass.getUserName(holding.short_user_name) : "-";
        manorMoneyLab.Text = isHeld ? Figures.Whole(holding!.league_money) : "-";
    }
}
