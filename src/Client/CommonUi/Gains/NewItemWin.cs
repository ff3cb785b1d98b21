using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The card of a ship that the player has got. It can be put away after a moment, and the next one follows.</summary>
public sealed class NewItemWin : BaseUI
{
    /// <summary>Ships of this type have a light of their own.</summary>
    private const int Battleship = 5;

    private const double AdmiredSeconds = 2;

    [Child("clickTip")] private readonly Node clickTip = null!;
    [Child("loop1")] private readonly Sprite loop1 = null!;
    [Child("loop2")] private readonly Sprite loop2 = null!;
    [Child("rigTypeLab")] private readonly Label rigTypeLab = null!;
    [Child("rigName")] private readonly Label rigName = null!;
    [Child("rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("clickPanel/clickBox")] private readonly TouchArea clickBox = null!;

    private bool _isAllowClose;

    public void showMovie(string name, string pic, int rigTypeId)
    {
        rigTypeLab.Text = IncClass.Inter(6296, rig_type_config.GetObj((sbyte)rigTypeId).Name);
        (rigName.Text, rigBigImg.PictureName) = (name, pic);
        loop1.Node.Active = rigTypeId != Battleship;
        loop2.Node.Active = rigTypeId == Battleship;
        (rigTypeId == Battleship ? loop2 : loop1).Node.FadeTo(0.6f, 1.2, Ease.QuadOut).PingPong();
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
            IncClass.confirmWin(IncClass.Inter(664), "@To the captain", IncClass.openHeroWin, yard.heroId);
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

    private void timer() => _isAllowClose = clickTip.Active = true;
}
