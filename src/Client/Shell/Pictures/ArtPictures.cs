using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Gives the engine the pictures that the Art project generates.</summary>
public sealed class ArtPictures : IPictureSource
{
    /// <summary>Any change of the art's code may change a picture.</summary>
    public string Version { get; } = typeof(Art.Pictures).Module.ModuleVersionId.ToString("N");

    public Picture? Find(string name) =>
        Art.Pictures.Find(name) is { } recipe ? new PixelPicture(name, recipe.Width, recipe.Height, recipe.Draw) : null;

    public Film? FindFilm(string prefix) =>
        Art.Pictures.Frames(prefix) is { } film ? new Film(film.Names, film.PerSecond, film.Loops, film.Glows) : null;
}
