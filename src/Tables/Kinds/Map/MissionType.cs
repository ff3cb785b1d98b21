namespace Voidrim.Tables;

/// <summary>What a fleet has been sent out for.</summary>
public static class MissionType
{
    public const int Map_Res = 3000;
    public const int Exploration_Move = 3001;
    public const int Exploration = 3002;
    public const int Battle_AtkMapGoods = 8000;
    public const int Battle_AtkHeadOff = 8001;
    public const int Battle_AtkCity = 8002;
    public const int Battle_AddBattle = 8003;
    public const int Battle_ComeBack = 8004;
    public const int Battle_FB = 8006;

    /// <summary>On the way to a rally.</summary>
    public const int Battle_Walk = 8008;

    /// <summary>Against a planet.</summary>
    public const int Battle_AtkStar = 8009;
    public const int Battle_AtkGarrison = 8010;
    public const int Battle_Stand = 8011;
    public const int Battle_Expedition = 8012;
    public const int Battle_Cargo = 8013;
    public const int Battle_Arena = 8014;
    public const int Battle_Famous = 8015;
    public const int Battle_Chapter = 8016;
    public const int Battle_Set = 8020;
    public const int Battle_Battle_Fort = 8021;
    public const int Battle_Boss_Home = 8022;
    public const int Battle_Guild_FBSet = 8023;
    public const int Battle_Atk_Stargate = 8024;
    public const int Guild_Battle_Fort = 8026;
    public const int Event = 8029;
    public const int Atk_Event = 8030;
    public const int Battle_Garrison_Planet = 8099;
    public const int Battle_Guild_FB = 8999;
    public const int Build_Up = 9000;
    public const int Index_fort = 9998;
    public const int Esc_StarGate = 9999;
}
