/*
 * Lets the player look at portraits and put one on. OnStart asks the server for the list, and
 * requestData fills the grid from the reply. Choosing a row leads to Preview, which shows the
 * picture, its conditions and, if it is unlocked, the confirm button. Confirming sends the chosen
 * id and closes the window at once.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The portraits that the player can wear, and what unlocks the others.</summary>
public sealed class ChangeUserHeadWin : BaseUI, IServerWindow
{
    [Child("headListBox/headListGridBox/headList")] private readonly Grid<ItemChangeUserHeadWinHeadList> headList = null!;
    [Child("showHeadImg")] private readonly Sprite showHeadImg = null!;
    [Child("lockStateInfoList")] private readonly Grid<ItemChangeUserHeadWinLockStateInfo> lockStateInfoList = null!;
    [Child("confirmBt")] private readonly Button confirmBt = null!;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_user_pic reply:
                // Has to be read before Fill. The worn portrait is chosen just when nothing was
                // chosen yet, so a later list does not undo what the player picked.
                var isFirst = headList.Chosen is null;
                headList.Fill(reply.user_head_pic_list, (row, portrait) => row.initData(portrait), portrait => portrait.user_hero_pic_id);
                if (isFirst)
                {
                    headList.Choose(row => row.IsWorn);
                }

                break;
            case var reply:
                // Any other reply is left to the general handling of results.
                IncClass.getResult(reply);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        headList.Changed = Preview;
        confirmBt.Click = _ =>
        {
            Net.send(new send_update_user_pic { head_pic_id = headList.Chosen!.dataVo.user_hero_pic_id });
            closeWin();
        };
    }

    protected override void OnStart()
    {
        base.OnStart();
        Net.send(send_get_user_pic.Id);
    }

    private void Preview(ItemChangeUserHeadWinHeadList row)
    {
        showHeadImg.PictureName = row.Picture;
        // A locked portrait can be previewed, but the button that would put it on stays hidden.
        confirmBt.Node.Active = row.dataVo.is_open_lock;
        lockStateInfoList.Fill(row.dataVo.type_list, (line, condition) => line.initData(condition), condition => condition.type_id);
    }
}
