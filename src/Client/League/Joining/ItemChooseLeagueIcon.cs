/*
 * Shows one emblem and keeps its number in Icon, where LeagueCharter reads which one the player
 * picked.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>An emblem that a league can take.</summary>
public sealed class ItemChooseLeagueIcon : Component
{
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;

    public short Icon { get; private set; }

    public void initData(short icon)
    {
        Icon = icon;
        leagueIcon.PictureName = $"league{icon}";
    }
}
