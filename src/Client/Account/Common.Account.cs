using System.Text.Json;

namespace Voidrim.Client;

/// <summary>Data from the login reply.</summary>
public static partial class Common
{
    /// <summary>Notices of the operator, an array of "title" and "info"; none if there are none.</summary>
    public static JsonElement? noticeVos;

    public static List<ServerVo> allServerVos = [];
}
