using System.Numerics;

namespace Voidrim.Client;

/// <summary>
/// The sounds of the field, from where they happen. Of hundreds of shots in a second only so many are heard as the ear tells apart.
/// </summary>
internal sealed class BattleSounds(Battle battle)
{
    private const int StepsBetweenSame = 7;
    private const int StepsBetweenAny = 3;

    /// <summary>In widths of the screen from its middle.</summary>
    private const float Earshot = 1.1f;

    /// <summary>The fight goes on behind its report, but in silence.</summary>
    private static bool IsReported => Windows.IsOpen(WinName.BattleReportWin) || Windows.IsOpen(WinName.RaidEndWin);

    private readonly Dictionary<string, int> lastHeard = [];
    private int lastAny = -StepsBetweenAny;

    /// <param name="isGreat">A ship's end or a skill: it is heard in any noise, and from afar.</param>
    public void Play(string name, Vector2 place, bool isGreat = false, float volume = 1)
    {
        var now = battle.Now;
        if (name.Length == 0 || IsReported || (!isGreat && now - lastAny < StepsBetweenAny)
            || (lastHeard.TryGetValue(name, out var last) && now - last < StepsBetweenSame))
        {
            return;
        }

        var seen = battle.ToScreen(place) / battle.Stage.Size.X;
        var near = Math.Clamp(2 * (1 - (seen.Length() / Earshot)), isGreat ? 0.5f : 0, 1);
        if (near > 0)
        {
            lastHeard[name] = lastAny = now;
            SoundAction.PlayAudio(name, battle.Node, volume * near, Math.Clamp(seen.X * 1.4f, -0.8f, 0.8f));
        }
    }
}
