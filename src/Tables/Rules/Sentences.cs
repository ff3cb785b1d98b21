namespace Voidrim.Tables;

/// <summary>Sentences with places for names, such as "{0}".</summary>
public static class Sentences
{
    /// <summary>The sentence as it takes this name: "Sana M." needs no other full stop, «Норд» no other marks.</summary>
    public static string For(string name, string sentence, int place = 0)
    {
        var taken = name.EndsWith('.') ? sentence.Replace($"{{{place}}}.", $"{{{place}}}") : sentence;
        return name.EndsWith('»') ? taken.Replace($"«{{{place}}}»", $"{{{place}}}") : taken;
    }
}
