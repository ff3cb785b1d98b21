/*
 * Answers the engine's requests to the desktop through SDL: clipboard text, the user's language
 * and showing a web page. The language is read once, when the object is made, so a later change in
 * the system goes unnoticed.
 */
using static SDL.SDL3;

namespace Voidrim.Engine;

/// <summary>The desktop that the game's window stands on.</summary>
public sealed unsafe class SystemDesktop : Desktop
{
    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override string Language { get; } = FirstLanguage() ?? "en-US";

    protected override bool Show(Uri page)
    {
        if (SDL_OpenURL(page.AbsoluteUri))
        {
            return true;
        }

        Log.Warn($"No program shows web pages: {SDL_GetError()}");
        return false;
    }

    private static string? FirstLanguage()
    {
        using var locales = SDL_GetPreferredLocales();
        if (locales is not { Count: > 0 })
        {
            return null;
        }

        // Copied into managed strings before the list is freed on return. "pt" and "BR" give
        // "pt-BR", "pt" without a country stays "pt".
        var (language, country) = (PtrToStringUTF8(locales[0].language), PtrToStringUTF8(locales[0].country));
        return string.IsNullOrEmpty(country) ? language : $"{language}-{country}";
    }
}
