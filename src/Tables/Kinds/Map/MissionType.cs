/*
 * Tells fleet missions apart by number; these are compile-time constants, so they fit case labels,
 * and another assembly keeps the old value until it is rebuilt.
 */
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

    /// <summary>On the way to a rally.</summary>
    public const int Battle_Walk = 8008;

    /// <summary>Against a planet.</summary>
    public const int Battle_AtkStar = 8009;
    public const int Battle_Stand = 8011;
    public const int Battle_Cargo = 8013;
    public const int Battle_Set = 8020;
    public const int Battle_Battle_Fort = 8021;
    public const int Guild_Battle_Fort = 8026;
    /// <summary>
    /// Lacks the Battle_ prefix yet lies among those numbers, so a range test from 8000 to 8099
    /// takes it in too.
    /// </summary>
    public const int Event = 8029;
    public const int Atk_Event = 8030;
    public const int Battle_Garrison_Planet = 8099;
    public const int Esc_StarGate = 9999;
}
