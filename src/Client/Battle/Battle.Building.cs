using SkiaSharp;
using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Making ships of the server's records.</summary>
public sealed partial class Battle
{
    /// <summary>
    /// For those who only watch, each player has a colour, cool or warm like the fire of his side; when they run out, the last is shared.
    /// </summary>
    private static readonly SKColor[] CoolColours = [new(0xFF3FB4F2), new(0xFF35CFB4), new(0xFF6F8CFF), new(0xFFA9DDF0)];
    private static readonly SKColor[] WarmColours = [new(0xFFF0413C), new(0xFFFF8A3C), new(0xFFE8557E), new(0xFFD9A05A)];

    /// <summary>A ship of the player's own leads his side, however large an ally's is.</summary>
    private const float OwnFirst = 1000;

    /// <summary>The player's ships, those who fight beside him, foes, and the beasts among them: cool is friend, warm is foe.</summary>
    private static readonly SKColor OwnColour = new(0xFF47BDF5), AlliedColour = new(0xFF3FD39A), FoeColour = new(0xFFF0413C),
        BeastColour = new(0xFFFF8A2E);

    private void getReinforcements(recv_battle_ref_team_info arrivals)
    {
        if (arrivals.camps_list.Count > 0)
        {
            TakeCamps(arrivals.camps_list);
        }

        arrivals.army_list.ForEach(record => record.is_reinforcements = true);
        getBattleInfoList(arrivals.army_list);
    }

    /// <summary>Ships are light enough to be built all at once, so no action ever comes before its ship.</summary>
    private void getBattleInfoList(List<proto_battle_army_info> __rVos)
    {
        // Heroes first: their escorts look for them.
        foreach (var record in __rVos.OrderBy(record => !record.is_hero))
        {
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
        var (name, picture) = record.rig_id >= 1
            ? (rig_sort_config.GetObj(rig_config.GetObj(record.rig_id).RigSortId).StrName, rig_config.GetObj(record.rig_id).RigPic)
            : (equip_config.GetObj(record.equip_id).EquipName, equip_config.GetObj(record.equip_id).ArmyPic);
        if (Art.Pictures.Find(picture) is null)
        {
            Log.WarnOnce($"缺少RigPic资源，RigId：{record.rig_id}  RigName:{name}");
            goneIds.Add(record.id);
            return;
        }

        var known = selectRig(record.id);
        known?.Take(record);
        var rig = known ?? new Rig(this, record, picture);
        rig._rigName = record.user_id > 0 && !rig.IsOwn && NameOf(record.user_id) is { } player ? player : name;
        rig.heroPic = record.hero_id >= 1 ? hero_config.GetObj(record.hero_id).Pic : "";
        rig.Colour = rig.IsOwn ? OwnColour : rig._camps == userCamps ? AlliedColour : rig._rigTypeId == RigType.Giant
            ? BeastColour
            : FoeColour;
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

        if (rig._nowHp <= 0)
        {
            rig.readyDead(null);
        }
    }

    private string? NameOf(long userId) =>
        userInfoVos.Find(user => user.user_id == userId) is { } user ? IncClass.getUserName(user.short_user_name) : null;

    private void Enlist(Rig rig, proto_battle_army_info record)
    {
        if (!rig._isHero)
        {
            selectRig(rig._teamId)?._formationArmyList.Add(rig);
        }

        selectRig(rig._callTeamId)?._callArmyList.Add(rig);
        allRigList.Add(rig);
        rigsById[rig._id] = rig;
        if (rig is { IsFriend: true, _isHero: true, _isBuild: false, _rigId: > 0 }
            && rig._maxHp * (rig.IsOwn ? OwnFirst : 1) > flagship.Hull)
        {
            flagship = (rig._maxHp * (rig.IsOwn ? OwnFirst : 1), rig_config.GetObj(rig._rigId).BigPic);
        }

        var isBack = goneIds.Remove(rig._id);
        SideOf(rig.IsFriend).Count(rig, isBack, rig._userId > 0 ? NameOf(rig._userId) : null);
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
            rig._teamId = rig._id;
            if (!followsPlace)
            {
                _isMapMoving = false;
                mapMoveTo(rig.Position, 1);
            }

            rig.heroHead =
                Array.Find(myHeroHeadList, head => head._teamId == rig._id) ?? Array.Find(myHeroHeadList, head => head._teamId == 0);
            rig.heroHead?.initData(rig, record);
        }
    }

    private void ColourCamps()
    {
        var isLeagues = battleType is ServerBattleType.Server_Planet or ServerBattleType.Server_Peak or ServerBattleType.Server_LeagueBase;
        var (colours, cool, warm) = (new Dictionary<(long Camps, long User), SKColor>(), 0, 0);
        var listed = userCampsList.SelectMany(camp => camp.user_list.Select(user => (Camps: camp.camps, User: user.user_id)));
        foreach (var (camps, user) in listed.Concat(allRigList.Select(rig => (Camps: rig._camps, User: rig._userId))).Distinct())
        {
            var isOwnLeague = isLeagues && camps == Common.userVo.short_guild_info?.guild_id;
            var isGreen = isLeagues ? isOwnLeague && user == Common.userId
                : user == Common.userId || (battleType == ServerBattleType.Server_Story && user > 0);
            colours[(camps, user)] = isGreen && camps == FriendCamps ? OwnColour : isOwnLeague && camps == FriendCamps ? AlliedColour
                : camps == FriendCamps ? CoolColours[Math.Min(cool++, CoolColours.Length - 1)]
                : WarmColours[Math.Min(warm++, WarmColours.Length - 1)];
        }

        allRigList.ForEach(rig => rig.Colour = colours[(rig._camps, rig._userId)]);
    }
}
