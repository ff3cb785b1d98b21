/*
 * Finds the region of a build by looking up Common.AppKeyId, read from the start-up file, in three
 * fixed lists; ChooseBackEnd uses the same lists to pick the hosts.
 */
namespace Voidrim.Client;

/// <summary>Which build belongs to which region, and whether this one does.</summary>
public static class AppKey
{
    /// <summary>
    /// Whole ids are compared: Voidrim_IOS is in this list, Voidrim_IOS_EN is not.
    /// </summary>
    public static bool IsChinese => Voidrim_CN.Contains(Common.AppKeyId);

    public static bool IsInternational => Voidrim_Inter.Contains(Common.AppKeyId);

    public static bool IsJapanese => Voidrim_JP.Contains(Common.AppKeyId);

    public static readonly IReadOnlyList<string> Voidrim_CN =
    [
        "Voidrim_0", "Voidrim_1", "Voidrim_IOS", "Voidrim_Quick_CL", "Voidrim_Xiao7", "Voidrim_Xiao7_IOS", "Voidrim_Huawei_CL",
    ];

    public static readonly IReadOnlyList<string> Voidrim_Inter =
    [
        "Voidrim_IOS_EN", "Voidrim_Google", "Voidrim_Amazon", "Voidrim_Huawei", "Voidrim_Vivo", "Voidrim_Samsung",
    ];

    public static readonly IReadOnlyList<string> Voidrim_JP =
    [
        "Voidrim_IOS_JP", "Voidrim_Google_JP", "Voidrim_Amazon_JP", "Voidrim_Huawei_JP", "Voidrim_Samsung_JP",
    ];
}
