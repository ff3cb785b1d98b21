/*
 * Shows one record of NearMapWin's list, with level, power and distance left out where they do not
 * apply. NearMapWin calls initData when it fills the list and again when a record changes, and it
 * finds the row by what is in dataVo. The buttons act on that same record: infoBt opens the window
 * that suits its kind, while lookBt and the coordinates lead to its place.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A thing in the list of what is near.</summary>
public sealed class ItemNearMapWinNearList : Component
{
    [Child("resIconImg")] private readonly Sprite resIconImg = null!;
    [Child("resImg")] private readonly Sprite resImg = null!;
    [Child("myTeam")] private readonly Node myTeam = null!;
    [Child("userName")] private readonly Label userName = null!;
    [Child("userLeagueName")] private readonly Label userLeagueName = null!;
    [Child("levelLab")] private readonly Label levelLab = null!;
    [Child("powerLab")] private readonly Label powerLab = null!;
    [Child("useTime")] private readonly Label useTime = null!;
    [Child("coordinateLab")] private readonly Label coordinateLab = null!;
    [Child("infoBt")] private readonly Button infoBt = null!;
    [Child("lookBt")] private readonly Button lookBt = null!;

    /// <summary>
    /// NearMapWin reads id, sort_id and dis from here to find, refresh and remove rows, so it has
    /// to be the record on show.
    /// </summary>
    public proto_map_info dataVo { get; private set; } = new();

    public void initData(proto_map_info __dataVo)
    {
        dataVo = __dataVo;
        Node.Name = $"ItemNearList{dataVo.sort_id}_{dataVo.id}";
        resIconImg.PictureName = IncClass.getMapItemMiniIcon(dataVo);
        resImg.PictureName = IncClass.PictureOf(dataVo);
        myTeam.Active = dataVo.atk_user_list.Contains(Common.userId);
        // Stays null for other kinds and for a task that is not in the table. Name and level then
        // fall back to those of the record.
        var task = dataVo.sort_id == MapItemSort.Event ? task_config.Find(dataVo.task_id) : null;
        userName.Text = IncClass.getMapResName(dataVo) + (task is null ? "" : $" - {task.StrTitle}");
        // Being mined goes before the league, and a guild_id of 0 counts as no league.
        userLeagueName.Text = dataVo.state == ArmyState.Mine ? IncClass.Inter(Say.BeingMined)
            : dataVo.short_guild_info.guild_id > 0
                ? $"{ColorType.Yellow}{MarkedText.Escape(IncClass.getGuildName(dataVo.short_guild_info))}[-]"
            : $"{ColorType.BigWhiteGray}{IncClass.Inter(Say.NoLeague)}[-]";
        // A lv of 0, a fortress event and whatever Map.IsBody accepts show no level, and through
        // the same flag no power either.
        var hasLevel = dataVo is { lv: > 0, sort_id: not MapItemSort.FortressEvent } && !Map.IsBody(dataVo.sort_id);
        levelLab.Text = task is not null ? IncClass.Inter(Say.CampEventDifficulty, task.Rank)
            : hasLevel ? IncClass.Inter(Say.Level, dataVo.lv)
            : "";
        // The city of another player shows its power even at 0; other things need a power above 0.
        var isForeignCity = dataVo.sort_id == MapItemSort.City && dataVo.user_id != Common.userId;
        powerLab.Text = hasLevel && (dataVo.power > 0 || isForeignCity) ? IncClass.Inter(Say.Power, Figures.EnemyPower(dataVo.power)) : "";
        // In another system dis may be measured from the position of the map and not from the
        // player, so the row only says that it is elsewhere.
        useTime.Text = dataVo.map_area_id == Common.userVo.my_area_id
            ? IncClass.Inter(Say.Distance, dataVo.dis) : IncClass.Inter(Say.InOtherSystem);
        coordinateLab.Text = $"[u]{IncClass.showMapLocationX(dataVo.x)},{IncClass.showMapLocationY(dataVo.y)}[/u]";
    }

    protected override void OnCreate()
    {
        infoBt.Click = _ => viewInfo();
        lookBt.Click = coordinateLab.Node.Get<TouchArea>()!.Click = _ => goLocation();
    }

    private void viewInfo()
    {
        // The row has a record but no item on the map. Emptying nowMapItem keeps an item chosen
        // earlier from standing beside the new nowMapVo.
        Common.nowMapItem = null;
        Common.nowMapVo = dataVo;
        switch (dataVo.sort_id)
        {
            // Without the galaxy, so that the player comes back to this list.
            case MapItemSort.Planet:
                ManorWin.Open((int)dataVo.id);
                break;
            case MapItemSort.StarGate:
                StargateWin.Open((int)dataVo.id);
                break;
            default:
                MapItemActBox.OpenInfo(dataVo);
                break;
        }
    }

    private void goLocation() => IncClass.leaveForPlace(dataVo.map_area_id, dataVo.x, dataVo.y);
}
