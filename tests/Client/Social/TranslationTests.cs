/*
 * A second player posts the same Japanese text twice, and both rows are followed while the player
 * translates one, turns it back, reloads and reopens the chat. The pair is read from the end of
 * the list.
 */
using Voidrim.Protocol;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>In Russian, because the button must not depend on the player's own language.</summary>
public sealed class TranslationTests() : SocialErrand(language: LanguageKey.ru)
{
    [Fact]
    public void A_translation_reaches_every_row_of_its_text_and_is_remembered()
    {
        const string Russian = "Надо подумать.", Japanese = "ちょっと考えさせて。";
        Common.systemLanguageKey = LanguageKey.ru;
        using var other = new SecondClient(Driver);
        other.Send(new send_send_chat_info { content = Japanese });
        other.Send(new send_send_chat_info { content = Japanese });
        Click(Plate);

        Click(Rows()[^1].Find("userChatBox/transBt")!);
        Assert.Equal([Russian, Russian], Lines().TakeLast(2));
        // The second click turns back only the row it hits.
        Click(Rows()[^1].Find("userChatBox/transBt")!);
        Assert.Equal([Russian, Japanese], Lines().TakeLast(2));
        ChatWin.Instance!.reloadChat();
        Assert.Equal([Japanese, Japanese], Lines().TakeLast(2));

        // No row's button is pressed after reopening, so the Russian has to come from what was
        // kept.
        Click($"{ChatBox}/closeBt", Plate);
        Assert.Equal([Russian, Russian], Lines().TakeLast(2));
    }
}
