using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>How a league is shown: its name, and its emblem beside it.</summary>
internal static class LeagueSign
{
    /// <summary>Without a league both are hidden.</summary>
    public static void Show(proto_short_guild_info league, Label name, Sprite emblem)
    {
        name.Node.Active = league.guild_id > 0;
        name.Text = IncClass.getGuildName(league);
        ShowEmblem(emblem, league.guild_icon_id);
    }

    /// <param name="icon">0 for none.</param>
    public static void ShowEmblem(Sprite emblem, int icon)
    {
        emblem.Node.Active = icon > 0;
        emblem.PictureName = icon > 0 ? $"league{icon}" : "";
    }
}
