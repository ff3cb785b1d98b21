/*
 * Changes the player's name, code name and portrait, through the windows and by messages sent past
 * them. The windows show what the client filters and offers; direct messages show what the server
 * refuses on its own. OnServer supplies what a change requires, such as a rename tag or higher
 * buildings, between a refused attempt and a successful one.
 */
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class ProfileTests : SocialErrand
{
    private const string Rename = "Main/ChangeUserNameWin";
    private const string Picker = "Main/ChangeUserHeadWin";

    [Fact]
    public void Name_and_code_name_change_for_a_tag_that_is_bought_on_the_spot()
    {
        var crystals = Common.userVo.money;
        Click(Driver.OpenWindow<OperationWin>().Node.Search("changeNameBt")!);
        Click($"{Rename}/renameBt");
        // Nothing has been edited yet, so the request is turned down before any tag is bought.
        AssertTip(Say.ChangeNameFirst);

        Click($"{Rename}/nameBt");
        Driver.Get<InputField>($"{Rename}/editNameBox/inputName").Text = "";
        Write("星*尘星尘星尘星尘");
        // The code takes three letters and then four digits, and drops a sign of the wrong kind: 7
        // comes too early and a too late, which leaves XYZ1234 behind the prefix A1.
        Click($"{Rename}/codeNameBt");
        "x7yz1a234".ToList().ForEach(sign => Driver.Stage.Input.TextTyped($"{sign}"));
        Click($"{Rename}/editCodeNameBox/confirmBt", $"{Rename}/renameBt");
        Driver.Press(Key.Return);
        Driver.WaitUntil(() => !Windows.IsOpen(WinName.ChangeUserNameWin), "the change");

        var tag = IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.ChangeUserName);
        // The star is dropped and the name ends after six characters. The crystals fall by the
        // price of one tag.
        Assert.Equal(
            ("星尘星尘星尘", "A1XYZ1234", crystals - tag._buyPrice), (Common.userName, Common.userVo.user_nickname, Common.userVo.money));
        Assert.Equal(0, IncClass.getBagGoodsInfo(GoodsSort.Item, GoodsIdEum.ChangeUserName)?.num ?? 0);
    }

    [Fact]
    public void Only_the_first_name_is_free_and_a_refusal_keeps_the_tag()
    {
        using var other = new SecondClient(Driver);
        int Ask(string name, string code = "")
        {
            other.Send(new send_update_user_name { user_name = name, nickname = code });
            return other.Take<recv_update_user_name>().Single().result;
        }

        Assert.Equal((0, Say.GoodsShort), (Ask("First"), Ask("Second")));
        OnServer((world, _) => world.Find(other.Info.user_id)!.Give(GoodsSort.Item, GoodsIdEum.ChangeUserName, 1));
        // The asks run in order with a single tag in the bag. The last can succeed only if six
        // refusals have left it there. A trailing, invisible or non-breaking space does not make a
        // name new, and the code is compared without its two-character prefix.
        Assert.Equal(
            [Say.ChangeNameFirst, Say.NameTaken, Say.NameTaken, Say.NameTaken, Say.NameTaken, Say.NameNotAllowed, 0],
            [Ask("First "), Ask(Common.userName), Ask($"{Common.userName}\u200b"), Ask(Common.userName.Replace(" ", " \u00A0")),
                Ask("Second", Common.userVo.user_nickname[2..]), Ask("Second", "1234ABC"), Ask("Second", "ABC1234")]);
    }

    [Fact]
    public void A_portrait_can_be_worn_once_its_building_stands_high_enough()
    {
        const int Locked = 8;
        // Looked up afresh on each call, because the window is closed and opened again in between.
        Node Portrait() => Driver.Get($"{Picker}/headListBox/headListGridBox/headList").Children[Locked];
        var worn = Common.userVo.user_pic;
        Click(Driver.OpenWindow<OperationWin>().Node.Search("userImg")!);
        Click(Portrait());
        Assert.Contains("Needs Command centre level 1/4", Driver.Texts(Picker));
        Assert.False(Driver.Get($"{Picker}/confirmBt").Active);
        // Goes round the disabled button, so the portrait stays unchanged only if the server
        // refuses too. Index 8 in the list is portrait 9, shown later as picture 10009.
        Net.send(new send_update_user_pic { head_pic_id = Locked + 1 });
        Click($"{Picker}/closeBt");
        Assert.Equal(worn, Common.userVo.user_pic);

        OnServer((world, player) => world.Module<Buildings>().Fill(player, 4));
        Driver.OpenWindow<ChangeUserHeadWin>();
        Assert.True(Portrait().Find("newTip")!.Active);
        Click(Portrait());
        Click($"{Picker}/confirmBt");

        Assert.Equal("10009", Common.userVo.user_pic);
        Assert.Equal("10009", Windows.Find<OperationWin>()!.Node.Search("userImg")!.Get<Sprite>()!.PictureName);
    }
}
