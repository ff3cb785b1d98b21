/*
 * Turns the server's army records into Rig objects and enters them in the battle's shared lists.
 * getReinforcements marks late arrivals and passes them to getBattleInfoList, which sends each
 * record through Build, heroes first. Build updates a ship whose id is already on the field or
 * makes a new one, and only a new one goes through Enlist. TakeCommand then ties the player's own
 * ships to his orders, and heroes among them to a captain's head. For spectators, ColourCamps runs
 * after all ships are built and replaces the colours Build gave them.
 */
using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Making ships of the server's records.</summary>
public sealed partial class Battle
{
    /// <summary>For those who only watch, each player has a colour of his own; when they run out, the last is shared.</summary>
    private static readonly SKColor[] CampColours =
    [
        new(0xFFFF2525), new(0xFFD02BFF), new(0xFF00C3B3), new(0xFF00C0FF), new(0xFFCF7A54), new(0xFF584ADE), new(0xFFBEA8EC),
        new(0xFF9CA420),
    ];

    /// <summary>A ship of the player's own leads his side, however large an ally's is.</summary>
    private const float OwnFirst = 1000;

    private void getReinforcements(recv_battle_ref_team_info arrivals)
    {
        if (arrivals.camps_list.Count > 0)
        {
            TakeCamps(arrivals.camps_list);
        }

        // Set before building, because Enlist reads the mark to play the arrival film and sound.
        arrivals.army_list.ForEach(record => record.is_reinforcements = true);
        getBattleInfoList(arrivals.army_list);
        // The highest number of hero ships so far: it rises with arrivals and doesn't fall here
        // when ships are lost.
        mostShips = Math.Max(mostShips, allRigList.Count(rig => rig._isHero));
    }

    /// <summary>Ships are light enough to be built all at once, so no action ever comes before its ship.</summary>
    private void getBattleInfoList(List<proto_battle_army_info> __rVos)
    {
        // Heroes first: their escorts look for them.
        foreach (var record in __rVos.OrderBy(record => !record.is_hero))
        {
            // A record that throws is logged and skipped, so one bad ship doesn't keep the others
            // off the field.
            try
            {
                Build(record);
            }
            catch (Exception error)
            {
                Log.Error($"Rig Data Error:{record.rig_id}", error);
            }
        }

        loadRule();
        if (!IsLive || userCamps == -1)
        {
            ColourCamps();
        }

        heroList.Relay();
        if (NewGuideWin.Instance is { newGuideConfigVo.IsServerStep: true } guide)
        {
            guide.sendGetNextSetp();
        }
    }

    private void Build(proto_battle_army_info record)
    {
        // A record without a rig_id, such as a fighter with rig_id 0, takes its name and picture
        // from its equipment instead.
        var (name, picture) = record.rig_id >= 1
            ? (rig_sort_config.GetObj(rig_config.GetObj(record.rig_id).RigSortId).StrName, rig_config.GetObj(record.rig_id).RigPic)
            : (equip_config.GetObj(record.equip_id).EquipName, equip_config.GetObj(record.equip_id).ArmyPic);
        // Without a picture no Rig is made; its id counts as gone, so nobody waits for the ship.
        if (Art.Pictures.Find(picture) is null)
        {
            Log.WarnOnce($"缺少RigPic资源，RigId：{record.rig_id}  RigName:{name} (it has no picture)");
            goneIds.Add(record.id);
            return;
        }

        var known = selectRig(record.id);
        known?.Take(record);
        var rig = known ?? new Rig(this, record, picture);
        // Another player's ship bears that player's name; the type's name stands in when user_id
        // is 0 or the user isn't listed.
        rig._rigName = record.user_id > 0 && !rig.IsOwn && NameOf(record.user_id) is { } player ? player : name;
        rig.heroPic = record.hero_id >= 1 ? hero_config.GetObj(record.hero_id).Pic : "";
        // The order matters: an ally's giant is yellow, and only a giant of another camp is
        // orange.
        rig.Colour = rig.IsOwn ? ColorType.GreenColor : rig._camps == userCamps ? ColorType.YellowColor
            : rig._rigTypeId == RigType.Giant ? ColorType.OrangeColor : ColorType.RedColor;
        if (known is null)
        {
            Enlist(rig, record);
        }

        if (record is { is_copy: true, last_delete_time: >= 1 })
        {
            rig.autoDismiss(record.last_delete_time);
        }

        if (record.eff_list.Count > 0)
        {
            rig.addBuff(record.eff_list);
        }

        if (rig.IsOwn && !record.is_copy && !record.is_auto && !rig._isBuild)
        {
            TakeCommand(rig, record, isNew: known is null);
        }

        // Last, so that a ship which arrives with no hull left is already in the lists and has its
        // head when it dies.
        if (rig._nowHp <= 0)
        {
            rig.readyDead(null);
        }
    }

    private string? NameOf(long userId) =>
        userInfoVos.Find(user => user.user_id == userId) is { } user ? IncClass.getUserName(user.short_user_name) : null;

