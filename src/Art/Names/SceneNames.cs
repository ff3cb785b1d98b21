namespace Voidrim.Art.Names;

/// <summary>Wide pictures. A kind may be named ("Chapter_Battle_3"); else the number chooses one ("Chapter_3").</summary>
internal static class SceneNames
{
    private static readonly int Kinds = Enum.GetValues<SceneKind>().Length;

    public static readonly Dictionary<string, Rule> Rules = new()
    {
        ["Scene"] = name => Draw(name, 480, 270),
        ["Chapter"] = name => Draw(name, 480, 270),
        ["Promotion"] = name => Draw(name, 620, 340),
    };

    private static PictureRecipe? Draw(PictureName name, int width, int height)
    {
        var kind = (SceneKind)(name[0] % Kinds);
        if (name.Kind.Length > 0 && !Enum.TryParse(name.Kind, true, out kind))
        {
            return null;
        }

        return Recipes.Sized(width, height, (w, h) => Tableau.Draw(kind, name[0], w, h));
    }
}
