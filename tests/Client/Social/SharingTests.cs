/*
 * Shares something in the world chat, a place on the map or a battle report, then clicks the
 * newest row and checks where the game ends up. Both tests begin in the city scene that the base
 * constructor opens and find the message with Rows()[^1], so nothing else may be posted in
 * between. Where a link leads is read from the static fields of Common and from which windows
 * exist.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.LocalServer;
using Voidrim.Protocol;
using Voidrim.Tables;
using Xunit;

namespace Voidrim.Client.Tests;

public sealed class SharingTests() : SocialErrand(ServerSettings.Playground)
{
    [Fact]
    public void A_place_that_is_shared_on_the_map_leads_back_there()
    {
        // Nothing can be shared in the newcomers' system.
        var area = map_area_config.GetList().First(row => row.Id > 1 && row.Area_Sort != AreaSort.NewGuide);
        IncClass.gotoMoveToMap(area.Id, 0, 0);
        WaitForScene();
        var field = Common.allMapItemVos.Where(item => item._sortId == MapItemSort.Metal).MinBy(item => item.Node.WorldPosition.Length())!;
        var (x, y) = (IncClass.showMapLocationX(field.Node.X), IncClass.showMapLocationY(field.Node.Y));
        Map.Instance!.moveToTarget(field._id, field._sortId, true);
        Driver.Run(1.5);
        Driver.ClickAt(field.Node.WorldPosition);
        Driver.Run(0.5);
        Click("Main/Map/mainLayer/mapItemActBox/locationBt");
        Write(" here");
        Assert.Equal($"here [{map_res_config.GetObj(field.dataVo.res_id).Name}] {area.Name}({x},{y})", Lines()[^1]);
        Driver.Press(Key.Escape);
        Assert.Equal(("", 0), (Common.chatInfo, Common.chatResId));
        // The map is left first, so that the link has to bring it up by itself.
        Main.Instance.openScene(WinName.City);
        WaitForScene();
        Click(Plate);

        var label = Rows()[^1].Find<Label>("userChatBox/chatTxt")!;
        // The text begins with the typed word and ends with the place. A click 8 from the left
        // edge hits the plain word and leaves the chat open; one 8 from the right edge hits the
        // link.
        Driver.ClickAt(label.Node.ToWorld(new Vector2(8, -12)));
        Assert.NotNull(ChatWin.Instance);
        Driver.ClickAt(label.Node.ToWorld(new Vector2(label.TextSize.X - 8, -12)));

        // A shown coordinate stands for 200 units of the map, so 7 in the chat has to aim at
        // 1,400.
        Assert.Equal((x * 200, y * 200), (Common.moveMapX, Common.moveMapY));
        Driver.WaitUntil(() => Map.Instance is not null, "the map");
        Assert.Null(ChatWin.Instance);
    }

    [Fact]
    public void A_shared_battle_is_replayed_from_the_chat_and_ends_where_the_player_was()
    {
        long shared = 0;
        OnServer((world, player) =>
        {
            shared = world.Module<Reports>().Handle(player, new send_get_battle_report_list()).report_list[0].battle_id;
            world.Module<Chat>().Handle(player, new send_report_share_battle { battle_id = shared });
        });
        // This is the type a replay out of the report list has. It is set beforehand so that the
        // last assertion means something: closing a replay from the chat must not open that list.
        Common.battleType = BattleType.ReplayReportPVP;
        Click(Plate);

        Click(Rows()[^1].Find("shareBattleBox/lookBattleBt")!);
        Driver.WaitUntil(() => Battle.Instance is { IsShown: true, Now: > 0 }, "the replay");
        Assert.Equal((shared, Battle.Replay), (Common.battleId, Common.openBattleType));

        Battle.Instance!.closeWin();
        WaitForScene();
        Assert.Equal((true, true), (CityWin.Instance!.IsShown, ChatWin.Instance is not null));
        Assert.False(Windows.IsOpen(WinName.BattleReportListWin));
    }
}
