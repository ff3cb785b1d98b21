/*
 * Decides whether the chosen fleet may leave, asks what the player must confirm, and sends the
 * order. readyGoBattle goes through the obstacles one by one and stops at the first, with a
 * message or a way to remove it. Without any, AskAndGo builds the order and passes it to goBattle,
 * directly or after a question. goBattle sends it, notes the words for the departure and closes
 * the window.
 */
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>What is checked and asked before the fleet leaves. A refusal keeps all choices as they are.</summary>
public sealed partial class WarWin
{
    /// <summary>
    /// Said when the server has let the fleet go: the window closes over a list as often as over the map, where the fleet can be seen.
    /// </summary>
    private string departure = "";

    /// <summary>
    /// Against a planet or stargate of another league, type Sigle lacks a rally even if the item is
    /// in stock. Any other type lacks it only while the rally cannot be paid for.
    /// </summary>
    private static bool LacksRally => IsBody && Common.battleTLeagueId != Common.userVo.short_guild_info.guild_id
        && !Kind.Has(BattleTrait.NeedsNoRally) && (Type == BattleType.Sigle || !CanPayRally);

    /// <summary>
    /// Both id and sort must match for a thing to count as the target. If the map is not loaded or
    /// has no such thing, LeastAgainst is asked with 0.
    /// </summary>
    private static int LeastShips => FleetSize.LeastAgainst(
        TargetSort, Common.mapDataVo?.map_list.Find(thing => thing.id == Common.battleMapId && thing.sort_id == TargetSort)?.res_id ?? 0);

    private static bool EndsOwnShield => (TargetSort == MapItemSort.City || MapItemSort.IsFleet(TargetSort) || Type == BattleType.Stand)
        && Common.myCityVo is { } city && CityShields.SecondsLeft(city) > 0;

    private void readyGoBattle()
    {
        // Counts the captains' ids that the order would carry. The check against LeastShips
        // prefers the hero_list of nowTeam if there is one.
        var captains = getGoBattleHeroArrStr().Count;
        // A kind of battle without a limit gives null, which does not match the pattern, so the
        // check is passed over.
        if (Kind.LeastPower is { } least && allBattlePointNum < least)
        {
            IncClass.tipTalkWin(IncClass.Inter(Say.FleetNeedsPower, Figures.Whole(least)));
        }
        else if (Type == BattleType.BaseBattle && Kind.MostPower is { } most && allBattlePointNum > most)
        {
            IncClass.tipTalkWin(IncClass.Inter(Say.FortFleetTooStrong, Figures.Whole(most)));
        }
        else if (_battleStartTime > 0)
        {
            IncClass.confirmWin(
                IncClass.Inter(Say.AskHurryToRally, IncClass.secondToTime(_battleStartTime)), "@Speed up", _ => showQuickWarBox());
        }
        else if (LacksRally)
        {
            IncClass.tipTalkWin(Say.AskStartRallyHere);
            IncClass.buttonTip(supportBt.Node);
        }
        else if (RefusalOf(captains) is { } refusal)
        {
            IncClass.tipTextWin(refusal);
        }
        else if ((nowTeam?.dataVo.hero_list.Count ?? captains) < LeastShips)
        {
            LeadToMoreShips();
        }
        else
        {
            AskAndGo();
        }
    }

    /// <summary>One question is enough: who has answered that about his shield is not asked about the rally.</summary>
    private void AskAndGo()
    {
        // The order is built before the question is put, so a yes sends this one and does not
        // build another from later choices.
        var (type, order) = (Type, MakeOrder());
        (int, Deed)? question = EndsOwnShield ? (Say.AskEndOwnShield, "@Send fleet")
            : type == BattleType.SupportBegin ? (Say.AskCallRally, "@Rally")
            : null;
        if (question is var (text, deed))
        {
            // The league may call another rally against the same target.
            IncClass.confirmWin(IncClass.Inter(text), deed, _ => goBattle(order)).IsMoot = () => Type != type;
        }
        else
        {
            goBattle(order);
        }
    }

    /// <summary>
    /// The first reason that holds wins, so missing particles are named before a missing captain.
    /// Null means no objection. Where MostPower is null the last comparison is false and refuses
    /// nobody.
    /// </summary>
    private int? RefusalOf(int captains) =>
        Common.userVo.particle < _needParticle ? Say.ParticlesShortForTrip
        : Common.userVo.game_money < _needGameMoney ? Say.MoneyShortForTrip
        : !HasFleet ? Say.ChooseCaptain
        : CaptainsOut > maxWarHeroNum ? Say.TooManyCaptainsOut
        : captains > Kind.MostShips ? Say.OnlyThreeShips
        : Kind.Has(BattleTrait.NeedsFiveShips) && captains < FleetSize.Most ? Say.FiveShips
        : Type == BattleType.ArenaSet && allBattlePointNum > Kind.MostPower ? Say.TeamTooStrongForDivision
        : null;

    /// <summary>
    /// Names the likeliest remedy first: ships in repair or wrecked, then captains who are not
    /// free. If neither is found, the player is just told that five ships are needed.
    /// </summary>
    private void LeadToMoreShips()
    {
        if (allHeroVos.Exists(row => row._isRepair || row.Ship.is_kill))
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskRepairForFive), "@Repair", _ =>
            {
                closeWin();
                Main.Open<RepairWin>();
            });
        }
        else if (allHeroVos.Exists(row => row._state != HeroState.Free))
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskSeeWhoIsOut), "@Your fleets", _ => LeaveForMissions());
        }
        else
        {
            IncClass.tipTextWin(Say.FiveShips);
        }
    }

    /// <summary>
    /// team_id is 0 for a fleet put together in the slots; otherwise it names the fleet on the map
    /// that is sent on.
    /// </summary>
    private Action MakeOrder() => DispatchOrders.Make(new proto_team_atk
    {
        formation_id = _nowFormationId, hero_id_list = getGoBattleHeroArrStr(), team_id = nowTeam?.dataVo.team_id ?? 0,
        item_id = _readyUseGoodsId, map_area_id = Common.battleAreaId, to_map_area_id_list = _roadList, set_index = supportNumIndex,
        is_garrison = IsTicked(setStandBt),
    });

    /// <summary>
    /// A question may be answered after the window has closed. The order is then dropped unsent.
    /// </summary>
    private void goBattle(Action order)
    {
        if (IsClosed)
        {
            return;
        }

        order();
        if (mapWarBox.Active)
        {
            // A new rally tells the time until it starts, not the length of the trip. Without a
            // trip time, or with an ArmyTeam as target, no time is promised.
            var (text, seconds) = Type == BattleType.SupportBegin ? (Say.RallyCalled, SecondsToRally)
                : _battleWalkTime == 0 || TargetSort == MapItemSort.ArmyTeam ? (Say.FleetSetOff, 0)
                : (Say.FleetArrivesIn, _battleWalkTime);
            departure = IncClass.Inter(text, IncClass.secondToTime(seconds));
        }

        closeWin();
    }
}
