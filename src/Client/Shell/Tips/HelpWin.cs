using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The help of a window or of a box in it.</summary>
public sealed class HelpWin : BaseUI
{
    [Child("infoListBox/infoListGridBox/infoLab")] private readonly Label noteInfo = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    /// <summary>Opened by the player. Help that opens automatically closes when the tutorial runs.</summary>
    public bool isNoCheck = true;

    public void initData(string __winName, string __boxName)
    {
        var row = help_win_config.GetList()
            .FirstOrDefault(row => row.Win_Name == __winName && (__boxName.Length == 0 || row.Box_Name == __boxName));
        if (row is null)
        {
            closeWin();
            return;
        }

        noteInfo.Text = row.Help_Info;
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        confirmBt.Click = clickCloseWin;
    }

    protected override void OnFrame()
    {
        if (Common.userVo.new_step >= 1 && !isNoCheck)
        {
            closeWin();
        }
    }
}
