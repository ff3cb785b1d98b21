using System.Security.Cryptography;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>Verification codes for phone numbers and mail addresses.</summary>
internal sealed class Codes(WorldClock clock, Action<string, string> deliver)
{
    private const int Lifetime = 5 * 60;
    private const int MostTries = 5;

    private readonly Dictionary<string, Code> sent = [];

    public void Send(string to)
    {
        var number = RandomNumberGenerator.GetInt32(100_000, 1_000_000);
        sent[to] = new Code { Number = number, Ends = clock.Time + Lifetime };
        deliver(to, number.ToString());
    }

    /// <summary>Refuses anything but the last code that was sent there.</summary>
    public void Check(string to, int number)
    {
        if (!sent.TryGetValue(to, out var code) || code.Ends < clock.Time || code.Tries >= MostTries)
        {
            throw new Refusal(Say.CodeExpired);
        }

        code.Tries++;
        if (code.Number != number)
        {
            throw new Refusal(Say.WrongInput);
        }
    }

    /// <summary>Checks a code and invalidates it.</summary>
    public void Use(string to, int number)
    {
        Check(to, number);
        sent.Remove(to);
    }

    private sealed class Code
    {
        public int Number { get; init; }

        public double Ends { get; init; }

        public int Tries { get; set; }
    }
}
