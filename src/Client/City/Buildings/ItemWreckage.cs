/*
 * Lets the player collect one piece of wreckage: startPickWreckage shows the collector and
 * schedules Collect, which hides the piece and sends its position. The pending Collect also serves
 * as the mark that collecting is under way, which initData and a further tap both check.
 * Afterwards the node stays hidden until initData is called again.
 */
using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A piece of wreckage beside the city: a tap sends a collector, who needs ten seconds.</summary>
public sealed class ItemWreckage : Component
{
    private const double CollectSeconds = 10;

    [Child("wreckageImg")] private readonly Button wreckageImg = null!;
    [Child("collectionImg")] private readonly Node collectionImg = null!;
    [Child("laserImg")] private readonly Node laserImg = null!;
    [Child("timeImg")] private readonly Sprite timeImg = null!;

    private proto_wreckage_info dataVo = new();

    public void initData(proto_wreckage_info data)
    {
        dataVo = data;
        Node.Active = true;
        wreckageImg.PictureName = data.pic;
        // A record that arrives during collection must not hide the collector; Collect then sends
        // the position from the newer record.
        if (!IsPending(Collect))
        {
            ShowCollector(false);
        }
    }

    protected override void OnCreate()
    {
        wreckageImg.Click = _ => startPickWreckage();
        ShowCollector(false);
        Node.Active = false;
    }

    private void startPickWreckage()
    {
        if (IsPending(Collect))
        {
            return;
        }

        ShowCollector(true);
        timeImg.Fill = 0;
        // Takes the same time as the delay before Collect, so the picture is full when the piece
        // disappears.
        timeImg.Node.Tween(Change.Fill, CollectSeconds, null, t => timeImg.Fill = t);
        Later(CollectSeconds, Collect);
    }

    private void Collect()
    {
        Node.Active = false;
        Net.send(new send_pick_wreckage { posi = dataVo.position });
    }

    private void ShowCollector(bool isShown) => collectionImg.Active = laserImg.Active = timeImg.Node.Active = isShown;
}
