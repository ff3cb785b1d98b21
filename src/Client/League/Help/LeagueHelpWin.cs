/*
 * Shows the honour earned and the requests for help, and answers all requests with a single
 * message. The poll asks for the full list on start, when the countdown ends and when a help reply
 * reports failure. Between those, refreshHelpList merges pushes into the requests field by
 * mission_id. ShowRequests is the one place that replaces that field, which keeps it equal to what
 * the grid shows.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The members' building works that ask for help, and the honour that helping has brought today.</summary>
public sealed class LeagueHelpWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/honorBarBox/honorBarImg")] private readonly ProgressBar honorBarImg = null!;
    [Child("AnchorCenter/honorBarBox/honorNumLab")] private readonly Label honorNumLab = null!;
    [Child("AnchorCenter/honorBarBox/reTimeLab")] private readonly Countdown reTimeLab = null!;
    [Child("AnchorCenter/helpListBox/helpGridBox/helpList")] private readonly Grid<ItemLeagueHelpWinHelpList> helpList = null!;
    [Child("AnchorCenter/helpAllBt")] private readonly Button helpAllBt = null!;
    [Child("AnchorCenter/noHelpTips")] private readonly Node noHelpTips = null!;

    private List<proto_build_help_info> requests = [];
    private Poll poll = null!;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_build_help_list reply:
                ShowHonour(reply.now_num, reply.max_num);
                reTimeLab.Until(reply.ref_time);
                ShowRequests(reply.build_list);
                break;
            case recv_ref_build_help_list push:
                refreshHelpList(push);
                break;
            case recv_build_help reply:
                // A false result means that the list on screen may no longer hold, so it is loaded
                // again. Success needs nothing here, as changes arrive through the push.
                if (!IncClass.getBackResult(reply.result))
                {
                    poll.Now();
                }

                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        poll = new Poll(this, () => Net.send(send_get_build_help_list.Id));
        reTimeLab.Ended = poll.Again;
        helpList.EmptyHint = noHelpTips;
        helpAllBt.Click = _ => sendHelp();
    }

    protected override void OnStart()
    {
        base.OnStart();
        poll.Now();
    }

    protected override void OnDestroy()
    {
        Net.send(send_close_build_help.Id);
        base.OnDestroy();
    }

    private static void sendHelp()
    {
        // The message names no request, so it stands for the whole list. The reminder in SysWin
        // goes at the same time, if that window exists.
        Net.send(send_build_help.Id);
        SysWin.Instance?.removeLeagueHelp();
    }

    private void refreshHelpList(recv_ref_build_help_list push)
    {
        // Each held request is swapped for the pushed one with the same mission_id, or kept:
        // holding 1, 2 and 3, a push of 2 gives 1, new 2, 3. The order stays, and a pushed mission
        // that is not held is not added.
        var changed = requests.Select(held => push.build_list.Find(request => request.mission_id == held.mission_id) ?? held);
        // A build_id of 0 marks a request that is over. The spread walks the lazy query into a new
        // list before ShowRequests replaces the field it reads.
        ShowRequests([.. changed.Where(request => request.build_id != 0)]);
        // The push goes out for other members' help too, and its honour belongs to the member it
        // names.
        if (push.user_id == Common.userId)
        {
            ShowHonour(push.now_num, push.max_num);
        }
    }

    private void ShowHonour(int honour, int most)
    {
        honorBarImg.Value = Ratio.Of(honour, most);
        honorNumLab.Text = Figures.OutOf(honour, most);
    }

    private void ShowRequests(List<proto_build_help_info> list)
    {
        requests = list;
        helpList.Fill(list, (row, request) => row.initData(request), request => request.mission_id);
        helpAllBt.Node.Active = list.Count > 0;
        // One request with room is enough: 5 of 5 beside 3 of 5 leaves the button enabled, while 5
        // of 5 alone disables it.
        helpAllBt.Disabled = !list.Exists(request => request.now_num < request.max_num);
    }
}
