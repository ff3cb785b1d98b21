using System.Globalization;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The player's record: it comes whole at the login, and field by field afterwards.</summary>
public sealed partial class Main
{
    private static void getUserData(recv_user_info message)
    {
        var info = message.user_info!;
        Common.userVo = info;
        (Common.userId, Common.userName, Common.mapAreaId) = (info.user_id, info.my_user_name, info.my_area_id);
        (Common.myFriendVos, Common.myBlackVos) = (info.friend_id_list, info.back_id_list);
        MergeFunctions(info.fun_list);
        IncClass.getFunList();
        Common.systemTime = IncClass.LiunxTimeToDateTime(info.system_time);
    }

    private static void MergeFunctions(List<proto_fun_info> functions)
    {
        foreach (var function in functions)
        {
            if (Common.funList.Find(fun => fun.funId == function.fun_id) is not { } fun)
            {
                fun = new Fun { funId = function.fun_id };
                Common.funList.Add(fun);
            }

            fun.isOpen = function.state == 1;
        }
    }

    private static void refreshUserData(recv_ref_user_info message)
    {
        foreach (var change in message.ref_list)
        {
            if (typeof(proto_user_info).GetProperty(change.key) is { } field)
            {
                field.SetValue(Common.userVo, Convert.ChangeType(change.value, field.PropertyType, CultureInfo.InvariantCulture));
            }
        }
    }
}
