using Voidrim.Engine;
using Voidrim.Protocol;

namespace Voidrim.Client;

/// <summary>The face of a ship's captain on the ground of their rank; hidden while the ship has none.</summary>
public sealed class CaptainHead : Component
{
    [Child("heroImg")] private readonly Sprite heroImg = null!;
    [Child("heroBg")] private readonly Sprite heroBg = null!;

    public void Show(proto_hero_info? captain)
    {
        Node.Active = captain is { hero_pic.Length: > 0 };
        if (Node.Active)
        {
            (heroImg.PictureName, heroBg.PictureName) = (captain!.hero_pic, $"HeroBg{captain.hero_rank}");
        }
    }
}
