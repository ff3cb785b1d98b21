/*
 * Gives four channel buttons a switch each, whose state lives only in the stored preferences. Bind
 * ties a button to its preference, where 1 means hidden and any other number means shown.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Which channels are left out of the latest line that the overlay and the battle screen show.</summary>
public sealed class ChatFilterWin : BaseUI
{
    [Child("worldChatBt")] private readonly Button worldChatBt = null!;
    [Child("leagueChatBt")] private readonly Button leagueChatBt = null!;
    [Child("battleChatBt")] private readonly Button battleChatBt = null!;
    [Child("systemChatBt")] private readonly Button systemChatBt = null!;

    protected override void OnCreate()
    {
        base.OnCreate();
        Bind(worldChatBt, PrefsName.HideWorldChat);
        Bind(leagueChatBt, PrefsName.HideLeagueChat);
        Bind(battleChatBt, PrefsName.HideBattleChat);
        Bind(systemChatBt, PrefsName.HideSystemChat);
    }

    /// <summary>
    /// State is read anew at each click and each Show, so the picture can't differ from what is
    /// stored: 1 becomes 0, anything else becomes 1.
    /// </summary>
    private void Bind(Button button, string preference)
    {
        bool IsHidden() => Stage.Preferences.GetInt(preference) == 1;
        void Show() => button.PictureName = SpriteName.Switch(IsHidden());
        button.Click = _ =>
        {
            Stage.Preferences.Set(preference, IsHidden() ? 0 : 1);
            Show();
        };
        Show();
    }
}
