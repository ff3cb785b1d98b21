/*
 * Shows what is known about a thing on the map and lets the player attack it or call a fleet back.
 * ShowTarget lays the window out from the map's own record and sends a probe; getUserInfo then
 * adds power, goods and ships from the reply. The ship rows can change later without a new probe:
 * refreshData redraws them as they are, and repairBack gives them the ships that the server
 * pushes. An attack runs through sendCheckAttack, which closes this window, applies the rules for
 * planets and stargates and opens WarWin.
 */
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What is known about a thing on the map: pirates, fields, fleets.</summary>
public sealed class NpcInfoWin : TargetWindow, IServerWindow, IRefreshable
{
    /// <summary>More kinds of goods than this are loot, not a load.</summary>
    private const int MostInLoad = 3;

    [Child("userLeagueName")] private readonly Label userLeagueName = null!;
    [Child("userLeagueName/leagueIconImg")] private readonly Sprite leagueIconImg = null!;
    [Child("useTime")] private readonly Label useTime = null!;
    [Child("userName")] private readonly Label userName = null!;
    [Child("userImg")] private readonly Sprite userImg = null!;
    [Child("atkBt")] private readonly Button atkBt = null!;
    [Child("callBackBt")] private readonly Button callBackBt = null!;
    [Child("heroImg")] private readonly Sprite heroImg = null!;
    [Child("heroImg/heroBgImg")] private readonly Sprite heroBgImg = null!;
    [Child("resourceBox")] private readonly Node resourceBox = null!;
    [Child("resourceBox/gameMoney")] private readonly Label gameMoney = null!;
    [Child("resourceBox/metal")] private readonly Label metal = null!;
    [Child("resourceBox/particle")] private readonly Label particle = null!;
    [Child("mineBox")] private readonly Node mineBox = null!;
    [Child("mineBox/goodsImg")] private readonly Sprite goodsImg = null!;
    [Child("mineBox/goodsNum")] private readonly Label goodsNum = null!;
    [Child("monsterBox")] private readonly Node monsterBox = null!;
    [Child("monsterBox/monsterBootyListBox/monsterBootyGridBox/monsterBootyList")]
    private readonly Grid<ItemGoods> monsterBootyList = null!;
    [Child("monsterBox/ruleBt")] private readonly Button ruleBt = null!;
    [Child("userNearBox/userNearGridBox/userNearList")] private readonly Grid<ItemNpcInfoWinUserNearList> userNearList = null!;
    [Child("battlePoint")] private readonly Label battlePoint = null!;
    [Child("ruleBox")] private readonly Node ruleBox = null!;
    [Child("ruleBox/clickBox")] private readonly TouchArea ruleCover = null!;

    public Shown Shows => Shown.Bag;

    private bool IsOwn => Target.user_id == Common.userId;

    private bool IsFleet => MapItemSort.IsFleet(Target.sort_id);

    /// <summary>
    /// Each row draws its stored ship again, so that its repair cost is compared with what the
    /// player holds now.
    /// </summary>
    public void refreshData()
    {
        foreach (var row in userNearList.Node.Children)
        {
            row.Get<ItemNpcInfoWinUserNearList>()?.initData();
        }
    }

