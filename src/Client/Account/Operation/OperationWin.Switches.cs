/*
 * Runs two boxes of switches, one for notifications and one for sound, music and the battle
 * warning. In both, the picture of a button is its state, which IsOn reads back. Notifications are
 * loaded from the player's set_info when their box opens, changed on the buttons alone, and
 * written back and sent when it closes. The other switches are saved in the preferences at every
 * tap and send nothing.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The switches for notifications and sound.</summary>
public sealed partial class OperationWin
{
    /// <summary>
    /// The underscore keeps it apart from Settings, which joinGroup reads; a constant of that name
    /// would hide it throughout this class.
    /// </summary>
    private const string Settings_ = "settingBox/settingListBox/settingListGridBox/settingList";

    [Child("pushBox")] private readonly Node pushBox = null!;
    [Child("pushBox/closeBt")] private readonly Button pushCloseBt = null!;
    [Child("pushBox/pushListBox/pushListGridBox/pushList")] private readonly Grid pushList = null!;

    [Child("settingBox")] private readonly Node settingBox = null!;
    [Child(Settings_ + "/soundBt/chooseBt")] private readonly Button soundBt = null!;
    [Child(Settings_ + "/musicBt/chooseBt")] private readonly Button musicBt = null!;
    [Child(Settings_ + "/battleWarningBt/chooseBt")] private readonly Button battleWarningBt = null!;

    /// <summary>The switches of the messages, by the names of their rows.</summary>
    private IEnumerable<(string Key, Button Switch)> Pushes => pushList.Node.Children
        .Select(row => (row.Name.Replace("push", ""), row.Find<Button>("chooseBt")!)).Where(row => row.Item2 is not null);

    /// <summary>
    /// Two pictures count as on because notifications are drawn with SpriteName.Switch and the
    /// other switches with SpriteName.Tick. Any other picture is off.
    /// </summary>
    private static bool IsOn(Button button) => button.PictureName is SpriteName.ChooseBtOn or SpriteName.ChooseYes;

    /// <summary>
    /// The key is the row's name without "push", so push3 asks for "3". An unknown key is off, and
    /// so is an event kind without an entry in the list. A new row needs a case both here and in
    /// Push, or its choice is not kept.
    /// </summary>
    private static bool IsPushed(proto_set_info set, string key) => key switch
    {
        "1" => set.push_city,
        "2" => set.push_team,
        "3" => set.push_building_completed,
        "4" => set.push_guild_atk,
        "5" => set.push_guild_def,
        "6" => set.push_card,
        "7" => set.push_hero,
        "8" => set.push_ship_atk,
        "9" => set.push_def_ship,
        "10" => set.push_room_open,
        "14_1" => set.active_set_list.Exists(entry => entry.active_type_id == EventKind.FortBattle && entry.is_push),
        "14_2" => set.active_set_list.Exists(entry => entry.active_type_id == EventKind.HonourArena && entry.is_push),
        _ => false,
    };

    /// <summary>
    /// The counterpart of IsPushed, with the same keys; an unknown key changes nothing.
    /// </summary>
    private static void Push(proto_set_info set, string key, bool isOn)
    {
        switch (key)
        {
            case "1":
                set.push_city = isOn;
                break;
            case "2":
                set.push_team = isOn;
                break;
            case "3":
                set.push_building_completed = isOn;
                break;
            case "4":
                set.push_guild_atk = isOn;
                break;
            case "5":
                set.push_guild_def = isOn;
                break;
            case "6":
                set.push_card = isOn;
                break;
            case "7":
                set.push_hero = isOn;
                break;
            case "8":
                set.push_ship_atk = isOn;
                break;
            case "9":
                set.push_def_ship = isOn;
                break;
            case "10":
                set.push_room_open = isOn;
                break;
            case "14_1":
                PushEvents(set, EventKind.FortBattle, isOn);
                break;
            case "14_2":
                PushEvents(set, EventKind.HonourArena, isOn);
                break;
        }
    }

    private static void PushEvents(proto_set_info set, int kind, bool isOn)
    {
        // A kind without an entry gets one, even when the switch is off, so the choice is sent
        // explicitly.
        if (set.active_set_list.Find(entry => entry.active_type_id == kind) is not { } entry)
        {
            entry = new proto_set_active_info { active_type_id = kind };
            set.active_set_list.Add(entry);
        }

        entry.is_push = isOn;
    }

    private void ListenToPushes()
    {
        pushCloseBt.Click = closePushBox;
        foreach (var (_, button) in Pushes)
        {
            // Changes the picture and no more; the choice takes effect in closePushBox. Each pass
            // of the loop has its own button, so every handler turns the right one.
            button.Click = _ => button.PictureName = SpriteName.Switch(!IsOn(button));
        }
    }

    private void showPushBox(Node go)
    {
        pushBox.Active = true;
        foreach (var (key, button) in Pushes)
        {
            // While set_info is still null, every switch is shown as off.
            button.PictureName = SpriteName.Switch(Common.userVo.set_info is { } set && IsPushed(set, key));
        }
    }

    private void closePushBox(Node go)
    {
        // A missing set is created and kept in userVo, so the box shows these choices when opened
        // again without waiting for the server.
        var set = Common.userVo.set_info ??= new();
        foreach (var (key, button) in Pushes)
        {
            Push(set, key, IsOn(button));
        }

        // The whole set goes out at each closing, whether or not a switch was changed.
        Net.send(new send_user_set { set_info = set });
        pushBox.Active = false;
    }

    private void ListenToSettings()
    {
        soundBt.Click = _ => Turn(soundBt, PrefsName.SoundSwitch);
        battleWarningBt.Click = _ => Turn(battleWarningBt, PrefsName.BattleWarning);
        // Music has a handler of its own because the track must stop or start at once, besides the
        // choice being saved.
        musicBt.Click = turnMusic;
    }

    internal void showSettingBox(Node? go)
    {
        settingBox.Active = true;
        // The 1 given as default makes sound and music count as on until the player has chosen;
        // the battle warning gets no such default here.
        Show(soundBt, Stage.Preferences.GetInt(PrefsName.SoundSwitch, 1) == 1);
        Show(musicBt, Stage.Preferences.GetInt(PrefsName.MusicSwitch, 1) == 1);
        Show(battleWarningBt, Stage.Preferences.GetInt(PrefsName.BattleWarning) == 1);
    }

    private static void Show(Button button, bool isOn) => button.PictureName = SpriteName.Tick(isOn);

    private void Turn(Button button, string preference)
    {
        // The picture is turned first and then read for saving: a switch that is on becomes off,
        // IsOn gives false, and 0 is stored.
        Show(button, !IsOn(button));
        Stage.Preferences.Set(preference, IsOn(button) ? 1 : 0);
    }

    private void turnMusic(Node go)
    {
        // Must come first, since the test below reads the new state and not the one before the
        // tap.
        Turn(musicBt, PrefsName.MusicSwitch);
        if (IsOn(musicBt))
        {
            SoundAction.RePlayMusic();
        }
        else
        {
            SoundAction.StopMusic();
        }
    }
}
