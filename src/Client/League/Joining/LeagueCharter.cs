/*
 * Edits a league's name, code name and emblem, for founding in JoinLeagueWin and renaming in
 * RenameLeagueWin. The input fields themselves hold the names; the emblem lives in Icon, with a
 * pending choice beside it until it is confirmed. The owner calls OfferIcons with the taken
 * emblems to fill the choice, and Check before it sends the three values. CodeNameWin borrows the
 * static code name rules.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The form for a league's name, code name and emblem, with a box for each. It shows what is typed, confirmed or not.</summary>
public sealed class LeagueCharter : Component
{
    [Child("leagueIcon")] private readonly Sprite leagueIcon = null!;
    [Child("chooseIconBt")] private readonly Button chooseIconBt = null!;
    [Child("leagueNameBt")] private readonly Button leagueNameBt = null!;
    [Child("leagueNameBt/nameLab")] private readonly Label leagueNameLab = null!;
    [Child("codeNameBt")] private readonly Button codeNameBt = null!;
    [Child("codeNameBt/nameLab")] private readonly Label codeNameLab = null!;
    [Child("editLeagueNameBox")] private readonly Node editLeagueNameBox = null!;
    [Child("editLeagueNameBox/inputLeagueName")] private readonly InputField inputLeagueName = null!;
    [Child("editCodeNameBox")] private readonly Node editCodeNameBox = null!;
    [Child("editCodeNameBox/inputCodeName")] private readonly InputField inputCodeName = null!;
    [Child("iconBox")] private readonly Node iconBox = null!;
    [Child("iconBox/iconListBox/iconListGridBox/iconList")] private readonly Grid<ItemChooseLeagueIcon> iconList = null!;

    private List<short> freeIcons = [];
    /// <summary>
    /// The emblem picked in the box but not yet confirmed; Icon keeps the old one until
    /// chooseLeagueIcon.
    /// </summary>
    private short readyChangeIconId;

    public string LeagueName => inputLeagueName.Text;

    public string CodeName => inputCodeName.Text;

    public short Icon { get; private set; }

    /// <summary>Forbidden words vanish from a code name while it is typed, and so do signs at its end that it cannot have.</summary>
    public static void onInputShortChange(InputField input)
    {
        var code = ReplaceKey.WithoutBadWords(input.Text);
        // Cuts after the last permitted sign; signs before it are not looked at. If ! were not
        // permitted, AB!C! would become AB!C. With no permitted sign the index is -1, the cut 0
        // and the field empty.
        input.Text = code[..(Array.FindLastIndex(code.ToCharArray(), LeagueNames.IsCodeSign) + 1)];
    }

    /// <summary>If its length is wrong, the player is told.</summary>
    public static bool CheckCode(string code)
    {
        if (!LeagueNames.HasCodeLength(code))
        {
            IncClass.tipTextWin(Say.CodeNameLength);
        }

        return LeagueNames.HasCodeLength(code);
    }

    public void initData(proto_short_guild_info league)
    {
        inputLeagueName.Text = league.guild_name;
        inputCodeName.Text = league.guild_nickname;
        ShowNames();
        ShowIcon(league.guild_icon_id);
    }

    /// <summary>Offers the emblems that no other league has, and takes the first of them unless the present one is among them.</summary>
    public void OfferIcons(List<short> taken)
    {
        freeIcons = LeagueNames.FreeEmblems(taken);
        // With 3, 5 and 8 free, a present 5 stays and a present 4 gives way to 3. At least one
        // emblem must be free, as the first is taken by index.
        ShowIcon(freeIcons.Contains(Icon) ? Icon : freeIcons[0]);
    }

    /// <summary>Whether the form can be sent. If not, the player is told what is missing.</summary>
    public bool Check()
    {
        // 0 stands for nothing missing. A blank name is reported before a short code name, so the
        // player gets one message at a time; CheckCode below then catches the remaining wrong
        // lengths.
        var missing = LeagueName.Trim().Length == 0 ? Say.EnterLeagueName : CodeName.Length < LeagueNames.LeastCodeLength
            ? Say.CodeNameTooShort
            : 0;
        if (missing > 0)
        {
            IncClass.tipTextWin(missing);
        }

        return missing == 0 && CheckCode(CodeName);
    }

    protected override void OnCreate()
    {
        inputLeagueName.MaxBytes = LeagueNames.MostBytes;
        inputCodeName.MaxLength = LeagueNames.MostCodeLength;
        inputLeagueName.Changed = inputCodeName.Changed = onInputChange;
        leagueNameBt.Click = _ => editLeagueNameBox.Active = true;
        codeNameBt.Click = _ => editCodeNameBox.Active = true;
        chooseIconBt.Click = _ => showIconBox();
        iconList.Changed = row => readyChangeIconId = row.Icon;
        Bind(editLeagueNameBox, () => editLeagueNameBox.Active = false);
        // Stays open while the length is wrong, so the code name can be corrected at once.
        Bind(editCodeNameBox, () => editCodeNameBox.Active = !CheckCode(CodeName));
        Bind(iconBox, chooseLeagueIcon);
        ShowNames();
    }

    private static void Bind(Node box, Action confirm)
    {
        // A box passed here must contain both children, confirmBt and clickBox, or the lookup
        // fails when the form is created.
        box.Find<Button>("confirmBt")!.Click = _ => confirm();
        box.Find<TouchArea>("clickBox")!.Click = IncClass.closeMiniWin;
    }

    private static void ShowName(Label label, string name)
    {
        label.Text = name;
        label.Node.Parent!.Find("hintLab")!.Active = name.Length == 0;
    }

    private void onInputChange()
    {
        inputLeagueName.Text = ReplaceKey.WithoutBadWords(inputLeagueName.Text);
        onInputShortChange(inputCodeName);
        ShowNames();
    }

    private void ShowNames()
    {
        ShowName(leagueNameLab, LeagueName);
        ShowName(codeNameLab, CodeName);
        // Looser than Check: a code name of the wrong length counts here, and is refused on
        // sending.
        Form.Light(Node, LeagueName.Trim().Length > 0 && CodeName.Length > 0);
    }

    private void ShowIcon(short icon)
    {
        Icon = icon;
        // Keeps the pending choice equal to the shown emblem, so confirming the box without a pick
        // changes nothing.
        readyChangeIconId = icon;
        leagueIcon.PictureName = $"league{icon}";
    }

    private void showIconBox()
    {
        iconBox.Active = true;
        iconList.Fill(freeIcons, (row, icon) => row.initData(icon), icon => icon);
        iconList.Choose(row => row.Icon == Icon);
    }

    private void chooseLeagueIcon()
    {
        ShowIcon(readyChangeIconId);
        iconBox.Active = false;
    }
}
