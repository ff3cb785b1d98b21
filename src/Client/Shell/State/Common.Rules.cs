using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>Fixed numbers of the game.</summary>
public static partial class Common
{
    public const int MaxNameLen = CommanderNames.MostBytes;
    public const int NpcLeagueId = guild_config.NobodysLeague;

    public const int ChangeNumTime = 30;
    public const int TeamNum = 4;
    public const int GameWidth = 1334;
    public const int GameHeight = 750;
    public const int MapGridWidth = 200;
    public const int MapGridHeight = 200;
    public const float VedioTime = 0.5f;
    public const int SupportGameMoney = 2000;
    public const float showLabSize = 2f;
    public const int MaxAtk = 2000;
    public const int MaxHp = 30000;
    public const float MaxSpeed = 1000f;
    public const int MaxRange = 1500;
    public const float MaxDodge = 2.5f;
    public const float MaxHit = 3f;
    public const float MaxPickSpeed = 10f;
    public const float MaxPickNum = 15000f;
    public const int MaxArmyNum = 50;
    public const int MaxArmyAtk = 150;
    public const int MaxArmyHp = 1500;
    public const float MaxArmySpeed = 500f;
    public const int MaxArmyRange = 800;
    public const float MaxArmyDodge = 2f;
    public const float MaxArmyHit = 2f;
    public const int MaxStarRank = 9;
    public const int MaxStrengthenLv = 5;
    public const int FrameSpeedAddNum = 60;
    public const int newGuideLv = 6;
    public const int newGuideExp = 1000;
}
