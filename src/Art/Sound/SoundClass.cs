namespace Voidrim.Art.Sound;

/// <summary>What a sound is for. All sounds of a class are equally loud.</summary>
public enum SoundClass
{
    /// <summary>Heard thousands of times: short and soft.</summary>
    Click,

    /// <summary>Small gains and things that move on the screen.</summary>
    Touch,
    Notice,
    Reward,
    Alarm,
    Shot,
    Skill,
    Explosion,

    /// <summary>Victories and story pictures: short pieces of music.</summary>
    Scene,
}

public static class SoundClasses
{
    /// <summary>The loudness of a class in LUFS, measured over the loudest fifth of a second.</summary>
    public static double Loudness(this SoundClass sound) => sound switch
    {
        SoundClass.Click => -36,
        SoundClass.Touch => -29,
        SoundClass.Notice => -26,
        SoundClass.Reward => -22,
        SoundClass.Alarm => -22,
        SoundClass.Shot => -25,
        SoundClass.Skill => -20,
        SoundClass.Explosion => -18,
        SoundClass.Scene => -18,
        _ => throw new ArgumentOutOfRangeException(nameof(sound)),
    };
}
