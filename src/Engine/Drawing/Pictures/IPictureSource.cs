namespace Voidrim.Engine;

/// <summary>Knows some families of pictures by name. Names are looked up without regard to case.</summary>
public interface IPictureSource
{
    /// <summary>
    /// Another text whenever the same names would be drawn differently: pictures kept on disk are then made anew.
    /// </summary>
    string Version => "";

    /// <summary>Null for names that it does not know.</summary>
    Picture? Find(string name);

    /// <summary>The film whose frames have names that begin so; null if there is none.</summary>
    Film? FindFilm(string prefix) => null;
}

/// <summary>Pictures that are shown one after the other.</summary>
/// <param name="Names">The pictures in their order.</param>
/// <param name="Loops">Whether it starts again after the last one, unless it is told otherwise.</param>
/// <param name="Glows">It is light, added to what lies behind.</param>
public sealed record Film(IReadOnlyList<string> Names, float PerSecond, bool Loops, bool Glows);
