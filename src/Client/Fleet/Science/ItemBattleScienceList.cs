/*
 * Shows one science of the tree and hands clicks on it to the battle science window. The owner
 * calls initData first, which stores the record and fills name and level, then checkIsLock, which
 * picks picture and colours from that record. choose merely switches the mark of the selected
 * item.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A science in the tree: locked, open, or raised.</summary>
public sealed class ItemBattleScienceList : Component
{
    [Child("scienceBt")] private readonly Button scienceBt = null!;
    [Child("scienceLv")] private readonly Label scienceLv = null!;
    [Child("nameLab")] private readonly Label nameLab = null!;
    [Child("nameBg")] private readonly Sprite nameBg = null!;
    [Child("chooseImg")] private readonly Node chooseImg = null!;

    public proto_science_info dataVo { get; private set; } = new();

    public science_config scienceConfigVo => science_config.GetObj(dataVo.science_id);

    public bool _isLock { get; private set; }

    public string _pic => scienceBt.PictureName;

    public void initData(proto_science_info science)
    {
        // Must come first: scienceConfigVo looks its row up by dataVo.science_id on each read, so
        // the name below would otherwise belong to the previous science.
        dataVo = science;
        Node.Active = true;
        nameLab.Text = scienceConfigVo.Name;
        scienceLv.Text = Figures.OutOf(science.lv, science.maxlv);

        // The lines of the tree pass behind the name.
        nameBg.Height = nameLab.TextSize.Y + 2;
    }

    /// <summary>What has been raised is never locked.</summary>
    public void checkIsLock(bool isLock)
    {
        _isLock = isLock && dataVo.lv == 0;
        // The suffix follows the state: "_0" is locked, "_1" is open at level 0, "_2" is raised. A
        // science at level 3 gets "_2" even if isLock is true.
        scienceBt.PictureName = scienceConfigVo.Pic + (_isLock ? "_0" : dataVo.lv > 0 ? "_2" : "_1");
        scienceLv.Node.Active = !_isLock;
        nameLab.Colour = _isLock ? ColorType.BigWhiteGrayColor : ColorType.NoColor;
    }

    public void choose(bool isChosen) => chooseImg.Active = isChosen;

    protected override void OnCreate() => scienceBt.Click = clickScience;

    private void clickScience(Node go) => BattleScienceWin.Instance?.showScienceUpBox(this);
}
