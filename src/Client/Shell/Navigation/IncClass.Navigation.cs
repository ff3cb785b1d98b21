namespace Voidrim.Client;

/// <summary>Ways that lead on from several features.</summary>
public static partial class IncClass
{
    /// <summary>The player's league, or the leagues that can be joined.</summary>
    public static void openLeagueWin() =>
        Main.Instance.OpenWindow(Common.userVo.short_guild_info.guild_id < 1 ? WinName.JoinLeagueWin : WinName.LeagueWin);

    /// <summary>The rewards for levels.</summary>
    public static void openActivityType2(object? obj)
    {
        Common.autoOpenActivityType = ActivityWin.ForPowerGift;
        Main.Open<ActivityWin>();
    }

    /// <summary>For a window that had music of its own, and closes.</summary>
    public static void playMusicOfView()
    {
        if (CityWin.Instance is { IsShown: true })
        {
            SoundAction.PlayMusic("city");
        }
        else if (Map.Instance is { IsShown: true })
        {
            SoundAction.PlayMusic("bigmap");
        }
    }
}
