using Voidrim.Engine;

namespace Voidrim.Client;

/// <summary>How many of the player's own ships of one kind were lost. Its maker fills it before the first frame.</summary>
public sealed class ItemKillArmy : Component
{
    public string _rigPic = "";
    public int _hitNum;

    [Child("killArmyImg")] private readonly Sprite killArmyImg = null!;
    [Child("killArmyNum")] private readonly Label killArmyNum = null!;

    protected override void OnStart()
    {
        killArmyImg.PictureName = _rigPic;
        killArmyNum.Text = $"x{_hitNum}";
    }
}
