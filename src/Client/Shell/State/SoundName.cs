/*
 * Ties the occasions for a sound to the sounds' names, as compile-time constants without any
 * state. Callers name the occasion, so the sound behind it can be swapped here alone; an assembly
 * that uses a constant has its value compiled in and must be rebuilt to see the change. Many
 * values differ from the names of their constants and mix upper and lower case, so a value cannot
 * be derived from its name.
 */
namespace Voidrim.Client;

/// <summary>Sounds that many windows share.</summary>
public static class SoundName
{
    public const string BuildingComplete = "buildingcomplete";
    public const string PickMetal = "pickMetal";
    public const string PickParticle = "pickParticle";
    public const string PickGameMoney = "pickGameMoney";
    public const string GetItemSound = "weekGift";
    public const string NewRig = "cardRigBox";
    public const string GetGiftSound = "battleGoodsSound";
    public const string lvUpTip = "lvUpTip";
    public const string lvUpTip2 = "Lv_up";
    public const string GetGoodsItemTip = "cardLightSound";
    public const string SR_Sound1 = "srTip1";
    public const string SR_Sound2 = "srTip2";
    public const string AllButton = "buttonAll";
    public const string OpenUI = "openTaskWin";
    public const string Fusion = "sound_fusion";
    public const string Sound_Tip2 = "piyio";
    public const string RigLvUpSound = "rigLvUpSound";
    /// <summary>
    /// Holds the same value as RigLvUpSound, so both occasions play one sound; changing either
    /// constant leaves the other as it is.
    /// </summary>
    public const string TaskFinishSound = "rigLvUpSound";
    public const string BuildLvUp = "buildLvUp";
    public const string EquipLvUp = "shipStrengthen";
    public const string Sound_Tip = "sound_tip";
    public const string EmployHeroSuccess = "sound_EmployHero";
    public const string AddFriendly = "sound_addfriendly";
    public const string Skill_6 = "sound_skill_6";
    public const string Skill_10 = "sound_skill_10";
    public const string Skill_11 = "sound_skill_11";
    public const string Skill_13 = "sound_skill_13";
    public const string Skill_27 = "sound_skill_27";
    public const string OpenCard = "OpenCard";
    public const string OpenCardBox = "openCardBox";
    public const string AutoShopGoods = "autoShopGoods";
    public const string Disappear = "Send1_0";
    public const string Transmission = "Send1_1";
    public const string ShipLost = "sound_bomb_8";
    public const string NewMail = "sound_GetMail";
    public const string FinishRepair = "sound_repairFinish";
    public const string PutDown = "putDown";
    /// <summary>
    /// Not interchangeable with Sound_Tip or Sound_Tip2: the three hold different values.
    /// </summary>
    public const string Tip = "makeShip";
    public const string Win_PVP = "win_pvp";
    public const string Win_GVG = "win_gvg";
    public const string Radar = "sound_radar";
    public const string Countdown = "Win_Countdown";
    public const string MiniUpgrade = "Win_Upgrade";
}
