using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The card of a ship that the player has got. It can be put away after a moment, and the next one follows.</summary>
public sealed class NewItemWin : BaseUI
{
    private const double AdmiredSeconds = 2, EntrySeconds = 0.8, DriftSeconds = 3;

    private static readonly Vector2 Distance = new(520, 210), Drift = new(-6, 9);

    [Child("clickTip")] private readonly Node clickTip = null!;
    [Child("loop1")] private readonly Node loop1 = null!;
    [Child("loop2")] private readonly Node loop2 = null!;
    [Child("rigTypeLab")] private readonly Label rigTypeLab = null!;
    [Child("rigName")] private readonly Label rigName = null!;
    [Child("rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("clickPanel/clickBox")] private readonly TouchArea clickBox = null!;

    private bool _isAllowClose;

    public void showMovie(string name, string pic, int rigTypeId)
    {
        rigTypeLab.Text = IncClass.Inter(Say.NewShipType, rig_type_config.GetObj((sbyte)rigTypeId).Name);
        rigName.Text = name;
        rigBigImg.PictureName = pic;
        Node.Find<PrizeTitle>("titleBox")!.Frame(rigName, rigName.Node.Scale.X);
        loop1.Active = rigTypeId != RigType.Battleship;
        loop2.Active = rigTypeId == RigType.Battleship;
        Enter(rigTypeId == RigType.Battleship ? loop2 : loop1);
        SoundAction.PlayUISound(SoundName.NewRig);
        Later(AdmiredSeconds, timer);
    }

    public override void closeWin()
    {
        var isGuided = Common.userVo.new_step != 0;
        if (!_isAllowClose && !isGuided)
        {
            return;
        }

        base.closeWin();
        if (!isGuided && RigFactoryWin.Instance is { heroId: >= 1 } yard)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskBackToCaptain), "@To the captain", IncClass.openHeroWin, yard.heroId);
            yard.heroId = 0;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickTip.Active = false;
        clickBox.Click = clickCloseWin;
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        Stage.Post(IncClass.showNextCard);
    }

    /// <summary>The light opens, and the ship comes out of the distance, to drift on slowly.</summary>
    private void Enter(Node light)
    {
        var (ship, place) = (rigBigImg.Node, rigBigImg.Node.Position);
        light.Scale = new(0.2f);
        light.ScaleTo(1, EntrySeconds, Ease.QuartOut);
        ship.Position = place + Distance;
        ship.Scale = new(0.35f);
        ship.Alpha = 0;
        ship.FadeTo(1, EntrySeconds / 2);
        ship.ScaleTo(1, EntrySeconds, Ease.QuartOut);
        ship.MoveTo(place, EntrySeconds, Ease.QuartOut).Then(() => ship.MoveTo(place + Drift, DriftSeconds, Ease.SineInOut).PingPong());
    }

    private void timer() => _isAllowClose = clickTip.Active = true;
}
