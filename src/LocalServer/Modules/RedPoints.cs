using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

/// <summary>The red points of the client's buttons.</summary>
public sealed class RedPoints : Module
{
    public recv_get_button_list Handle(Player player, send_get_button_list request) =>
        new() { button_list = player.Get<RedPointState>().Shown };

    /// <summary>Sets the count on a button's red point; 0 hides the point.</summary>
    /// <param name="id">One of <see cref="RedPointId"/>.</param>
    internal void Show(Player player, short id, int count)
    {
        var shown = player.Get<RedPointState>().Shown;
        var point = shown.Find(point => point.id == id);
        if (point is null)
        {
            shown.Add(point = new proto_button_info { main_id = (short)(id / 100), id = id });
        }

        if (point.num != count)
        {
            point.num = count;
            player.Push(new recv_get_button_list { button_list = [point] });
        }
    }
}

[Saved("red-points")]
internal sealed class RedPointState
{
    public List<proto_button_info> Shown { get; set; } = [];
}
