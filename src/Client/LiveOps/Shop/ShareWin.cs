/*
 * Offers four ways to share the player's link and shows how far the friends it brought have come
 * towards each reward. OnStart asks for the list, requestData hands the answer to ShowTiers, and a
 * successful claim from a ShareTier makes it ask again, so the boxes are redrawn from the server's
 * figures.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Sharing the player's link, and the rewards for friends who follow it.</summary>
public sealed class ShareWin : BaseUI, IServerWindow
{
    [Child("AnchorCenter/shareBt{1..4}")] private readonly Button[] shareBts = null!;
    [Child("AnchorCenter/giftBox{1..9}")] private readonly ShareTier[] giftBoxes = null!;
    [Child("AnchorCenter/infoBox/haveNumLab")] private readonly Label haveNumLab = null!;

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_get_share_info reply:
                // ShowTiers compares each tier with the one before it, so they must ascend by
                // need.
                ShowTiers([.. reply.share_list.OrderBy(tier => tier.need_num)], reply.now_num);
                break;
            case recv_receive_share_goods reply:
                if (IncClass.getBackResult(reply.result))
                {
                    Net.send(send_get_share_info.Id);
                }

                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        foreach (var (index, button) in shareBts.Index())
        {
            button.Click = _ => doShare(index + 1);
        }

        // With no tiers each box is hidden until the answer arrives.
        ShowTiers([], 0);
        Net.send(send_get_share_info.Id);
    }

    private static void doShare(int type) => SdkClass.shareUrl($"{type}", BackEnd.Fill(Common.ShareUrl, Common.userId), Common.shareInfo);

    private void ShowTiers(proto_share_info[] shareVos, int friends)
    {
        haveNumLab.Text = $"{friends}";
        foreach (var (index, box) in giftBoxes.Index())
        {
            box.Node.Active = index < shareVos.Length;
            if (box.Node.Active)
            {
                // With tiers of 5 and 10 friends, 5 friends leave the second bar at 0, and 7 make
                // it show 7 of 10.
                box.initData(shareVos[index], friends, isBegun: friends > (index > 0 ? shareVos[index - 1].need_num : 0));
            }
        }

        Node.GetOrAdd<LeadButton>().Collect();
    }
}
