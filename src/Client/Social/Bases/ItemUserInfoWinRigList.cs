using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>A ship that defends a city, with a sign while it fights.</summary>
public sealed class ItemUserInfoWinRigList : Component
{
    [Child("itemRigHero")] private readonly ItemRigHero itemRigHero = null!;
    [Child("tipsImg")] private readonly Node tipsImg = null!;

    public void initData(proto_rig_info ship, int spyLv)
    {
        itemRigHero.initData(ship);
        itemRigHero.setSpy(spyLv);
        tipsImg.Active = ship.is_battle;
    }
}
