/*
 * Works the settings window and the window for a commander's name through their own controls, then
 * looks for the effect where it has to last: in the stored credentials, the server's world, the
 * preferences or Common. Bind carries one attempt to tie a guest to a named account and can be
 * repeated in the same window. xUnit makes a new instance for each test, so each has its own
 * driver, which Dispose ends.
 */
using Voidrim.Driver;
using Voidrim.Engine;
using Xunit;

namespace Voidrim.Client.Tests;

/// <summary>What a player sets for himself, and for his account.</summary>
public sealed class SettingsTests : IDisposable
{
    private const string Window = "Main/OperationWin";
    private const string Operations = Window + "/userInfoBox/operationListBox/operationListGridBox/operationList";
    private const string NewName = Window + "/accountBox/registeredBox";

    private GameDriver driver = new();

    public void Dispose() => driver.Dispose();

    [Fact]
    public void A_guest_keeps_his_login_until_he_has_another()
    {
        // Entering as somebody first leaves that name taken, so the first Bind below has to fail
        // and leave the guest's pair as it was.
        driver.Enter("somebody", "correct horse");
        driver.Enter("a.guest", "a secret");
        // These two lines make the present login a guest's: no account of his own, and the pair
        // kept under VisitorKey.
        Common.isAcccount = false;
        Credentials.SetPair(Credentials.VisitorKey, "a.guest", "a secret");
        driver.OpenWindow<OperationWin>();

        Bind("somebody");
        Assert.Equal(("a.guest", "a secret"), Credentials.GetPair(Credentials.VisitorKey));
        Assert.False(Common.isAcccount);

        // The refused name is still in the form, and Bind only types, so the fields are emptied
        // before the second attempt.
        driver.Get<InputField>($"{NewName}/inputid").Text = "";
        driver.Get<InputField>($"{NewName}/inputpw").Text = "";
        Bind("ada.stern");
        Assert.Null(Credentials.GetPair(Credentials.VisitorKey));
        // The password has a bar in it and must come back whole from the stored pair.
        Assert.Equal(("ada.stern", "pass|word"), Credentials.GetPair(PrefsName.MyRegAccount));
        Assert.False(driver.Get($"{Operations}/operation1").IsShown);
        Assert.True(driver.Get($"{Operations}/operation11").IsShown);
        Assert.DoesNotContain(driver.Texts(), text => text.Contains("pass|word"));
    }

    [Fact]
    public void Messages_and_sounds_stay_as_they_were_set()
    {
        driver.Enter();
        driver.OpenWindow<OperationWin>();
        driver.Click($"{Operations}/operation3");
        driver.Click($"{Window}/pushBox/pushListBox/pushListGridBox/pushList/push1/chooseBt");
        driver.Click($"{Window}/pushBox/pushListBox/pushListGridBox/pushList/push14_1/chooseBt");
        driver.Click($"{Window}/pushBox/closeBt");
        driver.Run(0.1);
        driver.Server.Do(world =>
        {
            // One switch is expected off and another on, so a form that cleared them all would
            // fail too.
            var set = world.Players.Single().Info.set_info!;
            Assert.Equal((false, true), (set.push_city, set.push_building_completed));
            Assert.Contains(set.active_set_list, entry => entry is { active_type_id: 10, is_push: true });
        });

        driver.Click($"{Operations}/operation7");
        driver.Click($"{Window}/settingBox/settingListBox/settingListGridBox/settingList/soundBt/chooseBt");
        // The default of 1 makes a missing entry fail: only a stored 0 passes.
        Assert.Equal(0, driver.Stage.Preferences.GetInt(PrefsName.SoundSwitch, 1));
    }

    [Fact]
    public void A_commander_takes_a_name_and_a_face()
    {
        driver.Enter();
        driver.OpenWindow<CreateRoleWin>();
        driver.Click("Main/CreateRoleWin/userHeadBox/userHead2");

        // What is typed takes the place of the rolled name.
        driver.Click("Main/CreateRoleWin/randomName");
        driver.Run(0.5);
        driver.Stage.Input.TextTyped("Ada Stern of the very long name");
        driver.Click("Main/CreateRoleWin/startGame");
        driver.WaitUntil(() => !Windows.IsOpen(WinName.CreateRoleWin), "the name to be taken");
        driver.Run(0.1);
        // Of the 31 characters typed, the first 21 are kept.
        Assert.Equal(("Ada Stern of the very", "10002"), (Common.userVo.my_user_name, Common.userVo.user_pic));
    }

    private void Bind(string name)
    {
        // After a refused attempt the account box is still open, so the way there is walked only
        // the first time.
        if (!driver.Get($"{Window}/accountBox").IsShown)
        {
            driver.Click($"{Operations}/operation1");
            driver.Click($"{Window}/accountBox/bindingBox/accountListBox/accountListGridBox/accountList/account2");
        }

        driver.Type($"{NewName}/inputid", name);
        driver.Type($"{NewName}/inputpw", "pass|word");
        driver.Click($"{NewName}/registeredBt");
        driver.Run(0.5);
        // The attempt is complete only once this question is answered; the runs before and after
        // let it appear and take effect.
        driver.Confirm();
        driver.Run(0.5);
    }
}
