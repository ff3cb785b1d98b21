using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Lists that live as long as the client; most are emptied when it starts anew.</summary>
public static partial class Common
{
    public static List<RoleVo> allRoleVos = [];
    public static Dictionary<int, bool> unlockFun = [];
    public static List<string> newRigList = [];
    public static List<RedTip> redTipList = [];
    public static List<Fun> funList = [];

    /// <summary>Activities by the time at which they begin.</summary>
    public static List<proto_active_remind_type_info> activeList = [];
    public static List<long> myFriendVos = [];
    public static List<long> myBlackVos = [];
}
