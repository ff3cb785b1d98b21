using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>Who takes part in a fight, in a window of its own.</summary>
public static partial class IncClass
{
    public static void showMemberBoxWin(List<proto_guild_atk_info> leagues) => OpenMemberBox()?.initData(leagues);

    public static void showMemberBoxWin(List<proto_user_ask_info> players) => OpenMemberBox()?.initData(players);

    private static MemberBoxWin? OpenMemberBox() => MemberBoxWin.Instance is null ? Main.Open<MemberBoxWin>() : null;
}
