/*
 * Tests what is settled while the client starts: its language, the tables it has stored and the
 * addresses it builds for the back end. Start-up is itself the subject, so each test builds its
 * own GameDriver, after preparing a stage with a chosen desktop or stored preferences where it
 * needs one. SpeakingDesktop stands in for a player's system by reporting a given language.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class StartupTests
{
    /// <summary>
    /// Each case gives the system's language, the key expected from it and a pattern for its
    /// letters. German has no key of its own here and falls back to "en".
    /// </summary>
    [Theory]
    [InlineData("zh-CN", "cn", @"[\u4E00-\u9FFF]")]
    [InlineData("zh-TW", "tc", @"[\u4E00-\u9FFF]")]
    [InlineData("ja-JP", "jp", @"[\u3040-\u30FF\u4E00-\u9FFF]")]
    [InlineData("ko", "kr", @"[\uAC00-\uD7AF]")]
    [InlineData("ru-RU", "ru", @"[\u0400-\u04FF]")]
    [InlineData("de-DE", "en", "[A-Za-z]")]
    public void The_first_window_speaks_the_language_of_the_players_system(string system, string key, string letters)
    {
        // The empty language leaves the choice to the one that the desktop reports.
        using var driver = new GameDriver(Game.MakeStage(new SpeakingDesktop(system)), language: "");

        Assert.Equal(key, Common.languageKey);
        // Texts without letters, such as bare numbers, and the "App:" line are left out, since
        // they need not contain the language's script.
        var texts = driver.Texts("Main/LoginWin")
            .Where(text => text.Any(char.IsLetter) && !text.StartsWith("App:", StringComparison.Ordinal)).ToList();
        Assert.NotEmpty(texts);
        Assert.All(texts, text => Assert.Matches(letters, text));
    }

    [Fact]
    public void A_new_version_of_the_program_drops_the_tables_that_an_older_one_has_fetched()
    {
        var stage = Game.MakeStage(new Desktop());
        // A stored version that differs from Common.Ver is what makes start-up drop the table and
        // then store the present version.
        stage.Preferences.Set(PrefsName.PreAppVer, "0.9.4");
        stage.Preferences.Set("font_ru_config", "[]");

        using var driver = new GameDriver(stage, startUpFile: "config.cn.json");

        Assert.False(stage.Preferences.Has("font_ru_config"));
        Assert.Equal(Common.Ver, stage.Preferences.GetText(PrefsName.PreAppVer));
    }

    [Fact]
    public void Chat_is_translated_into_a_language_that_the_game_does_not_speak()
    {
        using var driver = new GameDriver(Game.MakeStage(new SpeakingDesktop("de-AT")));
        // The region is cut off, and "de" is kept here although the game's own texts fall back to
        // English for German.
        Assert.Equal("de", Common.systemLanguageKey);
    }

    [Fact]
    public void An_empty_update_of_a_language_does_not_leave_the_one_before_in_use()
    {
        using var driver = new GameDriver(startUpFile: "config.jp.json");
        // The stored Russian table is an empty list. After the restart the word must still be
        // Russian, neither missing nor left over from the Japanese start.
        driver.Stage.Preferences.Set("font_ru_config", "[]");
        driver.Stage.Preferences.Set(PrefsName.Language, LanguageKey.ru);

        GameDriver.Main.StartAnew();

        Assert.Equal("Отмена", Game.WordsOf("@Cancel"));
    }

    [Fact]
    public async Task Addresses_that_leave_the_game_lead_to_a_page_without_the_back_ends_secret()
    {
        using var driver = new GameDriver();
        driver.WaitUntil(() => Common.UpdateDownloadUrl.Length > 0, "the place of new versions");
        // The path of the server's address is the secret, so none of the outgoing addresses may
        // contain it.
        var secret = new Uri(driver.Server.Address).AbsolutePath.Trim('/');

        foreach (var address in new[] { BackEnd.Fill(Common.ShareUrl, 7), BackEnd.Fill(Common.AddProblemHttpUrl, "en", 1, 2, 3),
            Common.UpdateDownloadUrl })
        {
            Assert.DoesNotContain(secret, address);
            Assert.Contains("<h1>", (await Web.Get(address)).Body);
        }
    }

    [Fact]
    public void Any_password_of_the_back_end_fits_into_its_address()
    {
        using var driver = new GameDriver();
        // The braces look like a format placeholder and the & would end the query parameter, so
        // they must arrive escaped: { as %7B, } as %7D and & as %26.
        Settings.Current = Settings.Current with { BackEndPassword = "a{0}&b}" };
        Common.setHttp();
        Assert.EndsWith("backpwd=a%7B0%7D%26b%7D", BackEnd.Fill(Common.GetServerLanguageUrl));
    }

    private sealed class SpeakingDesktop(string language) : Desktop
    {
        public override string Language => language;
    }
}
