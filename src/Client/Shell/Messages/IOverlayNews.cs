using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The main overlay, as far as the server's news are shown there: <c>Windows.Find&lt;IOverlayNews&gt;(WinName.SysWin)</c></summary>
public interface IOverlayNews
{
    /// <summary>What the activity button says. Told once a second.</summary>
    /// <param name="seconds">Until the activity ends; null while none is running.</param>
    void showActivity(string name, string picture, int? seconds);

    /// <summary>A line about a battle that concerns the player.</summary>
    void pushBattleWarning(recv_battle_open battle);

    /// <summary>Somebody of the league has helped.</summary>
    void showLeagueHelp(string info);

    /// <summary>The hint about the area has done its work.</summary>
    void hideAreaTip();
}
