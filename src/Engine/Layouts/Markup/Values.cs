using System.Globalization;
using System.Numerics;
using System.Reflection;
using SkiaSharp;
using Voidrim.Engine.Skin;

namespace Voidrim.Engine.Markup;

/// <summary>Reads values as they are written in a layout: 12, true, "24 8", #2CFF72, or a name such as Amber or TopLeft.</summary>
internal static class Values
{
    private const BindingFlags Constants = BindingFlags.Public | BindingFlags.Static | BindingFlags.IgnoreCase;

    /// <summary>Null if the text is no value of the type.</summary>
    public static object? Read(Type type, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
        {
            return text;
        }

        if (type == typeof(bool))
        {
            return bool.TryParse(text, out var yes) ? yes : null;
        }

        if (type.IsEnum)
        {
            return Enum.TryParse(type, text, ignoreCase: true, out var value) ? value : null;
        }

        return Named(type, text) ?? Written(type, text);
    }

    /// <summary>What to say when there is no value.</summary>
    public static string Complaint(Type type, string attribute, string text)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        return $"{attribute}=\"{text}\" is no {type.Name}{(type.IsEnum ? $": {string.Join(", ", Enum.GetNames(type))}" : "")}";
    }

    private static float? Number(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>Numbers with blanks between them.</summary>
    public static float[]? Numbers(string text)
    {
        var numbers = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number).ToArray();
        return numbers.Length > 0 && numbers.All(number => number is not null) ? [.. numbers.Select(number => number!.Value)] : null;
    }

    /// <summary>One number stands for both.</summary>
    public static Vector2? Pair(string text) => Numbers(text) switch
    {
        [var both] => new Vector2(both),
        [var x, var y] => new Vector2(x, y),
        _ => null,
    };

    /// <summary>A constant of the type itself, of the palette, or a point of a box.</summary>
    private static object? Named(Type type, string name)
    {
        var home = type == typeof(SKColor) ? typeof(Colours) : type == typeof(Vector2) ? typeof(Pivots) : type;
        var value = home.GetField(name, Constants)?.GetValue(null) ?? home.GetProperty(name, Constants)?.GetValue(null);
        return type.IsInstanceOfType(value) ? value : null;
    }

    private static object? Written(Type type, string text)
    {
        if (type == typeof(Vector2))
        {
            return Pair(text);
        }

        if (type == typeof(SKColor))
        {
            return text.StartsWith('#') && SKColor.TryParse(text, out var colour) ? colour : null;
        }

        // Whatever else can be read has the same method for it.
        var parse = type.GetMethod("Parse", [typeof(string), typeof(IFormatProvider)]);
        try
        {
            return parse?.Invoke(null, [text, CultureInfo.InvariantCulture]);
        }
        catch (TargetInvocationException error) when (error.InnerException is FormatException or OverflowException)
        {
            return null;
        }
    }
}
