namespace Voidrim.Client;

/// <summary>Languages of the texts.</summary>
public static class LanguageKey
{
    public const string cn = "cn";
    public const string ch = "ch";
    public const string tc = "tc";
    public const string en = "en";
    public const string jp = "jp";
    public const string kr = "kr";
    public const string ru = "ru";

    /// <summary>The languages that every text exists in.</summary>
    public static readonly string[] All = [en, ru, cn, jp, kr, tc];
}
