/*
 * Edits a name and a code name in two boxes and sends both in one message. Confirming a box
 * changes just what this window shows; Rename compares that with the account, builds wish and
 * sends it. wish is kept so that BuyTag can send the same names again once a tag has been bought.
 * The account's nickname is a civilization part followed by the code, and just the code can be
 * edited here.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Changes name and code name for a name tag. The shell takes the reply, and closes the window on success.</summary>
public sealed class ChangeUserNameWin : BaseUI, IRefreshable
{
    [Child("nameBt")] private readonly Button nameBt = null!;
    [Child("nameBt/nameLab")] private readonly Label nameLab = null!;
    [Child("codeNameBt")] private readonly Button codeNameBt = null!;
    [Child("codeNameBt/nameLab")] private readonly Label codeNameLab = null!;
    [Child("codeNameBt/civilizationCode")] private readonly Label civilizationCode = null!;
    [Child("needItemGoods")] private readonly ItemGoods needItemGoods = null!;
    [Child("tagLab")] private readonly Label tagLab = null!;
    [Child("renameBt")] private readonly Button renameBt = null!;
    [Child("cancelBt")] private readonly Button cancelBt = null!;
    [Child("editNameBox")] private readonly Node editNameBox = null!;
    [Child("editNameBox/inputName")] private readonly InputField inputName = null!;
    [Child("editNameBox/confirmBt")] private readonly Button confirmNameBt = null!;
    [Child("editCodeNameBox")] private readonly Node editCodeNameBox = null!;
    [Child("editCodeNameBox/inputCodeName{1..7}")] private readonly InputField[] inputCodeNames = null!;
    [Child("editCodeNameBox/confirmBt")] private readonly Button confirmCodeBt = null!;

    /// <summary>
    /// The code that Rename sends. It is kept apart from codeNameLab because that label shows the
    /// whole nickname when no code can be cut out of it.
    /// </summary>
    private string readyCodeNameStr = "";
    private send_update_user_name wish = new();

    public Shown Shows => Shown.Bag;

    private static Goods NameTag => IncClass.getGoodsVo(GoodsSort.Item, GoodsIdEum.ChangeUserName);

    /// <summary>
    /// Skips the civilization part and takes the code after it. A nickname that is null or shorter
    /// than both parts together gives an empty string, which the callers treat as having no code.
    /// </summary>
    private static string CurrentCode =>
        Common.userVo.user_nickname is { Length: >= CommanderNames.CivilizationLength + CommanderNames.CodeLength } code
            ? code.Substring(CommanderNames.CivilizationLength, CommanderNames.CodeLength)
            : "";

    public void refreshData()
    {
        // With no entry in the bag the comparison is null > 0, which is false, so a missing entry
        // and a count of 0 both mean no tag.
        var hasTag = IncClass.getBagGoodsInfo(GoodsSort.Item, GoodsIdEum.ChangeUserName)?.num > 0;
        needItemGoods.initData(NameTag);
        needItemGoods.goodsNum!.Node.Active = true;
        // Written after initData, so that the price of one tag stands here, in red when the player
        // has none.
        needItemGoods.goodsNum.Text = hasTag ? "x1" : $"{ColorType.Red}x1[-]";
        tagLab.Text = hasTag ? Game.WordsOf("@One name tag pays for both.") : IncClass.Inter(Say.NoNameTag, NameTag._buyPrice);
    }

    /// <summary>The names are free, and only the tag is missing.</summary>
    public void BuyTag() => IncClass.buyAndThen(NameTag, 1, "", () => Net.send(wish));

    protected override void OnCreate()
    {
        base.OnCreate();
        nameBt.Click = _ =>
        {
            // Starts from the name shown in the window, so a name that was confirmed but not yet
            // sent can be edited further.
            inputName.Text = nameLab.Text;
            editNameBox.Active = true;
        };
        confirmNameBt.Click = _ =>
        {
            // Nothing is sent yet. An empty name is accepted here and refused later by Rename.
            nameLab.Text = inputName.Text.Trim();
            editNameBox.Active = false;
        };
        codeNameBt.Click = _ => editCodeNameBox.Active = true;
        confirmCodeBt.Click = _ => ConfirmCode();
        renameBt.Click = _ => Rename();
        cancelBt.Click = clickCloseWin;
        inputName.MaxBytes = Common.MaxNameLen;
        inputName.Changed = () => inputName.Text = ReplaceKey.WithoutBadWords(inputName.Text);
        nameLab.Text = Common.userVo.my_user_name;
        readyCodeNameStr = CurrentCode;
        // Without a code the whole nickname is shown here and the civilization label stays empty;
        // otherwise the two labels share the nickname between them.
        codeNameLab.Text = CurrentCode.Length > 0 ? CurrentCode : Common.userVo.user_nickname;
        civilizationCode.Text = CurrentCode.Length > 0 ? Common.userVo.user_nickname[..CommanderNames.CivilizationLength] : "";
        for (var i = 0; i < CommanderNames.CodeLength; i++)
        {
            BindCodeBox(i);
        }

        refreshData();
    }

    /// <summary>A box holds one sign. What is typed replaces it, and the caret goes on to the next box.</summary>
    private void BindCodeBox(int index)
    {
        var box = inputCodeNames[index];
        // The sign that the box was last left with. The handler below captures this variable, so
        // it lasts from one change to the next and tells the old sign from the new.
        var held = box.Text = CurrentCode.Length > 0 ? $"{CurrentCode[index]}" : "";
        box.Changed = () =>
        {
            // The first CommanderNames.Letters boxes keep ASCII letters, in upper case, and the
            // boxes after them ASCII digits; other signs are dropped.
            var signs = ReplaceKey.WithoutBadWords(box.Text).ToUpperInvariant()
                .Where(sign => index < CommanderNames.Letters ? char.IsAsciiLetter(sign) : char.IsAsciiDigit(sign)).ToList();
            // Tells typing from deleting. With "A" held, typing B gives "AB": 2 signs against 1,
            // so it is typed. Clearing the box gives 0 signs, which is not, and the caret stays.
            var isTyped = signs.Count > held.Length || (signs.Count == 1 && $"{signs[0]}" != held);
            if (signs.Count > 1 && held.Length > 0)
            {
                // Removes one occurrence of the old sign wherever it stands, so "AB" and "BA" both
                // leave B when A was held. Typing A over A gives "AA" and leaves one A.
                signs.Remove(held[0]);
            }

            held = box.Text = signs.Count > 0 ? $"{signs[0]}" : "";
            // The focus test keeps a change to a box that is not being edited from moving the
            // caret, and the last box has no next one.
            if (isTyped && box.HasFocus && index + 1 < CommanderNames.CodeLength)
            {
                inputCodeNames[index + 1].TakeFocus();
            }
        };
    }

    private void ConfirmCode()
    {
        var code = string.Concat(inputCodeNames.Select(box => box.Text));
        // An empty box makes the joined code too short. The filter runs again because a bad word
        // can be spread over several boxes, where the check of single boxes cannot see it.
        if (ReplaceKey.WithoutBadWords(code).Length < CommanderNames.CodeLength)
        {
            IncClass.tipTextWin(Say.CodeIncomplete);
            return;
        }

        codeNameLab.Text = readyCodeNameStr = code;
        editCodeNameBox.Active = false;
    }

    private void Rename()
    {
        // An empty name is refused, and so is a request that changes nothing. One change is
        // enough: a new code with the old name passes, and both are sent.
        if (nameLab.Text.Length == 0 || (nameLab.Text == Common.userVo.my_user_name && readyCodeNameStr == CurrentCode))
        {
            IncClass.tipTextWin(nameLab.Text.Length == 0 ? Say.EnterName : Say.ChangeNameFirst);
            return;
        }

        // The server looks at the names first, so that no tag is bought for one that is taken.
        wish = new() { user_name = ReplaceKey.doReplace(nameLab.Text), nickname = readyCodeNameStr };
        // Sends the same object that BuyTag sends after a purchase, so the names need not be
        // entered again.
        Net.send(wish);
    }
}
