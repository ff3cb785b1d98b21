/*
 * Shows a ship's card and holds it on the screen for a moment. showMovie fills the card, starts
 * its entry through Present and schedules timer, which lets closeWin through after two seconds.
 * During a guide step the card can be closed at once. Outside the guide, closing may also ask
 * whether to return to the captain noted in RigFactoryWin.
 */
using System.Numerics;
using Voidrim.Engine;
using Voidrim.Tables;

namespace Voidrim.Client;

/// <summary>The card of a ship that the player has got. It can be put away after a moment, and the next one follows.</summary>
public sealed class NewItemWin : PrizeCard
{
    private const double AdmiredSeconds = 2, DriftSeconds = 3;

    /// <summary>
    /// Both are offsets from the ship's place: it flies in from Distance and, once there, swings to
    /// Drift and back.
    /// </summary>
    private static readonly Vector2 Distance = new(520, 210), Drift = new(-6, 9);

    [Child("clickTip")] private readonly Node clickTip = null!;
    [Child("loop1")] private readonly Node loop1 = null!;
    [Child("loop2")] private readonly Node loop2 = null!;
    [Child("rigTypeLab")] private readonly Label rigTypeLab = null!;
    [Child("rigName")] private readonly Label rigName = null!;
    [Child("rigBigImg")] private readonly Sprite rigBigImg = null!;
    [Child("clickPanel/clickBox")] private readonly TouchArea clickBox = null!;

    /// <summary>
    /// Stays false until timer runs; until then closeWin ignores calls outside the guide.
    /// </summary>
    private bool _isAllowClose;

    public void showMovie(string name, string pic, int rigTypeId)
    {
        // The cast means that the type id has to fit an sbyte, at most 127.
        rigTypeLab.Text = IncClass.Inter(Say.NewShipType, rig_type_config.GetObj((sbyte)rigTypeId).Name);
        rigName.Text = name;
        rigBigImg.PictureName = pic;
        // Just one loop is active, and the same one goes to Present, which needs a PrizeLight on
        // it.
        loop1.Active = rigTypeId != RigType.Battleship;
        loop2.Active = rigTypeId == RigType.Battleship;
        Present(rigName, rigTypeId == RigType.Battleship ? loop2 : loop1, rigBigImg.Node, Distance, 0.35f);
        SoundAction.PlayUISound(SoundName.NewRig);
        Later(AdmiredSeconds, timer);
    }

    public override void closeWin()
    {
        // Read before closing, so that both tests below work with the same answer.
        var isGuided = Common.userVo.new_step != 0;
        if (!_isAllowClose && !isGuided)
        {
            return;
        }

        base.closeWin();
        if (!isGuided && RigFactoryWin.Instance is { heroId: >= 1 } yard)
        {
            IncClass.confirmWin(IncClass.Inter(Say.AskBackToCaptain), "@To the captain", IncClass.openHeroWin, yard.heroId);
            // The dialog already has the id as its argument. Clearing it here keeps the next card
            // from asking again.
            yard.heroId = 0;
        }
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        clickTip.Active = false;
        clickBox.Click = clickCloseWin;
    }

    /// <summary>The ship drifts on slowly.</summary>
    protected override void Arrived(Node thing) => thing.MoveTo(thing.Position + Drift, DriftSeconds, Ease.SineInOut).PingPong();

    private void timer() => _isAllowClose = clickTip.Active = true;
}
