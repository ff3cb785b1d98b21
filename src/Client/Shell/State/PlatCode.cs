namespace Voidrim.Client;

/// <summary>Platforms and channels that a build is made for.</summary>
public static class PlatCode
{
    public const int Test = 10;
    public const int OurAndriod = 1111;
    public const int AppStoreIOS_EN = 1880;
    public const int AppStoreIOS_CN = 1888;
    public const int AppStoreIOS_JP = 1890;
    public const int OurAndriod_Inter = 2222;
    public const int Xiao7_CL = 4020;
    public const int Samsung = 5555;
    public const int Samsung_JP = 5556;
    public const int Amazon = 5666;
    public const int Amazon_JP = 5667;
    public const int Vivo = 5777;
    public const int GooglePlay = 5888;
    public const int GooglePlay_JP = 5889;
    public const int Huawei_CL = 5980;
    public const int Huawei_JP = 5981;
    public const int Huawei = 5999;
    public const int SDK_Quick = 11000;

    /// <summary>From here on the platform knows who the player is: first the stores on iOS, then those on Android.</summary>
    public const int FirstStore = 2000;
    public const int FirstAndroidStore = 4000;

    /// <summary>All codes above are builds for the channel service.</summary>
    public const int LastStore = 10_000;
}
