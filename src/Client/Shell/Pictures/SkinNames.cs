using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>The pictures of all classes of <see cref="Looks"/>. A name that two of them use is an error.</summary>
public sealed class SkinNames : IPictureSource
{
    private static readonly Dictionary<string, Look> All = typeof(Looks).Assembly.GetTypes()
        .Where(type => type.IsSubclassOf(typeof(Looks)))
        .SelectMany(type => (Looks)Activator.CreateInstance(type)!)
        .ToDictionary(StringComparer.OrdinalIgnoreCase);

    public Picture? Find(string name) =>
        All.TryGetValue(name, out var look) ? new SkinPicture(name, look.Width, look.Height, look.Paint) { Letters = look.Letters } : null;
}