    /// <summary>The player, or what the computer's fleet on that side is called.</summary>
    private string? OwnerOf(Rig rig) =>
        userCampsList.Find(camp => camp.camps == rig._camps)?.user_list.Find(user => user.user_id == rig._userId) is { } owner
            && IncClass.getInterLanguageReturnKey(IncClass.getUserName(owner.short_user_name), false) is { Length: > 0 } name ? name : null;

    private void Enlist(Rig rig, proto_battle_army_info record)
    {
        // An escort joins its hero's formation only if that hero is already registered; otherwise
        // it still enters the field, but in no formation.
        if (!rig._isHero)
        {
            selectRig(rig._teamId)?._formationArmyList.Add(rig);
        }

        selectRig(rig._callTeamId)?._callArmyList.Add(rig);
        allRigList.Add(rig);
        rigsById[rig._id] = rig;
        if (rig.IsOwn)
        {
            ownIds.Add(rig._id);
        }

        // Hull holds the weighted value, not the real one: an own ship of 500 counts as 500,000
        // and beats an ally's 20,000. On a tie the earlier ship stays.
        if (rig is { IsFriend: true, _isHero: true, _isBuild: false, _rigId: > 0 }
            && rig._maxHp * (rig.IsOwn ? OwnFirst : 1) > flagship.Hull)
        {
            flagship = (rig._maxHp * (rig.IsOwn ? OwnFirst : 1), rig_config.GetObj(rig._rigId).BigPic);
        }

        // Remove is true only if this id had been marked gone, which tells the side's count a
        // returning ship from a new one.
        var isBack = goneIds.Remove(rig._id);
        SideOf(rig.IsFriend).Count(rig, isBack, OwnerOf(rig));
        if (record.is_reinforcements)
        {
            Play("Eff_Send1", rig.Position)?.Width = rig.Size * 2;
            Sounds.Play(rig._isHero ? SoundName.Disappear : "", rig.Position, isGreat: true);
        }
    }

    private void TakeCommand(Rig rig, proto_battle_army_info record, bool isNew)
    {
        if (IsLive && !_isInfinity)
        {
            setIsLookViewBattle(false);
        }

        if (isNew)
        {
            myRigList.Add(rig);
        }

        if (rig._isHero)
        {
            // A hero leads its own team, and HeadFor finds a ship's head by this id, so it must be
            // set first.
            rig._teamId = rig._id;
            if (!followsPlace)
            {
                // mapMoveTo ignores calls while the view is moving, so the flag is cleared to let
                // this move begin.
                _isMapMoving = false;
                mapMoveTo(rig.Position, 1);
            }

            if (HeadFor(rig) is { } head)
            {
                // The head's former ship lets go of it before the new one takes it, so two ships
                // never share a head.
                selectRig(head._teamId)?.heroHead = null;
                rig.heroHead = head;
                head.initData(rig, record);
            }
        }
    }

    /// <summary>
    /// Its own, or one that is free; null for a sixth ship beside five. A fleet that comes when others are lost takes over their heads, or
    /// nobody could command it. In an invasion the lost come back.
    /// </summary>
    private ItemBattleHeroHead? HeadFor(Rig rig) =>
        Array.Find(myHeroHeadList, head => head._teamId == rig._id) ?? Array.Find(myHeroHeadList, head => head._teamId == 0)
        ?? (rig._nowHp <= 0 || Common.battleType == BattleType.Invade ? null : Array.Find(myHeroHeadList, head => head.IsLost));

    /// <summary>Colours go to the players in their order; the computer's fleets are one player on each side.</summary>
    private void ColourCamps()
    {
        var isLeagues = battleType.Has(ServerBattleTrait.IsOfLeagues);
        var (colours, given) = (new Dictionary<(long Camps, long User), SKColor>(), 0);
        var players = userCampsList.SelectMany(camp => camp.user_list.Select(user => (camp.camps, user.user_id))).Distinct();
        foreach (var (camps, user) in players)
        {
            var isOwnLeague = isLeagues && camps == Common.userVo.short_guild_info?.guild_id;
            // The player himself is green, except in a battle of leagues where he stands in a camp
            // other than his guild's. In a story battle all other real users are green too.
            var isGreen = user == Common.userId ? isOwnLeague || !isLeagues : battleType == ServerBattleType.Server_Story && user > 0;
            // The counter grows only when a camp colour is handed out, so green and yellow players
            // use none up. With eight colours, the ninth such player gets index 7 again, like the
            // eighth.
            colours[(camps, user)] = isGreen ? ColorType.GreenColor : isOwnLeague ? ColorType.YellowColor
                : CampColours[Math.Min(given++, CampColours.Length - 1)];
        }

        // A ship whose camp and user aren't in the list keeps the colour from Build.
        allRigList.ForEach(rig => rig.Colour = colours.GetValueOrDefault((rig._camps, rig._userId), rig.Colour));
        if (areStrangers)
        {
            leftSide.DressAsStranger();
            rightSide.DressAsStranger();
        }
    }
}
