using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Level, fire power and wanted level.</summary>
public static partial class IncClass
{
    /// <summary>The player's level: the highest that the fire power reaches.</summary>
    public static int getUserLv() => user_up_config.LevelOf(Common.userVo.fire_power);

    /// <summary>The fire power of a ship.</summary>
    public static int getFirePower(float fire, int def, float hit, float dodge, int range)
    {
        const float MostHit = 2.5f;
        var strike = MathF.Min(hit, MostHit) * fire * 11;
        return (int)(Math.Pow(strike, 0.85f) + Math.Pow(Math.Pow(dodge, 0.71f) * def, 0.88f) + range);
    }

    /// <summary>Colours a name by its owner's wanted level.</summary>
    public static void setWantedColor(Label label, int nowWantedNum) =>
        label.Colour = wanted_status_config.Of(nowWantedNum)?.Id switch
        {
            null or 1 => ColorType.NoColor,
            2 => ColorType.YellowColor,
            3 => ColorType.RedColor,
            _ => label.Colour,
        };
}
