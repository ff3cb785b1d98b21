/*
 * Keeps four on/off choices in Stage.Preferences as 1 or 0 and shows them as ticks in the settings
 * box. BindSettings wires the buttons; a click flips the stored number, then ReadSettings copies
 * it back into the flags and redraws the ticks. BindSettings does not call ReadSettings itself, so
 * until that has run both flags are false, whatever is stored.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>What the player wants to see in battles; it holds for all later ones too.</summary>
public sealed partial class Battle
{
    [Child("BattleWin/TopRight/settingsBt")] private readonly Button settingsBt = null!;
    [Child("BattleWin/Center/settingBox")] private readonly Node settingBox = null!;
    /// <summary>
    /// Despite the field's name, a tick means that names are shown; the range button below works
    /// the same way.
    /// </summary>
    [Child("BattleWin/Center/settingBox/nameBt/chooseBt")] private readonly Button hideNameBt = null!;
    [Child("BattleWin/Center/settingBox/rangeBt/chooseBt")] private readonly Button hideRangeBt = null!;
    [Child("BattleWin/Center/settingBox/uiShockBt/chooseBt")] private readonly Button uiShockBt = null!;
    [Child("BattleWin/Center/settingBox/shockBt/chooseBt")] private readonly Button shockBt = null!;

    internal bool isShowRigName { get; private set; }

    internal bool isShowRigRange { get; private set; }

    /// <summary>
    /// Binding and drawing both walk this list, so a further switch needs a row here to be
    /// clickable and ticked.
    /// </summary>
    private (Button Switch, string Key)[] Switches =>
    [
        (hideNameBt, PrefsName.IsShowRigName), (hideRangeBt, PrefsName.IsShowRigRange), (uiShockBt, PrefsName.IsUiShock),
        (shockBt, PrefsName.IsPhoneShock),
    ];

    /// <summary>All switches but the vibration are on at first.</summary>
    internal bool IsOn(string key) => Stage.Preferences.GetInt(key, key == PrefsName.IsPhoneShock ? 0 : 1) == 1;

    private void BindSettings()
    {
        settingsBt.Click = _ => settingBox.Active = true;
        foreach (var (button, key) in Switches)
        {
            // With nothing stored, the first click turns vibration from 0 to 1, but the other
            // switches from 1 to 0.
            button.Click = _ =>
            {
                Stage.Preferences.Set(key, IsOn(key) ? 0 : 1);
                ReadSettings();
            };
        }
    }

    private void ReadSettings()
    {
        isShowRigName = IsOn(PrefsName.IsShowRigName);
        isShowRigRange = IsOn(PrefsName.IsShowRigRange);
        foreach (var (button, key) in Switches)
        {
            button.PictureName = SpriteName.Tick(IsOn(key));
        }
    }
}
