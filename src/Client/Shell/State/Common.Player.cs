using System.Reflection;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The player. What else belongs to a feature stands in that feature's folder.</summary>
public static partial class Common
{
    public static long userId;
    public static string userName = "";
    public static proto_user_info userVo = new();

    /// <summary>What the player leaves behind, and how it was when the program started.</summary>
    private static readonly Dictionary<FieldInfo, object?> OfPlayer;

    // It runs after the initializers of all fields.
    static Common()
    {
        setHttp();
        OfPlayer = typeof(Common).GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
            .Where(field => !field.IsLiteral && !field.IsInitOnly && !field.IsDefined(typeof(LastingAttribute)))
            .ToDictionary(field => field, field => field.GetValue(null));
    }

    /// <summary>Forgets the player who was logged in: all fields begin anew, but for those marked <see cref="LastingAttribute"/>.</summary>
    public static void ClearPlayer()
    {
        foreach (var (field, start) in OfPlayer)
        {
            field.SetValue(null, start is null or string or ValueType ? start : Activator.CreateInstance(start.GetType()));
        }
    }
}
