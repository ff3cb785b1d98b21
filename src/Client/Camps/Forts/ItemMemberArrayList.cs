using Voidrim.Engine;
using Voidrim.Protocol;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>A player who takes part in a fight.</summary>
public sealed class ItemMemberArrayList : Component
{
    [Child("userName")] private readonly Label userName = null!;
    [Child("powerLab")] private readonly Label powerLab = null!;

    /// <param name="power">Shown for the player's own league only.</param>
    public void initData(proto_short_user_name name, int? power = null)
    {
        userName.Text = IncClass.getUserName(name);
        powerLab.Text = power is { } known ? IncClass.Inter(Say.MemberPower, Figures.Whole(known)) : "";
    }
}
