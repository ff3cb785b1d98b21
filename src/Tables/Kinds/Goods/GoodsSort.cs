namespace Voidrim.Tables;

/// <summary>What kind of thing goods are, as messages and tables number it; <see cref="goods_sort_config"/> describes them.</summary>
public static class GoodsSort
{
    public const sbyte Equip = 1;
    public const sbyte Item = 2;
    public const sbyte Material = 3;
    public const sbyte GameMoney = 4;
    public const sbyte Exp = 5;

    /// <summary>Crystals.</summary>
    public const sbyte Money = 6;

    public const sbyte Hero = 7;
    public const sbyte Metal = 8;
    public const sbyte Particle = 9;
    public const sbyte Science = 10;
    public const sbyte Rig = 11;
    public const sbyte ArenaMoney = 12;
    public const sbyte TradeGoods = 14;
    public const sbyte LeagueGameMoney = 15;
    public const sbyte Score = 16;
    public const sbyte LeagueHonor = 18;
    public const sbyte VipExp = 19;
    public const sbyte Eff = 20;
    public const sbyte LeagueGiftIngegral = 26;
    public const sbyte EquipExp = 29;
    public const sbyte BattleScience = 30;
    public const sbyte HeroNum = 33;
    public const sbyte CampMoney1 = 34;
    public const sbyte CampMoney2 = 35;
    public const sbyte CampMoney3 = 36;
    public const sbyte Fame = 37;
    public const sbyte FortressBuild = 38;
    public const sbyte Wanted = 39;
    public const sbyte RaidMoney = 41;

    /// <summary>Nobody owns these two: the reports of the mystery board tell them.</summary>
    public const sbyte BoardScore = 42;
    public const sbyte BoardEnergy = 43;

    public const sbyte ArenaScore = 51;
    public const sbyte BattlePassExp = 52;
}
