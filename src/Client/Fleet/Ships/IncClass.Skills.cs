using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What one skill does, in a window of its own.</summary>
public static partial class IncClass
{
    /// <summary>The skill that a row or an icon stands for.</summary>
    public static void showSpecialSkillWin(Node go)
    {
        if (go.Get<ItemData>()?.specialSkillVo is { } skill)
        {
            Main.Open<SpecialSkillWin>().initData(skill);
        }
    }

    public static void showSpecialSkillWin(string name, string info) => Main.Open<SpecialSkillWin>().initData(name, info);
}
