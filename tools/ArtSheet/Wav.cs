/*
 * Builds a whole WAV file in memory, a header of 44 bytes and then 16-bit samples, and writes it
 * in one go. The input holds the two channels in turn, as floats with 1 for full scale.
 */
using System.Buffers.Binary;
using Voidrim.Art.Sound;

namespace Voidrim.ArtSheet;

/// <summary>Writes 16-bit stereo files that every player opens.</summary>
internal static class Wav
{
    public static void Write(string path, ReadOnlySpan<float> stereo)
    {
        byte[] file = new byte[44 + (stereo.Length * 2)];
        "RIFF"u8.CopyTo(file);
        // The size leaves out the first 8 bytes, which are the tag and this field.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4), file.Length - 8);
        "WAVEfmt "u8.CopyTo(file.AsSpan(8));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(16), 16);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(20), 1);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(22), 2);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(24), SoundClip.Rate);
        // Two channels of two bytes make 4 bytes a frame.
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(28), SoundClip.Rate * 4);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(32), 4);
        BinaryPrimitives.WriteInt16LittleEndian(file.AsSpan(34), 16);
        "data"u8.CopyTo(file.AsSpan(36));
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(40), stereo.Length * 2);
        for (int i = 0; i < stereo.Length; i++)
        {
            // Clamping before the cast stops loud samples from wrapping round: 1.2 becomes 32767.
            BinaryPrimitives.WriteInt16LittleEndian(
                file.AsSpan(44 + (2 * i)), (short)Math.Clamp(MathF.Round(stereo[i] * 32767), -32768, 32767));
        }

        File.WriteAllBytes(path, file);
    }
}
