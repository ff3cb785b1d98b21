/*
 * Writes a name and a value, both already formatted by SpaceTowerInfoWin, into the two labels of
 * one row of its grid.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>One number of a tower or a module.</summary>
public sealed class ItemSpaceTowerInfoWinQualityList : Component
{
    [Child("qualityNameLab")] private readonly Label qualityNameLab = null!;
    [Child("qualityNumLab")] private readonly Label qualityNumLab = null!;

    public void initData(string name, string value)
    {
        qualityNameLab.Text = name;
        qualityNumLab.Text = value;
    }
}
