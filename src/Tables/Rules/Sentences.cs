namespace Voidrim.Tables;

/// <summary>Sentences with places for names, such as "{0}".</summary>
public static class Sentences
{
    /// <summary>The sentence as it takes this name: after "Sana M." it needs no other full stop.</summary>
    public static string For(string name, string sentence, int place = 0) =>
        name.EndsWith('.') ? sentence.Replace($"{{{place}}}.", $"{{{place}}}") : sentence;
}
