/*
 * Shows one role with its picture, name and experience; initData fills these and keeps the role in
 * dataVo, null until then, from which doEnterGame takes the userId of the chosen entry.
 */
using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>A role of the account on the chosen server.</summary>
public sealed class ItemLoginWinRoleList : Component
{
    [Child("headImg")] private readonly Sprite headImg = null!;
    [Child("userNameLab")] private readonly Label userNameLab = null!;
    [Child("civilizationNumLab")] private readonly Label civilizationNumLab = null!;

    public RoleVo dataVo { get; private set; } = null!;

    public void initData(RoleVo role)
    {
        dataVo = role;
        headImg.PictureName = role.headPic;
        userNameLab.Text = role.userName;
        civilizationNumLab.Text = Figures.Whole(role.exp);
    }
}
