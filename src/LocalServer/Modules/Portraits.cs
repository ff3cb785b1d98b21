/*
 * Offers every portrait in the table as unlocked and stores the one a player picks.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.LocalServer;

public sealed class Portraits : Module
{
    public recv_get_user_pic Handle(Player player, send_get_user_pic request) => new()
    {
        user_head_pic_list =
        [
            .. user_head_pic_config.GetList().Select(row => new proto_user_pic_info { user_hero_pic_id = row.Id, is_open_lock = true }),
        ],
    };

    public recv_update_user_pic Handle(Player player, send_update_user_pic request)
    {
        // The request names a row, but the player keeps that row's picture number as text. An
        // unknown row is refused before anything changes.
        var row = user_head_pic_config.Find(request.head_pic_id) ?? throw new Refusal(Refusals.WrongInput);
        player.Info.user_pic = row.HeadPic.ToString();
        return new();
    }
}
