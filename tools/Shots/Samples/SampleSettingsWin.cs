/*
 * A click on a tab button hands its node to ShowType, which repaints the whole row and switches
 * the boxes by that node's name.
 */
using Voidrim.Engine;

namespace Voidrim.Shots.Samples;

/// <summary>A form: tabs on the left, one box for each.</summary>
public sealed class SampleSettingsWin : Component
{
    [Child("AnchorCenter/typeBt{1..4}")] private readonly Button[] typeBts = null!;
    [Child("AnchorCenter/accountBox")] private readonly Node accountBox = null!;
    [Child("AnchorCenter/soundBox")] private readonly Node soundBox = null!;

    protected override void OnCreate()
    {
        foreach (var typeBt in typeBts)
        {
            typeBt.Click = ShowType;
        }

        // The names count from 1, so index 2 is typeBt3 and the window opens on soundBox.
        ShowType(typeBts[2].Node);
    }

    private void ShowType(Node chosen)
    {
        foreach (var typeBt in typeBts)
        {
            typeBt.PictureName = typeBt.Node == chosen ? "ButtonType_1" : "ButtonType_0";
        }

        // typeBt2 and typeBt4 match neither name, so they leave both boxes hidden.
        accountBox.Active = chosen.Name == "typeBt1";
        soundBox.Active = chosen.Name == "typeBt3";
    }
}