    public void requestData(ServerData e)
    {
        switch (Net.recv(e.HeadData, e._data))
        {
            case recv_ref_team_rig_info push:
                repairBack(push.hero_list);
                break;
            case recv_map_ui_probe_map_info reply when reply.id == Target.id:
                getUserInfo(reply);
                break;
            case recv_map_ui_probe reply:
                useDetect(reply);
                break;
            case var other:
                IncClass.getResult(other);
                break;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        atkBt.Click = _ => sendCheckAttack();
        callBackBt.Click = _ => MapItemActBox.AskToRecall(Target, PrefsName.IsNoTipCallBackArmy_ + Common.userId, closeWin);
        ruleBt.Click = _ => ruleBox.Active = true;
        ruleCover.Click = IncClass.closeMiniWin;
    }

    protected override void ShowTarget()
    {
        var kind = Target.sort_id;
        heroImg.Node.Active = false;
        // For a fleet this is only a first guess: ShowLoad decides between load and loot once the
        // goods are known.
        resourceBox.Active = IsFleet || MapItemSort.IsManorBuild(kind);
        monsterBox.Active = kind is MapItemSort.NPC or MapItemSort.Tower or MapItemSort.Fortress;
        mineBox.Active = MapItemSort.IsField(kind);
        callBackBt.Node.Active = IsFleet && IsOwn;
        var league = Target.short_guild_info.guild_id;
        // League 0 means no league. It is tested first because two players without a league have
        // equal ids and would otherwise pass for allies.
        atkBt.Node.Active = !IsOwn && Target.state != ArmyState.Mine && (league == 0 || league != Common.userVo.short_guild_info.guild_id);

        // A field without a battle and without attackers is there to be gathered from.
        // mineBox.Active was set from IsField above, so this has to come after it.
        var isFree = mineBox.Active && Target is { battle_id: 0, atk_user_list.Count: 0 };
        atkBt.Text = Game.WordsOf(isFree ? "@Gather" : "@Attack");
        atkBt.IconName = isFree ? "Icon:Pickaxe" : "Icon:SwordCross";

        userName.Text = IncClass.getMapResName(Target);
        userLeagueName.Text = IncClass.getGuildName(Target.short_guild_info);
        userLeagueName.Node.Active = league != 0;
        leagueIconImg.PictureName = league != 0 ? $"league{Target.short_guild_info.guild_icon_id}" : "";
        // Puts the icon to the left of the centred name: a text 80 wide and an icon 20 wide give
        // -40 - 20 = -60. The text has to be set before, as its size is used here.
        leagueIconImg.Node.X = -(userLeagueName.TextSize.X / 2) - leagueIconImg.Width;
        userImg.PictureName = IsFleet ? "shipTeam3_1" : IncClass.PictureOf(Target);
        // The distance is counted from the player's city and is given only within its own system.
        useTime.Text = Target.map_area_id == Common.userVo.my_area_id
            ? $"{IncClass.CellsBetween(Common.userVo.my_x, Common.userVo.my_y, Target)}" : "-";
        Probe();
    }

    private void getUserInfo(recv_map_ui_probe_map_info reply)
    {
        if (CloseIfGone(reply))
        {
            return;
        }

        battlePoint.Text = reply.fire_power > 0 ? Figures.Whole(reply.fire_power) : "-";
        goodsNum.Text = Figures.Whole(reply.now_num);
        goodsImg.PictureName = IncClass.ResourceIconOf(Target);
        ShowLoad(reply.goods_list);
        ShowShips(reply);
    }

    private void ShowLoad(List<proto_goods_info> load)
    {
        // Counts all entries, money and metal included: a fleet with 3 shows the resource box, one
        // with 4 the loot list. Other things keep the boxes that ShowTarget chose.
        if (IsFleet)
        {
            monsterBox.Active = load.Count > MostInLoad;
            resourceBox.Active = !monsterBox.Active;
        }

        var booty = new List<proto_goods_info>();
        foreach (var goods in load.OrderByDescending(goods => goods.rank))
        {
            // The three resources go to their labels, and what has no case of its own becomes
            // booty. A resource that is not in the load leaves its label untouched.
            switch (goods.goods_sort_id)
            {
                case GoodsSort.GameMoney: gameMoney.Text = Figures.Whole(goods.num); break;
                case GoodsSort.Metal: metal.Text = Figures.Whole(goods.num); break;
                case GoodsSort.Particle: particle.Text = Figures.Whole(goods.num); break;
                // Without this case league money would fall to the default and appear among the
                // booty.
                case GoodsSort.LeagueGameMoney: break;
                default: booty.Add(goods); break;
            }
        }

        monsterBootyList.Fill(booty, (cell, goods) =>
        {
            cell.initData(goods);
            cell.hideNum();
        });
    }

    /// <summary>Only the first fleet that is there can be seen.</summary>
    private void ShowShips(recv_map_ui_probe_map_info reply)
    {
        var fleet = reply.user_list.FirstOrDefault();
        // The row action runs only if there are ships, and ships come only from a fleet, so fleet
        // can't be null inside it. The probed thing's id serves as the team id that a repair order
        // needs later.
        userNearList.Fill(
            fleet?.hero_list ?? [], (row, ship) => row.initData(ship, reply.id, fleet!.user_id, Target.sort_id), ship => ship.user_rig_id);
        // The portrait replaces the ship picture only if the first ship has a hero; otherwise the
        // picture from ShowTarget stays.
        if (IsFleet && fleet?.hero_list is [{ hero_info: { } captain }, ..])
        {
            userImg.Node.Active = false;
            heroImg.Node.Active = true;
            heroImg.PictureName = fleet.user_pic;
            heroBgImg.PictureName = $"HeroBg{captain.hero_rank}";
        }
    }

    private void repairBack(List<proto_rig_info> ships)
    {
        // Matches by user_rig_id and leaves rows alone whose ship isn't in the push. The short
        // initData keeps the team, owner and kind of place that ShowShips gave the row.
        foreach (var row in userNearList.Rows)
        {
            if (ships.Find(ship => ship.user_rig_id == row.dataVo.user_rig_id) is { } ship)
            {
                row.initData(ship);
            }
        }
    }

    /// <summary>
    /// A reply with a price is a question, not yet a scout: once the player agrees, the same target
    /// is asked for again with is_money set. With a price of 0 nothing more happens here.
    /// </summary>
    private void useDetect(recv_map_ui_probe reply)
    {
        if (IncClass.getBackResult(reply.result) && reply.need_money > 0)
        {
            IncClass.confirmPay(
                reply.need_money, IncClass.Inter(Say.AskScoutForCrystals, reply.need_money), "@Send a scout",
                () => Net.send(new send_map_ui_probe
                {
                    is_index = IncClass.checkIsIndexArea(Target.map_area_id), id = Target.id, map_sort_id = Target.sort_id, is_money = true,
                }));
        }
    }

    private void sendCheckAttack()
    {
        // The window closes before the rules are checked, so it is gone even if the attack is
        // refused.
        var record = Target;
        closeWin();
        var isBody = record.sort_id is MapItemSort.Planet or MapItemSort.StarGate;
        // A planet or stargate with a mission of 1 or more already has a rally. The player joins
        // that one, and MayAttackBody, which is about beginning a war, is skipped.
        var isRally = isBody && record.mission_id >= 1;
        if (isBody && !isRally && !MayAttackBody(record))
        {
            return;
        }

        // At most one of the two ids is set: a rally passes its mission, a planet or stargate
        // without one passes neither, and anything else passes the battle it is in, if any.
        WarWin.Open(new(isRally ? BattleType.SupportBattle : BattleType.Sigle, record, IncClass.getMapResName(record))
        {
            MissionId = isRally ? record.mission_id : 0, BattleId = isBody ? 0 : record.battle_id,
        });
    }

    /// <summary>Whether a war for a planet or a stargate may begin. Where the map's rules forbid it, the player is told.</summary>
    private static bool MayAttackBody(proto_map_info record)
    {
        var home = Common.userVo.my_area_id;
        if (record.short_guild_info.guild_id == Common.userVo.short_guild_info.guild_id)
        {
            return false;
        }

        if (record.sort_id == MapItemSort.Planet)
        {
            return IncClass.checkIsAllowWar(home, planet_config.GetObj((int)record.id).Map_Area_Id);
        }

        // The record's id is also the key of the route in the table. A route that leads to safety
        // is refused before the systems at its ends are looked at.
        var route = planet_line_config.GetObj((int)record.id);
        if (route.LeadsToSafety)
        {
            IncClass.tipTalkWin(Say.SafeZoneGate);
            return false;
        }

        // A stargate joins two systems, and war has to be allowed for both. The second is not
        // checked once the first has refused.
        return IncClass.checkIsAllowWar(home, route.FromAreaId) && IncClass.checkIsAllowWar(home, route.ToAreaId);
    }
}
