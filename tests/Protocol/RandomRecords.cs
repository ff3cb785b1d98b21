using System.Collections;
using System.Reflection;

namespace Voidrim.Protocol.Tests;

/// <summary>Records of any class with random content, four records deep, with lists of 1 to <paramref name="longest"/>.</summary>
internal sealed class RandomRecords(int seed, int longest = 2)
{
    private const int Deepest = 3;

    private readonly Random random = new(seed);

    public static IEnumerable<Type> Classes { get; } =
        typeof(IRecord).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IRecord)));

    /// <summary>Such numbers are ids and states that exist, and so get further into whoever reads them.</summary>
    public bool HasSmallNumbers { get; init; }

    /// <summary>Lists of the deepest records are empty, instead of holding absent records.</summary>
    public bool HasWholeLists { get; init; }

    public IRecord Make(Type type) => (IRecord)Record(type, 0)!;

    public static byte[] Encode(IRecord? record)
    {
        var body = new List<byte>();
        proto_config.AddBuf(record, body);
        return [.. body];
    }

    private object? Record(Type type, int depth)
    {
        if (depth > Deepest)
        {
            return null;
        }

        var record = Activator.CreateInstance(type)!;
        foreach (var property in type.GetProperties(BindingFlags.Public | BindingFlags.Instance))
        {
            property.SetValue(record, Value(property.PropertyType, depth));
        }

        foreach (var list in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            for (var left = HasWholeLists && depth >= Deepest ? 0 : random.Next(longest) + 1; left > 0; left--)
            {
                ((IList)list.GetValue(record)!).Add(Value(list.FieldType.GenericTypeArguments[0], depth));
            }
        }

        return record;
    }

    /// <summary>Often 0, as on the wire, where that is a form of its own.</summary>
    private object? Value(Type type, int depth) => Type.GetTypeCode(type) switch
    {
        TypeCode.Boolean => random.Next(2) == 1,
        >= TypeCode.SByte and <= TypeCode.Int64 when HasSmallNumbers => Convert.ChangeType(random.Next(5), type),
        TypeCode.SByte => (sbyte)random.Next(-128, 128),
        TypeCode.Int16 => (short)random.Next(-32768, 32768),
        TypeCode.Int32 => random.Next(3) == 0 ? 0 : random.Next(int.MinValue, int.MaxValue),
        TypeCode.Int64 => random.Next(3) == 0 ? 0 : random.NextInt64(long.MinValue, long.MaxValue),
        TypeCode.Single => random.NextSingle() * 1000,
        TypeCode.String => string.Concat(Enumerable.Repeat("aé星🚀", random.Next(4))),
        _ => Record(type, depth + 1),
    };
}
