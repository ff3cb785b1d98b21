using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>
/// A window about a thing on the map: the one in <see cref="Common.nowMapItem"/> or, if that is not in view, in
/// <see cref="Common.nowMapVo"/>.
/// </summary>
public abstract class TargetWindow : BaseUI
{
    private static readonly proto_map_info Nothing = new();

    internal proto_map_info Target { get; private set; } = Nothing;

    /// <summary>Forgets the thing at once: by the time the window has faded, the player may have chosen another.</summary>
    public override void closeWin()
    {
        base.closeWin();
        Common.nowMapItem = null;
        Common.nowMapVo = null;
    }

    protected abstract void ShowTarget();

    /// <summary>Asks the server what is known about it.</summary>
    protected void Probe() => Net.send(new send_map_ui_probe_map_info
    {
        id = Target.id, map_sort_id = Target.sort_id, is_index = IncClass.checkIsIndexArea(Target.map_area_id),
    });

    /// <summary>Closes the window if its thing no longer exists, though the map was not told.</summary>
    protected bool CloseIfGone(recv_map_ui_probe_map_info reply)
    {
        if (reply.spy_lv >= 0)
        {
            return false;
        }

        Map.Instance?.removeObject(reply.id, reply.map_sort_id);
        NearMapWin.Instance?.deleteMapItem(reply.id, reply.map_sort_id);
        closeAlone();
        return true;
    }

    /// <summary>Takes the thing at once: the player's next choice must not change what he has opened.</summary>
    protected override void OnCreate()
    {
        base.OnCreate();
        Common.nowMapVo = Common.nowMapItem is { Alive: true } item ? item.dataVo : Common.nowMapVo;
        Target = Common.nowMapVo ?? Nothing;
    }

    protected override void OnStart()
    {
        base.OnStart();
        if (Target == Nothing)
        {
            closeWin();
            return;
        }

        ShowTarget();
    }
}
