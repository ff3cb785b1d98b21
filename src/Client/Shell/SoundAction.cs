using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>Sounds and music, as far as the player wants to hear them.</summary>
public static class SoundAction
{
    private static SoundMixer Mixer => Main.Instance.Stage.Sounds;

    private static bool IsSoundOn => Main.Instance.Stage.Preferences.GetInt(PrefsName.SoundSwitch, 1) != 0;

    private static bool IsMusicOn => Main.Instance.Stage.Preferences.GetInt(PrefsName.MusicSwitch, 1) != 0;

    /// <summary>A sound of the interface. It never plays over itself.</summary>
    public static void PlayUISound(string? __soundName)
    {
        if (!string.IsNullOrEmpty(__soundName) && IsSoundOn)
        {
            Mixer.PlayAlone(__soundName, Main.Instance.Stage.Clock.Now);
        }
    }

    /// <summary>Has sounds made that the next moments will need: a late one stays unheard.</summary>
    public static void Prepare(params string[] names)
    {
        if (IsSoundOn)
        {
            Mixer.Prepare(names);
        }
    }

    /// <summary>A sound of a thing on the screen; it stays unheard if the thing is gone or hidden by the time it is ready.</summary>
    public static void PlayAudio(string? soundName, Node point, float volume = 1, float pan = 0)
    {
        if (!string.IsNullOrEmpty(soundName) && IsSoundOn && point is { Alive: true, IsShown: true })
        {
            Mixer.Play(soundName, point, volume, pan);
        }
    }

    /// <summary>The city sounds different at night. A track that is asked for while music is off plays once it is on.</summary>
    public static void PlayMusic(string musicName)
    {
        Mixer.MusicOn = IsMusicOn;
        Mixer.PlayMusic(musicName == "city" && DateTime.Now.Hour is < 8 or >= 19 ? "city_night" : musicName);
    }

    /// <summary>Music needs a while to begin: it is composed as it plays.</summary>
    public static void PrepareMusic(string musicName)
    {
        if (IsMusicOn)
        {
            Mixer.PrepareMusic(musicName);
        }
    }

    /// <summary>The track goes on playing, muted.</summary>
    public static void StopMusic() => Mixer.MusicOn = false;

    public static void RePlayMusic()
    {
        Mixer.MusicOn = true;
        if (Mixer.Music is { Length: > 0 } track)
        {
            PlayMusic(track);
        }
    }
}
