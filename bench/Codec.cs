/*
 * Compares the speed of the game's own wire format with MemoryPack's on the same content. Measure
 * finds the packed message types by reflection and builds a Case for each variant, which holds a
 * random record, its packed copy and the encoded bytes of both. Compare then times the whole list
 * in alternating rounds, once for encoding and once for decoding. All preparation happens in the
 * constructor of Case, so that the timed calls only encode or decode.
 */
using System.Collections;
using System.Diagnostics;
using System.Reflection;
using MemoryPack;
using Voidrim.Protocol;
using Voidrim.Protocol.Tests;

namespace Voidrim.Bench;

/// <summary>
/// Encodes and decodes the 20 largest messages with random content, ours and MemoryPack's in turn. The result is how many
/// times MemoryPack's time ours takes.
/// </summary>
internal static class Codec
{
    /// <summary>
    /// Random records made of each message type, so that one unusually short or long record doesn't
    /// decide the result for its type.
    /// </summary>
    private const int Variants = 20;

    private static readonly TimeSpan Duration = TimeSpan.FromSeconds(2);

    public static string Measure()
    {
        // The fixed seed gives the same content in every run, which keeps results comparable.
        var random = new RandomRecords(seed: 1, longest: 4);
        var cases = typeof(Packed.recv_get_planet_area_list).Assembly.GetTypes()
            .Where(type => type.Namespace == typeof(Packed.recv_get_planet_area_list).Namespace && type.Name.StartsWith("recv_"))
            .SelectMany(packed => Enumerable.Range(0, Variants).Select(_ => typeof(Case<>).MakeGenericType(packed)))
            .Select(type => (ICase)Activator.CreateInstance(type, random)!)
            .ToList();
        var (encode, packedEncode) = Compare(cases, one => one.Encode(), one => one.EncodePacked());
        var (decode, packedDecode) = Compare(cases, one => one.Decode(), one => one.DecodePacked());

        // Below 1 ours is faster. With 3 and 5 microseconds for ours against 2 and 2 for
        // MemoryPack, the result is 8 / 4 = 2.00.
        return FormattableString.Invariant($"{(encode + decode) / (packedEncode + packedDecode):0.00} ratio");
    }

    /// <summary>The best time of many rounds for each, in microseconds a message.</summary>
    private static (double Ours, double Theirs) Compare(List<ICase> cases, Action<ICase> ours, Action<ICase> theirs)
    {
        var best = (Ours: double.MaxValue, Theirs: double.MaxValue);
        // The time is checked only between rounds, so a round that has begun is finished even if
        // it goes beyond Duration.
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start) < Duration;)
        {
            // Both sides take turns within a round, so that a slow spell of the machine hits both.
            // Keeping the minimum drops the first rounds, in which code is still being compiled.
            best = (Math.Min(best.Ours, Time(cases, ours)), Math.Min(best.Theirs, Time(cases, theirs)));
        }

        return best;
    }

    private static double Time(List<ICase> cases, Action<ICase> run)
    {
        var start = Stopwatch.GetTimestamp();
        cases.ForEach(run);
        return Stopwatch.GetElapsedTime(start).TotalMicroseconds / cases.Count;
    }

    private interface ICase
    {
        void Encode();
        void EncodePacked();
        void Decode();
        void DecodePacked();
    }

    /// <summary>One message in both forms.</summary>
    private sealed class Case<TPacked> : ICase
        where TPacked : class
    {
        private readonly IRecord record;
        private readonly TPacked packed;
        private readonly ushort id;
        private readonly byte[] body;
        private readonly byte[] packedBody;

        public Case(RandomRecords random)
        {
            // The two forms are paired by name alone: a packed type needs a record of the same
            // name in Voidrim.Protocol, or the constructor fails.
            var type = typeof(IRecord).Assembly.GetType($"Voidrim.Protocol.{typeof(TPacked).Name}")!;
            record = random.Make(type);
            packed = (TPacked)Copy(record, typeof(TPacked))!;
            id = (ushort)type.GetField("Id")!.GetRawConstantValue()!;
            body = RandomRecords.Encode(record);
            packedBody = MemoryPackSerializer.Serialize(packed);
        }

        public void Encode() => Frames.Write(id, record);

        public void EncodePacked() => MemoryPackSerializer.Serialize(packed);

        public void Decode()
        {
            // Starts at 0 in every call, since decoding gets the position by reference and body is
            // read again each round.
            var position = 0;
            proto_config.get_recv_obj(id, body, ref position);
        }

        public void DecodePacked() => MemoryPackSerializer.Deserialize<TPacked>(packedBody);

        /// <summary>
        /// Rebuilds a value as the given type, going down through lists and fields. Null and values
        /// that already have the type, such as numbers and strings, are taken over as they are,
        /// which also ends the recursion.
        /// </summary>
        private static object? Copy(object? value, Type type)
        {
            if (value is null || type.IsInstanceOfType(value))
            {
                return value;
            }

            var copy = Activator.CreateInstance(type)!;
            if (value is IList list)
            {
                foreach (var item in list)
                {
                    ((IList)copy).Add(Copy(item, type.GenericTypeArguments[0]));
                }

                return copy;
            }

            var source = value.GetType();
            foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
            {
                // The target's fields lead: each needs a property or a public field of the same
                // name in the source, and the property is preferred.
                var content = source.GetProperty(field.Name) is { } property
                    ? property.GetValue(value)
                    : source.GetField(field.Name)!.GetValue(value);
                field.SetValue(copy, Copy(content, field.FieldType));
            }

            return copy;
        }
    }
}
