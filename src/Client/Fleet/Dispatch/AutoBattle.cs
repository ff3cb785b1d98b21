using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The player's choice to let the server fight a kind of battle unwatched. Each kind asks for a VIP level.</summary>
internal sealed class AutoBattle(string key, int vipLevel)
{
    public static AutoBattle Story => new($"{PrefsName.StoryAutoBattle_}{Common.userId}", VipRules.SkipsStoryBattles);

    public static AutoBattle Expedition => new($"{PrefsName.MarchAutoBattle_}{Common.userId}", VipRules.SkipsExpeditions);

    /// <summary>As an order carries it: anything but 0 is on.</summary>
    public int Stored => Main.Instance.Stage.Preferences.GetInt(key);

    public bool IsOn => IsAllowed && Stored == 1;

    private bool IsAllowed => Common.userVo.vip_lv >= vipLevel;

    public static AutoBattle Raid(int kind) => new($"{PrefsName.RaidAutoBattle_}{Common.userId}_{kind}", VipRules.SkipsRaids);

    /// <summary>Below the level it only tells which is needed.</summary>
    public void Toggle()
    {
        if (IsAllowed)
        {
            Main.Instance.Stage.Preferences.Set(key, IsOn ? 0 : 1);
        }
        else
        {
            IncClass.tipTextWin(IncClass.Inter(Say.NeedsVipTitle, IncClass.getVipTitle(vipLevel)));
        }
    }
}
