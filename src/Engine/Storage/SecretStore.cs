using System.Security.Cryptography;
using System.Text;

namespace Voidrim.Engine;

/// <summary>
/// Passwords and the like, encrypted in a file of their own. The key lies where only this user can read it: see <see cref="SecretKey"/>.
/// </summary>
public sealed class SecretStore : IDisposable
{
    private readonly Preferences entries;
    private readonly Lazy<byte[]?> key;

    /// <summary>Takes the new secrets while the key of the kept ones is out of reach: nothing of those may be overwritten.</summary>
    private readonly Preferences passing = new();

    /// <summary>Secrets that last as long as the program.</summary>
    public SecretStore()
    {
        entries = new();
        key = new(SecretKey.Make);
    }

    public SecretStore(string folder)
    {
        entries = new(Path.Combine(folder, "secrets"));
        key = new(() => FindKey(folder));
    }

    /// <summary>The kept secrets cannot be read at this start, but perhaps at another; new ones last as long as the program.</summary>
    public event Action? Locked;

    /// <summary>The key is damaged for good, and the secrets that it has sealed are set aside.</summary>
    public event Action? Lost;

    /// <summary>See <see cref="Preferences.WasDamaged"/>.</summary>
    public bool WereDamaged => entries.WasDamaged;

    /// <summary>Nothing is kept, or nothing that can be read now.</summary>
    public bool IsEmpty => entries.IsEmpty || key.Value is null;

    /// <summary>An empty text if there is none, or if it was written with another key.</summary>
    public string Get(string name)
    {
        if (passing.Has(name) || !entries.Has(name) || key.Value is not { } known)
        {
            return passing.GetText(name);
        }

        var text = Open(name, entries.GetText(name), known);
        if (text is null)
        {
            Log.Warn($"The secret \"{name}\" can't be read any more");
        }

        return text ?? "";
    }

    public void Set(string name, string text)
    {
        if (text.Length == 0 && !entries.Has(name))
        {
            passing.Remove(name);
        }
        else if (key.Value is not { } known)
        {
            passing.Set(name, text);
        }
        else
        {
            entries.Set(name, text.Length == 0 ? "" : Seal(name, text, known));
        }
    }

    public void Dispose() => entries.Dispose();

    private static string Seal(string name, string text, byte[] key)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        var sealedText = new byte[AesGcm.NonceByteSizes.MaxSize + AesGcm.TagByteSizes.MaxSize + plain.Length];
        var nonce = sealedText.AsSpan(0, AesGcm.NonceByteSizes.MaxSize);
        var tag = sealedText.AsSpan(nonce.Length, AesGcm.TagByteSizes.MaxSize);
        RandomNumberGenerator.Fill(nonce);
        using var aes = new AesGcm(key, tag.Length);
        aes.Encrypt(nonce, plain, sealedText.AsSpan(nonce.Length + tag.Length), tag, Encoding.UTF8.GetBytes(name));
        return Convert.ToBase64String(sealedText);
    }

    private static string? Open(string name, string text, byte[] key)
    {
        try
        {
            var sealedText = Convert.FromBase64String(text);
            var nonce = sealedText.AsSpan(0, AesGcm.NonceByteSizes.MaxSize);
            var tag = sealedText.AsSpan(nonce.Length, AesGcm.TagByteSizes.MaxSize);
            var cipher = sealedText.AsSpan(nonce.Length + tag.Length);
            var plain = new byte[cipher.Length];
            using var aes = new AesGcm(key, tag.Length);
            aes.Decrypt(nonce, cipher, tag, plain, Encoding.UTF8.GetBytes(name));
            return Encoding.UTF8.GetString(plain);
        }
        catch (Exception error) when (error is CryptographicException or FormatException or ArgumentException)
        {
            return null;
        }
    }

    private byte[]? FindKey(string folder)
    {
        bool Opens(byte[] key) => entries.IsEmpty || entries.Any((name, text) => Open(name, text, key) is not null);
        if (SecretKey.Find(folder, Opens) is { } found)
        {
            return found;
        }

        if (!entries.IsEmpty && !SecretKey.IsLost(folder))
        {
            Log.Warn("The key of the saved logins is out of reach");
            Locked?.Invoke();
            return null;
        }

        if (!entries.IsEmpty)
        {
            entries.BeginAnew();
            Lost?.Invoke();
        }

        return SecretKey.MakeFor(folder);
    }
}
