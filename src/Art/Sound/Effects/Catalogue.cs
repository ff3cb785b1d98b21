/*
 * Maps the text names used to request sounds to the recipes that make them, which are defined in
 * classes grouped by occasion.
 */
namespace Voidrim.Art.Sound;

/// <summary>The names that the game asks for.</summary>
internal static class Catalogue
{
    /// <summary>
    /// Case is ignored, so two names that differ only in case are one key, and with this
    /// initializer the later entry silently replaces the earlier. The table is filled once, when
    /// the class is initialized, and reads every recipe then; a recipe class whose own static
    /// initializer fails therefore makes the whole table unavailable. Notices.Alarm builds a recipe
    /// for each number, so it has no single one to list here.
    /// </summary>
    public static readonly IReadOnlyDictionary<string, Recipe> All = new Dictionary<string, Recipe>(StringComparer.OrdinalIgnoreCase)
    {
        ["buttonAll"] = Touches.Button,
        ["putDown"] = Touches.PutDown,
        ["openTaskWin"] = Touches.OpenWindow,
        ["OpenCard"] = Touches.OpenCard,
        ["Win_Countdown"] = Touches.Countdown,

        ["pickMetal"] = Gains.Metal,
        ["pickParticle"] = Gains.Particles,
        ["pickGameMoney"] = Gains.Money,
        ["autoShopGoods"] = Gains.DrawStep,

        ["sound_tip"] = Notices.Tip,
        ["piyio"] = Notices.Chirp,
        ["sound_GetMail"] = Notices.Mail,
        ["sound_addfriendly"] = Notices.Friend,
        ["sound_radar"] = Notices.Radar,

        ["makeShip"] = Work.Ship,
        ["repairShip"] = Work.Repair,
        ["sound_repairFinish"] = Work.Repaired,

        ["weekGift"] = Rewards.Gift,
        ["battleGoodsSound"] = Rewards.Loot,
        ["openCardBox"] = Rewards.CardBox,
        ["cardLightSound"] = Rewards.CardLight,
        ["cardRigBox"] = Rewards.NewShip,
        ["srTip1"] = Rewards.Rare,
        ["srTip2"] = Rewards.VeryRare,
        ["sound_EmployHero"] = Rewards.Captain,
        ["sound_fusion"] = Rewards.Fusion,

        ["win_pvp"] = Scenes.Victory,
        ["win_gvg"] = Scenes.GreatVictory,

        ["Win_Upgrade"] = Upgrades.Small,
        ["lvUpTip"] = Upgrades.Level,
        ["Lv_up"] = Upgrades.GreatLevel,
        ["rigLvUpSound"] = Upgrades.Ship,
        ["heroUpSound"] = Upgrades.Captain,
        ["buildLvUp"] = Upgrades.Building,
        ["buildingcomplete"] = Upgrades.Built,
        ["shipStrengthen"] = Upgrades.Equipment,
    };
}
