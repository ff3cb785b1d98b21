using Voidrim.Client;
using Voidrim.LocalServer;

namespace Voidrim.Driver;

/// <summary>What open windows say is what the server would answer now.</summary>
public sealed partial class Auditor
{
    [Complaint("My captain is free, and the window still calls him busy, or the other way round")]
    private static IEnumerable<string> Captains_are_shown_as_they_are(Player me) =>
        from row in HeroWin.Instance?.heroItemVos ?? []
        let captain = me.Get<Hangar>().FindCaptain(row._id)
        where captain is not null && me.Get<Hangar>().StateOf(captain) != row.dataVo.state
        select $"Captain {row._id} is in state {me.Get<Hangar>().StateOf(captain)} and shown in {row.dataVo.state}";
}
